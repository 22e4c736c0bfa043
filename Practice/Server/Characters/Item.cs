using System.Text.Json.Serialization;

namespace Velquor.Practice.Server;

/// <summary>An item that a character owns.</summary>
internal sealed record Item(uint Number, ushort Count, short Durability)
{
    /// <summary>The character that is sealed in it.</summary>
    public RingLabel? Ring { get; init; }

    /// <summary>The pet that it stands for.</summary>
    public PetLife? Pet { get; init; }

    /// <summary>What messages tell of it alone; empty for an item like any other.</summary>
    [JsonIgnore]
    public ItemUnique Unique => Ring?.Unique ?? Pet?.Unique ?? new ItemUnique();

    /// <summary>When its time runs out, in seconds since 1970 (UTC); 0 for never.</summary>
    public uint Expires { get; init; }

    public ItemFlag Flag { get; init; }

    /// <summary>Neither rented, sealed nor bound: it may change hands, and go on the anvil.</summary>
    [JsonIgnore]
    public bool IsFree => Flag is not (ItemFlag.Rented or ItemFlag.Sealed or ItemFlag.Bound);
}
