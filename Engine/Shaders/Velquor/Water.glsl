// Rivers and ponds: two layers of the same picture that drift over each other, and the sky on top where one looks along the surface.
#property _BaseMap texture
#property _BaseColor vector 1 1 1 0.7
#property _Flow vector 0 0 0 0
#property _SrcBlend float 5
#property _DstBlend float 10
#property _ZTest float 4
#property _ZWrite float 0
#property _Cull float 0
#queue 2900
#lit

#stage vertex
out vec2 uv;
out vec3 world;

void main()
{
    world = WorldPosition();
    gl_Position = ToClip(world);
    LightCorner(world, vec3(0.0, 1.0, 0.0));
    uv = Uv.xy;
}

#stage fragment
in vec2 uv;
in vec3 world;

void main()
{
    vec2 drift = _Flow.xy * Eye.w * 0.1;
    vec4 water = texture(_BaseMap, uv - drift + Eye.w * vec2(0.011, 0.007));
    if (_VelquorWaterLow < 0.5)
    {
        water = (water + texture(_BaseMap, uv.yx * 1.3 - drift.yx - Eye.w * vec2(0.009, 0.013))) * 0.5;
        float along = 1.0 - abs(normalize(Eye.xyz - world).y);
        water = mix(water, vec4(SkyLight.rgb, 1.0), along * along * along * 0.5);
    }
    water *= _BaseColor;
    water.rgb *= min(SkyLight.rgb, 1.0);
    Output = vec4(mix(water.rgb * (0.76 + 0.24 * Sunlit()), FogColor.rgb, HazeAt(world)), water.a);
}
