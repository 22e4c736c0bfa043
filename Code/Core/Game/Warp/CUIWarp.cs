/*
 * Holds the destinations of a gate and turns the player's choice into a request to travel. Callers
 * use Reset, then InfoAdd for each destination, then UpdateList, since InfoAdd alone draws
 * nothing. Two layouts share the stored list: the methods ending in 25 have the first say in
 * drawing, selection, messages and keys, and the classic list control acts when they decline.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The places to which a gate or a ferry leads. The classic layout shows them in a list, the newer one in rows of its own.</summary>
public sealed partial class CUIWarp : CUIFocusWindow
{
    private readonly List<__WarpInfo> m_ListInfos = [];
    private CQ7UIButton? m_pBtn_Ok, m_pBtn_Cancel;
    private CQ7UIList? m_pList_Infos;
    private CQ7UIString? m_pText_Agreement;

    public int WarpCount25 => m_ListInfos.Count;

    public void Reset()
    {
        m_ListInfos.Clear();
        UpdateList();
    }

    public void InfoAdd(__WarpInfo info) => m_ListInfos.Add(info);

    /// <summary>Shows the destinations, with the first one chosen.</summary>
    public void UpdateList()
    {
        if (UpdateList25() || m_pList_Infos == null)
            return;
        m_pList_Infos.ResetContent();
        foreach (var info in m_ListInfos)
            m_pList_Infos.AddString(Q7Lang.Ui(info.szName));
        m_pList_Infos.SetCurSel(0);
        ShowListsAgreement();
    }

    /// <summary>A copy of the chosen destination; false when none is chosen.</summary>
    public bool InfoGetCur(out __WarpInfo destination)
    {
        // A null verdict leaves the choice to the classic list; without that control the index is
        // NoSelection.
        if (InfoGetCur25(out destination) is { } verdict)
            return verdict;
        return CopyOf(m_pList_Infos?.m_iCurSel ?? NoSelection, out destination);
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Ok, GetChildByID<CQ7UIButton>("Btn_Ok"));
        Q7_VERIFY_UI_COMPONENT(out m_pText_Agreement, GetChildByID<CQ7UIString>("Text_Agreement"));
        // Cancel and the list are only looked up here: their checks come after Prepare25, and the
        // list is required only when m_bRows25 is false.
        m_pBtn_Cancel = GetChildByID<CQ7UIButton>("Btn_Cancel");
        m_pList_Infos = GetChildByID<CQ7UIList>("List_Infos");
        Prepare25();
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Cancel, m_pBtn_Cancel);
        if (!m_bRows25)
            Q7_VERIFY_UI_COMPONENT(out m_pList_Infos, m_pList_Infos);
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_ListInfos.Clear();
        m_Rows25.Clear();
        m_pBtn_Ok = null;
        m_pBtn_Cancel = null;
        m_pList_Infos = null;
        m_pText_Agreement = null;
        m_pSelect25 = null;
        m_pScroll25 = null;
        m_bRows25 = false;
        m_iSel25 = NoSelection;
        m_iTop25 = 0;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (ReceiveMessage25(sender, message))
            return true;
        // The "and" binds tighter than the "or": a double click counts from any sender, a click
        // only from Ok. Any other button that gets this far closes the window.
        if (message == UIMSG_LIST_DBLCLK || message == UIMSG_BUTTON_CLICK && sender == m_pBtn_Ok)
            Warp();
        else if (message == UIMSG_BUTTON_CLICK)
            SetVisible(false);
        else if (message == UIMSG_LIST_SELCHANGE && sender == m_pList_Infos)
            ShowListsAgreement();
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (KeyPress25(key))
            return true;
        if (key != DInput.DIK_RETURN)
            return base.OnKeyPress(key);
        Warp();
        return true;
    }

    private void Warp()
    {
        CGameProcedure.s_pProcMain?.MsgSend_Warp();
        SetVisible(false);
    }

    private bool CopyOf(int index, out __WarpInfo destination)
    {
        var chosen = MobilHedef25(index);
        // The caller gets a clone, so changing its fields leaves the stored entry alone. An index
        // without a destination gives a blank object and false.
        destination = chosen?.Clone() ?? new __WarpInfo();
        return chosen != null;
    }

    private void ShowListsAgreement()
    {
        // The list can't be null here: UpdateList returns early without it, and ReceiveMessage has
        // matched it with the sender.
        if (MobilHedef25(m_pList_Infos!.m_iCurSel) is { } chosen)
            m_pText_Agreement?.SetString(Q7Lang.Ui(chosen.szAgreement));
    }
}
