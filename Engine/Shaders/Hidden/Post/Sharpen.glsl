// Adds what a pixel differs from its neighbours, but never leaves their range. It runs before a picture is enlarged, on fewer pixels.
#property _Sharpness float 0

#stage picture
vec3 At(ivec2 pixel) { return texelFetch(_BaseMap, clamp(pixel, ivec2(0), ivec2(Viewport.xy) - 1), 0).rgb; }

void main()
{
    ivec2 pixel = ivec2(uv * Viewport.xy);
    vec3 here = At(pixel), a = At(pixel + ivec2(1, 0)), b = At(pixel - ivec2(1, 0)), c = At(pixel + ivec2(0, 1)), d = At(pixel - ivec2(0, 1));
    vec3 least = min(here, min(min(a, b), min(c, d))), most = max(here, max(max(a, b), max(c, d)));
    Output = vec4(clamp(here + (here - (a + b + c + d) / 4.0) * _Sharpness, least, most), 1.0);
}
