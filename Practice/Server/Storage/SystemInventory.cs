namespace Velquor.Practice.Server;

/// <summary>Items that the realm has put aside for a character, who takes them out anywhere.</summary>
internal sealed class SystemInventory
{
    public const byte Feature = 16, List = 1, TakeOut = 2;

    private const byte Waiting = 3;
    private const byte Done = 0, NotThere = 1, Busy = 2, TooHeavy = 3, BagFull = 4;
    private const int Slots = 120;

    private readonly GameWorld _world;

    public SystemInventory(GameWorld world)
    {
        _world = world;
        world.Mobile.Add(Feature, List, (visitor, _) => SendList(visitor));
        world.Mobile.Add(Feature, TakeOut, TakeRequest);
    }

    /// <summary>Tells a player who has entered, or whose puppet has put its goods there, that items wait. Only phones have a sign for it.</summary>
    public static void Remind(Visitor visitor)
    {
        if (visitor.Character.Deliveries.Count is not (> 0 and var waiting))
            return;
        SendCount(visitor);
        Chat.Tell(visitor, $"Items in your system inventory: {waiting}. /system opens it. / Sistem envanterindeki eşya: {waiting}. /sistem onu açar.");
    }

    public static void SendList(Visitor visitor)
    {
        var items = visitor.Character.Deliveries;
        var list = Extension.OfMobile(Feature, List).U8(Done).U16((ushort)items.Count).U16((ushort)items.Count);
        foreach (var (index, item) in items)
            list.U8((byte)index).U32(item.Number).U16(item.Count).I16(item.Durability).U32(item.Expires);
        visitor.Send(list);
    }

    /// <summary>Puts an item into the first empty slot, also for somebody who is away; false when there is none. The caller saves.</summary>
    public static bool PutAside(Character character, Item item) =>
        Enumerable.Range(0, Slots).Any(index => character.Deliveries.TryAdd(index, item));

    /// <summary>Puts an item aside for a player, and tells him; false when there is no room.</summary>
    public bool Deliver(Visitor visitor, Item item)
    {
        if (!PutAside(visitor.Character, item))
            return false;
        _world.Players.Save(visitor);
        SendCount(visitor);
        return true;
    }

    private static void SendCount(Visitor visitor) =>
        visitor.Send(Extension.OfMobile(Feature, Waiting).U16((ushort)visitor.Character.Deliveries.Count));

    private void TakeRequest(Visitor visitor, Packet packet)
    {
        var index = packet.read_byte();
        if (!packet.IsCut())
            visitor.Send(Extension.OfMobile(Feature, TakeOut).U8(HandOver(visitor, index)).U8(index));
    }

    private byte HandOver(Visitor visitor, int index)
    {
        var items = visitor.Character.Deliveries;
        if (!visitor.IsAlive)
            return Busy;
        if (!items.TryGetValue(index, out var item))
            return NotThere;
        if (!_world.Bags.Give(visitor, item))
            return _world.Bags.CanCarry(visitor, item.Number, item.Count) ? BagFull : TooHeavy;
        items.Remove(index);
        return Done;
    }
}
