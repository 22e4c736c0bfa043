/*
 * Checks how a window passes the mouse on to its children and dialogs, and what it reports,
 * captures or drags. The stage turns presses, moves and releases into mouse calls, while some
 * tests call MouseProc directly to see its result or to leave out a release. Controls report to
 * the window, whose Received lists sender and message in order. The window covers 0 to 200, with
 * its top 20 pixels as the strip it can be dragged by.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class MouseTests : IDisposable
{
    private readonly UiStage _stage = new();
    private readonly TestWindow _window;

    public MouseTests()
    {
        _window = _stage.Add(new TestWindow(0, 0, 200, 200));
        _window.m_rcMovable = new _RECT(0, 0, 200, 20);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void The_result_tells_where_the_pointer_is_and_was()
    {
        // The result adds up two facts: 4 for the pointer being inside now and 8 for having been
        // inside before, so 12 means both. The right and bottom edges belong to the window: 200 is
        // inside, 201 is not.
        Assert.Equal(12, _window.MouseProc(0, new _POINT(5, 50), new _POINT(6, 50)));
        Assert.Equal(UI_MOUSEPROC_INREGION, _window.MouseProc(0, new _POINT(200, 200), new _POINT(201, 50)));
        Assert.Equal(8, _window.MouseProc(0, new _POINT(201, 50), new _POINT(0, 0)));
        Assert.Equal(0, _window.MouseProc(0, new _POINT(201, 50), new _POINT(201, 50)));
    }

    [Fact]
    public void A_press_on_the_movable_strip_drags_the_window_until_the_button_is_up()
    {
        _stage.Press(10, 10);
        _stage.Move(30, 15);
        // The pointer went from 10, 10 to 30, 15, so the window shifts by 20 and 5 and keeps its
        // size.
        Assert.Equal(new _RECT(20, 5, 220, 205), _window.m_rcRegion);
        _stage.Release(30, 15);
        _stage.Move(90, 90);
        Assert.Equal(20, _window.m_rcRegion.left);

        // At y 100 the press is below the strip, so moving on does not drag.
        _stage.Press(25, 100);
        _stage.Move(40, 100);
        Assert.Equal(20, _window.m_rcRegion.left);
        _stage.Release(40, 100);
    }

    [Fact]
    public void A_drag_whose_release_was_lost_ends()
    {
        _stage.Press(10, 10);
        // No button flag is set, so the button must have come up unseen. Without this check the
        // window would stick to the pointer.
        _window.MouseProc(0, new _POINT(10, 10), new _POINT(10, 10));
        Assert.Equal(UI_STATE_COMMON_NONE, _window.m_eState);
    }

    [Fact]
    public void The_front_child_gets_a_press_first_and_keeps_the_mouse()
    {
        var back = _window.Add(new CQ7UIButton(), 50, 50, 100, 100);
        var front = _window.Add(new CQ7UIButton(), 50, 50, 70, 70);
        _stage.Press(60, 60);
        Assert.Same(front, CQ7UIBase.s_pMouseCapture25);
        // This point is over the back button alone, but the pressed one has the capture, so the
        // back one does not even light up.
        _stage.Move(90, 90);
        Assert.Equal(UI_STATE_BUTTON_NORMAL, back.m_eState);

        // The receiver may bring the pressed control to the front.
        _window.RemoveChild(front);
        // Taken out and put back before the release, the button keeps its press and still clicks.
        _window.AddChild(front);
        _stage.Release(60, 60);
        Assert.Equal([(front, UIMSG_BUTTON_CLICK)], _window.Received);
    }

    /// <summary>
    /// The dialog reaches from 150 to 400, well past the opener's edge at 200. While it is open the
    /// opener's own button is silent, and the opener's result counts the dialog's region as its
    /// own: 390 is inside, 500 is not.
    /// </summary>
    [Fact]
    public void An_open_dialog_gets_the_mouse_alone_also_outside_its_opener()
    {
        _window.Add(new CQ7UIButton(), 50, 50, 100, 100);
        var dialog = new TestWindow(150, 150, 400, 400);
        var ok = dialog.Add(new CQ7UIButton(), 300, 300, 350, 350);
        dialog.ShowWindow(1, _window);

        _stage.Click(60, 60);
        Assert.Empty(_window.Received);
        _stage.Click(310, 310);
        Assert.Equal([(ok, UIMSG_BUTTON_CLICK)], dialog.Received);
        Assert.Equal(UI_MOUSEPROC_INREGION, _window.MouseProc(0, new _POINT(390, 390), new _POINT(600, 600)) & UI_MOUSEPROC_INREGION);
        Assert.Equal(0, _window.MouseProc(0, new _POINT(500, 500), new _POINT(600, 600)));
        dialog.Dispose();
    }

    [Fact]
    public void A_dialog_of_the_window_manager_waits_for_its_own_turn()
    {
        // The dialog already has a parent that holds windows and serves it itself. The opener must
        // therefore not pass the press on, or the dialog would get it twice; it gives its usual 12
        // and the dialog's button stays untouched.
        var manager = new Manager();
        var dialog = new TestWindow(0, 0, 200, 200);
        var ok = dialog.Add(new CQ7UIButton(), 50, 50, 100, 100);
        manager.AddChild(dialog);
        dialog.ShowWindow(1, _window);
        Assert.Equal(12, _window.MouseProc(UI_MOUSE_LBCLICK, new _POINT(60, 60), new _POINT(60, 60)));
        Assert.Equal(UI_STATE_BUTTON_NORMAL, ok.m_eState);
        manager.Dispose();
    }

    [Fact]
    public void A_text_reports_a_click_and_what_lies_behind_it_clicks_too()
    {
        var row = _window.Add(new CQ7UIButton(), 50, 50, 150, 70);
        var text = _window.Add(new CQ7UIString(), 50, 50, 150, 70);
        _stage.Click(60, 60);
        // The text lies in front and reports first, but it does not use up the click, so a row
        // with a caption over it can still be clicked.
        Assert.Equal([(text, UIMSG_STRING_LCLICK), (row, UIMSG_BUTTON_CLICK)], _window.Received);

        _window.Received.Clear();
        _stage.Press(60, 60);
        // The release at y 90 is below both controls, which end at 70, so neither clicks.
        _stage.Release(60, 90);
        Assert.Empty(_window.Received);

        _window.RemoveChild(row);
        _stage.Click(60, 60, isDouble: true);
        // A double click on a text sends the single click message first and then the double one.
        Assert.Equal([UIMSG_STRING_LCLICK, UIMSG_STRING_LDCLICK], _window.Messages);
    }

    /// <summary>
    /// An area reports on the press, not on the release. It also lies over the movable strip at y
    /// 10 and takes the press from it, so the move does not drag the window.
    /// </summary>
    [Fact]
    public void An_area_reports_the_press_once()
    {
        var area = _window.Add(new CQ7UIArea(), 50, 0, 100, 100);
        _stage.Press(60, 10);
        Assert.Equal([(area, UIMSG_BUTTON_CLICK)], _window.Received);
        _stage.Move(70, 10);
        _stage.Release(70, 10);
        Assert.Single(_window.Received);
        Assert.Equal(0, _window.m_rcRegion.left);
    }

    [Fact]
    public void A_control_that_the_engine_serves_is_passed_by()
    {
        var button = _window.Add(new CQ7UIButton(), 50, 50, 100, 100);
        // The control is passed by while it is marked and PortMouse is on. With PortMouse off the
        // mark has no effect and the button clicks as usual.
        button.m_bNativeInput25 = true;
        UiNative25.PortMouse = true;
        _stage.Click(60, 60);
        Assert.Empty(_window.Received);
        UiNative25.PortMouse = false;
        _stage.Click(60, 60);
        Assert.Single(_window.Received);
    }

    [Fact]
    public void A_message_can_be_vetoed()
    {
        _window.Add(new CQ7UIButton(), 50, 50, 100, 100);
        // Returning false stops a message before the window receives it; other messages pass.
        CQ7UIBase.s_MessageFilter25 = (_, message) => message != UIMSG_BUTTON_CLICK;
        _stage.Click(60, 60);
        Assert.Empty(_window.Received);
    }

    /// <summary>
    /// HoldsWindows25 marks it as a holder of windows, which decides who passes the mouse to a
    /// dialog inside it.
    /// </summary>
    private sealed class Manager : CQ7UIBase
    {
        public override bool HoldsWindows25 => true;
    }
}
