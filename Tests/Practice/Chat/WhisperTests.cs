/*
 * Plays whispers between Tilda, whose whole client runs here, and Bob, a second player on the same
 * practice server. The tests type and click as a player would, or hand a message straight to
 * Incoming, and then compare the open windows, the chat lines, the stored history and what Bob
 * receives. The windows stand in the static list s_Windows, the newest last, and the tests pick
 * them by index. Messages pass through the server, so a test waits or steps before it looks. The
 * exhibit methods open a window with sample content and return it.
 */
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622Whisper;

namespace Velquor.Tests.Practice;

public sealed class WhisperTests
{
    [Exhibit("re_whisper_open", Optional = ["base_option", "top_bar_on", "exit_opponent", "exit_myself", "satir_0"])]
    internal static CQ7UIBase Conversation(WholeClient client)
    {
        OpenFor("Odo");
        s_Windows[0].AddLine(Q7Lang.L("Odo : Well met! :e0:", "Odo : Hoş geldin! :e0:"));
        return s_Windows[0];
    }

    /// <summary>
    /// Builds on the open exhibit, so the bar belongs to a conversation that already has a line.
    /// The cast is needed because exhibits are returned as plain windows, which don't offer Fold.
    /// </summary>
    [Exhibit("re_whisper_close", Optional = ["base_option", "top_bar_on", "exit_opponent", "exit_myself", "satir_0"])]
    internal static CQ7UIBase Folded(WholeClient client)
    {
        var window = (COffline2622Whisper)Conversation(client);
        window.Fold();
        return window.m_pBar!;
    }

    [Exhibit("re_emoticon")]
    internal static CQ7UIBase Picker(WholeClient client)
    {
        COffline2622Emoticon.Open(null);
        return COffline2622Emoticon.s_pInstance!;
    }

    [Fact]
    public void A_conversation_is_answered_folded_stored_and_blocked()
    {
        using var talk = new Talk();
        var client = talk.Client;
        client.Strike(Key.Enter);
        client.Type("half a");
        talk.OtherWhispers("Günaydın <b>%s</b> :e1: :e150:");
        // The window that Bob's whisper opens must leave the keys with the chat line. If it took
        // them, the sentence would be torn apart and Bob would not hear it whole.
        client.Enter(" line");
        Assert.Equal("half a line", talk.OtherHears().Text);

        var window = Assert.Single(s_Windows);
        client.Click("edit_chat");
        client.Type("Şey ");
        client.Click("btn_emoticon");
        var picker = COffline2622Emoticon.s_pInstance!;
        Assert.Equal(54, picker.m_Cells.Count);
        client.Picture("chat/whisper-picker");
        // One step up from the first page ends on the last one, which has 6 of the 54 pictures.
        // Counted from 0 these are 48 to 53, so the tile with index 2 puts :e50: into the line.
        talk.Click(picker, "btn_up");
        Assert.Equal(6, picker.m_pTiles.Count(tile => tile.m_bVisible));
        client.Click(picker.m_pTiles[2]);
        // The text is already in the window's edit line, so this adds nothing and just sends it.
        // Bob's answer below has the chat mode first and the text second.
        client.Enter("");
        client.Step(2);
        Assert.Equal((2, "Şey :e50:"), talk.OtherHears());
        Assert.True(window.m_pEdit!.HaveFocus());
        client.Picture("chat/whisper");

        // The picker is opened again so that folding has something to hide: it must go with its
        // window and not stay behind alone. The whisper that comes in next may not unfold the
        // window, but it lights the bar.
        client.Click("btn_emoticon");
        client.Click("btn_hide");
        talk.OtherWhispers("still there?");
        Assert.Equal((false, false, true), (window.m_bVisible, picker.m_bVisible, window.m_pBar!.Find("base_on")!.m_bVisible));
        client.Picture("chat/whisper-folded");
        client.Click("btn_open");
        talk.Click(window, "btn_close");
        Assert.Equal((0, null), (s_Windows.Count, window.m_pParent));

        // Ending the character's state stands for leaving the game. The window that opens for the
        // next whisper can then have its older lines from the stored history alone, in their old
        // order and with the markup of the first one still plain text.
        StaticState.End(Lifetime.Character);
        talk.OtherWhispers("again");
        Assert.Equal(["Bob : Günaydın <b>%s</b> :e1: :e150:", "Tilda : Şey :e50:", "Bob : still there?", "Bob : again"],
            s_Windows[0].m_Lines.Select(Q7Lang.Plain));
        client.Click("btn_block");
        StaticState.End(Lifetime.Character);
        talk.OtherSays(Chat.Whisper, "blocked");
        // A line that has not arrived yet is missing too, so the absence proves something only
        // after this wait.
        client.Wait(1);
        Assert.Empty(s_Windows);
        Assert.DoesNotContain("Bob : blocked", client.ChatLines);

        // Wherever he is now, a whisper to him leads to the button that lifts the block.
        client.Say("@Bob Are you calm again?");
        talk.UntilTold("Bob is blocked: you see no answer. The block button in the whisper window lifts that.");
        client.Click("btn_block");
        talk.OtherWhispers("welcome");
        client.Strike(Key.Escape);
        // Six lines are stored: the greeting, the answer with the picture, "still there?",
        // "again", Tilda's question to the blocked Bob, and "welcome". The one that came in during
        // the block is not among them.
        Assert.Equal((0, 6), (s_Windows.Count, CPmGecmis25.Satirlar("bob", 40).Count));
    }

