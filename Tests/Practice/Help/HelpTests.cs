/*
 * Plays the help in a running client: the large window on F10, the plain one that stands in for
 * it, the quest list, the list of chat commands and the beginner's tip. Most steps go through
 * keys, clicks and chat, and the results are read from the texts and visibility of the controls.
 * Some states are set directly in the game's static data, where reaching them by play would take
 * long. The tests of the tip turn on order: what may show before it, what holds it back and what
 * is remembered after a restart.
 */
namespace Velquor.Tests.Practice;

/// <summary>The help as a player reads it. The pictures stay in artifacts/pictures/help.</summary>
public sealed class HelpTests
{
    /// <summary>
    /// Looked up at each use, since the main procedure owns the window. It can be used once the
    /// client is in the world and its content has the large window.
    /// </summary>
    private static CUIQuenbyHelper25 Window => CGameProcedure.s_pProcMain!.m_pUIQuenbyHelper25!;

    [Theory]
    [InlineData("EN", "Walking, looking", "RIVER", "How do I get across the river?")]
    [InlineData("TR", "Yürümek, bakmak", "ırmağı", "Irmağı nasıl geçerim?")]
    public void F10_explains_the_game_and_answers_questions(string language, string chapter, string search, string question)
    {
        using var client = new WholeClient(new ClientSetup { Language = language }).Start();
        client.EnterWorld();
        client.Strike(Key.F10);
        Assert.True(Window.m_bVisible);
        client.Click("btn_help");
        client.Picture($"help/{language}-topics");
        Assert.Equal(chapter, Shown(Window.MenuItem25(1)!));

        client.Click(Window.MenuItem25(1)!);
        Assert.Equal(3, Window.HelpRowCount25);
        client.Click(Row("group_help_sub_menu", 1));
        Assert.Contains("F9", Window.HelpBody25);
        client.Picture($"help/{language}-topic");
        client.Click(client.Find("txt_back"));
        Assert.True(client.Find("group_help_sub_menu").m_bVisible);

        client.Click(Window.MenuItem25(9)!);
        // The full number of questions, taken before the search. A search has to leave at least
        // one and drop at least one, hence the range from 1 to all - 1.
        var all = Window.FaqRowCount25;
        client.Click("edit_findtext");
        client.Step(2);
        client.Type(search);
        client.Step(2);
        client.Strike(Key.Enter);
        Assert.InRange(Window.FaqRowCount25, 1, all - 1);
        // The button must search as Enter did, with the text still in the field.
        client.Click("btn_find");
        Assert.InRange(Window.FaqRowCount25, 1, all - 1);
        client.Picture($"help/{language}-questions");
        client.Click(Row("group_faq_menu", 0));
        Assert.Equal(question, Q7Lang.Plain(((CQ7UIString)client.Find("group_faq_text").GetChildByID("txt_default")!).m_szString));
        client.Picture($"help/{language}-answer");

        var page = Q7Lang.L("A pet", "Evcil hayvan");
        // Opens the list at a page by its title, which is in the language of the client, so the
        // title is chosen by L first.
        Window.ShowFaqList25(page);
        Assert.Contains(page, Window.FaqPages25);
        client.Picture($"help/{language}-pages");

        client.Strike(Key.F10);
        Assert.False(Window.m_bVisible);

        // Rows are counted from zero by their height on the screen, hidden ones left out, so
        // Row(group, 1) is the second from the top whatever the order of the children.
        CQ7UIBase Row(string group, int row) => client.Find(group).m_Children.OfType<CQ7UIString>().Where(text => text.m_bVisible).OrderBy(text => text.m_rcRegion.top).ElementAt(row);
    }

    [Fact]
    public void Every_topic_and_answer_fits_its_page_in_both_languages()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var tooLong = new List<string>();
        foreach (var language in (int[])[0, 1])
        {
            // The wait below is for tables that differ from the present ones, so it belongs to a
            // change of language alone.
            if (language != Q7Lang.Current)
            {
                // Kept from before the change, because the new tables are recognised by being
                // another object. Without the wait the loop could go through the topics of the
                // former language.
                var tables = TablePackage.Current;
                Q7Lang.SetLanguage(language);
                client.Until(() => TablePackage.Current != tables);
            }
            Window.Open(CUIQuenbyHelper25.TAB_HELP);
            foreach (var topic in CUIQuenbyHelper25.s_pTbl_HelpSmall25.m_Datas.Keys)
            {
                Window.ShowHelpContent25(topic);
                Check($"{topic}", Window.HelpBody25);
            }
            // Fills the list of questions, on which the count and the row numbers of the loop
            // below rest.
            Window.SelectMenu(9);
            for (var i = 0; i < Window.FaqRowCount25; i++)
            {
                Window.ShowFaq25(i);
                Check($"question {i}", Window.FaqBody25);
            }
        }
        // Texts that are too long are gathered and reported together, so one run names them all.
        Assert.Empty(tooLong);

