/*
 * Checks what InputAdapter hands to the game: a table of 256 bytes with one place per DIK code,
 * the state of single virtual keys, and the wheel. Tests queue device states through the helpers
 * of InputTest, which step the loop, and then read the table through Pressed. ForceGameplay
 * switches the adapter from the usual keys to the player's own bindings.
 */
namespace Velquor.Tests.View;

public class InputAdapterTests : InputTest
{
    private const int DikW = 0x11, DikT = 0x14, DikY = 0x15;

    private readonly InputAdapter _adapter;
    private readonly byte[] _state = new byte[256];

    public InputAdapterTests() => _adapter = InputAdapter.Create(false)!;

    public override void Dispose()
    {
        _adapter.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Every_action_of_the_content_presses_the_key_of_its_row()
    {
        Assert.Equal(61, InputPortMap.Entries.Length);
        foreach (var entry in InputPortMap.Entries)
        {
            var control = _adapter.Asset.Find(entry.Action)!.Controls.FirstOrDefault();
            // A Dik row must lead to exactly one entry of DikTable whose key is the action's
            // control, and the codes must agree. Among the other rows, Camera/Look is the one
            // without a control.
            if (entry.Kind == InputPortKind.Dik)
                Assert.Equal(entry.Code, Assert.Single(DikTable.Map, key => Keyboard.Current![key.Key] == control).Code);
            else
                Assert.Equal(entry.Action == "Camera/Look", control == null);
        }
        Assert.Equal(100, DikTable.Map.DistinctBy(entry => entry.Code).Count());
    }

    [Fact]
    public void The_player_s_key_counts_in_the_game_and_the_usual_one_before_it()
    {
        InputBindings.SetBinding(_adapter, "Move/Forward", "<Keyboard>/t");
        Hold(Key.W);
        // Outside the game the new binding has no effect: W still gives the code of W, and T its
        // own.
        Assert.Equal([DikW], Pressed());
        Hold(Key.T);
        Assert.Equal([DikT], Pressed());

        _adapter.ForceGameplay = true;
        Assert.Equal([DikW, DikT, DikY], Pressed()); // T also is the second key for walking
        Hold(Key.W);
        // Move/Forward has moved to T, so in the game W gives no code at all.
        Assert.Empty(Pressed());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_letter_with_the_key_of_the_system_is_none_of_the_games(bool isPlaying)
    {
        _adapter.ForceGameplay = isPlaying;
        Hold(Key.LeftMeta, Key.C);
        Assert.Empty(Pressed());
        // The system key is up again, but C has been down since the chord and stays silent until
        // it is lifted.
        Hold(Key.C);
        Assert.Empty(Pressed());
        Hold();
        // Reads the state once with no key held, so the adapter sees C up before it goes down
        // again.
        Pressed().Count();
        Hold(Key.C);
        Assert.Equal([0x2E], Pressed());
        Hold(Key.C, Key.LeftMeta, Key.W);
        Assert.Equal([0x2E], Pressed()); // what was held goes on
    }

    [Fact]
    public void A_short_press_is_not_lost()
    {
        _adapter.ForceGameplay = true;
        Tap(Key.I);
        // The table still reports a key that went down and up within one frame, while IsVkDown
        // tells the present state and says no.
        Assert.Equal([0x17], Pressed());
        Assert.False(_adapter.IsVkDown('I'));
        Hold(Key.I, Key.RightShift);
        Assert.True(_adapter.IsVkDown('I') && _adapter.IsVkDown(16));
    }

    [Fact]
    public void Tests_hold_keys_without_a_keyboard()
    {
        Input.Remove(Keyboard.Current!);
        // 300 and -1 lie outside the table of 256 codes and are passed over; 28 arrives although
        // the keyboard is gone.
        TessunGame.DebugKeys.UnionWith([28, 300, -1]);
        Assert.Equal([28], Pressed());
    }

    [Fact]
    public void Buttons_and_wheel_reach_the_game()
    {
        MoveMouse(10, 10, left: true, middle: true, wheel: -120);
        Assert.Equal((true, false, true, -120), (_adapter.IsVkDown(1), _adapter.IsVkDown(2), _adapter.IsVkDown(4), _adapter.ReadWheel()));
        TouchInput.Init(["Velquor", "-touch"], _ => null);
        // The mouse still holds its middle button, but with touch switched on it is not reported.
        Assert.False(_adapter.IsVkDown(4));
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        _adapter.ForceGameplay = true;
        Hold(Key.W);
        // A first round before the measurement, so that one-time allocations are not counted.
        Ask();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            Ask();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Ask()
        {
            _adapter.GetKeyboardState(_state);
            _adapter.IsVkDown(1);
            _adapter.ReadWheel();
        }
    }

    /// <summary>
    /// The state is read at the call, but the codes are picked from the shared _state when the
    /// result is enumerated, so use the result before the next read.
    /// </summary>
    private IEnumerable<int> Pressed()
    {
        Assert.True(_adapter.GetKeyboardState(_state));
        return Enumerable.Range(0, 256).Where(code => _state[code] == 0x80);
    }
}
