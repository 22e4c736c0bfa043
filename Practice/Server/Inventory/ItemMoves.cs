/*
 * Answers requests to move, sort, resend and destroy a character's items, which lie in one
 * dictionary keyed by slot, where an empty slot has no entry. SlotsOf turns a move's direction and
 * positions into two slots, Allows judges them and Swap carries the move out; moves to and from a
 * pet go to world.Pets instead. Moving between slots and destroying run Keep before they answer,
 * since the values and weight sent afterwards must be the refreshed ones. Sorting only rewrites
 * the bag, saves and sends it.
 */
namespace Velquor.Practice.Server;

/// <summary>
/// Moves, arranges and destroys a player's items. Every request is answered; one that does not fit what the player has is
/// refused.
/// </summary>
[JoinsWorld]
internal sealed class ItemMoves(GameWorld world)
{
    public const byte Move = 1, Arrange = 2, Resend = 4;

    /// <summary>The bag that adds a page to the magic bag.</summary>
    public const uint MagicBag = 700_011_000;

    private const byte Refused = 0, Done = 1;
    private const byte Wear = 1, TakeOff = 2, WithinBag = 3, WithinWorn = 4;
    private const byte WearCostume = 7, TakeOffCostume = 8, IntoMagicBag = 9, OutOfMagicBag = 10, WithinMagicBag = 11, ToPet = 12, FromPet = 13, FitBag = 14;

    private readonly WearRules _rules = new(world.Realm.Items);

    [Answers(Packets.WIZ_ITEM_MOVE, Move, Stage.InWorld)]
    public void TakeMove(Visitor visitor, Packet packet)
    {
        var direction = packet.read_byte();
        var number = packet.read_uint();
        var from = packet.read_byte();
        var to = packet.read_byte();
        if (packet.IsCut())
            return;
        var (character, answer) = (visitor.Character, PacketWriter.Of(Packets.WIZ_ITEM_MOVE).U8(Move));
        if (direction is ToPet or FromPet)
        {
            var isMoved = direction == ToPet ? world.Pets.HandOver(visitor, number, from, to) : world.Pets.TakeBack(visitor, number, from, to);
            visitor.Send(isMoved ? WithValues(answer.U8(Done), visitor) : answer.U8(Refused));
            if (!isMoved)
                return;
            Bags.SendWeight(visitor);
            world.Pets.SendRecord(visitor);
            return;
        }
        // The order of these tests matters. A position out of range gives a null slot, and the
        // number test also refuses an empty source, so Allows can index the source item without
        // looking for it first.
        if (SlotsOf(direction, from, to) is not ({ } source, { } destination) || source == destination
            || character.Items.GetValueOrDefault(source)?.Number != number || !Allows(character, direction, source, destination)
            || world.Stalls.Pins(visitor, slot => slot == source || slot == destination))
        {
            visitor.Send(answer.U8(Refused));
            return;
        }
        // Asked before the swap, while the hands are still as they were. Allows accepts an item in
        // the way in the other hand only if the destination is empty. The first swap therefore
        // leaves the source empty, and the second puts the other hand's item there.
        var otherHand = direction == Wear ? _rules.HandInTheWay(character, number, destination) : null;
        Swap(character, source, destination);
        if (otherHand != null)
            Swap(character, source, otherHand.Value);
        Keep(visitor);
        visitor.Send(WithValues(answer.U8(Done), visitor));
        foreach (var slot in new[] { source, destination, otherHand }.OfType<int>())
            Looks.Show(visitor, slot);
    }

