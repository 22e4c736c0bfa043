using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using SDL;

namespace Velquor.Tests.Engine.Platforms;

/// <summary>A real window, played from outside.</summary>
public sealed class WindowTests : EngineTest, IClassFixture<TestScreen>
{
    private sealed class Ears : Component
    {
        public string Heard { get; private set; } = "";

        protected override void OnFocus(bool focused) => Heard += focused ? "focus " : "no focus ";
        protected override void OnQuit() => Heard += "quit";
    }

    [StructLayout(LayoutKind.Sequential)]
    private unsafe struct CursorImage
    {
        public short X, Y;
        public ushort Width, Height, HotX, HotY;
        public nuint Serial;
        public nint* Pixels;
    }

    private static readonly LoopOptions Options = new() { Width = 800, Height = 600, Title = "Window" };

    private readonly TestScreen screen;
    private readonly Mouse mouse;
    private readonly Keyboard keys;

    public WindowTests(TestScreen screen) : base(Options)
    {
        this.screen = screen;
        (mouse, keys) = (Mouse.Current!, Keyboard.Current!);
        StepUntil(() => AppWindow.Focused);
    }

    public override void Dispose()
    {
        Ombra.Loop.Quit();
        Ombra.Loop.Step();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void The_mouse_moves_clicks_and_rolls()
    {
        // Windows are placed by where the pointer was last; this one needs screen on its left.
        MoveWindow(300, 200);
        PointAt(400, 300);
        StepUntil(() => mouse.Position == new Vector2(400.5f, 299.5f));
        Ombra.Loop.Step();
        screen.Do("mousemove_relative", "--", "20", "-30");
        StepUntil(() => mouse.Delta != default);
        Assert.Equal((new Vector2(420.5f, 329.5f), new Vector2(20, 30)), (mouse.Position, mouse.Delta));

        screen.Do("click", "4");
        StepUntil(() => mouse.Scroll != default);
        Assert.Equal(new Vector2(0, 120), mouse.Scroll);

        screen.Do("mousedown", "3");
        StepUntil(() => mouse.Right.WentDown);
        Ombra.Loop.Step();
        Assert.Equal((true, false, false), (mouse.Right.Down, mouse.Right.WentDown, mouse.Left.Down));
        screen.Do("mouseup", "3");
        StepUntil(() => mouse.Right.WentUp);
        Assert.Equal((false, default(Vector2)), (mouse.Right.Down, mouse.Scroll));

        screen.Do("mousemove_relative", "--", "-500", "0"); // out of the window
        StepUntil(() => mouse.Position is { X: < 0, Y: 329.5f });
    }

    [Theory]
    [InlineData(0, 300, -1, 0)]
    [InlineData(799, 300, 30, 0)]
    [InlineData(400, 0, 0, -30)]
    [InlineData(400, 599, 0, 1)]
    public void A_pointer_that_left_the_window_is_far_from_it_however_slowly_it_went(int x, int y, int right, int down)
    {
        MoveWindow(300, 200);
        StepUntil(() => // the window may still be on its way
        {
            PointAt(x, y);
            Patience.Until(() => mouse.Position == new Vector2(x + 0.5f, 599.5f - y), static () => Ombra.Loop.Step());
            screen.Do("mousemove", $"{300 + x + right}", $"{200 + y + down}");
            Ombra.Loop.Step(5);
            return Math.Abs(mouse.Position.X - 400) > 500 || Math.Abs(mouse.Position.Y - 300) > 400;
        });
    }

    [Fact]
    public void Keys_count_by_their_place_and_text_by_what_they_print()
    {
        var typed = new StringBuilder();
        keys.Text.Add(c => typed.Append(c));
        screen.Do("keydown", "idotless");
        StepUntil(() => keys[Key.I].WentDown);
        screen.Do("keyup", "idotless");
        StepUntil(() => keys[Key.I].WentUp);
        screen.Do("type", "ş İ");
        screen.Do("key", "dead_circumflex", "a", "BackSpace", "ctrl+a", "Return");
        StepUntil(() => keys[Key.Enter].WentUp);
        Assert.Equal("ış İâ\b\r", typed.ToString());
        Assert.Equal(("Ğ", "İ", "I", "Left Ctrl"),
            (Binding.Display("<Keyboard>/leftBracket"), Binding.Display("<Keyboard>/quote"), Binding.Display("<Keyboard>/i"), Binding.Display("<Keyboard>/leftCtrl")));
    }

    [Fact]
    public void A_window_takes_its_size_and_the_pointer_keeps_its_place()
    {
        PointAt(400, 300);
        StepUntil(() => mouse.Position == new Vector2(400.5f, 299.5f));
        var told = 0;
        void Count() => told++;
        AppWindow.Resized.Add(Count);
        AppWindow.Resize(1000, 700);
        StepUntil(() => AppWindow.Size == (1000, 700));
        Assert.Equal((1, new Vector2(400.5f, 399.5f)), (told, mouse.Position));
        AppWindow.Resized.Remove(Count);

        screen.Do("search", "--name", Options.Title, "windowsize", "640", "480");
        StepUntil(() => AppWindow.Size == (640, 480));
        AppWindow.SmallestSize = (900, 650);
        AppWindow.Resize(300, 200);
        StepUntil(() => AppWindow.Size == (900, 650));
        AppWindow.SmallestSize = default;
    }

    [Fact]
    public unsafe void While_the_player_holds_its_edge_a_window_is_drawn_in_its_new_size()
    {
        screen.Do("search", "--name", Options.Title, "windowsize", "640", "480");
        var steps = Ombra.Loop.Phases[0].Steps;
        var pump = steps[0];
        steps[0] = new LoopStep(pump.Name, () => Patience.Until(() => AppWindow.Size == (640, 480), AskAsWindowsDoes));
        try
        {
            Ombra.Loop.Step();
        }
        finally
        {
            steps[0] = pump;
        }

        static void AskAsWindowsDoes()
        {
            SDL3.SDL_PumpEvents();
            var ask = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_EXPOSED };
            ask.window.data1 = 1;
            SDL3.SDL_PushEvent(&ask);
        }
    }

