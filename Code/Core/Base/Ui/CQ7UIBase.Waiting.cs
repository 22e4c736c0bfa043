namespace Velquor.Core;

/// <remarks>The lock of the item windows while the server's answer is awaited.</remarks>
public partial class CQ7UIBase
{
    private const double LongestWait = 8;

    private static bool s_waiting;
    private static double s_waitStart;

    // What the player has clicked meanwhile: who puts on his armour is faster than a server.
    private protected static readonly Queue<Action> s_lateClicks = [];

    /// <summary>Run when no answer came in time, so that the windows drop what waited for it.</summary>
    public static Action? s_WaitExpired25;

    /// <summary>Whether a request to the server is out. After 8 seconds without an answer the lock ends by itself.</summary>
    public static bool s_bWaitFromServer
    {
        get
        {
            if (!s_waiting)
                return false;
            if (Utilities.RealTime() - s_waitStart < LongestWait)
                return true;
            s_waiting = false;
            s_lateClicks.Clear();
            Log.warn("The server did not answer a request within {} s", LongestWait);
            s_WaitExpired25?.Invoke();
            // What runs then may send the next request.
            return s_waiting;
        }
        set
        {
            s_waiting = value;
            if (value)
                s_waitStart = Utilities.RealTime();
        }
    }

    /// <summary>Whether a click on an item is too early: an answer is awaited, or others come before it.</summary>
    public static bool MustWait => s_bWaitFromServer || s_lateClicks.Count > 0;

    /// <summary>Whether a right click on an icon also counts when the window was closed before the awaited answer came.</summary>
    protected internal virtual bool TakesLateClicksWhenClosed => false;

    /// <summary>Whether the window itself has a finger's taps and drags of items wait for the awaited answer. Elsewhere such a tap is none.</summary>
    public virtual bool TakesEarlyPresses => false;

    /// <summary>The other window into which a right click on an icon puts its item now, if any.</summary>
    protected internal virtual CQ7UIBase? RightClickGoal => null;

    /// <summary>Does what a click on an item asks for, at once or, in the order of the clicks, when the awaited answer has come.</summary>
    /// <param name="click">Has to see for itself whether the item still lies there.</param>
    public static void OnceAnswered(Action click)
    {
        if (MustWait)
            s_lateClicks.Enqueue(click);
        else
            click();
    }

    /// <summary>Does what would change what earlier clicks on items mean: at once when none of them waits, else behind them.</summary>
    protected static void AfterLateClicks(Action change)
    {
        if (s_lateClicks.Count > 0)
            s_lateClicks.Enqueue(change);
        else
            change();
    }

    [Reset(Lifetime.Character)]
    private static void ResetWaitingForCharacter()
    {
        s_lateClicks.Clear();
        s_waiting = false;
        s_waitStart = 0;
    }

    [Reset(Lifetime.Host)]
    private static void ResetWaitingStatics() => s_WaitExpired25 = null;
}
