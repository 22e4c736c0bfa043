namespace Velquor.Practice.Server;

/// <summary>What a player has written to the staff, with what followed, as it is kept.</summary>
internal sealed class Ticket
{
    public required uint Number { get; init; }

    /// <summary>Its place in <see cref="SupportTickets.Categories"/>.</summary>
    public required byte Category { get; init; }

    public required string Subject { get; init; }

    public required string Message { get; init; }

    public required DateTimeOffset Opened { get; init; }

    public DateTimeOffset Changed { get; set; }

    public TicketState State { get; set; }

    public List<Entry> Replies { get; init; } = [];

    /// <summary>A reply of the player, or an answer of the staff.</summary>
    internal sealed record Entry(bool IsOfStaff, string Author, string Text, DateTimeOffset Time);
}
