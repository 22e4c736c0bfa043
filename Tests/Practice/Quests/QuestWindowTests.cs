using Velquor.Practice.Server;
using static Velquor.Tests.Practice.QuestSteps;

namespace Velquor.Tests.Practice;

/// <summary>The quest windows with what the realm's chain does not bring.</summary>
public sealed class QuestWindowTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient().Start();

    public QuestWindowTests()
    {
        _client.EnterWorld();
        _client.Until(() => CGorevKapat79.Etkin);
    }

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Every_quest_finds_its_own_guide_row_and_its_talks(int language)
    {
        Q7Lang.SetLanguage(language);
        foreach (var quest in _client.Server.World.Quests.All.Values)
        {
            Assert.Equal(Math.Min(quest.Id, 334u), CGameBase.QuestGuide25(quest.Id)?.dwID);
            var talks = quest.Steps.Select(step => step.Talk).Append(quest.Steps[^1].Talk + 1);
            Assert.All(talks, talk => Assert.NotNull(CGameBase.s_pTbl_QuestTalk.Find((uint)talk)));
        }
    }

    [Fact]
    public void Shops_and_menus_find_their_kind_and_picture()
    {
        Assert.Equal(COffline2622NpcImage.MENU_PREMIUM, COffline2622NpcImage.ShopMenu(267000, [BagPlay.Sword]));
        Assert.Equal(COffline2622NpcImage.MENU_POTION, COffline2622NpcImage.ShopMenu(5000, [7, BagPlay.Broth, BagPlay.Sword]));
        Assert.Equal(COffline2622NpcImage.MENU_SUNDRY, COffline2622NpcImage.ShopMenu(5000, []));
        Assert.True(COffline2622NpcImage.Menu(COffline2622NpcImage.MENU_WEAPON, out _, out var intro) && intro.Length > 0);
        Assert.Equal(COffline2622NpcImage.BASE, COffline2622NpcImage.ForTalk(3001));
    }

    [Fact]
    public void A_quest_is_known_by_either_id_and_by_its_first_sentence()
    {
        CGameProcMain.GorevKimlik79(10102, out var quest, out var helper);
        Assert.Equal((Stockings, 10102), (quest, helper));
        CUIQuest.s_Quests[Stockings] = QuestState.InProgress;
        CGameBase.s_pPlayer!.m_InfoBase.iLevel = 2;
        CGameProcMain.GorevKimlik79(Stockings, out quest, out helper);
        Assert.Equal((Stockings, 10102), (quest, helper)); // The first row is for the other nation
        Assert.Equal("They have eaten my pegs.", CGameProcMain.QuestTalkTitle25(Pegs));
        Assert.Equal("My brother Corm keeps the ferry in the Drowned…", CGameProcMain.QuestTalkTitle25(Crossing));
    }

    [Fact]
    public void The_tracker_puts_what_is_done_first_and_turns_pages()
    {
        _client.Hear(List(QuestState.InProgress, [.. Enumerable.Range(1, 11)]));
        _client.Hear(Quests.Message(2).U16(50).U8(QuestState.Complete));
        CGameBase.s_pPlayer!.m_InfoBase.iLevel = 10;
        CGameProcMain.s_Daily25.Add(new() { Idx = 4, St = 3, Name = "Eels" });
        COffline2622QuestMiniTip.Refresh25();
        Assert.Equal(["Eels", "Quest 50", "1st job change", "Quest 1", "Quest 2"], Tracked);
        for (var clicks = 0; clicks < 3; clicks++)
            _client.Click(Tracker.Find("btn_nextpage")!);
        Assert.Equal(("3/3", 4), (Tracker.TextOf("str_pagenum"), Tracked.Length));
        _client.Click(Tracker.Find("btn_mini")!);
        Assert.Empty(Tracked);
        Assert.Equal(0, Allocated(() => Tracker.Tick()));
    }

    [Fact]
    public void A_hint_that_is_followed_leaves_the_tracker()
    {
        var me = CGameBase.s_pPlayer!.m_InfoBase;
        me.iLevel = 10;
        _client.Hear(List(QuestState.InProgress, 1));
        Assert.Equal(["1st job change", "Quest 1"], Tracked);
        me.eClass = 205;
        _client.Until(() => Tracked is ["Quest 1"]);
    }

    [Fact]
    public void A_hint_comes_also_when_the_tracker_had_nothing_to_show()
    {
        _client.Hear(List(QuestState.InProgress));
        Assert.Empty(Rows);
        CGameBase.s_pPlayer!.m_InfoBase.iLevel = 10;
        _client.Within(2, () => Tracked is ["1st job change"]);
    }

    [Fact]
    public void The_tracker_has_as_many_pages_as_its_rows_fill()
    {
        foreach (var (quests, last, rows) in new[] { (5, "1/1", 5), (6, "2/2", 1), (10, "2/2", 5), (11, "3/3", 1), (10, "2/2", 5) })
        {
            _client.Hear(List(QuestState.InProgress, [.. Enumerable.Range(1, quests)]));
            COffline2622QuestMiniTip.Refresh25();
            for (var turns = 0; turns < 3; turns++)
                Tracker.OnButton("btn_nextpage", Tracker);
            Assert.Equal((last, rows), (Tracker.TextOf("str_pagenum"), Rows.Length));
        }
    }

    [Fact]
    public void The_viewer_shrinks_to_its_lines_and_its_buttons_reach_the_server()
    {
        var full = new COffline2622QuestView.Data { QuestId = Errand, CanAccept = true };
        full.Rewards.AddRange(Enumerable.Repeat(CGameProcMain.ExchangeLine25(BagPlay.Broth, 12, null), 7));
        COffline2622QuestView.Show(full);
        var height = Viewer.GetHeight();
        full.Rewards.RemoveRange(3, 4);
        COffline2622QuestView.Show(full);
        Assert.Equal(height - Viewer.Find("requital_2")!.GetHeight(), Viewer.GetHeight());

        _client.TalkTo(Nan);
        Main.m_pUIQuestMenu.SetVisible(false);
        COffline2622QuestView.Show(full);
        _client.Click(Viewer.Find("btn_accept")!);
        _client.Until(() => QuestState.IsActive(Errand));
        COffline2622QuestView.Show(new() { QuestId = Errand, InProgress = true });
        _client.Click(Viewer.Find("btn_giveup")!);
        _client.Strike(Key.Enter);
        _client.Until(() => !QuestState.IsActive(Errand));
    }

    [Fact]
    public void A_name_with_nothing_below_it_stands_in_the_middle_of_its_cell()
    {
        var (one, many) = (CGameProcMain.ExchangeLine25(BagPlay.Sword, 1, ""), CGameProcMain.ExchangeLine25(BagPlay.Broth, 12, ""));
        var offer = new COffline2622QuestView.Data { QuestId = Errand, CanAccept = true };
        foreach (var (first, isAlone) in new[] { (one, true), (many, false), (one, true) })
        {
            offer.Rewards.Clear();
            offer.Rewards.Add(first);
            COffline2622QuestView.Show(offer);
            var row = Viewer.Find("requital_0");
            var (name, cell) = (COfflineUI.Find(row, "txt_return_first_0")!.m_rcRegion, COfflineUI.Find(row, "btn_return_0")!.m_rcRegion);
            Assert.Equal(isAlone, name.top + name.bottom == cell.top + cell.bottom);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_journal_is_as_high_as_all_that_it_says(int language)
    {
        Q7Lang.SetLanguage(language);
        int[] quests = [.. _client.Server.World.Quests.All.Keys];
        CGameBase.s_pPlayer!.m_InfoBase.iLevel = 10;
        _client.Hear(List(QuestState.Complete, quests));
        COffline2622QuestMiniTip.ShowInfo(Pegs);
        var shortest = Viewer.GetHeight();
        foreach (var quest in quests)
        {
            COffline2622QuestMiniTip.ShowInfo(quest);
            var note = Viewer.GetChildByID<CQ7UIString>("txt_note")!;
            Assert.InRange(note.m_iLineCount * note.m_pDFont!.LineHeight, 1, note.GetHeight());
            Assert.InRange(note.m_rcRegion.bottom, Viewer.m_rcRegion.top, Viewer.Find("btn_close")!.m_rcRegion.top);
        }
        COffline2622QuestMiniTip.ShowInfo(Crossing);
        _client.Picture($"quests/long-journal-{language}");
        COffline2622QuestMiniTip.ShowInfo(Pegs);
        Assert.Equal(shortest, Viewer.GetHeight());
    }

    [Fact]
    public void What_a_box_offers_stands_there_in_turkish_too()
    {
        Q7Lang.SetLanguage(1);
        COffline2622QuestView.Show(new() { State = "Exchange", CanAccept = true, AcceptLabel = "Open" });
        var caption = Assert.Single(Viewer.Find("btn_accept")!.m_Children.OfType<CQ7UIString>());
        Assert.Equal(("[Takas]", "Aç"), (Q7Lang.Plain(Viewer.TextOf("txt_note")).Trim(), Q7Lang.Plain(caption.m_szString)));
    }

    [Fact]
    public void A_daily_quest_that_waits_for_midnight_is_not_said_to_be_open()
    {
        CGameProcMain.s_Daily25.Add(new() { Idx = 4, Name = "Eels", Left = 1200 });
        COffline2622QuestView.ShowDaily(4);
        Assert.Equal("Available again in 1 h.", COffline2622QuestView.MobilGunlukDurum25);
    }

    [Fact]
    public void Odd_messages_keep_what_is_sound_in_them()
    {
        _client.Hear(Quests.Message(1).U16(60_000).U16(Stockings).U8(1).U16(Pegs));
        Assert.Equal([Stockings], CUIQuest.s_Quests.Keys);
        _client.Hear(Quests.Message(9).U8(2).U16(Stockings).U8(5).U16(3));
        Assert.Equal(["Stockings (0/5)"], Tracked);
        _client.Hear(Quests.Message(8).U16(2030).U8(4).U8(30).U8(1).U8(2).U8(3));
        _client.Hear(Quests.Message(8).U16(2030).U8(4).U8(31).U8(1).U8(2).U8(3));
        Assert.Equal(30, Main.m_ServerTime25.Day);
        _client.Hear(Quests.Message(10).U32(900001000).U32(5000).U32(BagPlay.Claw).U32(2).U32(BagPlay.Broth).U16(1));
        Assert.Equal("You receive Crab Claw. x2", Assert.Single(_client.InfoLines, line => line.StartsWith("You receive", StringComparison.Ordinal)));

        var say = PacketWriter.Of(Packets.WIZ_NPC_SAY).U32(0).U32(0).U32(0).U32(3004).U32(3007);
        _client.Hear(say);
        Assert.Equal(("Show me how you stand. I see.", "Next"), (Main.m_pUIQuestTalk.TextOf("txt_talk"), Main.m_pUIQuestTalk.TextOf("str_menu")));
        _client.Strike(Key.Enter);
        Assert.Equal(("Rain by evening. My knee says so.", "OK"), (Main.m_pUIQuestTalk.TextOf("txt_talk"), Main.m_pUIQuestTalk.TextOf("str_menu")));

        // Only what is longer than the window has a bar.
        var bar = COfflineUI.Find(Main.m_pUIQuestTalk, "scroll_bar")!;
        Assert.False(bar.m_bVisible);
        CGameBase.s_pTbl_QuestTalk.Find(3004)!.szTalk = string.Join('|', Enumerable.Range(1, 9));
        _client.Hear(say);
        Assert.True(bar.m_bVisible);
    }

    [Fact]
    public void A_row_of_the_quest_page_opens_its_quest()
    {
        _client.Hear(List(QuestState.InProgress, 7, Stockings, Pegs));
        Main.m_pUIVar.Offline2622ShowNow();
        Main.m_pUIVar.SetPos(0, 80);
        Main.m_pUIVar.m_pPageState.SetVisible(false);
        Main.m_pUIVar.m_pPageQuest.SetVisible(true);
        var names = Main.m_pUIVar.m_pPageQuest.GetChildByID<CQ7UIList>("list_quest")!;
        _client.Wait(1);

        // A quest comes to the top while the button is down on the row that was there.
        _client.Point(names.m_rcRegion.left + 40, names.m_rcRegion.top + 10);
        _client.Press();
        _client.Hear(Quests.Message(2).U16(Errand).U8(QuestState.Finished));
        Assert.Equal(["A Word to the Guard", "Stockings", "Pegs"], names.m_ListString.Select(row => row.m_szString));
        _client.Step();
        _client.Release();
        Assert.False(Main.m_pUIQuestContent!.m_bVisible);
        _client.Click(names.m_rcRegion.left + 40, names.m_rcRegion.top + 42); // The engine draws the rows, 16 high
        _client.Picture("quests/page");
        Assert.Equal("Pegs", Main.m_pUIQuestContent!.TextOf("text_title"));
    }

    [Fact]
    public void Signs_float_over_who_has_a_quest_and_who_awaits_its_end()
    {
        var nan = _client.StandBefore(Nan);
        _client.Wait(1);
        Assert.Equal((COffline2622QuestMarks.TEX_AVAILABLE, true), Sign());
        _client.Picture("quests/mark");
        var top = Assert.Single(COffline2622QuestMarks.s_pInstance!.m_Children).m_rcRegion.top;
        nan.BalloonStringSet("Wipe your boots. No, the other one too. And mind the washing, it is not dry yet.", 0xFFFFFFFF);
        _client.Wait(0.2f);
        _client.Picture("quests/mark-above-words");
        Assert.InRange(Assert.Single(COffline2622QuestMarks.s_pInstance!.m_Children).m_rcRegion.top, 0, top - 10);

        _client.TakeQuest(Nan, Errand);
        _client.Wait(1);
        Assert.Equal(0, CGameProcMain.s_OfflineQuestMarks.GetValueOrDefault(nan.IDNumber()));
        COffline2622QuestMiniTip.ShowInfo(Errand);
        Assert.Equal("Ready to turn in", COffline2622QuestView.MobilVeri25!.State);
        Assert.StartsWith("Talk to Lisk.\n", Q7Lang.Plain(COffline2622QuestView.MobilVeri25.Text));
        _client.StandBefore(NpcSteps.Guard);
        _client.Wait(1);
        Assert.Equal((COffline2622QuestMarks.TEX_CLAIM, true), Sign());
        Assert.Equal(0, Allocated(() => COffline2622QuestMarks.Tick(CGameProcMain.s_OfflineQuestMarks)));

        static (string, bool) Sign() =>
            Assert.IsType<CQ7UIImage>(Assert.Single(COffline2622QuestMarks.s_pInstance!.m_Children)) is var sign ? (sign.m_szTexFN, sign.m_bVisible) : default;
    }

    [Fact]
    public void The_level_guide_looks_no_further_than_five_levels()
    {
        var guide = Main.m_pUILevelGuide;
        _client.Click("btn_quest");
        _client.Step(2);
        _client.Picture("quests/level-guide");
        Assert.Equal(["First steps", "Work for anybody", "Stand still"], Enumerable.Range(0, 3).Select(i => guide.TextOf($"text_title{i}")));
        _client.Type("2");
        _client.Strike(Key.Enter);
        _client.Until(() => guide.TextOf("text_level") == "2");
        _client.Type("30");
        _client.Step(2);
        _client.Click("btn_check");
        _client.Answer("You can search up to 5 levels above your own.");
        Assert.Equal(("6", "Into the reeds"), (guide.TextOf("text_level"), guide.TextOf("text_title0")));
        _client.Click(guide.GetChildByID("btn_up")!);
        Assert.Equal("1", guide.TextOf("text_page"));
    }

    [Fact]
    public void An_open_level_guide_and_an_open_journal_follow_the_language()
    {
        _client.TakeQuest(Nan, Errand);
        _client.Click("btn_quest");
        COffline2622QuestMiniTip.ShowInfo(Errand);
        _client.Step(2);
        var journal = COffline2622QuestView.MobilVeri25!;
        Q7Lang.SetLanguage(1);
        _client.Until(() => Q7Lang.Plain(Main.m_pUILevelGuide.TextOf("text_title0")) == "İlk adımlar");
        _client.Until(() => COffline2622QuestView.MobilVeri25!.Title != journal.Title);
        _client.Picture("quests/other-language");
    }

    [Fact]
    public void A_window_is_dragged_by_the_strip_of_its_layout_and_by_nothing_else()
    {
        var guide = Main.m_pUILevelGuide;
        _client.Click("btn_quest");
        _client.Step(2);
        var corner = guide.GetPos();
        _client.Drag(corner.x + 4, corner.y + 200, corner.x - 196, corner.y + 250);
        Assert.Equal(corner, guide.GetPos());
        _client.Drag(corner.x + 30, corner.y + 20, corner.x - 170, corner.y + 70);
        Assert.Equal(new _POINT(corner.x - 200, corner.y + 50), guide.GetPos());
    }

    private static long Allocated(Action frame)
    {
        frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        frame();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
