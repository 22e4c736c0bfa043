namespace Velquor.Core;

/// <summary>The mouse cursor of the system; null hides it.</summary>
public static class Win32Cursor
{
    /// <summary>Shows a cursor.</summary>
    public static Action<HCURSOR?>? HostSetCursor;

    public static HCURSOR? s_hCurrent { get; private set; }

    public static HCURSOR LoadCursor(object? instance, int id) => new(id);

    /// <summary>Shows a cursor and gives the one before.</summary>
    public static HCURSOR? SetCursor(HCURSOR? cursor)
    {
        var previous = s_hCurrent;
        s_hCurrent = cursor;
        HostSetCursor?.Invoke(cursor);
        return previous;
    }

    public static HCURSOR? GetCursor() => s_hCurrent;

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_hCurrent = null;

    [Reset(Lifetime.Host)]
    private static void ResetHooks() => HostSetCursor = null;
}
