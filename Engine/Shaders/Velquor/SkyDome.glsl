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
    vec4 c = texture(picture, mix(part.xy, part.zw, vec2(place.x, -place.y) * 0.5 + 0.5));
    return c * (1.0 - smoothstep(edge, 1.0, length(place)));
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
    vec3 look = normalize(ray);
    float up = look.y;
    vec3 sky = mix(_HorizonColor.rgb, _TopColor.rgb, smoothstep(0.0, 0.6, up));
    sky = mix(sky, _GroundColor.rgb, _GroundColor.a * smoothstep(0.0, 0.15, -up));
    float high = smoothstep(0.02, 0.25, up);

    sky += Stars(look) * _StarAlpha * high;
    vec4 whole = vec4(0.0, 0.0, 1.0, 1.0);
    vec4 moon = Disc(_MoonTex, OnDome(look, _MoonDir.xyz, _MoonSize), _MoonRect, 0.9);
    sky = mix(sky, moon.rgb, moon.a);
    vec4 sun = Disc(_SunTex, OnDome(look, _SunDir.xyz, _SunSize.x), whole, 0.9) * _SunColor;
    vec4 glow = Disc(_GlowTex, OnDome(look, _SunDir.xyz, _SunSize.y), whole, 0.0) * _GlowColor;
    vec4 flare = Disc(_FlareTex, OnDome(look, _SunDir.xyz, _SunSize.z), whole, 0.0) * _FlareColor;
    sky += sun.rgb * sun.a + glow.rgb * glow.a + flare.rgb * flare.a;

    // A flat ceiling of clouds, seen from below.
    vec2 ceiling = look.xz / (max(up, 0.0) + 0.15);
    sky = Cloud(sky, _Cloud1Tex, _Cloud1Color, ceiling * 0.25 + _CloudScroll.xy, high);
    if (_VelquorSkyLow < 0.5)
    {
        sky = Cloud(sky, _Cloud2Tex, _Cloud2Color, ceiling * 0.4 + _CloudScroll.zw, high);
        sky = Cloud(sky, _Cloud3Tex, _Cloud3Color, ceiling * 0.6 + _CloudScroll.xy, high);
    }
    Output = vec4(sky, 1.0);
}
