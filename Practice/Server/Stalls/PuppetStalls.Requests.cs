/*
 * Handles what a character asks of his puppet's stall: its state, opening, closing, collecting the
 * income and adding market time. An opening passes Check, which changes nothing, and then
 * HandOver, which moves the goods to the puppet and has StandUp put it into the world. A closing
 * goes through End while a puppet stands there, and straight to PutAside otherwise. The handlers
 * work on the PuppetStall that Of gives, and after a result they send the whole state anew.
 */
namespace Velquor.Practice.Server;

// What their owners ask for.
internal sealed partial class PuppetStalls
{
    private const byte Done = 0, Refused = 1;
    private const byte NoTime = 2, AlreadyOpen = 3, GoodsWait = 4, NotInTown = 5, PricedInTc = 6, NotVerified = 8;
    /// <summary>
    /// These overlap with the codes above: 1 is Refused for an opening but NothingThere for a
    /// closing, so a code has meaning only together with its request.
    /// </summary>
    private const byte NothingThere = 1, IsBusy = 2, TooMuch = 3;

    private const int LongestTitle = 40;
    private const double SecondsOfAScroll = 2 * 3600, MostSeconds = 20 * 3600;

    private void SendState(Visitor visitor)
    {
        var stall = Of(visitor);
        // Moves the purse into Income first, or the state would show too little.
        Empty(stall);
        (int Slot, Item Item)[] goods = [.. stall.Goods];
        var state = Extension.OfMobile(Feature, State).U8(Convert.ToByte(stall.IsOpen)).U8(Convert.ToByte(!stall.IsOpen && goods.Length > 0))
            .U32((uint)stall.Seconds).U64(stall.Income).U16((ushort)Bags.CountOf(visitor.Character, Scroll)).U8((byte)goods.Length);
        foreach (var (slot, item) in goods)
            state.U8((byte)slot).U32(item.Number).U16(item.Count).U16(0).U32(stall.Prices[slot]);
        state.U8((byte)stall.Sales.Count);
        foreach (var sale in stall.Sales)
            state.U32(sale.Item).U16(sale.Count).U32(sale.Amount).U32(0).Text16(sale.Buyer);
        visitor.Send(state);
    }

    private void TakeOpening(Visitor visitor, Packet packet)
    {
        var title = packet.ReadText();
        if (packet.IsCut())
            return;
        var result = Check(visitor, title);
        if (result == Done)
            HandOver(visitor, title);
        visitor.Send(Extension.OfMobile(Feature, Open).U8(result));
        SendState(visitor);
    }

    private byte Check(Visitor visitor, string title)
    {
        var own = Of(visitor);
        if (own.IsOpen)
            return AlreadyOpen;
        // HandOver replaces the puppet together with its bag, so goods still waiting there would
        // be lost.
        if (own.Goods.Any())
            return GoodsWait;
        if (own.Seconds < 1)
            return NoTime;
        if (visitor.Zone != _world.Zones[0])
            return NotInTown;
        if (title.Length > LongestTitle || visitor.Stage != Stage.Playing || !visitor.IsAlive || _world.Trades.IsTrading(visitor)
            || _world.Stalls.InSetUp(visitor, buys: false) is not { IsEmpty: false } stall)
            return Refused;
        Stall.Lot[] lots = [.. stall.Lots.OfType<Stall.Lot>()];
        if (Array.Exists(lots, lot => lot.InTc))
            return PricedInTc;
        // Several lots may come from one bag slot, so their sum has to fit the stack too: lots of
        // 30 and 40 from a stack of 60 are refused. Holds is asked first, as Bags.At must find an
        // item for the sum to be compared.
        return lots.GroupBy(lot => lot.BagSlot).All(IsThere) ? Done : NotVerified;

        bool IsThere(IGrouping<int, Stall.Lot> lots) =>
            lots.All(lot => _world.Stalls.Holds(visitor, lot.BagSlot, lot.Item)) && lots.Sum(lot => lot.Item.Count) <= Bags.At(visitor.Character, lots.Key)!.Count;
    }

