/*
 * Lets the jeweller make an item from what is laid before him, in either user interface. Things
 * tapped in the bag go into the panel, which asks the server which recipe they match and shows the
 * rate. Creating works only after the jeweller has been addressed. An answer that comes too late
 * is then played in by hand.
 */
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

public sealed class ItemCreatorTests
{
    public const short Jeweller = 13001;

    private static CUIItemCreator25 Panel => CUIItemCreator25.Get()!;

    private static string Info => Panel.TextOf("txt_bilgi");

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void The_jeweller_makes_what_the_things_before_him_match(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var client = play.Client;
        play.Give(Claw, Sword);
        var (broths, money) = (play.CountOf(Broth), Me.m_InfoExt.iGold);
        play.OpenPanel(set, "creator", "creator");
        play.Tap(Panel, Sword);
        client.Until(() => Info == "No recipe matches the slots.");
        // Takes the sword out again, since with it in the panel no recipe would match.
        client.Click(Panel.Control("yuva_0"));
        play.Tap(Panel, Broth);
        play.Tap(Panel, Claw);
        client.Until(() => Panel.TextOf("txt_oran") == "Rate: %100");
        Assert.Equal("Eel Broth", Info);
        client.Picture($"crafting/creator-{set}");

        // Money that comes meanwhile changes nothing of it; fewer things may.
        play.World.Bags.GiveMoney(play.OnServer, 10);
        // Waits until the client has the new money, so that the check below really sees the panel
        // after the change.
        client.Until(() => Me.m_InfoExt.iGold == money + 10);
        client.Step(2);
        Assert.Equal(("Rate: %100", "Eel Broth"), (Panel.TextOf("txt_oran"), Info));
        // Keeps the base right for the last check, where just the price of 50 may be missing.
        money += 10;
        // Tried before the jeweller was addressed; the refusal must leave materials and money
        // alone, which the totals at the end confirm.
        play.Agree(Panel, "btn_birlestir");
        client.Answer("Talk to the Jeweller and stay next to him.");

        play.Address(Jeweller);
        play.Agree(Panel, "btn_birlestir");
        client.Until(() => Info == "Created: Eel Broth × 1");
        play.Settle();
        Assert.Equal((broths - 2, 0, 1, money - 50),
            (play.CountOf(Broth), play.CountOf(Claw), play.CountOf(CraftingPlay.EelBroth), Me.m_InfoExt.iGold));
        client.Wait(1);
        PanelAnswers.To(CUIItemCreator25.Recv, Extension.OfMobile(CMobil25.SYS_CREATOR, 2).U8(MobileResult.NotFound)); // late, for what was used up
        Assert.Equal("Created: Eel Broth × 1", Info);
        Panel.AssertIconsInCells();
        client.Picture($"crafting/creator-done-{set}");
    }
}
