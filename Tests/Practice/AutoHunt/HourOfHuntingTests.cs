/*
 * Plays a priest's hour of hunting on a simulated client and checks that the hunt lasts until its
 * time is up, that neither memory nor engine objects pile up, and that a later start ends in town
 * once potions are few. Start fills the slots and presses the button; from then on a handler on
 * client.Stepping measures how far the hero strays, while a loop weakens him each minute so that
 * healing and potions have work to do. Genie's settings are static, so the second start at the end
 * still uses what Start has set.
 */
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622Genie;
using static Velquor.Tests.Practice.HuntingPriest;
using static Velquor.Tests.Practice.HuntSteps;
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

/// <summary>A priest is left alone among the monsters east of the river.</summary>
public sealed class HourOfHuntingTests
{
    private const uint Dew = 389165000, DewSkill = 500020, Fairy = 700039000, Tail = 379002000;
    private const int Range = 12, Minutes = 60, FairyPlace = 7, PoolSlack = 100;
    private const float Frame = 0.4f;

    [Fact]
    public void It_hunts_until_its_time_is_up_without_growing_and_goes_to_town_when_potions_run_low()
    {
        using var client = new WholeClient(new ClientSetup { FrameTime = Frame }).Start();
        var hero = Enter(client, (ItemSlot.Bag, Broth, 100), (ItemSlot.Bag + 1, Dew, 100),
            (ItemSlot.Bag + 2, SPIRIT_OF_GENIE, 1), // Not touched until a start needs it
            (ItemSlot.OfCostume(FairyPlace)!.Value, Fairy, 1));
        var (own, cast) = (CGameBase.s_pPlayer!, new HashSet<uint>());
        // Bytes 2 to 5 hold the skill's number. Other packets add a 0, which does no harm, since
        // the check below only asks that the five skills are among those cast.
        hero.Hears = packet => cast.Add(packet is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_EFFECTING, ..] ? BitConverter.ToUInt32(packet, 2) : 0);
        Start(client);

        var returns = 0;
        var isAway = false;
        var farthest = 0f;
        var sizes = new List<(long Bytes, int Objects)>();
        client.Stepping += () =>
        {
            var distance = own.Distance(Genie.m_vAnchor);
            // A return counts once: isAway is set beyond 4 and lasts until the distance is 2 or
            // less. Distances of 5, 3, 1 make one return; 5, 3, 5 make none.
            returns += isAway && distance <= 2 ? 1 : 0;
            (isAway, farthest) = (distance > 4 || (isAway && distance > 2), Math.Max(farthest, distance));
        };
        for (var minute = 1; minute < Minutes; minute++)
        {
            hero.Health = hero.MaxHealth * 2 / 5; // These monsters would hardly hurt it
            Vitals.SendHealth(hero);
            Vitals.ChangeMana(hero, -hero.Mana * 9 / 10);
            client.Wait(60);
            Assert.True(Genie.m_bRunning, $"Stopped in minute {minute}: {string.Join(" | ", client.InfoLines.TakeLast(8))}");
            // Looks are taken in minutes 4, 9 and so on to 59, twelve in all. The early group
            // below is then minutes 19 to 34 and the late one 44 to 59, which leaves the first
            // quarter of an hour for warming up.
            if (minute % 5 == 4)
                sizes.Add((GC.GetTotalMemory(true), EngineObjects()));
        }
        // The loop has waited 59 times, so this is the sixtieth minute, and the hunt should end by
        // itself soon after it.
        client.Wait(60);
        client.Until(() => !Genie.m_bRunning);
        Assert.Contains(fmt.format_text_resource(31006), client.InfoLines.TakeLast(8));
        Assert.Superset(new HashSet<uint> { BellStroke, Mend, Ward, BrothSkill, DewSkill }, cast);
        Assert.InRange(farthest, 4, Range + 4);
        Assert.True(returns >= 5 && CountInBag(Tail) >= 10, $"{returns} returns, {CountInBag(Tail)} tails");

        // The least of several looks, since bodies and effects come and go.
        var (early, late) = (sizes[3..7], sizes[^4..]);
        // The lower bound lets memory shrink as far as it likes; only growth fails.
        Assert.InRange(late.Min(size => size.Bytes) - early.Min(size => size.Bytes), long.MinValue, 1_500_000);
        Assert.InRange(late.Min(size => size.Objects), 0, early.Max(size => size.Objects) + PoolSlack);

        hero.Health = hero.MaxHealth; // Nobody is let go to town with less than half
        // The limit set next is 50 above what the bag holds, so the reason to leave is there from
        // the first moment of the new hunt.
        Vitals.SendHealth(hero);
        (Genie.m_bEtc[FewHpPotions], Genie.m_iHpCount) = (true, CountInBag(Broth) + 50);
        client.Click("btn_genie_start");
        client.Until(() => hero.Place.DistanceTo(Ground) > 50 && !hero.IsHunting);
        Assert.Contains(client.InfoLines, static line => line.StartsWith(fmt.format_text_resource(31000), StringComparison.Ordinal));
        Assert.False(Genie.m_bRunning);
    }

    private static int EngineObjects()
    {
        var count = 0;
        World.Each(_ => count++);
        return count;
    }

    private static void Start(WholeClient client)
    {
        foreach (var (slot, id) in new[] { (FirstAttack, BellStroke), (FirstHeal, Mend), (FirstAssist, Ward), (FirstPotion, Broth), (FirstPotion + MpPotion, Dew) })
            Genie.SetSlot(slot, id);
        Genie.m_bAutoRecovery = Genie.m_bPotionOn[HpPotion] = Genie.m_bPotionOn[MpPotion] = true;
        (Genie.m_iRange, Genie.m_iSkillRate) = (Range, 70);
        client.Click("btn_genie_start");
        client.Until(() => Genie.m_bRunning && Main.m_bGenieOn25);
    }
}
