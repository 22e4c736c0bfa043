namespace Velquor.Core;

// How much of the screen a part of the HUD takes.
public partial class CGameProcMain
{
    /// <summary>The rectangle around a window and all that is visible in it; empty when all of them are.</summary>
    public static _RECT Bounds25(CQ7UIBase window)
    {
        var all = window.m_rcRegion;
        foreach (var child in window.m_Children)
        {
            if (!child.m_bVisible || Bounds25(child) is var one && IsEmpty(one))
                continue;
            all = IsEmpty(all)
                ? one
                : new _RECT(Math.Min(all.left, one.left), Math.Min(all.top, one.top), Math.Max(all.right, one.right), Math.Max(all.bottom, one.bottom));
        }
        return all;

        static bool IsEmpty(_RECT area) => area.right <= area.left || area.bottom <= area.top;
    }
}
