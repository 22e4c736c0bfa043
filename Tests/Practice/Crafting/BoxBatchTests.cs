/*
 * Opens stacks of boxes through the batch panel and compares its progress text with the bags and
 * warehouse kept by the server. The tests cover the place and item conditions, a lost connection,
 * and a full bag with the warehouse as overflow. Each starts a run with the start button, waits
 * for a progress text and lets the play settle before counting. Since a casket gives exactly one
 * thing, totals show whether anything was lost or doubled.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.CraftingPlay;

namespace Velquor.Tests.Practice;

public sealed class BoxBatchTests
{
    /// <summary>
    /// Fetched anew at each use, so the tests reach the current panel even after the client has
    /// restarted.
    /// </summary>
    private static CUIBoxBatch25 Panel => CUIBoxBatch25.Get()!;

    private static string Progress => Panel.TextOf("txt_ilerleme");

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_stack_of_gems_is_opened_beside_the_generator(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var client = play.Client;
        play.World.Bags.Give(play.OnServer, Gem, 5);
        play.Give(Chest);
        play.OpenPanel(set, "boxes", "gem");
        play.Tap(Panel, Gem);
        Assert.Equal("Bog Gem × 5", Panel.TextOf("txt_adet"));
        // The hero is not yet at the generator, so the start is answered with a message and all
        // five gems remain.
        client.Click(Panel.Control("btn_baslat"));
        client.Answer("Gems and pieces open at the Chaotic Generator in Pellisar.");
        play.Tap(Panel, Chest);
        client.Click(Panel.Control("btn_baslat"));
        client.Answer("This item cannot be opened in batch.");

        play.Address(Tinker);
        // The chest was the last choice, so the gem has to be chosen again.
        play.Tap(Panel, Gem);
        if (set == UiSet.Mobil)
        {
            // An eager finger opens one at a time too.
            client.InOneFrame(() =>
            {
                client.Click(Panel.Control("btn_baslat"));
                client.Click(Panel.Control("btn_baslat"));
            });
            client.Until(() => Progress.StartsWith("1 opened. Done.", StringComparison.Ordinal));
            play.Settle();
            Assert.Equal((4, null), (play.CountOf(Gem), client.Message));
            // Until this is tapped, a start on Mobil opens one gem only: two clicks in one frame
            // took the stack from 5 to 4.
            client.Tap("chk_elle");
        }
        client.Click(Panel.Control("btn_adet"));
        // One Backspace empties the box, as the count has a single digit: 5 on PC, 4 on Mobil.
        client.Strike(Key.Backspace);
        client.Type("3");
        client.Picture($"boxes/batch-{set}");
        client.Click("Btn_Ok");
        client.Click(Panel.Control("btn_baslat"));
        if (set == UiSet.Mobil)
        {
            client.Until(() => Progress.StartsWith("Opened ", StringComparison.Ordinal));
            // Without answers the run cannot finish, which leaves time to tap both options and see
            // that their ticks do not change. The server must speak again before the wait for "3
            // opened" below.
            client.IsServerSilent = true; // the run lasts
            var ticks = Ticks(client);
            client.Tap("chk_elle");
            client.Tap("btn_depo");
            client.Step(2);
            Assert.Equal(ticks, Ticks(client));
            client.IsServerSilent = false;
        }
        client.Until(() => Progress.StartsWith("3 opened. Done.", StringComparison.Ordinal));
        play.Settle();
        client.Wait(1);
        Panel.AssertIconsInCells();
        Assert.DoesNotContain(client.Notices, static line => line.Contains("3 opened.", StringComparison.Ordinal)); // the window says it itself
        client.Picture($"boxes/batch-done-{set}");
    }

    /// <summary>
    /// Gives the sprites now shown by the two options; equal pairs before and after a tap mean that
    /// neither was switched.
    /// </summary>
    internal static (Sprite?, Sprite?) Ticks(WholeClient client) => (client.Shown("img_elle").Get<GuiImage>()!.Sprite, client.Shown("img_depo").Get<GuiImage>()!.Sprite);

    [Fact]
    public void A_lost_connection_ends_a_batch_which_keeps_what_it_has_opened()
    {
        const int caskets = 40;
        using var play = new BagPlay();
        var client = play.Client;
        play.World.Bags.Give(play.OnServer, Casket, caskets);
        play.Settle();
        var before = Held();
        play.OpenPanel(UiSet.PC, "boxes", "gem");
        play.Tap(Panel, Casket);
        client.Click(Panel.Control("btn_baslat"));
        // At least three of the 40 are open before the kick, so it falls into a running batch and
        // at most 37 can be left.
        client.Until(() => play.CountOf(Casket) <= caskets - 3);
        play.World.Players.Kick(play.OnServer.Account);
        client.Wait(1);
        client.Restart();
        client.EnterWorld();

        var left = Bags.CountOf(play.OnServer.Character, Casket);
        // At least one casket must remain, both to prove that the batch was cut short and to have
        // something for the second run.
        Assert.InRange(left, 1, caskets - 3);
        Assert.Equal(before, Held()); // each gives one thing
        CUIBoxBatch25.Open25();
        // Chooses the first slot that holds caskets, by its number in the server's bag.
        Panel.Push($"canta_{Enumerable.Range(0, Bags.Slots).First(slot => Bags.At(play.OnServer.Character, slot)?.Number == Casket)}");
        client.Click(Panel.Control("btn_baslat"));
        // A new batch getting under way shows that the broken one has left nothing behind that
        // blocks it.
        client.Until(() => Progress.StartsWith("Opened ", StringComparison.Ordinal));

        // Sums the counts and not the slots, so a casket exchanged for one thing leaves the total
        // unchanged.
        int Held() => Enumerable.Range(0, Bags.Slots).Sum(slot => Bags.At(play.OnServer.Character, slot)?.Count ?? 0);
    }

    [Fact]
    public void A_batch_stops_at_a_full_bag_and_goes_on_into_the_warehouse()
    {
        using var play = new BagPlay();
        var client = play.Client;
        play.World.Bags.Give(play.OnServer, Casket, 60);
        // Earrings fill the bag down to one free slot, so the batch soon runs out of room with
        // caskets left over.
        while (Bags.FreeSlots(play.OnServer.Character) > 1)
            play.World.Bags.Give(play.OnServer, BagPlay.Earring + 1);
        play.Settle();
        play.OpenPanel(UiSet.PC, "boxes", "gem");
        play.Tap(Panel, Casket);
        client.Click(Panel.Control("btn_baslat"));
        client.Until(() => Progress.EndsWith("Bag (and warehouse) full.", StringComparison.Ordinal));
        play.Settle();
        var left = play.CountOf(Casket);
        Assert.InRange(left, 1, 59);
        Assert.Equal(0, Bags.FreeSlots(play.OnServer.Character));

        play.World.Bags.Give(play.OnServer, Casket, 50); // enough to stop in the middle
        play.Settle();
        // Read again after the gift, because the last comparison counts the opened caskets from
        // here.
        left = play.CountOf(Casket);
        client.Click(Panel.Control("btn_depo"));
        client.Click(Panel.Control("btn_baslat"));
        client.Until(() => Progress.StartsWith("Opened", StringComparison.Ordinal)); // else the button is still off
        client.Click(Panel.Control("btn_durdur"));
        client.Until(() => Progress.Contains("Stopped", StringComparison.Ordinal));
        play.Settle();
        // The bag had no free slot, so each casket opened since then must have put its one thing
        // into the warehouse, which held nothing before.
        Assert.Equal(left - play.CountOf(Casket), play.OnServer.Account.Warehouse.Items.Values.Sum(item => item.Count));
        client.Picture("boxes/batch-warehouse");
    }
}