    // The stall in set-up closes first, or its owner is told that his stall has closed.
    private void HandOver(Visitor visitor, string title)
    {
        // The lots are copied before Close takes the stall in set-up away. Income and Seconds stay
        // as the last stall left them.
        var (own, master, lots) = (Of(visitor), visitor.Character, _world.Stalls.Of(visitor)!.Lots.ToArray());
        _world.Stalls.Close(visitor);
        own.Puppet = LikenessOf(master);
        own.Title = title;
        own.IsOpen = true;
        own.Sales.Clear();
        foreach (var (slot, lot) in lots.Index())
        {
            // Empty slots get 0, so no price of an earlier stall remains.
            own.Prices[slot] = lot?.Price ?? 0;
            // The item changes from its bag slot to its stall slot, where Goods and StandUp look
            // for it: a lot from bag slot 5 on stall slot 0 lies in the puppet's bag at 0.
            if (lot != null)
                own.Puppet.Items[ItemSlot.Bag + slot] = _world.Bags.RemoveAt(visitor, lot.BagSlot, lot.Item.Number, lot.Item.Count)!;
        }
        _world.Players.Save(visitor);
        // One message for each bag slot, even if two lots came from it. A slot that is now empty
        // is sent with a count of 0.
        foreach (var lot in lots.OfType<Stall.Lot>().DistinctBy(lot => lot.BagSlot))
            Bags.SendStack(visitor, lot.BagSlot, Bags.At(master, lot.BagSlot) ?? lot.Item with { Count = 0 });
        Bags.SendWeight(visitor);
        StandUp(visitor.Account, master);
    }

    // What it wears is only for show.
    private static Character LikenessOf(Character master)
    {
        // Money is not copied, since Empty would book it as income of the stall.
        var likeness = new Character
        {
            Name = master.Name, Race = master.Race, Class = master.Class, Face = master.Face, Hair = master.Hair, Level = master.Level,
            Rebirths = master.Rebirths, Stamina = master.Stamina, HidesHelmet = master.HidesHelmet, HidesCostume = master.HidesCostume,
            Zone = master.Zone, X = master.X, Z = master.Z,
        };
        foreach (var (slot, item) in master.Items)
        {
            // The bag is left out because whatever lies in the puppet's bag counts as goods.
            if (slot is < ItemSlot.Bag or >= ItemSlot.Costumes and < ItemSlot.Holders)
                likeness.Items[slot] = item;
        }
        return likeness;
    }

    private void TakeClosing(Visitor visitor)
    {
        var own = Of(visitor);
        var answer = Extension.OfMobile(Feature, Close);
        if (!own.IsOpen && !own.Goods.Any())
        {
            visitor.Send(answer.U8(NothingThere).U8(0).U8(0));
            return;
        }
        int moved;
        // Without a match the default pair has a null key, which leads to the other branch.
        if (_stalls.FirstOrDefault(puppet => puppet.Value == own).Key is { } keeper)
        {
            moved = End(keeper, null);
        }
        else
        {
            own.IsOpen = false; // a character that was in a ring when the server started has no puppet
            // A closed stall whose goods found no room earlier also comes here and tries again.
            moved = PutAside(visitor.Character);
            _world.Players.Save(visitor);
            SystemInventory.Remind(visitor);
        }
        visitor.Send(answer.U8(Done).U8((byte)moved).U8((byte)own.Goods.Count()));
        SendState(visitor);
    }

    private void PayOut(Visitor visitor)
    {
        var own = Of(visitor);
        Empty(own);
        // The inner Min keeps the subtraction from going below zero. With room for 100 and an
        // income of 250, 100 is paid and 150 stays.
        var amount = (uint)Math.Min(own.Income, Bags.MostMoney - Math.Min(Bags.MostMoney, visitor.Character.Money));
        var result = _world.IsBusy(visitor) ? IsBusy : own.Income == 0 ? NothingThere : amount == 0 ? TooMuch : Done;
        if (result == Done)
        {
            own.Income -= amount;
            _world.Bags.GiveMoney(visitor, amount);
        }
        visitor.Send(Extension.OfMobile(Feature, Collect).U8(result).U64(result == Done ? amount : 0).U64(own.Income));
        SendState(visitor);
    }

    private void AddTime(Visitor visitor)
    {
        var own = Of(visitor);
        // A scroll is refused rather than cut short: with exactly 18 hours left it still fits,
        // with a second more it is TooMuch.
        var result = _world.IsBusy(visitor) ? IsBusy
            : Bags.CountOf(visitor.Character, Scroll) == 0 ? NothingThere
            : own.Seconds + SecondsOfAScroll > MostSeconds ? TooMuch
            : Done;
        if (result == Done)
        {
            own.Seconds += SecondsOfAScroll;
            _world.Bags.Take(visitor, Scroll);
        }
        visitor.Send(Extension.OfMobile(Feature, UseScroll).U8(result).U32((uint)own.Seconds));
        SendState(visitor);
    }
}
