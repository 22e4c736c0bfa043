namespace Velquor.Practice.Server;

/// <summary>A player's stall, from its set-up on. What it sells stays in the owner's bag, and what it pays in his purse.</summary>
internal sealed class Stall(Visitor owner, bool buys)
{
    public const int Slots = 12;

    public Visitor Owner { get; } = owner;

    public bool Buys { get; } = buys;

    /// <summary>Whether others see it. From then on its lots only get fewer.</summary>
    public bool IsOpen { get; set; }

    public bool IsPremium { get; set; }

    /// <summary>What the sign of one that sells says.</summary>
    public string Title { get; set; } = "";

    /// <summary>Where it was opened.</summary>
    public Spot Place { get; set; }

    public Lot?[] Lots { get; } = new Lot?[Slots];

    public bool IsEmpty => Array.TrueForAll(Lots, lot => lot == null);

    /// <summary>Takes items off a lot, and gives how many are left.</summary>
    public ushort Reduce(int slot, int count)
    {
        var lot = Lots[slot]!;
        var left = (ushort)(lot.Item.Count - count);
        Lots[slot] = left > 0 ? lot with { Item = lot.Item with { Count = left } } : null;
        return left;
    }

    /// <summary>Items that are offered from a slot of the bag, or wanted, and the price of one: in money, or in the TC of the power-up store.</summary>
    internal sealed record Lot(Item Item, uint Price, int BagSlot = -1, bool InTc = false);
}
