/*
 * Checks how TouchInput turns fingers into what the game knows: a cursor, mouse buttons, camera
 * gestures, a joystick and keys. A test queues touches on a screen device, and Frame steps the
 * loop and then ticks TouchInput. An overlay with two fixed points stands in for the buttons on
 * the screen, and a window is added where a finger should meet one. The gesture counters are
 * static and run on from test to test, so differences are compared.
 */
using System.Numerics;

namespace Velquor.Tests.View;

/// <summary>Fingers on a touch screen; the window has 1920 x 1080 pixels, and the game's screen lies in its middle.</summary>
public class TouchInputTests : InputTest
{
    /// <summary>
    /// The game's 1024 x 768 are scaled by 1080 / 768 = 1.40625 and become 1440 pixels wide, which
    /// leaves (1920 - 1440) / 2 = 240 on each side.
    /// </summary>
    private const float LeftEdge = 240; // of the game's screen

    private readonly TouchScreen _screen;
    private readonly ScreenButtons _overlay = new();
    /// <summary>
    /// The counts before the test; subtracting them gives what the test itself added.
    /// </summary>
    private readonly int _taps = TouchInput.Taps, _longPresses = TouchInput.LongPresses, _drags = TouchInput.CameraDrags, _pinches = TouchInput.Pinches;

    public TouchInputTests()
    {
        _screen = Input.Add<TouchScreen>("screen");
        (VirtualScreen.VirtualW, VirtualScreen.VirtualH) = (1024, 768);
        MobileBoot.TouchPlatform = true;
        TouchInput.Init([], _ => null);
        TouchInput.Overlay = _overlay;
        CGameProcedure.s_pUIMgr = new CUIManager();
    }

    public override void Dispose()
    {
        _screen.Enabled = false;
        // The screen is off first, so no new touch arrives, and these frames run out a click that
        // is still being played. Buttons shows that one lasts two frames.
        Frames(4); // what was pressed is let go
        CGameProcedure.s_pUIMgr = null;
        base.Dispose();
    }

