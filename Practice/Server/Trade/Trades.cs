using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

/// <summary>
/// Trades between two players. One ends when either dies, travels, opens a stall or leaves, or a siege makes enemies of them; once both have agreed,
/// also before anything else changes what one offers or takes money from him.
/// </summary>
internal sealed class Trades
{
    public const float Reach = 16;

    private const int OfferSlots = 12;
    private const double SecondsToAnswer = 30;

    private readonly GameWorld _world;
    private readonly Dictionary<Visitor, TradeSide> _sides = [];

    public Trades(GameWorld world)
    {
        _world = world;
        world.Players.Left += Cancel;
        world.Travel.Departing += Cancel;

        // A client has taken its offers out of its bag, and would count them twice after a message that tells how many a slot holds.
        world.Bags.Changing += CancelForChange;
        world.Fights.Died += (victim, _) => Cancel(victim as Visitor);
        world.Ticked += EndWhatCannotGoOn;
    }

    /// <summary>A player has been asked to trade.</summary>
    public event Action<Visitor>? Asked;

    /// <summary>A player's trade has begun.</summary>
    public event Action<Visitor>? Opened;

    /// <summary>A player's partner has confirmed, and he has not.</summary>
    public event Action<Visitor>? Awaited;

    public static PacketWriter Message(byte sub) => PacketWriter.Of(WIZ_EXCHANGE).U8(sub);

    public TradeSide? SideOf(Visitor visitor) => _sides.GetValueOrDefault(visitor);

    /// <summary>Whether a player trades with somebody. A mere question binds neither of the two.</summary>
    public bool IsTrading(Visitor visitor) => SideOf(visitor) is { IsOpen: true };

    /// <summary>What a player's client has for his money: it has taken out what he offers.</summary>
    public uint PurseOf(Visitor visitor) => (uint)Math.Max(0, visitor.Character.Money - (SideOf(visitor)?.Money ?? 0));

    [Answers(WIZ_EXCHANGE, EXCHANGE_REQ, Stage.InWorld)]
    public void TakeRequest(Visitor visitor, Packet packet)
    {
        var id = packet.read_ushort();
        Withdraw(visitor);
        if (visitor.Stage != Stage.Playing || visitor.Zone.Find(id) is not Visitor partner || partner == visitor || SideOf(partner) != null
            || !visitor.IsAlive || !partner.IsAlive || visitor.DistanceTo(partner) > Reach || Fights.MayAttack(visitor, partner)
            || _world.Stalls.Keeps(visitor) || _world.Stalls.Keeps(partner))
        {
            visitor.Send(Message(EXCHANGE_AGREE).U16(0));
            TellWhyNot(visitor, visitor.Zone.Find(id) as Visitor);
            return;
        }
        var (asker, asked) = (new TradeSide(visitor) { HasAgreed = true, AskedAt = _world.Now }, new TradeSide(partner) { AskedAt = _world.Now });
        asker.Other = asked;
        asked.Other = asker;
        _sides[visitor] = asker;
        _sides[partner] = asked;
        partner.Send(Message(EXCHANGE_REQ).U32(visitor.Id));
        Asked?.Invoke(partner);
    }

    [Answers(WIZ_EXCHANGE, EXCHANGE_AGREE, Stage.InWorld)]
    public void TakeAnswer(Visitor visitor, Packet packet)
    {
        var agrees = packet.read_byte() == 1;
        if (SideOf(visitor) is not { HasAgreed: false } side)
        {
            if (!agrees)
                Withdraw(visitor); // his yes was meant for an earlier request
            return;
        }
        side.HasAgreed = agrees;
        side.Other.Player.Send(Message(EXCHANGE_AGREE).U16(Convert.ToUInt16(agrees)));
        if (!agrees)
        {
            End(side);
            return;
        }
        Opened?.Invoke(visitor);
        Opened?.Invoke(side.Other.Player);
    }

    [Answers(WIZ_EXCHANGE, EXCHANGE_ADD, Stage.InWorld)]
    public void TakeOffer(Visitor visitor, Packet packet)
    {
        var slot = packet.read_byte();
        var number = packet.read_uint();
        var count = packet.read_uint();
        var side = SideOf(visitor);
        var shown = packet.IsCut() || side is not { IsOpen: true, HasConfirmed: false } || count == 0 ? null
            : number == Bags.Money ? OfferMoney(side, count) : OfferItem(side, slot, number, count);
        visitor.Send(Message(EXCHANGE_ADD).U8(Convert.ToByte(shown != null)));
        if (shown == null)
        {
            if (_world.Bags.WhyKept(Bags.At(visitor.Character, slot)) is { } why)
                Chat.Tell(visitor, why);
            return;
        }
        var message = Message(EXCHANGE_OTHER_ADD);
        shown.WriteExchangeOtherAdd(message);
        side!.Other.Player.Send(message);
    }

