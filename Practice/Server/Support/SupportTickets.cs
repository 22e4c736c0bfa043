/*
 * Lets players open, read, answer and close tickets through the mobile extension, and lets staff
 * answers in through Answer. Tickets lie in the account's own list, the newest first, and players
 * reach only those of their own account. Requests that change something work out one result, act
 * only if it is Done, save, and send the result back. Numbers are unique across all accounts,
 * because Answer finds a ticket by its number alone.
 */
namespace Velquor.Practice.Server;

/// <summary>Keeps the players' tickets to the staff with their accounts. Here anybody answers them, with a word.</summary>
internal sealed class SupportTickets
{
    private const byte Feature = 10, List = 1, One = 2, Open = 3, Reply = 4, Close = 5;
    private const int MaskBit = 10;
    /// <summary>
    /// MostKept also keeps the number of tickets within the single byte that the list has for it.
    /// </summary>
    private const int MostOpen = 5, MostKept = 50, MostReplies = 12;
    private const int LeastSubject = 3, MostSubject = 120, LeastMessage = 10, MostMessage = 4000, LeastReply = 2, MostReply = 2000;

    /// <summary>
    /// The least time between two tickets of an account, and between two replies of the player to
    /// one ticket.
    /// </summary>
    private static readonly TimeSpan s_pause = TimeSpan.FromMinutes(1);

    private readonly GameWorld _world;

    public SupportTickets(GameWorld world)
    {
        _world = world;
        world.Mobile.Announce(MaskBit);
        world.Mobile.Add(Feature, List, (visitor, _) => SendList(visitor));
        world.Mobile.Add(Feature, One, TakeQuestion);
        world.Mobile.Add(Feature, Open, TakeTicket);
        world.Mobile.Add(Feature, Reply, TakeReply);
        world.Mobile.Add(Feature, Close, TakeClosing);
    }

    /// <summary>What tickets can be about, in the order of the clients' buttons.</summary>
    public static IReadOnlyList<string> Categories { get; } = ["Account / Hesap", "Payment / Ödeme", "Bug / Hata", "Report / Şikâyet", "Other / Diğer"];

    /// <summary>Answers a ticket as the staff does; false when there is no open one of that number.</summary>
    public bool Answer(uint number, string staff, string text)
    {
        var account = _world.Players.Accounts.All.FirstOrDefault(account => account.Tickets.Exists(ticket => ticket.Number == number));
        // Staff answers are not held to the player's limit of 12 replies, only to 255, the most
        // that the count byte in TakeQuestion can tell.
        if (account?.Tickets.Find(ticket => ticket.Number == number) is not { State: not TicketState.Closed, Replies.Count: < byte.MaxValue } ticket)
            return false;
        Add(ticket, isOfStaff: true, staff, text);
        // Saved by account, since the author may be away; the chat line goes only to one who is
        // playing.
        _world.Players.Accounts.Save(account);
        if (_world.Players.Of(account) is { Stage: Stage.Playing } author)
            Chat.Tell(author, $"Your ticket #{number} has an answer: /tickets / #{number} numaralı talebin yanıtlandı: /talep");
        return true;
    }

    private static bool IsText(string text, int least, int most) =>
        text.Trim().Length >= least && text.Length <= most && text.All(letter => letter == '\n' || !char.IsControl(letter));

    private static Ticket? Find(Visitor visitor, uint number) => visitor.Account.Tickets.Find(ticket => ticket.Number == number);

    private static void SendList(Visitor visitor)
    {
        // The newest first.
        var list = Extension.OfMobile(Feature, List).U8(MobileResult.Done).U8((byte)visitor.Account.Tickets.Count);
        foreach (var ticket in visitor.Account.Tickets)
        {
            // A ticket stores its category as an index, so moving an entry of Categories would
            // relabel the tickets already kept.
            list.U32(ticket.Number).Text16(Wording.For(visitor, Categories[ticket.Category])).Text16(ticket.Subject).U8((byte)ticket.State)
                .U32(Seconds(ticket.Opened)).U32(Seconds(ticket.Changed));
        }
        visitor.Send(list);
    }

    /// <summary>
    /// A time before 1970 becomes 0; cast directly, -1 would turn into 4294967295.
    /// </summary>
    private static uint Seconds(DateTimeOffset time) => (uint)Math.Max(0, time.ToUnixTimeSeconds());

