namespace Velquor.Tests.Engine.Platforms;

public sealed class PlatformTests
{
    [Theory]
    [InlineData("https://example.org/a b?q=ş", "https://example.org/a%20b?q=%C5%9F")]
    [InlineData("HTTP://example.org", "http://example.org/")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("/etc/passwd", null)]
    [InlineData("C:\\Windows\\notepad.exe", null)]
    [InlineData("example.org", null)]
    [InlineData("javascript:alert(1)", null)]
    [InlineData("", null)]
    public void Only_addresses_of_the_web_reach_the_browser(string address, string? opened) => Assert.Equal(opened, Platform.WebAddress(address));

    [Theory]
    [InlineData("1.1.0", false)] // what Windows has of its own
    [InlineData("3.2.9600 NVIDIA 340.52", false)]
    [InlineData("3.3 (Core Profile) Mesa 22.3.6", true)]
    [InlineData("4.1 Metal - 88", true)]
    [InlineData(null, false)]
    public void A_context_can_be_too_old_to_draw_the_game(string? version, bool isNewEnough) =>
        Assert.Equal(isNewEnough, AppWindow.IsNewEnough(version));

    [Fact]
    public void Free_space_is_known_for_folders_that_are_still_to_be_made()
    {
        using var folder = new TempFolder();
        Assert.InRange(Platform.FreeDisk(folder["a/b/c"]), 1, long.MaxValue - 1);
        Assert.Equal(long.MaxValue, Platform.FreeDisk("\0"));
    }

    [Fact]
    public void A_replaced_file_is_whole_and_alone()
    {
        using var folder = new TempFolder();
        Files.Replace(folder["new/file"], "old"u8);
        Files.Replace(folder["new/file"], "new"u8);
        Assert.Equal("new", File.ReadAllText(folder["new/file"]));
        Directory.CreateDirectory(folder["new/taken"]);
        Assert.ThrowsAny<Exception>(() => Files.Replace(folder["new/taken"], "x"u8));
        Assert.Equal([folder["new/file"], folder["new/taken"]], Directory.GetFileSystemEntries(folder["new"]).Order());
    }
}
