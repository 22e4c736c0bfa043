/*
 * Turns life, mana, experience and the third power into bar positions and texts, and tints the
 * bars of life by the states that are on. BindBars finds most of the controls and sets their
 * ranges; until then, and after ForgetBars, the fields are null and the updates pass over them.
 * The experience bar is bound elsewhere, and m_pTaskbar25 decides its scale and the form of its
 * text.
 */
using static System.FormattableString;

namespace Velquor.Core;

// The bars with their numbers.
public sealed partial class CUIStateBar
{
    private const int Percent = 100, ExpSteps = 1000;
    private const float BarDelay = 0.3f, BarSpeed = 100;

    // Classes whose number ends in more than this have a third power.
    private const int LastClassWithoutVP = 12;

    private const uint NoTint = 0xFFFFFFFF;

    // The first of these states that is on colours the bar of life.
    private static readonly (int Status, uint Color)[] s_tints = [(2, 0xFFD080FF), (3, 0xFF90FF90), (1, 0xFFFFA050), (5, 0xFFA0A0A0)];

    /// <summary>
    /// Indexed by the state's number, 0 to 7. A number in s_tints must stay in that range, since
    /// SetHpStatus25 looks it up here unchecked.
    /// </summary>
    private readonly bool[] m_StatusOn25 = new bool[8];

    public CQ7UIString? m_pText_LevelID25, m_pText_HP, m_pText_MP;
    public CQ7UIProgress? m_pProgress_HP, m_pProgress_MSP;
    private CQ7UIProgress? m_pProgress_HP_slow, m_pProgress_HP_drop, m_pProgress_HP_lasting;

    /// <summary>The experience, which the taskbar shows, or the design for small screens.</summary>
    public CQ7UIProgress? m_pProgress_ExpP;

    public CQ7UIString? m_pText_Exp;

    public void UpdateHP(int iHP, int iHPMax, bool bUpdateImmediately)
    {
        DebugUtils.__ASSERT(iHPMax != 0, "Max HP is 0");
        // A maximum below 1 leaves both the bar and its number as they were.
        ShowAmount(m_pProgress_HP, m_pText_HP, iHP, iHPMax, bUpdateImmediately);
    }

    public void UpdateMSP(int iMSP, int iMSPMax, bool bUpdateImmediately)
    {
        DebugUtils.__ASSERT(iMSPMax != 0, "Max MP is 0");
        ShowAmount(m_pProgress_MSP, m_pText_MP, iMSP, iMSPMax, bUpdateImmediately);
    }

    /// <summary>Shows the third power of the classes that have one.</summary>
    public void UpdateVP25(int iVP, int iVPMax)
    {
        var (bar, text) = (COfflineUI.Find<CQ7UIProgress>(this, "progress_VP"), COfflineUI.Find<CQ7UIString>(this, "Text_VP"));
        // Only the last two digits of the class count: 113 gives 13 and shows the bar, 112 gives
        // 12 and hides it. Without a player the comparison is false, which hides it too.
        var hasIt = CGameBase.s_pPlayer?.m_InfoBase.eClass % 100 > LastClassWithoutVP && iVPMax > 0;
        bar?.SetVisible(hasIt);
        text?.SetVisible(hasIt);
        if (!hasIt)
            return;
        bar?.SetRange(0, Percent);
        bar?.SetCurValue(PercentOf(iVP, iVPMax));
        text?.SetString(Invariant($"{iVP} / {iVPMax}"));
    }

    public void UpdateExp(long iExp, long iExpNext, bool bUpdateImmediately)
    {
        DebugUtils.__ASSERT(iExpNext != 0, "Next Exp is 0");
        if (iExpNext < 1 || m_pProgress_ExpP == null)
            return;
        // With 1234 of 10000 the share is 0.1234: the bar gets 123 of 1000 and the text
        // "EXP:12.34%" with the taskbar, otherwise 12 of 100 and "12.34 %".
        var share = (double)iExp / iExpNext;
        Move(m_pProgress_ExpP, (int)(share * (m_pTaskbar25 != null ? ExpSteps : Percent)), bUpdateImmediately);
        m_pText_Exp?.SetString(m_pTaskbar25 != null ? Invariant($"EXP:{share * Percent:F2}%") : Invariant($"{share * Percent:F2} %"));
    }

