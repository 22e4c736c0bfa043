// Fast anti-aliasing: where the brightness jumps, the picture is blurred along the edge. All else can be sharpened on the way, for a picture
// that will be enlarged.
#property _Sharpness float 0

#stage picture
const float LeastContrast = 0.04, LeastShare = 0.125, LongestBlur = 8.0;

vec3 Pixel(ivec2 at) { return texelFetch(_BaseMap, clamp(at, ivec2(0), ivec2(Viewport.xy) - 1), 0).rgb; }
vec3 At(vec2 texels) { return textureLod(_BaseMap, uv + texels * Viewport.zw, 0.0).rgb; }

void main()
{
    ivec2 at = ivec2(uv * Viewport.xy);
    vec3 here = Pixel(at), a = Pixel(at + ivec2(1, 0)), b = Pixel(at - ivec2(1, 0)), c = Pixel(at + ivec2(0, 1)), d = Pixel(at - ivec2(0, 1));
    vec4 around = vec4(Luma(a), Luma(b), Luma(c), Luma(d));
    float least = min(Luma(here), min(min(around.x, around.y), min(around.z, around.w)));
    float most = max(Luma(here), max(max(around.x, around.y), max(around.z, around.w)));
    if (most - least > max(LeastContrast, most * LeastShare))
    {
        vec2 along = vec2(around.w - around.z, around.x - around.y);
        along = clamp(along / (min(abs(along.x), abs(along.y)) + 1.0 / 64.0), -LongestBlur, LongestBlur);
        vec3 near = 0.5 * (At(along / 6.0) + At(-along / 6.0)), wide = 0.5 * near + 0.25 * (At(along / 2.0) + At(-along / 2.0));
        // The wide one may have run off the edge into something else.
        here = Luma(wide) < least || Luma(wide) > most ? near : wide;
    }
    else
    {
        here += (here - 0.25 * (a + b + c + d)) * _Sharpness;
    }
    Output = vec4(here, 1.0);
}
