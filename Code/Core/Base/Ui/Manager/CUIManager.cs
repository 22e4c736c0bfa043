using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The window manager. Its children are the windows, front first.</summary>
/// <remarks>A window that fails in a step is passed over: the log tells, and the next one goes on.</remarks>
public partial class CUIManager : CQ7UIBase
{
    // Windows that lie at the back when the next frame is drawn.
    private readonly List<CQ7UIBase> _toBack = [];
    // Those that come back once nothing shows alone any more.
    private readonly List<CQ7UIBase> _gaveWay = [];
    private int _focusChanges;

    /// <summary>The window that gets the keys; null for none.</summary>
    public CQ7UIBase? m_pUIFocused { get; private set; }

    /// <summary>Whether windows get the mouse at all.</summary>
    public bool m_bEnableOperation = true;

    /// <summary>Whether the windows used the mouse in this frame, so that the world must not.</summary>
    public bool m_bDoneSomething;

    /// <summary>The layer of a window; a higher one lies in front of all lower ones. Without it all windows are in one layer.</summary>
    public static Func<CQ7UIBase, int>? s_LayerOf25;

    public override bool HoldsWindows25 => true;

    public override void AddChild(CQ7UIBase child)
    {
        base.AddChild(child);
        SortByLayer25();
    }

    public override void AddChildBack25(CQ7UIBase child)
    {
        base.AddChildBack25(child);
        SortByLayer25();
    }

    public override void RemoveChild(CQ7UIBase child)
    {
        base.RemoveChild(child);
        if (child == m_pUIFocused)
            ReFocusUI();
    }

    /// <summary>Brings the window of a control to the front of its layer and gives the focus to the topmost one. Null takes the focus away.</summary>
    /// <remarks>A window that takes no focus by itself, as those of the HUD, gets it here, and keeps it until the next <see cref="ReFocusUI"/>.</remarks>
    public void SetFocusedUI(CQ7UIBase? control)
    {
        if (control == null)
        {
            _focusChanges++;
            m_pUIFocused = null;
        }
        else if (RaiseUI(control) is { m_bVisible: true } window && (window.m_dwStyle & UISTYLE_FOCUS_UNABLE) != 0)
        {
            m_pUIFocused = window;
        }
    }

    /// <summary>Brings the window of a control to the front of its layer, and returns it. The topmost one that takes the focus has it then.</summary>
    public CQ7UIBase? RaiseUI(CQ7UIBase control)
    {
        _focusChanges++;
        if (WindowOf(control) is not { } window)
            return null;
        _toBack.Remove(window);
        m_Children.Move(m_Children.IndexOf(window), 0);
        SortByLayer25();
        ReFocusUI();
        UiNative25.Focused?.Invoke(window);
        return window;
    }

    /// <summary>Shows a window with the focus, and hides those that cannot be open beside it.</summary>
    public void SetVisibleFocusedUI(CQ7UIBase window)
    {
        if (!window.m_bVisible)
            window.SetVisible(true);
        const uint sides = UISTYLE_POS_LEFT | UISTYLE_POS_RIGHT;
        var alone = (window.m_dwStyle & UISTYLE_SHOW_ME_ALONE) != 0;
        var rivals = UISTYLE_SHOW_ME_ALONE | (window.m_dwStyle & sides);
        foreach (var other in m_Children)
        {
            if (other == window || !other.m_bVisible || (other.m_dwStyle & UISTYLE_HIDE_UNABLE) != 0)
                continue;
            if (!alone && (other.m_dwStyle & rivals) == 0)
                continue;
            if (other.ComesBack)
            {
                other.SetAside();
                _gaveWay.Add(other);
            }
            else
            {
                other.SetVisibleWithNoSound(false, work: true);
            }
        }
        RaiseUI(window);
    }

    /// <summary>Gives the focus to the topmost window that can take it, and returns that one.</summary>
    public CQ7UIBase? ReFocusUI() => m_pUIFocused = GetEnableFocusTopUI(false);

