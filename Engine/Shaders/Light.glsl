// Sun, shadow, lamps and haze, for shaders with the line "#lit". The vertex stage calls LightCorner; the fragment stage then has
// Light, Sunlit and Hazed. Nearly all is worked out for each corner: without a graphics card every line of the fragment stage is dear.
layout(std140) uniform Lights
{
    mat4 ToSun;          // x and y across the sun's rays, z the depth in the shadow map
    vec4 SunDirection;   // towards the sun; w = the number of lamps that light something
    vec4 SunColor;       // w = how much of it clouds scatter
    vec4 CascadeEnds;    // the depth in the view at which each ends
    vec4 ShadowFade;     // by the depth in the view: factor, offset; then half a texel of the map
    vec4 Cascades[4];    // from the sun's x and y to the map: factors, offsets
    vec4 LampPlaces[8];  // w = 1 / range squared
    vec4 LampColors[8];  // w = offset of the cone
    vec4 LampCones[8];   // towards the lamp along its axis, times the factor of the cone; the first w = the number of all lamps
};

const float HazeStart = 6.0, HazeEnd = 240.0, ThickestHaze = 0.85;

// The sun reaches a little around a thing, and is full long before it stands straight above it.
const float FirstSun = -0.1, FullSun = 0.65;
const float RimStrength = 0.45;

// What comes of it through clouds, from all around.
const float ScatteredSun = 0.35;

// How far off a surface its shadow is looked up, or round things would show their facets.
const float ShadowLift = 0.03;

#ifdef VERTEX
#define PASSED out
#else
#define PASSED in
#endif

PASSED vec4 cornerLight; // w = haze
#ifdef SHADOWS
PASSED vec3 cornerSun;
PASSED vec4 cornerInSun; // w = depth in the view
#endif
#ifdef PIXEL_LAMPS
PASSED vec3 cornerPlace;
PASSED vec3 cornerNormal;
#endif

// How much of a thing the fog and the haze before it take, 0 to 1. Without fog there is no haze.
float HazeAt(vec3 world)
{
    float haze = clamp((length(world - Eye.xyz) - HazeStart) / (HazeEnd - HazeStart), 0.0, ThickestHaze);
    return Fog.x < 0.5 ? 0.0 : max(haze, 1.0 - Clear(world));
}

vec3 LampLight(vec3 world, vec3 normal)
{
    vec3 light = vec3(0.0);
    for (int i = 0; i < int(SunDirection.w); i++)
    {
        vec3 to = LampPlaces[i].xyz - world;
        float squared = dot(to, to) + 1e-6, reach = max(1.0 - squared * LampPlaces[i].w, 0.0);
        to *= inversesqrt(squared);
        float cone = clamp(dot(to, LampCones[i].xyz) + LampColors[i].w, 0.0, 1.0);
        light += LampColors[i].rgb * (reach * reach * cone * max(dot(normal, to), 0.0));
    }
    return light;
}

#ifdef VERTEX
void LightCorner(vec3 world, vec3 normal)
{
    vec3 light = AmbientLight(normal);
    vec3 sun = SunColor.rgb * mix(smoothstep(FirstSun, FullSun, dot(normal, SunDirection.xyz)), ScatteredSun + 0.15 * normal.y, SunColor.w);
#ifdef SKINNED
    // A thin rim of sky light lifts figures off the ground behind them.
    float along = 1.0 - abs(dot(normal, normalize(Eye.xyz - world)));
    light += SkyLight.rgb * (RimStrength * along * along * along * (0.6 + 0.4 * normal.y));
#endif
#ifdef PIXEL_LAMPS
    cornerPlace = world;
    cornerNormal = normal;
#elif defined(CORNER_LAMPS)
    light += LampLight(world, normal);
#endif
#ifdef SHADOWS
    cornerSun = sun;
    cornerInSun = vec4((ToSun * vec4(world + normal * ShadowLift, 1.0)).xyz, (View * vec4(world, 1.0)).z);
#else
    light += sun;
#endif
    cornerLight = vec4(light, HazeAt(world));
}
#else
#ifdef SHADOWS
uniform sampler2DShadow SunShadowMap;
#endif

// 1 in the sun, 0 in a shadow.
float Sunlit()
{
#ifdef SHADOWS
    float depth = cornerInSun.w;
    vec4 cascade = depth < CascadeEnds.x ? Cascades[0] : depth < CascadeEnds.y ? Cascades[1] : depth < CascadeEnds.z ? Cascades[2] : Cascades[3];
    vec3 at = vec3(cornerInSun.xy * cascade.xy + cascade.zw, cornerInSun.z);
#ifdef SOFT_SHADOWS
    vec3 a = vec3(ShadowFade.zw, 0.0), b = vec3(ShadowFade.z, -ShadowFade.w, 0.0);
    float lit = 0.25 * (texture(SunShadowMap, at + a) + texture(SunShadowMap, at - a)
        + texture(SunShadowMap, at + b) + texture(SunShadowMap, at - b));
#else
    float lit = texture(SunShadowMap, at);
#endif
    return min(lit + max(depth * ShadowFade.x + ShadowFade.y, SunColor.w), 1.0);
#else
    return 1.0;
#endif
}

// All light that falls on the surface; it may be above 1.
vec3 Light()
{
    vec3 light = cornerLight.rgb;
#ifdef SHADOWS
    light += cornerSun * Sunlit();
#endif
#ifdef PIXEL_LAMPS
    light += LampLight(cornerPlace, normalize(cornerNormal));
#endif
    return light;
}

vec3 Hazed(vec3 color) { return mix(color, FogColor.rgb, cornerLight.w); }
#endif
