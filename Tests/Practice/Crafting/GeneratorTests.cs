/*
 * Tests the generator, which turns gems into rewards behind a turning wheel. One test meets the
 * tinker and breaks two gems to the last. The other lets the client hear answers made by hand and
 * looks at when its requests go out. What the window says is read from its notice, and the bag
 * tells whether a gem was really spent.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.CraftingPlay;

namespace Velquor.Tests.Practice;

public sealed class GeneratorTests : IDisposable
{
    private const string Notice = "piece_change_text";

    private readonly BagPlay _play = new();

    private WholeClient Client => _play.Client;

    private static COffline2622Chaotic Window => COffline2622Chaotic.s_pInstance!;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void Gems_are_broken_one_by_one_until_none_is_left()
    {
        _play.Give(Gem, Gem, BagPlay.Claw);
        COffline2622Chaotic.Open(0);
        // Opened and closed once, so that the talk with the tinker has to show a window that
        // exists already.
        Window.Close();
        Client.TalkTo(Tinker);
        Client.Pick("Start your generator.");
        Client.Until(() => Window.m_bVisible);
        Client.Click(Slot(BagPlay.Claw), WholeClient.RightButton);
        Assert.Equal("Only gems and fragments can be placed.", Window.TextOf(Notice));
        Client.Drag(Slot(Gem), Window.Control("a_piece"));
        Assert.Equal("Bog Gem x2 - Start", Window.TextOf(Notice));

        Client.Click("btn_start");
        var seen = new HashSet<uint>();
        // Add is true for a face not seen before, so the wait ends when a second, different one
        // appears, which proves that the wheel turns.
        Client.Until(() => seen.Add(Window.MobilCarkGorunen25(0)) && seen.Count > 1);
        Client.Picture("crafting/generator-spins");
        Client.Click("btn_stop");
        Client.Until(() => !Window.MobilCarkDonuyor25);
        _play.Settle();
        Assert.Equal(1, _play.CountOf(Gem));
        Client.Picture("crafting/generator-reward");

        // The second gem is not placed again: the piece stays in the window after a reward as long
        // as one is left.
        Window.Push("btn_start");
        Window.Push("btn_stop");
        Client.Until(() => !Window.MobilCarkDonuyor25);
        _play.Settle();
        Assert.Equal(0, _play.CountOf(Gem));
        // Using up the last gem must not replace the notice of the reward; the request for a new
        // piece comes with the next start.
        Assert.DoesNotContain("Place one", Window.TextOf(Notice), StringComparison.Ordinal);
        Client.Click("btn_start");
        Assert.Equal("Place one of the 7 pieces.", Window.TextOf(Notice));
    }

    [Fact]
    public void Requests_keep_their_distance_and_a_refusal_leaves_the_piece_placed()
    {
        _play.Give(Gem);
        Client.Hear(Forge.Answer(4).I16(-1));
        Client.Step(2);
        Client.Click(Slot(Gem), WholeClient.RightButton);
        // The -1 heard above comes back as four bytes FF in the place of the tinker's number,
        // followed by the gem's number and its slot.
        var request = $"5B05FFFFFFFF{Convert.ToHexString(BitConverter.GetBytes(Gem))}{_play.PositionOf(Gem):X2}";
        Assert.Contains(request, Client.SentBy(() => Spin(0.1f)), StringComparison.Ordinal);
        Client.Hear(Forge.Answer(5).U8(4));
        Assert.Equal("This item is not a generator piece.", Window.TextOf(Notice));

        // The second start comes soon after the first, so its request is held back for at least
        // 1.3 seconds, while the wheel already turns.
        Assert.False(Client.Sends(Packets.WIZ_ITEM_UPGRADE, () => Spin(1.3f)));
        Assert.True(Window.MobilCarkDonuyor25);
        Client.Until(() => Window.TextOf(Notice) == "The generator refused (full bag or weight?)."); // no tinker has that number
        Assert.Equal(1, _play.CountOf(Gem));
    }

    private CQ7UIBase Slot(uint item) => Window.Control($"a_slot_{_play.PositionOf(item)}");

    private void Spin(float secondsAfter)
    {
        // Both in one go, so the wheel is told to stop before any answer can have come.
        Window.Push("btn_start");
        Window.Push("btn_stop");
        Client.Wait(secondsAfter);
    }
}
