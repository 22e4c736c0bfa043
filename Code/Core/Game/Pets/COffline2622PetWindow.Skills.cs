using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The pet's skills: what they are, and their use from the pet's bar.
public sealed partial class COffline2622PetWindow
{
    /// <summary>The "needed skill" by which the skill table marks those of pets.</summary>
    public const int PET_SKILL_CLASS = 1000;

    /// <summary>The pet's plain attack.</summary>
    public const uint SKILL_DESIGNATED_ATTACK = 301000;

    public const int PAGE_SKILLS = 10;

    private const uint FirstPetSkill = 300000;
    private const int OnMonster = 7;
    private const float TenthsOfSecond = 10;

    /// <summary>The real time until which the pet may not use a skill again.</summary>
    public static readonly Dictionary<uint, float> s_Recast = [];

    /// <summary>All skills of pets, by the level that they need.</summary>
    public readonly List<__TABLE_UPC_SKILL> m_Skills = [];

    public readonly __IconItemSkill?[] m_pSkillIcons = new __IconItemSkill?[PAGE_SKILLS];
    public int m_iSkillPage;

    /// <summary>The chosen one of <see cref="m_Skills"/>, -1 for none.</summary>
    public int m_iSkillSel = -1;

    /// <summary>Has the pet use a skill, or tells the player why it cannot.</summary>
    public static void UseSkill(uint id)
    {
        var (pet, now) = (COffline2622Pet.State, (float)Utilities.RealTime());
        if (!pet.Out)
            SystemMsg(Q7Lang.Ui("Your pet is not out."));
        else if (CGameBase.s_pTbl_Skill.Find(id) is not { } skill)
            return;
        else if (s_Recast.GetValueOrDefault(id) > now)
            SystemMsg(Q7Lang.Ui("The pet cannot use this skill yet."));
        else if (pet.Level < skill.iNeedLevel)
            SystemMsg(Q7Lang.Ui("The pet's level is too low for this skill."));
        else if (pet.Mp < skill.iExhaustMSP)
            SystemMsg(Q7Lang.Ui("The pet does not have enough MP."));
        else if (CGameBase.s_pPlayer is { } me)
            UseOn(skill, skill.iTarget == OnMonster ? CGameProcedure.s_pProcMain!.ChosenTarget : me.IDNumber());
    }

    /// <summary>Somebody has used a skill. If it was the pet, that has to wait now, but not for one that another order came before.</summary>
    public static void NoteUse(int user, __TABLE_UPC_SKILL skill)
    {
        if (user == COffline2622Pet.State.Nid && skill.iReCastTime >= 1)
            s_Recast[skill.dwID] = (float)Utilities.RealTime() + skill.iReCastTime / TenthsOfSecond;
    }

    /// <summary>An icon for a skill; one that cannot be used shows a riddle.</summary>
    public static __IconItemSkill SkillIcon(__TABLE_UPC_SKILL skill, CQ7UIBase parent, _RECT place, bool usable)
    {
        var icon = new __IconItemSkill
        {
            m_pUnionPtr0 = skill, szIconFN = usable ? CGameBase.OfflineSkillIconFN(skill.dwID) : @"UI\skillicon_enigma.dxt",
        };
        icon.CreateIcon(icon.szIconFN, parent, UISTYLE_ICON_SKILL, 1);
        icon.PlaceIcon(place);
        icon.pUIIcon!.m_szToolTip = skill.szName;
        return icon;
    }

    public void FillSkills()
    {
        if (m_pPageSkill == null)
            return;
        m_iSkillPage = Math.Clamp(m_iSkillPage, 0, Math.Max(0, (m_Skills.Count - 1) / PAGE_SKILLS));
        DropSkillIcons();
        for (var cell = 0; cell < PAGE_SKILLS; cell++)
        {
            var area = COfflineUI.Find(m_pPageSkill, cell.ToString(CultureInfo.InvariantCulture));
            if (area != null && m_Skills.ElementAtOrDefault(m_iSkillPage * PAGE_SKILLS + cell) is { } skill)
                m_pSkillIcons[cell] = SkillIcon(skill, m_pPageSkill, area.m_rcRegion, COffline2622Pet.State.Level >= skill.iNeedLevel);
        }
        ShowSkillInfo();
    }

    public void ShowSkillInfo()
    {
        var skill = m_Skills.ElementAtOrDefault(m_iSkillSel);
        Tell("str_name", Q7Lang.Ui("Skill: "), skill?.szName is { Length: > 0 } name ? name : skill?.szEngName);
        Tell("str_lv", Q7Lang.Ui("Required level: "), skill?.iNeedLevel);
        Tell("str_mp", "MP: ", skill?.iExhaustMSP);
        Tell("str_auto", Q7Lang.Ui("Auto skill: no"), "");
        Tell("str_item", Q7Lang.Ui("Item: "), skill is { dwExhaustItem: not 0 } ? ItemName(skill.dwExhaustItem) : "-");
        Tell("str_info", "", skill?.szDesc);

        void Tell(string id, string label, object? value) =>
            Text(m_pPageSkill, id, skill == null ? "" : string.Create(CultureInfo.InvariantCulture, $"{label}{value}"));
    }

    private static void UseOn(__TABLE_UPC_SKILL skill, int target)
    {
        if (skill.iTarget == OnMonster && (target < 0 || target == COffline2622Pet.State.Nid || CGameBase.s_pOPMgr?.NPCGetByID(target, true) == null))
        {
            SystemMsg(Q7Lang.Ui("Choose a monster as the target first."));
            return;
        }
        if (COffline2622Pet.Host(COffline2622Pet.HostSkill, "skill"))
            COffline2622Pet.HostSkill!(skill.dwID, target);
    }

    private void ListSkills() => m_Skills.AddRange(CGameBase.s_pTbl_Skill.Select(row => row.Value)
        .Where(skill => skill is { iNeedSkill: PET_SKILL_CLASS, dwID: >= FirstPetSkill }).OrderBy(skill => skill.iNeedLevel).ThenBy(skill => skill.dwID));

    private void DropSkillIcons()
    {
        for (var cell = 0; cell < m_pSkillIcons.Length; cell++)
            DropIcon(ref m_pSkillIcons[cell]);
    }

    // The first click chooses a skill, the next puts it on the pet's bar or takes it off.
    private bool PressSkill(CQ7UIBase icon)
    {
        if (m_pSkillIcons.IndexOfIcon(icon) is not (>= 0 and var cell))
            return false;
        var index = m_iSkillPage * PAGE_SKILLS + cell;
        if (index != m_iSkillSel)
        {
            m_iSkillSel = index;
            ShowSkillInfo();
        }
        else if (COffline2622Pet.State.Level >= m_Skills[index].iNeedLevel)
            COffline2622Pet.ToggleHotkey(m_Skills[index].dwID);
        else
            SystemMsg(Q7Lang.Ui("The pet's level is too low for this skill."));
        return true;
    }
}
