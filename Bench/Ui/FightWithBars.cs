using Velquor.Bench.Net;

namespace Velquor.Bench.Ui;

/// <summary>
/// The auto-hunt fights with eight full skill bars open. A frame in which a message is sent or comes is not a steady one, so the figure is
/// the median frame; what the server allocates is left out.
/// </summary>
internal sealed class FightWithBars() : Measurement("a fight with eight skill bars: bytes a steady frame", limit: 0)
{
    private const int Settling = 60, Frames = 200;
    private const uint Strike = 201001, Sprint = 201002, Broth = 500010;

    public override double Run()
    {
        using var client = new PlayedClient(mayTry: true);
        client.PlayAmongMonsters();
        var (main, own) = (CGameProcedure.s_pProcMain!, CGameBase.s_pPlayer!);
        FillBars(main.m_pUIHotKeyDlg);
        var hunt = COffline2622Genie.s_pInstance!;
        hunt.SetSlot(COffline2622Genie.FirstAttack, Strike);
        hunt.SetSlot(COffline2622Genie.FirstAssist, Sprint);
        hunt.RequestStart();

        List<long> bytes = new(Settling + Frames);
        while (bytes.Count < Settling + Frames)
        {
            // The next frame in which it stands and fights: while it walks the minimap writes new coordinates.
            var looks = 0;
            client.Until(() => ++looks > 1 && own.m_bAttackContinous && !own.IsMovingNow());
            bytes.Add(client.BytesOfLastFrame);
        }
        long[] sorted = [.. bytes.Skip(Settling).Order()];
        Remark = $"{sorted.Count(frame => frame > 0)} of {Frames} frames allocate";
        return sorted[Frames / 2];
    }

    private static void FillBars(CUIHotKeyDlg bar)
    {
        uint[] skills = [Strike, Sprint, Broth];
        COffline2622HotkeyBar.SetCount(COffline2622HotkeyBar.MAX_BARS, bVertical: true, bStore: false);
        for (var page = 0; page < COffline2622HotkeyBar.PAGES; page++)
            bar.Offline2622ApplyPreset(page, [.. Enumerable.Range(0, COffline2622HotkeyBar.SLOTS).Select(slot => skills[slot % skills.Length])]);
    }
}
