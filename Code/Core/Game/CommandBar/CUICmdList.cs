/*
 * Runs a panel that slides in and out at the right of the screen and lets the player pick a
 * category and then one of its commands. Open and Close only set a direction and reset the
 * distance; Tick then moves the panel through Slide until it has gone its full width. Keys, the
 * mouse wheel and list messages meet in the same selection state: m_eSelectedList says which list
 * the arrows move, and a new category refills the command list. Load must have found the child
 * controls before any of this has lists to work on.
 */
using static Velquor.Core.DInput;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The chat commands to choose from, in a panel that slides in from the right.</summary>
public sealed partial class CUICmdList : CUIFocusWindow
{
    public const byte CMD_LIST_SEL_CATEGORY = 0, CMD_LIST_SEL_COMMAND = 1;

    private const int Top = 10, BorderGap = 2;

    private CQ7UIButton? m_pBtn_Cancel;
    private bool m_bOpenningNow, m_bClosingNow;
    /// <summary>
    /// Pixels slid since Open or Close, kept as a fraction between ticks and cut to whole pixels
    /// only for placing.
    /// </summary>
    private float m_fMoveDelta;

    public CQ7UIList? m_pList_CmdCat, m_pList_Cmds;

    /// <summary>The list in which the arrow keys move.</summary>
    public byte m_eSelectedList;

    private CQ7UIList? SelectedList => m_eSelectedList == CMD_LIST_SEL_CATEGORY ? m_pList_CmdCat : m_pList_Cmds;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Cancel, GetChildByID<CQ7UIButton>("btn_cancel"));
        Q7_VERIFY_UI_COMPONENT(out m_pList_CmdCat, GetChildByID<CQ7UIList>("list_curtailment"));
        Q7_VERIFY_UI_COMPONENT(out m_pList_Cmds, GetChildByID<CQ7UIList>("list_content"));
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pBtn_Cancel = null;
        m_pList_CmdCat = null;
        m_pList_Cmds = null;
        m_bOpenningNow = false;
        m_bClosingNow = false;
        m_fMoveDelta = 0;
    }

    public void Open()
    {
        SetVisible(true);
        // Starts just beyond the right edge, where Slide has its zero point for opening.
        SetPos(WindowSetUp.Screen.Width, Top);
        m_bOpenningNow = true;
        m_bClosingNow = false;
        m_fMoveDelta = 0;
        m_pList_Cmds?.SetCurSel(0);
    }

    public void Close()
    {
        this.AtRightEdge(Top);
        m_bOpenningNow = false;
        m_bClosingNow = true;
        m_fMoveDelta = 0;
    }

    public override void Tick()
    {
        if (m_bOpenningNow || m_bClosingNow)
            Slide();
        base.Tick();
    }

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        base.OnRender();
        RenderSelectionBorder(SelectedList);
    }

    public override bool OnKeyPress(int key)
    {
        switch (key)
        {
            case DIK_ESCAPE:
                // Only starts the slide; the panel stays visible until Slide has finished.
                Close();
                break;
            case DIK_TAB:
                m_eSelectedList = m_eSelectedList == CMD_LIST_SEL_CATEGORY ? CMD_LIST_SEL_COMMAND : CMD_LIST_SEL_CATEGORY;
                break;
            case DIK_RETURN:
                // Return takes the command list's selection even while the arrows move in the
                // categories; without a list it passes -1.
                ExecuteCommand(m_pList_Cmds?.m_iCurSel ?? -1);
                break;
            case DIK_UP or DIK_DOWN:
                MoveSelection(key == DIK_UP ? -1 : 1);
                break;
            default:
                return base.OnKeyPress(key);
        }
        return true;
    }

    /// <summary>
    /// The cast reads the low 16 bits as signed, so 65416 becomes -120 and moves down. Zero moves
    /// down too.
    /// </summary>
    public override bool OnMouseWheelEvent(int delta) => OnKeyPress((short)delta < 1 ? DIK_DOWN : DIK_UP);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        switch (message)
        {
            case UIMSG_LIST_DBLCLK when sender == m_pList_Cmds:
                ExecuteCommand(m_pList_Cmds.m_iCurSel);
                break;
            case UIMSG_LIST_SELCHANGE when sender == m_pList_CmdCat:
                m_eSelectedList = CMD_LIST_SEL_CATEGORY;
                ChooseCategory(m_pList_CmdCat.m_iCurSel);
                break;
            case UIMSG_LIST_SELCHANGE when sender == m_pList_Cmds:
                m_eSelectedList = CMD_LIST_SEL_COMMAND;
                break;
            case UIMSG_BUTTON_CLICK when sender == m_pBtn_Cancel:
                Close();
                break;
            default:
                return false;
        }
        return true;
    }

    private static void RenderSelectionBorder(CQ7UIList? list)
    {
        if (list?.m_rcRegion is { } at)
            UiDraw.Frame(new _RECT(at.left - BorderGap, at.top - BorderGap, at.right + BorderGap, at.bottom + BorderGap), LineColor.Yellow);
    }

    private void ChooseCategory(int category)
    {
        m_iSelectedCategory = category;
        UpdateCommandList(category);
    }

    private void MoveSelection(int by)
    {
        if (SelectedList is not { } list || list.GetCount() == 0)
            return;
        // The ends hold instead of wrapping: from row 0, up stays at 0.
        list.SetCurSel(Math.Clamp(list.m_iCurSel + by, 0, list.GetCount() - 1));
        if (list == m_pList_CmdCat)
            ChooseCategory(list.m_iCurSel);
    }

    private void Slide()
    {
        var width = GetWidth();
        m_fMoveDelta = WindowSlide.Advance(m_fMoveDelta, width);
        var slid = Math.Min((int)m_fMoveDelta, width);
        // With a screen of 1000, a width of 200 and 50 slid, opening gives x = 950 and closing
        // 850.
        SetPos(WindowSetUp.Screen.Width - (m_bOpenningNow ? slid : width - slid), m_rcRegion.top);
        if (slid < width)
            return;
        // Hiding waits for the last step, or the panel would vanish before sliding out.
        if (m_bClosingNow)
            this.Hidden().PassFocus(false);
        m_bOpenningNow = m_bClosingNow = false;
    }
}
