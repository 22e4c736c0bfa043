// Effects at half the size of the picture. The first pass brings the depth of the scene to that size, the second adds what was drawn.
#property _BaseMap texture
#property _VelquorFxSrcTexel vector 0 0 0 0
#property _SrcBlend float 1
#property _DstBlend float 1
#property _ZTest float 8
#property _ZWrite float 1
#property _Cull float 0
#expect

#stage vertex
out vec2 uv;

void main()
{
    gl_Position = ToClip(Position);
    uv = Uv.xy;
}

#stage fragment
in vec2 uv;

void main()
{
    // The farthest of the four, or a thin edge would cut a hole of two pixels into the light behind it.
    vec2 off = _VelquorFxSrcTexel.xy * 0.5;
    float a = texture(_BaseMap, uv + off).r, b = texture(_BaseMap, uv - off).r;
    float c = texture(_BaseMap, uv + vec2(off.x, -off.y)).r, d = texture(_BaseMap, uv + vec2(-off.x, off.y)).r;
    gl_FragDepth = max(max(a, b), max(c, d));
    Output = vec4(0.0);
}

#stage vertex
#property _ZWrite float 0
out vec2 uv;

void main()
{
    gl_Position = ToClip(Position);
    uv = Uv.xy;
}

#stage fragment
in vec2 uv;

void main()
{
    Output = texture(_BaseMap, uv);
}
