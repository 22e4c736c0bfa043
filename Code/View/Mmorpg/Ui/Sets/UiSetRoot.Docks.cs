using System.Numerics;

namespace Velquor.View;

// Where the character left its windows.
public sealed partial class UiSetRoot
{
    private RectI Frame => new(0, 0, (int)DesignW, (int)DesignH);

    /// <summary>Puts a window at a dock, and keeps it there for the next time.</summary>
    public void DockWindow(UiWindow? window, in Dock dock)
    {
        if (!window || window.Id.IsEmpty)
            return;
        Keep(window, dock);
        ApplyDock(window, dock);
    }

    /// <summary>Puts a window at a dock, but never outside the screen.</summary>
    public static void ApplyDock(UiWindow window, in Dock dock)
    {
        if (window.Set is not { } set)
            return;
        var size = SizeOf(window);
        var at = dock.Resolve(size.Width, size.Height, set.Frame, (int)set.DesignH);
        float x = Math.Clamp(at.X, 0, Math.Max(0, set.DesignW - size.Width)), y = Math.Clamp(at.Y, 0, Math.Max(0, set.DesignH - size.Height));
        window.Rect.Pos = new Vector2(x, -y);
    }

    /// <summary>Puts a window where the character left it.</summary>
    public void ApplySavedDock(UiWindow window)
    {
        if (IsClosable(window.Kind) && !window.Id.IsEmpty && WindowLayoutStore.Instance.TryGet(Context.CharacterId, WindowLayoutStore.WindowPrefix + window.Id, out var dock))
            ApplyDock(window, dock);
    }

    /// <summary>Keeps where the player has moved a window.</summary>
    public void OnUserMoved(UiWindow? window)
    {
        if (!window || window.Kind == WindowKind.Hud || window.Id.IsEmpty)
            return;
        var at = window.Rect.Pos;
        Keep(window, Dock.FromRect(SizeOf(window) with { X = Whole(at.X), Y = Whole(-at.Y) }, Frame, (int)DesignH));
    }

    private void Keep(UiWindow window, in Dock dock) => WindowLayoutStore.Instance.Put(Context.CharacterId, WindowLayoutStore.WindowPrefix + window.Id, dock);

    private static RectI SizeOf(UiWindow window)
    {
        var rect = window.Rect.Rect;
        return new RectI(0, 0, Whole(rect.Width), Whole(rect.Height));
    }

    private static int Whole(float value) => (int)MathF.Round(value);
}
