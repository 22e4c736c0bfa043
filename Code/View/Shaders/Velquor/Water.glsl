// Rivers and ponds: dark from above, the sky's colour where one looks along the surface, and a few hard, pale streaks. The picture holds
// the waves in red; it drifts along _Flow, which counts in its own coordinates.
#property _BaseMap texture
#property _BaseColor vector 0.11 0.30 0.28 0.58
#property _Flow vector 0 0 0 0
#property _SrcBlend float 5
#property _DstBlend float 10
#property _ZTest float 4
#property _ZWrite float 0
#property _Cull float 0
#queue 2900
#lit

#stage vertex
out vec4 waves;
out vec3 world;

const float FlowSpeed = 0.02;

void main()
{
    world = WorldPosition();
    gl_Position = ToClip(world);
    LightCorner(world, vec3(0.0, 1.0, 0.0));
    // The picture's waves are drawn out; here they are as long as wide, so that from any side they lie across the view.
    vec2 uv = Uv.xy - _Flow.xy * Eye.w * FlowSpeed;
    waves = vec4(uv * vec2(1.6, 4.8) + Eye.w * vec2(0.006, 0.004), uv.yx * vec2(2.1, 6.3) + 0.4 - Eye.w * vec2(0.007, 0.011));
}

#stage fragment
in vec4 waves;
in vec3 world;

#ifdef PIXEL_LAMPS
// Lamps stand on their heads in it, drawn out towards the eye and broken by the waves.
vec3 LampsInWater(vec3 look, float wave)
{
    vec3 light = vec3(0.0);
    vec3 ahead = look / max(length(look.xz), 0.05);
    float drawnOut = -ahead.y / (0.36 - ahead.y);
    vec2 shaken = wave * vec2(1.5, 4.0);
    for (int i = 0; i < int(LampCones[0].w); i++)
    {
        vec3 to = LampPlaces[i].xyz - world;
        float away = dot(ahead.xz, to.xz);
        vec2 off = vec2(ahead.x * to.z - ahead.z * to.x, (to.y + away * ahead.y) * drawnOut) + shaken;
        float glint = max(1.0 - dot(off * off, vec2(6.0, 0.5)), 0.0);
        light += LampColors[i].rgb * (away > 0.0 ? glint * glint : 0.0);
    }
    return light;
}
#endif

// The sky above, as a share of the fog's colour.
const vec3 Zenith = vec3(0.37, 0.60, 0.83);

void main()
{
    float wave = texture(_BaseMap, waves.xy).r - 0.5;
    wave += _VelquorWaterLow < 0.5 ? texture(_BaseMap, waves.zw).r - 0.5 : wave * 0.25;
    vec3 look = normalize(world - Eye.xyz);
    float along = 1.0 - abs(look.y);
    along *= along * along;

    vec3 mirrored = normalize(vec3(look.x, abs(look.y) * 1.6 + wave * 0.3 + 0.1, look.z));
    float toSun = max(dot(mirrored, SunDirection.xyz), 0.0);
    vec3 sky = FogColor.rgb * mix(vec3(1.0), Zenith, smoothstep(0.0, 0.55, mirrored.y)) + SunColor.rgb * (toSun * toSun * toSun * 0.6);
    vec3 color = mix(_BaseColor.rgb * SkyLight.rgb * 1.6, sky, 0.14 + along * along * 0.8 + wave * 0.14);
    color += (SunColor.rgb * 0.2 + SkyLight.rgb * 0.14) * smoothstep(0.33, 0.42, wave);
#ifdef PIXEL_LAMPS
    color += LampsInWater(look, wave) * vec3(0.32, 0.26, 0.18);
#endif
    // Its corners lie too far apart to tell the haze between them.
    Output = vec4(mix(color * (0.76 + 0.24 * Sunlit()), FogColor.rgb, HazeAt(world)), mix(_BaseColor.a, 1.0, along));
}
