/*
 * Checks how the chat and the information window break, file, keep and scroll their lines. Some
 * tests load a window of their own through Opened and read its buffers; others enter the world and
 * use the windows of the running game, with packets, pointer and wheel. The test framework makes a
 * new instance for each test, so each has a freshly started client, which Dispose ends. Both
 * windows keep whole messages apart from the broken lines, and the tests look at either.
 */
namespace Velquor.Tests.Practice;

public sealed class ConsoleTests : IDisposable
{
    /// <summary>
    /// The colour by which the information window files a message under its item tab.
    /// </summary>
    private const uint ItemColor = 0xFF9B9BFF;

    private readonly WholeClient _client = new WholeClient().Start();

    public void Dispose() => _client.Dispose();

    [Exhibit("re_chatting_box", Optional = ["base_num*", "btn_check_block", "btn_check_chatroom", "btn_check_shop"])]
    internal static CQ7UIBase Talking(WholeClient client)
    {
        var chat = Opened<CUIChat>("re_chatting_box");
        // The rank is set before each message, because AddChatMsg takes it from this field. The
        // loop includes NP_RANK_TIER_NONE, so the last line shows a speaker without a rank.
        for (var tier = 0; tier <= CPlayerBase.NP_RANK_TIER_NONE; tier++)
        {
            chat.m_iOfflinePendingRankTier = tier;
            chat.AddChatMsg(1, Q7Lang.L("Tilda : Who comes to the flats? :e2:", "Tilda : Düzlüğe kim geliyor? :e2:"), LineColor.White);
        }
        return chat;
    }

    [Exhibit("re_information_box", Optional = ["text_version"])]
    internal static CQ7UIBase Telling(WholeClient client)
    {
        var information = Opened<CUIMessageWnd>("re_information_box");
        information.AddMsg(Q7Lang.L("You found a crab's claw.", "Bir yengeç kıskacı buldun."), ItemColor);
        information.UstSatirBosalt80();
        return information;
    }

    [Fact]
    public void Messages_break_at_line_feeds_and_blanks_and_never_inside_a_character()
    {
        var chat = Opened<CUIChat>("re_chatting_box");
        // Empties just the broken lines, so the result is that of this one text; the messages
        // themselves stay in the chat's other buffer.
        string[] Lines(string text)
        {
            chat.m_LineBuffer.Clear();
            chat.AddChatMsg(1, text, 0);
            return [.. chat.m_LineBuffer.Select(line => line.szChat)];
        }

        // A line feed stays at the end of the line it closes, but one at the very start gives an
        // empty line.
        Assert.Equal(["", "one\n", "two"], Lines("\none\ntwo"));
        // Two words of 25 wide letters do not fit side by side. The break comes after the blank,
        // which stays with the first line.
        var word = new string('m', 25);
        Assert.Equal([word + " ", word], Lines($"{word} {word}"));
        // Each face is two UTF-16 units, 200 in all. A line that began with a low surrogate would
        // have cut a face in half, and a line of 200 would not have been broken at all.
        var faces = string.Concat(Enumerable.Repeat("\U0001F600", 100));
        Assert.Equal(faces, string.Concat(Lines(faces)));
        Assert.All(Lines(faces), line => Assert.True(line.Length < faces.Length && char.IsHighSurrogate(line[0])));

        chat.m_iOfflinePendingRankTier = 2;
        Assert.StartsWith(chat.OFFLINE_RANK_INDENT, Lines($"a {word} {word}")[0]);
        // Breaks all kept messages anew, those from above included. Single proves that the rank
        // stays with the first line of its one message and is not repeated on the lines that
        // follow.
        chat.RecalcLineBuffers();
        Assert.StartsWith(chat.OFFLINE_RANK_INDENT + "a", chat.m_LineBuffer.Single(line => line.iOfflineRankTier == 2).szChat);
    }

