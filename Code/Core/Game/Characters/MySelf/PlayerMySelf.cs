using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>The character that the player steers. It moves and attacks by itself, and the main procedure tells the server.</summary>
public sealed partial class CPlayerMySelf : CPlayerBase
{
    public __InfoPlayerMySelf m_InfoExt = new();
    public bool m_bSitDown;

    /// <summary>Looks for a party.</summary>
    public bool m_bRecruitParty;

    public bool m_bStun;
    public float m_fStunTime;

    /// <summary>0 alive, 1 dead and may ask to rise again, 2 has asked.</summary>
    public int m_iSendRegeneration;

    /// <summary>The skill that is being cast, and for how many seconds.</summary>
    public uint m_dwMagicID = NoSkill;

    public float m_fCastingTime;

    /// <summary>The object of the zone that the player has selected.</summary>
    public CQ7Shape? m_pObjectTarget;

    public CPlayerMySelf()
    {
        m_ePlayerType = PLAYER_MYSELF;
        _renderWorn = RenderWornInWindow;
        AllocSlots(m_ChrInv);
    }

    public bool HasCastUnderWay => m_dwMagicID != NoSkill;

    public override uint CastSkill25 => m_dwMagicID;

    public override int BuyuMenzil25 => m_dwMagicID == NoSkill ? -1 : s_pTbl_Skill.Find(m_dwMagicID)?.iValidDist ?? -1;

    public override void Tick()
    {
        if (m_eState == PSA_DEATH)
        {
            if (m_iSendRegeneration == 0)
                m_iSendRegeneration = 1;
            TickBalloon();
            return;
        }
        if (FallsUnstruck)
            Action(PSA_DYING, false);
        if (m_fTimeAfterDeath <= 0)
        {
            if (m_eState == PSA_DYING)
                Main?.CommandEnableAttackContinous(false, null);
            else
                TickAlive();
        }
        base.Tick();
    }

    public void Stun(float fTime)
    {
        if (!m_bStun) // or a longer one would take back what the player has ordered since
        {
            var fights = m_bAttackContinous;
            Main?.CommandEnableAttackContinous(false, null);
            Main?.CommandMove(MD_STOP, true);
            if (fights)
                Main?.AttackWhenFree();
            Main?.MsgOutput(Q7Lang.L("You are stunned.", "Sersemledin."), LineColor.Loss);
        }
        m_fStunTime = fTime;
        m_bStun = true;
    }

    public void StunRelease()
    {
        m_bStun = false;
        m_fStunTime = 0;
    }

    public override void Release()
    {
        m_bRunning = m_bMoveContinous = m_bAttackContinous = m_bSitDown = m_bRecruitParty = m_bTempMoveTurbo = m_bTargetOrPosMove = false;
        StunRelease();
        m_iSendRegeneration = 0;
        m_dwMagicID = NoSkill;
        m_fCastingTime = 0;
        m_iMoveTarget = -1;
        m_vTargetPos = default;
        m_fAttackTimeRecent = TimeGet();
        m_InfoExt = new __InfoPlayerMySelf();
        ReleaseFonts();
        _wornInWindow.Release();
        m_ChrInv.Release();
        AllocSlots(m_ChrInv);
        m_pObjectTarget = null;
        base.Release();
    }

    public override void Dispose()
    {
        m_ChrInv.Dispose();
        base.Dispose();
    }

    [Reset(Lifetime.Character)]
    private static void ResetOwnCharacter()
    {
        s_fOfflineGmSpeed = 1;
        s_fOfflineInvChrYawDeg = s_fOfflineStairLastRise = s_fOfflineStairLastRun = 0;
    }

    private void TickAlive()
    {
        TickMove();
        if (m_bAttackContinous)
            TickAttack();
        if (m_bStun && (m_fStunTime -= s_fSecPerFrm) < 0)
            StunRelease();
        if (m_eState == PSA_ATTACK || (m_eState == PSA_SPELLMAGIC && Main?.m_pMagicSkillMng?.m_iTarget == m_iIDTarget))
            ProcessAttack(TargetPointerCheck(false));
        if (m_dwMagicID != NoSkill)
            m_fCastingTime += s_fSecPerFrm;
    }
}
