/*
 * Keeps a short list of each account's TC purchases and gives the price back on request. The store
 * calls Keep after a sale; clients then ask for the list and return a purchase by its serial. An
 * entry leaves the list when it is refunded or pushed out by newer ones; one that has run out is
 * only left out of what is sent.
 */
namespace Velquor.Practice.Server;

/// <summary>Takes back what an account bought for TC, for as long as all of it is still in the bag. Clients show no currency here.</summary>
internal sealed class StoreRefunds(GameWorld world)
{
    public const byte Return = 0, List = 1;

    /// <summary>
    /// None of these equals List, since a result stands in the same place of an answer as List
    /// does.
    /// </summary>
    private const byte NotFound = 2, TooLate = 3, NotInBag = 5, IsUsed = 6, Refunded = 7;

    // As many as clients show.
    private const int MostKept = 18;

    public void Keep(StoreAccount store, uint item, int count, uint price)
    {
        var until = world.Date.AddHours(world.Store.Plan.RefundHours);
        // Serials count up within the account from 1, and LastSerial is kept with it, so the
        // number of a removed purchase does not come back.
        store.Purchases.Insert(0, new StoreAccount.Purchase(++store.LastSerial, item, count, price, until));
        // New entries go to the front, so the nineteenth, at index 18, is the oldest.
        if (store.Purchases.Count > MostKept)
            store.Purchases.RemoveAt(MostKept);
    }

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.Refunds, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case List: SendList(visitor); break;
            case Return: TakeReturn(visitor, packet); break;
        }
    }

    private void SendList(Visitor visitor)
    {
        var open = world.Store.Of(visitor).Purchases.FindAll(purchase => purchase.Until > world.Date);
        var list = Extension.Of(Extension.Refunds).U8(List).U16((ushort)open.Count);
        foreach (var purchase in open)
            list.U64(purchase.Serial).U32(purchase.Item).U32(purchase.Price).U32((uint)purchase.Until.ToUnixTimeSeconds());
        visitor.Send(list);
    }

    private void TakeReturn(Visitor visitor, Packet packet)
    {
        // The last byte is not used, but it is read so that IsCut also notices when it is missing.
        var (serial, _) = (packet.read_ulong(), packet.read_byte());
        if (packet.IsCut())
            return;
        var result = GiveBack(visitor, serial);
        var answer = Extension.Of(Extension.Refunds).U8(result);
        visitor.Send(result == Refunded ? answer.U64(serial) : answer);
        if (result == Refunded)
            world.Store.SendBalance(visitor);
    }

    private byte GiveBack(Visitor visitor, ulong serial)
    {
        var store = world.Store.Of(visitor);
        if (store.Purchases.Find(purchase => purchase.Serial == serial) is not { } purchase)
            return NotFound;
        // At exactly Until it is too late, which agrees with the list: that shows only what ends
        // later.
        if (purchase.Until <= world.Date)
            return TooLate;
        var left = Bags.CountOf(visitor.Character, purchase.Item);
        // Of 5 bought, 3 left means used, and none left means not in the bag.
        if (left < purchase.Count)
            return left == 0 ? NotInBag : IsUsed;

        // With the entry gone, a repeated request for the same serial finds nothing and is not
        // paid twice.
        store.Purchases.Remove(purchase);
        store.Add(tl: false, purchase.Price);
        world.Bags.Take(visitor, purchase.Item, purchase.Count);
        return Refunded;
    }
}
