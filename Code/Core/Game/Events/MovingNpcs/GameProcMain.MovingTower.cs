namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>This client shows nothing of moving towers, whatever the server tells of them.</summary>
    public void MsgRecv_MovingTower25(Packet pkt) => pkt.rpos = pkt.size;
}
