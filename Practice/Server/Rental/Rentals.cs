/*
 * Answers the rental's packets, by which players register items, rent them, take them back and
 * read the board. Take picks the method by operation, and asks whether the lender hears the player
 * before anything changes hands. Register, Rent and TakeBack each return a code, which Take sends.
 * What is on offer is gathered anew by Available each time, from the stock and from the players in
 * the world, so an owner who leaves takes their offers off the board. Clients name an offer by the
 * short key that KeyOf gives it, never by its place in a list.
 */
using System.Runtime.CompilerServices;

namespace Velquor.Practice.Server;

/// <summary>Lends what players leave with the rental while they are in the world, and its own stock, of "rentals.json", to any number.</summary>
[JoinsWorld]
internal sealed class Rentals
{
    public const byte Family = 2;
    public const uint Voucher = 379_153_000;

    private const int AskForRental = 3301, MostOffers = 18, MostOfOne = 3, LastGear = 9;
    private const short Done = 1;
    private const short NoVoucher = -1, TooMany = -2, NotTaken = -3, NotLendable = -4, Damaged = -5, BadFee = -6, BadHours = -7;
    private const short IsOut = -1, Cannot = -2;

    private readonly GameWorld _world;
    private readonly RentalOffer[] _stock;
    /// <summary>
    /// Goes by the offer object itself, so two offers alike in item and fee still have different
    /// keys. An entry does not keep its offer alive, so nothing has to be removed here when an
    /// offer is taken back.
    /// </summary>
    private readonly ConditionalWeakTable<RentalOffer, StrongBox<short>> _keys = [];
    private short _lastKey;

    public Rentals(GameWorld world)
    {
        _world = world;
        _stock = Array.ConvertAll(JsonFile.Read<Ware[]>(Path.Combine(world.Realm.Folder, "rentals.json")),
            ware => new RentalOffer { Item = world.Bags.Make(ware.Item), Fee = ware.Fee, Hours = ware.Hours });
        world.NpcTalk.Offer(NpcRole.Lender, AskForRental,
            (visitor, npc) => visitor.Send(PacketWriter.Of(Packets.WIZ_RENTAL).U8(Packets.RENTAL_NPC).I16(Done).U32(npc.Id)));
    }

    /// <summary>
    /// The stock comes first, without an owner, and is not asked for its Due, so it is never out. A
    /// player's new offer has the default Due, far in the past, and is therefore free at once.
    /// </summary>
    private IEnumerable<(RentalOffer Offer, Visitor? Owner)> Available => _stock.Select(offer => (offer, (Visitor?)null)).Concat(
        from owner in _world.Players.InWorld
        from offer in owner.Character.Rentals
        where offer.Due <= _world.Date
        select (offer, (Visitor?)owner));

    public static PacketWriter Answer(byte operation) => PacketWriter.Of(Packets.WIZ_RENTAL).U8(Family).U8(operation);

