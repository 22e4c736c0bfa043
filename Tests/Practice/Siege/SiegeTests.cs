/*
 * Tests the siege of Mirvane from the client's side and the server's. Tests with a WholeClient
 * talk to characters, click windows and wait with Until, since the answers arrive in later steps;
 * tests with a ServerHost use the server alone or through bare Player connections. Many change the
 * server directly through World.Sieges and World.Clans: Begin with a number of seconds starts a
 * siege, Begin(0) ends it, and GiveCastle sets the owner. The client keeps its view of the siege
 * in static members of COffline2622Siege. The private helpers at the end wait for lines and read
 * lists in the windows.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class SiegeTests
{
    /// <summary>
    /// Prototype numbers of the two characters that the tests talk to. The banner keeper is also
    /// looked up by his number among the creatures of the zone.
    /// </summary>
    private const short Herald = 13071, BannerKeeper = 13072;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Follows one clan from its founding to its first taxes. The order matters, as each stage
    /// builds on the one before: money for the fee, the application, the start of the siege, the
    /// fall of the defenders, the banner, and the end that brings the reward.
    /// </summary>
    [Fact]
    public void A_clan_applies_attacks_and_holds_the_castle()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        Assert.DoesNotContain(client.Warnings, line => line.Contains("siege", StringComparison.OrdinalIgnoreCase));
        client.Say("+clan 3");
        client.Answer("The clan is founded.");
        // The fee is 1,000,000, so this pays for the application. The wait below lets the client's
        // own purse catch up before the herald is spoken to.
        client.Say($"+give {Bags.Money} 1500000");
        client.Until(() => BagPlay.Me.m_InfoExt.iGold >= 1_500_000);

        client.TalkTo(Herald);
        client.Pick("I want to apply for the siege.");
        client.Until(() => Main.m_pUIOfflineSiegeNpc!.m_bVisible);
        client.Click("btn_request");
        client.Until(() => Main.m_pUIOfflineSiegePetition!.TextOf("text_money") == "Fee: 1,000,000 Crell");
        client.Click("btn_application");
        client.Until(() => Cell(Main.m_pUIOfflineSiegePetition, "list_knights") == "Tilda");
        client.Picture("siege/application");
        // The same button again: a clan that is on the list already must be turned down.
        client.Click("btn_application");
        UntilTold(client, "Your clan has applied already.");
        client.Click("btn_castlekeep");
        client.Until(() => Cell(Main.m_pUIOfflineSiegeUnion, "list_knights") == "Reedcutters");
        client.Picture("siege/owner");
        client.Click("btn_close");

        client.Say("+level 60");
        client.Say("+event siege");
        UntilHeard(client, "The siege of Mirvane is near.");
        // So far the siege is only announced. It begins when the time to gather has run out.
        client.Wait(Sieges.SecondsToGather);
        UntilHeard(client, "The siege of Mirvane has begun.");
        client.TalkTo(Herald);
        client.Pick("Take me to Mirvane.");
        client.Until(() => COffline2622Siege.Active && client.OnServer.Stage == Stage.Playing);
        client.Until(() => COffline2622Siege.OwnerName == "Reedcutters");
        client.Wait(1.5f);
        client.Picture("siege/button");
        client.TalkTo(BannerKeeper);
        // The first try comes while the defenders live and must be refused. The same words succeed
        // further down, after BeatDefenders has cleared the ground.
        client.Pick("Raise our banner!");
        UntilHeard(client, "Its defenders still stand around the pole.");
        client.Picture("siege/defenders");
        BeatDefenders(client);
        client.Click("btn_siegewarfare_situation");
        client.Until(() => COffline2622Siege.s_pWindow!.m_bVisible && Main.m_pUISiegeRank25!.m_bVisible);
        // Accepts 6:00 to 9:59, as the fight before it takes no fixed time.
        Assert.Matches("^Siege: [6-9]:[0-5][0-9]$", COffline2622Siege.s_pWindow!.TextOf("str_info_1"));
        client.Until(() => Main.m_pUISiegeRank25!.F("grp_user_0")!.TextOf("txt_name") == "Tilda");
        client.Picture("siege/clock");
        client.Click(Main.m_pUISiegeRank25!.F("btn_close")!);

        client.TalkTo(BannerKeeper);
        client.Pick("Raise our banner!");
        // Name and state are compared together: the castle must have changed hands while the war
        // still goes on.
        client.Until(() => (COffline2622Siege.OwnerName, COffline2622Siege.State) == ("Tilda", COffline2622Siege.STATE_WAR));
        Assert.Equal("Castle: Tilda", COffline2622Siege.s_pWindow!.TextOf("str_info_3"));
        var keeper = client.OnServer.Zone.Creatures.Find(npc => npc.Origin.Prototype == BannerKeeper)!;
        // Takes the hero to the keeper's place with another Z. This and the turning of the view
        // below serve the picture.
        client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, keeper.Place with { Z = 54 });
        client.Wait(1);
        for (var turns = 0; turns < 5; turns++)
            client.Drag(400, 300, 800, 300, WholeClient.RightButton);
        client.Wait(1);
        client.Picture("siege/banner");
        client.Say("+siege 0");
        client.Until(() => !COffline2622Siege.Active);
        UntilHeard(client, "The siege is over. Tilda holds Mirvane.");
        // The 30,000 are the three taxes that Levy checks later: 5,000 + 15,000 + 10,000.
        const string taxes = "Your clan holds Mirvane. The herald keeps its taxes for you: 30,000 Crell. Who loses the castle loses them too.";
        UntilHeard(client, taxes);
        client.Until(() => Bags.CountOf(client.OnServer.Character, EventPay.VictorsChest) == 1);
        client.Picture("siege/won");
        Assert.False(COffline2622Siege.s_pWindow!.m_bVisible || COffline2622Siege.s_pSituation!.m_bVisible);
        client.ReenterWorld();
        UntilHeard(client, taxes);

        client.TalkTo(BannerKeeper);
        client.Pick("Take me back to the town.");
        client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == 210 && client.OnServer.Stage == Stage.Playing);
        client.Until(() => Main.m_MapUsers25.Count > 0); // asked for before the arrival
        Levy(client);
    }

    /// <summary>
    /// The castle passes from Eelers to Moles while the siege runs, and a reminder in that time
    /// must leave Lordship at Eelers. Begin(0) then ends the siege with Moles as the owner, and
    /// Lordship is cleared.
    /// </summary>
    [Fact]
    public void A_lord_who_comes_amid_a_siege_hears_at_its_end_what_became_of_his_castle()
    {
        using var server = new ServerHost();
        using var player = new Player(server);
        player.Enter("Merel", "Tilda");
        var (world, lord) = (server.World, server.World.Players.Named("Tilda")!);
        var (own, other) = (world.Clans.Found(lord, "Eelers"), new Clan { Name = "Moles", Nation = 1 });
        // Moles needs no members, as it only has to own the castle, so it goes straight into the
        // store.
        world.Clans.Store.Add(other);
        world.Sieges.GiveCastle(own);
        world.Sieges.Remind(lord);
        world.Sieges.Begin(60);
        world.Sieges.GiveCastle(other);
        world.Sieges.Remind(lord);
        Assert.Equal("Eelers", lord.Character.Lordship); // it may still be won back
        world.Sieges.Begin(0);
        Assert.Null(lord.Character.Lordship);
    }

    /// <summary>
    /// Begin(0) is given twice. With no siege running it must leave BesiegesMirvane alone; after
    /// Begin(60) it ends a real siege and must clear it.
    /// </summary>
    [Fact]
    public void An_application_is_used_up_by_a_siege_and_not_by_the_word_that_ends_none()
    {
        using var server = new ServerHost();
        var clan = new Clan { Name = "Moles", Nation = 1, BesiegesMirvane = true };
        server.World.Clans.Store.Add(clan);
        server.World.Sieges.Begin(0);
        Assert.True(clan.BesiegesMirvane);
        server.World.Sieges.Begin(60);
        server.World.Sieges.Begin(0);
        Assert.False(clan.BesiegesMirvane);
    }

    /// <summary>
    /// No siege is begun here, yet the castle can be visited. The arrival is checked on the server
    /// and the return on the client, where 210 is the town's zone.
    /// </summary>
    [Fact]
    public void Whoever_looks_at_the_castle_returns_to_the_town_as_from_anywhere()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.TalkTo(Herald);
        client.Pick("Take me to Mirvane.");
        client.Until(() => client.OnServer.Zone.Number == Sieges.CastleZone && client.OnServer.Stage == Stage.Playing);
        UntilHeard(client, "Nobody fights for Mirvane now.");
        client.ReenterWorld();
        UntilHeard(client, "Nobody fights for Mirvane now."); // there may have been a siege when he left
        client.Wait(1);
        client.Click("btn_07");
        client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == 210);
    }

    [Fact]
    public void Who_defends_his_own_banner_is_not_sent_against_those_who_guard_it()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var world = client.Server.World;
        // The clan owns the castle before the siege begins, so the hero arrives as a defender and
        // not as an attacker.
        world.Sieges.GiveCastle(world.Clans.Found(client.OnServer, "Eelers"));
        client.Answer("The clan is founded.");
        world.Sieges.Begin(600);
        client.TalkTo(Herald);
        client.Pick("Take me to Mirvane.");
        UntilHeard(client, "The banner of Eelers flies here. Keep the attackers away from the pole until the siege ends");
        // Has to follow the wait for the defender's advice; before that the missing words would
        // prove nothing.
        Assert.DoesNotContain(client.ChatLines, line => line.Contains("Beat those", StringComparison.Ordinal));
    }

    [Fact]
    public void A_lord_who_was_away_hears_that_the_castle_is_lost()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var (sieges, clans, other) = (client.Server.World.Sieges, client.Server.World.Clans, new Clan { Name = "Moles", Nation = 1 });
        clans.Store.Add(other);
        sieges.GiveCastle(clans.Found(client.OnServer, "Eelers"));
        Return();
        UntilHeard(client, "Your clan holds Mirvane. The herald keeps its taxes for you: 30,000 Crell. Who loses the castle loses them too.");
        client.BackToCharacters();
        // The castle changes hands while he is at the choice of characters, so he can learn of it
        // only when he comes back.
        sieges.GiveCastle(other);
        client.StartSelected();
        client.UntilInWorld();
        UntilHeard(client, "Your clan has lost Mirvane, and the taxes that were left there.");
        // Counts the lines heard so far. The checks below skip that many, because the same news
        // has been told once already and would be found again.
        var lines = client.ChatLines.Length;
        Return();
        client.Wait(1);
        Assert.DoesNotContain(client.ChatLines.Skip(lines), line => line.Contains("Mirvane", StringComparison.Ordinal)); // once is enough

        // Who becomes the chief while he is away hears it, too.
        var self = client.OnServer.Clan!.Member("Tilda")!;
        // He enters once as an officer and becomes chief only after he has left. The news must
        // reach him all the same, although he was not the chief on his last visit.
        self.Fame = ClanMember.Officer;
        sieges.GiveCastle(client.OnServer.Clan!);
        Return();
        client.BackToCharacters();
        (self.Fame, lines) = (ClanMember.Chief, client.ChatLines.Length);
        sieges.GiveCastle(other);
        client.StartSelected();
        client.UntilInWorld();
        client.Until(() => client.ChatLines.Skip(lines).Any(line => line.StartsWith("Your clan has lost Mirvane", StringComparison.Ordinal)));

        void Return()
        {
            client.ReenterWorld();
        }
    }

    /// <summary>
    /// Three visits to one server with a restart after each, so the taxes have to outlast the
    /// running server. GiveCastle brings 30,000 and the siege that the clan then holds out brings
    /// 30,000 more: 60,000 on the second visit, and nothing is left for the third.
    /// </summary>
    [Fact]
    public void A_clan_that_holds_its_castle_keeps_the_taxes_that_it_has_not_levied()
    {
        using var server = new ServerHost();
        var money = 0u;
        Play(hero =>
        {
            money = hero.Character.Money;
            server.World.Sieges.GiveCastle(server.World.Clans.Found(hero, "Eelers"));
            server.World.Sieges.Begin(60);
            server.World.Sieges.Begin(0);
        });
        Play(static _ => { }, levied: 2 * 30_000);
        Play(static _ => { }, levied: 0);

        // One visit by Ada. With levied left out no taxes are asked for; 0 is different, as the
        // levy is still sent and her money must stay the same. The inner block makes her leave
        // before the server stops.
        void Play(Action<Visitor> act, uint? levied = null)
        {
            using (var ada = new Player(server))
            {
                ada.Enter("ada", "Ada");
                act(server.World.Players.Named("Ada")!);
                if (levied is { } taxes)
                {
                    ada.Send(SiegeCode.Of(SiegeCode.Taxes, SiegeCode.Levy).I16(0));
                    ada.SkipTo(Packets.WIZ_SIEGE);
                    // The expected sum is carried over in money, so each visit builds on what the
                    // earlier ones left.
                    Assert.Equal(money += taxes, server.World.Players.Named("Ada")!.Character.Money);
                }
            }
            server.Stop();
            server.Start();
        }
    }

    /// <summary>
    /// Puts three obstacles in the way in turn: an application, a running siege and taxes that wait
    /// with the herald. Once they are levied the clan can be broken up, and the castle is left
    /// without an owner.
    /// </summary>
    [Fact]
    public void A_clan_whose_money_lies_in_Mirvane_is_not_broken_up()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var (sieges, hero) = (client.Server.World.Sieges, client.OnServer);
        var clan = client.Server.World.Clans.Found(hero, "Eelers");
        client.Answer("The clan is founded.");
        clan.BesiegesMirvane = true;
        BreakUp("Your clan has applied for the siege of Mirvane.");
        sieges.Begin(600);
        BreakUp("Your clan fights for Mirvane.");
        sieges.GiveCastle(clan);
        sieges.Begin(0);
        BreakUp("The herald keeps Mirvane's taxes for your clan.");
        CGameProcMain.Send(SiegeCode.Of(SiegeCode.Taxes, SiegeCode.Levy).I16(0));
        BreakUp(null);
        client.Until(() => hero.Clan == null && sieges.Owner == null);

        // With an obstacle given, waits for the refusal and checks that the hero still has the
        // very same clan. With null it returns at once, and the caller waits for the clan to be
        // gone.
        void BreakUp(string? obstacle)
        {
            Main.m_pUIKnightsOp.MsgSend_KnightsDestroy();
            if (obstacle == null)
                return;
            UntilHeard(client, obstacle);
            Assert.Same(clan, hero.Clan);
        }
    }

    /// <summary>
    /// Ada's clan is in the castle already when Bob's arrives, and each must find exactly two
    /// residents of its own there.
    /// </summary>
    [Fact]
    public void Residents_stand_by_a_clan_that_comes_after_another()
    {
        using var server = new ServerHost(isLively: true);
        using Player ada = new(server), bob = new(server);
        server.World.Sieges.Begin(600);
        var castle = server.World.ZoneOf(Sieges.CastleZone)!;
        foreach (var (player, name, clan) in ((Player, string, string)[])[(ada, "Ada", "Eelers"), (bob, "Bob", "Moles")])
        {
            player.Enter(name, name);
            player.Until(() => server.World.Players.Named(name) is { Stage: Stage.Playing });
            var chief = server.World.Players.Named(name)!;
            server.World.Clans.Found(chief, clan).BesiegesMirvane = true;
            server.World.Travel.Send(chief, castle, castle.Plan.HomeOf(chief.Nation));
            // A Player is a bare connection with no game behind it, so the test itself has to
            // report that the new zone is loaded.
            player.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED).U16(0));
            player.Until(() => castle.Players.Count(other => other.IsResident && other.Clan == chief.Clan) == 2);
        }
    }

    [Fact]
    public void Nobody_is_struck_in_the_camp_where_he_rises()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true, Level = 40 }).Start();
        client.EnterWorld();
        var (world, me) = (client.Server.World, client.OnServer);
        world.Clans.Found(me, "Eelers").BesiegesMirvane = true;
        client.Answer("The clan is founded.");
        world.Sieges.Begin(600);
        var castle = world.ZoneOf(Sieges.CastleZone)!;
        world.Travel.Send(me, castle, castle.Plan.HomeOf(me.Nation));
        // The rivals must be there before they can be moved. With none of them the loop below
        // would do nothing and the test would pass without trying anything.
        client.Until(() => castle.Players.Exists(other => other.Clan == world.Sieges.Owner));
        client.Wait(1);
        foreach (var rival in castle.Players.Where(other => other.Clan == world.Sieges.Owner))
            rival.Place = me.Place with { X = me.Place.X + 3 };
        // Time for the rivals, who now stand three units away, to strike. Any blow that tells
        // would leave the health below its maximum.
        client.Wait(4);
        Assert.Equal(me.MaxHealth, me.Health);
    }

    [Fact]
    public void Names_tell_friend_from_foe_among_clans_of_one_nation()
    {
        const uint Friend = 0xFF60A0FF, Foe = 0xFFFF5050;
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+clan 3");
        client.Answer("The clan is founded.");
        client.Say("+level 60");
        var (world, hero) = (client.Server.World, client.OnServer);
        hero.Clan!.BesiegesMirvane = true;
        // Both clans belong to one nation, so the colours cannot come from the nation.
        Assert.Equal(hero.Nation, world.Sieges.Owner!.Nation);
        client.Say("+siege");
        var castle = world.ZoneOf(Sieges.CastleZone)!;
        client.Until(() => castle.IsBesieged && hero.Stage == Stage.Playing);
        world.Travel.Send(hero, castle, castle.Plan.HomeOf(hero.Nation));
        client.Until(() => COffline2622Siege.Active && castle.Players.Contains(hero));
        // ColoursFit leaves out the hero and would hold at once if he were alone, so it is asked
        // only when five players, he among them, have come.
        client.Until(() => castle.Players.Count == 5);
        client.Until(ColoursFit);

        var fallen = castle.Players.First(other => other.Clan != hero.Clan);
        world.Travel.Send(hero, castle, fallen.Place with { Z = fallen.Place.Z - 8 });
        client.Wait(2);
        client.Picture("siege/colours");
        // Damage equal to his whole health fells him at one blow. After he has risen the client
        // must show the right colour again.
        world.Fights.Damage(hero, fallen, fallen.Health);
        client.Within(60, () => fallen.IsAlive);
        client.Until(ColoursFit);

        // Without a clan he stands by nobody.
        hero.Clan!.BesiegesMirvane = false;
        Main.m_pUIKnightsOp.MsgSend_KnightsDestroy();
        client.Until(() => hero.Clan == null);
        // Without a clan he must see the others in some third colour. Null is ruled out too, so
        // the wait goes on while the client does not know one of them.
        client.Until(() => castle.Players.TrueForAll(other => other == hero || ColourOf(other) is not (null or Friend or Foe)));

        bool ColoursFit() => castle.Players.TrueForAll(other => other == hero || ColourOf(other) == (other.Clan == hero.Clan ? Friend : Foe));

        // Looks the player up in the client by the server's id. Null means that the client does
        // not know him, and then ColoursFit fails, as null equals neither colour.
        static uint? ColourOf(Visitor other) => CGameBase.s_pOPMgr!.UPCGetByID(other.Id, false)?.m_InfoBase.crID;
    }

    [Fact]
    public void Clocks_owners_and_lists_bear_whatever_comes()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var me = BagPlay.Me;
        Hear(SiegeCode.Ranking, SiegeCode.Clans, ranking => Enumerable.Range(1, 3).Aggregate(ranking.U16(10),
            (list, n) => list.U16((ushort)n).U16(0).Text16("Clan" + n).U8(0).U16(9).U8(0).U8((byte)n)).U16(4));
        // Rows are counted from 0, so the third clan stands in grp_user_2 and grp_user_3 must stay
        // hidden.
        var row = COfflineUI.Find(Main.m_pUISiegeRank25, "grp_user_2")!;
        Assert.Equal(("Clan3", true, false), (row.TextOf("txt_name"), row.m_bVisible, COfflineUI.Find(Main.m_pUISiegeRank25, "grp_user_3")!.m_bVisible));
        // The count claims 99 entries, but one whole entry follows and then one that breaks off
        // after its name. Two rows must come of it, and reading must stop where the message ends.
        Hear(SiegeCode.Application, SiegeCode.Applicants, list => list.U8(99).I16(0).Text8("Eelers").U8(1).I16(3).I16(0).Text8("Cut"));
        Assert.Equal(("Eelers", 2), (Cell(Main.m_pUIOfflineSiegePetition, "list_knights"), List(Main.m_pUIOfflineSiegePetition, "list_knights").GetCount()));
        // Day 7 becomes Sunday, and the numbers 9 and 5 become 09:05 with their zeros filled in.
        Hear(SiegeCode.Information, SiegeCode.Schedule, schedule => schedule.I16(0).I16(2).U8(7).U8(9).U8(5));
        Assert.Equal(("Sudden siege", "Sunday", "09:05"), (Cell(Main.m_pUIOfflineSiegeSchedule, "list_warfare"),
            Cell(Main.m_pUIOfflineSiegeSchedule, "list_day"), Cell(Main.m_pUIOfflineSiegeSchedule, "list_time")));
        // Day 0 comes without a time and must empty the list that still shows the Sunday from
        // before.
        Hear(SiegeCode.Information, SiegeCode.Schedule, schedule => schedule.I16(0).I16(2).U8(0));
        Assert.Equal(0, List(Main.m_pUIOfflineSiegeSchedule, "list_day").GetCount());

        // The name of an owner whom nobody knows is asked for every ten seconds at most.
        var asked = client.SentBy(() => Hear(SiegeCode.Flag, 0, flag => flag.U16(77)));
        Assert.Equal(("6D03050000", "#77", 0), (asked, COffline2622Siege.OwnerName, COffline2622Siege.OwnerVersion));
        // Asked again at once, so nothing may be sent. After 10.1 seconds the same question goes
        // out once more.
        Assert.Equal("", client.SentBy(() => Main.ClanName25(77)));
        client.Wait(10.1f);
        Assert.Equal(asked, client.SentBy(() => Main.ClanName25(77)));
        // This message does not carry the number 77. Its name is given to the owner whom the flag
        // named before.
        Hear(SiegeCode.Information, SiegeCode.Owner, owner => owner.I16(0).U8(0).Text8("Far").U8(1).I16(3));
        Assert.Equal(("Far", "Far"), (COffline2622Siege.OwnerName, Main.ClanName25(77)));
        client.Hear(PacketWriter.Of(Packets.WIZ_KNIGHTS_LIST).U8(ClanCode.NameRemoved).I16(77));
        Assert.Equal("#77", Main.ClanName25(77)); // the next clan may get its number

        CPlayerOther enemy = new() { m_InfoBase = { iKnightsID = 7 } };
        me.m_InfoBase.iKnightsID = 5;
        // 3,725 seconds are 62 minutes and 5 seconds. The clock shows 62:05 and makes no hours of
        // them.
        COffline2622Siege.OnTimer25(3725);
        // The answer has three values: null while the hero is outside Mirvane, and true or false
        // once he is there.
        Assert.Null(COffline2622Siege.PlayersHostile(me, enemy));
        me.m_InfoExt.iZoneCur = COffline2622Siege.ZONE_MIRVANE;
        COffline2622Siege.Refresh();
        Assert.Equal("Siege: 62:05", COffline2622Siege.s_pWindow!.TextOf("str_info_1"));
        Assert.True(COffline2622Siege.PlayersHostile(me, enemy));
        (me.m_InfoBase.iAllianceID, enemy.m_iOfflineAllianceID) = (3, 3);
        Assert.False(COffline2622Siege.PlayersHostile(me, enemy));
        // The owner's number comes low byte first, so 7 and 0 make 7. Just one more byte follows,
        // and OwnerVersion must stay 0.
        COffline2622Siege.RecvFlag(Packet.Wrap([2, 7, 0, 1], 0, 4));
        Assert.Equal((true, 7, 0, "#7"), (COffline2622Siege.Active, COffline2622Siege.OwnerClanID, COffline2622Siege.OwnerVersion, COffline2622Siege.OwnerName));
        COffline2622Siege.OnTimer25(0);
        // The shared alliance is taken away first, so the false below comes from the end of the
        // siege and not from friendship.
        enemy.m_iOfflineAllianceID = 0;
        Assert.False(COffline2622Siege.PlayersHostile(me, enemy));
        Assert.False(COffline2622Siege.s_pSituation!.m_bVisible);

        void Hear(byte operation, byte type, Func<PacketWriter, PacketWriter> body) => client.Hear(body(SiegeCode.Of(operation, type)));
    }

    [Fact]
    public void The_columns_of_the_applications_scroll_and_light_up_together()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.Hear(Enumerable.Range(1, 30).Aggregate(SiegeCode.Of(SiegeCode.Application, SiegeCode.Applicants).U8(30),
            (list, n) => list.I16((short)n).Text8("Clan" + n).U8(2).I16((short)n)));
        var window = Main.m_pUIOfflineSiegePetition!;
        CGameProcMain.OfflineOpen(window);
        CQ7UIList[] columns = [List(window, "list_knights"), List(window, "list_nation"), List(window, "list_number")];
        client.Point(columns[0]);
        client.Roll(-2);
        // The click falls in the second column, and the other two must take over its choice.
        client.Click(columns[1].m_ListString[1]);
        client.Picture("siege/columns");
        // Item 1 of an unscrolled list would be row 1. A row of at least 2 shows that the
        // scrolling was counted in.
        Assert.InRange(columns[0].m_iCurSel, 2, 29);
        Assert.InRange(Place(columns[0]), 0.01f, 0.99f);
        Assert.All(columns, column => Assert.Equal(columns[0].m_iCurSel, column.m_iCurSel));
        Assert.All(columns, column => Assert.Equal(Place(columns[0]), Place(column), 0.01f));

        // Gives the scroll position on a scale from 0 to 1. A list that the bridge does not find
        // gives -1, which fails the range check above.
        static float Place(CQ7UIList list) => PortBridge.Current!.Find(list, out var node) ? node.Go.Get<GuiScrollView>()!.Place.Y : -1;
    }

    [Fact]
    public void Without_the_later_windows_a_button_opens_the_state_of_the_siege()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        // Sets up by hand the windows used when s_bLoadFailed25 is true. They, the flag and the
        // zone must be in place before the step, after which the button can be clicked.
        Main.m_pUISiegeInfo25 = CGameProcMain.LoadNpcWnd25<CUIClanSub25>(@"UI\co_siegewarfare.uif");
        Main.m_pUISiegeOpen25 = new CUISiegeOpen25().From(@"UI\co_siegewarfare_situation_open.uif").Hidden();
        COffline2622Siege.s_bLoadFailed25 = true;
        BagPlay.Me.m_InfoExt.iZoneCur = COffline2622Siege.ZONE_MIRVANE;
        client.Step();
        client.Click("btn_siegewarfare_situation");
        Assert.True(Main.m_pUISiegeRank25!.m_bVisible);
        Assert.Equal("Castle owner: -", Main.m_pUISiegeInfo25!.TextOf("str_info_3"));
        // Leaving Mirvane is enough: the next step must hide all three windows without a click.
        BagPlay.Me.m_InfoExt.iZoneCur = 210;
        client.Step();
        Assert.False(Main.m_pUISiegeOpen25!.m_bVisible || Main.m_pUISiegeInfo25!.m_bVisible || Main.m_pUISiegeRank25!.m_bVisible);
    }

    [Fact]
    public void On_small_screens_the_clock_has_shorter_lines()
    {
        using var client = new WholeClient(new ClientSetup { Set = UiSet.Mobil, Language = "TR" }).Start();
        client.EnterWorld();
        BagPlay.Me.m_InfoExt.iZoneCur = COffline2622Siege.ZONE_MIRVANE;
        // The bytes 65 and 0 are the seconds left, low byte first, shown as 1:05. The 2 is the
        // length of the name, an H and a blank, and the blank must not show in the window.
        COffline2622Siege.RecvFlag(Packet.Wrap([1, 0, 0, 0, 0, 0, 0, 61, 0, 0, 0, 65, 0, 2, (byte)'H', (byte)' '], 0, 16));
        var clock = COffline2622Siege.s_pWindow!;
        Assert.Equal(("Kuşatma: 1:05", "Sahip: H"), (clock.TextOf("str_info_1"), clock.TextOf("str_info_3")));
        COffline2622Siege.OpenWindow();
        client.Picture("siege/small");
    }

    private static void BeatDefenders(WholeClient client)
    {
        var (world, me) = (client.Server.World, client.OnServer);
        // Looks again in each round for the nearest living member of the owner's clan within 15,
        // since the beaten drop out and others may come near. MinBy gives null when nobody is
        // left, which ends the loop.
        while (me.Zone.Players.Where(other => other.Clan == world.Sieges.Owner && other.IsAlive && other.DistanceTo(me) < 15).MinBy(me.DistanceTo) is { } defender)
            client.Beat(defender);
    }

    /// <summary>
    /// Compares only the beginning of a line, so a test may give the first words of a longer
    /// sentence, and accepts it from the chat or from the info lines.
    /// </summary>
    private static void UntilHeard(WholeClient client, string words) =>
        client.Until(() => client.ChatLines.Concat(client.InfoLines).Any(line => line.StartsWith(words, StringComparison.Ordinal)), words);

    /// <summary>
    /// Needs a hero in the town whose clan holds Mirvane with 30,000 Crell still to be levied. It
    /// collects them first and then changes a tax.
    /// </summary>
    private static void Levy(WholeClient client)
    {
        var money = BagPlay.Me.m_InfoExt.iGold;
        OpenCastle(client);
        Assert.Equal("Dungeon 5,000 / Pellisar 15,000 / Mirvane 10,000 Crell", Main.m_pUIOfflineSiegeAdmin!.TextOf("text_tax"));
        client.Picture("siege/castle");
        client.Click("btn_taxcollection");
        client.Until(() => Main.m_pUIOfflineSiegeCollect!.TextOf("text_tax") == "Collected: 30,000 Crell");
        client.Click("btn_levy");
        UntilTold(client, "You have levied 30,000 Crell.");
        client.Until(() => BagPlay.Me.m_InfoExt.iGold == money + 30_000);

        OpenCastle(client);
        client.Click("btn_taxchange");
        client.Click("btn_pellisar");
        // One press brings the tax to the 6 percent that the answer below confirms.
        client.Click("btn_up");
        client.Picture("siege/rate");
        client.Click("btn_ok");
        UntilTold(client, "Pellisar pays 6 percent now.");
        Main.OfflineOpenRate(SiegeCode.DungeonFee);
        // Written straight into the field to spare many presses. One press more must give
        // 1,000,000, and btn_ok must then send no siege message.
        Main.m_iOfflineRateValue = 995_000;
        client.Click("btn_up");
        Assert.Equal("1,000,000", Main.m_pUIOfflineSiegeRate!.TextOf("text_money"));
        Assert.False(client.Sends(Packets.WIZ_SIEGE, () => client.Click("btn_ok")));
    }

    private static void OpenCastle(WholeClient client)
    {
        client.TalkTo(Herald);
        client.Pick("How is my castle doing?");
        client.Until(() => Main.m_pUIOfflineSiegeAdmin!.m_bVisible);
    }

    /// <summary>
    /// Stricter than UntilHeard: the whole line must match, and it must stand among the info lines.
    /// </summary>
    private static void UntilTold(WholeClient client, string line) => client.Until(() => client.InfoLines.Contains(line), line);

    private static CQ7UIList List(CQ7UIBase? window, string id) => COfflineUI.Find<CQ7UIList>(window, id)!;

    /// <summary>
    /// Reads the first row. Without one the result is null, so a wait for a name goes on until the
    /// list is filled.
    /// </summary>
    private static string? Cell(CQ7UIBase? window, string id) => List(window, id).GetChildStrFromList(0)?.m_szString;
}
