/*
 * Shows the two scores of the monument war and a clock on a phone's panel. The numbers come from
 * the fields of CGameProcMain at each drawing, so the panel keeps no score of its own.
 */
namespace Velquor.Core;

/// <summary>On phones: how the war for the monuments stands. In English: "mobile: monument score".</summary>
public sealed class CUIMobilAnitSkor25 : CUIMobilSavasSkor25
{
    private static CUIMobilAnitSkor25? s_p;

    public override string MobilId => "mobil_score_mw";

    public override string Baslik => Q7Lang.L("Score · Monument War", "Skor · Anıt Savaşı");

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    protected override void Ciz()
    {
        base.Ciz();
        // Without the main procedure there are no scores to read, so the texts stay as they were.
        if (PM is not { } main)
            return;
        Txt(this, "txt_do_skor", Puan(main.m_iLunaDorvask25));
        Txt(this, "txt_va_skor", Puan(main.m_iLunaVant25));
        Txt(this, "txt_sure", Sayac());
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle25, "score_mw");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
