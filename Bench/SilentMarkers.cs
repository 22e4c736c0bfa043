using Velquor.Bench.Net;

namespace Velquor.Bench;

/// <summary>What the markers cost while no profiler listens: frames of the client in the village with all of them, and with none.</summary>
internal sealed class SilentMarkers() : Measurement("a frame with all markers and nobody listening: times one without markers", limit: 1.05)
{
    private const int Frames = 100, Runs = 41, Settling = 240;

    public override double Run()
    {
        using var client = new PlayedClient();
        client.Play(Settling);
        var begin = VelquorMarkers.HostBegin;
        var end = VelquorMarkers.HostEnd;
        var create = VelquorMarkers.HostCreate;
        var bytes = AllocatedBy(static () => Loop.Step(), Frames);
        Remark = $"{bytes:0} bytes a frame";
        return TimesAsLong(Runs, () => Play(begin, end, create), static () => Play(null, null, null), static () => { });
    }

    private static void Play(Action<int>? begin, Action<int>? end, Func<string, int>? create)
    {
        VelquorMarkers.HostBegin = begin;
        VelquorMarkers.HostEnd = end;
        VelquorMarkers.HostCreate = create;
        for (var i = 0; i < Frames; i++)
            Loop.Step();
    }
}
