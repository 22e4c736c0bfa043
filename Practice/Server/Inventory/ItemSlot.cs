namespace Velquor.Practice.Server;

/// <summary>Where each group of slots begins among a character's items, in the order of its record on the wire.</summary>
internal static class ItemSlot
{
    public const int Worn = 0;
    public const int Bag = WornSlot.Count;
    public const int Costumes = Bag + Bags.Slots;
    public const int Holders = Costumes + 9;
    public const int MagicBag = Holders + 3;
    public const int End = MagicBag + 3 * MagicBagPage;

    /// <summary>The slots that one fitted bag adds.</summary>
    public const int MagicBagPage = 12;
}
