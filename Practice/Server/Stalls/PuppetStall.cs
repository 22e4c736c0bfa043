using System.Text.Json.Serialization;

namespace Velquor.Practice.Server;

/// <summary>The stall that a puppet minds for a character, and what it has brought.</summary>
internal sealed class PuppetStall
{
    /// <summary>The market time that is left.</summary>
    public double Seconds { get; set; }

    /// <summary>What was taken and not collected yet, without what is still in the puppet's purse.</summary>
    public ulong Income { get; set; }

    public bool IsOpen { get; set; }

    public string Title { get; set; } = "";

    /// <summary>Looks like its master. In its bag are the goods, each in the slot that it has on the stall. Null before the first stall.</summary>
    public Character? Puppet { get; set; }

    /// <summary>What one of each costs, by the stall's slots.</summary>
    public uint[] Prices { get; init; } = new uint[Stall.Slots];

    /// <summary>What this stall has sold, the last one at the end.</summary>
    public List<Sale> Sales { get; init; } = [];

    /// <summary>The goods that are left.</summary>
    [JsonIgnore]
    public IEnumerable<(int Slot, Item Item)> Goods =>
        from slot in Enumerable.Range(0, Puppet == null ? 0 : Stall.Slots)
        let item = Bags.At(Puppet!, slot)
        where item != null
        select (slot, item);

    internal sealed record Sale(uint Item, ushort Count, uint Amount, string Buyer);
}
