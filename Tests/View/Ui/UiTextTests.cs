/*
 * Tests how a CQ7UIString of the game becomes a GuiText of the engine. The constructor starts the
 * loop and installs the hooks, then prepares one pair of the two, with a UiTextState that
 * UiText.Sync gets on each call. Tests change the string, call Sync and compare size, alignment
 * and visibility. The conversion of letters, alignment by style and path names are checked
 * directly.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.View;

/// <summary>Texts of the game's windows, measured and shown.</summary>
public sealed class UiTextTests : IDisposable
{
    private readonly CQ7UIString _string = new();
    private readonly UiTextState _state = new();
    private readonly GuiText _text;

    public UiTextTests()
    {
        Loop.Init(new LoopOptions { Headless = true });
        OmbraHostHooks.Install();
        _text = new Entity("text", null, rect: true).Add<GuiText>();
        UiText.Prepare(_text);
        _string.SetFont("Arial", 9, false, false);
    }

    /// <summary>
    /// The cache is static and would outlast this test, along with fonts made under its text scale.
    /// </summary>
    public void Dispose() => CDFont.ClearCache25();

    [Fact]
    public void Letters_of_the_code_page_and_of_the_game_become_those_of_the_player()
    {
        const string plain = "Heron Flats";
        // A text that needs no change comes back as the same object, without a copy.
        Assert.Same(plain, UiText.ToDisplay(plain));
        // The characters 0xFE and 0x80 stand for ş and € in the Turkish Windows code page.
        Assert.Equal("şiş ığdır €", UiText.ToDisplay("\u00FEi\u00FE " + Q7Lang.ToGame("ığdır") + " \u0080"));
        // A null text becomes an empty one. A key of 65536 or more carries its letter on top:
        // 65536 + 287 gives ğ, while plain 300 gives a question mark.
        Assert.Equal(("", "?", "ğ"), (UiText.ToDisplay(null), OmbraHostHooks.KeyToString(300), OmbraHostHooks.KeyToString(65536 + 'ğ')));
    }

    /// <summary>
    /// Alignment counts only together with the single line style, so the first row stays at the
    /// upper left. Forcing left changes the horizontal part and keeps the bottom.
    /// </summary>
    [Theory]
    [InlineData(UISTYLE_STRING_ALIGNCENTER, false, TextAlign.Left | TextAlign.Top)]
    [InlineData(UISTYLE_STRING_SINGLELINE, false, TextAlign.Left | TextAlign.Top)]
    [InlineData(UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNCENTER | UISTYLE_STRING_ALIGNVCENTER, false, TextAlign.Center | TextAlign.Middle)]
    [InlineData(UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNRIGHT | UISTYLE_STRING_ALIGNBOTTOM, false, TextAlign.Right | TextAlign.Bottom)]
    [InlineData(UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNRIGHT | UISTYLE_STRING_ALIGNBOTTOM, true, TextAlign.Left | TextAlign.Bottom)]
    public void Strings_stand_where_their_style_says(uint style, bool forceLeft, TextAlign align) => Assert.Equal(align, UiText.AlignOf(style, forceLeft));

    /// <summary>Whatever the window's size, a text that the game has broken into lines fits without being made smaller.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1.375f)]
    [InlineData(2)]
    public void A_text_shows_as_large_as_it_was_measured(float scale)
    {
        CDFont.s_fHostTextScale = scale;
        _string.SetRegion(new _RECT(0, 0, 150, 100));
        _string.SetString("The ferry has left without you. Pim sends his regards, and asks whether the parcel was yours.");
        Assert.True(UiText.Sync(_text, _string, _state));
        // A font of 9 points is 12 pixels high at 96 to the inch, and the text scale must not
        // alter that.
        Assert.Equal(12, _text.Size);
        Assert.Equal(_string.m_pDFont!.m_Size.cx, _text.Preferred().X, 1f);
        Assert.Equal(_string.m_pDFont.m_Size.cy, _text.Preferred().Y, 2f);
    }

    [Theory]
    [InlineData(0.9f, 10.8f)]
    [InlineData(0.4f, 9.6f)]
    public void A_text_that_is_too_wide_shrinks_a_little(float share, float size)
    {
        _string.SetStyle(UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNCENTER);
        _string.SetString(string.Concat(Enumerable.Repeat("Heron Flats ", 20)));
        // The string is set before the region because the region's width is a share of the
        // measured text.
        _string.SetRegion(new _RECT(10, 0, 10 + (int)(_string.m_pDFont!.m_Size.cx * share), 20));
        Assert.True(UiText.Sync(_text, _string, _state));
        // The size follows the width, 12 * 0.9 = 10.8, but stops at four fifths: a share of 0.4
        // would need 4.8 and gets 9.6.
        Assert.Equal(size, _text.Size, 0.11f);
        // The style asks for the centre, but a text that is too wide starts at the left so that
        // its beginning stays readable.
        Assert.Equal(TextAlign.Left | TextAlign.Top, _text.Align);
    }

    [Fact]
    public void Tags_count_only_where_the_game_allows_them()
    {
        _string.SetString("<b>eel</b>");
        UiText.Sync(_text, _string, _state);
        Assert.False(_text.Rich);
        // The flag is set before the new text, and Sync then sees both.
        _string.m_bTags25 = true;
        _string.SetString("<b>eels</b>");
        UiText.Sync(_text, _string, _state);
        Assert.True(_text.Rich);
    }

    [Fact]
    public void The_log_names_a_control_by_its_way_from_the_window_s_file()
    {
        var window = new CQ7UIBase();
        new CUIManager().AddChild(window);
        window.FileNameSet(@"UI\re_chatting_box.UIF");
        var box = new CQ7UIArea { m_szID = "box" };
        window.AddChild(box);
        box.AddChild(_string);
        // The path begins with the window's file name in lower case and leaves out the manager
        // above it. A control without an id appears under its type name.
        Assert.Equal(@"ui\re_chatting_box.uif/box/CQ7UIString", UiText.PathOf(_string));
    }

    [Fact]
    public void Nothing_shows_without_a_text_or_when_texts_are_off()
    {
        Assert.False(UiText.Sync(_text, _string, _state));
        _string.SetString("eels");
        Assert.True(UiText.Sync(_text, _string, _state));
        UiText.Enabled = false;
        // With texts switched off, Sync also hides the text that the call before had shown.
        Assert.False(UiText.Sync(_text, _string, _state));
        Assert.False(_text.Enabled);
    }
}
