/*
 * Plays mouse and finger gestures on boxes and checks which listeners hear what, and in which
 * order. Small components derived from Ears write entity name and event into the shared list
 * Heard, which Take returns as one string and empties. Slot makes a box that hears clicks, drags
 * and drops. Input reaches GuiEvents through Point, Hold and Click or through touches queued by
 * hand, which take effect when Ombra.Loop.Step runs. Further components change the scene in the
 * middle of a gesture, to see who gets the rest of it.
 */
namespace Velquor.Tests.Engine.Widgets;

public sealed class GestureTests : WidgetTest
{
    /// <summary>
    /// Static, because the listening components do not know the test they belong to. The
    /// constructor clears it, as it outlives each test.
    /// </summary>
    private static readonly List<string> Heard = [];

    private int clicks;

    public GestureTests() => Heard.Clear();

    // Which counts its clicks.
    private GuiButton PointAtButton(Entity around)
    {
        var button = Box("button", around, 0, 0, 50, 50).Add<GuiButton>();
        button.Clicked.Add(() => clicks++);
        Ombra.Loop.Step();
        Point(10, 10);
        return button;
    }

    /// <summary>
    /// Since it also empties the list, each call yields only what was heard after the one before.
    /// </summary>
    private static string Take()
    {
        var all = string.Join(' ', Heard);
        Heard.Clear();
        return all;
    }

    public class Ears : Component
    {
        /// <summary>
        /// Name is that of the entity, so "a.down" tells which box heard it.
        /// </summary>
        protected void Hear(string what) => Heard.Add($"{Name}.{what}");
    }

    /// <summary>Takes all that belongs to a click.</summary>
    public class Clicks : Ears, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick
    {
        public void OnPointerEnter(PointerEvent e) => Hear("enter");
        public void OnPointerExit(PointerEvent e) => Hear("exit");
        public void OnPointerDown(PointerEvent e) => Hear("down");
        public void OnPointerUp(PointerEvent e) => Hear("up");
        public void OnPointerClick(PointerEvent e) => Hear($"{e.Button} click {e.Clicks}");
    }

    public class Drags : Ears, IDragInit, IDragBegin, IDrag, IDragEnd
    {
        public void OnDragInit(PointerEvent e) => Hear("init");
        public void OnDragBegin(PointerEvent e) => Hear("begin");
        /// <summary>
        /// Delta is the way since the last news; the first drag carries the whole way since the
        /// press.
        /// </summary>
        public void OnDrag(PointerEvent e) => Hear($"drag {e.Delta.X}");
        public void OnDragEnd(PointerEvent e) => Hear("end");
    }

    public class Drops : Ears, IDrop
    {
        public void OnDrop(PointerEvent e) => Hear($"drop of {e.Dragged?.Name}");
    }

    private Entity Slot(string name, float x)
    {
        var slot = Box(name, Canvas, x, 0, 50, 50);
        slot.Add<Clicks>();
        slot.Add<Drags>();
        slot.Add<Drops>();
        return slot;
    }

