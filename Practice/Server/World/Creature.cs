namespace Velquor.Practice.Server;

/// <summary>A monster or person of the zone.</summary>
internal sealed class Creature(uint id, CreaturePlace place, ushort picture, bool isMonster)
{
    private const ushort NaturalSize = 100;

    public uint Id { get; } = id;

    /// <summary>Writes its number and its record.</summary>
    public void Write(PacketWriter writer)
    {
        writer.U32(Id).I16(place.Prototype).U8(isMonster ? (byte)1 : (byte)2).U16(picture).Skip(4).U8(0).Skip(4).U16(NaturalSize);
        writer.U32(0).U32(0); // empty hands
        writer.U8(place.Nation).U8(place.Level).U16(Tenths(place.X)).U16(Tenths(place.Z)).U16(0);
        writer.U32(0).U8(0).Skip(4).I16((short)(place.Direction / 2));
    }

    private static ushort Tenths(double units) => (ushort)(units * 10);
}
