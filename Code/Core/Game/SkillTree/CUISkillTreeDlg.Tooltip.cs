/*
 * Draws the skill window and the tooltip lines. In each frame OnRender hides the lines, draws the
 * children, and lets a highlighted skill icon or the tab under the pointer show them again, so a
 * line stays only while something claims it. _explained remembers whose texts the lines hold, and
 * Explain or TabText runs only when that subject changes. BindTooltip has to find the labels
 * before any text can show, and ForgetTooltip lets go of them.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Drawing, and the six lines that explain the skill or the tab under the pointer.
public sealed partial class CUISkillTreeDlg
{
    private const uint TextAnyWeapon = 4303, TextFirstLauncher = 4304, TextFirstArmour = 4308, TextFirstWeapon = 4312, TextNoWeapon = 4328;
    private const uint TextNoMana = 4320, TextMana = 4323, TextLevel = 4324, TextPoints = 4325;
    private const uint TextRelatedItem = 4321, TextNoRelatedItem = 4322, TextUsedItem = 4329, TextNoUsedItem = 4330;
    private const uint TextCommonTab = 6035, TabTextsOfAGroup = 8;

    // Each of four stones that skills use up goes with the scroll of its class.
    private const uint FirstStone = 379063000, LastStone = 379066000, StoneToScroll = 4000;

    // The skill or the tab whose texts stand in the lines: they are written once, not in every frame.
    private (__TABLE_UPC_SKILL? Skill, int Tab)? _explained;
    /// <summary>
    /// The same labels as the fields below, gathered for the loops. It is empty until BindTooltip,
    /// and an entry may be null.
    /// </summary>
    private CQ7UIString?[] _lines = [];

    public CQ7UIString? m_pStr_info, m_pStr_skill_mp, m_pStr_skill_point, m_pStr_skill_item0, m_pStr_skill_item1, m_pStr_skill_item2;

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        // The lines are hidden and shown in each frame; the engine's window must only hear of the outcome.
        UiNative25.ErteleBasla87();
        try
        {
            TooltipRenderDisable();
            // The dragged icon is left out of the normal pass and drawn last, so that it lies over
            // the other icons and the tooltip.
            var carried = m_eState == UI_STATE_ICON_MOVING ? Copy?.pUIIcon : null;
            RenderChildren(except: carried);
            CheckButtonTooltipRenderEnable();
            carried?.Render();
            // Nothing claimed the lines in this frame, so the subject is forgotten. The next
            // hover, even over the same skill, writes the texts anew and picks up a changed quest
            // lock.
            if (m_pStr_info?.m_bVisible != true)
                _explained = null;
        }
        finally
        {
            // Stands in finally so that the deferral begun above is closed even when a child's
            // drawing throws.
            UiNative25.ErteleBitir87();
        }
    }

    public void TooltipRenderDisable()
    {
        foreach (var line in _lines)
            line?.SetVisible(false);
    }

    public void TooltipRenderEnable(__IconItemSkill? record)
    {
        if (record?.pSkill is not { } skill)
            return;
        // A tab is remembered with a null skill, so coming from a tab, or from nothing, rewrites
        // the lines.
        if (_explained?.Skill != skill)
            Explain(skill);
        foreach (var line in _lines)
        {
            line?.SetVisible(true);
            line?.Render();
        }
    }

    public void CheckButtonTooltipRenderEnable() => CheckButtonTooltipRenderEnable25();

    public void CheckButtonTooltipRenderEnable25()
    {
        if (CGameProcedure.PointerIn(this) is not { } pointer)
            return;
        foreach (var (button, kind) in _tabs)
        {
            // The common tab shows no tooltip from here, and a hidden tab must not answer for the
            // place it would occupy.
            if (kind != CommonKind && button.m_bVisible && button.IsIn(pointer.x, pointer.y))
                ButtonTooltipRender(kind);
        }
    }

    public void ButtonTooltipRender(int index)
    {
        if (m_pStr_info == null)
            return;
        // A remembered skill never equals this pair, since its first half is not null. Only the
        // info line is written; the texts of the others are left alone.
        if (_explained != (null, index))
            m_pStr_info.SetString(TabText(index));
        _explained = (null, index);
        m_pStr_info.SetVisible(true);
        m_pStr_info.Render();
    }

    private static string TabText(int kind)
    {
        // The last kind that has a text for this class. A class outside 105 to 112 and 205 to 212,
        // also the 0 of a missing player, stops at the common kind, and higher kinds get an empty
        // text.
        var lastKind = OwnClass is not ((>= 105 and <= 112) or (>= 205 and <= 212)) ? CommonKind
            : ClassTier25(OwnClass) == TierMaster ? MasterKind
            : ClassTrees;
        // Each class group owns a run of eight texts after the common one: group 1 and kind 2 give
        // 6035 + 8 + 2 = 6045.
        return kind == CommonKind ? fmt.format_text_resource(TextCommonTab)
            : kind > 0 && kind <= lastKind ? fmt.format_text_resource(TextCommonTab + (uint)ClassGroup25(OwnClass) * TabTextsOfAGroup + (uint)kind)
            : "";
    }

    // The skills of the trees need points in their tree instead.
    private static bool NeedsLevel(__TABLE_UPC_SKILL skill) => skill.iNeedSkill % 10 == 0;

    /// <summary>
    /// Maps runs of groups to runs of texts: 1 to 8 give 4312 to 4319, 10 to 13 give 4304 to 4307,
    /// and 21 to 24 give 4308 to 4311. Group 9, 14 to 20 and all above 24 fall to the last case.
    /// </summary>
    private static uint WeaponText(uint group) => group switch
    {
        0 => TextAnyWeapon,
        <= 8 => TextFirstWeapon + group - 1,
        >= 10 and <= 13 => TextFirstLauncher + group - 10,
        >= 21 and <= 24 => TextFirstArmour + group - 21,
        _ => TextNoWeapon,
    };

    /// <summary>
    /// An item that the table does not know gives an empty line.
    /// </summary>
    private static string ItemText(uint text, uint item) =>
        CGameBase.s_pTbl_Items_Basic.Find(item) is { } row ? fmt.format_text_resource(text, row.szName) : "";

    private void Explain(__TABLE_UPC_SKILL skill)
    {
        _explained = (skill, 0);
        var (mana, item) = (skill.iExhaustMSP, skill.dwExhaustItem);
        m_pStr_info?.SetString(skill.szDesc);
        m_pStr_skill_mp?.SetString(mana != 0 ? fmt.format_text_resource(TextMana, mana) : fmt.format_text_resource(TextNoMana));
        // A quest lock takes the place of the requirement. Otherwise iNeedLevel is printed either
        // as a level or as points, as NeedsLevel decides.
        m_pStr_skill_point?.SetString(OfflineSkillQuestLocked(skill)
            ? OfflineSkillQuestText(skill)
            : fmt.format_text_resource(NeedsLevel(skill) ? TextLevel : TextPoints, skill.iNeedLevel));
        m_pStr_skill_item0?.SetString(fmt.format_text_resource(WeaponText(skill.dwNeedItem)));
        m_pStr_skill_item1?.SetString(item != 0 ? ItemText(TextUsedItem, item) : fmt.format_text_resource(TextNoUsedItem));
        // Only whole thousands in the range are stones: 379063000 leads to scroll 379059000, and
        // 379066000 to 379062000.
        m_pStr_skill_item2?.SetString(item is >= FirstStone and <= LastStone && item % 1000 == 0
            ? ItemText(TextRelatedItem, item - StoneToScroll)
            : fmt.format_text_resource(TextNoRelatedItem));
    }

    // Icons are made after the layout's controls and lie in front of them, so no line is drawn twice.
    private void RenderChildren(CQ7UIBase? except)
    {
        foreach (var child in m_Children.BackToFront)
        {
            if (!child.m_bVisible || child == except)
                continue;
            child.Render();
            // Explains a highlighted icon only while no icon is being moved or otherwise handled.
            if (child is CQ7UIIcon icon && (icon.m_dwStyle & UISTYLE_ICON_HIGHLIGHT) != 0 && m_eState == UI_STATE_COMMON_NONE)
                TooltipRenderEnable(GetHighlightIconItem(icon));
        }
    }

    private void BindTooltip()
    {
        Q7_VERIFY_UI_COMPONENT(out m_pStr_info, Label("string_info"));
        Q7_VERIFY_UI_COMPONENT(out m_pStr_skill_mp, Label("string_skill_mp"));
        Q7_VERIFY_UI_COMPONENT(out m_pStr_skill_point, Label("string_skill_point"));
        Q7_VERIFY_UI_COMPONENT(out m_pStr_skill_item0, Label("string_skill_item0"));
        Q7_VERIFY_UI_COMPONENT(out m_pStr_skill_item1, Label("string_skill_item1"));
        Q7_VERIFY_UI_COMPONENT(out m_pStr_skill_item2, Label("string_skill_item2"));
        // Built after the fields are bound; earlier it would gather their old values.
        _lines = [m_pStr_info, m_pStr_skill_mp, m_pStr_skill_point, m_pStr_skill_item0, m_pStr_skill_item1, m_pStr_skill_item2];
        Label("string_skill_vp")?.SetVisible(false);
        Label("string_skill_level")?.SetVisible(false);
        TooltipRenderDisable();
    }

    private void ForgetTooltip()
    {
        // The subject goes with the labels, because newly bound labels would otherwise be taken as
        // already written.
        m_pStr_info = m_pStr_skill_mp = m_pStr_skill_point = m_pStr_skill_item0 = m_pStr_skill_item1 = m_pStr_skill_item2 = null;
        (_lines, _explained) = ([], null);
    }
}
