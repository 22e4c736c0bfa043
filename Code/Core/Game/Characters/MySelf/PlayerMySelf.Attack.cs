using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The reach of the player's character, and the attack that repeats by itself.
public sealed partial class CPlayerMySelf
{
    // The plain shot of a class is its skill of this number; classes without one take the first id.
    private const uint ShotSkillOfClass = 3;
    private const uint CommonShotSkill = 102003;
    private const uint LauncherSkill = 102009;
    private const float ShotPause = 0.15f;

    // The cosine of the angle to either side within which a target can be struck
    private const float FacingTarget = 0.7f;

    // Nobody can turn to a target that stands on his own spot.
    private const float Inside = 0.3f;

    // The slowest weapon has struck by then.
    private const float LongestSwing = 1;

    // Within a fight the next blow has come by then, also on a slow line.
    private const float LongestPause = 3;

    // In metres. Monsters strike from here at most, or a shot at one left behind would end in the wall that now hides it.
    private const float FarthestBite = 3;

    public bool m_bAttackContinous;

    /// <summary>When the last attack or shot was made.</summary>
    public float m_fAttackTimeRecent = TimeGet();

    /// <summary>The server tells of a death before the blow has landed. Until then the character keeps to its target, which would go on standing otherwise.</summary>
    public bool IsFinishing => m_eState == PSA_ATTACK && TargetPointerCheck(true) is { m_fTimeAfterDeath: > 0 and < LongestSwing } victim && victim.IsAlive();

    // With any camera but the free one the view would swing round. Who hunts by himself wants just that.
    private static bool WalksByItself =>
        (CGameProcedure.s_pEng?.m_eViewPoint == GameEngDef.VP_THIRD_PERSON || COffline2622Genie.IsHunting) && !WayRound.IsLeading;

    private __TABLE_UPC_SKILL? Shot => ItemClass_LeftHand() is ITEM_CLASS_BOW or ITEM_CLASS_BOW_LONG || ItemClass_RightHand() == ITEM_CLASS_BOW_CROSS
        ? ShotOfBow()
        : ItemClass_RightHand() == ITEM_CLASS_LAUNCHER ? s_pTbl_Skill.Find(LauncherSkill) : null;

    private float AttackSpeed => m_fAttackDelta > 0 ? m_fAttackDelta : 1;

    /// <summary>Ends the repeated attack, or starts it when the target lives; true when it is on.</summary>
    public bool ToggleAttackContinous() =>
        IsAlive() && (m_bAttackContinous = !m_bAttackContinous && s_pOPMgr?.CharacterGetByID(m_iIDTarget, true) != null);

    public bool IsAttackableTarget(CPlayerBase? pTarget, bool bMeasureAngle = true)
    {
        if (pTarget == null || pTarget.IsDead() || m_fFlickeringFactor != 1 || !IsHostileTarget(pTarget) || !IsWithinReach(pTarget))
            return false;
        var level = Flat(pTarget.Position() - Position()); // the character turns, but never looks up to one that stands close by and higher
        return !bMeasureAngle || level.Magnitude() < Inside || Unit(Direction()).Dot(Unit(level)) > FacingTarget;
    }

    public float DistanceExceptRadius(CPlayerBase? pTarget) => pTarget == null ? 0 : Distance(pTarget.Position()) - TouchingDistance(pTarget);

    /// <summary>From how far the target can be hit with what the character holds.</summary>
    public float AttackableDistance(CPlayerBase? pTarget)
    {
        if (pTarget == null)
            return 0;
        var weapon = HeldInRightHand ?? (HeldInLeftHand is { byAttachPoint: ITEM_POS_TWOHANDLEFT } bow ? bow : null);
        return TouchingDistance(pTarget) + (weapon?.siAttackRange ?? 0) / 10f;
    }

    /// <summary>Whether it is near enough to a target to strike it, or to shoot. No enemy is struck through a fence or a closed gate; of shots see <see cref="IsShotBlocked"/>.</summary>
    public bool IsWithinReach(CPlayerBase target) => Distance(target.Position()) <= AttackableDistance(target)
        && (Shoots || target.m_pShapeExtraRef != null || !IsHostileTarget(target) || IsStruckBy(target) || !Sight.IsCovered(target, Position()));

    /// <summary>
    /// Whether a target strikes at it, and so can be struck and shot: monsters bite past the trunk of a tree, and from within it. Players strike past
    /// the corner of a wall at whoever touches it, while for him the wall begins at once.
    /// </summary>
    public static bool IsStruckBy(CPlayerBase target) => TimeGet() - target.m_fStruckAtMe < LongestPause && s_pPlayer?.Distance(target.Position()) < FarthestBite;

    /// <summary>What the character has in its right hand, also in a form that does not show it.</summary>
    public __TABLE_ITEM_BASIC? HeldInRightHand => Held(RightHandItem, ITEM_SLOT_HAND_RIGHT);

    /// <inheritdoc cref="HeldInRightHand"/>
    public __TABLE_ITEM_BASIC? HeldInLeftHand => Held(LeftHandItem, ITEM_SLOT_HAND_LEFT);

    /// <summary>Whether it attacks with shots, each of which is a skill.</summary>
    public bool Shoots => Shot != null;

