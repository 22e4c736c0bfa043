/*
 * Keeps the open reports in memory, at most one against a name, and runs the vote on each.
 * TakeCharge puts a Case into _cases and sets a timer for its end; TakeVote adds voters and closes
 * it early when one side has enough. Both ways lead to Close, where only the first to remove the
 * case announces a verdict. SendPage shows the same list, page by page.
 */
using System.Globalization;

namespace Velquor.Practice.Server;

/// <summary>Players accuse each other and vote, until three of them agree or an hour is over. Nobody is punished, and nothing outlives the server.</summary>
internal sealed class Reports
{
    /// <summary>
    /// The limit keeps the list to 25 pages, so the page numbers fit the bytes that SendPage
    /// writes.
    /// </summary>
    private const int LongestCharge = 15, MostReports = 25 * ReportCode.PageSize;
    private const double SecondsOpen = 3600;

    private readonly GameWorld _world;

    // The newest first.
    private readonly List<Case> _cases = [];

    public Reports(GameWorld world)
    {
        _world = world;
        // A null second argument drops the reports against the name, without a verdict. With any
        // other value they stay, since a Case holds the character and not its name.
        world.Names.GivenUp += (name, now) =>
        {
            if (now == null)
                _cases.RemoveAll(open => open.Accused.Name == name); // or the next one called so would inherit it
        };
    }

    /// <summary>A player has accused another.</summary>
    public event Action<Visitor, Visitor>? Filed;

    /// <summary>Whether an open report is against somebody.</summary>
    public bool Accuse(Character character) => _cases.Exists(open => open.Accused == character);

    [Answers(Packets.WIZ_REPORT, ReportCode.File, Stage.Playing)]
    public void TakeCharge(Visitor visitor, Packet packet)
    {
        var (name, charge) = (packet.ReadShortText(), packet.ReadShortText());
        if (packet.IsCut())
            return;
        // The charge must have 1 to 15 characters. A second report against the same name is
        // refused because a vote names only the accused, and Against could not tell two apart.
        // Every refusal here sends the same 0.
        if (_world.Players.Named(name) is not { } accused || accused == visitor || charge.Length is 0 or > LongestCharge || charge.Any(char.IsControl)
            || Against(name) != null || _cases.Count >= MostReports)
        {
            visitor.Send(ReportCode.Of(ReportCode.File).U8(0));
            return;
        }
        // Both accounts count as heard from the start, so TakeVote refuses them by the same test
        // that refuses a second vote.
        var open = new Case(accused.Character, visitor.Character, charge, _world.Date) { Heard = { accused.Account, visitor.Account } };
        _cases.Insert(0, open);
        // When the hour ends without enough votes on either side, the report is dismissed. The
        // timer may also find the case closed already, which Close allows for.
        _world.Events.After(SecondsOpen, open, () => Close(open, isUpheld: false));
        visitor.Send(ReportCode.Of(ReportCode.File).U8(ReportCode.Done));
        Filed?.Invoke(visitor, accused);
    }

    [Answers(Packets.WIZ_REPORT, ReportCode.Agree, Stage.Playing)]
    public void TakeAgreement(Visitor visitor, Packet packet) => TakeVote(visitor, packet, ReportCode.Agree);

    [Answers(Packets.WIZ_REPORT, ReportCode.Disagree, Stage.Playing)]
    public void TakeDisagreement(Visitor visitor, Packet packet) => TakeVote(visitor, packet, ReportCode.Disagree);

    [Answers(Packets.WIZ_REPORT, ReportCode.List, Stage.Playing)]
    public void SendPage(Visitor visitor, Packet packet)
    {
        // Rounds up, and an empty list still has one page: were PageSize 10, then 21 cases would
        // make 3 pages. A request for page 0 gets the first, and one beyond the end the last.
        var pages = Math.Max(1, (_cases.Count + ReportCode.PageSize - 1) / ReportCode.PageSize);
        var page = Math.Clamp(packet.read_byte(), 1, pages);
        var shown = _cases.Skip((page - 1) * ReportCode.PageSize).Take(ReportCode.PageSize).ToList();
        var list = ReportCode.Of(ReportCode.List).U8((byte)shown.Count);
        foreach (var open in shown)
        {
            list.Text8(open.Accused.Name).Text8(open.Accuser.Name).Text8(open.Charge).U8(0);
            WriteVoters(list, open.Yes);
            WriteVoters(list, open.No);
            list.Text8(open.Date.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture));
        }
        visitor.Send(list.U8((byte)page).U8((byte)pages));
    }

    /// <summary>
    /// Writes the count and then always NamedVoters names, empty ones where voters are missing, so
    /// the fields after them keep their place. The count never exceeds that number, since the vote
    /// that reaches it closes the case.
    /// </summary>
    private static void WriteVoters(PacketWriter list, List<Character> voters)
    {
        list.U8((byte)voters.Count);
        for (var i = 0; i < ReportCode.NamedVoters; i++)
            list.Text8(voters.ElementAtOrDefault(i)?.Name);
    }

    private Case? Against(string name) => _cases.Find(open => PersonName.AreSame(open.Accused.Name, name));

    // Each account has one vote, but neither accuser's nor accused's: several characters are one player.
    private void TakeVote(Visitor visitor, Packet packet, byte side)
    {
        var open = Against(packet.ReadShortText());
        if (packet.IsCut())
            return;
        // Add both asks and records: it is false for an account that has voted on either side. The
        // null test must come before it.
        if (open == null || !open.Heard.Add(visitor.Account))
        {
            visitor.Send(ReportCode.Of(side).U8(0));
            return;
        }
        var voters = side == ReportCode.Agree ? open.Yes : open.No;
        voters.Add(visitor.Character);
        visitor.Send(ReportCode.Of(side).U8(ReportCode.Done));
        // The voter's answer is sent before this, so it comes ahead of the verdict.
        if (voters.Count == ReportCode.NamedVoters)
            Close(open, isUpheld: side == ReportCode.Agree);
    }

    private void Close(Case open, bool isUpheld)
    {
        // False when votes or a given-up name have already ended the case; without this return the
        // timer would announce a second verdict.
        if (!_cases.Remove(open))
            return;
        foreach (var player in _world.Players.InWorld.Where(player => open.Concerns(player.Character)))
            Chat.Tell(player, isUpheld ? $"The report against {open.Accused.Name} was upheld. / {open.Accused.Name} hakkındaki şikâyet haklı bulundu."
                : $"The report against {open.Accused.Name} was dismissed. / {open.Accused.Name} hakkındaki şikâyet reddedildi.");
    }

    /// <summary>
    /// As a record it is compared by value, but its set and lists are compared by reference, so two
    /// cases with the same words are never equal and Remove takes out the right one.
    /// </summary>
    private sealed record Case(Character Accused, Character Accuser, string Charge, DateTimeOffset Date)
    {
        /// <summary>Whose players have said what they have to say.</summary>
        public HashSet<Account> Heard { get; } = [];

        public List<Character> Yes { get; } = [];

        public List<Character> No { get; } = [];

        public bool Concerns(Character character) => character == Accused || character == Accuser || Yes.Contains(character) || No.Contains(character);
    }
}