    /// <summary>
    /// The first round notes where the window stands without a party, the second founds one while
    /// the window is open. The window then has to end left of the party's display, and has to
    /// return to its usual place once the party is left.
    /// </summary>
    [Fact]
    public void A_conversation_leaves_the_partys_health_in_sight()
    {
        using var talk = new Talk();
        var (party, usual) = (talk.Main.m_pUIPartyOrForce, 0);
        foreach (var isInParty in new[] { false, true })
        {
            if (isInParty)
                talk.FoundParty(); // while they talk
            else
                talk.OtherWhispers("Can you heal me?");
            talk.Client.Wait(1);
            var window = Assert.Single(s_Windows).m_rcRegion;
            Assert.Equal((isInParty, 90), (party.m_bVisible, window.top));
            // The right edge may touch the party's left edge but not pass it. Zero as the lower
            // bound also catches a window that was pushed off the screen.
            if (isInParty)
                Assert.InRange(window.right, 0, party.m_rcRegion.left);
            else
                usual = window.right;
        }
        talk.Client.Picture("chat/whisper-beside-party");
        talk.Main.MsgSend_PartyOrForceLeave();
        talk.UntilParty();
        talk.Client.Wait(1);
        Assert.Equal(usual, s_Windows[0].m_rcRegion.right);
    }

    [Fact]
    public void Folded_and_open_conversations_outlast_what_shows_alone_and_only_an_answer_lights_the_bar()
    {
        using var talk = new Talk();
        var (client, main) = (talk.Client, talk.Main);
        talk.OtherWhispers("Hello");
        client.Click("btn_hide");
        var bar = s_Windows[0].m_pBar!;
        // Her own whisper from the chat goes into the folded conversation as well. It must leave
        // the bar dark, since there is nothing new for her to read.
        client.Say("@Bob Well met");
        talk.UntilRead("Tilda : Well met");
        Assert.False(bar.Find("base_on")!.m_bVisible);
        Incoming("Cleo", "It is me");
        client.Step(2);
        var cleo = s_Windows[1];
        client.Click(cleo.m_pEdit!);
        client.Type("My dear ");
        // Both the ferrywoman's window and the exit menu show alone and hide open conversations. A
        // folded bar stays in sight, and after Escape the open window is back with the text that
        // was begun in it.
        foreach (var open in (Action[])[() => client.TalkTo(NpcSteps.Ferrywoman, main.m_pUIWarp), main.RequestExit])
        {
            open();
            client.Wait(1);
            client.Picture("chat/whisper-beside-one-alone");
            Assert.Equal((true, false), (bar.m_bVisible, cleo.m_bVisible));
            client.Strike(Key.Escape);
            client.Step(3);
            Assert.Equal((true, true, "My dear "), (bar.m_bVisible, cleo.m_bVisible, cleo.m_pEdit!.GetString()));
        }
        client.Picture("chat/whisper-after-one-alone");
        talk.OtherWhispers("still there?");
        Assert.True(bar.Find("base_on")!.m_bVisible);

        // What the player closes meanwhile stays closed.
        main.RequestExit();
        client.Step(2);
        // The window is hidden at this moment, not gone. Closing it has to take it off the list of
        // what returns, or Escape would bring it back.
        cleo.Close();
        client.Strike(Key.Escape);
        client.Wait(1);
        Assert.Equal([s_Windows[0]], s_Windows);
    }

