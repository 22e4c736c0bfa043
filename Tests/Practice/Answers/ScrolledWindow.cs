/*
 * Checks that the wheel and the arrows move what has more to show in an exhibit's window. Stuck
 * opens the window, gathers the upright bars with a range and the page numbers with further pages,
 * and yields a line for an input that moved nothing. Stays does the measuring, by comparing looks
 * of the whole screen around one input. Inputs are not undone, so a step starts where the last one
 * left the list.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Velquor.Tests.Practice;

/// <summary>Turns the wheel over the lists of an exhibit that have more than they show, and presses the arrows of their bars.</summary>
internal static partial class ScrolledWindow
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
                    // Left of the bar by 40 pixels, to turn the wheel over the list and not over
                    // the bar.
                    client.Point(bar.m_rcRegion.left - BesideBar, middle);
                    client.Roll(-1);
                }))
                yield return $"{exhibit.Name} {bar.m_szID}: the wheel";
            // The button that stands lowest in the bar is taken for the forward arrow. If the
            // wheel has already brought the bar to its end, Stays gives false and the arrow is not
            // reported.
            if (bar.m_Children.OfType<CQ7UIButton>().MaxBy(static arrow => arrow.m_rcRegion.top) is { } forward && Stays(client, bar, () => client.Click(forward)))
                yield return $"{exhibit.Name} {bar.m_szID}: the arrow";
        }
        foreach (var (page, later) in FirstPages(window).ToArray())
        {
            // The later button is clicked when the wheel did nothing. A line comes if that click
            // does change something, which proves that there was a page to turn to.
            if (Stays(client, page, () =>
                {
                    client.Point((page.m_rcRegion.left + page.m_rcRegion.right) / 2, (window.m_rcRegion.top + window.m_rcRegion.bottom) / 2);
                    client.Roll(-1);
                })
                && !Stays(client, page, () => client.Click(later)))
                yield return $"{exhibit.Name} {page.m_szID}: the wheel turns no pages";
        }
    }

    private static bool Stays(WholeClient client, CQ7UIBase mover, Action move)
    {
        // A bar at its end cannot go further, so standing still is no failure there.
        if (mover is CQ7UIScrollBar bar && bar.GetCurrentPos() >= bar.GetMaxPos())
            return false;
        var all = CGameProcedure.s_pUIMgr!;
        // The mover's own content is left out: a bar or a page number that changes alone is not
        // enough, something else has to change with it.
        var first = ControlLook.Of(all, mover);
        client.Step(6);
        var before = ControlLook.Of(all, mover);
        var sent = client.SentBy(() =>
        {
            move();
            client.Step(4);
        });
        return sent.Length == 0 && !ControlLook.Differ(before, ControlLook.Of(all, mover), first);
    }

    // Upright ones, of lists that do not fit.
    private static IEnumerable<CQ7UIScrollBar> Bars(CQ7UIBase control) => control.m_Children.Where(static child => child.m_bVisible).SelectMany(static child =>
        child is CQ7UIScrollBar bar ? bar.GetHeight() > bar.GetWidth() && bar.GetMaxPos() > bar.GetMinPos() ? [bar] : [] : Bars(child));

    // Texts such as "1 / 3", where there are further pages, with the button that leads to them. It stands at the right, the other one at the left.
    private static IEnumerable<(CQ7UIString Page, CQ7UIButton Later)> FirstPages(CQ7UIBase control)
    {
        var shown = control.m_Children.Where(static child => child.m_bVisible).ToArray();
        foreach (var text in shown.OfType<CQ7UIString>().Where(HasMorePages))
        {
            var beside = shown.OfType<CQ7UIButton>().Where(button => IsBeside(button, text)).OrderBy(static button => button.m_rcRegion.left).ToArray();
            // Exactly two buttons must stand beside the number; sorted by their left edges, the
            // second leads on.
            if (beside is [_, var later])
                yield return (text, later);
        }
        foreach (var found in shown.SelectMany(FirstPages))
            yield return found;
    }

    /// <summary>
    /// "1 / 3" passes, as 1 &lt; 3; "3 / 3" does not.
    /// </summary>
    private static bool HasMorePages(CQ7UIString text) => PageOfPages().Match(text.m_szString ?? "") is { Success: true } page
        && int.Parse(page.Groups[1].ValueSpan, CultureInfo.InvariantCulture) < int.Parse(page.Groups[2].ValueSpan, CultureInfo.InvariantCulture);

    private static bool IsBeside(CQ7UIButton button, CQ7UIString text)
    {
        var (arrow, number) = (button.m_rcRegion, text.m_rcRegion);
        // They must overlap in height, with a gap under 40 on one side: a text from 100 to 140
        // accepts a button that ends at 90 (gap 10), but not one that starts at 200 (gap 60).
        return arrow.top < number.bottom && arrow.bottom > number.top
            && Math.Min(Math.Abs(number.left - arrow.right), Math.Abs(arrow.left - number.right)) < BesideBar;
    }

    /// <summary>
    /// Up to three digits a side and no further digit behind them, so "1/2024" is no page number,
    /// and what is parsed fits an int.
    /// </summary>
    [GeneratedRegex(@"^(\d{1,3}) ?/ ?(\d{1,3})(?!\d)")]
    private static partial Regex PageOfPages();
}
