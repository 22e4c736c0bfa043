using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>What the quest windows share that are built when first needed, and end at the last row that they show.</summary>
internal static class QuestWindows
{
    /// <summary>A new window; null when its layout cannot be loaded.</summary>
    public static T? Create<T>(string layout, int moveBar) where T : COffline2622Window, new()
    {
        var window = new T();
        return window.Create(layout, moveBar) ? window : null;
    }

    /// <summary>Takes a window away and forgets it.</summary>
    public static void Drop<T>(ref T? window) where T : CQ7UIBase
    {
        window?.Dispose();
        window = null;
    }

    /// <summary>Moves a window's lower edge, and with it that of a picture that covers the whole window.</summary>
    public static void EndAt(this COffline2622Window window, int bottom)
    {
        var region = window.m_rcRegion with { bottom = bottom };
        foreach (var child in window.m_Children)
        {
            if (child is CQ7UIImage && child.m_rcRegion == window.m_rcRegion)
                child.SetRegion(region);
        }
        window.SetRegion(region);
        window.Movable();
    }

    /// <summary>Keeps a window on the screen while the character walks.</summary>
    public static void StayWhileWalking(this CQ7UIBase window) => window.SetStyle(window.m_dwStyle & ~UISTYLE_USER_MOVE_HIDE);

    public static void DropIcons(List<__IconItemSkill> icons)
    {
        foreach (var kept in icons)
        {
            var icon = kept;
            COffline2622Window.DropIcon(ref icon);
        }
        icons.Clear();
    }
}
