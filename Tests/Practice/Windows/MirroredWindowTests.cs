/*
 * Compares the windows that the game draws with the same windows shown through the engine's
 * templates, and checks that the latter can be dragged, closed with Escape and used to move items.
 * EmptyScreen starts a client either way, and Opened puts the practice window on it. Shown takes a
 * picture and gives the areas that are to be left out of the comparison. The game counts y
 * downwards from the top and the engine upwards, so positions change their sign between the two.
 */
using SkiaSharp;

namespace Velquor.Tests.Practice;

/// <summary>The game's windows, shown by the engine's templates of them.</summary>
public sealed class MirroredWindowTests
{
    [Theory]
    [InlineData(UiSet.PC, 1024, 768)]
    [InlineData(UiSet.PC, 1920, 1080)]
    [InlineData(UiSet.PC, 2400, 1080)]
    [InlineData(UiSet.Mobil, 1024, 768)]
    [InlineData(UiSet.Mobil, 1920, 1080)]
    [InlineData(UiSet.Mobil, 2400, 1080)]
    public void A_window_looks_as_the_game_draws_it(UiSet set, int width, int height)
    {
        // Both pictures come from the same steps at the same size, so only the way of showing the
        // window differs.
        using var drawn = Shown(width, height, set, false, out _);
        using var mirrored = Shown(width, height, set, true, out var apart);
        // Both pictures go side by side into one file, and before the comparison, so that it is
        // there when the test fails.
        using var both = new SKBitmap(2 * width, height);
        using (var canvas = new SKCanvas(both))
        {
            canvas.DrawBitmap(drawn, 0, 0, SKSamplingOptions.Default);
            canvas.DrawBitmap(mirrored, width, 0, SKSamplingOptions.Default);
        }
        using (var file = File.Create(Picture($"mirrored-{set}-{width}x{height}")))
            both.Encode(file, SKEncodedImageFormat.Png, 100);

        var others = 0;
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                if (!Array.Exists(apart, area => area.Contains(x, y)) && Distance(drawn.GetPixel(x, y), mirrored.GetPixel(x, y)) > 24)
                    others++;
        // One pixel in 10,000 may differ by more than 24, for 1024 x 768 that is 78 of 786,432.
        Assert.InRange(others, 0, width * height / 10_000);
    }

