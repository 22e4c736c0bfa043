// Cuts a picture to the circle that fills its rectangle; the second texture coordinates run from corner to corner.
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
out vec2 corner;

void main()
{
    gl_Position = ToClip(WorldPosition());
    color = VertexColor * ObjectColor();
    uv = Uv.xy;
    corner = Uv2.xy;
}

#stage fragment
in vec4 color;
in vec2 uv;
in vec2 corner;

void main()
{
    Output = texture(_BaseMap, uv) * color;
    Output.a *= InCircle(corner);
}
