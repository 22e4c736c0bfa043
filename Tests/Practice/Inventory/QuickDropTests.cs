/*
 * Drags several items while the server is kept silent, then lets it answer and checks where they
 * came to rest. DropEach plays that sequence, with an optional act such as turning the page before
 * the silence ends, and InBag reads the result from the client's bag. The last test does the same
 * with an item dropped on the destroy area, whose question then comes up late.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Items that are dropped before the server has answered the one before.</summary>
public sealed class QuickDropTests
{
    private const int Free = 14; // a row of the bag in which nothing lies yet

    private static readonly uint[] s_goods = [Helmet, Shield, Axe, ReedRing];

    [Theory, InlineData(UiSet.PC), InlineData(UiSet.Mobil)]
    public void Each_comes_to_where_it_was_dropped(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        play.Give(s_goods);
        play.OpenBag();
        play.Client.Wait(0.5f);
        // The items go to bag slots 14 to 17, in the order of s_goods.
        DropEach(play, item => play.Cell(play.SlotOf(s_goods[item])), item => play.Cell(ItemSlot.Bag + Free + item));
        play.Settle();
        Assert.Equal(s_goods, InBag(play));

        // Also when the bag is closed right after the last one.
        play.Client.IsServerSilent = true;
        // Slots 14 to 17 go to 21 to 24. The two ranges do not overlap, so a move that was dropped
        // on closing leaves a gap in the second one.
        for (var item = 0; item < s_goods.Length; item++)
            play.Drag(ItemSlot.Bag + Free + item, ItemSlot.Bag + Free + 7 + item);
        play.Inventory.Close();
        // The client runs on for a while with the bag closed and the four moves unanswered.
        play.Client.Wait(1);
        play.Client.IsServerSilent = false;
        play.Settle();
        Assert.Equal(s_goods, InBag(play, Free + 7));
    }

    [Theory, InlineData(UiSet.PC), InlineData(UiSet.Mobil)]
    public void Each_is_stored_on_the_page_that_showed_and_fetched_from_it(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var (client, storage, vault) = (play.Client, play.Main.m_pUIWareHouseDlg, play.OnServer.Account.Warehouse);
        play.Give(s_goods);
        client.AskInnkeeper("Use storage.", storage);
        client.Wait(0.5f);
        // The page turns before the server has answered, yet the goods belong on shelves 10 to 13
        // of the first page, which showed when they were dropped.
        DropEach(play, item => storage.BagCell(play.PositionOf(s_goods[item])), item => storage.Shelf(10 + item), () => client.Click("btn_page_down"));
        play.Settle();
        Assert.Equal(s_goods, Enumerable.Range(10, s_goods.Length).Select(slot => vault.Items.GetValueOrDefault(slot)?.Number ?? 0));
        Assert.Equal(1, storage.m_iCurPage);

        client.Click("btn_page_up");
        client.Wait(0.5f);
        // Now the window is closed with the fetches still open; they must be finished before or
        // despite that.
        DropEach(play, item => storage.Shelf(10 + item), item => storage.BagCell(Free + item), () => client.Click("btn_close"));
        play.Settle();
        Assert.Equal(s_goods, InBag(play));
        Assert.False(storage.m_bVisible);
    }

    [Fact]
    public void What_was_to_be_destroyed_is_not_destroyed_by_a_key_that_was_on_its_way()
    {
        using var play = new BagPlay();
        var client = play.Client;
        play.Give(s_goods);
        play.OpenBag();
        client.Wait(0.5f);
        client.IsServerSilent = true;
        // This unanswered move keeps the client busy, so the question about the shield can come up
        // only later, when the player may be striking a key for something else.
        play.Drag(play.SlotOf(Helmet), ItemSlot.Bag + Free);
        client.Drag(play.Cell(play.SlotOf(Shield)), play.Inventory.m_pArea_Destroy!);
        client.IsServerSilent = false;
        client.Until(() => play.Inventory.m_bDestoyDlgAlive);
        // Struck the moment the question appears, Enter must not count as its answer. A second
        // later the button does.
        client.Strike(Key.Enter);
        Assert.True(play.Inventory.m_bDestoyDlgAlive);
        client.Wait(1);
        client.Picture("inventory/late-destroy");
        client.Click("btn_ok");
        play.Settle();
        Assert.Equal(0, play.Inventory.GetCountInInvByID(Shield));
    }

    /// <summary>
    /// An empty slot gives 0, so a lost item shows up as a difference at its place instead of
    /// shortening the list.
    /// </summary>
    private static IEnumerable<uint> InBag(BagPlay play, int first = Free) =>
        Enumerable.Range(first, s_goods.Length).Select(slot => play.Inventory.BagSlot(slot)?.GetItemID() ?? 0);

    /// <summary>
    /// The cells are looked up right before each drag, not beforehand, because the drags before it
    /// may have changed where things lie.
    /// </summary>
    private static void DropEach(BagPlay play, Func<int, CQ7UIBase> from, Func<int, CQ7UIBase> to, Action? next = null)
    {
        play.Client.IsServerSilent = true;
        for (var item = 0; item < s_goods.Length; item++)
            play.Client.Drag(from(item), to(item));
        next?.Invoke();
        play.Client.IsServerSilent = false;
    }
}
