/*
 * Tests how a CQ7UIButton reacts to press, release, leaving and state changes. A button has a look
 * that follows the pointer and a mark that code or a click sets, read through CheckOn25; m_eState
 * shows the two together. UiStage plays the mouse, and _window records the messages and can answer
 * them through Reaction.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class ButtonTests : IDisposable
{
    private readonly UiStage _stage = new();
    private readonly TestWindow _window;
    private readonly CQ7UIButton _button;

    public ButtonTests()
    {
        _window = _stage.Add(new TestWindow(0, 0, 200, 200));
        _button = _window.Add(new CQ7UIButton(), 10, 10, 60, 30);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_press_and_its_release_inside_are_one_click()
    {
        _stage.Move(20, 20);
        Assert.Equal(UI_STATE_BUTTON_ON, _button.m_eState);
        _stage.Press(20, 20);
        Assert.Equal(UI_STATE_BUTTON_DOWN, _button.m_eState);
        Assert.Empty(_window.Received);
        // Leaving the button while it is held only changes its look. The press is kept, so a
        // release inside, even at another point, is still the click.
        _stage.Move(150, 150);
        Assert.Equal(UI_STATE_BUTTON_NORMAL, _button.m_eState);
        _stage.Release(30, 20);
        Assert.Equal([(_button, UIMSG_BUTTON_CLICK)], _window.Received);

        // Press and release both have to hit the button: neither half alone adds to the one click.
        // The pointer ends over the button, hence the ON state.
        _stage.Press(20, 20);
        _stage.Release(150, 150);
        _stage.Press(150, 150);
        _stage.Release(20, 20);
        Assert.Single(_window.Received);
        Assert.Equal(UI_STATE_BUTTON_ON, _button.m_eState);
    }

    [Fact]
    public void A_mark_that_the_handler_sets_stays_under_and_after_the_pointer()
    {
        var other = _window.Add(new CQ7UIButton(), 70, 10, 120, 30);
        // The two buttons work as a choice of one: the handler marks the sender and clears the
        // other.
        _window.Reaction = (sender, _) =>
        {
            _button.SetState(sender == _button ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
            other.SetState(sender == other ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        };
        _stage.Click(20, 20);
        // The handler runs during the release. The pointer is still over the button then, and its
        // look must not replace the mark that was just set.
        Assert.Equal(UI_STATE_BUTTON_DOWN, _button.m_eState);
        _stage.Move(30, 20);
        _stage.Press(30, 20);
        Assert.True(_button.CheckOn25);
        _stage.Move(150, 150);
        Assert.Equal(UI_STATE_BUTTON_DOWN, _button.m_eState);
        _stage.Release(150, 150);
        Assert.Equal(UI_STATE_BUTTON_DOWN, _button.m_eState);

        // The click on the other button clears the first mark, which leaving and releasing could
        // not do.
        _stage.Click(80, 20);
        Assert.Equal((UI_STATE_BUTTON_NORMAL, true), (_button.m_eState, other.CheckOn25));
    }

    [Fact]
    public void A_state_set_again_in_every_frame_leaves_the_pointers_look_alone()
    {
        _stage.Press(20, 20);
        // Code that sets the normal state in each frame clears only the mark. The button still
        // looks pressed because the pointer holds it, and CheckOn25 tells the two apart.
        _button.SetState(UI_STATE_BUTTON_NORMAL);
        Assert.Equal(UI_STATE_BUTTON_DOWN, _button.m_eState);
        Assert.False(_button.CheckOn25);
    }

    [Fact]
    public void A_check_button_changes_sides_with_each_click()
    {
        _button.SetStyle(UISTYLE_BTN_CHECK);
        // There is room for three messages, so a fourth one would fail by its index.
        bool[] seen = [false, false, false];
        var clicks = 0;
        // The side is read inside the handler, so the button has to change over before it sends
        // its message.
        _window.Reaction = (_, _) => seen[clicks++] = _button.CheckOn25;
        _stage.Click(20, 20);
        _stage.Click(20, 20);
        // This state counts as checked, so the third click switches the button off.
        _button.SetState(UI_STATE_BUTTON_DOWN_2CHECKDOWN);
        _stage.Click(20, 20);
        Assert.Equal([true, false, false], seen);
    }

    [Fact]
    public void A_disabled_button_ignores_the_mouse()
    {
        _stage.Press(20, 20);
        // Disabling drops the press that has already begun, so the release does not click. The
        // whole click after it is ignored as well.
        _button.SetState(UI_STATE_BUTTON_DISABLE);
        _stage.Release(20, 20);
        _stage.Click(20, 20);
        Assert.Empty(_window.Received);
        Assert.Equal(UI_STATE_BUTTON_DISABLE, _button.m_eState);
    }

    [Fact]
    public void A_button_that_is_hidden_while_pressed_does_not_click()
    {
        _stage.Press(20, 20);
        // Hiding the parent ends the press and frees the mouse capture. Showing the window again
        // before the release does not bring them back.
        _window.SetVisible(false);
        _window.SetVisible(true);
        _stage.Release(20, 20);
        Assert.Empty(_window.Received);
        Assert.Null(CQ7UIBase.s_pMouseCapture25);
    }

    [Fact]
    public void A_window_that_gets_the_mouse_twice_in_a_frame_clicks_once()
    {
        // The window now stands on the stage twice, so it sees each press and release two times.
        _stage.Add(_window);
        _stage.Click(20, 20);
        Assert.Single(_window.Received);
    }

    [Fact]
    public void The_pointers_look_ends_when_a_window_in_front_takes_the_mouse()
    {
        _stage.Move(20, 20);
        // BeforeTick opens a new frame. No mouse reaches the button in it, so the look of the last
        // frame has to go.
        CQ7UIBase.BeforeTick();
        Assert.Equal(UI_STATE_BUTTON_NORMAL, _button.m_eState);
    }

    /// <summary>
    /// Picture 0 is the normal look and 1 the pressed one. A check button on its way back up is
    /// still held and uses picture 1, and the disabled state falls back to picture 0.
    /// </summary>
    [Theory]
    [InlineData(UI_STATE_BUTTON_NORMAL, 0)]
    [InlineData(UI_STATE_BUTTON_DOWN, 1)]
    [InlineData(UI_STATE_BUTTON_DOWN_2CHECKUP, 1)]
    [InlineData(UI_STATE_BUTTON_DISABLE, 0)] // has no picture of its own
    public void Only_the_picture_of_the_state_is_drawn(byte state, int look)
    {
        var pictures = Enumerable.Range(0, 3).Select(i => UiStage.Picture(i)).ToArray();
        foreach (var picture in pictures)
            _button.AddChild(picture);
        var caption = new CQ7UIString();
        _button.AddChild(caption);
        caption.SetFont("Arial", 9, false, false);
        caption.SetString("OK");

        _button.SetState(state);
        // The caption is drawn after the picture and so lies on top of it.
        Assert.Equal([pictures[look], caption], _stage.Draw().Select(op => op.Owner));
    }
}
