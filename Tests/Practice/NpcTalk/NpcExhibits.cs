/*
 * Builds the windows of traders, menus and ferries as exhibits, filled with sample data instead of
 * a talk on the server. Most go through Loaded, which initialises a window, loads its layout and
 * centres it; the method then opens or fills it. The list of sold goods is different: it is fed
 * with packets and fetched from its static instance.
 */
namespace Velquor.Tests.Practice;

/// <summary>The windows of the townsfolk.</summary>
internal static class NpcExhibits
{
    // The Vantiel smith has the longest name of all who sell.
    private const uint LongestName = 12001;

    // Rows are looked for until one is missing.
    [Exhibit("re_npcmenu", Optional = ["group_menu_2"])]
    public static CQ7UIBase Menu(WholeClient client)
    {
        var menu = Loaded(new CUIQuestMenu(), @"UI\re_npcmenu.uif");
        Assert.True(menu.OpenNpcMenu25(0, 102, null, null));
        return menu;
    }

    [Exhibit("co_npcevent")]
    public static CQ7UIBase Offer(WholeClient client)
    {
        var offer = Loaded(new CUINPCEvent(), @"UI\co_npcevent.uif");
        offer.Open(CUINPCEvent.NPC_EVENT_TRADE_REPAIR, 122000, 0);
        return offer;
    }

    [Exhibit("co_change_us")]
    public static CQ7UIBase PointReset(WholeClient client) => Loaded(new CUINPCChangeEvent(), @"ui_us\co_change_us.uif");

    [Exhibit("re_warp", Optional = ["Btn_Cancel", "List_Infos", "str_warp6", "str_level", "img_zone", "txt_indirim"])]
    public static CQ7UIBase Destinations(WholeClient client)
    {
        var list = Loaded(new CUIWarp(), @"UI\re_warp.uif");
        // The entries are added first, and UpdateList then brings them into the list that is
        // shown.
        foreach (var name in (string[])["Drowned Wood", "Town Jetty", "Vantiel Landing", "The Weir", "Eel Traps", "Mill Pond", "Heron Island"])
            list.InfoAdd(new __WarpInfo { szName = name, szAgreement = "Toads, lights and a ruin. The nations keep no peace there.", iGold = 1200 });
        list.UpdateList();
        return list;
    }

    [Exhibit("re_personal_trade_edit")]
    public static CQ7UIBase Count(WholeClient client)
    {
        var count = Loaded(new CCountableItemEditDlg(), @"UI\re_personal_trade_edit.uif");
        count.Open(Q7UIWndBaseDef.UIWND_UNKNOWN, Q7UIWndBaseDef.UIWND_DISTRICT_UNKNOWN, false, false);
        count.SetQuantity(250);
        return count;
    }

    // An older layout has money and weight outside the tabs' panels. The other ids are the tooltip's.
    [Exhibit("re_transaction", Optional = ["string_item_name", "txt_esya_ad", "btn_coklu_sec", "text_weight", "img_ba*", "string_?", "string_??"])]
    public static CQ7UIBase Shop(WholeClient client)
    {
        var shop = Loaded(new CUITransactionDlg { m_eType = UiNodeType.IconManager }, @"UI\re_transaction.uif");
        shop.InitIconWnd(Q7UIWndBaseDef.UIWND_TRANSACTION);
        // Single throws unless the shop has exactly one tooltip, so a layout with none or two is
        // noticed here.
        shop.m_Children.OfType<CUIImageTooltipDlg>().Single().SetParent(null); // it has exhibits of its own
        // The trade's id has to be set before the transaction is entered, which is when the shop
        // goes by it.
        shop.m_iTradeID = 122000;
        shop.EnterTransactionState();
        // The title is written last, over whatever the shop has put there, to show whether the
        // longest name fits.
        COfflineUI.Find<CQ7UIString>(shop, "text_title")!.SetString(CGameBase.s_pTbl_NpcNames25.Find(LongestName)!.szName);
        return shop;
    }

    [Exhibit("re_rebuy")]
    public static CQ7UIBase Sold(WholeClient client)
    {
        // The count of 12 in the header has to agree with the rows that the loop writes.
        var list = new PacketWriter().U8(1).U8(1).U16(12);
        // Two items take turns, and the number after each grows from 3 in row 0 to 800 * 121 + 3 =
        // 96803 in row 11, so short and long figures stand in one column. The next number rises by
        // 600 a row, and the last is the row's own.
        for (var row = 0u; row < 12; row++)
            list.U32(row % 2 == 0 ? 210002001u : 389160000).U32(800 * row * row + 3).U32(1_800_000_000 + 600 * row).U8((byte)row);
        COffline2622Rebuy.Recv(list.ToArray());
        return COffline2622Rebuy.s_pInstance!;
    }

    [Exhibit("re_rebuy")]
    public static CQ7UIBase Refused(WholeClient client)
    {
        // The refusal arrives at a window that is already filled, so the list and the answer are
        // seen together.
        var window = Sold(client);
        COffline2622Rebuy.Recv([2, 0]);
        return window;
    }

    /// <summary>
    /// Init comes before the layout is read, and centring comes last because it needs the size from
    /// the layout. A layout that does not load ends the exhibit here.
    /// </summary>
    private static T Loaded<T>(T window, string layout) where T : CQ7UIBase
    {
        window.Init(CGameProcedure.s_pUIMgr);
        Assert.True(window.LoadFromFile(layout));
        window.SetPosCenter();
        return window;
    }
}
