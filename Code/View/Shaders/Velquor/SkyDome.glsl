// The sky around the view: colours from the horizon up, stars, sun, moon and three layers of clouds.
#property _TopColor vector 0.35 0.55 0.9 1
#property _HorizonColor vector 0.7 0.75 0.8 1
#property _GroundColor vector 0 0 0 0
#property _SunDir vector 0 1 0 0
#property _SunTex texture
#property _GlowTex texture
#property _FlareTex texture
#property _SunColor vector 0 0 0 0
#property _GlowColor vector 0 0 0 0
#property _FlareColor vector 0 0 0 0
#property _SunSize vector 0.05 0.15 0.3 0
#property _MoonDir vector 0 -1 0 0
#property _MoonTex texture
#property _MoonRect vector 0 0 1 1
#property _MoonSize float 0
#property _StarAlpha float 0
#property _Cloud1Tex texture
#property _Cloud2Tex texture
#property _Cloud3Tex texture
#property _Cloud1Color vector 0 0 0 0
#property _Cloud2Color vector 0 0 0 0
#property _Cloud3Color vector 0 0 0 0
#property _CloudScroll vector 0 0 0 0
// The game moves sun and moon over the zenith, but lights the land from the south. At 1 they stand where the light comes from.
#property _Tilt float 0
#property _ZWrite float 0
#property _Cull float 0
#queue 2499

#stage vertex
out vec3 ray;
out vec3 atSun;
out vec3 atMoon;
flat out vec4 scales; // one over the tangent of the sizes of sun, glow, flare and moon
flat out float wideGlow;

// The ray as a body on the dome sees it: to its right, to its top, and towards it.
vec3 Facing(vec3 ahead)
{
    vec3 right = normalize(cross(abs(ahead.y) > 0.99 ? vec3(0.0, 0.0, 1.0) : vec3(0.0, 1.0, 0.0), ahead));
    return ray * mat3(right, cross(ahead, right), ahead);
}

void main()
{
    // At the far end of the view, where only what was left free shows it.
    gl_Position = vec4(Position.xy, 1.0, 1.0);
    mat4 back = inverse(ViewProjection);
    vec4 far = back * gl_Position, near = back * vec4(Position.xy, -1.0, 1.0);
    ray = far.xyz / far.w - near.xyz / near.w;

    vec3 south = vec3(0.0, 1e-6, -_Tilt), sun = normalize(_SunDir.xyz + south);
    atSun = Facing(sun);
    atMoon = Facing(normalize(_MoonDir.xyz + south));
    scales = 1.0 / tan(clamp(vec4(_SunSize.xyz, _MoonSize), 1e-6, 1.5));
    wideGlow = 0.8 * _GlowColor.a * smoothstep(-0.3, 0.0, sun.y);
}

#stage fragment
in vec3 ray;
in vec3 atSun;
in vec3 atMoon;
flat in vec4 scales;
flat in float wideGlow;

// Where a ray meets the plane of a body that lies one unit away; far outside when it points away from it.
vec2 OnDome(vec3 facing) { return facing.z > 0.01 ? facing.xy / facing.z : vec2(99.0); }

// A picture between -1 and 1, cut to a circle.
vec4 Disc(sampler2D picture, vec2 place, vec4 part)
{
    // Old pictures have their top row first.
    vec4 c = textureLod(picture, mix(part.xy, part.zw, vec2(place.x, -place.y) * 0.5 + 0.5), 0.0);
    return vec4(c.rgb, c.a * clamp(5.0 - 5.0 * dot(place, place), 0.0, 1.0));
}

vec3 Shine(sampler2D picture, vec4 color, vec2 place)
{
    vec4 c = Disc(picture, place, vec4(0.0, 0.0, 1.0, 1.0)) * color;
    return c.rgb * c.a;
}

// One in a few cells of a grid around the eye holds a star; only those near the dome show.
float Stars(vec3 look)
{
    vec3 grid = look * 80.0;
    vec3 cell = floor(grid);
    float chance = fract(sin(dot(cell, vec3(12.9898, 78.233, 37.719))) * 43758.5453);
    float near = 1.0 - smoothstep(0.0, 0.3, length(fract(grid) - 0.5));
    return chance > 0.95 ? near * (0.4 + (chance - 0.95) * 30.0) : 0.0;
}

vec3 Cloud(vec3 sky, sampler2D picture, vec4 color, vec2 place, float high)
{
    vec4 c = texture(picture, place) * color;
    return mix(sky, c.rgb, c.a * high);
}

void main()
{
    float shrink = inversesqrt(dot(ray, ray));
    vec3 look = ray * shrink;
    float up = look.y, high = smoothstep(0.02, 0.25, up), toSun = max(atSun.z * shrink, 0.0);
    vec3 sky = mix(_HorizonColor.rgb, _TopColor.rgb, smoothstep(0.0, 0.55, up));
    sky = mix(sky, _GroundColor.rgb, _GroundColor.a * smoothstep(0.0, 0.15, -up));

    // A wide glow on the sun's side, which leaves the horizon in the colour of the fog.
    float above = smoothstep(0.0, 0.08, up);
    sky = mix(sky, _GlowColor.rgb, toSun * toSun * toSun * above * wideGlow);

    if (_StarAlpha > 0.0) sky += Stars(look) * _StarAlpha * high;
    vec4 moon = Disc(_MoonTex, OnDome(atMoon) * scales.w, _MoonRect);
    sky = mix(sky, moon.rgb, moon.a * above);
    vec2 sun = OnDome(atSun);
    sky += (Shine(_SunTex, _SunColor, sun * scales.x) + Shine(_GlowTex, _GlowColor, sun * scales.y)
        + Shine(_FlareTex, _FlareColor, sun * scales.z)) * above;

    // A flat ceiling of clouds, seen from below.
    vec2 ceiling = look.xz / (max(up, 0.0) + 0.15);
    sky = Cloud(sky, _Cloud1Tex, _Cloud1Color, ceiling * 0.17 + _CloudScroll.xy, high);
    if (_VelquorSkyLow < 0.5) sky = Cloud(sky, _Cloud2Tex, _Cloud2Color, ceiling * 0.24 + _CloudScroll.zw, high);
    if (_VelquorSkyLow < 0.5 && _Cloud3Color.a > 0.0) sky = Cloud(sky, _Cloud3Tex, _Cloud3Color, ceiling * 0.24 + _CloudScroll.zw, high);
    Output = vec4(sky, 1.0);
}
