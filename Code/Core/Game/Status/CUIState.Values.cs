/*
 * Takes new values from outside and puts them on the page as text. Values that the summary for
 * small screens also shows go through Write, which either sets the control or only makes the
 * summary due; the rest are set directly. The numbers are formatted with the invariant culture, so
 * they look the same on every system. Missing controls are skipped.
 */
using static System.FormattableString;

namespace Velquor.Core;

// The values. A delta is the part that equipment and skills add.
public sealed partial class CUIState
{
    /// <summary>As "52", "52(+5)" or "48(-3)".</summary>
    public static string FormatWithDelta(int value, int delta) => delta == 0 ? Invariant($"{value}") : Invariant($"{value}({delta:+0;-0})");

    public void UpdateID(string name) => m_pText_ID?.SetString(name);

    public void UpdateLevel(int level) => m_pText_Level?.SetStringAsInt(level);

    public void UpdateRealmPoint(int total, int monthly) => Write(m_pText_RealmPoint, Pair(total, monthly));

    public void UpdateHP(int value, int maximum) => Write(m_pText_HP, Pair(value, maximum));

    public void UpdateMSP(int value, int maximum) => Write(m_pText_MP, Pair(value, maximum));

    public void UpdateExp(long value, long maximum) => Write(m_pText_Exp, Pair(value, maximum));

    /// <summary>Shows the load, which comes in tenths, here and in all windows with a bag.</summary>
    public void UpdateWeight(int value, int maximum)
    {
        // The load 1234 of 2500 becomes "123.4/250.0".
        var text = Invariant($"{value * 0.1:F1}/{maximum * 0.1:F1}");
        m_pText_Weight?.SetString(text);
        // The page's own text is written before this, so it is right even while there is no main
        // procedure.
        if (CGameProcedure.s_pProcMain is not { } main)
            return;
        main.m_pUIInventory.UpdateWeight(text);
        main.m_pUITransactionDlg.UpdateWeight(text);
        main.m_pUIWareHouseDlg.UpdateWeight25(text);
        main.m_pUIVipWare25.UpdateWeight25(text);
        main.m_pUIClanWare25.UpdateWeight25(text);
    }

    public void UpdateBonusPointAndButtons(int points)
    {
        m_pText_BonusPoint?.SetStringAsInt(points);
        // With 0 points the buttons disappear. Without a page the entries are null and are
        // skipped.
        foreach (var button in RaiseButtons)
            button?.SetVisible(points > 0);
    }

    /// <summary>
    /// On small screens the arguments are dropped and the summary reads the player's info instead,
    /// so the new value must be stored there before the next pass, or the old one is shown.
    /// </summary>
    public void UpdateAttackPoint(int value, int delta) => Write(m_pText_AP, FormatWithDelta(value, delta));

    /// <summary>
    /// Goes to a control of its own. The defence in the small-screen summary follows with that
    /// summary's next pass.
    /// </summary>
    public void UpdateGuardPoint(int value, int delta) => m_pText_GP?.SetString(FormatWithDelta(value, delta));

    public void UpdateStrength(int value, int delta) => Write(m_pText_Strength, FormatWithDelta(value, delta));

    public void UpdateStamina(int value, int delta) => Write(m_pText_Stamina, FormatWithDelta(value, delta));

    public void UpdateDexterity(int value, int delta) => Write(m_pText_Dexterity, FormatWithDelta(value, delta));

    public void UpdateIntelligence(int value, int delta) => Write(m_pText_Intelligence, FormatWithDelta(value, delta));

    public void UpdateMagicAttak(int value, int delta) => Write(m_pText_MagicAttak, FormatWithDelta(value, delta));

    public void UpdateRegistFire(int value, int delta) => m_pText_RegistFire?.SetString(FormatWithDelta(value, delta));

    /// <summary>
    /// Cold is shown in the text for ice.
    /// </summary>
    public void UpdateRegistCold(int value, int delta) => m_pText_RegistIce?.SetString(FormatWithDelta(value, delta));

    public void UpdateRegistLight(int value, int delta) => m_pText_RegistLight?.SetString(FormatWithDelta(value, delta));

    public void UpdateRegistMagic(int value, int delta) => m_pText_RegistMagic?.SetString(FormatWithDelta(value, delta));

    public void UpdateRegistCurse(int value, int delta) => m_pText_RegistCurse?.SetString(FormatWithDelta(value, delta));

    public void UpdateRegistPoison(int value, int delta) => m_pText_RegistPoison?.SetString(FormatWithDelta(value, delta));

    // On small screens the summary has these values, in a form of its own: writing both would make them flicker. It is due in this frame.
    private void Write(CQ7UIString? text, string value)
    {
        // Any time is past 0, so the next MobilGuncelle25 does not wait. Several changes before it
        // still lead to a single pass.
        if (m_bMobil25)
            m_fMobilSonraki25 = 0;
        else
            text?.SetString(value);
    }

    /// <summary>
    /// Takes long for the sake of experience; 120 and 300 give "120 / 300". The weight has its own
    /// form without blanks.
    /// </summary>
    private static string Pair(long first, long second) => Invariant($"{first} / {second}");
}
