/*
 * Takes a puppet market through its refusals, the end of its time, the return of its goods and a
 * restart of the server. The first test works with a whole client and changes the character on the
 * server between requests, so that each request meets the obstacle meant for it. The second speaks
 * to the server in bare packets and then looks at the puppet that stands there after the restart.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What a puppet may not do, and what becomes of its goods.</summary>
public sealed class PuppetRulesTests
{
    /// <summary>
    /// The bag slot from which the claws go onto the stall.
    /// </summary>
    private const int Slot = 20;

    /// <summary>
    /// Each step removes the cause of the last refusal and leaves the next one standing, so the
    /// order matters.
    /// </summary>
    [Fact]
    public void Each_refusal_has_its_words()
    {
        using var play = new BagPlay();
        var (client, player) = (play.Client, play.OnServer);
        play.World.Bags.AddAt(player, Slot, play.World.Bags.Make(Claw, 3));
        var own = player.Character.Puppet = new PuppetStall();
        Open("You have no puppet market time.");
        // There is time now but no stall set up, which is the next thing amiss.
        own.Seconds = 60;
        Open("The puppet market could not be opened.");
        SetUp(inTc: true);
        Open("Items priced in TC cannot be put on a puppet market.");
        SetUp();
        // The stall offers three claws while the bag now holds two, so the offer no longer matches
        // the goods.
        play.World.Bags.RemoveAt(player, Slot, Claw, 1);
        Q7Lang.SetLanguage(1);
        Open("Tezgâhtaki bir eşya doğrulanamadı.");
        Use("Şu an yapılamaz (meşgulsün)."); // at his stall
        Q7Lang.SetLanguage(0);
        play.World.Stalls.Close(player);
        Use("You have no Puppet Market Scroll.");
        play.World.Bags.Give(player, PuppetStalls.Scroll);
        // A scroll brings two hours, so this is one second too much for the limit of 20. The
        // refused scroll must stay in the bag.
        own.Seconds = 18 * 3600 + 1;
        Use("The puppet market time cannot exceed 20 hours.");
        Assert.Equal(1, Bags.CountOf(player.Character, PuppetStalls.Scroll));
        Ask(3);
        Told("You have no puppet market.");
        Ask(4);
        Told("There is no income to collect.");

        // Its time runs out while nothing more fits into the system inventory.
        own.Seconds = 60;
        // Two, because one of the three claws was taken away above.
        SetUp(2);
        Open("Your puppet market is open.");
        Open("Your puppet market is already open.");
        client.Say("/lottery");
        Told("Lottery: 0 joined"); // a puppet takes no ticket in its master's name
        // Fills the places 0 to 119 of the system inventory, so that the goods cannot go back when
        // the time ends.
        for (var i = 0; i < 120; i++)
            player.Character.Deliveries[i] = play.World.Bags.Make(Broth);
        // One second more than the 60 the puppet has.
        client.ServerTime += TimeSpan.FromSeconds(61);
        Told("Your puppet market time is over; the market is closed.");
        Open("Items of your previous puppet market are waiting.");
        Ask(3);
        client.Answer("The system inventory is full: 1 item(s) are waiting. Make room and press \"Take items\".");
        // Frees one place, and the two claws must land in just that one.
        player.Character.Deliveries.Remove(7);
        Ask(3);
        client.Answer("1 item(s) were transferred to the system inventory.");
        Assert.Equal((Claw, 2), (player.Character.Deliveries[7].Number, player.Character.Deliveries[7].Count));
        own.IsOpen = true; // as after a start of the server while the character was in a ring
        Ask(3);
        client.Answer("The puppet market is closed.");
        Assert.False(own.IsOpen);

        own.Income = 5000;
        var room = Bags.MostMoney - player.Character.Money;
        // Leaves room for 2,000 in the purse. Of the income of 5,000 just that much is paid out,
        // and 3,000 stay for later.
        play.World.Bags.GiveMoney(player, room - 2000);
        Ask(4);
        Told("Income collected: 2,000 Crell");
        Ask(4);
        Told("You carry the maximum Crell.");
        Assert.Equal(3000u, own.Income);

        play.World.Travel.Send(player, play.World.ZoneOf(71)!, new Spot(129, 78));
        client.Until(() => player is { Stage: Stage.Playing, Zone.Number: 71 });
        // The time ran out above; without more of it that would be the refusal, not the zone.
        own.Seconds = 60;
        Open("A puppet market can only be opened in Pellisar.");

        // Closes the stall he may still have and sets up a new one with claws at 7 apiece, through
        // the server's own requests.
        void SetUp(ushort count = 3, bool inTc = false)
        {
            play.World.Stalls.Close(player);
            StallShuffle.Request(play, Stalls.Message(MERCHANT_OPEN));
            StallShuffle.Request(play, Stalls.Message(MERCHANT_ITEM_ADD).U32(Claw).U16(count).U32(7).U8(Slot).U8(0).U8(0).U8(Convert.ToByte(inTc)));
        }

        void Open(string answer)
        {
            CMobil25.Send(CUIMobilKukla25.SYS_KUKLA79, CUIMobilKukla25.OpenMarket, new CMobil25.Body().Str("Claws", 40));
            client.Answer(answer);
        }

        void Use(string answer)
        {
            Ask(CUIMobilKukla25.UseScroll);
            Told(answer);
        }

        void Ask(byte operation) => CMobil25.Send(CUIMobilKukla25.SYS_KUKLA79, operation);

        // Looks through all lines told so far, so a text that has already come up would be found
        // at once. The texts awaited in one test must differ.
        void Told(string line) => client.Until(() => client.InfoLines.Any(told => Q7Lang.Plain(told).StartsWith(line, StringComparison.Ordinal)), line);
    }

    [Fact]
    public void A_puppet_stands_again_after_the_server_has_and_no_monster_minds_it()
    {
        const short boar = 102;
        var clock = new StoppedClock();
        using var server = new ServerHost(clock: clock);
        // The player is gone at the end of this block, before the server stops, so that only the
        // puppet can be in the world afterwards.
        using (var player = new Player(server))
        {
            player.Enter("bob", "Bob");
            var bob = server.World.Players.Named("Bob")!;
            bob.Character.Puppet = new PuppetStall { Seconds = 600 };
            server.World.Bags.AddAt(bob, Slot, server.World.Bags.Make(Claw, 3));
            player.Send(Stalls.Message(MERCHANT_OPEN));
            player.Send(Stalls.Message(MERCHANT_ITEM_ADD).U32(Claw).U16(3).U32(7).U8(Slot).U8(4).Skip(2));
            player.Send(Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, CUIMobilKukla25.OpenMarket).Text16("Claws"));
            // Reads on until the answer to the opening, so that the requests above have been dealt
            // with.
            player.SkipTo(WIZ_PVORL_HOOK);
            Assert.True(bob.Character.Puppet.IsOpen);
        }
        server.Stop();
        server.Start();
        // The world is read anew from the server after the start. The puppet bears its master's
        // name and must have its goods in the same place, 4, at the same price.
        var puppet = server.World.Players.InWorld.Single();
        Assert.Equal(("Bob", 3, 7u), (puppet.Character.Name, server.World.Stalls.Of(puppet)!.Lots[4]!.Item.Count, server.World.Stalls.Of(puppet)!.Lots[4]!.Price));
        Assert.InRange(puppet.Master!.Value.Character.Puppet!.Seconds, 500, 600);

        var monster = server.World.Monsters.Spawn(puppet.Zone, new CreaturePlace(boar, puppet.Place.X + 1, puppet.Place.Z));
        // The monster must be near enough to see the puppet, or its lack of an enemy would prove
        // nothing.
        Assert.InRange(puppet.DistanceTo(monster), 0, monster.Breed.Sight);
        clock.Now += TimeSpan.FromSeconds(1);
        server.Poll();
        Assert.Null(monster.Enemy);
    }
}
