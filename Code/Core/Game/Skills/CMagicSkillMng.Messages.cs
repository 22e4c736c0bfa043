using static Velquor.Core.GameDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// What the server says of anybody's skills. A message that names an unknown skill or source does nothing.
public sealed partial class CMagicSkillMng
{
    private const uint MissColor = 0xFFC8C8C8;

    // In place of a joint: the effect covers the ground.
    private const int GroundPart = 254, WideGroundPart = 255;

    public void MsgRecv_Casting(Packet pkt)
    {
        var cast = MagicRecord.Read(pkt);
        if (AnotherSource(cast) is not { } caster || s_pTbl_Skill.Find(cast.Skill) is not { } skill)
            return;
        (caster.m_iIDTarget, caster.m_dwCastSkill25) = (cast.Target, skill.dwID);
        caster.ActionMove(PSM_STOP);
        if (s_pOPMgr!.NPCGetByID(cast.Source, true) != null)
        {
            caster.RotateTo(Me);
            caster.m_iMagicAni = skill.iSelfAnimID1;
            caster.Action(PSA_ATTACK, false, Me);
            if (cast.Target == MyId)
                MobCasting(skill, cast.Source);
            return;
        }
        StartCastEffect(cast.Source, skill);
        HoldCast(caster, skill, CharacterGetByID(cast.Target, false));
        if (skill.iTarget == SkillTarget.Enemy)
            Main.PlayBGM_Battle();
    }

    /// <summary>An NPC has no client: that of its target ends its cast.</summary>
    public void MobCasting(__TABLE_UPC_SKILL skill, int npcId) => SendRelease(skill, npcId, MyId);

    public void MsgRecv_Flying(Packet pkt)
    {
        var flight = MagicRecord.Read(pkt);
        if (AnotherSource(flight) is not { } caster || s_pTbl_Skill.Find(flight.Skill) is not { } skill)
            return;
        if (IsAnotherCasting(caster))
        {
            if (CPlayerBase.s_bAniKesme85 && OkBecerisi25(skill))
                caster.Action(PSA_BASIC, true);
            else
                PlayRelease(caster, ShootsQuarrel(caster, skill) ? ANI_SHOOT_QUARREL_B : skill.iSelfAnimID2);
        }
        StopCastEffect(flight.Source, skill);
        if (skill.Is(SkillKind.Arrow))
            FlyingType2(skill, flight.Source, flight.Target, flight);
        else
            SendBolt(skill, flight.Source, flight.Target, Ahead(caster), flight.Data3);
    }

    public void MsgRecv_Effecting(Packet pkt)
    {
        var use = MagicRecord.Read(pkt);
        if (CharacterGetByID(use.Source, false) is not { } caster || s_pTbl_Skill.Find(use.Skill) is not { } skill)
            return;
        if (IsOfFight(caster, skill, use))
        {
            Attacks.StayForTheFight();
            if (caster != Me && skill.dw1stTableType != SkillKind.Buff)
                Main.NoteHurtBySkill(caster.IDString(), m_pTbl_Type_3.Find(skill.dwID)?.iDurationTime ?? 0);
        }
        COffline2622Genie.NotifyEffect(skill, caster, use.Target);
        if (caster == Me)
        {
            KomboDamga82(skill, false);
            if (use.Data3 == MagicRecord.Missed && use.Target != use.Source && CharacterGetByID(use.Target, false) is { } missed)
                ShowMiss(skill, missed);
        }
        if (skill.iFlyingFX == 0) // what hits after a flight has left long ago, and its caster may be at the next cast
            ShowRelease(caster, skill);
        if (skill.Is(SkillKind.Melee))
            EffectingType1(skill.dwID, use.Source, use.Target);
        COffline2622PetWindow.NoteUse(use.Source, skill);
        if (use.Target == MyId && (skill.dw1stTableType == SkillKind.Buff || (skill.dw2ndTableType == SkillKind.Buff && use.Data3 > 0)))
            EffectingType4(skill.dwID);
        if (use.Target == MyId && skill.Is(SkillKind.Health))
            EffectingType3(skill.dwID);
        OfflineEffectingPet(skill, use.Target);
        if (caster == Me)
            TellHunt(skill, use);
        ShowTargetEffect(skill, use);
    }

