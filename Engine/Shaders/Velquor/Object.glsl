// Characters, what they carry, and the things of a zone.
#property _BaseMap texture
#property _BaseColor vector 1 1 1 1
#property _ZUMtlAmbient vector 1 1 1 1
#property _ZUMtlEmissive vector 0 0 0 1
#property _Cutoff float 0.1
#property _AlphaClip float 1
#property _Surface float 0
#property _Unlit float 0
#keyword _ALPHATEST_ON
#keyword _ZU_UNLIT
#keyword _ZU_D3DLIGHTS
#keyword _VELQUOR_QRP_LIGHTING

#stage vertex
out vec4 color;
out vec2 uv;
out vec3 world;
out vec3 normal;

void main()
{
    world = WorldPosition();
    gl_Position = ToClip(world);
    normal = WorldNormal();
    color = VertexColor;
    uv = Uv.xy;
}

#stage fragment
in vec4 color;
in vec2 uv;
in vec3 world;
in vec3 normal;

void main()
{
    vec4 base = texture(_BaseMap, uv) * color;
    base.a *= _BaseColor.a;
#ifdef _ALPHATEST_ON
    if (base.a < _Cutoff) discard;
#endif
    vec3 light = vec3(1.0);
#ifdef _ZU_UNLIT
    light = _BaseColor.rgb;
#elif defined(_ZU_D3DLIGHTS)
    light = clamp(DeviceLight(world, normalize(normal), _BaseColor.rgb, _ZUMtlAmbient.rgb) + _ZUMtlEmissive.rgb, 0.0, 1.0);
#else
    light = clamp(AmbientLight(normalize(normal)) * _BaseColor.rgb + _ZUMtlEmissive.rgb, 0.0, 1.0);
#endif
    Output = vec4(mix(FogColor.rgb, base.rgb * light, Clear(world)), _Surface > 0.5 ? base.a : 1.0);
}
