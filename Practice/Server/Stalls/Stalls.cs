using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

/// <summary>Stalls that sell and stalls that buy. One closes when it has nothing left, and when its owner moves, dies or leaves.</summary>
internal sealed partial class Stalls
{
    public const float Reach = 16;

    private const byte Done = 1, Refused = 0;
    private const short Dead = -2, Trading = -3, AlreadyOpen = -5;
    private const float Leeway = 2;

    private readonly GameWorld _world;
    private readonly Dictionary<Visitor, Stall> _stalls = [], _visits = [];

    public Stalls(GameWorld world)
    {
        _world = world;
        world.Players.Left += Close;
        world.Travel.Departing += Close;
        world.Travel.Arrived += ShowAll;
        world.Ticked += CloseDeserted;
        world.Chat.Audiences[Chat.Merchant] = speaker => Keeps(speaker) ? speaker.Zone.Players : [];
    }

    /// <summary>A stall has closed.</summary>
    public event Action<Stall>? Closed;

    /// <summary>Goods and money have changed hands at a stall.</summary>
    public event Action<Sale>? Sold;

    /// <summary>Those that others see, of all zones.</summary>
    public IEnumerable<Stall> AllOpen => _stalls.Values.Where(stall => stall.IsOpen);

    public static PacketWriter Message(byte sub) => PacketWriter.Of(WIZ_MERCHANT).U8(sub);

    public Stall? Of(Visitor owner) => _stalls.GetValueOrDefault(owner);

    public bool Keeps(Visitor visitor) => Of(visitor) is { IsOpen: true };

