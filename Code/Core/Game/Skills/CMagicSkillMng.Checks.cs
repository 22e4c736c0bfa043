using static Velquor.Core.GameDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// Whether the player's character may use a skill. Only CheckValidCondition and CheckValidDistance tell the player why not.
public sealed partial class CMagicSkillMng
{
    /// <summary>"Group of expressions": like <see cref="NeedsNoWeapon"/>.</summary>
    public const uint IFADE_GRUBU84 = 254;

    private const uint NeedsNoWeapon = 9;
    private const int ItemClassesInGroup = 10;
    private const int HighestHealthCost = 9999;
    private const int FirstCommanderNeed = 4000, CommanderFame = 100;
    private const float SecondsBetweenNotices = 1, LongAgo = -1000;

    // How far apart the places are at which the way of a missile is looked at
    private const float Stride = 0.5f;

    // Places are told in tenths of a metre, so whoever has run into a wall or a tree seems to stand a little within it.
    private const float DeepestInWall = 0.3f;

    /// <summary>When the "same effect" notice, or that of an item's needs, was last shown.</summary>
    public float m_fAyniEtkiIleti81 = LongAgo;

    /// <summary>"Commander's skill".</summary>
    public static bool KomutanBecerisi84(__TABLE_UPC_SKILL? skill) =>
        skill != null && (skill.iNeedSkill >= FirstCommanderNeed || skill.iNeedSkill % 10 == 9);

    /// <summary>Whether the player's character is the "commander".</summary>
    public static bool Komutan84() => s_pPlayer?.m_InfoExt.iFame == CommanderFame;

    /// <summary>"Wizard's cast": it may end with its animation, before its time.</summary>
    public static bool BuyucuDokum85(__TABLE_UPC_SKILL? skill) =>
        skill is { iCastTime: > 0 } && !skill.Is(SkillKind.Arrow) && CPlayerBase.s_bAniKesme85 && s_pPlayer?.m_InfoBase.eClass % 100 is 3 or 9 or 10;

    /// <summary>"Arrow skill": the bow is drawn, and the arrow leaves at a point of that animation.</summary>
    public static bool OkBecerisi25(__TABLE_UPC_SKILL? skill) => skill is { iCastTime: > 0, iFlyingFX: not 0 } && skill.Is(SkillKind.Arrow);

    public bool IsCasting() => s_pPlayer is { } me && (me.State() == PSA_SPELLMAGIC || me.m_dwMagicID != NoSkill || me.m_bStun || m_fDelay > 0);

    public bool HasRequiredMana(__TABLE_UPC_SKILL skill) => Me.m_InfoExt.iMSP >= skill.iExhaustMSP;

    public bool HasRequiredHealth(__TABLE_UPC_SKILL skill) => skill.iExhaustHP > HighestHealthCost || Me.m_InfoBase.iHP >= skill.iExhaustHP;

    public bool HasEquippedRequiredItemGroup(__TABLE_UPC_SKILL skill) => !IsBlowOfEmptyHand(skill)
        && (skill.dwNeedItem is 0 or NeedsNoWeapon or IFADE_GRUBU84
        || skill.dwNeedItem == Me.ItemClass_LeftHand() / ItemClassesInGroup || skill.dwNeedItem == Me.ItemClass_RightHand() / ItemClassesInGroup);

    public bool HasRequiredWeaponEquipped(__TABLE_UPC_SKILL skill) => skill.dwNeedItem is NeedsNoWeapon or IFADE_GRUBU84 || Me.HasWeaponEquipped();

    public bool CheckValidSkillMagic(__TABLE_UPC_SKILL? skill) =>
        skill != null && HasRequiredMana(skill) && HasRequiredHealth(skill) && HasEquippedRequiredItemGroup(skill)
        && HasRequiredWeaponEquipped(skill) && HasRequiredExhaustItem(skill) && !CUISkillTreeDlg.OfflineSkillQuestLocked(skill);

    public bool CheckValidCondition(int targetId, __TABLE_UPC_SKILL skill)
    {
        if (COffline2622Anger.BlockAngerSkill(this, skill))
            return false;
        if (CUISkillTreeDlg.OfflineSkillQuestLocked(skill))
            return Refuse(CUISkillTreeDlg.OfflineSkillQuestText(skill));
        return CheckClass(skill) && CheckCosts(skill) && CheckExhaustItem(skill)
            && CheckLastingHeal(skill) && CheckSameBuff(targetId, skill) && CheckLineOfSight(targetId, skill);
    }

    /// <param name="bSessiz25">"Silent": the player is not told.</param>
    public bool CheckValidDistance(__TABLE_UPC_SKILL skill, __Vector3 position, float targetRadius, bool bSessiz25 = false)
    {
        if (IsInRange(skill, Me.Distance(position), targetRadius + 1))
            return true;
        if (!bSessiz25)
            Say(IDS_SKILL_FAIL_SOFAR, LineColor.Yellow, skill);
        return false;
    }

