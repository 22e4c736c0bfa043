namespace Velquor.Tests.View;

public sealed class UpdateTextTests
{
    [Theory]
    [InlineData(12 << 20, 80 << 20, 1.5 * 1048576, "7", "12.0 / 80.0 MB  %15  1.5 MB/sn  sürüm 7")]
    [InlineData(12 << 20, 80 << 20, 500 * 1024, "", "12.0 / 80.0 MB  %15  500 KB/sn")]
    [InlineData(0, 1, 1024, "", "0.0 / 0.0 MB  %0")]
    [InlineData(0, 0, 9999, "7", "sürüm 7")]
    [InlineData(0, 0, 0, "", "")]
    public void Progress_is_told_in_megabytes_per_cent_and_speed(long done, long total, double speed, string version, string text) =>
        Assert.Equal(text, ContentUpdateScreen.ProgressText(done, total, speed, version));
}
