namespace Velquor.Practice.Server;

/// <summary>What a character's automatic looter takes: a flag for each kind of item, and the least that one must be worth.</summary>
internal sealed record LootFilter(byte[] Flags, uint LeastPrice)
{
    public const int Kinds = 10;

    /// <summary>Whether it takes an item for which a shop would pay so much, by the rules of the client's own looter.</summary>
    public bool Wants(ItemTable.Kind item, long price) =>
        price >= LeastPrice && (!item.IsCountable || Flags[(int)LootKind.Consumable] != 0)
        && LootKinds.AreWanted(Flags, item.Class, item.Extension["byMagicOrRare"]);

    public static LootFilter Everything { get; } = new([.. Enumerable.Repeat((byte)1, Kinds)], 0);
}
