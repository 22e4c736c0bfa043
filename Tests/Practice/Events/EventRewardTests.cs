/*
 * Checks how a player gets into the events and what he keeps from them, by sending requests and
 * calling the practice server's own objects. Time stands still until a test moves Clock.Now, and
 * the server acts on the new time when it is polled, which Pass does in half-second steps. A
 * transfer to another zone is complete once Arrive has confirmed it, so tests call Arrive before
 * they rely on Hero's zone. Kept accounts are read after a Poll.
 */
using System.Text;
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>How a player comes to the events at any hour, and what he takes home from them.</summary>
public sealed class EventRewardTests : RequestTest
{
    private const int TakePart = 3840, TowerSeconds = 300;

    [Theory]
    [InlineData("chaos", 3841)]
    [InlineData("tournament", 3842)]
    [InlineData("moon", 3843)]
    [InlineData("tower", 3844)]
    [InlineData("rift", 3845)]
    [InlineData("border", 3846)]
    [InlineData("mountain", 3847)]
    public void The_herald_starts_each_event_for_whoever_asks(string name, int choice)
    {
        Own.Level = 40;
        // The start by name gives the trace that the herald's menu has to reproduce afterwards.
        var byWord = TraceOf(() => World.Events.Start(Hero, name));
        Pass(Temples.SecondsToJoin + 60); // it ends without him
        Arrive();
        // Without this, two starts that both did nothing would compare as equal.
        Assert.NotEqual("", byWord);
        Assert.Equal(byWord, TraceOf(() => Choose(NpcRole.Herald, TakePart, choice)));
    }

    [Fact]
    public void A_victory_brings_a_level_once_an_hour_for_each_event()
    {
        Hero.Account.Premiums.Clear(); // they bring more
        Own.Level = 40;
        EventPay.Give(World, Hero, "border", hasWon: false);
        // A defeat pays a third of what level 40 needs.
        Assert.Equal((40, Growth.Needed(40) / 3), (Own.Level, Own.Experience));
        EventPay.Give(World, Hero, "border", hasWon: true);
        // The victory fills up the two thirds still missing, which gives exactly one level and no
        // remainder.
        Assert.Equal((41, 0ul), (Own.Level, Own.Experience));
        Clock.Now += TimeSpan.FromMinutes(59);
        var told = "";
        // Latin1 turns each byte into one character, so plain text can be searched inside a binary
        // packet.
        Hero.Hears += packet => told += Encoding.Latin1.GetString(packet);
        EventPay.Give(World, Hero, "border", hasWon: true);
        Assert.Contains("Crell again in 1 min.", told, StringComparison.Ordinal);
        // All three thirds of this hour are paid, so a defeat adds nothing either.
        EventPay.Give(World, Hero, "border", hasWon: false);
        Assert.Equal((41, 0ul), (Own.Level, Own.Experience));
        // Each event keeps its own count, so chaos still pays in full.
        EventPay.Give(World, Hero, "chaos", hasWon: true);
        Assert.Equal(42, Own.Level);
        Server.Poll();
        Assert.Equal(3, Server.KeptAccounts.Find("Ada")!.Characters[0]!.Lessons["border"].Thirds); // also after a restart

        // 59 + 1 minutes complete the hour, and the border pays again.
        Clock.Now += TimeSpan.FromMinutes(1);
        EventPay.Give(World, Hero, "border", hasWon: true);
        Assert.Equal(43, Own.Level);
    }