    /// <summary>Shows the blow of another character.</summary>
    public bool EffectingType1(uint skill, int sourceId, int targetId)
    {
        if (CharacterGetByID(targetId, false) is not { } target || sourceId == MyId || m_pTbl_Type_1.Find(skill) is not { } blows)
            return true;
        var striker = CharacterGetByID(sourceId, true);
        DebugUtils.__ASSERT(striker != null, "NULL Player Pointer!!");
        striker?.m_bGuardSuccess = false; // that was the blow before
        striker?.RotateTo(target);
        striker?.Action(PSA_SPELLMAGIC, false, target);
        striker?.AnimationAdd(striker.Type1Ani25(blows), true);
        return true;
    }

    public void MsgRecv_Fail(Packet pkt)
    {
        var failure = MagicRecord.Read(pkt);
        if (CharacterGetByID(failure.Source, false) is not { } caster || s_pTbl_Skill.Find(failure.Skill) is not { } skill)
            return;
        if (caster == Me)
            TellHunt(skill, failure);
        if (failure.Data3 != MagicRecord.FlightEnded && IsAnotherCasting(caster))
            ShowRelease(caster, skill);
        switch (failure.Data3)
        {
            case MagicRecord.FlightEnded:
                EndFlight(skill, failure);
                break;
            case MagicRecord.Missed:
                TakeFailure(caster, skill, failure, IDS_MSG_FMT_TARGET_ATTACK_FAILED);
                break;
            case MagicRecord.Cancelled:
                TakeFailure(caster, skill, failure, IDS_SKILL_FAIL_CASTING);
                break;
            case MagicRecord.Failed:
                if (caster == Me)
                    ForgetRecast(skill); // nothing was used, so nothing has to recover

                // A stun may have overtaken a drink on its way, which the player cannot see. It waits like one that he asks for in the stun.
                var isNoNews = CameTooLate(skill, failure.Target) || (caster == Me && KeepHeldUp(skill));
                TakeFailure(caster, skill, failure, isNoNews ? 0 : IDS_SKILL_FAIL_EFFECTING);
                break;
        }
    }

    // Whether a refused skill was on its way when its target or the player fell, which he sees. Of a stun he is told only if he has asked for the skill himself.
    private static bool CameTooLate(__TABLE_UPC_SKILL skill, int target)
    {
        var isUnasked = IsHelped || Me.ShootsWith(skill);
        return (isUnasked && Me.m_bStun)
            || ((isUnasked || skill.iTarget == SkillTarget.Enemy) && (Me.IsDoomed() || CharacterGetByID(target, true)?.IsDoomed() != false));
    }

    // It looks for what a cast leaves on the player. What he gives to friends says nothing about that, and comes with a message for each.
    private static void TellHunt(__TABLE_UPC_SKILL skill, MagicRecord use)
    {
        if (use.Target == -1 || use.Target == MyId)
            COffline2622Genie.NotifyCastFail(skill.dwID);
    }

    private static void ShowRelease(CPlayerBase caster, __TABLE_UPC_SKILL skill)
    {
        if (IsAtNextCast(caster, skill.dwID))
            return;
        if (IsAnotherCasting(caster))
            PlayRelease(caster, skill.iSelfAnimID2);
        StopCastEffect(caster.IDNumber(), skill);
    }

    private static CPlayerBase? AnotherSource(MagicRecord record) =>
        record.Source == s_pPlayer?.IDNumber() ? null : CharacterGetByID(record.Source, true);

    // Whether an enemy's skill reaches the player's character, or his own an enemy.
    private bool IsOfFight(CPlayerBase caster, __TABLE_UPC_SKILL skill, MagicRecord use) =>
        caster == Me ? Me.IsHostileTarget(CharacterGetByID(use.Target, false)) : Me.IsHostileTarget(caster) && ReachesMe(skill, use);

