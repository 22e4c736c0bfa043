/*
 * Runs the window host against the game's static hooks: windows, Escape, mouse capture, layers,
 * covered screen edges, notices and tooltips. The base class makes Host first; the constructor
 * here then adds a window manager and a CLocalInput that takes its keys and buttons from this very
 * object. Tests set _mouse or _escape and let the input tick to pick them up. Results are read
 * through the hooks, UiHostLink.Current or the host's own objects.
 */
using System.Numerics;

namespace Velquor.Tests.View;

public sealed class UiHostTests : UiTest, IInput
{
    private bool _mouse, _escape;

    public UiHostTests()
    {
        CGameProcedure.s_pUIMgr = new CUIManager();
        CGameProcedure.s_pLocalInput = new CLocalInput();
        CLocalInput.InstallInput(this);
        CLocalInput.HostIsWindowActive = () => true;
        CQ7Eng.HostGetClientRect = () => new _RECT(0, 0, 1024, 768);
    }

    public override void Dispose()
    {
        // The base destroys the host's entity, so the check on the next line shows that a host
        // which goes takes its Escape hook with it. It has to come after this call.
        base.Dispose();
        Assert.Null(CGameProcedure.s_EscapeHook25);
        CGameProcedure.s_pUIMgr!.Dispose();
        CGameProcedure.s_pUIMgr = null;
        CGameProcedure.s_pLocalInput = null;
        CGameProcedure.s_pProcMain = null;
    }

    [Fact]
    public void There_is_one_host_with_one_set_of_windows()
    {
        Assert.Same(Host, UiHost.Ensure(new Entity("other"), 5));
        Assert.Same(Set, Host.EnsureNativeSet());
        Assert.Equal(("UiSet/PC", Set), (Set.Name, CharacterContext.Current.Set));
        // Five layers, ten apart, which leaves numbers free between two neighbours.
        Assert.Equal([120, 130, 140, 150, 160], Host.Canvases.Canvas.Select(canvas => canvas.Order));
        Assert.Same(Host, UiHostLink.Current);
    }

    [Fact]
    public void The_game_opens_and_closes_only_windows_that_are_loaded()
    {
        IUiHost game = Host;
        Assert.False(game.Open("map"));
        Opened("map");
        // The calls run from left to right: the first Close finds the window open, the second
        // finds it closed already, Open brings it back, and an empty id opens nothing.
        Assert.Equal((true, false, true, false), (game.Close("map"), game.Close("map"), game.Open("map"), game.Open("")));
    }

    [Fact]
    public void Escape_goes_to_the_settings_then_to_the_windows_and_last_to_the_games_own()
    {
        var own = new Pressed();
        CGameProcedure.s_pUIMgr!.AddChild(own);
        CGameProcedure.s_pUIMgr.SetFocusedUI(own);
        var map = Opened("map");
        Host.OpenSettings();
        var hook = CGameProcedure.s_EscapeHook25!;
        // The counter belongs to the type and not to this host, so only the difference counts. It
        // grows by four below, which includes the last call that nobody answers.
        var before = UiHost.EscapeCount;

        // One press does one thing: the first closes the settings and leaves the map open, the
        // second closes the map, and only the third reaches the focused window of the game.
        Assert.True(hook());
        Assert.Equal((false, true, 0), (Host.Settings!.IsOpen, map.IsOpen, own.Keys.Count));
        Assert.True(hook());
        Assert.Equal((false, 0), (map.IsOpen, own.Keys.Count));
        Assert.True(hook());
        Assert.Equal([DInput.DIK_ESCAPE], own.Keys);
        // Once hidden, the focused window gets no key, and the hook answers false.
        own.SetVisible(false);
        Assert.False(hook());
        Assert.Equal(4, UiHost.EscapeCount - before);
    }