    // Slot a lies at 0, slot b at 100. "+" and "-" press and let go.
    [Theory]
    [InlineData("10 + -", "a.enter a.down a.init a.up a.Left click 1 a.exit")]
    [InlineData("10 + - + -", "a.enter a.down a.init a.up a.Left click 1 a.down a.init a.up a.Left click 2 a.exit")]
    [InlineData("10 + - wait + -", "a.enter a.down a.init a.up a.Left click 1 a.down a.init a.up a.Left click 1 a.exit")]
    [InlineData("10 right -", "a.enter a.down a.init a.up a.Right click 1 a.exit")]
    [InlineData("10 + 20 -", "a.enter a.down a.init a.up a.Left click 1 a.exit")]
    [InlineData("10 + 110 -", "a.enter a.down a.init a.begin a.drag 100 a.exit b.enter a.up b.drop of a a.end b.exit")]
    [InlineData("10 + 80 -", "a.enter a.down a.init a.begin a.drag 70 a.exit a.up a.end")]
    [InlineData("10 + 30 -", "a.enter a.down a.init a.begin a.drag 20 a.up a.drop of a a.end a.exit")]
    [InlineData("10 + 30 10 -", "a.enter a.down a.init a.begin a.drag 20 a.drag -20 a.up a.drop of a a.end a.exit")]
    [InlineData("10 + 110 off 120 -", "a.enter a.down a.init a.begin a.drag 100 a.exit b.enter b.exit")]
    [InlineData("10 + 110 off on 120 -", "a.enter a.down a.init a.begin a.drag 100 a.exit b.enter b.exit")]
    [InlineData("10 + 110 lost -", "a.enter a.down a.init a.begin a.drag 100 a.exit b.enter a.up a.end b.exit b.enter b.exit")]
    public void Every_gesture_tells_its_parts_in_order(string played, string expected)
    {
        // A move of 10 pixels still clicks and one of 20 drags. Once dragged, the gesture gives no
        // click, even if the pointer returns to where it pressed.
        var a = Slot("a", 0);
        Slot("b", 100);
        Ombra.Loop.Step();
        foreach (var step in played.Split(' '))
        {
            switch (step)
            {
                case "+": Hold(left: true); break;
                case "right": Hold(right: true); break;
                case "-": Hold(); break;
                // Long enough for the next click to count as the first again.
                case "wait": Ombra.Loop.Step(60); break;
                // Hiding what is dragged ends the gesture without up, drop or end, and showing it
                // again does not take it up.
                case "off" or "on":
                    a.Active = step == "on";
                    Ombra.Loop.Step();
                    break;
                // With the focus gone, up and end are still told but nothing is dropped, even
                // though the pointer is over b.
                case "lost": World.Tell(Hooks.Focus, false); break;
                default: Point(int.Parse(step), 10); break;
            }
        }
        // Leaves whatever the pointer is still over, so the expected words close with its exit.
        Point(500, 500);
        Assert.Equal(expected, Take());
    }

    [Fact]
    public void Within_a_slow_frame_the_press_and_the_release_count_where_they_were_made()
    {
        Slot("a", 0);
        Slot("b", 100);
        Point(300, 10);
        // Only queues a state, so several of them fall into the same step.
        void Pass(float x, bool left) => Input.Queue(Mouse.Current!, new MouseState { Position = new(x, 10), Left = left });
        Pass(10, false);
        Pass(10, true);
        Pass(80, true);
        // The press counts at 10 although the pointer has reached 80 by the end of the frame.
        Ombra.Loop.Step();
        Assert.Equal("a.enter a.down a.init a.begin a.drag 70 a.exit", Take());
        Pass(110, true);
        Pass(110, false);
        Pass(300, false);
        // The release at 110 drops on b. By the end of the frame the pointer is at 300, so b hears
        // neither enter nor exit.
        Ombra.Loop.Step();
        Assert.Equal("a.drag 30 a.up b.drop of a a.end", Take());
    }

    [Fact]
    public void A_button_in_a_draggable_window_clicks_and_the_window_still_drags()
    {
        var window = Box("window", Canvas, 0, 0, 200, 200);
        // The button has no ear for drags, so they go to the window around it.
        window.Add<Drags>();
        PointAtButton(window);
        Hold(left: true);
        // 10 pixels are still within the tolerance: the button clicks, and the window hears only
        // the init.
        Point(20, 10);
        Hold();
        Assert.Equal((1, "window.init"), (clicks, Take()));

        Hold(left: true);
        // 11 pixels are a drag. The window takes it, and the count of clicks stays at 1.
        Point(31, 10);
        Point(20, 10);
        Hold();
        Assert.Equal((1, "window.init window.begin window.drag 11 window.drag -11 window.end"), (clicks, Take()));
    }

    /// <summary>
    /// Keeps the event of the press and clears its Click on release. This works because one event
    /// object serves the whole gesture and the release is told before the click.
    /// </summary>
    public class Repeats : Component, IPointerDown, IPointerUp
    {
        private PointerEvent? press;

        public void OnPointerDown(PointerEvent e) => press = e;

