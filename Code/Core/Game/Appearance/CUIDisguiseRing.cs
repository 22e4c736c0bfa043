using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Lists the shapes that a ring can give, by the level that each needs.</summary>
public sealed class CUIDisguiseRing : CUIClanSub25
{
    private const uint BeyondLevel = 0xFF808080;

    public CQ7UIList? m_pList_Group, m_pList_Monster;
    public CQ7UIButton? m_pBtn_Ok, m_pBtn_Close;

    /// <summary>The levels that the shapes need, one for each row of the first list.</summary>
    public readonly List<int> m_GroupLevels = [];

    /// <summary>All shapes of the ring.</summary>
    public readonly List<__TABLE_UPC_SKILL> m_Forms = [];

    /// <summary>Those of the chosen level.</summary>
    public readonly List<__TABLE_UPC_SKILL> m_Shown = [];

    /// <summary>Whether an item can give any shape.</summary>
    public static bool HasForms25(uint item) => FormsOf(item).Any();

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        (m_pList_Group, m_pList_Monster) = (COfflineUI.Find<CQ7UIList>(this, "list_group"), COfflineUI.Find<CQ7UIList>(this, "list_monster"));
        (m_pBtn_Ok, m_pBtn_Close) = (COfflineUI.Find<CQ7UIButton>(this, "btn_ok"), COfflineUI.Find<CQ7UIButton>(this, "btn_close"));
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pList_Group = null;
        m_pList_Monster = null;
        m_pBtn_Ok = null;
        m_pBtn_Close = null;
    }

    /// <summary>Opens the window with the shapes of the item that a skill uses.</summary>
    public void Open(uint skill)
    {
        if (CGameBase.s_pTbl_Skill.Find(skill) is not { dwExhaustItem: not 0 } ring)
            return;
        m_Forms.Clear();
        m_Forms.AddRange(FormsOf(ring.dwExhaustItem));
        m_GroupLevels.Clear();
        m_GroupLevels.AddRange(m_Forms.Select(form => form.iNeedLevel).Distinct().Order());
        m_pList_Group?.ResetContent();
        foreach (var level in m_GroupLevels)
            Add(m_pList_Group, FormattableString.Invariant($"Lv. {level}"), level);
        m_pList_Group?.SetCurSel(0);
        ShowGroup(0);
        SetVisible(true);
    }

    public void ShowGroup(int group)
    {
        m_Shown.Clear();
        m_pList_Monster?.ResetContent();
        if (group < 0 || group >= m_GroupLevels.Count)
            return;
        m_Shown.AddRange(m_Forms.Where(form => form.iNeedLevel == m_GroupLevels[group]));
        foreach (var form in m_Shown)
            Add(m_pList_Monster, form.szEngName, form.iNeedLevel);
        m_pList_Monster?.SetCurSel(0);
    }

    /// <summary>Takes the chosen shape. Whether the level is enough is for the server to say.</summary>
    public void UseSelected()
    {
        if (m_Shown.ElementAtOrDefault(m_pList_Monster?.m_iCurSel ?? -1) is not { } form)
            return;
        SetVisible(false);
        CGameProcedure.s_pProcMain?.m_pMagicSkillMng?.Ask(form);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_LIST_SELCHANGE && sender == m_pList_Group)
            ShowGroup(m_pList_Group!.m_iCurSel);
        else if ((message == UIMSG_LIST_DBLCLK && sender == m_pList_Monster) || (message == UIMSG_BUTTON_CLICK && sender == m_pBtn_Ok))
            UseSelected();
        else if (message == UIMSG_BUTTON_CLICK && sender == m_pBtn_Close)
            SetVisible(false);
        else
            return false;
        return true;
    }

    private static IEnumerable<__TABLE_UPC_SKILL> FormsOf(uint item) => CGameBase.s_pTbl_Skill.Select(row => row.Value)
        .Where(skill => skill.dw1stTableType == SkillKind.Transformation && skill.iSelfAnimID2 == item);

    private static void Add(CQ7UIList? list, string text, int level)
    {
        if (list?.AddString(text) is { } row && level > CGameBase.s_pPlayer!.m_InfoBase.iLevel)
            list.SetFontColor(row, BeyondLevel);
    }
}
