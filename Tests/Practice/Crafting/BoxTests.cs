/*
 * Drives boxes from the bag to their prizes through a client and server that run together. Most
 * tests give a box on the server, right-click it in the client's bag, wait for its contents to be
 * listed, confirm, and then compare the bag with what it was before. A chest is answered in the
 * quest view, the other boxes in the exchange window. The last test feeds the client packets by
 * hand and reads the bytes it sends. The windows are static instances, while each test has its own
 * play, which is disposed after it.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.CraftingPlay;
using Exchange = Velquor.Core.COffline2622RightExchange;

namespace Velquor.Tests.Practice;

public sealed class BoxTests : IDisposable
{
    private readonly BagPlay _play = new();

    private WholeClient Client => _play.Client;

    private static Exchange Window => Exchange.s_pInstance!;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_parcel_gives_all_and_a_casket_one_thing()
    {
        // Counted first because the bag may hold broths already; the parcel is then judged by the
        // five it adds, not by a fixed total.
        var broths = _play.CountOf(BagPlay.Broth);
        _play.Give(Parcel, Casket);
        RightClick(Parcel);
        // The third item shows only once the contents have come from the server, so the title and
        // the button are not used before that.
        Client.Until(() => Window.Control("item_3").m_bVisible);
        Assert.Equal("Traveller's Parcel — all of these", Window.TextOf("txt_title"));
        Client.Picture("boxes/parcel");
        Client.Click("btn_exchange");
        _play.UntilLine("The box was opened.");
        _play.Settle();
        Assert.Equal((false, 0, broths + 5), (Window.m_bVisible, _play.CountOf(Parcel), _play.CountOf(BagPlay.Broth)));

        RightClick(Casket);
        Client.Until(() => Window.Control("item_6").m_bVisible);
        Assert.Equal(("%40", "%1"), (Window.TextOf("percent_1"), Window.TextOf("percent_6")));
        Client.Point(Window.Control("item_2"));
        Client.Step(2);
        Client.Picture("boxes/casket");
        Client.Click("btn_exchange");
        // The colon matters: a drawn prize is named after it, while a parcel's line ends in a full
        // stop. Which prize it was is left open, since the draw is random, so only the loss of the
        // casket is checked.
        _play.UntilLine("The box was opened: ");
        _play.Settle();
        Assert.Equal(0, _play.CountOf(Casket));
    }

    [Fact]
    public void What_the_chest_list_blocks_is_thrown_away_and_some_prizes_are_bound_to_their_winner()
    {
        const uint Earring = 331001001;
        // Blocked things are thrown away on arrival. Broth is in the list, so its count must not
        // change, and two other things of the parcel must remain, which gives held + 2 once the
        // parcel itself is gone.
        _play.OnServer.Character.BlockedItems = [BagPlay.Broth, 389199000, 389161000, 379200000, 810952000, 810001000];
        var (broths, held) = (_play.CountOf(BagPlay.Broth), _play.OnServer.Character.Items.Count);
        _play.Give(Parcel);
        RightClick(Parcel);
        Client.Until(() => Window.Control("item_3").m_bVisible);
        Client.Click("btn_exchange");
        _play.UntilLine("The box was opened.");
        _play.Settle();
        Assert.Equal((broths, held + 2), (_play.CountOf(BagPlay.Broth), _play.OnServer.Character.Items.Count));

        // Enough caskets to draw until the earring comes. They form one stack, and some must be
        // left at the end, because the count held + 4 includes that stack.
        Assert.True(_play.World.Bags.Give(_play.OnServer, Casket, 300));
        _play.Settle();
        while (_play.CountOf(Earring) == 0)
        {
            // Asks for a draw directly, without the window. The slot is looked up anew each time,
            // and the other prizes are thrown away by the block list, so they do not fill the bag
            // during the loop.
            Exchange.HostGenerator!(Casket, (byte)_play.SlotOf(Casket), 1);
            _play.Settle();
            Client.Wait(0.3f);
        }
        _play.Settle();
        Assert.Equal(held + 4, _play.OnServer.Character.Items.Count); // the caskets left, and the earring
        Assert.Equal((byte)ItemFlag.Bound, _play.At(_play.SlotOf(Earring))!.byFlag25);
        _play.OpenBag();
        Client.Point(_play.Cell(_play.SlotOf(Earring)));
        Client.Wait(1);
        Client.Picture("boxes/bound");
    }

    [Fact]
    public void A_random_box_that_was_moved_in_the_bag_still_opens()
    {
        _play.Give(Casket);
        RightClick(Casket);
        Client.Until(() => Window.Control("item_6").m_bVisible);
        var slot = _play.SlotOf(Casket);
        // The window was opened for the casket in its old slot, so moving it now makes that slot
        // out of date before the exchange is asked for.
        _play.Drag(slot, slot + 1);
        _play.Settle();
        // Makes sure that the move took place; without it the test would pass even if nothing had
        // been dragged.
        Assert.Equal(slot + 1, _play.SlotOf(Casket));
        Client.Click("btn_exchange");
        _play.UntilLine("The box was opened: ");
    }

    [Fact]
    public void A_chest_gives_the_weapon_that_is_chosen_on_its_second_page()
    {
        _play.Give(Chest);
        RightClick(Chest);
        Client.Until(() => COffline2622QuestView.MobilVeri25 != null);
        // The sixth line turns the page, and its (3) is the number of things that follow: the
        // second page has four lines, one without an item and three with one.
        Assert.Equal(("Next page", "(3)"), (Options[5].First, Options[5].Second));
        Client.Picture("boxes/chest");
        Choose(5);
        Client.Until(() => COffline2622QuestView.MobilVeri25?.Options.Count == 4);
        Assert.Equal([0u, 510001000, 700001000, BagPlay.Staff], Options.Select(option => option.ItemId));
        Choose(3);
        _play.UntilLine("The box was opened: ");
        _play.Settle();
        Assert.Equal((0, 1), (_play.CountOf(Chest), _play.CountOf(BagPlay.Staff)));
    }

    [Fact]
    public void A_marked_cell_is_paged_and_asked_for_once_and_a_refusal_keeps_the_window()
    {
        // A list of two cells made by hand: the first is empty, the second marks iron as a box of
        // type 5. So cell 0 does not open, and cell 1 asks for the contents with that type and
        // item number.
        Client.Hear(Extension.Of(Extension.RightExchange).U8(0).U8(0).U8(0).U32(0).U8(5).U8(0).U32(Iron));
        Assert.False(Exchange.TryOpen(0));
        var item = Convert.ToHexString(BitConverter.GetBytes(Iron));
        Assert.Equal($"E9E60305{item}", Client.SentBy(() => Assert.True(Exchange.TryOpen(1))));
        var contents = Extension.Of(Extension.RightExchange).U8(3).U8(5).U32(Iron).U8(26);
        // Twenty-six entries, of which the last has 50 and the others 0. The expected %66.7 is 50
        // of 75, which fits a 0 being counted as 1: 25 + 50 = 75.
        Client.Hear(Enumerable.Range(0, 26).Aggregate(contents, (list, i) => list.U32(Carp).I32(i == 25 ? 50 : 0).U32(0)));
        Window.Push("btn_next");
        // One push too many, which must stay on the last page. That page holds just the 26th
        // entry, so its second cell is hidden.
        Window.Push("btn_next");
        Assert.Equal(("2/2", "%66.7", false), (Window.TextOf("page"), Window.TextOf("percent_1"), Window.Control("item_2").m_bVisible));

        var request = $"E9E605{item}0F000001";
        // The second push sends nothing because the first request has not been answered. The
        // refusal below ends that wait and leaves the window open for another try.
        Assert.Equal([request, ""], [Client.SentBy(() => Window.Push("btn_exchange")), Client.SentBy(() => Window.Push("btn_exchange"))]);
        Client.Hear(Boxes.Refusal);
        Window.Push("btn_exchange");
        Client.Until(() => Client.InfoLines.Count(line => line.StartsWith("The box could not be opened", StringComparison.Ordinal)) == 2);
        Assert.True(Window.m_bVisible);
    }

    /// <summary>
    /// Read from the view at each use, so after a choice it gives the page that is shown then.
    /// </summary>
    private static List<COffline2622QuestView.Line> Options => COffline2622QuestView.MobilVeri25!.Options;

    private void RightClick(uint box)
    {
        Client.Until(() => Exchange.TypeOf.ContainsKey(box)); // an item may be here before the list that makes it a box
        _play.OpenBag();
        _play.RightClick(_play.SlotOf(box));
    }

    private void Choose(int option)
    {
        var viewer = COffline2622QuestView.s_pInstance!;
        // The rows hold two options each, so the row is half the option's number: option 5 is in
        // row 2, option 3 in row 1. The button itself keeps the number of the option.
        Client.Click(viewer.Control($"addrequital_{option / 2}").Control($"btn_return_{option}"));
        Client.Click(viewer.Control("btn_accept"));
    }
}
