namespace Velquor.View;

/// <summary>The client's statistics of frames and memory.</summary>
/// <remarks>
/// Frame times are always measured. The engine's counters cost time of their own, so they run only while somebody holds
/// them with <see cref="Acquire"/>; a counter that cannot be read is -1.
/// </remarks>
public static partial class VelquorPerfStats
{
    /// <summary>The number of frame times that are kept.</summary>
    public const int Cap = 2048;

    /// <summary>The kinds of draw calls that are counted apart.</summary>
    public static readonly string[] DrawPartNames = ["standard", "standardIndirect", "instanced", "srpBatcher", "brg", "brgIndirect"];

    private const string SetPass = "states";
    private const string Tris = "triangles";
    private const string Casters = "shadowCasters";
    private const string Skinned = "skinned";
    private const string GcAlloc = "gcAlloc";
    private const string SystemUsed = "systemUsed";
    private const string GcUsed = "gcUsed";

    private static readonly string[] s_counters = [.. DrawPartNames, SetPass, Tris, Casters, Skinned, GcAlloc, SystemUsed, GcUsed];
    private static readonly float[] s_ring = new float[Cap];
    private static readonly float[] s_sort = new float[Cap];
    private static int s_head;
    private static int s_count;
    private static double s_lastT = -1;
    private static int s_users;
    private static long s_prevGcUsed;

    /// <summary>Packets handed to the active procedure in the running frame.</summary>
    public static ref int PacketsThisFrame => ref FrameCounters.PacketsThisFrame;

    /// <summary>Players and NPCs that arrived in the running frame.</summary>
    public static ref int EntityInThisFrame => ref FrameCounters.EntityInThisFrame;

    /// <summary>Milliseconds between the last two frames' ends.</summary>
    public static float LastFrameMs { get; private set; }

    public static int LastPackets { get; private set; }

    public static int LastEntityIn { get; private set; }

    /// <summary>Managed bytes that the last frame allocated.</summary>
    public static long LastGcAllocBytes { get; private set; }

    public static double CpuFrameMs { get; private set; }

    public static double CpuMainMs { get; private set; }

    public static double CpuRenderMs { get; private set; }

    public static double GpuMs { get; private set; }

    /// <summary>Draw calls of all kinds.</summary>
    public static long DrawCalls { get; private set; } = -1;

    /// <summary>Changes of the render state.</summary>
    public static long SetPassCalls { get; private set; } = -1;

    public static long Triangles { get; private set; } = -1;

    public static long ShadowCasters { get; private set; } = -1;

    public static long VisibleSkinned { get; private set; } = -1;

    /// <summary>Memory of the process as the system counts it.</summary>
    public static long SystemUsedBytes { get; private set; } = -1;

    /// <summary>Managed memory in use.</summary>
    public static long GcUsedBytes { get; private set; }

    /// <summary>Whether somebody holds the counters.</summary>
    public static bool RecordersOn => s_users > 0;

    /// <summary>Holds the counters until <see cref="Release"/>.</summary>
    public static void Acquire()
    {
        if (s_users++ > 0)
            return;
        foreach (var counter in s_counters)
            Profiler.Start(counter);
        s_prevGcUsed = GC.GetTotalMemory(false);
    }

    /// <summary>Lets go of the counters, which stop when nobody else holds them.</summary>
    public static void Release()
    {
        if (s_users == 0 || --s_users > 0)
            return;
        foreach (var counter in s_counters)
            Profiler.Stop(counter);
    }

    /// <summary>Closes the frame: measures it and takes over what was counted in it.</summary>
    public static void EndFrame() => EndFrame(Clock.Real);

    internal static void EndFrame(double now)
    {
        if (s_lastT >= 0)
        {
            LastFrameMs = (float)((now - s_lastT) * 1000);
            s_ring[s_head] = LastFrameMs;
            s_head = (s_head + 1) % Cap;
            s_count = Math.Min(s_count + 1, Cap);
        }
        s_lastT = now;
        (LastPackets, LastEntityIn) = (PacketsThisFrame, EntityInThisFrame);
        PacketsThisFrame = EntityInThisFrame = 0;

        if (s_zoneFirstFramePending)
            ZoneMark("ilk kare", 0);
        if (!s_coldInGame)
            CheckColdInGame();
        if (RecordersOn)
            ReadCounters();
    }

    /// <summary>Average, percentiles and longest of the newest frames; gives how many there were.</summary>
    public static int Percentiles(int frames, out float avg, out float p50, out float p95, out float p99, out float max)
    {
        avg = p50 = p95 = p99 = max = 0;
        var n = Math.Min(frames, s_count);
        if (n <= 0)
            return 0;
        var sum = 0.0;
        for (var i = 0; i < n; i++)
            sum += s_sort[i] = s_ring[(s_head - i + Cap - 1) % Cap];
        var sorted = s_sort.AsSpan(0, n);
        sorted.Sort();
        avg = (float)(sum / n);
        p50 = FrameTimeList.Percentile(sorted, 0.5f);
        p95 = FrameTimeList.Percentile(sorted, 0.95f);
        p99 = FrameTimeList.Percentile(sorted, 0.99f);
        max = sorted[^1];
        return n;
    }

    /// <summary>The last finished frame's value of a counter, -1 when it cannot be read.</summary>
    public static long Val(string counter) => RecordersOn ? Profiler.Read(counter) : -1;

    /// <summary>The draw calls of each kind of <see cref="DrawPartNames"/>.</summary>
    public static void DrawParts(long[] into)
    {
        for (var i = 0; i < Math.Min(into.Length, DrawPartNames.Length); i++)
            into[i] = Val(DrawPartNames[i]);
    }

    /// <summary>Forgets when the last frame ended, so that a pause does not count as one.</summary>
    public static void ResetFrameClock() => s_lastT = -1;

    /// <summary>Forgets everything that was measured.</summary>
    [Reset(Lifetime.Host)]
    internal static void Reset()
    {
        while (RecordersOn)
            Release();
        s_head = 0;
        s_count = 0;
        s_lastT = -1;
        ResetTimelines();
    }

    private static void ReadCounters()
    {
        var times = Profiler.Times;
        if (times is { Gpu: < 1000, Cpu: < 1000 })
        {
            CpuFrameMs = times.Cpu;
            CpuMainMs = times.Main;
            CpuRenderMs = times.Render;
            GpuMs = times.Gpu;
        }

        DrawCalls = -1;
        foreach (var kind in DrawPartNames)
        {
            if (Val(kind) is >= 0 and var calls)
                DrawCalls = Math.Max(DrawCalls, 0) + calls;
        }
        SetPassCalls = Val(SetPass);
        Triangles = Val(Tris);
        ShadowCasters = Val(Casters);
        VisibleSkinned = Val(Skinned);
        SystemUsedBytes = Val(SystemUsed);

        var heap = GC.GetTotalMemory(false);
        GcUsedBytes = Val(GcUsed) is >= 0 and var used ? used : heap;
        LastGcAllocBytes = Val(GcAlloc) is >= 1 and var allocated ? allocated : Math.Max(0, heap - s_prevGcUsed);
        s_prevGcUsed = heap;
    }
}
