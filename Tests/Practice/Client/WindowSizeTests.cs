namespace Velquor.Tests.Practice;

public sealed class WindowSizeTests
{
    [Fact]
    public void Dragging_the_windows_edge_leaves_no_pictures_of_the_sizes_in_between()
    {
        using var client = new WholeClient().Start();
        client.Until(() => client.LogInWindow.ServerInfoCount() > 0);
        client.Draw();
        client.Draw();
        var before = Targets();
        for (var width = 1200; width > 1000; width -= 20)
        {
            AppWindow.Resize(width, 768);
            client.Draw();
        }
        client.Draw();
        Assert.Equal(before, Targets());

        static int Targets()
        {
            var count = 0;
            World.Each(thing => count += thing is RenderTarget { Name: "frame" } ? 1 : 0);
            return count;
        }
    }
}
