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
            if (child.m_bVisible)
                all = Around(all, Bounds25(child));
        }
        return all;
    }

    /// <summary>Gives a window the rectangle around its visible children, if it has any. Nothing moves.</summary>
    public static void FitRegion25(CQ7UIBase? w)
    {
        if (w == null)
            return;
        _RECT all = default;
        foreach (var child in w.m_Children)
        {
            if (child.m_bVisible)
                all = Around(all, child.m_rcRegion);
        }
        if (HasArea(all))
            w.SetRegion(all);
    }

    public int HpBarBottom25() =>
        CHudPos25.Has(CHudPos25.STATE) ? m_pUIStateBarAndMiniMap.GetHeight() // What stood below a moved bar stays where it was
        : HasArea(m_pUIStateBarAndMiniMap.m_rcRegion) ? m_pUIStateBarAndMiniMap.m_rcRegion.bottom : Bounds25(m_pUIStateBarAndMiniMap).bottom;

    private static bool HasArea(_RECT area) => area.left < area.right && area.top < area.bottom;

    internal static _RECT Around(_RECT all, _RECT one) =>
        !HasArea(one) ? all
        : !HasArea(all) ? one
        : new _RECT(Math.Min(all.left, one.left), Math.Min(all.top, one.top), Math.Max(all.right, one.right), Math.Max(all.bottom, one.bottom));
}
