/*
 * Picks the animation number for each thing a character does, from its race, the item classes in
 * its hands and its target. NPCs have a small set of their own, while for players FightingStance
 * turns the two hands into a ready pose. JudgeAnimationBreath shows that pose before a hostile
 * target, and JudgeAnimationAttack counts on from it to reach the blows. Nothing here plays an
 * animation or changes the character; variants are drawn with rand(), so two calls in the same
 * state can differ.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Which animation suits the race, the weapons and the target.
public partial class CPlayerBase
{
    /// <summary>The priests' later mace, which is held like any other.</summary>
    public const byte ITEM_CLASS_MACE_PRIEST_2622 = 181;

    // From these weights on, in tenths, a weapon is held in its second stance.
    private const int HeavyBlade = 50;
    private const int HeavyMace = 80;

    public static int OfflineWeaponClass(int itemClass) => itemClass == ITEM_CLASS_MACE_PRIEST_2622 ? ITEM_CLASS_MACE : itemClass;

    /// <summary>An ITEM_CLASS_ of <see cref="GameDef"/>; -1 for an empty hand.</summary>
    public virtual int ItemClass_RightHand() => ClassOf(RightHandItem);

    /// <inheritdoc cref="ItemClass_RightHand"/>
    public virtual int ItemClass_LeftHand() => ClassOf(LeftHandItem);

    /// <summary>"Bow equipped".</summary>
    public bool YayTakili81() => IsBow(ItemClass_RightHand()) || IsBow(ItemClass_LeftHand());

    /// <summary>How the character stands: players raise their weapons against an enemy, NPCs now and then talk.</summary>
    public short JudgeAnimationBreath()
    {
        if (IsNpcRace)
            return rand() % 10 == 0 ? OneOf(ANI_NPC_TALK0, ANI_NPC_TALK3) : ANI_NPC_BREATH;
        // Without a target IsHostileTarget gets null and returns false, so the character stands
        // relaxed.
        return IsHostileTarget(TargetPointerCheck(false)) ? FightingStance() : ANI_BREATH;
    }

    public short JudgeAnimationWalk() => ANI_WALK;

    public short JudgeAnimationRun() => ANI_RUN;

    public short JudgeAnimationWalkBackward() => ANI_WALK_BACKWARD;

    public short JudgeAnimationAttack()
    {
        if (IsNpcRace)
            return OneOf(ANI_NPC_ATTACK0, ANI_NPC_ATTACK1);
        if (m_iIDTarget == -1)
            return ANI_BREATH;
        // FightingStance gives ANI_BREATH for a staff, which is no weapon stance to count on from,
        // so the blow is borrowed from the dagger.
        if (ItemClass_RightHand() == ITEM_CLASS_STAFF)
            return ANI_DAGGER_ATTACK_A0;
        var stance = FightingStance();
        // This relies on the numbering in GameDef: the two attacks of a stance must directly
        // follow its breath animation.
        return OneOf(stance + 1, stance + 2);
    }

    public short JudgeAnimationGuard() => IsNpcRace ? ANI_NPC_GUARD : ANI_GUARD;

    public short JudgeAnimationStruck() => IsNpcRace ? OneOf(ANI_NPC_STRUCK0, ANI_NPC_STRUCK2) : OneOf(ANI_STRUCK0, ANI_STRUCK2);

    public short JudgeAnimationDying() => IsNpcRace ? ANI_NPC_DEAD0 : OneOf(ANI_DEAD_NEATLY, ANI_DEAD_ROLL);

    public short JudgetAnimationSpellMagic() => (short)m_iMagicAni;

    /// <summary>The animation of a skill of close combat: it has one for one-handed weapons, one for two-handed and one for jamadars.</summary>
    public short Type1Ani25(__TABLE_UPC_SKILL_TYPE_1 skill)
    {
        var right = ItemClass_RightHand();
        if (IsTwoHanded(right) || right is >= ITEM_CLASS_PICKAXE and <= ITEM_CLASS_FISHING_ROD)
            return (short)skill.iAct[1];
        // The left hand counts only when the right is empty: a sword with a jamadar in the left
        // hand takes entry 0, a lone left jamadar entry 2.
        var held = right == ITEM_CLASS_UNKNOWN ? ItemClass_LeftHand() : right;
        return (short)skill.iAct[held == ITEM_CLASS_JAMADAR ? 2 : 0];
    }

    protected static int ClassOf(__TABLE_ITEM_BASIC? item) => OfflineWeaponClass(item?.byClass ?? ITEM_CLASS_UNKNOWN);

    private static bool IsBow(int itemClass) => itemClass is ITEM_CLASS_BOW or ITEM_CLASS_BOW_CROSS or ITEM_CLASS_BOW_LONG;

    /// <summary>
    /// DeathByWeapon uses this list too, so a class added here also changes how victims fall.
    /// </summary>
    private static bool IsTwoHanded(int itemClass) =>
        itemClass is ITEM_CLASS_SWORD_2H or ITEM_CLASS_AXE_2H or ITEM_CLASS_MACE_2H or ITEM_CLASS_POLEARM;

    /// <summary>
    /// Both ends are included: 5 and 7 give 5 + 0, 1 or 2. The last must not lie below the first,
    /// as a span of zero would divide by zero.
    /// </summary>
    private static short OneOf(int first, int last) => (short)(first + rand() % (last - first + 1));

    private short JudgeAnimationMove() => m_eStateMove switch
    {
        PSM_WALK => JudgeAnimationWalk(),
        PSM_RUN => JudgeAnimationRun(),
        PSM_WALK_BACKWARD => JudgeAnimationWalkBackward(),
        _ => JudgeAnimationBreath(),
    };

    private short FightingStance()
    {
        var weight = RightHandItem?.siWeight ?? 0;
        // Maces ignore this and compare with HeavyMace: one of weight 60 is heavy here, yet keeps
        // stance A.
        var heavy = weight >= HeavyBlade;
        // The first match wins, so the pair of blades must stay above the arms for a single sword
        // or axe, which accept anything in the left hand.
        return (ItemClass_RightHand(), ItemClass_LeftHand()) switch
        {
            (ITEM_CLASS_SWORD or ITEM_CLASS_AXE, ITEM_CLASS_SWORD or ITEM_CLASS_AXE) => heavy ? ANI_DUAL_BREATH_B : ANI_DUAL_BREATH_A,
            (ITEM_CLASS_DAGGER, _) => ANI_DAGGER_BREATH_A,
            (ITEM_CLASS_SWORD, _) => heavy ? ANI_SWORD_BREATH_B : ANI_SWORD_BREATH_A,
            (ITEM_CLASS_SWORD_2H, _) => ANI_SWORD2H_BREATH_A,
            (ITEM_CLASS_AXE, _) => heavy ? ANI_AXE_BREATH_B : ANI_AXE_BREATH_A,
            (ITEM_CLASS_AXE_2H or ITEM_CLASS_MACE_2H, _) => ANI_BLUNT2H_BREATH_A,
            (ITEM_CLASS_MACE, _) => weight >= HeavyMace ? ANI_BLUNT_BREATH_B : ANI_BLUNT_BREATH_A,
            (ITEM_CLASS_SPEAR, _) => ANI_SPEAR_BREATH_A,
            (ITEM_CLASS_POLEARM, _) => ANI_POLEARM_BREATH_A,
            (ITEM_CLASS_BOW_CROSS, ITEM_CLASS_UNKNOWN) => ANI_CROSS_BOW_BREATH,
            (ITEM_CLASS_LAUNCHER, _) => ANI_LAUNCHER_BREATH,
            (ITEM_CLASS_UNKNOWN, ITEM_CLASS_BOW) => ANI_BOW_BREATH,
            (ITEM_CLASS_UNKNOWN, >= ITEM_CLASS_SHIELD) => ANI_SHIELD_BREATH_A,
            (ITEM_CLASS_STAFF, _) => ANI_BREATH,
            _ => ANI_NAKED_BREATH_A,
        };
    }
}
