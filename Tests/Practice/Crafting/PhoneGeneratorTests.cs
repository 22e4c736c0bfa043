/*
 * Works the tinker's window on the phone layout by taps: a gem is placed and broken, then the
 * ticks for whole stacks and for storing are set in the batch box. It is one session from start to
 * end, so every step builds on the windows and ticks that the step before it left.
 */
using static Velquor.Tests.Practice.CraftingPlay;

namespace Velquor.Tests.Practice;

public sealed class PhoneGeneratorTests
{
    [Fact]
    public void A_finger_places_a_gem_and_breaks_it_and_the_ticks_lead_to_whole_stacks()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        // Two gems, so that stopping during the first can be told from using up both.
        play.Give(Gem, Gem);
        play.Address(Tinker);
        COffline2622Chaotic.Open(play.World.NpcTalk.Partner(play.OnServer)!.Id);
        var window = COffline2622Chaotic.s_pInstance!;
        client.Wait(1);
        client.Tap($"a_slot_{play.PositionOf(Gem)}");
        client.Wait(1);
        Assert.Equal("Bog Gem x2 - Start", window.TextOf("piece_change_text"));
        client.Picture("crafting/generator-phone-placed");
        Assert.False(client.Shows("btn_kusan")); // it is placed already
        client.Tap("text_head"); // beside the gem's card, which it closes
        client.Click(window.Control("btn_start"));
        client.Wait(1);
        client.Picture("crafting/generator-phone");
        client.Click(window.Control("btn_stop"));
        // Stopping lets the gem at work finish and begins no other, so one of the two remains.
        client.Until(() => !window.MobilCarkDonuyor25);
        play.Settle();
        Assert.Equal(1, play.CountOf(Gem));
        client.Wait(1);
        client.Picture("crafting/generator-phone-reward");

        client.Tap("chk_elle");
        client.Until(() => CUIBoxBatch25.Get()!.m_bVisible);
        client.Wait(1);
        var (single, stored) = BoxBatchTests.Ticks(client);
        Assert.Equal(stored, single); // neither: the whole stack was asked for
        client.Picture("crafting/generator-phone-batch");

        // There they can be taken back, and also here.
        client.Tap("btn_depo");
        client.Click(CUIBoxBatch25.Get()!.Control("btn_close"));
        AssertTicks(whole: true, store: true);
        client.Picture("crafting/generator-phone-ticks");
        // A second tap takes the whole stack back and shows the box again; the tick for storing
        // must outlast it.
        client.Tap("chk_elle");
        client.Until(() => CUIBoxBatch25.Get()!.m_bVisible);
        client.Click(CUIBoxBatch25.Get()!.Control("btn_close"));
        AssertTicks(whole: false, store: true);

        // Compares the ticks as drawn and as CUIBoxBatch25 keeps them, since the two could drift
        // apart.
        void AssertTicks(bool whole, bool store)
        {
            client.Wait(1);
            Assert.Equal((whole, store), (IsTicked("elle"), IsTicked("depo")));
            Assert.Equal((whole, store), CUIBoxBatch25.Ticks);
        }

        // A box is ticked when its image bears the sprite that its own control uses for the
        // selected state.
        bool IsTicked(string name) => client.Shown("tick_" + name).Get<GuiImage>()!.Sprite == client.Shown("chk_" + name).Get<MobilRefAction>()!.seciliSprite;
    }
}