    /// <summary>
    /// The check after the wait matters here: the window must really have been hidden by the exit
    /// menu, or its being visible at the end would prove nothing.
    /// </summary>
    [Fact]
    public void On_a_phone_the_conversation_is_there_again_after_the_exit_menu()
    {
        using var talk = new Talk(ClientSetup.Phone);
        talk.OtherWhispers("Hello");
        talk.Main.RequestExit();
        talk.Client.Wait(1);
        Assert.False(s_Windows[0].m_bVisible);
        talk.Client.Strike(Key.Escape);
        talk.Client.Wait(1);
        talk.Client.Picture("chat/whisper-phone-after-exit");
        Assert.True(s_Windows[0].m_bVisible);
    }

    /// <summary>
    /// A whisper that reaches nobody is kept out of the chat, yet stays in the window and in the
    /// history with "(not heard)" behind it. The window's line has the speaker in front, the stored
    /// one has just the text.
    /// </summary>
    [Fact]
    public void The_first_whisper_to_somebody_stands_in_the_chat_and_one_that_nobody_hears_does_not()
    {
        using var talk = new Talk();
        talk.Client.Say("@Bob Hello");
        talk.UntilRead("Tilda : Hello");
        Assert.Equal("Hello", talk.OtherHears().Text);
        talk.Client.Say("@Nobody Psst");
        talk.UntilTold("Nobody heard your whisper. From now on, everyone nearby sees what you write.");
        Assert.DoesNotContain("Tilda : Psst", talk.Client.ChatLines);
        Assert.Equal("Tilda : Psst (not heard)", Get("Nobody", create: false)!.m_Lines[^1]);
        Assert.Equal("Psst (not heard)", CPmGecmis25.Satirlar("Nobody", 1)[0].Metin);
        talk.Client.Say("@Bob Again");
        talk.UntilRead("Tilda : Again");
        // Whispering to Bob a second time must not repeat the first line in the chat, so "Hello"
        // has to be there exactly once.
        Assert.Single(talk.Client.ChatLines, line => line == "Tilda : Hello");
    }

    [Fact]
    public void What_is_whispered_in_the_chat_stands_in_the_conversation_too()
    {
        using var talk = new Talk();
        talk.Client.Say("/w BOB");
        // The line that follows has no name in front, so it reaches Bob only when the chat has
        // turned to whispers.
        talk.Client.Until(() => talk.Window.m_eChatMode == Chat.Whisper);
        talk.Client.Say("Well met");
        talk.OtherWhispers("Hello");
        var window = Assert.Single(s_Windows);
        // BOB was typed, but the window has the name as Bob spells it. His answer therefore lands
        // in the same window and doesn't open a second one.
        Assert.Equal(["Bob", "Tilda : Well met", "Bob : Hello"], [window.m_szPartner, .. window.m_Lines]);
        Assert.Equal(2, CPmGecmis25.Satirlar("Bob", 40).Count);

        // What stands behind the name is for him at once.
        talk.Client.Say("/w bob  Meet me at the weir");
        talk.UntilRead("Tilda : Meet me at the weir");
        // OtherHears takes one message after the other, so this also proves that nothing else
        // reached Bob in between.
        Assert.Equal(["Well met", "Meet me at the weir"], [talk.OtherHears().Text, talk.OtherHears().Text]);
    }

