using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The timing of casts and shots, for the skills.
public partial class CPlayerBase
{
    public const uint NoSkill = 0xFFFFFFFF;

    /// <summary>The type table of skills that send something flying.</summary>
    protected const uint FlyingSkillType = 2;

    private const float ShortestHurriedCast = 0.3f;
    private const float CastSlack = 1.03f;
    private const float FastestCast = 2.5f;
    private const float ArrowReleaseShare = 0.3625f;
    private const float EarliestArrowRelease = 0.35f;

    /// <summary>The animation of the cast.</summary>
    public int m_iMagicAni;

    /// <summary>How long it holds its last frame.</summary>
    public float m_fCastFreezeTime;

    public uint m_dwCastSkill25 = NoSkill;

    /// <summary>The skill that <see cref="m_fCastAniSpeed25"/> was worked out for.</summary>
    public uint m_dwCastAniSkill25 = NoSkill;

    public float m_fCastAniSpeed25 = 1;

    /// <summary>The skill that is being cast, or <see cref="NoSkill"/>.</summary>
    public virtual uint CastSkill25 => m_dwCastSkill25;

    /// <summary>"Spell range": how far the skill that is being cast reaches; -1 when that is not known.</summary>
    public virtual int BuyuMenzil25 => -1;

    /// <summary>"Cast factor": how much longer casts take while attacks are slowed.</summary>
    public float DokumCarpani84() => m_fAttackDelta is > 0 and < 1 ? 1 / m_fAttackDelta : 1;

    /// <summary>The speed at which the animation of the cast plays.</summary>
    public float CastAniSpeed25()
    {
        if (CastSkill25 != m_dwCastAniSkill25)
        {
            m_dwCastAniSkill25 = CastSkill25;
            m_fCastAniSpeed25 = SpeedToFitCast(s_pTbl_Skill.Find(CastSkill25));
        }
        return m_fCastAniSpeed25;
    }

    /// <summary>"Share of the cast's movement": from 0 to 1 through its animation; -1 when that does not play.</summary>
    public float DokumHareketOrani85()
    {
        if (m_eState != PSA_SPELLMAGIC || m_Chr.AniIndexCur() != m_iMagicAni || m_Chr.AniDataCur() is not { } data)
            return -1;
        var frames = data.fFrmEnd - data.fFrmStart;
        return frames > 0 ? (m_Chr.FrmCur() - data.fFrmStart) / frames : -1;
    }

    /// <summary>"Arrow release time": the seconds from the start of a shot until the arrow leaves the bow.</summary>
    public float OkBirakSure81(__TABLE_UPC_SKILL? skill) =>
        skill == null ? 0 : MathF.Max(EarliestArrowRelease, (SecondsOfAnimation(skill.iSelfAnimID1) ?? CastSeconds(skill)) * ArrowReleaseShare);

    public bool OfflineCastAnimRunning() => m_eState == PSA_SPELLMAGIC && !HasAnimationEnded;

    /// <summary>Lets a cast that holds its last frame end.</summary>
    public void OfflineCastAnimRelease()
    {
        m_eStateNext = PSA_BASIC;
        m_Chr.m_FrmCtrl.fFreezeTime = _unanimatedTimeLeft = 0;
    }

    protected static float CastSeconds(__TABLE_UPC_SKILL skill) => skill.iCastTime / 10f;

    protected static bool IsFlyingSkill(__TABLE_UPC_SKILL? skill) =>
        skill is { dw1stTableType: FlyingSkillType } or { dw2ndTableType: FlyingSkillType };

    private float? SecondsOfAnimation(int animation) =>
        m_Chr.AniCtrl()?.DataGet(animation) is { fFrmPerSec: > 0 } data ? (data.fFrmEnd - data.fFrmStart) / data.fFrmPerSec : null;

    private float SpeedToFitCast(__TABLE_UPC_SKILL? skill)
    {
        if (s_bAniKesme85 || skill == null || CMagicSkillMng.OkBecerisi25(skill) || SecondsOfAnimation(m_iMagicAni) is not { } length)
            return 1;
        var cast = CastSeconds(skill) * DokumCarpani84();
        return cast >= ShortestHurriedCast && length > cast * CastSlack ? MathF.Min(FastestCast, length / cast) : 1;
    }
}
