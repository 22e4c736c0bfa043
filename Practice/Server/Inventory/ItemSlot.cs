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

    // Clients count ten costume slots, of which this one is never used.
    private const int NoCostume = 6;

    /// <summary>The slot of a costume as clients count them; null for one that does not exist.</summary>
    public static int? OfCostume(int costume) => costume switch
    {
        < NoCostume => Costumes + costume,
        > NoCostume and <= Holders - Costumes => Costumes + costume - 1,
        _ => null,
    };

    public static int CostumeOf(int slot) => slot - Costumes + (slot - Costumes < NoCostume ? 0 : 1);
}
