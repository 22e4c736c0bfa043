using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class StringTests : IDisposable
{
    private const uint SingleLine = UISTYLE_STRING_SINGLELINE;

    private readonly UiStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Eight characters fit in a line. Blanks at a break vanish while those in front stay, and a
    /// word that is too long starts a line of its own and is cut after eight. The last character
    /// but one case is a surrogate pair, counted as two, which moves down whole instead of being
    /// split.
    /// </summary>
    [Theory]
    [InlineData("one two three", "one two|three")]
    [InlineData("one two", "one two")]
    [InlineData("exactly! 8", "exactly!|8")]
    [InlineData("one two   three", "one two|three")]
    [InlineData("  in front", "  in|front")]
    [InlineData("unbreakable", "unbreaka|ble")]
    [InlineData("an unbreakable word", "an|unbreaka|ble word")]
    [InlineData("a\n\nb", "a||b")]
    [InlineData("end\n", "end|")]
    [InlineData("1234567\U0001F600", "1234567|\U0001F600")]
    [InlineData("<b>one</b> two <color=#FF0000>three</color>", "<b>one</b> two|<color=#FF0000>three</color>")]
    public void A_text_breaks_at_line_feeds_and_blanks(string text, string lines)
    {
        var control = Make(8 * UiStage.Advance, 100, 0);
        // With this set, tags take no width; otherwise they are measured like other characters.
        control.m_bTags25 = true;
        control.SetString(text);
        Assert.Equal(lines, control.m_pDFont!.m_szText25.Replace('\n', '|'));
        Assert.Equal(lines.Split('|').Length, control.m_iLineCount);
    }

    [Fact]
    public void A_tag_takes_room_where_players_write_it()
    {
        var control = Make(8 * UiStage.Advance, 100, 0);
        // Ten characters as written, two more than fit.
        control.SetString("<b>fat</b>");
        Assert.Equal(2, control.m_iLineCount);
    }

    [Fact]
    public void Only_the_lines_that_fit_show_from_the_first_one_on()
    {
        var control = Make(100, 3 * UiStage.Line, 0);
        control.SetString("1\n2\n3\n4\n5");
        Assert.Equal(5, control.m_iLineCount);
        Assert.Equal("1\n2\n3", control.m_pDFont!.m_szText25);
        control.SetStartLine(3);
        // Start lines count from 0. One that is too high is held at the last line, and so is an
        // old one when a shorter text comes.
        Assert.Equal("4\n5", control.m_pDFont.m_szText25);
        control.SetStartLine(99);
        Assert.Equal(("5", 4), (control.m_pDFont.m_szText25, control.m_iStartLine));

        control.SetString("1\n2");
        Assert.Equal(1, control.m_iStartLine);
        control.SetRegion(new _RECT(0, 0, 100, 1));
        // At least one line shows, even when the control is lower than a line.
        Assert.Equal("2", control.m_pDFont.m_szText25);
    }

    [Fact]
    public void When_texts_grow_each_breaks_anew_and_shows_the_same_first_line()
    {
        var (wrapped, plain) = (Make(100, 3 * UiStage.Line, 0), Make(100, 3 * UiStage.Line, 0));
        wrapped.SetString("1\n2\n3\nfour five");
        plain.SetString_NoWordWrap("four five six seven");
        wrapped.SetStartLine(3);
        // Now five characters fit instead of ten, so "four five" breaks in two. The cache has to
        // go first, or the old widths would be used again.
        _stage.CharacterWidth = 2 * UiStage.Advance;
        CDFont.ClearCache25();
        CGameProcedure.RefreshTextScale();
        Assert.Equal((3, "four\nfive"), (wrapped.m_iStartLine, wrapped.m_pDFont!.m_szText25));
        // A text set without word wrap keeps its one line, however wide it gets.
        Assert.Equal(1, plain.m_iLineCount);
    }

    [Fact]
    public void A_text_that_grows_at_its_bottom_shows_its_end_until_it_is_scrolled()
    {
        var control = Make(100, 2 * UiStage.Line, UISTYLE_STRING_ALIGNBOTTOM | UISTYLE_STRING_ALIGNLEFT);
        control.SetString("1\n2\n3\n4");
        // Aligned to the bottom, two of four lines fit and the last two show; an explicit start
        // line then takes over.
        Assert.Equal("3\n4", control.m_pDFont!.m_szText25);
        control.SetStartLine(1);
        Assert.Equal("2\n3", control.m_pDFont.m_szText25);
    }

    [Fact]
    public void Tags_that_were_opened_further_up_hold_for_the_lines_that_show()
    {
        var control = Make(100, UiStage.Line, 0);
        control.m_bTags25 = true;
        control.SetString("<b>1 <color=#00FF00>2\n3</color>\n4</b>\n5");
        control.SetStartLine(1);
        // The line is only "3</color>", so tags still open from above are put in front of it. A
        // tag closed further up, like the color for the next line, is not repeated.
        Assert.Equal("<b><color=#00FF00>3</color>", control.m_pDFont!.m_szText25);
        control.SetStartLine(2);
        Assert.Equal("<b>4</b>", control.m_pDFont.m_szText25);
        control.SetStartLine(3);
        Assert.Equal("5", control.m_pDFont.m_szText25);
    }

    [Fact]
    public void A_single_line_is_placed_by_its_style_without_the_line_feeds_at_its_end()
    {
        var control = Make(100, 20, SingleLine | UISTYLE_STRING_ALIGNRIGHT | UISTYLE_STRING_ALIGNBOTTOM);
        control.SetString("abc\n");
        Assert.Equal("abc\n", control.m_szString);
        Assert.Equal("abc", control.m_pDFont!.m_szText25);
        // The text takes 30 × 12 in 100 × 20, so right and bottom give 100 - 30 = 70 and 20 - 12 =
        // 8. Centered, it is half of each.
        Assert.Equal(new _POINT(70, 8), control.m_ptDrawPos);
        // The first argument names the group of bits to replace, so the vertical placement stays.
        control.SetStyle(UI_STR_TYPE_HALIGN, UISTYLE_STRING_ALIGNCENTER);
        control.SetStyle(UI_STR_TYPE_VALIGN, UISTYLE_STRING_ALIGNVCENTER);
        Assert.Equal(new _POINT(35, 4), control.m_ptDrawPos);
        control.MoveOffset(5, 5);
        Assert.Equal(new _POINT(40, 9), control.m_ptDrawPos);
        control.SetString("a text too wide for it");
        // 220 pixels centered in 100 begin left of the control; a single line is neither wrapped
        // nor moved to the edge.
        Assert.True(control.m_ptDrawPos.x < control.m_rcRegion.left);
        Assert.Equal(1, control.m_iLineCount);
    }

    [Fact]
    public void An_unchanged_text_is_measured_again_and_stays_the_same_object()
    {
        var control = Make(4 * UiStage.Advance, 100, 0);
        control.SetString("one two");
        var (text, shown) = (control.m_szString, control.m_pDFont!.m_szText25);
        // An equal text in another object must not replace the one held.
        control.SetString(new string("one two"));
        Assert.Same(text, control.m_szString);
        Assert.Same(shown, control.m_pDFont.m_szText25);

        _stage.CharacterWidth = 20;
        CDFont.ClearCache25();
        // The text is the same, but its widths are not, so it has to break again: two characters
        // of 20 pixels fit in 40.
        control.SetString(text);
        Assert.Equal("on\ne\ntw\no", control.m_pDFont.m_szText25);
    }

    [Fact]
    public void Setting_the_same_text_again_allocates_nothing()
    {
        var control = Make(4 * UiStage.Advance, 100, 0);
        control.SetString("one two three");
        control.SetStringAsInt(1234567);
        // The first calls make the string and warm up the path, so the measured one shows the
        // steady cost of setting a value each frame.
        control.SetStringAsInt(1234567);
        var before = GC.GetAllocatedBytesForCurrentThread();
        control.SetStringAsInt(1234567);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void A_string_without_a_font_measures_nothing_and_keeps_its_text()
    {
        var control = new CQ7UIString();
        control.SetString("a\nb");
        Assert.False(control.GetTextExtent("a", 1, out var size));
        // Without a font, lines are counted by line feeds alone.
        Assert.Equal((default, 2, 0), (size, control.m_iLineCount, control.GetFontHeight()));
        control.SetFont("Arial", 9, true, false);
        // The number limits how many characters are measured, here two of three.
        Assert.True(control.GetTextExtent("abc", 2, out size));
        Assert.Equal(new _SIZE(2 * UiStage.Advance, UiStage.Line), size);
    }

    [Fact]
    public void A_layouts_text_follows_the_language_until_the_game_replaces_it()
    {
        var window = LoadTwoTexts();
        var kept = (CQ7UIString)window.m_Children[0];
        var replaced = (CQ7UIString)window.m_Children[1];
        replaced.SetString("7");

        Q7Lang.SetLanguage(1);
        // Takes the language that was left, while SetLanguage has already chosen the new one. The
        // text that the game replaced stays "7".
        window.ReapplyLanguage(0);
        Assert.Equal(("Kapat", "7"), (kept.m_szString, replaced.m_szString));
        Q7Lang.SetLanguage(0);
        window.ReapplyLanguage(1);
        Assert.Equal("Close", kept.m_szString);
        window.Dispose();
    }

    [Fact]
    public void A_question_that_lies_in_no_window_speaks_the_language_of_the_one_that_asks()
    {
        var window = _stage.Add(new TestWindow(0, 0, 100, 100));
        var question = LoadTwoTexts();
        var caption = (CQ7UIString)question.m_Children[0];
        Q7Lang.SetLanguage(1);
        window.ReapplyLanguage(0);
        // Showing the question on behalf of a window brings its texts up to date and ties it to
        // that window, whose later change of language reaches it as well.
        question.ShowWindow(1, window);
        Assert.Equal("Kapat", caption.m_szString);
        Q7Lang.SetLanguage(0);
        window.ReapplyLanguage(1);
        Assert.Equal("Close", caption.m_szString);
        question.Dispose();
    }

    [Fact]
    public void A_window_can_set_the_least_size_of_its_texts()
    {
        var window = _stage.Add(new TestWindow(0, 0, 100, 100));
        window.m_fLeastTextSize25 = 20;
        var control = window.Add(new CQ7UIString(), 0, 0, 100, 100);
        control.SetFont("Arial", 9, false, false);
        // The least size must be set before the font. It raises the 9 but leaves the larger 18
        // alone.
        Assert.Equal(15, control.GetFontHeight());
        control.SetFont("Arial", 18, false, false);
        Assert.Equal(18, control.GetFontHeight());
    }

    // Both say "Close", in Turkish "Kapat".
    private static CQ7UIBase LoadTwoTexts()
    {
        Q7Lang.HostLoadTable = _ => "U\t0\tClose\tKapat\nU\t0\tOpen\tAç\n";
        // One node is written twice and loads as two separate controls, which can then differ.
        var text = new UifNode { Type = UiNodeType.String, Payload = new UifText("Close", new UifFont("Arial", 9, 0, 0xFFFFFFFF)) };
        using var reader = new FileReader();
        reader.OpenMemory(UifWriter.Write(new UifNode { Children = [text, text] }), "test");
        var window = new CQ7UIBase();
        window.Load(reader);
        return window;
    }

    private CQ7UIString Make(int width, int height, uint style)
    {
        var window = _stage.Add(new TestWindow(0, 0, 500, 500));
        var control = window.Add(new CQ7UIString(), 0, 0, width, height);
        control.SetStyle(style);
        // Set before any text, since without a font nothing can be measured or wrapped.
        control.SetFont("Arial", 9, false, false);
        return control;
    }
}
