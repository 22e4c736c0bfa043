namespace Velquor.Core;

/// <remarks>The lock of the item windows while the server's answer is awaited.</remarks>
public partial class CQ7UIBase
{
    private const double LongestWait = 8;

    private static bool s_waiting;
    private static double s_waitStart;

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

    [Reset(Lifetime.Character)]
    private static void ResetWaitingForCharacter()
    {
        s_waiting = false;
        s_waitStart = 0;
    }

    [Reset(Lifetime.Host)]
    private static void ResetWaitingStatics() => s_WaitExpired25 = null;
}
