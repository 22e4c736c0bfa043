using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Carries a cast of the player's character to its end.
public sealed partial class CMagicSkillMng
{
    /// <summary>The share of its animation at which an arrow ("ok") leaves, and at which a spell ("büyü") may.</summary>
    public const float OK_BIRAK_ORANI25 = 0.3625f, BUYU_BIRAK_ORANI85 = 0.62f;

    private const float EarliestSpell = 0.9f, LatestShortSpell = 1.6f;
    private const float DelayAfterCast = 0.3f, DelayAfterArrow = 0.1f, ShortestDelay = 0.05f;

    /// <summary>The seconds for which no other skill with an animation starts.</summary>
    public float m_fDelay;

    /// <summary>"Spell elapsed": how long the last cast took.</summary>
    public float m_fBuyuGecen85;

    /// <summary>The skill whose recast begins when its cast ends; 0 for any.</summary>
    public uint m_dwOfflinePendingCooldownID;

    // The cast of a skill without an animation: 1 while it runs
    public uint m_dwCastingStateNonAction;
    public float m_fCastTimeNonAction;
    public uint m_dwNonActionMagicID;
    public int m_iNonActionMagicTarget;

    // The casts that were given up and of which the server has not told yet
    private int _castsGivenUp;

    public void ProcessCasting()
    {
        if (Me.m_dwMagicID == NoSkill || s_pTbl_Skill.Find(Me.m_dwMagicID) is not { } skill)
            return;
        var target = CharacterGetByID(m_iTarget, true);
        Me.RotateTo(target);
        // The server would refuse to raise who has risen, and the skill would have to wait for nothing.
        var hasRisen = skill.iTarget == SkillTarget.DeadFriend && CharacterGetByID(m_iTarget, false)?.IsDead() != true;
        if (hasRisen || Me.State() != PSA_SPELLMAGIC || Me.StateMove() != PSM_STOP)
        {
            FailCast(skill);
        }
        else if (IsCastDone(skill))
        {
            m_fBuyuGecen85 = Me.m_fCastingTime;
            SuccessCast(skill, target);
        }
    }

    public void SuccessCast(__TABLE_UPC_SKILL skill, CPlayerBase? target)
    {
        (Me.m_dwMagicID, Me.m_fCastingTime) = (NoSkill, 0);
        if (skill.Is(SkillKind.Melee))
        {
            if (m_pTbl_Type_1.Find(skill.dwID) is { } blows)
                Strike(skill, blows, target);
            return;
        }
        SayUsed(skill);
        m_fDelay = DelayAfter(skill);
        var release = SendRelease(skill, MyId, m_iTarget);
        m_dwOfflinePendingCooldownID = 0;
        SetSkillCooldown(skill);
        if (skill.iFlyingFX != 0)
        {
            Launch(skill, release);
            if (skill.Is(SkillKind.Arrow))
                return;
        }
        else if (skill.iSelfAnimID2 >= 0)
        {
            PlayOwnRelease(skill.iSelfAnimID2);
        }
        if (skill.iSelfFX2 >= 1)
            Effects?.TriggerBundle(MyId, skill.iSelfPart2, skill.iSelfFX2, MyId, skill.iSelfPart2, ReleaseEffect);
    }

    /// <summary>Gives the cast up. Its animation ends with the server's answer.</summary>
    public void FailCast(__TABLE_UPC_SKILL skill)
    {
        (Me.m_dwMagicID, Me.m_fCastingTime) = (NoSkill, 0);
        _castsGivenUp++;
        StopCastEffect(MyId, skill);
        (OwnUse(skill, MyId) with { Data3 = MagicRecord.Cancelled }).Send(Packets.MAGIC_FAIL);
    }

    /// <summary>The player's character was hit: its cast goes on with the chance that the skill names.</summary>
    public void StopCastingByRatio()
    {
        StandUp();
        if (IsCasting() && s_pTbl_Skill.Find(Me.m_dwMagicID) is { } skill && rand() % 100 >= skill.iPercentSuccess)
            FailCast(skill);
    }

    private static float CastSeconds(__TABLE_UPC_SKILL skill) => Seconds(skill.iCastTime) * Me.DokumCarpani84();

