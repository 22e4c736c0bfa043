namespace Velquor.Tests.Core;

public class CrtTests
{
    /// <summary>
    /// 4294967295 is 2^32 - 1, whose low 32 bits read as a signed number are -1. A sign without
    /// digits gives 0.
    /// </summary>
    [Theory]
    [InlineData("  -42abc", -42)]
    [InlineData("+", 0)]
    [InlineData("", 0)]
    [InlineData("4294967295", -1)]
    [InlineData("99999999999999999999", 1410065407)]
    public void Whole_numbers_are_read_as_far_as_they_go_and_wrap(string text, int value) => Assert.Equal(value, GameProcMainCrt.atoi(text));

    /// <summary>
    /// An e with no digits after it ends the number, so 1.5e is 1.5; with none before it there is
    /// no number, so e5 is 0.
    /// </summary>
    [Theory]
    [InlineData("1.5e", 1.5)]
    [InlineData(".5", 0.5)]
    [InlineData("e5", 0)]
    [InlineData(" -2.5E+3x", -2500)]
    [InlineData("7.", 7)]
    public void Numbers_are_read_as_far_as_they_go(string text, double value) => Assert.Equal(value, GameProcMainCrt.atof(text));

    [Theory]
    [InlineData("", -1, "")]
    [InlineData("/", -1, "")]
    [InlineData("hello", 0, "")]
    [InlineData("/w  Ada  hi", 3, "w|Ada|hi")]
    [InlineData("/a b c d e", 4, "a|b|c|d")]
    public void Commands_are_split_into_four_words_at_most(string text, int count, string words)
    {
        var found = GameDef.NewStringArray(4);
        Assert.Equal(count, GameProcMainCrt.sscanf_cmd(text, found));
        // The array has four slots, so the empty ones at the end are trimmed off.
        Assert.Equal(words, string.Join('|', found).TrimEnd('|'));
    }

    [Fact]
    public void Paths_are_taken_apart_and_put_together()
    {
        Assert.Equal("c.d", GameProcMainCrt._splitpath_fname(@"a/b\c.d.e"));
        Assert.Equal("name", GameProcMainCrt._splitpath_fname("name"));
        // One letter of the drive is used, and a missing backslash or dot is added; the next case
        // shows that one already there is not doubled.
        Assert.Equal(@"c:dir\file.txt", GameProcMainCrt._makepath("cd", "dir", "file", "txt"));
        Assert.Equal("dir/file.txt", GameProcMainCrt._makepath("", "dir/", "file", ".txt"));
    }

    [Theory]
    [InlineData("12 -3.5e2 abc", "%d %f %s", 3, "12|-3.5e2|abc", "")]
    [InlineData("abc", "%d", 0, "", "abc")]
    [InlineData("", "%d", -1, "", "")]
    [InlineData("7.e", "%f", 1, "7.", "e")]
    [InlineData("size: 5 x", "size: %d %d", 1, "5", "x")]
    [InlineData("5", "%d %d", 1, "5", "")]
    public void Data_files_are_scanned_by_a_format(string text, string format, int count, string tokens, string rest)
    {
        var file = new __CrtTextFile(Utilities.Enc.GetBytes(text));
        var found = new List<string>();
        Assert.Equal(count, file.fscanf(format, found));
        Assert.Equal(tokens, string.Join('|', found));
        // Reads on from where the first scan stopped. The list is started afresh, or the earlier
        // tokens would be in the text too.
        file.fscanf("%s", found);
        Assert.Equal(rest, string.Concat(found));
    }

    [Fact]
    public void A_bit_set_has_room_for_its_count()
    {
        using var set = new CBitset();
        set.Resize(32);
        // 32 / 32 + 1 = 2 words, so bit 32 itself has a place, in the second.
        Assert.Equal(2, set.m_size);
        set.Set(32);
        set.Set(3);
        set.Clear(3);
        Assert.Equal((false, true), (set.On(3) != 0, set.On(32) != 0));
        set.Resize(32);
        Assert.Equal(0u, set.On(32));
    }
}