    [Answers(Packets.WIZ_RENTAL, Family, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var operation = packet.read_byte();
        var answer = Answer(operation);
        // An operation that has no case here gets no answer.
        switch (operation)
        {
            case Packets.RENTAL_REGISTER:
                visitor.Send(answer.I16(IsHeard() ? Register(visitor, packet) : NotTaken));
                break;
            case Packets.RENTAL_LEND:
                var rented = IsHeard() ? Rent(visitor, packet.read_short()) : Cannot;
                visitor.Send(answer.I16(rented));
                if (rented == Done)
                    SendBoard(visitor, Answer(Packets.RENTAL_REPORT)); // what a player has lent is gone from it
                break;
            case Packets.RENTAL_ITEM_CANCEL:
                visitor.Send(answer.I16(IsHeard() ? TakeBack(visitor, packet.read_short()) : Cannot));
                break;
            case Packets.RENTAL_ITEM_CHECK:
                // Lists the player's own offers with those that are out, which the board leaves
                // away. The count goes in first, as the seed that Aggregate appends to.
                visitor.Send(visitor.Character.Rentals.Aggregate(answer.U8((byte)visitor.Character.Rentals.Count),
                    (list, offer) => list.I16(KeyOf(offer)).U32(offer.Item.Number).U32(offer.Fee).U8(offer.Hours)));
                break;
            case Packets.RENTAL_REPORT:
                SendBoard(visitor, answer);
                break;
        }

        bool IsHeard() => _world.NpcTalk.Hears(visitor, NpcRole.Lender);
    }

    // Never 0, which is what a cut request reads as.
    private short KeyOf(RentalOffer offer) => _keys.GetValue(offer, _ => new(_lastKey = (short)(_lastKey % short.MaxValue + 1))).Value;

    private void SendBoard(Visitor visitor, PacketWriter board)
    {
        // The stock takes its places first: with 5 wares in it, 13 offers of players still fit.
        // Rent searches all that is available, not only these 18.
        var offers = Available.Take(MostOffers).ToList();
        board.U8((byte)offers.Count);
        foreach (var (offer, owner) in offers)
            board.I16(KeyOf(offer)).U32(offer.Item.Number).I16(offer.Item.Durability).U32(offer.Fee).U8(offer.Hours)
                .Text16(owner?.Character.Name ?? "");
        visitor.Send(board);
    }

    private short Register(Visitor visitor, Packet packet)
    {
        var slot = packet.read_byte();
        var number = packet.read_uint();
        var fee = packet.read_uint();
        var hours = packet.read_byte();
        var (character, kind) = (visitor.Character, _world.Realm.Items[number]);
        // The item must still be the one that the client names, since the slot alone may hold
        // something else by now. The cut check comes first because the values read from a short
        // packet mean nothing.
        if (packet.IsCut() || Bags.At(character, slot) is not { } item || item.Number != number)
            return NotTaken;
        // The first check that fails decides the code. The voucher stands last because asking for
        // it takes it: a player who wants 8 hours is told BadHours and keeps the voucher.
        var result = kind.AttachPoint > LastGear || item is not { IsFree: true, Expires: 0 } ? NotLendable
            : item.Durability < kind.Durability ? Damaged
            : fee is 0 or > Bags.MostMoney ? BadFee
            : hours is not (6 or 12 or 24) ? BadHours
            : character.Rentals.Count >= MostOfOne ? TooMany
            : _world.Bags.Take(visitor, Voucher) ? Done : NoVoucher;
        if (result != Done)
            return result;
        character.Rentals.Add(new RentalOffer { Item = item with { Count = 1 }, Fee = fee, Hours = hours });
        _world.TakeAt(visitor, slot, number);
        return Done;
    }

    private short Rent(Visitor visitor, short key)
    {
        // An item that is out is missing from Available, so its key finds nothing, and the default
        // entry has a null offer. That, an unknown key and the player's own offer all read as
        // IsOut.
        if (Available.FirstOrDefault(entry => KeyOf(entry.Offer) == key) is not ({ } offer, var owner) || owner == visitor)
            return IsOut;
        // Refused when the fee would lift the owner above the most money one may have. The sum is
        // a long and cannot wrap; for the stock it is null, and the comparison is then false.
        if (owner?.Character.Money + (long)offer.Fee > Bags.MostMoney)
            return IsOut;
        // The renter gets a copy and the offer keeps its item, so nothing has to come back when
        // the hours are over.
        var copy = TimedItems.ForHours(offer.Item, offer.Hours) with { Flag = ItemFlag.Rented };
        // Bags.Add stands last because it already puts the copy into the bag. Money and room must
        // be settled before it, and the fee is taken only after it has given a slot.
        if (offer.Fee > visitor.Character.Money || !_world.FindsRoom(visitor, [new(copy.Number)]) || _world.Bags.Add(visitor, copy) is not { } slot)
            return Cannot;
        Bags.RemoveMoney(visitor.Character, offer.Fee);
        if (owner != null)
            PayOwner(owner, offer);
        _world.Bags.TellMoney(visitor, Packets.GOLD_CHANGE_SPEND, offer.Fee);
        Bags.TellGain(visitor, slot);
        Bags.SendWeight(visitor);
        return Done;
    }

    /// <summary>
    /// Only offers with an owner come here. One rented at 10:00 for 6 hours is missing from
    /// Available until 16:00, while the stock's Due never changes and it can be rented again at
    /// once.
    /// </summary>
    private void PayOwner(Visitor owner, RentalOffer offer)
    {
        offer.Due = _world.Date.AddHours(offer.Hours);
        _world.Bags.GiveMoney(owner, offer.Fee);
    }

    private short TakeBack(Visitor visitor, short key)
    {
        var offer = visitor.Character.Rentals.Find(offer => KeyOf(offer) == key);
        if (offer == null || !_world.FindsRoom(visitor, [new(offer.Item.Number)]))
            return Cannot;
        // At the very moment of Due the item can be taken back, which agrees with the "<=" in
        // Available.
        if (offer.Due > _world.Date)
            return IsOut;
        visitor.Character.Rentals.Remove(offer);
        _world.Bags.Give(visitor, offer.Item);
        return Done;
    }

    private sealed record Ware(uint Item, uint Fee, byte Hours);
}
