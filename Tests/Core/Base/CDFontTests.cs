/*
 * Checks how CDFont measures and lays out text, with a fake atlas standing in for the host's. The
 * constructor installs the fake in a static delegate, Make builds a font that is ready for layout,
 * and the tests compare sizes, primitive counts and the recorded atlas requests. xUnit makes a new
 * instance for each test, so _requests starts empty, while the delegates and the text scale are
 * static and shared.
 */
namespace Velquor.Tests.Core;

public sealed class CDFontTests
{
    private readonly List<string> _requests = [];

    public CDFontTests()
    {
        // Every character is as wide as half its height, "i" a quarter; a line is 3 pixels higher than its text.
        CDFont.HostGetFontAtlas = (face, px, flags, text) =>
        {
            _requests.Add($"{face} {px} {flags} {text}");
            var atlas = new __FontAtlas { LineHeight = px + 3 };
            // Printable ASCII is in the atlas whatever text was asked for, so a further request
            // needs a character from outside that range.
            for (var key = 32; key < 127; key++)
                atlas.Glyphs[key] = new __FontGlyph { advance = key == 'i' ? px / 4 : px / 2 };
            foreach (var c in text)
                atlas.Glyphs.TryAdd(c > 255 ? c + 65536 : c, new __FontGlyph { advance = px / 2 });
            return atlas;
        };
    }

    private static CDFont Make(int points = 12)
    {
        var font = new CDFont("Face", points, CDFont.D3DFONT_BOLD);
        font.InitDeviceObjects(null);
        font.RestoreDeviceObjects();
        return font;
    }

    [Fact]
    public void A_text_is_measured_line_by_line()
    {
        using var font = Make();
        Assert.Equal(-16, font.GetFontHeightInLogicalUnit());
        Assert.Equal(0, font.SetText("abi\nd "));
        // The first line is the wider, 8 + 8 + 4 = 20, and two lines of 19 give 38. Four visible
        // letters of two triangles each make 8 primitives; the space adds width but no triangles.
        Assert.Equal((20, 38, 8, true), (font.m_Size_cx, font.m_Size.cy, font.m_iPrimitiveCount, font.Drawable25));
        Assert.Equal(0, font.SetText(""));
        Assert.Equal((0, 0, 0, false, ""), (font.m_Size.cx, font.m_Size.cy, font.m_iPrimitiveCount, font.Drawable25, font.m_szText25));
        font.SetText(" ");
        Assert.Equal((8, false), (font.m_Size_cx, font.Drawable25));

        var advances = new int[4];
        font.GetAdvances("a\nid", advances);
        Assert.Equal([8, 0, 4, 8], advances);
    }

    [Fact]
    public void A_character_that_the_font_lacks_is_still_a_line_high()
    {
        CDFont.HostGetFontAtlas = (_, _, _, _) => null;
        using var font = Make();
        // With no atlas at all the fallback is 8 by 18, not the 19 of the fake font.
        Assert.Equal((8, 18), (font.Measure("가").cx, font.Measure("가").cy));
        Assert.Equal(18, font.LineHeight);
    }

    [Fact]
    public void Without_device_objects_nothing_is_laid_out()
    {
        var before = CDFont.s_iInstanceCount;
        var font = new CDFont(null, 9);
        Assert.Equal(before + 1, CDFont.s_iInstanceCount);
        Assert.True(font.SetText("a") < 0);
        Assert.False(font.m_bTextSet25);
        font.Dispose();
        // A second Dispose must not lower the instance count again.
        font.Dispose();
        Assert.Equal(before, CDFont.s_iInstanceCount);
    }

    [Fact]
    public void The_host_is_asked_for_new_characters_and_after_its_cache_was_cleared()
    {
        using var font = Make();
        font.SetText("abc");
        font.SetText("cab");
        Assert.Equal(["Face 16 1 abc"], _requests);
        // The atlas lacks "ğ", so this makes the second request; the next call finds it there.
        font.SetText("ağ");
        font.SetText("ğ");
        Assert.Equal(2, _requests.Count);

        var cleared = 0;
        CDFont.HostClearFontCache = () => cleared++;
        CDFont.ClearCache25();
        font.SetText("abc");
        Assert.Equal((1, 3), (cleared, _requests.Count));
    }

    [Fact]
    public void The_text_scale_makes_finer_letters_and_keeps_the_size()
    {
        using var font = Make();
        font.SetText("abcd");
        Assert.Equal(32, font.m_Size_cx);
        CDFont.s_fHostTextScale = 1.5f;
        font.SetText("abcd");
        Assert.Equal("Face 24 1 abcd", _requests[^1]);
        // Four letters of 12 pixels are 48, which divided by 1.5 is 32 again. The line of 24 + 3 =
        // 27 becomes 18, not the unscaled 19.
        Assert.Equal((32, 18, 1.5f, 24), (font.m_Size_cx, font.m_Size.cy, font.m_fTextScale, font.m_hFont!.PixelHeight));
    }

    [Fact]
    public void Tags_take_no_room_when_the_text_has_some()
    {
        using var font = Make();
        const string text = "<b>a</b><color=#FF00aa>b</color>";
        Assert.Equal(8 * text.Length, font.Measure(text).cx);
        Assert.Equal(16, font.Measure(text, tags: true).cx);
        Assert.Equal((24, 38), (font.Measure("<size=200%>a</size>b", tags: true).cx, font.Measure("<size=200%>a</size>b", tags: true).cy));
        // The unknown u tag and the b tag left open count as plain characters. The complete b tag
        // alone takes no room, which leaves 8 characters, or 64 pixels.
        Assert.Equal(8 * "<u>a<b x".Length, font.Measure("<u>a<b <b>x", tags: true).cx);
        font.m_bTags25 = true;
        font.SetText(text);
        Assert.Equal((16, text), (font.m_Size_cx, font.m_szText25));
    }
}
