/*
 * Runs the tabs for members, points and grades, with m_iMobilSekme25 as the present one. OpenTab
 * marks the tab's button, fills the tab and ends in MobilSekmeUygula25, which shows and hides the
 * controls; for the members it gets there through Refresh25. The points tab is filled twice: at
 * once with what is already known, and again when MobilListeGeldi25 reports new data. Where the
 * loaded design lacks these tabs, _hasMobileTabs is false and the same buttons open separate
 * windows.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The three tabs of the design for small screens. Sekme: tab; üye: member; bağış: donation; derece: grade.
public sealed partial class CUIClanWindow25
{
    /// <summary>The tab that tells what each grade takes.</summary>
    public const int GradesTab = 2;

    private const int MembersTab = 0, PointsTab = 1;
    /// <summary>
    /// DonationRows has to agree with the numbered controls of the design, bagis_satir_0 to
    /// bagis_satir_3.
    /// </summary>
    private const int DonationRows = 4, SumMargin = 14;
    private const uint NoticeTitleColor = 0xFFDCC285;

    /// <summary>
    /// What the other two tabs hide. On the way back to the members, MobilSekmeUygula25 shows just
    /// those in s_forEveryMember; the rest are left as DutyButtons25 set them.
    /// </summary>
    private static readonly string[] s_MobilUyeler25 =
    [
        "text_notice", "title_notice", "area_list", "btn_clan_admit", "btn_clan_remove", "btn_clan_refresh", "btn_Clan_party", "btn_clan_whisper",
        "btn_clan_appoint", "btn_clan_transfer", "btn_clan_notice", "btn_clan_memo", "btn_clan_union", "btn_clan_save", "btn_clan_ladder_point",
    ];

    // Those of them that depend on no duty.
    private static readonly string[] s_forEveryMember =
        ["text_notice", "title_notice", "area_list", "btn_clan_refresh", "btn_Clan_party", "btn_clan_whisper"];

    // Each grade and what it takes, in Turkish and in English
    private static readonly (string Grade, string Requirement, string EnglishGrade, string EnglishRequirement)[] s_MobilDerece25 =
    [
        ("Acemi 4", "72.000", "Trainee 4", "72,000"),
        ("Acemi 3", "144.000 · Brevath Odası → pelerin", "Trainee 3", "144,000 · Brevath Chamber → cape"),
        ("Acemi 2", "360.000", "Trainee 2", "360,000"),
        ("Acemi 1", "720.000", "Trainee 1", "720,000"),
        ("Muhafız 5", "Caskel Odası", "Guard 5", "Caskel Chamber"),
        ("Muhafız 1", "950.000 bağış", "Guard 1", "950,000 donated"),
        ("Şampiyon 5", "Kraliyet Ejder Odası", "Champion 5", "Royal Dragon Chamber"),
        ("Şampiyon 1", "5.000.000 bağış", "Champion 1", "5,000,000 donated"),
    ];

    /// <summary>
    /// One of MembersTab, PointsTab and GradesTab. Closing the window does not reset it, so Open25
    /// may find the points tab still chosen and asks for its data again.
    /// </summary>
    public int m_iMobilSekme25;

    /// <summary>Whether the second tab shows ladder points in place of donations.</summary>
    public bool m_bMobilLadder25;

    /// <summary>
    /// Set in Load by whether grp_bagis_ozet exists. It is a test of its own, apart from
    /// IsMobileSet (the chosen set of windows) and IsMobileDesign (this window's layout).
    /// </summary>
    private bool _hasMobileTabs;

    /// <summary>
    /// Returns whether the id was known. The guarded cases must stand before the plain ones with
    /// the same id, which open the separate windows.
    /// </summary>
    public override bool MobilButton25(string? id, string? act)
    {
        switch (id)
        {
            case "tab_derece" when _hasMobileTabs: OpenTab(GradesTab); break;
            case "tab_derece": Main?.m_pUIClanLadder25.Open25(); break;
            case "btn_wp_bagisla" when IsMobileDesign: AskForDonation(); break;
            case "btn_wp_bagisla": Main?.m_pUIClanPoint25.Open25(); break;
            default: return false;
        }
        return true;
    }

    /// <summary>Moves the list of members, down for positive rows.</summary>
    public void ScrollMembers(int rows)
    {
        if (m_iMobilSekme25 != MembersTab)
            return;
        // Just the lower end is held here; Refresh25 cuts the upper one. With 12 members and the
        // top at 6, five rows down gives 11, which becomes 7.
        m_iTop25 = Math.Max(0, m_iTop25 + rows);
        Refresh25();
    }

    /// <summary>Donations or ladder points have come. In English: "mobile: the list came".</summary>
    public void MobilListeGeldi25()
    {
        // A hidden window or another tab needs no redraw, since OpenTab fills the points tab when
        // it is opened.
        if (m_bVisible && m_iMobilSekme25 == PointsTab)
            MobilBagisYaz25();
    }

    /// <summary>Fills the second tab. In English: "mobile: write the donations".</summary>
    public void MobilBagisYaz25()
    {
        if (!_hasMobileTabs || Main is not { } main)
            return;
        Write("txt_bagis_baslik_uye", Q7Lang.L("Member", "Üye"));
        Write("txt_bagis_baslik_miktar", m_bMobilLadder25 ? Q7Lang.L("Ladder points", "Ladder puanı") : Q7Lang.L("Donation", "Bağış"));
        // Largest amount first, in a new list, so the order of the source stays as it is.
        var entries = (m_bMobilLadder25 ? main.m_pUIClanLadder25.m_List25 : main.m_ClanDonations25).OrderByDescending(entry => entry.Amount).ToList();
        if (m_iMobilSekme25 == PointsTab)
            Show("grp_bagis_liste", true);
        for (var row = 0; row < DonationRows; row++)
        {
            var isFilled = row < entries.Count;
            // Flips a row only if it is in the wrong state. Row 0 stays visible even without
            // entries, because it carries the "No records yet." line. With two entries, rows 0 and
            // 1 show and rows 2 and 3 are hidden.
            if (Find($"bagis_satir_{row}") is { } line && line.m_bVisible != (isFilled || row == 0))
            {
                line.SetVisible(!line.m_bVisible);
                UiNative25.Nodes?.Unhide(line.m_bVisible ? line : null);
            }
            Write($"txt_bagis_uye_{row}", isFilled ? entries[row].Name : row == 0 ? Q7Lang.L("No records yet.", "Henüz kayıt yok.") : "");
            Write($"txt_bagis_miktar_{row}", isFilled ? CMobilRef25.Sayi(entries[row].Amount) : "");
        }
        // The sum covers all entries, not just the four shown, and is added up as long to leave
        // room for large amounts. Null, for an empty list, leaves the total blank unless the fund
        // is known.
        WriteSums(entries.Count > 0 ? entries.Sum(entry => (long)entry.Amount) : null);
        if (CMobilVeri25.YerliBul(this, "btn_wp_bagisla") is { } button)
            UiNative25.Nodes!.Write(button, DonateCaption, deep: true);
    }

    private static string DonateCaption => Q7Lang.L("Donate NP", "NP bağışla");

    private static void AskForDonation()
    {
        var question = Q7Lang.L("Amount to donate ({0} NP available; at least 1,000 NP must stay with you)",
            "Bağışlanacak NP ({0} NP var; en az 1.000 NP sende kalmalı)");
        var points = CMobilRef25.Sayi(Math.Max(0, CGameBase.s_pPlayer!.m_InfoExt.iRealmPoint));
        COffline2622Prompt.Ask(DonateCaption, Format(question, points), "", answer =>
        {
            // An answer that TryRead cannot read as an amount sends nothing.
            if (TypedAmount.TryRead(answer, out var amount))
                Main?.m_pUIClanPoint25.Donate25((uint)amount);
        });
    }

    // Toplam: total; kullanılan: used; kalan: remaining.
    private void WriteSums(long? sum)
    {
        // Null until s_bFonVar25 says that the fund is known; used and remaining then stay blank,
        // because arithmetic with null gives null.
        long? fund = CUIClanPoint25.s_bFonVar25 ? CUIClanPoint25.s_dwFon25 : null;
        // Taking the larger of the two keeps the used amount from going below zero. A sum of 5,000
        // and a fund of 2,000 give total 5,000, used 3,000, remaining 2,000; without a sum they
        // give 2,000, 0 and 2,000.
        var total = fund == null ? sum : Math.Max(sum ?? 0, fund.Value);
        foreach (var (id, amount) in new[] { ("txt_bagis_toplam", total), ("txt_bagis_kullanilan", total - fund), ("txt_bagis_kalan", fund) })
        {
            Write(id, amount == null ? "" : CMobilRef25.Sayi(amount.Value));
            if (CMobilVeri25.YerliBul(this, id) is { } text)
                UiNative25.Nodes!.AlignRight(text, SumMargin);
        }
    }

    private void Write(string id, string text) => CMobilVeri25.DizgiYaz(this, id, text);

    private bool TakeMobileTab(string id)
    {
        // False lets the click go on to TakeWayOut, which opens the separate window. The id must
        // already be in lower case.
        if (!_hasMobileTabs || id is not ("btn_clan" or "btn_clan_point" or "btn_clan_ladder_point"))
            return false;
        // Both points buttons lead to the same tab and differ in this flag alone. The clan button
        // leaves it as it was.
        if (id != "btn_clan")
            m_bMobilLadder25 = id == "btn_clan_ladder_point";
        OpenTab(id == "btn_clan" ? MembersTab : PointsTab);
        return true;
    }

    private void OpenTab(int tab)
    {
        m_iMobilSekme25 = tab;
        Find("btn_clan")?.SetState(tab == MembersTab ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        Find("btn_clan_point")?.SetState(tab == PointsTab ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        CMobilVeri25.YerliSecili(this, "tab_derece", tab == GradesTab);
        if (tab == MembersTab)
        {
            // Refresh25 calls MobilSekmeUygula25 itself, after it has set the rows and the duty
            // buttons again, so this branch can return.
            Refresh25();
            return;
        }
        if (tab == PointsTab)
        {
            // The requests go out first; MobilBagisYaz25 then shows what earlier answers left, so
            // the tab need not wait.
            CUIClanPoint25.MobilIstek25();
            CUIClanSub25.MobilIste25(m_bMobilLadder25 ? ClanCode.Ladder : ClanCode.Donations);
            MobilBagisYaz25();
        }
        else
        {
            // The position in the table is the number in the control's id, so a new grade needs a
            // pair of text controls with the next number.
            foreach (var (row, (grade, requirement, englishGrade, englishRequirement)) in s_MobilDerece25.Index())
            {
                Write($"txt_derece_ad_{row}", Q7Lang.L(englishGrade, grade));
                Write($"txt_derece_sart_{row}", Q7Lang.L(englishRequirement, requirement));
            }
        }
        MobilSekmeUygula25();
    }

    // Shows the controls of the present tab. In English: "mobile: apply the tab".
    private void MobilSekmeUygula25()
    {
        // Refresh25 calls this for every design, so a window without the tabs has to leave here
        // untouched.
        if (!_hasMobileTabs)
            return;
        (Find("title_notice") as CQ7UIString)?.SetColor(NoticeTitleColor);
        var showsMembers = m_iMobilSekme25 == MembersTab;
        foreach (var id in showsMembers ? s_forEveryMember : s_MobilUyeler25)
            Show(id, showsMembers);
        // Rows are hidden here but not shown again: on the members tab Row25.Show decides, as a
        // row without a member must stay hidden.
        foreach (var row in showsMembers ? [] : m_Rows)
            Show(row?.grp, false);
        foreach (var id in (ReadOnlySpan<string>)["grp_bagis_ozet", "grp_bagis_liste", "btn_wp_bagisla"])
            Show(id, m_iMobilSekme25 == PointsTab);
        Show("grp_derece", m_iMobilSekme25 == GradesTab);
        UiNative25.Nodes?.ShowAllNamed(this, "group", "title_notice", showsMembers);
    }
}
