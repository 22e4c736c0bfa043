// What stands in a zone's scene: one picture in the light of sun and sky, and no more, as it fills much of the screen.
#property _BaseMap texture
#property _BaseColor vector 1 1 1 1
#property _Thinned float 0
#keyword _ALPHATEST_ON glows
#keyword _ZU_UNLIT shines
#keyword _ZU_WIND
#keyword _ZU_LOOSE
#keyword _ZU_BLENDED
#lit

#stage vertex
out vec2 uv;
out float height;

// The whole crown leans with the gusts, more the higher it is, and its twigs tremble.
vec3 Sway(vec3 world)
{
    float gust = sin(Eye.w * 0.9 + world.x * 0.13 + world.z * 0.09) + 0.4 * sin(Eye.w * 2.1 + world.z * 0.21);
    return vec3(0.02, 0.0, 0.012) * gust * Position.y + 0.035 * sin(Eye.w * 2.7 + world.yzx * 1.9);
}

void main()
{
    vec3 world = WorldPosition();
#ifdef _ZU_WIND
    world += Sway(world);
#endif
    gl_Position = ToClip(world);
    LightCorner(world, WorldNormal());
    uv = Uv.xy;
    height = world.y;
}

#stage fragment
in vec2 uv;
in float height;

const float Cutoff = 0.4;

void main()
{
    vec4 base = texture(_BaseMap, uv) * _BaseColor;
#ifdef _ALPHATEST_ON
    if (base.a < Cutoff) discard;
#endif
#if defined(_ALPHATEST_ON) || defined(_ZU_WIND) || defined(_ZU_BLENDED)
    if (IsInOwnFace()) discard; // leaves and flames, which one walks through
#endif
#if defined(_ALPHATEST_ON) || defined(_ZU_WIND)
    KeepHeroInSight(true, 5.0);
#elif defined(_ZU_LOOSE)
    if (_Thinned > 0.0) ThinOut(_Thinned);
    else KeepHeroInSight(height > _VelquorHeroFeet, 3.5); // the floor on which he stands does not hide him
#endif
#ifndef _ZU_UNLIT
    base.rgb *= Light();
#endif
#ifdef _ZU_BLENDED
    // Haze that is added to haze would show the whole board.
    Output = vec4(base.rgb, base.a * (1.0 - cornerLight.w));
#else
    Output = vec4(Hazed(base.rgb), 1.0);
#endif
}
