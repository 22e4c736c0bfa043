namespace Velquor.Tests.Engine.Widgets;

/// <summary>A view of 200 x 100 on ten rows of 30.</summary>
public sealed class ScrollViewTests : WidgetTest
{
    private const float Hidden = 200;

    private readonly GuiScrollView view;
    private readonly RectNode content;

    public ScrollViewTests()
    {
        view = Box("view", Canvas, 0, 0, 200, 100).Add<GuiScrollView>();
        view.Entity.Add<GuiRectMask>();
        content = Box("content", view.Entity, 0, 0, 0, 300).Rect!;
        content.AnchorMin = new(0, 1);
        content.AnchorMax = new(1, 1);
        content.Pivot = new(0.5f, 1);
        view.Content = content;
        Ombra.Loop.Step(2);
    }

    [Fact]
    public void A_drag_moves_the_content_with_the_pointer_up_to_its_ends()
    {
        view.Inertia = false;
        var clicks = 0;
        Box("row", content.Entity, 0, 200, 200, 30).Add<GuiButton>().Clicked.Add(() => clicks++);
        Ombra.Loop.Step();
        Point(50, 10);
        Hold(left: true);
        Point(60, 60);
        Assert.Equal((new Vector2(0, 50), 0.75f), (content.Pos, view.Place.Y));
        Point(50, 900);
        Assert.Equal(Hidden, content.Pos.Y);
        Point(50, 60);
        Assert.Equal(50, content.Pos.Y);
        Hold();
        Ombra.Loop.Step(5);
        Assert.Equal((50, 0), (content.Pos.Y, clicks));
    }

    [Fact]
    public void Content_that_is_thrown_goes_on_and_comes_to_rest()
    {
        Point(50, 10);
        Hold(left: true);
        for (var i = 1; i <= 5; i++)
            Point(50, 10 + 10 * i);
        var released = content.Pos.Y;
        Hold();
        Ombra.Loop.Step(5);
        Assert.InRange(content.Pos.Y, released + 20, Hidden - 1);
        Ombra.Loop.Step(300);
        var rest = content.Pos.Y;
        Ombra.Loop.Step();
        Assert.Equal(rest, content.Pos.Y);
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(300, true)]
    public void A_press_on_what_glides_only_stops_it(int frames, bool isMeant)
    {
        List<string> done = [];
        for (var row = 0; row < 10; row++)
        {
            Box($"row{row}", content.Entity, 0, 30 * row, 100, 30).Add<GuiButton>().Clicked.Add(() => done.Add("click"));
            Box($"slider{row}", content.Entity, 100, 30 * row, 100, 30).Add<Slides>().Done = done;
        }
        Throw();
        Point(50, 50);
        var before = content.Pos.Y;
        Hold(left: true);
        Assert.Equal(isMeant, GuiEvents.Current!.Selected is not null);
        Assert.Equal(isMeant, GuiEvents.Current.Top(new(50, 50))!.Get<GuiButton>()!.Held);
        Hold();
        Ombra.Loop.Step(10);
        Assert.Equal((isMeant ? "click" : "", before), (string.Join(' ', done), content.Pos.Y));

        // The next one means what it hits.
        done.Clear();
        Click();
        Assert.Equal(["click"], done);

        // Who takes hold of it anywhere goes on with the list.
        done.Clear();
        Throw();
        Point(150, 50);
        before = content.Pos.Y;
        Hold(left: true);
        Point(150, 20);
        Hold();
        Assert.Equal((isMeant ? "slide" : "", isMeant), (string.Join(' ', done), content.Pos.Y == before));

        void Throw()
        {
            view.Place = Vector2.UnitY;
            Point(50, 10);
            Hold(left: true);
            for (var i = 1; i <= 5; i++)
                Point(50, 10 + 10 * i);
            Hold();
            Ombra.Loop.Step(frames);
        }
    }

