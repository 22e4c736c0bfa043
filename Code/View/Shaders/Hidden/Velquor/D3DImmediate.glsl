// A picture of the ported windows, drawn as the old device would. Nearly all are plain ones, which need none of its operations.
#property _BaseMap texture
#property _ColorOp float 0
#property _AlphaOp float 0
#property _AlphaRef float -1
#property _UseTex float 1
#property _Daire float 0
#property _SrcBlend float 5
#property _DstBlend float 10
#property _ZTest float 8
#property _ZWrite float 0
#property _Cull float 0
#queue 3000
#keyword _PLAIN
#expect
#expect _PLAIN

#stage vertex
out vec4 color;
out vec2 uv;
out vec2 corner;
flat out float alpha;

void main()
{
    gl_Position = ToClip(WorldPosition());
    color = VertexColor;
    alpha = ObjectColor().a;
    uv = Uv.xy;
    corner = Uv2.xy;
}

#stage fragment
in vec4 color;
in vec2 uv;
in vec2 corner;
flat in float alpha;

void main()
{
    vec4 picture = texture(_BaseMap, uv);
#ifdef _PLAIN
    Output = picture * vec4(color.rgb, color.a * alpha);
#else
    Output = _UseTex > 0.5 ? Combine(picture, color, _ColorOp, _AlphaOp) : color;
    if (!Passes(Output.a, _AlphaRef)) discard;
    // The window's own fading comes after the old device's test.
    Output.a *= alpha;
    if (_Daire > 0.5) Output.a *= InCircle(corner);
#endif
}
