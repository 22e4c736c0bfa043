/*
 * Applies the server's messages about blows and health to the characters on screen. MsgRecv_Attack
 * finds both sides, lets the blow disturb the player, turns and animates the attacker, then hands
 * kills and misses to ShowKill and ShowMiss. The amount of damage does not come with the blow:
 * MsgRecv_TargetHP brings it, stores the new health and reports the change. A kill goes on into
 * the death code of the same class, which supplies JustDied and OfferRevival.
 */
using static Velquor.Core.GameDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// Blows between characters, and the health that they leave.
public partial class CGameProcMain
{
    private const byte AttackByWeapon = 1, AttackBySkill = 2;
    private const byte AttackMissed = 0, AttackKilled = 2;
    private const int LastPlayerID = 2999, FirstNpcID = 10001;

    public void MsgRecv_Attack(Packet pkt)
    {
        // The fields are read from left to right, so their order here is their order in the
        // message.
        var (kind, result, attackerID, targetID) = (pkt.read_byte(), pkt.read_byte(), pkt.read_int(), pkt.read_int());
        if (IsCut(pkt) || attackerID == targetID)
            return;
        var me = s_pPlayer!;
        if (CharacterGetByID(attackerID, true) is not { } attacker)
        {
            // The blow itself is dropped, not kept until the attacker is known, so not even a kill
            // is shown from it.
            RequestUnknown(attackerID);
            return;
        }
        if (CharacterGetByID(targetID, false) is not { } target)
            return;

        // This happens whatever the result, so a miss can also break a cast.
        if (target == me)
            BeDisturbed(me);
        // The player's own facing, target and action are left alone, as ShowBlow would overwrite
        // all three.
        if (attacker != me && attacker.IsAlive())
            ShowBlow(attacker, target, kind);
        if (attacker == me || target == me)
            StayForTheFight();

        // Cleared for each blow, so that a guard from an earlier one does not linger; only
        // ShowMiss sets it again.
        target.m_bGuardSuccess = false;
        if (result == AttackKilled)
            ShowKill(attacker, target);
        else if (result == AttackMissed)
            ShowMiss(attacker, target);
    }

    public void MsgRecv_TargetHP(Packet pkt)
    {
        var (id, animate, max, health, change) = (pkt.read_int(), pkt.read_byte(), pkt.read_int(), pkt.read_int(), pkt.read_int());
        if (IsCut(pkt))
            return;
        if (CMagicSkillMng.s_bDenemeIz81)
            CMagicSkillMng.Iz81($"hp {id} {health}/{max} {change}");
        if (max < 1)
        {
            CLogWriter.Write($"Invalid HP Change - 0 ID({s_pOPMgr!.CharacterGetByID(id, true)?.IDString()})");
            DebugUtils.__ASSERT(false, "Max HP must be greater than 0.");
        }
        // Done before the character is looked up, so the bar follows its target even when that
        // character is not found.
        if (id == s_pPlayer!.m_iIDTarget)
            m_pUITargetBar?.UpdateHP(health, max, animate != 0);
        if (s_pOPMgr!.CharacterGetByID(id, false) is not { } character)
            return;

        (character.m_InfoBase.iHPMax, character.m_InfoBase.iHP) = (max, health);
        COffline2622NpcShout.MonsterHp(id, character, health, max);
        // A change of -30 is shown as 30 damage and +30 as a recovery; 0 stores the health without
        // a word.
        if (change < 0)
            ShowDamage(character, -change);
        else if (change > 0)
            MsgOutput(fmt.format_text_resource(IDS_MSG_FMT_TARGET_HP_RECOVER, character.IDString(), change), LineColor.Gain);
    }

    /// <summary>
    /// The number alone tells whom to ask for: 10001 and above is an NPC, up to 2999 a player.
    /// Anything between, such as 5000, sends no request.
    /// </summary>
    private void RequestUnknown(int id)
    {
        if (id >= FirstNpcID)
            MsgSend_NPCInRequest(id);
        else if (id <= LastPlayerID)
            MsgSend_UserInRequest(id);
    }

    private void BeDisturbed(CPlayerMySelf me)
    {
        if (me.m_bSitDown)
            CommandSitDown(false, false, false);
        // The roll runs from 0 to 99. With iPercentSuccess at 70, rolls of 70 to 99 break the
        // cast, so 30 in 100; at 100 none does. A skill missing from the table is not broken off.
        if (m_pMagicSkillMng?.IsCasting() == true && s_pTbl_Skill.Find(me.m_dwMagicID) is { } skill && rand() % 100 >= skill.iPercentSuccess)
            me.Action(PSA_BASIC, false, null, true);
    }

    private static void ShowBlow(CPlayerBase attacker, CPlayerBase target, byte kind)
    {
        attacker.RotateTo(target);
        attacker.m_iIDTarget = target.IDNumber();
        // Another kind of blow still turns the attacker and sets its target, but plays no action.
        if (kind is AttackByWeapon or AttackBySkill)
            attacker.Action(kind == AttackByWeapon ? PSA_ATTACK : PSA_SPELLMAGIC, false, target);
    }

    // Nobody leaves the game out of a fight.
    private void StayForTheFight()
    {
        const int SecondsToExit = 10;
        m_fExitTimer = 0;
        m_bIsExitCanceled = true;
        // Without a pending exit there is nothing to announce. As the type is cleared below,
        // further blows stop here and the chat line is not repeated.
        if (m_eExitType == 0)
            return;
        m_eExitType = 0;
        m_iExitTimeRemaining = SecondsToExit;
        m_pUIChatDlg?.AddChatMsg(CHAT25_GENERAL, fmt.format_text_resource(IDS_EXIT_GAME_CANCELED), LineColor.Alarm);
    }

    // The victim falls when the blow is seen to land.
    private void ShowKill(CPlayerBase attacker, CPlayerBase target)
    {
        // Unlike MsgRecv_Dead, this knows the killer and can pass on the name.
        if (target == s_pPlayer)
            OfferRevival(attacker.IDString());
        target.m_fTimeAfterDeath = JustDied;
        if (target.m_pShapeExtraRef != null)
            s_pOPMgr!.CharacterDelete(target.IDNumber());
    }

    private void ShowMiss(CPlayerBase attacker, CPlayerBase target)
    {
        // Only a living target caught in the middle of a spell plays the guard; others show
        // nothing of the miss.
        if (target.IsAlive() && target.State() == PSA_SPELLMAGIC)
        {
            target.m_bGuardSuccess = true;
            target.Action(PSA_GUARD, false);
        }
        if (attacker == s_pPlayer)
            MsgOutput(fmt.format_text_resource(IDS_MSG_FMT_TARGET_ATTACK_FAILED, target.IDString()), LineColor.White);
    }

    private void ShowDamage(CPlayerBase character, int damage)
    {
        const float OfHeight = 0.9f;
        MsgOutput(fmt.format_text_resource(IDS_MSG_FMT_TARGET_HP_LOST, character.IDString(), damage), LineColor.White);
        // The line of text above is written either way; only the floating number depends on this
        // switch.
        if (!COfflineUI.Mobil25)
            return;
        var feet = character.Position();
        // The number starts near the head: for a character 2 high with its feet at 10, at 10 + 0.9
        // * 2 = 11.8.
        CWorldOverlay.Float(feet.x, feet.y + OfHeight * character.Height(), feet.z, damage, FloatKind.Damage);
    }
}
