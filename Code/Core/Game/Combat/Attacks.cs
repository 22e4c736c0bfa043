/*
 * Handles two messages of a fight. Take shows a blow: the attacker's motion, a miss or a kill, and
 * what being hit does to the player's own character. It changes no health; that comes in
 * TakeTargetHealth, which stores the new values and reports the loss or gain. Both read the whole
 * packet and test it with IsCut before they use any of it.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.GameDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

/// <summary>Blows between characters, and the health that they leave.</summary>
internal static class Attacks
{
    private const byte AttackByWeapon = 1, AttackBySkill = 2;
    private const byte AttackMissed = 0, AttackKilled = 2;
    private const int LastPlayerID = 2999, FirstNpcID = 10001;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [GameMessage(Packets.WIZ_ATTACK)]
    public static void Take(Packet pkt)
    {
        var kind = pkt.read_byte();
        var result = pkt.read_byte();
        var attackerID = pkt.read_int();
        var targetID = pkt.read_int();
        if (IsCut(pkt) || attackerID == targetID)
            return;
        var me = s_pPlayer!;
        // An unknown attacker is requested from the server and this blow is dropped, not kept for
        // later. An unknown target is dropped without a request.
        if (CharacterGetByID(attackerID, true) is not { } attacker)
        {
            RequestUnknown(attackerID);
            return;
        }
        if (CharacterGetByID(targetID, false) is not { } target)
            return;

        if (target == me)
        {
            BeDisturbed(me);
            attacker.m_fStruckAtMe = CQ7Base.TimeGet();
        }
        // The motion of the player's own blow isn't started here, and a dead attacker makes none.
        if (attacker != me && attacker.IsAlive())
            ShowBlow(attacker, target, kind);
        if (attacker == me || target == me)
            StayForTheFight();

        attacker.m_bGuardSuccess = result == AttackMissed; // or its target would be seen and heard to be hit
        // Other results need nothing more here.
        if (result == AttackKilled)
            ShowKill(attacker, target);
        else if (result == AttackMissed)
            ShowMiss(attacker, target);
    }

    [GameMessage(Packets.WIZ_TARGET_HP)]
    public static void TakeTargetHealth(Packet pkt)
    {
        var id = pkt.read_int();
        var animate = pkt.read_byte();
        var max = pkt.read_int();
        var health = pkt.read_int();
        var change = pkt.read_int();
        if (IsCut(pkt))
            return;
        if (CMagicSkillMng.s_bDenemeIz81)
            CMagicSkillMng.Iz81($"hp {id} {health}/{max} {change}");
        if (max < 1)
        {
            CLogWriter.Write($"Invalid HP Change - 0 ID({Q7Lang.Plain(s_pOPMgr!.CharacterGetByID(id, true)?.IDString())})");
            DebugUtils.__ASSERT(false, "Max HP must be greater than 0.");
        }
        // Done before the character is looked up, so the target bar follows the message even when
        // the character isn't found.
        if (id == s_pPlayer!.m_iIDTarget)
            Main.m_pUITargetBar?.UpdateHP(health, max, animate != 0);
        if (s_pOPMgr!.CharacterGetByID(id, false) is not { } character)
            return;

        (character.m_InfoBase.iHPMax, character.m_InfoBase.iHP) = (max, health);
        COffline2622NpcShout.MonsterHp(id, character, health, max);
        // The change is signed: -120 is shown as 120 lost, 50 as 50 recovered. With 0 the health
        // is stored but nothing is reported.
        if (change < 0)
        {
            character.m_fHurtByMe = CQ7Base.TimeGet();
            ShowDamage(character, -change);
        }
        else if (change > 0)
            Main.MsgOutput(fmt.format_text_resource(IDS_MSG_FMT_TARGET_HP_RECOVER, character.IDString(), change), LineColor.Gain);
    }

    private static void RequestUnknown(int id)
    {
        // Id 2999 is requested as a player and 10001 as an NPC; an id between them, such as 5000,
        // is not requested.
        if (id >= FirstNpcID)
            Main.MsgSend_NPCInRequest(id);
        else if (id <= LastPlayerID)
            Main.MsgSend_UserInRequest(id);
    }

    private static void BeDisturbed(CPlayerMySelf me)
    {
        if (me.m_bSitDown)
            Main.CommandSitDown(false, false, false);
        // The roll is 0 to 99 and the cast is broken when it reaches iPercentSuccess: with 70, the
        // rolls 70 to 99 break it, 30 in 100. With 100 it holds.
        if (Main.m_pMagicSkillMng?.IsCasting() == true && s_pTbl_Skill.Find(me.m_dwMagicID) is { } skill && rand() % 100 >= skill.iPercentSuccess)
            me.Action(PSA_BASIC, false, null, true);
    }

    private static void ShowBlow(CPlayerBase attacker, CPlayerBase target, byte kind)
    {
        // The attacker turns and takes its target for every kind of blow; only the two known kinds
        // also start a motion.
        attacker.RotateTo(target);
        attacker.m_iIDTarget = target.IDNumber();
        if (kind is AttackByWeapon or AttackBySkill)
            attacker.Action(kind == AttackByWeapon ? PSA_ATTACK : PSA_SPELLMAGIC, false, target);
    }

    /// <summary>Nobody leaves the game out of a fight, and this is a blow or a spell of one.</summary>
    public static void StayForTheFight()
    {
        // The timer and the flag are reset even while the automatic hunt is on; only CallOffExit
        // with its text is left out then.
        Main.m_fExitTimer = 0;
        Main.m_bIsExitCanceled = true;
        if (!COffline2622Genie.IsHunting) // he ends the fight, for a player who may have left his seat
            Main.CallOffExit(fmt.format_text_resource(IDS_EXIT_GAME_CANCELED));
    }

    // The victim falls when the blow is seen to land.
    private static void ShowKill(CPlayerBase attacker, CPlayerBase target)
    {
        if (target == s_pPlayer)
            Deaths.OfferRevival(attacker.IDString());
        (target.m_fTimeAfterDeath, target.m_iIDKiller) = (Deaths.JustDied, attacker.IDNumber());
        // Deleting comes last, since the lines above still write to the target.
        if (target.m_pShapeExtraRef != null)
            s_pOPMgr!.CharacterDelete(target.IDNumber());
    }

    private static void ShowMiss(CPlayerBase attacker, CPlayerBase target)
    {
        // Only a living target in the spell state changes to the guard motion. The text below
        // appears only for the player's own misses.
        if (target.IsAlive() && target.State() == PSA_SPELLMAGIC)
            target.Action(PSA_GUARD, false);
        if (attacker == s_pPlayer)
            Main.MsgOutput(fmt.format_text_resource(IDS_MSG_FMT_TARGET_ATTACK_FAILED, target.IDString()), LineColor.White);
    }

    /// <summary>
    /// Expects the loss as a positive number; the caller has turned the sign.
    /// </summary>
    private static void ShowDamage(CPlayerBase character, int damage)
    {
        Main.MsgOutput(fmt.format_text_resource(IDS_MSG_FMT_TARGET_HP_LOST, character.IDString(), damage), LineColor.White);
        CWorldOverlay.FloatOver(character, damage, FloatKind.Damage);
    }
}
