/*
 * Tests track bars, scroll bars, progress bars and tooltips by moving a pointer over a UiStage and
 * reading positions, messages and drawn rectangles. The controls come from Bars or are built in
 * place, and _window is the parent that records their messages. Time passes through _stage.Frames,
 * and the expected values fit frames of 0.02 s.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class BarTests : IDisposable
{
    private readonly UiStage _stage = new();
    private readonly TestWindow _window;

    public BarTests() => _window = _stage.Add(new TestWindow(0, 0, 300, 300));

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_thumb_follows_the_pointer_from_where_it_was_taken()
    {
        // 100 pixels of way for the positions 0 to 10.
        var track = Bars.Track(0, 0, 110, 20);
        _window.AddChild(track);
        track.SetRange(0, 10);
        // The pointer takes the thumb 7 pixels from its left edge and keeps that distance: at 37
        // the thumb stands at 30, which is position 3. A height of 200 is far off the track and
        // does not end the drag.
        _stage.Press(7, 10);
        _stage.Move(37, 200);
        Assert.Equal((3, 30), (track.m_iCurPos, track.m_pThumbRef!.m_rcRegion.left));
        // One more pixel is still position 3, so no second message may come.
        _stage.Move(38, 200);
        Assert.Equal([UIMSG_TRACKBAR_POS], _window.Messages);
        _stage.Move(900, 10);
        Assert.Equal(10, track.m_iCurPos);
        _stage.Release(900, 10);
        // After the release the pointer no longer moves the thumb.
        _stage.Move(7, 10);
        Assert.Equal(10, track.m_iCurPos);
    }

    [Fact]
    public void A_click_beside_the_thumb_moves_a_page()
    {
        var track = Bars.Track(0, 0, 20, 110);
        _window.AddChild(track);
        track.SetRange(0, 100);
        track.m_iPageSize = 30;
        // 100 pixels of way for 100 positions make one pixel a position. The click at 100 moves
        // the thumb by a page of 30, not to the pointer.
        _stage.Click(10, 100);
        Assert.Equal((30, 30), (track.m_iCurPos, track.m_pThumbRef!.m_rcRegion.top));
        _stage.Click(10, 5);
        _stage.Click(10, 105);
        _stage.Click(10, 5);
        // The thumb is back at 0 to 10, so this click hits the thumb itself and moves nothing.
        _stage.Click(10, 5);
        Assert.Equal(0, track.m_iCurPos);
    }

    [Fact]
    public void The_buttons_of_a_scroll_bar_step_by_lines_and_repeat_while_held()
    {
        var bar = Bars.Scroll(0, 0, 20, 130);
        _window.AddChild(bar);
        bar.SetRange(0, 100);
        bar.m_iLineSize = 5;
        _stage.Click(10, 125);
        // The message comes from the bar, not from the button or the track inside it.
        Assert.Equal([(bar, UIMSG_SCROLLBAR_POS)], _window.Received);
        Assert.Equal(5, bar.GetCurrentPos());
        _stage.Click(10, 5);
        _stage.Click(10, 5);
        // The second click finds the bar at 0 already and sends nothing, so the two messages are
        // those of 0 to 5 and 5 to 0.
        Assert.Equal((0, 2), (bar.GetCurrentPos(), _window.Received.Count));

        // Held for 0.6 s: after 0.45 s, and twice more each 0.07 s.
        _stage.Press(10, 125);
        // The repeats fall at 0.45, 0.52 and 0.59 s, three steps of 5. Neither the press nor the
        // release after repeats adds a step, but the next short click does.
        _stage.Frames(29);
        Assert.Equal(15, bar.GetCurrentPos());
        _stage.Release(10, 125);
        Assert.Equal(15, bar.GetCurrentPos());
        _stage.Click(10, 125);
        Assert.Equal(20, bar.GetCurrentPos());
    }

    [Fact]
    public void A_range_that_ends_before_it_begins_is_empty()
    {
        var bar = Bars.Scroll(0, 0, 20, 130);
        bar.SetRange(0, 10);
        bar.SetCurrentPos(20);
        Assert.Equal(10, bar.GetCurrentPos());
        // A maximum below the minimum is raised to the minimum, and the position follows it to 0.
        bar.SetRangeMax(-5);
        Assert.Equal((0, 0, 0), (bar.GetMinPos(), bar.GetMaxPos(), bar.GetCurrentPos()));

        // A scroll bar without a track has nowhere to keep a range or a position: the calls are
        // ignored and 0 is read.
        var empty = new CQ7UIScrollBar();
        empty.SetRange(0, 10);
        empty.SetCurrentPos(3);
        Assert.Equal((0, 0), (empty.GetCurrentPos(), empty.GetMaxPos()));
    }

    [Fact]
    public void A_scroll_bar_keeps_its_buttons_at_the_ends()
    {
        var bar = Bars.Scroll(0, 0, 20, 130);
        bar.SetRegion(new _RECT(50, 50, 70, 250));
        // The buttons keep their 10 pixels and the track gets what lies between them, 60 to 240.
        Assert.Equal(new _RECT(50, 60, 70, 240), bar.m_pTrackBarRef!.m_rcRegion);
        Assert.Contains(bar.m_Children, child => child.m_rcRegion == new _RECT(50, 240, 70, 250));
        Assert.Contains(bar.m_Children, child => child.m_rcRegion == new _RECT(50, 50, 70, 60));
    }

    [Fact]
    public void A_progress_bar_uncovers_its_picture()
    {
        var bar = _window.Add(new CQ7UIProgress(), 0, 0, 100, 10);
        var fill = UiStage.Picture(1);
        fill.SetRegion(bar.m_rcRegion);
        bar.AddChild(fill);
        bar.SetRange(0, 200);
        Assert.Empty(_stage.Draw());
        bar.SetCurValue(50);
        // 50 of 200 is a quarter, so 25 of the 100 pixels are shown.
        Assert.Equal((0f, 25f), (_stage.Draw()[0].L, _stage.Draw()[0].R));

        // A bar that is taller than wide fills from the bottom, so a quarter is 75 to 100. The
        // picture needs its own call, as setting a region does not move the children.
        bar.SetRegion(new _RECT(0, 0, 10, 100));
        fill.SetRegion(bar.m_rcRegion);
        Assert.Equal((75f, 100f), (_stage.Draw()[0].T, _stage.Draw()[0].B));
    }

    [Fact]
    public void A_progress_bar_moves_after_its_delay_at_its_speed()
    {
        var bar = _window.Add(new CQ7UIProgress(), 0, 0, 100, 10);
        bar.SetCurValue(50, 0.1f, 100);
        // Five frames use up the delay of 0.1 s. Ten more are 0.2 s at 100 a second, so the bar
        // shows 20 of 100.
        _stage.Frames(5);
        Assert.Equal(0, bar.Ratio25, 3);
        _stage.Frames(10);
        Assert.Equal(0.2f, bar.Ratio25, 3);
        _stage.Frames(100);
        Assert.Equal(0.5f, bar.Ratio25, 3);
        // The value of 50 is cut to the new maximum of 20, which fills the bar.
        bar.SetRange(0, 20);
        Assert.Equal(1, bar.Ratio25);
    }

    [Fact]
    public void A_progress_bar_moves_also_while_its_value_changes_all_the_time()
    {
        var bar = _window.Add(new CQ7UIProgress(), 0, 0, 100, 10);
        // A new value arrives in every frame for one second. If each one started the delay of 0.3
        // s again, the bar would stay at 0.
        for (var value = 1; value <= 50; value++)
        {
            bar.SetCurValue(value, 0.3f, 100);
            _stage.Frames(1);
        }
        Assert.InRange(bar.Ratio25, 0.3f, 0.5f);
    }

    [Fact]
    public void The_tooltip_of_the_innermost_control_shows_after_a_moment()
    {
        var tooltip = Bars.Tooltip();
        _window.m_szToolTip = "the window";
        _window.Add(new CQ7UIButton { m_szToolTip = "the button" }, 100, 100, 200, 200);
        _stage.Move(150, 150);
        _stage.Frames(10);
        Assert.False(tooltip.IsShowing25);
        _stage.Frames(10);
        Assert.True(tooltip.IsShowing25);
        var drawn = _stage.Draw();
        // The frame stands 20 pixels right of and below the pointer at 150, 150.
        Assert.Equal((UiOpKind.TooltipFrame, 170f, 170f), (drawn[0].Kind, drawn[0].L, drawn[0].T));
        Assert.Equal("the button", ((CQ7UIString)drawn[1].Src!).m_szString);

        // Moving to another control hides the tooltip at once and starts the wait anew, this time
        // for the text of the window.
        _stage.Move(10, 10);
        Assert.False(tooltip.IsShowing25);
        _stage.Frames(20);
        Assert.True(tooltip.IsShowing25);
        _stage.Move(500, 500);
        Assert.False(tooltip.IsShowing25);
    }

    [Fact]
    public void In_the_corner_of_the_screen_a_tooltip_stands_above_its_control()
    {
        Bars.Tooltip();
        var corner = _stage.Add(new TestWindow(900, 740, 1024, 768));
        corner.m_szToolTip = "a long text";
        _stage.Move(1020, 760);
        _stage.Frames(20);
        var frame = _stage.Draw()[0];
        // Beside the pointer the tooltip would leave the screen of 1024 by 768. It is pushed back
        // to the right edge and ends 3 pixels above the control's top at 740.
        Assert.Equal((1024f, 737f), (frame.R, frame.B));
    }
}
