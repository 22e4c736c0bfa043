/*
 * Changes of parts, plugs and hair colour go to m_ChrInv here and to the base class for the rest
 * of the character. InitChr gives m_ChrInv its joints, animations and scale. PartSet and PlugSet
 * may refuse a change and then return null. The clan name is kept in m_InfoExt, from which
 * SetSoundAndInitFont sets the label again.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The player's character has two models, one in the world and one for windows. Both wear the same.
public sealed partial class CPlayerMySelf
{
    private const float PreviewHeight = 2.1f;

    /// <summary>The model that the inventory and other windows show.</summary>
    public readonly CQ7Chr m_ChrInv = new();

    public override bool InitChr(__TABLE_PLAYER_LOOKS? looks)
    {
        if (looks == null || !base.InitChr(looks))
            return false;
        m_ChrInv.JointSet(looks.szJointFN);
        m_ChrInv.AniCtrlSet(looks.szAniFN);
        // Brings the window model to one height whatever the race: a height of 1.4 gives 2.1 / 1.4
        // = 1.5. A height of 0 would divide by zero, so the scale stays 1.
        var scale = m_Chr.Height() > 0 ? PreviewHeight / m_Chr.Height() : 1;
        m_ChrInv.ScaleSet(scale, scale, scale);
        return true;
    }

    public override void InitFace() => NumberedPartSet(PART_POS_FACE, m_InfoExt.iFace);

    public override void InitHair() => NumberedPartSet(PART_POS_HAIR_HELMET, m_InfoExt.iHair);

    /// <summary>Null also for legs that a robe hides.</summary>
    public override CQ7CPart? PartSet(int slot, string? file, __TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext)
    {
        if (!MayChangePart(slot))
            return null;
        // Comes before the base call, because it may replace file and both table rows through the
        // refs.
        OfflineGoldShellPartSet(slot, ref file, ref basic, ref ext);
        var part = base.PartSet(slot, file, basic, ext);
        // The base has already handled the part by now; only the caller gets null.
        return slot == PART_POS_LOWER && WearsRobe ? null : part;
    }

    public override CQ7CPlug? PlugSet(int slot, string? file, __TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext)
    {
        if (OfflineTransformKeepsLook(IsHand(slot)))
            return null;
        DebugUtils.__ASSERT(slot is >= 0 and < PLUG_POS_COUNT, "Invalid Plug Item position");
        // The window model goes first: if its plug does not load, the base is not called and the
        // character keeps its old plug.
        if (LoadPlug(m_ChrInv, slot, file ?? "", HandJoint(slot, basic)) == null)
            return null;
        var plug = base.PlugSet(slot, file, basic, ext);
        if (IsHand(slot))
            RefreshAttackSound();
        return plug;
    }

    public void OfflineGoldShellPartSet(int ePos, ref string? szFN, ref __TABLE_ITEM_BASIC? basic, ref __TABLE_ITEM_EXT? ext) =>
        COffline2622GoldShell.Substitute(this, ePos, ref szFN, ref basic, ref ext);

    public override void OfflineCosPartSet(int slot, string file)
    {
        m_ChrInv.PartSet(slot, file);
        base.OfflineCosPartSet(slot, file);
    }

    public override void OfflineApplyHairColorToModels()
    {
        base.OfflineApplyHairColorToModels();
        OfflineApplyHairColor(m_ChrInv, m_dwOfflineHairColor);
    }

    public override void KnightsInfoSet(int iID, string szName, int iGrade, int iRank)
    {
        base.KnightsInfoSet(iID, szName, iGrade, iRank);
        m_InfoExt.szKnights = szName;
        m_InfoExt.iKnightsGrade = iGrade;
        m_InfoExt.iKnightsRank = iRank;
        ClanLabelSet(szName);
    }

    public override void SetSoundAndInitFont(uint dwFontFlag = 0)
    {
        // Passes 0 whatever flag the caller gave.
        base.SetSoundAndInitFont(0);
        ClanLabelSet(m_InfoExt.szKnights);
    }

    protected override CQ7CPart? ModelPartSet(int slot, string file)
    {
        // Only the base's part is returned, so a caller that changes it does not reach the one in
        // m_ChrInv.
        m_ChrInv.PartSet(slot, file);
        return base.ModelPartSet(slot, file);
    }
}
