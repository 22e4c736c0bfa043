namespace Velquor.Practice.Server;

/// <summary>How far a ticket is, as clients number it.</summary>
internal enum TicketState : byte
{
    Open = 0,
    Answered = 1,
    Closed = 2,
}
