/*
 * Follows the mouse over item icons: the stage sends presses, moves and releases through the
 * window manager, the icon turns them into messages, and the window records them in Received and
 * may answer through Reaction. The window's m_eState tells whether a drag is under way, and a
 * window can refuse one by resetting it. The static s_bWaitFromServer holds back new actions while
 * an answer is awaited; Answer clears it and runs the frame in which what was held back gets its
 * turn.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class IconTests : IDisposable
{
    private readonly UiStage _stage = new();
    private readonly TestWindow _window;
    private readonly CQ7UIIcon _icon;

    public IconTests()
    {
        _window = _stage.Add(new TestWindow(0, 0, 300, 300));
        _icon = _window.Add(new CQ7UIIcon(), 10, 10, 50, 50);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_drag_reports_its_start_its_course_and_its_end()
    {
        List<byte> states = [];
        // Notes the window's state at the moment of each message: at the drop it is already back
        // to none, so a handler must not expect to find the drag there.
        _window.Reaction = (_, _) => states.Add(_window.m_eState);
        _stage.Press(20, 20);
        _stage.Move(200, 200);
        _stage.Release(200, 200);
        Assert.Equal([UIMSG_ICON_DOWN_FIRST, UIMSG_ICON_DOWN, UIMSG_ICON_UP], _window.Messages);
        Assert.Equal([UI_STATE_ICON_MOVING, UI_STATE_ICON_MOVING, UI_STATE_COMMON_NONE], states);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_icon_that_loses_the_mouse_lies_where_it_was(bool isLetGoUnseen)
    {
        // Moves the icon with each message, as a window does in a drag. When the mouse is lost the
        // icon itself must go back to 10, 10, as no drop message will tell the window to do it.
        _window.Reaction = (_, _) => _icon.SetRegion(new _RECT(180, 180, 220, 220));
        _stage.Press(20, 20);
        _stage.Move(200, 200);
        if (isLetGoUnseen)
            _stage.Manager.MouseProc(0, new _POINT(200, 200), new _POINT(200, 200)); // the engine's panel had the mouse
        else
            CQ7UIBase.EndCapture25();
        _stage.Release(200, 200);
        Assert.Equal((new _RECT(10, 10, 50, 50), UI_STATE_COMMON_NONE), (_icon.m_rcRegion, _window.m_eState));
        Assert.DoesNotContain(UIMSG_ICON_UP, _window.Messages);
    }

    [Fact]
    public void A_window_that_refuses_the_pick_up_gets_no_drop()
    {
        // Resetting the state while the first message is handled refuses the drag, so the release
        // brings neither a drop nor a further message.
        _window.Reaction = (_, _) => _window.SetState(UI_STATE_COMMON_NONE);
        _stage.Click(20, 20);
        Assert.Equal([UIMSG_ICON_DOWN_FIRST], _window.Messages);
    }

    [Fact]
    public void The_drop_comes_from_the_icon_that_was_pressed_also_under_a_copy()
    {
        // Puts a second icon over the first during the press. The release must still come from the
        // pressed icon, not from the one now under the pointer.
        _window.Reaction = (_, message) =>
        {
            if (message == UIMSG_ICON_DOWN_FIRST)
                _window.Add(new CQ7UIIcon(), 10, 10, 50, 50);
        };
        _stage.Click(20, 20);
        Assert.Equal([(_icon, UIMSG_ICON_DOWN_FIRST), (_icon, UIMSG_ICON_UP)], _window.Received);
    }

    [Fact]
    public void A_double_click_follows_its_drop_and_needs_the_icon_in_place()
    {
        _stage.Click(20, 20, isDouble: true);
        Assert.Equal([UIMSG_ICON_DOWN_FIRST, UIMSG_ICON_UP, UIMSG_ICON_DBLCLK], _window.Messages);

        _window.Received.Clear();
        // The second click ends away from the icon, so the drop is reported but no double click.
        _stage.Press(20, 20);
        _stage.Release(200, 200, isDouble: true);
        Assert.Equal([UIMSG_ICON_DOWN_FIRST, UIMSG_ICON_UP], _window.Messages);
    }

    [Fact]
    public void The_right_button_reports_its_press_and_its_release_on_the_same_icon()
    {
        var other = _window.Add(new CQ7UIIcon(), 60, 10, 100, 50);
        _stage.RightPress(20, 20);
        _stage.RightRelease(20, 20);
        // Pressed on one icon and released on its neighbour: neither of them reports a release.
        _stage.RightPress(20, 20);
        _stage.RightRelease(70, 20);
        Assert.Equal([(_icon, UIMSG_ICON_RDOWN_FIRST), (_icon, UIMSG_ICON_RUP), (_icon, UIMSG_ICON_RDOWN_FIRST)], _window.Received);
        Assert.NotSame(other, _window.Received[^1].Sender);
    }

    [Fact]
    public void Nothing_is_picked_up_or_used_while_an_answer_is_awaited()
    {
        // The press came before the waiting began, so its release still counts; the whole click
        // after it is ignored.
        _stage.Press(20, 20);
        CQ7UIBase.s_bWaitFromServer = true;
        _stage.Release(20, 20);
        _stage.Click(20, 20);
        Assert.Equal([UIMSG_ICON_DOWN_FIRST, UIMSG_ICON_UP], _window.Messages);

        // What was begun before ends all the same.
        _window.Received.Clear();
        CQ7UIBase.s_bWaitFromServer = false;
        _stage.RightPress(20, 20);
        CQ7UIBase.s_bWaitFromServer = true;
        _stage.RightRelease(20, 20);
        _stage.RightPress(20, 20);
        _stage.RightRelease(20, 20);
        Assert.Equal([UIMSG_ICON_RDOWN_FIRST, UIMSG_ICON_RUP], _window.Messages);
    }

    [Fact]
    public void Right_clicks_count_one_after_the_other_as_the_answers_come()
    {
        var (second, third) = (_window.Add(new CQ7UIIcon(), 60, 10, 100, 50), _window.Add(new CQ7UIIcon(), 110, 10, 150, 50));
        // Each use starts a new wait, as a request to the server would, so the clicks that follow
        // have to queue.
        _window.Reaction = (_, message) =>
        {
            if (message == UIMSG_ICON_RUP)
                CQ7UIBase.s_bWaitFromServer = true;
        };
        _stage.RightClick(20, 20);
        _stage.RightClick(20, 20, isDouble: true); // does not undo the first
        _stage.RightClick(70, 20);
        _stage.RightClick(120, 20);
        Assert.Equal([_icon], Used());
        Answer();
        Assert.Equal([_icon, second], Used());
        // The wait ends without a frame being run, so the left press arrives in the very frame in
        // which the third click has its turn. That click wins and the press reports nothing: three
        // icons with two messages each make the six counted below.
        CQ7UIBase.s_bWaitFromServer = false;
        _stage.Press(20, 20); // in the frame in which the third has its turn
        _stage.Release(20, 20);
        Assert.Equal([_icon, second, third], Used());
        Answer();
        Assert.Equal(6, _window.Received.Count);

        IEnumerable<CQ7UIBase> Used() => _window.Received.Where(one => one.Message == UIMSG_ICON_RUP).Select(one => one.Sender);
    }

    [Fact]
    public void A_drag_that_began_too_early_goes_on_with_the_answer()
    {
        CQ7UIBase.s_bWaitFromServer = true;
        // The first press is released while still waiting and lapses. The second is still held
        // when the answer comes, so its drag begins then, even though the pointer has left the
        // icon by that time.
        _stage.Press(20, 20);
        _stage.Release(20, 20);
        _stage.Press(20, 20);
        _stage.Move(60, 60);
        Assert.Empty(_window.Messages);
        Answer();
        Assert.Equal([UIMSG_ICON_DOWN_FIRST], _window.Messages);
        _stage.Move(200, 200);
        _stage.Release(200, 200);
        Assert.Equal([UIMSG_ICON_DOWN_FIRST, UIMSG_ICON_DOWN, UIMSG_ICON_UP], _window.Messages);
    }

    /// <summary>
    /// A waiting right click is dropped if its icon has moved or gone, its window was closed or has
    /// opened a dialog, or too much time has passed, since it might otherwise use something the
    /// player no longer means.
    /// </summary>
    [Theory]
    [InlineData("moved")]
    [InlineData("gone")]
    [InlineData("closed")]
    [InlineData("asked")]
    [InlineData("unanswered")]
    public void A_late_right_click_needs_all_as_it_was(string change)
    {
        CQ7UIBase.s_bWaitFromServer = true;
        _stage.RightClick(20, 20);
        if (change == "moved")
            _icon.SetRegion(new _RECT(60, 10, 100, 50));
        else if (change == "gone")
            _icon.Dispose();
        else if (change == "closed")
            _window.SetVisible(false);
        else if (change == "asked")
            _stage.Add(new TestWindow(400, 0, 500, 100)).ShowWindow(1, _window);
        else
            _stage.Time += 9;
        // Runs a frame while the answer is still awaited, so the change is in force before the
        // click could have its turn.
        _stage.Frames(1);
        Answer();
        Assert.Empty(_window.Messages);
    }

    [Fact]
    public void A_right_click_that_opens_a_window_ends_those_after_it()
    {
        _window.Add(new CQ7UIIcon(), 60, 10, 100, 50);
        // Raising a window during the first click drops the clicks queued behind it; the first
        // still reports both its press and its release.
        _window.Reaction = (_, _) => _stage.Manager.RaiseUI(_window);
        CQ7UIBase.s_bWaitFromServer = true;
        _stage.RightClick(20, 20);
        _stage.RightClick(70, 20);
        Answer();
        Assert.Equal([(_icon, UIMSG_ICON_RDOWN_FIRST), (_icon, UIMSG_ICON_RUP)], _window.Received);
    }

    [Fact]
    public void An_icon_without_a_press_area_cannot_be_dragged()
    {
        // An empty m_rcMovable leaves nothing to take hold of, and SetRegion does not create it
        // anew: the icon at 12 to 52 lies under the second click and stays silent.
        _icon.m_rcMovable = default;
        _stage.Click(20, 20);
        _icon.SetRegion(new _RECT(12, 12, 52, 52));
        _stage.Click(20, 20);
        Assert.Empty(_window.Received);
    }

    [Fact]
    public void The_pointer_highlights_an_icon_and_takes_only_its_own_highlight_off()
    {
        bool Highlighted() => (_icon.m_dwStyle & UISTYLE_ICON_HIGHLIGHT) != 0;
        // This highlight was set by the window, not by the pointer, so the pointer being elsewhere
        // must not remove it.
        _icon.SetStyle(UISTYLE_ICON_ITEM | UISTYLE_ICON_HIGHLIGHT);
        _stage.Move(200, 200);
        Assert.True(Highlighted());
        _icon.SetStyle(UISTYLE_ICON_ITEM);
        _stage.Move(20, 20);
        Assert.True(Highlighted());
        // During a drag the pointer does not highlight, and a highlight it set earlier goes at the
        // next move.
        _window.SetState(UI_STATE_ICON_MOVING);
        _stage.Move(21, 20);
        Assert.False(Highlighted());
        _window.SetState(UI_STATE_COMMON_NONE);
        _stage.Move(20, 20);
        _stage.Move(200, 200);
        Assert.Equal(UISTYLE_ICON_ITEM, _icon.m_dwStyle);
    }

    [Fact]
    public void A_worn_out_item_is_grey_and_still_reports()
    {
        _icon.m_bFlat25 = true;
        _icon.SetColor(0xFF6496C8);
        _icon.SetStyle(UISTYLE_DURABILITY_EXHAUST);
        // Each colour channel is scaled by 0.45 and cut to a whole number, with alpha kept: 100,
        // 150 and 200 become 45, 67 and 90. The icon's own colour is not overwritten, as it
        // returns once the style is cleared.
        Assert.Equal(0xFF2D435Au, Assert.Single(_stage.Draw()).Color);
        _icon.SetStyle(0);
        Assert.Equal(0xFF6496C8u, Assert.Single(_stage.Draw()).Color);
        _stage.Click(20, 20);
        Assert.Equal(2, _window.Received.Count);
    }

    [Fact]
    public void An_icon_that_vanishes_in_a_drag_frees_its_window()
    {
        _stage.Press(20, 20);
        Assert.Equal(UI_STATE_ICON_MOVING, _window.m_eState);
        // Without this reset the window would stay in the moving state for good, since the icon
        // that would end the drag no longer exists. The later release adds no message.
        _icon.Dispose();
        Assert.Equal(UI_STATE_COMMON_NONE, _window.m_eState);
        _stage.Release(20, 20);
        Assert.Single(_window.Received);
    }

    /// <summary>
    /// Plays the server's answer. The frame is needed, because held clicks are taken up while a
    /// frame runs and not when the flag changes.
    /// </summary>
    private void Answer()
    {
        CQ7UIBase.s_bWaitFromServer = false;
        _stage.Frames(1);
    }
}
