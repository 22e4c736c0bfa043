using static Velquor.Core.GameDef;

namespace Velquor.Core;

// What a cast looks like, whoever casts.
public sealed partial class CMagicSkillMng
{
    // The indices of a caster's own effects; those of missiles begin at 0.
    private const int FirstCastEffect = -1, SecondCastEffect = -2, ReleaseEffect = -3;

    private const int AnyEffect = -1;

    // A skill names two joints in one number.
    private const int SecondJoint = 1000;

    private const int AnimationOfThrow = 30;

    private static int CastJoint(__TABLE_UPC_SKILL skill) => skill.iSelfPart1 % SecondJoint;

    private static void StartCastEffect(int casterId, __TABLE_UPC_SKILL skill)
    {
        Effects?.TriggerBundle(casterId, CastJoint(skill), skill.iSelfFX1, casterId, CastJoint(skill), FirstCastEffect);
        if (Math.Abs(skill.iSelfPart1 / SecondJoint) is > 0 and var second)
            Effects?.TriggerBundle(casterId, second, skill.iSelfFX1, casterId, second, SecondCastEffect);
    }

    /// <summary>Without a skill those of all casts end.</summary>
    private static void StopCastEffect(int casterId, __TABLE_UPC_SKILL? skill = null)
    {
        Effects?.Stop(casterId, casterId, skill?.iSelfFX1 ?? AnyEffect, FirstCastEffect, true);
        Effects?.Stop(casterId, casterId, skill?.iSelfFX1 ?? AnyEffect, SecondCastEffect, true);
    }

    private static bool ShootsQuarrel(CPlayerBase caster, __TABLE_UPC_SKILL skill) =>
        skill.Is(SkillKind.Arrow) && (caster.ItemClass_LeftHand() == ITEM_CLASS_BOW_CROSS || caster.ItemClass_RightHand() == ITEM_CLASS_BOW_CROSS);

    private static int ReleaseOfShot(int aim) => aim is ANI_SHOOT_ARROW_A or ANI_SHOOT_QUARREL_A or AnimationOfThrow ? aim + 1 : 0;

    private static void HoldCast(CPlayerBase caster, __TABLE_UPC_SKILL skill, CPlayerBase? target)
    {
        caster.m_iMagicAni = ShootsQuarrel(caster, skill) ? ANI_SHOOT_QUARREL_A : skill.iSelfAnimID1;
        caster.m_fCastFreezeTime = HeldCastSeconds;
        caster.Action(PSA_SPELLMAGIC, false, target);
    }

    private static bool IsAnotherCasting(CPlayerBase character) => character != s_pPlayer && character.State() == PSA_SPELLMAGIC;

    /// <summary>Whether a character casts already what comes after a skill of which the server tells only now.</summary>
    private static bool IsAtNextCast(CPlayerBase caster, uint skill) =>
        caster.State() == PSA_SPELLMAGIC && caster.CastSkill25 != NoSkill && caster.CastSkill25 != skill;

    private static void PlayRelease(CPlayerBase caster, int animation)
    {
        (caster.m_iMagicAni, caster.m_fCastFreezeTime) = (animation, 0);
        caster.Action(PSA_SPELLMAGIC, false);
    }
}