    /// <summary>
    /// On a desktop the chosen partner is written to from the chat line, on a phone from his
    /// window, which takes the keys itself. The wrong name is tried on the desktop alone: it must
    /// turn the chat back to general and say so.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_written_after_choosing_a_partner_is_for_him_or_one_is_told(bool isPhone)
    {
        using var talk = new Talk(isPhone ? ClientSetup.Phone : new ClientSetup());
        talk.Client.Say("/w Bob");
        talk.UntilTold("Bob is in the game. You whisper to this player now.");
        talk.Client.Step(3);
        if (isPhone)
            talk.Client.Enter("The code is 1234"); // his window has the keys
        else
            talk.Client.Say("The code is 1234");
        Assert.Equal((Chat.Whisper, "The code is 1234"), talk.OtherHears());

        if (isPhone)
            return;
        talk.Client.Say("/w Bobb");
        talk.UntilTold("From now on, everyone nearby sees what you write.");
        Assert.Equal(Chat.General, talk.Window.m_eChatMode);
    }

    /// <summary>
    /// The line is begun while the chat whispers to Bobb, who doesn't exist, and the chat turns to
    /// general before it is sent. Enter must then hold it back and explain why. A later Enter,
    /// after there was time to read that, sends it to everybody nearby.
    /// </summary>
    [Fact]
    public void A_line_that_was_begun_for_one_is_not_said_to_all_when_he_turns_out_to_be_away()
    {
        using var talk = new Talk();
        var client = talk.Client;
        BeginForNobody("The code is 1234");
        client.Strike(Key.Enter);
        // The second Enter comes 0.3 seconds after the first, too soon to count as consent, so the
        // line is still held back.
        client.Wait(0.3f);
        client.Strike(Key.Enter); // nobody has read so soon why it was not said
        talk.UntilTold("Not sent yet: other people would see this line now. Send it again if you still want to.");
        client.Picture("chat/held-back");
        // Bob's line arriving shows that the chat goes on working while Tilda's is held, and gives
        // a line that slipped through time to show up.
        talk.OtherSays(Chat.General, "Eels!");
        talk.UntilRead("Bob : Eels!");
        client.Wait(1);
        Assert.DoesNotContain("Tilda : The code is 1234", client.ChatLines);

        client.Strike(Key.Enter);
        Assert.Equal((Chat.General, "The code is 1234"), talk.OtherHears());

        // Another line is no secret.
        BeginForNobody("The code is 5678");
        // Escape gives up the held line. The one written next was never meant for a single person,
        // so it goes out at the first Enter.
        client.Strike(Key.Escape);
        client.Say("Eels!");
        talk.UntilRead("Tilda : Eels!");

        // The chat turns to all while the line is written.
        void BeginForNobody(string line)
        {
            client.Say("@Bobb Hello");
            client.Strike(Key.Enter);
            client.Type(line);
            // Without this wait, Enter could be struck while the chat still whispers, and there
            // would be no change of listeners to warn of.
            client.Until(() => talk.Window.m_eChatMode == Chat.General);
        }
    }

