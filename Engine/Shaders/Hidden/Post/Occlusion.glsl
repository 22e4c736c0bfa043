// Darkens corners and what stands close to something else, from the depth alone. The second pass blurs that and multiplies the picture.
#property _Lens vector 1 1 1 0
#property _Depth vector 0 1 0 1

#stage picture
const float Reach = 0.7, Strength = 1.6, LeastRise = 0.15;
const int Samples = 8;

// The place in the view that a pixel shows. _Lens: the projection's factors of x and y; _Depth: those that give z and w.
vec3 PlaceAt(vec2 at)
{
    vec2 texel = (floor((_Part.xy + clamp(at, 0.0, 0.9999) * _Part.zw) * Viewport.xy) + 0.5) * Viewport.zw;
    float depth = textureLod(_BaseMap, texel, 0.0).r;
    float z = (_Depth.y - depth * _Depth.w) / (depth * _Depth.z - _Depth.x);
    return vec3(((texel - _Part.xy) / _Part.zw * 2.0 - 1.0) * (z * _Depth.z + _Depth.w) / _Lens.xy, z);
}

// Along the surface: towards the nearer of two neighbours, as the other may show something else.
vec3 Along(vec3 here, vec2 offset)
{
    vec3 a = PlaceAt(corner + offset) - here, b = here - PlaceAt(corner - offset);
    return abs(a.z) < abs(b.z) && a != vec3(0.0) || b == vec3(0.0) ? a : b;
}

void main()
{
    vec3 here = PlaceAt(corner);
    vec2 texel = Viewport.zw / _Part.zw;
    vec3 normal = normalize(cross(Along(here, vec2(0.0, texel.y)), Along(here, vec2(texel.x, 0.0))));
    vec2 reach = 0.5 * Reach * _Lens.xy / (here.z * _Depth.z + _Depth.w);
    // Each pixel of a square of four looks in other directions, and the blur joins them.
    float first = dot(mod(floor(gl_FragCoord.xy), 2.0), vec2(0.25, 0.5)), hidden = 0.0;
    for (int i = 0; i < Samples; i++)
    {
        float angle = 2.4 * float(i) + 6.283 * first;
        vec3 to = PlaceAt(corner + vec2(cos(angle), sin(angle)) * reach * (float(i) + 0.5 + first) / float(Samples)) - here;
        float away = length(to) + 1e-4;
        hidden += max(dot(to, normal) / away - LeastRise, 0.0) * clamp(2.0 - away / Reach, 0.0, 1.0);
    }
    Output = vec4(vec3(1.0 - Strength * hidden / float(Samples)), 1.0);
}

#stage picture
#property _SrcBlend float 2
#property _DstBlend float 0
float At(float x, float y) { return textureLod(_BaseMap, uv + vec2(x, y) * Viewport.zw, 0.0).r; }

void main() { Output = vec4(vec3(0.25 * (At(-0.5, -0.5) + At(0.5, -0.5) + At(-0.5, 0.5) + At(0.5, 0.5))), 1.0); }
