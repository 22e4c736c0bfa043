namespace Velquor.Practice.Server;

/// <summary>What a storage holds, as it is kept.</summary>
internal class Vault
{
    /// <summary>The items by page × slots + slot.</summary>
    public SortedDictionary<int, Item> Items { get; init; } = [];

    public uint Money { get; set; }
}
