using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>Lays a question over the windows that a phone shows for an exhibit, and presses what it covers.</summary>
internal sealed class CoveredWindow(WholeClient client, Exhibit exhibit)
{
    private const float SettlingSeconds = 0.3f, ReadingSeconds = 0.6f;

    // In which each clock and animation goes on
    private const float WatchingSeconds = 1.2f;

    // Pixels; one press there is enough.
    private const int Fingertip = 12;

    // These go by themselves.
    private static readonly string[] s_passing = ["re_assistcount", "re_killcount", "re_commander_center_skill"];

    private readonly HashSet<string> _restless = new(StringComparer.Ordinal), _done = new(StringComparer.Ordinal);

    /// <summary>What took a press, and what that did: the first one of each kind.</summary>
    public IEnumerable<string> Touched()
    {
        if (s_passing.Contains(exhibit.Layout))
            yield break;
        WorldScreen.Clear(client);
        CQ7UIBase? window = null;
        client.SentBy(() =>
        {
            window = exhibit.Open(client);
            client.Wait(SettlingSeconds);
            CMobilSecim83.AdetSor!("Ferry office", "How many parcels?", 1, static _ => "", static _ => { });
            client.Wait(ReadingSeconds);
        });
        if (window == null) // a phone opens another exhibit's in this way
            yield break;
        var question = World.First<MobilSecimKutu>(inactive: false)!.Entity;
        foreach (var (control, x, y) in Places(window).DistinctBy(static place => (place.X / Fingertip, place.Y / Fingertip)).ToArray())
        {
            if (IsBehind(question, x, y) && Press(x, y) is { } done && _done.Add(done))
                yield return $"{exhibit.Name} {control} at {x}, {y}: {done}";
        }
    }

    // Message boxes rightly lie in front, and the question takes its own answers.
    private static bool IsBehind(Entity question, int x, int y) =>
        GuiEvents.Current!.Top(VirtualScreen.ClientToScreen(x + 0.5f, y + 0.5f)) is { } top && top.IsUnder(question) && top.Up<GuiSelectable>() == null;

    // Where controls show, and where the game has them.
    private static IEnumerable<(string Control, int X, int Y)> Places(CQ7UIBase control)
    {
        foreach (var child in control.m_Children.Where(static child => child.m_bVisible))
        {
            var (shown, region) = (WholeClient.Middle(child), child.m_rcRegion);
            yield return (child.m_szID, shown.X, shown.Y);
            yield return (child.m_szID, (region.left + region.right) / 2, (region.top + region.bottom) / 2);
            foreach (var below in Places(child))
                yield return below;
        }
    }

    private string? Press(int x, int y)
    {
        var (told, before) = (WorldScreen.Told(client), Look());
        string? changed = null;
        var sent = client.SentBy(() =>
        {
            client.Point(x, y);
            client.Press();
            client.Step();
            changed = Changed(before);
            client.Release();
        });
        changed ??= Changed(before);
        return SilentControls.HasRequest(sent) ? $"{sent} is sent" : WorldScreen.TellsMore(client, told) ? "a line comes" : changed;
    }

    // The first thing that looks otherwise and then stays so
    private string? Changed(Dictionary<string, string> before)
    {
        var changed = Differences(before, Look());
        if (changed.Length == 0)
            return null;
        client.Step();
        var last = Look();
        for (var watched = 0f; watched < WatchingSeconds; watched += client.Setup.FrameTime)
        {
            client.Step();
            var now = Look();
            _restless.UnionWith(Differences(last, now));
            last = now;
        }
        return Array.Find(changed, part => !_restless.Contains(part));
    }

    private string[] Differences(Dictionary<string, string> before, Dictionary<string, string> after) =>
        [.. before.Except(after).Concat(after.Except(before)).Select(static look => look.Key[..look.Key.LastIndexOf(' ')]).Distinct().Except(_restless)];

    // The HUD goes on with the world behind it.
    private static Dictionary<string, string> Look() => PhoneLook.Of(PhoneLook.Windows.Where(static window => !WorldScreen.IsUsual(window)));
}
