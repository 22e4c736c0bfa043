/*
 * Builds the windows of the inn from their layout files and brings them into a state worth a look,
 * such as filled shelves or a keypad with one digit typed. Clicks and packets are handed to the
 * windows from here, without a server to answer them. Both storages go through Filled, which loads
 * the layout and adds money and four items between the start and the end of the storage state.
 */
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>The windows of the inn.</summary>
internal static class StorageExhibits
{
    // The optional ids are the tooltip's.
    [Exhibit("re_warehouse", Optional = ["img_ba*", "string_?", "string_??"])]
    public static CQ7UIBase Warehouse(WholeClient client) => Filled(new CUIWareHouseDlg(), @"UI\re_warehouse.uif");

    // It has neither pages nor money.
    [Exhibit("re_cash_warehouse", Optional = ["img_ba*", "string_*", "btn_gold*", "btn_page_*"])]
    public static CQ7UIBase Vip(WholeClient client)
    {
        var storage = new CUIWareHouseDlg();
        storage.MakeVip25();
        Filled(storage, @"UI\re_cash_warehouse.uif").VipState25(true, true, 1_800_000_000);
        storage.ReceiveMessage(storage.GetChildByID("btn_unlock"), Q7UIDef.UIMSG_BUTTON_CLICK);
        return storage;
    }

    [Exhibit("re_storage_password")]
    public static CQ7UIBase Keypad(WholeClient client)
    {
        var keypad = new CUIVipPassword25().From(@"UI\re_storage_password.uif");
        keypad.Open25(CUIVipPassword25.MODE_SET);
        keypad.ReceiveMessage(keypad.GetChildByID("btn_03"), Q7UIDef.UIMSG_BUTTON_CLICK);
        return keypad;
    }

    [Exhibit("co_inn")]
    public static CQ7UIBase Inn(WholeClient client) => new CUIInn().From(@"UI\co_inn.uif");

    [Exhibit("re_creat_clan")]
    public static CQ7UIBase ClanName(WholeClient client)
    {
        var dialog = new CUICreateClanName().From(@"UI\re_creat_clan.uif");
        dialog.Open(6508);
        return dialog;
    }

    // The button for the next page would do nothing.
    [Exhibit("co_clanlist", Optional = ["btn_down"])]
    public static CQ7UIBase Clans(WholeClient client)
    {
        var list = new CUIKnightsOperation().From(@"UI\co_clanlist.uif");
        var page = PacketWriter.Of(0).I16(0).I16(2).I16(1).Text16("Eel Catchers").I16(12).Text16("Tilda").U32(4200).I16(2).Text16("Herons").I16(3);
        list.Open(CUIKnightsOperation.Chief);
        // Arguments are evaluated from left to right, so page.Length already counts the second
        // clan, which the first argument has appended.
        var packet = Packet.Wrap(page.Text16("Osric").U32(75).ToArray(), 0, page.Length);
        // Skips the leading 0 that the writer began with; the list reads from the first I16 on.
        packet.rpos = 1;
        list.MsgRecv_KnightsList(packet);
        // Holds only if the fields above stand in the order in which the list reads them.
        Assert.Equal([4200, 75], list.m_KnightsListExt.Select(clan => clan.iPoint));
        return list;
    }

    [Exhibit("re_clan_break")]
    public static CQ7UIBase Parting(WholeClient client)
    {
        COffline2622ClanBreak.Ask(true, null);
        return COffline2622ClanBreak.s_pInstance!;
    }

    private static CUIWareHouseDlg Filled(CUIWareHouseDlg storage, string layout)
    {
        storage.From(layout).WithIcons(Q7UIWndBaseDef.UIWND_WARE_HOUSE);
        storage.m_Children.OfType<CUIImageTooltipDlg>().Single().SetParent(null); // it has exhibits of its own
        storage.EnterWareHouseStateStart(2_100_000_000);
        // The position in the array becomes the slot: the 9999 Broth lie in slot 0, the Axe in
        // slot 1.
        foreach (var (index, (item, count)) in new (uint, int)[] { (Broth, 9999), (Axe, 1), (800442000, 1), (810442000, 1) }.Index())
            storage.AddItemInWare(item, 1, count, index);
        storage.EnterWareHouseStateEnd();
        return storage;
    }
}
