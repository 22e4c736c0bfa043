/*
 * Runs a whole server on a clock that stands still and talks to it as a client would, in packets,
 * while reading the server's world directly to check the outcome. Time moves only in Pass, so a
 * test decides to the half second when an event starts, ends or gives up on somebody. The usual
 * way into an event is GoTo: start it, join, let the waiting time pass, then report the new zone
 * as loaded with Arrive. BreakConnection drops a player and connects him again, but he is back in
 * the world only after Enter. Until then Hero finds nobody.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>How events end when players leave them, lose the connection or never come, and that they can begin again.</summary>
public sealed class EventEndTests : IDisposable
{
    private const ushort Border = 84, MoonWarZone = 64, Chaos = 85, RiftZone = 89, Dungeon = 81, MountainZone = 87;

    /// <summary>
    /// The server is given this very object, so moving it in Pass moves the server's time.
    /// </summary>
    private readonly StoppedClock _clock = new();
    private readonly ServerHost _server;
    private readonly Player _player;

    /// <summary>
    /// The test framework makes a new instance for each test, so each has its own server and clock.
    /// The level can be set only after Enter, because Hero is looked up among the players in the
    /// world.
    /// </summary>
    public EventEndTests()
    {
        _server = new ServerHost(clock: _clock, isLively: true);
        _player = new Player(_server);
        _player.Enter("Merel", "Tilda");
        World.Growth.SetLevel(Hero, 40);
    }

    private GameWorld World => _server.World;

    /// <summary>
    /// Looked up by name at each use, so after a new login it is the visitor of that login. Between
    /// BreakConnection and Enter there is none; what is needed then must be kept in a local
    /// beforehand.
    /// </summary>
    private Visitor Hero => World.Players.Named("Tilda")!;

    /// <summary>
    /// Evaluated anew each time it is read, so it tells who is there at that moment.
    /// </summary>
    private IEnumerable<Visitor> AtBorder => World.Players.InWorld.Where(other => other.Zone.Number == Border);

    public void Dispose()
    {
        _player.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void A_war_ends_with_its_last_player_and_begins_again()
    {
        World.Events.Start(Hero, "border"); // nobody comes
        // One second past the time to join: with no entry the war must close without having taken
        // anybody in.
        Pass(Temples.SecondsToJoin + 1);
        Assert.Empty(AtBorder);

        GoToWar();
        // Only Tilda has joined, and yet each side has four: the server fills the other seven
        // places.
        Assert.Equal([4, 4], AtBorder.CountBy(fighter => fighter.Nation).Select(side => side.Value));
        _player.Send(PacketWriter.Of(Packets.WIZ_HOME));
        _player.SkipTo(Packets.WIZ_ZONE_CHANGE);
        Arrive();
        Assert.Equal(21, Hero.Zone.Number);
        // With the last real player gone, the fighters the server added must go too.
        Assert.Empty(AtBorder);

        GoToWar();
        // The enemy deals exactly the health he has left, which kills him.
        World.Fights.Damage(AtBorder.First(other => other.Nation != Hero.Nation), Hero, Hero.Health); // dead when the connection breaks
        BreakConnection();
        // His place is kept for KeptPlaces.Seconds; one second later the war has nobody to wait
        // for.
        Pass(KeptPlaces.Seconds + 1);
        Assert.Empty(AtBorder);

        _player.Enter("Merel", "Tilda");
        // He is neither in the war nor dead any longer when he returns.
        Assert.Equal((21, true), (Hero.Zone.Number, Hero.IsAlive));
        GoToWar();
        // Long enough for the war to run to its end and send him home by itself.
        Pass(300);
        Arrive();
        Assert.Equal(21, Hero.Zone.Number);
        Assert.Empty(AtBorder);
    }

    [Fact]
    public void Who_is_alone_in_a_dungeon_when_the_connection_breaks_comes_back_to_it()
    {
        const byte Use = 6;
        World.Bags.Give(Hero, MonsterStones.Stone);
        _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Use).U32(MonsterStones.Stone));
        _player.Until(() => Hero.Stage == Stage.Travelling);
        Arrive();
        // Kept to compare after each return: the dungeon must hold these creatures in the same
        // order, not a new brood.
        var brood = Hero.Zone.Creatures.ToArray();
        // Twice, so that coming back once does not use up the right to come back.
        for (var time = 0; time < 2; time++)
        {
            BreakConnection();
            Pass(60);
            _player.Enter("Merel", "Tilda");
            // Both are awaited: he is in the dungeon at once, but stays Travelling until his
            // client reports it as loaded.
            _player.Until(() => Hero is { Zone.Number: Dungeon, Stage: Stage.Travelling });
            Arrive();
            Assert.Equal(brood, Hero.Zone.Creatures);
        }

        // Whoever goes by himself leaves it to others.
        _player.Send(PacketWriter.Of(Packets.WIZ_HOME));
        _player.Until(() => Hero.Zone.Number == 21);
        Arrive();
        Assert.Empty(World.ZoneOf(Dungeon)!.Creatures);
    }

    [Fact]
    public void Events_whose_time_comes_during_another_follow_it()
    {
        const byte Announced = 7;
        const short ChaosEvent = 24, Mountain = 100;
        // Only the first can begin now; the other two must wait for their turn in this order.
        World.Events.Start(Hero, "border");
        World.Events.Start(Hero, "chaos");
        World.Events.Start(Hero, "mountain");
        foreach (var next in (short[])[ChaosEvent, Mountain])
        {
            Pass(Temples.SecondsToJoin + 60); // nobody joins the one before
            // The reads move on through the packet, so their order matters. News of another kind
            // fails at the first byte and its number is not read.
            _player.Until(() => _player.NextOf(Packets.WIZ_EVENT) is var news && news.read_byte() == Announced && news.read_short() == next);
        }
    }

    [Fact]
    public void An_event_waits_for_nobody_who_leaves_the_game()
    {
        // Osric stays in the game only as long as this block. He has the level for the war but
        // doesn't join.
        using (var other = new Player(_server))
        {
            other.Enter("Ada", "Osric");
            World.Growth.SetLevel(World.Players.Named("Osric")!, 40);
            World.Events.Start(Hero, "border");
            _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Temples.Join));
            _player.Until(() => _player.NextOf(Packets.WIZ_EVENT).read_byte() == Temples.Join);
            // The short wait holds only when everybody has joined. Osric has not, so Tilda is
            // still at home five seconds after it.
            Pass(Temples.SecondsWhenAllCome + 5);
            Assert.Equal(21, Hero.Zone.Number);
        }
        // The server must have noticed that he left before time goes on, or he would still count
        // as somebody to wait for.
        _player.Until(() => World.Players.Named("Osric") == null);
        Pass(Temples.SecondsWhenAllCome + 1);
        Assert.Equal(Border, Hero.Zone.Number);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(40)]
    public void Whose_connection_breaks_after_he_has_joined_is_in_the_event(int secondsAway)
    {
        World.Events.Start(Hero, "border");
        _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Temples.Join));
        _player.Until(() => _player.NextOf(Packets.WIZ_EVENT).read_byte() == Temples.Join);
        BreakConnection();
        Pass(secondsAway);
        _player.Enter("Merel", "Tilda");
        // With no time away, the server must tell his new client once more that he has joined. The
        // longer absence is not held to that.
        if (secondsAway == 0)
            _player.Until(() => _player.NextOf(Packets.WIZ_EVENT).read_byte() == Temples.Join);
        Pass(Temples.SecondsWhenAllCome);
        _player.Until(() => Hero.Stage == Stage.Travelling);
        Arrive();
        Assert.Equal(Border, Hero.Zone.Number);
        // Still four on each side: he takes the place that his entry earned and doesn't come as a
        // ninth.
        Assert.Equal([4, 4], AtBorder.CountBy(fighter => fighter.Nation).Select(side => side.Value));
    }

    [Theory]
    [InlineData(10, false)]
    [InlineData(10, true)]
    [InlineData(100, false)]
    public void Who_joins_an_event_from_another_stays_there_to_its_end_and_comes_then(int secondsAfterItBegan, bool losesConnection)
    {
        // The seconds the moon war lasts. Begun 10 seconds ago, the waits make 10 + 165 + 4 = 179,
        // when he must still be there, and 2 more take him past the end. With 100 it is 100 + 75 +
        // 4, again 179.
        const int lasts = 180;
        GoToMoonWar();
        Pass(secondsAfterItBegan);
        World.Events.Start(Hero, "border");
        _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Temples.Join));
        _player.Until(() => _player.NextOf(Packets.WIZ_EVENT).read_byte() == Temples.Join);
        Pass(lasts - secondsAfterItBegan - 5);
        if (losesConnection)
        {
            // No Pass in here, so the loss of the connection takes nothing from the count of
            // seconds.
            BreakConnection();
            _player.Enter("Merel", "Tilda");
            _player.Until(() => Hero is { Zone.Number: MoonWarZone, Stage: Stage.Travelling });
            Arrive();
        }
        Pass(4);
        Assert.Equal((MoonWarZone, Stage.Playing), (Hero.Zone.Number, Hero.Stage));
        Pass(2);
        Arrive();
        // The lesson shows that the moon war ran to its end for him, and that he wasn't merely
        // fetched out of it.
        Assert.Equal((21, true), (Hero.Zone.Number, Hero.Character.Lessons.ContainsKey("moon")));
        Pass(Temples.SecondsWhenAllCome);
        // No Arrive is needed for this: the zone changes when he is sent, before his client has
        // loaded it.
        Assert.Equal(Border, Hero.Zone.Number);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_never_arrives_in_the_tower_or_is_fetched_when_he_comes_back_keeps_his_entrance(bool hasArrived)
    {
        const byte Enter = 33, Best = 34;
        const ushort TowerZone = 95;
        // In this case he joins the border war before he climbs, which is why he finds himself
        // there when he comes back.
        if (hasArrived)
        {
            World.Events.Start(Hero, "border");
            _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Temples.Join));
        }
        _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Enter).U32(0).U8(1));
        _player.Until(() => Hero.Zone.Number == TowerZone);
        // In the other case the connection breaks while the tower still loads.
        if (hasArrived)
            Arrive();
        BreakConnection();
        Pass(Temples.SecondsWhenAllCome);
        _player.Enter("Merel", "Tilda");
        if (hasArrived)
        {
            _player.Until(() => Hero.Zone.Number == Border);
            Arrive();
        }
        _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Best));
        Packet answer;
        // Other event news may come first and is passed over until the answer to Best arrives.
        do
            answer = _player.NextOf(Packets.WIZ_EVENT);
        while (answer.read_byte() != Best);
        // Counted from the end of the packet. It must be 2 in both cases, so neither way of losing
        // the climb has cost him anything.
        Assert.Equal(2, answer.contents[answer.size - 4]);
    }

    [Fact]
    public void Two_who_climb_the_tower_at_once_meet_only_their_own_monsters()
    {
        const byte Enter = 33;
        const ushort TowerZone = 95;
        using var other = new Player(_server);
        other.Enter("Ada", "Osric");
        // Left at the level he began with, so that the level of a monster tells whose tower it
        // belongs to. He never loses his connection, so this visitor holds for the whole test.
        var beginner = World.Players.Named("Osric")!;
        for (var time = 0; time < 2; time++)
        {
            Climb(_player, Hero);
            Climb(other, beginner);
            // Both zones have the same number but must be separate rooms.
            Assert.DoesNotContain(beginner, Hero.Zone.Players);
            Assert.All(Hero.Zone.Creatures, monster => Assert.Equal(Hero.Character.Level, monster.Breed.Level));
            Assert.All(beginner.Zone.Creatures, monster => Assert.Equal(beginner.Character.Level, monster.Breed.Level));

            // Each comes back to his own.
            BreakConnection();
            _player.Enter("Merel", "Tilda");
            _player.Until(() => Hero.Zone.Number == TowerZone);
            Arrive();
            Assert.All(Hero.Zone.Creatures, monster => Assert.Equal(Hero.Character.Level, monster.Breed.Level));
            World.Events.SendHome(Hero);
            World.Events.SendHome(beginner);
            Arrive();
            Arrive(other, beginner);
        }
        // Two rounds with two climbers each, yet only two rooms: the second round must use those
        // of the first again.
        Assert.Equal(2, World.Zones.Count(room => room.Number == TowerZone));

        static void Climb(Player player, Visitor climber)
        {
            player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Enter).U32(0).U8(1));
            player.Until(() => climber.Zone.Number == TowerZone);
            Arrive(player, climber);
            Assert.NotEmpty(climber.Zone.Creatures);
        }
    }

    [Fact]
    public void Whose_connection_breaks_in_the_tower_climbs_on()
    {
        const byte Enter = 33, Timer = 35;
        const ushort TowerZone = 95;
        _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Enter).U32(0).U8(1));
        _player.Until(() => Hero.Zone.Number == TowerZone);
        Arrive();
        // The same monsters must be there after each return.
        var first = Hero.Zone.Creatures.ToArray();
        Assert.NotEmpty(first);
        // Counts from 1 because it also gives the minutes gone by.
        for (var time = 1; time <= 2; time++)
        {
            BreakConnection();
            Pass(60);
            _player.Enter("Merel", "Tilda");
            _player.Until(() => Hero.Zone.Number == TowerZone);
            Arrive();
            Assert.Equal(first, Hero.Zone.Creatures);
            // The 300 seconds run on while he is away: 235 to 240 are left after the first minute,
            // 175 to 180 after the second.
            Assert.InRange(SecondsLeft(), 295 - 60 * time, 300 - 60 * time);
        }

        // Nobody waits for him any longer than he had.
        BreakConnection();
        // At most 180 seconds were left, so 200 surely end the climb and the room must be empty.
        Pass(200);
        Assert.Empty(World.ZoneOf(TowerZone)!.Creatures);
        _player.Enter("Merel", "Tilda");
        Pass(1);
        Assert.Equal(21, Hero.Zone.Number);

        int SecondsLeft()
        {
            Packet answer;
            do
                answer = _player.NextOf(Packets.WIZ_EVENT);
            while (answer.read_byte() != Timer);
            // The first byte has been read already. Two bytes and two ushorts, six bytes in all,
            // lie between it and the seconds.
            answer.rpos += 2 + sizeof(ushort) + sizeof(ushort);
            return answer.read_int();
        }
    }

    [Fact]
    public void Who_comes_back_to_the_tower_when_his_time_is_up_is_sent_home()
    {
        const byte Enter = 33;
        const ushort TowerZone = 95;
        _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Enter).U32(0).U8(1));
        _player.Until(() => Hero.Zone.Number == TowerZone);
        Arrive();
        BreakConnection();
        _player.Enter("Merel", "Tilda");
        _player.Until(() => Hero is { Zone.Number: TowerZone, Stage: Stage.Travelling });
        // Longer than the 300 seconds of a climb, all spent while he is still Travelling.
        Pass(320); // his client loads for long
        // Sent by hand, because Arrive would wait for him to be Playing and here he is to go
        // straight on home.
        _player.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED).U16(0));
        _player.Until(() => Hero.Zone.Number == 21);
    }

    [Fact]
    public void Whose_connection_breaks_in_the_chaos_dungeon_comes_back_to_his_kills()
    {
        GoTo("chaos", Chaos);
        Fell(10);
        BreakConnection();
        Pass(30);
        _player.Enter("Merel", "Tilda");
        _player.Until(() => Hero is { Zone.Number: Chaos, Stage: Stage.Travelling });
        Arrive();
        Fell(1);
        // Ten before the break and one after it: the count has outlived the connection.
        Assert.Equal(11, World.BattleNews.KillsOf(Hero));
        // The eleven kills and the break have used 129 seconds already; this goes well past the
        // end.
        Pass(180);
        Assert.Equal(1, Chests());
        Arrive();

        // Each counts anew, and who is away at its end gets his chest when he comes back.
        for (var chests = 2; chests <= 3; chests++)
        {
            Pass(60);
            GoTo("chaos", Chaos);
            // The eleven kills of the first one must not be carried over.
            Assert.Equal(0, World.BattleNews.KillsOf(Hero));
            Fell(10);
            // The first return brings the chest; at the second the count must be the same.
            for (var time = 0; time < 2; time++)
            {
                BreakConnection();
                Pass(90);
                _player.Enter("Merel", "Tilda");
                _player.Until(() => Chests() == chests);
            }
        }

        int Chests() => Bags.CountOf(Hero.Character, EventPay.VictorsChest);

        // Each kill is followed by nine seconds, so ten of them take 90 seconds of the event. It
        // needs a living rival every time.
        void Fell(int count)
        {
            for (var kill = 0; kill < count; kill++)
            {
                var rival = Hero.Zone.Players.First(other => other != Hero && other.IsAlive);
                World.Fights.Damage(Hero, rival, rival.Health);
                Pass(9);
            }
        }
    }

    [Fact]
    public void Nobody_waits_for_a_helper_who_has_gone_with_the_event()
    {
        GoToMoonWar();
        // A resident is a fighter run by the server, so no client has to accept the invitation.
        Assert.True(World.Parties.TryJoin(Hero, Hero.Zone.Players.First(other => other.IsResident && other.Nation == Hero.Nation)));
        // Kept now, because afterwards Hero has no party left to ask for.
        var party = World.Parties.Of(Hero)!;
        Pass(180);
        Assert.Equal((false, null), (World.Parties.Places.AreIn(party), World.Parties.Of(Hero)));
    }

    [Fact]
    public void Who_has_only_helpers_in_his_party_takes_all_of_the_loot_home()
    {
        GoToMoonWar();
        var helper = Hero.Zone.Players.First(other => other.IsResident && other.Nation == Hero.Nation);
        Assert.True(World.Parties.TryJoin(Hero, helper));
        // The monster is spawned where he stands and its loot is left unshared on the ground.
        // Going home must settle it, and the helper must get no part.
        World.Loot.Drop(World.Monsters.Spawn(Hero.Zone, new CreaturePlace(101, Hero.Place.X, Hero.Place.Z)), Hero, [(BagPlay.Hat, 1), (BagPlay.Axe, 1)]);
        World.Events.SendHome(Hero);
        Assert.Equal((1, 1), (Bags.CountOf(Hero.Character, BagPlay.Hat), Bags.CountOf(Hero.Character, BagPlay.Axe)));
    }

    [Fact]
    public void Who_comes_back_to_the_mountain_hears_how_it_stands()
    {
        GoTo("mountain", 87);
        var beast = Hero.Zone.Creatures.First(creature => creature.Breed.IsMonster);
        // One beast must have fallen, so that there is something to report when he comes back.
        World.Fights.Damage(Hero, beast, beast.Health);
        BreakConnection();
        _player.Enter("Merel", "Tilda");
        _player.Until(() => Hero is { Zone.Number: 87, Stage: Stage.Travelling });
        Arrive();
        _player.Until(() => Heard() is var line && line.StartsWith("Each beast has a piece", StringComparison.Ordinal) && line.Contains("Dorvask ", StringComparison.Ordinal));

        // Skips the head of the chat packet and its first short text, and returns the line itself.
        string Heard()
        {
            var chat = _player.NextOf(Packets.WIZ_CHAT);
            chat.rpos += 2 + sizeof(int);
            chat.ReadShortText();
            return chat.ReadText();
        }
    }

    [Fact]
    public void Nobody_fights_in_two_events_at_once()
    {
        const ushort Tournament = 96;
        using var other = new Player(_server);
        other.Enter("Ada", "Osric");
        GoToWar();
        World.Events.Start(World.Players.Named("Osric")!, "tournament");
        // Taken as a list, so that the count and the names speak of the same moment.
        var fighters = World.Players.InWorld.Where(fighter => fighter.Zone.Number is Border or Tournament).ToList();
        // Two events with two sides of four make 16. Someone in both would show up as a name that
        // occurs twice.
        Assert.Equal(4 * 4, fighters.Count);
        Assert.Distinct(fighters.Select(fighter => fighter.Character.Name));
    }

    [Theory]
    [InlineData("he goes home")]
    [InlineData("his connection breaks")]
    [InlineData("it closes")]
    public void Who_leaves_a_dungeon_before_his_party_takes_no_more_than_his_part_of_the_loot(string end)
    {
        const byte Use = 6, TakenByOther = 3;
        using var other = new Player(_server);
        var friend = Befriend(other, "Osric");
        World.Bags.Give(Hero, MonsterStones.Stone);
        _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Use).U32(MonsterStones.Stone));
        _player.Until(() => Hero.Stage == Stage.Travelling);
        Arrive();
        Arrive(other, friend);
        // The characters are kept because Hero can't be found once the connection is broken, while
        // what they own must still be counted.
        var (first, second) = (Hero.Character, friend.Character);
        // Leaves ten seconds, enough to drop the loot before the last Pass closes the dungeon.
        if (end == "it closes")
            Pass(StoneDungeon.Lasts - 10);
        // Two bodies hold 100 money and four items together, so an equal part is 50 money and two
        // items for each.
        Hero.Zone.Creatures.Take(2).ToList().ForEach(body => World.Loot.Drop(body, Hero, [(Bags.Money, 50), (BagPlay.Hat, 1), (BagPlay.Axe, 1)]));
        World.Travel.Jump(friend, new Spot(128, 174)); // too far away for a share of what is picked up
        // Taken after the friend has moved away and before anybody leaves, so only the parting
        // itself is measured.
        var money = (first.Money, second.Money);

        if (end == "he goes home")
            World.Events.SendHome(Hero);
        else if (end == "his connection breaks")
            BreakConnection();
        else
            Pass(10);
        Assert.Equal(2, Found(first));
        if (end != "it closes")
        {
            // Leaving settles only the share of the one who goes. The friend stays inside and gets
            // his own when he leaves.
            Assert.Equal((Dungeon, 0), (friend.Zone.Number, Found(second)));
            other.Until(() => other.NextOf(Packets.WIZ_ITEM_GET).read_byte() == TakenByOther); // he may have the box open
            World.Events.SendHome(friend);
        }
        Assert.Equal(2, Found(second));
        Assert.Equal((money.Item1 + 50, money.Item2 + 50), (first.Money, second.Money));

        int Found(Character character) => Bags.CountOf(character, BagPlay.Hat) + Bags.CountOf(character, BagPlay.Axe);
    }

    [Fact]
    public void The_rift_keeps_the_vouchers_while_a_member_still_travels()
    {
        const byte SignUp = 58, Elsewhere = 2;
        using var other = new Player(_server);
        var friend = Befriend(other, "Osric");
        World.Parties.Of(Hero)!.IsForRift = true;
        World.Bags.Give(Hero, Rift.Voucher);
        World.Bags.Give(friend, Rift.Voucher);

        // Sent to the very place where he stands, but as a new entry, so he counts as Travelling
        // until Arrive.
        World.Travel.Send(friend, friend.Zone, friend.Place, entersAnew: true); // and has yet to load it
        _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(SignUp));
        // The second byte is the reason and is read only if the first names this answer.
        _player.Until(() => _player.NextOf(Packets.WIZ_EVENT) is var answer && answer.read_byte() == SignUp && answer.read_byte() == Elsewhere);
        // A refusal must cost nobody a voucher, not even the one who was ready.
        Assert.All([Hero, friend], member => Assert.Equal(1, Bags.CountOf(member.Character, Rift.Voucher)));

        Arrive(other, friend);
        _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(SignUp));
        _player.Until(() => Hero.Zone.Number == RiftZone && friend.Zone == Hero.Zone);
        // Now one voucher is taken from each member, not only from the one who signed up.
        Assert.All([Hero, friend], member => Assert.Equal(0, Bags.CountOf(member.Character, Rift.Voucher)));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    public void Whose_connections_break_in_the_rift_come_back_to_it_and_to_each_other(int count)
    {
        const byte SignUp = 58;
        var names = new[] { "Tilda", "Osric", "Wen" }[..count];
        // Stands in the same order as names, so one index serves both; the first is always the
        // player that the constructor made.
        Player[] players = [_player, .. names[1..].Select(name => new Player(_server))];
        for (var one = 1; one < count; one++)
            Befriend(players[one], names[one]);
        World.Parties.Of(Hero)!.IsForRift = true;
        for (var one = 0; one < count; one++)
            World.Bags.Give(Of(one), Rift.Voucher);
        _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(SignUp));
        for (var one = 0; one < count; one++)
            ArriveInRift(one);

        // All connections break before anybody comes back, so the party must outlive a time with
        // no member in the game.
        for (var one = 0; one < count; one++)
            BreakConnection(players[one], names[one]);
        // Only Tilda enters under another first name; the others use their own for both.
        for (var one = 0; one < count; one++)
            players[one].Enter(one == 0 ? "Merel" : names[one], names[one]);
        for (var one = 0; one < count; one++)
            ArriveInRift(one);
        // Sorted on both sides, since the order in which they rejoin doesn't matter.
        Assert.Equal(names.Order(), World.Parties.Of(Hero)!.Members.Select(member => member.Character.Name).Order());
        Assert.True(World.Parties.Of(Hero)!.IsForRift);

        // Whoever leaves them stays alone, whoever arrives wherever.
        _player.Send(Party.Message(Packets.PARTY_REMOVE).U16(Hero.Id));
        _player.Until(() => World.Parties.Of(Hero) == null);
        for (var one = 0; one < count; one++)
        {
            players[one].Send(PacketWriter.Of(Packets.WIZ_HOME));
            players[one].Until(() => Of(one).Stage == Stage.Travelling);
            Arrive(players[one], Of(one));
        }
        Assert.Null(World.Parties.Of(Hero));
        // The first player is left out, because Dispose takes care of him.
        Array.ForEach(players[1..], player => player.Dispose());

        Visitor Of(int one) => World.Players.Named(names[one])!;

        void ArriveInRift(int one)
        {
            players[one].Until(() => Of(one) is { Zone.Number: RiftZone });
            Arrive(players[one], Of(one));
        }
    }

    [Fact]
    public void A_chest_that_the_bag_cannot_take_waits_in_the_system_inventory()
    {
        // Give returns false when nothing more fits, which is what ends the loop.
        while (World.Bags.Give(Hero, BagPlay.Hat))
        {
        }
        EventPay.Give(World, Hero, "border", hasWon: true);
        // Single also fails if the chest was delivered twice.
        Assert.Equal(EventPay.VictorsChest, Hero.Character.Deliveries.Values.Single().Number);
    }

    [Fact]
    public void A_paid_application_and_the_castle_outlive_a_restart()
    {
        var clan = World.Clans.Found(Hero, "Eelers");
        World.Clans.SetStanding(clan, flag: 3, grade: 3);
        World.Bags.GiveMoney(Hero, 1_000_000); // exactly the fee, and what a new character has
        _player.Send(SiegeCode.Of(SiegeCode.Application, SiegeCode.Apply).I16(0));
        _player.Until(() => clan.BesiegesMirvane);
        Assert.Equal(500u, Hero.Character.Money);

        _server.Stop();
        _server.Start();
        // Read from the store again, because the clan object from before the restart no longer
        // tells what was saved.
        clan = World.Clans.Store.Named("Eelers")!;
        // The application is kept, and the castle still has its first owner until it is given away
        // below.
        Assert.Equal((true, "Reedcutters"), (clan.BesiegesMirvane, World.Sieges.Owner?.Name));
        World.Sieges.GiveCastle(clan);
        _server.Stop();
        _server.Start();
        Assert.Equal("Eelers", World.Sieges.Owner?.Name);
    }

    [Fact]
    public void The_second_whom_an_event_takes_in_stands_free()
    {
        using var other = new Player(_server);
        var friend = Befriend(other, "Osric");
        friend.Id = Hero.Nation == 1 ? (ushort)4 : (ushort)8; // whose side of the start is in a cairn
        var mountain = World.ZoneOf(MountainZone)!;
        // Opened directly, without entry or waiting time, so that the Id set above decides the
        // friend's place.
        mountain.Event!.Open(Hero, friend);
        Assert.True(mountain.IsClear(mountain.Plan.HomeOf(friend.Nation), friend.Place, Zone.KeptFromWalls));
    }

    // Has somebody of Tilda's level enter and join her party.
    private Visitor Befriend(Player player, string name)
    {
        player.Enter(name, name);
        var friend = World.Players.Named(name)!;
        // Comes before TryJoin, so that the party is made up of equals in level.
        World.Growth.SetLevel(friend, Hero.Character.Level);
        Assert.True(World.Parties.TryJoin(Hero, friend));
        return friend;
    }

    /// <summary>
    /// Unlike GoTo it sends no Join: the moon war takes him in as soon as it is started.
    /// </summary>
    private void GoToMoonWar()
    {
        World.Events.Start(Hero, "moon");
        _player.Until(() => Hero.Zone.Number == MoonWarZone);
        Arrive();
    }

    private void GoToWar() => GoTo("border", Border);

    private void GoTo(string name, ushort zone)
    {
        World.Events.Start(Hero, name);
        _player.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(Temples.Join));
        // The answer must have come before time passes, or the war could close its list without
        // him.
        _player.Until(() => _player.NextOf(Packets.WIZ_EVENT).read_byte() == Temples.Join);
        // Enough only if everybody in the game who could come has joined; otherwise the event
        // waits for longer.
        Pass(Temples.SecondsWhenAllCome);
        _player.Until(() => Hero.Stage == Stage.Travelling);
        Arrive();
        Assert.Equal(zone, Hero.Zone.Number);
    }

    private void BreakConnection() => BreakConnection(_player, "Tilda");

    private void BreakConnection(Player player, string name)
    {
        // The old link goes first, then a new one is opened that has not logged in yet. Waiting
        // until the name is gone keeps later lookups from finding the old visitor.
        player.Link.Dispose();
        player.Connect(_server.GamePort);
        player.Until(() => World.Players.Named(name) == null);
    }

    private void Arrive() => Arrive(_player, Hero);

    /// <summary>
    /// Does what a client does when it has loaded a zone. The visitor must be the one of the
    /// present login, since an older one would not become Playing.
    /// </summary>
    private static void Arrive(Player player, Visitor visitor)
    {
        player.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED).U16(0));
        player.Until(() => visitor.Stage == Stage.Playing);
    }

    /// <summary>
    /// Goes in steps of half a second with a poll after each, so Pass(60) polls 120 times and
    /// Pass(0) does nothing. One great leap would let things due at different times fall together
    /// in a single poll.
    /// </summary>
    private void Pass(int seconds)
    {
        for (var tick = 0; tick < 2 * seconds; tick++)
        {
            _clock.Now += TimeSpan.FromSeconds(0.5);
            _server.Poll();
        }
    }
}
