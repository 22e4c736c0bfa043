namespace Velquor.UI.Mobil;

/// <summary>Since when something shows that a touch elsewhere closes. A finger that was down before may have opened it, and closes nothing.</summary>
internal struct ShownSince
{
    private object? _shown;
    private int _frame;

    public static ShownSince Now => new() { _frame = Clock.Frame };

    /// <summary>Follows what shows, from frame to frame; null for nothing.</summary>
    public void Follow(object? shown)
    {
        if (ReferenceEquals(shown, _shown))
            return;
        (_shown, _frame) = (shown, Clock.Frame);
    }

    public readonly bool IsBefore(PointerEvent touch) => touch.PressFrame > _frame;
}
