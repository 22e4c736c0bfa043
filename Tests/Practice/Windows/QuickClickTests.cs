/*
 * Checks that a click or key meant for one thing does not act on another that has just come or
 * gone. Many tests share a pattern: they show a window to learn where its button lies, take it
 * away, rest the pointer there, show it again and click at once, which must do nothing. Several
 * then wait and click at the same place, which must work; this proves that the pointer was on the
 * button all along. Waits are part of what is tested, so shortening them can change what a test
 * means. Most tests run for the desktop and for the phone.
 */
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Tests.Practice;

/// <summary>People who click again when nothing seems to happen, and who click beside what they mean.</summary>
public sealed class QuickClickTests
{
    [Fact]
    public void The_second_click_on_a_button_that_closes_its_window_is_not_for_the_world_behind()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.Say("/drop");
        client.Until(() => COffline2622DropSearch.s_pInstance is { m_bVisible: true });
        var close = COfflineUI.Find(COffline2622DropSearch.s_pInstance, "btn_close")!;
        // The first click hides the window, so the second falls on what lies behind it. There it
        // must not send the player walking.
        client.DoubleClick(close);
        Assert.False(COffline2622DropSearch.s_pInstance!.m_bVisible || BagPlay.Me.m_bTargetOrPosMove);

        // The counterproof: half a second later a press at the same place does make the player
        // walk, so the place itself was not the reason that nothing happened.
        client.Wait(0.5f);
        client.Press();
        Assert.True(BagPlay.Me.m_bTargetOrPosMove);
        client.Release();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_double_click_on_a_button_of_the_taskbar_opens_its_window(bool onPhone)
    {
        using var client = new WholeClient(onPhone ? ClientSetup.Phone : new ClientSetup()).Start();
        var main = client.EnterWorld();
        foreach (var (button, window) in new (string, CQ7UIBase)[] { ("btn_06", main.m_pUIInventory), ("btn_05", main.m_pUIVar), ("btn_04", main.m_pUISkillTreeDlg) })
        {
            client.Click(button);
            client.Wait(0.1f);
            // A second click a tenth of a second after the first, at the same place. If it
            // counted, it would close the window again.
            client.ClickAtOnce();
            client.Wait(0.6f);
            Assert.True(window.m_bVisible, button);
            client.Strike(Key.Escape);
            // Long enough that the next round's click is not taken for the rest of a double one.
            client.Wait(0.6f);
            Assert.False(window.m_bVisible, button);
        }
    }

