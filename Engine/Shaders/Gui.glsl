#property _BaseMap texture
#property _Cutoff float 0.001
#property _SrcBlend float 5
#property _DstBlend float 10
#property _ZTest float 8
#property _ZWrite float 0
#property _Cull float 0
#queue 3000
#keyword _ALPHACLIP
#expect
#expect _ALPHACLIP

#stage vertex
out vec4 color;
out vec2 uv;

void main()
{
    gl_Position = ToClip(WorldPosition());
    color = VertexColor * ObjectColor();
    uv = Uv.xy;
}

#stage fragment
in vec4 color;
in vec2 uv;

void main()
{
    Output = texture(_BaseMap, uv) * color;
#ifdef _ALPHACLIP
    if (Output.a < _Cutoff) discard;
#endif
}
