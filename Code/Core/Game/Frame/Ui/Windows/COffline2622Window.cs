using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The base of windows that are built from their layout when they are first needed, and handle their controls by id.</summary>
public partial class COffline2622Window : CQ7UIBase
{
    private static COffline2622Window? s_lastOpened;
    private static CUIImageTooltipDlg? s_itemTooltip;

    private Func<CQ7UIIcon, __IconItemSkill?>? _tooltipItem;

    /// <summary>The height of the strip at the top that drags the window; 0 for one that stays.</summary>
    public int m_iMoveBar = 40;

    static COffline2622Window() => Releasing25 += control =>
    {
        if (s_lastOpened?.IsBelow25(control) == true)
            s_lastOpened = null;
    };

    /// <summary>Whether the window closes when another one, or the player's walking, hides it.</summary>
    public virtual bool CloseOnWorkHide25 => true;

    /// <summary>Whether the window opens where the player has left it.</summary>
    public virtual bool KeepsPlace25 => true;

    /// <summary>Whether the window shows item tooltips itself.</summary>
    public virtual bool OfflineOwnTooltip => false;

    /// <summary>Builds the window, hidden and in the middle of the screen; false, with the window emptied, when it has no layout.</summary>
    /// <param name="file">The layout.</param>
    /// <param name="moveBar">The height of the strip that drags the window, 0 for none.</param>
    public bool Create(string? file, int moveBar)
    {
        if (CGameProcedure.s_pUIMgr is not { } manager)
            return false;
        Init(manager);
        if (!LoadFromFile(file))
        {
            Release();
            return false;
        }
        m_iMoveBar = moveBar;
        Movable();
        Center();
        SetVisibleWithNoSound(false);
        return true;
    }

    /// <summary>The window while it lives, else a new one from its layout; null when that does not load.</summary>
    protected static T? Made<T>(T? window, string file, int moveBar) where T : COffline2622Window, new() =>
        window is { m_pParent: not null } || (window = new T()).Create(file, moveBar) ? window : null;

    /// <summary>Whether the left button has just gone down while the window shows.</summary>
    protected bool IsPress(int mouseFlags) => m_bVisible && (mouseFlags & UI_MOUSE_LBCLICK) != 0;

    /// <summary>Shows the window with the focus.</summary>
    public virtual void Open()
    {
        SetVisible(true);
        s_lastOpened = this;
        CGameProcedure.s_pUIMgr?.RaiseUI(this);
    }

    /// <summary>Shows the window unasked: behind one in which the player types, for his keys stay there, and not for a click that was on its way.</summary>
    public void OpenUnasked()
    {
        var typing = s_pFocusedEdit;
        Open();
        TakeNewMeaning();
        if (typing?.HaveFocus() == true && CGameProcedure.s_pUIMgr is { } manager && manager.WindowOf(typing) is { } window
            && (window.m_dwStyle & UISTYLE_FOCUS_UNABLE) == 0)
            manager.RaiseUI(window);
    }

    /// <summary>Hides the window; the next one gets the focus.</summary>
    public virtual void Close()
    {
        SetVisible(false);
        if (s_lastOpened == this)
            s_lastOpened = null;
        if (CGameProcedure.s_pUIMgr is { } manager && manager.m_pUIFocused == this)
            manager.ReFocusUI();
    }

    public void Toggle()
    {
        if (!ClosedAsToggle(true))
            Open();
    }

    /// <summary>For a button or key that opens the window and closes one that shows: whether it was the latter.</summary>
    protected bool ClosedAsToggle(bool isToggle)
    {
        if (!isToggle || !m_bVisible)
            return false;
        Close();
        return true;
    }

    /// <summary>Moves the window into the middle of the screen, but never beyond its left or top edge.</summary>
    public void Center()
    {
        var screen = s_CameraData.vp;
        SetPos(Math.Max(0, ((int)screen.Width - GetWidth()) / 2), Math.Max(0, ((int)screen.Height - GetHeight()) / 2));
    }

    /// <summary>Puts the strip that drags the window at its present top.</summary>
    public void Movable() => m_rcMovable = m_iMoveBar > 0 ? m_rcRegion with { bottom = m_rcRegion.top + m_iMoveBar } : default;

    public override void OnWorkHide25()
    {
        if (CloseOnWorkHide25)
            Close();
    }

    /// <summary>The item of an icon, for its tooltip; without an answer that of <see cref="COfflineIconTooltip"/> shows.</summary>
    public virtual __IconItemSkill? OfflineTooltipItem(CQ7UIIcon icon) => null;

    /// <summary>A button or an area was clicked; true when the window handled it.</summary>
    public virtual bool OnButton(string id, CQ7UIBase sender)
    {
        if (!id.Equals("btn_close", StringComparison.OrdinalIgnoreCase) && !id.Equals("btn_exit", StringComparison.OrdinalIgnoreCase))
            return false;
        Close();
        return true;
    }

    /// <summary>Return was pressed in an edit.</summary>
    public virtual bool OnEditReturn(CQ7UIEdit edit) => false;

    /// <summary>A row was clicked, once or twice.</summary>
    public virtual bool OnListSelect(CQ7UIList list, bool isDouble) => false;

    public virtual bool OnStringClick(CQ7UIString text) => false;

    /// <summary>An icon was pressed.</summary>
    public virtual bool OnIconDown(CQ7UIBase icon) => false;

    public virtual bool OnScroll(CQ7UIScrollBar bar) => false;

    public override bool ReceiveMessage(CQ7UIBase sender, uint message) => (message, sender) switch
    {
        (UIMSG_BUTTON_CLICK, _) => OnButton(sender.m_szID, sender),
        (UIMSG_EDIT_RETURN, CQ7UIEdit edit) => OnEditReturn(edit),
        (UIMSG_LIST_SELCHANGE or UIMSG_LIST_DBLCLK, CQ7UIList list) => OnListSelect(list, message == UIMSG_LIST_DBLCLK),
        (UIMSG_STRING_LCLICK, CQ7UIString text) => OnStringClick(text),
        (UIMSG_ICON_DOWN_FIRST, _) => OnIconDown(sender),
        (UIMSG_SCROLLBAR_POS, CQ7UIScrollBar bar) => OnScroll(bar),
        _ => base.ReceiveMessage(sender, message),
    };

    /// <summary>Escape closes the window.</summary>
    public override bool OnKeyPress(int key)
    {
        if (key != DInput.DIK_ESCAPE || !m_bVisible)
            return base.OnKeyPress(key);
        Close();
        return true;
    }

    public override void OnRender()
    {
        base.OnRender();
        TickTooltip();
    }

    /// <summary>Shows the tooltip of an item at the pointer, or none: for windows that show their tooltips themselves.</summary>
    protected void ShowItemTooltip(__IconItemSkill? item) => COfflineIconTooltip.Show(this, ref s_itemTooltip, item);

    // A hidden window draws no more, so its tooltip goes now.
    protected override void OnHidden25() => TickTooltip();

    private void TickTooltip()
    {
        if (!OfflineOwnTooltip)
            COfflineIconTooltip.Tick(this, ref s_itemTooltip, _tooltipItem ??= OfflineTooltipItem);
    }

    /// <summary>Once a tick: gives the focus to the window that was opened last, when no visible one has it.</summary>
    [EachFrame(225)]
    public static void OfflineFocusTick()
    {
        if (s_lastOpened is { m_bVisible: true } window && CGameProcedure.s_pUIMgr is { m_pUIFocused: not { m_bVisible: true } } manager)
            manager.SetFocusedUI(window);
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics()
    {
        s_lastOpened = null;
        s_itemTooltip = null;
    }
}
