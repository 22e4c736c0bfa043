/*
 * Plays the greeting animation on the player whose id the packet holds; an unknown id does
 * nothing.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>A player greets.</summary>
    public void MsgRecv_Kiss25(Packet pkt)
    {
        var id = pkt.read<int>();
        CPlayerBase? player = id == s_pPlayer!.IDNumber() ? s_pPlayer : s_pOPMgr!.UPCGetByID(id, true);
        player?.AnimationAdd(GameDef.ANI_GREETING0, true);
    }
}