    /// <summary>Whether the event closes, he loses his connection, or the realm ends with his game.</summary>
    [Theory]
    [InlineData("closes", false)]
    [InlineData("closes", true)]
    [InlineData("lost", false)]
    [InlineData("the realm ends", false)]
    public void What_still_lies_in_an_event_comes_along_or_by_letter(string end, bool isDead)
    {
        World.Travel.Send(Hero, World.ZoneOf(81)!, new Spot(128, 128));
        Arrive();
        // Slot 0 is left for the broth. With hats in the others the bag is full, and new loot fits
        // just where it stacks.
        for (var slot = 1; slot < Bags.Slots; slot++)
            Put(slot, new Prize(Hat));
        Put(0, new Prize(Broth, 3));
        var (money, crab) = (Own.Money, World.Monsters.Spawn(Hero.Zone, new CreaturePlace(101, Hero.Place.X + 40, Hero.Place.Z)));
        var loot = World.Loot;
        loot.Drop(crab, Hero, [(Bags.Money, 70), (Broth, 2), (Axe, 1), (Claw, 1)]);
        loot.Drop(crab, Hero, [(Claw, 2), (Axe, 1)]);
        if (isDead)
            Hero.Health = 0;
        if (end == "closes")
            World.Events.SendHome(Hero);
        else if (end == "lost")
            World.Players.Leave(Hero);
        else
            Server.Stop();
        Assert.False(loot.LiesAt(crab));
        // Money needs no slot, and the broth stacks to 3 + 2 = 5 in slot 0.
        Assert.Equal((money + 70, 5), (Own.Money, Bags.CountOf(Own, Broth)));
        Server.Poll();
        Assert.Equal(3, Server.KeptAccounts.Find("Ada")!.Characters[0]!.Letters.Count);
        // Claws from both drops merge into one letter, 1 + 2 = 3, while each axe takes its own.
        // Sorting makes the order of the letters irrelevant.
        Assert.Equal([(Axe, 1), (Axe, 1), (Claw, 3)], Own.Letters.Select(letter => (letter.Item!.Number, (int)letter.Item.Count)).Order());
    }

    [Fact]
    public void The_tower_counts_no_kill_after_its_time()
    {
        const byte Enter = 33;
        Own.Level = 40;
        Send(PacketWriter.Of(WIZ_EVENT).U8(Enter).U32(0).U8(1));
        Arrive();
        var tower = Hero.Zone;
        // Runs 301 seconds, one more than the tower lasts. Health is refilled each second, so that
        // he does not die before the time is up.
        for (var second = 0; second <= TowerSeconds; second++)
        {
            Hero.Health = Hero.MaxHealth;
            Pass(1);
        }
        // Three rounds of felling would clear all three parts if kills still counted.
        for (var part = 0; part < 3; part++)
        {
            foreach (var monster in tower.Creatures.Where(creature => creature is { Breed.IsMonster: true, IsAlive: true }).ToList())
                World.Fights.Damage(Hero, monster, monster.Health);
        }
        Assert.Equal((95, 0, 0), (Hero.Zone.Number, Bags.CountOf(Own, EventPay.VictorsChest), Own.Lessons.Count));
    }

    // What the player's client is told that has to do with events, and where he is then.
    private string TraceOf(Action start)
    {
        // The former listener is still called for each packet and is put back at the end, so the
        // trace does not disturb the session.
        var (hears, trace) = (Hero.Hears, new List<string>());
        Hero.Hears = packet =>
        {
            hears?.Invoke(packet);
            // Longer messages are left out, and of the short ones six bytes at most are compared.
            if (packet is [WIZ_EVENT or WIZ_SELECT_MSG, ..] && packet.Length < 12)
                trace.Add(Convert.ToHexString(packet.AsSpan(0, Math.Min(packet.Length, 6))));
        };
        start();
        Hero.Hears = hears;
        return string.Join(' ', trace) + (Hero.Stage == Stage.Travelling ? $" to {Hero.Zone.Number}" : "");
    }

    // Whoever comes to an event that is over is sent on, home.
    private void Arrive()
    {
        // A loop, because confirming one arrival can start the next journey at once.
        while (Hero.Stage == Stage.Travelling)
            Send(PacketWriter.Of(WIZ_ZONE_CHANGE).U8(ZONE_CHANGE_LOADED).U16(0));
    }

    private void Pass(int seconds)
    {
        for (var tick = 0; tick < 2 * seconds; tick++)
        {
            Clock.Now += TimeSpan.FromSeconds(0.5);
            Server.Poll();
        }
    }
}
