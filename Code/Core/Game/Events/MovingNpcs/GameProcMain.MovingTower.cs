namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>This client shows nothing of moving towers, whatever the server tells of them.</summary>
    [GameMessage(Packets.WIZ_MOVING_TOWER)]
    public void MsgRecv_MovingTower25(Packet pkt) => pkt.rpos = pkt.size;
}
