namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Knights(Packet pkt)
    {
    }

    public void MsgRecv_KnightsListBasic(Packet pkt)
    {
    }

    public void OfflineMsgRecv_AuthorityChange(Packet pkt)
    {
    }

    public void OfflineKnightsExtSet(CPlayerBase player, int allianceId, byte flag, int markVersion, int capeId)
    {
    }
}
