using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <remarks>The mouse, and icons that are dropped.</remarks>
public partial class CUIManager
{
    /// <summary>The id of the only windows that may get the mouse now, as while the player enters an amount; null for all.</summary>
    public static Func<string?>? s_OnlyWindow25;

    /// <summary>The window that the pointer is on; null over the world, and while a message box has the mouse.</summary>
    public CQ7UIBase? PointedWindow { get; internal set; }

    /// <summary>Gives the mouse to the window that holds it, else to the topmost one that wants it. Anything but 0: the windows used it.</summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bEnableOperation)
        {
            EndCapture25();
            return UI_MOUSEPROC_NONE;
        }
        s_ptMouse25 = current;
        // A control that was taken out for good never hears of the release.
        if (s_pMouseCapture25 is { } holder && WindowOf(holder) == null)
            EndCapture25();
        PointedWindow = BusyWindow();
        if (PointedWindow is { } busy)
            return Ask(busy, flags, current, previous);

        var only = s_OnlyWindow25?.Invoke();
        var changes = _focusChanges;
        foreach (var window in m_Children)
        {
            if (!window.m_bVisible || window.NativeInputSkip25 || only != null && !window.HasId(only))
                continue;
            var result = Ask(window, flags, current, previous);
            if ((result & (UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION)) == 0)
                continue;

            PointedWindow = window;
            var raise = (flags & UI_MOUSE_LBCLICK) != 0 && (window.m_dwStyle & UISTYLE_FOCUS_UNABLE) == 0;
            // The press may have hidden the window, or opened another one in front of it.
            if (raise && window.m_bVisible && window.m_pParent == this && changes == _focusChanges)
                SetFocusedUI(window);
            return result;
        }
        return UI_MOUSEPROC_NONE;
    }

    // The window that has the mouse to itself: one of its controls holds it, or the window is being dragged.
    private CQ7UIBase? BusyWindow()
    {
        if (s_pMouseCapture25 != null)
            return WindowOf(s_pMouseCapture25);
        foreach (var window in m_Children)
        {
            if (window is { m_bVisible: true, m_eState: UI_STATE_COMMON_MOVE })
                return window;
        }
        return null;
    }

    private static int Ask(CQ7UIBase window, int flags, _POINT current, _POINT previous)
    {
        try
        {
            return window.TopMouseProc(flags, current, previous);
        }
        catch (Exception e)
        {
            FrameFaults.Report(window, "mouse step", e);
            return Contains(window.m_rcRegion, current) ? UI_MOUSEPROC_INREGION : UI_MOUSEPROC_NONE;
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetMouseStatics() => s_OnlyWindow25 = null;
}