    [Fact]
    public void A_double_click_on_the_button_of_a_small_list_or_window_opens_it()
    {
        using var client = new WholeClient(new ClientSetup { Size = (1280, 768) }).Start();
        var main = client.EnterWorld();
        main.TaskbarButton25("btn_rank");
        // AssertOpens works on whatever this variable holds at the time, so it must be set before
        // each call.
        CQ7UIBase window = COffline2622DailyRank.s_pInstance!;
        AssertOpens("btn_open_title", () => window.Control("base_title_list"));
        window = main.m_pUIDailyRank25!;
        main.m_pUIDailyRank25!.Open25(0);
        AssertOpens("btn_open_title", () => window.Control("base_title_list"));
        window = main.m_pUISealExp25!;
        main.m_pUISealExp25!.Open25(-1);
        AssertOpens("btn_boxbtn", () => window.Control("Group_ExpSave"));
        window = main.m_pUIMailBox25!;
        main.m_pUIMailBox25!.OpenWrite25("", "");
        // Gives the address list a friend to offer.
        main.m_pUIVar.m_pPageFriends.m_MapFriends["Osric"] = new __FriendsInfo();
        AssertOpens("btn_address_list", () => main.m_pUIMailList25!);
        COffline2622ChatRoom.Open(bToggle: false);
        client.Click("btn_make");
        // Only the box for making a room is to stay; the list of rooms that opened it is hidden.
        COffline2622ChatRoom.s_pInstance!.SetVisible(false);
        window = COffline2622ChatRoom.s_pInstance.m_pCreate!;
        AssertOpens("btn_option", () => window.Control("base_option"));

        void AssertOpens(string button, Func<CQ7UIBase> list)
        {
            // Starts from a closed list, or a double click that did nothing would pass. The list
            // is asked for anew each time, since it depends on the current window.
            list().SetVisible(false);
            client.DoubleClick(window.Control(button));
            Assert.True(list().m_bVisible, $"{window.GetType().Name} {button}");
            client.Wait(0.6f);
            // One click after a pause closes the list again. The button still switches to and fro,
            // so the double click left it open because its second half was ignored.
            client.Click(window.Control(button));
            Assert.False(list().m_bVisible, $"{window.GetType().Name} {button}");
            window.SetVisible(false);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_second_click_on_an_answer_does_not_answer_the_next_question(bool onPhone)
    {
        using var client = new WholeClient(onPhone ? ClientSetup.Phone : new ClientSetup()).Start();
        client.EnterWorld();
        foreach (var question in (string[])["The first?", "The second?", "The third?"])
            CGameProcedure.MessageBoxPost(question, "", Q7UIDef.MB_YESNO);
        // The newest question lies on top, so this answers the third and leaves the second. Had
        // both clicks counted, the first would be showing.
        client.DoubleClick(client.Find("Btn_No"));
        Assert.Equal("The second?", client.Message);

        // The same box asks again.
        client.Click("Btn_No");
        // The click before has answered the second question, so the first is in sight. Posting the
        // same question again adds no other box, but it is new once more and a click at once must
        // not answer it.
        CGameProcedure.MessageBoxPost("The first?", "", Q7UIDef.MB_YESNO);
        client.ClickAtOnce();
        AssertIsLeft(client, "The first?");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_invitation_that_comes_under_a_click_is_not_answered_by_it(bool onPhone)
    {
        using var client = new WholeClient(onPhone ? ClientSetup.Phone : new ClientSetup()).Start();
        client.EnterWorld();
        var inClan = 0;
        // Counts every answer to an invitation, a No like a Yes, because it does not look at what
        // it is given.
        CUIMessageBox.s_Behaviors25[GameDef.BEHAVIOR_CLAN_JOIN] = (_, _) => inClan++;

        Invite("The first clan");
        // Measured while the first invitation is open; the second is expected to put its button at
        // the same place.
        var (x, y) = WholeClient.Middle(client.Find("Btn_Yes"));
        client.Click("Btn_No");
        Assert.Equal(1, inClan);
        client.Wait(1);
        client.Point(x, y);
        Invite("The second clan"); // in a box of its own
        client.ClickAtOnce();
        // The count has not moved and the question still stands, so the click was not taken for
        // either answer.
        Assert.Equal((1, "The second clan"), (inClan, client.Message));
        client.Click("Btn_Yes");
        Assert.Equal((2, null), (inClan, client.Message));

        COffline2622PartyAccess.Show("A party");
        client.Step(2);
        (x, y) = WholeClient.Middle(Party().GetChildByID("btn_ok")!);
        client.Click(Party().GetChildByID("btn_cancel")!);
        client.Wait(1);
        client.Point(x, y);
        // The same once more for a party's invitation, which has a window of its own and no
        // message box.
        COffline2622PartyAccess.Show("Another party");
        client.Step(2);
        client.ClickAtOnce();
        Assert.True(Party().m_bVisible);

        void Invite(string clan)
        {
            CGameProcedure.MessageBoxPost(clan, "", Q7UIDef.MB_YESNO, GameDef.BEHAVIOR_CLAN_JOIN);
            // Two frames bring the box to the screen before anybody clicks.
            client.Step(2);
        }

        // On the phone another window shows the invitation. It is looked up at each use, and
        // Single fails if there is not exactly one.
        CQ7UIBase Party() => onPhone ? CGameProcedure.s_pUIMgr!.m_Children.OfType<CUIMobilDavet25>().Single() : COffline2622PartyAccess.s_pInstance!;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_dies_while_he_clicks_has_not_chosen_where_to_rise(bool onPhone)
    {
        using var field = new Field(Field.Warrior, onPhone ? ClientSetup.Phone : new ClientSetup());
        var client = field.Client;
        var foe = field.Spawn(Field.Boar, 30);
        Die();
        var (x, y) = onPhone ? WholeClient.Middle(client.Shown("group_0").Child("btn")!) : WholeClient.Middle(client.Find("btn_ok"));
        // The first death serves to find the button and to show that it works.
        client.Click(x, y);
        client.Until(Field.Me.IsAlive);

        client.Wait(1);
        client.Point(x, y);
        Die();
        // The pointer already rests where the button appears. No request to rise may go out now,
        // but the same click a second later must send one.
        Assert.False(client.Sends(Packets.WIZ_REGENE, client.ClickAtOnce));
        client.Wait(1);
        Assert.True(client.Sends(Packets.WIZ_REGENE, client.ClickAtOnce));

        void Die()
        {
            // Damage as great as the health that is left kills with one blow, whatever the hero's
            // level.
            field.World.Fights.Damage(foe, field.Hero, field.Hero.Health);
            client.Until(() => field.Main.m_pOffline2622Resurrection!.m_bVisible);
        }
    }

    [Fact]
    public void A_key_that_was_on_its_way_answers_nothing_that_has_just_come()
    {
        using var field = new Field(Field.Warrior);
        var client = field.Client;
        field.World.Fights.Damage(field.Spawn(Field.Boar, 30), field.Hero, field.Hero.Health);
        client.Until(() => field.Main.m_pOffline2622Resurrection!.m_bVisible);
        // Return comes just as the window has opened. It must not choose where to rise, but opens
        // the chat, as it does when no window wants it.
        Assert.False(client.Sends(Packets.WIZ_REGENE, () => client.Strike(Key.Enter)));
        Assert.True(field.Main.m_pUIChatDlg.IsChatMode()); // "Help!"
        // This Return belongs to the chat line and ends it. Only the one after the pause is for
        // the window.
        client.Strike(Key.Enter);
        client.Wait(1);
        client.Strike(Key.Enter);
        client.Until(Field.Me.IsAlive);

        COffline2622PartyAccess.Show("A party");
        // Escape follows the same rule: it leaves a window that has just come and closes it after
        // a second.
        client.Strike(Key.Escape); // to close another window
        Assert.True(COffline2622PartyAccess.s_pInstance!.m_bVisible);
        client.Wait(1);
        client.Strike(Key.Escape);
        Assert.False(COffline2622PartyAccess.s_pInstance.m_bVisible);

        CGameProcedure.MessageBoxPost("A clan", "", Q7UIDef.MB_YESNO, GameDef.BEHAVIOR_CLAN_JOIN);
        // And so it is with a message box, where Escape right after the question leaves it
        // standing.
        client.Strike(Key.Escape);
        Assert.Equal("A clan", client.Message);
        client.Wait(1);
        client.Strike(Key.Escape);
        Assert.Null(client.Message);
    }

    [Fact]
    public void Return_is_for_the_line_that_one_writes_and_not_for_what_has_come_meanwhile()
    {
        using var field = new Field(Field.Warrior);
        var client = field.Client;
        COffline2622Whisper.OpenFor("Joris");
        client.Type("Help");
        field.World.Fights.Damage(field.Spawn(Field.Boar, 30), field.Hero, field.Hero.Health);
        client.Until(() => field.Main.m_pOffline2622Resurrection!.m_bVisible);
        // By now the window would take a Return, so only the line that is being written can keep
        // it away.
        client.Wait(1);
        client.Type(" me!");
        client.Strike(Key.Enter);
        client.Wait(1);
        // The whole line has gone out in one piece, although death came in the middle of it, and
        // the hero has not risen.
        Assert.Equal("Tilda : Help me! (not heard)", COffline2622Whisper.Get("Joris", create: false)!.m_Lines[^1]);
        Assert.False(Field.Me.IsAlive());
    }

    [Fact]
    public void Return_answers_a_question_that_one_has_asked_for_beside_an_open_keypad()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        // An open keypad takes digits as well, so the answer below shows who got the key.
        COffline2622SealKey.Ask(null);
        client.Step(3);
        var answers = new List<string>();
        // The second question takes the place of the first, unasked; the third is the player's own again.
        COffline2622Prompt.Ask("", "How many?", "", null);
        COffline2622Prompt.Ask("", "How many of the other?", "", null);
        // Takes the unasked question away, so the next one is again one the player has opened.
        COffline2622Prompt.Withdraw();
        COffline2622Prompt.Ask("", "How many?", "", answers.Add);
        client.Step(3);
        client.Type("5");
        client.Strike(Key.Enter);
        // One answer and no more: neither the first question nor the second may have got it.
        Assert.Equal(["5"], answers);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_code_that_is_typed_gets_into_its_keypad_also_when_somebody_asks_something(bool inBox)
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var typed = "";
        COffline2622SealKey.Ask(code => typed = code);
        client.Step(3);
        // Half of the code is in before the question comes; the other half must follow it into the
        // keypad.
        TypeCode(Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4);
        if (inBox)
            CGameProcedure.MessageBoxPost("A clan", "", Q7UIDef.MB_YESNO, GameDef.BEHAVIOR_CLAN_JOIN);
        else
            COffline2622PartyAccess.Show("A party");
        TypeCode(Key.Digit5, Key.Digit6, Key.Digit7, Key.Digit8, Key.Enter);
        // All eight digits have arrived in order. The chat must be closed, because a Return that
        // missed the keypad would have opened it.
        Assert.Equal(("12345678", false), (typed, CGameProcedure.s_pProcMain!.m_pUIChatDlg.IsChatMode()));

        void TypeCode(params Key[] keys) => Array.ForEach(keys, key => client.Strike(key));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_offer_that_comes_under_a_click_is_not_taken_by_it(bool onPhone)
    {
        using var client = new WholeClient(onPhone ? ClientSetup.Phone : new ClientSetup()).Start();
        client.EnterWorld();
        Offer();
        client.Wait(1);
        var (x, y) = WholeClient.Middle(client.Find("btn_m_yes"));
        // Takes the offer away without an answer, so that it can come anew under the resting
        // pointer.
        COffline2622Vanguard.CloseAll();
        client.Wait(1);
        client.Point(x, y);
        Offer();
        client.Step(2);
        // What counts is whether a packet goes out: none for the click at once, one for the same
        // click a second later.
        Assert.False(client.Sends(Packets.WIZ_VANGUARD, client.ClickAtOnce));
        client.Wait(1);
        Assert.True(client.Sends(Packets.WIZ_VANGUARD, client.ClickAtOnce));

        void Offer() => client.Hear(PacketWriter.Of(Packets.WIZ_VANGUARD).U8(1).U8(1));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_clicks_as_the_line_breaks_reads_why_the_game_ends(bool onPhone)
    {
        using var client = new WholeClient(onPhone ? ClientSetup.Phone : new ClientSetup()).Start();
        client.EnterWorld();
        // This box only serves to learn where the button of the later message will be.
        CGameProcedure.MessageBoxPost("A place to click", "", Q7UIDef.MB_OK);
        client.Step(2);
        var (x, y) = WholeClient.Middle(client.Find("Btn_Ok"));
        client.Click("Btn_Ok");
        client.Wait(1);
        client.Point(x, y);
        // The line breaks while the pointer rests on that place, and the client then posts its
        // message by itself.
        client.Server.Stop();
        client.Until(() => client.Message != null);
        client.Step(2);
        client.ClickAtOnce();
        client.Wait(1);
        // A click that counted would have ended the game before anybody could read the reason.
        Assert.False(CHaldrethMain.s_bQuit);
        Assert.Contains("The game closes now.", client.Message);
        // A click that is meant does end it.
        client.Click("Btn_Ok");
        Assert.True(CHaldrethMain.s_bQuit);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_question_that_goes_under_a_click_leaves_the_one_behind_it_open(bool onPhone)
    {
        using var client = new WholeClient(onPhone ? ClientSetup.Phone : new ClientSetup()).Start();
        client.EnterWorld();
        CGameProcedure.MessageBoxPost("The first?", "", Q7UIDef.MB_YESNO, GameDef.BEHAVIOR_PARTY_PERMIT);
        // Lies over the first question. The box is kept so that the test can close it as the game
        // would, without an answer.
        var second = CGameProcedure.MessageBoxPost("The second?", "", Q7UIDef.MB_YESNO, GameDef.BEHAVIOR_CLAN_JOIN);
        client.Wait(1);
        client.Point(client.Find("Btn_No"));
        CGameProcedure.MessageBoxClose(second); // whoever asked has gone
        client.Step(2);
        // The button aimed at has gone, and the one of the question behind may now lie there. That
        // question must stay open.
        client.ClickAtOnce();
        AssertIsLeft(client, "The first?");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void News_of_the_wanted_that_come_under_a_click_are_not_the_last(bool onPhone)
    {
        using var client = new WholeClient(onPhone ? ClientSetup.Phone : new ClientSetup()).Start();
        client.EnterWorld();
        News();
        client.Wait(1);
        var (x, y) = WholeClient.Middle(COffline2622WantedList.s_pMini!.Control("btn_not"));
        // Closed in code and not by a button, so that nothing has been chosen before the news come
        // again.
        COffline2622WantedList.s_pMini!.Close();
        client.Wait(1);
        client.Point(x, y);
        News();
        client.Step(2);
        client.ClickAtOnce();
        // The first click comes too early to turn the news off for good; the same one a second
        // later does so.
        Assert.False(COffline2622WantedList.s_bNever);
        client.Wait(1);
        client.ClickAtOnce();
        Assert.True(COffline2622WantedList.s_bNever);

        void News() => client.Hear(PacketWriter.Of(Packets.WIZ_VANGUARD).U8(2).U8(1).U8(1).Text16("Joris"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_whisper_that_opens_under_a_click_blocks_nobody(bool onPhone)
    {
        using var talk = new Talk(onPhone ? ClientSetup.Phone : new ClientSetup());
        var client = talk.Client;
        // The first whisper shows where the button for blocking lies. Its window has to be closed
        // again, as Opened waits for a list with a single one.
        var (x, y) = WholeClient.Middle(Opened("Are you there?").Control("btn_block"));
        client.Wait(1);
        COffline2622Whisper.s_Windows[0].Close();
        client.Point(x, y);
        var window = Opened("Please answer!");
        client.Step(2);
        client.ClickAtOnce();
        // Checked together: the click has neither blocked the partner nor closed the window.
        Assert.Equal((true, false), (window.m_bVisible, COffline2622Whisper.IsBlocked(window.m_szPartner)));

        COffline2622Whisper Opened(string whisper)
        {
            talk.OtherWhispers(whisper);
            client.Until(() => COffline2622Whisper.s_Windows is [{ m_bVisible: true }]);
            return COffline2622Whisper.s_Windows[0];
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_event_that_is_announced_under_a_click_is_not_joined_by_it(bool onPhone)
    {
        using var client = new WholeClient((onPhone ? ClientSetup.Phone : new ClientSetup()) with { Level = 40 }).Start();
        var main = client.EnterWorld();
        Announce(seconds: 60);
        client.Wait(1);
        var (x, y) = WholeClient.Middle(client.Find("btn_enter"));
        // No seconds left takes the announcement away again, so that the next one opens anew under
        // the pointer.
        Announce(seconds: 0);
        client.Wait(1);
        client.Point(x, y);
        Announce(seconds: 60);
        client.Step(2);
        Assert.False(client.Sends(Packets.WIZ_EVENT, client.ClickAtOnce));
        client.Wait(1);
        Assert.True(client.Sends(Packets.WIZ_EVENT, client.ClickAtOnce));

        void Announce(ushort seconds)
        {
            client.Hear(PacketWriter.Of(Packets.WIZ_EVENT).U8(7).U16(CGameProcMain.EVENT_BDW25).U16(seconds));
            // Also guards the steps around it: the window must be open after 60 seconds are
            // announced and closed after 0.
            Assert.Equal(seconds > 0, main.m_pUIBdwEnter25!.m_bVisible);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_joins_an_event_and_clicks_again_as_the_answer_comes_takes_part(bool onPhone)
    {
        using var client = new WholeClient((onPhone ? ClientSetup.Phone : new ClientSetup()) with { IsLively = true, Level = 40 }).Start();
        var main = client.EnterWorld();
        client.Say("+event border");
        client.Until(() => main.m_pUIBdwEnter25 is { m_bVisible: true });
        client.Click("btn_enter");
        client.Until(() => main.m_pUIBdwEnter25!.m_bJoined);
        // The answer has just come and has changed what the window offers. A second click of
        // somebody impatient must not undo the joining.
        client.Wait(0.2f);
        client.ClickAtOnce();
        client.Wait(1);
        Assert.True(main.m_pUIBdwEnter25!.m_bJoined);
        // Leaving on purpose still works, so the click before was ignored for being early and not
        // because one cannot leave.
        client.Click("btn_cancel");
        client.Until(() => client.InfoLines[^1] == "Border Defense War: you no longer take part.");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_asked_while_the_button_is_down_is_not_answered_by_letting_go(bool onPhone)
    {
        using var client = new WholeClient(onPhone ? ClientSetup.Phone : new ClientSetup()).Start();
        client.EnterWorld();
        List<string> agreed = [];
        Ask("The first?");
        client.Wait(1);
        client.Point(client.Find("Btn_Yes"));
        client.Press();
        // The question changes between press and release. The release may agree neither to the old
        // one, where the press began, nor to the new one, over which it ends.
        Ask("The second?");
        client.Release();
        Assert.Empty(agreed);
        client.Click("Btn_Yes");
        // A whole click agrees to the question in sight and to no other. The list holds the
        // questions' texts, so it shows which one was meant.
        Assert.Equal(["The second?"], agreed);

        void Ask(string question) => COffline2622Prompt.Choose("", question, () => agreed.Add(question), null);
    }

    [Fact]
    public void Who_clicks_beside_the_field_for_an_amount_goes_on_typing_into_it()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var question = CQ7UIWndBase.s_pCountableItemEdit!;
        question.Open(UIWND_WARE_HOUSE, UIWND_DISTRICT_TRADE_MY, true, true);
        client.Type("1");
        // First a click on the window's own text, then one outside the window. Neither may take
        // the focus from the field.
        client.Click(question.GetChildByID("String_PersonTradeEdit_Msg")!);
        client.Click(10, 300); // the world
        Assert.NotNull(CQ7UIBase.s_pFocusedEdit); // or digits would use what lies in the bar's slots
        client.Type("25");
        // The 1 from before the clicks and the 25 from after them make 125, so the field has been
        // neither left nor emptied.
        Assert.Equal(125, question.GetQuantity());

        question.Close();
        // With the question closed, the field must not hold the focus any longer, or keys would go
        // on being taken for an amount.
        client.Click(10, 300);
        Assert.Null(CQ7UIBase.s_pFocusedEdit);
    }

    /// <summary>
    /// Checks that the question is still open and the only one: a single No must leave no message
    /// behind it.
    /// </summary>
    private static void AssertIsLeft(WholeClient client, string question)
    {
        Assert.Equal(question, client.Message);
        client.Click("Btn_No");
        Assert.Null(client.Message);
    }
}
