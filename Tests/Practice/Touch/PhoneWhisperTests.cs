/*
 * Sends whispers between the phone client and the other player of a Talk and checks what the
 * window does with them: receiving, answering, closing, deleting and blocking. The open talks are
 * found in the static list COffline2622Whisper.s_Windows, and each keeps its lines in m_Lines. The
 * later tests check where typed words go, when a second whisper interrupts and when the chat is
 * used after a whisper.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A whisper is answered with a finger and the device's keyboard.</summary>
public sealed class PhoneWhisperTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_whisper_is_answered_and_the_talk_deleted(string language)
    {
        using var talk = new Talk(ClientSetup.Phone with { Language = language });
        var (client, folder) = (talk.Client, $"touch/whisper-{language}");
        for (var i = 1; i <= 12; i++)
            talk.OtherWhispers($"The eels run at low tide, and nobody is at the weir. {i}");
        client.Wait(0.6f);
        client.Picture($"{folder}/received");
        var window = Assert.Single(COffline2622Whisper.s_Windows);
        Assert.True(window.m_bVisible);
        Assert.Empty(Faults());

        client.Tap("edit_chat");
        client.Type("I come");
        client.Tap("btn_gonder");
        Assert.Equal("I come", talk.OtherHears().Text);
        client.Wait(0.3f);
        client.Picture($"{folder}/answered");
        Assert.EndsWith("I come", window.m_Lines[^1]);

        client.Tap("btn_close");
        talk.OtherWhispers("Hurry :e3:");
        client.Wait(0.5f);
        client.Picture($"{folder}/again");
        // Looked up anew, since the new whisper came after the window had been closed.
        window = Assert.Single(COffline2622Whisper.s_Windows);
        // Twelve whispers, the answer and this last one make 14, so closing the window did not
        // lose the talk.
        Assert.Equal(14, window.m_Lines.Count);

        // The picture stands in the last line, and that shows.
        var set = UiHost.Instance!.NativeSet!;
        var (smile, pane) = (TouchFaults.Place(client.Shown("exit_chat").Down<GuiImage>()!.Entity, set), TouchFaults.Place(client.Shown("img_pane"), set));
        // Both places are measured in the same set. With the pane's edge at 800 the picture's must
        // lie from 750 to 800: near the end of the pane, but not beyond it.
        Assert.InRange(smile.Max.Y, pane.Max.Y - 50, pane.Max.Y);
        client.Tap("btn_tumunu_sil");
        client.Until(() => client.Shows("Btn_No"));
        client.Wait(0.6f);
        client.Picture($"{folder}/delete-all");
        // Refusing must leave all 14 lines; only the "Yes" further down empties the talk.
        client.Tap("Btn_No");
        Assert.Equal(14, window.m_Lines.Count);
        client.Tap("btn_sohbet_sil");
        client.Wait(1);
        client.Picture($"{folder}/deleting");
        Assert.Equal(14, window.m_Lines.Count); // a finger may have meant the button beside it
        client.Click("Btn_Yes");
        client.Until(() => window.m_Lines.Count == 0);
        client.Tap("btn_block");
        // Blocking also closes the window, and the name stays blocked without it.
        Assert.Empty(COffline2622Whisper.s_Windows);
        Assert.True(COffline2622Whisper.IsBlocked("Bob"));
    }

    [Fact]
    public void Another_whisper_opens_behind_the_one_that_is_being_answered()
    {
        using var talk = new Talk(ClientSetup.Phone);
        var client = talk.Client;
        talk.OtherWhispers("Are you there?");
        client.Wait(0.6f);
        client.Tap("edit_chat");
        client.Type("My dear ");
        // Cleo's whisper is handed to the client as a packet in the middle of a sentence, between
        // "My dear " and "Bob".
        client.Hear(new PacketWriter().U8(Packets.WIZ_CHAT).U8(GameDef.Q7_CHAT_PRIVATE).U8(2).I32(77).Text8("Cleo").Text16("It is me"));
        client.Wait(0.6f);
        client.Picture("touch/whisper-behind");
        client.Type("Bob");
        client.Tap("btn_gonder");
        // Both halves must arrive as one message to Bob, which shows that the new window took
        // neither the typing nor the words already there. His window alone may hold the line.
        Assert.Equal("My dear Bob", talk.OtherHears().Text);
        Assert.Single(COffline2622Whisper.s_Windows, window => window.m_Lines.Contains("Tilda : My dear Bob"));
    }

    [Fact]
    public void What_is_said_in_the_chat_after_a_whisper_is_said_aloud()
    {
        using var talk = new Talk(ClientSetup.Phone);
        var client = talk.Client;
        client.ChoosePlayer(Talk.OtherName);
        client.AskMenu(Talk.OtherName, "btn_default01");
        client.Until(() => COffline2622Whisper.s_Windows.Count == 1);
        client.Wait(0.5f);
        client.Tap("edit_chat");
        client.Type("Not a word to the others");
        client.Tap("btn_gonder");
        Assert.Equal((Chat.Whisper, "Not a word to the others"), talk.OtherHears());
        client.Tap("btn_close");

        // The chat's own field is taken from its window by name, so that this tap cannot land in a
        // field for whispers.
        client.Tap(UiHost.Instance!.NativeSet!.Find("re_chatting_box")!.Node("edit0")!);
        client.Type("Good evening, all");
        client.Tap("btn_gonder");
        // The kind matters as much as the words: General proves that the chat is not left
        // addressing the partner of the whisper.
        Assert.Equal((Chat.General, "Good evening, all"), talk.OtherHears());
        client.Until(() => client.ChatLines.Any(static line => line.EndsWith("Good evening, all", StringComparison.Ordinal)));
        client.Picture("touch/whisper-then-aloud");
    }

    private static IEnumerable<string> Faults() => UiHost.Instance!.NativeSet!.OpenWindows.Where(static window => window.Id.Value == "re_whisper_open").SelectMany(TouchFaults.Of);
}
