/*
 * Raises talismans on their own panel, first one in the bag with a resin that betters the chance,
 * then a worn one that fails. The outcome is forced through World.Forge.Wins, so the chances are
 * only read as text and never decide a test. Each test first brings the player to the smith, since
 * the server refuses the upgrade elsewhere, and then compares the panel's line with what bag or
 * character really have.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

public sealed class TalismanTests
{
    public const uint Talisman = 811070000, Resin = 811059000;

    /// <summary>
    /// Either resin would do for the try; having both in the bag shows which one is spent.
    /// </summary>
    private const uint ClearResin = 811058000;

    private static CUITalisman25 Panel => CUITalisman25.Get()!;

    private static string Info => Panel.TextOf("txt_bilgi");

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_talisman_rises_in_the_bag(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var client = play.Client;
        play.World.Bags.GiveMoney(play.OnServer, 50_000);
        play.Give(Talisman + 4, Talisman + 8, ClearResin, Resin, Sword);
        play.OpenPanel(set, "relic", "upg_relic");
        // Nothing is worn yet, so the button for the equipped talisman has to say so and choose
        // nothing.
        client.Click(Panel.Control("btn_kusanili"));
        Assert.Equal("No talisman is equipped.", Info);
        play.Tap(Panel, Talisman + 8);
        Assert.Equal("Already at the top grade (+8).", Info);
        play.Tap(Panel, Talisman + 4);
        client.Until(() => Info.Contains("chance %60", StringComparison.Ordinal));
        // Cancel empties the choice, so the talisman has to be tapped again before a resin can be
        // added.
        client.Click(Panel.Control("btn_iptal"));
        Assert.Equal("Tap the relic to upgrade.", Info);
        play.Tap(Panel, Talisman + 4);
        client.DoubleClick(Panel.Control($"canta_{play.PositionOf(Resin)}")); // the second click does not take it out
        Assert.Contains("chance %90", Info, StringComparison.Ordinal);
        client.Picture($"anvil/talisman-{set}");
        play.Agree(Panel, "btn_yukselt");
        client.Answer("Talk to the Blacksmith (Tumbel) and stay next to him.");

        play.Address(AnvilSteps.Forgemaster);
        // Set before the button is pressed, because the server asks it during the try.
        play.World.Forge.Wins = _ => true;
        play.Agree(Panel, "btn_yukselt");
        client.Until(() => Info.StartsWith("Success: +4 → +5", StringComparison.Ordinal));
        play.Settle();
        Assert.Equal((1, 0, 1), (play.CountOf(Talisman + 5), play.CountOf(ClearResin), play.CountOf(Resin))); // the first in the bag, which showed
        play.Agree(Panel, "btn_yukselt"); // the same one goes on at once
        client.Until(() => Info.StartsWith("Success: +5 → +6", StringComparison.Ordinal));
        play.Settle();
        client.Picture($"anvil/talisman-done-{set}");

        // The panel lets a sword be chosen and sent; it is the server's answer that turns it down.
        play.Tap(Panel, Sword);
        play.Agree(Panel, "btn_yukselt");
        client.Answer("This is not a talisman or it has no higher grade.");
    }

    [Fact]
    public void A_worn_one_falls_back_to_the_safe_grade_and_its_wearers_health_and_mana_follow()
    {
        using var play = new BagPlay();
        var client = play.Client;
        play.World.Bags.GiveMoney(play.OnServer, 50_000);
        play.Give(Talisman + 6);
        play.Change(Talisman + 6, talisman => talisman with { Flag = ItemFlag.Unbound }); // which it stays
        play.Address(AnvilSteps.Forgemaster);
        // Read before the talisman is put on, as the base for both percentages below.
        var (health, mana) = (Me.m_InfoBase.iHPMax, Me.m_InfoExt.iMSPMax);
        play.OpenBag();
        play.RightClick(play.SlotOf(Talisman + 6));
        play.Settle();
        // Whole-number division drops the fraction: a base of 250 gives 265 at +6 and 262 at +5.
        // The expected values must be worked out from the base and not from each other.
        Assert.Equal((health * 106 / 100, mana * 106 / 100), (Me.m_InfoBase.iHPMax, Me.m_InfoExt.iMSPMax));
        play.OpenPanel(UiSet.PC, "relic", "upg_relic");
        client.Until(() => Panel.TextOf("txt_bonus") == "Equipped +6: HP +%6, MP +%6");
        client.Click(Panel.Control("btn_kusanili"));
        play.World.Forge.Wins = _ => false;
        play.Agree(Panel, "btn_yukselt");
        client.Until(() => Info.StartsWith("Failed: +6 → +5", StringComparison.Ordinal));
        play.Settle();
        // The new maxima are waited for, as they may reach the client later than the panel's line.
        client.Until(() => Me.m_InfoBase.iHPMax == health * 105 / 100 && Me.m_InfoExt.iMSPMax == mana * 105 / 100);
        client.Until(() => Panel.TextOf("txt_bonus").StartsWith("Equipped +5", StringComparison.Ordinal));
    }
}
