namespace Velquor.Tests.Practice;

/// <summary>Windows that open beside another one stay there, whole and without covering it, on any screen.</summary>
public sealed class BesideWindowTests
{
    private const int Widest = 12;

    // How both open, the window, and what stands beside it.
    private static readonly Dictionary<string, (Action<WholeClient> Open, Func<CQ7UIBase> Window, Func<CQ7UIBase> Beside)> s_pairs = new()
    {
        ["what titles add"] = (static _ => Main.m_pUITitle25!.Show(), static () => Main.m_pUITitle25!, static () => COffline2622AchieveMini.s_pInstance!),
        ["the seal code"] = (static _ => COffline2622CharSeal.OpenInn25(), static () => Shown<COffline2622CharSeal>(), static () => Shown<CUISealCode25>()),
        ["a letter"] = (static _ =>
        {
            Main.m_pUIMailBox25!.Open25(CUIMailBox25.TAB_READ);
            Main.m_pUIMailRead25!.OpenRead25(new Letter25 { Sender = "OdoWeir", Subject = "Boots", Text = "They are dry." });
        }, static () => Main.m_pUIMailBox25!, static () => Main.m_pUIMailRead25!),
        ["cape colours"] = (static client => AllianceExhibits.Palette(client), static () => Shown<CUIKnightsMantleShop>(), static () => Shown<COffline2622CapePalette>()),
    };

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [Fact]
    public void They_stay_beside_it_when_the_screen_changes()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.IsServerSilent = true;
        foreach (var (name, (open, find, findBeside)) in s_pairs)
        {
            open(client);
            client.Wait(0.5f);
            var (window, beside) = (find(), findBeside());
            foreach (var (width, height) in new[] { (1024, 768), (1920, 1080), (1229, 768) })
            {
                AppWindow.Resize(width, height);
                client.Wait(0.5f);
                client.Picture($"windows/beside/{name}-{width}");
                var (one, other) = (window.m_rcRegion, beside.m_rcRegion);
                var gap = Math.Max(other.left - one.right, one.left - other.right);
                Assert.True(gap is >= 0 and <= Widest, $"{name} at {width}: {one.left}-{one.right} and {other.left}-{other.right}");
                Assert.Equal((name, one.top), (name, other.top));
                Assert.InRange(Math.Min(one.left, other.left), 0, WindowSetUp.Screen.Width);
                Assert.InRange(Math.Max(one.right, other.right), 0, WindowSetUp.Screen.Width);
            }
            beside.SetVisible(false);
            window.SetVisible(false);
        }
    }

    [Theory]
    [InlineData(2400, 1080)]
    [InlineData(1024, 768)]
    public void On_a_phone_neither_covers_the_other(int width, int height)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Size = (width, height) }).Start();
        client.EnterWorld();
        client.IsServerSilent = true;
        foreach (var name in (string[])["what titles add", "cape colours"]) // the others have one panel there
        {
            var (open, find, findBeside) = s_pairs[name];
            open(client);
            client.Wait(0.5f);
            client.Picture($"windows/beside/{name}-phone-{width}");
            var (one, other) = (Place(find()), Place(findBeside()));
            Assert.True(one.Max.X <= other.X || other.Max.X <= one.X, $"{name}: {one} and {other}");
            findBeside().SetVisible(false);
            find().SetVisible(false);
        }

        static RectF Place(CQ7UIBase window) => PortBridge.ObjectOf(window) is { } node ? TouchFaults.Place(node, node.Up<UiWindow>()!.Set!) : default;
    }

    private static T Shown<T>() where T : CQ7UIBase => CGameProcedure.s_pUIMgr!.m_Children.OfType<T>().Single(static window => window.m_bVisible);
}