    private static bool IsCastDone(__TABLE_UPC_SKILL skill)
    {
        var (elapsed, factor) = (Me.m_fCastingTime, Me.DokumCarpani84());
        if (!BuyucuDokum85(skill))
            return elapsed >= (OkBecerisi25(skill) ? Me.OkBirakSure81(skill) : CastSeconds(skill));
        return (Me.DokumHareketOrani85() >= BUYU_BIRAK_ORANI85 && elapsed >= EarliestSpell * factor)
            || elapsed >= MathF.Max(CastSeconds(skill), LatestShortSpell * factor);
    }

    // What a cast has saved by leaving early, it waits afterwards.
    private float DelayAfter(__TABLE_UPC_SKILL skill)
    {
        if (skill.iFlyingFX != 0 && skill.Is(SkillKind.Arrow))
            return DelayAfterArrow + (OkBecerisi25(skill) ? MathF.Max(0, CastSeconds(skill) - Me.OkBirakSure81(skill)) : 0);
        return BuyucuDokum85(skill) ? MathF.Max(ShortestDelay, CastSeconds(skill) + DelayAfterCast - m_fBuyuGecen85) : DelayAfterCast;
    }

    /// <summary>Tells the server that a cast has ended: its missiles leave, or it takes effect.</summary>
    private MagicRecord SendRelease(__TABLE_UPC_SKILL skill, int sourceId, int targetId)
    {
        var flies = skill.iFlyingFX != 0;
        var missiles = skill.Is(SkillKind.Arrow) ? m_pTbl_Type_2.Find(skill.dwID)?.iNumArrow ?? 1 : 1;
        var release = MagicMessage.Between(skill.dwID, sourceId, targetId).At(m_vTargetPos) with { Data3 = flies ? AddIdx(skill.dwID, missiles) : 0 };
        release.Send(flies ? Packets.MAGIC_FLYING : Packets.MAGIC_EFFECTING);
        return release;
    }

    private void Launch(__TABLE_UPC_SKILL skill, MagicRecord release)
    {
        var animation = ShootsQuarrel(Me, skill) ? ANI_SHOOT_QUARREL_B : skill.iSelfAnimID2;
        PlayOwnRelease(animation >= 1 ? animation : ReleaseOfShot(skill.iSelfAnimID1), OkBecerisi25(skill) && CPlayerBase.s_bAniKesme85);
        StopCastEffect(MyId, skill);
        if (skill.Is(SkillKind.Arrow))
        {
            KomboDamga82(skill, true);
            FlyingType2(skill, MyId, m_iTarget, release);
        }
        else
        {
            SendBolt(skill, MyId, m_iTarget, m_vTargetPos, release.Data3);
        }
    }

    private static void PlayOwnRelease(int animation, bool isCut = false)
    {
        (Me.m_iMagicAni, Me.m_fCastFreezeTime) = (animation, 0);
        if (animation >= 1 && !isCut)
            Me.Action(PSA_SPELLMAGIC, false);
        else if (CPlayerBase.s_bAniKesme85 || !Me.OfflineCastAnimRunning())
            Me.Action(PSA_BASIC, true);
        else
            Me.OfflineCastAnimRelease();
    }

    private void StartSilentCast(__TABLE_UPC_SKILL skill, int targetId)
    {
        (m_dwCastingStateNonAction, m_fCastTimeNonAction) = (1, Seconds(skill.iCastTime));
        m_dwNonActionMagicID = skill.dwID;
        m_iNonActionMagicTarget = targetId;
        m_dwOfflinePendingCooldownID = skill.dwID;
        StartCastEffect(MyId, skill);
    }

    private void TickSilentCast()
    {
        if (m_dwCastingStateNonAction != 1 || (m_fCastTimeNonAction -= s_fSecPerFrm) >= 0)
            return;
        if (s_pTbl_Skill.Find(m_dwNonActionMagicID) is { } skill)
        {
            SendWithBeam(skill, m_iNonActionMagicTarget);
            if (m_dwOfflinePendingCooldownID == 0 || m_dwOfflinePendingCooldownID == skill.dwID)
                SetSkillCooldown(skill);
            m_dwOfflinePendingCooldownID = 0;
            SayUsed(skill);
        }
        ResetSilentCast();
    }

    private void ResetSilentCast()
    {
        m_dwCastingStateNonAction = 0;
        m_fCastTimeNonAction = 0;
        m_dwNonActionMagicID = 0;
        m_iNonActionMagicTarget = -1;
    }

    private void ForgetCasts()
    {
        ResetSilentCast();
        m_fDelay = 0;
        m_fBuyuGecen85 = 0;
        m_dwOfflinePendingCooldownID = 0;
        _castsGivenUp = 0;
    }
}