        public void OnPointerUp(PointerEvent e) => press!.Click = false;
    }

    [Fact]
    public void What_hears_the_release_may_take_the_click_away()
    {
        var button = PointAtButton(Canvas);
        button.Entity.Add<Repeats>();
        Click();
        Assert.Equal(0, clicks);
    }

    public class Closes : Component, IPointerDown
    {
        /// <summary>
        /// Destroys the window around the button while the press is still being told.
        /// </summary>
        public void OnPointerDown(PointerEvent e) => Entity.Parent!.Destroy();
    }

    [Fact]
    public void After_a_listener_destroyed_its_window_the_rest_of_the_gesture_finds_no_target()
    {
        var behind = Box("behind", Canvas, 0, 0, 100, 100);
        behind.Add<Clicks>();
        var window = Box("window", Canvas, 0, 0, 100, 100);
        window.Add<Drags>();
        var button = Box("button", window, 0, 0, 100, 100);
        // Added before Clicks, so the window is gone before that component could hear the press.
        button.Add<Closes>();
        button.Add<Clicks>();
        Ombra.Loop.Step();
        Point(10, 10);
        Click();
        // No down, up or click is heard by anyone. The box behind is entered, but the release over
        // it is not its own.
        Assert.Equal("button.enter behind.enter", Take());
    }

    /// <summary>Each box is a window.</summary>
    public class Windows : GuiEvents
    {
        /// <summary>
        /// Nothing hit gives null, which stands for the world rather than a window.
        /// </summary>
        public override Entity? WindowOf(Entity? hit) => hit;
    }

    public class Vanishes : Component, IPointerClick
    {
        /// <summary>
        /// Hides the entity, so that a quick second press meets whatever lies behind.
        /// </summary>
        public void OnPointerClick(PointerEvent e) => Entity.Active = false;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_second_press_of_a_double_click_is_for_what_took_the_first_or_for_nobody(bool areWindows)
    {
        // The events added last are the current ones, so with windows this one takes over the
        // pointer.
        var events = areWindows ? new Entity("windows").Add<Windows>() : GuiEvents.Current!;
        var behind = Box("behind", Canvas, 0, 0, 50, 50);
        behind.Add<Clicks>();
        var front = Box("front", Canvas, 0, 0, 50, 50);
        front.Add<GuiButton>();
        Ombra.Loop.Step();
        Point(10, 10);
        Click();
        Click();
        // Both clicks went to the same button, so the second is not stray.
        Assert.False(events.IsStray(PointerButton.Left));
        front.Add<Vanishes>();
        Click();
        // The front box is gone and the press falls on the one behind, too soon after the first to
        // be meant for it. That box hears only that the pointer entered.
        Click();
        Assert.Equal((true, "behind.enter"), (events.IsStray(PointerButton.Left), Take()));

        // After this pause a press belongs to whatever lies there.
        Ombra.Loop.Step(60);
        Click();
        Assert.Equal((false, "behind.down behind.up behind.Left click 1"), (events.IsStray(PointerButton.Left), Take()));
        behind.Active = false;
        Click();
        Assert.Equal(areWindows, events.IsStray(PointerButton.Left)); // behind a window lies the world
    }

    public class StepsAside : Component, IPointerClick
    {
        /// <summary>
        /// Moves on by twice its width with each click, clear of the pointer.
        /// </summary>
        public void OnPointerClick(PointerEvent e) => Entity.Rect!.Pos += new Vector2(100, 0);
    }

    [Fact]
    public void Nor_is_it_for_what_has_moved_to_where_the_first_one_was()
    {
        // Made before the list and therefore beneath it, until the list steps aside.
        var other = Box("other", Canvas, 0, 0, 50, 50);
        other.Add<GuiButton>();
        other.Add<Clicks>();
        var list = Box("list", Canvas, 0, 0, 50, 50);
        list.Add<GuiButton>();
        list.Add<StepsAside>();
        Ombra.Loop.Step();
        Point(10, 10);
        Click();
        // Meets the other button only because the list has moved, so it gets no click.
        Click();
        Assert.DoesNotContain("click", Take());
        Ombra.Loop.Step(60);
        Click();
        // Counts as its first click: the swallowed press was not added.
        Assert.Contains("other.Left click 1", Take());
    }

