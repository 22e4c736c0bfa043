/*
 * Runs stalls whose lots are wishes, not goods from the owner's bag. TakeWishes fills and opens
 * the stall that its owner has in set-up, SendWishes shows the lots to a visitor, and TakeSale
 * lets him sell into one of them. A sale goes through Deal first and then Reduce, so a refused one
 * leaves the wish as it was.
 */
using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

// Stalls that buy. They take only items that are as good as new.
internal sealed partial class Stalls
{
    private void TakeWishes(Visitor visitor, Packet packet)
    {
        List<(uint Number, ushort Count, uint Price)> wishes = [];
        for (int left = packet.read_byte(); left > 0; left--)
            wishes.Add((packet.read_uint(), packet.read_ushort(), packet.read_uint()));
        // The purse must cover all wishes together. The product is taken as long because it can
        // exceed a uint: 100,000,000 times 100 is 10,000,000,000.
        if (packet.IsCut() || IsTrading(visitor) || InSetUp(visitor, buys: true) is not { } stall || wishes.Count is 0 or > Stall.Slots
            || !wishes.TrueForAll(IsSound) || wishes.Sum(wish => (long)wish.Price * wish.Count) > visitor.Character.Money)
        {
            visitor.Send(Message(MERCHANT_BUY_INSERT).U8(Refused));
            return;
        }
        foreach (var (slot, wish) in wishes.Index())
            stall.Lots[slot] = new Stall.Lot(_world.Bags.Make(wish.Number, wish.Count), wish.Price);
        Open(stall);
        visitor.Send(Message(MERCHANT_BUY_INSERT).U8(Done));
        Announce(stall, visitor.Zone.Players);

        // What cannot be stacked is wanted one to a slot, so three such items take three wishes.
        bool IsSound((uint Number, ushort Count, uint Price) wish) => CanBeTraded(wish.Number) && wish is { Price: > 0, Count: > 0 }
            && wish.Count <= (_world.Realm.Items[wish.Number].IsCountable ? Bags.LargestStack : 1);
    }

    private void SendWishes(Visitor visitor, Packet packet)
    {
        if (Visit(visitor, packet.read_uint(), buys: true) is not { } stall)
        {
            visitor.Send(Message(MERCHANT_BUY_LIST).U8(Refused));
            return;
        }
        var answer = Message(MERCHANT_BUY_LIST).U8(Done).U32(stall.Owner.Id);
        // Empty slots are sent as zeros, so that a lot's position stays the slot number that
        // TakeSale expects.
        foreach (var lot in stall.Lots)
            answer.U32(lot?.Item.Number ?? 0).U16(lot?.Item.Count ?? 0).I16(lot?.Item.Durability ?? 0).U32(lot?.Price ?? 0);
        visitor.Send(answer);
    }

    private void TakeSale(Visitor visitor, Packet packet)
    {
        var from = packet.read_byte();
        var slot = packet.read_byte();
        var count = packet.read_ushort();
        if (packet.IsCut())
            return;
        // Deal stands last because it is the step that makes the exchange. A slot that is empty or
        // out of range gives null and is refused before it.
        if (Visited(visitor, buys: true) is not { } stall || stall.Lots.ElementAtOrDefault(slot) is not { } lot || count > lot.Item.Count
            || !Deal(visitor, from, stall.Owner, null, lot.Item with { Count = count }, lot.Price))
        {
            visitor.Send(Message(MERCHANT_BUY_SELL).U8(Refused));
            Chat.Tell(visitor, WhyNoDeal(visitor, buys: true, slot, count) ?? "Nothing was sold: the merchant cannot take that now. / Satılmadı: tüccar şimdi alamıyor.");
            return;
        }
        // Of 10 wanted and 4 sold, 6 are left, and both sides are told so. At 0 Reduce has cleared
        // the slot.
        var left = stall.Reduce(slot, count);
        visitor.Send(Message(MERCHANT_BUY_SOLD).U8(Done).U8(slot).U16(left).U8(from).U16(Bags.At(visitor.Character, from)?.Count ?? 0));
        stall.Owner.Send(Message(MERCHANT_BUY_BOUGHT).U8(slot).U16(left).Text16(visitor.Character.Name));
        if (left == 0)
            TellOfEmptySlot(stall, slot);
    }
}