    [Fact]
    public void A_finger_on_a_window_holds_the_left_button_there()
    {
        AddWindow();
        Finger(1, TouchPhase.Began, 300, 1000);
        // Touches count from the bottom, the game from the top: (300 - 240) / 1.40625 = 42.7 and
        // (1080 - 1000) / 1.40625 = 56.9, both cut to whole numbers.
        Assert.Equal(new _POINT(42, 56), TouchInput.Cursor);
        Finger(1, TouchPhase.Moved, 320, 1000);
        Assert.True(TouchInput.LButton && TouchInput.UiParmagi);
        Finger(1, TouchPhase.Ended, 320, 1000);
        Frame();
        // The button is up a frame after the finger has left, but UiParmagi stays true a little
        // longer and falls within the next five frames.
        Assert.Equal((false, true, 1), (TouchInput.LButton, TouchInput.UiParmagi, TouchInput.Taps - _taps));
        Frames(5);
        Assert.False(TouchInput.UiParmagi);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_short_tap_is_a_click(bool onWindow)
    {
        if (onWindow)
            AddWindow();
        // Queued without a frame of its own, so press and lift arrive in the same frame.
        Input.Queue(_screen, new Touch(1, TouchPhase.Began, new Vector2(300, 1000), default));
        Finger(1, TouchPhase.Ended, 300, 1000);
        // A tap so short would be missed, so the click is played afterwards: down for two frames,
        // then up.
        Assert.Equal([true, true, false, false], Buttons(() => TouchInput.LButton));
    }

    [Fact]
    public void A_finger_that_rests_in_the_world_is_the_right_button()
    {
        Finger(1, TouchPhase.Began, 900, 500);
        // Long enough for a long press, which is counted while the finger still rests; lifting it
        // then adds no tap.
        Frames(40);
        Assert.Equal((false, 1), (TouchInput.LButton, TouchInput.LongPresses - _longPresses));
        Finger(1, TouchPhase.Ended, 900, 500);
        Assert.Equal(0, TouchInput.Taps - _taps);

        Finger(2, TouchPhase.Began, 900, 500);
        // The first press has made the count one higher, so this runs until the second is counted
        // and stops on that very frame. The right button is then sampled from its first frame.
        while (TouchInput.LongPresses == _longPresses + 1)
            Frame();
        Assert.Equal([true, true, false, false], Buttons(() => TouchInput.RButton));
    }

    [Fact]
    public void Fingers_that_move_turn_and_zoom_the_camera()
    {
        Finger(1, TouchPhase.Began, 900, 500);
        Finger(1, TouchPhase.Moved, 905, 500);
        // Five pixels from the start are still a resting finger; twenty make a drag.
        Assert.Equal(0, TouchInput.CameraDrags - _drags);
        Finger(1, TouchPhase.Moved, 920, 500);
        Assert.Equal(1, TouchInput.CameraDrags - _drags);
        Finger(2, TouchPhase.Began, 1200, 500);
        // A second finger turns the drag into a pinch, and lifting the two gives no tap.
        Assert.Equal(1, TouchInput.Pinches - _pinches);
        Finger(1, TouchPhase.Ended, 920, 500);
        Finger(2, TouchPhase.Ended, 1200, 500);
        Assert.Equal(0, TouchInput.Taps - _taps);
    }

    [Fact]
    public void The_joystick_steers_while_the_player_plays()
    {
        var state = new byte[256];
        Finger(1, TouchPhase.Began, ScreenButtons.Stick.X, ScreenButtons.Stick.Y);
        // No player is in the world yet, so a touch on the stick does not start the joystick.
        Assert.False(TouchInput.JoystickActive);
        Finger(1, TouchPhase.Ended, 0, 0);

        Play();
        // The overlay is made visible in a tick, so one must pass before the finger lands on the
        // stick.
        Frame();
        Assert.True(_overlay.Visible);
        Finger(2, TouchPhase.Began, ScreenButtons.Stick.X, ScreenButtons.Stick.Y);
        TouchInput.ApplyKeys(state, true);
        // The overlay answers with a vector straight up, and ApplyKeys writes it as the key W,
        // code 0x11.
        Assert.Equal((true, 0x80), (TouchInput.JoystickActive, state[0x11]));
        Finger(2, TouchPhase.Canceled, ScreenButtons.Stick.X, ScreenButtons.Stick.Y);
        Assert.False(TouchInput.JoystickActive);
    }

    [Fact]
    public void The_menu_button_is_the_Escape_key_where_there_is_no_menu()
    {
        var (state, typed) = (new byte[256], new List<int>());
        Finger(1, TouchPhase.Began, ScreenButtons.Menu.X, ScreenButtons.Menu.Y);
        Finger(1, TouchPhase.Ended, 900, 500); // it slid off
        TouchInput.FlushKeyMessages(typed.Add);
        Assert.Empty(typed);

        Finger(2, TouchPhase.Began, ScreenButtons.Menu.X, ScreenButtons.Menu.Y);
        Finger(2, TouchPhase.Ended, ScreenButtons.Menu.X, ScreenButtons.Menu.Y);
        TouchInput.FlushKeyMessages(typed.Add);
        TouchInput.ApplyKeys(state, false);
        // One tap arrives in two ways: as the message 27, the virtual key of Escape, and as byte 1
        // of the table, its scan code.
        Assert.Equal((27, 0x80), (Assert.Single(typed), state[1]));
        Frames(2);
        // Cleared because ApplyKeys was given this array before; the old byte would look like a
        // key still held.
        Array.Clear(state);
        TouchInput.ApplyKeys(state, false);
        Assert.Equal(0, state[1]);
    }

    [Fact]
    public void An_eleventh_finger_and_a_lost_one_do_no_harm()
    {
        // Twelve fingers land in one frame and are never lifted; the screen is switched off
        // instead. A new finger must then count as one tap, with nothing added by the lost ones.
        for (var id = 1; id <= 12; id++)
            Input.Queue(_screen, new Touch(id, TouchPhase.Began, new Vector2(100 * id, 500), default));
        Frame();
        _screen.Enabled = false;
        Frame();
        _screen.Enabled = true;
        Finger(20, TouchPhase.Began, 900, 500);
        Finger(20, TouchPhase.Ended, 900, 500);
        Assert.Equal(1, TouchInput.Taps - _taps);
    }

    [Fact]
    public void On_a_desktop_the_mouse_is_the_finger()
    {
        MobileBoot.TouchPlatform = false;
        TouchInput.Init([], name => name == "VELQUOR_TOUCH" ? "1" : null);
        Assert.True(TouchInput.Simulated && Input.Settings.MouseIsFinger);
        // MoveMouse steps the loop itself, so a tick is enough here; Frame would step twice. The
        // point is 360 / 1.40625 = 256 from the left edge and 384 from the top.
        MoveMouse(LeftEdge + 360, 540, left: true);
        TouchInput.Tick();
        MoveMouse(LeftEdge + 360, 540);
        TouchInput.Tick();
        Assert.Equal((1, new _POINT(256, 384)), (TouchInput.Taps - _taps, TouchInput.Cursor));
    }

    [Fact]
    public void Gestures_can_be_made_without_fingers()
    {
        TouchInput.DebugTap(new Vector2(LeftEdge + 360, 540));
        Assert.Equal(new _POINT(256, 384), TouchInput.Cursor);
        Assert.Equal([true, true, false, false], Buttons(() => TouchInput.LButton));
        TouchInput.DebugLongPress(new Vector2(LeftEdge, 540));
        Assert.Equal([true, true, false, false], Buttons(() => TouchInput.RButton));

        (TouchInput.DebugJoystick, TouchInput.DebugDrag) = (Vector2.UnitX, Vector2.One);
        Frame();
        // The joystick works here without Play, as the debug value needs neither overlay nor
        // player. The drag is counted once, and clearing the values adds no second.
        Assert.Equal((true, 1), (TouchInput.JoystickActive, TouchInput.CameraDrags - _drags));
        (TouchInput.DebugJoystick, TouchInput.DebugDrag) = (default, default);
        Frame();
        Assert.Equal((false, 1), (TouchInput.JoystickActive, TouchInput.CameraDrags - _drags));
    }

    /// <summary>
    /// The step delivers the queued touches and the tick reads them, so the order matters.
    /// </summary>
    private static void Frame()
    {
        Loop.Step();
        TouchInput.Tick();
    }

    private static void Frames(int count)
    {
        while (count-- > 0)
            Frame();
    }

    /// <summary>
    /// Samples after each of four frames, beginning with the next one, so the list shows how long a
    /// button stays down.
    /// </summary>
    private static List<bool> Buttons(Func<bool> button)
    {
        var seen = new List<bool>();
        for (var i = 0; i < 4; i++)
        {
            Frame();
            seen.Add(button());
        }
        return seen;
    }

    // One at the upper left of the game's screen
    private static void AddWindow() => CGameProcedure.s_pUIMgr!.AddChild(new CQ7UIBase { m_rcRegion = new _RECT(0, 0, 200, 200) });

    private void Finger(int id, TouchPhase phase, float x, float y)
    {
        Input.Queue(_screen, new Touch(id, phase, new Vector2(x, y), default));
        Frame();
    }

    private sealed class ScreenButtons : ITouchOverlay
    {
        public static readonly Vector2 Stick = new(100, 100), Menu = new(1800, 1000);

        public bool Visible { get; private set; }

        /// <summary>
        /// The points must match exactly. The menu gives true with joystick false, and elsewhere
        /// both are false.
        /// </summary>
        public bool Hit(Vector2 position, out bool joystick) => (joystick = position == Stick) || MenuHit(position);

        public bool MenuHit(Vector2 position) => position == Menu;

        public Vector2 JoystickBegin(Vector2 position) => Vector2.UnitY;

        public Vector2 JoystickMove(Vector2 position) => Vector2.UnitY;

        public void JoystickEnd()
        {
        }

        public void SetVisible(bool visible) => Visible = visible;
    }
}
