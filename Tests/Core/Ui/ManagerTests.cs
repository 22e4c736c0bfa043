/*
 * Checks how the window manager shares out mouse, focus, drawing order, ticks and dropped icons
 * among its windows. Tests add windows through Window, act through the stage or the manager, then
 * read Order, m_pUIFocused or the messages the windows received. The manager keeps its children
 * front first and a new window comes in at the front, so the one added last is listed first.
 * Coordinates are those of the screen, also for controls inside a window.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class ManagerTests : IDisposable
{
    private readonly UiStage _stage = new();

    private CUIManager Manager => _stage.Manager;

    /// <summary>
    /// The selected icon is static state that the drop test changes, so it is reset here for the
    /// tests that follow.
    /// </summary>
    public void Dispose()
    {
        CQ7UIWndBase.s_sSelectedIconInfo.UIWndSelect = default;
        _stage.Dispose();
    }

    [Fact]
    public void A_press_raises_a_window_unless_it_takes_no_focus_or_opened_another()
    {
        var (back, front) = (Window("back"), Window("front", left: 100));
        _stage.Click(50, 50);
        Assert.Equal("back front", Order());
        Assert.Same(back, Manager.m_pUIFocused);

        // The point at x 250 is covered by the front window alone, so the order would change if a
        // press raised a window that takes no focus.
        front.SetStyle(UISTYLE_FOCUS_UNABLE);
        _stage.Click(250, 50);
        Assert.Equal("back front", Order());

        front.SetStyle(0);
        Manager.SetFocusedUI(front);
        back.Add(new CQ7UIArea(), 0, 0, 50, 50);
        // The area reports its press at once, and the reaction brings the other window forward
        // while the press is still being handled. The manager must not raise the pressed window
        // afterwards, or the one just opened would vanish behind it.
        back.Reaction = (_, _) => Manager.SetFocusedUI(front);
        _stage.Click(20, 20);
        Assert.Equal("front back", Order());
    }

    [Fact]
    public void The_mouse_goes_to_what_the_eye_sees()
    {
        var (back, front) = (Window("back"), Window("front", left: 100));
        // This button lies at x 150 to 200, where the front window covers it from x 100 on.
        var behind = back.Add(new CQ7UIButton(), 150, 0, 200, 50);
        // This button belongs to the front window but lies outside its region, over the back
        // window. It is visible there, so it has to get the click.
        var outside = front.Add(new CQ7UIButton(), 0, 0, 50, 50);
        _stage.Click(160, 10);
        Assert.Empty(back.Received);
        _stage.Click(10, 10);
        Assert.Equal([(outside, UIMSG_BUTTON_CLICK)], front.Received);

        front.SetVisible(false);
        _stage.Click(160, 10);
        Assert.Equal([(behind, UIMSG_BUTTON_CLICK)], back.Received);
        // No window lies at this point, so the result is 0.
        Assert.Equal(0, Manager.MouseProc(0, new _POINT(900, 700), new _POINT(900, 700)));
    }

    [Fact]
    public void A_control_hears_of_a_release_that_went_elsewhere()
    {
        var window = Window("window");
        var button = window.Add(new CQ7UIButton(), 0, 0, 50, 50);
        _stage.Press(10, 10);
        // The pointer has moved and no button flag is set, so the release happened unseen. The
        // capture has to end without a click, or the button would hold the mouse for good.
        Manager.MouseProc(0, new _POINT(500, 500), new _POINT(10, 10));
        Assert.Null(CQ7UIBase.s_pMouseCapture25);
        Assert.Empty(window.Received);

        // One that was taken out holds nobody up.
        _stage.Press(10, 10);
        window.RemoveChild(button);
        // The new button takes the same place but did not get the press, so the release alone must
        // not click it. The full click after it must, which shows that the removed button no
        // longer has the capture.
        var other = window.Add(new CQ7UIButton(), 0, 0, 50, 50);
        _stage.Release(10, 10);
        _stage.Click(10, 10);
        Assert.Equal([(other, UIMSG_BUTTON_CLICK)], window.Received);
    }

    [Fact]
    public void Windows_that_are_switched_off_get_no_mouse_and_click_nothing_afterwards()
    {
        var window = Window("window");
        window.Add(new CQ7UIButton(), 0, 0, 50, 50);
        _stage.Press(10, 10);
        // The release falls into the time the windows are switched off. When they are on again,
        // the move finds the button up and must end the press without a click.
        Manager.m_bEnableOperation = false;
        _stage.Release(10, 10);
        Manager.m_bEnableOperation = true;
        _stage.Move(10, 10);
        Assert.Empty(window.Received);
    }

    [Fact]
    public void Only_the_window_that_asks_for_an_amount_gets_the_mouse_while_it_does()
    {
        var trade = Window("base_tradeedit");
        trade.Add(new CQ7UIArea(), 0, 0, 50, 50);
        var front = Window("front");
        front.Add(new CQ7UIArea(), 0, 0, 50, 50);
        // The name differs from the window's id in case, so the comparison has to ignore case. The
        // other window lies in front at the same place and would get the press otherwise.
        CUIManager.s_OnlyWindow25 = () => "Base_TradeEdit";
        _stage.Click(10, 10);
        Assert.Single(trade.Received);
        Assert.Empty(front.Received);
    }

    /// <summary>
    /// The names are listed from back to front. The HUD survives each case because of
    /// UISTYLE_HIDE_UNABLE, although it shares the left side, and the window that wants to be alone
    /// is hidden each time. A window opening on the left also hides the one on the left, and one
    /// that wants to be alone hides the plain and the right one as well.
    /// </summary>
    [Theory]
    [InlineData(UISTYLE_SHOW_ME_ALONE, "hud shown")]
    [InlineData(UISTYLE_POS_LEFT, "hud plain right shown")]
    [InlineData(0, "hud left plain right shown")]
    public void A_window_that_opens_hides_those_that_cannot_be_beside_it(uint style, string visible)
    {
        Window("hud").SetStyle(UISTYLE_HIDE_UNABLE | UISTYLE_POS_LEFT);
        Window("alone").SetStyle(UISTYLE_SHOW_ME_ALONE);
        Window("left").SetStyle(UISTYLE_POS_LEFT);
        Window("plain");
        Window("right").SetStyle(UISTYLE_POS_RIGHT);
        var shown = Window("shown");
        shown.SetStyle(style);
        // It starts hidden, so that SetVisibleFocusedUI really opens it.
        shown.SetVisible(false);
        Manager.SetVisibleFocusedUI(shown);
        Assert.Same(shown, Manager.m_pUIFocused);
        Assert.Equal(visible, string.Join(' ', Manager.m_Children.Reverse().Where(window => window.m_bVisible).Select(window => window.m_szID)));
    }

    [Fact]
    public void Layers_come_first_then_what_is_always_on_top_and_the_order_within_stays()
    {
        Window("world");
        Window("top").SetStyle(UISTYLE_ALWAYSTOP);
        Window("a");
        Window("b");
        // World gets the lower layer. Before sorting the order is b, a, top, world; sorting moves
        // top ahead within its layer and leaves b before a.
        CUIManager.s_LayerOf25 = window => window.m_szID == "world" ? -1 : 0;
        Manager.SortByLayer25();
        Assert.Equal("top b a world", Order());
        // Focus raises a window within its layer at most, so world stays last.
        Manager.SetFocusedUI(Manager.GetChildByID("world"));
        Assert.Equal("top b a world", Order());

        // Sending back takes effect with the next drawing, not at once, and it too stops at the
        // layer: b goes behind a but stays before world.
        Manager.SendToBack25(Manager.GetChildByID("b")!);
        Assert.Equal("top b a world", Order());
        _stage.Draw();
        Assert.Equal("top a b world", Order());
    }

    /// <summary>
    /// Three ways to bring a window forward treat UISTYLE_FOCUS_UNABLE differently: RaiseUI leaves
    /// the focus where it is, SetFocusedUI hands it over all the same, and SetVisibleFocusedUI
    /// passes it to a window that may have it.
    /// </summary>
    [Fact]
    public void A_window_of_the_HUD_takes_the_focus_only_when_it_is_given()
    {
        var window = Window("window");
        var hud = Window("hud");
        hud.SetStyle(UISTYLE_FOCUS_UNABLE);
        Manager.RaiseUI(hud);
        Assert.Same(window, Manager.m_pUIFocused);
        Manager.SetFocusedUI(hud);
        Assert.Same(hud, Manager.m_pUIFocused);
        Manager.SetVisibleFocusedUI(hud);
        Assert.Same(window, Manager.m_pUIFocused);
    }

    [Fact]
    public void The_focus_passes_on_when_its_window_goes()
    {
        var next = Window("next");
        // It lies between the two others, so the search for the next focus has to step over it.
        Window("unable").SetStyle(UISTYLE_FOCUS_UNABLE);
        var focused = Window("focused");
        Manager.SetFocusedUI(focused);
        focused.Release();
        Assert.Same(next, Manager.m_pUIFocused);
        next.SetVisible(false);
        Assert.Null(Manager.ReFocusUI());
    }

    [Fact]
    public void A_failing_window_stops_no_other_and_fills_no_log()
    {
        using var log = new LogLines();
        Window("behind").AddChild(UiStage.Picture(0));
        _stage.Add(new Failing { m_szID = "failing" }).SetRegion(new _RECT(0, 0, 100, 100));
        CQ7UIBase.s_pTooltipCtrl = new FailingTooltip();
        _stage.Frames(10);
        Assert.Single(_stage.Draw());
        Assert.Single(_stage.Draw());
        // Three steps throw: Tick and OnRender of the window, and Tick of the tooltip. Each is
        // logged once, however many of the ten frames and two drawings it fails in, and the
        // picture behind is still the one thing drawn each time.
        Assert.Equal(3, log.Count(line => line.Contains("Failing")));
    }

    [Fact]
    public void Hidden_windows_tick_when_they_have_a_step_of_their_own()
    {
        var window = _stage.Add(new Ticking());
        var plain = Window("plain");
        var child = new Ticking();
        plain.AddChild(child);
        window.SetVisible(false);
        plain.SetVisible(false);
        _stage.Frames(3);
        // The hidden window overrides Tick and is ticked in each of the three frames. The child
        // overrides it too, but sits in a hidden window without a step of its own, so it is not
        // reached.
        Assert.Equal((3, 0), (window.Ticks, child.Ticks));
    }

    [Fact]
    public void A_dropped_icon_goes_to_the_window_under_it_and_back_when_that_refuses()
    {
        var source = _stage.Add(new IconWindow(Q7UIWndBaseDef.UIWND_INVENTORY));
        var target = _stage.Add(new IconWindow(Q7UIWndBaseDef.UIWND_TRANSACTION));
        source.SetRegion(new _RECT(0, 0, 100, 100));
        target.SetRegion(new _RECT(200, 0, 300, 100));
        // This tells the manager where the icon was picked up, so that a refused drop can be
        // cancelled there.
        CQ7UIWndBase.s_sSelectedIconInfo.UIWndSelect.UIWnd = Q7UIWndBaseDef.UIWND_INVENTORY;
        var item = new __IconItemSkill();

        // BroadcastIconDropMsg gets no point, so the pointer has to be over the target beforehand.
        _stage.Move(250, 50);
        target.Takes = true;
        Assert.True(Manager.BroadcastIconDropMsg(item));
        target.Takes = false;
        Assert.False(Manager.BroadcastIconDropMsg(item));
        Assert.Equal((0, 2, 1, 0), (source.Offered, target.Offered, source.Cancelled, target.Cancelled));

        _stage.Move(500, 500);
        Assert.False(Manager.BroadcastIconDropMsg(item));
        // A named drop target gets the icon even though the pointer is still at 500, 500, outside
        // both windows. As it accepts, the cancel count of the source stays at two.
        CUIManager.s_pDropHedef25 = target;
        target.Takes = true;
        Assert.True(Manager.BroadcastIconDropMsg(item));
        Assert.Equal(2, source.Cancelled);
    }

    [Fact]
    public void Windows_leave_the_device_as_they_found_it()
    {
        var device = CQ7Base.s_lpD3DDev = new IDirect3DDevice9();
        device.SetRenderState(D3D9.D3DRS_FOGENABLE, 1);
        // The calls nest. After two sets and one restore the windows' states must still hold, with
        // fog off and alpha blending; the second restore brings back the fog that was on before.
        CUIManager.RenderStateSet();
        CUIManager.RenderStateSet();
        CUIManager.RenderStateRestore();
        device.GetRenderState(D3D9.D3DRS_FOGENABLE, out int during);
        device.GetRenderState(D3D9.D3DRS_SRCBLEND, out int blend);
        Assert.Equal((0, D3D9.D3DBLEND_SRCALPHA), (during, blend));
        CUIManager.RenderStateRestore();
        device.GetRenderState(D3D9.D3DRS_FOGENABLE, out int after);
        Assert.Equal(1, after);
    }

    /// <summary>
    /// Windows are 200 wide and high, so one at 0 and one at 100 overlap from x 100 to 200.
    /// </summary>
    private TestWindow Window(string id, int left = 0) => _stage.Add(new TestWindow(left, 0, left + 200, 200) { m_szID = id });

    private string Order() => string.Join(' ', Manager.m_Children.Select(window => window.m_szID));

    private sealed class Failing : CQ7UIBase
    {
        public override void Tick() => throw new InvalidOperationException();
        public override void OnRender() => throw new InvalidOperationException();
    }

    private sealed class FailingTooltip : CQ7UITooltip
    {
        public override void Tick() => throw new InvalidOperationException();
    }

    private sealed class Ticking : CQ7UIBase
    {
        public int Ticks;
        public override void Tick() => Ticks++;
    }

    /// <summary>
    /// Counts the drops it is offered and those cancelled on it. Takes decides its answer, so a
    /// test can play both acceptance and refusal.
    /// </summary>
    private sealed class IconWindow : CQ7UIWndBase
    {
        public bool Takes;
        public int Offered, Cancelled;

        public IconWindow(byte kind)
        {
            m_eType = UiNodeType.IconManager;
            InitIconWnd(kind);
        }

        public override void InitIconUpdate() { }
        public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => null;
        public override void CancelIconDrop(__IconItemSkill? item) => Cancelled++;

        public override bool ReceiveIconDrop(__IconItemSkill? item, _POINT point)
        {
            Offered++;
            return Takes;
        }
    }
}