    /// <summary>
    /// The second line is sent before the server has confirmed the first, so the client has to
    /// remember the partner by itself. It must not fall back to shouting, which was chosen before.
    /// </summary>
    [Fact]
    public void What_follows_a_whisper_at_once_is_for_the_same_one()
    {
        using var talk = new Talk();
        var client = talk.Client;
        client.Click("btn_shout");
        client.Say("@Bob Hello");
        client.Say("The code is 1234");
        Assert.Equal([(Chat.Whisper, "Hello"), (Chat.Whisper, "The code is 1234")], [talk.OtherHears(), talk.OtherHears()]);
        talk.UntilRead("Tilda : The code is 1234");

        // What was for others stays so when nobody is called like that.
        client.Click("btn_shout");
        client.Say("@Bobb Hello");
        client.Say("The code is 5678");
        client.Until(() => talk.Window.m_eChatMode == Chat.Shout);
        client.Say("Eels!");
        // This is the next message that Bob hears, so "The code is 5678" did not reach him as a
        // shout. The chat has also returned to shouting, not to general.
        Assert.Equal((Chat.Shout, "Eels!"), talk.OtherHears());

        // Nor does one who leaves meanwhile hear it.
        client.Say("@Bob Hello");
        // The wait lets "Hello" be delivered before Bob leaves. The last check needs that: "Hello"
        // stands without "(not heard)", and just the line after it has the mark.
        client.Wait(1);
        talk.Other.Dispose();
        client.Until(() => client.Server.World.Players.Named(Talk.OtherName) == null);
        client.Say("Still there?");
        client.Until(() => Get(Talk.OtherName, create: false)!.m_Lines[^1] == "Tilda : Still there? (not heard)");
        client.Picture("chat/whisper-unheard");
        Assert.Equal("Tilda : Hello", Get(Talk.OtherName, create: false)!.m_Lines[^2]);
    }

    /// <summary>
    /// With this option set to 1, whispers of both sides stand in the chat and open no window. One
    /// that the player opens himself then takes both sides from there on, and the two lines from
    /// before are not in it.
    /// </summary>
    [Fact]
    public void Who_wants_no_windows_for_whispers_has_both_sides_in_the_one_that_he_opens()
    {
        using var talk = new Talk();
        COption25.Set("UserOption/Whisper", 1);
        talk.Client.Say("@Bob Hello");
        talk.UntilRead("Tilda : Hello");
        talk.OtherWhispers("Well met");
        talk.UntilRead("Bob : Well met");
        Assert.Empty(s_Windows);

        OpenFor("Bob");
        talk.Client.Enter("Where are you?");
        talk.OtherWhispers("At the weir");
        Assert.Equal(["Tilda : Where are you?", "Bob : At the weir"], Assert.Single(s_Windows).m_Lines);
    }

    [Fact]
    public void A_whisper_opens_behind_the_conversation_in_which_one_types()
    {
        using var talk = new Talk();
        var client = talk.Client;
        talk.OtherWhispers("Hello");
        var bob = s_Windows[0];
        client.Click(bob.m_pEdit!);
        client.Type("My dear ");
        // The message is built by hand because there is no player called Cleo: the kind of chat, a
        // byte, the sender's number, the name with a short length and the text with a longer one.
        client.Hear(new PacketWriter().U8(Packets.WIZ_CHAT).U8(GameDef.Q7_CHAT_PRIVATE).U8(2).I32(77).Text8("Cleo").Text16("It is me"));
        client.Until(() => s_Windows.Count == 2);
        client.Step(2);
        client.Picture("chat/whisper-behind");
        // A child with a smaller index lies in front. Bob's window keeps that place and the keys,
        // so the words typed before and after Cleo's whisper end up in one line.
        Assert.True(bob.m_pEdit!.HaveFocus() && CGameProcedure.s_pUIMgr!.m_Children.IndexOf(bob) < CGameProcedure.s_pUIMgr.m_Children.IndexOf(s_Windows[1]));
        client.Enter("Bob");
        Assert.Equal("My dear Bob", talk.OtherHears().Text);

        // One is dragged, and the next ones still open beside each other.
        var at = bob.m_rcRegion;
        client.Drag(at.left + 60, at.top + 10, at.left - 200, at.top + 150);
        Assert.NotEqual(at.left, bob.m_rcRegion.left);
        // The set drops equal corners. Four windows must leave four entries, so a new one that
        // opens exactly on top of another makes the count fall short.
        var places = new HashSet<(int, int)> { (bob.m_rcRegion.left, bob.m_rcRegion.top), (s_Windows[1].m_rcRegion.left, s_Windows[1].m_rcRegion.top) };
        foreach (var name in (string[])["Dora", "Edda"])
        {
            Incoming(name, "Hello");
            client.Step(2);
            places.Add((s_Windows[^1].m_rcRegion.left, s_Windows[^1].m_rcRegion.top));
        }
        Assert.Equal(4, places.Count);
    }

