using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

/// <summary>What the slots of the main bar and of the extra bars have in common. A slot holds a skill; an item is there as the skill of its use.</summary>
internal static class SkillSlots
{
    public const int None = -1;

    private const uint TipColor = 0xFF8080FF, PieColor = 0x80FF0000, BandColor = 0xE0FF5A5A;
    private const float TenthsInSecond = 10;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    /// <summary>A record with an icon on the bar; null for a skill that the table lacks.</summary>
    public static __IconItemSkill? NewRecord(CQ7UIBase bar, uint id)
    {
        if (id == 0 || CGameBase.s_pTbl_Skill.Find(id) is not { } skill)
            return null;
        var record = new __IconItemSkill { m_pUnionPtr0 = skill };
        record.CreateIcon(CGameBase.SkillIconFN25(skill, id), bar, UISTYLE_ICON_SKILL, extent: 1);
        SetTip(record);
        return record;
    }

    public static void SetTip(__IconItemSkill record)
    {
        if (record is { pUIIcon: { } icon, pSkill: { } skill })
            (icon.m_szToolTip, icon.m_crToolTip) = ($"[{skill.szName}] {skill.szDesc}", TipColor);
    }

    /// <summary>Greys a skill that cannot be used now, or is not learned yet.</summary>
    public static void Grey(__IconItemSkill? record) => record?.pUIIcon?.SetStyle(
        Main is { } main && (!main.m_pMagicSkillMng.CheckValidSkillMagic(record.pSkill) || main.m_pUISkillTreeDlg.IsUnlearned(record.pSkill))
            ? UISTYLE_ICON_SKILL | UISTYLE_DISABLE_SKILL
            : UISTYLE_ICON_SKILL);

    /// <summary>The skill that using an item casts, if the item was picked up in the bag; else 0.</summary>
    public static uint SkillOfPicked(__IconItemSkill? item) =>
        CQ7UIWndBase.s_sSelectedIconInfo.UIWndSelect.UIWnd == UIWND_INVENTORY
        && item?.pItemBasic is { dwEffectID1: >= UIITEM_TYPE_USABLE_ID_MIN } basic && CGameBase.s_pTbl_Skill.Find(basic.dwEffectID1) != null
            ? basic.dwEffectID1
            : 0;

    /// <summary>Whether a skill is what using an item does, such as a potion.</summary>
    public static bool IsItem(uint id) => id >= UIITEM_TYPE_USABLE_ID_MIN;

    /// <summary>Whether a skill is an item's, or the character has learned it.</summary>
    public static bool IsAtHand(uint id) => IsItem(id) || Main?.m_pUISkillTreeDlg.HasIDSkill((int)id) != false;

    /// <summary>A skill that was kept since before a promotion, under its present number.</summary>
    public static uint OfOwnClass(uint id) => id == 0 || IsAtHand(id) ? id : Main!.m_pUISkillTreeDlg.SuccessorOf(id);

    /// <summary>A skill that was kept on this device, which does not hear of it when the character moves to the other nation.</summary>
    public static uint OfOwnNation(uint id)
    {
        const uint skillsOfANation = 100_000;
        return CGameBase.s_pPlayer?.m_InfoBase.eNation is (1 or 2) and var nation && id / skillsOfANation is 1 or 2
            ? (uint)nation * skillsOfANation + id % skillsOfANation
            : id;
    }

    public static bool Use(__TABLE_UPC_SKILL? skill) => skill != null && CGameBase.s_pPlayer != null && Main?.m_pMagicSkillMng.Ask(skill) == true;

    public static void RenderRecast(__IconItemSkill? record)
    {
        if (record is not { pSkill: { } skill, pUIIcon: { m_bVisible: true } icon }
            || Main?.m_pMagicSkillMng.GetCooldown(skill) is not (>= 0 and var left))
            return;
        var progress = skill.iReCastTime < 1 ? 0 : Math.Clamp(left / (skill.iReCastTime / TenthsInSecond), 0, 1);
        UiDraw.Cooldown(icon.m_rcRegion, progress, PieColor, BandColor);
    }

    /// <summary>Shows how many the bag has of the item that a skill uses up.</summary>
    public static void ShowCount(__IconItemSkill? record, CQ7UIString? text)
    {
        var item = record is { pUIIcon.m_bVisible: true, pSkill: { } skill } ? skill.dwExhaustItem : 0;
        text?.SetVisible(item != 0);
        if (item != 0)
            text?.SetStringAsInt(Main?.m_pUIInventory.GetCountInInvByID(item) ?? 0);
    }
}
