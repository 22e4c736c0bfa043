using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

// Stalls that sell, for money or for what accounts have at the power-up store.
internal sealed partial class Stalls
{
    private const int LongestTitle = 40;

    private static readonly Item s_nothing = new(0, 0, 0);

    private void TakeOffer(Visitor visitor, Packet packet)
    {
        var number = packet.read_uint();
        var count = packet.read_ushort();
        var price = packet.read_uint();
        var bagSlot = packet.read_byte();
        var slot = packet.read_byte();
        packet.read_byte();
        var currency = packet.read_byte();
        if (packet.IsCut())
            return;
        var lot = new Stall.Lot((Bags.At(visitor.Character, bagSlot) ?? s_nothing) with { Number = number, Count = count }, price, bagSlot, currency != 0);
        var isPlaced = InSetUp(visitor, buys: false) is { } stall && Place(stall, slot, lot);
        visitor.Send(Message(MERCHANT_ITEM_ADD).U16(isPlaced ? Done : Refused).U32(number).U16(count).I16(lot.Item.Durability).U32(price)
            .U8(bagSlot).U8(slot));
        if (!isPlaced && _world.Bags.WhyKept(Bags.At(visitor.Character, bagSlot)) is { } why)
            Chat.Tell(visitor, why);
    }

    private bool Place(Stall stall, int slot, Stall.Lot lot)
    {
        var offered = stall.Lots.Sum(other => other?.BagSlot == lot.BagSlot ? other.Item.Count : 0);
        if (slot >= Stall.Slots || stall.Lots[slot] != null || lot.Price is 0 or > Bags.MostMoney || !CanBeTraded(lot.Item.Number)
            || !Holds(stall.Owner, lot.BagSlot, lot.Item) || offered + lot.Item.Count > Bags.At(stall.Owner.Character, lot.BagSlot)!.Count)
            return false;
        stall.Lots[slot] = lot;
        return true;
    }

    private void TakeWithdrawal(Visitor visitor, Packet packet)
    {
        if (packet.read_byte() is < Stall.Slots and var slot && !packet.IsCut() && InSetUp(visitor, buys: false) is { } stall)
            stall.Lots[slot] = null;
    }

    private void TakeTitle(Visitor visitor, Packet packet)
    {
        var title = packet.ReadText();
        if (packet.IsCut() || title.Length > LongestTitle || IsTrading(visitor) || InSetUp(visitor, buys: false) is not { IsEmpty: false } stall)
        {
            visitor.Send(Message(MERCHANT_INSERT).I16(Refused));
            return;
        }
        Open(stall, title);
    }

    /// <summary>Opens a stall for somebody who has not set it up.</summary>
    public void Open(Visitor owner, string title, IEnumerable<(int Slot, Stall.Lot Lot)> lots)
    {
        var stall = _stalls[owner] = new Stall(owner, buys: false);
        foreach (var (slot, lot) in lots)
            stall.Lots[slot] = lot;
        Open(stall, title);
    }

    private void Open(Stall stall, string title)
    {
        stall.Title = title;
        Open(stall);
        Announce(stall, stall.Owner.Zone.Players);
    }

    private void SendOffers(Visitor visitor, Packet packet)
    {
        var ownerId = packet.read_uint();
        if (OpenStall(visitor, ownerId) is { Buys: false } shown)
            DropLostOffers(shown);
        if (Visit(visitor, ownerId, buys: false) is not { } stall)
        {
            visitor.Send(Message(MERCHANT_ITEM_LIST).I16(Refused));
            return;
        }
        if (Array.Exists(stall.Lots, lot => lot is { InTc: true }))
            _world.Store.SendBalance(visitor); // or the client believes that there is nothing to pay with
        var answer = Message(MERCHANT_ITEM_LIST).I16(Done).U32(ownerId);
        foreach (var lot in stall.Lots)
        {
            var item = lot?.Item ?? s_nothing;
            new ItemRecord { Num = item.Number, Count = item.Count, Dur = item.Durability, Price = lot?.Price ?? 0, Unique = item.Unique }
                .WriteMerchant(answer);
        }
        foreach (var lot in stall.Lots)
            answer.U8(Convert.ToByte(lot is { InTc: true }));
        visitor.Send(answer);
    }

    /// <summary>Whether a player's open stall sells from one of these slots of his items, which therefore stay where they are; tells him so.</summary>
    public bool Pins(Visitor owner, Func<int, bool> isMoved)
    {
        if (Of(owner) is not { IsOpen: true, Buys: false } stall || !Array.Exists(stall.Lots, lot => lot != null && isMoved(ItemSlot.Bag + lot.BagSlot)))
            return false;
        Chat.Tell(owner, "What your stall offers must stay where it is. Close the stall first. / Tezgâhındaki eşyalar yerinde kalmalı. Önce tezgâhı kapat.");
        return true;
    }

    /// <summary>The owner may have used up what he offers.</summary>
    public void DropLostOffers(Stall stall)
    {
        for (var slot = 0; slot < Stall.Slots; slot++)
        {
            if (stall.Lots[slot] is not { } lot || Holds(stall.Owner, lot.BagSlot, lot.Item))
                continue;
            stall.Lots[slot] = null;
            if (stall.IsEmpty)
                Chat.Tell(stall.Owner, "Your stall closes: you no longer carry what it offered. / Tezgâh kapanıyor: sattığın eşyalar artık yanında değil.");
            TellOfEmptySlot(stall, slot);
        }
    }

    private void TakePurchase(Visitor visitor, Packet packet)
    {
        var number = packet.read_uint();
        var count = packet.read_ushort();
        var slot = packet.read_byte();
        var to = packet.read_byte();
        if (packet.IsCut())
            return;
        if (to >= Bags.Slots || Visited(visitor, buys: false) is not { } stall || stall.Lots.ElementAtOrDefault(slot)?.Item.Number != number
            || Sell(stall, slot, count, visitor, to) is not { } left)
        {
            visitor.Send(Message(MERCHANT_ITEM_BUY).I16(Refused));
            Chat.Tell(visitor, WhyNoDeal(visitor, buys: false, slot, count) ?? "Nothing was bought: the goods are gone. / Satın alınamadı: eşya kalmamış.");
            return;
        }
        visitor.Send(Message(MERCHANT_ITEM_BUY).I16(Done).U32(number).U16(left).U8(slot).U8(to));
        TellOfSale(stall, slot, number, visitor);
    }

    /// <summary>Sells some of what is in a slot, and gives how many are left there; null, and nothing has changed hands, when that cannot be.</summary>
    /// <param name="to">The slot of the buyer's bag, if it has room; null for any.</param>
    public ushort? Sell(Stall stall, int slot, ushort count, Visitor buyer, int? to = null) =>
        stall.Lots[slot] is { } lot && count <= lot.Item.Count
        && Deal(stall.Owner, lot.BagSlot, buyer, to, lot.Item with { Count = count }, lot.Price, lot.InTc)
            ? stall.Reduce(slot, count) : null;

    /// <summary>Tells the owner who has bought, and everybody when nothing is left in the slot. The buyer is told before.</summary>
    public void TellOfSale(Stall stall, int slot, uint number, Visitor buyer)
    {
        stall.Owner.Send(Message(MERCHANT_ITEM_PURCHASED).U32(number).Text16(buyer.Character.Name));
        if (stall.Lots[slot] == null)
            TellOfEmptySlot(stall, slot);
    }
}
