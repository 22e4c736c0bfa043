/*
 * Tests the quest window, the log and the tracker of the phone, mostly by finger, against a server
 * that runs beside the client. The tests often write quest stages, kills or items straight into
 * the server's character, let SendAll report them, and wait until the client's QuestState agrees.
 * What the window shows is read from COffline2622QuestView, whose MobilVeri25 is the record on
 * display, or from the drawn texts themselves. HeightOf, AssertWhole and ShowBesideQuests serve
 * the checks of whether the words fit.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Tests.Practice.QuestSteps;

namespace Velquor.Tests.Practice;

/// <summary>Quests by finger: taken, chosen from, looked up in the log and given up.</summary>
public sealed class PhoneQuestTests : IDisposable
{
    private readonly WholeClient _client;

    public PhoneQuestTests()
    {
        _client = new WholeClient(ClientSetup.Phone).Start();
        _client.EnterWorld();
        _client.Until(() => CGorevKapat79.Etkin);
    }

    /// <summary>
    /// Empty while no record is shown, so waits and comparisons need no check for null.
    /// </summary>
    private static string Title => Q7Lang.Plain(COffline2622QuestView.MobilVeri25?.Title ?? "");

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_quest_is_taken_looked_up_in_the_log_and_given_up()
    {
        _client.HasFinished(level: 2, Errand);
        _client.TakeQuest(NpcSteps.Guard, Stockings, "touch/quest-offer");
        // A second one, so that there is a list. It only has to be handed in.
        _client.OnServer.Character.Quests[Pegs] = new QuestProgress { Stage = QuestStage.InProgress };
        // Pegs is completed by what lies in the bag: with three claws it can be handed in, though
        // no fight took place.
        _client.Server.World.Bags.Give(_client.OnServer, BagPlay.Claw, 3);
        // The quest was put into the character without the client hearing of it; this sends the
        // stages over.
        _client.Server.World.Quests.SendAll(_client.OnServer);
        _client.Until(() => QuestState.Of(Pegs) == QuestState.Complete);

        _client.Tap("btn_menu");
        _client.Step(2);
        _client.Tap("btn_m_gorevler");
        // The log opens on the daily quests, so the tab with the quests under way has to be tapped
        // after this.
        _client.Until(() => COffline2622QuestView.MobilVeri25 is { QuestId: COffline2622QuestView.DailyQuest });
        _client.Wait(0.5f);
        _client.Picture("touch/quest-daily");
        _client.Tap("tab_gunluk");
        _client.Wait(0.5f);
        // The tab shows its first quest without a further touch: Stockings is row 0 and Pegs row
        // 1.
        Assert.Equal(Q7Lang.Plain(CGameBase.QuestName25(Stockings)), Title);
        _client.Tap("satir_gorev_1");
        _client.Wait(0.5f);
        Assert.Equal(Q7Lang.Plain(CGameBase.QuestName25(Pegs)), Title);
        // Back to Stockings, because the button below gives up the quest whose page is open.
        _client.Tap("satir_gorev_0");
        _client.Wait(0.5f);
        _client.Picture("touch/quest-log");

        // A quest already under way must not be offered for acceptance again.
        Assert.False(_client.Shows("btn_accept"));
        _client.Tap("btn_isinlan");
        _client.Wait(0.5f);
        _client.Picture("touch/quest-cancel");
        _client.Click("Btn_Yes");
        _client.Until(() => !QuestState.IsActive(Stockings));
        _client.Wait(0.5f);
        Assert.False(Viewer.m_bVisible);
    }

    [Fact]
    public void Who_does_not_hand_a_quest_in_yet_keeps_it()
    {
        _client.HasFinished(level: 2, Errand);
        _client.TakeQuest(NpcSteps.Guard, Stockings);
        // Stockings asks for five, so this completes it without a fight.
        _client.OnServer.Character.Quests[Stockings].Kills[0] = 5;
        _client.Until(() => QuestState.Of(Stockings) == QuestState.Complete);
        _client.ViewQuest(Nan, Stockings);
        _client.Wait(0.5f);
        _client.Picture("touch/quest-hand-in");
        // The same button gives up a quest in the log. Here, at the person who takes the quest, it
        // must only close the window.
        _client.Tap("btn_isinlan");
        _client.Wait(0.5f);
        Assert.False(Viewer.m_bVisible); // and nobody asks whether to cancel the quest
    }

    [Fact]
    public void A_count_of_two_digits_shows_whole()
    {
        // The quest needs 8 wolves and 2 tails, and the page adds both into one count: 8 + 2 = 10,
        // hence "10 / 10". The two digits are what the width is tested with.
        const int wolves = 8, tails = 2;
        _client.HasFinished(level: 5, Crossing);
        _client.TakeQuest(Nan, PoorSong);
        _client.OnServer.Character.Quests[PoorSong].Kills[0] = wolves;
        _client.Server.World.Bags.Give(_client.OnServer, WolfTail, tails);
        _client.Server.World.Quests.SendAll(_client.OnServer);
        _client.Until(() => QuestState.Of(PoorSong) == QuestState.Complete);
        _client.ViewQuest(Nan, PoorSong);
        _client.Wait(0.5f);
        _client.Picture("touch/quest-count");
        var count = _client.Shown("txt_gorev_sayac_0").Get<GuiText>()!;
        Assert.Equal("10 / 10", count.Text);
        // The measured width of the count has to fit into its own field, or a digit would be cut
        // off.
        Assert.True(MobilPencereDuzen.EnPayli(count) <= count.Entity.Rect!.Rect.Width);
    }

    [Fact]
    public void Daily_quests_show_how_they_stand_and_make_way_for_an_offer()
    {
        _client.HasFinished(level: 3, Stockings);
        ShowLog();
        var hunt = COffline2622QuestView.MobilVeri25!.DailyIndex;
        // The server's record of the very hunt that the log shows, found by the index in the
        // displayed record.
        var progress = _client.OnServer.Character.DailyHunts[hunt];
        _client.Wait(1); // whatever it has asked for has come
        Assert.StartsWith("0/", Count());
        var (world, hero) = (_client.Server.World, _client.OnServer);
        var crab = world.Monsters.Spawn(hero.Zone, new CreaturePlace(101, hero.Place.X, hero.Place.Z + 3));
        // Damage equal to its whole health fells the crab at one blow, and the server counts the
        // kill as the hero's.
        world.Fights.Damage(hero, crab, crab.Health);
        _client.Until(() => Count().StartsWith("1/", StringComparison.Ordinal), "The open log follows the hunt.");
        // Written straight into the server's record, with no fight to report it. The log is closed
        // and opened again, and has to show the new count.
        progress.Kills = 2;
        Viewer.Close();
        ShowLog();
        _client.Until(() => Count().StartsWith("2/", StringComparison.Ordinal));

        COffline2622QuestView.Show(new COffline2622QuestView.Data { Title = "What a box holds", CanAccept = true });
        _client.Wait(0.5f);
        // Another record must take the place of the daily list. Comparing both values as one pair
        // shows the title and the list's state together when it fails.
        Assert.Equal(("What a box holds", false), (Title, COffline2622QuestView.ListsDailyQuests));

        // The count of the first need, or empty when there is no record or no need, so that it can
        // be polled while the log loads.
        static string Count() => COffline2622QuestView.MobilVeri25?.Needs.FirstOrDefault()?.Count ?? "";

        void ShowLog()
        {
            _client.Tap("btn_menu");
            _client.Step(2);
            _client.Tap("btn_m_gorevler");
            _client.Until(() => COffline2622QuestView.MobilVeri25 is { QuestId: COffline2622QuestView.DailyQuest });
        }
    }

    [Fact]
    public void After_a_jump_in_level_the_page_shows_a_daily_quest_of_the_list_and_its_need()
    {
        _client.Wait(1); // the list of level 1 has come
        // Only the server's character changes, after the list for level 1 has come. The log then
        // has to show a quest from the list the client holds now.
        _client.OnServer.Character.Level = 20;
        // The note is shown first so that the row of needs has been emptied once; the last check
        // proves that it comes back fully visible.
        COffline2622QuestView.ShowFirstAccepted(); // which is a note, and needs nothing
        _client.Wait(0.5f);
        Viewer.Close();
        _client.Tap("btn_menu");
        _client.Step(2);
        _client.Tap("btn_m_gorevler");
        _client.Until(() => COffline2622QuestView.MobilVeri25 is { QuestId: COffline2622QuestView.DailyQuest });
        _client.Wait(1);
        _client.Picture("touch/quest-daily-grown");
        Assert.Contains(CGameProcMain.s_Daily25, daily => daily.Idx == COffline2622QuestView.MobilVeri25!.DailyIndex);
        // A row without a group of its own has no transparency and counts as 1, fully visible.
        Assert.Equal(("Hunt", 1f), (_client.Shown("span 0").Get<GuiText>()!.Text, _client.Shown("span 0").Get<GuiGroup>()?.Alpha ?? 1));
    }

    [Fact]
    public void What_somebody_offers_shows_also_while_the_log_lists_the_daily_quests()
    {
        _client.HasFinished(level: 3, Stockings);
        _client.TalkTo(Nan);
        var held = new List<Action>();
        // Stands between server and client: answers to the two named kinds of request are put into
        // the list, and others run at once. This allows the log to be opened before the offer
        // arrives.
        _client.Server.Door = (request, answer) => (request[0] is Packets.WIZ_SELECT_MSG or Packets.WIZ_QUEST ? held.Add : (Action<Action>)(static now => now()))(answer);
        _client.PickQuest(Pegs);

        // She takes her time, and he looks into the log meanwhile.
        _client.Tap("btn_menu");
        _client.Step(2);
        _client.Tap("btn_m_gorevler");
        _client.Until(() => COffline2622QuestView.ListsDailyQuests && Title.Length > 0);
        _client.Wait(0.5f);
        // Assert.Single also returns the one answer held, and calling it delivers the offer late.
        // With none or several held the test fails here.
        Assert.Single(held)();
        _client.Wait(1);
        _client.Picture("touch/quest-offer-over-daily");
        Assert.Equal((Q7Lang.Plain(CGameBase.QuestName25(Pegs)), false), (Title, COffline2622QuestView.ListsDailyQuests));
        // Answers pass at once again; otherwise the ones to quest requests would go on being held
        // after the acceptance.
        _client.Server.Door = static (_, answer) => answer();
        _client.Tap("btn_accept");
        _client.Until(() => QuestState.IsActive(Pegs));
    }

    [Fact]
    public void A_reward_is_chosen_among_four()
    {
        _client.HasFinished(level: 3, Stockings);
        _client.ViewQuest(Nan, Pegs);
        _client.Wait(0.5f);
        _client.Picture("touch/quest-choice");
        _client.Tap("secenek_2");
        _client.Wait(0.5f);
        _client.Picture("touch/quest-chosen");
        // Option 2 is the third of four, and the tooltip must show the item that belongs to it.
        Assert.Equal((2, BagPlay.ReedRing + 1), (COffline2622QuestView.MobilSecim25, CUIImageTooltipDlg.s_spMobilSon82?.GetItemID()));
        // Collects the options whose frame is lit. The list must be exactly [2], so a second lit
        // frame fails as well.
        Assert.Equal([2], Enumerable.Range(0, 4).Where(option => _client.Shown($"secenek_{option}").Child("cerceve")!.Get<GuiImage>()!.Enabled));
        // While no quest is under way, the words have the room of the list and show whole.
        var note = _client.Shown("txt_note").Get<GuiText>()!;
        Assert.True(TextHeight() <= note.Entity.Rect!.Rect.Height);

        // Below a short list too.
        ShowBesideQuests(Crossing);
        _client.Picture("touch/quest-choice-listed");
        Assert.True(TextHeight() <= note.Entity.Rect.Rect.Height);

        // Beside a long one most of it shows, and everything that the quest gives lies in its pane.
        var line = note.Preferred("A\nA", float.PositiveInfinity, float.PositiveInfinity).Y - note.Preferred("A", float.PositiveInfinity, float.PositiveInfinity).Y;
        ShowBesideQuests(PoorSong, WispsInBog);
        // Three quests are under way by now: Crossing, PoorSong and WispsInBog. Each round adds
        // one, so count + 4 runs from 4 to 7.
        foreach (var (count, quest) in new[] { ThievesInBog, OldPike, LastLesson, Errand }.Index())
        {
            ShowBesideQuests(quest);
            _client.Picture($"touch/quest-choice-listed-{count + 4}");
            // As the list grows the words get less room, but at least four lines of them must stay
            // in view.
            Assert.True(note.Entity.Rect.Rect.Height >= 4 * line, $"{count + 4} quests: the words have {note.Entity.Rect.Rect.Height / line} lines.");
            Assert.True(RewardsEnd() < PaneEnd(), $"{count + 4} quests");
        }

        // A finger reads the text to its end, and chooses nothing by it.
        _client.Tap("secenek_2");
        var (x, y) = WholeClient.Middle(note.Entity);
        _client.Drag(x, y, x, y - 400);
        _client.Picture("touch/quest-note-end");
        // The text is scrolled by a negative upper margin, so its opposite is the distance read so
        // far.
        var end = -note.Margins.Y;
        // Scrolled by a whole number of lines, within two decimals. A rest such as 3.4 lines would
        // leave the top one cut through.
        Assert.Equal(MathF.Round(end / line), end / line, 2); // none is cut through
        // What remains below the scrolled part must fill at least half of the field and at most
        // all of it: more would hide the last words, less would leave mostly empty space.
        Assert.InRange(TextHeight() - end, note.Entity.Rect.Rect.Height / 2, note.Entity.Rect.Rect.Height);
        _client.Drag(x, y, x, y + 400);
        // The drag back ends exactly at the top, and the choice made before is still 2.
        Assert.Equal((0, 2), (note.Margins.Y, COffline2622QuestView.MobilSecim25));
        _client.Tap("btn_accept");
        _client.Until(() => QuestState.IsActive(Pegs));

        float TextHeight() => HeightOf(note);

        float RewardsEnd() => EndOf(_client.Shown("mobil_odul_listesi"));

        // The pane behind the options.
        float PaneEnd()
        {
            List<Entity> nodes = [];
            note.Entity.Up<UiWindow>()!.Entity.Tree(nodes);
            // Takes the lowest edge among the active panes. Max throws when none is found, so a
            // missing pane cannot pass unnoticed.
            return nodes.Where(static node => node is { Name: "div.sink", ActiveInTree: true }).Max(EndOf);
        }

        // Both edges are measured within the same window, which makes them comparable.
        float EndOf(Entity node) => MobilPencereDuzen.Yer(node, note.Entity.Up<UiWindow>()!.Entity).Max.Y;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_words_of_an_offer_and_of_the_log_show_whole(bool isTurkish)
    {
        // Set before the quest is viewed, so that its words are laid out in the language under
        // test.
        Q7Lang.SetLanguage(isTurkish ? 1 : 0);
        _client.HasFinished(level: 5, Crossing);
        _client.ViewQuest(Nan, PoorSong);
        _client.Wait(0.5f);
        _client.Picture($"touch/quest-offer-whole-{(isTurkish ? "tr" : "en")}");
        AssertWhole();
        _client.Tap("btn_accept");
        _client.Until(() => QuestState.IsActive(PoorSong));
        COffline2622QuestMiniTip.ShowInfo(PoorSong);
        _client.Wait(0.5f);
        _client.Picture($"touch/quest-log-whole-{(isTurkish ? "tr" : "en")}");
        // The log is checked apart from the offer, since its page shows the same quest once it is
        // under way.
        AssertWhole();
    }

    [Fact]
    public void A_quest_without_a_count_shows_none_after_one_that_had_some()
    {
        _client.HasFinished(level: 2, Errand);
        _client.TakeQuest(NpcSteps.Guard, Stockings);
        COffline2622QuestMiniTip.ShowInfo(Stockings);
        _client.Wait(0.5f);
        Assert.Equal("0 / 5", Count());
        _client.Beat(Crab);
        // The log writes the count with blanks and the tracker without. Both have to follow the
        // one crab beaten.
        _client.Until(() => Count() == "1 / 5" && _client.Shown("txt_needs_count_0").Get<GuiText>()!.Text.Trim() == "1/5");
        _client.Wait(0.5f);
        _client.Picture("touch/quest-log-followed");

        // One quest is ended and another begun on the server alone, without a visit to anybody,
        // and both are reported in one go.
        _client.OnServer.Character.Quests[Stockings].Stage = QuestStage.Finished;
        _client.OnServer.Character.Quests[Crossing] = new QuestProgress { Stage = QuestStage.InProgress };
        _client.Server.World.Quests.SendAll(_client.OnServer);
        _client.Until(() => QuestState.IsActive(Crossing) && !QuestState.IsActive(Stockings));
        COffline2622QuestMiniTip.ShowInfo(Crossing);
        _client.Wait(0.5f);
        // Crossing has nothing to count, so a leftover "1 / 5" from Stockings would show here.
        Assert.Equal("", Count());

        string Count() => _client.Shown("txt_gorev_sayac_0").Get<GuiText>()!.Text.Trim();
    }

    [Fact]
    public void The_tracker_waits_for_the_tails_too()
    {
        _client.HasFinished(level: 5, Crossing);
        _client.TakeQuest(Nan, PoorSong);
        // The kills are complete and the tails missing, so the quest must not yet be called ready.
        _client.OnServer.Character.Quests[PoorSong].Kills[0] = 8;
        _client.Server.World.Quests.SendAll(_client.OnServer);
        _client.Until(() => Status() == "Progress (8/8, 0/2)", Status());
        _client.Picture("touch/quest-tracker-tails");
        // Give tells whether the items found room; without them the wait below could not end.
        Assert.True(_client.Server.World.Bags.Give(_client.OnServer, WolfTail, 2));
        _client.Until(() => Status() == "Ready to turn in");

        string Status() => _client.Shown("txt_durum").Get<GuiText>()!.Text.Trim();
    }

    [Fact]
    public void The_last_of_six_options_is_accepted_and_a_note_offers_nothing()
    {
        // No option has the index -1, so this value would mean that the action was never called.
        var accepted = -1;
        var choice = new COffline2622QuestView.Data { Title = "Pegs", Text = "Claws will do.", CanAccept = true, AcceptAction = option => accepted = option };
        choice.Needs.Add(new COffline2622QuestView.Line { First = "Crab Claw", Count = "0/3" });
        // The names count from 1 and the options from 0: bowl 6 is the one behind "secenek_5".
        choice.Options.AddRange(Enumerable.Range(1, 6).Select(static i => new COffline2622QuestView.Line { ItemId = BagPlay.Broth, First = $"Nettle Broth, bowl {i}" }));
        choice.Rewards.Add(new COffline2622QuestView.Line { ItemId = BagPlay.Broth, First = "Nettle Broth", Second = "x1,500" });
        COffline2622QuestView.Show(choice);
        _client.Wait(0.5f);
        _client.Tap("secenek_5");
        _client.Wait(0.5f);
        _client.Picture("touch/quest-six");
        _client.Tap("btn_accept");
        // Read without a wait, since the record's own action runs on the tap and no server has to
        // answer.
        Assert.Equal(5, accepted);

        COffline2622QuestView.ShowFirstAccepted();
        _client.Wait(0.5f);
        _client.Picture("touch/quest-none");
        // The button remains among the shown ones but is fully transparent, as a note has nothing
        // to accept or give up.
        Assert.Equal(0, _client.Shown("btn_isinlan").Get<GuiGroup>()!.Alpha);
    }

    [Fact]
    public void The_level_guide_opens_without_a_keyboard_and_looks_up_what_is_typed()
    {
        var guide = CGameProcedure.s_pProcMain!.m_pUILevelGuide;
        _client.Tap("btn_menu");
        _client.Step(2);
        _client.Tap("btn_m_yol");
        _client.Until(() => guide.m_bVisible);
        // A focused field would bring up the device's keyboard, so none may have the focus before
        // one is touched.
        Assert.Null(CQ7UIBase.s_pFocusedEdit);
        _client.Click("edit_level");
        _client.Type("3");
        _client.Strike(Key.Enter);
        _client.Until(() => guide.TextOf("text_level") == "3");
    }

    /// <summary>
    /// The height the text needs when wrapped at its field's width, less the margin, with no limit
    /// downwards. It may exceed the field's height, which is what the callers compare.
    /// </summary>
    private static float HeightOf(GuiText text) => text.Preferred(text.Text, text.Entity.Rect!.Rect.Width - text.Margins.Z, float.PositiveInfinity).Y;

    private void AssertWhole()
    {
        var note = _client.Shown("txt_note").Get<GuiText>()!;
        Assert.True(HeightOf(note) <= note.Entity.Rect!.Rect.Height, note.Text);
    }

    /// <summary>Shows the same record again once these quests are under way too.</summary>
    private void ShowBesideQuests(params ushort[] quests)
    {
        foreach (var quest in quests)
            _client.OnServer.Character.Quests[quest] = new QuestProgress { Stage = QuestStage.InProgress };
        _client.Server.World.Quests.SendAll(_client.OnServer);
        // The client must know of the quests before the record is shown again, or the list beside
        // it would lack them.
        _client.Until(() => Array.TrueForAll(quests, static quest => QuestState.IsActive(quest)));
        // Needs a record that has been shown before, as it takes the one on display.
        COffline2622QuestView.Show(COffline2622QuestView.MobilVeri25!);
        _client.Wait(0.5f);
    }
}
