using System.Numerics;

namespace Velquor.View;

/// <summary>Turns the game's sky of each frame into the engine's fog, ambient light, sun, dome and weather.</summary>
public sealed class SkyLighting : Component
{
    private const float UsualFarPlane = 512, SameColor = 0.004f;

    /// <summary>How steeply the sun has to shine down to cast shadows, and from where on it shines straight.</summary>
    private const float LowSun = -0.05f, Upright = 0.99f;

    // Under the thickest clouds, and how long they take to gather: as long as the sky takes to darken.
    private const float MostScattered = 0.75f, SecondsToGather = 10;

    private static SkyLighting? s_Instance;

    public Light? sunLight;

    /// <summary>The main camera when there is none.</summary>
    public Camera? targetCamera;

    public float sunIntensity = 1;

    private SkySystem? _skySystem;
    private WeatherSystem? _weatherSystem;

    public static bool Installed => s_Instance is { Alive: true };

    /// <summary>Whether the sun stands high enough for shadows. From dusk to dawn nothing casts one.</summary>
    public static bool SunCasts { get; private set; } = true;

    public static SkyLighting Install()
    {
        if (s_Instance)
            return s_Instance;
        s_Instance = new Entity("Velquor Sky Host") { KeepAcrossScenes = true }.Add<SkyLighting>();
        (CQ7SkyMng.HostApply, CQ7SkyMng.HostReset) = (s_Instance.Apply, s_Instance.ResetSky);
        return s_Instance;
    }

    /// <summary>The engine's colour for one of the game's, 0xAARRGGBB.</summary>
    public static Color ToColor(uint argb) => ToColor(new __ColorValue(argb));

    public static Color Opaque(uint argb) => ToColor(argb) with { A = 1 };

    public static float LightningDelta() => CGameProcedure.s_pEng?.LightningStrength() ?? 0;

    public void Apply(__SkyState state)
    {
        ApplyFog(state);
        ApplyAmbient(state);
        ApplySun(state, EnsureSun());
        var camera = Cam();
        if (EnsureOmbraSky())
            _skySystem!.Apply(state, camera);
        else if (!camera)
            return;
        else if (!SkySystem.HoldCameraClear)
            (camera.Clear, camera.Background) = (ClearMode.Color, Opaque(state.crSky));
        _weatherSystem!.Apply(state, camera);
    }

    /// <summary>Leaves black where the sky was, without fog, sunlight or weather.</summary>
    public void ResetSky()
    {
        SceneLook.Fog = false;
        if (sunLight)
            sunLight.Intensity = 0;
        if (Cam() is { Alive: true } camera)
            (camera.Clear, camera.Background) = (ClearMode.Color, Color.Black);
        _weatherSystem?.Clear();
    }

    protected override void OnEnable() => World.SceneLoaded.Add(SwitchOffOtherSuns);

    protected override void OnDisable() => World.SceneLoaded.Remove(SwitchOffOtherSuns);

    protected override void OnDestroy()
    {
        if (ReferenceEquals(s_Instance, this))
        {
            s_Instance = null;
            CQ7SkyMng.HostApply = null;
            CQ7SkyMng.HostReset = null;
        }
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        s_Instance?.Entity.Destroy();
        s_Instance = null;
        SunCasts = true;
    }

    private static Color ToColor(__ColorValue color) => new(color.r, color.g, color.b, color.a);

    private static Vector3 Rgb(uint argb) => ToColor(argb).ToVector().AsVector3();

    private static void ApplyFog(__SkyState state)
    {
        (SceneLook.Fog, SceneLook.FogColor) = (true, Opaque(state.crFog));
        var far = state.fFarPlane > 0 ? state.fFarPlane : UsualFarPlane;
        if (state.fFogEnd > 0 && state.fFogEnd > state.fFogStart)
            SetFogLinear(state.fFogStart, state.fFogEnd);
        else if (state.fFogDensity > 0)
            (SceneLook.FogMode, SceneLook.FogDensity) = (FogMode.ExponentialSquared, state.fFogDensity);
        else
            SetFogLinear(far / 2, far);
    }

    private static void SetFogLinear(float start, float end)
    {
        SceneLook.FogMode = FogMode.Linear;
        SceneLook.FogStart = start;
        SceneLook.FogEnd = end;
    }

    // The support light has no direction here: it comes from above and, weaker, from the sides.
    private static void ApplyAmbient(__SkyState state)
    {
        var ambient = (Rgb(state.crLightAmbient[0]) + Rgb(state.crLightAmbient[1])) / 2;
        var support = Rgb(state.crLightDiffuse[1]);
        SceneLook.Sky = UnlessNear(SceneLook.Sky, new Vector4(0.15f * Rgb(state.crSky) + ambient + 0.45f * support, 1.6f));
        SceneLook.Equator = UnlessNear(SceneLook.Equator, new Vector4(0.15f * Rgb(state.crFog) + ambient + 0.25f * support, 1.4f));
        SceneLook.Ground = UnlessNear(SceneLook.Ground, new Vector4(0.8f * ambient, 0.8f));
    }

    private static Color UnlessNear(Color current, Vector4 wanted) =>
        Vector4.LessThanAll(Vector4.Abs(wanted - current.ToVector()), new Vector4(SameColor)) ? current : new(wanted.X, wanted.Y, wanted.Z, wanted.W);

    private void ApplySun(__SkyState state, Light sun)
    {
        var direction = state.vSunLightDir.ToEngine();
        if (direction.LengthSquared() > 1e-6f)
            sun.Entity.Look(direction, Math.Abs(direction.Y) > Upright ? Vector3.UnitZ : Vector3.UnitY);
        sun.Color = ToColor(CGameEng.Flashed(new __ColorValue(state.crLightDiffuse[0]), LightningDelta())) with { A = 1 };
        (sun.Intensity, sun.Shadow) = (sunIntensity, direction.Y < LowSun ? LightShadow.Soft : LightShadow.None);
        var clouds = state.eWeather == CQ7SkyMng.SW_CLEAR ? 0 : MostScattered * Math.Clamp(state.iWeatherPercent / 100f, 0, 1);
        var step = Clock.Delta * MostScattered / SecondsToGather;
        sun.Scattered = Math.Clamp(clouds, sun.Scattered - step, sun.Scattered + step);
        if (SunCasts == (sun.Shadow == LightShadow.Soft))
            return;
        SunCasts = !SunCasts;
        VelquorGraphics.ApplyCharacterShadows(); // whoever cast a shadow now needs the dark spot, or no longer
    }

    private Camera? Cam() => targetCamera ? targetCamera : Camera.Main;

    private Light EnsureSun()
    {
        if (sunLight)
            return sunLight;
        sunLight = new Entity("Velquor Sun", Entity).Add<Light>();
        sunLight.Kind = LightKind.Directional;
        return sunLight;
    }

    private bool EnsureOmbraSky()
    {
        _skySystem ??= new Entity("Velquor Sky System", Entity).Add<SkySystem>();
        _weatherSystem ??= new Entity("Velquor Weather", Entity).Add<WeatherSystem>();
        return _skySystem.Ready;
    }

    private void SwitchOffOtherSuns(Scene scene)
    {
        HangWatchdog.Mark("sky host scene loaded");
        foreach (var light in scene.All<Light>())
            if (light.Kind == LightKind.Directional && !ReferenceEquals(light, sunLight))
                light.Enabled = false;
    }
}
