namespace Velquor.Practice.Server;

/// <summary>Tells others what a player wears, and what of that it wants to hide.</summary>
internal static class Looks
{
    /// <summary>Tells what a slot holds now, if it is one that shows.</summary>
    public static void Show(Visitor visitor, int slot)
    {
        var isCostume = slot is >= ItemSlot.Costumes and < ItemSlot.Holders;
        if (!isCostume && slot is not (WornSlot.Head or WornSlot.Upper or WornSlot.Cloak or WornSlot.RightHand or WornSlot.LeftHand
            or WornSlot.Lower or WornSlot.Gloves or WornSlot.Shoes))
            return;
        var item = visitor.Character.Items.GetValueOrDefault(slot);
        var shown = isCostume ? ItemSlot.Costumes + ItemSlot.CostumeOf(slot) : slot;
        var change = PacketWriter.Of(Packets.WIZ_USERLOOK_CHANGE).U32(visitor.Id).U8((byte)shown).U32(item?.Number ?? 0).I16(item?.Durability ?? 0);
        visitor.Zone.Tell(change, except: visitor);
    }

    [Answers(Packets.WIZ_HELMET, Stage.InWorld)]
    public static void TakeHiding(Visitor visitor, Packet packet)
    {
        var (helmet, costume) = (packet.read_byte() != 0, packet.read_byte() != 0);
        if (packet.IsCut())
            return;
        (visitor.Character.HidesHelmet, visitor.Character.HidesCostume) = (helmet, costume);
        visitor.Zone.Tell(Hiding(visitor), except: visitor);
        Remind(visitor); // on his way he is in no zone
    }

    /// <summary>The player's record has no room for what is hidden, so this follows it.</summary>
    public static void Remind(Visitor visitor) => visitor.Send(Hiding(visitor));

    private static PacketWriter Hiding(Visitor visitor) => PacketWriter.Of(Packets.WIZ_HELMET)
        .U8(Convert.ToByte(visitor.Character.HidesHelmet)).U8(Convert.ToByte(visitor.Character.HidesCostume)).U32(visitor.Id);
}
