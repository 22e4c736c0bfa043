using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>What the quest windows share that are built when first needed, and end at the last row that they show.</summary>
internal static class QuestWindows
{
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
}
