/*
 * Plays chat from end to end: the client of Tilda types and clicks, the practice server passes
 * lines on, and a second player, Bob, receives them. Talk sets up these three and is disposed with
 * each test. OtherHears gives what reached Bob, while UntilRead runs the client until its own log
 * shows a line. The later tests drag, resize and unlock the chat and the log beside it, then
 * compare rectangles, often again after ReenterWorld or a change of the window's size. Grips are
 * looked up just before a drag, because their places follow the layout.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class ChatPlayTests
{
    /// <summary>
    /// Has letters outside ASCII, among them the dotless ı and the dotted İ, so a wrong code page
    /// or a change of case on the way would show.
    /// </summary>
    private const string Turkish = "Çığ düştü, İğne şöyle ÜŞÜDÜ";

    [Theory, InlineData("EN"), InlineData("TR")]
    public void Two_players_talk_in_every_mode(string language)
    {
        using var talk = new Talk(language, isLively: true);
        var (client, world) = (talk.Client, talk.Client.Server.World);
        // Party, clan and alliance reach everybody in the world here, so Bob hears these modes
        // without belonging to any of them.
        foreach (var mode in (byte[])[Chat.Party, Chat.Clan, Chat.Alliance])
            world.Chat.Audiences[mode] = _ => world.Players.InWorld;
        CGameBase.s_pPlayer!.m_InfoBase.iKnightsID = 1;

        (string Line, byte Mode, string Text)[] typed =
            [(Turkish, 1, Turkish), ("#party", 3, "party"), ("$clan", 6, "clan"), ("!shout", 5, "shout"), ("#", 1, "#")];
        // The first character picks the mode and is cut off: "#party" arrives as "party" in mode
        // 3. A "#" with nothing behind it stays text and goes out in mode 1.
        foreach (var (line, mode, text) in typed)
            SayAndHear(line, mode, text);
        // A prefix counts for its one line; afterwards the window is back in the general mode and
        // closed for typing.
        Assert.Equal((Chat.General, false), (talk.Window.m_eChatMode, talk.Window.IsChatMode()));
        foreach (var (tab, mode) in ((string, byte)[])[("btn_shout", 5), ("btn_party_force", 3), ("btn_crell_knights", 34)])
        {
            // A tab, unlike a prefix, sets the mode for lines that carry no sign of their own.
            talk.Click(talk.Window, tab);
            SayAndHear($"by {tab}", mode, $"by {tab}");
        }

        // The loop ended in mode 34. At level 51 the window gives that mode up by itself within
        // two frames and falls back to the general one.
        CGameBase.s_pPlayer.m_InfoBase.iLevel = 51;
        client.Step(2);
        Assert.Equal(Chat.General, talk.Window.m_eChatMode);
        client.Click("btn_union");
        SayAndHear("allies", 15, "allies");
        talk.OtherSays(Chat.General, Turkish);
        talk.UntilRead($"Bob : {Turkish}");
        // The name is found in spite of its small letter, and the spaces between name and text are
        // dropped.
        client.Say("@bob   two words");
        Assert.Equal((Chat.Whisper, "two words"), talk.OtherHears());
        client.Until(() => talk.Window.m_eChatMode == Chat.Whisper);
        client.Picture($"chat/modes-{language}");

        void SayAndHear(string line, byte mode, string text)
        {
            // Checks both ends: what the server delivered to Bob, and the line in the sender's own
            // log, which bears his name.
            client.Say(line);
            Assert.Equal((mode, text), talk.OtherHears());
            talk.UntilRead($"Tilda : {text}");
        }
    }

    [Fact]
    public void Who_asks_for_the_town_where_it_would_take_him_reads_how_to_go_on()
    {
        using var talk = new Talk();
        // Nothing moves the player beforehand, so the test relies on Talk placing him where /town
        // would take him.
        talk.Client.Say("/town");
        talk.UntilRead(ChatCommands.AtHome);
    }

    [Fact]
    public void Who_talks_to_his_party_does_so_behind_a_gate_too()
    {
        using var talk = new Talk();
        var (client, own) = (talk.Client, talk.Own);
        talk.FoundParty();
        client.Click("btn_party_force");
        client.Server.World.Travel.Send(own, client.Server.World.ZoneOf(71)!, new Spot(129, 78));
        // The server counts the arrival first and the client may still be loading, hence the
        // second wait for the client's world.
        client.Until(() => own is { Stage: Stage.Playing, Zone.Number: 71 });
        client.UntilInWorld();
        // The line has no prefix: the party mode clicked before the journey has to outlast the
        // change of zone, and Bob has to hear it although he stayed behind.
        client.Say("Wait for me");
        Assert.Equal((Chat.Party, "Wait for me"), talk.OtherHears());
    }

    [Fact]
    public void What_is_typed_while_the_zone_loads_is_heard_and_a_word_counts_on_arrival()
    {
        using var talk = new Talk(isLively: true);
        var (client, own) = (talk.Client, talk.Own);
        talk.FoundParty();
        var isHere = false;
        // The lambda reads the variable anew at each call, so the client stays in its loading
        // state until isHere is set to true further down.
        CGameProcMain.HostZoneContentReady25 = _ => isHere;
        // The journey leads to the same zone and place; entersAnew makes it a real entry with
        // loading all the same.
        client.Server.World.Travel.Send(own, own.Zone, own.Place, entersAnew: true);
        client.Until(() => talk.Main.m_bZoneContentWait25);
        foreach (var (line, mode, text) in ((string, byte, string)[])[("aloud", Chat.General, "aloud"), ("!far away", Chat.Shout, "far away"), ("#Wait for me", Chat.Party, "Wait for me")])
        {
            client.Say(line);
            client.Wait(1);
            Assert.Equal((mode, text), talk.OtherHears());
        }
        // Words with "+" change the game, so this one is held back: the level is still below 40
        // while the stage is Travelling, and rises only after the arrival.
        client.Say("+level 40");
        client.Wait(1);
        Assert.Equal((Stage.Travelling, true), (own.Stage, own.Character.Level < 40));

        isHere = true;
        client.Until(() => CGameBase.s_pPlayer!.m_InfoBase.iLevel == 40);
        // Bob heard these lines during loading; the sender's own log must hold them as well once
        // he has arrived.
        Assert.All(["aloud", "far away", "Wait for me"], text => Assert.Contains($"Tilda : {text}", client.ChatLines));
    }

    [Fact]
    public void While_the_zone_loads_ten_words_are_kept_and_further_ones_refused()
    {
        using var talk = new Talk("TR", isLively: true);
        var (client, own) = (talk.Client, talk.Own);
        own.Account.Language = Wording.Turkish;
        // The second journey shows that the room for ten words is free again after an arrival.
        for (var journey = 1; journey <= 2; journey++)
        {
            var level = 20 * journey;
            // Declared inside the loop, so the second journey gets its own variable that starts as
            // false and holds the loading up again.
            var isHere = false;
            CGameProcMain.HostZoneContentReady25 = _ => isHere;
            client.Server.World.Travel.Send(own, own.Zone, own.Place, entersAnew: true);
            client.Until(() => talk.Main.m_bZoneContentWait25);
            // On the first journey the words ask for levels 21 to 31. The tenth asks for 30, and
            // the eleventh is the one too many.
            for (var word = 1; word <= 11; word++)
                client.Say($"+level {level + word}");
            client.Wait(1);

            isHere = true;
            client.Until(() => CGameBase.s_pPlayer!.m_InfoBase.iLevel == level + 10);
            // Leaves time for an eleventh word that was wrongly kept to raise the level once more
            // before it is compared.
            client.Wait(1);
            Assert.Equal(level + 10, own.Character.Level);
            // The log keeps its lines over both journeys, so the count of refusals equals the
            // number of the journey: 1, then 2.
            Assert.Equal(journey, client.ChatLines.Count(static line => line == "Yoldaydın; +level yapılmadı. Yeniden yaz."));
        }
    }

    [Fact]
    public void A_line_that_a_click_elsewhere_interrupted_goes_on_with_Return()
    {
        using var talk = new Talk();
        talk.Client.Strike(Key.Enter);
        talk.Client.Type("half a");
        // The click lands in the other window and ends the typing, but the unsent text must stay
        // in the edit line for the next Return.
        talk.Click(CGameProcedure.s_pProcMain!.m_pUIMsgDlg, "btn_all");
        Assert.False(talk.Window.IsChatMode());
        talk.Client.Strike(Key.Enter);
        talk.Client.Enter(" line");
        Assert.Equal("half a line", talk.OtherHears().Text);

        // Or with a whisper that begins in a player's menu, also when it was to be one to somebody else.
        foreach (var typed in (string[])["half a", "@Carl half a"])
        {
            talk.Client.Strike(Key.Enter);
            talk.Client.Type(typed);
            talk.Window.OfflineBeginWhisper("Bob");
            talk.Client.Enter(" whisper");
            Assert.Equal((Chat.Whisper, "half a whisper"), talk.OtherHears());
        }
    }

    [Fact]
    public void A_line_is_sent_also_when_a_click_beside_the_chat_follows_in_the_same_slow_frame()
    {
        using var talk = new Talk();
        const float SamePress = 0.3f; // a Return sooner after the last one does not count
        talk.Client.Say("first");
        Assert.Equal("first", talk.OtherHears().Text);
        // The pointer is put beside the chat in advance, so that the click below needs no frame of
        // its own for moving there.
        talk.Client.Point(700, 300);
        talk.Client.Wait(SamePress);
        // The Return that opens the line and the text behind it come in one frame, as they do when
        // the game runs slowly.
        talk.Client.TypeInOneFrame("\rsecond");
        talk.Client.Wait(SamePress);
        // Key and character are queued by hand without running a frame, so the sending Return and
        // the click are handled together. The click must not close the line before it is sent.
        SystemEvents.Queue.AddRange(
            [new SystemEvent(SystemEventKind.KeyDown, 0) { Key = Key.Enter }, new SystemEvent(SystemEventKind.Text, 0) { Text = '\r' }]);
        talk.Client.ClickAtOnce();
        talk.Client.Step(10);
        Assert.Equal("second", talk.OtherHears().Text);
    }

    [Fact]
    public void The_realm_speaks_the_language_that_a_player_has_chosen()
    {
        using var talk = new Talk(isLively: true);
        // The language is accepted in small letters here and in capitals below, and the answer
        // already comes in the new language.
        talk.Client.Say("+language tr");
        talk.UntilRead("Diyar seninle Türkçe konuşur.");
        talk.Client.Say("+event");
        talk.UntilRead("+event moon: anıtlar için Ay Savaşı");
        talk.Client.Say("+goto");
        talk.UntilRead("Yaz: +goto X Z (bu bölgede)");
        talk.Client.Say("+language EN");
        talk.UntilRead("The realm speaks English to you.");
    }

    [Fact]
    public void A_hidden_chat_leaves_its_bar_and_comes_back_for_who_types()
    {
        using var talk = new Talk();
        var (client, main) = (talk.Client, talk.Main);
        COption25.Set("UserOption/HideChat", 1);
        COption25.Set("UserOption/HideInfo", 1);
        main.ApplyHudVisibility25();
        client.Step(3);
        client.Picture("chat/hidden");
        // The windows whose names end in 2 are the bars that stay in place of the hidden chat and
        // log.
        Assert.Equal((false, true, false, true), (main.m_pUIChatDlg.m_bVisible, main.m_pUIChatDlg2.m_bVisible, main.m_pUIMsgDlg.m_bVisible, main.m_pUIMsgDlg2.m_bVisible));
        // The log returns by the button on its bar, whereas the chat returns by itself when a line
        // is typed.
        talk.Click(main.m_pUIMsgDlg2, "btn_on");
        client.Say("Can you read me?");
        Assert.Equal("Can you read me?", talk.OtherHears().Text);
        Assert.Equal((true, false, true, false), (main.m_pUIChatDlg.m_bVisible, main.m_pUIChatDlg2.m_bVisible, main.m_pUIMsgDlg.m_bVisible, main.m_pUIMsgDlg2.m_bVisible));
    }

    [Fact]
    public void A_whisper_to_no_name_does_not_reach_the_last_partner()
    {
        using var talk = new Talk();
        talk.Client.Say("@Bob first");
        Assert.Equal("first", talk.OtherHears().Text);
        // One name is too long with 21 characters, one is empty, and one has a valid length but
        // belongs to nobody.
        foreach (var name in (string[])[new('x', 21), "", "Nobody"])
            talk.Client.Say($"@{name} secret");
        talk.Client.Strike(Key.Enter);
        talk.Client.Type("dropped");
        talk.Client.Strike(Key.Escape);
        talk.Client.Say("!last");
        // Bob's next message after "first" must be this one. Had a secret or the dropped text
        // reached him, it would have come out here instead.
        Assert.Equal("last", talk.OtherHears().Text);
        Assert.Contains("Not sent: a name has 1 to 20 characters.", talk.Client.InfoLines);
    }

    [Fact]
    public void A_macro_sends_what_the_same_line_sends_in_the_chat()
    {
        using var talk = new Talk();
        // Makes Bob the last partner, so that a whisper without a valid name would have somebody
        // to reach by mistake.
        talk.Client.Say("@Bob first");
        talk.UntilRead("Tilda : first");
        COffline2622Macro.Load();
        (string Line, string Sent)[] lines =
        [
            ("@Bob  secret ", "35010300426F62 10020600736563726574"), ("@Bob", "35010300426F62"),
            ("#over here", "100309006F7665722068657265"), ("!news", "100504006E657773"), ("Hello", "1001050048656C6C6F"), ("@", "1001010040"),
            ("@ text", ""), ("@Abcdefghijklmnopqrstu text", ""), ($"/{GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_WHISPER]} Abcdefghijklmnopqrstu", ""), // no names: the last partner hears nothing
        ];
        foreach (var (line, sent) in lines)
        {
            COffline2622Macro.Lines[0] = line;
            var typed = talk.Client.SentBy(() => talk.Main.SendLine(line, GameDef.Q7_CHAT_NORMAL));
            // The line itself stands on both sides of the comparison so that a failure names the
            // row.
            Assert.Equal((line, sent, sent), (line, typed, talk.Client.SentBy(() => COffline2622Macro.Run(0))));
        }
        // Three rows have no usable name, and each is run once as typed and once as a macro, which
        // makes six messages.
        Assert.Equal(6, talk.Client.InfoLines.Count(told => told == "Not sent: a name has 1 to 20 characters."));
    }

    [Fact]
    public void An_invitation_from_the_menu_of_a_player_changes_neither_the_chat_nor_whom_one_whispers_to()
    {
        using var talk = new Talk();
        using var carl = new Player(talk.Client.Server);
        carl.Enter("carl", "Carl");
        // A negative number means that the client does not know the name yet, and the menu command
        // below works by name.
        talk.Client.Until(() => CGameProcMain.UPCIdByName25("Carl") >= 0);
        Invite();
        talk.Client.Say("aloud");
        Assert.Equal((Chat.General, "aloud"), talk.OtherHears());
        Assert.DoesNotContain("Carl is in the game. You whisper to this player now.", talk.Client.InfoLines);

        talk.Client.Say("@Bob first");
        Assert.Equal((Chat.Whisper, "first"), talk.OtherHears());
        talk.Client.Until(() => talk.Window.m_eChatMode == Chat.Whisper);
        // Now Bob is the partner while Carl is invited. "second" must still go to Bob, since
        // OtherHears listens on his side.
        Invite();
        talk.Client.Say("second");
        Assert.Equal((Chat.Whisper, "second"), talk.OtherHears());

        void Invite()
        {
            talk.Main.MiniMenuCommand25("Carl", UICmdListDef.CMD_PARTY);
            talk.Client.Wait(1);
        }
    }

    [Fact]
    public void The_player_filters_scrolls_resizes_moves_and_looks_who_is_there()
    {
        using var talk = new Talk(isLively: true);
        var client = talk.Client;
        var chat = talk.Window;
        var information = talk.Main.m_pUIMsgDlg;
        client.Say("Hello");
        client.Say("+help");
        client.Until(() => client.ChatLines.Any(line => line.StartsWith("+crowd")));
        client.DoubleClick(client.Find("btn_filter"));
        client.Click("btn_check_shout");
        client.Picture("chat/filter");
        client.Wait(0.5f);
        client.Click("btn_filter");
        // The filtered shout is sent before the ordinary line. Once the latter can be read, the
        // shout has had its turn, and its absence is due to the filter.
        talk.OtherSays(Chat.Shout, "unheard");
        talk.OtherSays(Chat.General, "heard");
        talk.UntilRead("Bob : heard");
        Assert.DoesNotContain("Bob : unheard", client.ChatLines);

        client.Point(chat.m_pChatOut!);
        // Rolling up moves the newest line out of the visible rows, although it stays in the log.
        client.Roll(1);
        Assert.DoesNotContain("Bob : heard", WholeClient.Rows(chat));

        var before = chat.m_rcRegion;
        var rows = chat.m_iChatLineCount;
        var gap = information.m_rcRegion.left - chat.m_rcRegion.right;
        var grip = COfflineUI.Find(chat, "img_sizechange")!.m_rcRegion;
        // The grip is taken 8 pixels inside its corner and pulled by 80 to the right and 100 up,
        // so right and top move while left and bottom stay.
        client.Drag(grip.left + 8, grip.top + 8, grip.left + 88, grip.top - 92);
        Assert.Equal(before with { right = before.right + 80, top = before.top - 100 }, chat.m_rcRegion);
        Assert.True(chat.m_iChatLineCount > rows);
        // The view was scrolled up before; pulling the window larger brings the newest line back
        // to the last row.
        Assert.Equal("Bob : heard", WholeClient.Rows(chat)[^1]);

        client.Say("+crowd 12");
        client.Click("btn_check_userinfo");
        client.Until(() => COffline2622Window.Str(chat, "str_pagenum")!.m_szString == "1/4");
        // Opening the list widens the chat, and the log moves along by the same amount, so the gap
        // between them is unchanged.
        Assert.Equal(gap, information.m_rcRegion.left - chat.m_rcRegion.right);
        client.Click("btn_connect");
        Assert.Equal("Bob", Listed().Intersect(["Bob"]).Single());
        Assert.Equal(Listed().Order(StringComparer.OrdinalIgnoreCase), Listed());
        client.Picture("chat/resized-with-list");
        var names = Enumerable.Range(0, 5).Select(row => COfflineUI.Find(chat, $"base_num{row}")!).ToArray();
        // Row numbers must run from top to bottom, because the index of a name in Listed picks the
        // row to click.
        Assert.Equal(names, names.OrderBy(row => row.m_rcRegion.top));
        client.Click(names[Array.IndexOf(Listed(), "Bob")]);
        // A click on a name opens the edit line with the address filled in, ready for the text.
        Assert.Equal(("@Bob ", true), (chat.m_pEdit!.GetString(), chat.IsChatMode()));
        client.Strike(Key.Escape);
        // Three steps lead from page 1 to page 4.
        for (var i = 0; i < 3; i++)
            talk.Click(chat, "btn_right");
        Assert.Equal("4/4", COffline2622Window.Str(chat, "str_pagenum")!.m_szString);
        client.Click("btn_check_userinfo");
        Assert.Equal(before.right + 80, chat.m_rcRegion.right);

        var x = chat.m_rcChatOutRegion.left + 20;
        var y = chat.m_rcChatOutRegion.top + 20;
        var top = chat.m_rcRegion.top;
        client.Drag(x, y, x, y - 50);
        // The windows are locked at first, so the drag does nothing. After the click on the lock
        // the same drag moves the chat by 50 and its place is remembered.
        Assert.Equal(top, chat.m_rcRegion.top);
        client.Click("btn_chat_lock");
        client.Drag(x, y, x, y - 50);
        Assert.Equal((top - 50, true), (chat.m_rcRegion.top, CHudPos25.Has(CHudPos25.CHAT)));

        talk.Main.CommandToggleUIChat();
        talk.Click(talk.Main.m_pUIChatDlg2, "btn_on");
        Assert.Equal((true, false), (chat.m_bVisible, talk.Main.m_pUIChatDlg2.m_bVisible));

        string[] Listed() => [.. Enumerable.Range(0, 5).Select(row => COffline2622Window.Str(COfflineUI.Find(chat, $"base_num{row}"), "str_name")!.m_szString)];
    }

    [Fact]
    public void A_chat_that_was_pulled_larger_is_as_large_after_the_selection_of_characters_and_the_log_still_ends_on_its_line()
    {
        using var talk = new Talk();
        var client = talk.Client;
        var laidOut = (talk.Window.GetWidth(), talk.Window.GetHeight());
        var grip = COfflineUI.Find(talk.Window, "img_sizechange")!.m_rcRegion;
        client.Drag(grip.left + 8, grip.top + 8, grip.left + 48, grip.top - 52);
        var pulled = (talk.Window.GetWidth(), talk.Window.GetHeight());
        // The drag goes from 8 to 48 across and from 8 to -52 upwards, which makes 40 wider and 60
        // higher.
        Assert.Equal((laidOut.Item1 + 40, laidOut.Item2 + 60), pulled);
        // Changes the bar of hotkeys as well, because a new layout of it must not undo the size of
        // the chat.
        COffline2622HotkeyBar.ChangeCount(1, isUpright: true);
        Check();

        client.ReenterWorld();
        Check();
        client.Picture("chat/pulled");

        // A reset of the layout is what gives the pulled size up again.
        talk.Main.HudResetLayout25();
        Assert.Equal(laidOut, (talk.Window.GetWidth(), talk.Window.GetHeight()));

        void Check()
        {
            Assert.Equal(pulled, (talk.Window.GetWidth(), talk.Window.GetHeight()));
            // Equal bottoms keep the last row of the log level with that of the chat.
            Assert.Equal(talk.Window.m_rcRegion.bottom, talk.Main.m_pUIMsgDlg.m_rcRegion.bottom);
        }
    }

    [Fact]
    public void A_log_that_was_moved_and_then_pushed_along_by_the_chat_is_still_beside_it_after_the_selection_of_characters()
    {
        using var talk = new Talk(new ClientSetup { Size = (1920, 1080) });
        var (client, log) = (talk.Client, talk.Main.m_pUIMsgDlg);
        talk.MoveLog(2, 2);
        var grip = COfflineUI.Find(talk.Window, "img_sizechange")!.m_rcRegion;
        // Pulls the chat 490 pixels wider, far enough to push the log, which had been moved by
        // hand, along to the right.
        client.Drag(grip.left + 8, grip.top + 8, grip.left + 498, grip.top - 92);
        var places = Places();
        Assert.InRange(places.Log.left, places.Chat.right, int.MaxValue);

        client.ReenterWorld();
        Assert.Equal(places, Places());

        AppWindow.Resize(1024, 768);
        client.Wait(1);
        // In the smaller window the chat may take at most 60 percent of the width, about 614 of
        // 1024 pixels.
        Assert.True(Places().Chat.right - Places().Chat.left <= 0.6f * CQ7Base.s_CameraData.vp.Width);
        AppWindow.Resize(1920, 1080);
        client.Wait(1);
        // The narrower layout was only for the time being: it must not replace the remembered
        // places, which return with the larger window.
        Assert.Equal(places, Places());

        (_RECT Chat, _RECT Log) Places() => (talk.Main.m_pUIChatDlg.m_rcRegion, talk.Main.m_pUIMsgDlg.m_rcRegion);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_log_that_is_pulled_wider_does_not_push_the_chat_below_the_skill_bar(bool isMoved)
    {
        using var talk = new Talk(new ClientSetup { Size = (1024, 768) });
        var (client, log) = (talk.Client, talk.Main.m_pUIMsgDlg);
        if (isMoved)
            talk.MoveLog(2, 2);
        var (chat, before) = (talk.Window.m_rcRegion, log.m_rcRegion);
        var grip = COfflineUI.Find(log, "img_sizechange")!.m_rcRegion;
        client.Drag(grip.left + 8, grip.top + 8, grip.left - 32, grip.top - 32);
        client.Picture($"chat/log-wider-{isMoved}");
        // The log grows by 40 to the left grip's side of the pull, yet the chat has to keep its
        // rectangle exactly.
        Assert.Equal((chat, before.right - before.left + 40), (talk.Window.m_rcRegion, log.GetWidth()));
        var place = log.m_rcRegion;
        // The log makes room by growing to the right. Up to 2 pixels of distance are allowed, as
        // much as MoveLog shifted it in the second case.
        Assert.InRange(place.left, chat.right, chat.right + 2);

        client.ReenterWorld();
        Assert.Equal((chat, place), (talk.Main.m_pUIChatDlg.m_rcRegion, talk.Main.m_pUIMsgDlg.m_rcRegion));

        // The window and its grip are fetched again after the return to the world; pulling back by
        // the same 40 pixels must restore the first rectangle.
        grip = COfflineUI.Find(talk.Main.m_pUIMsgDlg, "img_sizechange")!.m_rcRegion;
        client.Drag(grip.left + 8, grip.top + 8, grip.left + 48, grip.top + 48);
        Assert.Equal((chat, before), (talk.Main.m_pUIChatDlg.m_rcRegion, talk.Main.m_pUIMsgDlg.m_rcRegion));
    }

    [Fact]
    public void A_log_that_was_moved_stays_there_when_the_chat_is_pulled_in_a_smaller_window()
    {
        using var talk = new Talk(new ClientSetup { Size = (1920, 1080) });
        var (client, log) = (talk.Client, talk.Main.m_pUIMsgDlg);
        talk.MoveLog(120, -40);
        var place = log.m_rcRegion;
        AppWindow.Resize(1024, 768);
        client.Wait(1);
        var grip = COfflineUI.Find(talk.Window, "img_sizechange")!.m_rcRegion;
        // Pulling the chat lays the windows out while the log cannot stand at its remembered
        // place. That place must survive and count again at the full size.
        client.Drag(grip.left + 8, grip.top + 8, grip.left + 28, grip.top - 12);
        AppWindow.Resize(1920, 1080);
        client.Wait(1);
        Assert.Equal(place, log.m_rcRegion);
    }

    [Fact]
    public void A_log_that_was_pulled_high_follows_the_chat_to_the_top_of_the_screen_and_keeps_its_tabs_there()
    {
        using var talk = new Talk(new ClientSetup { Size = (1280, 720) });
        var (client, log) = (talk.Client, talk.Main.m_pUIMsgDlg);
        var grip = COfflineUI.Find(log, "img_sizechange")!.m_rcRegion;
        client.Drag(grip.left + 8, grip.top + 8, grip.left - 12, grip.top - 292);
        client.Click("btn_chat_lock");
        var (x, y) = (talk.Window.m_rcChatOutRegion.left + 20, talk.Window.m_rcChatOutRegion.top + 20);
        // Moves the unlocked chat up by 560. The log was pulled 300 pixels higher before, so it
        // would pass the upper edge if it simply followed.
        client.Drag(x, y, x + 300, y - 560);
        client.Picture("chat/at-the-top");
        var places = Places();
        // The log stops at 0, where its tabs can still be reached, and stays directly beside the
        // chat.
        Assert.Equal((places.Chat.right, 0), (places.Log.left, places.Log.top));

        client.ReenterWorld();
        Assert.Equal(places, Places());

        (_RECT Chat, _RECT Log) Places() => (talk.Main.m_pUIChatDlg.m_rcRegion, talk.Main.m_pUIMsgDlg.m_rcRegion);
    }

    [Fact]
    public void A_chat_that_was_moved_to_the_right_edge_keeps_its_log_beside_it_and_its_list_of_players_on_the_screen()
    {
        using var talk = new Talk(new ClientSetup { Size = (1024, 768) });
        var (client, chat, log) = (talk.Client, talk.Window, talk.Main.m_pUIMsgDlg);
        client.Click("btn_chat_lock");
        var (x, y) = (chat.m_rcChatOutRegion.left + 20, chat.m_rcChatOutRegion.top + 20);
        // The distance is worked out so that the right edge of the chat lands exactly on 1024.
        client.Drag(x, y, x + 1024 - chat.m_rcRegion.right, y - 100);
        talk.Main.HudFrameRelayout25();
        client.Picture("chat/right");
        // With no room left on the right, the log changes sides and ends where the chat begins.
        Assert.Equal((1024, chat.m_rcRegion.left), (chat.m_rcRegion.right, log.m_rcRegion.right));

        var before = (chat.m_rcRegion, log.m_rcRegion);
        client.Click("btn_check_userinfo");
        client.Picture("chat/right-with-list");
        // At the edge the chat grows to the left for its list and pushes the log further that way.
        Assert.Equal((true, 1024, chat.m_rcRegion.left), (chat.IsUserListOpen25, chat.m_rcRegion.right, log.m_rcRegion.right));
        client.Click("btn_check_userinfo");
        Assert.Equal((false, before), (chat.IsUserListOpen25, (chat.m_rcRegion, log.m_rcRegion)));
    }

    [Fact]
    public void A_log_that_was_moved_beside_the_chat_leaves_room_for_the_list_of_players_also_when_settings_are_saved()
    {
        using var talk = new Talk(new ClientSetup { Size = (1024, 768) });
        var (client, log) = (talk.Client, talk.Main.m_pUIMsgDlg);
        talk.MoveLog(2, 2);
        var place = log.m_rcRegion;
        client.Click("btn_check_userinfo");
        var besideList = log.m_rcRegion;
        Assert.InRange(besideList.left, talk.Window.m_rcRegion.right, int.MaxValue);
        // Saving the settings applies the layout anew while the list is open; the log must neither
        // jump back under the list nor be pushed a second time.
        CUIQuenbyHelper25.SaveAndApplyAll25();
        client.Wait(1);
        client.Picture("chat/list-after-settings");
        Assert.Equal(besideList, log.m_rcRegion);
        // Closing the list returns the log to where the player put it, so the pushed place was not
        // taken for his choice.
        client.Click("btn_check_userinfo");
        Assert.Equal((false, place), (talk.Window.IsUserListOpen25, log.m_rcRegion));
    }

    [Fact]
    public void Who_scrolls_by_the_thumb_in_unlocked_windows_does_not_move_them()
    {
        using var talk = new Talk();
        // Both windows need more lines than they can show, or there would be nothing to scroll.
        for (var i = 0; i < 60; i++)
        {
            talk.OtherSays(Chat.General, $"line {i}");
            talk.Main.m_pUIMsgDlg.AddMsg($"line {i}", LineColor.White);
        }
        talk.UntilRead("Bob : line 59");
        talk.Client.Click("btn_chat_lock");
        talk.Client.Click("btn_msgwnd_lock");
        foreach (var console in (CUIConsole[])[talk.Window, talk.Main.m_pUIMsgDlg])
        {
            var (place, bar) = (console.m_rcRegion, console.m_pScrollbar!);
            var track = bar.m_pTrackBarRef!.m_rcRegion;
            var x = (track.left + track.right) / 2;
            // The thumb starts at the lower end, where the newest lines are, and is pulled nearly
            // to the top. In an unlocked window the same drag could be taken for a move.
            talk.Client.Drag(x, track.bottom - 6, x, track.top + 20);
            // The upper half proves that the thumb was really caught; a drag that missed it would
            // leave the position at the end.
            Assert.InRange(bar.GetCurrentPos(), 0, bar.GetMaxPos() / 2);
            Assert.Equal(place, console.m_rcRegion);
        }
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_skill_bar_that_was_moved_away_from_the_chat_does_not_draw_it_along(bool isUpright)
    {
        using var talk = new Talk(new ClientSetup { Size = (1024, 768) });
        var (client, bar) = (talk.Client, talk.Main.m_pUIHotKeyDlg);
        // The bar stands upright at first; this click lays it down for the other case.
        if (!isUpright)
            client.Click("btn_change");
        var (grip, screen) = (bar.m_rcMovable, WindowSetUp.Screen);
        // An upright bar goes to the right edge at its own height, a lying one up to height 200 at
        // its own left.
        var (x, y) = isUpright ? (screen.Width - 20, grip.top + 4) : (grip.left + 4, 200);
        client.Drag(grip.left + 4, grip.top + 4, x, y);
        client.ReenterWorld();
        client.Picture($"chat/bar-moved-{isUpright}");
        var chat = talk.Main.m_pUIChatDlg.m_rcRegion;
        // Without the bar next to it the chat stands in the lower left corner, above the task bar,
        // with the log directly to its right.
        Assert.Equal((0, screen.Height - CGameProcMain.TASKBAR_TOP25, chat.right), (chat.left, chat.bottom, talk.Main.m_pUIMsgDlg.m_rcRegion.left));
    }

    [Fact]
    public void A_double_click_on_the_list_of_players_does_not_turn_the_chat_to_all()
    {
        using var talk = new Talk();
        talk.Client.Say("@Bob Hello");
        talk.UntilRead("Tilda : Hello");
        talk.Client.DoubleClick(COfflineUI.Find(talk.Window, "btn_check_userinfo")!); // its place is taken by the button for shouting
        talk.Client.Step(3);
        // The second press falls on the button for shouting that has moved under the pointer. It
        // must change nothing: the list stays open and the mode stays whisper.
        Assert.Equal((true, Chat.Whisper), (talk.Window.IsUserListOpen25, talk.Window.m_eChatMode));
    }

    [Fact]
    public void Lines_show_as_the_plain_text_they_are()
    {
        using var talk = new Talk();
        // A line of 30,000 letters without a space cannot be broken between words, which puts the
        // width check of the rows below to the test.
        Chat.Tell(talk.Own, new string('w', 30_000));
        foreach (var text in (string[])["<b>b</b> <color=red>r</color> <size=90>s", "%s %d %n {0} {} /town +level 9", "a\tb\0c\u001Bd\re"])
            talk.OtherSays(Chat.General, text);
        // LastLine holds the text as it came, control characters included, while the rows checked
        // below show a space for each of them.
        talk.Client.Until(() => talk.Window.LastLine.EndsWith("\re"));
        talk.Client.Picture("chat/plain");
        Assert.Equal(["Bob : <b>b</b> <color=red>r</color> <size=90>s", "Bob : %s %d %n {0} {} /town +level 9", "Bob : a b c d e"],
            WholeClient.Rows(talk.Window)[^3..]);
        // One pixel is allowed for rounding.
        Assert.All(talk.Window.m_ppUILines, row => Assert.True(row.m_pDFont!.m_Size.cx <= row.GetWidth() + 1));
        // Looks at the drawn text itself: the tags must be in it as letters, with rich text and
        // control codes switched off.
        var drawn = ((Entity)CMobilVeri25.Yerli(talk.Window.m_ppUILines[^3])!).Get<GuiText>()!;
        Assert.Equal((true, false, false), (drawn.Text.Contains("<b>"), drawn.Rich, drawn.ControlCodes));

        // No pictures fly over heads.
        talk.OtherSays(Chat.General, "Ferry :e1: ahead :e2:");
        talk.Client.Until(() => talk.Window.LastLine.Contains("ahead"));
        // The balloon leaves out the signs for pictures together with the spare spaces, so "Ferry
        // :e1: ahead :e2:" reads "Ferry ahead".
        Assert.Equal("Bob : Ferry ahead", CGameBase.s_pOPMgr!.m_UPCs.Values.Single(player => player.IDString() == "Bob").m_pBalloonFont!.m_szText25);
    }

    [Fact]
    public void Typed_commands_are_answered_by_the_realm()
    {
        using var talk = new Talk(isLively: true);
        var client = talk.Client;
        var home = talk.Own.Zone.Plan.HomeOf(talk.Own.Nation);
        client.Say("/goto 800 560");
        // The server moves the player, so the client is run until its own position agrees to
        // within one unit.
        client.Until(() => Math.Abs(CGameBase.s_pPlayer!.Position().z - 560) < 1);
        client.Say("/TOWN");
        client.Until(() => Math.Abs(CGameBase.s_pPlayer!.Position().z - home.Z) < 1);
        client.Say("/time 3 15");
        client.Until(() => client.Server.World.Sky.Time.Hour == 3);
        client.Say("/notice The ferry is late");
        Assert.Equal((Chat.Public, "The ferry is late"), talk.OtherHears());
        client.Say("/ban Bob");
        talk.UntilRead(ChatCommands.OperatorsOnly);
        client.Say("/save");
        Assert.Equal("The server was asked to save your character.", client.InfoLines[^1]);
        // The second request comes at once and is turned down, with the message already in the
        // client's last line.
        client.Say("/save");
        Assert.Equal("You can save once in 5 minutes.", client.InfoLines[^1]);
        // Only opens the menu for leaving; the player remains in the game until he chooses there.
        client.Say("/exit");
        Assert.True(talk.Main.m_pUIExitMenu.m_bVisible);
    }
}