    /// <summary>The topmost visible window that can take the focus; when asked for, only one that may be hidden.</summary>
    public CQ7UIBase? GetEnableFocusTopUI(bool hideable)
    {
        var unfit = UISTYLE_FOCUS_UNABLE | (hideable ? UISTYLE_HIDE_UNABLE : 0);
        foreach (var window in m_Children)
        {
            if (window.m_bVisible && (window.m_dwStyle & unfit) == 0)
                return window;
        }
        return null;
    }

    /// <summary>Puts higher layers in front of lower ones, and in each layer the windows that are always on top; else their order stays.</summary>
    public void SortByLayer25()
    {
        for (var i = 1; i < m_Children.Count; i++)
        {
            var place = Place(m_Children[i]);
            var to = i;
            while (to > 0 && Place(m_Children[to - 1]) < place)
                to--;
            m_Children.Move(i, to);
        }
    }

    /// <summary>Puts a window behind the others of its layer, once the next frame is drawn.</summary>
    public void SendToBack25(CQ7UIBase window)
    {
        if (window.m_pParent == this && !_toBack.Contains(window))
            _toBack.Add(window);
    }

    /// <summary>Hides the windows that close when the player walks.</summary>
    public void UserMoveHideUIs()
    {
        foreach (var window in m_Children)
        {
            if (window.m_bVisible && (window.m_dwStyle & UISTYLE_USER_MOVE_HIDE) != 0)
                window.SetVisibleWithNoSound(false, work: true);
        }
    }

    /// <summary>Ticks the visible windows, and hidden ones that have a step of their own.</summary>
    public override void Tick()
    {
        using var sample = VelquorMarkers.Sample(VelquorMarkers.UiTick);
        BeforeTick();
        DoLateClicks();
        if (_gaveWay.Count > 0 && !ShowsOneAlone())
            BringBack();
        foreach (var window in m_Children)
        {
            if (window.NeedsTick && (window.m_bVisible || window.HasOwnTick25))
                TickOne(window);
        }
        if (s_pTooltipCtrl != null)
            TickOne(s_pTooltipCtrl);
    }

    public override void OnRender()
    {
        if (_toBack.Count > 0)
        {
            foreach (var window in _toBack)
            {
                if (window.m_pParent == this)
                    m_Children.Move(m_Children.IndexOf(window), m_Children.Count - 1);
            }
            _toBack.Clear();
            SortByLayer25();
        }
        RenderStateSet();
        foreach (var window in m_Children.BackToFront)
        {
            if (window.m_bVisible)
                RenderOne(window);
        }
        if (s_pTooltipCtrl != null)
            RenderOne(s_pTooltipCtrl);
        RenderStateRestore();
    }

    /// <summary>Takes the messages that no window has kept.</summary>
    public override bool ReceiveMessage(CQ7UIBase sender, uint message) => true;

    /// <summary>The window that a control belongs to, also through a dialog without a parent; null when it is in none.</summary>
    public CQ7UIBase? WindowOf(CQ7UIBase? control)
    {
        while (control != null && control.m_pParent != this)
            control = control.m_pParent ?? control.m_pParentUI;
        return control;
    }

    private bool ShowsOneAlone()
    {
        foreach (var window in m_Children)
        {
            if (window.m_bVisible && (window.m_dwStyle & UISTYLE_SHOW_ME_ALONE) != 0)
                return true;
        }
        return false;
    }

    private void BringBack()
    {
        foreach (var window in _gaveWay)
        {
            if (window.m_pParent == this)
                window.ShowAgain();
        }
        _gaveWay.Clear();
    }

    private static void TickOne(CQ7UIBase window)
    {
        try
        {
            window.Tick();
        }
        catch (Exception e)
        {
            FrameFaults.Report(window, "tick", e);
        }
    }

    private static void RenderOne(CQ7UIBase window)
    {
        try
        {
            window.Render();
        }
        catch (Exception e)
        {
            FrameFaults.Report(window, "drawing", e);
        }
    }

    private static long Place(CQ7UIBase window) =>
        2L * (s_LayerOf25?.Invoke(window) ?? 0) + ((window.m_dwStyle & UISTYLE_ALWAYSTOP) != 0 ? 1 : 0);

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_LayerOf25 = null;
}
