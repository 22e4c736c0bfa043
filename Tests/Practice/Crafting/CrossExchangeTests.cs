/*
 * Converts a costume into another of its kind in the panel of either user interface, with the luck
 * of the forge set by hand. The one test goes through having no costume, too little Cash, a
 * failure and a success. The order matters, since the Cash left at the end is the sum of what the
 * steps have spent.
 */
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

public sealed class CrossExchangeTests
{
    public const uint Hood = 810002000, HarvestHelmet = 810003000;

    private static CUICrossExchange25 Panel => CUICrossExchange25.Get()!;

    private static string Info => Panel.TextOf("txt_bilgi");

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_costume_becomes_another_of_its_kind(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var (client, store) = (play.Client, play.World.Store.Of(play.OnServer));
        // Spends whatever Cash the player starts with, so that the first try is refused with
        // exactly 0.
        store.Pay(tl: false, store.Tc);
        Open();
        client.Until(() => Info.StartsWith("No power-up store costume", StringComparison.Ordinal));
        play.Give(Sword, Hat);
        client.Until(() => Info == "Tap an item to convert.");
        client.Click(Panel.Control("yuva_0"));
        client.Click(Panel.Control("btn_donustur"));
        client.Answer("Not enough Cash (120 needed, you have 0).");

        // Pays for two tries at 120 each. The failed one costs as much as the successful one, so
        // 300 - 240 = 60 must be left at the end.
        store.Add(tl: false, 300);
        Open();
        client.Until(() => Info == "Tap an item to convert.");
        client.Click(Panel.Control("yuva_0"));
        client.Click(Panel.Control("yuva_1"));
        Assert.Equal(("Fair-day Hat", "Harvest Helmet"), (Panel.TextOf("txt_eski"), Panel.TextOf("txt_yeni")));
        client.Wait(1);
        client.Picture($"crafting/cross-{set}");
        if (set == UiSet.Mobil)
        {
            // The target's card stays until the finger touches something else.
            var card = Panel.m_Children.OfType<CUIImageTooltipDlg>().Single();
            client.Tap("yuva_1");
            client.Wait(1);
            Assert.True(card.m_bVisible);
            client.Tap("txt_b_cash");
            client.Step(2);
            Assert.False(card.m_bVisible);
        }
        // The result would otherwise be left to chance; first it is forced to fail, later to
        // succeed.
        play.World.Forge.Wins = _ => false;
        play.Agree(Panel, "btn_donustur");
        client.Answer("The conversion failed. Fair-day Hat was kept, 120 Cash was spent.");
        play.World.Forge.Wins = _ => true;
        // Just the hat is chosen this time, not a target, so either costume may come out. That is
        // why the hoods and helmets are added up below and must make one.
        client.Click(Panel.Control("yuva_0"));
        play.Agree(Panel, "btn_donustur");
        client.Until(() => Info.Contains(" converted to ", StringComparison.Ordinal));
        play.Settle();
        client.Wait(1.5f);
        Assert.Contains(" converted to ", Info, StringComparison.Ordinal);
        Assert.Equal((0, 1, 60u), (play.CountOf(Hat), play.CountOf(Hood) + play.CountOf(HarvestHelmet), store.Tc));

        void Open()
        {
            // Closed first, so that the panel starts afresh with the Cash and the things the
            // player has now.
            Panel.Close();
            play.OpenPanel(set, "cross", "cross");
        }
    }
}