    /// <summary>
    /// Compares two things that can drift apart: the window's own rectangle, and the node that
    /// draws it. Both must keep the dragged place when another conversation opens, and again after
    /// folding and opening.
    /// </summary>
    [Fact]
    public void A_conversation_stays_where_it_was_dragged_and_is_drawn_there()
    {
        using var talk = new Talk();
        var client = talk.Client;
        talk.OtherWhispers("Hello");
        client.Wait(1);
        var bob = s_Windows[0];
        var at = bob.m_rcRegion;
        client.Drag(at.left + 60, at.top + 10, at.left - 200, at.top + 150);
        var dragged = bob.m_rcRegion;
        Assert.NotEqual(at, dragged);
        Incoming("Dora", "Hello");
        client.Step(2);
        AssertDrawn();
        client.Click(bob.Find("btn_hide")!);
        client.Wait(1);
        client.Click("btn_open");
        client.Step(2);
        client.Picture("chat/whisper-dragged");
        Assert.Equal(dragged, bob.m_rcRegion);
        AssertDrawn();

        static void AssertDrawn() => Assert.All(s_Windows, window =>
        {
            Assert.True(PortBridge.Current!.TryGetNode(window, out var node));
            // The window counts its top downwards and the node upwards, hence the minus sign: a
            // top of 90 is drawn at -90.
            Assert.Equal((window.m_rcRegion.left, -window.m_rcRegion.top), (node.Rect!.Pos.X, node.Rect.Pos.Y));
        });
    }

    /// <summary>
    /// The chat line and each window keep partners of their own. Answering Bob in his window must
    /// not change whom the chat line speaks to, whether that is everybody by shouting, Carl, or the
    /// party.
    /// </summary>
    [Fact]
    public void Who_answers_in_a_window_goes_on_talking_to_the_others()
    {
        using var talk = new Talk();
        var client = talk.Client;
        using var carl = new Player(client.Server);
        carl.Enter("carl", "Carl");
        var partners = new List<string>();
        client.Server.World.Chat.Whispered += (_, partner) => partners.Add(partner.Character.Name);
        client.Click("btn_shout");
        talk.OtherWhispers("Are you coming?");
        Answer("Soon");
        SayToAll("Heal me");
        Assert.Equal((Chat.Whisper, "Soon"), talk.OtherHears());
        Assert.Equal((Chat.Shout, "Heal me"), talk.OtherHears());

        SayToAll("@Carl Hello");
        talk.UntilRead("Tilda : Hello");
        Answer("Very soon");
        SayToAll("How are you?");
        client.Until(() => partners.Count == 5);
        // Five whispers by receiver: Bob's question to Tilda, "Soon" to Bob, "Hello" to Carl,
        // "Very soon" to Bob, and "How are you?" to Carl. The last has no name in front, and goes
        // to Carl although Bob was answered just before.
        Assert.Equal(["Tilda", "Bob", "Carl", "Bob", "Carl"], partners);

        // He has gone, and what she says to the others still isn't for everybody.
        client.Click("btn_party_force");
        talk.Other.Dispose();
        client.Until(() => client.Server.World.Players.Named(Talk.OtherName) == null);
        Write("Where are you?");
        client.Until(() => client.InfoLines.Any(line => line.StartsWith("Nobody heard your whisper.", StringComparison.Ordinal)));
        client.Wait(1);
        // A whisper that fails in a window must leave the chat's mode alone. Had it turned to
        // general, as it does after a failed whisper from the chat, her next words to the party
        // would be heard by everyone nearby.
        Assert.Equal(GameDef.Q7_CHAT_PARTY, talk.Window.m_eChatMode);
        Assert.DoesNotContain("Tilda : Where are you?", client.ChatLines);

        void Answer(string text)
        {
            Write(text);
            talk.UntilRead($"Tilda : {text}");
            client.Wait(1);
        }

        // Carl's window lies over Bob's.
        void Write(string text)
        {
            s_Windows[0].m_pEdit!.SetFocus();
            client.Enter(text);
        }

        void SayToAll(string text)
        {
            client.Click(talk.Window.m_pEdit!);
            client.Enter(text);
        }
    }

