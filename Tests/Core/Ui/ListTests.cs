/*
 * Drives a list of five rows, with room for three, through simulated mouse input and direct calls,
 * and checks selection, messages, scrolling, colours and tooltips. The constructor builds window,
 * list and scroll bar before the rows go in, and what the list reports ends up in the window's
 * Received. Rows count from 0, so while nothing is scrolled a click at y 2 hits row 0 and one at
 * Row + 2 hits row 1.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class ListTests : IDisposable
{
    private const int Row = UiStage.Line + 2;

    private readonly UiStage _stage = new();
    private readonly TestWindow _window;
    private readonly CQ7UIList _list;

    public ListTests()
    {
        _window = _stage.Add(new TestWindow(0, 0, 300, 300));
        _list = _window.Add(new CQ7UIList(), 0, 0, 200, 3 * Row);
        _list.AddChild(Bars.Scroll(180, 0, 200, 3 * Row));
        // The bar has to be a child before the list can link it, so this comes after AddChild.
        _list.LinkChildren25();
        foreach (var text in "one two three four five".Split(' '))
            _list.AddString(text);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Every_click_on_a_row_is_reported_also_on_the_selected_one()
    {
        _stage.Click(10, Row + 2);
        _stage.Click(10, Row + 2);
        Assert.Equal([(_list, UIMSG_LIST_SELCHANGE), (_list, UIMSG_LIST_SELCHANGE)], _window.Received);
        Assert.Equal(1, _list.m_iCurSel);

        // A press on row 0 that is let go on row 1 is no click, so the count stays at two.
        _stage.Press(10, 2);
        _stage.Release(10, Row + 2);
        Assert.Equal(2, _window.Received.Count);
    }

    [Fact]
    public void A_double_click_needs_both_clicks_on_one_row()
    {
        _stage.Click(10, 2);
        // The click before this one was on row 0, so despite its double flag it counts as a first
        // click on row 1. The third click completes the pair.
        _stage.Click(10, Row + 2, isDouble: true);
        _stage.Click(10, Row + 2, isDouble: true);
        Assert.Equal([UIMSG_LIST_SELCHANGE, UIMSG_LIST_SELCHANGE, UIMSG_LIST_DBLCLK], _window.Messages);
    }

    [Fact]
    public void The_rows_scroll_with_the_wheel_and_the_bar()
    {
        string[] Shown() => [.. _list.m_ListString.Where(row => row.m_bVisible).Select(row => row.m_szString)];
        Assert.Equal(["one", "two", "three"], Shown());
        _stage.Move(10, 10);
        // The wheel amount can arrive as an unsigned 16-bit word: -120 is then 65416 and must
        // still scroll down by one row.
        Assert.True(_window.OnMouseWheelEvent(unchecked((ushort)-120)));
        Assert.Equal(["two", "three", "four"], Shown());
        // With the list scrolled by one, the topmost place is row 1, not row 0.
        _stage.Click(10, 2);
        Assert.Equal(1, _list.m_iCurSel);
        // Five more steps stop with row 2 on top, the last start that fills three places from five
        // rows.
        for (var i = 0; i < 5; i++)
            _window.OnMouseWheelEvent(-120);
        Assert.Equal(["three", "four", "five"], Shown());
        _window.OnMouseWheelEvent(120);
        Assert.Equal("two", Shown()[0]);

        _stage.Click(190, 3 * Row - 2);
        Assert.Equal("three", Shown()[0]);
        // This point is inside the window but right of the list, which ends at 200, so the wheel
        // is not taken.
        _stage.Move(250, 250);
        Assert.False(_window.OnMouseWheelEvent(120));
    }

    [Fact]
    public void Rows_are_found_by_their_number()
    {
        _list.SetString(1, "2");
        Assert.True(_list.GetString(1, out var text));
        Assert.Equal("2", text);
        Assert.False(_list.GetString(5, out text));
        Assert.Equal(("", 5), (text, _list.GetCount()));
        // A number past the end sets the selection to -1, while ResetContent leaves it at 0 even
        // with no rows.
        _list.SetCurSel(9);
        Assert.Equal(-1, _list.m_iCurSel);
        _list.ResetContent();
        Assert.Equal((0, 0), (_list.GetCount(), _list.m_iCurSel));
        Assert.Equal(0, _list.AddString("new"));
    }

    [Fact]
    public void The_selected_row_is_brighter()
    {
        _list.SetFontColor(0xFF404040);
        _list.SetFontColor(2, 0xFFE00000);
        _list.SetCurSel(2);
        _list.AddString("six");
        // Selection adds 0x4D to red and green and stops at 0xFF: E0 becomes FF and 40 becomes 8D,
        // while blue comes out as 4D in both checks. The added row 5 takes the colour of the list,
        // not the one set for row 2 alone, and row 2 gets its own colour back once row 0 is
        // selected.
        Assert.Equal([0xFF404040, 0xFFFF4D4D, 0xFF404040], new[] { 0, 2, 5 }.Select(row => _list.m_ListString[row].m_Color));
        _list.SetCurSel(0);
        Assert.Equal([0xFF8D8D4D, 0xFFE00000], new[] { 0, 2 }.Select(row => _list.m_ListString[row].m_Color));
    }

    [Fact]
    public void A_disabled_list_selects_nothing()
    {
        _list.SetState(UI_STATE_LIST_DISABLE);
        _stage.Click(10, 2);
        Assert.Empty(_window.Received);
        _list.SetState(UI_STATE_LIST_ENABLE);
        _stage.Click(10, 2);
        Assert.Single(_window.Received);
    }

    [Fact]
    public void A_row_shows_its_own_tooltip()
    {
        var tooltip = Bars.Tooltip();
        _list.GetChildStrFromList(1)!.m_szToolTip = "of two";
        _stage.Move(10, Row + 2);
        // Twenty frames outlast the tooltip's delay. Moving to a row without a text hides it with
        // no further frame.
        _stage.Frames(20);
        Assert.True(tooltip.IsShowing25);
        _stage.Move(10, 2);
        Assert.False(tooltip.IsShowing25);
    }
}
