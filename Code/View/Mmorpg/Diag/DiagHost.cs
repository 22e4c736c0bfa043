namespace Velquor.View;

/// <summary>Gives the core's markers and probes the engine's profiler.</summary>
public static class DiagHost
{
    private const string Allocated = "gcAlloc";

    /// <summary>Installs the hooks; called once, when the engine stands.</summary>
    public static void Install()
    {
        VelquorMarkers.HostBegin = Profiler.Begin;
        VelquorMarkers.HostEnd = Profiler.End;
        VelquorMarkers.HostCreate = Profiler.Marker;
        Profiler.Start(Allocated);
        AllocProbe.HostAllocated = static () => Profiler.ReadSoFar(Allocated);
    }
}
