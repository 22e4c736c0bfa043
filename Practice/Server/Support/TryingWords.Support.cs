/*
 * Answers a ticket from typed words: its number first, in digits alone, then at least one word of
 * text.
 */
using System.Globalization;

namespace Velquor.Practice.Server;

// The staff's part.
internal sealed partial class TryingWords
{
    private bool AnswerTicket(Visitor visitor, string[] parts) =>
        parts is [var number, _, ..] && uint.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var ticket)
        && _world.Tickets.Answer(ticket, "Tern", string.Join(' ', parts[1..]));
}