    private bool ReachesMe(__TABLE_UPC_SKILL skill, MagicRecord use) =>
        use.Target == MyId || (use.Target == -1 && skill.iTarget is SkillTarget.AreaOfEnemies or SkillTarget.AreaOfAll
            && Me.Distance(use.Place() with { y = Me.Position().y }) <= RadiusOf(skill));

    // Without a reason nothing is said.
    private void TakeFailure(CPlayerBase caster, __TABLE_UPC_SKILL skill, MagicRecord failure, uint reason)
    {
        if (caster == Me && IsOfGivenUpCast(failure) && Me.m_dwMagicID != NoSkill)
            return; // the player has begun anew, and would take it for news of that
        var isOfLastCast = caster == Me && Me.HasCastUnderWay && failure.Target != m_iTarget;
        if (!isOfLastCast && !IsAtNextCast(caster, skill.dwID))
            EndCast(caster, skill, failure.Data3 != MagicRecord.Missed);
        if (caster != Me)
            return;
        if (reason != 0)
            Say(reason, LineColor.Loss, skill);
        if (skill.dw1stTableType == SkillKind.Resurrection && Me.IsDead())
            Deaths.OfferChoiceAgain();
    }

    private void EndCast(CPlayerBase caster, __TABLE_UPC_SKILL skill, bool endsAction)
    {
        if (endsAction)
            caster.Action(PSA_BASIC, true);
        StopCastEffect(caster.IDNumber(), skill);
        if (caster != Me)
            return;
        Me.m_dwMagicID = NoSkill;
        StandUp();
    }

    private bool IsOfGivenUpCast(MagicRecord failure)
    {
        if (failure.Data3 != MagicRecord.Cancelled || _castsGivenUp == 0)
            return false;
        _castsGivenUp--;
        return true;
    }

    private void EndFlight(__TABLE_UPC_SKILL skill, MagicRecord end)
    {
        var isAtMe = end.Target == MyId;
        if (end.Source == MyId || (isAtMe && s_pOPMgr!.NPCGetByID(end.Source, false) != null))
            ReleaseIndex(end.Data4);
        else
            Effects?.Stop(end.Source, end.Target, skill.iFlyingFX, end.Data4, false);
        if (isAtMe && (skill.Is(SkillKind.Arrow) || (skill.Is(SkillKind.Health) && m_pTbl_Type_3.Find(skill.dwID)?.iAttribute == JoltingElement)))
            StopCastingByRatio();
        if (CharacterGetByID(end.Target, false) != null)
            Effects?.TriggerBundle(end.Source, skill.iTargetPart, skill.iTargetFX, end.Target, skill.iTargetPart);
        else
            Effects?.TriggerBundle(end.Source, 0, skill.iTargetFX, end.Place());
    }

    private void ShowMiss(__TABLE_UPC_SKILL skill, CPlayerBase target)
    {
        CWorldOverlay.FloatOver(target, 0, FloatKind.Miss);
        var line = Q7Lang.Fill(Q7Lang.L("{0}: missed {1}.", "{0}: {1} ıskalandı."), Q7Lang.Plain(skill.szName), Q7Lang.Plain(target.IDString()));
        Main.MsgOutputBilgi(line, MissColor);
    }

    private static void ShowTargetEffect(__TABLE_UPC_SKILL skill, MagicRecord use)
    {
        var isArea = skill.iTarget is >= SkillTarget.AreaOfEnemies and <= SkillTarget.AroundSelf;
        var isOnGround = skill.iTargetPart is GroundPart or WideGroundPart;

        // A missile shows its hit with the end of its flight.
        if (skill.iFlyingFX != 0 && !isArea)
            return;
        if (use.Target == -1)
            Effects?.TriggerBundle(use.Source, 0, skill.iTargetFX, use.Place());
        else if (!(isArea && isOnGround))
            Effects?.TriggerBundle(use.Source, 0, skill.iTargetFX, use.Target, skill.iTargetPart);
        CGameProcMain.OfflineEarthquake(skill.iTargetFX, use.Source, isOnGround && use.Target == MyId);
    }
}
