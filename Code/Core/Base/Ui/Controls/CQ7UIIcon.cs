using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The picture of an item or a skill, which the player drags and clicks. The icon only reports: what it stands for moves, or not, by its window's will.</summary>
public class CQ7UIIcon : CQ7UIImage
{
    private const uint HighlightColor = 0xFFFFD54A;
    private const float GreyFactor = 0.45f;

    private uint _color = 0xFFFFFFFF;
    private bool _grey;
    // The highlight came with the pointer and goes with it; one that the window set stays.
    private bool _hovered;
    private bool _rightPressed;
    // A button went down while the server's answer was awaited, and the window has not heard of it.
    private bool _isHeldEarly, _isRightEarly;

    // Where it lay before it was picked up
    private _RECT _place;

    public CQ7UIIcon() => m_eType = UiNodeType.Icon;

    /// <summary>Whether a click on the icon comes too early. A skill waits for no item: whoever changes his armour in a fight may need a potion.</summary>
    public bool IsTooEarly => MustWait && (m_dwStyle & UISTYLE_ICON_SKILL) == 0;

    /// <summary>Sets the region. The press area follows as long as nobody gave the icon one of its own.</summary>
    public override void SetRegion(_RECT region)
    {
        if (m_rcMovable == m_rcRegion)
            m_rcMovable = region;
        base.SetRegion(region);
    }

    public override void SetColor(uint color)
    {
        _color = color;
        base.SetColor(_grey ? Grey(color) : color);
    }

    public override void Assign(CQ7UIImage other)
    {
        base.Assign(other);
        if (other is CQ7UIIcon icon)
            SetColor(icon._color);
    }

    public override void LinkChildren25()
    {
        if (m_rcMovable == default)
            m_rcMovable = m_rcRegion;
    }

    public override void Release()
    {
        base.Release();
        _color = 0xFFFFFFFF;
        _grey = false;
        _hovered = false;
        _rightPressed = false;
    }

    public override void OnRender()
    {
        var grey = (m_dwStyle & (UISTYLE_DISABLE_SKILL | UISTYLE_DURABILITY_EXHAUST)) != 0;
        if (grey != _grey)
        {
            _grey = grey;
            SetColor(_color);
        }
        base.OnRender();
        if ((m_dwStyle & UISTYLE_ICON_HIGHLIGHT) != 0)
            UiDraw.Frame(m_rcRegion, HighlightColor);
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible)
            return UI_MOUSEPROC_NONE;
        var result = RegionBits(current, previous);
        var inside = (result & UI_MOUSEPROC_INREGION) != 0;
        ShowTooltip(result);
        if (inside)
            KeepPointer();
        Highlight(inside && m_pParent?.m_eState == UI_STATE_COMMON_NONE);

