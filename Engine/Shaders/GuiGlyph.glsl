// The picture holds only how much of each pixel a glyph covers.
#property _BaseMap texture
#property _SrcBlend float 5
#property _DstBlend float 10
#property _ZTest float 8
#property _ZWrite float 0
#property _Cull float 0
#queue 3000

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
    Output = vec4(color.rgb, color.a * texture(_BaseMap, uv).r);
}
