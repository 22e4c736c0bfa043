/*
 * Feeds held keys, buttons and a pointer to CLocalInput and checks the events it makes of them.
 * Key and Mouse replace what is held, run one Tick and return the result, so one call is one frame
 * and the order of calls is the story told. Events come from comparing a frame with the one before
 * it. Focus and the double-click state are static, and the constructor clears the latter.
 */
using static Velquor.Core.CLocalInput;

namespace Velquor.Tests.Core;

public sealed class LocalInputTests : IDisposable
{
    private static readonly (char Letter, int Code)[] AltKeys =
        [('A', DInput.DIK_LMENU), ('a', DInput.DIK_RMENU), ('T', DInput.DIK_TAB), ('W', DInput.DIK_W)];

    private readonly TestClient _client = new();
    private readonly CLocalInput _input = new();

    public LocalInputTests()
    {
        // The view is 100 by 100, so a pointer at x = 130 is outside.
        CQ7Base.s_Options = new __Options { iViewWidth = 100, iViewHeight = 100 };
        DblClkStateSet(default);
    }

    public void Dispose() => _client.Dispose();

    private (bool Down, bool WentDown, bool WentUp) Key(params int[] held)
    {
        _client.Keys.Clear();
        _client.Keys.UnionWith(held);
        _input.Tick();
        return (_input.IsKeyDown(30), _input.IsKeyPress(30), _input.IsKeyPressed(30));
    }

    private int Mouse(int x, params int[] held)
    {
        _client.Pointer = new _POINT(x, 50);
        _client.Buttons.Clear();
        _client.Buttons.UnionWith(held);
        _input.Tick();
        return _input.MouseGetFlag();
    }

    [Fact]
    public void A_key_goes_down_once_and_up_once()
    {
        Assert.Equal((true, true, false), Key(30));
        Assert.Equal((true, false, false), Key(30));
        Assert.Equal((false, false, true), Key());
        Assert.Equal((false, false, false), Key());
        Assert.True(_input.IsNoKeyDown());
        // Codes out of range answer false instead of throwing.
        Assert.False(_input.IsKeyDown(300) || _input.IsKeyPress(-1));
    }

    [Fact]
    public void Keys_are_forgotten_with_the_focus_and_when_their_source_fails()
    {
        Key(30);
        CGameProcedure.s_bIsWindowInFocus = false;
        Assert.Equal((false, false, false), Key(30));
        CGameProcedure.s_bIsWindowInFocus = true;
        // The key is up by now, but no release is reported, since it was forgotten when the focus
        // went.
        Assert.Equal((false, false, false), Key());

        Key(30);
        HostGetKeyboardState = _ => false;
        Assert.Equal((false, false, false), Key(30));
    }

    [Fact]
    public void A_button_is_pressed_dragged_and_released()
    {
        Assert.Equal(MOUSE_LBCLICK | MOUSE_LBDOWN, Mouse(20, VK_LBUTTON));
        Assert.Equal(new _RECT(20, 50, 20, 50), _input.MouseGetLBDragRect());
        Assert.Equal(MOUSE_LBDOWN | MOUSE_RBCLICK | MOUSE_RBDOWN, Mouse(60, VK_LBUTTON, VK_RBUTTON));
        Assert.Equal(new _RECT(20, 50, 60, 50), _input.MouseGetLBDragRect());
        Assert.Equal((60, 20), (_input.MouseGetPos().x, _input.MouseGetPosOld().x));
        // The double-click bit is masked out, as it hangs on the time since an earlier release.
        Assert.Equal(MOUSE_LBCLICKED | MOUSE_RBDOWN, Mouse(60, VK_RBUTTON) & ~MOUSE_LBDBLCLK);
    }

