/*
 * Adds three drawn actions to the shuffle, two for the magic bag's pages and one for a lottery
 * ticket, and the refusal the server may give to the ticket.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What the phone's panels of the player's own add to the <see cref="ItemShuffle"/>.</summary>
internal static class PageShuffle
{
    private const byte TicketRefused = 0;

    /// <summary>
    /// Only a request whose third byte is 3 has a refusal, which repeats that 3; null marks the
    /// others as not refusable.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_PVORL_HOOK, SubCode = Extension.Lottery)]
    public static PacketWriter? RefuseTicket(byte[] request) => request[2] == 3 ? Extension.Of(Extension.Lottery).U8(3).U8(TicketRefused).Text16("Not now.") : null;

    [ShuffleAction(3)]
    public static void PutIntoPage(ItemShuffle shuffle) =>
        shuffle.Play.Inventory.MobilBuyuluyeKoy25(shuffle.Dice.Next(Bags.Slots), shuffle.Dice.Next(CUIInventory.BAG_SLOT_COUNT));

    /// <summary>
    /// One number runs through the pages: page p begins at p * MAGIC_BAG_PAGE.
    /// </summary>
    [ShuffleAction(3)]
    public static void TakeFromPage(ItemShuffle shuffle) =>
        shuffle.Play.Inventory.MobilCantayaAl25(shuffle.Dice.Next(CUIInventory.BAG_SLOT_COUNT * CUIInventory.MAGIC_BAG_PAGE));

    [ShuffleAction(1)]
    public static void BuyTicket(ItemShuffle shuffle)
    {
        // LifeShuffle.EmptyOrFillPurse may have emptied the purse just before.
        shuffle.Play.World.Bags.GiveMoney(shuffle.Play.OnServer, 200);
        shuffle.Play.Main.ParseChattingCommand("/lottery join");
    }
}
