/*
 * Turns the server's store packets into state of COffline2622PowerUpStore and then notifies
 * COfflinePusStore. The state is filled before the notice, so whoever reads it in answer finds the
 * new values. The read calls run from left to right, which makes the order of arguments in the row
 * lambdas part of the wire format.
 */
using static Velquor.Core.CGameProcMain;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Core;

/// <summary>What the server tells the power-up store.</summary>
internal static class StoreAnswers
{
    private const ushort BasketResultsMark = 0xFFFF;
    private const byte RefundDone = 7, RefundsChanged = 8;

    [ExtensionMessage(Extension.Store)]
    private static void TakeCatalogue(Packet pkt)
    {
        var count = pkt.read_ushort();
        // The first two bytes are either a row count or this mark, so a catalogue cannot have
        // 65535 rows. After the mark come a one-byte count and rows of 4 + 1 bytes.
        if (count == BasketResultsMark)
        {
            var results = pkt.ReadRows(pkt.read_byte(), 5, row => (row.read_uint(), row.read_byte() == 1));
            Store.BasketResult(results);
            COfflinePusStore.OnBasketResult(results);
            return;
        }
        // 18 is the size of one row: 4 + 4 + 4 + 1 + 4 + 1. It has to change together with the
        // fields.
        Store.Catalog(pkt.ReadRows(count, 18, row => new Store.PusItem(
            Id: row.read_uint(), ItemId: row.read_uint(), Price: row.read_uint(),
            Cat: row.read_byte(), BuyCount: row.read_uint(), PriceType: row.read_byte())));
        COfflinePusStore.OnCatalog();
    }

    [ExtensionMessage(Extension.StoreCategories)]
    private static void TakeCategories(Packet pkt)
    {
        // The text makes these rows vary in length, so 4 cannot be their exact size as it is for
        // the other lists.
        Store.Categories(pkt.ReadRows(pkt.read_ushort(), 4, row => new Store.PusCat(row.read_byte(), ReadText16(row), row.read_byte())));
        COfflinePusStore.OnCatalog();
    }

    [ExtensionMessage(Extension.Balance)]
    private static void TakeBalances(Packet pkt)
    {
        Store.Balance(pkt.read_uint(), pkt.read_uint());
        COffline2622Roulette.Balance(Store.TC);
        COfflinePusStore.Refresh();
    }

    [ExtensionMessage(Extension.Refunds)]
    private static void TakeRefunds(Packet pkt)
    {
        var operation = pkt.read_byte();
        if (operation == StoreRequests.RefundRows)
        {
            Store.RefundList(
                pkt.ReadRows(pkt.read_ushort(), 20, row => new Store.RefundRow(row.read_ulong(), row.read_uint(), row.read_uint(), row.read_uint())));
            COfflinePusStore.OnRefunds();
            return;
        }
        // The serial is read only when eight bytes are left. Without them the list stays as it
        // was, and the result is still reported below.
        if (operation == RefundDone && pkt.BytesLeft >= sizeof(ulong) && pkt.read_ulong() is var serial)
            Store.RefundList(Store.Refunds.FindAll(row => row.Serial != serial));
        Store.RefundResult(operation);
        // RefundsChanged is recorded in the store but brings no message to the player.
        if (operation != RefundsChanged && Store.RefundText(operation) is { } text)
            COfflinePusStore.OnRefundResult(text);
    }
}