    [Fact]
    public void A_press_on_a_view_that_follows_a_gliding_one_stops_both()
    {
        var beside = Box("beside", Canvas, 300, 0, 200, 100).Add<GuiScrollView>();
        var rows = Box("rows", beside.Entity, 0, 0, 0, 300).Rect!;
        (rows.AnchorMin, rows.AnchorMax, rows.Pivot) = (content.AnchorMin, content.AnchorMax, content.Pivot);
        beside.Content = rows;
        var clicks = 0;
        for (var row = 0; row < 10; row++)
            Box($"row{row}", rows.Entity, 0, 30 * row, 200, 30).Add<GuiButton>().Clicked.Add(() => clicks++);
        view.Changed.Add(_ => beside.Follow(view));
        Point(50, 10);
        Hold(left: true);
        for (var i = 1; i <= 5; i++)
            Point(50, 10 + 10 * i);
        Hold();
        Ombra.Loop.Step(5);

        Point(350, 50);
        var before = content.Pos.Y;
        Click();
        Ombra.Loop.Step(10);
        Assert.Equal((0, before, before), (clicks, content.Pos.Y, rows.Pos.Y));
        Click();
        Assert.Equal(1, clicks);
    }

    public class Slides : Component, IPointerDown, IDrag
    {
        public List<string> Done = [];

        public void OnPointerDown(PointerEvent e) => Done.Add("slide");

        public void OnDrag(PointerEvent e) { }
    }

    [Fact]
    public void A_list_of_buttons_follows_each_of_two_quick_strokes()
    {
        view.Inertia = false;
        for (var row = 0; row < 10; row++)
            Box($"row{row}", content.Entity, 0, 30 * row, 200, 30).Add<GuiButton>();
        var screen = Input.Add<TouchScreen>("screen");
        Ombra.Loop.Step();
        for (var stroke = 1; stroke <= 3; stroke++)
        {
            Touch(TouchPhase.Began, 10);
            Touch(TouchPhase.Moved, 40);
            Touch(TouchPhase.Moved, 70);
            Touch(TouchPhase.Ended, 70);
            Assert.Equal(60 * stroke, content.Pos.Y);

            void Touch(TouchPhase phase, float y)
            {
                Input.Queue(screen, new Touch(stroke, phase, new(50, y), default));
                Ombra.Loop.Step();
            }
        }
    }

    [Fact]
    public void Unclamped_content_gives_way_beyond_its_ends_and_returns()
    {
        (view.Clamped, view.Inertia) = (false, false);
        Point(50, 90);
        Hold(left: true);
        Point(50, 50);
        Assert.Equal(-20, content.Pos.Y);
        Hold();
        Ombra.Loop.Step(120);
        Assert.Equal(0, content.Pos.Y, 0.1f);
    }

    [Fact]
    public void Wheel_bar_and_code_move_the_same_place()
    {
        var bar = Box("bar", view.Entity, 180, 0, 20, 100).Add<GuiScrollBar>();
        view.Bar = bar;
        var told = new List<Vector2>();
        view.Changed.Add(told.Add);
        Ombra.Loop.Step();
        Point(50, 50);
        Roll(-1);
        Assert.Equal(45, content.Pos.Y);
        Assert.Equal(45 / Hidden, bar.Value, 4);
        Roll(9);
        Assert.Equal((0, 0f), (content.Pos.Y, bar.Value));
        bar.Value = 0.5f;
        Ombra.Loop.Step();
        Assert.Equal((100, new Vector2(0, 0.5f)), (content.Pos.Y, view.Place));
        view.Place = new(0, 0);
        Ombra.Loop.Step();
        Assert.Equal((Hidden, 1f, 4), (content.Pos.Y, bar.Value, told.Count));
    }

    [Fact]
    public void Content_that_fits_stands_at_the_top()
    {
        view.Place = default;
        content.Size = new(0, 60);
        Ombra.Loop.Step();
        Assert.Equal((0, new Vector2(0, 1)), (content.Pos.Y, view.Place));
        Point(50, 50);
        Roll(-1);
        Assert.Equal(0, content.Pos.Y);
    }

    // Windows have scales that no matrix keeps exactly.
    [Fact]
    public void A_view_at_rest_writes_nothing()
    {
        Canvas.LocalScale = new(0.7f);
        view.Viewport = Box("viewport", Canvas, 3, 7, 190, 95).Rect;
        view.Place = default;
        Ombra.Loop.Step(5);
        Profiler.Start("setterWrites");
        long before = GC.GetAllocatedBytesForCurrentThread(), writes = 0;
        for (var i = 0; i < 50; i++)
        {
            Ombra.Loop.Step();
            writes += Profiler.Read("setterWrites");
        }
        Assert.Equal((0, 0), (writes, GC.GetAllocatedBytesForCurrentThread() - before));
        Profiler.Stop("setterWrites");
    }
}