    /// <summary>Sorts the bag by item number, with what can be stacked in as few slots as it takes.</summary>
    [Answers(Packets.WIZ_ITEM_MOVE, Arrange, Stage.InWorld)]
    public void TakeArrange(Visitor visitor, Packet packet)
    {
        if (world.Stalls.Pins(visitor, _ => true))
        {
            SendBag(visitor, packet);
            return;
        }
        var character = visitor.Character;
        List<Item> sorted = [];
        foreach (var item in Enumerable.Range(0, Bags.Slots).Select(slot => Bags.At(character, slot)).OfType<Item>().OrderBy(item => item.Number))
        {
            // Sorting brings equal numbers together, so only the last stack is tried. With 9000 in
            // it and 2000 alike to come, room is 999: the stack becomes 9999 and the other 1001
            // start a new one.
            var room = sorted is [.., var last] && world.Bags.AreAlike(last, item) ? Bags.LargestStack - last.Count : 0;
            var stacked = Math.Clamp(room, 0, item.Count);
            if (stacked > 0)
                sorted[^1] = sorted[^1] with { Count = (ushort)(sorted[^1].Count + stacked) };
            if (stacked < item.Count)
                sorted.Add(item with { Count = (ushort)(item.Count - stacked) });
        }
        // An old slot adds at most one entry to sorted, so 28 slots hold them all. Past its end
        // ElementAtOrDefault gives null, which empties the slot.
        for (var slot = 0; slot < Bags.Slots; slot++)
            Put(character, ItemSlot.Bag + slot, sorted.ElementAtOrDefault(slot));
        world.Players.Save(visitor);
        SendBag(visitor, packet);
    }

    /// <summary>
    /// Serves a resend and also ends TakeArrange, so both answers carry Arrange. Nothing is read
    /// from the packet. An empty slot is written as a record of number 0, which keeps the later
    /// records in their places.
    /// </summary>
    [Answers(Packets.WIZ_ITEM_MOVE, Resend, Stage.InWorld)]
    public static void SendBag(Visitor visitor, Packet packet)
    {
        var answer = PacketWriter.Of(Packets.WIZ_ITEM_MOVE).U8(Arrange).U8(Done);
        for (var slot = 0; slot < Bags.Slots; slot++)
        {
            var item = Bags.At(visitor.Character, slot) ?? new Item(0, 0, 0);
            var record = new ItemRecord { Num = item.Number, Count = item.Count, Dur = item.Durability, Expire = item.Expires };
            (record.Flag, record.Unique) = ((byte)item.Flag, item.Unique);
            record.WriteInventory(answer);
        }
        visitor.Send(answer);
    }

    [Answers(Packets.WIZ_ITEM_REMOVE, Stage.InWorld)]
    public void TakeDestroy(Visitor visitor, Packet packet)
    {
        const byte FromWorn = 1, FromBag = 2;
        var place = packet.read_byte();
        var position = packet.read_byte();
        var number = packet.read_uint();
        if (packet.IsCut())
            return;
        var answer = PacketWriter.Of(Packets.WIZ_ITEM_REMOVE);
        if (place switch { FromWorn => Worn(position), FromBag => InBag(position), _ => null } is not { } slot
            || visitor.Character.Items.GetValueOrDefault(slot) is not { } item || item.Number != number)
        {
            visitor.Send(answer.U8(Refused));
            return;
        }
        if (item.Ring != null || item.IsLaden || item.Flag == ItemFlag.Sealed)
        {
            // WhyKept gives null for an item with neither Tie nor Expires, so whatever is refused
            // here without a ring needs one of them set to have words for the player.
            Chat.Tell(visitor, item.Ring == null ? world.Bags.WhyKept(item)!
                : "A character is sealed in this ring. Release it first. / Bu yüzükte mühürlü bir karakter var. Önce onu serbest bırak.");
            visitor.Send(answer.U8(Refused));
            return;
        }
        visitor.Character.Items.Remove(slot);
        Keep(visitor);
        visitor.Send(answer.U8(Done));
        Bags.SendWeight(visitor);
        Looks.Show(visitor, slot);
    }

    /// <summary>
    /// A null slot makes TakeMove refuse. FitBag counts its holders from 1, so 1 to 3 are valid
    /// while 0 and 4 give null. No direction has a holder as its source, so a fitted bag cannot be
    /// moved out this way.
    /// </summary>
    private static (int?, int?) SlotsOf(byte direction, int from, int to) => direction switch
    {
        Wear => (InBag(from), Worn(to)),
        TakeOff => (Worn(from), InBag(to)),
        WithinBag => (InBag(from), InBag(to)),
        WithinWorn => (Worn(from), Worn(to)),
        WearCostume => (InBag(from), ItemSlot.OfCostume(to)),
        TakeOffCostume => (ItemSlot.OfCostume(from), InBag(to)),
        IntoMagicBag => (InBag(from), InMagicBag(to)),
        OutOfMagicBag => (InMagicBag(from), InBag(to)),
        WithinMagicBag => (InMagicBag(from), InMagicBag(to)),
        FitBag => (InBag(from), Between(ItemSlot.Holders, ItemSlot.MagicBag, to - 1)),
        _ => (null, null),
    };

