namespace Velquor.Tests.Practice;

/// <summary>Upright bars of the open windows that show although all fits, and lists that lack theirs.</summary>
internal static class BarFaults
{
    // Less than that does not fit for the margins of a list alone.
    private const float Margins = 5;

    public static IEnumerable<string> All()
    {
        var views = new List<GuiScrollView>();
        World.Find(views, inactive: false);
        return Idle(CGameProcedure.s_pUIMgr!).Concat(OfLists([.. views.Where(static view => view.Bar && view.Entity.Get<UiListStyle>() != null)]));
    }

    private static IEnumerable<string> Idle(CQ7UIBase control) => control.m_Children.Where(static child => child.m_bVisible).SelectMany(static child =>
        child is not CQ7UIScrollBar bar ? Idle(child) : bar.GetHeight() > bar.GetWidth() && bar.GetMaxPos() == bar.GetMinPos() ? [$"{bar.m_szID} scrolls nothing"] : []);

    // The engine scrolls those. The columns of a table have one bar.
    private static IEnumerable<string> OfLists(GuiScrollView[] views)
    {
        foreach (var view in views)
        {
            var isLong = view.Content!.Rect.Height > view.Viewport!.Rect.Height + Margins;
            if (!isLong && view.Bar!.Entity.Active)
                yield return $"the bar of {view.Entity.Name} scrolls nothing";
            if (isLong && !views.Any(near => near.Entity.Parent == view.Entity.Parent && near.Bar!.Entity.Active))
                yield return $"{view.Entity.Name} lacks its bar";
        }
    }
}
