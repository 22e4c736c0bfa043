/*
 * Builds the windows that deal with other players for the gallery, filled with invented people and
 * goods so that their texts, icons and buttons can be looked at. Each method makes or opens one
 * window, fills it through the window's own methods and returns it. Both layouts of the friends
 * page go through Filled, so they show the same guests.
 */
namespace Velquor.Tests.Practice;

internal static class PlayerExhibits
{
    [Exhibit("re_friends")]
    public static CQ7UIBase Friends(WholeClient client) => Filled(new CUIFriends().From(@"UI\re_friends.uif"));

    [Exhibit("re_friends_classic", Optional = ["base_friend0"])]
    public static CQ7UIBase ClassicFriends(WholeClient client) => Filled(new CUIFriends().From(@"UI\re_friends_classic.uif"));

    [Exhibit("re_minimenu", Optional = ["img_*", "txt_ad"])]
    public static CQ7UIBase Menu(WholeClient client)
    {
        using var player = new CPlayerOther();
        COffline2622MiniMenu.OpenFor(player, new _POINT(400, 300));
        return COffline2622MiniMenu.s_pInstance!;
    }

    [Exhibit("re_targetinfo", Optional = ["Title_?P", "Title_AC", "Title_Regist*", "Title_Buff", "Text_?P", "Text_AC", "Text_Regist*"])]
    public static CQ7UIBase Inspected(WholeClient client)
    {
        COffline2622UserInfo.Show(new()
        {
            Name = "IsaudeFen", ClanName = "Reedcutters", Class = 203, Level = 80, Rebirth = 3, Nation = 2, Loyalty = 12345, Str = 255, StrBonus = 125,
            Detailed = true, NoCombat25 = true, Worn = { (1, BagPlay.Helmet), (6, BagPlay.Staff) },
        });
        return COffline2622UserInfo.s_pInstance!;
    }

    [Exhibit("re_personaltrade", Optional = ["btn_trade_other", "btn_trade_my_*", "list_iteminfo", "btn_gold2"])]
    public static CQ7UIBase Trade(WholeClient client)
    {
        var window = new CUIPerTradeDlg(new CSubProcPerTrade()).From(@"UI\re_personaltrade.uif");
        window.Adapt25();
        window.ShowOthersOffer(BagPlay.Broth, 9999, 1);
        // The first sum lies just below the greatest int, 2,147,483,647, and so takes up the full
        // ten digits.
        window.ShowMoney(2_100_000_000, 30);
        window.ShowDecision("btn_trade_my", true);
        return window;
    }

    private static CUIFriends Filled(CUIFriends page)
    {
        // Fills the page to its limit, with the last argument going round from 0 to 3: Guest5 gets
        // 1.
        for (var i = 0; i < CUIFriends.MAX_FRIENDS25; i++)
            page.SetMember25($"Guest{i}", i, (byte)(i % 4));
        // The choice is set before UpdateList, which builds the rows from it.
        page.m_iSel25 = 2;
        page.UpdateList();
        return page;
    }
}
