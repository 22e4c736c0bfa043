/*
 * Feeds made-up input to the engine, steps the frame loop by hand and reads what the devices then
 * report. Input goes in by two roads: Input.Queue hands a state to one device that a test or the
 * constructor added, while SystemEvents.Queue takes events of the window system. A step turns what
 * is queued into the values of one frame, so tests of device values step before they read. Edges
 * packs a button's two edges and its held state into one tuple, so that a frame is compared in one
 * go.
 */
namespace Velquor.Tests.Engine.Inputs;

public sealed class DeviceTests : EngineTest
{
    private readonly Keyboard keys;
    private readonly Mouse mouse;

    public DeviceTests() => (keys, mouse) = (Input.Add<Keyboard>("played keys"), Input.Add<Mouse>("played mouse"));

    [Fact]
    public void A_key_pressed_and_released_between_two_frames_went_down_once_and_is_never_held()
    {
        // Both states reach the device in one step, so W is already up when the frame is read. Its
        // edges must survive that: WentDown and WentUp are both true while Down is false.
        Input.Queue(keys, new KeyboardState(Key.LeftShift, Key.W));
        Input.Queue(keys, new KeyboardState());
        Ombra.Loop.Step();
        Assert.Equal((true, true, false), Edges(keys[Key.W]));
        Assert.Equal((true, true, false), Edges(keys.Shift));
        Ombra.Loop.Step();
        Assert.Equal((false, false, false), Edges(keys[Key.W]));
    }

    [Fact]
    public void A_mouse_sums_up_what_it_said_in_a_frame()
    {
        // Deltas and scroll add up over the frame (5 + 2 = 7, 120 + 120 = 240), but the position
        // is the last one said. The second state leaves Left out, which releases it and gives both
        // edges in one frame.
        Input.Queue(mouse, new MouseState { Position = new(5, 6), Delta = new(5, 0), Scroll = new(0, 120), Left = true });
        Input.Queue(mouse, new MouseState { Position = new(7, 6), Delta = new(2, 0), Scroll = new(0, 120) });
        Ombra.Loop.Step();
        Assert.Equal((new Vector2(7, 6), new Vector2(7, 0), 240f), (mouse.Position, mouse.Delta, mouse["scroll/y"]!.Value));
        Assert.Equal((true, true, false), Edges(mouse.Left));
        Ombra.Loop.Step();
        // With nothing queued the position stays, while delta and scroll fall back to zero.
        Assert.Equal((new Vector2(7, 6), default, default), (mouse.Position, mouse.Delta, mouse.Scroll));
    }

    [Theory]
    [InlineData(0.002, 1)] // the window manager has passed the click on
    [InlineData(0.08, 2)] // a double click
    public void A_click_that_arrives_twice_counts_once(double later, int clicks)
    {
        // Each event's own time lies 0.01 after the second argument of AddButton. The first case
        // sends clicks at 100 and 100.002 and must keep one MouseDown, the second at 200 and
        // 200.08 and must keep both.
        const double before = 0.01;
        foreach (var time in (double[])[100 * clicks, 100 * clicks + later])
        {
            SystemEvents.AddButton(new SystemEvent(SystemEventKind.MouseDown, time), time - before);
            SystemEvents.AddButton(new SystemEvent(SystemEventKind.MouseUp, time), time - before);
        }
        Assert.Equal(clicks, SystemEvents.Queue.Count(static e => e.Kind == SystemEventKind.MouseDown));
    }

    [Fact]
    public void A_device_that_is_off_or_out_of_focus_lets_go_and_hears_nothing()
    {
        // No release is queued anywhere in this test, so each WentUp below comes from the device
        // letting go by itself.
        void Hold()
        {
            Input.Queue(keys, new KeyboardState(Key.W));
            Ombra.Loop.Step();
        }

        Hold();
        keys.Enabled = false;
        Hold();
        // W was down from the first Hold. The state queued while the device is off goes unheard,
        // and the frame reports the release.
        Assert.Equal((false, true, false), Edges(keys[Key.W]));
        keys.Enabled = true;
        Hold();
        // The event is queued ahead of Hold's state and both meet the same step: W is let go
        // although that state says it is down.
        SystemEvents.Queue.Add(new SystemEvent(SystemEventKind.FocusLost, 0));
        Hold();
        Assert.Equal((false, true, false), Edges(keys[Key.W]));
        // No event has given the focus back, so the setting alone makes the device listen again. W
        // had been let go and therefore counts as a new press.
        Input.Settings = Input.Settings with { BackgroundInput = true };
        Hold();
        Assert.Equal((true, false, true), Edges(keys[Key.W]));
    }

    [Fact]
    public void The_current_device_gives_way_when_it_leaves()
    {
        // Read after the constructor added keys, so the test also relies on adding alone not
        // making a device the current one.
        var real = Keyboard.Current;
        keys.MakeCurrent();
        Input.Remove(keys);
        Assert.Same(real, Keyboard.Current);
        Assert.Null(TouchScreen.Current);
    }

