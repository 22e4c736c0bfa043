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
    private const float SecondsBetweenNotices = 1, LongAgo = -1000, LongestBetweenShots = 4;

    /// <summary>When the "same effect" notice, or that of an item's needs, was last shown.</summary>
    public float m_fAyniEtkiIleti81 = LongAgo;

    // The last target that could not be seen, and when that was
    private (int Target, float Time) _hidden;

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
        return (target == null || target == Me || CheckValidDistance(skill, target.Position(), target.Radius(), true) && Sight.WouldArrive(target, skill))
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
        return Komutan84() || Refuse(Q7Lang.L("Only the war commander can use this skill.", "Bu beceriyi yalnız savaş komutanı kullanabilir."));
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

    // An archer's attack goes on while something hides its target. He is told with the first shot, not with each.
    private bool CheckLineOfSight(int targetId, __TABLE_UPC_SKILL skill)
    {
        if (CharacterGetByID(targetId, false) is not { } target || Sight.IsOpen(target, skill))
            return true;
        var isTold = Me.m_bAttackContinous && Me.ShootsWith(skill) && _hidden.Target == targetId && TimeGet() - _hidden.Time < LongestBetweenShots;
        _hidden = (targetId, TimeGet());
        return !isTold && Refuse(IDS_SKILL_FAIL_OBJECT_BLOCK);
    }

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