        var done = HasCapture ? Drag(flags, current) : inside && Press(flags, current);
        if ((flags & UI_MOUSE_RBCLICKED) != 0 || (flags & (UI_MOUSE_RBCLICK | UI_MOUSE_RBDOWN)) == 0)
            _rightPressed = false;
        return done ? result | UI_MOUSEPROC_DONESOMETHING : result;
    }

    /// <summary>Tells the window of a right click once the awaited answer has come, if the icon still lies where it does now.</summary>
    public void RightClickOnceAnswered()
    {
        var goal = m_pParent?.RightClickGoal;
        OnceAnswered(icon =>
        {
            if (icon.m_pParent?.RightClickGoal == goal)
                CUIManager.RightClick(icon);
        });
    }

    protected override void OnPointerGone() => Highlight(false);

    protected override void OnCaptureLost()
    {
        if (m_pParent is not { m_eState: UI_STATE_ICON_MOVING } window)
            return;
        window.SetState(UI_STATE_COMMON_NONE);
        if (_place != default) // else it is a copy, which its window takes away
            SetRegion(_place);
    }

    internal override void CopyFrom(CQ7UIBase source)
    {
        base.CopyFrom(source);
        (_color, _grey) = (((CQ7UIIcon)source)._color, ((CQ7UIIcon)source)._grey);
    }

    protected override void SetPayload(UifPayload payload)
    {
        base.SetPayload(payload);
        _color = m_Color;
    }

    private (int Left, int Top) PlaceInWindow => m_pParent == null ? default : PlaceIn(m_pParent, m_rcRegion.left, m_rcRegion.top);

    /// <summary>A point in a window, from the upper right corner: the bag slides away when it is closed, and its panel opens to the left.</summary>
    internal static (int Left, int Top) PlaceIn(CQ7UIBase window, int x, int y) => (window.m_rcRegion.right - x, y - window.m_rcRegion.top);

    /// <summary>Whether what the player did to a control before the awaited answer came still counts.</summary>
    internal static bool TakesLateClicks(CQ7UIBase? control)
    {
        while (control is { m_bVisible: true } or { TakesLateClicksWhenClosed: true })
            control = control.m_pParent;
        return control == null;
    }

    /// <summary>Acts on the icon once the awaited answer has come, if it still lies where it does now.</summary>
    internal void OnceAnswered(Action<CQ7UIIcon> act)
    {
        var (window, place, picture) = (m_pParent, PlaceInWindow, m_szTexFN);
        OnceAnswered(() =>
        {
            // After loot the server sends the whole bag, and the same item has another icon.
            var icon = m_pParent != null ? this
                : window?.m_Children.OfType<CQ7UIIcon>().FirstOrDefault(other => other.m_bVisible && other.PlaceInWindow == place && other.m_szTexFN == picture);
            if (icon != null && icon.m_pParent == window && icon.PlaceInWindow == place && TakesLateClicks(icon) && !icon.IsBehindQuestion)
                act(icon);
        });
    }

    private bool Press(int flags, _POINT current)
    {
        if ((flags & UI_MOUSE_RBCLICKED) != 0 && _rightPressed)
        {
            if (!_isRightEarly)
                NotifyParent25(UIMSG_ICON_RUP);
            else if ((flags & UI_MOUSE_RBDBLCLK) == 0) // or the second click of a double one would undo the first
                RightClickOnceAnswered();
            return true;
        }
        var isTooEarly = IsTooEarly;
        if ((flags & UI_MOUSE_LBCLICK) != 0 && Contains(m_rcMovable, current) && m_rcMovable != default && TakeCapture())
        {
            _isHeldEarly = isTooEarly;
            if (!isTooEarly)
                PickUp();
            return true;
        }
        if ((flags & UI_MOUSE_RBCLICK) != 0)
        {
            (_rightPressed, _isRightEarly) = (true, isTooEarly);
            if (!isTooEarly)
                NotifyParent25(UIMSG_ICON_RDOWN_FIRST);
            return true;
        }
        // A double click that comes alone; with a release it belongs to whoever held the press.
        if (!isTooEarly && (flags & (UI_MOUSE_LBDBLCLK | UI_MOUSE_LBCLICKED)) == UI_MOUSE_LBDBLCLK)
        {
            NotifyParent25(UIMSG_ICON_DBLCLK);
            return true;
        }
        return false;
    }

    /// <summary>Has the window carry the icon from now on, if it wants to.</summary>
    internal void PickUp()
    {
        (_isHeldEarly, _place) = (false, m_rcRegion);
        m_pParent?.SetState(UI_STATE_ICON_MOVING);
        NotifyParent25(UIMSG_ICON_DOWN_FIRST);
    }

    /// <summary>Drops the icon where the pointer is; true when it is still its window's.</summary>
    internal bool LetGo()
    {
        if (m_pParent is not { m_eState: UI_STATE_ICON_MOVING } window)
            return false;
        window.SetState(UI_STATE_COMMON_NONE);
        return Report(UIMSG_ICON_UP) && m_pParent == window;
    }

    private bool Drag(int flags, _POINT current)
    {
        if ((flags & UI_MOUSE_LBCLICKED) == 0)
        {
            // The frame of the press has had its message.
            if (!_isHeldEarly && (flags & UI_MOUSE_LBCLICK) == 0)
                NotifyParent25(UIMSG_ICON_DOWN);
            else if (_isHeldEarly && !MustWait)
                PickUp();
            return true;
        }
        GiveCaptureBack();
        if (_isHeldEarly)
            CUIManager.DropOnceAnswered(this, current);
        // Dropped elsewhere it is no double click, however fast.
        else if (LetGo() && (flags & UI_MOUSE_LBDBLCLK) != 0 && Contains(m_rcRegion, current))
            NotifyParent25(UIMSG_ICON_DBLCLK);
        return true;
    }

    private void Highlight(bool on)
    {
        if (on && (m_dwStyle & UISTYLE_ICON_HIGHLIGHT) == 0)
            SetStyle(m_dwStyle | UISTYLE_ICON_HIGHLIGHT);
        else if (!on && _hovered)
            SetStyle(m_dwStyle & ~UISTYLE_ICON_HIGHLIGHT);
        _hovered = on;
    }

    private static uint Grey(uint color)
    {
        var grey = color & 0xFF000000;
        for (var shift = 0; shift < 24; shift += 8)
            grey |= (uint)((color >> shift & 255) * GreyFactor) << shift;
        return grey;
    }
}
