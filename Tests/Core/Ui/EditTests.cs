/*
 * Plays the host's part for text fields: clicks, characters and keys go in through the stage and
 * CQ7UIEdit.HostKeyDown, and the tests read back the edit's text, the string element that displays
 * it and the messages its window receives. The focused edit, the change hook and the language
 * table are static, so input reaches whichever edit holds the focus, and tests that replace the
 * table restore it. A Return is not reported at once but in a later frame, so tests about it have
 * to run frames on the stage.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class EditTests : IDisposable
{
    /// <summary>
    /// Windows virtual key codes, in the form HostKeyDown takes them.
    /// </summary>
    private const int Return = 13, End = 35, Home = 36, Left = 37, Right = 39, Delete = 46;

    private readonly UiStage _stage = new();
    private readonly TestWindow _window;
    private readonly CQ7UIEdit _edit;

    public EditTests()
    {
        _window = _stage.Add(new TestWindow(0, 0, 300, 300));
        _edit = AddEdit(10);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_text_of_the_layout_follows_the_language_and_a_typed_one_stays()
    {
        Q7Lang.HostLoadTable = _ => "U\t\tEels\tBalık";
        // The edit's text equals the text noted from the layout, which marks it as translatable.
        // "Bread" below differs from it and so survives the change of language.
        _edit.m_pBuffOutRef!.m_szStringUif = "Eels";
        _edit.SetString("Eels");
        Q7Lang.SetLanguage(1);
        // The argument is the language being left, not the new one, which SetLanguage has already
        // put in place.
        _window.ReapplyLanguage(0);
        Assert.Equal("Balık", Q7Lang.Plain(_edit.GetString()));
        _edit.SetString("Bread");
        Q7Lang.SetLanguage(0);
        _window.ReapplyLanguage(1);
        Assert.Equal("Bread", _edit.GetString());
        Q7Lang.HostLoadTable = null;
        Q7Lang.Reset();
    }

    [Fact]
    public void Typing_goes_to_the_caret_of_the_edit_that_was_clicked()
    {
        _edit.SetString("acd");
        // No edit has the focus yet, so the x is lost. The click lands one pixel past the first
        // letter, which sets the caret between a and c.
        _stage.Type("x");
        _stage.Click(10 + UiStage.Advance + 1, 15);
        _stage.Type("b");
        Assert.Equal("abcd", _edit.GetString());
        _stage.Type("\b\b");
        Assert.Equal("cd", _edit.GetString());

        // Starting from "cd" with the caret in front: End and 3 give "cd3", Home and 0 give
        // "0cd3", Right and 1 give "0c1d3", Left and 9 give "0c91d3", and Delete removes the 1
        // before the 8 goes in.
        foreach (var (key, typed) in new[] { (End, "3"), (Home, "0"), (Right, "1"), (Left, "9"), (Delete, "8") })
        {
            CQ7UIEdit.HostKeyDown(key);
            _stage.Type(typed);
        }
        Assert.Equal("0c98d3", _edit.GetString());
        // Tab, line ends and the delete character arrive as typed characters as well, and none may
        // enter the text.
        _stage.Type("\t\r\n\x7F");
        Assert.Equal("0c98d3", _edit.GetString());
    }

    [Fact]
    public void Letters_of_the_code_page_are_kept_in_the_games_form()
    {
        _edit.SetFocus();
        // U+00F0 and U+008A are read as bytes of Windows code page 1254 and become U+011F and
        // U+0160, while U+00D6 is kept as a character of the private use area.
        _stage.Type("\u00D6\u00F0\u008A");
        Assert.Equal("\uE156\u011F\u0160", _edit.GetString());
    }

    [Fact]
    public void The_maximum_holds_for_typed_and_for_set_texts()
    {
        _edit.SetFocus();
        _edit.SetMaxString(3);
        _stage.Type("abcd");
        Assert.Equal("abc", _edit.GetString());
        _edit.SetString("vwxyz");
        Assert.Equal("vwx", _edit.GetString());
        // Lowering the maximum cuts the text that is already there, not only what comes later.
        _edit.SetMaxString(2);
        Assert.Equal("vw", _edit.GetString());
    }

    [Fact]
    public void Typing_goes_on_in_the_next_edit_once_one_is_full()
    {
        // With a hook installed the edit leaves the taking over of text to it, so the overflow has
        // to work through the game's own handler.
        CQ7UIEdit.s_OnEditChange = CHaldrethMain.OnEditChange;
        var next = AddEdit(40);
        _edit.SetMaxString(2);
        _edit.ContinuesIn = next;
        _edit.SetFocus();
        _stage.Type("abc");
        Assert.Equal(("ab", "c"), (_edit.GetString(), next.GetString()));
        // Going back and deleting makes room in the first edit, but the overflow does not flow
        // back: the c stays where it went.
        _edit.SetFocus();
        _stage.Type("\b");
        Assert.Equal(("a", "c"), (_edit.GetString(), next.GetString()));
    }

    [Fact]
    public void A_password_shows_only_its_length()
    {
        _edit.SetStyle(UISTYLE_EDIT_PASSWORD);
        _edit.SetFocus();
        _stage.Type("secret");
        // The edit keeps the real text; only the string that displays it holds the asterisks.
        Assert.Equal(("secret", "******"), (_edit.GetString(), _edit.m_pBuffOutRef!.m_szString));
    }

    [Fact]
    public void The_caret_stays_in_sight_of_a_text_that_is_too_long()
    {
        _edit.SetFocus();
        _stage.Type("0123456789abc");
        // Ten characters fit, so of thirteen the last ten are shown while the caret stands at the
        // end. Home moves the view back to the start, and deleting down to ten characters does so
        // too.
        Assert.Equal("3456789abc", _edit.m_pBuffOutRef!.m_szString);
        CQ7UIEdit.HostKeyDown(Home);
        Assert.Equal("0123456789", _edit.m_pBuffOutRef.m_szString);
        CQ7UIEdit.HostKeyDown(End);
        _stage.Type("\b\b\b");
        Assert.Equal("0123456789", _edit.m_pBuffOutRef.m_szString);
        // Without the focus there is no caret to follow, so a long text is shown from its
        // beginning.
        _edit.KillFocus();
        _edit.SetString("0123456789abc");
        Assert.Equal("0123456789", _edit.m_pBuffOutRef.m_szString);
    }

    [Fact]
    public void The_caret_blinks_in_the_focused_edit_alone()
    {
        // UiOp is a value, so a search without a match gives a default one, and its missing Owner
        // is what tells that no caret was drawn.
        bool Caret(out UiOp caret) => (caret = _stage.Draw().FirstOrDefault(op => op.Kind == UiOpKind.Line)).Owner != null;
        AddEdit(50);
        Assert.False(Caret(out _));
        _edit.SetFocus();
        _stage.Type("ab");
        Assert.True(Caret(out var line));
        Assert.Equal((_edit, 10f + 2 * UiStage.Advance), (line.Owner, line.L));
        // An empty text has no line to place the caret by. In an edit from 10 to 30 the centred
        // caret begins at 14, which leaves 4 above it.
        _edit.m_pBuffOutRef!.SetStyle(UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNVCENTER);
        _edit.SetString("");
        Assert.True(Caret(out line));
        Assert.Equal((14f, 14f + UiStage.Line), (line.T, line.B));
        // The caret changes between shown and hidden every half second of the stage's clock.
        _stage.Time += 0.5;
        Assert.False(Caret(out _));
        _stage.Time += 0.5;
        Assert.True(Caret(out _));
    }

    [Fact]
    public void The_focus_moves_and_ends_with_the_window()
    {
        var other = AddEdit(50);
        _edit.SetFocus();
        other.SetFocus();
        Assert.False(_edit.HaveFocus());
        // An edit that no longer has the focus must not take it from the one that does.
        _edit.KillFocus();
        Assert.True(other.HaveFocus());
        _window.SetVisible(false);
        Assert.Null(CQ7UIBase.s_pFocusedEdit);
    }

    [Fact]
    public void One_Return_acts_once()
    {
        // The box that the first answer opens must not be answered by the same press.
        var next = AddEdit(50);
        _window.Reaction = (sender, message) =>
        {
            if (sender == _edit && message == UIMSG_EDIT_RETURN)
                next.SetFocus();
        };
        _edit.SetFocus();
        CQ7UIEdit.HostKeyDown(Return);
        Assert.Empty(_window.Received);
        _stage.Frames(1);
        // Moves the clock past the time in which a repeated Return is ignored, so that a second
        // report would show up here instead of being swallowed.
        _stage.Time += 1;
        _stage.Frames(3);
        Assert.Equal([(_edit, UIMSG_EDIT_RETURN)], _window.Received);
        Assert.Equal("", next.GetString());
    }

    /// <summary>
    /// Two reports at the same time on the clock count as one, even with a frame between them; 0.25
    /// later the next one counts again.
    /// </summary>
    [Fact]
    public void A_Return_that_comes_twice_for_one_press_counts_once()
    {
        _edit.SetFocus();
        _edit.EnterBildir80();
        _stage.Frames(1);
        _edit.EnterBildir80();
        _stage.Frames(1);
        Assert.Single(_window.Received);
        _stage.Time += 0.25;
        _edit.EnterBildir80();
        _stage.Frames(1);
        Assert.Equal(2, _window.Received.Count);
    }

    [Fact]
    public void A_Return_that_a_window_used_is_not_reported()
    {
        _edit.SetFocus();
        CQ7UIEdit.HostKeyDown(Return);
        // The press is still waiting for its frame here, so it can be withdrawn. Hiding the window
        // before that frame, as below, drops it as well.
        CQ7UIEdit.ReturnUsed25();
        _stage.Frames(1);
        Assert.Empty(_window.Received);

        _stage.Time += 1;
        CQ7UIEdit.HostKeyDown(Return);
        _window.SetVisible(false);
        _stage.Frames(1);
        Assert.Empty(_window.Received);
    }

    [Fact]
    public void The_game_can_take_over_what_is_typed()
    {
        _edit.SetFocus();
        var changes = 0;
        // With this hook set, typing only announces a change: two letters make two calls and
        // GetString stays empty until UpdateTextFromEditCtrl fetches the text.
        CQ7UIEdit.s_OnEditChange = () => changes++;
        _stage.Type("ab");
        Assert.Equal((2, ""), (changes, _edit.GetString()));
        CQ7UIEdit.UpdateTextFromEditCtrl();
        CQ7UIEdit.UpdateCaretPosFromEditCtrl();
        Assert.Equal("ab", _edit.GetString());
    }

    [Fact]
    public void An_edit_of_several_lines_scrolls_to_its_caret()
    {
        var output = _edit.m_pBuffOutRef!;
        // The output is two lines high and has lost its single-line style, so the text breaks into
        // lines and the first ones must scroll away to show the last.
        output.SetRegion(new _RECT(10, 10, 110, 10 + 2 * UiStage.Line));
        output.SetStyle(0);
        _edit.SetFocus();
        _stage.Type("first line second line third");
        Assert.Equal("line third", output.m_pDFont!.m_szText25[^10..]);
        CQ7UIEdit.HostKeyDown(Home);
        Assert.StartsWith("first", output.m_pDFont.m_szText25);
    }

    /// <summary>
    /// Adds an edit 100 wide and 20 high with its output string. The string must be a child before
    /// LinkChildren25 runs, as that call sets up m_pBuffOutRef, through which the tests reach it.
    /// </summary>
    private CQ7UIEdit AddEdit(int top)
    {
        var edit = _window.Add(new CQ7UIEdit(), 10, top, 110, top + 20);
        var output = new CQ7UIString();
        output.SetRegion(edit.m_rcRegion);
        output.SetStyle(UISTYLE_STRING_SINGLELINE);
        output.SetFont("Arial", 9, false, false);
        edit.AddChild(output);
        edit.LinkChildren25();
        return edit;
    }
}
