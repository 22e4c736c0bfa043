/*
 * Moves items and money between a player's bag and a vault, and items within either, for the
 * opcode and size given at construction. Take reads the request, gets the vault from the caller's
 * function and picks a handler by sub-code; it saves only if that handler returns true, and then
 * answers. The handlers make their checks before they change anything. WithItems writes the
 * contents for an opening, which the caller has begun and sends.
 */
namespace Velquor.Practice.Server;

/// <summary>The four moves that warehouse, VIP storage and clan bank share. They differ in the widths of two fields, and in their size.</summary>
internal sealed class VaultMoves(GameWorld world, byte opcode, int pages, int slotsOfPage)
{
    private bool IsVip => opcode == Packets.WIZ_VIPWAREHOUSE;

    private bool IsShared => opcode == Packets.WIZ_PVORL_CLAN;

    public static bool IsMove(byte sub) => sub is >= Packets.WAREHOUSE_INPUT and <= Packets.WAREHOUSE_INVENMOVE;

    /// <summary>Adds the records of all slots to an opening.</summary>
    public PacketWriter WithItems(PacketWriter opening, Vault vault)
    {
        // Empty slots get a record of zeros. No slot number is written, so the place in the
        // sequence tells which slot a record belongs to.
        for (var index = 0; index < pages * slotsOfPage; index++)
        {
            var item = vault.Items.GetValueOrDefault(index) ?? new Item(0, 0, 0);
            var record = new ItemRecord { Num = item.Number, Count = item.Count, Dur = item.Durability, Expire = item.Expires };
            (record.Flag, record.Unique) = ((byte)item.Flag, item.Unique);
            if (IsShared)
                opening.U32(record.Num).I16(record.Dur).U16((ushort)record.Count).U8(record.Flag).U32(0).U32(record.Expire);
            else
                record.WriteWarehouse(opening);
        }
        return opening;
    }

    /// <summary>Answers a move, from behind its sub-code.</summary>
    /// <param name="visitor">Who asks.</param>
    /// <param name="sub">Which move.</param>
    /// <param name="packet">The request.</param>
    /// <param name="vaultAt">The storage that the player may use at an NPC; null refuses the move.</param>
    /// <param name="save">Keeps character and storage.</param>
    public void Take(Visitor visitor, byte sub, Packet packet, Func<uint, Vault?> vaultAt, Action save)
    {
        // Fields are read in the order in which they are sent, and the NPC's id takes 16 bits for
        // the clan bank but 32 for the others. A wrong width here would shift all that follows.
        var npc = IsShared ? packet.read_ushort() : packet.read_uint();
        var number = packet.read_uint();
        var page = packet.read_byte();
        var from = packet.read_byte();
        var to = packet.read_byte();
        // VIP storage sends a 16-bit count with each move. The others send 32 bits, and only when
        // something goes in or out; otherwise the count stays 0 and is not used.
        var count = IsVip ? packet.read_ushort() : sub is Packets.WAREHOUSE_INPUT or Packets.WAREHOUSE_OUTPUT ? packet.read_uint() : 0;
        if (packet.IsCut())
            return;
        // The vault is asked for first, so without one even a swap inside the bag is refused. The
        // arm for money has to precede those for items, which use the same sub-codes. Negating a
        // uint gives a long, so taking out 500 arrives as -500. IndexOf joins page and slot: with
        // 24 slots to a page, page 2 and slot 3 give 51.
        var isDone = vaultAt(npc) is { } vault && sub switch
        {
            Packets.WAREHOUSE_INPUT or Packets.WAREHOUSE_OUTPUT when number == Bags.Money =>
                !IsVip && MoveMoney(visitor, vault, sub == Packets.WAREHOUSE_INPUT ? count : -count),
            Packets.WAREHOUSE_INPUT => Store(visitor, vault, number, from, IndexOf(page, to), count),
            Packets.WAREHOUSE_OUTPUT => TakeOut(visitor, vault, number, IndexOf(page, from), to, count),
            Packets.WAREHOUSE_MOVE => Shift(vault, number, IndexOf(page, from), IndexOf(page, to)),
            _ => SwapInBag(visitor, number, from, to),
        };
        if (isDone)
            save();
        visitor.Send(PacketWriter.Of(opcode).U8(sub).U8(Convert.ToByte(isDone)));
        if (isDone)
            Bags.SendWeight(visitor);
        else if (IsShared && sub == Packets.WAREHOUSE_INPUT && world.Bags.WhyKept(Bags.At(visitor.Character, from)) is { } why)
            Chat.Tell(visitor, why);
    }

