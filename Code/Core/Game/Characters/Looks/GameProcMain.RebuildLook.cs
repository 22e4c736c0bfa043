using static Velquor.Core.GameDef;

namespace Velquor.Core;

// What a change of hair, face or race needs of the player's character.
public partial class CGameProcMain
{
    /// <summary>Builds the model of the player's character anew, from its race, face and hair and what it wears.</summary>
    public void OfflineRebuildLook()
    {
        if (s_pPlayer is not { } me || s_pTbl_UPC_Looks.Find((uint)me.Race()) is not { } looks)
            return;
        OwnLook.Build(me, looks);
        me.KnightsInfoSet(me.m_InfoBase.iKnightsID, me.m_InfoExt.szKnights, me.m_InfoExt.iKnightsGrade, me.m_InfoExt.iKnightsRank);
        me.InventoryChrAnimationInitialize();
        me.RegenerateCollisionMesh();
        me.Action(PSA_BASIC, true, null, true);
        me.OfflineCapeApply();
    }
}