    [Answers(WIZ_MERCHANT, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        Action<Visitor, Packet>? answer = packet.read_byte() switch
        {
            MERCHANT_OPEN => (_, _) => Begin(visitor, buys: false),
            MERCHANT_BUY_OPEN => (_, _) => Begin(visitor, buys: true),
            MERCHANT_CLOSE => (_, _) => Close(visitor, buys: false),
            MERCHANT_BUY_CLOSE => (_, _) => Close(visitor, buys: true),
            MERCHANT_TRADE_CANCEL => (_, _) => _visits.Remove(visitor),
            MERCHANT_ITEM_ADD => TakeOffer,
            MERCHANT_ITEM_CANCEL => TakeWithdrawal,
            MERCHANT_INSERT => TakeTitle,
            MERCHANT_ITEM_LIST => SendOffers,
            MERCHANT_ITEM_BUY => TakePurchase,
            MERCHANT_BUY_INSERT => TakeWishes,
            MERCHANT_BUY_LIST => SendWishes,
            MERCHANT_BUY_SELL => TakeSale,
            MERCHANT_PREVIEW => SendPreview,
            MERCHANT_BOARD => TakeBoardRequest,
            _ => null,
        };
        answer?.Invoke(visitor, packet);
    }

    /// <summary>Ends a player's own stall, and his visit to another.</summary>
    public void Close(Visitor visitor)
    {
        _visits.Remove(visitor);
        if (!_stalls.Remove(visitor, out var stall))
            return;
        var closed = Message(stall.Buys ? MERCHANT_BUY_CLOSE : MERCHANT_CLOSE).U32(visitor.Id);
        if (stall.IsOpen)
            visitor.Zone.Tell(closed, except: visitor);
        if (visitor.Stage != Stage.Stranger)
            visitor.Send(closed);
        Closed?.Invoke(stall);
    }

    // A visitor leaves a buying stall with the message by which its owner closes it.
    private void Close(Visitor visitor, bool buys)
    {
        if (Of(visitor)?.Buys == buys)
            Close(visitor);
        else
            _visits.Remove(visitor);
    }

    private void Begin(Visitor visitor, bool buys)
    {
        var result = !visitor.IsAlive ? Dead : IsTrading(visitor) ? Trading : Keeps(visitor) ? AlreadyOpen : Done;
        if (result == Done)
            _stalls[visitor] = new Stall(visitor, buys);
        visitor.Send(Message(buys ? MERCHANT_BUY_OPEN : MERCHANT_OPEN).I16(result));
    }

    private bool IsTrading(Visitor visitor) => _world.Trades.IsTrading(visitor);

    public Stall? InSetUp(Visitor owner, bool buys) => Of(owner) is { IsOpen: false } stall && stall.Buys == buys ? stall : null;

    private void Open(Stall stall)
    {
        _world.Trades.Cancel(stall.Owner); // one that has only been asked for
        stall.IsOpen = true;
        stall.Place = stall.Owner.Place;
        stall.IsPremium = _world.Premiums.HasAny(stall.Owner.KeptIn ?? stall.Owner.Account);
    }

    private Stall? OpenStall(Visitor visitor, uint ownerId) =>
        visitor.Zone.Find(ownerId) is Visitor owner && Of(owner) is { IsOpen: true } stall ? stall : null;

    private Stall? Visit(Visitor visitor, uint ownerId, bool buys) =>
        OpenStall(visitor, ownerId) is { } stall && MayDeal(visitor, stall, buys) ? _visits[visitor] = stall : null;

    private Stall? Visited(Visitor visitor, bool buys) =>
        _visits.GetValueOrDefault(visitor) is { } stall && MayDeal(visitor, stall, buys) ? stall : null;

    private bool MayDeal(Visitor visitor, Stall stall, bool buys) =>
        stall.Buys == buys && Of(stall.Owner) == stall && !Keeps(visitor) && visitor.IsAlive && !IsTrading(visitor)
        && visitor.DistanceTo(stall.Owner) <= Reach && !Fights.MayAttack(visitor, stall.Owner);

    // Null when there are as many, the buyer, whichever of the two that is, can take them, and the other the money.
    private string? WhyNoDeal(Visitor visitor, bool buys, int slot, ushort count)
    {
        if (Visited(visitor, buys) is not { } stall || stall.Lots.ElementAtOrDefault(slot) is not { } lot)
            return null;
        if (count > lot.Item.Count) // somebody else was quicker, and his window still shows what there was
            return buys ? $"Only {lot.Item.Count} are still wanted. / Artık yalnız {lot.Item.Count} tane aranıyor."
                : $"Only {lot.Item.Count} are left. / Yalnız {lot.Item.Count} tane kaldı.";
        var (buyer, seller) = buys ? (stall.Owner, visitor) : (visitor, stall.Owner);
        return _world.Bags.WhyNot(buyer, lot.Item with { Count = count }) ?? (lot.InTc ? null : Bags.WhyNot(seller, (long)lot.Price * count));
    }

    private bool CanBeTraded(uint number)
    {
        const int BoundRace = 20, CountsUses = 2;
        var basic = _world.Realm.Items[number].Basic;
        return number < Bags.Money && _world.Realm.Items.Has(number) && basic["byNeedRace"] != BoundRace && basic["byContable"] != CountsUses;
    }

    // Whether a slot of the bag has so many of just these items. One that is lent, sealed or bound is not its holder's to sell.
    public bool Holds(Visitor seller, int slot, Item item) =>
        Bags.At(seller.Character, slot) is { Expires: 0, IsFree: true } held && held.Number == item.Number && item.Count > 0 && held.Count >= item.Count
        && held.Unique.Id == item.Unique.Id && (held.Durability == item.Durability || _world.Realm.Items[item.Number].IsCountable);

    // Moves items and money both, or neither. Clients change their bags only by the messages sent here, so another slot than
    // the one they named will do: something may have fallen into that since.
    private bool Deal(Visitor seller, int from, Visitor buyer, int? to, Item item, uint unitPrice, bool inTc = false)
    {
        var (bags, price) = (_world.Bags, (long)unitPrice * item.Count);
        if (!Holds(seller, from, item) || !CanPay(buyer, seller, price, inTc))
            return false;
        var goods = Bags.At(seller.Character, from)! with { Count = item.Count };
        if ((to is { } named && bags.AddAt(buyer, named, goods) ? named : bags.Add(buyer, goods)) is not { } slot)
            return false;
        bags.RemoveAt(seller, from, goods.Number, goods.Count);
        Pay(buyer, seller, (uint)price, inTc);
        Bags.TellGain(buyer, slot);
        Bags.SendStack(seller, from, Bags.At(seller.Character, from) ?? goods with { Count = 0 });
        Bags.SendWeight(buyer);
        Bags.SendWeight(seller);
        Sold?.Invoke(new Sale(seller, buyer, goods, unitPrice, inTc));
        return true;
    }

    private bool CanPay(Visitor buyer, Visitor seller, long price, bool inTc) => inTc
        ? price <= _world.Store.Of(buyer).Tc && price <= uint.MaxValue - _world.Store.Of(seller).Tc
        : price <= buyer.Character.Money && seller.Character.Money + price <= Bags.MostMoney;

    private void Pay(Visitor buyer, Visitor seller, uint price, bool inTc)
    {
        var store = _world.Store;
        if (inTc)
        {
            store.Of(buyer).Pay(tl: false, price);
            store.Of(seller).Add(tl: false, price);
        }
        else
        {
            Bags.RemoveMoney(buyer.Character, price);
            Bags.AddMoney(seller.Character, price);
        }
        _world.Players.Save(seller);
        _world.Players.Save(buyer);
        if (inTc)
        {
            store.SendBalance(buyer);
            store.SendBalance(seller);
            return;
        }
        _world.Bags.TellMoney(buyer, GOLD_CHANGE_SPEND, price);
        _world.Bags.TellMoney(seller, GOLD_CHANGE_GAIN, price);
    }

    private void TellOfEmptySlot(Stall stall, int slot)
    {
        if (stall.IsEmpty)
            Close(stall.Owner);
        else
            stall.Owner.Zone.Tell(PacketWriter.Of(WIZ_MERCHANT_INOUT).U8(MERCHANT_INOUT_SOLD).U32(stall.Owner.Id).Skip(2).U8((byte)slot));
    }

    private void CloseDeserted()
    {
        foreach (var stall in _stalls.Values.Where(IsDeserted).ToList())
            Close(stall.Owner);

        static bool IsDeserted(Stall stall) => !stall.Owner.IsAlive || stall.IsOpen && stall.Owner.Place.DistanceTo(stall.Place) > Leeway;
    }

    /// <summary>So many items that went to a buyer, and what he paid for one.</summary>
    internal sealed record Sale(Visitor Seller, Visitor Buyer, Item Item, uint UnitPrice, bool InTc);
}
