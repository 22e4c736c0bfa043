/*
 * Opens one of three areas on a phone client, looks for points in it where a tap meets nothing to
 * press, and taps them one by one. IdlePlaces gathers the points with the help of BoxOf, and
 * TakesClicks drops those that something would react to. Around each tap the test compares the
 * messages sent with those of an idle client, and the Controls snapshot from before with the one
 * from after. The theory cases share no client: _play is built for one case and disposed after it.
 */
using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>A tap between the things that one can press does nothing, whatever the game's own window has at that place.</summary>
public sealed class PhoneIdleTapTests : IDisposable
{
    /// <summary>
    /// Steps is the side of the probing grid, so 36 points are tried, and also the bar for the
    /// result: at least 7 idle places must be found, or the test would prove little.
    /// </summary>
    private const int Steps = 6, Many = 20;
    private const string Ping = "E9ED";

    private readonly BagPlay _play = new(ClientSetup.Phone);

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    [Theory]
    [InlineData("re_newtooltip")]
    [InlineData("gn_secici")]
    [InlineData("lst_aday")]
    public void It_sends_nothing_and_changes_no_control(string area)
    {
        switch (area)
        {
            case "re_newtooltip":
                _play.OpenBagWith(BagPlay.Claw);
                Client.Click(_play.At(_play.SlotOf(BagPlay.Claw))!.pUIIcon!);
                break;
            case "gn_secici":
                Client.Tap("btn_genie_open");
                Client.Wait(0.5f);
                Client.Tap("2");
                break;
            case "lst_aday":
                PhoneRealmExhibits.Nomination(Client);
                _play.Main.m_pUIVar.m_pPageKnights.m_MemberList.AddRange(Enumerable.Range(0, Many).Select(number => new __KnightsMemberInfo { szName = $"Garrow{number}", iLevel = 42 }));
                Client.Click("tab_genel");
                Client.Click("tab_aday");
                break;
        }
        Client.Wait(0.5f);
        var shown = Client.Shown(area);
        // The list goes back to its start, so that the points do not depend on where opening the
        // area left it.
        if (shown.Get<GuiScrollView>() is { } list)
            list.Place = Vector2.Zero;
        Client.Wait(0.5f);
        Client.Picture($"touch/idle-{area}");
        var places = IdlePlaces(shown);
        Assert.True(places.Count > Steps, $"Only {places.Count} places of {area} take a tap and have nothing to press.");
        // What the client sends in five seconds without a touch is taken off what follows a tap,
        // leaving only what the tap itself caused.
        var usual = Client.SentBy(() => Client.Wait(5)).Split(' ');
        foreach (var (x, y) in places)
        {
            var before = Controls();
            var sent = Client.SentBy(() => Client.Click(x, y)).Split(' ').Except(usual).Where(static sent => !sent.StartsWith(Ping, StringComparison.Ordinal));
            // The coordinates stand on both sides so that a failure names the place. A control
            // that changed shows up because its new state makes a line that the earlier snapshot
            // lacks.
            Assert.Equal((x, y, "", ""), (x, y, string.Join(' ', sent), string.Join(' ', Controls().Except(before))));
        }
    }

    // Points of the game's screen: some all over the area, and those beside its buttons.
    private static List<(int X, int Y)> IdlePlaces(Entity area)
    {
        var places = new List<(int, int)>();
        var (low, size) = BoxOf(area);
        // The middles of a 6 by 6 grid: i = 0 gives 0.5/6 of the width and height, i = 7 gives
        // 1.5/6, a quarter of both, and i = 35 gives 5.5/6.
        for (var i = 0; i < Steps * Steps; i++)
            Add(low + size * new Vector2(i % Steps + 0.5f, i / Steps + 0.5f) / Steps);
        var buttons = new List<GuiButton>();
        area.All(buttons);
        foreach (var button in buttons)
        {
            var (corner, box) = BoxOf(button.Entity);
            var beside = corner + box / 2;
            // Climbs pixel by pixel from the middle of the button until something else, or
            // nothing, is on top there.
            while (GuiEvents.Current!.Top(beside)?.IsUnder(button.Entity) == true)
                beside.Y++;
            Add(beside);
        }
        return places;

        void Add(Vector2 pixel)
        {
            if (GuiEvents.Current!.Top(pixel) is not { } touched || !touched.IsUnder(area) || TakesClicks(touched, area))
                return;
            // Hits are tested in screen pixels but Click takes client coordinates, so the point is
            // converted before it is kept.
            var at = VirtualScreen.ScreenToClient(pixel.X, pixel.Y);
            places.Add(((int)at.X, (int)at.Y));
        }
    }

    private static (Vector2 Low, Vector2 Size) BoxOf(Entity node)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        node.Rect!.Corners(corners);
        var low = new Vector2(corners[0].X, corners[0].Y);
        return (low, new Vector2(corners[2].X, corners[2].Y) - low);
    }

    private static bool TakesClicks(Entity touched, Entity area)
    {
        // Goes up from what was touched and stops before the area, so a handler on the area itself
        // does not count. The touched entity must lie under the area, or the walk would run out of
        // parents; Add checks that first.
        for (var at = touched; at != area; at = at.Parent!)
        {
            foreach (var component in at.Components)
            {
                if (component is IPointerClick and not MobilGenieDokun { Tik: null })
                    return true;
            }
        }
        return false;
    }

    private static HashSet<string> Controls()
    {
        var all = new HashSet<string>();
        Add(CGameProcedure.s_pUIMgr!, "");
        return all;

        void Add(CQ7UIBase control, string path)
        {
            // The path is a copy for this call, so siblings all start from their parent's path.
            path += $"/{control.m_szID}";
            all.Add($"{path} {control.m_bVisible} {control.m_eState}");
            foreach (var child in control.m_Children)
                Add(child, path);
        }
    }
}
