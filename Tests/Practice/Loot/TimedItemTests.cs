/*
 * Checks items with a time limit: the list shown after entering the world, the removal of those
 * that ran out, and the icons in the exit menu. Each test starts its own client and puts timed
 * items straight into the server's character. The first then goes back to character selection and
 * enters again, so that the client receives them; the other two ask for the exit instead.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class TimedItemTests
{
    [Fact]
    public void Soon_after_entering_a_list_shows_the_timed_items_and_those_that_ran_out_are_gone()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var items = client.OnServer.Character.Items;
        var storages = (Vault[])[client.OnServer.Account.Warehouse, client.OnServer.Account.VipStorage];
        // In each storage slot 3 ran out an hour ago and slot 4 has nine hours left, so only key 4
        // may remain.
        foreach (var storage in storages)
            (storage.Items[3], storage.Items[4]) = (TimedItems.ForHours(new Item(BagPlay.Axe, 1, 1), -1), TimedItems.ForHours(new Item(BagPlay.Axe, 1, 1), 9));
        // Together with the sword's 3 hours below, five items are still running: 2, 3, 49, 100 and
        // 700 hours. The axe at minus one hour must vanish on entering.
        foreach (var (slot, number, hours) in new (int, uint, int)[]
        {
            (ItemSlot.Bag + 6, BagPlay.ReedRing, 2), (ItemSlot.Bag + 7, BagPlay.Axe, -1), (ItemSlot.Bag + 8, BagPlay.Earring, 700),
            (ItemSlot.MagicBag + 13, BagPlay.Shield, 49), (ItemSlot.OfCostume(7)!.Value, CUIDroppedItemDlg.OFFLINE_QUORRAN_BASE, 100),
        })
            items[slot] = TimedItems.ForHours(new Item(number, 1, 1), hours);
        items[WornSlot.RightHand] = TimedItems.ForHours(items[WornSlot.RightHand], 3) with { Flag = ItemFlag.Bound };
        CGameProcedure.BeginReconnectToCharacterSelect25(0.1f);
        client.UntilCharactersStand();
        client.StartSelected();
        var main = client.UntilInWorld();

        Assert.Equal(COffline2622Seal.FLAG_BOUND, main.m_pUIInventory.m_pMySlot[WornSlot.RightHand]!.byFlag25);
        Assert.All(storages, storage => Assert.Equal([4], storage.Items.Keys));
        client.Until(() => COffline2622ItemList.s_pInstance != null && main.m_fTempAsk25 < 0);
        var list = COffline2622ItemList.s_pInstance!;
        string[] Places() => [.. Enumerable.Range(0, 3).Select(row => list.Str($"str_pos_{row}")!.m_szString)];
        // Rows are ordered by the time left, and places count from one: ItemSlot.Bag + 6 reads as
        // "Inventory 7".
        Assert.Equal(["Inventory 7", "Equipped", "Magic bag 2"], Places());
        // The row with 2 hours left has the red bar, the one with 49 hours has none.
        Assert.Equal((true, false), (list.Find("redbar_0")!.m_bVisible, list.Find("redbar_2")!.m_bVisible));
        Assert.Null(main.m_pUIInventory.BagSlot(7));
        Assert.Contains("Its time was up, and it is gone: Peat Axe. / Süresi doldu, artık yok: Peat Axe.", client.ChatLines);
        client.Point(list.Find("area_icon_2")!);
        client.Picture("loot/timed");

        // Five entries on three rows can move by two at most, so a scroll of 5 stops at the last
        // three: 49, 100 and 700 hours.
        list.MobilKaydir79(5);
        Assert.Equal(["Magic bag 2", "Costume", "Inventory 9"], Places());
        client.Click(list.Find("close")!);
        Assert.False(list.m_bVisible);
    }

    [Fact]
    public void Whoever_is_about_to_cancel_the_exit_stays_when_the_list_of_timed_items_moves_its_buttons()
    {
        using var client = new WholeClient().Start();
        var main = client.EnterWorld();
        client.OnServer.Character.Items[ItemSlot.Bag + 6] = TimedItems.ForHours(new Item(BagPlay.ReedRing, 1, 1), 2);
        main.RequestExit();
        client.Point(main.m_pUIExitMenu.m_pBtn_Cancel!);
        client.Until(() => CUIExitMenu.s_Temp.Count > 0);
        // The pointer still rests where Cancel stood before the list moved the buttons. A click
        // there must neither leave the world nor close the menu.
        client.ClickAtOnce();
        client.Wait(3);
        Assert.Equal((main, true), (CGameProcedure.s_pProcActive, main.m_pUIExitMenu.m_bVisible));
    }

    [Fact]
    public void An_item_in_the_leave_menu_tells_what_it_is_unless_a_message_lies_over_it()
    {
        using var client = new WholeClient().Start();
        var main = client.EnterWorld();
        client.OnServer.Character.Items[ItemSlot.Bag + 6] = TimedItems.ForHours(new Item(BagPlay.ReedRing, 1, 1), 2);
        main.RequestExit();
        client.Until(() => main.m_pUIExitMenu.m_Icons25[0] != null);
        var icon = main.m_pUIExitMenu.m_Icons25[0]!.pUIIcon!;
        client.Point(icon);
        Assert.Equal(BagPlay.ReedRing, CUIImageTooltipDlg.s_spMobilSon82?.GetItemID());

        var message = CGameProcedure.MessageBoxPost("Eels?", "", Q7UIDef.MB_OK);
        // Placed 20 pixels left of and above the icon, so the box covers the spot where the
        // pointer rests.
        CGameProcedure.s_pMsgBoxMgr!.m_UBMs[message].SetPos(icon.m_rcRegion.left - 20, icon.m_rcRegion.top - 20);
        client.Step();
        // Cleared by hand once the box is up. Only a new hover could set it again, so its staying
        // null shows that the covered icon is no longer reached.
        CUIImageTooltipDlg.s_spMobilSon82 = null;
        client.Wait(0.2f);
        Assert.Null(CUIImageTooltipDlg.s_spMobilSon82);
    }
}
