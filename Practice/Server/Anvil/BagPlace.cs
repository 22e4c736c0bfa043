namespace Velquor.Practice.Server;

/// <summary>An item as the requests of the anvil name it.</summary>
internal readonly record struct BagPlace(uint Number, byte Slot)
{
    public static BagPlace Read(Packet packet) => new(packet.read_uint(), packet.read_byte());

    public PacketWriter WriteTo(PacketWriter answer) => answer.U32(Number).U8(Slot);

    /// <summary>Null unless the slot holds that item.</summary>
    public Item? In(Character character) => Bags.At(character, Slot) is { } item && item.Number == Number ? item : null;
}