    /// <summary>Whether the skill is "ready" for the auto-hunt to use on a target. One that only waits for a shot to end comes before the next.</summary>
    public bool GenieHazir25(__TABLE_UPC_SKILL? skill, CPlayerBase? target)
    {
        if (skill == null || s_pPlayer?.IsAlive() != true || !CheckValidSkillMagic(skill) || GetCooldown(skill) > 0)
            return false;
        return (target == null || target == Me || CheckValidDistance(skill, target.Position(), target.Radius(), true) && WouldArrive(target, skill))
            && !IsBusyFor(skill) && !KomboErken82(skill); // or the player would read of each skill that has to wait for the last one
    }

    /// <summary>Whether the player's character has a buff of the same kind, which would refuse this one or be lost by it.</summary>
    public bool HasBuffLike(__TABLE_UPC_SKILL skill) =>
        skill.Is(SkillKind.Buff) && m_pTbl_Type_4.Find(skill.dwID) is { } row && (IsInForce(row.iBuffType) || m_ListBuffTypeID.ContainsKey(row.iBuffType));

    /// <summary>"The same effect is there": tells the player so, and is always false.</summary>
    public bool AyniEtkiVar81() => RefuseSeldom(Q7Lang.L("An effect of the same kind is already active.", "Aynı türde bir etki zaten etkin."));

    // A blow reaches as far as what the right hand holds: with a bow in the left one nobody, not even on the spot.
    private static bool IsBlowOfEmptyHand(__TABLE_UPC_SKILL skill) =>
        skill.iValidDist <= 0 && skill.Is(SkillKind.Melee) && Me.HeldInRightHand == null && Me.HasWeaponEquipped();

    private bool CheckClass(__TABLE_UPC_SKILL skill)
    {
        var (need, ownClass) = (skill.iNeedSkill, Me.m_InfoBase.eClass);
        if (!KomutanBecerisi84(skill))
            return need == 0 || IsOfGroup(need, GetRepresentClass(ownClass)) || Refuse(IDS_SKILL_FAIL_DIFFURENTCLASS);
        if ((need >= FirstCommanderNeed ? need % 1000 : need / 10) != ownClass)
            return Refuse(IDS_SKILL_FAIL_DIFFURENTCLASS);
        return Komutan84() || Refuse("Bu beceriyi yalnız savaş komutanı kullanabilir.");
    }

    // A need is ten times a class and a tree. Each group has one class to begin with and two that follow, in both nations.
    private static bool IsOfGroup(int need, int group)
    {
        const int FirstClass = 1, FirstLaterClass = 5;
        var (nation, rank) = (need / 1000, need / 10 % 100);
        return group is < CLASS_REPRESENT_WARRIOR or > CLASS_REPRESENT_PRIEST
            || (nation is NATION_DORVASK or NATION_VANTIEL && (rank == FirstClass + group || rank - FirstLaterClass - 2 * group is 0 or 1));
    }

    private bool CheckCosts(__TABLE_UPC_SKILL skill)
    {
        if (!HasRequiredMana(skill))
        {
            return GetRepresentClass(Me.m_InfoBase.eClass) switch
            {
                CLASS_REPRESENT_WARRIOR or CLASS_REPRESENT_ROGUE => Refuse(IDS_SKILL_FAIL_LACK_SP),
                CLASS_REPRESENT_WIZARD or CLASS_REPRESENT_PRIEST => Refuse(IDS_MSG_CASTING_FAIL_LACK_MP),
                _ => false,
            };
        }
        if (!HasRequiredHealth(skill))
            return Refuse(IDS_SKILL_FAIL_LACK_HP);
        if (!HasEquippedRequiredItemGroup(skill))
            return Refuse(IDS_SKILL_FAIL_INVALID_ITEM);
        return HasRequiredWeaponEquipped(skill) || Refuse(IDS_SKILL_FAIL_PLEASE_EQUIP_YOUR_WEAPON);
    }

    private bool CheckLastingHeal(__TABLE_UPC_SKILL skill) =>
        !skill.Is(SkillKind.Health) || skill.iTarget != SkillTarget.Self
        || (m_pTbl_Type_3.Find(skill.dwID) is { } row && !(IsLastingHeal(row) && m_ListBuffTypeID.ContainsKey(BuffType.LastingHeal)));

    private bool CheckSameBuff(int targetId, __TABLE_UPC_SKILL skill)
    {
        if (!skill.Is(SkillKind.Buff) || (skill.iTarget != SkillTarget.Self && targetId != MyId))
            return true;
        if (m_pTbl_Type_4.Find(skill.dwID) is not { } row)
            return skill.dw1stTableType == SkillKind.Transformation;
        return !IsInForce(row.iBuffType) || AyniEtkiVar81();
    }

