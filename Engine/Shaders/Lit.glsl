// Plain things in the light from all around.
#property _BaseMap texture
#property _BaseColor vector 1 1 1 1
#property _Cutoff float 0.5
#property _Surface float 0
#keyword _ALPHATEST_ON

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
    vec4 base = texture(_BaseMap, uv) * color * _BaseColor;
#ifdef _ALPHATEST_ON
    if (base.a < _Cutoff) discard;
#endif
    vec3 lit = base.rgb * AmbientLight(normalize(normal));
    Output = vec4(mix(FogColor.rgb, lit, Clear(world)), _Surface > 0.5 ? base.a : 1.0);
}
