/*
 * Writes the player's values in the form for small screens. MobilGuncelle25 first finds out
 * whether the page has this design, then reads the values from the player's info at most once per
 * MobilEvery and hands them to WriteSummary and WriteMobilStats. While m_bMobil25 is set, Write
 * leaves these texts alone and only sets m_fMobilSonraki25 to 0, which lets the next pass write at
 * once.
 */
using System.Globalization;
using static Velquor.Core.CMobilRef25;

namespace Velquor.Core;

// The short summary of the design for small screens.
public sealed partial class CUIState
{
    // Arti yesil: plus, green; eksi kirmizi: minus, red
    private const string ARTI_YESIL82 = "#4CE84C", EKSI_KIRMIZI82 = "#FF4040";
    /// <summary>
    /// The same blue as OFFLINE_STAT_TITLE_BLUE.
    /// </summary>
    private const uint MobilAttackColor = 0xff4fb3ff;
    /// <summary>
    /// Seconds between two passes.
    /// </summary>
    private const float MobilEvery = 0.2f;

    /// <summary>
    /// In the order of the pairs in WriteMobilStats, which are matched by index: a change to one
    /// needs the same change to the other.
    /// </summary>
    private static readonly string[] s_MobilStat25 = ["Text_Strength", "Text_Stamina", "Text_Dexterity", "Text_MagicAttack", "Text_Intelligence"];

    private object? m_pMobilYerli25;
    private bool m_bMobil25;

    // Sonraki: the next; when the summary may be written again.
    private float m_fMobilSonraki25;

    // Sifirla: reset
    public override bool MobilButton25(string? id, string? act)
    {
        if (id != "btn_stat_sifirla" && act != "statreset")
            return false;
        // Runs as the chat command of that name would, so both ways share one handling.
        CGameProcedure.s_pProcMain?.ParseChattingCommand("/resetstat");
        return true;
    }

    public override void MobilGuncelle25()
    {
        // A text "txt_klan", among the window's controls or the engine's objects, marks the
        // design. The answer is kept until the next search is due.
        if (CMobilVeri25.AramaGerek(this, ref m_pMobilYerli25))
            m_bMobil25 = COfflineUI.Find(this, "txt_klan") != null || CMobilVeri25.YerliBul(this, "txt_klan") != null;
        var now = (float)Utilities.UnscaledTime();
        // A pass skipped because the parent is hidden does not move the due time, so the values
        // are written as soon as the window is shown again.
        if (!m_bMobil25 || m_pParent is { m_bVisible: false } || CGameBase.s_pPlayer is not { } me || now < m_fMobilSonraki25)
            return;
        m_fMobilSonraki25 = now + MobilEvery;
        WriteSummary(me.m_InfoBase, me.m_InfoExt);
        WriteMobilStats(me.m_InfoExt);
    }

    /// <summary>A share as small screens write it: "%45,50".</summary>
    internal static string MobilPercent(long part, long whole) =>
        "%" + (part * 100.0 / whole).ToString("F2", CultureInfo.InvariantCulture).Replace('.', ',');

    /// <summary>A number with its delta in green or red.</summary>
    internal static string Delta25(int value, int delta) => delta == 0
        ? Sayi(value)
        : $"{Sayi(value)}<color={(delta > 0 ? ARTI_YESIL82 : EKSI_KIRMIZI82)}>({(delta > 0 ? '+' : '-')}{Sayi(Math.Abs((long)delta))})</color>";

    // In English: "minus defence": what worn items take from it.
    private static int EksiSavunma82() => CGameProcedure.s_pProcMain?.m_pUIInventory.m_pMySlot
        .Sum(item => item?.pItemBasic is { } basic ? Math.Min(0, basic.siDefense + (item.pItemExt?.siDefense ?? 0)) : 0) ?? 0;

    private void WriteSummary(__InfoPlayerBase info, __InfoPlayerMySelf own)
    {
        CMobilVeri25.DizgiYaz(this, "Text_HP", $"{Sayi(info.iHP)} / {Sayi(info.iHPMax)}");
        CMobilVeri25.DizgiYaz(this, "Text_MP", $"{Sayi(own.iMSP)} / {Sayi(own.iMSPMax)}");
        // A player without a clan gets a dash.
        CMobilVeri25.DizgiYaz(this, "txt_klan", own.szKnights.Length > 0 ? own.szKnights : "-");
        // With iExpNext at 0 the share would be a division by zero, so the old text stays. 455 of
        // 1000 gives "%45,50".
        if (own.iExpNext > 0)
            CMobilVeri25.DizgiYaz(this, "Text_Exp", MobilPercent(own.iExp, own.iExpNext));
        CMobilVeri25.DizgiYaz(this, "Text_RealmPoint", $"{Sayi(own.iRealmPoint)} / {Sayi(own.iRealmPointMonthly)}");
    }

    private void WriteMobilStats(__InfoPlayerMySelf own)
    {
        // Worn items whose basic and extra defence add up to less than zero lower the delta; the
        // others count as 0. A delta of 20 with one item at -35 gives -15, which is shown in red.
        var defence = Delta25(own.iGuard, own.iGuard_Delta + EksiSavunma82());
        // One text holds both values, attack first and defence after the dot.
        WriteColoured("Text_AP", Delta25(own.iAttack, own.iAttack_Delta) + Q7Lang.ToGame(" · ") + defence);
        // The pattern fails for a missing control as well as for one that already has the colour.
        if (m_pText_AP is { m_Color: not MobilAttackColor })
            m_pText_AP.SetColor(MobilAttackColor);
        ReadOnlySpan<(int Value, int Delta)> stats =
        [
            (own.iStrength, own.iStrength_Delta), (own.iStamina, own.iStamina_Delta), (own.iDexterity, own.iDexterity_Delta),
            (own.iMagicAttak, own.iMagicAttak_Delta), (own.iIntelligence, own.iIntelligence_Delta),
        ];
        for (var i = 0; i < stats.Length; i++)
            WriteColoured(s_MobilStat25[i], Delta25(stats[i].Value, stats[i].Delta));
    }

    private void WriteColoured(string id, string text)
    {
        // Set before the text is written, so that the colour tags in it are read as tags and not
        // shown as letters.
        COfflineUI.Find<CQ7UIString>(this, id)?.m_bTags25 = true;
        CMobilVeri25.DizgiYaz(this, id, text);
    }
}
