// Fast anti-aliasing: where the brightness jumps, the picture is blurred along the edge. All else can be sharpened on the way, for a picture
// that will be enlarged.
#property _Sharpness float 0

#stage picture
const float LeastContrast = 0.04, LeastShare = 0.125;

vec3 Pixel(ivec2 at) { return texelFetch(_BaseMap, clamp(at, ivec2(0), ivec2(Viewport.xy) - 1), 0).rgb; }

void main()
{
    ivec2 at = ivec2(uv * Viewport.xy);
    vec3 here = Pixel(at), a = Pixel(at + ivec2(1, 0)), b = Pixel(at - ivec2(1, 0)), c = Pixel(at + ivec2(0, 1)), d = Pixel(at - ivec2(0, 1));
    vec4 around = vec4(Luma(a), Luma(b), Luma(c), Luma(d));
    float least = min(Luma(here), min(min(around.x, around.y), min(around.z, around.w)));
    float most = max(Luma(here), max(max(around.x, around.y), max(around.z, around.w)));
    if (most - least > max(LeastContrast, most * LeastShare))
    {
        here = AlongEdge(_BaseMap, uv, around, least, most);
    }
    else
    {
        here += (here - 0.25 * (a + b + c + d)) * _Sharpness;
    }
    Output = vec4(here, 1.0);
}
