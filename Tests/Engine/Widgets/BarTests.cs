/*
 * Plays a pointer on sliders, scroll bars and toggles and checks their values, the anchors of
 * their parts and what they tell. Bar builds a bar 200 long from (100, 100), so a pointer's
 * distance from 100 divided by 200 is its share of the line. Each value from Changed lands in
 * told, which shows that SetQuiet stays silent. The pointer keeps its place and buttons between
 * calls, so their order matters.
 */
namespace Velquor.Tests.Engine.Widgets;

public sealed class BarTests : WidgetTest
{
    private readonly List<float> told = [];

    // A bar of 200 along its direction at (100, 100), with a handle that stands at a point.
    private T Bar<T>(GuiDirection direction, out RectNode handle) where T : GuiBar, new()
    {
        // Relies on the order of the enum: BottomToTop and what follows it are upright.
        var upright = direction >= GuiDirection.BottomToTop;
        var bar = Box("bar", Canvas, 100, 100, upright ? 20 : 200, upright ? 200 : 20).Add<T>();
        bar.Direction = direction;
        bar.Changed.Add(told.Add);
        // Without a size and anchored only across the bar, the handle is a single point along the
        // line.
        handle = Box("handle", bar.Entity, 0, 0, 0, 0).Rect!;
        (handle.AnchorMax, handle.Pivot) = (upright ? Vector2.UnitX : Vector2.UnitY, new(0.5f));
        return bar;
    }

    [Theory]
    [InlineData(GuiDirection.LeftToRight, 150, 110, 0.25f)]
    [InlineData(GuiDirection.RightToLeft, 150, 110, 0.75f)]
    [InlineData(GuiDirection.BottomToTop, 110, 150, 0.25f)]
    [InlineData(GuiDirection.TopToBottom, 110, 150, 0.75f)]
    public void A_slider_goes_to_the_pointer_and_follows_it(GuiDirection direction, float x, float y, float share)
    {
        var slider = Bar<GuiSlider>(direction, out var handle);
        slider.Min = 10;
        slider.Max = 20;
        slider.Handle = handle;
        Point(x, y);
        Hold(left: true);
        // Pressing at 150 is 50 of 200, a share of 0.25 and a value of 12.5; counted from the
        // other end it is 0.75 and 17.5.
        Assert.Equal(10 + 10 * share, slider.Value, 4);
        Point(110, 110);
        // Far outside the bar the value is held at the nearer end.
        Point(-500, -500);
        Hold();
        Assert.Equal(share < 0.5f ? 10 : 20, slider.Value);
        // From left to right these are 12.5, 10.5 and 10. Letting go tells nothing more.
        Assert.Equal(3, told.Count);
    }

    [Fact]
    public void A_slider_writes_only_anchors_along_its_line()
    {
        var slider = Bar<GuiSlider>(GuiDirection.LeftToRight, out var handle);
        var fill = Box("fill", slider.Entity, 0, 0, 10, 0).Rect!;
        fill.AnchorMax = Vector2.One;
        handle.Size = new(20, 4);
        slider.Fill = fill;
        slider.Handle = handle;
        slider.Value = 0.3f;
        // Only the far anchor along the line moves; the size and the anchors across stay as they
        // were set.
        Assert.Equal((new Vector2(0, 0), new Vector2(0.3f, 1), new Vector2(10, 0)), (fill.AnchorMin, fill.AnchorMax, fill.Size));
        Assert.Equal((new Vector2(0.3f, 0), new Vector2(0.3f, 1), new Vector2(20, 4)), (handle.AnchorMin, handle.AnchorMax, handle.Size));
        slider.Whole = true;
        slider.Max = 3;
        slider.Value = 1.6f;
        // Held at the least value, 0, and not told, so told ends with 1.6 rounded to 2.
        slider.SetQuiet(-5);
        Assert.Equal(0, slider.Value);
        Assert.Equal([0.3f, 2], told);
    }

