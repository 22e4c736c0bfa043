/*
 * Takes the server's answers about support tickets and brings them to the panel. Recv sorts them
 * by operation, with the same numbers that the requests use. Lists and single tickets matter only
 * to a panel that exists, while the results of opening, replying and closing are reported without
 * one too. After a successful change the ticket and the list are asked for again, so the panel
 * shows the server's state and not a guess of its own.
 */
using System.Text;
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// What the server tells.
public sealed partial class CUISupport25
{
    private const byte TicketList = 1, OneTicket = 2, OpenTicket = 3, Reply = 4, CloseTicket = 5;
    private const int ClosedTicket = 2;

    [MobileFeature(SYS_DESTEK)]
    public static void Recv(byte op, Packet packet)
    {
        switch (op)
        {
            case TicketList:
                s_p?.TakeList(packet);
                break;
            case OneTicket:
                s_p?.TakeTicket(packet);
                break;
            case OpenTicket:
                // Arguments are evaluated from left to right, so the result byte is read before
                // the ticket number.
                TakeOpened(R8(packet), R32(packet));
                break;
            case Reply or CloseTicket:
                TakeChanged(op, R8(packet), R32(packet));
                break;
        }
    }

    private static string GameText(Packet packet) => Q7Lang.WireToGame(RStr(packet));

    private void TakeList(Packet packet)
    {
        var result = R8(packet);
        // On a failure the old list stays as it is, and only the information line changes.
        if (result != MobileResult.Done)
        {
            Txt(this, "txt_bilgi", Rc(result));
            return;
        }
        m_Liste.Clear();
        // The count comes from the packet, so the loop also ends when the bytes run out. The test
        // is made before a ticket, not within it.
        for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
            m_Liste.Add(Bilet.From(packet));
        Ciz();
    }

    private void TakeTicket(Packet packet)
    {
        var result = R8(packet);
        if (result != MobileResult.Done)
        {
            Box(result);
            return;
        }
        // The tuple is read in the order of the wire: number, category, subject, message, answer.
        // Moving an element would shift the reading of those after it.
        var (number, category, subject, message, answer) = (R32(packet), GameText(packet), GameText(packet), GameText(packet), GameText(packet));
        var state = R8(packet);
        var text = new StringBuilder($"#{number} · {category} · {DurumYazi(state)}\n{subject}\n\n{message}");
        // The answer is a field of the ticket itself and stands before the replies, which follow
        // as a counted list.
        if (answer.Length > 0)
            text.Append("\n\n[GM] " + answer);
        for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
            AddReply(text, packet);

        m_dwDetay = number;
        // A layout without this group has no place for the ticket, so the text goes into a
        // question that also offers the reply. For a closed ticket that question passes on 0 in
        // place of the number.
        if (Find("grp_detay") == null)
        {
            AskAbout(number, text.ToString(), state == ClosedTicket);
            return;
        }
        KipAyarla(Kip.Detay);
        Txt(this, "txt_detay", text.ToString());
        // A closed ticket can be read, but neither answered nor closed again.
        Etkin("btn_yanitla", state != ClosedTicket);
        Etkin("btn_talep_kapat", state != ClosedTicket);
    }

    private static void AddReply(StringBuilder text, Packet packet)
    {
        const byte staff = 1;
        // The kind comes first and the time last. Only kind 1 gets the [GM] mark before its
        // author.
        var (kind, author, body, time) = (R8(packet), GameText(packet), GameText(packet), R32(packet));
        text.Append("\n\n" + (kind == staff ? "[GM] " : "") + author + " · " + Tarih(time) + "\n" + body);
    }

    // For layouts without a place for the ticket.
    private void AskAbout(uint ticket, string text, bool isClosed) => COffline2622Prompt.Choose(
        Baslik,
        text + (isClosed ? Q7Lang.L("\n\n(closed ticket)", "\n\n(kapalı talep)") : Q7Lang.L("\n\nWrite a reply?", "\n\nYanıt yazılsın mı?")),
        () => AskForReply(isClosed ? 0 : ticket),
        null);

    private static void TakeOpened(int result, uint ticket)
    {
        // SendTicket refuses the pair of subject and message that it sent last. Clearing it on any
        // result, failures included, lets the player send the same text again.
        s_p?._sent = default;
        if (result != MobileResult.Done)
        {
            // The form is not emptied here, so after a refusal the text can be corrected. Results
            // without words of their own pass null to Box.
            CMobil25.Box(result, Title, result switch
            {
                MobileResult.LimitReached => Q7Lang.L("You have too many open tickets.", "Açık talep sınırına ulaştın."),
                MobileResult.TooFast => Q7Lang.L("Please wait a minute before the next ticket.", "Yeni talep için biraz bekle."),
                MobileResult.Invalid => LengthRule,
                _ => null,
            });
            return;
        }
        SystemMsg(Q7Lang.Fill(Q7Lang.L("Support ticket #{0} opened.", "#{0} destek talebi açıldı."), ticket));
        if (s_p is not { } panel)
            return;
        // Only a ticket that was accepted empties the form, and it does so before the panel is
        // opened anew.
        panel.EmptyForm();
        panel.OnOpen();
    }

    private static void TakeChanged(byte operation, int result, uint ticket)
    {
        if (result != MobileResult.Done)
        {
            CMobil25.Box(result, Title, result switch
            {
                MobileResult.Forbidden => Q7Lang.L("A closed ticket cannot be answered.", "Kapalı talebe yanıt yazılamaz."),
                MobileResult.TooFast => Q7Lang.L("Please wait a minute.", "Biraz bekle."),
                _ => null,
            });
            return;
        }
        // The reply is forgotten only once it has succeeded. After a refusal the method has
        // already returned, and _reply stays.
        if (operation == Reply)
            s_p?._reply = default;
        SystemMsg(operation == Reply ? Q7Lang.L("Reply sent.", "Yanıt gönderildi.") : Q7Lang.L("Ticket closed.", "Talep kapatıldı."));
        // Both answers come back through Recv, to TakeTicket and TakeList. The first shows the
        // ticket with its new reply or state, the second renews the list.
        Send(SYS_DESTEK, OneTicket, new Body().U32(ticket));
        Send(SYS_DESTEK, TicketList);
    }

    /// <summary>A ticket of the list.</summary>
    /// <param name="No">Its number.</param>
    /// <param name="Kat">Its category, as the server names it.</param>
    /// <param name="Konu">Its subject.</param>
    /// <param name="Durum">0 open, 1 answered, 2 closed.</param>
    /// <param name="Acilis">When it was opened, in seconds since 1970.</param>
    /// <param name="Guncel">When it last changed; 0 for never.</param>
    public readonly record struct Bilet(uint No, string Kat, string Konu, int Durum, uint Acilis, uint Guncel)
    {
        /// <summary>
        /// The fields are read in the order of the arguments, which is that of the wire: number,
        /// category, subject, state, opened, changed.
        /// </summary>
        public static Bilet From(Packet packet) => new(R32(packet), GameText(packet), GameText(packet), R8(packet), R32(packet), R32(packet));
    }
}
