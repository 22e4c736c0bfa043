/*
 * Opens a real window on a test screen, changes its size from outside with _screen or from inside
 * with Choose, and compares what the settings offer (Row) with what Option.ini holds (Kept). Start
 * writes the options, then starts the loop and applies them. Each wait runs Step, which lets the
 * window handle its events and then has the options follow it. Files.Data points to a temporary
 * folder during a test, since the loop, the window and that path are static.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using SDL;
using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>A real window, to which a player gives another size with the mouse or by the window manager.</summary>
public sealed class PulledWindowTests : IClassFixture<TestScreen>, IDisposable
{
    private const string Title = "Pulled window";

    private readonly TempFolder _folder = new();
    /// <summary>
    /// Taken before the constructor's body points Files.Data elsewhere, so that Dispose can put it
    /// back.
    /// </summary>
    private readonly string _data = Files.Data;
    private readonly TestScreen _screen;

    public PulledWindowTests(TestScreen screen)
    {
        _screen = screen;
        Files.Data = _folder.Path;
    }

    public void Dispose()
    {
        // The loop needs one more step to act on Quit, and it has to end before its folder is
        // deleted.
        Loop.Quit();
        Loop.Step();
        Files.Data = _data;
        _folder.Dispose();
    }

    [Fact]
    public void The_size_that_the_player_gives_the_window_is_shown_and_kept()
    {
        Start(1024, 768);
        Assert.Equal("1024 X 768", Row);
        _screen.Do("search", "--name", Title, "windowsize", "1300", "730");
        Until(() => (Row, Kept) == ("1300 X 730", "1300 x 730"));

        // A size of 0 x 0 chooses none: the full screen must not replace the kept 1300 x 730, to
        // which the window returns below.
        Choose(windowMode: false, 0, 0);
        Until(() => AppWindow.Size == (TestScreen.Width, TestScreen.Height));
        Wait();
        Assert.Equal(("1300 X 730", "1300 x 730"), (Row, Kept));
        Choose(windowMode: true, 0, 0);
        Until(() => AppWindow.Size == (1300, 730));

        Choose(windowMode: true, 1024, 768);
        Until(() => AppWindow.Size == (1024, 768));
    }

    [Fact]
    public void A_window_that_was_maximized_takes_a_size_that_is_chosen()
    {
        Start(1024, 768);
        // Without the focus the window would not get the keys that maximize it.
        Until(() => AppWindow.Focused);
        _screen.Do("key", "ctrl+alt+x");
        Until(() => AppWindow.Size.Width == TestScreen.Width);
        Wait();
        Assert.Equal(("1024 X 768", "1024 x 768"), (Row, Kept)); // that was not the player's choice
        Choose(windowMode: true, 1100, 800);
        Until(() => AppWindow.Size == (1100, 800));
    }

    [Fact]
    public void A_window_follows_a_screen_that_shrinks_and_grows_again()
    {
        AppWindow.SmallestSize = (1024, 720);
        Start(1280, 800);
        try
        {
            _screen.Resize(1000, 700);
            Until(() => AppWindow.Size == (1000, 700));
            Wait();
            // The window gives way to the screen, even below SmallestSize, but the file keeps the
            // chosen size, from which the window grows back.
            Assert.Equal(("1000 X 700", "1280 x 800"), (Row, Kept));
        }
        finally
        {
            // The screen is shared by the tests of this class, so it gets its size back even after
            // a failure.
            _screen.Resize(TestScreen.Width, TestScreen.Height);
        }
        Until(() => AppWindow.Size == (1280, 800));
        AppWindow.SmallestSize = default;
    }

    [Fact]
    public void A_window_shows_as_large_on_a_dense_screen_and_is_no_smaller_on_the_next_plain_one()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_X11_SCALING_FACTOR, "1.25");
        try
        {
            Start(1024, 720);
            // The chosen size is multiplied by the density: 1024 x 1.25 = 1280 and 720 x 1.25 =
            // 900. Below it goes the other way: 1500 / 1.25 = 1200 and 950 / 1.25 = 760.
            Assert.Equal((1280, 900), AppWindow.Size);
            Assert.Equal("1024 X 720", Row);
            _screen.Do("search", "--name", Title, "windowsize", "1500", "950");
            Until(() => (Row, Kept) == ("1200 X 760", "1200 x 760"));
            Loop.Quit();
            Loop.Step();
        }
        finally
        {
            SDL3.SDL_ResetHint(SDL3.SDL_HINT_VIDEO_X11_SCALING_FACTOR);
        }
        // Writes no options, so the size has to come from what the first window left in the file.
        Start();
        Assert.Equal((1200, 760), AppWindow.Size);
    }

    [Fact]
    public void A_window_that_is_carried_to_a_screen_of_another_density_keeps_the_chosen_size()
    {
        Start(1024, 720);
        try
        {
            Carry("1.25");
            Until(() => AppWindow.Size == (1280, 900));
            Carry("1"); // and back at once
            Until(() => AppWindow.Size == (1024, 720));
        }
        finally
        {
            // Carry may have failed with the button still held down.
            _screen.Do("mouseup", "1");
            SDL3.SDL_ResetHint(SDL3.SDL_HINT_VIDEO_X11_SCALING_FACTOR);
        }

        void Carry(string density)
        {
            // The button stays down while the density changes, as when a player drags the window;
            // the size is awaited only after it is released.
            _screen.Do("search", "--name", Title, "mousemove", "--window", "%1", "300", "300", "mousedown", "1");
            SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_X11_SCALING_FACTOR, density);
            _screen.Resize(TestScreen.Width, TestScreen.Height); // has the density looked up
            Until(() => AppWindow.PointPixels == float.Parse(density, CultureInfo.InvariantCulture));
            Wait();
            Assert.Equal(("1024 X 720", "1024 x 720"), (Row, Kept));
            _screen.Do("mouseup", "1");
        }
    }

    [Fact]
    public unsafe void A_window_that_is_fitted_into_another_screen_keeps_the_size_that_it_has_there()
    {
        Start(1024, 768);
        _screen.Do("search", "--name", Title, "windowsize", "800", "940");
        Until(() => AppWindow.Size == (800, 940));
        // The event comes as soon as the window has its new size, without waiting for it to be
        // kept, and must not make that size be forgotten. SDL copies the event into its queue, so
        // a local is enough.
        var other = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED };
        SDL3.SDL_PushEvent(&other);
        Wait();
        Assert.Equal(("800 X 940", "800 x 940"), (Row, Kept));
    }

    [Fact]
    public void A_size_for_which_the_screen_has_no_room_waits_for_a_larger_screen()
    {
        Start(2400, 900);
        // The window is narrowed to the screen, while the file keeps the width of 2400.
        Assert.Equal(("1600 X 900", "2400 x 900"), (Row, Kept));
    }

    // What the settings offer as the present size
    private static string Row
    {
        get
        {
            // A new dialog each time, so the row is worked out from the present state.
            var dialog = new COptionDlg(null, OmbraOptionWindow.IniPath);
            dialog.OnInitDialog();
            return dialog.m_CB_Resolution.GetLBText(dialog.m_CB_Resolution.GetCurSel());
        }
    }

    private static string Kept => CIni.Read(OmbraOptionWindow.IniPath) is var ini ? $"{ini.GetRaw("ViewPort", "Width")} x {ini.GetRaw("ViewPort", "Height")}" : "";

    private static void Start(int width, int height)
    {
        COptionDlg.SaveOptionIni(new __GameOption { iViewWidth = width, iViewHeight = height, bWindowMode = true }, OmbraOptionWindow.IniPath);
        Start();
    }

    private static void Start()
    {
        // No test chooses 800 x 600, so a window that stays so has not taken its size from the
        // options.
        Loop.Init(new LoopOptions { Width = 800, Height = 600, Title = Title });
        OmbraOptionWindow.LoadOptionIni();
        OmbraOptionWindow.ApplyBootSettings();
        Wait();
    }

    private static void Choose(bool windowMode, int width, int height) => CUIOption.HostApplyScreen!(windowMode, width, height, false);

    // Longer than a size takes to be kept, which a frame before and one after have to see, however slow they are
    private static void Wait()
    {
        Step();
        var start = Clock.Live;
        Until(() => Clock.Live > start + 1);
        Step();
    }

    /// <summary>
    /// The text of the condition is passed along, to say what was waited for.
    /// </summary>
    private static void Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "") => Patience.Until(done, Step, what: what);

    private static void Step()
    {
        Loop.Step();
        // Comes after the loop's step, to see the size that the window got in it.
        OmbraOptionWindow.FollowWindow();
    }
}