        void Check(string what, string text)
        {
            // The control is found by its text below, and an empty text would match any empty
            // control.
            Assert.NotEqual("", text);
            var body = CUIQuenbyHelper25.StringsOf(Window).First(control => control.m_szString == text);
            // The text needs its lines times the height of a line: 20 lines of 15 take 300, so a
            // body of 290 is reported and one of 300 still fits.
            if (body.m_iLineCount * body.m_pDFont!.LineHeight > body.GetHeight())
                tooLong.Add($"{what} ({Q7Lang.Current}): {body.m_iLineCount} lines in {body.GetHeight()}");
            // A scroll bar that shows means that the page did not hold the text. This fails at
            // once instead of joining the list.
            Assert.False(body.m_pParent!.GetChildByID("scroll")!.m_bVisible);
        }
    }

    [Fact]
    public void On_a_phone_the_title_names_no_key_and_follows_the_language()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        var help = client.EnterWorld().m_pUIHelp;
        help.SetVisible(true);
        // Taken once and read again after the change of language, so the open window must renew
        // the text of this same control.
        var title = (CQ7UIString)help.GetChildByID("text_title")!;
        Assert.Equal("Help", Q7Lang.Plain(title.m_szString).Trim());
        Q7Lang.SetLanguage(1);
        client.Step(2);
        Assert.Equal("Yardım", Q7Lang.Plain(title.m_szString).Trim());
    }

    [Fact]
    public void Quests_in_progress_show_what_was_killed_and_open_with_a_click()
    {
        using var client = new WholeClient().Start();
        var main = client.EnterWorld();
        client.Wait(2);
        // The quests are set by hand from here on, and a message from the server could overwrite
        // them.
        client.IsServerSilent = true;
        Window.Open(CUIQuenbyHelper25.TAB_QUESTLIST);
        Assert.Equal("No quest in progress.", Text("txt_default"));
        CUIQuest.s_Quests[101] = QuestState.InProgress;
        // Three kills for the quest's first goal. The 5 in the expected "3/5" comes from the
        // quest's own data.
        main.m_QuestKills25[101] = [3];
        // Nothing tells the window of the change; it has to notice by itself within this time.
        client.Wait(1.1f);
        Assert.Equal("Quests 1/20", Text("txt_quest_count"));
        // The rows of the list are told from its other texts by their height of 16. From the top,
        // the first is the one to click and the second has the count of kills.
        var rows = CUIQuenbyHelper25.StringsOf(client.Find("group_questlist")).Where(row => row.GetHeight() == 16 && row.m_bVisible).OrderBy(row => row.m_rcRegion.top).ToArray();
        Assert.Contains("3/5", rows[1].m_szString);
        client.Picture("help/quests");
        client.Click(rows[0]);
        Assert.True(COffline2622QuestView.s_pInstance!.m_bVisible);
        COffline2622QuestView.s_pInstance.Close();

        // What is done stays until it is handed in.
        CUIQuest.s_Quests[100] = QuestState.Complete;
        client.Wait(1.1f);
        Assert.Equal("Quests 2/20", Text("txt_quest_count"));
        Assert.Contains(CUIQuenbyHelper25.StringsOf(client.Find("group_questlist")), row => row.m_szString.EndsWith($"- {QuestTexts.WhereToGo(100)}", StringComparison.Ordinal));
        client.Picture("help/quests-done");

        string Text(string id) => Q7Lang.Plain(((CQ7UIString)client.Find("group_questlist").GetChildByID(id)!).m_szString);
    }

    [Fact]
    public void Chat_commands_are_listed_by_a_command()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.Say("/help");
        client.Step(2);
        Assert.True(CUIGmHelp.IsOpen);
        Assert.Contains("/party  [name]\n    Invites a player, or the chosen one, to your party.\n", CUIGmHelp.ContentText());
        Assert.Contains("/drops  {1-3}\n", CUIGmHelp.ContentText()); // as the text table has it
        // The player has no special authority yet, so a command for managers must be missing.
        Assert.DoesNotContain("/notice", CUIGmHelp.ContentText());
        var window = CUIGmHelp.s_pInstance!;
        // The wheel goes to what lies under the pointer, so the pointer has to be on the window
        // before the roll.
        client.Point(window);
        client.Roll(-1);
        client.Picture("help/commands");
        // The lines of the list are 17 high, and the topmost shows how far one notch has moved it.
        Assert.Equal("    Takes you back to town. You need at least half of your health.", window.m_Children.OfType<CQ7UIString>().Where(line => line.GetHeight() == 17).MinBy(line => line.m_rcRegion.top)!.m_szString);

        // Lends its font to the wrapping, which measures real widths and does not count
        // characters.
        var measure = (CQ7UIString)window.m_Children.First(child => child is CQ7UIString);
        var words = string.Join(' ', Enumerable.Repeat("reed and mud", 60));
        var lines = CUIGmHelp.Wrap(measure, words + "\n\n" + new string('m', 200), 480);
        // The last two lines are the blank one and the long word. The rest, joined by blanks, must
        // give back the words with none lost or doubled.
        Assert.Equal(words, string.Join(' ', lines[..^2]));
        // Leaves out the last line of the words too, as it may be short. The others must be at
        // least 400 wide, so that no line breaks early, and at most 480.
        Assert.All(lines[..^3], line => Assert.InRange(measure.GetStringRealWidth(line), 400, 480));
        // An empty line survives, and a word wider than the limit stays whole on a line of its
        // own.
        Assert.Equal(("", 200), (lines[^2], lines[^1].Length));

        // Authority and language both change while the window is open, and the list must follow
        // them without being opened again.
        CGameBase.s_pPlayer!.m_InfoBase.iAuthority = GameDef.AUTHORITY_MANAGER;
        Q7Lang.SetLanguage(1);
        client.Step();
        Assert.Contains("{metin}\n    Bütün oyunculara bir duyuru gösterir.\n", CUIGmHelp.ContentText());
        // The same command closes the list that it opened.
        client.Say("/help");
        client.Step(2);
        Assert.False(CUIGmHelp.IsOpen);
    }

    [Fact]
    public void A_content_without_the_large_window_has_the_plain_help()
    {
        using var client = new WholeClient().Start();
        client.ReachCharacterSelect("Tilda");
        // Takes the layout of the large window out of the table while the character is still being
        // chosen, because the world's windows are made from it on entry.
        foreach (var (_, row) in CGameBase.s_pTbl_UI)
            row.szUiReQuenbyHelper = "";
        client.StartSelected();
        var main = client.UntilInWorld();
        Assert.Null(main.m_pUIQuenbyHelper25);
        client.Strike(Key.F10);
        Assert.Equal("Page0", Page());
        client.Strike(Key.PageUp);
        client.Click(main.m_pUIHelp.GetChildByID("btn_right")!);
        Assert.Equal("Page1", Page());
        client.Picture("help/plain");
        client.Strike(Key.PageDown);
        client.Strike(Key.PageDown);
        Assert.Equal("Page0", Page());
        client.Strike(Key.Escape);
        Assert.False(main.m_pUIHelp.m_bVisible);

        // Single fails unless exactly one page shows, so each call also checks that turning a page
        // hides the one before.
        string Page() => main.m_pUIHelp.m_Children.Single(child => child.m_bVisible && child.m_szID.StartsWith("Page", StringComparison.Ordinal)).m_szID;
    }

    [Fact]
    public void A_beginner_sees_the_tip_until_he_wants_no_more_of_it()
    {
        using var client = new WholeClient(new ClientSetup { Tip = true, Board = true, Level = 2, IsLively = true }).Start();
        EnterAndCloseBoard();
        client.Until(() => COffline2622RookieTip.s_pInstance is { m_bVisible: true });
        client.Picture("help/tip");
        client.Click("btn_close");
        Assert.False(COffline2622RookieTip.s_pInstance!.m_bVisible);

        // The folder outlives the restart. Closing the tip must leave nothing there that holds it
        // back, while the button for no more tips must.
        client.Restart();
        EnterAndCloseBoard();
        client.Until(() => COffline2622RookieTip.s_pInstance is { m_bVisible: true });
        client.Wait(2);
        client.Click("btn_dontdisplayagain");
        client.Strike(Key.Escape);

        client.Restart();
        EnterAndCloseBoard();
        client.Wait(1);
        Assert.Null(COffline2622RookieTip.s_pInstance);

        // Puts back the stored answer and forgets for whom the tip was shown, which leaves the
        // level, one above the limit, as the reason for its absence.
        COffline2622Option.StoreInt("rookietip_Tilda", 1);
        COffline2622RookieTip.s_szShownFor = "";
        CGameBase.s_pPlayer!.m_InfoBase.iLevel = COffline2622RookieTip.ROOKIE_LEVEL + 1;
        client.Step();
        Assert.Null(COffline2622RookieTip.s_pInstance);

        void EnterAndCloseBoard()
        {
            client.EnterWorld();
            client.Until(() => COffline2622Attendance.s_pInstance is { m_bVisible: true });
            client.Wait(1);
            // The tip has had a second to come and must still wait, since the board is open.
            // Closing the board makes way for it.
            Assert.Null(COffline2622RookieTip.s_pInstance);
            client.Click(COffline2622Attendance.s_pInstance!.Control("btn_close"));
        }
    }

    [Fact]
    public void Whoever_is_new_sees_the_tip_alone_and_the_daily_rewards_when_he_asks()
    {
        using var client = new WholeClient(new ClientSetup { Tip = true, Board = true, IsLively = true }).Start();
        client.EnterWorld();
        client.Until(() => COffline2622RookieTip.s_pInstance is { m_bVisible: true });
        // Long enough for the board to come by itself, had it been due for a new character.
        client.Wait(30);
        Assert.Null(COffline2622Attendance.s_pInstance);
        client.Click("btn_close");
        client.Say("/attend");
        client.Until(() => COffline2622Attendance.s_pInstance is { m_bVisible: true });
    }

    [Fact]
    public void The_tip_waits_for_the_exit_menu_that_has_closed_the_daily_rewards_and_for_the_options_behind_it()
    {
        using var client = new WholeClient(new ClientSetup { Tip = true, Board = true, Level = 2, IsLively = true }).Start();
        var main = client.EnterWorld();
        client.Until(() => COffline2622Attendance.s_pInstance is { m_bVisible: true });
        // Asking to leave closes the board. The tip must not take that for its turn while the exit
        // menu is open.
        main.RequestExit();
        client.Wait(1);
        Assert.Equal((false, null), (COffline2622Attendance.s_pInstance!.m_bVisible, COffline2622RookieTip.s_pInstance));
        client.Click("btn_option");
        client.Wait(1);
        Assert.Equal((true, null), (CUIOption.IsOpen, COffline2622RookieTip.s_pInstance));
        // Closes the options, the last thing in the tip's way.
        client.Strike(Key.Escape);
        client.Until(() => COffline2622RookieTip.s_pInstance is { m_bVisible: true });
    }

    [Fact]
    public void The_tip_waits_for_the_prologue_and_the_daily_rewards()
    {
        using var client = new WholeClient(new ClientSetup { Tip = true, Board = true, Story = true, IsLively = true }).Start();
        client.ChooseCharacter();
        // A query that runs anew at each use, so the wait below sees the player arrive. Those with
        // a Peer are connected clients; the server's own figures have none.
        var players = client.Server.World.Players.InWorld.Where(visitor => visitor.Peer != null);
        client.Until(() => players.Any());
        // Has to be set between the player's arrival at the server and the client's in the world,
        // so that the board comes although the character is new.
        players.Single().HasAskedForRewards = true; // another realm may have them for beginners too
        client.UntilInWorld();
        client.Until(() => COffline2622Attendance.s_pInstance is { m_bVisible: false }); // behind the prologue
        // Ends the prologue, and the board that was made but hidden behind it appears.
        client.Strike(Key.Escape);
        client.Until(() => COffline2622Attendance.s_pInstance!.m_bVisible);
        client.Wait(1);
        Assert.Null(COffline2622RookieTip.s_pInstance);
        client.Click(COffline2622Attendance.s_pInstance!.GetChildByID("btn_close")!);
        client.Step(2);
        client.Picture("help/tip-after-rewards");
        Assert.True(COffline2622RookieTip.s_pInstance!.m_bVisible);
    }

    [Fact]
    public void An_Escape_too_many_at_the_prologue_leaves_the_tip_to_be_read()
    {
        using var client = new WholeClient(new ClientSetup { Tip = true, Story = true, IsLively = true }).Start();
        client.EnterWorld();
        client.Until(() => COffline2622MainStory.Showing);
        client.Strike(Key.Escape);
        client.Until(() => COffline2622RookieTip.s_pInstance is { m_bVisible: true });
        // Comes right after the tip, as a second press meant for the prologue would, and must not
        // close it. After two seconds the same key does.
        client.Strike(Key.Escape);
        Assert.True(COffline2622RookieTip.s_pInstance!.m_bVisible);
        client.Wait(2);
        client.Strike(Key.Escape);
        Assert.False(COffline2622RookieTip.s_pInstance.m_bVisible);
    }

    /// <summary>
    /// The text of the first string inside a control, such as the title of a menu entry, freed of
    /// its markup by Plain.
    /// </summary>
    private static string Shown(CQ7UIBase control) => Q7Lang.Plain(CUIQuenbyHelper25.FirstString25(control)!.m_szString);
}