    [Fact]
    public void A_window_stays_where_the_player_drags_it()
    {
        using var client = EmptyScreen.Start(mirrored: true);
        CGameBase.s_pPlayer!.m_InfoBase.szID = "Merel";
        var window = Opened();
        int left = window.m_rcRegion.left, top = window.m_rcRegion.top;
        // The mouse goes 40 to the left and 100 up, and the window has to go exactly as far.
        client.Drag(left + 100, top + 15, left + 60, top - 85);
        Assert.Equal(new _POINT(left - 40, top - 100), window.GetPos());
        // The button has to take the mouse at its new place too, not only be drawn there.
        client.Click(window.Find("btn_ok")!);
        Assert.Equal("btn_ok", window.Clicked[^1]);
        client.Picture("windows/mirrored-dragged");

        client.Drag(left + 60, top - 85, left + 60, -90); // out of the client's window, and back without the button
        client.Point(500, 500);
        client.Step(2);
        // The window was held 15 below its top, so the way to -90 would put it at -105; it stops
        // at the upper edge, 0.
        Assert.Equal(new _POINT(left - 40, 0), window.GetPos());
        // It is held at the same 15 below its top, now at 0, and so returns to top - 100.
        client.Drag(left + 60, 15, left + 60, top - 85);

        // A place set by code is not kept: opening the window again brings back the one that the
        // player dragged it to.
        window.SetPos(0, 0);
        var shown = Assert.Single(UiHost.Instance!.NativeSet!.OpenWindows, one => one.Id.Value == "practice");
        shown.Open();
        Assert.Equal(new _POINT(left - 40, top - 100), window.GetPos());
        // The same place in both ways of counting: top - 100 from above is 100 - top for the
        // engine.
        Assert.Equal((left - 40, 100 - top), ((int)shown.Rect.Pos.X, (int)shown.Rect.Pos.Y));

        // On another screen it has its place from the same edges, and is drawn where it takes the mouse.
        window.Close();
        AppWindow.Resize(1600, 900);
        client.Step(2);
        window.Open();
        client.Step(2);
        var (x, y) = (window.m_rcRegion.left, window.m_rcRegion.top);
        Assert.NotEqual((left - 40, top - 100), (x, y));
        Assert.Equal((x, -y), ((int)shown.Rect.Pos.X, (int)shown.Rect.Pos.Y));
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Escape_answers_the_question_in_front_and_not_what_opened_behind_it(UiSet set)
    {
        using var client = new WholeClient(ClientSetup.On(set)).Start();
        var bag = client.EnterWorld().m_pUIInventory;
        // The question is there first and the bag opens after it, so the order of opening alone
        // would give the first Escape to the bag.
        CGameProcedure.MessageBoxPost("Shall the ferry wait?", "", Q7UIDef.MB_YESNO);
        client.Wait(1);
        bag.SetVisible(true);
        client.Wait(1);
        client.Strike(Key.Escape);
        // No message is left and the bag still shows; only the second Escape closes it.
        Assert.Equal((null, true), (client.Message, bag.m_bVisible));
        client.Strike(Key.Escape);
        Assert.False(bag.m_bVisible);
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void An_item_is_dragged_from_one_window_to_another(UiSet set)
    {
        var isTouch = set == UiSet.Mobil;
        using var client = EmptyScreen.Start(1280, 800, set, mirrored: true, isTouch);
        // The two windows lie apart, so the item has to cross the empty screen between them.
        PracticeBag bag = new(20, 40), shop = new(510, 330);
        bag.Put(0, "ember");
        var reed = bag.Put(1, "reed").pUIIcon!;
        client.Step(5);

        client.Point(reed.m_rcRegion.left + 13, reed.m_rcRegion.top + 13);
        client.Press();
        var to = shop.Cell(4).m_rcRegion;
        // A stop on the way, so that the picture shows the item while it is carried.
        client.Point(to.left - 60, to.top - 90);
        client.Step(2);
        client.Picture($"windows/item-{set}-1-carried");
        client.Point((to.left + to.right) / 2, (to.top + to.bottom) / 2);
        client.Release();
        // The shop has noted the cell, and the icon itself now belongs to the shop's window.
        Assert.Equal(("got 4", shop), (shop.Done, reed.m_pParent));
        client.Picture($"windows/item-{set}-2-dropped");

        client.Drag(reed.m_rcRegion.left + 13, reed.m_rcRegion.top + 13, 900, 50); // over nothing
        // Dropped outside both windows, the item goes back into its cell, 4 from the left edge of
        // it.
        Assert.Equal(to.left + 4, reed.m_rcRegion.left);
        if (isTouch)
        {
            // With a finger a tap chooses the item, and holding it uses it. The button therefore
            // stays down until the shop tells so.
            client.Click(reed);
            client.Picture("windows/item-Mobil-3-chosen");
            client.Press();
            client.Until(() => shop.Done == "used");
            client.Release();
        }
    }

    [Fact]
    public void Escape_closes_a_window_of_the_engine_and_notices_show_over_it()
    {
        using var client = EmptyScreen.Start(1280, 800, mirrored: true);
        Opened();
        var set = UiHost.Instance!.NativeSet!;
        set.Open("re_messagebox");
        // The window need not be open in the same frame, nor closed in the one of the Escape
        // below, so both are waited for.
        client.Until(() => set.IsOpen("re_messagebox"));
        UiHostLink.Current!.Toast("The ferry is late.", 0xFFFFFFFF);
        UiHostLink.Current.Toast("Üç kişi daha bekliyor; Pim sıkılıyor.", 0xFFE8C86A);
        // A tooltip and two notices at once, one of them with Turkish letters, for the picture of
        // how they lie over the window.
        UiHostLink.Current.Tooltip("Knee-deep, for a tall person", 500, 300);
        client.Step(3);
        client.Picture("windows/engine-window");
        client.Strike(Key.Escape);
        client.Until(() => !set.IsOpen("re_messagebox"));
    }

    private SKBitmap Shown(int width, int height, UiSet set, bool mirrored, out SKRectI[] apart)
    {
        using var client = EmptyScreen.Start(width, height, set, mirrored);
        Utilities.HostUnscaledTime = static () => 0; // one of the pictures is animated
        CQ7Base.s_Options!.bWindowCursor = true; // the game's own would be in the picture
        var window = Opened();
        client.Step(5);
        apart = [Area("list_places"), Area("img_beacon")]; // the engine has rows of its own, and the beacon blinks
        // The name tells the two ways of showing apart, so the second picture does not replace the
        // first.
        return client.Look($"windows/{(mirrored ? "engine" : "game")}-{set}-{width}x{height}");

        SKRectI Area(string id)
        {
            var region = window.Find(id)!.m_rcRegion;
            var (from, to) = (VirtualScreen.ClientToScreen(region.left, region.top), VirtualScreen.ClientToScreen(region.right, region.bottom));
            // The picture counts rows from the top: at a height of 768 a y of 700 becomes row 67.
            // Right and bottom are the first pixels outside an SKRectI, so they lie one further,
            // and a y of 600 gives 168.
            return new SKRectI((int)from.X, height - (int)from.Y - 1, (int)to.X + 1, height - (int)to.Y);
        }
    }

    private static PracticeWindow Opened()
    {
        var window = new PracticeWindow();
        // A layout that cannot be loaded fails here, and not later at a control that is missing.
        Assert.True(window.Create(@"ui\practice.uif", 30));
        window.Open();
        return window;
    }

    /// <summary>
    /// The largest difference of the three colours, without alpha: (10, 20, 30) and (10, 50, 25)
    /// are 30 apart.
    /// </summary>
    private static int Distance(SKColor a, SKColor b) => Math.Max(Math.Abs(a.Red - b.Red), Math.Max(Math.Abs(a.Green - b.Green), Math.Abs(a.Blue - b.Blue)));

    private static string Picture(string name) => Path.Combine(ContentSources.Repository, "artifacts", "pictures", "windows", name + ".png");
}
