/*
 * Follows support tickets from the player's panel to the server and back. The first test plays the
 * whole life of one ticket in a client: written, answered by the staff, answered again, held back
 * by the waiting time, read after a new entry and closed. The second speaks to a server in bare
 * packets, as two accounts, to see that the ticket of one is not found by the other. Both use the
 * same Turkish texts, and the steps of the first build on each other, since the ticket made at its
 * start has the number 1 to the end.
 */
namespace Velquor.Tests.Practice;

public sealed class SupportTicketTests
{
    /// <summary>
    /// Full of letters such as ş, ğ, ı and İ, which a wrong encoding would spoil. The texts are
    /// looked for whole and by ordinal comparison, so one lost letter fails the test.
    /// </summary>
    private const string Subject = "Şövalye Ödülü", Message = "Çığ düştü, ağaç ıslak; İğde Gölü'nde ışık yok.", Reply = "Hâlâ öyle, şimdi ğ de yok";

    private static CUISupport25 Panel => CUISupport25.Get()!;

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_ticket_comes_back_whole_with_the_staffs_answer(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set) with { IsLively = true });
        var client = play.Client;
        client.Say("/tickets");
        client.Until(() => Panel.TextOf("txt_bilgi") == "You have no support tickets.");
        client.Click(Panel.Control("tab_yeni"));
        // Pressed with nothing written yet, which must give the rule about lengths and no ticket.
        client.Click(Panel.Control("btn_gonder"));
        Assert.Equal("Subject 3-120, message 10-4000 characters.", Panel.TextOf("txt_bilgi"));
        Write("btn_konu", Subject);
        Write("btn_metin", Message);
        client.Picture($"support/new-{set}");
        client.DoubleClick(Panel.Control("btn_gonder"));
        client.Until(() => Rows().Length == 1);
        client.Wait(0.5f);
        Assert.Null(client.Message); // the second press asks for no other ticket
        client.Picture($"support/list-{set}");

        client.Click(Rows()[0].Control("txt_konu"));
        UntilRead(Subject, Message);
        // The same client also gives the staff's answer, as a chat command with the ticket's
        // number and the text.
        client.Say("+answer 1 Işık yandı.");
        client.Until(() => client.ChatLines.Any(line => Q7Lang.Plain(line).Contains("Your ticket #1 has an answer")));
        client.Click(Panel.Control("btn_yanitla"));
        Type(Reply);
        client.Click("Btn_Ok");
        UntilRead(Subject, Message, "[GM] Tern · ", "Işık yandı.", Reply);
        client.Wait(0.5f);
        client.Picture($"support/ticket-{set}");

        // A second answer within the minute is refused, and the text must still be in the field
        // when the question is opened again.
        client.Click(Panel.Control("btn_yanitla"));
        Type("Once more");
        client.Click("Btn_Ok");
        client.Answer("Please wait a minute.");
        client.Click(Panel.Control("btn_yanitla"));
        Assert.Equal("Once more", Q7Lang.Plain(CQ7UIBase.s_pFocusedEdit!.GetString())); // nobody writes it twice
        client.Strike(Key.Escape);
        client.Click(Panel.Control("tab_yeni"));
        // New tickets have a waiting time of their own kind, told by another message than that for
        // answers.
        Write("btn_konu", "Another");
        Write("btn_metin", "Written at once");
        client.Click(Panel.Control("btn_gonder"));
        client.Answer("Please wait a minute before the next ticket.");

        client.ReenterWorld();
        Assert.Equal("", Panel.TextOf("txt_detay")); // not yet of this character
        // The Turkish word opens the panel too, although the client still speaks English here.
        client.Say("/talep");
        client.Until(() => Rows().Length == 1);
        client.Click(Rows()[0].Control("txt_konu"));
        UntilRead(Subject, Message, Reply);
        client.Click(Panel.Control("btn_talep_kapat"));
        client.Click("Btn_Yes");
        UntilRead("Closed");
        Assert.Equal(Q7UIDef.UI_STATE_BUTTON_DISABLE, Panel.Control("btn_yanitla").m_eState);
        Q7Lang.SetLanguage(1);
        // The button is disabled by now, so the answer is sent past the panel. This shows that the
        // server itself refuses an answer to a closed ticket, and in the language just chosen.
        CMobil25.Send(CMobil25.SYS_DESTEK, 4, new CMobil25.Body().U32(1).Str("Geç kaldım", 99));
        client.Answer("Kapalı talebe yanıt yazılamaz.");
        // "Gölü" stands in the message of the ticket, so this fails if what a player wrote gets
        // into the log.
        Assert.DoesNotContain(client.Logged, line => line.Contains("Gölü", StringComparison.Ordinal));

        // Into the panel's own field, or into a question where it has none
        void Write(string button, string text)
        {
            client.Click(Panel.Control(button));
            client.Step(2);
            if (set == UiSet.Mobil)
                Type(text);
            else
                client.Type(text);
            if (set == UiSet.Mobil)
                client.Click("Btn_Ok");
            client.Step(2);
        }

        // The two steps give the question time to appear before its field is clicked.
        void Type(string text)
        {
            client.Step(2);
            client.Click("Edit_Common");
            client.Type(text);
        }

        // Waits until the shown ticket has all the parts, in any order. The last part is handed on
        // as the description of the wait, so at least one must be given.
        void UntilRead(params string[] parts) =>
            client.Until(() => parts.All(part => Q7Lang.Plain(Panel.TextOf("txt_detay")).Contains(part, StringComparison.Ordinal)), parts[^1]);
    }

    [Fact]
    public void Nobody_reads_or_changes_the_ticket_of_another_account()
    {
        using var server = new ServerHost();
        // The author has left before the other account enters; the ticket therefore has to be
        // found missing by its owner, not by who is online.
        using (var author = new Player(server))
        {
            author.Enter("ann", "Ann");
            Assert.Equal(MobileResult.Done, Ask(author, Request(3).U8(4).Text16(Subject).Text16(Message)));
        }
        using var other = new Player(server);
        other.Enter("bob", "Bob");
        Assert.Equal(MobileResult.NotFound, Ask(other, Request(2).U32(1)));
        Assert.Equal(MobileResult.NotFound, Ask(other, Request(4).U32(1).Text16(Reply)));
        Assert.Equal(MobileResult.NotFound, Ask(other, Request(5).U32(1)));

        static PacketWriter Request(byte operation) => Extension.OfMobile(CMobil25.SYS_DESTEK, operation);

        // Sends a request and returns the result byte of its answer. Other packets of the same
        // kind are passed over: the bytes are read in order, and the third must repeat the
        // operation, which is byte 3 of the request. The byte after it is the result.
        static byte Ask(Player player, PacketWriter request)
        {
            player.Send(request);
            while (true)
            {
                var answer = player.NextOf(Packets.WIZ_PVORL_HOOK);
                if (answer.read_byte() == Extension.Mobile && answer.read_byte() == CMobil25.SYS_DESTEK && answer.read_byte() == request.Written[3])
                    return answer.read_byte();
            }
        }
    }

    /// <summary>
    /// Hidden rows are left out and the rest sorted by their upper edge, so Rows()[0] is the
    /// topmost on the screen.
    /// </summary>
    private static CQ7UIBase[] Rows() => [.. Panel.Control("lst_talep").m_Children.Where(row => row.m_bVisible).OrderBy(row => row.m_rcRegion.top)];
}
