namespace Velquor.Core;

// The messages that mean the same in every procedure, and the packets inside packets.
public partial class CGameProcedure
{
    private const int MaxPacketDepth = 8;

    private static readonly PacketTable<CGameProcedure> s_packets = new()
    {
        [Packets.WIZ_LOGIN] = (procedure, packet) => procedure.MsgRecv_GameServerLogIn(packet),
        [Packets.WIZ_SEL_CHAR] = (procedure, packet) => procedure.MsgRecv_CharacterSelect(packet),
        [Packets.WIZ_VERSION_CHECK] = (procedure, packet) => procedure.MsgRecv_VersionCheck(packet),
        [Packets.WIZ_COMPRESSED_PACKET] = (procedure, packet) => procedure.MsgRecv_CompressedPacket(packet),
        [Packets.WIZ_SERVER_CHANGE] = (procedure, packet) => procedure.MsgRecv_ServerChange(packet),
    };

    private static int s_packetDepth;

    /// <summary>
    /// Takes a packet, whose position stands before its opcode; false, with nothing read, when nothing knows it. Procedures offer it here
    /// first, and then to a table of their own.
    /// </summary>
    public virtual bool ProcessPacket(Packet packet) => s_packets.Process(this, packet);

    /// <summary>Takes a packet that came in another one.</summary>
    protected void ProcessInnerPacket25(Packet packet)
    {
        // Each level costs stack, and a packet of a few bytes could hold thousands.
        if (s_packetDepth == MaxPacketDepth)
        {
            Log.warn("[paket] {} packets inside each other, opcode {}: dropped", MaxPacketDepth + 1, packet.GetOpcode());
            return;
        }
        s_packetDepth++;
        try
        {
            ProcessPacket(packet);
        }
        finally
        {
            s_packetDepth--;
        }
    }

    private void MsgRecv_CompressedPacket(Packet packet)
    {
        int compressedLength = packet.read_ushort();
        int originalLength = packet.read_ushort();
        packet.read_uint();
        if (compressedLength > packet.BytesLeft)
        {
            Log.warn("[paket] a compressed packet of {} bytes lacks its end: dropped", packet.size);
            return;
        }
        var original = new byte[originalLength];
        var decompressedLength = Lzf.lzf_decompress(packet.contents.Slice(packet.rpos, compressedLength), original);
        DebugUtils.__ASSERT(decompressedLength == originalLength, "decompressedLength == originalLength");
        if (decompressedLength == originalLength)
            ProcessInnerPacket25(Packet.Wrap(original, 0, originalLength));
    }
}
