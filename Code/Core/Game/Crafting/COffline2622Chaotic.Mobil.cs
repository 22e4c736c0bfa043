namespace Velquor.Core;

// What differs in a design for small screens.
public sealed partial class COffline2622Chaotic
{
    private const uint ToastColor = 0xFFFFD54A;

    // Whether the start button says that it spins (dönüyor)
    private bool m_bMobilDonuyor25;

    // The ticks as they show here; null when they have to be shown anew.
    private (bool IsWhole, bool ToStore)? _ticks;

    private bool IsMobile => CMobilVeri25.MobilPrefab(this);

    public override bool MobilButton25(string? id, string? act)
    {
        if (id is not ("chk_elle" or "chk_depo"))
            return false;
        SystemMsg(Q7Lang.L("Automatic opening and sending to the warehouse are in the batch window.",
            "Otomatik kırma ve depoya gönderme toplu açma penceresinde."));
        CGameProcedure.s_pProcMain?.MobilPencere25("gem");
        if (id == "chk_elle")
            CUIBoxBatch25.Get()?.SwitchWhole();
        else
            CUIBoxBatch25.Get()?.SwitchStore();
        _ticks = null; // a tap has turned the look
        return true;
    }

    // They are those of the batch window, where they can be changed too.
    private void ShowTicks()
    {
        if (!IsMobile || _ticks == CUIBoxBatch25.Ticks)
            return;
        var (isWhole, toStore) = CUIBoxBatch25.Ticks;
        UiNative25.Rows?.ShowTab(this, "chk_elle", isWhole);
        UiNative25.Rows?.ShowTab(this, "chk_depo", toStore);
        _ticks = (isWhole, toStore);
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
        _ticks = null;
        if (!IsMobile)
            return;
        CMobilVeri25.YerliGoster(this, "btn_drop", false);
        CaptionStart();
    }

    // Durum: state.
    private void MobilDurum25()
    {
        ShowTicks();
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
