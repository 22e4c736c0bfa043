/*
 * Reports that the player is in no party, with index -1 and no target; party packets have no
 * effect.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_PartyOrForce(Packet pkt)
    {
    }

    public void PartyOrForceConditionGet(out bool isLeader, out bool isMember, out int targetIndex, out CPlayerBase? target) =>
        (isLeader, isMember, targetIndex, target) = (false, false, -1, null);

    public void MsgSend_PartyKick25(int id)
    {
    }
}
