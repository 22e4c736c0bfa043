/*
 * Checks replacements for two Windows calls whose results must not depend on the system or its
 * language.
 */
namespace Velquor.Tests.Core;

public class Win32Tests
{
    [Theory]
    [InlineData("ITEM\\Sword_I.Q7TEX", "item\\sword_i.q7tex")]
    [InlineData("\u00DD\u00DE\u00D0\u00D6\u00D7", "i\u00FE\u00F0\u00F6\u00D7")] // bytes of the code page
    [InlineData("İŞĞ\uE156\uE157", "işğ\uE176\uE157")]
    public void Lower_case_follows_the_code_page_on_every_system(string text, string lower) => Assert.Equal(lower, Win32.CharLower(text));

    [Fact]
    public void A_rectangle_holds_its_left_and_top_but_not_its_right_and_bottom()
    {
        var rect = new _RECT(1, 2, 5, 6);
        Assert.True(Win32.PtInRect(rect, new _POINT(1, 2)));
        Assert.False(Win32.PtInRect(rect, new _POINT(5, 3)));
        Assert.False(Win32.PtInRect(rect, new _POINT(3, 6)));
    }
}