    /// <summary>
    /// Tilda has answered Bob, and Carl has written last, so either could be taken for the partner.
    /// Choosing the whisper tab settles nothing: the line goes to nobody, and the player is told
    /// how to name someone.
    /// </summary>
    [Fact]
    public void A_line_in_the_whisper_tab_is_for_nobody_until_one_is_chosen()
    {
        using var talk = new Talk();
        var client = talk.Client;
        using var carl = talk.Third("Carl");
        talk.OtherWhispers("Are you coming?");
        s_Windows[0].m_pEdit!.SetFocus();
        client.Enter("Soon");
        Assert.Equal("Soon", talk.OtherHears().Text);
        talk.UntilRead("Tilda : Soon");
        // The target has to be sent first, since the whisper itself carries no name.
        carl.Send(PacketWriter.Of(Packets.WIZ_CHAT_TARGET).U8(1).Text16("Tilda"));
        carl.Send(PacketWriter.Of(Packets.WIZ_CHAT).U8(Chat.Whisper).Text16("Will you take 5,000?"));
        talk.UntilRead("Carl : Will you take 5,000?");

        var partners = new List<string>();
        // Listening starts after the earlier whispers, so the list begins empty and its count
        // covers just the lines written in the tab.
        client.Server.World.Chat.Whispered += (_, partner) => partners.Add(partner.Character.Name);
        client.Click("btn_private");
        client.Click(talk.Window.m_pEdit!);
        client.Enter("Yes, 5,000");
        client.Wait(1);
        Assert.Empty(partners);
        Assert.DoesNotContain("Tilda : Yes, 5,000", client.ChatLines);
        talk.UntilTold("Nobody heard your whisper. Write: @NAME TEXT");
        client.Say("@Carl Yes, 5,000");
        client.Until(() => partners.Count == 1);
        client.Say("Here");
        client.Until(() => partners.Count == 2);
        Assert.Equal(["Carl", "Carl"], partners);
    }

    /// <summary>
    /// The player is told of a button in the whisper window, so that window has to open even for
    /// someone who wants none. Once the block is lifted and the window closed, the option holds
    /// again.
    /// </summary>
    [Fact]
    public void Who_wants_no_windows_for_whispers_still_gets_the_one_that_lifts_a_block()
    {
        using var talk = new Talk();
        var client = talk.Client;
        COption25.Set("UserOption/Whisper", 1);
        PlayerMenuParts.ToggleBlock(Talk.OtherName);
        client.Say("@Bob Are you calm again?");
        talk.UntilTold("Bob is blocked: you see no answer. The block button in the whisper window lifts that.");
        client.Click("btn_block");
        Assert.False(IsBlocked(Talk.OtherName));
        client.Click("btn_close");
        talk.OtherWhispers("I am");
        Assert.Empty(s_Windows);
    }

    /// <summary>
    /// Bob's window is the oldest, and would be the first to go when a ninth partner writes. At
    /// first it is saved by having the keys, later by the unfinished line in it.
    /// </summary>
    [Fact]
    public void A_ninth_partner_takes_no_window_in_which_something_is_written()
    {
        using var talk = new Talk();
        var client = talk.Client;
        talk.OtherWhispers("Hello");
        var bob = s_Windows[0];
        client.Click(bob.m_pEdit!);
        for (var i = 1; i <= MAX_WINDOWS25; i++)
            Incoming($"Guest{i}", "Hello");
        client.Type("My dear ");
        client.Step(2);
        Assert.Equal((MAX_WINDOWS25, false), (s_Windows.Count, IsOpen("Guest1")));
        s_Windows[^1].m_pEdit!.SetFocus();
        Incoming("Guest9", "Hello");
        // The keys are now in Guest8's window and Bob has his draft, so the oldest window without
        // either, that of Guest2, makes room for Guest9.
        Assert.Equal((true, false, true), (IsOpen("Bob"), IsOpen("Guest2"), IsOpen("Guest8")));
        bob.m_pEdit!.SetFocus();
        client.Enter("Bob");
        Assert.Equal("My dear Bob", talk.OtherHears().Text);
    }

