namespace Velquor.Core;

/// <summary>Where the engine's side of the windows is installed, and what the two sides ask of each other.</summary>
public static class UiNative25
{
    // Each control whose visibility changed during a deferral, with what it was before.
    private static readonly Dictionary<CQ7UIBase, bool> s_deferred = [];
    private static int s_deferrals;

    /// <summary>Whether the engine's side is installed.</summary>
    public static bool Active { get; private set; }

    public static IUiNativeSink? Sink { get; private set; }

    /// <summary>The engine's objects, for windows that have more there than controls; null without the engine's side.</summary>
    public static IUiNativeNodes? Nodes;

    /// <summary>The same for panels and the rows of their lists.</summary>
    public static IUiNativeRows? Rows;

    /// <summary>Whether windows record their own drawing, besides telling the engine's side that they draw.</summary>
    public static bool RenderLogic = true;

    /// <summary>Whether the window manager gets the mouse while the engine's side is installed.</summary>
    public static bool PortMouse;

    /// <summary>The window or the icon that the last tap was for, and where in its window; null once something else was touched. Only fingers tap.</summary>
    public static (CQ7UIBase Control, _POINT Place)? Tapped;

    /// <summary>Whether the pointer is over a widget of the engine.</summary>
    public static Func<bool>? PointerOverUi;

    /// <summary>Whether a button is held down by a pointer that is still on it, where the engine has the presses.</summary>
    public static Func<CQ7UIButton, bool>? IsPressed;

    /// <summary>Told the control that means something else from now on.</summary>
    public static Action<CQ7UIBase>? Renewed;

    /// <summary>Told the window that was brought to the front.</summary>
    public static Action<CQ7UIBase>? Focused;

    /// <summary>Told the track bar whose thumb has moved.</summary>
    public static Action<CQ7UIBase>? TrackChanged;

    /// <summary>A copy of a control has got an id of its own.</summary>
    public static Action<CQ7UIBase>? CloneRenamed;

    /// <summary>The width that the engine needs for a text in a control's font, -1 when it does not show the control.</summary>
    public static Func<CQ7UIString, string, int>? MeasureText;

    /// <summary>Shows only the first characters of a control's text; -1 shows all.</summary>
    public static Action<CQ7UIString, int>? VisibleChars;

    /// <summary>Writes a text of the game's own into all texts of a control's object.</summary>
    public static Action<CQ7UIBase, string>? WriteOn;

    /// <summary>Gives a control's text the largest font size between two at which it fits.</summary>
    public static Action<CQ7UIString, float, float>? FitText;

    /// <summary>Marks all that stands in an edit.</summary>
    public static Action<CQ7UIEdit>? MarkText;

    /// <summary>Waits for the pictures that are still loading, so that a window without a template shows whole from the start.</summary>
    public static Action? FinishPictures;

    /// <summary>Makes the engine's object of a control take touches in a rectangle of the virtual screen.</summary>
    public static Action<CQ7UIBase, _RECT>? TouchArea;

    /// <summary>Installs the engine's side, or takes it out with null.</summary>
    public static void Install(IUiNativeSink? sink)
    {
        Sink = sink;
        Active = sink != null;
    }

    /// <summary>Takes the engine's side out, with all that it hears and answers.</summary>
    public static void Uninstall()
    {
        Install(null);
        PortMouse = false;
        Tapped = null;
        Nodes = null;
        Rows = null;
        PointerOverUi = null;
        IsPressed = null;
        Renewed = null;
        Focused = TrackChanged = CloneRenamed = null;
        MeasureText = null;
        VisibleChars = null;
        WriteOn = null;
        FitText = null;
        MarkText = null;
        FinishPictures = null;
        TouchArea = null;
    }

    /// <summary>Holds back the events of shown and hidden controls until <see cref="ErteleBitir87"/>. Calls nest.</summary>
    /// <remarks>In English: "begin deferring".</remarks>
    public static void ErteleBasla87() => s_deferrals++;

    /// <summary>Ends a deferral. The outermost end tells of the controls whose visibility is no longer what it was.</summary>
    /// <remarks>In English: "end deferring".</remarks>
    public static void ErteleBitir87()
    {
        if (s_deferrals == 0 || --s_deferrals > 0 || s_deferred.Count == 0)
            return;
        foreach ((var control, var wasVisible) in s_deferred)
        {
            if (control.m_bVisible == wasVisible)
                s_deferred.Remove(control);
        }
        if (s_deferred.Count == 0)
            return;
        // What is told may begin a deferral of its own.
        CQ7UIBase[] changed = [.. s_deferred.Keys];
        s_deferred.Clear();
        foreach (var control in changed)
            Sink?.VisibleChanged(control);
    }

    /// <summary>Tells the engine's side that a control was shown or hidden, now or at the end of a deferral.</summary>
    internal static void VisibleChanged(CQ7UIBase control)
    {
        if (Sink == null)
            return;
        if (s_deferrals > 0)
            s_deferred.TryAdd(control, !control.m_bVisible);
        else
            Sink.VisibleChanged(control);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Uninstall();
        RenderLogic = true;
    }
}
