// Characters, what they carry, and the things of a zone. With a second picture over the first it is "Velquor/ObjectOverlay",
// which also paints the capes of clans and puts their crest on them, as this one does for a renderer's own values.
#also Velquor/ObjectOverlay OVERLAY
#property _BaseMap texture
#property _OverlapMap texture
#property _BaseColor vector 1 1 1 1
#property _ZUMtlAmbient vector 1 1 1 1
#property _ZUMtlEmissive vector 0 0 0 1
#property _ZUOverlapMode float 0
#property _ZUPaint vector 1 1 1 0
#property _ZUSymbolOn float 0
#property _ZUSymbolMap texture
#property _Cutoff float 0.1
#property _AlphaClip float 1
#property _Surface float 0
#property _Unlit float 0
#keyword _ALPHATEST_ON
#keyword _ZU_UNLIT shines
#keyword _ZU_D3DLIGHTS shines
#expect _ALPHATEST_ON
#expect _ALPHATEST_ON _ZU_UNLIT
#expect _ALPHATEST_ON _ZU_D3DLIGHTS
#lit
#skinned

#stage vertex
out vec4 color;
out vec2 uv;
out vec3 world;
out vec3 normal;

void main()
{
    world = WorldPosition();
    gl_Position = ToClip(world);
    normal = WorldNormal();
    LightCorner(world, normal);
    color = VertexColor;
    uv = Uv.xy;
}

#stage fragment
in vec4 color;
in vec2 uv;
in vec3 world;
in vec3 normal;

// Where on a cape the crest lies: its middle and half its size. A cape is longer than wide, and the crest is a square.
const vec4 Crest = vec4(0.5, 0.33, 0.19, 0.12);

void main()
{
    vec4 base = texture(_BaseMap, uv);
#ifdef OWN_VALUES
    // Paint keeps the folds of the cloth, and the pattern is stitched over it.
    base.rgb = mix(base.rgb, Luma(base.rgb) * 1.6 * _ZUPaint.rgb, _ZUPaint.a);
#endif
#ifdef OVERLAY
    vec4 over = texture(_OverlapMap, uv);
    // 2 = a cape without a pattern: the second picture only shades the cloth.
    if (_ZUOverlapMode == 2.0) base.rgb *= over.rgb;
    else base.rgb = mix(base.rgb, over.rgb, over.a);
#endif
#ifdef OWN_VALUES
    vec2 onCrest = (uv - Crest.xy) / Crest.zw * 0.5 + 0.5;
    if (_ZUSymbolOn > 0.5 && onCrest == clamp(onCrest, 0.0, 1.0))
    {
        vec4 crest = textureLod(_ZUSymbolMap, onCrest, 0.0);
        base.rgb = mix(base.rgb, crest.rgb, crest.a);
    }
#endif
    base *= color;
    base.a *= _BaseColor.a;
#ifdef _ALPHATEST_ON
    if (base.a < _Cutoff) discard;
    // The hero himself stays when the eye has to come near him, but not when it gets into him.
    KeepHeroInSight(false, _VelquorHero.z > 1.0 ? min(2.0, _VelquorHero.z - 0.9) : 2.0);
#endif
#ifdef _ZU_UNLIT
    vec3 light = _BaseColor.rgb;
#elif defined(_ZU_D3DLIGHTS)
    // A bright lamp shows a material's own colour and nothing brighter: red hair would turn blond.
    vec3 lit = min(DeviceLight(world, normalize(normal), _BaseColor.rgb, _ZUMtlAmbient.rgb), max(_BaseColor.rgb, _ZUMtlAmbient.rgb));
    vec3 light = clamp(lit + _ZUMtlEmissive.rgb, 0.0, 1.0);
#else
    vec3 light = Light() * _BaseColor.rgb + _ZUMtlEmissive.rgb;
#endif
    Output = vec4(Hazed(base.rgb * light), _Surface > 0.5 ? base.a : 1.0);
}