    private static int? Worn(int position) => Between(ItemSlot.Worn, ItemSlot.Bag, position);

    private static int? InBag(int position) => Between(ItemSlot.Bag, ItemSlot.Costumes, position);

    private static int? InMagicBag(int position) => Between(ItemSlot.MagicBag, ItemSlot.End, position);

    /// <summary>
    /// The end is exclusive: bag position 27 is the last one, and 28 gives null instead of reaching
    /// the first costume slot.
    /// </summary>
    private static int? Between(int first, int end, int position) => position >= 0 && first + position < end ? first + position : null;

    /// <summary>
    /// Needs an item in the source slot. Where the destination may be occupied, the two items
    /// change places, so WithinWorn also asks whether the other item may be worn at the source.
    /// Directions without a line of their own need an empty destination.
    /// </summary>
    private bool Allows(Character character, byte direction, int source, int destination)
    {
        var (number, there) = (character.Items[source].Number, character.Items.GetValueOrDefault(destination));
        return direction switch
        {
            Wear => _rules.MayWear(character, number, destination) && (there == null || _rules.HandInTheWay(character, number, destination) == null),
            WithinWorn => _rules.MayWear(character, number, destination) && (there == null || _rules.MayWear(character, there.Number, source)),
            WithinBag => true,
            WithinMagicBag => HasPage(),
            IntoMagicBag => there == null && HasPage(),
            WearCostume => there == null && _rules.IsCostumeFor(number, ItemSlot.CostumeOf(destination)),
            FitBag => there == null && number == MagicBag,
            _ => there == null,
        };

        // Whole division finds the page: the magic bag's slot 15 gives 15 / 12 = 1, so the second
        // holder must be filled.
        bool HasPage() => character.Items.ContainsKey(ItemSlot.Holders + (destination - ItemSlot.MagicBag) / ItemSlot.MagicBagPage);
    }

    /// <summary>
    /// Reads both slots before writing either, and an empty one passes as null, so this also serves
    /// as a plain move. Refreshing and saving are left to the caller.
    /// </summary>
    public static void Swap(Character character, int first, int second)
    {
        var (one, other) = (character.Items.GetValueOrDefault(first), character.Items.GetValueOrDefault(second));
        Put(character, first, other);
        Put(character, second, one);
    }

    private static void Put(Character character, int slot, Item? item)
    {
        if (item != null)
            character.Items[slot] = item;
        else
            character.Items.Remove(slot);
    }

    /// <summary>
    /// The five stats come before the six resistances, in the order of the ItemBonuses arrays, so
    /// reordering those changes this answer too.
    /// </summary>
    private static PacketWriter WithValues(PacketWriter answer, Visitor visitor)
    {
        var values = visitor.Values;
        answer.U16((ushort)values.Attack).U16((ushort)values.Guard).U32(values.MaxWeight).U16(0).U16((ushort)visitor.MaxHealth)
            .U16((ushort)visitor.MaxMana);
        foreach (var figure in values.Bonuses.Stats.Concat(values.Bonuses.Resistances))
            answer.I16((short)figure);
        return answer;
    }

    // Health and mana above a lowered maximum are lost, as the client shows it.
    private void Keep(Visitor visitor)
    {
        // Taken before Refresh, so that what is capped is what the player had. Health 900 under a
        // new maximum of 700 becomes 700, while a raised maximum leaves it at 900.
        var (health, mana) = (visitor.Health, visitor.Mana);
        world.Sheet.Refresh(visitor);
        (visitor.Health, visitor.Mana) = (Math.Min(health, visitor.MaxHealth), Math.Min(mana, visitor.MaxMana));
        world.Players.Save(visitor);
    }
}
