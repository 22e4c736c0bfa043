using System.Text;

namespace Velquor.View;

/// <summary>Tells the game server once a minute how well the client runs, unless the player does not want that. It says nothing of who plays.</summary>
public static class VelquorTelemetry
{
    /// <summary>Seconds between two records.</summary>
    public const float IntervalSec = 60;

    private const int LeastFrames = 30, UnknownPreset = 255;
    private const byte Windows = 0, Android = 1, Others = 2;

    private static readonly StringBuilder s_Sb = new(96);
    private static double s_Next = -1;

    /// <summary>How many records were sent.</summary>
    public static int Sent { get; private set; }

    /// <summary>Sends a record when one is due; called once a frame.</summary>
    public static void Tick() => Tick(Clock.Live);

    internal static void Tick(double now)
    {
        if (s_Next >= 0 && now < s_Next)
            return;
        var isFirst = s_Next < 0;
        s_Next = now + IntervalSec;
        if (isFirst || VelquorGraphics.G is not { telemetry: true } graphics || CGameProcedure.s_pProcActive is not CGameProcMain
            || ZuNetHost.Current is not { } net || !net.GameCaps.HasFlag(VelquorCaps.Telemetry))
            return;
        if (Describe(graphics) is { } record && net.SendClientPerf(record))
            Sent++;
    }

    /// <summary>The record of all frames that are still known; null when they are too few to tell anything.</summary>
    internal static VelquorClientPerf? Describe(VelquorGraphicsSettings graphics)
    {
        var frames = VelquorPerfStats.Percentiles(VelquorPerfStats.Cap, out var avg, out var p50, out var p95, out _, out var max);
        if (frames < LeastFrames)
            return null;
        return new VelquorClientPerf
        {
            FrameMsP50 = p50,
            FrameMsP95 = p95,
            FrameMsMax = max,
            FpsAvg = avg > 0 ? 1000 / avg : 0,
            SystemMemoryMB = (uint)Math.Max(0, Platform.MemoryMb),
            ProcessMemoryMB = (uint)(Environment.WorkingSet / (1024 * 1024)),
            Preset = (byte)(VelquorGraphicsSettings.PresetIndex(graphics.preset) is >= 0 and var preset ? preset : UnknownPreset),
            Platform = OperatingSystem.IsWindows() ? Windows : OperatingSystem.IsAndroid() ? Android : Others,
            Width = (ushort)Graphics.Width,
            Height = (ushort)Graphics.Height,
            RenderScalePct = (byte)(Graphics.Get("renderScale") is float scale ? MathF.Round(scale * 100) : 100),
            Zone = (ushort)ZoneNumber.ToServer(CGameBase.s_pPlayer?.m_InfoExt.iZoneCur ?? 0),
            VisiblePlayers = (ushort)(CGameBase.s_pOPMgr?.m_UPCs.Count ?? 0),
            SampleSec = (ushort)Math.Min(IntervalSec, avg * frames / 1000),
            Gpu = Graphics.DeviceName,
            Settings = Settings(graphics),
        };
    }

    private static string Settings(VelquorGraphicsSettings graphics)
    {
        var settings = VelquorSettings.Current;
        return s_Sb.Clear()
            .Append("sh=").Append(graphics.shadowQuality).Append(";aa=").Append(graphics.antiAlias).Append(";bl=").Append(graphics.bloom)
            .Append(";vd=").Append(graphics.viewDist).Append(";od=").Append(graphics.objectDist).Append(";cl=").Append(graphics.cloth)
            .Append(";fl=").Append(settings.frameLimit).Append(";vs=").Append(settings.vsync ? 1 : 0)
            .Append(";an=").Append(graphics.aniso).Append(";pm=").Append(graphics.playerMotion).ToString();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => (s_Next, Sent) = (-1, 0);
}
