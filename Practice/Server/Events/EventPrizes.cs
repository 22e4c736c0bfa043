namespace Velquor.Practice.Server;

/// <summary>
/// What the players of an event get for it: at its end, or before when it was decided by then. Whose connection is broken at that moment gets
/// it when he comes back.
/// </summary>
/// <param name="hasWon">Whether a player is among the victors; null when the event brings nothing.</param>
/// <param name="farewell">What he hears at its end.</param>
internal sealed class EventPrizes(GameWorld world, string name, Func<Visitor, bool?> hasWon, Func<Visitor, string?> farewell)
{
    private readonly Dictionary<Character, (Outcome Outcome, double Until)> _owed = [];
    private readonly HashSet<Character> _paid = [];

    /// <summary>It is decided, and a player gets at once what he has won.</summary>
    public void GiveBeforeEnd(Visitor visitor)
    {
        Give(visitor, OutcomeFor(visitor) with { Farewell = null });
        _paid.Add(visitor.Character);
    }

    public void GiveAtEnd(Visitor visitor) => Give(visitor, OutcomeFor(visitor));

    /// <summary>Keeps for a character what its player gets, whose connection is broken.</summary>
    public void Keep(Character character, Visitor lost, double until) => _owed[character] = (OutcomeFor(lost), until);

    /// <summary>Gives a player who has come back what was kept for him.</summary>
    public void GiveKept(Visitor visitor)
    {
        if (!_owed.Remove(visitor.Character, out var owed) || world.Now >= owed.Until)
            return;
        Chat.Tell(visitor, "The event has ended while your connection was lost. / Bağlantın kopukken etkinlik bitti.");
        Give(visitor, owed.Outcome);
    }

    /// <summary>The event is over, and the next time everybody can win anew.</summary>
    public void Close()
    {
        _paid.Clear();
        foreach (var (character, (_, until)) in _owed)
        {
            if (world.Now >= until)
                _owed.Remove(character);
        }
    }

    private Outcome OutcomeFor(Visitor visitor) => new(_paid.Contains(visitor.Character) ? null : hasWon(visitor), farewell(visitor));

    private void Give(Visitor visitor, Outcome outcome)
    {
        if (outcome.HasWon is { } isVictor)
            EventPay.Give(world, visitor, name, isVictor);
        if (outcome.Farewell is { } text)
            Chat.Tell(visitor, text);
    }

    private sealed record Outcome(bool? HasWon, string? Farewell);
}
