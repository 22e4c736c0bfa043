namespace Velquor.Practice.Server;

/// <summary>The word with which a player answers a ticket as the staff would.</summary>
[JoinsWorld]
internal sealed class StaffWord
{
    private readonly GameWorld _world;

    public StaffWord(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(new TryingWord("+answer", "NUMBER TEXT (as the staff, to a ticket) / NUMARA METİN (bir talebe, görevli olarak)", AnswerTicket));
    }

    private bool AnswerTicket(Visitor visitor, string[] parts) =>
        parts is [var number, _, ..] && TryingWord.NumbersOf([number]) is [>= 0 and var ticket]
        && _world.Tickets.Answer((uint)ticket, "Tern", string.Join(' ', parts[1..]));
}
