namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Helmet25(Packet pkt)
    {
    }

    public static uint[] Cospre25FromExtra(__Item25[] extra) => new uint[PlayerBaseDef.OFFLINE_COSP_COUNT];

    public static uint[] Cospre25FromUserIn(uint[] ids, int first) => new uint[PlayerBaseDef.OFFLINE_COSP_COUNT];

    public void ApplyPendingCospre25(CPlayerBase player)
    {
    }

    public void OfflineGmFxState(int id, bool isOperator)
    {
    }

    public void UpdateOtherVisibility25(CPlayerBase player)
    {
    }

    public void NpcGordu86(int lookId)
    {
    }

    public static string NpcPartOrDefault25(__TABLE_PLAYER_LOOKS row, int slot) => row.szPartFNs[slot];

    public static void NpcExtraParts25(CPlayerNPC npc, __TABLE_PLAYER_LOOKS row)
    {
    }

    public static bool NpcTakesHandItems25(__TABLE_PLAYER_LOOKS row, CQ7Chr model) => true;

    public static bool ChrOwnWeapon25(CQ7Chr model, int plugSlot) => false;
}