    /// <summary>Whether a skill is the one with which it attacks.</summary>
    public bool ShootsWith(__TABLE_UPC_SKILL skill) => Shot?.dwID == skill.dwID;

    /// <summary>The item that it has run out of and would shoot with; 0 while it can attack.</summary>
    public uint MissingMissile => Shot is { } shot && Main?.m_pMagicSkillMng?.HasRequiredExhaustItem(shot) == false ? shot.dwExhaustItem : 0;

    /// <summary>Whether it could shoot a target from here, but for a wall, a tree or a rise of the ground. Who strikes walks round them.</summary>
    public bool IsShotBlocked(CPlayerBase target) => Shot is { } shot && IsAttackableTarget(target, false) && !Sight.WouldArrive(target, shot);

    public override int ItemClass_RightHand() => ClassOf(HeldInRightHand);

    public override int ItemClass_LeftHand() => ClassOf(HeldInLeftHand);

    public bool HasWeaponEquipped() => IsWeapon(HeldInRightHand) || IsWeapon(HeldInLeftHand);

    private __TABLE_ITEM_BASIC? Held(__TABLE_ITEM_BASIC? shown, int slot) =>
        m_iOfflineTransformSkill != 0 && Main?.m_pUIInventory is { } inventory ? inventory.m_pMySlot[slot]?.pItemBasic : shown;

    private static bool IsWeapon(__TABLE_ITEM_BASIC? item) => item != null && IsItemClassWeapon(OfflineWeaponClass(item.byClass));

    private float TouchingDistance(CPlayerBase target) => (m_Chr.Radius() + target.Radius()) / 2;

    private void TickAttack()
    {
        if (IsFinishing)
            return;
        // Who stops being an enemy, as after a duel, is not run after, nor is a dead player, who will rise again somewhere else.
        if (TargetPointerCheck(false) is not { } target || !IsHostileTarget(target) || target is CPlayerOther && target.IsDead())
        {
            Main?.CommandEnableAttackContinous(false, null);
            return;
        }
        var now = TimeGet();
        if (!(Shot is { } shot ? Shoot(target, shot, now) : Strike(target, now)))
            return;
        m_fAttackTimeRecent = now;
        Main?.PlayBGM_Battle(); // who chose an enemy from afar comes near it only now
        Main?.CommandSitDown(false, false, false);
    }

    private __TABLE_UPC_SKILL? ShotOfBow()
    {
        var ofClass = s_pTbl_Skill.Find(m_InfoBase.eClass * 1000u + ShotSkillOfClass);
        return IsFlyingSkill(ofClass) ? ofClass : s_pTbl_Skill.Find(CommonShotSkill);
    }

    private bool Shoot(CPlayerBase target, __TABLE_UPC_SKILL skill, float now)
    {
        var interval = skill.dwID == LauncherSkill ? CastSeconds(skill) : (CastSeconds(skill) + ShotPause) / AttackSpeed;

        // A shot is a skill: a key or thumb that walks on would break it off, and it would put the aim of another one away.
        var isOnWay = Main?.IsWalkedByKey == true || WayRound.IsLeading || (m_bTargetOrPosMove && m_iMoveTarget == target.IDNumber());
        if (target.IsDead() || isOnWay || now <= m_fAttackTimeRecent + interval || Main?.m_pMagicSkillMng is not { m_dwRegionMagicState: CMagicSkillMng.NotAiming } skills)
            return false;
        if (WalksByItself && !skills.IsCasting() && !skills.CheckValidDistance(skill, target.Position(), target.Radius(), true))
        {
            Approach(target);
            return false;
        }
        if (!skills.MsgSend_MagicProcess(target.IDNumber(), skill) && MissingMissile != 0)
            Main.CommandEnableAttackContinous(false, null); // or he would read with every shot that he has no arrows
        return true;
    }

    private bool Strike(CPlayerBase target, float now)
    {
        var interval = RightHandItem is { } weapon && m_pItemPlugExts[PLUG_POS_RIGHTHAND] is { } ext
            ? weapon.siAttackInterval / 100f * (ext.siAttackIntervalPercentage / 100f)
            : 1;
        if (now <= m_fAttackTimeRecent + interval / AttackSpeed || Main?.m_pMagicSkillMng?.IsCasting() == true)
            return false;
        if (!IsAttackableTarget(target))
        {
            Approach(target);
            return false;
        }
        Main?.MsgSend_Attack(target.IDNumber(), interval, DistanceExceptRadius(target));
        if (m_eState is not (PSA_ATTACK or PSA_SPELLMAGIC))
            Action(PSA_ATTACK, true, target);
        return true;
    }

    private void Approach(CPlayerBase target)
    {
        if (WalksByItself)
        {
            RotateTo(target);
            if (!m_bTargetOrPosMove && !IsWithinReach(target))
            {
                Main?.CommandMove(MD_FORWARD, true);
                if (IsMovingNow())
                    SetMoveTargetID(target.IDNumber());
                else
                    WayRound.SetOutAfter(target);
            }
        }
        if (m_eState is not (PSA_SPELLMAGIC or PSA_SITDOWN))
            Action(PSA_BASIC, true);
    }
}
