/*
 * Gathers 100 players in the client, notes the time of a frame, gives each player a stall and
 * checks that all previews and counters show. It then returns the bytes that a stretch of 200
 * frames allocates, with frame times before and after in the remark.
 */
using static Velquor.Core.CGameProcedure;

namespace Velquor.Bench.Characters;

/// <summary>A crowd of 100, then the same with a stall each. They keep walking, so all previews and counters move in every frame.</summary>
internal sealed class MarketFrame() : Measurement("market of 100 stalls: bytes of a steady frame", limit: 0)
{
    private const int Stalls = 100, Frames = 200, Stretches = 4, Runs = 5, FramesOfARun = 40;

    public override double Run()
    {
        using var crowd = new ClientCrowd(draws: false);
        // A sound that starts allocates a small object, which would count against the limit of
        // zero.
        CQ7Base.s_Options!.bSndEffectEnable = false;
        crowd.Gather(Stalls);
        var without = Milliseconds();

        var main = s_pProcMain!;
        int[] wares = [389160000, 210001000, 600004000, 310001000];
        // Gather numbers its players from FirstId upwards, so each stall gets an existing owner.
        for (var i = 0; i < Stalls; i++)
            main.OfflineMerchantStallSet(ClientCrowd.FirstId + i, $"Stall {i}", wares);
        Repeat(Frames);
        var shown = main.m_OfflineStallDisplays.Values.Count(display => display.m_bVisible);
        if (shown != Stalls || main.m_StallShapes25.Count != Stalls)
            throw new InvalidOperationException($"Only {shown} previews and {main.m_StallShapes25.Count} counters show.");

        Remark = $"a frame takes {Milliseconds():0.00} ms of processor time, without the stalls {without:0.00}";
        // The least of four stretches counts, so an allocation that happens only now and then does
        // not raise the figure.
        return Enumerable.Range(0, Stretches).Min(_ => AllocatedBy(crowd.Frame, Frames));

        // Each run is 40 frames, so a least time of 0.08 seconds gives 2 ms a frame.
        double Milliseconds() => LeastProcessorTime(Runs, () => Repeat(FramesOfARun)) * 1e3 / FramesOfARun;

        void Repeat(int frames)
        {
            for (var frame = 0; frame < frames; frame++)
                crowd.Frame();
        }
    }
}
