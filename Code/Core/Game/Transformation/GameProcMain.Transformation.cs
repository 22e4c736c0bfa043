/*
 * Gives players the model of a transformation skill and takes it off again. OfflineTransformStart
 * finds the rows of the skill and its looks, and OfflineTransformBuild swaps the model;
 * OfflineTransformEnd restores the race and rebuilds the usual look, by one path for other players
 * and another for the own one. Both directions share m_iOfflineTransformSkill on the player: 0
 * means the usual form, anything else is the skill in force. While it is not 0,
 * m_eOfflineRaceBeforeTransform holds the race to return to.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Skills that give a player the model of a monster or of another figure for a while.
public partial class CGameProcMain
{
    private const int NaturalForm = 1, LastPlainState = 1000;
    private const int UsualFormSeconds = 1800;

    private static CQ7TableBase<__TABLE_UPC_SKILL_TYPE_6>? s_pTbl_OfflineSkillType6;

    public void OfflineInitTransformUI(__TABLE_UI_RESRC row, int width, int height) =>
        m_pUIDisguiseRing = OfflineLoadWindowB<CUIDisguiseRing>(row.szDisguiseRing, width, height, Q7UIDef.UISTYLE_USER_MOVE_HIDE);

    public static __TABLE_UPC_SKILL_TYPE_6? OfflineSkillType6(uint skill)
    {
        // The field is set before the file is read, so the file is tried once and not at each
        // lookup, even if reading fails. ForgetForms makes the next lookup read it again.
        if (s_pTbl_OfflineSkillType6 == null)
            CQ7TableBaseImpl.LoadFromFile(s_pTbl_OfflineSkillType6 = new(), @"Data\Skill_Magic_6.tbl");
        return s_pTbl_OfflineSkillType6.Find(skill);
    }

    /// <summary>What the server says of skills, beyond their use.</summary>
    public void OfflineMsgRecv_MagicB(byte sub, Packet pkt)
    {
        switch (sub)
        {
            case Packets.MAGIC_CANCEL:
                m_pMagicSkillMng?.OfflineCancelPet(pkt.read_uint());
                break;
            case Packets.MAGIC_CANCEL_TRANSFORMATION:
                OfflineTransformEnd(s_pPlayer);
                break;
            case Packets.MAGIC_TRANSFORMATION_LIST:
                m_pUIDisguiseRing?.Open(pkt.read_uint());
                break;
        }
    }

    /// <summary>Takes the state of a player's size; true when that is a skill, and so no size.</summary>
    public bool OfflineStateTransform(CPlayerBase player, int state)
    {
        // State 1001 starts the form of skill 1001 and returns true; state 1 ends a form and
        // returns false; state 500 changes nothing here and returns false, so the caller treats it
        // as a size.
        if (state > LastPlainState)
            OfflineTransformStart(player, (uint)state);
        else if (state == NaturalForm)
            OfflineTransformEnd(player);
        return state > LastPlainState;
    }

    public void OfflineTransformStart(CPlayerBase? player, uint skill)
    {
        // All lookups come before the first change, so an unknown skill or missing looks leave the
        // player as he was.
        if (player == null || OfflineSkillType6(skill) is not { } form || s_pTbl_NPC_Looks.Find((uint)form.iTransformID) is not { } looks)
            return;
        // Marks the player for the length of the build; the finally block clears the mark even
        // when the build throws.
        player.m_bOfflineTransformBuilding = true;
        try
        {
            OfflineTransformBuild(player, skill, form, looks);
        }
        finally
        {
            player.m_bOfflineTransformBuilding = false;
        }
    }

    public void OfflineTransformBuild(CPlayerBase player, uint skill, __TABLE_UPC_SKILL_TYPE_6 form, __TABLE_PLAYER_LOOKS looks)
    {
        // Must be compared before the skill number is overwritten below.
        var isToldAgain = player.m_iOfflineTransformSkill == (int)skill; // only its size has changed
        // The race is saved only when coming from the usual form. Going straight from one form to
        // another would otherwise save RACE_NPC as the race to return to. RemoveFormIcon reads the
        // old skill number, so it too has to run before the new one is stored.
        if (player.m_iOfflineTransformSkill == 0)
            player.m_eOfflineRaceBeforeTransform = player.m_InfoBase.eRace;
        else if (!isToldAgain)
            RemoveFormIcon(player);
        player.m_iOfflineTransformSkill = (int)skill;
        // Looks whose animation file name contains "_upc" keep the player's own race; others turn
        // him into RACE_NPC until the form ends.
        player.m_bOfflineTransformUpc = looks.szAniFN.Contains("_upc", StringComparison.OrdinalIgnoreCase);
        player.m_InfoBase.eRace = player.m_bOfflineTransformUpc ? player.m_eOfflineRaceBeforeTransform : RACE_NPC;

        PutOnForm(player, looks);
        if (player.m_bOfflineTransformUpc)
        {
            if (player is CPlayerMySelf holder)
                OwnLook.FillHands(holder);
            player.OfflineCospreApplyModelsOnly();
        }
        // The size is a percentage: 150 gives a scale of 1.5, and anything below 1 gives the plain
        // scale of 1.
        StandAnew(player, form.iSize < 1 ? 1 : form.iSize / 100f);

        if (player is not CPlayerMySelf me)
            return;
        me.InventoryChrAnimationInitialize();
        // The icon is added only for the own player and only when the skill is new, so a mere
        // change of size does not add it again. A duration below 1 counts as 1800 seconds.
        if (!isToldAgain && s_pTbl_Skill.Find(skill) is { } row)
            m_pUIStateBarAndMiniMap.AddMagic(row, form.iDuration < 1 ? UsualFormSeconds : form.iDuration);
    }

    public void OfflineTransformEnd(CPlayerBase? player)
    {
        // A player without a form is left alone, so a second end does not rebuild him or overwrite
        // his race.
        if (player is not { m_iOfflineTransformSkill: not 0 })
            return;
        // The icon is found by the skill number, so it has to go before that number is set to 0.
        RemoveFormIcon(player);
        player.m_iOfflineTransformSkill = 0;
        player.m_InfoBase.eRace = player.m_eOfflineRaceBeforeTransform;
        if (player is CPlayerOther other)
            OfflineTransformEndOther25(other);
        else if (player is CPlayerMySelf me && s_pTbl_UPC_Looks.Find((uint)me.Race()) is { } looks)
            BuildOwnModel(me, looks);
    }

    public void OfflineTransformEndOther25(CPlayerOther player)
    {
        // Init builds from the stored look; without one the model stays as it is.
        if (player.m_dwLook25 == null)
            return;
        player.OfflinePartClear(PART_POS_HAIR_HELMET); // The hair returns only to a bare head.
        player.Init(player.m_InfoBase.eRace, player.m_InfoExt.iFace, player.m_InfoExt.iHair, player.m_dwLook25, player.m_iLookDur25, player.m_byLookFlag25);
        ShowOwnSelf(player);
        ApplyHelmet25(player); // it may have been hidden or shown meanwhile
    }

    private static void BuildOwnModel(CPlayerMySelf me, __TABLE_PLAYER_LOOKS looks)
    {
        OwnLook.Build(me, looks);
        me.InventoryChrAnimationInitialize();
        ShowOwnSelf(me);
    }

    /// <summary>
    /// The last step back to the usual look, for the own player and for others: it needs the model
    /// already built, and sets the scale back to 1.
    /// </summary>
    private static void ShowOwnSelf(CPlayerBase player)
    {
        player.OfflineApplyHairColorToModels();
        player.OfflineArmbandApply();
        StandAnew(player, 1);
        player.OfflineCapeApply();
        player.OfflineCospreApply();
    }

    private static void PutOnForm(CPlayerBase player, __TABLE_PLAYER_LOOKS looks)
    {
        // While there are hands: a skeleton without them takes no change of what they hold.
        foreach (var plug in (ReadOnlySpan<int>)[PLUG_POS_RIGHTHAND, PLUG_POS_LEFTHAND, PLUG_POS_KNIGHTS_GRADE])
            player.PlugSet(plug, "", null, null);
        player.InitChr(looks);
        // The slots must exist on the new skeleton before the loop fills or clears them.
        player.OfflineEnsurePartSlots();
        for (var part = 0; part < PART_POS_COUNT; part++)
        {
            // A "_upc" form sets all parts, even those with an empty file name. Any other form
            // sets only the named parts and clears the rest, for the own player also on the figure
            // in m_ChrInv, so that no old clothing stays on the new skeleton.
            if (player.m_bOfflineTransformUpc || looks.szPartFNs[part].Length > 0)
            {
                player.PartSet(part, looks.szPartFNs[part], null, null);
                continue;
            }
            player.OfflinePartClear(part);
            (player as CPlayerMySelf)?.m_ChrInv.PartSet(part, "");
        }
        player.OfflineCapeApply();
    }

    // One who has fallen stays dead: standing up would take the choice of revival away. One who sits goes on doing so for the server.
    private static void StandAnew(CPlayerBase player, float scale)
    {
        player.RefreshAttackSound();
        player.ScaleSet(scale);
        // Comes after the scaling, so that the collision mesh has the new size.
        player.RegenerateCollisionMesh();
        if (player.IsDead())
            player.Action(PSA_DYING, false, null, true);
        else
            player.Action(player.State() == PSA_SITDOWN ? PSA_SITDOWN : PSA_BASIC, true, null, true);
    }

    private void RemoveFormIcon(CPlayerBase player)
    {
        // Only the own player has icons in the state bar, so nothing happens for others.
        if (player == s_pPlayer && s_pTbl_Skill.Find((uint)player.m_iOfflineTransformSkill) is { } skill)
            m_pUIStateBarAndMiniMap.DelMagic(skill);
    }

    [Reset(Lifetime.Client)]
    private static void ForgetForms() => s_pTbl_OfflineSkillType6 = null;
}