    [Theory]
    [InlineData("İnci", "inci")]
    [InlineData("Işıl", "ışıl")]
    public void Whoever_is_called_by_small_letters_hears_it(string name, string typed)
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        using var other = new Player(client.Server);
        other.Enter("other", name);
        client.Say($"@{typed} Merhaba");
        client.Until(() => client.ChatLines.Contains("Tilda : Merhaba"));
        client.Say("Orada mısın?"); // what follows is for the same one
        client.Until(() => client.ChatLines.Contains("Tilda : Orada mısın?"));
        Assert.Equal(("Merhaba", "Orada mısın?"), (Heard(), Heard()));
        Assert.Equal(name, client.Server.World.Players.Accounts.FindCharacter(typed + " ")!.Value.Character.Name); // for letters
        client.Click("btn_block"); // in the window that has the name as it was typed
        Assert.True(IsBlocked(name));

        string Heard()
        {
            var packet = other.NextOf(Packets.WIZ_CHAT);
            // Skips two single bytes and a number of four, then the name. Its length is the byte
            // in front of it and is read first, which leaves the position at the text.
            packet.rpos += sizeof(byte) + sizeof(byte) + sizeof(int);
            packet.readString(packet.read_byte());
            return packet.ReadText();
        }
    }

    [Fact]
    public void A_resident_answers_and_a_name_has_one_window_in_all_its_forms()
    {
        using var talk = new Talk(isLively: true);
        // A visitor without a peer has no client behind him: he is a resident, played by the
        // server.
        var resident = talk.Client.Server.World.Players.InWorld.First(visitor => visitor.Peer == null).Character.Name;
        talk.Client.Say($"@{resident} Hello");
        talk.Client.Until(() => s_Windows is [{ m_Lines.Count: 2 }]);
        Assert.StartsWith($"{resident} : Well met!", s_Windows[0].m_Lines[1]);
        for (var i = 0; i < 9; i++)
            Incoming(resident, $"Line {i} :e{i}: goes on until it has to be broken in two :e20:");
        talk.Client.Picture("chat/whisper-resident");

        // The same name comes in two forms, with þ where the Turkish code page has ş, and in
        // capitals as the player types it. Both lines must share one window. A whisper from Tilda
        // herself opens none.
        Incoming("G\u00FCne\u00FE", "as it is received");
        Outgoing(Q7Lang.ToGame("GÜNEŞ"), "as it is typed");
        Incoming("tilda", "from oneself");
        // The resident has 11 lines, the greeting, the answer and nine more, and Güneş has 2.
        Assert.Equal([11, 2], s_Windows.Select(window => window.m_Lines.Count));
        s_Windows[0].Fold();
        var bar = s_Windows[0].m_pBar!;
        Assert.Equal((90, 122), (bar.m_rcRegion.top, s_Windows[1].m_rcRegion.top));
        // Seven more names make nine conversations, so the oldest gives way, and its folded bar
        // has to go with it. The names contain path characters and line breaks, yet the folder
        // holds one file, named after the player's own character.
        for (var i = 0; i < 7; i++)
            Incoming($"../{i}\n", "x");
        Assert.Equal((8, false, null), (s_Windows.Count, IsOpen(resident), bar.m_pParent));
        Assert.Equal(["Tilda.txt"], Directory.GetFiles(CPmGecmis25.Klasor).Select(Path.GetFileName));
    }
}
