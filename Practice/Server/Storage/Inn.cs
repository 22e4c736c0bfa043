/*
 * Serves an account's warehouse and a clan's bank, each under its own opcode. TakeWarehouse and
 * TakeBank receive the requests: they pass moves on to a VaultMoves together with a way to find
 * the vault and to save, and answer openings themselves. The contents live in the account and in
 * the clan, not here. Keep and FreeSlots work on the warehouse directly, without a request.
 */
namespace Velquor.Practice.Server;

/// <summary>Innkeepers keep a warehouse for each account and a bank for each clan.</summary>
internal sealed class Inn
{
    /// <summary>
    /// Warehouse and bank both have 8 × 24 = 192 slots, with indices from 0 to 191.
    /// </summary>
    private const int AskForServices = 3010, Pages = 8, SlotsOfPage = 24;
    private const byte Refused = 0, Opens = 1;

    private readonly GameWorld _world;
    private readonly VaultMoves _warehouse, _bank;

    public Inn(GameWorld world)
    {
        _world = world;
        _warehouse = new VaultMoves(world, Packets.WIZ_WAREHOUSE, Pages, SlotsOfPage);
        _bank = new VaultMoves(world, Packets.WIZ_PVORL_CLAN, Pages, SlotsOfPage);
        world.Clans.Ties.Add(clan => clan.Bank.Items.Count > 0 || clan.Bank.Money > 0
            ? "Something is left in the clan's bank. Empty it first. / Klan bankasında bir şeyler kalmış. Önce onu boşalt."
            : null);
        world.NpcTalk.Offer(NpcRole.Innkeeper, AskForServices, (visitor, _) => visitor.Send(OfWarehouse(Packets.WAREHOUSE_REQ)));
    }

    public bool IsAt(Visitor visitor, uint npc) => _world.NpcTalk.Near(visitor, npc, NpcRole.Innkeeper) != null;

    public void OpenWarehouse(Visitor visitor)
    {
        var vault = visitor.Account.Warehouse;
        visitor.SendCompressed(_warehouse.WithItems(OfWarehouse(Packets.WAREHOUSE_OPEN).U8(Opens).U32(vault.Money), vault));
    }

    public void OpenBank(Visitor visitor)
    {
        // TakeBank comes here only after BankAt has found a bank, so there is a clan. Another
        // caller has to make sure of that too, or this throws.
        var vault = visitor.Clan!.Bank;
        visitor.SendCompressed(_bank.WithItems(BankOpening(Opens).U32(vault.Money), vault));
    }

    /// <summary>How many slots of an account's warehouse are empty.</summary>
    public int FreeSlots(Visitor visitor) => Pages * SlotsOfPage - visitor.Account.Warehouse.Items.Count;

    /// <summary>Puts new items into a player's warehouse, onto their stack if there is one; false when it is full.</summary>
    public bool Keep(Visitor visitor, Item item)
    {
        var items = visitor.Account.Warehouse.Items;
        var slots = Enumerable.Range(0, Pages * SlotsOfPage);
        // A stack that takes the item wins over an empty slot, even one that comes earlier: with a
        // fitting stack in slot 30 and nothing in slot 2, the item goes to 30.
        if ((Find(slot => items.TryGetValue(slot, out var stack) && _world.Bags.Stacks(stack, item)) ?? Find(slot => !items.ContainsKey(slot))) is not { } found)
            return false;
        items[found] = items.TryGetValue(found, out var there) ? there with { Count = (ushort)(there.Count + item.Count) } : item;
        _world.Players.Save(visitor);
        return true;

        // The cast to int? makes "none" null. Without it the default would be 0, which is a real
        // slot.
        int? Find(Func<int, bool> fits) => slots.Where(fits).Cast<int?>().FirstOrDefault();
    }

    [Answers(Packets.WIZ_WAREHOUSE, Stage.InWorld)]
    public void TakeWarehouse(Visitor visitor, Packet packet)
    {
        var sub = packet.read_byte();
        // The NPC's id stands in the body of the move, so VaultMoves reads it and hands it back to
        // this function. Null, when the innkeeper does not hear the player, refuses the move.
        if (VaultMoves.IsMove(sub))
            _warehouse.Take(visitor, sub, packet, npc => Hears(visitor, npc) ? visitor.Account.Warehouse : null, () => _world.Players.Save(visitor));
        else if (sub == Packets.WAREHOUSE_OPEN && _world.NpcTalk.Partner(visitor, NpcRole.Innkeeper) != null)
            OpenWarehouse(visitor);
        else if (sub == Packets.WAREHOUSE_OPEN)
            visitor.Send(OfWarehouse(sub).U8(Refused));
    }

    [Answers(Packets.WIZ_PVORL_CLAN, Stage.InWorld)]
    public void TakeBank(Visitor visitor, Packet packet)
    {
        var sub = packet.read_byte();
        if (VaultMoves.IsMove(sub))
            _bank.Take(visitor, sub, packet, BankAt, Save);
        else if (sub == Packets.WAREHOUSE_OPEN && BankAt(packet.read_ushort()) != null)
            OpenBank(visitor);
        else if (sub == Packets.WAREHOUSE_OPEN)
            visitor.Send(BankOpening(Refused));

        // Null for two reasons, no innkeeper who hears the player or no clan. Moves and openings
        // are both refused by it.
        Vault? BankAt(uint npc) => Hears(visitor, npc) ? visitor.Clan?.Bank : null;

        // A move can change the clan's bank and the player's bag together, and these are saved
        // separately. With one call left out, an item could be in both or in neither after
        // loading.
        void Save()
        {
            _world.Clans.Save();
            _world.Players.Save(visitor);
        }
    }

    private bool Hears(Visitor visitor, uint npc) => _world.NpcTalk.Hears(visitor, npc, NpcRole.Innkeeper);

    private static PacketWriter OfWarehouse(byte sub) => PacketWriter.Of(Packets.WIZ_WAREHOUSE).U8(sub);

    private static PacketWriter BankOpening(byte result) => PacketWriter.Of(Packets.WIZ_PVORL_CLAN).U8(Packets.WAREHOUSE_OPEN).U8(result);
}
