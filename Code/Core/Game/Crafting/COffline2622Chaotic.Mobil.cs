namespace Velquor.Core;

// What differs in a design for small screens.
public sealed partial class COffline2622Chaotic
{
    private const uint ToastColor = 0xFFFFD54A;

    // Whether the start button says that it spins (dönüyor)
    private bool m_bMobilDonuyor25;

    private bool IsMobile => CMobilVeri25.MobilPrefab(this);

    public override bool MobilButton25(string? id, string? act)
    {
        if (id is not ("chk_elle" or "chk_depo"))
            return false;
        SystemMsg(Q7Lang.L("Automatic opening and sending to the warehouse are in the batch window.",
            "Otomatik kırma ve depoya gönderme toplu açma penceresinde."));
        CGameProcedure.s_pProcMain?.MobilPencere25("gem");
        CUIBoxBatch25.Get()?.TakeTicks(isWhole: id == "chk_elle", toStore: id == "chk_depo");
        return true;
    }

    // Bildir: notify.
    private void Bildir25(string text)
    {
        _notice?.SetString(text);
        if (IsMobile && (_notice is not { m_bVisible: true } || CMobilVeri25.Yerli(_notice) == null))
            UiHostLink.Current?.Toast(Q7Lang.Plain(text), ToastColor);
    }

    // Hazırla: prepare.
    private void MobilHazirla25()
    {
        m_bMobilDonuyor25 = false;
        if (!IsMobile)
            return;
        CMobilVeri25.YerliGoster(this, "btn_drop", false);
        CaptionStart();
    }

    // Durum: state.
    private void MobilDurum25()
    {
        if (m_bMobilDonuyor25 == m_bRunning)
            return;
        m_bMobilDonuyor25 = m_bRunning;
        if (!IsMobile)
            return;
        CaptionStart();
        if (m_bRunning)
            SystemMsg(Q7Lang.L("The generator is spinning — tap Stop to break one piece.",
                "Jeneratör dönüyor — bir parça kırmak için Durdur'a dokun."));
    }

    private void CaptionStart() =>
        CMobilDugme25.Yazi(Find("btn_start"), m_bRunning ? Q7Lang.L("Spinning…", "Dönüyor…") : Q7Lang.L("Start", "Başlat"));
}
