/*
 * Drives two particle emitters, rain and snow, that hang below an entity which follows the camera.
 * Apply takes the weather of a frame and, only when something has changed, hands a strength from 0
 * to 1 to Let, which sets both rates and the wind for cloaks. Clear stops both and empties the
 * air. OnCreate makes the emitters, so it must have run before either is called.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>Rain and snow, which fall from a square above the camera.</summary>
public sealed class WeatherSystem : Component
{
    public const string RainKey = "world/rain", SnowKey = "world/snow";
    public const float BoxSize = 36;
    public const int MaxRainPerSec = 2600, MaxSnowPerSec = 900;

    private const float AboveCamera = 10.8f;
    /// <summary>
    /// Clear puts this in place of the percentage, so that the next Apply goes through even if the
    /// same weather returns.
    /// </summary>
    private const int NothingApplied = -1;

    /// <summary>The share of the particles that the graphics settings allow.</summary>
    public static float RateScale = 1;

    private Particles _rain = null!, _snow = null!;
    private byte _weather;
    private int _percent = NothingApplied;
    private float _rateScale;

    public void Apply(__SkyState state, Camera? camera)
    {
        // Comes before the comparison, since the emitters have to follow the camera under
        // unchanged weather too.
        if (camera)
            Entity.Position = camera.Entity.Position;
        // The scale is compared as well, so a changed setting takes effect without a change of
        // weather.
        if (state.eWeather == _weather && state.iWeatherPercent == _percent && RateScale.Equals(_rateScale))
            return;
        _weather = state.eWeather;
        _percent = state.iWeatherPercent;
        _rateScale = RateScale;
        var strength = Math.Clamp(_percent / 100f, 0, 1);
        // Rain at 50 percent gives a strength of 0.5 and, at a scale of 1, 1300 drops a second.
        // Any weather but these two sets both to 0.
        Let(rain: _weather == CQ7SkyMng.SW_RAINY ? strength : 0, snow: _weather == CQ7SkyMng.SW_SNOW ? strength : 0);
    }

    /// <summary>Ends the weather, and takes away what is still falling.</summary>
    public void Clear()
    {
        _percent = NothingApplied;
        Let(rain: 0, snow: 0);
        // Let only ends the emission; snow already in the air would otherwise fall on for up to 7
        // seconds.
        _rain.Clear();
        _snow.Clear();
    }

    // Not at the start: the first weather comes before that.
    protected override void OnCreate()
    {
        _rain = Make("Rain", RainKey);
        _rain.Most = 6000;
        _rain.Lifetime = 1.1f;
        _rain.Speed = 22;
        _rain.Size = 0.06f;
        _rain.Gravity = 0.4f;
        _rain.Color = new Color(0.75f, 0.8f, 0.9f, 0.55f);
        _rain.Stretched = true;
        _rain.VelocityScale = 0.035f;
        _rain.LengthScale = 1.5f;
        _snow = Make("Snow", SnowKey);
        _snow.Most = 3000;
        // At a speed of 1.6 a flake covers 11.2 in this time, a little more than the 10.8 it
        // starts above the camera.
        _snow.Lifetime = 7;
        _snow.Speed = 1.6f;
        _snow.Size = 0.12f;
        _snow.Gravity = 0.02f;
        _snow.Color = new Color(1, 1, 1, 0.9f);
        _snow.Noise = 0.6f;
        _snow.NoiseFrequency = 0.3f;
    }

    [Reset(Lifetime.Host)]
    private static void Reset() => RateScale = 1;

    private static void Set(Particles particles, float rate)
    {
        particles.Rate = RateScale * rate;
        // A running emitter just takes the new rate; Play is only for one that stands still.
        if (particles.Rate <= 0)
            particles.StopEmitting();
        else if (!particles.Playing)
            particles.Play();
    }

    private void Let(float rain, float snow)
    {
        Set(_rain, rain * MaxRainPerSec);
        Set(_snow, snow * MaxSnowPerSec);
        CloakCloth.WeatherWind(Math.Max(rain, snow));
    }

    private Particles Make(string name, string materialKey)
    {
        var particles = new Entity(name, Entity) { LocalPosition = new Vector3(0, AboveCamera, 0) }.Add<Particles>();
        particles.Looping = true;
        particles.PlayOnStart = false;
        particles.World = true;
        particles.Rate = 0;
        (particles.ShapeSize, particles.ShapeAngles) = (new Vector3(BoxSize, 0.5f, BoxSize), new Vector3(90, 0, 0));
        (particles.Shadow, particles.Receives) = (Shadow.Off, false);
        particles.StopEmitting();
        // Without its material the emitter is still returned, so the fields are set in either
        // case.
        if (ContentLoader.Load<Material>(materialKey) is { } material)
            particles.Shared = material;
        else
            EngineLog.Warn($"[Velquor] hava malzemesi yok ({materialKey})");
        return particles;
    }
}
