using Velquor.Bench.Net;
using Velquor.UI.Mobil;

namespace Velquor.Bench.Ui;

/// <summary>
/// A fight on a phone with a target, twenty lasting effects, the ring of skills and a chat that talks, beside the same frames without any of it.
/// Nothing is drawn, and the server rests meanwhile.
/// </summary>
internal sealed class PhoneFight() : Measurement("a fight with the whole phone HUD: times the frame without it", limit: 1.5)
{
    private const int Frames = 300, Runs = 5, WarmUps = 3, Settling = 120, Effects = 20;
    private const int LastingTable = 4;
    private const float LongTime = 1800;
    private const uint Strike = 201001;

    public override double Run()
    {
        using var client = new PlayedClient(mayTry: true) { IsPhone = true };
        client.PlayAmongMonsters();
        var (main, own) = (CGameProcedure.s_pProcMain!, CGameBase.s_pPlayer!);
        Strengthen(main.m_pUIStateBarAndMiniMap);
        var hunt = COffline2622Genie.s_pInstance!;
        hunt.SetSlot(COffline2622Genie.FirstAttack, Strike);
        hunt.RequestStart();
        var frames = 0;
        client.Until(() => ++frames > Settling && own.m_bAttackContinous && !own.IsMovingNow() && main.m_pUITargetBar.m_bVisible);

        // The runtime makes code faster while it runs, on a busy machine late.
        for (var i = 0; i < WarmUps; i++)
            SecondsOfAFrame();
        var (with, bytes) = (SecondsOfAFrame(), AllocatedBy(Step, Frames));
        var parts = HideAll();
        var (without, bareBytes) = (SecondsOfAFrame(), AllocatedBy(Step, Frames));
        Remark = $"{parts} windows and {main.m_pUIStateBarAndMiniMap.MobilBufSayisi25()} effects: {with * 1000:0.00} ms and {bytes:0} bytes a frame, without them {without * 1000:0.00} ms and {bareBytes:0} bytes";
        return with / without;
    }

    private static void Strengthen(CUIStateBar bar)
    {
        foreach (var (_, skill) in CGameBase.s_pTbl_Skill)
        {
            if (skill.dw1stTableType == LastingTable && bar.MobilBufSayisi25() < Effects)
                bar.AddMagic(skill, LongTime);
        }
    }

    private static int HideAll()
    {
        MobilRefHud.Instance!.Enabled = false;
        foreach (var part in CGameProcedure.s_pUIMgr!.m_Children.Where(window => window.m_bVisible).ToList())
            part.SetVisibleWithNoSound(false);
        var open = UiHost.Instance!.NativeSet!.OpenWindows.ToList();
        open.ForEach(window => window.Entity.Active = false);
        return open.Count;
    }

    private static void Step() => Loop.Step();

    private static double SecondsOfAFrame() => LeastProcessorTime(Runs, () =>
    {
        for (var i = 0; i < Frames; i++)
            Step();
    }) / Frames;
}
