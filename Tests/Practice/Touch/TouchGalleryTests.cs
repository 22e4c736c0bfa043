namespace Velquor.Tests.Practice;

/// <summary>
/// Every window on four screens of phones, in both languages: what a finger presses, and what is to be read. It measures, and takes pictures only by name:
/// WINDOW=re_help ./test TouchGallery leaves them in artifacts/pictures/touch. The limits stand in <see cref="TouchFaults"/>, what may miss them in
/// <see cref="TouchExceptions"/>.
/// </summary>
public sealed class TouchGalleryTests
{
    [Theory]
    [InlineData(2400, 1080, 100, 0)]
    [InlineData(2400, 1080, 0, 100)]
    [InlineData(1920, 1080, 0, 0)]
    [InlineData(1024, 768, 0, 0)]
    public void Every_window_can_be_read_and_pressed(int width, int height, int left, int right)
    {
        var exhibits = Exhibit.Chosen();
        Assert.True(exhibits.Length > 0, $"No window has \"{Exhibit.Wanted}\" in its name.");

        using var gallery = new TouchGallery(width, height, left, right);
        foreach (var language in Q7Lang.LanguageCodes)
            gallery.Show(exhibits, language, Exhibit.Wanted.Length == 0 ? null : $"touch/{width}x{height}{(right > 0 ? "-right" : "")}");
        var faults = gallery.Faults.Where(fault => !TouchExceptions.Allows(fault)).ToArray();
        if (faults.Length > 0)
            Assert.Fail(string.Join('\n', faults));
    }
}