    [Fact]
    public void What_rest_gives_back_takes_one_line_for_health_and_one_for_mana()
    {
        var main = _client.EnterWorld();
        (CGameBase.s_pPlayer!.m_InfoBase.iHP, CGameBase.s_pPlayer.m_InfoExt.iMSP) = (0, 0);
        main.MsgOutput("before", LineColor.White);
        // Health and mana start at 0 and rise to 10, 20 and 30 in turn. Each new gain takes the
        // place of the last line of its kind, so one line of 10 is left for each, not a sum of 30.
        for (short value = 10; value <= 30; value += 10)
        {
            _client.Hear(PacketWriter.Of(Packets.WIZ_MSP_CHANGE).I16(90).I16(value));
            _client.Hear(PacketWriter.Of(Packets.WIZ_HP_CHANGE).I16(90).I16(value).U32(0));
        }
        main.MsgOutput("between", LineColor.White);
        // From 30 to 35 is a gain of 5. "between" has ended the run, so this gets a line of its
        // own and the older one stays.
        _client.Hear(PacketWriter.Of(Packets.WIZ_HP_CHANGE).I16(90).I16(35).U32(0));
        string[] lines = ["before", "You regain 10 mana.", "You regain 10 health.", "between", "You regain 5 health."];
        Assert.Equal(lines, main.m_pUIMsgDlg.m_LineBuffer[^5..].Select(line => line.szChat));
        main.m_pUIMsgDlg.RecalcLineBuffer();
        Assert.Equal(lines, main.m_pUIMsgDlg.m_LineBuffer[^5..].Select(line => line.szChat));
    }

    [Fact]
    public void A_press_on_a_window_does_not_scroll_what_lies_behind_it()
    {
        var main = _client.EnterWorld();
        // More lines than the window shows, so that the bar has somewhere to go.
        for (var i = 0; i < 80; i++)
            main.MsgOutput($"line {i}", LineColor.White);
        var bar = main.m_pUIMsgDlg.m_pScrollbar!;
        var x = bar.m_rcRegion.left + bar.GetWidth() / 2;
        var y = bar.m_rcRegion.top + bar.GetHeight() / 3;
        var bottom = bar.GetCurrentPos();
        _client.Strike(Key.K);
        var window = main.m_pUISkillTreeDlg;
        // The middle of the skill window is laid over the point on the bar, so the press belongs
        // to the window.
        window.SetPos(x - window.GetWidth() / 2, y - window.GetHeight() / 2);
        _client.Step(2);
        _client.Click(x, y);
        Assert.Equal(bottom, bar.GetCurrentPos());

        // The counter-check: with the window gone, the same press does move the bar, so the point
        // was well chosen.
        window.Close();
        _client.Step(2);
        _client.Click(x, y);
        Assert.NotEqual(bottom, bar.GetCurrentPos());
    }

    [Fact]
    public void Who_has_scrolled_back_and_left_reads_new_lines_again()
    {
        var main = _client.EnterWorld();
        var (chat, information) = (main.m_pUIChatDlg, main.m_pUIMsgDlg);
        for (var i = 0; i < 30; i++)
        {
            chat.AddChatMsg(1, $"said {i}", LineColor.White);
            main.MsgOutput($"told {i}", LineColor.White);
        }
        ScrollBack(chat);
        // A line of one's own brings the chat to its end at once, with the pointer still over it.
        _client.Say("My own line");
        _client.Until(() => WholeClient.Rows(chat)[^1] == "Tilda : My own line");

        ScrollBack(information);
        main.MsgOutput("Your bag is full.", LineColor.Loss);
        // While the pointer rests on the window the reader is left in peace, however long. The
        // time runs from when the pointer leaves: 5 is too short, 5 and 12 together are enough.
        _client.Wait(30);
        Assert.DoesNotContain("Your bag is full.", WholeClient.Rows(information));
        _client.Point(700, 300);
        _client.Wait(5);
        Assert.DoesNotContain("Your bag is full.", WholeClient.Rows(information));
        _client.Wait(12);
        // The last row may be just the tail of a long line, hence the comparison by its end.
        Assert.EndsWith(WholeClient.Rows(information)[^1], information.LastLine, StringComparison.Ordinal); // hints may have come behind it

        // The final check makes sure that the wheel has really moved the newest line out of sight;
        // without it the tests above could pass unscrolled.
        void ScrollBack(CUIConsole console)
        {
            _client.Point(console);
            _client.Roll(5);
            Assert.DoesNotContain(console.LastLine, WholeClient.Rows(console));
        }
    }

