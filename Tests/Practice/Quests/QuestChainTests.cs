using Velquor.Practice.Server;
using static Velquor.Tests.Practice.QuestSteps;

namespace Velquor.Tests.Practice;

/// <summary>The realm's quests, played against the server.</summary>
public sealed class QuestChainTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void The_first_quests_lead_a_new_player_through_the_realm(string language)
    {
        using var play = new BagPlay(new ClientSetup { Language = language });
        var (client, pictures) = (play.Client, $"quests/{language}");

        client.TakeQuest(Nan, Errand, $"{pictures}/1-offer");
        client.Click(COfflineUI.Find(Tracker.Find("row_0"), "btn_seedopen")!);
        client.Click(Viewer.Find("btn_npc")!);
        client.Picture($"{pictures}/2-journal-and-map");
        Assert.EndsWith("Lisk", COffline2622QuestMap.s_pInstance!.TextOf("txt_title"));
        client.Click("btn_back");
        client.Click(Viewer.Find("btn_close")!);
        client.ViewQuest(NpcSteps.Guard, Errand);
        client.HandIn($"{pictures}/3-last-words");
        Assert.Equal((2, 550L), (BagPlay.Me.m_InfoBase.iLevel, (long)BagPlay.Me.m_InfoExt.iGold));

        client.TakeQuest(NpcSteps.Guard, Stockings);
        FightACrab(client);
        for (var crabs = 0; crabs < 6; crabs++)
            client.Beat(Crab);
        client.Until(() => QuestState.Of(Stockings) == QuestState.Complete);
        client.Picture($"{pictures}/4-hunted");
        Assert.EndsWith("(5/5)", Assert.Single(Tracked));
        Assert.EndsWith(" : 5/5", COffline2622QuestNotice.s_pInstance!.TextOf("txt_msg_0"));
        client.Wait(5.1f);
        Assert.False(COffline2622QuestNotice.s_pInstance!.m_bVisible);
        client.ViewQuest(Nan, Stockings);
        client.HandIn();

        client.TakeQuest(Nan, Pegs);
        play.Give(BagPlay.Claw, BagPlay.Claw, BagPlay.Claw, BagPlay.Claw);
        client.Until(() => QuestState.Of(Pegs) == QuestState.Complete);
        client.ViewQuest(Nan, Pegs);
        Assert.Equal("4/3", Viewer.TextOf("txt_needs_count_0"));
        client.Click(COfflineUI.Find(Viewer.Find("addrequital_0"), "btn_return_1")!);
        Assert.Equal(1, COffline2622QuestView.MobilSecim25);
        client.Click(COfflineUI.Find(Viewer.Find("addrequital_1"), "area_return_2")!);
        client.Step(3);
        client.Picture($"{pictures}/5-choice");
        client.HandIn();
        play.Settle();
        Assert.Equal((1, 1, 0), (Main.CountInBag25(BagPlay.Claw), Main.CountInBag25(BagPlay.ReedRing + 1), Main.CountInBag25(BagPlay.Earring + 1)));

        client.TakeQuest(Nan, Crossing);
        client.Cross(NpcSteps.Ferrywoman);
        client.TalkTo(NpcSteps.WoodFerryman);
        client.Pick(CGameBase.s_pTbl_QuestMenu.Find(2003)!.szMenu); // "It is done.", and not "Is there work for me?"
        client.PickQuest(Crossing);
        client.UntilViewed(Crossing);
        client.Picture($"{pictures}/6-across");
        client.HandIn();
        play.Settle();
        Assert.Equal(5, BagPlay.Me.m_InfoBase.iLevel);
        Assert.Empty(Tracked);
    }

    [Fact]
    public void The_later_quests_lead_over_the_flats_and_through_the_wood()
    {
        using var play = new BagPlay();
        var client = play.Client;
        client.HasFinished(level: 5, Crossing);
        foreach (var (id, level, giver, name) in new (ushort, int, short, string)[]
            { (102, 5, Nan, "Reed Wolf"), (103, 8, Nan, "Lantern Wisp"), (104, 12, NpcSteps.WoodFerryman, "Heron Thief"), (105, 25, NpcSteps.WoodFerryman, "Old Pike") })
        {
            play.World.Growth.SetLevel(play.OnServer, Math.Max(level, play.OnServer.Character.Level));
            if (id == 104)
                client.Cross(NpcSteps.Ferrywoman);
            client.TakeQuest(giver, id, $"quests/later/{id}-offer");
            var row = Array.FindIndex(Rows, text => text.StartsWith(Q7Lang.Plain(CGameBase.QuestName25(id)), StringComparison.Ordinal)); // Below hints
            client.Click(COfflineUI.Find(Tracker.Find($"row_{row}"), "btn_seedopen")!);
            client.Click(Viewer.Find("btn_npc")!);
            client.Picture($"quests/later/{id}-map");
            Assert.Contains(name, COffline2622QuestMap.s_pInstance!.TextOf("txt_title"));
            client.Click("btn_back");
            client.Click(Viewer.Find("btn_close")!);

            var quest = play.World.Quests.All[id];
            foreach (var hunt in quest.Hunts.Where(hunt => hunt.Count > 0))
            {
                client.Until(() => QuestPersons.In(play.OnServer.Zone.Number).First() == hunt.Monsters[0], "the map leads to those who are left");
                var prey = play.OnServer.Zone.Creatures.First(creature => hunt.Monsters.Contains(creature.Origin.Prototype)).Origin.Prototype;
                for (var kills = 0; kills < hunt.Count; kills++)
                    client.Beat(prey);
            }
            foreach (var goods in quest.Needs)
                play.World.Bags.Give(play.OnServer, goods.Item, (ushort)goods.Count);
            client.Until(() => QuestState.Of(id) == QuestState.Complete);
            client.ViewQuest(giver, id);
            client.HandIn();
            play.Settle();
            Assert.All(quest.Needs, goods => Assert.Equal(0, Main.CountInBag25(goods.Item)));
            Assert.All(quest.Rewards.Where(goods => !CGameProcMain.IsPseudoItem25(goods.Item)),
                goods => Assert.Equal(goods.Count, Main.CountInBag25(goods.Item)));
        }
    }

    [Fact]
    public void The_tracker_counts_all_that_a_quest_wants_and_then_tells_who_awaits_it()
    {
        using var play = new BagPlay();
        var client = play.Client;
        client.HasFinished(level: 5, Crossing);
        client.TakeQuest(Nan, PoorSong);
        Assert.Equal(["A Poor Song (0/8, 0/2)"], Tracked);
        play.Give(WolfTail);
        client.Until(() => Tracked is ["A Poor Song (0/8, 1/2)"]);
        client.Picture("quests/tracker-counts");

        play.Give(WolfTail);
        for (var wolves = 0; wolves < 8; wolves++)
            client.Beat(102);
        client.Until(() => client.InfoLines.Contains("A Poor Song: Talk to Nan Sedge."));
        client.Picture("quests/tracker-done");
        Assert.True(COfflineUI.Find(Tracker.Find($"row_{Array.FindIndex(Rows, row => row.StartsWith("A Poor Song", StringComparison.Ordinal))}"), "img_ready")!.m_bVisible);
        Assert.Equal("Talk to Nan Sedge.", COffline2622QuestNotice.s_pInstance!.TextOf("txt_msg_1"));
    }

    [Fact]
    public void An_offer_closes_when_somebody_else_is_spoken_to_and_a_journal_stays()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.ViewQuest(Nan, Errand);
        Viewer.SetPos(0, 0); // it would lie over the guard
        client.TalkTo(NpcSteps.Guard);
        Assert.False(Viewer.m_bVisible);

        client.TakeQuest(Nan, Errand);
        COffline2622QuestMiniTip.ShowInfo(Errand);
        Viewer.SetPos(0, 0);
        client.TalkTo(NpcSteps.Guard);
        Assert.True(Viewer.m_bVisible);
    }

    [Fact]
    public void An_open_journal_follows_the_hunt_and_closes_with_the_quest()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.HasFinished(level: 2, Errand);
        client.TakeQuest(NpcSteps.Guard, Stockings);
        client.Click(COfflineUI.Find(Tracker.Find("row_0"), "btn_seedopen")!);
        client.Beat(Crab);
        client.Until(() => Viewer.TextOf("txt_needs_count_0") == "1/5");
        client.Server.World.Quests.GiveUp(client.OnServer, client.Server.World.Quests.All[Stockings]);
        client.Until(() => !Viewer.m_bVisible);
    }

    [Fact]
    public void The_hint_of_level_ten_names_somebody_who_changes_the_job()
    {
        const short Vorlane = 13004;
        using var pupil = new Pupil(level: 10);
        var client = pupil.Client;
        pupil.LogInAgain();
        client.Until(() => Tracked is ["1st job change"]);
        client.Click(COfflineUI.Find(Tracker.Find("row_0"), "btn_seedopen")!);
        client.Until(() => client.Message?.StartsWith("You reached level 10. Talk to [Grand Merchant] Vorlane", StringComparison.Ordinal) == true);
        client.Picture("quests/later/vorlane-map");
        Assert.Equal("[Grand Merchant] Vorlane", COffline2622QuestMap.s_pInstance!.TextOf("txt_title"));
        client.Strike(Key.Enter);
        client.Until(() => COffline2622QuestMap.s_pInstance!.Find("img_point")!.m_bVisible);
        client.Click("btn_back");
        var vorlane = client.StandBefore(Vorlane).IDNumber();
        client.Until(() => CGameProcMain.s_OfflineQuestMarks.ContainsKey(vorlane));
        client.Picture("quests/later/vorlane-sign");
        client.TalkTo(Vorlane);
        client.Picture("quests/later/vorlane");
        client.Pick("1st job change");
        client.Until(() => Pupil.Me.eClass == 205 && Tracked.Length == 0);
        client.Until(() => !CGameProcMain.s_OfflineQuestMarks.ContainsKey(vorlane));
    }

    [Fact]
    public void A_hunt_is_kept_for_its_character_and_begins_anew_when_it_was_given_up()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.HasFinished(level: 2, Errand);
        client.TakeQuest(NpcSteps.Guard, Stockings);
        client.Beat(Crab);
        client.Beat(102);
        client.Beat(Crab);
        client.Until(() => Tracked is ["Stockings (2/5)"]);

        client.Restart();
        client.EnterWorld("Odo", "Sedge");
        client.Until(() => CGorevKapat79.Kapali(Stockings));
        Assert.Empty(Tracked);

        client.Restart();
        client.EnterWorld();
        client.Until(() => Tracked is ["Stockings (2/5)"]);
        Assert.Equal(QuestState.Finished, QuestState.Of(Errand));

        client.Click(Tracker.Find("btn_close")!);
        client.Beat(Crab);
        client.Until(() => Main.m_QuestKills25[Stockings][0] == 3);
        Assert.Empty(Tracked);
        client.Click(CGameProcedure.s_pUIMgr!.GetChildByID("base_quest")!);
        Assert.Equal(["Stockings (3/5)"], Tracked);

        client.AskAbout(Nan, Stockings);
        client.Pick("Show me on the map.");
        client.Until(() => COffline2622QuestMap.s_pInstance?.m_bVisible == true);
        Assert.Equal("[Bank Crab]", COffline2622QuestMap.s_pInstance!.TextOf("txt_title"));
        client.Click("btn_back");
        client.AskAbout(Nan, Stockings);
        client.Pick("I give up.");
        client.Until(() => client.Choices is [{ m_szString: "I am on it." }, _] && Main.m_pUIQuestMenu.m_bVisible);
        client.Picture("quests/give-up");
        Assert.Equal(["Stockings (3/5)"], Tracked); // he is asked first
        client.Pick("I give up.");
        client.Until(() => Tracked.Length == 0);
        client.ViewQuest(NpcSteps.Guard, Stockings);
        Assert.Equal("0/5", Viewer.TextOf("txt_needs_count_0"));
        client.Click(Viewer.Find("btn_accept")!);
        client.Until(() => Tracked is ["Stockings (0/5)"]);
    }

    [Fact]
    public void The_server_checks_what_is_taken_and_handed_in()
    {
        using var play = new BagPlay();
        var client = play.Client;
        var bags = play.World.Bags;
        var player = play.OnServer;
        var (quests, nan) = (play.World.Quests, player.Zone.Creatures.First(npc => npc.Origin.Prototype == Nan));
        var pegs = quests.All[Pegs];
        play.World.Growth.SetLevel(player, 3);
        quests.Accept(player, pegs, nan);
        Assert.Empty(player.Character.Quests);

        client.HasFinished(level: 3, Stockings);
        client.TakeQuest(Nan, Pegs);
        bags.Give(player, BagPlay.Claw, 3);
        client.Until(() => QuestState.Of(Pegs) == QuestState.Complete);
        bags.Take(player, BagPlay.Claw);
        Assert.False(quests.HandIn(player, pegs, nan, 0));
        client.Until(() => QuestState.Of(Pegs) == QuestState.InProgress);

        bags.Give(player, BagPlay.Claw, 2);
        Assert.False(quests.HandIn(player, pegs, nan, 4));
        Assert.False(quests.HandIn(player, pegs, player.Zone.Creatures[0], 0));
        while (Bags.FreeSlots(player.Character) > 0)
            Assert.True(bags.Give(player, BagPlay.Earring));
        Assert.False(quests.HandIn(player, pegs, nan, 2));
        client.Until(() => client.InfoLines.Contains("Your bag is full."));
        Assert.Equal(4, Bags.CountOf(player.Character, BagPlay.Claw));

        bags.Take(player, BagPlay.Claw);
        Assert.Equal([true, false], new[] { quests.HandIn(player, pegs, nan, 2), quests.HandIn(player, pegs, nan, 2) });
        play.Settle();
        Assert.Equal(1, Main.CountInBag25(BagPlay.ReedRing + 1));
    }

    [Fact]
    public void The_last_lesson_unlocks_a_skill_on_both_sides()
    {
        using var pupil = new Pupil(level: 70, promotions: 2);
        var (client, character) = (pupil.Client, pupil.Client.OnServer.Character);
        var row = CGameBase.s_pTbl_Skill.m_Datas.Values
            .First(skill => skill.dwID / 1000 == character.Class && CUISkillTreeDlg.OfflineSkillQuestLocked(skill));
        var skill = client.Server.World.Realm.Skills[row.dwID]!;
        character.Skills[skill.Tree] = 70;
        Assert.False(SkillPoints.HasLearned(character, skill));

        client.Server.World.Bags.Give(client.OnServer, 379007000, 3);
        client.TakeQuest(NpcSteps.ClassMaster, 334);
        client.ViewQuest(NpcSteps.ClassMaster, 334);
        client.HandIn();
        Assert.True(SkillPoints.HasLearned(character, skill));
        Assert.False(CUISkillTreeDlg.OfflineSkillQuestLocked(row));
    }

    [Fact]
    public void A_pick_that_the_server_passes_over_is_told_once()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.TalkTo(Nan);
        Assert.Single(client.Choices);
        client.OnServer.Character.Quests[Errand] = new QuestProgress { Stage = QuestStage.Finished };
        client.Pick("A Word to the Guard");
        client.Wait(4);
        Assert.Single(client.InfoLines, line => line == "This quest is not available right now.");
    }

    private static void FightACrab(WholeClient client)
    {
        var (player, ahead) = (client.OnServer, BagPlay.Me.Position() + BagPlay.Me.Direction() * 1.5f);
        var crab = client.Server.World.Monsters.Spawn(player.Zone, new CreaturePlace(Crab, ahead.x, ahead.z));
        crab.NextStep = client.Server.World.Now + 5; // It does not wander off first
        client.Until(() => CGameBase.CharacterGetByID(crab.Id, true) != null);
        client.Step(2);
        client.Strike(Key.Z);
        Assert.Equal(crab.Id, BagPlay.Me.m_iIDTarget);
        client.Strike(Key.R);
        client.Until(() => Main.m_QuestKills25[Stockings][0] == 1);
    }
}
