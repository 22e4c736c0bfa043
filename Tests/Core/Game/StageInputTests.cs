/*
 * Checks who gets keyboard and mouse input in a frame: the escape hook, a message box, the focused
 * window or the game. Keys and Mouse replace the held keys or buttons of the client and run one
 * Tick, so two equal calls in a row mean a key held down, and an empty call means release.
 * KeyWindow records each press it is offered and claims only the key in Uses.
 */
using static Velquor.Core.DInput;

namespace Velquor.Tests.Core;

public sealed class StageInputTests : IDisposable
{
    private readonly TestClient _client = new TestClient().Start();
    private readonly KeyWindow _window;

    public StageInputTests()
    {
        _client.Show(new CGameProcedure());
        _window = TestClient.Open(new KeyWindow());
    }

    public void Dispose() => _client.Dispose();

    private void Keys(params int[] held)
    {
        _client.Keys.Clear();
        _client.Keys.UnionWith(held);
        CHaldrethMain.Tick();
    }

    private void Mouse(int x, params int[] held)
    {
        _client.Pointer = new _POINT(x, 10);
        _client.Buttons.Clear();
        _client.Buttons.UnionWith(held);
        CHaldrethMain.Tick();
    }

    [Fact]
    public void The_focused_window_gets_the_keys_and_the_game_those_it_leaves()
    {
        Keys(DIK_W);
        Assert.False(CGameProcedure.IsUIKeyOperated());
        _window.Uses = DIK_A;
        Keys(DIK_W, DIK_A);
        Assert.True(CGameProcedure.IsUIKeyOperated());
        // A is still held, so it still belongs to the window, although no new press is sent.
        Keys(DIK_W, DIK_A);
        Assert.True(CGameProcedure.IsUIKeyOperated());
        Keys(DIK_W);
        Assert.False(CGameProcedure.IsUIKeyOperated());
        // Four frames with W held bring one press, and so do two frames with A.
        Assert.Equal([DIK_W, DIK_A], _window.Pressed);
    }

    [Fact]
    public void A_message_box_comes_before_the_windows_and_Escape_before_all()
    {
        CGameProcedure.MessageBoxPost("first", "", 0);
        CGameProcedure.MessageBoxPost("second", "", 0);
        Keys(DIK_RETURN);
        Assert.Equal("first", TestClient.Message);
        Keys();
        // The hook answers true and so uses up Escape: the box with "first" stays open, and the
        // window has seen neither Enter nor Escape.
        CGameProcedure.s_EscapeHook25 = () => true;
        Keys(DIK_ESCAPE);
        Assert.Equal("first", TestClient.Message);
        Assert.Empty(_window.Pressed);
    }

    [Fact]
    public void The_world_gets_the_mouse_only_where_no_window_takes_it()
    {
        Mouse(50);
        Assert.True(CGameProcedure.s_pUIMgr!.m_bDoneSomething);
        Mouse(500);
        Assert.False(CGameProcedure.s_pUIMgr.m_bDoneSomething);
        // A capture takes the mouse even at x = 500, outside the window, and the held button is
        // hidden from the world: its flags are 0.
        CGameProcedure.s_UiCapture25 = () => true;
        Mouse(500, CLocalInput.VK_LBUTTON);
        Assert.True(CGameProcedure.s_pUIMgr.m_bDoneSomething);
        Assert.Equal(0, CGameProcedure.s_pLocalInput!.MouseGetFlag());
    }

    [Fact]
    public void A_key_saves_a_picture_of_the_screen()
    {
        var saved = new List<string>();
        CGameProcedure.HostCaptureScreen = (name, quality) =>
        {
            saved.Add($"{name.Split('.')[^1]} {quality}");
            return null;
        };
        Keys(DIK_NUMPADMINUS);
        // Holding the key for a second frame takes no second picture, and after the release a
        // press while typing takes none either. One entry remains.
        Keys(DIK_NUMPADMINUS);
        Keys();
        CGameProcedure.HostIsTyping = () => true;
        Keys(DIK_NUMPADMINUS);
        Assert.Equal(["vuv 90"], saved);
        // The parts of the time are written without leading zeros, so 7:05:09 becomes 7.5.9.
        Assert.Equal("2026_12_18_7.5.9.vuv", CGameProcedure.CaptureName(new DateTime(2026, 12, 18, 7, 5, 9)));
    }

    private sealed class KeyWindow : CQ7UIBase
    {
        public KeyWindow() => SetRegion(new _RECT(0, 0, 100, 100));

        /// <summary>
        /// Starts at 0, which is none of the keys pressed here, so the window leaves them to the
        /// game until a test sets it.
        /// </summary>
        public int Uses { get; set; }
        public List<int> Pressed { get; } = [];

        public override bool OnKeyPress(int key)
        {
            Pressed.Add(key);
            return key == Uses;
        }
    }
}
