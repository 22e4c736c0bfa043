/*
 * Keeps players and NPCs in two separate maps keyed by id; the ticking, drawing and picking of
 * this class walk them.
 */
namespace Velquor.Core;

public sealed partial class CPlayerOtherMgr : CGameBase
{
    public CIdHarita87<CPlayerOther> m_UPCs = new();
    public CIdHarita87<CPlayerNPC> m_NPCs = new();

    public new CPlayerNPC? CharacterGetByID(int id, bool bFromAliveOnly) => null;

    public CPlayerNPC? NPCGetByID(int id, bool bFromAliveOnly) => null;

    public new bool IsValidCharacter(CPlayerBase character) => false;

    public static int s_iMinLODDelta25, s_iVisiblePlayers25, s_iHidePlayers25, s_iNameMax25;
}
