// Plain things in the light of the scene.
#property _BaseMap texture
#property _BaseColor vector 1 1 1 1
#property _Cutoff float 0.5
#property _Surface float 0
#keyword _ALPHATEST_ON
#lit

#stage vertex
out vec4 color;
out vec2 uv;

void main()
{
    vec3 world = WorldPosition();
    gl_Position = ToClip(world);
    LightCorner(world, WorldNormal());
    color = VertexColor * _BaseColor;
    uv = Uv.xy;
}

#stage fragment
in vec4 color;
in vec2 uv;

void main()
{
    vec4 base = texture(_BaseMap, uv) * color;
#ifdef _ALPHATEST_ON
    if (base.a < _Cutoff) discard;
#endif
    Output = vec4(Hazed(base.rgb * Light()), _Surface > 0.5 ? base.a : 1.0);
}
