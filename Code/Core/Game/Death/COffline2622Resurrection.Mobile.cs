namespace Velquor.Core;

// The design for small screens also tells what the death has cost, and a tap on a row is the whole choice.
public sealed partial class COffline2622Resurrection
{
    // The engine's object of the window (yerli: native), whether that is the design, and whether it showed last time (açık: open)
    private object? m_pMobilYerli25;
    private bool m_bMobil25, m_bMobilAcik25;
    private CQ7UIBase? m_pMobilOk25;
    private (long Exp, int Points, string Killer)? _shownLosses;

    public override void MobilGuncelle25()
    {
        if (CMobilVeri25.AramaGerek(this, ref m_pMobilYerli25))
        {
            m_bMobil25 = COfflineUI.Find(this, "txt_olduren") != null;
            m_pMobilOk25 = COfflineUI.Find(this, OkButton);
            _shownLosses = null;
        }
        if (!m_bMobil25 || !m_bVisible)
        {
            m_bMobilAcik25 = false;
            return;
        }
        ShowLosses();
        if (!m_bMobilAcik25)
            Select(NoRow);
        m_bMobilAcik25 = true;
        if (m_iSelected == NoRow || m_pMobilOk25 == null)
            return;
        ReceiveMessage(m_pMobilOk25, Q7UIDef.UIMSG_BUTTON_CLICK);
        Select(NoRow);
    }

    private void ShowLosses()
    {
        var losses = (Exp: m_pMain.m_lOlumExp25, Points: m_pMain.m_iOlumNp25, Killer: m_pMain.m_szOlumRakip25);
        if (losses == _shownLosses)
            return;
        _shownLosses = losses;
        CMobilVeri25.DizgiYaz(this, "mobil_olum_exp", losses.Exp < 1 ? "-" : CMobilRef25.Sayi(losses.Exp));
        CMobilVeri25.DizgiYaz(this, "mobil_olum_np", losses.Points < 1 ? "-" : "-" + CMobilRef25.Sayi(losses.Points));
        CMobilVeri25.DizgiYaz(this, "mobil_olum_rakip", losses.Killer.Length == 0 ? "-" : Q7Lang.Plain(losses.Killer));
    }
}
