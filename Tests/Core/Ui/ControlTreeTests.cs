/*
 * Tests the tree that CQ7UIBase controls form: searching, ticking, moving, hiding, copying and
 * releasing. AddChild puts a new child at the front of m_Children, and the expected orders rest on
 * that. Some links lie outside the tree, such as the focused edit, the mouse capture and the pair
 * m_pParentUI and m_pChildUI, and the tests check that they are cut as well.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class ControlTreeTests : IDisposable
{
    private readonly UiStage _stage = new();
    private readonly TestWindow _window;

    public ControlTreeTests() => _window = _stage.Add(new TestWindow(100, 50, 300, 250));

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_search_by_kind_goes_on_after_a_sibling_of_the_same_id()
    {
        var area = _window.Add(new CQ7UIArea(), 100, 50, 110, 60, "0");
        // The newer string stands before the area, so a search without a kind finds the string.
        // The search for an area has to go on past it.
        _window.Add(new CQ7UIString(), 100, 50, 110, 60, "0");
        var deep = new CQ7UIBase { m_szID = "Deep" };
        area.AddChild(deep);

        Assert.Same(area, _window.GetChildByID<CQ7UIArea>("0"));
        Assert.IsType<CQ7UIString>(_window.GetChildByID("0"));
        // GetChildByID looks only at direct children and does not find the grandchild.
        // GetChildByPath, asked on the parent, ignores upper and lower case.
        Assert.Null(_window.GetChildByID("Deep"));
        Assert.Same(deep, area.GetChildByPath("DEEP"));
        Assert.Null(_window.GetChildByID(""));
    }

    [Fact]
    public void Children_that_come_and_go_do_not_disturb_the_walk_over_them()
    {
        List<string> ticked = [];
        CQ7UIBase Child(string id, Action? step = null) => new Ticker(() =>
        {
            ticked.Add(id);
            step?.Invoke();
        }) { m_szID = id };

        var last = Child("last");
        var doomed = Child("doomed");
        // The walk begins with busy, the newest child, which changes the list while it is being
        // walked.
        var busy = Child("busy", () =>
        {
            doomed.Dispose();
            _window.AddChild(Child("new"));
            _window.RemoveChild(last);
            _window.AddChild(last);
        });
        _window.AddChild(last);
        _window.AddChild(doomed);
        _window.AddChild(busy);

        _window.Tick();
        // A disposed child is skipped, a new one waits for the next round, and one that is taken
        // out and put back still has its turn, once.
        Assert.Equal(["busy", "last"], ticked);
        // Putting last back moves it to the front, before new.
        Assert.Equal(["last", "new", "busy"], _window.m_Children.Select(child => child.m_szID));
    }

    [Fact]
    public void A_window_that_is_released_by_its_own_button_stops_quietly()
    {
        _window.Add(new CQ7UIArea(), 100, 50, 200, 150);
        var icon = _window.Add(new CQ7UIIcon(), 100, 50, 200, 150);
        // The window is released from inside its own mouse handling, while the icon is still at
        // work.
        _window.Reaction = (_, message) =>
        {
            if (message == UIMSG_ICON_UP)
                _window.Release();
        };
        _stage.Click(120, 70, isDouble: true);
        // Nothing may follow the UP message, although the click was a double one.
        Assert.Equal([UIMSG_ICON_DOWN_FIRST, UIMSG_ICON_UP], _window.Messages);
        Assert.Empty(_window.m_Children);
        Assert.Null(icon.m_pParent);
    }

    [Fact]
    public void Release_forgets_everything_that_pointed_into_the_tree()
    {
        var group = _window.Add(new CQ7UIBase(), 100, 50, 300, 250);
        var edit = new CQ7UIEdit();
        edit.SetRegion(new _RECT(100, 50, 200, 70));
        group.AddChild(edit);
        // The press gives the edit both the focus and the mouse capture. These are static, so they
        // would outlive the control if Release did not clear them.
        _stage.Press(110, 60);
        Assert.Same(edit, CQ7UIBase.s_pFocusedEdit);
        Assert.Same(edit, CQ7UIBase.s_pMouseCapture25);
        var dialog = _stage.Add(new TestWindow(0, 0, 10, 10));
        // The dialog now names group as the window that opened it, a link that does not run
        // through m_Children.
        dialog.ShowWindow(7, group);

        group.SetStyle(5);
        group.Release();
        Assert.Null(CQ7UIBase.s_pFocusedEdit);
        Assert.Null(CQ7UIBase.s_pMouseCapture25);
        Assert.Null(dialog.m_pParentUI);
        Assert.True(group.m_bVisible);
        // Style, region, id and parent return to their empty values, but the control counts as
        // visible again.
        Assert.Equal((0u, default(_RECT), "", null), (group.m_dwStyle, group.m_rcRegion, group.m_szID, group.m_pParent));
    }

    [Fact]
    public void Moving_a_control_takes_its_children_along_and_setting_its_region_does_not()
    {
        var group = _window.Add(new CQ7UIBase(), 110, 60, 200, 100);
        var child = new CQ7UIBase();
        child.SetRegion(new _RECT(120, 70, 130, 80));
        group.AddChild(child);
        group.m_rcMovable = new _RECT(110, 60, 200, 65);

        // A move by nothing reports false.
        Assert.False(group.MoveOffset(0, 0));
        // From 110, 60 to 10, 20 is a step of -100 and -40, which the child and the movable area
        // take too. The child's own movable area is empty and stays so.
        group.SetPos(10, 20);
        Assert.Equal(new _RECT(20, 30, 30, 40), child.m_rcRegion);
        Assert.Equal(new _RECT(10, 20, 100, 25), group.m_rcMovable);
        Assert.Equal(default, child.m_rcMovable);
        group.SetRegion(default);
        Assert.Equal(20, child.m_rcRegion.left);
        // The right and bottom edges still belong to the control; one pixel further is outside.
        Assert.True(child.IsIn(30, 40));
        Assert.False(child.IsIn(31, 40));
    }

    [Fact]
    public void Hiding_a_window_closes_what_it_opened_and_ends_what_it_did()
    {
        var work = 0;
        var opened = new Worker(() => work++);
        opened.Init(_window);
        opened.ShowWindow(3, _window);
        Assert.Same(opened, _window.m_pChildUI);

        // Hiding the opener hides what it opened, cuts the link on both sides and passes the work
        // flag on, so OnWorkHide25 runs.
        _window.SetVisibleWithNoSound(false, work: true);
        Assert.False(opened.m_bVisible);
        Assert.Null(_window.m_pChildUI);
        Assert.Null(opened.m_pParentUI);
        Assert.Equal(1, work);
        // The window is hidden already, so its work must not end a second time.
        opened.SetVisibleWithNoSound(false, work: true);
        Assert.Equal(1, work);
    }

    [Fact]
    public void A_copy_has_its_own_parts()
    {
        var bar = new CQ7UIScrollBar();
        var track = new CQ7UITrackBar();
        bar.AddChild(new CQ7UIButton { m_dwReserved = 1 });
        bar.AddChild(new CQ7UIButton());
        bar.AddChild(track);
        bar.LinkChildren25();
        bar.SetRange(0, 9);
        bar.SetCurrentPos(4);

        var copy = Assert.IsType<CQ7UIScrollBar>(UiControls.Copy(bar));
        // If the copy still pointed at the track of the original, this would change the original's
        // 4 as well.
        copy.SetCurrentPos(7);
        Assert.Equal((4, 7, 9), (bar.GetCurrentPos(), copy.GetCurrentPos(), copy.GetMaxPos()));
        Assert.Equal(bar.m_Children.Select(child => child.GetType()), copy.m_Children.Select(child => child.GetType()));
    }

    [Fact]
    public void A_request_locks_the_windows_for_eight_seconds()
    {
        var expired = 0;
        CQ7UIBase.s_WaitExpired25 = () => expired++;
        CQ7UIBase.s_bWaitFromServer = true;
        // The lock holds for less than 8 s: it is still on at 7.9 and off at 8.0. No frame is run
        // here, so the end has to be noticed without a tick.
        _stage.Time += 7.9;
        Assert.True(CQ7UIBase.s_bWaitFromServer);
        _stage.Time += 0.1;
        Assert.False(CQ7UIBase.s_bWaitFromServer);
        // A second look at the expired lock must not call s_WaitExpired25 again.
        Assert.False(CQ7UIBase.s_bWaitFromServer);
        Assert.Equal(1, expired);
    }

    /// <summary>
    /// Replaces Tick by a callback, so a test can change the tree in the middle of the walk.
    /// </summary>
    private sealed class Ticker(Action step) : CQ7UIBase
    {
        public override void Tick() => step();
    }

    private sealed class Worker(Action end) : CQ7UIBase
    {
        public override void OnWorkHide25() => end();
    }
}
