namespace Velquor.Protocol;

/// <summary>What follows the sub-code in a message about the use of a skill, in both directions.</summary>
/// <param name="Target">-1 for a place on the ground.</param>
/// <param name="Data3">The index of a missile; in a failure, its code.</param>
/// <param name="Data4">In the end of a flight, the index of the missile.</param>
public readonly record struct MagicRecord(uint Skill, int Source, int Target, int X = 0, int Y = 0, int Z = 0, int Data3 = 0, int Data4 = 0)
{
    public const int Cancelled = -100, FlightEnded = -101, Failed = -103, Missed = -104;

    private const int UnusedBytes = 8;

    /// <summary>Values that are missing read as 0.</summary>
    public static MagicRecord Read(Packet packet)
    {
        var record = new MagicRecord(packet.read_uint(), packet.read_int(), packet.read_int(),
            packet.read_int(), packet.read_int(), packet.read_int(), packet.read_int(), packet.read_int());
        packet.read_int();
        packet.read_int();
        return record;
    }

    public PacketWriter Write(byte subCode) =>
        PacketWriter.Of(Packets.WIZ_MAGIC_PROCESS).U8(subCode).U32(Skill).I32(Source).I32(Target)
            .I32(X).I32(Y).I32(Z).I32(Data3).I32(Data4).Skip(UnusedBytes);
}
