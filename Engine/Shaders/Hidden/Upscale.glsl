// Brings a picture to another size. Sharpening adds what a pixel differs from its neighbours, but never leaves their range.
#property _BaseMap texture
#property _Part vector 0 0 1 1
#property _Sharpness float 0
#property _ZTest float 8
#property _ZWrite float 0
#property _Cull float 0

#stage vertex
out vec2 uv;

void main()
{
    gl_Position = ToClip(Position);
    uv = _Part.xy + Uv.xy * _Part.zw;
}

#stage fragment
in vec2 uv;

void main()
{
    vec3 here = texture(_BaseMap, uv).rgb;
    if (_Sharpness > 0.0)
    {
        vec2 pixel = Viewport.zw;
        vec3 a = texture(_BaseMap, uv + vec2(pixel.x, 0.0)).rgb, b = texture(_BaseMap, uv - vec2(pixel.x, 0.0)).rgb;
        vec3 c = texture(_BaseMap, uv + vec2(0.0, pixel.y)).rgb, d = texture(_BaseMap, uv - vec2(0.0, pixel.y)).rgb;
        vec3 least = min(here, min(min(a, b), min(c, d))), most = max(here, max(max(a, b), max(c, d)));
        here = clamp(here + (here - (a + b + c + d) / 4.0) * _Sharpness, least, most);
    }
    Output = vec4(here, 1.0);
}
