namespace Velquor.Tests.Practice;

/// <summary>Turns the wheel over the lists of an exhibit that have more than they show, and presses the arrows of their bars.</summary>
internal static class ScrolledWindow
{
    private const float SettlingSeconds = 0.3f;
    private const int BesideBar = 40;

    /// <summary>What moves no list. Each bar is at its beginning.</summary>
    public static IEnumerable<string> Stuck(WholeClient client, Exhibit exhibit)
    {
        WorldScreen.Clear(client);
        CQ7UIBase? window = null;
        client.SentBy(() =>
        {
            window = exhibit.Open(client);
            client.Wait(SettlingSeconds);
        });
        if (window == null || !SilentControls.IsPlayed(window))
            yield break;
        foreach (var bar in Bars(window).ToArray())
        {
            var middle = (bar.m_rcRegion.top + bar.m_rcRegion.bottom) / 2;
            if (Stays(client, bar, () =>
                {
                    client.Point(bar.m_rcRegion.left - BesideBar, middle);
                    client.Roll(-1);
                }))
                yield return $"{exhibit.Name} {bar.m_szID}: the wheel";
            if (bar.m_Children.OfType<CQ7UIButton>().MaxBy(static arrow => arrow.m_rcRegion.top) is { } forward && Stays(client, bar, () => client.Click(forward)))
                yield return $"{exhibit.Name} {bar.m_szID}: the arrow";
        }
    }

    private static bool Stays(WholeClient client, CQ7UIScrollBar bar, Action move)
    {
        if (bar.GetCurrentPos() >= bar.GetMaxPos())
            return false;
        var all = CGameProcedure.s_pUIMgr!;
        var first = ControlLook.Of(all, bar);
        client.Step(6);
        var before = ControlLook.Of(all, bar);
        var sent = client.SentBy(() =>
        {
            move();
            client.Step(4);
        });
        return sent.Length == 0 && !ControlLook.Differ(before, ControlLook.Of(all, bar), first);
    }

    // Upright ones, of lists that do not fit.
    private static IEnumerable<CQ7UIScrollBar> Bars(CQ7UIBase control) => control.m_Children.Where(static child => child.m_bVisible).SelectMany(static child =>
        child is CQ7UIScrollBar bar ? bar.GetHeight() > bar.GetWidth() && bar.GetMaxPos() > bar.GetMinPos() ? [bar] : [] : Bars(child));
}