    [Answers(WIZ_EXCHANGE, EXCHANGE_DECIDE, Stage.InWorld)]
    public void TakeConfirmation(Visitor visitor, Packet packet)
    {
        if (SideOf(visitor) is not { IsOpen: true, HasConfirmed: false } side)
            return;
        side.HasConfirmed = true;
        if (side.Other.HasConfirmed)
        {
            End(side);
            new Exchange(_world, side, side.Other).Make();
            return;
        }
        side.Other.Player.Send(Message(EXCHANGE_OTHER_DECIDE));
        Awaited?.Invoke(side.Other.Player);
    }

    [Answers(WIZ_EXCHANGE, EXCHANGE_CANCEL, Stage.InWorld)]
    public void TakeCancelling(Visitor visitor, Packet packet)
    {
        Withdraw(visitor);

        // He has put back what he offered, and may have heard since of money that came before this: that was told without his offer.
        _world.Bags.TellPurse(visitor);
    }

    /// <summary>Ends a player's trade, if he has one, and tells both.</summary>
    public void Cancel(Visitor? visitor)
    {
        if (visitor != null && Withdraw(visitor))
            visitor.Send(Message(EXCHANGE_CANCEL));
    }

    // Neither of the two has ended it, and each would believe that of the other.
    private void CancelForChange(Visitor visitor, int? slot)
    {
        if (SideOf(visitor) is not { IsOpen: true } side || (slot is { } changed && !side.Items.ContainsKey(changed)))
            return;
        var name = visitor.Character.Name;
        foreach (var player in (Visitor[])[visitor, side.Other.Player])
            Chat.Tell(player, $"What {name} carries has changed. A trade ends then. / {name}: taşıdıkları değişti. O zaman takas biter.");
        Cancel(visitor);
    }

    private static ItemRecord? OfferMoney(TradeSide side, uint amount)
    {
        if (side.Money + amount > side.Player.Character.Money)
            return null;
        side.Money += amount;
        return new ItemRecord { Num = Bags.Money, Count = amount };
    }

    // What does not stack is offered as one, whatever its count. What is only lent cannot be passed on.
    private ItemRecord? OfferItem(TradeSide side, int slot, uint number, uint count)
    {
        if (Bags.At(side.Player.Character, slot) is not { Expires: 0, IsFree: true } item || item.Number != number)
            return null;
        var stacks = _world.Realm.Items[number].IsCountable;
        var total = (side.Items.GetValueOrDefault(slot)?.Count ?? 0L) + (stacks ? count : item.Count);
        var filled = side.Items.Values.Append(item).GroupBy(one => one.Number)
            .Sum(kind => _world.Realm.Items[kind.Key].IsCountable ? 1 : kind.Count());
        if (total > item.Count || filled > OfferSlots || (!stacks && count != 1))
            return null;
        side.Items[slot] = item with { Count = (ushort)total };
        return new ItemRecord { Num = number, Count = count, Dur = item.Durability, Unique = item.Unique };
    }

    // The refusal alone reads as if the other had been asked.
    private void TellWhyNot(Visitor visitor, Visitor? partner)
    {
        if (visitor.Stage != Stage.Playing)
            Chat.TellOnTheWay(visitor);
        else if (_world.Stalls.Keeps(visitor))
            Chat.Tell(visitor, "Close your stall first. / Önce tezgâhını kapat.");
        else if (partner != null && _world.Stalls.Keeps(partner))
            Chat.TellUnasked(visitor, partner, "keeps a stall", "tezgâh başında");
        else if (partner != null && SideOf(partner) != null)
            Chat.TellUnasked(visitor, partner, "is busy with another trade", "başkasıyla takasta");
        else if (partner is { IsAlive: false })
            Chat.TellUnasked(visitor, partner, "has fallen", "öldü");
    }

    // His own client knows already.
    private bool Withdraw(Visitor visitor)
    {
        if (SideOf(visitor) is not { } side)
            return false;
        End(side);
        side.Other.Player.Send(Message(EXCHANGE_CANCEL));
        return true;
    }

    private void End(TradeSide side)
    {
        _sides.Remove(side.Player);
        _sides.Remove(side.Other.Player);
    }

    private void EndWhatCannotGoOn()
    {
        while (_sides.Values.FirstOrDefault(CannotGoOn) is { } side)
            Cancel(side.Player);
    }

    private bool CannotGoOn(TradeSide side) =>
        (!side.HasAgreed && _world.Now - side.AskedAt > SecondsToAnswer) || Fights.MayAttack(side.Player, side.Other.Player);
}
