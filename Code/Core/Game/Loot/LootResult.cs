namespace Velquor.Core;

/// <summary>What became of an item that somebody wanted from a box.</summary>
public enum LootResult : byte
{
    Refused,
    Taken,

    /// <summary>The money was shared among the party.</summary>
    GoldShared,
    TakenByOther,
    Gone,

    /// <summary>The item comes to the bag, and the box does not show it.</summary>
    Handed,
    TooHeavy,
    BagFull,
}