    [Fact]
    public void Outside_the_window_a_drag_goes_on()
    {
        Mouse(20, VK_LBUTTON);
        var dragging = Mouse(30, VK_LBUTTON);
        // Nothing is held any more, yet outside the window the flags of the last frame inside
        // stay.
        Assert.Equal(dragging, Mouse(130));
        // The first call reports the release and the second is a quiet frame, so the next press
        // starts clean.
        Mouse(40);
        Mouse(40);
        Mouse(30, VK_LBUTTON);
        Assert.Equal(MOUSE_LBDOWN, Mouse(130, VK_LBUTTON)); // and the click does not come again
        Assert.Equal(MOUSE_LBCLICKED, Mouse(40) & ~MOUSE_LBDBLCLK);
    }

    [Fact]
    public void Who_turns_to_another_program_lets_go_and_the_click_that_brings_him_back_counts()
    {
        Mouse(20);
        Mouse(30, VK_LBUTTON);
        CGameProcedure.s_bIsWindowInFocus = false;
        // The tuple is evaluated from left to right, so HasLetGo speaks of the frame that Mouse
        // has just run. It is true for that frame and false in the next.
        Assert.Equal((0, true), (Mouse(60, VK_LBUTTON), _input.HasLetGo(MOUSE_LBDOWN)));
        Assert.Equal((0, false), (Mouse(60), _input.HasLetGo(MOUSE_LBDOWN)));
        Assert.Equal(_input.MouseGetPos(), _input.MouseGetPosOld());
        CGameProcedure.s_bIsWindowInFocus = true;
        // The button counts as a new press, because the state before it was forgotten.
        Assert.Equal(MOUSE_LBCLICK | MOUSE_LBDOWN, Mouse(60, VK_LBUTTON));
    }

    [Theory]
    [InlineData(100, 0, MOUSE_LBDBLCLK)]
    [InlineData(100, 3, MOUSE_LBDBLCLK)]
    [InlineData(100, 20, 0)]
    [InlineData(700, 0, 0)]
    public void Two_releases_of_a_button_soon_after_each_other_and_in_one_place_are_a_double_click(int between, int apart, int expected)
    {
        Mouse(20, VK_LBUTTON);
        Mouse(20);
        // Puts the first release the given number of milliseconds into the past, so the test need
        // not wait. 100 ms is soon enough and 700 is not; 3 pixels apart is one place and 20 is
        // not.
        DblClkStateSet((Utilities.timeGetTime() - (uint)between, 0, 0));
        Mouse(20 + apart, VK_LBUTTON);
        Assert.Equal(expected, Mouse(20 + apart) & MOUSE_LBDBLCLK);
    }

    // Each step is what is held in a frame: A(lt), a (the right one), T(ab), W, M(ouse), or - without the focus.
    [Theory]
    [InlineData("A .", true)]
    [InlineData("a a .", true)]
    [InlineData("W AW AW W", true)]
    [InlineData("A AT A .", false)]
    [InlineData("A AM .", false)]
    [InlineData("AW W .", false)]
    [InlineData("A - - . .", false)]
    [InlineData("A - A .", false)]
    [InlineData("A - . A .", true)]
    public void Alt_counts_when_it_goes_up_alone(string steps, bool expected)
    {
        var isStruck = false;
        foreach (var step in steps.Split(' '))
        {
            // The focus is set before the tick, which must see it together with the keys of the
            // same step.
            CGameProcedure.s_bIsWindowInFocus = step != "-";
            _client.Buttons.Clear();
            if (step.Contains('M'))
                _client.Buttons.Add(VK_LBUTTON);
            // Letters are compared by case, which tells the left Alt from the right, and a dot
            // matches none and so holds nothing.
            Key([.. AltKeys.Where(key => step.Contains(key.Letter)).Select(key => key.Code)]);
            // Gathered over all steps, since the strike shows in the frame in which Alt goes up. W
            // held beforehand does not spoil it, but W going down together with Alt does.
            isStruck |= _input.IsAltStruck;
        }
        Assert.Equal(expected, isStruck);
    }
}