    [Fact]
    public void The_chat_keeps_its_newest_lines_and_a_reader_keeps_his_place()
    {
        var chat = Opened<CUIChat>("re_chatting_box");
        for (var i = 0; i < 300; i++)
            chat.AddChatMsg(1, $"{i}", 0);
        // Of 300 messages the newest 255 are kept, and of their lines the newest 100.
        Assert.Equal((255, 100, "299"), (chat.m_ChatBuffer.Count, chat.LineCount25, WholeClient.Rows(chat)[^1]));
        // The furthest scroll position: 100 lines less the rows in view. Ten rows back from there
        // is what MobilKaydir25 reports.
        var last = 100 - chat.m_iChatLineCount;
        Assert.Equal($"{last - 10}/{last}", chat.MobilKaydir25(10));
        var read = WholeClient.Rows(chat);
        // The buffer is full, so new lines push old ones out at the top; the position has to move
        // with them or the reader's rows would slip.
        chat.AddChatMsg(1, "a\n\nb", 7);
        Assert.Equal(read, WholeClient.Rows(chat));
        var (lines, colors) = (new string[3], new uint[3]);
        Assert.Equal(3, chat.LastLines25(lines, colors));
        // The lines come oldest first, and the empty one between the two feeds is not among them.
        Assert.Equal(("299|a\n|b", 7u), (string.Join('|', lines), colors[2]));

        chat.MobilSunucu25(true);
        // Modes 1, 4, 15 and 34 are dropped before they reach the buffer; 7 and 33 pass.
        foreach (var mode in (int[])[1, 4, 15, 34, 7, 33])
            chat.AddChatMsg(mode, $"mode {mode}", 0);
        Assert.Equal(["a\n\nb", "mode 7", "mode 33"], chat.m_ChatBuffer[^3..].Select(message => message.szChat));
        // Mode 1, dropped just above, is heard again after the change to mode 5 and the update.
        chat.ChangeChattingMode(5);
        chat.MobilGuncelle25();
        Assert.True(chat.Listens(1));
    }

    [Fact]
    public void The_information_window_files_by_colour_and_shows_once_a_frame()
    {
        var information = Opened<CUIMessageWnd>("re_information_box");
        information.AddMsg("white", LineColor.White);
        information.AddMsg("item", ItemColor);
        information.AddMsg("red", LineColor.Loss);
        // The category given here outweighs the colour: "red" has the same colour and goes to the
        // system tab.
        information.AddMsg25("hurt", LineColor.Loss, CUIMessageWnd.CAT_STATE25);
        Assert.Empty(WholeClient.Rows(information));
        foreach (var (tab, shown) in ((string, string)[])[("state", "white hurt"), ("item", "item"), ("system", "red"), ("all", "white item red hurt")])
        {
            information.ReceiveMessage(COfflineUI.Find(information, $"btn_{tab}"), Q7UIDef.UIMSG_BUTTON_CLICK);
            Assert.Equal(shown, string.Join(' ', WholeClient.Rows(information)));
        }

        // Four messages are there already, so at i = 200 there are 4 + 201 = 205 lines. The usual
        // limit of 100 does not hold while the reader is scrolled up, from i = 50 on; 3000 is then
        // the limit, and choosing a tab cuts the lines back to 100.
        for (var i = 0; i < 5000; i++)
        {
            information.AddMsg("more", 0);
            if (i == 50)
                information.MobilKonum25(0);
            if (i == 200)
                Assert.Equal(205, information.LineCount25);
        }
        Assert.Equal(3000, information.LineCount25);
        information.SetTab25(CUIMessageWnd.CAT_ALL25);
        Assert.Equal(100, information.LineCount25);
    }

    /// <summary>
    /// The window belongs to the test alone and is not one of the game's own. It needs the UI
    /// manager, so the client must have been started.
    /// </summary>
    private static T Opened<T>(string layout) where T : CUIConsole, new()
    {
        var window = new T();
        window.Init(CGameProcedure.s_pUIMgr);
        Assert.True(window.LoadFromFile($@"UI\{layout}.uif"));
        return window;
    }
}
