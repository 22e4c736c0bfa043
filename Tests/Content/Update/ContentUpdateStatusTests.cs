namespace Velquor.Tests.Content;

public sealed class ContentUpdateStatusTests : IDisposable
{
    private readonly LogLines _log = new();

    public void Dispose() => _log.Dispose();

    [Fact]
    public void Changes_are_logged_and_told_whatever_the_listeners_do()
    {
        var status = ContentUpdateStatus.Current;
        var told = new List<string>();
        ContentUpdateStatus.Changed += Tell;
        ContentUpdateStatus.Changed += Fail;
        try
        {
            status.Set(ContentUpdateState.Disabled, null, ContentUpdateError.None);
            status.Set(ContentUpdateState.Ready, "", ContentUpdateError.None);
            status.Set(ContentUpdateState.Failed, "why", ContentUpdateError.Network);
            status.SetVersion(null, null);
            status.SetProgress(1, 2);
        }
        finally
        {
            ContentUpdateStatus.Changed -= Tell;
            ContentUpdateStatus.Changed -= Fail;
        }
        Assert.Equal(["Disabled ", "Ready ", "Failed why", "Failed why"], told);
        Assert.Equal(["info Velquor: içerik — Ready", "warn Velquor: içerik — Network: why"], _log.Where(line => !line.StartsWith("error")));
        Assert.Equal((true, "", 1L, 2L), (status.IsFailed, status.Version, status.DownloadedBytes, status.TotalBytes));

        void Tell(ContentUpdateStatus now) => told.Add($"{now.State} {now.Message}");
        void Fail(ContentUpdateStatus now) => throw new InvalidOperationException();
    }
}