    [Fact]
    public void A_finger_that_came_and_went_between_two_frames_has_ended_where_it_began()
    {
        var screen = Input.Add<TouchScreen>("played screen");
        // Each finger yields one entry for the frame. Finger 7 ends as Ended at (11, 20) and keeps
        // (10, 20) as its start; finger 8 stays Began despite its move, at (60, 50) with start
        // (50, 50).
        Input.Queue(screen, new Touch(7, TouchPhase.Began, new(10, 20), default));
        Input.Queue(screen, new Touch(7, TouchPhase.Ended, new(11, 20), default));
        Input.Queue(screen, new Touch(8, TouchPhase.Began, new(50, 50), default));
        Input.Queue(screen, new Touch(8, TouchPhase.Moved, new(60, 50), default));
        Ombra.Loop.Step();
        Assert.Equal([new(7, TouchPhase.Ended, new(11, 20), new(10, 20)), new(8, TouchPhase.Began, new(60, 50), new(50, 50))], screen.Touches[..2]);
        Ombra.Loop.Step();
        // The entries keep their places: the one of the ended finger is emptied, and finger 8, of
        // which nothing new was said, turns Stationary.
        Assert.Equal((TouchPhase.None, TouchPhase.Stationary), (screen.Touches[0].Phase, screen.Touches[1].Phase));
    }

    [Fact]
    public void A_desktop_that_plays_a_touch_device_types_into_its_screen_keyboard()
    {
        Assert.Null(ScreenKeyboard.Open("no"));
        // Platform.Touch outlives the test, hence the reset in the finally block even when an
        // assertion fails.
        Platform.Touch = true;
        try
        {
            var first = ScreenKeyboard.Open("Al", limit: 3)!;
            // The i fills the limit of 3 and ş is dropped, so the backspace takes away the i and
            // leaves "Al". The return then ends the keyboard as Done.
            Type("iş\b\r");
            Assert.Equal(("Al", ScreenKeyboardStatus.Done, false), (first.Text, first.Status, first.Active));
            var second = ScreenKeyboard.Open("")!;
            Type("ş");
            SystemEvents.Queue.Add(new SystemEvent(SystemEventKind.KeyDown, 0) { Key = Key.Escape });
            Ombra.Loop.Step();
            // Escape cancels but does not take back what was typed.
            Assert.Equal(("ş", ScreenKeyboardStatus.Canceled), (second.Text, second.Status));
        }
        finally
        {
            Platform.Touch = false;
        }

        static void Type(string text)
        {
            foreach (var c in text)
                SystemEvents.Queue.Add(new SystemEvent(SystemEventKind.Text, 0) { Text = c });
            Ombra.Loop.Step();
        }
    }

    [Fact]
    public void Only_the_digits_of_a_code_come_one_a_frame()
    {
        var heard = 0;
        Keyboard.Current!.Struck.Add(_ => heard++);
        foreach (var (spelling, inFirstFrame) in new[] { (false, 3), (true, 1) })
        {
            (Input.IsSpelling, heard) = (spelling, 0);
            // Three strokes wait before a single step. Without spelling all 3 are heard in it;
            // with spelling one is, and the other two must come within the four steps that follow.
            foreach (var key in (Key[])[Key.Digit7, Key.Digit7, Key.Digit1])
                SystemEvents.Queue.AddRange([new SystemEvent(SystemEventKind.KeyDown, 0) { Key = key }, new SystemEvent(SystemEventKind.KeyUp, 0) { Key = key }]);
            Ombra.Loop.Step();
            Assert.Equal(inFirstFrame, heard);
            for (var i = 0; i < 4; i++)
                Ombra.Loop.Step();
            Assert.Equal(3, heard);
        }
    }

    [Fact]
    public void Frames_full_of_input_allocate_nothing()
    {
        var heard = 0;
        Keyboard.Current!.Text.Add(_ => heard++);
        void Play()
        {
            for (var i = 0; i < 20; i++)
            {
                SystemEvents.Queue.Add(new SystemEvent(SystemEventKind.MouseMove, 0) { Position = new(i, i), Delta = Vector2.One });
                SystemEvents.Queue.Add(new SystemEvent(SystemEventKind.KeyDown, 0) { Key = Key.A + i });
                SystemEvents.Queue.Add(new SystemEvent(SystemEventKind.Text, 0) { Text = 'ş' });
                SystemEvents.Queue.Add(new SystemEvent(SystemEventKind.KeyUp, 0) { Key = Key.A + i });
                Input.Queue(keys, new KeyboardState(Key.A + i));
            }
            Ombra.Loop.Step();
        }

        // Thirty rounds before the measurement let buffers grow to their working size, so that
        // only steady frames are counted.
        for (var i = 0; i < 30; i++)
            Play();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            Play();
        // The count of heard letters, 30 + 100 rounds of 20, proves that the input really went
        // through and was not dropped to save memory.
        Assert.Equal((0, 130 * 20), (GC.GetAllocatedBytesForCurrentThread() - before, heard));
    }

    private static (bool WentDown, bool WentUp, bool Down) Edges(ButtonControl b) => (b.WentDown, b.WentUp, b.Down);
}
