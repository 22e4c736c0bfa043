/*
 * Plays the events through a running client and its practice server together. A test types chat
 * commands, presses keys or clicks windows, then waits with Until or Within for the client to show
 * the result; where chance would decide, it reaches into the server through _play.World to deal
 * damage, move someone or send him home. Client zone numbers are ten times the server's, as 21 and
 * 210 for the town. ArriveIn waits for both sides before a test goes on, and AssertNothingLeft
 * checks that the screen is clear afterwards. Later tests skip the server and feed handwritten
 * messages to the client through Tell and Client.Hear.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The events of the server as a player goes through them, from the word that starts each to the empty screen after it.</summary>
public sealed class EventTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new object of this class for each test, so each one starts its own client
    /// and server, and Dispose ends them.
    /// </summary>
    private readonly BagPlay _play = new(new ClientSetup { Size = (1024, 768), IsLively = true });

    private WholeClient Client => _play.Client;

    private CGameProcMain Main => _play.Main;

    /// <summary>
    /// One window serves several events: the border war and the chaos dungeon both open it, with
    /// different titles and counts.
    /// </summary>
    private CUITempleEnter25 Entry => Main.m_pUIBdwEnter25!;

    // Every window that an event may leave behind.
    private IEnumerable<CQ7UIBase> Shown => new CQ7UIBase?[]
    {
        Main.m_pUITimer25, Main.m_pUIBdwEnter25, Main.m_pUIChaosEnter25, Main.m_pUIBorderScore25, Main.m_pUITorvekRank25, Main.m_pUITorvekChapter25,
        Main.m_pUIScore25, Main.m_pUILunaScore25, Main.m_pUIBattleScore25, Main.m_pUIFullMoon25, COffline2622TorvekRank.s_pInstance,
        COffline2622TorvekChapter.s_pInstance, COffline2622TorvekFloor.s_pInstance, COffline2622NestIndun.s_pInstance, COffline2622Anger.s_pInstance,
        COffline2622Ladder.s_pInstance,
    }.OfType<CQ7UIBase>().Where(window => window.m_bVisible);

    /// <summary>
    /// Text of the latest message box, or null if there is no box or it has no such text.
    /// AssertNothingLeft relies on that null.
    /// </summary>
    private static string? Question => CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef?.GetChildByID<CQ7UIString>("Text_Message")?.m_szString;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void An_event_of_the_calendar_begins_when_its_time_has_come()
    {
        var clock = new StoppedClock();
        // The result is discarded because the test needs nothing from the calendar but its effect
        // on the world; the clock passed in is what moves it.
        _ = new EventCalendar(Client.Server.World, clock);
        Client.Say("+level 40");
        Client.Until(() => BagPlay.Me.m_InfoBase.iLevel == 40);
        // Five minutes before the hour brings just the notice. The entry window must stay closed
        // until the clock reads 20:00.
        clock.Now = new(2025, 3, 9, 19, 55, 0, TimeSpan.Zero);
        Client.Until(() => Client.InfoLines.Any(line => line.StartsWith("The Border Defense War gathers in five minutes", StringComparison.Ordinal)));
        // Gives a window that opens too early the time to appear before its absence is checked.
        Client.Wait(3);
        Client.Picture("events/border_notice");
        Assert.False(Entry.m_bVisible);
        clock.Now = new(2025, 3, 9, 20, 0, 0, TimeSpan.Zero);
        Client.Until(() => Entry.m_bVisible && Entry.TextOf("str_title") == "Border Defense War");
    }

    [Fact]
    public void Who_is_hurt_while_he_is_asked_whether_to_leave_reads_why_he_stays()
    {
        var (hero, mountain) = (_play.OnServer, _play.World.ZoneOf(87)!);
        // Sends him to the mountain directly, without starting its event through the calendar or a
        // chat command.
        _play.World.Travel.Send(hero, mountain, mountain.Plan.HomeOf(hero.Nation));
        Client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == 870 && hero.Stage == Stage.Playing);
        Client.UntilInWorld();
        Client.Say("/town");
        // The question has to be open before he is hurt, since the point is that health is judged
        // again when he answers.
        Client.Until(() => Client.Message != null);
        // Two thirds of his health are taken, so a third is left, which is below the half that
        // leaving needs.
        _play.World.Fights.Damage(hero, hero, hero.Health * 2 / 3);
        // Waits until the client too knows of the loss; doubling the health avoids a division.
        Client.Until(() => 2 * BagPlay.Me.m_InfoBase.iHP < BagPlay.Me.m_InfoBase.iHPMax);
        Client.Answer("Leave the event?", "Btn_Yes");
        Client.UntilTold("You need half of your health");
    }

    [Fact]
    public void What_fell_into_the_machines_sleep_does_not_begin()
    {
        var clock = new StoppedClock();
        _ = new EventCalendar(Client.Server.World, clock);
        Client.Say("+level 40");
        Client.Until(() => BagPlay.Me.m_InfoBase.iLevel == 40);
        // The clock jumps eight hours in one step, as after a machine's sleep, so any start in
        // between is passed over rather than made up for.
        clock.Now += TimeSpan.FromHours(8);
        // Without this wait the checks below could pass merely because nothing had had time to
        // happen.
        Client.Wait(3);
        Assert.False(Entry.m_bVisible);
        Assert.DoesNotContain(Client.InfoLines, line => line.Contains("in five minutes", StringComparison.Ordinal));
    }

    [Fact]
    public void The_border_war_is_announced_joined_scored_and_leaves_nothing()
    {
        Client.Say("+event");
        // The word alone lists the events, and the list must name the border war.
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("+event border", StringComparison.Ordinal)));
        Client.Say("+level 40");
        Client.Until(() => BagPlay.Me.m_InfoBase.iLevel == 40);
        Client.Say("+event border");
        // The count reads 0 only after the server's figures have arrived, so this also waits for
        // them.
        Client.Until(() => Entry.m_bVisible && Entry.TextOf("txt_vant_0") == "0");
        Assert.Equal("Border Defense War", Entry.TextOf("str_title"));
        Client.Wait(1);
        Client.Picture("events/border_announced");
        Client.Say("Who comes along?"); // the window does not keep the Return

        Client.Click(Entry.Control("btn_enter"));
        // The button turns into a cancel button, and the server counts him, so the figure goes
        // from 0 to 1.
        Client.Until(() => Entry.Control("btn_cancel").m_bVisible && Entry.TextOf("txt_vant_0") == "1");
        Assert.Equal("Border Defense War: registered.", _play.LastLine);
        // Cancelling must take him off the count again and leave him free to register a second
        // time.
        Client.Click(Entry.Control("btn_cancel"));
        Client.Until(() => Entry.Control("btn_enter").m_bVisible && Entry.TextOf("txt_vant_0") == "0");
        Client.Click(Entry.Control("btn_enter"));
        Client.Until(() => Entry.m_bJoined);
        Client.Picture("events/border_joined");

        Client.Wait(Temples.SecondsWhenAllCome);
        // 840 is the client's number for the border zone.
        ArriveIn(840);
        Assert.False(Entry.m_bVisible);
        var score = Main.m_pUIBorderScore25!;
        Client.Until(() => score.m_bVisible && score.TextOf("str_endTime").Length > 0);
        // Residents do the fighting, so it is open which side scores first; either one is enough.
        Client.Within(120, () => score.TextOf("str_dvscore") != "0" || score.TextOf("str_vnscore") != "0");
        Client.Strike(Key.LeftAlt);
        // Title and scores are read in the same condition, since the fight goes on and a score
        // noted earlier could be out of date.
        Client.Until(() => COffline2622Ladder.s_pInstance is { } ladder
            && ladder.TextOf("txt_title") == $"Dorvask {score.TextOf("str_dvscore")} : {score.TextOf("str_vnscore")} Vantiel");
        Client.Picture("events/border_scored");
        Client.Strike(Key.LeftAlt);

        // The war ends by itself and sends him home. Within allows up to 300 seconds for that.
        Client.Within(300, () => BagPlay.Me.m_InfoExt.iZoneCur == 210);
        ArriveIn(210);
        // Who wins is not fixed, so each of the three possible results is accepted.
        Assert.Contains(Client.InfoLines, line => line is "Border Defense War: Dorvask" or "Border Defense War: Vantiel" or "Border Defense War: Draw");
        AssertNothingLeft();
        // The hidden score window must be reset too, or the next war would open with the old
        // figures.
        Assert.Equal((0, "0", "0"), (Main.m_iTempleEvent25, score.TextOf("str_dvscore"), score.TextOf("str_vnscore")));
    }

    [Fact]
    public void The_chaos_dungeon_counts_heads_and_the_mountain_shows_its_time()
    {
        Client.Say("+level 12");
        Client.Until(() => BagPlay.Me.m_InfoBase.iLevel == 12);
        Client.Say("+event chaos");
        Client.Until(() => Entry.m_bVisible && Entry.TextOf("txt_vant_0") == "0");
        // This event has no two sides, so the first label is a heading and the one count stands in
        // txt_vant_0.
        Assert.Equal("Participants", Entry.TextOf("txt_dorv_0"));
        Client.Click(Entry.Control("btn_enter"));
        Client.Until(() => Entry.TextOf("txt_vant_0") == "1");
        Client.Picture("events/chaos_joined");
        Client.Within(2 * Temples.SecondsWhenAllCome, () => BagPlay.Me.m_InfoExt.iZoneCur == 850); // nobody else is awaited
        ArriveIn(850);
        Client.Until(() => Main.m_pUITimer25!.m_bVisible);
        // The rival is a resident, so he can be felled without a second client.
        var (hero, rival) = (_play.OnServer, _play.OnServer.Zone.Players.First(other => other.IsResident));
        // Damage equal to his full health fells him in one call, and the hero is credited with the
        // kill.
        _play.World.Fights.Damage(hero, rival, rival.Health);
        Client.Until(() => Client.ChatLines.Any(line => line.StartsWith("You have felled 1", StringComparison.Ordinal)));
        Client.Wait(20);
        Client.Picture("events/chaos");
        Client.Within(180, () => BagPlay.Me.m_InfoExt.iZoneCur == 210);
        ArriveIn(210);
        AssertNothingLeft();

        // Too low for it, so nothing is offered, and the event ends without anybody.
        Client.Say("+event mountain");
        // The client learns which event is running even though its window stays closed for a
        // character of level 12.
        Client.Until(() => Main.m_iTempleEvent25 == CGameProcMain.EVENT_SABRUNT25);
        Assert.False(Entry.m_bVisible);
        // Nobody can have joined, so once the time to join has run out the event closes and its
        // number returns to 0.
        Client.Wait(Temples.SecondsToJoin);
        Client.Until(() => Main.m_iTempleEvent25 == 0);
        AssertNothingLeft();
    }

    [Fact]
    public void The_moon_war_shows_its_scores_until_one_leaves_dies_or_changes_the_character()
    {
        // The second character is needed at the end, where the player changes to it in the middle
        // of a war.
        _play.AddCharacter(1, "Osric");
        Client.Say("+event moon");
        ArriveIn(640);
        var (scores, monuments) = (Main.m_pUILunaScore25!, Main.m_pUIBattleScore25!);
        Client.Until(() => scores.m_bVisible && monuments.m_bVisible && scores.TextOf("str_runa_score_1") != "0");
        // Two windows show the remaining time, and they must agree.
        Assert.Equal(Main.m_pUITimer25!.TextOf("str_time"), monuments.TextOf("str_time"));
        Client.Picture("events/moon_war");
        // The end of a different event arrives in the middle of this one. It must not take away
        // the timer that still belongs to the moon war.
        Tell(10, message => message.U8(0).U8(0).U8(1)); // another event has ended
        Client.Wait(1);
        Assert.True(Main.m_pUITimer25!.m_bVisible);
        Client.Strike(Key.M);
        // The map has to mark seven monuments as goals.
        Client.Until(() => COffline2622GlobalMap.s_BolgeNpc25.Count(place => place is { IsGoal: true, Ad: "Monument" }) == 7);
        Client.Wait(0.5f);
        Client.Picture("events/moon_war_map");
        Client.Strike(Key.M);

        // Any creature will do as the attacker, even one from another zone, because the damage is
        // dealt by a direct call.
        var boar = _play.World.Zones.SelectMany(zone => zone.Creatures).First();
        _play.World.Fights.Damage(boar, _play.OnServer, _play.OnServer.Health);
        Client.Until(() => BagPlay.Me.IsDead());
        Client.Wait(2);
        Client.Picture("events/moon_war_dead");
        _play.World.Vitals.Revive(_play.OnServer);
        Client.Until(() => BagPlay.Me.IsAlive());
        // Dying and being revived is not leaving, so both score windows stay.
        Assert.True(scores.m_bVisible && monuments.m_bVisible);
        // First way out: a change of zone.
        Client.Say("+zone 21");
        ArriveIn(210);
        AssertNothingLeft();

        // Second way out: the event is entered again and left through the character selection.
        Client.Say("+event moon");
        ArriveIn(640);
        Client.Until(() => scores.m_bVisible);
        CGameProcedure.BeginReconnectToCharacterSelect25(0.5f);
        Client.Until<CGameProcCharacterSelect>();
        Client.UntilCharactersStand();
        // Moves on to the other character, so what is checked next belongs to someone who was not
        // in the war.
        Client.Click("btn_right");
        Client.UntilCharactersStand();
        Client.StartSelected();
        Client.UntilInWorld();
        // The newcomer stands in the town, and the values of the former war are back at their
        // start: -1 for the score, 0 for the monument.
        Assert.Equal((210, -1, 0), (BagPlay.Me.m_InfoExt.iZoneCur, Main.m_iLunaDorvask25, Main.m_Monuments25[1]));
        AssertNothingLeft();
    }

    [Fact]
    public void Residents_strike_no_player_out_of_a_tent_in_which_he_cannot_strike_them()
    {
        var (hero, heath, blows, hidden) = (_play.OnServer, _play.World.ZoneOf(96)!, 0, 0);
        Client.Say("+level 40");
        Client.Until(() => BagPlay.Me.m_InfoBase.iLevel == 40);
        // Opens the event straight on its zone with the hero as a participant, so no time to join
        // has to pass.
        heath.Event!.Open(hero);
        ArriveIn(960);
        // Hero and enemies share z 92.6 and stand 146.2 - 137.6 = 8.6 apart along x, so the
        // straight line between them runs through the tent.
        _play.World.Travel.Jump(hero, new Spot(146.2f, 92.6f));
        foreach (var enemy in heath.Players.Where(other => other.Nation != hero.Nation))
            enemy.Place = new Spot(137.6f, 92.6f); // the tent is in between
        hero.Hears = packet =>
        {
            // In an attack message the attacker's number starts at byte 3 and the target's at byte
            // 7. Blows at others are ignored.
            if (packet[0] != Packets.WIZ_ATTACK || BitConverter.ToUInt32(packet, 7) != hero.Id)
                return;
            blows++;
            // The line of sight is judged at the moment of the blow, while both still stand where
            // it was struck.
            hidden += heath.IsClear(hero.Place, heath.Find(BitConverter.ToUInt32(packet, 3))!.Place) ? 0 : 1;
        };
        // Six blows must reach him first; with none, the check below would prove nothing.
        Client.Until(() => blows == 6);
        Assert.Equal(0, hidden);
    }

    [Fact]
    public void Who_is_struck_past_the_corner_of_a_barricade_strikes_back_with_a_skill()
    {
        const uint shove = 201003;
        var (hero, heath) = (_play.OnServer, _play.World.ZoneOf(64)!);
        Client.Say("+level 40");
        Client.Until(() => BagPlay.Me.m_InfoBase.iLevel == 40);
        heath.Event!.Open(hero);
        ArriveIn(640);
        var enemy = heath.Players.First(other => other.Nation != hero.Nation);
        // The two stand 0.85 and 1.45 apart along the axes, about 1.7 in all, with the corner of
        // the barricade between them.
        _play.World.Travel.Jump(hero, new Spot(121.05f, 119.25f));
        _play.World.Travel.Jump(enemy, new Spot(121.9f, 117.8f));
        // This blow is what gives the hero his right to answer, so it has to come before the
        // skill.
        _play.World.Fights.Strike(enemy, hero);
        // The client notes when someone struck the player. Waiting for a mark less than a second
        // old makes sure that the blow has arrived.
        Client.Until(() => Seen() is { } striker && CQ7Base.TimeGet() - striker.m_fStruckAtMe < 1);
        // Both figures are set again on the client, since they may have moved since the jump.
        Stand(BagPlay.Me, 121.05f, 119.25f); // touches the stakes
        Stand(Seen()!, 121.9f, 117.8f);
        // Proves that the line is covered, so that the skill below is allowed because of the blow
        // and not because the view is open.
        Assert.True(Sight.IsCovered(Seen()!, BagPlay.Me.Position()));
        // Should the skill be refused, the last info line appears as the reason in the test's
        // failure.
        Assert.True(Main.m_pMagicSkillMng.MsgSend_MagicProcess((int)enemy.Id, CGameBase.s_pTbl_Skill.Find(shove)!), Client.InfoLines[^1]);

        // Null as long as the client has not been told of the enemy.
        CPlayerBase? Seen() => CGameBase.CharacterGetByID((int)enemy.Id, true);

        // Keeps the character's height and changes just x and z.
        static void Stand(CPlayerBase character, float x, float z) => character.PositionSet(x, character.Position().y, z, true);
    }

    [Fact]
    public void Who_has_died_in_an_event_leaves_no_corpse_in_the_town_after_it()
    {
        var hero = _play.OnServer;
        // The second player has no client of his own, so the test must send for him what a client
        // would, as Arrive does below.
        using var other = new Player(Client.Server);
        other.Enter("bob", "Bob");
        Client.Until(() => _play.World.Players.Named("Bob") != null);
        var fallen = _play.World.Players.Named("Bob")!;
        // Both are taken into the event together, so that the hero's client sees the other one
        // die.
        _play.World.ZoneOf(64)!.Event!.Open(hero, fallen);
        Arrive();
        Client.Until(() => Seen() != null);
        _play.World.Fights.Damage(hero, fallen, fallen.Health);
        Client.Until(() => Seen()!.IsDead());
        // The dead player goes home as well; both end in the town, where the client meets him
        // again under the same number.
        _play.World.Events.SendHome(hero);
        _play.World.Events.SendHome(fallen);
        Client.Until(() => hero is { Stage: Stage.Playing, Zone.Number: 21 });
        Arrive();
        // He must be seen alive in the town before the corpse is looked for, or its absence could
        // just mean that he has not appeared yet.
        Client.Until(() => Seen()?.IsAlive() == true);
        Assert.Null(CGameBase.s_pOPMgr!.CorpseGetByID((int)fallen.Id));

        // Must also find him while he is dead, since the test waits for exactly that.
        CPlayerOther? Seen() => CGameBase.s_pOPMgr!.UPCGetByID((int)fallen.Id, false);

        // Confirms the loaded zone in Bob's name. The message counts once he is travelling, so
        // that is awaited first, and his return to play after it.
        void Arrive()
        {
            Client.Until(() => fallen.Stage == Stage.Travelling);
            other.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED).U16(0));
            Client.Until(() => fallen.Stage == Stage.Playing);
        }
    }

    [Fact]
    public void The_tower_is_climbed_with_entrances_then_certificates_and_left_for_the_town()
    {
        Client.Say("+event tower");
        Client.Until(() => COffline2622TorvekRank.s_pInstance is { m_bVisible: true });
        var rank = COffline2622TorvekRank.s_pInstance!;
        // The starting state: a resident leads the list, two entrances are left and the player has
        // no rank.
        Assert.Equal(("Wen", "03:12", "2", "None yet"), (rank.TextOf("str_Board00"), rank.TextOf("str_Board01"), rank.TextOf("str_EnterCount"), rank.TextOf("str_MyRank")));
        Client.Picture("events/tower_ranks");
        // The second chapter is still closed, so a click on it must not even send a request.
        Assert.False(Client.Sends(Packets.WIZ_EVENT, () => Client.Click(rank.Control("Btn_Chapter2"))));
        Client.Click(rank.Control("Btn_Chapter1"));
        ArriveIn(950);
        Client.Until(() => COffline2622TorvekChapter.s_pInstance is { m_bVisible: true } && !rank.m_bVisible);
        var chapter = COffline2622TorvekChapter.s_pInstance!;
        Assert.True(COffline2622TorvekFloor.s_pInstance!.m_bVisible);
        Client.Picture("events/tower_floor");
        // Changes to the small form of the clock, which has its own texts under base_s; the large
        // one keeps them under base_L.
        Client.Click(chapter.Control("Btn_OnS"));
        Client.Wait(2);
        Assert.Equal("1-1", chapter.Control("base_s").TextOf("str_Chapter"));
        Client.Picture("events/tower_small");
        Client.Click(chapter.Control("btn_OnL"));
        // Felling all monsters of a part brings the next, so the label has to read 1-2 and then
        // 1-3.
        for (var part = 2; part <= 3; part++)
        {
            FellAll();
            Client.Until(() => chapter.Control("base_L").TextOf("str_Chapter") == $"Torvek's Tower: 1-{part}");
        }
        // The third felling finishes the chapter, and the clock shows Clear instead of a time.
        FellAll();
        Client.Until(() => chapter.Control("base_L").TextOf("str_Time") == "Clear");
        Client.Picture("events/tower_clear");
        ArriveIn(210);
        AssertNothingLeft();

        Client.Say("+event tower");
        Client.Until(() => rank.m_bVisible);
        // His time now leads the list, ahead of the resident who led it before.
        Assert.Equal(("1", "Tilda"), (rank.TextOf("str_MyRank"), rank.TextOf("str_Board00")));
        // Clearing the first chapter has opened the second, so the click that sent nothing before
        // now takes him in.
        Client.Click(rank.Control("Btn_Chapter2"));
        ArriveIn(950);
        // Leaving early by the town command uses up the second entrance all the same.
        Client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_TOWN]);
        Client.Answer("Do you wish to return to town?", "Btn_Yes");
        ArriveIn(210);
        AssertNothingLeft();

        Client.Say("+event tower");
        Client.Until(() => rank is { m_bVisible: true, m_iEntrances: 0 });
        Client.Click(rank.Control("Btn_Chapter1"));
        // With no entrance and no certificate he is turned away by a message.
        Client.Answer("No entrance left.");
        _play.Give(COffline2622Torvek.CERTIFICATE_OF_TORVEK);
        Client.Click(rank.Control("Btn_Chapter1"));
        Client.Answer("Use a Certificate of Torvek?", "Btn_Yes");
        ArriveIn(950);
        // The certificate paid for this entrance and is gone from the bag.
        Assert.Equal(0, COffline2622Torvek.CountInBag(COffline2622Torvek.CERTIFICATE_OF_TORVEK));
        Client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_TOWN]);
        // The question is left open on purpose while the server sends him home; AssertNothingLeft
        // then checks that it has closed too.
        Client.Until(() => Question != null);
        _play.World.Events.SendHome(_play.OnServer);
        ArriveIn(210);
        AssertNothingLeft();
    }

    [Fact]
    public void What_was_won_in_the_tower_outlives_the_realm_and_each_day_has_its_entrances()
    {
        Client.Say("+event tower");
        Client.Until(() => COffline2622TorvekRank.s_pInstance is { m_bVisible: true });
        Client.Click(COffline2622TorvekRank.s_pInstance!.Control("Btn_Chapter1"));
        ArriveIn(950);
        for (var part = 1; part <= 3; part++)
        {
            // Waits for the number of the part, so that the monsters felled are those of the new
            // part and not the remains of the last.
            Client.Until(() => COffline2622TorvekChapter.s_pInstance is { m_bVisible: true } chapter && chapter.m_iSub == part);
            FellAll();
        }
        // The result must have reached the client before everything is stopped below.
        Client.Until(() => COffline2622TorvekChapter.s_pInstance!.m_bResult);

        // The first round restarts on the same day, where one of two entrances is left; the second
        // restarts a day later, where both are back.
        foreach (var (days, entrances) in new[] { (0, 1u), (1, 2u) })
        {
            // The client stops before the server and starts after it, and the time is moved while
            // both are down.
            Client.Stop();
            Client.Server.Stop();
            Client.ServerTime += TimeSpan.FromDays(days);
            Client.Server.Start();
            Client.Start();
            Client.EnterWorld();
            Client.Say("+event tower");
            Client.Until(() => COffline2622TorvekRank.s_pInstance is { m_bVisible: true });
            var rank = COffline2622TorvekRank.s_pInstance!;
            // Rank and the two open chapters survive both restarts; the entrances alone change
            // with the day.
            Assert.Equal(("1", 2u, entrances), (rank.TextOf("str_MyRank"), rank.m_iOpenStages, rank.m_iEntrances));
        }
    }

    [Fact]
    public void A_monster_stone_opens_its_dungeon_for_the_strong()
    {
        Client.Say("+event stone");
        // The word gives him one stone, which has to last for both attempts below.
        Client.Until(() => COffline2622Torvek.CountInBag(MonsterStones.Stone) == 1);
        var before = _play.OnServer.Health;
        // Set on the server without telling the client, so it is the server that refuses.
        _play.OnServer.Health = 1;
        // The refused attempt must not use up the stone, since the second one needs it.
        Use();
        Client.Until(() => Client.InfoLines.Contains("Your HP must be above half to use the Monster Stone."));
        _play.OnServer.Health = before;
        Vitals.SendHealth(_play.OnServer); // he may have regained some meanwhile
        Use();
        ArriveIn(810);
        Client.Until(() => Main.m_pUITimer25!.m_bVisible);
        Client.Picture("events/stone_dungeon");
        Client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_TOWN]);
        // The question whether to leave stays unanswered while the dungeon's time runs out, and
        // must be gone when he is back in the town.
        Client.Until(() => Question?.Contains("Leave the dungeon?", StringComparison.Ordinal) == true);
        Client.Wait(StoneDungeon.Lasts);
        ArriveIn(210);
        AssertNothingLeft();
        Assert.Equal(0, COffline2622Torvek.CountInBag(MonsterStones.Stone));

        // Uses the stone and confirms the question; the window closes at once, whatever the server
        // answers.
        void Use()
        {
            _play.Use(MonsterStones.Stone);
            Client.Until(() => COffline2622NestIndun.s_pInstance is { m_bVisible: true });
            Client.Picture("events/stone_question");
            var question = COffline2622NestIndun.s_pInstance!;
            Client.Click(question.Control("btn_enter"));
            Assert.False(question.m_bVisible);
        }
    }

    [Fact]
    public void The_rift_takes_parties_that_were_founded_for_it()
    {
        // Someone without a connection, so a resident, of the same nation and in the same zone, so
        // that he can be invited.
        var resident = _play.World.Players.InWorld.First(other => other.Peer == null && other.Nation == _play.OnServer.Nation && other.Zone == _play.OnServer.Zone);
        Client.Say("+level 60"); // far above the resident's
        Client.OpenShop(NpcSteps.Grocer);
        // The voucher the rift asks for must be among the grocer's wares.
        Assert.Contains(ShopSteps.Shop.m_pMyTrade.OfType<__IconItemSkill>(), ware => ware.GetItemID() == Rift.Voucher);
        ShopSteps.Shop.LeaveTransactionState();
        Client.Say("+event rift");
        var window = Main.m_pUIFullMoon25!;
        Client.Until(() => window.m_bVisible);
        // Alone he lacks both the voucher and the right party, and he is told of each.
        Client.Until(() => Told("Full Moon Rift Vouchers are needed for: Tilda.") && Told("The rift takes a party that was made for it"));
        // This button turns on the invitations for the rift, so the party founded next counts as
        // made for it.
        Client.Click(window.Control("btn_check_text"));
        Assert.Equal((true, "Full Moon party invitations on (members need a Full Moon Rift Voucher)."), (Main.m_bRiftParty25, _play.LastLine));
        Client.Picture("events/rift");
        Main.MsgSend_PartyOrForceCreate(resident.Character.Name);
        Client.Until(() => Main.m_pUIPartyOrForce.MemberCount() == 2);
        Client.Click(window.Control("btn_check"));
        // The party is right by now, so the voucher is the one thing still missing.
        Client.Until(() => _play.LastLine == "A party member has no Full Moon Rift Voucher.");
        _play.Give(Rift.Voucher);
        Client.Say("+event rift");
        Client.Until(() => window.m_bVisible);
        Client.Click(window.Control("btn_check"));
        ArriveIn(890);
        // Entering has used up the voucher.
        Assert.Equal(0, Bags.CountOf(_play.OnServer.Character, Rift.Voucher));
        for (var stage = 1; stage <= 4; stage++)
        {
            // Each stage is announced and timed. Waiting for its line makes sure that its monsters
            // are there before they are felled.
            Client.Until(() => Client.InfoLines.Contains($"Full Moon Rift stage {stage} / 4") && Main.m_pUITimer25!.m_bVisible);
            FellAll();
        }
        Client.Until(() => Client.ChatLines.Any(line => line.StartsWith("The rift is cleared.", StringComparison.Ordinal)));
        Client.Wait(20);
        ArriveIn(210);
        AssertNothingLeft();

        bool Told(string text) => Client.ChatLines.Any(line => line.StartsWith(text, StringComparison.Ordinal));
    }

    [Fact]
    public void Rage_grows_until_its_skills_can_be_used_and_a_rival_is_marked()
    {
        Client.Say("+level 55");
        Client.Say("+zone 71");
        ArriveIn(710);
        // A rival is chosen from other players, so some have to be around him first.
        Client.Say("+crowd 2");
        Client.Until(() => CGameBase.s_pOPMgr!.m_UPCs.Count > 0);
        CQ7FXMgr.s_iOtherPlayerFx25 = 2; // the preset of a machine without a graphics card has them off
        Client.Say("+event rage");
        Client.Wait(5);
        // Rage grows with time spent in the event; at 3 the gauge is partly filled and its skills
        // are still locked.
        Client.Until(() => COffline2622Anger.s_iGauge == 3);
        var gauge = COffline2622Anger.s_pInstance!;
        Assert.True(gauge.Control("Img_Gage_6").m_bVisible && !gauge.Control("Img_Default").m_bVisible);
        // The mark is an effect whose source is the very player chosen as rival.
        Assert.Contains(CGameProcedure.s_pFX!.m_ListBundle, effect => effect.m_iID == COffline2622Anger.FX_RIVAL && effect.m_iSourceID == COffline2622Anger.s_iRival);
        Client.Picture("events/rage");

        // Any health skill with a row in the type 3 table will do, because the next line turns
        // that row into a rage skill.
        var skill = CGameBase.s_pTbl_Skill.m_Datas.Values.First(row => row.Is(SkillKind.Health) && Main.m_pMagicSkillMng.m_pTbl_Type_3.Find(row.dwID) != null);
        Main.m_pMagicSkillMng.m_pTbl_Type_3.Find(skill.dwID)!.iDDType = COffline2622Anger.DIRECT_ANGER_EXPLOSION;
        // True means that the skill is held back, and the player is told why.
        Assert.True(COffline2622Anger.BlockAngerSkill(Main.m_pMagicSkillMng, skill));
        Assert.Equal("This takes a full gauge of rage.", _play.LastLine);
        Client.Wait(3);
        Client.Until(() => COffline2622Anger.s_bFull);
        // The same skill passes once the gauge is full, so the gauge was what held it back.
        Assert.False(COffline2622Anger.BlockAngerSkill(Main.m_pMagicSkillMng, skill));
        Client.Picture("events/rage_full");
        Client.Say("+zone 21");
        ArriveIn(210);
        // Leaving the zone empties the gauge and forgets the rival; -1 stands for none.
        Assert.Equal((false, -1), (COffline2622Anger.s_bFull, COffline2622Anger.s_iRival));
        AssertNothingLeft();
    }

    [Fact]
    public void The_tournament_keeps_its_score_in_sight_and_the_castle_only_tells()
    {
        Client.Say("+event tower"); // a question that does not follow into the next zone
        Client.Until(() => COffline2622TorvekRank.s_pInstance is { m_bVisible: true });
        Client.Say("+event tournament");
        ArriveIn(960);
        Client.Until(() => Main.m_pUIScore25 is { m_bVisible: true });
        var rival = _play.OnServer.Zone.Players.First(other => other.Nation != _play.OnServer.Nation);
        // Felling an enemy has to raise the score of the second clan, the player's side.
        _play.World.Fights.Damage(_play.OnServer, rival, rival.Health);
        Client.Until(() => Main.m_pUIScore25!.TextOf("str_clan_score_2") != "0");
        Client.Picture("events/tournament");
        // Long enough for the tournament to end and send him home.
        Client.Wait(180);
        ArriveIn(210);
        AssertNothingLeft();
        Client.Say("+event castle");
        // The castle has no window and takes him nowhere, so its last line of text is all there is
        // to check.
        Client.Wait(7);
        Client.Until(() => _play.LastLine == "Under the Castle: stage 3");
    }

    [Fact]
    public void The_entry_is_dragged_by_its_title_and_can_become_an_icon()
    {
        // Set on the client alone, since the messages below also come from the test and not from
        // the server.
        BagPlay.Me.m_InfoBase.iLevel = 40;
        // Message 7 offers an event with its number and the seconds left to join.
        Tell(7, message => message.I16(CGameProcMain.EVENT_BDW25).U16(60));
        Client.Wait(1); // nobody has read it before
        var place = Entry.GetPos();
        var panel = Entry.Control("grp_maximum");
        var fold = Entry.Control("btn_maximum").m_rcRegion;
        // From 5 to 65 and from 5 to 85 inside the title, so the window must move by exactly 60
        // and 80.
        Client.Drag(fold.left + 5, fold.top + 5, fold.left + 65, fold.top + 85);
        Assert.Equal((new _POINT(place.x + 60, place.y + 80), true), (Entry.GetPos(), panel.m_bVisible));
        Client.Wait(0.5f);
        var middle = new _POINT((panel.m_rcRegion.left + panel.m_rcRegion.right) / 2, (panel.m_rcRegion.top + panel.m_rcRegion.bottom) / 2);
        Client.Point(middle.x, middle.y);
        Assert.True(UiNative25.PointerOverUi!());
        // The double click folds the panel. The pointer stays over the same spot, which no longer
        // counts as part of the window.
        Client.DoubleClick(Entry.Control("btn_maximum"));
        Assert.False(panel.m_bVisible);
        Client.Point(middle.x, middle.y);
        Assert.False(UiNative25.PointerOverUi());

        // Message 8 confirms that he has joined. This state must survive the icon and the repeated
        // offer below.
        Tell(8, message => message.U8(1).I16(CGameProcMain.EVENT_BDW25));
        Entry.Kucult79();
        Assert.Equal((false, true, "BDW"), (Entry.m_bVisible, Entry.SimgeGor79, Entry.SimgeAd79));
        // A repeated offer of the same event refreshes the time but does not open the window
        // again. A second may pass meanwhile, so 29 is accepted too.
        Tell(7, message => message.I16(CGameProcMain.EVENT_BDW25).U16(30));
        Assert.True(!Entry.m_bVisible && Entry.KalanSn79 is 29 or 30);
        Entry.Buyut79();
        Assert.True(Entry is { m_bVisible: true, m_bJoined: true });
        // An offer of another event starts afresh: not joined, and a dash until its counts arrive.
        Tell(7, message => message.I16(CGameProcMain.EVENT_CHAOS25).U16(30));
        Assert.Equal((false, "-"), (Entry.m_bJoined, Entry.TextOf("txt_vant_0")));
        // 55 is no event that the window knows, so it closes instead of showing an empty offer.
        Tell(7, message => message.I16(55).U16(30));
        Assert.False(Entry.m_bVisible);
    }

    [Fact]
    public void Messages_that_are_cut_or_lie_show_what_is_whole_and_nothing_else()
    {
        // The number of info lines is noted, since the cut messages that follow must not add any.
        var lines = Client.InfoLines.Length;
        Tell(6, message => message.U32(MonsterStones.Stone));
        Tell(33, message => message);
        Tell(33, message => message.U32(0));
        Tell(35, message => message.U16(0).U16(1).U16(1));
        Client.Hear(PacketWriter.Of(Packets.WIZ_SELECT_MSG).U32(0).U8(7).U64(0).U32(9).U8(0).Skip(3));
        Assert.Equal(lines, Client.InfoLines.Length);
        AssertNothingLeft();

        // The third name says that it is longer than the message.
        Tell(34, message => message.U8(1).Text8("Wen").U32(60).U32(1).U8(2).Text8("Una").U32(4000).U32(2).U8(3).U8(200).Bytes("Borg and more"u8));
        var rank = COffline2622TorvekRank.s_pInstance!;
        // The two whole rows are shown and the third is dropped, as its name claims 200 bytes
        // where 13 follow. Times are in tenths of a second: 4000 is 400 seconds, or 06:40.
        Assert.Equal((2, "06:40", "", "0"), (COffline2622TorvekRank.RowsRead, rank.TextOf("str_Board11"), rank.TextOf("str_Board20"), rank.TextOf("str_EnterCount")));
        rank.Close();
        Tell(33, message => message.U32(0x103));
        Assert.True(rank.m_bVisible);
        rank.Close();

        Client.Hear(PacketWriter.Of(Packets.WIZ_MAP_EVENT).U8(0).U8(9).Bytes([1, 2, 2]));
        // Each of the three bytes names the nation that holds a monument: one 1 and two 2s make 1
        // to 2.
        Assert.Equal("Dorvask 1 / Vantiel 2", Main.m_pUIBattleScore25!.TextOf("str_nation"));
        Client.Hear(PacketWriter.Of(Packets.WIZ_BATTLE_EVENT).U8(13).U8(5).U16(1000).Text16("Osk").U16(1));
        Tell(3, message => message.U32(uint.MaxValue));
        Tell(16, message => message.U16(4));
        Tell(10, message => message);
        // A closing message without any content reads as a draw.
        Assert.Equal("Draw", _play.LastLine);
        AssertNothingLeft();
    }

    [Fact]
    public void Without_the_newer_layouts_the_plainer_windows_serve_the_tower()
    {
        var (rank, chapter) = (Main.m_pUITorvekRank25!, Main.m_pUITorvekChapter25!);
        var list = new PacketWriter();
        // Eight rows are sent, more than are checked: the sixth, at index 5, has 60 * 6 = 360,
        // which this window reads as seconds and shows as 6:00.
        for (byte place = 1; place <= 8; place++)
            list.U8(place).Text8($"Guest{place}").U32(60u * place).U32(place);
        var bytes = list.U8(255).Text8("Tilda").U32(0).U32(1).U32(0).U32(0).ToArray();
        rank.Fill(Packet.Wrap(bytes, 0, bytes.Length));
        // The player's own place was sent as 255, which shows as a dash and not as a number.
        Assert.Equal(("Guest6", "6:00", "-", "0"), (rank.TextOf("str_Board50"), rank.TextOf("str_Board51"), rank.TextOf("str_MyRank"), rank.TextOf("str_EnterCount")));
        rank.Open25();
        // The second byte, 21 in hex, is the sub code 33 for entering, and the last byte is the
        // chapter of the button.
        Assert.Equal("5F21B8B2503003", Client.SentBy(() => rank.ReceiveMessage(rank.Control("Btn_Chapter3"), Q7UIDef.UIMSG_BUTTON_CLICK)));

        chapter.Start(2, 1, 90, 10);
        chapter.Tick();
        // 90 and 10 seconds become 1:30 and 0:10, and chapter 2, part 1 becomes 2-1.
        Assert.Equal(("2-1", "1:30", "0:10"), (chapter.Control("base_s").TextOf("str_Chapter"), chapter.Control("base_s").TextOf("str_Time"), chapter.Control("base_s").TextOf("str_Total")));
        Client.Step();
        AssertNothingLeft(); // the character is not in the tower
    }

    [Fact]
    public void The_rankings_by_national_points_are_asked_for_and_read()
    {
        var answers = new List<byte[]>();
        // Collects the raw answers as the server sends them, so they can be read apart from any
        // window.
        _play.OnServer.Hears = answers.Add;
        // With more points than any resident he must be first of his nation, which makes the
        // expected rows certain.
        new ClanPoints(_play.World).Award(_play.OnServer, 9000); // more than any resident has
        CUIMonthlyRank25.HostRequest!(CUIMonthlyRank25.MODE_VZ, 0);
        CUIMonthlyRank25.HostRequest(CUIMonthlyRank25.MODE_MONTHLY, 0);
        Client.Until(() => answers.Count(IsRank) == 2);
        // The requests were sent day first, then month, and the answers are told apart by that
        // order.
        var (day, month) = (Read(answers.First(IsRank)), Read(answers.Last(IsRank)));
        Assert.Equal((1, 9000L, new RankRow(2, 1, "Tilda", "", 9000, 0)), (day.OwnRank, day.OwnPoints, day.Rows.First(row => row.Nation == 2)));
        Assert.Equal((0, new RankRow(2, 1, "Tilda", "", 9000, -1)), (month.Page, month.Rows.First(row => row.Nation == 2)));
        Assert.Contains(day.Rows, row => row.Nation == 1);

        // Two lists whose counts lie; the places count by the nation of each row.
        var lies = PacketWriter.Of(Packets.WIZ_RANK).U8(1).U16(9000);
        foreach (var nation in (byte[])[2, 1, 2])
            lies.Text16("A").U8(nation).U32(0).Text16("").U32(5).U16(0).U8(0);
        // Places are counted per nation in the order of the rows: nations 2, 1, 2 give places 1,
        // 1, 2.
        Assert.Equal([(2, 1), (1, 1), (2, 2)], Read(lies.ToArray()).Rows.Select(row => (row.Nation, row.Rank)));

        static bool IsRank(byte[] message) => message[0] == Packets.WIZ_RANK;

        static (List<RankRow> Rows, int Page, int Pages, int OwnRank, long OwnPoints) Read(byte[] message)
        {
            var packet = Packet.Wrap(message, 0, message.Length);
            // Skips the opcode and the mode; the mode is handed over separately as message[1].
            packet.rpos = 2;
            return StandingsLink.Read(message[1], packet)!.Value;
        }
    }

    // All monsters around the player.
    private void FellAll()
    {
        // ToList takes a copy first, because felling a monster may change the zone's creatures
        // while they are being walked through.
        foreach (var monster in _play.OnServer.Zone.Creatures.Where(creature => creature is { IsAlive: true, Breed.IsMonster: true }).ToList())
            _play.World.Fights.Damage(_play.OnServer, monster, monster.Health);
    }

    /// <summary>
    /// Hands the client an event message as if the server had sent it: opcode, sub code, then
    /// whatever the body adds.
    /// </summary>
    private void Tell(byte subCode, Func<PacketWriter, PacketWriter> body) => Client.Hear(body(PacketWriter.Of(Packets.WIZ_EVENT).U8(subCode)));

    private void ArriveIn(int zone)
    {
        // The client can know the new zone before the server has him playing there, so both are
        // awaited; a few steps then let the windows catch up.
        Client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == zone && _play.OnServer.Stage == Stage.Playing);
        Client.Step(5);
    }

    private void AssertNothingLeft()
    {
        // Windows may close a little after the event does, so they get a second.
        Client.Wait(1);
        // Compares names and not windows, so that a failure tells which one was left open.
        Assert.Empty(Shown.Select(window => window.GetType().Name));
        Assert.Equal(("", null), (COffline2622InfoColumn.EventText25, Question));
    }
}
