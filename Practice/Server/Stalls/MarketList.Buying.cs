/*
 * Lets a visitor buy from an offer that the market list has shown him. TakePurchase reads the
 * request, Buy checks it and makes the sale, and the answer carries a result code with the count
 * bought and the count left. Only after a sale is the stall told of it.
 */
namespace Velquor.Practice.Server;

// Buying from a stall that may stand in another zone.
internal sealed partial class MarketList
{
    private const byte OwnStall = 11, TooFew = 12, NotSold = 13;

    private void TakePurchase(Visitor visitor, Packet packet)
    {
        var owner = packet.read_ushort();
        var slot = packet.read_byte();
        var number = packet.read_uint();
        var count = packet.read_ushort();
        if (packet.IsCut())
            return;
        var answer = Extension.OfMobile(Feature, Purchase);
        var result = Buy(visitor, owner, slot, number, count, out var sold);
        answer.U8(result).U16(owner).U8(slot).U32(number).U16(result == MobileResult.Done ? count : (ushort)0);
        // Read after the sale, so this is what remains; a lot that is gone, or a refusal, gives 0.
        visitor.Send(answer.U16(sold?.Lots[slot]?.Item.Count ?? 0));
        if (sold != null)
            _world.Stalls.TellOfSale(sold, slot, number, visitor);
    }

    private byte Buy(Visitor visitor, ushort owner, byte slot, uint number, ushort count, out Stall? sold)
    {
        sold = null;
        if (_world.IsBusy(visitor))
            return MobileResult.Busy;
        // An offer counts only if it is on the list kept for this visitor.
        var shown = Array.Find(_shown.GetValueOrDefault(visitor, []), offer => offer.Owner.Id == owner && offer.Slot == slot);
        // The stall may have changed since the list was sent. The lot must still hold the item
        // asked for, at the price and in the currency shown, so nobody pays a price he has not
        // seen.
        if (shown == null || _world.Stalls.Of(shown.Owner) is not { IsOpen: true, Buys: false } stall
            || stall.Lots[slot] is not { } lot || lot.Item.Number != number || (lot.Price, lot.InTc) != (shown.Lot.Price, shown.Lot.InTc))
            return MobileResult.NotFound;
        if (shown.Owner.KeptIn == visitor.Account)
            return OwnStall;
        if (count == 0)
            return MobileResult.Invalid;
        if (count > lot.Item.Count)
            return TooFew;
        // Multiplied as long, because 100,000 times 50,000 is 5,000,000,000, too much for 32 bits.
        if ((long)lot.Price * count > (lot.InTc ? _world.Store.Of(visitor).Tc : visitor.Character.Money))
            return MobileResult.NoMoney;
        if (!_world.Bags.CanCarry(visitor, number, count))
            return MobileResult.TooHeavy;
        // Sell gives no reason when it returns null, so a bag without a free slot is taken as the
        // cause, and anything else becomes NotSold.
        if (_world.Stalls.Sell(stall, slot, count, visitor) == null)
            return Bags.FreeSlots(visitor.Character) == 0 ? MobileResult.BagFull : NotSold;
        sold = stall;
        return MobileResult.Done;
    }
}
