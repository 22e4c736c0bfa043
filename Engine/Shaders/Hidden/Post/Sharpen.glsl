// Adds what a pixel differs from its neighbours, but never leaves their range. It runs before a picture is enlarged, on fewer pixels. There
// the steps of an edge would grow too, so where the brightness jumps, a pixel takes from those along the edge instead.
#property _Sharpness float 0

#stage picture
const float Edge = 0.12;

vec3 At(ivec2 pixel) { return texelFetch(_BaseMap, clamp(pixel, ivec2(0), ivec2(Viewport.xy) - 1), 0).rgb; }

void main()
{
    ivec2 pixel = ivec2(uv * Viewport.xy);
    vec3 here = At(pixel), a = At(pixel + ivec2(1, 0)), b = At(pixel - ivec2(1, 0)), c = At(pixel + ivec2(0, 1)), d = At(pixel - ivec2(0, 1));
    vec3 least = min(here, min(min(a, b), min(c, d))), most = max(here, max(max(a, b), max(c, d)));
    vec4 around = vec4(Luma(a), Luma(b), Luma(c), Luma(d));
    if (max(abs(around.x - around.y), abs(around.z - around.w)) > Edge)
        here = AlongEdge(_BaseMap, uv, around, Luma(least), Luma(most));
    else
        here = clamp(here + (here - (a + b + c + d) / 4.0) * _Sharpness, least, most);
    Output = vec4(here, 1.0);
}
