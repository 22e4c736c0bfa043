using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <remarks>The mouse: the way of an event down the tree, and who holds it while a button is down.</remarks>
public partial class CQ7UIBase
{
    // The controls that look different because the pointer is on them.
    private static readonly List<CQ7UIBase> s_hovered = [];

    /// <summary>Nobody reads something new sooner than that, and means it with what he does.</summary>
    protected const float SecondsToRead = 0.5f;

    private bool _pointerSeen;
    private float _asked = float.MinValue;

    /// <summary>Puts the player's own keys into a tooltip.</summary>
    public static Func<string, string>? HostTooltip;

    /// <summary>The control that took the last press and gets the mouse until the button is up.</summary>
    public static CQ7UIBase? s_pMouseCapture25 { get; private set; }

    /// <summary>The pointer as the windows saw it last.</summary>
    public static _POINT s_ptMouse25 { get; internal set; }

    /// <summary>Whether the mouse passes the control by, because the engine's widget takes it.</summary>
    public bool NativeInputSkip25 => m_bNativeInput25 && UiNative25.PortMouse;

    /// <summary>Whether a finger's tap on an icon is for the window itself. Any other icon is chosen by it, and its card has the buttons.</summary>
    public virtual bool TakesTap25(CQ7UIIcon icon) => false;

    /// <summary>Handles the mouse. The result tells with UI_MOUSEPROC_ bits what came of it.</summary>
    /// <param name="flags">Bits of the UI_MOUSE_ constants.</param>
    /// <param name="current">The pointer.</param>
    /// <param name="previous">The pointer one frame before.</param>
    public virtual int MouseProc(int flags, _POINT current, _POINT previous) => MouseProcBase(flags, current, previous);

    /// <summary>The default: a window that is dragged, an open dialog, the children, and a press that begins a drag.</summary>
    public int MouseProcBase(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible)
            return UI_MOUSEPROC_NONE;
        s_ptMouse25 = current;
        if (m_eState == UI_STATE_COMMON_MOVE)
        {
            // Without a button down the release was lost.
            if ((flags & (UI_MOUSE_LBCLICK | UI_MOUSE_LBDOWN)) == 0)
                SetState(UI_STATE_COMMON_NONE);
            else
                MoveOffset(current.x - previous.x, current.y - previous.y);
            return UI_MOUSEPROC_DONESOMETHING;
        }

        var result = RegionBits(current, previous);
        if (ChildOnTheWayTo(s_pMouseCapture25) is { } holder)
        {
            // A text in front of what holds the mouse never counts as done, so it gets its click too, and first.
            if ((flags & UI_MOUSE_LBCLICKED) != 0 && CQ7UIString.TakePressed(this, current) is { } text)
                text.Click(flags);
            if (s_pMouseCapture25 == null)
                return result | UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_CHILDDONESOMETHING;
            holder.MouseProc(flags, current, previous);
            return result | UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_CHILDDONESOMETHING;
        }

        ShowTooltip(result);
        if (m_pChildUI is { m_bVisible: true } opened)
        {
            // A window of the window manager gets its own turn.
            if (opened.m_pParent is { HoldsWindows25: true })
                return result;
            var covered = (result & UI_MOUSEPROC_INREGION) != 0 || Contains(opened.m_rcRegion, current);
            return opened.MouseProc(flags, current, previous) | (covered ? UI_MOUSEPROC_INREGION : 0);
        }

        if (result == UI_MOUSEPROC_NONE)
            return result;
        foreach (var child in m_Children)
        {
            if (!child.m_bVisible || child.NativeInputSkip25)
                continue;
            if ((child.MouseProc(flags, current, previous) & UI_MOUSEPROC_DONESOMETHING) != 0)
                return result | UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_CHILDDONESOMETHING;
            if (child._isQuestion && child.HasGround && Contains(child.m_rcRegion, current))
                return result;
        }

