/*
 * Moves a bag item between the flags that FlagAfter allows and answers with a result code. Take
 * reads the complete request and drops a cut one before Change checks the item, the code and the
 * payment, in that order. The answer repeats the operation and the place, so both outcomes have
 * the same shape.
 */
namespace Velquor.Practice.Server;

/// <summary>Seals and unseals items with the seal code, binds them and releases them. The requests name no NPC.</summary>
[JoinsWorld]
internal sealed class ItemSeals(GameWorld world)
{
    public const byte Request = 8;
    public const uint Fee = 1_000_000, ReleaseItem = 810_890_000;

    private const byte Seal = 1, Unseal = 2, Bind = 3, Release = 4;
    private const byte Done = 1, Refused = 2, TooPoor = 3, WrongCode = 4, LacksReleaseItem = 5;

    [Answers(Packets.WIZ_ITEM_UPGRADE, Request, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        var operation = packet.read_byte();
        packet.read_uint();
        var place = BagPlace.Read(packet);
        var code = packet.readString(packet.read_ushort());
        if (!packet.IsCut())
            world.Forge.Finish(visitor, place.WriteTo(Forge.Answer(Request).U8(operation).U8(Change(visitor, operation, place, code))));
    }

    /// <summary>
    /// Null means that the operation does not fit the flag, such as Bind on an item with None, and
    /// Change turns that into Refused.
    /// </summary>
    private static ItemFlag? FlagAfter(byte operation, ItemFlag flag) => (operation, flag) switch
    {
        (Seal, ItemFlag.None or ItemFlag.Unbound) => ItemFlag.Sealed,
        (Unseal, ItemFlag.Sealed) => ItemFlag.None,
        (Bind, ItemFlag.Unbound) => ItemFlag.Bound,
        (Release, ItemFlag.Bound) => ItemFlag.Unbound,
        _ => null,
    };

    private byte Change(Visitor visitor, byte operation, BagPlace place, string code)
    {
        if (place.In(visitor.Character) is not { } item || world.Realm.Items[item.Number].IsCountable
            || FlagAfter(operation, item.Flag) is not { } flag)
            return Refused;
        // Bind alone works without the code.
        if (operation != Bind && !world.SealCodes.Admits(visitor, code))
            return WrongCode;
        // What costs something comes after the checks that are free, so a wrong code takes no
        // money.
        if (operation == Seal && !world.Bags.SpendMoney(visitor, Fee))
            return TooPoor;
        // An item whose ReleaseItems is null or 0 is released without payment.
        if (operation == Release && world.Realm.Items[item.Number].ReleaseItems is > 0 and var need && !world.Bags.Take(visitor, ReleaseItem, need))
            return LacksReleaseItem;
        world.Bags.Announce(visitor, place.Slot);
        visitor.Character.Items[ItemSlot.Bag + place.Slot] = item with { Flag = flag };
        return Done;
    }
}