    /// <summary>Whether nothing stands between the player's character and a target, as far as that matters to the skill.</summary>
    public static bool IsInSight(CPlayerBase target, __TABLE_UPC_SKILL skill)
    {
        var mustBeSeen = skill.iTarget switch
        {
            SkillTarget.Npc or SkillTarget.Anybody => true,
            SkillTarget.Enemy => Me.IsHostileTarget(target),
            SkillTarget.DeadFriend => !Me.IsHostileTarget(target) && target.IsDead(),
            _ => false,
        };
        return !mustBeSeen || CPlayerMySelf.IsStruckBy(target) || !IsCovered(target, Me.Position());
    }

    /// <summary>Whether a wall, a fence, a closed gate or the like would stand between a target and the player's character at some place.</summary>
    public static bool IsCovered(CPlayerBase target, __Vector3 place)
    {
        var waist = place + new __Vector3(0, Me.Height() / 2, 0);
        var direction = Waist(target) - waist;
        var distance = direction.Magnitude();
        direction.Normalize();
        return ACT_WORLD?.CheckCollisionWithShape(waist, direction, distance - DeepestInWall) == true || IsGateBefore(waist, direction, distance - target.Radius());
    }

    /// <summary>
    /// Whether a skill would also get over the ground between the player's character and a target in sight. What flies starts a little
    /// higher than this takes it to, so whoever aims himself may try.
    /// </summary>
    public static bool WouldArrive(CPlayerBase target, __TABLE_UPC_SKILL skill)
    {
        if (!IsInSight(target, skill) || (skill.iFlyingFX != 0 && WouldGraze(target)))
            return false;
        var (from, way) = (Waist(Me), Waist(target) - Waist(Me));
        var distance = way.Magnitude();
        for (var flown = Stride; skill.iFlyingFX != 0 && flown < distance - target.Radius(); flown += Stride)
        {
            var place = from + way * (flown / distance);
            if (place.y < ACT_WORLD?.GetHeightWithTerrain(place.x, place.z))
                return false;
        }
        return true;
    }

    // It leaves the hands, not the waist. Who goes round a pillar would stop as soon as he sees past it, and shoot into its edge for ever.
    private static bool WouldGraze(CPlayerBase target)
    {
        const float ShareOfHeight = 0.73f, Beside = 0.25f, CloseBy = 4;
        var way = Waist(target) - Waist(Me);
        if (way.Magnitude() < CloseBy)
            return false;
        var side = new __Vector3(way.z, 0, -way.x);
        side.Normalize();
        var hands = Me.Position() + new __Vector3(0, Me.Height() * ShareOfHeight, 0);
        return IsHidden(hands + side * Beside) || IsHidden(hands - side * Beside);

        bool IsHidden(__Vector3 from)
        {
            var direction = Waist(target) - from;
            var distance = direction.Magnitude();
            direction.Normalize();
            return ACT_WORLD?.CheckCollisionWithShape(from, direction, distance) == true;
        }
    }

    // A look from afar finds no gate, but each arrow ends there.
    private static bool IsGateBefore(__Vector3 from, __Vector3 direction, float distance)
    {
        for (var seen = Stride; seen < distance; seen += Stride)
        {
            if (ACT_WORLD?.CheckCollisionWithShape(from + direction * seen, direction, Stride) == true)
                return true;
        }
        return false;
    }

    private static __Vector3 Waist(CPlayerBase character) => character.Position() + new __Vector3(0, character.Height() / 2, 0);

    private bool CheckLineOfSight(int targetId, __TABLE_UPC_SKILL skill) =>
        CharacterGetByID(targetId, false) is not { } target || IsInSight(target, skill) || Refuse(IDS_SKILL_FAIL_OBJECT_BLOCK);

    private bool IsInRange(__TABLE_UPC_SKILL skill, float distance, float leeway)
    {
        if (skill.iValidDist > 0 && distance <= skill.iValidDist + leeway)
            return true;
        if (skill.Is(SkillKind.Melee) && distance <= RangeOf(ITEM_SLOT_HAND_RIGHT) + leeway)
            return true;
        return skill.Is(SkillKind.Arrow) && m_pTbl_Type_2.Find(skill.dwID) is { } arrow
            && distance <= ((RangeOf(ITEM_SLOT_HAND_LEFT) ?? RangeOf(ITEM_SLOT_HAND_RIGHT) ?? 0) + leeway) * arrow.iAddDist / 100;
    }

    private float? RangeOf(int slot) => Main.m_pUIInventory.m_pMySlot[slot]?.pItemBasic?.siAttackRange / 10f;

    private bool Refuse(uint text) => Refuse(fmt.format_text_resource(text));

    private bool Refuse(string text)
    {
        Main.MsgOutputBilgi(text, LineColor.Yellow);
        return false;
    }

    private bool RefuseSeldom(string text)
    {
        if (TimeGet() - m_fAyniEtkiIleti81 <= SecondsBetweenNotices)
            return false;
        m_fAyniEtkiIleti81 = TimeGet();
        return Refuse(text);
    }
}
