/*
 * Works out a zone's sky for an hour of the day from a list of changes, and writes it to the
 * scene's fog and ambient light, a sun and a dome material. OnUpdate moves the hour on and calls
 * Apply once it has moved far enough; Apply picks the colours through Eval and leaves the sun to
 * PlaceSun. OnEnable and OnUpdate hold back while SkyLighting is installed, because both write the
 * same scene settings. A direct call of Apply has no such check.
 */
using System.Numerics;
using static Velquor.Core.Q7SkyMngDef;

namespace Velquor.View;

/// <summary>The sky of a zone's scene that is looked at without the game. Inside the game it does nothing.</summary>
public sealed class ZUSky : Component
{
    private const float HoursPerDay = 24, Sunrise = 6, HoursOfSun = 12, NightEnds = 5.5f, NightBegins = 18.5f, NightIntensity = 0.15f;

    private static readonly int GroundColor = Shader.Id("_GroundColor");

    public List<Change> changes = [];
    public float gameHour = 12;
    public bool animate;
    public float hoursPerSecond = 0.25f;
    public Light? sun;
    public Material? skyMaterial;
    public bool controlFog = true;
    public float fogStart = 300, fogEnd = 1500;
    public float sunIntensity = 1.2f, ambientScale = 1;

    /// <summary>
    /// Applied hours are never negative, so -1 stands for none yet.
    /// </summary>
    private float _lastApplied = -1;

    public static bool HostDriven => SkyLighting.Installed;

    /// <summary>Swaps red and blue.</summary>
    public static uint Argb(uint color) => color & 0xFF00FF00 | color >> 16 & 0xFF | (color & 0xFF) << 16;

    /// <summary>The change of a type that holds at a second of the day, which may be yesterday's last; null when there is none.</summary>
    public Change? Eval(int type, uint seconds)
    {
        // The list needs no order: today becomes the latest change up to the second, last the
        // latest of the whole day. With changes at 21600 and 64800, second 30000 gives the first,
        // while second 3600 finds none today and falls back to 64800. Of two at the same second,
        // the later in the list wins.
        Change? today = null, last = null;
        foreach (var change in changes)
        {
            if (change.type != type)
                continue;
            if (change.when >= (last?.when ?? 0))
                last = change;
            if (change.when <= seconds && change.when >= (today?.when ?? 0))
                today = change;
        }
        return today ?? last;
    }

    public Color EvalColor(int type, float hour, Color fallback) =>
        Eval(type, SecondOf(hour)) is { } change ? SkyLighting.ToColor(change.p1) : fallback;

    public void Apply(float hour)
    {
        _lastApplied = hour = Wrapped(hour);
        var top = EvalColor(SDC_SKYCOLOR, hour, new Color(0.35f, 0.55f, 0.9f));
        var horizon = EvalColor(SDC_FOGCOLOR, hour, new Color(0.7f, 0.75f, 0.8f));
        // The ambient colour is the second value of the same change whose first value colours the
        // sun.
        var ambient = Eval(SDC_LIGHT0COLOR, SecondOf(hour)) is { } light ? SkyLighting.ToColor(light.p2) : new Color(0.4f, 0.4f, 0.4f);
        PlaceSun(hour, EvalColor(SDC_LIGHT0COLOR, hour, Color.White));
        if (controlFog)
        {
            SceneLook.Fog = true;
            SceneLook.FogMode = FogMode.Linear;
            SceneLook.FogColor = horizon;
            (SceneLook.FogStart, SceneLook.FogEnd) = (fogStart, fogEnd);
        }
        SceneLook.Sky = Scaled(Color.Lerp(ambient, top, 0.5f), ambientScale);
        (SceneLook.Equator, SceneLook.Ground) = (Scaled(ambient, ambientScale), Scaled(ambient, ambientScale / 2));
        // Fog, ambient light and sun are already set here, so they work without a dome.
        if (!skyMaterial)
            return;
        skyMaterial.SetColor(SkySystem.TopColor, top);
        skyMaterial.SetColor(SkySystem.HorizonColor, horizon);
        skyMaterial.SetColor(GroundColor, horizon);
        SceneLook.SkyMaterial = skyMaterial;
    }

    protected override void OnEnable()
    {
        if (!HostDriven)
            Apply(gameHour);
    }

    protected override void OnUpdate()
    {
        if (HostDriven)
            return;
        if (animate)
            gameHour = Wrapped(gameHour + hoursPerSecond * Clock.Delta);
        // Measured from the last applied hour, so small steps add up until they pass 3.6 seconds
        // of the day. An hour set by hand is picked up here too.
        if (Math.Abs(gameHour - _lastApplied) > 0.001f)
            Apply(gameHour);
    }

    /// <summary>
    /// Floor brings negative hours into the day as well: 25 becomes 1, and -1 becomes 23.
    /// </summary>
    private static float Wrapped(float hour) => hour - HoursPerDay * MathF.Floor(hour / HoursPerDay);

    /// <summary>
    /// The upper limit matters because rounding in Wrapped can give exactly 24.
    /// </summary>
    private static uint SecondOf(float hour) => (uint)Math.Clamp(hour * SecondsPerHour, 0, SecondsPerDay - 1);

    private static Color Scaled(Color color, float factor) => color * new Color(factor, factor, factor, factor);

    private void PlaceSun(float hour, Color color)
    {
        var way = Math.Clamp((hour - Sunrise) / HoursOfSun, 0, 1);
        // The first angle climbs from 5 at 6:00 to 80 at noon and sinks back to 5 at 18:00, while
        // the second goes from -100 to 100. Outside these hours the clamp holds the sun at its end
        // position.
        var turn = Num.Euler(float.SinPi(way) * 75 + 5, way * 200 - 100, 0);
        var night = hour is > NightBegins or < NightEnds;
        if (sun)
        {
            sun.Entity.Rotation = turn;
            sun.Color = color;
            sun.Intensity = night ? NightIntensity : sunIntensity;
        }
        if (!skyMaterial)
            return;
        // The light shines along its z axis, so the direction towards the sun is the reverse.
        skyMaterial.SetVector(SkySystem.SunDir, new Vector4(-Vector3.Transform(Vector3.UnitZ, turn), 0));
        skyMaterial.SetColor(SkySystem.SunColor, night ? Color.Black : color);
    }

    /// <summary>A change of the day, as <see cref="__SKY_DAYCHANGE"/> has it.</summary>
    [Stored]
    public sealed class Change
    {
        public string name = "";
        public int type;
        public uint when, p1, p2;
        public float howLong;
    }
}