    /// <summary>Shows the player's experience on a bar that was bound just now.</summary>
    public void OfflineRefreshExp25()
    {
        if (CGameBase.s_pPlayer?.m_InfoExt is { iExpNext: > 0 } own)
            UpdateExp(own.iExp, own.iExpNext, true);
    }

    public void UpdateLevelID25(int iLevel, string szName) => m_pText_LevelID25?.SetString(Invariant($"Lv.{iLevel} {szName}"));

    /// <summary>Notes a state such as poison, which may colour the bar of life.</summary>
    public void SetHpStatus25(int type, bool on)
    {
        // As uint a negative number becomes a huge one, so this single test rejects both ends of
        // the range.
        if ((uint)type >= m_StatusOn25.Length)
            return;
        m_StatusOn25[type] = on;
        // The order of s_tints is the priority, not the order of the calls. With 1 and 3 on, 3
        // wins; when 3 goes off, the colour of 1 appears. With none on, the index is -1 and NoTint
        // is set.
        var first = Array.FindIndex(s_tints, tint => m_StatusOn25[tint.Status]);
        foreach (var bar in (ReadOnlySpan<CQ7UIProgress?>)[m_pProgress_HP, m_pProgress_HP_slow, m_pProgress_HP_drop, m_pProgress_HP_lasting])
        {
            if (bar == null)
                continue;
            foreach (var child in bar.m_Children)
                (child as CQ7UIImage)?.SetColor(first < 0 ? NoTint : s_tints[first].Color);
        }
    }

    public bool HpStatus25(int type) => (uint)type < m_StatusOn25.Length && m_StatusOn25[type];

    /// <summary>Whole per cent, from 0 to 100; 0 without a maximum.</summary>
    internal static int PercentOf(int value, int maximum) => maximum < 1 ? 0 : (int)Math.Clamp((long)value * Percent / maximum, 0, Percent);

    private static void ShowAmount(CQ7UIProgress? bar, CQ7UIString? text, int value, int maximum, bool atOnce)
    {
        if (maximum < 1 || bar == null)
            return;
        // The percentage is rounded down, so 1 of 350 gives an empty bar while the text still says
        // "1 / 350".
        Move(bar, PercentOf(value, maximum), atOnce);
        text?.SetString(Invariant($"{value} / {maximum}"));
    }

    private static void Move(CQ7UIProgress bar, int value, bool atOnce) => bar.SetCurValue(value, atOnce ? 0 : BarDelay, atOnce ? 0 : BarSpeed);

    private void BindBars()
    {
        m_pText_LevelID25 = COfflineUI.Find<CQ7UIString>(this, "text_level_id");
        m_pText_HP = COfflineUI.Find<CQ7UIString>(this, "Text_HP");
        m_pText_MP = COfflineUI.Find<CQ7UIString>(this, "Text_MSP");
        m_pProgress_HP = Bar("progress_HP");
        m_pProgress_MSP = Bar("Progress_msp");
        // These three stay hidden here but are kept, because SetHpStatus25 tints them together
        // with the main bar.
        m_pProgress_HP_slow = Bar("progress_HP_slow")?.Hidden();
        m_pProgress_HP_drop = Bar("progress_HP_drop")?.Hidden();
        m_pProgress_HP_lasting = Bar("progress_HP_lasting")?.Hidden();
        // UpdateVP25 shows the third power again for a class that has it.
        Hide(this, "progress_VP", "progress_HP_undead", "Text_VP");

        CQ7UIProgress? Bar(string id)
        {
            var bar = COfflineUI.Find<CQ7UIProgress>(this, id);
            bar?.SetRange(0, Percent);
            return bar;
        }
    }

    private void ForgetBars()
    {
        // BindBars does not set the experience and m_pMobil fields again; whoever binds them must
        // do so anew after this.
        m_pText_LevelID25 = m_pText_HP = m_pText_MP = m_pText_Exp = m_pMobilExpYazi25 = null;
        m_pProgress_HP = m_pProgress_MSP = m_pProgress_ExpP = m_pMobilExp25 = null;
        m_pProgress_HP_slow = m_pProgress_HP_drop = m_pProgress_HP_lasting = null;
        // The next character is not poisoned because this one was.
        Array.Clear(m_StatusOn25);
    }
}
