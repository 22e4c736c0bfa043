namespace Velquor.Practice.Server;

/// <summary>Puts items and money into what characters carry. The caller saves, and tells the client in the message that it waits for.</summary>
internal sealed class Bags(GameWorld world)
{
    /// <summary>The item that stands for money.</summary>
    public const uint Money = 900_000_000;

    public const int Slots = 28;

    private const int LargestStack = 9999;
    private const uint MostMoney = 2_100_000_000;

    public static void AddMoney(Character character, uint amount) => character.Money = (uint)Math.Min(MostMoney, (ulong)character.Money + amount);

    /// <summary>The slot of the bag, from 0, that has taken the items; null when there is no room or they are too heavy.</summary>
    public int? Add(Visitor visitor, uint number, ushort count)
    {
        var (items, kind) = (visitor.Character.Items, world.Realm.Items[number]);
        var stack = kind.IsCountable ? FirstSlot(item => item?.Number == number && item.Count + count <= LargestStack) : null;
        if (visitor.Values.Weight + kind.Weight * count > visitor.Values.MaxWeight || (stack ?? FirstSlot(item => item == null)) is not { } slot)
            return null;
        items[slot] = new Item(number, (ushort)(count + (items.GetValueOrDefault(slot)?.Count ?? 0)), kind.Durability);
        world.Sheet.Refresh(visitor);
        return slot - WornSlot.Count;

        int? FirstSlot(Func<Item?, bool> fits) =>
            Enumerable.Range(WornSlot.Count, Slots).Cast<int?>().FirstOrDefault(slot => fits(items.GetValueOrDefault(slot!.Value)));
    }

    /// <summary>Tells a player what a slot of its bag holds now.</summary>
    public static void SendStack(Visitor visitor, int slot, Item item, bool isNew = false)
    {
        const byte BagSection = 1;
        var change = new StackChange { Section = BagSection, Slot = (byte)slot, Num = item.Number, Count = item.Count, Dur = (ushort)item.Durability };
        change.NewFlag = isNew ? Packets.ITEM_COUNT_CHANGE_NEW : Packets.ITEM_COUNT_CHANGE_EXISTING;
        var message = PacketWriter.Of(Packets.WIZ_ITEM_COUNT_CHANGE);
        StackChange.Write(message, [change]);
        visitor.Send(message);
    }

    public static void SendWeight(Visitor visitor) => visitor.Send(PacketWriter.Of(Packets.WIZ_WEIGHT_CHANGE).U32(visitor.Values.Weight));
}
