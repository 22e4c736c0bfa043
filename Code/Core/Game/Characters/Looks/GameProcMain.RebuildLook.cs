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
        me.InitChr(looks);
        me.m_Chr.ScaleSet(1, 1, 1);
        foreach (var part in (ReadOnlySpan<int>)[PART_POS_UPPER, PART_POS_LOWER, PART_POS_HANDS, PART_POS_FEET])
            me.PartSet(part, looks.szPartFNs[part], null, null);
        me.InitFace();
        me.InitHair();
        for (var slot = 0; slot < ITEM_SLOT_COUNT; slot++)
        {
            if (m_pUIInventory.m_pMySlot[slot] is { pItemBasic: { } basic, pItemExt: { } ext } worn)
                WearAgain(me, slot, basic, ext, worn.iDurability);
        }
        me.KnightsInfoSet(me.m_InfoBase.iKnightsID, me.m_InfoExt.szKnights, me.m_InfoExt.iKnightsGrade, me.m_InfoExt.iKnightsRank);
        me.InventoryChrAnimationInitialize();
        me.RegenerateCollisionMesh();
        me.Action(PSA_BASIC, true, null, true);
        me.OfflineCapeApply();
    }

    private static void WearAgain(CPlayerMySelf me, int slot, __TABLE_ITEM_BASIC basic, __TABLE_ITEM_EXT ext, int durability)
    {
        var type = MakeResrcFileNameForUPC(basic, ext, out var model, out _, out var part, out _, (byte)me.Race());
        if (type == ITEM_TYPE_PLUG && slot is ITEM_SLOT_HAND_RIGHT or ITEM_SLOT_HAND_LEFT)
            me.PlugSet(slot == ITEM_SLOT_HAND_RIGHT ? PLUG_POS_RIGHTHAND : PLUG_POS_LEFTHAND, model, basic, ext);
        else if (type == ITEM_TYPE_PART && !(part == PART_POS_HAIR_HELMET && me.m_bHideHelmet25))
            me.PartSet(part, model, basic, ext);
        me.DurabilitySet(slot, durability);
    }
}
