/*
 * Builds windows filled with sample data, each by a method marked with the name of its layout. The
 * tooltips go through NewTooltip, and the box and the repair fee through Loaded; the other windows
 * are made by their own classes. Worn and NewTooltip also serve the tooltip tests, so a change
 * here reaches their expected lines.
 */
namespace Velquor.Tests.Practice;

/// <summary>Tooltips, and the windows of looting and repairing.</summary>
internal static class LootExhibits
{
    [Exhibit("re_newtooltip", Optional = ["string_*", "img_bar_*", "img_back2"])]
    public static CQ7UIBase Unique(WholeClient client) => Tooltip(Worn(210003901, 6200));

    [Exhibit("re_newtooltip", Optional = ["string_*", "img_bar_*", "img_back2"])]
    public static CQ7UIBase Broth(WholeClient client) => Tooltip(CGameBase.OfflineItemSpec(389160000, 12)!);

    [Exhibit("re_droppeditem", Optional = ["string_*", "img_bar_*", "img_back2"])]
    public static CQ7UIBase Box(WholeClient client)
    {
        var window = Loaded(new CUIDroppedItemDlg(), @"UI\re_droppeditem.uif");
        window.EnterDroppedState(500, 400);
        // Number, count and place: 120 Crell come first, then three of one item, then a single
        // one. The icons are updated once the table is full.
        window.AddToItemTable(CUIDroppedItemDlg.GoldItem, 120, 0);
        window.AddToItemTable(389160000, 3, 1);
        window.AddToItemTable(110001001, 1, 2);
        window.InitIconUpdate();
        return window;
    }

    [Exhibit("re_repairtooltip")]
    public static CQ7UIBase Fee(WholeClient client)
    {
        var window = Loaded(new CUIRepairTooltipDlg(), @"UI\re_repairtooltip.uif");
        window.InitPos();
        window.Feed(new _POINT(400, 400), Worn(210003000, 1200), 1320, haveEnough: true);
        return window;
    }

    [Exhibit("co_durability_us")]
    public static CQ7UIBase Wear(WholeClient client)
    {
        var (window, worn) = (COffline2622Durability.Get()!, new __IconItemSkill?[GameDef.ITEM_SLOT_COUNT]);
        // Fill puts the same item object into every place, so a change to one would show in all.
        Array.Fill(worn, Worn(600004000, 1));
        window.Show(worn);
        return window;
    }

    [Exhibit("re_new_looting_option")]
    public static CQ7UIBase LootView(WholeClient client)
    {
        // The instance is read only after Toggle, which has to find the window closed to open it.
        COffline2622LootOption.Toggle();
        return COffline2622LootOption.s_pInstance!;
    }

    [Exhibit("re_skilliconvieweroption")]
    public static CQ7UIBase SkillView(WholeClient client)
    {
        COffline2622SkillViewOption.Toggle();
        return COffline2622SkillViewOption.s_pInstance!;
    }

    [Exhibit("re_itemlist", Optional = ["title_notice2", "btn_today"])]
    public static CQ7UIBase Timed(WholeClient client)
    {
        var now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        // The times left cover days, hours and the past: about 28 days, 1 hour 23 minutes, 2 days
        // 7 hours, and one that ran out a second ago.
        var body = CGameProcMain.ItemListBytes25(
            [new(2, 0, 700042000, now + 2_500_000), new(1, 4, 333001000, now + 5000), new(3, 13, 810100000, now + 200_000), new(0, 0, 210001000, now - 1)]);
        // The list is written as bytes and read back by Recv, so the exhibit also exercises the
        // reading of the message.
        COffline2622ItemList.Recv(new COffline2622Seal.Rd(body));
        return COffline2622ItemList.s_pInstance!;
    }

    public static __IconItemSkill Worn(uint number, int durability) => CGameProcMain.MakeInvIcon25(number, 1, durability)!;

    /// <summary>A tooltip in a window of its own, as the item windows have it.</summary>
    public static CUIImageTooltipDlg NewTooltip()
    {
        var tooltip = new CUIImageTooltipDlg();
        tooltip.Init(CGameProcedure.s_pUIMgr);
        // The layout has to be loaded before InitPos. The assertion stops a test here instead of
        // letting it go on with an empty window.
        Assert.True(tooltip.LoadFile25(CGameBase.s_pTbl_UI.Find((uint)GameDef.NATION_VANTIEL)));
        tooltip.InitPos();
        return tooltip;
    }

    private static CUIImageTooltipDlg Tooltip(__IconItemSkill item)
    {
        var tooltip = NewTooltip();
        tooltip.DisplayTooltipsEnable(400, 200, item, true, false);
        return tooltip;
    }

    /// <summary>
    /// Returns the window in its own type, so that callers can go on to fill it without a cast.
    /// </summary>
    private static T Loaded<T>(T window, string layout) where T : CQ7UIBase
    {
        window.Init(CGameProcedure.s_pUIMgr);
        Assert.True(window.LoadFromFile(layout));
        return window;
    }
}
