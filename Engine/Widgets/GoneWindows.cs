namespace Ombra;

/// <summary>The windows that have closed by themselves within the last moments. A press where one of them would have taken it is for nobody.</summary>
internal sealed class GoneWindows
{
    private readonly List<(Entity Window, double At)> gone = [];

    /// <summary>Notes a window that closes.</summary>
    /// <param name="window">The window.</param>
    /// <param name="now">When, in <see cref="GuiEvents.Seen"/>.</param>
    internal void Add(Entity window, double now)
    {
        for (var i = gone.Count - 1; i >= 0; i--)
        {
            if (ReferenceEquals(gone[i].Window, window) || IsOver(gone[i].At, now))
                gone.RemoveAt(i);
        }
        gone.Add((window, now));
    }

    internal bool Took(Vector2 pixel, double now)
    {
        foreach (var (window, at) in gone)
        {
            if (!IsOver(at, now) && window is { Alive: true, ActiveInTree: false } && Takes(window, pixel))
                return true;
        }
        return false;
    }

    private static bool IsOver(double at, double now) => now - at > Feel.CloseTime;

    // As it was while it still showed. Masks don't matter: what they cut off is seldom clicked.
    private static bool Takes(Entity entity, Vector2 pixel)
    {
        if (entity.Get<GuiGraphic>() is { Enabled: true, Hits: true } graphic && GuiMath.ScreenToLocal(entity.Rect!, pixel, out var point) && graphic.HitArea.Contains(point))
            return true;
        foreach (var child in entity)
        {
            if (child.Active && Takes(child, pixel))
                return true;
        }
        return false;
    }
}