    /// <summary>
    /// Moves only into an empty slot and joins no stacks. TryAdd fails if the target is taken,
    /// which also covers a move from a slot to itself, so Remove runs only after the item has its
    /// new place.
    /// </summary>
    private static bool Shift(Vault vault, uint number, int from, int to) =>
        to >= 0 && vault.Items.GetValueOrDefault(from) is { } item && item.Number == number
        && vault.Items.TryAdd(to, item) && vault.Items.Remove(from);

    // -1 for a slot that the storage does not have.
    private int IndexOf(int page, int slot) => page < pages && slot < slotsOfPage ? page * slotsOfPage + slot : -1;

    /// <summary>
    /// A positive amount goes into the vault, a negative one comes out. With 100 carried and 50
    /// kept, 80 leaves 20 and 130, while -80 would leave -30 in the vault and is refused. The sums
    /// are longs, so they can fall below zero and be tested before the casts.
    /// </summary>
    private bool MoveMoney(Visitor visitor, Vault vault, long stored)
    {
        var (carried, kept) = (visitor.Character.Money - stored, vault.Money + stored);
        if (stored == 0 || Math.Min(carried, kept) < 0 || Math.Max(carried, kept) > Bags.MostMoney)
            return false;
        world.Bags.Announce(visitor);
        (visitor.Character.Money, vault.Money) = ((uint)carried, (uint)kept);
        return true;
    }

    private bool Store(Visitor visitor, Vault vault, uint number, int slot, int index, uint count)
    {
        var stack = vault.Items.GetValueOrDefault(index);
        // RemoveAt stands last because it alone changes something: a check that failed after it
        // would lose the item. The shared bank also refuses items that are not free, that expire
        // or that have a Ring.
        if (index < 0 || count > Bags.LargestStack || Bags.At(visitor.Character, slot) is not { } carried
            || IsShared && (!carried.IsFree || carried.Expires != 0 || carried.Ring != null)
            || stack != null && !world.Bags.Stacks(stack, carried with { Count = (ushort)count })
            || world.Bags.RemoveAt(visitor, slot, number, (int)count) is not { } item)
            return false;
        vault.Items[index] = stack == null ? item : stack with { Count = (ushort)(stack.Count + count) };
        return true;
    }

    private bool TakeOut(Visitor visitor, Vault vault, uint number, int index, int slot, uint count)
    {
        // An index of -1 finds no stack and ends here. The count is compared before it is cast, so
        // 65537 cannot pass as 1. AddAt comes last, and the vault is reduced only once the bag has
        // taken the items.
        if (vault.Items.GetValueOrDefault(index) is not { } stack || stack.Number != number || count > stack.Count
            || !world.Bags.AddAt(visitor, slot, stack with { Count = (ushort)count }))
            return false;
        // An emptied stack loses its entry, since other code takes a slot with an entry as
        // occupied. Taking 4 of 10 leaves 6; taking 10 frees the slot.
        if (count == stack.Count)
            vault.Items.Remove(index);
        else
            vault.Items[index] = stack with { Count = (ushort)(stack.Count - count) };
        return true;
    }

    private bool SwapInBag(Visitor visitor, uint number, int from, int to)
    {
        var character = visitor.Character;
        // The first slot must hold the item that the request names, but the second may be empty.
        // Slots in the request count from the start of the bag, so ItemSlot.Bag is added where the
        // character's slots are meant.
        if (to >= Bags.Slots || from == to || Bags.At(character, from)?.Number != number
            || world.Stalls.Pins(visitor, slot => slot == ItemSlot.Bag + from || slot == ItemSlot.Bag + to))
            return false;
        world.Bags.Announce(visitor);
        ItemMoves.Swap(character, ItemSlot.Bag + from, ItemSlot.Bag + to);
        return true;
    }
}
