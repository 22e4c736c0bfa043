namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>A line of the server's own, in a colour that it chooses.</summary>
    [GameMessage(Packets.WIZ_ADD_MSG)]
    public void MsgRecv_AddMsg25(Packet pkt)
    {
        const uint opaque = 0xFF000000;
        pkt.read_byte();
        var (text, color) = (pkt.readString(pkt.read_ushort()), pkt.read<uint>());
        if (text.Length > 0)
            MsgOutput(text, color | opaque);
    }
}
