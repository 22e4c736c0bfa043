/*
 * Runs visitors without a client of their own, who keep stalls or trade at a player's. Their plans
 * come from stalls.json, the given function brings them into the world, and what they do at a
 * stall goes through the message table as bytes, so the same handlers serve them as serve players.
 * Settle fills the list of lasting keepers, whose closed stalls Tick opens again; a keeper brought
 * in by the public Open is not on that list. There is at most one customer at a time, and Tick
 * sends it away when its seconds are over.
 */
using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

/// <summary>Residents who keep stalls, and a customer for a player's. They do it all with the messages of a client.</summary>
internal sealed class Market
{
    private const double SecondsOfACall = 4;
    private const string CustomerName = "WillowTarn";
    private const byte Posture = 1, Sitting = 2;

    private readonly GameWorld _world;
    private readonly MessageTable _messages;
    private readonly Func<ResidentPlan, Visitor> _bringIn;
    private readonly StallPlan[] _plans;
    private readonly List<(Visitor Keeper, StallPlan Plan)> _kept = [];
    private (Visitor Who, double Leaves)? _customer;

    /// <summary>
    /// Reads the plans and joins the world's tick, but brings nobody in; that waits for Settle or
    /// Open.
    /// </summary>
    public Market(GameWorld world, MessageTable messages, Func<ResidentPlan, Visitor> bringIn)
    {
        _world = world;
        _messages = messages;
        _bringIn = bringIn;
        _plans = JsonFile.Read<StallPlan[]>(Path.Combine(world.Realm.Folder, "stalls.json"));
        world.Names.Reserve(_plans.Select(plan => plan.Keeper.Name).Append(CustomerName));
        world.Ticked += Tick;
    }

    /// <summary>Brings in the keepers who live in the realm. Each opens anew, with fresh wares, whenever its stall has closed.</summary>
    public void Settle() => _kept.AddRange(_plans.Select(plan => (Open(plan), plan)));

    /// <summary>Brings in a keeper, who opens a stall once.</summary>
    public Visitor Open(StallPlan plan)
    {
        var keeper = _bringIn(plan.Keeper);
        Open(keeper, plan);
        return keeper;
    }

    /// <summary>Has somebody come to a player's stall, buy or bring one of its first item, and go again.</summary>
    public void SendCustomer(Visitor player)
    {
        if (_world.Stalls.Of(player) is not { IsOpen: true } stall)
        {
            Chat.Tell(player, "Open a stall first. / Önce bir tezgâh aç.");
            return;
        }
        // The field holds a single customer, so an earlier one has to leave before it is
        // overwritten, or nothing would take him out of the world.
        DismissCustomer();
        // The customer copies the player's race, class and level, and appears a step away from him
        // in the same zone.
        var (like, beside) = (player.Character, new Spot(player.Place.X + 1, player.Place.Z + 2));
        var customer = _bringIn(new ResidentPlan(CustomerName, like.Race, like.Class, like.Level, player.Zone.Number, [beside]));
        _customer = (customer, _world.Now + SecondsOfACall);
        Provide(customer);
        // Relies on an open stall having at least one lot. The first may stand in any slot, as
        // earlier ones can be empty.
        var slot = (byte)Array.FindIndex(stall.Lots, lot => lot != null);
        var number = stall.Lots[slot]!.Item.Number;
        // The customer asks for the stall's list before he trades, and which list depends on
        // whether the stall buys or sells.
        Send(customer, Stalls.Message(stall.Buys ? MERCHANT_BUY_LIST : MERCHANT_ITEM_LIST).U32(player.Id));
        if (!stall.Buys)
            Send(customer, Stalls.Message(MERCHANT_ITEM_BUY).U32(number).U16(1).U8(slot).U8(0));
        else if (_world.Bags.Add(customer, number, 1) is { } bagSlot)
            Send(customer, Stalls.Message(MERCHANT_BUY_SELL).U8((byte)bagSlot).U8(slot).U16(1));
    }

    public void DismissCustomer()
    {
        if (_customer?.Who is { } customer)
            _world.Players.Leave(customer);
        _customer = null;
    }

    // An empty bag, and a purse that can both pay and take.
    private void Provide(Visitor resident)
    {
        // Only the bag is emptied; what the resident wears stays on.
        for (var slot = 0; slot < Bags.Slots; slot++)
            resident.Character.Items.Remove(ItemSlot.Bag + slot);
        resident.Character.Money = Bags.MostMoney / 2;
        _world.Sheet.Refresh(resident);
    }

    /// <summary>
    /// Serves the first opening and each later one. Provide runs first, so that wares left from the
    /// last stall do not fill the bag or mix with the new ones.
    /// </summary>
    private void Open(Visitor keeper, StallPlan plan)
    {
        Provide(keeper);
        Send(keeper, Stalls.Message(plan.Buys ? MERCHANT_BUY_OPEN : MERCHANT_OPEN));
        if (plan.Buys)
            Wish(keeper, plan);
        else
            Offer(keeper, plan);
        Send(keeper, PacketWriter.Of(WIZ_STATE_CHANGE).U8(Posture).U32(Sitting));
    }

    private void Wish(Visitor keeper, StallPlan plan)
    {
        // The number of wares goes ahead of them in one byte, so a plan can name 255 at most.
        var wishes = Stalls.Message(MERCHANT_BUY_INSERT).U8((byte)plan.Wares.Length);
        foreach (var ware in plan.Wares)
            wishes.U32(ware.Item).U16(ware.Count).U32(ware.Price);
        Send(keeper, wishes);
    }

    private void Offer(Visitor keeper, StallPlan plan)
    {
        foreach (var (slot, ware) in plan.Wares.Index())
        {
            // Two slots are sent: where the ware lies in the bag, and where it goes in the stall,
            // which is its place in the plan. A ware that the bag does not take is left out, and
            // the later ones keep their slots.
            if (_world.Bags.Add(keeper, ware.Item, ware.Count) is { } from)
                Send(keeper, Stalls.Message(MERCHANT_ITEM_ADD).U32(ware.Item).U16(ware.Count).U32(ware.Price).U8((byte)from).U8((byte)slot).Skip(2));
        }
        Send(keeper, Stalls.Message(MERCHANT_INSERT).Text16(plan.Title));
    }

    private void Tick()
    {
        // Without a customer the left side is null and the comparison false.
        if (_customer?.Leaves <= _world.Now)
            DismissCustomer();
        foreach (var (keeper, plan) in _kept)
        {
            // A keeper who is dead or not in the Playing stage is left as he is and looked at
            // again on the next tick.
            if (keeper is { Stage: Stage.Playing, IsAlive: true } && _world.Stalls.Of(keeper) == null)
                Open(keeper, plan);
        }
    }

    private void Send(Visitor resident, PacketWriter message) => _messages.Take(resident, message.ToArray());
}