    [Fact]
    public void A_handle_that_spans_a_part_of_the_line_stays_on_it()
    {
        var slider = Bar<GuiSlider>(GuiDirection.LeftToRight, out var handle);
        handle.AnchorMax = new(0.1f, 1);
        slider.Handle = handle;
        slider.Value = 1;
        // The handle keeps its tenth of the line, so its start can only go from 0 to 0.9.
        Assert.Equal((0.9f, 1f), (handle.AnchorMin.X, handle.AnchorMax.X));
        Ombra.Loop.Step();
        Point(295, 110);
        Hold(left: true);
        // The handle has 180 pixels to travel, and 90 to the left of where it was gripped is half
        // of them.
        Point(205, 110);
        Assert.Equal(0.5f, slider.Value, 0.0001f);
    }

    [Fact]
    public void A_knob_that_is_held_stays_under_the_pointer()
    {
        var bar = Bar<GuiScrollBar>(GuiDirection.TopToBottom, out var knob);
        (bar.Knob, bar.Size) = (knob, 0.2f);
        Assert.Equal((new Vector2(0, 0.8f), Vector2.One), (knob.AnchorMin, knob.AnchorMax));
        Ombra.Loop.Step();
        Point(110, 295); // on the knob, which reaches from 260 to 300
        Hold(left: true);
        // The knob fills 40 of 200 pixels and 160 are left to travel, so one pixel is 1/160.
        Point(110, 294);
        Assert.Equal(1 / 160f, bar.Value, 0.0001f);
        Point(110, 215);
        Assert.Equal(0.5f, bar.Value, 4);
        Hold();
        Point(110, 120); // beside it
        // The knob now covers 180 to 220. A press beside it brings its middle to the pointer, and
        // a middle at 120 is the lower end.
        Hold(left: true);
        Assert.Equal(1, bar.Value, 4);
        bar.Steps = 4;
        // Still held, 90 pixels back up: 1 - 90/160 is about 0.44, and the nearest of the places
        // 0, 1/3, 2/3 and 1 is 1/3.
        Point(110, 210);
        Assert.Equal(1 / 3f, bar.Value, 4);
    }

    // The game's bar has the places 0 to 3.
    [Fact]
    public void Code_that_counts_in_whole_steps_puts_the_bar_right_when_it_is_let_go()
    {
        var bar = Bar<GuiScrollBar>(GuiDirection.TopToBottom, out _);
        var place = 0;
        bar.Changed.Add(value => place = (int)MathF.Round(3 * value));
        bar.Value = 0.5f;
        // 3 * 0.5 is 1.5, which rounds to the even 2.
        Assert.Equal(2, place);
        bar.SetQuiet(place / 3f);
        Assert.Equal((2 / 3f, 1), (bar.Value, told.Count));
    }

    [Fact]
    public void A_button_inside_a_bar_clicks_although_the_pointer_trembles()
    {
        var bar = Bar<GuiScrollBar>(GuiDirection.TopToBottom, out var knob);
        bar.Knob = knob;
        var clicks = 0;
        Box("down", bar.Entity, 0, 0, 20, 20).Add<GuiButton>().Clicked.Add(() => clicks++);
        Ombra.Loop.Step();
        Point(110, 110);
        Hold(left: true);
        // Small enough a move to remain a click, and the bar around the button must not take it as
        // a drag.
        Point(112, 113);
        Hold();
        Assert.Equal((1, 0f), (clicks, bar.Value));
    }

    [Fact]
    public void A_toggle_turns_with_each_click_and_shows_its_mark()
    {
        var toggle = Box("toggle", Canvas, 0, 0, 50, 50).Add<GuiToggle>();
        toggle.Mark = Box("mark", toggle.Entity, 0, 0, 10, 10).Get<GuiImage>();
        var heard = new List<bool>();
        toggle.Changed.Add(heard.Add);
        Assert.False(toggle.Mark!.Enabled);
        Point(5, 5);
        Click();
        Assert.True(toggle.Mark.Enabled);
        Click();
        // Shows the mark like a click would, but is missing from heard.
        toggle.SetQuiet(true);
        Assert.True(toggle.Mark.Enabled);
        Assert.Equal([true, false], heard);
    }
}
