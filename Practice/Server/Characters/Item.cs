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

    /// <summary>A pet that carries things: they would be gone with it, and nobody sees them.</summary>
    [JsonIgnore]
    public bool IsLaden => Pet?.Items.Any(thing => thing != null) == true;

    /// <summary>What holds it to its owner, in words; null when nothing does.</summary>
    [JsonIgnore]
    public string? Tie => this switch
    {
        { IsLaden: true } => "it carries things. Call it and take them back first. / üstünde eşya var. Önce onu çağırıp eşyaları geri al.",
        { Flag: ItemFlag.Rented } => "it is only lent to you. / sana yalnız kiralandı.",
        { Flag: ItemFlag.Sealed } => "it is sealed. / mühürlü.",
        { Flag: ItemFlag.Bound } => "it is bound to you. / sana bağlı.",
        _ => null,
    };

    /// <summary>It may change hands, and go on the anvil.</summary>
    [JsonIgnore]
    public bool IsFree => Tie == null;
}
