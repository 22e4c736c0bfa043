/*
 * Plays achievements from both ends: the server's world is changed directly through the field, and
 * the client is driven by keys, clicks and raw messages. Most steps change one side and then wait
 * until the other shows it, since answers take some frames to arrive. Open, Start, Kill and
 * FightCrab hold the steps that several tests share. Start counts on Open having shown the
 * challenges first.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>Achievements and their titles, played against the practice server.</summary>
public sealed class AchievementTests : IDisposable
{
    private const short Crab = 101;
    private const uint LampOil = 389201000;
    /// <summary>
    /// The last but one is a title, not an achievement: CrabSupper, 620, earns CrabCatcher, 210.
    /// Windows and requests for titles go by the achievement, while the worn title is stored by the
    /// title's number.
    /// </summary>
    private const ushort CrabSupper = 620, QuietReeds = 621, LightsOut = 622, QuickSupper = 630, CrabCatcher = 210, LifeIsPrecious = 94;
    /// <summary>
    /// Numbers of sections, as they stand in the names of the section buttons.
    /// </summary>
    private const int Adventure = 3, Challenges = 4;

    private readonly Field _field = new(Warrior);

    private WholeClient Client => _field.Client;

    private CUIAchieve25 Window => _field.Main.m_pUIAchieve25!;

    /// <summary>
    /// The newest line the client was told, without its markup.
    /// </summary>
    private string Told => Q7Lang.Plain(_field.LastLine);

    public void Dispose() => _field.Dispose();

    [Fact]
    public void What_a_comrade_kills_counts_too()
    {
        using var player = new Player(Client.Server);
        var joris = _field.Join(player, Warrior);
        // The party is what makes the kill count for the hero, who deals no damage here.
        Assert.True(_field.World.Parties.TryJoin(_field.Hero, joris));
        var crab = _field.Spawn(Crab, ahead: 4);
        _field.World.Fights.Damage(joris, crab, crab.MaxHealth);
        // The achievement window was not opened, so the count has to arrive unasked.
        Client.Until(() => Window.m_Status.GetValueOrDefault(CrabSupper) == (AchieveState.Running, 1));
    }

    [Fact]
    public void An_achievement_counts_up_in_fights_and_its_title_is_seen_by_all()
    {
        using var player = new Player(Client.Server);
        var joris = _field.Join(player, Warrior);
        for (var crabs = 1; crabs <= 5; crabs++)
        {
            FightCrab();
            // After the third crab this waits for (Running, 3). The fifth completes the
            // achievement, so the state is no longer Running and the wait is skipped; the banner
            // is awaited instead.
            Client.Until(() => crabs == 5 || Window.m_Status.GetValueOrDefault(CrabSupper) == (AchieveState.Running, crabs));
        }
        Client.Until(() => COffline2622AchieveComplete.s_pInstance is { m_bVisible: true });
        var banner = COffline2622AchieveComplete.s_pInstance!;
        Assert.Equal(("Crab Supper", "10"), (banner.TextOf("str_Title"), banner.TextOf("str_Score")));
        Assert.Contains("Achievement completed: Crab Supper", Client.InfoLines);
        COffline2622QuestNotice.Show("Stockings", ["Bank Crab : 5/5"]);
        Client.Step(2);
        // A quest notice that appears while the banner is up has to stand below it, not over it.
        Assert.True(COffline2622QuestNotice.s_pInstance!.m_rcRegion.top > banner.m_rcRegion.bottom);
        Client.Picture("achievements/banner");
        // Nothing is clicked: the banner goes away by itself within this time.
        Client.Wait(4.1f);
        Assert.False(banner.m_bVisible);

        _field.Main.TaskbarButton25("btn_achieve");
        // The second total counts kills, and the summary arrives only after the window has asked
        // for it.
        Client.Until(() => Window.m_Summary[1] == 5);
        Assert.Equal(("5", "1/18", "Crab Supper"),
            (Window.TextOf("str_Hunt"), Window.TextOf("str_GraphValue_5"), Window.Control("Base_Inform_0").TextOf("str_Title")));
        Client.Picture("achievements/summary");
        Client.Click(Window.Control($"btn_Section_{Adventure}"));
        Client.Until(() => Window.m_Status.ContainsKey(QuietReeds));
        Client.Picture("achievements/adventure");
        Client.Click(Window.GetChildByID("btn_close")!);

        // The states come after the window has opened.
        Client.Strike(Key.U);
        Client.Click("btn_title");
        var titles = _field.Main.m_pUITitle25!;
        // The list holds the achievements that earned the titles, hence 620 and not 210.
        Client.Until(() => titles.m_Titles.SequenceEqual([CrabSupper]));
        Client.Strike(Key.Escape); // closes the list beside the titles, which came last
        Assert.Equal((false, true), (COffline2622AchieveMini.s_pInstance!.m_bVisible, titles.m_bVisible));
        Client.Strike(Key.Escape);
        Assert.False(titles.m_bVisible);
        Client.Click("btn_title");
        // Read before the title is put on, so that the 15 points it gives can be told apart.
        var health = Me.m_InfoBase.iHPMax;
        Client.Click(titles.Control("group_title_0"));
        Client.Click("btn_apply");
        Client.Until(() => Me.m_InfoExt.iSkillTitle == CrabCatcher && Me.m_InfoBase.iHPMax == health + 15);
        Assert.Equal("* Crab Catcher: HP +15", Assert.Single(COffline2622AchieveMini.s_Lines));
        Client.Picture("achievements/titles");
        // What other players must receive: the hero's id and the title now worn.
        var sign = (Extension.Mobile, (byte)19, (byte)2, (uint)_field.Hero.Id, CrabCatcher);
        // The reads move through the message, so they must keep the order of the fields in sign. A
        // message that doesn't match is dropped and the next one is tried.
        player.Until(() => player.NextOf(Packets.WIZ_PVORL_HOOK) is var told
            && (told.read_byte(), told.read_byte(), told.read_byte(), told.read_uint(), told.read_ushort()) == sign);

        // Set on the server's character, which spares Joris the five crabs before he asks for the
        // title.
        joris.Character.Deeds.Achievements[CrabSupper] = new AchievementProgress { State = AchieveState.Finished };
        player.Send(AchieveCode.Of(AchieveCode.CoverTitle).U16(CrabSupper).U16(0));
        // Now the other way round: the hero's client has to show the title of Joris before his
        // name.
        Client.Until(() => Q7Lang.Plain(CGameBase.s_pOPMgr!.UPCGetByID(joris.Id, true)!.TagliAd83()) == "[Crab Catcher] Joris");
        Client.Strike(Key.Escape);
        Client.Click("btn_title");
        Client.Step(2); // their list has the keys now
        Client.Strike(Key.Escape);
        Client.Step(2);
        Assert.Equal((true, false), (titles.m_bVisible, COffline2622AchieveMini.s_pInstance!.m_bVisible));
        Client.Strike(Key.Escape);
        Assert.False(titles.m_bVisible);
        Client.Strike(Key.U);
        Client.Wait(1);
        Client.Picture("achievements/over-the-heads");
    }

    [Fact]
    public void A_friendly_duel_is_no_victory_and_no_death()
    {
        // Places in the summary's totals.
        const int defeated = 2, deaths = 3;
        using var player = new Player(Client.Server);
        var (world, hero, joris) = (_field.World, _field.Hero, _field.Join(player, Warrior));
        Assert.True(world.Parties.TryJoin(hero, joris));
        // A count of 7 that a real death sets back to 0, as the end of this test shows. It makes a
        // wrongly counted death visible.
        hero.Character.Deeds.Achievements[LifeIsPrecious] = new AchievementProgress { Count = 7, State = AchieveState.Running };
        // Each of the two loses once, so that neither a win nor a defeat in a duel is counted for
        // the hero.
        foreach (var loser in (Visitor[])[joris, hero])
        {
            _field.Main.MsgSend_Challenge(Challenge.Ask, joris.Character.Name);
            // Messages that came before the challenge are passed over, so that the acceptance
            // answers this one.
            player.SkipTo(Packets.WIZ_CHALLENGE);
            player.Send(Challenge.Of(Challenge.Accept));
            // The blow has to wait for the duel to be under way; before that, Opponent may still
            // be null.
            Client.Until(() => hero is { Opponent: not null, Stage: Stage.Playing });
            world.Fights.Damage(loser.Opponent!, loser, loser.Health);
            Client.Wait(2);
            // The loser has to stand again before the next duel or the fight in earnest.
            world.Vitals.Revive(loser);
            Client.Wait(2);
        }
        Open(Adventure);
        Assert.Equal((0u, 0u), (Window.m_Summary[defeated], Window.m_Summary[deaths]));
        Assert.Equal(7, hero.Character.Deeds.Achievements[LifeIsPrecious].Count);
        Assert.DoesNotContain(Client.InfoLines, line => line.StartsWith("Achievement completed", StringComparison.Ordinal));
        // The party may not have counted the duels either.
        Assert.Empty(world.Parties.Of(hero)!.Deeds);
        Client.Picture("achievements/after-duels");

        // In earnest
        world.Fights.Damage(hero, joris, joris.Health);
        // Step by Step asks for one defeated enemy, so this single kill completes it.
        Client.Until(() => Client.InfoLines.Contains("Achievement completed: Step by Step"));
        world.Fights.Damage(joris, hero, hero.Health);
        // The server's own records are read, so no wait is needed after the blow. The death brings
        // the 7 back to 0.
        Assert.Equal((1u, 1u, 0), (hero.Character.Deeds.PlayersDefeated, hero.Character.Deeds.Deaths, hero.Character.Deeds.Achievements[LifeIsPrecious].Count));
    }

    [Fact]
    public void A_title_is_taken_off_where_it_was_put_on()
    {
        _field.Hero.Character.Deeds.Achievements[CrabSupper] = new AchievementProgress { State = AchieveState.Finished };
        Client.Strike(Key.U);
        Client.Click("btn_title");
        var (titles, health) = (_field.Main.m_pUITitle25!, Me.m_InfoBase.iHPMax);
        Client.Until(() => titles.m_Titles.SequenceEqual([CrabSupper]));
        Client.Click(titles.Control("group_title_0"));
        Client.Click("btn_apply");
        // One press of apply sets both the title over the head and the one that gives effects.
        Client.Until(() => (Me.m_InfoExt.iCoverTitle, Me.m_InfoExt.iSkillTitle) == (CrabCatcher, CrabCatcher));
        Client.Click("btn_take_off");
        // Both are cleared together, and the health falls back to what it was before the title.
        Client.Until(() => (Me.m_InfoExt.iCoverTitle, Me.m_InfoExt.iSkillTitle, Me.m_InfoBase.iHPMax) == (0, 0, health));
        // The title is still owned and listed, but has lost the star of the one in use.
        Assert.Equal("Crab Catcher: HP +15", Assert.Single(COffline2622AchieveMini.s_Lines));
        // With no title on, the button must not bother the server.
        Assert.False(Client.Sends(Packets.WIZ_USER_ACHIEVE, () => Client.Click("btn_take_off")));
        Client.Picture("achievements/title-off");
    }

    [Fact]
    public void A_challenge_runs_out_is_given_up_and_is_won_within_its_time()
    {
        // A state left Running is not a running clock: the challenge must still offer its start
        // button.
        _field.Hero.Character.Deeds.Achievements[QuickSupper] = new AchievementProgress { State = AchieveState.Running }; // Of an earlier visit
        Open(Challenges);
        // Kept to show that the countdown doesn't take the focus when it appears.
        var focused = CGameProcedure.s_pUIMgr!.m_pUIFocused;
        Start();
        Assert.Equal("Challenge started: Quick Supper (60 s)", Told);
        var countdown = COffline2622AchieveTime.s_pInstance!;
        Client.Step(2);
        Assert.Equal(("01:00", focused), (countdown.TextOf("str_time"), CGameProcedure.s_pUIMgr.m_pUIFocused));
        Client.Picture("achievements/challenge");
        // The second row is tried while the first one runs, and has to be refused.
        Client.Click(Window.m_Rows[1]!.Control("btn_open"));
        Client.Until(() => Told == "Another challenge is already running (or none is running).");

        // Two crabs don't win it, three do further down. The 61 seconds then outlast the limit of
        // 60.
        Kill(2);
        Client.Wait(61);
        Client.Until(() => Told == "Challenge failed: Quick Supper");
        // 0 means that no challenge runs, which is what lets Start be used again.
        Assert.Equal((false, 0), (countdown.m_bVisible, _field.Main.m_iAchieveChallenge25));

        Start();
        Client.Until(() => Window.m_Rows[0]!.Control("btn_close").m_bVisible);
        // While a challenge runs, its row offers a button to give it up.
        Client.Click(Window.m_Rows[0]!.Control("btn_close"));
        Client.Until(() => Told == "Challenge stopped: Quick Supper");
        Assert.False(countdown.m_bVisible);

        Start();
        Kill(3);
        // Winning has to stop the clock as well, or the challenge could still fail later.
        Client.Until(() => Client.InfoLines.Contains("Achievement completed: Quick Supper") && !countdown.m_bVisible);
        Client.Until(() => Window.m_Status.GetValueOrDefault(QuickSupper).State == AchieveState.Finished);
        Assert.False(Window.m_Rows[0]!.Control("btn_open").m_bVisible);
    }

    [Fact]
    public void A_reward_waits_for_room_in_the_bag_and_is_given_once()
    {
        var hero = _field.Hero;
        hero.Character.Deeds.Achievements[LightsOut] = new AchievementProgress { State = AchieveState.RewardWaits };
        // Earrings fill the bag until no slot is free, so the reward can't be placed.
        while (Bags.FreeSlots(hero.Character) > 0)
            Assert.True(_field.World.Bags.Give(hero, BagPlay.Earring));
        Open(Adventure);
        var button = Window.m_Rows[3]!.Control("btn_Complete");
        Client.Until(() => button.m_bVisible);
        Client.Picture("achievements/reward");
        Client.Click(button);
        // The refusal is told twice: by the achievement's answer here and by a line in the chat.
        // The reward stays waiting.
        Client.Until(() => Told == "Reward could not be given (is your bag full?).");
        Client.Until(() => Client.ChatLines.Any(line => line.StartsWith("The bag of Tilda has no room for Lamp Oil.", StringComparison.Ordinal)));

        Assert.True(_field.World.Bags.Take(hero, BagPlay.Earring, 2));
        // With the answers held back, the first click stays open. The second must send nothing, or
        // the reward could be asked for twice.
        Client.IsServerSilent = true;
        Client.Click(button);
        Assert.False(Client.Sends(Packets.WIZ_USER_ACHIEVE, () => Client.Click(button)));
        Client.IsServerSilent = false;
        Client.Until(() => Told == "Reward received: Lamp Oil x5");
        // One more click after the reward has come. Both counts have to stay at 5, not rise to 10.
        Client.Click(button);
        _field.Settle();
        Assert.Equal((5, 5), _field.CountOf(LampOil));
    }

    [Fact]
    public void Requests_have_their_bytes()
    {
        CUIAchieve25.LoadTables();
        // The table has to be loaded before its titles can be counted.
        var (main, titles) = (_field.Main, CUIAchieve25.s_Main.Count(entry => entry.Value.sTitleID > 0));
        (string Bytes, Action Request)[] cases =
        [
            ("9904", () => main.MsgSend_Achieve25(4)),
            ("99030000", () => main.MsgSend_AchieveDetail25([])),
            ("99030900" + string.Concat(Enumerable.Range(1, 9).Select(id => $"{id:X2}00")), () => main.MsgSend_AchieveDetail25([.. Enumerable.Range(1, 12)])),
            ("99027011", () => main.MsgSend_AchieveGift25(70000)),
            ("991005000000 991105000700", () =>
            {
                main.MsgSend_AchieveTitle25(5, 0);
                main.MsgSend_AchieveSkillTitle25(5, 7);
            }),
            ("99060500", () => main.MsgSend_AchieveStartStop25(6, 5)),
        ];
        foreach (var (bytes, request) in cases)
            Assert.Equal(bytes, Client.SentBy(request));
        // Messages are parted by spaces. The division rounds up: 18 titles need (18 + 8) / 9 = 2
        // requests, 19 need 3.
        Assert.Equal((titles + 8) / 9, Client.SentBy(main.RequestTitleStatus25).Split(' ').Length);
    }

    [Fact]
    public void Messages_that_are_cut_or_name_nothing_known_break_nothing()
    {
        Client.Hear(AchieveCode.Of(AchieveCode.Completed).U16(9999));
        // An id that is not in the table is shown by its number.
        Assert.Equal("Achievement completed: #9999", Told);
        // Announces 65535 entries but brings one whole entry and the bare id of a second. The
        // whole one is kept, the cut one leaves no trace.
        Client.Hear(AchieveCode.Of(AchieveCode.Details).U16(ushort.MaxValue).U16(7).U8(1).U32(3).U16(8));
        Assert.Equal((1, 3), Window.m_Status[7]);
        Assert.False(Window.m_Status.ContainsKey(8));
        // Passes over five totals of four bytes and three ids of two. Two of the five section
        // counts follow, and the missing ones have to read as 0.
        Client.Hear(AchieveCode.Of(AchieveCode.Summary).Skip(5 * 4 + 3 * 2).U16(4).U16(3));
        Assert.Equal([4, 3, 0, 0, 0], Window.m_SectionDone);
        Client.Hear(AchieveCode.Of(AchieveCode.NoCoverTitle).U16(1).U16(0));
        Assert.Equal("The title could not be applied.", Told);
        // A start without any content counts as a refusal.
        Client.Hear(AchieveCode.Of(AchieveCode.Start));
        Assert.Equal("This achievement cannot be started.", Told);
    }

    private void Open(int section)
    {
        _field.Main.TaskbarButton25("btn_achieve");
        Client.Step(2);
        Client.Click(Window.Control($"btn_Section_{section}"));
        // States are requested after the section is shown, so this waits until the rows of the
        // first page have theirs.
        Client.Until(() => Window.m_List.Take(CUIAchieve25.ROWS).All(Window.m_Status.ContainsKey));
    }

    private void Start()
    {
        // Takes the first row for QuickSupper, so the challenges must be open.
        var button = Window.m_Rows[0]!.Control("btn_open");
        Client.Until(() => button.m_bVisible);
        Client.Click(button);
        // The click is just a request; the challenge runs once the client has noted its id.
        Client.Until(() => _field.Main.m_iAchieveChallenge25 == QuickSupper);
    }

    private void Kill(int crabs)
    {
        for (; crabs > 0; crabs--)
        {
            var crab = _field.Spawn(Crab, ahead: 4);
            // Strikes on the server with the crab's full health, so nothing depends on the
            // client's aim or timing.
            _field.World.Fights.Damage(_field.Hero, crab, crab.Health);
        }
    }

    private void FightCrab()
    {
        // Fought with the client's own keys, so the crab has to stand close by.
        var crab = _field.Spawn(Crab, ahead: 1.5f);
        Client.Strike(Key.Z);
        Client.Strike(Key.R);
        Client.Until(() => !crab.IsAlive);
        Client.Until(() => !CGameBase.s_pPlayer!.m_bAttackContinous); // R would end this attack while the client doesn't know of the death
    }
}
