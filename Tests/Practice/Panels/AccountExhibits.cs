/*
 * Opens each panel of the account and the rankings in a running client and fills it, so that it
 * can be shown with something in it. An Exhibit attribute names the layout, the one for phones
 * where there is one, and the parts that may be missing. The method opens the panel first, then
 * hands it an answer from AccountAnswers or sets fields of the game, and returns the window.
 * Support, Filled and Panel hold the steps that several of them share.
 */
using static Velquor.Tests.Practice.PanelAnswers;

namespace Velquor.Tests.Practice;

/// <summary>The panels of the player's account and of the rankings.</summary>
internal static class AccountExhibits
{
    // Small screens have the captions in the list.
    [Exhibit("re_safe_device", Phone = "mobil_safe", Optional = ["grp_basliklar"])]
    public static CQ7UIBase Devices(WholeClient client)
    {
        CUISafeDevice25.Open25();
        To(CUISafeDevice25.Recv, AccountAnswers.Devices);
        return CUISafeDevice25.Get()!;
    }

    // Rows of tickets do not tell their state, and phones ask for texts.
    [Exhibit("re_support", Phone = "mobil_support", Optional = ["txt_durum", "edit_*", "kat_*", "btn_kat"])]
    public static CQ7UIBase Tickets(WholeClient client) => Support(AccountAnswers.Tickets);

    [Exhibit("re_support", Phone = "mobil_support", Optional = ["txt_durum", "edit_*", "kat_*", "btn_kat"])]
    public static CQ7UIBase Ticket(WholeClient client) => Support(AccountAnswers.Ticket);

    [Exhibit("re_support", Phone = "mobil_support", Optional = ["txt_durum", "edit_*", "kat_*", "btn_kat"])]
    public static CQ7UIBase NewTicket(WholeClient client)
    {
        CUISupport25.Open25();
        // The form for a new ticket needs no answer from the server, so the panel is switched to
        // it directly.
        CUISupport25.Get()!.KipAyarla(CUISupport25.Kip.Yeni);
        return CUISupport25.Get()!;
    }

    [Exhibit("re_seal_code", Phone = "mobil_css")]
    public static CQ7UIBase NoSealCode(WholeClient client)
    {
        // No answer is handed over, so the panel shows what it has before the server says
        // anything.
        CUISealCode25.Open25();
        return CUISealCode25.Get()!;
    }

    [Exhibit("re_seal_code", Phone = "mobil_css")]
    public static CQ7UIBase SealCode(WholeClient client)
    {
        CUISealCode25.Open25();
        To(CUISealCode25.Recv, AccountAnswers.SealVerified);
        return CUISealCode25.Get()!;
    }

    [Exhibit("re_hourly_rank", Phone = "mobil_hourly", Optional = ["txt_odul"])]
    public static CQ7UIBase Hour(WholeClient client)
    {
        CUIHourlyRank25.Open25();
        To(CUIHourlyRank25.Recv, AccountAnswers.Hour);
        // The rewards go only to the PC's windows. txt_odul is optional above, as it may be
        // missing from the layout.
        if (UiSets.Current == UiSet.PC)
            To(CUIHourlyRank25.Recv, AccountAnswers.HourRewards);
        return CUIHourlyRank25.Get()!;
    }

    [Exhibit("re_monthly_radder")]
    public static CQ7UIBase Day(WholeClient client) => Filled(CUIMonthlyRank25.Open25(CUIMonthlyRank25.MODE_VZ)!, AccountAnswers.Day);

    [Exhibit("re_monthly_radder")]
    public static CQ7UIBase Month(WholeClient client) => Filled(CUIMonthlyRank25.Open25(CUIMonthlyRank25.MODE_MONTHLY)!, AccountAnswers.Month);

