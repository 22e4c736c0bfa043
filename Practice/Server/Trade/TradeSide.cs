namespace Velquor.Practice.Server;

/// <summary>One of the two in a trade. What he offers stays in his bag until the trade is made, so no other end of it can lose anything.</summary>
internal sealed class TradeSide(Visitor player)
{
    public Visitor Player { get; } = player;

    public TradeSide Other { get; set; } = null!;

    /// <summary>The one who asks has agreed from the start.</summary>
    public bool HasAgreed { get; set; }

    public bool HasConfirmed { get; set; }

    /// <summary>The world's time at which the trade was asked for.</summary>
    public double AskedAt { get; init; }

    public long Money { get; set; }

    /// <summary>By the slot of the bag: the items as they were when he offered them, with the count that he offers.</summary>
    public SortedDictionary<int, Item> Items { get; } = [];

    public bool IsOpen => HasAgreed && Other.HasAgreed;
}
