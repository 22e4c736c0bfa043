/*
 * Drives the fast upgrade panel through a real client and practice server, once for each interface
 * set. First the panel refuses unsuitable items by a text in its own info line, then the server
 * refuses a run away from the smith, and last a run of two items goes through with one forced
 * failure. Money and items change only in that last run, so the exact sums at the end depend on
 * the steps before it.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

public sealed class FastUpgradeTests
{
    /// <summary>
    /// The grade is added to the base number of an item, so Axe + 10 is the axe at +10.
    /// </summary>
    private const uint TenthGrade = Axe + 10, Boathook = 210003901;

    private static CUIFastUpgrade25 Panel => CUIFastUpgrade25.Get()!;

    /// <summary>
    /// Single throws when there is no prompt or more than one, so this also checks that one prompt
    /// serves the window.
    /// </summary>
    private static COffline2622Prompt Question => CGameProcedure.s_pUIMgr!.m_Children.OfType<COffline2622Prompt>().Single();

    private static string Info => Panel.TextOf("txt_bilgi");

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Several_things_climb_in_one_run_and_a_failure_takes_all_grades(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var client = play.Client;
        play.World.Bags.GiveMoney(play.OnServer, 20_000);
        play.Give(GreatSword, Helmet + 2, TenthGrade, Broth, Sword + 11, Boathook, ReedRing);
        play.Change(Helmet + 2, helmet => helmet with { Flag = ItemFlag.Unbound }); // which it stays
        play.OpenPanel(set, "FastUpgrade", "upg_fast");
        play.Tap(Panel, Broth);
        Assert.Equal("Stackable items cannot be upgraded.", Info);
        play.Tap(Panel, TenthGrade);
        Assert.Equal("Already +5 or higher.", Info);
        play.Tap(Panel, Sword + 11);
        Assert.Equal("Magic and rare items cannot be upgraded. The + in this name is no upgrade grade.", Info);
        client.Picture($"anvil/fast-refused-{set}");
        play.Tap(Panel, Boathook);
        Assert.Equal("This item cannot be improved.", Info);
        play.Tap(Panel, ReedRing);
        Assert.StartsWith("Accessories are upgraded on their own anvil", Info, StringComparison.Ordinal);
        play.Tap(Panel, GreatSword);
        play.Tap(Panel, Helmet + 2);
        client.Click(Panel.Control("btn_onizle"));
        Assert.StartsWith("Sluice Blade: 6,200 Crell, %9\nKiln Helmet (+2): 5,000 Crell", Info, StringComparison.Ordinal);
        Assert.EndsWith("\n2 items → +5, at least 11,200 Crell (each try costs, failures too).", Info, StringComparison.Ordinal);
        client.Picture($"anvil/fast-{set}");
        // The question belongs to the panel: closing the panel must take it away too, or a later
        // yes would answer for a closed window.
        client.Click(Panel.Control("btn_yukselt"));
        Assert.True(Question.m_bVisible);
        Panel.Close();
        Assert.False(Question.m_bVisible);
        play.OpenPanel(set, "FastUpgrade", "upg_fast");
        play.Tap(Panel, GreatSword);
        play.Tap(Panel, Helmet + 2);
        play.Agree(Panel, "btn_yukselt");
        client.Answer("Talk to the Blacksmith (Tumbel) and stay next to him.");

        play.Address(AnvilSteps.Forgemaster);
        // On PC the panel is opened anew through the smith's menu, so both items are tapped again.
        // On Mobil it stayed open after the refusal and still has them.
        if (set == UiSet.PC)
        {
            Panel.Close();
            client.TalkTo(AnvilSteps.Forgemaster);
            client.Pick("Raise several things at once.");
            client.Until(() => Panel.m_bVisible);
            play.Tap(Panel, GreatSword);
            play.Tap(Panel, Helmet + 2);
        }
        var (money, tries) = (Me.m_InfoExt.iGold, 0);
        // Counts the tries over the whole run. The sword wins tries 1 to 5 and reaches +5, the
        // helmet wins the 6th and loses the 7th.
        play.World.Forge.Wins = _ => ++tries != 7;
        play.Agree(Panel, "btn_yukselt");
        client.Until(() => Info.StartsWith("Spent", StringComparison.Ordinal));
        play.Settle();
        // The helmet costs 2,500 and not the quoted 5,000, because its run ends with the failure
        // and the last grade is never tried.
        Assert.Equal((1, 1, money - 6200 - 2500), (play.CountOf(GreatSword + 5), play.CountOf(Helmet), Me.m_InfoExt.iGold));
        client.Wait(1);
        Assert.Contains("Kiln Helmet (+2): +2 → +0 (failed, back to +0)", Info, StringComparison.Ordinal);
        client.Picture($"anvil/fast-done-{set}");

        // What the first try costs is more than there is.
        play.World.Bags.SpendMoney(play.OnServer, play.OnServer.Character.Money - 499);
        play.Settle();
        play.Tap(Panel, Helmet);
        play.Agree(Panel, "btn_yukselt");
        client.Answer("Not enough Crell.");
        // A refused run takes no money.
        Assert.Equal(499, Me.m_InfoExt.iGold);
    }
}
