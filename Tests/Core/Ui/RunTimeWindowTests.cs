/*
 * Checks COffline2622Window and a dialog, which are loaded from layouts and run on the stage's
 * manager. The constructor lays out a window of 200 × 100 with a close button, two controls of the
 * same id and a text, all within a group. Create loads it and leaves it hidden, Open shows it, and
 * keys or clicks then reach it through the manager. The nested Window notes closings and the
 * buttons that its base class leaves alone.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class RunTimeWindowTests : IDisposable
{
    private readonly UiStage _stage = new();

    public RunTimeWindowTests() => _stage.Layout("window.uif", new UifNode
    {
        Region = new _RECT(0, 0, 200, 100),
        Children =
        [
            new UifNode
            {
                // Regions count from the window's corner, not the group's: the close button at 0,
                // 40 lies at 412, 374 on the screen.
                Id = "group",
                Region = new _RECT(0, 40, 200, 100),
                Children =
                [
                    new UifNode { Type = UiNodeType.Button, Id = "btn_close", Region = new _RECT(0, 40, 40, 60) },
                    new UifNode { Type = UiNodeType.Button, Id = "btn_buy", Region = new _RECT(50, 40, 90, 60) },
                    new UifNode { Type = UiNodeType.Area, Id = "btn_buy", Region = new _RECT(100, 40, 140, 60) },
                    new UifNode { Type = UiNodeType.String, Id = "text", Region = new _RECT(0, 70, 60, 85) },
                ],
            },
        ],
    });

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_window_comes_up_hidden_in_the_middle_with_a_strip_to_drag_it()
    {
        var window = Create();
        // Centered on 1024 × 768: (1024 - 200) / 2 = 412 and (768 - 100) / 2 = 334. The strip
        // covers the upper 30 pixels, down to 364.
        Assert.Equal(new _RECT(412, 334, 612, 434), window.m_rcRegion);
        Assert.Equal(new _RECT(412, 334, 612, 364), window.m_rcMovable);
        Assert.False(window.m_bVisible);

        var none = new Window();
        // A missing layout must not leave a half-made window attached to the manager, and without
        // a manager creation fails too.
        Assert.False(none.Create("missing.uif", 30));
        Assert.Null(none.m_pParent);
        CGameProcedure.s_pUIMgr = null;
        Assert.False(new Window().Create("window.uif", 30));
    }

    [Fact]
    public void Escape_and_the_close_button_close_a_window_and_the_next_one_gets_the_keys()
    {
        var first = Create();
        var second = Create();
        first.Open();
        second.Open();
        Assert.Same(second, _stage.Manager.m_pUIFocused);
        // Closing the second window hands the focus to the first, which lies at the same place and
        // can now be clicked.
        Assert.True(second.OnKeyPress(DInput.DIK_ESCAPE));
        Assert.Same(first, _stage.Manager.m_pUIFocused);
        // Hits the close button, which covers 412 to 452 by 374 to 394.
        _stage.Click(420, 380);
        Assert.Equal((false, false), (first.m_bVisible, second.m_bVisible));
        Assert.Equal(1, first.Closed);
    }

    [Fact]
    public void The_last_opened_window_gets_a_focus_that_nobody_has()
    {
        var window = Create();
        window.Open();
        _stage.Manager.SetFocusedUI(null);
        // Fills in only when the focus is empty; a focus that another window holds stays.
        COffline2622Window.OfflineFocusTick();
        Assert.Same(window, _stage.Manager.m_pUIFocused);

        var other = _stage.Add(new TestWindow(0, 0, 10, 10));
        _stage.Manager.SetFocusedUI(other);
        COffline2622Window.OfflineFocusTick();
        Assert.Same(other, _stage.Manager.m_pUIFocused);

        // A released window must be forgotten, or the tick would give the focus to a dead one.
        window.Release();
        _stage.Manager.SetFocusedUI(null);
        COffline2622Window.OfflineFocusTick();
        Assert.Null(_stage.Manager.m_pUIFocused);
    }

    [Fact]
    public void A_window_that_gives_way_to_another_one_is_closed()
    {
        var window = Create();
        window.Open();
        var rival = _stage.Add(new TestWindow(0, 0, 10, 10));
        rival.SetStyle(UISTYLE_SHOW_ME_ALONE);
        // The manager makes the rival the sole window. The count shows that the other went through
        // Close and was not merely hidden, so clean-up in an override runs.
        _stage.Manager.SetVisibleFocusedUI(rival);
        Assert.Equal(1, window.Closed);
    }

    [Fact]
    public void Controls_are_found_by_id_and_kind_at_any_depth()
    {
        var window = Create();
        // Two controls share this id, so the type decides which one is found; letter case does not
        // matter.
        Assert.IsType<CQ7UIArea>(window.Find<CQ7UIArea>("BTN_BUY"));
        Assert.IsType<CQ7UIButton>(window.Find("btn_buy"));
        Assert.Null(window.Find<CQ7UIEdit>("btn_buy"));
        window.Text("text", "Hello");
        // Unknown ids are passed over, here and in ShowAll.
        window.Text("text_missing", "Hello");
        Assert.Equal("Hello", window.Str("text")!.m_szString);
        COffline2622Window.Enable(window, "btn_buy", false);
        Assert.Equal(UI_STATE_BUTTON_DISABLE, window.Find("btn_buy")!.m_eState);
        window.ShowAll(false, "text", "missing", "btn_buy");
        Assert.False(window.Find("btn_buy")!.m_bVisible);

        window.Open();
        // Lies in the area, at 512 to 552, and not in the hidden button of the same id, so the
        // area still reports the click.
        _stage.Click(520, 380);
        Assert.Equal(["btn_buy"], window.Clicked);
    }

    [Fact]
    public void Texts_are_put_in_order_and_made_to_fit()
    {
        var window = Create();
        var text = window.Str("text")!;
        text.SetFont("Arial", 12, false, false);
        text.SetString("ab");
        COffline2622Window.FixShortStrings(window);
        Assert.Equal(0x4300000u, text.m_dwStyle);
        window.FitStrings();
        // Two characters take 20 of the 60 pixels, so the size stays.
        Assert.Equal(12, text.GetFontHeight());
        text.SetString("much too long");
        window.FitStrings();
        // 13 characters take 130 pixels. The stage's characters are equally wide at any font size,
        // so shrinking never helps and ends at the lower limit.
        Assert.Equal(8, text.GetFontHeight());
    }

    [Fact]
    public void Old_lines_leave_the_list_itself()
    {
        List<string> lines = ["a", "b", "c"];
        // Keeps the last two lines and removes the others from the caller's own list, so a log
        // does not grow without end.
        Assert.Equal("b\nc", COffline2622Window.Join(lines, 2));
        Assert.Equal(2, lines.Count);
        Assert.Equal("12,345", COffline2622Window.Num(12345));
    }

    [Fact]
    public void A_dialog_hides_before_its_answer_runs()
    {
        _stage.Layout("dialog.uif", new UifNode
        {
            Children = [new UifNode { Type = UiNodeType.Edit, Id = "edit_id", Children = [new UifNode { Type = UiNodeType.String }] }],
        });
        List<string> answers = [];
        var dialog = _stage.Add(new CUIOfflineDlgB());
        dialog.LoadFromFile("dialog.uif");
        // Notes the visibility at the moment of the answer; the typed text must still be readable
        // although the dialog is hidden.
        dialog.OnOk = () => answers.Add($"{dialog.EditText} {dialog.m_bVisible}");
        dialog.OnCancel = () => answers.Add("cancel");
        dialog.Open();
        _stage.Type("yes");
        CQ7UIEdit.HostKeyDown(13);
        _stage.Frames(1);
        // Called on the dialog directly, which is hidden by now, and it cancels nonetheless.
        Assert.True(dialog.OnKeyPress(DInput.DIK_ESCAPE));
        Assert.Equal(["yes False", "cancel"], answers);
    }

    private Window Create()
    {
        var window = new Window();
        Assert.True(window.Create("window.uif", 30));
        return window;
    }

    private sealed class Window : COffline2622Window
    {
        public readonly List<string> Clicked = [];
        public int Closed;

        public override bool OnButton(string id, CQ7UIBase sender)
        {
            // The base class goes first and takes the close button; what it does not handle is
            // noted.
            if (base.OnButton(id, sender))
                return true;
            Clicked.Add(id);
            return true;
        }

        public override void Close()
        {
            base.Close();
            Closed++;
        }
    }
}