    [Fact]
    public void Nor_is_a_press_for_what_the_control_means_by_its_release()
    {
        var button = PointAtButton(Canvas);
        Hold(left: true);
        Ombra.Loop.Step(5);
        // Marks the control as standing for something else from now on. The press was made for the
        // old meaning, so the release must not click, and the button is no longer held.
        GuiRenewal.Mark(button.Entity);
        Ombra.Loop.Step(5);
        Hold();
        Assert.Equal((0, false), (clicks, button.Held));
        // A press begun after the mark, and after a pause, works as usual.
        Ombra.Loop.Step(60);
        Click();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void So_it_is_with_a_finger_that_has_rested_on_the_first_one()
    {
        new Entity("windows").Add<Windows>();
        Box("behind", Canvas, 0, 0, 50, 50).Add<Clicks>();
        var front = Box("front", Canvas, 0, 0, 50, 50);
        front.Add<GuiButton>();
        front.Add<Vanishes>();
        var screen = Input.Add<TouchScreen>("screen");
        Ombra.Loop.Step();
        Touch(1, TouchPhase.Began, 300); // the thumb on the joystick
        Touch(2, TouchPhase.Began, 10);
        // The finger rests for a long time before it lifts, so the guard must count from the
        // release; counted from the press it would have run out.
        Ombra.Loop.Step(60);
        Touch(2, TouchPhase.Ended, 10);
        Touch(1, TouchPhase.Ended, 300);
        Ombra.Loop.Step(5);
        Assert.False(front.ActiveInTree);
        // Lands 8 pixels beside the first touch and must still be seen as its second half.
        Tap(3);
        Assert.DoesNotContain("click", Take());
        // The swallowed tap started a wait of its own, which has to pass too.
        Ombra.Loop.Step(60);
        Tap(4);
        Assert.Contains("behind.Left click 1", Take());

        void Touch(int id, TouchPhase phase, float x) => Input.Queue(screen, new Touch(id, phase, new(x, 10), default));

        // Press and release fall into two frames, unlike two touches queued before one step.
        void Tap(int id)
        {
            Touch(id, TouchPhase.Began, 18);
            Ombra.Loop.Step();
            Touch(id, TouchPhase.Ended, 18);
            Ombra.Loop.Step();
        }
    }

    [Fact]
    public void Who_stands_around_what_the_pointer_is_over_has_it_inside()
    {
        var window = Box("window", Canvas, 0, 0, 200, 200);
        window.Add<Clicks>();
        Box("button", window, 0, 0, 50, 50).Add<Clicks>();
        Ombra.Loop.Step();
        Point(10, 10);
        // The inner box is told first, then the one around it.
        Assert.Equal("button.enter window.enter", Take());
        Point(100, 10);
        // The window had the pointer inside all along, so it hears neither an exit nor a second
        // enter.
        Assert.Equal("button.exit", Take());
        Point(300, 10);
        Assert.Equal("window.exit", Take());
    }

    [Fact]
    public void Fingers_press_and_drag_each_for_itself()
    {
        Slot("a", 0);
        Slot("b", 100);
        var screen = Input.Add<TouchScreen>("screen");
        // Takes the mouse out of the way, so that only the fingers are heard.
        Point(500, 500);
        void Touch(int id, TouchPhase phase, float x) => Input.Queue(screen, new Touch(id, phase, new(x, 10), default));
        Touch(1, TouchPhase.Began, 10);
        Touch(2, TouchPhase.Began, 110);
        Ombra.Loop.Step();
        Assert.Equal("a.enter a.down a.init b.enter b.down b.init", Take());
        // Finger 2 rests on b; a finger that never touched is over nothing.
        Assert.Equal((true, false), (GuiEvents.Current!.Over(2), GuiEvents.Current.Over(3)));
        Touch(1, TouchPhase.Moved, 30);
        Touch(2, TouchPhase.Ended, 110);
        Ombra.Loop.Step();
        // A finger that lifts is nowhere, hence the exit right after the click.
        Assert.Equal("a.begin a.drag 20 b.up b.Left click 1 b.exit", Take());
        // A finger called off tells up and end, but neither drops nor clicks.
        Touch(1, TouchPhase.Canceled, 30);
        Touch(3, TouchPhase.Began, 110); // a tap between two frames
        Touch(3, TouchPhase.Ended, 110);
        Ombra.Loop.Step();
        // The click counts as the second one although another finger made it: the count goes by
        // target and time.
        Assert.Equal("a.up a.end a.exit b.enter b.down b.init b.up b.Left click 2 b.exit", Take());
    }

    // Tolerance is 6 pixels on a plain screen. Slot a lies at 0, slot b at 50, and the world from 100 on.
    [Theory]
    [InlineData("48 53", "a.Left click 1")] // it lifts beside what it pressed
    [InlineData("98 103", "b.Left click 1")]
    [InlineData("103 98", "")] // the world has no tap to give away
    [InlineData("40 47", "a.drop of a")]
    [InlineData("40 60", "b.drop of a")]
    [InlineData("40 60 40", "a.drop of a")]
    public void A_finger_belongs_to_what_it_pressed(string way, string expected)
    {
        // From 48 to 53 are 5 pixels, so it stays a tap for a, though it lifts over b. From 40 to
        // 47 are 7, which makes a drag, and a dropped over its own box hears its own drop.
        Slot("a", 0);
        Slot("b", 50);
        Ombra.Loop.Step();
        var screen = Input.Add<TouchScreen>("screen");
        var phase = TouchPhase.Began;
        Vector2 at = default;
        foreach (var step in way.Split(' '))
        {
            at = new Vector2(int.Parse(step), 10);
            Input.Queue(screen, new Touch(1, phase, at, default));
            // Only the first place begins the touch; the later ones move it, one frame each.
            phase = TouchPhase.Moved;
            Ombra.Loop.Step();
        }
        Input.Queue(screen, new Touch(1, TouchPhase.Ended, at, default));
        Ombra.Loop.Step();
        Assert.Equal(expected, string.Join(' ', Heard.Where(news => news.Contains("click") || news.Contains("drop"))));
    }

    [Theory]
    [InlineData(true, "", "a.Left click 1")]
    [InlineData(false, "a.enter", "")]
    public void What_comes_over_a_pressed_control_takes_the_click_from_a_mouse_but_not_from_one_that_plays_a_finger(bool isFinger, string resting, string clicked)
    {
        Input.Settings = Input.Settings with { MouseIsFinger = isFinger };
        Slot("a", 0);
        var notice = Box("notice", Canvas, 0, 0, 50, 50);
        notice.Active = false;
        Ombra.Loop.Step();
        Point(10, 10);
        // A mouse that plays a finger is nowhere until it presses, so it enters nothing and is
        // over nothing.
        Assert.Equal((resting, !isFinger), (Take(), GuiEvents.Current!.Over()));
        Hold(left: true);
        // The notice now covers the pressed slot. A finger still clicks what it pressed, while a
        // mouse must be over it when it lets go.
        notice.Active = true;
        Ombra.Loop.Step();
        Hold();
        Assert.Equal(clicked, string.Join(' ', Heard.Where(news => news.Contains("click"))));
    }

    [Fact]
    public void What_one_finger_drags_no_other_takes_over()
    {
        Slot("a", 0);
        Ombra.Loop.Step();
        var screen = Input.Add<TouchScreen>("screen");
        void Touch(int id, TouchPhase phase, float x)
        {
            // One step for each touch keeps the news of the two fingers in a known order.
            Input.Queue(screen, new Touch(id, phase, new(x, 10), default));
            Ombra.Loop.Step();
        }
        Touch(1, TouchPhase.Began, 10);
        Touch(1, TouchPhase.Moved, 20);
        Take();
        // The first finger already drags a, so this one may neither press, drag nor drop it,
        // although it moves far enough for a drag.
        Touch(2, TouchPhase.Began, 40);
        Touch(2, TouchPhase.Moved, 10);
        Touch(1, TouchPhase.Moved, 25);
        Touch(2, TouchPhase.Moved, 30);
        Touch(2, TouchPhase.Ended, 30);
        Touch(1, TouchPhase.Ended, 25);
        // Only the first finger's last 5 pixels and its release are left.
        Assert.Equal(["a.drag 5", "a.drop of a"], Heard.Where(news => news.Contains("down") || news.Contains("drag") || news.Contains("drop") || news.Contains("click")));
    }

    [Fact]
    public void Each_finger_tells_what_it_pressed_even_when_that_has_gone()
    {
        var a = Slot("a", 0);
        var b = Slot("b", 50);
        Ombra.Loop.Step();
        var screen = Input.Add<TouchScreen>("screen");
        void Touch(int id, TouchPhase phase, float x) => Input.Queue(screen, new Touch(id, phase, new(x, 10), default));
        Touch(1, TouchPhase.Began, 10);
        Touch(2, TouchPhase.Began, 60);
        Touch(3, TouchPhase.Began, 300);
        Ombra.Loop.Step();
        // Gone between press and release, yet the gesture must go on naming it as its owner.
        a.Destroy();
        Touch(1, TouchPhase.Ended, 12);
        Ombra.Loop.Step();
        var events = GuiEvents.Current!;
        // Ended holds just the gesture that ended in this frame, the same object that Gesture
        // hands out for the finger.
        Assert.Same(events.Gesture(1), Assert.Single(events.Ended.ToArray()));
        // The place is where each finger pressed: 10, not the 12 where the first one lifted. The
        // third pressed on nothing and has no owner.
        Assert.Equal([(a, 10), (b, 60), (null, 300)], new[] { 1, 2, 3 }.Select(finger => (events.Gesture(finger)!.Owner, (int)events.Gesture(finger)!.PressPosition.X)));
        Assert.Null(events.Gesture(4));
    }

    [Fact]
    public void Anybody_may_ask_what_lies_under_a_point()
    {
        var back = Box("back", Canvas, 0, 0, 200, 200);
        var front = Box("front", Canvas, 0, 0, 50, 50);
        var events = GuiEvents.Current!;
        Point(300, 10);
        Assert.Equal((false, null), (events.Over(), events.Top(new(300, 10))));
        Point(10, 10);
        Assert.True(events.Over());
        var all = new List<Entity>();
        events.All(new(10, 10), all);
        // From top to bottom: the box made later lies in front.
        Assert.Equal([front, back], all);
    }

    [Fact]
    public void When_the_last_events_go_the_ones_before_go_on()
    {
        Slot("a", 0);
        Point(500, 500);
        var first = GuiEvents.Current;
        var other = new Entity("other").Add<GuiEvents>();
        Assert.Same(other, GuiEvents.Current);
        Point(10, 10);
        Hold(left: true);
        // Destroying the events in mid press finishes the gesture for the slot with up and exit,
        // but without a click.
        other.Entity.Destroy();
        Assert.Equal("a.enter a.down a.init a.up a.exit", Take());
        Assert.Same(first, GuiEvents.Current);
        // Lets go of the button that the lost events had seen pressed, so that the next click
        // starts afresh.
        Hold();
        Click();
        // The first events know nothing of the earlier enter and tell it again.
        Assert.Equal("a.enter a.down a.init a.up a.Left click 1", Take());
    }

    [Fact]
    public void A_pointer_that_moves_over_controls_allocates_nothing()
    {
        for (var i = 0; i < 10; i++)
            Box("control", Canvas, i * 50, 0, 50, 50).Add<GuiButton>().Look = GuiLook.None;
        void Cross()
        {
            for (var i = 0; i < 50; i++)
                Point(i * 10, 10);
        }
        // One crossing beforehand, so that what is made only once is not counted.
        Cross();
        var before = GC.GetAllocatedBytesForCurrentThread();
        // Fifty places 10 apart cross all ten controls, with an enter and an exit at each border.
        Cross();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
