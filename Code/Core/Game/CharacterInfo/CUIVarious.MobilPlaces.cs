/*
 * Hands the placing of the tabs' contents to HostArrangement25. Friends, titles and clan each keep
 * a flag that turns true only when the host reports success, so with no host, or after a false
 * answer, the next call tries again. The details of a title have no flag and are placed at each
 * call.
 */
namespace Velquor.Core;

// What the engine arranges of the tabs, each once for a window.
public sealed partial class CUIVarious
{
    // In English: "friends arranged", "titles arranged" and "clan fitted".
    private bool m_bArkadasDuzen25, m_bUnvanDuzen25, m_bKlanSigdi25;

    private void MobilArkadasDuzen25() => m_bArkadasDuzen25 = m_bArkadasDuzen25 || HostArrangement25?.MobilArkadasDuzen25(this) == true;

    private void MobilUnvanDuzen25() => m_bUnvanDuzen25 = m_bUnvanDuzen25 || HostArrangement25?.MobilUnvanDuzen25(this) == true;

    private void MobilUnvanAyrinti25() => HostArrangement25?.MobilUnvanAyrinti25(this);

    private void MobilKlanSigdir25()
    {
        const float least = 0.7f;
        m_bKlanSigdi25 = m_bKlanSigdi25 || HostArrangement25?.MobilKlanSigdir25(this) == true;
        // Outside the flag: the fit and both captions are done again at each call.
        CMobilVeri25.YerliSigdir(COfflineUI.Find(this, "txt_klan_bilgi"), least);
        CMobilVeri25.DizgiYaz(this, "span 'Klan puanı'", Q7Lang.L("Points", "Puan"));
        CMobilVeri25.DizgiYaz(this, "span 'Çevrimiçi'", Q7Lang.L("Active", "Aktif"));
    }

    private void MobilOluDugmeler25()
    {
        if (m_bMobilOluBagli25 || HostArrangement25 is not { } arrangement)
            return;
        // Set before the call and whatever comes of it; without a host it stays false, so a later
        // call can still hand over the buttons.
        m_bMobilOluBagli25 = true;
        arrangement.MobilOluDugmeler25(this);
    }
}
