/*
 * Tests COfflineHoldRepeat, which repeats a button's action while the left mouse button is held on
 * it. The constructor presses the button through MouseProc with the mouse already down, and
 * Repeats then runs frames and counts the callbacks.
 */
namespace Velquor.Tests.Core;

public sealed class HoldRepeatTests : IDisposable
{
    private readonly TestClient _client = new TestClient().Start();
    private readonly CQ7UIButton _button = new();
    private readonly COfflineHoldRepeat _repeat = new();

    public HoldRepeatTests()
    {
        // Fixes a frame at 0.02 s, so that frame counts stand for times: 22 frames are 0.44 s.
        CQ7Base.s_fSecPerFrm = 0.02f;
        _button.SetRegion(new _RECT(5, 5, 20, 20));
        _client.Buttons.Add(CLocalInput.VK_LBUTTON);
        _client.Pointer = new _POINT(10, 10);
        Press();
    }

    public void Dispose() => _client.Dispose();

    private void Press() =>
        _button.MouseProc(Q7UIDef.UI_MOUSE_LBCLICK | Q7UIDef.UI_MOUSE_LBDOWN, _client.Pointer, _client.Pointer);

    [Fact]
    public void What_was_pressed_elsewhere_or_is_left_for_another_program_repeats_nothing()
    {
        CQ7UIBase.EndCapture25();
        Assert.Equal(0, Repeats(30)); // the button went down in the world, and the pointer rests here
        Press();
        CHaldrethMain.OnActivate(CHaldrethMain.WA_INACTIVE);
        Assert.Equal(0, Repeats(30));
    }

    [Fact]
    public void A_held_button_repeats_after_a_while_and_then_faster()
    {
        Assert.Equal((0, 3), (Repeats(22), Repeats(8))); // 0.44 s, then up to 0.60 s
        _client.Pointer = new _POINT(100, 100);
        Assert.Equal(0, Repeats(10));
        _client.Pointer = new _POINT(10, 10);
        // Coming back starts the waiting time anew: silent for 22 frames, then a repeat in the
        // 23rd, at 0.46 s.
        Assert.Equal((0, 1), (Repeats(22), Repeats(1)));
        _button.SetVisible(false);
        Assert.Equal(0, Repeats(10));
    }

    private int Repeats(int frames)
    {
        var repeats = 0;
        for (var i = 0; i < frames; i++)
        {
            // The input is read first, as the repeat depends on the mouse state of the same frame.
            // The null in the list stands for a button that a layout lacks.
            CGameProcedure.s_pLocalInput!.Tick();
            _repeat.Tick([null, _button], _ => repeats++);
        }
        return repeats;
    }
}
