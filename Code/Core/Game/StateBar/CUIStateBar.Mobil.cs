/*
 * Shows level and experience inside the state bar on small screens. MobilGuncelle25 drives it:
 * MobilBul25 looks the controls up when a search is due, MobilExpBagla25 puts the found bar into
 * m_pProgress_ExpP, and two writers then bring the level line and the percentage up to date.
 * Without a native object or a bar it stops after the search.
 */
namespace Velquor.Core;

// The design for small screens, which has the experience in the state bar itself. Yazi: text; Yerli: the engine's object.
public sealed partial class CUIStateBar
{
    private CQ7UIProgress? m_pMobilExp25;
    private CQ7UIString? m_pMobilExpYazi25;
    private object? m_pMobilYerli25;
    /// <summary>
    /// The last percentage text. Null forces WriteMobilExp to build it anew after a search.
    /// </summary>
    private string? m_szMobilExp25;
    private (long Exp, long Next) _mobilExpShown;

    public override void MobilGuncelle25()
    {
        MobilBul25();
        if (m_pMobilYerli25 == null || m_pMobilExp25 == null)
            return;
        // AttachTaskbar points m_pProgress_ExpP at the taskbar's bar, so the comparison also
        // notices when the binding has to be made again.
        if (m_pProgress_ExpP != m_pMobilExp25)
            MobilExpBagla25(m_pMobilExp25);
        ColourMobilLevel();
        WriteMobilExp();
    }

    // Bul: find
    private void MobilBul25()
    {
        if (!CMobilVeri25.AramaGerek(this, ref m_pMobilYerli25))
            return;
        m_pMobilExp25 = COfflineUI.Find(this, "mobil_exp") as CQ7UIProgress;
        m_pMobilExpYazi25 = COfflineUI.Find(this, "mobil_exp_yazi") as CQ7UIString;
        m_szMobilExp25 = null;
    }

    // Bagla: bind
    private void MobilExpBagla25(CQ7UIProgress bar)
    {
        bar.SetRange(0, ExpSteps);
        m_pProgress_ExpP = bar;
        m_pText_Exp = m_pMobilExpYazi25 ?? m_pText_Exp;
        OfflineRefreshExp25();
    }

    private void ColourMobilLevel()
    {
        if (m_pText_LevelID25 is not { m_szString: var line } text)
            return;
        var blank = line.IndexOf(' ');
        // "Lv.83 Name" has its blank at 5, so "Lv.83" gets the colour and " Name" keeps its own. A
        // line already tagged is left alone, or the tags would nest on the next pass.
        if (blank < 1 || !line.StartsWith("Lv.", StringComparison.Ordinal) || line.Contains("<color", StringComparison.Ordinal))
            return;
        CMobilVeri25.YerliKisalt(text);
        text.m_bTags25 = true;
        text.SetString($"<color=#F3D58F>{line[..blank]}</color>{line[blank..]}");
    }

    private void WriteMobilExp()
    {
        if (m_pMobilExpYazi25 == null || CGameBase.s_pPlayer?.m_InfoExt is not { iExpNext: > 0 } own)
            return;
        if (m_szMobilExp25 == null || _mobilExpShown != (own.iExp, own.iExpNext))
            (m_szMobilExp25, _mobilExpShown) = ("EXP " + CUIState.MobilPercent(own.iExp, own.iExpNext), (own.iExp, own.iExpNext));
        // Compared with the control's own text, so that a text written by other code is replaced
        // too.
        if (m_pMobilExpYazi25.m_szString != m_szMobilExp25)
            m_pMobilExpYazi25.SetString(m_szMobilExp25);
    }
}