    [Fact]
    public void The_game_gets_the_mouse_back_when_the_button_that_closed_the_settings_is_up()
    {
        var input = CGameProcedure.s_pLocalInput!;
        bool Captured()
        {
            // The tick reads _mouse and _escape anew; without it the hook would judge by the
            // buttons of the frame before.
            input.Tick();
            return CGameProcedure.s_UiCapture25!();
        }
        Assert.False(Captured());
        Host.OpenSettings();
        _mouse = true;
        Assert.True(Captured());
        Host.CloseSettings();
        // The settings are closed but the button is still down, so the game must not see this
        // press as a click of its own.
        Assert.True(Captured());
        _mouse = false;
        Assert.True(Captured()); // the frame of the release
        Assert.False(Captured());

        Host.OpenSettings();
        _escape = true;
        // Escape closes the settings within this tick, yet the frame still counts as captured, so
        // the game does not act on the same key.
        Assert.True(Captured());
        Assert.False(Host.Settings!.IsOpen);
    }

    [Fact]
    public void The_games_windows_lie_in_the_layer_of_their_kind()
    {
        var main = CGameProcedure.s_pProcMain = new CGameProcMain();
        main.m_pUITaskbar25 = new CUIHudPart25();
        // The modal style is there to show that it does not lift the target bar out of HudDynamic.
        main.m_pUITargetBar = new CUITargetBar { m_dwStyle = Q7UIDef.UISTYLE_MODAL };
        (CQ7UIBase? Window, UiLayer Layer)[] cases =
        [
            (null, UiLayer.HudStatic), (main.m_pUITaskbar25, UiLayer.HudStatic), (new COffline2622GenieBar(), UiLayer.HudStatic), (main.m_pUITargetBar, UiLayer.HudDynamic),
            (new COffline2622HotkeyBar(), UiLayer.HudDynamic), (new CQ7UIBase(), UiLayer.Windows), (new CUIMessageBox(), UiLayer.Windows), (new CGameCursor(), UiLayer.Top),
        ];
        Assert.All(cases, one => Assert.Equal((int)one.Layer, CUIManager.s_LayerOf25!(one.Window!)));
        Assert.Equal(WindowKind.Hud, UiHost.Classify(main.m_pUITargetBar));

        CQ7UIBase Sized(CQ7UIBase ui, int width)
        {
            ui.SetSize(width, 1);
            return ui;
        }
        // Only a plain CQ7UIBase of width 1 counts here as tied to the world; width 2 or a derived
        // type such as CQ7UIStatic does not.
        Assert.True(UiLayerRules.IsWorldAnchored(Sized(new CQ7UIBase(), 1)));
        Assert.False(UiLayerRules.IsWorldAnchored(Sized(new CQ7UIBase(), 2)));
        Assert.False(UiLayerRules.IsWorldAnchored(Sized(new CQ7UIStatic(), 1)));
    }

    [Fact]
    public void The_hud_keeps_off_what_the_device_covers()
    {
        AppWindow.Insets = new Vector4(169, 0, 0, 0);
        Loop.Step();
        // The inset is in pixels of a 1920 wide screen and the game counts in its own width: 169 *
        // 1024 / 1920 is 90.1, held as 90. At a width of 2048 it becomes 180.
        Assert.Equal((90, 0), (CHudPos25.s_iSafeLeft25, CHudPos25.s_iSafeRight25));
        Assert.Equal(169f / 1920, Host.Entity.Down<SafeArea>()!.Entity.Rect!.AnchorMin.X);
        VirtualScreen.VirtualW = 2048;
        Loop.Step();
        Assert.Equal((180, 0), (CHudPos25.s_iSafeLeft25, CHudPos25.s_iSafeRight25));
    }

    [Fact]
    public void Roots_without_a_place_are_mended()
    {
        using var log = Warnings();
        var mended = 0;
        UiHost.KoklerOnarildi = () => mended++;
        for (var i = 0; i < 5; i++)
        {
            // Two roots are spoiled in each turn, yet the callback comes once a step, five times
            // in all, while the log stops at three lines. A spoiled position is reset whole, so
            // the valid 3 goes too.
            Host.Canvases.Port[1].Pos = new Vector2(float.NaN, 3);
            Set.Layers[2].Entity.LocalScale = new Vector3(float.NaN, 1, 1);
            Loop.Step();
        }
        UiHost.KoklerOnarildi = null;
        Assert.Equal((5, 3), (mended, log.Count));
        Assert.Equal((Vector2.Zero, Vector3.One), (Host.Canvases.Port[1].Pos, Set.Layers[2].Entity.LocalScale));
    }

