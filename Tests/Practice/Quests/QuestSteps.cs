using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Taking quests and handing them in, as a player does it.</summary>
internal static class QuestSteps
{
    public const short Nan = 13002, Crab = 101;
    public const ushort Errand = 100, Stockings = 101, Pegs = 110, Crossing = 111, PoorSong = 102, WispsInBog = 103, ThievesInBog = 104, OldPike = 105, LastLesson = 334;
    public const uint WolfTail = 379002000;

    // Under which a menu has an NPC's quests: what is done, and new work.
    private static readonly uint[] s_questRows = [2003, 2005];

    public static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static COffline2622QuestView Viewer => COffline2622QuestView.s_pInstance!;

    public static COffline2622QuestMiniTip Tracker => COffline2622QuestMiniTip.s_pInstance!;

    /// <summary>What the tracker's rows say.</summary>
    public static string[] Rows => COffline2622QuestMiniTip.s_pInstance is not { m_bVisible: true } ? []
        : [.. Enumerable.Range(0, COffline2622QuestMiniTip.ROWS).Select(k => Tracker.Find($"row_{k}")!).Where(row => row.m_bVisible).Select(row => row.TextOf("szText"))];

    /// <summary>The same without the gifts that wait for each new level.</summary>
    public static string[] Tracked => [.. Rows.Where(static row => !row.EndsWith(Q7Lang.LUnicode(" gift", " hediyesi"), StringComparison.Ordinal))];

    /// <summary>The server's list of quests, all in one state.</summary>
    public static PacketWriter List(int state, params int[] quests) =>
        quests.Aggregate(Quests.Message(1).U16((ushort)quests.Length), (list, quest) => list.U16((ushort)quest).U8((byte)state));

    extension(WholeClient client)
    {
        /// <summary>Talks to an NPC and picks a quest from its list.</summary>
        public void AskAbout(short npc, ushort quest)
        {
            client.TalkTo(npc);
            client.PickQuest(quest);
        }

        /// <summary>Picks a quest from what an NPC answers.</summary>
        public void PickQuest(ushort quest)
        {
            var name = Q7Lang.Plain(CGameBase.QuestName25(quest));
            client.Until(() => Main.m_pUIQuestMenu.m_bVisible && client.Choices.Length > 0);
            if (!client.Choices.Any(Names))
                client.Click(client.Choices.First(static choice => Array.Exists(s_questRows, row => Q7Lang.SameText(choice.m_szString, CGameBase.s_pTbl_QuestMenu.Find(row)!.szMenu))));
            client.Until(() => Main.m_pUIQuestMenu.m_bVisible && client.Choices.Any(Names), name);
            client.Click(client.Choices.First(Names));

            bool Names(CQ7UIString choice) => Q7Lang.Plain(choice.m_szString).StartsWith(name, StringComparison.Ordinal);
        }

        public void ViewQuest(short npc, ushort quest)
        {
            client.AskAbout(npc, quest);
            client.UntilViewed(quest);
        }

        public void UntilViewed(ushort quest)
        {
            client.Until(() => COffline2622QuestView.MobilVeri25?.QuestId == quest);
            client.Step();
        }

        public void TakeQuest(short npc, ushort quest, string? picture = null)
        {
            client.ViewQuest(npc, quest);
            if (picture != null)
                client.Picture(picture);
            client.Click(Viewer.Find("btn_accept")!);
            client.Until(() => QuestState.IsActive(quest));
        }

        /// <summary>Hands in the quest that the viewer shows, and hears the NPC out.</summary>
        public void HandIn(string? picture = null)
        {
            var quest = COffline2622QuestView.MobilVeri25!.QuestId;
            client.Click(Viewer.Find("btn_accept")!);
            client.Until(() => QuestState.Of(quest) == QuestState.Finished && Main.m_pUIQuestTalk.m_bVisible);
            if (picture != null)
                client.Picture(picture);
            client.Click(COfflineUI.Find(Main.m_pUIQuestTalk, "btn_normal_1")!);
            Assert.False(Main.m_pUIQuestTalk.m_bVisible);
        }

        /// <summary>Gives the character a level and a quest that it has behind it.</summary>
        public void HasFinished(int level, ushort quest)
        {
            client.Server.World.Growth.SetLevel(client.OnServer, level);
            client.OnServer.Character.Quests[quest] = new QuestProgress { Stage = QuestStage.Finished };
            client.Server.World.Quests.SendAll(client.OnServer);
            client.Until(() => QuestState.Of(quest) == QuestState.Finished);
        }

        /// <summary>Has the server count a monster as beaten by the player.</summary>
        public void Beat(short monster)
        {
            var (world, player) = (client.Server.World, client.OnServer);
            var prey = world.Monsters.Spawn(player.Zone, new CreaturePlace(monster, player.Place.X + 30, player.Place.Z));
            world.Fights.Damage(player, prey, prey.Health);
        }
    }
}
