namespace Velquor.Core;

/// <summary>On phones: who holds the castle, and how long the siege lasts. In English: "mobile: castle score".</summary>
public sealed class CUIMobilKaleSkor25 : CUIMobilSavasSkor25
{
    private static CUIMobilKaleSkor25? s_p;

    public override string MobilId => "mobil_score_csw";

    public override string Baslik => Q7Lang.L("Score · Castle Siege War", "Skor · Kale Kuşatması");

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    protected override void Ciz()
    {
        base.Ciz();
        if (PM is not { } main)
            return;
        // Clans fight for the castle, so the nations have no score.
        Txt(this, "txt_do_ad", "DORVASK");
        Txt(this, "txt_do_skor", "-");
        Txt(this, "txt_va_ad", "VANTIEL");
        Txt(this, "txt_va_skor", "-");
        Txt(this, "txt_sure", Sayac());
        Txt(this, "txt_kural", Q7Lang.L("Castle · ", "Kale · ") + (main.m_iCastleOwner25 < 1 ? "-" : main.ClanName25(main.m_iCastleOwner25)));
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle25, "score_csw");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
