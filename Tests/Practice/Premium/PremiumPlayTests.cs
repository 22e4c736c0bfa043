/*
 * Checks on a lively client what each premium changes in experience and money, and that a scroll
 * lengthens the one for experience. The first test measures the same kill under three premiums in
 * turn, switching by clicks on the info column; the second exchanges a scroll from the bag and
 * reads the hours left.
 */
using Velquor.Practice.Server;
using Column = Velquor.Core.COffline2622InfoColumn;

namespace Velquor.Tests.Practice;

/// <summary>What the premium in use brings, and where one gets more time for it.</summary>
public sealed class PremiumPlayTests
{
    private const uint ExperienceScroll = 399311000;

    [Fact]
    public void The_premium_in_use_brings_more_of_what_it_is_for_and_a_click_changes_it()
    {
        using var play = new BagPlay(new ClientSetup { IsLively = true });
        var (client, hero, rows) = (play.Client, play.OnServer, Column.s_pSwitchRows);
        client.Until(() => Column.s_pPremium!.m_bVisible);
        Assert.Equal(("EXP 3 days", 45ul), (Column.s_pPremium!.Text!.m_szString, Killed().Experience));

        client.Click(Column.s_pPremium);
        client.Click(rows[1]!);
        // The client must show the new premium in use before the next kill, or that kill could
        // still be counted under the old one.
        client.Until(() => play.Main.m_byPremiumInUse25 == Premiums.ForDrops);
        client.Picture("premium/drops");
        var (experience, much) = Killed();
        client.Click(rows[2]!);
        client.Until(() => play.Main.m_byPremiumInUse25 == Premiums.ForWar);
        // Money under the war premium is the measure for the drops premium: 1200 against 1000
        // would give 1.2, which is within the range.
        var usual = Killed().Money;
        Assert.Equal(35ul, experience);
        Assert.InRange(much / (double)usual, 1.15, 1.4);

        // 300 crabs, of which the first alone counts for the level
        (ulong Experience, uint Money) Killed()
        {
            // Experience is read from the client and money from the server's character, so the two
            // are awaited differently: by a change of the number, and by Settle.
            var (before, purse) = (BagPlay.Me.m_InfoExt.iExp, hero.Character.Money);
            var crab = play.World.Monsters.Spawn(hero.Zone, new CreaturePlace(101, hero.Place.X + 2, hero.Place.Z));
            // Damage equal to its whole health kills the crab with one blow.
            play.World.Fights.Damage(hero, crab, crab.Health);
            client.Until(() => BagPlay.Me.m_InfoExt.iExp != before);
            var gained = BagPlay.Me.m_InfoExt.iExp - before;
            for (var i = 0; i < 300; i++)
                play.World.Loot.Drop(crab, hero);
            // The drops reach the purse only when fetched, so this comes before the difference is
            // taken.
            play.World.Loot.Fetch(hero);
            play.Settle();
            return ((ulong)gained, hero.Character.Money - purse);
        }
    }

    [Fact]
    public void A_scroll_of_the_store_adds_thirty_days()
    {
        using var play = new BagPlay(new ClientSetup { IsLively = true });
        play.Give(ExperienceScroll);
        play.OpenBag();
        play.RightClick(play.SlotOf(ExperienceScroll));
        play.Client.Until(() => COffline2622RightExchange.s_pInstance?.Control("item_1").m_bVisible == true);
        play.Client.Picture("premium/scroll");
        play.Client.Click("btn_exchange");
        // The premium starts with about 3 days and the scroll adds 30, which makes some 33. More
        // than 32 days, or 768 hours, is reached only if the new time is added to the old.
        play.Client.Until(() => play.Main.PremiumHours25(Premiums.ForExperience) > 24 * 32);
        play.Settle();
        Assert.Equal((Premiums.ForExperience, 0), (play.Main.m_byPremiumInUse25, play.CountOf(ExperienceScroll)));
    }
}
