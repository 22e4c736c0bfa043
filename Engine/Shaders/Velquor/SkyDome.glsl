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

void main()
{
    // At the far end of the view, where only what was left free shows it.
    gl_Position = vec4(Position.xy, 1.0, 1.0);
    mat4 back = inverse(ViewProjection);
    vec4 far = back * gl_Position, near = back * vec4(Position.xy, -1.0, 1.0);
    ray = far.xyz / far.w - near.xyz / near.w;
}

#stage fragment
in vec3 ray;

const float WideGlow = 0.8;

// A picture on the dome: its place inside the square of this half size around a direction, from -1 to 1; far outside when behind.
vec2 OnDome(vec3 look, vec3 direction, float size)
{
    vec3 ahead = normalize(direction + vec3(0.0, 1e-6, 0.0));
    vec3 right = normalize(cross(abs(ahead.y) > 0.99 ? vec3(0.0, 0.0, 1.0) : vec3(0.0, 1.0, 0.0), ahead));
    float depth = dot(look, ahead);
    vec2 place = vec2(dot(look, right), dot(look, cross(ahead, right)));
    return depth > 0.01 && size > 0.0 ? place / depth / tan(min(size, 1.5)) : vec2(9.0);
}

// Fades out from this share of the radius on.
vec4 Disc(sampler2D picture, vec2 place, vec4 part, float edge)
{
    // Old pictures have their top row first.
    vec4 c = textureLod(picture, mix(part.xy, part.zw, vec2(place.x, -place.y) * 0.5 + 0.5), 0.0);
    return vec4(c.rgb, c.a * (1.0 - smoothstep(edge, 1.0, length(place))));
}

vec3 Shine(sampler2D picture, vec4 color, vec3 look, vec3 sun, float size)
{
    vec4 c = Disc(picture, OnDome(look, sun, size), vec4(0.0, 0.0, 1.0, 1.0), 0.9) * color;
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

// Few pixels show a star, the moon or the sun, and without a graphics card the others must not pay for them.
void main()
{
    vec3 look = normalize(ray), south = vec3(0.0, 1e-6, -_Tilt);
    vec3 sun = normalize(_SunDir.xyz + south), moon = normalize(_MoonDir.xyz + south);
    float up = look.y, high = smoothstep(0.02, 0.25, up), toSun = max(dot(look, sun), 0.0);
    vec3 sky = mix(_HorizonColor.rgb, _TopColor.rgb, smoothstep(0.0, 0.55, up));
    sky = mix(sky, _GroundColor.rgb, _GroundColor.a * smoothstep(0.0, 0.15, -up));

    // A wide glow on the sun's side, which leaves the horizon in the colour of the fog.
    float above = smoothstep(0.0, 0.08, up);
    sky = mix(sky, _GlowColor.rgb, toSun * toSun * toSun * above * _GlowColor.a * WideGlow * smoothstep(-0.3, 0.0, sun.y));

    if (_StarAlpha > 0.0) sky += Stars(look) * _StarAlpha * high;
    if (dot(look, moon) > cos(_MoonSize))
    {
        vec4 disc = Disc(_MoonTex, OnDome(look, moon, _MoonSize), _MoonRect, 0.9);
        sky = mix(sky, disc.rgb, disc.a * above);
    }
    if (toSun > cos(_SunSize.y)) sky += Shine(_GlowTex, _GlowColor, look, sun, _SunSize.y) * above;
    if (toSun > cos(max(_SunSize.x, _SunSize.z)))
        sky += (Shine(_SunTex, _SunColor, look, sun, _SunSize.x) + Shine(_FlareTex, _FlareColor, look, sun, _SunSize.z)) * above;

    // A flat ceiling of clouds, seen from below.
    vec2 ceiling = look.xz / (max(up, 0.0) + 0.15);
    sky = Cloud(sky, _Cloud1Tex, _Cloud1Color, ceiling * 0.17 + _CloudScroll.xy, high);
    if (_VelquorSkyLow < 0.5) sky = Cloud(sky, _Cloud2Tex, _Cloud2Color, ceiling * 0.24 + _CloudScroll.zw, high);
    if (_VelquorSkyLow < 0.5 && _Cloud3Color.a > 0.0) sky = Cloud(sky, _Cloud3Tex, _Cloud3Color, ceiling * 0.24 + _CloudScroll.zw, high);
    Output = vec4(sky, 1.0);
}
