namespace Velquor.Tests.Practice;

// The hand that clicks. It lets a moment pass before it clicks what has just come or changed: so soon it would still mean what stood there before.
// HAND=impatient ./test Shop: each click on a button comes again 0.2 seconds later, as from people to whom nothing seems to happen.
internal sealed partial class WholeClient
{
    private const float Patience = 0.2f;
    private const int Reaction = 3, MostLooks = 20; // frames, and how often it looks again
    private const int SecondHold = 3; // frames

    private static readonly bool s_isImpatient = Environment.GetEnvironmentVariable("HAND") == "impatient";

    // Parts of the names of such buttons
    private static readonly string[] s_often =
        ["up", "down", "next", "prev", "left", "right", "plus", "minus", "add", "sub", "page", "sort", "tab", "sel", "menu", "title", "num", "check", "oto"];

    // Frames until the second click is over; in the last few its button is down.
    private int _patience;

    /// <summary>Called when the hand is about to press, after its look: what the player reads now is what he means.</summary>
    public event Action? Pressing;

    // After the pointer is there. Nobody meets the one frame in which a click would count, and what has glided on is clicked where it came to rest.
    private void LookFirst(object? thing)
    {
        var looks = 0;
        for (; !_isHurried && GuiEvents.Current!.Misses(_pointers[0]); looks++)
        {
            if (looks == MostLooks)
                Fail("What stands there is made new again and again, and takes no click.");
            while (GuiEvents.Current!.Misses(_pointers[0]))
                Step();
            Step(Reaction);
        }
        if (looks > 0 && thing is Entity { ActiveInTree: true } or CQ7UIBase { m_bVisible: true })
        {
            var (x, y) = thing is Entity shown ? Middle(shown) : Middle((CQ7UIBase)thing);
            Point(x, y);
        }
        Pressing?.Invoke();
    }

    private void LosePatience(object? thing)
    {
        if (s_isImpatient && !_isHurried && IsAsked(thing))
            _patience = (int)MathF.Ceiling(Patience / Setup.FrameTime) + SecondHold;
    }

    // Before each frame.
    private void ClickAgain()
    {
        if (_patience == 0)
            return;
        _patience--;
        if (_patience == SecondHold)
            SendPress(LeftButton, finger: 0);
        else if (_patience == 0)
            SendRelease(LeftButton, finger: 0);
    }

    // The test waits for what the click does, or clicks something else.
    private void FinishClicks()
    {
        if (_patience > 0)
            Step(_patience + 2);
    }

    // The player has turned to something else: he drags or types.
    private void TurnAway()
    {
        if (_patience is > 0 and <= SecondHold)
            SendRelease(LeftButton, finger: 0);
        _patience = 0;
    }

    // Whether one expects something to happen once. What counts, turns pages, opens and closes is meant to be clicked often; so is most of the HUD.
    private static bool IsAsked(object? thing) => thing switch
    {
        CQ7UIButton button => (button.m_dwStyle & Q7UIDef.UISTYLE_BTN_CHECK) == 0 && !IsOften(button.m_szID) && !IsOnHud(button),
        Entity shown => shown.Get<GuiButton>() is not null && !IsOften(shown.Name) && shown.Up<UiWindow>() is not { Kind: WindowKind.Hud },
        _ => false,
    };

    private static bool IsOnHud(CQ7UIBase control)
    {
        while (control.m_pParent is { HoldsWindows25: false } parent)
            control = parent;
        return UiHost.IsHudPart(control);
    }

    private static bool IsOften(string id) => Array.Exists(s_often, part => id.Contains(part, StringComparison.OrdinalIgnoreCase));
}
