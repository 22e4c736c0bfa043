/*
 * Puts several events into one frame, or parts them by a switch to another program, and checks
 * that they take effect in their order. InOneFrame gathers what the client is told to do and lets
 * the game see it together. The chat tests use a Talk and ask the other player what was heard; the
 * rest start a client of their own and look at its windows and fields.
 */
namespace Velquor.Tests.Practice;

/// <summary>What a player does while a slow machine draws a single frame.</summary>
public sealed class HurriedInputTests
{
    [Fact]
    public void Lines_typed_during_a_long_frame_are_all_said()
    {
        using var talk = new Talk();
        // Both lines pass through opening, typing and sending before the game gets to draw, so the
        // second Return must not be taken for part of the first line.
        talk.Client.InOneFrame(() =>
        {
            foreach (var line in (string[])["first", "second"])
            {
                talk.Client.Strike(Key.Enter);
                talk.Client.Type(line);
                talk.Client.Strike(Key.Enter);
            }
        });
        // The events may need several frames to be worked off, so the checks wait for twenty.
        talk.Client.Step(20);
        Assert.False(talk.Window.IsChatMode());
        Assert.Equal("first", talk.OtherHears().Text);
        Assert.Equal("second", talk.OtherHears().Text);
    }

    [Fact]
    public void A_line_is_said_also_when_the_player_turns_to_another_program_at_once()
    {
        using var talk = new Talk();
        talk.Client.Strike(Key.Enter);
        talk.Client.InOneFrame(() =>
        {
            // Each letter comes both as a key and as text, as from a real keyboard. The repeated 1
            // must not be swallowed as a key that is still down.
            foreach (var (key, letter) in ((Key, char)[])[(Key.Digit7, '7'), (Key.Digit1, '1'), (Key.Digit1, '1')])
            {
                talk.Client.Hold(key);
                talk.Client.Type($"{letter}");
                talk.Client.LetGo(key);
            }
            talk.Client.Strike(Key.Enter);
            // The focus goes in the same frame as the Return, and the line must still be sent.
            talk.Client.TurnTo(game: false);
        });
        Assert.Equal("711", talk.OtherHears().Text);
    }

    [Fact]
    public void What_is_typed_into_a_box_that_Return_closes_in_the_same_frame_is_no_command()
    {
        using var client = new WholeClient(new ClientSetup()).Start();
        var main = client.EnterWorld();
        CGameProcedure.MessageBoxPost("Why?", "", Q7UIDef.MB_YESNO, CGameProcMain.BEHAVIOR_OFFLINE_REPORT_CHARGE);
        // The events are queued directly, each key followed by its text and with no release.
        // Return closes the box within the frame, so when the keys are looked at afterwards, L
        // could pass for the command that opens the mail box.
        SystemEvents.Queue.AddRange(
        [
            new SystemEvent(SystemEventKind.KeyDown, 0) { Key = Key.L }, new SystemEvent(SystemEventKind.Text, 0) { Text = 'l' },
            new SystemEvent(SystemEventKind.KeyDown, 0) { Key = Key.Enter }, new SystemEvent(SystemEventKind.Text, 0) { Text = '\r' },
        ]);
        client.Step(3);
        // The box is closed, its text is "l" without the Return, and the mail box has stayed shut.
        Assert.Equal((null, "l", false), (client.Message, CUIMessageBox.s_szOfflineEditString, main.m_pUIMailBox25!.m_bVisible));
    }

    [Fact]
    public void What_is_typed_before_a_click_beside_the_field_in_the_same_frame_is_no_command()
    {
        using var client = new WholeClient(new ClientSetup()).Start();
        var main = client.EnterWorld();
        client.Strike(Key.L);
        var box = main.m_pUIMailBox25!;
        client.Click(box.GetChildByID("btn_mailsend")!);
        client.Click("edit_text");
        client.InOneFrame(() =>
        {
            client.Hold(Key.I);
            client.Type("i");
            client.LetGo(Key.I);
            client.Click("str_mailmoney");
        });
        client.Step(5);
        Assert.Equal(("i", false), (((CQ7UIEdit)client.Find("edit_text")).GetString(), main.m_pUIInventory.m_bVisible));
    }

    [Fact]
    public void Clicks_made_during_a_long_frame_all_land_where_they_were_made()
    {
        using var client = new WholeClient(new ClientSetup()).Start();
        var main = client.EnterWorld();
        // The pointer ends at 600, 300, away from both buttons, so a click judged by its last
        // position would open neither window.
        client.InOneFrame(() =>
        {
            client.Click("btn_06");
            client.Click("btn_05");
            client.Point(600, 300);
        });
        client.Step(20);
        Assert.True(main.m_pUIInventory.m_bVisible);
        Assert.True(main.m_pUIVar.m_bVisible);
    }

    [Fact]
    public void A_Return_opens_the_chat_also_when_the_release_of_the_key_before_it_went_to_another_program()
    {
        using var client = new WholeClient(new ClientSetup()).Start();
        var main = client.EnterWorld();
        client.Strike(Key.I);
        // Escape closes the inventory, but its release goes to the other program. If the game
        // still took the key for pressed, the Return after it might not be heard.
        client.Hold(Key.Escape);
        Assert.False(main.m_pUIInventory.m_bVisible);
        client.TurnTo(game: false);
        client.LetGo(Key.Escape);
        client.TurnTo(game: true);
        client.Strike(Key.Enter);
        Assert.True(main.m_pUIChatDlg.IsChatMode());
    }
}