    [Theory]
    [InlineData(WindowMode.Window)]
    [InlineData(WindowMode.FullScreen)]
    public void A_window_that_grows_stays_on_the_screen(WindowMode before)
    {
        AppWindow.Mode = before;
        StepUntil(() => AppWindow.Size == (before == WindowMode.FullScreen ? (1600, 1000) : (800, 600)));
        AppWindow.Mode = WindowMode.Window;
        AppWindow.Resize(1600, 900);
        StepUntil(() => AppWindow.Size == (1600, 900));
        StepUntil(() => // the window may still be on its way
        {
            screen.Do("mousemove", "9", "990", "mousemove", "0", "999"); // the lower left corner of both
            return mouse.Position == new Vector2(0.5f);
        });
    }

    [Fact]
    public void A_window_is_no_larger_than_the_screen()
    {
        AppWindow.SmallestSize = (1700, 700);
        AppWindow.Resize(1700, 1200);
        StepUntil(() => AppWindow.Size == (1600, 1000));
        AppWindow.SmallestSize = default;
    }

    [Fact]
    public void A_window_fills_the_screen_and_comes_back()
    {
        AppWindow.Mode = WindowMode.FullScreen;
        StepUntil(() => AppWindow.Size == (1600, 1000));
        Assert.Equal((WindowMode.FullScreen, 1600, 1000), (AppWindow.Mode, AppWindow.Screen.Width, AppWindow.Screen.Height));
        AppWindow.Mode = WindowMode.Window;
        StepUntil(() => AppWindow.Size == (800, 600));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // some systems let no program move the pointer
    public void A_drag_that_puts_the_pointer_back_turns_on_and_on(bool canWarp)
    {
        AppWindow.CanWarp = canWarp;
        PointAt(400, 300);
        StepUntil(() => mouse.Position == new Vector2(400.5f, 299.5f));
        // Code that counts whole units of its own, here 1365 on 800 pixels, finds the unit where it put the pointer.
        const float unit = 800 / 1365f;
        (int X, int Y) Place() => ((int)(mouse.Position.X / unit), (int)((Options.Height - mouse.Position.Y) / unit));
        var start = new Vector2(700.5f * unit, Options.Height - 501.5f * unit);
        mouse.Warp(start);
        Press(3, mouse.Right);
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal((700, 501), Place());
            screen.Do("mousemove_relative", "8", "0");
            StepUntil(() => mouse.Delta.X != 0);
            Assert.InRange(Place().X, 712, 715);
            Assert.Equal(501, Place().Y);
            mouse.Warp(start);
            Ombra.Loop.Step(2);
        }
        screen.Do("mouseup", "3");
        StepUntil(() => mouse.Right.WentUp);
        Ombra.Loop.Step(3);
        var there = mouse.Position;
        Assert.InRange(there.X, 409, 412);
        screen.Do("mousemove_relative", "5", "0");
        StepUntil(() => mouse.Delta != default);
        Assert.InRange(mouse.Position.X - there.X, 4, 6);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_is_lost_of_what_the_hand_moves_in_such_a_drag_not_even_at_the_edge(bool canWarp)
    {
        AppWindow.CanWarp = canWarp;
        MoveWindow(300, 200);
        PointAt(795, 300);
        StepUntil(() => mouse.Position == new Vector2(795.5f, 299.5f));
        var start = mouse.Position;
        Press(3, mouse.Right);
        Assert.Equal((1230, -1230), (Turn(200), Turn(-200)));

        screen.Do("mouseup", "3");
        StepUntil(() => mouse.Right.WentUp);
        Ombra.Loop.Step(3);
        Assert.Equal(start, mouse.Position);
        screen.Do("mousemove_relative", "--", "-20", "0");
        StepUntil(() => mouse.Position == start - new Vector2(20, 0));

        // In each frame the hand also moves between the look at the pointer and the moment in which it is put back.
        float Turn(int way)
        {
            var turned = 0f;
            for (var i = 0; i < 6; i++)
            {
                mouse.Warp(start);
                screen.Do("mousemove_relative", "--", $"{way}", "0");
                StepUntil(() => mouse.Delta != default);
                turned += mouse.Position.X - start.X;
                screen.Do("mousemove_relative", "--", $"{Math.Sign(way) * 5}", "0");
            }
            mouse.Warp(start);
            StepUntil(() => mouse.Delta != default);
            turned += mouse.Position.X - start.X;
            mouse.Warp(start);
            return turned;
        }
    }

    [Fact]
    public void Such_a_drag_goes_on_where_a_window_reaches_out_of_the_screen()
    {
        MoveWindow(1000, 200);
        PointAt(400, 300);
        StepUntil(() => mouse.Position == new Vector2(400.5f, 299.5f));
        var start = mouse.Position;
        Press(3, mouse.Right);
        mouse.Warp(start);
        for (var way = 30; way <= 600; way += 30)
        {
            screen.Do("mousemove_relative", "30", "0");
            StepUntil(() => mouse.Position.X == start.X + way);
        }
        screen.Do("mouseup", "3");
    }

    [Theory]
    [InlineData(600, true)]
    [InlineData(600, false)]
    [InlineData(790, true)] // at the edge, from where the pointer is put elsewhere
    public void Such_a_drag_also_follows_a_hand_that_sends_places_and_knows_of_no_other(int x, bool canWarp)
    {
        AppWindow.CanWarp = canWarp;
        MoveWindow(300, 200);
        PointAt(x, 300);
        StepUntil(() => mouse.Position == new Vector2(x + 0.5f, 299.5f));
        TurnByPlaces(x, -2, 2, -100, 100);
        PointAt(300, 200);
        StepUntil(() => mouse.Position == new Vector2(300.5f, 399.5f));
    }

    [Fact]
    public void Such_a_hand_may_begin_the_next_drag_where_it_ended_one()
    {
        MoveWindow(300, 200);
        PointAt(400, 300);
        StepUntil(() => mouse.Position == new Vector2(400.5f, 299.5f));
        TurnByPlaces(400, 100);
        TurnByPlaces(500, -20, -30, -50);
    }

    [Fact]
    public void Such_a_drag_ends_with_its_button_also_when_another_one_is_held()
    {
        PointAt(400, 300);
        Press(1, mouse.Left);
        Press(3, mouse.Right);
        mouse.Warp(new Vector2(500.5f, 299.5f));
        screen.Do("mouseup", "3");
        StepUntil(() => mouse.Right.WentUp);
        Ombra.Loop.Step(3);
        PointAt(300, 200);
        StepUntil(() => mouse.Position == new Vector2(300.5f, 399.5f));
        Assert.True(mouse.Left.Down);
        screen.Do("mouseup", "1");
    }

    [Fact]
    public void A_quick_mouse_whose_steps_are_lengthened_turns_as_far_as_it_goes()
    {
        const int turns = 8, steps = 200, step = 4, away = 200, slowFrame = 24;
        const float longer = 1.3f;
        MoveWindow(300, 200);
        PointAt(560, 300);
        StepUntil(() => mouse.Position == new Vector2(560.5f, 299.5f));
        XDevice.Lengthen(Display(), longer);
        var turned = new int[turns];
        for (var turn = 0; turn < turns; turn++)
            turned[turn] = Turn(turn % 2 == 0 ? 1 : -1);
        XDevice.Lengthen(Display(), 1);
        Assert.Equal(Enumerable.Repeat((int)(steps * step * longer), turns), turned);

        // Goes to the other side of the window, and turns from there.
        int Turn(int side)
        {
            screen.Do("mousemove_relative", "--", $"{-side * away}", "0");
            StepUntil(() => mouse.Delta != default);
            var start = mouse.Position;
            Press(3, mouse.Right);
            mouse.Warp(start);
            string[] once = ["mousemove_relative", "--", $"{side * step}", "0", "sleep", "0.001"];
            var hand = Task.Run(() => screen.Do([.. Enumerable.Repeat(once, steps).SelectMany(static words => words)]), TestContext.Current.CancellationToken);
            var (way, rested) = (0f, false);
            StepUntil(() =>
            {
                way += mouse.Position.X - start.X;
                if (mouse.Position != start)
                    mouse.Warp(start);
                var isOver = rested && mouse.Delta == default;
                rested = hand.IsCompleted; // so the next frame hears the last of it
                Thread.Sleep(slowFrame);
                return isOver;
            });
            screen.Do("mouseup", "3");
            StepUntil(() => mouse.Right.WentUp);
            Ombra.Loop.Step(3);
            return (int)MathF.Round(side * way);
        }
    }

    [Fact]
    public void Such_a_drag_follows_a_device_that_sends_places()
    {
        PointAt(400, 300);
        StepUntil(() => mouse.Position == new Vector2(400.5f, 299.5f));
        var start = mouse.Position;
        Press(3, mouse.Right);
        mouse.Warp(start);
        XDevice.MoveTo(Display(), 800, 500);
        Ombra.Loop.Step(3);
        mouse.Warp(start);
        XDevice.MoveTo(Display(), 830, 490);
        StepUntil(() => mouse.Delta != default);
        Assert.Equal(new Vector2(30, 10), mouse.Position - start);
        screen.Do("mouseup", "3");
    }

    [Fact]
    public void A_button_that_was_held_through_such_a_drag_still_ends_outside_the_window()
    {
        MoveWindow(300, 200);
        PointAt(400, 300);
        Press(1, mouse.Left);
        Press(3, mouse.Right);
        mouse.Warp(mouse.Position);
        screen.Do("mousemove_relative", "30", "0");
        StepUntil(() => mouse.Delta != default);
        screen.Do("mouseup", "3");
        StepUntil(() => mouse.Right.WentUp);
        Ombra.Loop.Step(3);
        screen.Do("mousemove", "100", "100", "mouseup", "1");
        StepUntil(() => !mouse.Left.Down);
    }

    [Fact]
    public void The_systems_pointer_does_not_show_in_such_a_drag_but_when_the_player_turns_away()
    {
        PointAt(400, 300);
        StepUntil(() => mouse.Position == new Vector2(400.5f, 299.5f));
        Assert.True(Shows());
        Press(3, mouse.Right);
        mouse.Warp(mouse.Position);
        Assert.False(Shows()); // there are systems that only then let a program put it elsewhere
        TurnAway();
        StepUntil(Shows);
        screen.Do("mouseup", "3");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // some systems tell nobody where the pointer is before it moves
    public void When_the_window_has_changed_below_the_pointer_it_moves_on_from_where_it_shows(bool canWarp)
    {
        AppWindow.CanWarp = canWarp;
        MoveWindow(300, 200);
        PointAt(400, 300);
        StepUntil(() => mouse.Position == new Vector2(400.5f, 299.5f));
        AppWindow.Mode = WindowMode.FullScreen;
        StepUntil(() => AppWindow.Size == (1600, 1000));
        Ombra.Loop.Step(5);
        var before = mouse.Position;
        screen.Do("mousemove_relative", "5", "0");
        StepUntil(() => mouse.Position != before);
        Assert.Equal(before + new Vector2(5, 0), mouse.Position);
    }

    [Fact]
    public void Without_the_focus_nothing_stays_held()
    {
        var ears = new Entity("ears").Add<Ears>();
        screen.Do("keydown", "w");
        StepUntil(() => keys[Key.W].Down);
        TurnAway();
        Assert.Equal((false, true), (keys[Key.W].Down, keys[Key.W].WentUp));
        screen.Do("keyup", "w");
        TurnBack();
        Assert.Equal("no focus focus ", ears.Heard);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void A_button_that_was_let_go_in_another_program_counts_when_it_is_pressed_again(int number)
    {
        var button = number == 1 ? mouse.Left : mouse.Right;
        MoveWindow(300, 200);
        PointAt(400, 300);
        Press(number, button);
        TurnAway();
        Assert.False(button.Down);
        screen.Do("mousemove", "100", "100", "mouseup", $"{number}");
        PointAt(400, 300);
        TurnBack();
        Press(number, button);
        screen.Do("mouseup", $"{number}");
        StepUntil(() => !button.Down);
    }

    [Fact]
    public void A_press_beside_the_content_brings_the_window_back_and_is_none_of_its_own()
    {
        MoveWindow(300, 200);
        PointAt(400, 300);
        Press(1, mouse.Left);
        TurnAway();
        screen.Do("mousemove", "100", "100", "mouseup", "1");
        Ombra.Loop.Step(3);
        screen.Do("mousedown", "1");
        screen.Do("search", "--name", Options.Title, "windowfocus");
        PointAt(500, 300); // as when the edge is pulled inwards, all within a frame
        StepUntil(() => AppWindow.Focused && mouse.Position.X == 500.5f);
        Ombra.Loop.Step(3);
        Assert.False(mouse.Left.Down);
        screen.Do("mouseup", "1");
        for (var frame = 0; frame < 3; frame++)
        {
            Ombra.Loop.Step();
            Assert.False(mouse.Left.WentDown);
        }
        Press(1, mouse.Left);
        screen.Do("mouseup", "1");
        StepUntil(() => !mouse.Left.Down);
    }

    [Fact]
    public void The_close_button_asks_the_game_and_then_ends_the_program()
    {
        var ears = new Entity("ears").Add<Ears>();
        var asked = false;
        AppWindow.CloseAsked = () => asked = true;
        screen.Do("key", "ctrl+alt+Escape");
        StepUntil(() => asked);
        Ombra.Loop.Step(3);
        Assert.True(ears);

        AppWindow.CloseAsked = null;
        screen.Do("key", "ctrl+alt+Escape");
        Assert.Equal(0, Ombra.Loop.Run());
        Assert.Equal((false, "quit"), (ears.Alive, ears.Heard));
    }

    [Fact]
    public unsafe void A_request_that_the_screen_refuses_ends_nothing()
    {
        XDestroyWindow(Display(), 12345);
        StepUntil(() => Log.Contains("Warn: The screen refused request 4 with error 3."));
    }

    [DllImport("libX11.so.6")]
    private static extern int XDestroyWindow(nint display, nint window);

    [DllImport("libXfixes.so.3")]
    private static extern unsafe CursorImage* XFixesGetCursorImage(nint display);

    [Fact]
    public void Told_to_end_by_the_system_the_program_ends_in_order()
    {
        var ears = new Entity("ears").Add<Ears>();
        Process.Start("sh", ["-c", $"kill {Environment.ProcessId}"]).WaitForExit();
        Assert.Equal(0, Ombra.Loop.Run());
        Assert.Equal("quit", ears.Heard);
    }

    [Fact]
    public unsafe void When_the_session_ends_nobody_is_asked()
    {
        var ears = new Entity("ears").Add<Ears>();
        AppWindow.CloseAsked = static () => true;
        var end = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        SDL3.SDL_PushEvent(&end);
        StepUntil(() => !ears.Alive);
        AppWindow.CloseAsked = null;
        Assert.Equal("quit", ears.Heard);
    }

    [Fact]
    public void On_a_desktop_that_plays_a_touch_device_the_mouse_is_a_finger()
    {
        Platform.Touch = true;
        try
        {
            Ombra.Loop.Init(Options);
            StepUntil(() => AppWindow.Focused);
            PointAt(400, 300);
            screen.Do("mousedown", "1");
            var fingers = TouchScreen.Current!.Touches;
            StepUntil(() => fingers[0].Phase == TouchPhase.Began);
            screen.Do("mousemove_relative", "0", "50");
            StepUntil(() => fingers[0].Phase == TouchPhase.Moved);
            Assert.Equal((new Vector2(400.5f, 299.5f), new Vector2(400.5f, 249.5f)), (fingers[0].Start, fingers[0].Position));
            screen.Do("mouseup", "1");
            StepUntil(() => fingers[0].Phase == TouchPhase.Ended);
            Assert.Null(Mouse.Current);
        }
        finally
        {
            Platform.Touch = false;
        }
    }

    [Fact]
    public void A_copied_text_comes_back()
    {
        AppWindow.Clipboard = "Kılıç, ğ";
        Assert.Equal("Kılıç, ğ", AppWindow.Clipboard);
    }

    private static unsafe nint Display() =>
        SDL3.SDL_GetPointerProperty(SDL3.SDL_GetWindowProperties(SDL3.SDL_GetWindows()![0]), SDL3.SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);

    /// <summary>Whether anything is to be seen of the system's pointer.</summary>
    private static unsafe bool Shows()
    {
        var image = XFixesGetCursorImage(Display());
        return new ReadOnlySpan<nint>(image->Pixels, image->Width * image->Height).ContainsAnyExcept(0);
    }

    // By a hand that is at that column, in steps
    private void TurnByPlaces(int x, params int[] ways)
    {
        var start = mouse.Position;
        Press(3, mouse.Right);
        mouse.Warp(start);
        foreach (var way in ways)
        {
            Ombra.Loop.Step(2);
            PointAt(x += way, 300);
            StepUntil(() => mouse.Delta != default);
            Assert.Equal(new Vector2(way, 0), mouse.Position - start);
            mouse.Warp(start);
        }
        screen.Do("mouseup", "3");
        StepUntil(() => mouse.Right.WentUp);
        Ombra.Loop.Step(3);
    }

    private void TurnAway()
    {
        screen.Do("search", "--maxdepth", "0", "", "windowfocus");
        StepUntil(() => !AppWindow.Focused);
    }

    private void TurnBack()
    {
        screen.Do("search", "--name", Options.Title, "windowfocus");
        StepUntil(() => AppWindow.Focused);
    }

    private void Press(int number, ButtonControl button)
    {
        screen.Do("mousedown", $"{number}");
        StepUntil(() => button.Down);
    }

    // The window manager moves it when it likes, and then also under a pointer that has found its place.
    private unsafe void MoveWindow(int x, int y)
    {
        screen.Do("search", "--name", Options.Title, "windowmove", "%1", $"{x}", $"{y}");
        StepUntil(() =>
        {
            int left, top;
            SDL3.SDL_GetWindowPosition(SDL3.SDL_GetWindows()![0], &left, &top);
            return (left, top) == (x, y);
        });
    }

    /// <summary>Moves the pointer to a pixel of the window, counted from the top left.</summary>
    private void PointAt(int x, int y) => screen.Do("search", "--name", Options.Title, "mousemove", "--window", "%1", $"{x}", $"{y}");

    // The window system answers when it likes.
    private static void StepUntil(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        Ombra.Loop.Step();
        Patience.Until(done, static () => Ombra.Loop.Step(), what: what);
    }
}
