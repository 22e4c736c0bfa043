using System.Numerics;
using System.Runtime.InteropServices;

namespace Velquor.View;

// Cloth is dear: of all capes only the nearest swing, in one wind.
public sealed partial class CloakCloth
{
    /// <summary>A cape that swings may go at most this much farther before it stops.</summary>
    public const float Hysteresis = 4;

    /// <summary>Seconds between two choices of the nearest.</summary>
    public const float GatePeriod = 0.25f;

    public const float WindBase = 2.5f, WindWeatherGain = 0.8f;
    public const string OffQualityLevel = "PC Düşük";
    public const int UiLayer = Layers.Previews;

    private const float ExitShare = 0.15f;
    private const float WindAngle = 35, WeatherTurbulence = 0.5f;

    // A cape that swings counts as a tenth nearer, so two at one distance do not take turns.
    private const float SwingingBonus = 0.9f * 0.9f;

    private static readonly (int Count, float Distance) s_Few = (10, 20), s_Usual = (20, 30), s_Many = (40, 50);
    private static readonly string[] s_OffLevels = [OffQualityLevel, "Mobil Düşük", "Mobil Orta"];
    private static readonly List<CloakCloth> s_All = new(32);
    private static readonly List<(float Key, int Slot)> s_Candidates = new(32);

    public static bool Enabled = !VelquorGraphics.Mobile;

    /// <summary>So many capes swing at most, within this distance of the camera.</summary>
    public static int MaxCount = s_Usual.Count;
    public static float MaxDistance = s_Usual.Distance;

    // The player's setting has been applied; until then the engine's level of quality decides.
    private static bool s_SettingOwned25;

    private static int s_Frame = -1, s_BuildsThisFrame;
    private static double s_NextGate;
    private static ClothWind? s_Wind;
    private static float s_WeatherK;

    public static int BuildCount { get; private set; }

    public static int RebuildCount { get; private set; }

    public static int FailCount { get; private set; }

    public static int Count => s_All.Count;

    public static float ExitDistance => MaxDistance + Math.Min(MaxDistance * ExitShare, Hysteresis);

    private static bool TierOn => s_SettingOwned25 || Array.IndexOf(s_OffLevels, Graphics.Qualities[Graphics.Quality]) < 0;

    public static CloakCloth? Get(int slot) => s_All.ElementAtOrDefault(slot);

    /// <summary>The player's setting: 0 is off, 1 to 3 let ever more capes swing.</summary>
    public static void ApplySetting(int level)
    {
        (s_SettingOwned25, Enabled) = (true, level > 0);
        (MaxCount, MaxDistance) = level switch { >= 3 => s_Many, 2 => s_Usual, _ => s_Few };
    }

    /// <summary>How much rain or snow adds to the wind, 0 to 1.</summary>
    public static void WeatherWind(float k01)
    {
        s_WeatherK = Math.Clamp(k01, 0, 1);
        ApplyWind();
    }

    [Reset(Lifetime.Host)]
    public static void ResetStatics()
    {
        while (s_All.Count > 0)
            s_All[^1].Unbind();
        s_Wind?.Entity.Destroy();
        s_Wind = null;
        s_Frame = -1;
        s_NextGate = 0;
        s_WeatherK = 0;
        s_SettingOwned25 = false;
        (Enabled, (MaxCount, MaxDistance)) = (!VelquorGraphics.Mobile, s_Usual);
        BuildCount = RebuildCount = FailCount = 0;
    }

    private static void GlobalTick(int frame)
    {
        var now = Clock.Unscaled;
        (s_Frame, s_BuildsThisFrame) = (frame, 0);
        if (now >= s_NextGate)
        {
            s_NextGate = now + GatePeriod;
            Gate();
        }
        // Backwards, since a cape may leave the list in its step.
        for (var i = s_All.Count - 1; i >= 0; i--)
            s_All[i].Step(frame, now);
    }

    private static void Gate()
    {
        var eye = Enabled && TierOn && MaxCount > 0 ? Camera.Main?.Entity.Position : null;
        s_Candidates.Clear();
        foreach (var cloak in s_All)
        {
            if (cloak.Rank(eye) is { } key)
                s_Candidates.Add((key, cloak.m_Slot));
        }
        if (s_Candidates.Count > MaxCount)
            CollectionsMarshal.AsSpan(s_Candidates).Sort();
        for (var i = 0; i < Math.Min(s_Candidates.Count, MaxCount); i++)
            s_All[s_Candidates[i].Slot].Allowed = true;
    }

    private static void EnsureWind()
    {
        if (s_Wind)
            return;
        s_Wind = new Entity("Velquor Cloth Wind") { KeepAcrossScenes = true }.Add<ClothWind>();
        s_Wind.Angle = WindAngle;
        ApplyWind();
    }

    private static void ApplyWind()
    {
        if (s_Wind)
            (s_Wind.Strength, s_Wind.Turbulence) = (WindBase * (1 + WindWeatherGain * s_WeatherK), 1 + WeatherTurbulence * s_WeatherK);
    }

    // Takes its leave to swing away, and gives the number by which it competes for a new one; none when it is out of the running.
    private float? Rank(Vector3? eye)
    {
        var swung = Allowed;
        (Allowed, Distance) = (false, float.MaxValue);
        if (eye is not { } camera || !m_Renderer || Failed || m_Renderer.Entity.Layer == UiLayer)
            return null;
        Distance = Vector3.Distance(m_Renderer.Entity.Position, camera);
        return Distance <= Math.Max(0, swung ? ExitDistance : MaxDistance) ? Distance * Distance * (swung ? SwingingBonus : 1) : null;
    }

    private void Register()
    {
        m_Slot = s_All.Count;
        s_All.Add(this);
    }

    private void Unregister()
    {
        if (m_Slot < 0)
            return;
        var last = s_All[^1];
        (s_All[m_Slot], last.m_Slot) = (last, m_Slot);
        s_All.RemoveAt(s_All.Count - 1);
        m_Slot = -1;
    }
}