    // Nothing is kept for the other categories, nor for titles and levels.
    [Exhibit("mobil_rank", IsForPhones = true, Optional = ["btn_kat_*", "txt_unvan", "txt_seviye"])]
    public static CQ7UIBase Ranking(WholeClient client)
    {
        CUIMobilSiralama25.Open25();
        // The window is looked up after it has been opened, and it takes the same daily list as
        // the PC's panel.
        return Filled(Panel<CUIMobilSiralama25>(), AccountAnswers.Day);
    }

    // Nobody tells rewards.
    [Exhibit("mobil_monthly", IsForPhones = true, Optional = ["satir_odul"])]
    public static CQ7UIBase Symbols(WholeClient client)
    {
        // The rank is set before the panel opens. Without a player the panel still opens, only
        // without a rank.
        if (CGameBase.s_pPlayer is { } me)
            me.m_iOfflineNpRank = 7;
        CUIMobilAylik25.Open25();
        return Panel<CUIMobilAylik25>();
    }

    [Exhibit("mobil_premium", IsForPhones = true)]
    public static CQ7UIBase Premium(WholeClient client)
    {
        // The panel reads its premiums from the main procedure, so they are put there before it
        // opens. Clearing the list first keeps a second call from doubling the three entries, and
        // the one in use, 7, is among them. Up to seven buffs are added as well.
        if (CGameProcedure.s_pProcMain is { } main)
        {
            main.m_Premiums25.Clear();
            main.m_Premiums25.AddRange([(7, 700), (10, 30), (12, 5)]);
            main.m_byPremiumInUse25 = 7;
            foreach (var (_, skill) in CGameBase.s_pTbl_Skill.Where(row => row.Value.Is(SkillKind.Buff)).Take(7))
                main.m_pUIStateBarAndMiniMap.AddMagic(skill, 3700);
        }
        CUIMobilPremium25.Open25();
        return Panel<CUIMobilPremium25>();
    }

    // Nobody tells players' rows, and the title says it all.
    [Exhibit("mobil_score_mw", IsForPhones = true, Optional = ["satir_oyuncu", "txt_teslim_bilgi", "txt_baslik"])]
    public static CQ7UIBase MonumentWar(WholeClient client)
    {
        // One side has 1234 and the other 0, so the panel shows both a long number and an empty
        // score.
        if (CGameProcedure.s_pProcMain is { } main)
            (main.m_iLunaDorvask25, main.m_iLunaVant25) = (1234, 0);
        CUIMobilAnitSkor25.Toggle25();
        return Panel<CUIMobilAnitSkor25>();
    }

    [Exhibit("mobil_score_csw", IsForPhones = true, Optional = ["satir_oyuncu", "txt_teslim_bilgi", "txt_baslik"])]
    public static CQ7UIBase CastleSiege(WholeClient client)
    {
        CUIMobilKaleSkor25.Toggle25();
        return Panel<CUIMobilKaleSkor25>();
    }

    /// <summary>
    /// The panel must be open before Recv, and what the answer holds decides whether the list or a
    /// single ticket is shown.
    /// </summary>
    private static CUISupport25 Support(PacketWriter answer)
    {
        CUISupport25.Open25();
        To(CUISupport25.Recv, answer);
        return CUISupport25.Get()!;
    }

    private static CQ7UIBase Filled(CQ7UIBase window, PacketWriter answer)
    {
        var bytes = answer.ToArray();
        // Byte 1 tells which ranking it is, 1 for Day and 4 for Month, and is passed on its own.
        // The rest is wrapped from byte 2 on, so reading starts at the first field of the list.
        StandingsLink.Show(bytes[1], Packet.Wrap(bytes, 2, bytes.Length - 2));
        return window;
    }

    /// <summary>
    /// Finds the window by its type among the children of the UI manager. It throws if there is
    /// none, so the panel has to be opened first.
    /// </summary>
    private static T Panel<T>() where T : CQ7UIBase => CGameProcedure.s_pUIMgr!.m_Children.OfType<T>().First();
}