        if ((flags & UI_MOUSE_LBCLICK) != 0 && m_rcMovable != default && Contains(m_rcMovable, current))
        {
            SetState(UI_STATE_COMMON_MOVE);
            result |= UI_MOUSEPROC_DONESOMETHING;
        }
        return result;
    }

    /// <summary>Tells that a click on the control does something else from now on, as when the next question took the place of one, or a row moved up.</summary>
    /// <remarks>
    /// For half a second none counts, nor does one that has begun: it would be for what stood there before. Who hides the control right after
    /// this, because something has ended by itself, keeps such clicks from what lies behind.
    /// </remarks>
    public void TakeNewMeaning()
    {
        if (HasCapture || ChildOnTheWayTo(s_pMouseCapture25) != null)
            EndCapture25();
        UiNative25.Renewed?.Invoke(this);
    }

    /// <summary>Tells that the control asks what nobody has read yet. As <see cref="TakeNewMeaning"/>, and keys answer it no sooner.</summary>
    public void AskUnasked()
    {
        _asked = TimeGet();
        TakeNewMeaning();
    }

    /// <summary>Whether it has asked something unasked since it opened.</summary>
    public bool CameUnasked => _asked > float.MinValue;

    /// <summary>Gives the control a key that went down; true when it was used.</summary>
    /// <remarks>Right after <see cref="AskUnasked"/> Escape was to close something else, and does nothing. Return goes on and opens the chat.</remarks>
    public bool TakeKey(int key) => TimeGet() - _asked < SecondsToRead ? key == DInput.DIK_ESCAPE : OnKeyPress(key);

    /// <summary>Ends the capture without a click, as when its control is hidden or disabled.</summary>
    public static void EndCapture25()
    {
        var holder = s_pMouseCapture25;
        s_pMouseCapture25 = null;
        holder?.OnCaptureLost();
    }

    /// <summary>Gives a window the mouse. Whoever holds it although no button is down was let go of elsewhere: that is neither a click nor a drop.</summary>
    internal int TopMouseProc(int flags, _POINT current, _POINT previous)
    {
        const int left = UI_MOUSE_LBCLICK | UI_MOUSE_LBCLICKED | UI_MOUSE_LBDOWN;
        if (s_pMouseCapture25 != null && (flags & left) == 0)
            EndCapture25();
        return MouseProc(flags, current, previous);
    }

    /// <summary>Called when something else than the release of the button ended the capture.</summary>
    protected virtual void OnCaptureLost()
    {
    }

    /// <summary>Called when the pointer was on the control and is not any more, also without a word to it, as when a window in front takes the mouse.</summary>
    protected virtual void OnPointerGone()
    {
    }

    /// <summary>Notes that the pointer is on the control, which hears of it when it is gone.</summary>
    protected void KeepPointer()
    {
        _pointerSeen = true;
        if (!s_hovered.Contains(this))
            s_hovered.Add(this);
    }

    /// <summary>Whether the control holds the mouse.</summary>
    protected bool HasCapture => s_pMouseCapture25 == this;

    /// <summary>Takes the mouse until the button is up; false when a control has it, which may be this one.</summary>
    protected internal bool TakeCapture()
    {
        if (s_pMouseCapture25 != null)
            return false;
        s_pMouseCapture25 = this;
        return true;
    }

    /// <summary>Gives the mouse back, before the control tells what came of it; false when it did not hold it.</summary>
    protected internal bool GiveCaptureBack()
    {
        if (!HasCapture)
            return false;
        s_pMouseCapture25 = null;
        return true;
    }

    /// <summary>The region bits of a mouse result: where the pointer is and where it was.</summary>
    protected int RegionBits(_POINT current, _POINT previous) =>
        (Contains(m_rcRegion, current) ? UI_MOUSEPROC_INREGION : 0) | (Contains(m_rcRegion, previous) ? UI_MOUSEPROC_PREVINREGION : 0);

    /// <summary>Shows the control's tooltip when the region bits say that the pointer is inside.</summary>
    protected internal void ShowTooltip(int regionBits)
    {
        if ((regionBits & UI_MOUSEPROC_INREGION) != 0 && m_szToolTip.Length > 0)
            s_pTooltipCtrl?.SetText(HostTooltip?.Invoke(m_szToolTip) ?? m_szToolTip, m_crToolTip, m_rcRegion.top);
    }

    // An area behind everything else: what the control covers gets no mouse.
    private bool HasGround => m_Children.Count > 0 && m_Children[^1] is CQ7UIArea ground && ground.m_rcRegion == m_rcRegion;

    private static void EndHover()
    {
        for (var i = s_hovered.Count - 1; i >= 0; i--)
        {
            var control = s_hovered[i];
            var seen = control._pointerSeen;
            control._pointerSeen = false;
            if (seen)
                continue;
            s_hovered.RemoveAt(i);
            control.OnPointerGone();
        }
    }

    /// <summary>The child that is a control or has it somewhere below; null when the control lies elsewhere.</summary>
    protected CQ7UIBase? ChildOnTheWayTo(CQ7UIBase? control)
    {
        while (control != null && control.m_pParent != this)
            control = control.m_pParent;
        return control;
    }

    [Reset(Lifetime.Host)]
    private static void ResetMouseStatics()
    {
        HostTooltip = null;
        s_pMouseCapture25 = null;
        s_ptMouse25 = default;
        s_hovered.Clear();
    }
}