    [Fact]
    public void A_notice_that_comes_again_at_once_shows_once_and_the_oldest_of_five_goes()
    {
        void Toast(string text) => UiHostLink.Current!.Toast(text, 0xFF8000FF);
        Toast("The ferry is late.");
        Toast("The ferry is late.");
        Assert.Equal(1, Host.Toasts.Count);
        for (var i = 1; i <= 4; i++)
            Toast($"It is {i} hours late.");
        // An empty text adds no notice and pushes none out.
        Toast("");
        Assert.Equal(["It is 1 hours late.", "It is 2 hours late.", "It is 3 hours late.", "It is 4 hours late."], Shown());

        // No step runs between the notices, so they age together. After 3.2 seconds they are about
        // half faded, and 0.4 seconds later they are gone.
        Run(3.2);
        var label = Host.Toasts.Entity.ChildAt(0).Down<GuiLabel>()!;
        Assert.InRange(label.Color.A, 0.4f, 0.6f);
        Run(0.4);
        Assert.Equal((0, false), (Host.Toasts.Count, Host.Toasts.Enabled));
        // The same text shows again now, as the earlier notice with it is no longer there.
        Toast("It is 4 hours late.");
        Assert.Equal(1, Host.Toasts.Count);

        static void Run(double seconds)
        {
            var end = Clock.Unscaled + seconds;
            while (Clock.Unscaled < end)
                Loop.Step();
        }
        IEnumerable<string> Shown()
        {
            var labels = new List<GuiLabel>();
            Host.Toasts.Entity.All(labels);
            // Y grows upwards, so descending order reads the notices from top to bottom, the
            // oldest first.
            return labels.OrderByDescending(one => one.Entity.Position.Y).Select(one => one.Text);
        }
    }

    [Fact]
    public void A_tooltip_hangs_beside_its_point_and_never_leaves_the_screen()
    {
        Loop.Step();
        void Tooltip(string text, int x, int y)
        {
            UiHostLink.Current!.Tooltip(text, x, y);
            Loop.Step(2);
        }
        RectF Box()
        {
            var rect = Host.Tooltips.Entity.Rect!;
            // Pos is the upper left corner, while a RectF starts at the lower one, hence the
            // height is taken off.
            return RectF.From(rect.Pos - new Vector2(0, rect.Rect.Height), rect.Rect.Size);
        }
        Tooltip("Knee-deep", 512, 384);
        // The point 512, 384 on 1024 by 768 is 960, 540 on 1920 by 1080. The box starts 16 to the
        // right and 16 below: 976, and 540 - 16 = 524 from the bottom.
        Assert.Equal(new Vector2(976, 524), new Vector2(Box().X, Box().Max.Y));
        Tooltip("Knee-deep, for a tall person", 1020, 760);
        // 1020 becomes 1912.5, where nothing fits to the right, so the box changes sides and ends
        // 16 before the point.
        Assert.Equal(1912.5f - 16, Box().Max.X, 0.1f);
        Assert.True(Box().Y >= 0);
        Tooltip(string.Join(' ', Enumerable.Repeat("Knee-deep, for a tall person.", 20)), 512, 384);
        Assert.True(Box().X >= 0 && Box().Max.X <= 1920 && Box().Height > 60);
        Tooltip("", 0, 0);
        Assert.False(Host.Tooltips.Visible);
    }

    bool IInput.GetKeyboardState(byte[] keys)
    {
        Array.Clear(keys);
        // The high bit marks a key as down. The table is cleared first, so no other key appears
        // pressed.
        keys[DInput.DIK_ESCAPE] = (byte)(_escape ? 0x80 : 0);
        return true;
    }

    bool IInput.IsVkDown(int virtualKey) => _mouse && virtualKey == CLocalInput.VK_LBUTTON;

    float IInput.ReadWheel() => 0;

    private sealed class Pressed : CQ7UIBase
    {
        public List<int> Keys { get; } = [];

        public override bool OnKeyPress(int key)
        {
            // Notes the key and reports it as used, which makes the Escape hook answer true.
            Keys.Add(key);
            return true;
        }
    }
}