    private static void TakeQuestion(Visitor visitor, Packet packet)
    {
        var number = packet.read_uint();
        if (packet.IsCut())
            return;
        var answer = Extension.OfMobile(Feature, One);
        // Another account's ticket is not found either, as the search covers the visitor's own
        // list. This answer carries no number.
        if (Find(visitor, number) is not { } ticket)
        {
            visitor.Send(answer.U8(MobileResult.NotFound));
            return;
        }
        answer.U8(MobileResult.Done).U32(number).Text16(Wording.For(visitor, Categories[ticket.Category])).Text16(ticket.Subject).Text16(ticket.Message)
            .Text16("") // the staff's answers are among the replies
            .U8((byte)ticket.State).U8((byte)ticket.Replies.Count);
        foreach (var reply in ticket.Replies)
            answer.U8(Convert.ToByte(reply.IsOfStaff)).Text16(reply.Author).Text16(reply.Text).U32(Seconds(reply.Time));
        visitor.Send(answer);
    }

    private static void SendResult(Visitor visitor, byte operation, byte result, uint number) =>
        visitor.Send(Extension.OfMobile(Feature, operation).U8(result).U32(number));

    private void TakeTicket(Visitor visitor, Packet packet)
    {
        var (category, subject, message) = (packet.read_byte(), packet.ReadText(), packet.ReadText());
        if (packet.IsCut())
            return;
        var tickets = visitor.Account.Tickets;
        // The first rule that applies decides. Answered tickets still count as open, and the pause
        // looks at closed ones as well, so closing a ticket does not allow a new one sooner.
        var result = category >= Categories.Count || !IsText(subject, LeastSubject, MostSubject) || !IsText(message, LeastMessage, MostMessage) ? MobileResult.Invalid
            : tickets.Count(ticket => ticket.State != TicketState.Closed) >= MostOpen ? MobileResult.LimitReached
            : tickets.Exists(ticket => _world.Date - ticket.Opened < s_pause) ? MobileResult.TooFast
            : MobileResult.Done;
        if (result != MobileResult.Done)
        {
            SendResult(visitor, Open, result, 0);
            return;
        }
        // One above the highest number in any account: after 1, 2 and 7 comes 8. With no tickets
        // at all DefaultIfEmpty supplies 0, and the first is 1.
        var number = _world.Players.Accounts.All.SelectMany(account => account.Tickets).Select(ticket => ticket.Number).DefaultIfEmpty().Max() + 1;
        tickets.Insert(0, new Ticket { Number = number, Category = category, Subject = subject, Message = message, Opened = _world.Date, Changed = _world.Date });
        // The list is newest first, so Last picks the oldest closed ticket. There is one: of 51
        // tickets at most 5 are open.
        if (tickets.Count > MostKept)
            tickets.Remove(tickets.Last(ticket => ticket.State == TicketState.Closed));
        _world.Players.Save(visitor);
        Log.info("Ticket #{} is open; +answer {} TEXT answers it", number, number);
        SendResult(visitor, Open, MobileResult.Done, number);
    }

    private void TakeReply(Visitor visitor, Packet packet)
    {
        var (number, text) = (packet.read_uint(), packet.ReadText());
        if (packet.IsCut())
            return;
        var ticket = Find(visitor, number);
        // The limit of 12 counts the staff's replies too, while the pause looks only at the
        // player's own, so a staff answer can be replied to at once.
        var result = ticket == null ? MobileResult.NotFound
            : ticket.State == TicketState.Closed ? MobileResult.Forbidden
            : !IsText(text, LeastReply, MostReply) ? MobileResult.Invalid
            : ticket.Replies.Count >= MostReplies ? MobileResult.LimitReached
            : ticket.Replies.Exists(reply => !reply.IsOfStaff && _world.Date - reply.Time < s_pause) ? MobileResult.TooFast
            : MobileResult.Done;
        if (result == MobileResult.Done)
        {
            Add(ticket!, isOfStaff: false, visitor.Character.Name, text);
            _world.Players.Save(visitor);
        }
        SendResult(visitor, Reply, result, number);
    }

    private void TakeClosing(Visitor visitor, Packet packet)
    {
        var number = packet.read_uint();
        if (packet.IsCut())
            return;
        var ticket = Find(visitor, number);
        // A closed ticket is refused, so a second request does not move the time of its closing.
        var result = ticket == null ? MobileResult.NotFound : ticket.State == TicketState.Closed ? MobileResult.Forbidden : MobileResult.Done;
        if (result == MobileResult.Done)
        {
            (ticket!.State, ticket.Changed) = (TicketState.Closed, _world.Date);
            _world.Players.Save(visitor);
        }
        SendResult(visitor, Close, result, number);
    }

    /// <summary>
    /// Does not check for a closed ticket, which it would open again, and does not save: callers do
    /// the one before and the other after. A staff reply makes the ticket answered, a player's
    /// makes it open.
    /// </summary>
    private void Add(Ticket ticket, bool isOfStaff, string author, string text)
    {
        ticket.Replies.Add(new Ticket.Entry(isOfStaff, author, text, _world.Date));
        (ticket.State, ticket.Changed) = (isOfStaff ? TicketState.Answered : TicketState.Open, _world.Date);
    }
}
