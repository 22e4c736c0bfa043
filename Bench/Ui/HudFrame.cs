using Velquor.Bench.Net;

namespace Velquor.Bench.Ui;

/// <summary>
/// Frames of the whole client in the village, with every part of the HUD shown and with all of them hidden. Nothing is drawn, so the figure
/// is what the HUD costs the processor; the server rests meanwhile.
/// </summary>
internal sealed class HudFrame() : Measurement("a frame with the whole HUD: times one without", limit: 1.5)
{
    private const int Frames = 300, Runs = 5, Settling = 120;

    public override double Run()
    {
        using var client = new PlayedClient();
        client.Play();
        var frames = 0;
        client.Until(() => ++frames > Settling && CGameBase.s_pOPMgr!.m_NPCs.Count > 0);
        CGameProcedure.s_pProcMain!.TargetSelect(CGameBase.s_pOPMgr!.m_NPCs.First().Value);
        client.Until(() => ++frames > 2 * Settling);

        var parts = CGameProcedure.s_pUIMgr!.m_Children.Where(window => window.m_bVisible).ToList();
        var (with, bytes) = (SecondsOfAFrame(), AllocatedBy(Step, Frames));
        parts.ForEach(part => part.SetVisibleWithNoSound(false));
        var (without, bareBytes) = (SecondsOfAFrame(), AllocatedBy(Step, Frames));
        Remark = $"{parts.Count} parts: {with * 1000:0.00} ms and {bytes:0} bytes a frame, without them {without * 1000:0.00} ms and {bareBytes:0} bytes";
        return with / without;
    }

    private static void Step() => Loop.Step();

    private static double SecondsOfAFrame() => LeastProcessorTime(Runs, () =>
    {
        for (var i = 0; i < Frames; i++)
            Step();
    }) / Frames;
}
