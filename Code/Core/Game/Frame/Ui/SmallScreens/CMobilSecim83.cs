namespace Velquor.Core;

/// <summary>Questions that the phone's interface asks in dialogs of its own. Callers do without where a hook is null.</summary>
/// <remarks>In English: "mobile choice".</remarks>
public static class CMobilSecim83
{
    public delegate void AskCount(string title, string text, int maximum, Func<int, string> totalText, Action<int> onOk);

    public delegate void AskTicks(string title, string text, string[] options, bool[] ticks, Action<bool[]> onOk);

    /// <summary>Asks for a number from 1 to a maximum, and shows what the chosen one comes to. In English: "ask for the quantity".</summary>
    public static AskCount? AdetSor;

    /// <summary>Shows options, some of them ticked, and passes on which are ticked in the end. In English: "ask on a click".</summary>
    public static AskTicks? TikSor;

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        AdetSor = null;
        TikSor = null;
    }
}
