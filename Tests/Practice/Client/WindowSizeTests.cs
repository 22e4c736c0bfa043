/*
 * Checks that TargetPool gives up a render target of one size once frames take another size
 * instead.
 */
namespace Velquor.Tests.Practice;

public sealed class WindowSizeTests
{
    [Fact]
    public void Dragging_the_windows_edge_keeps_no_pictures_of_the_sizes_in_between()
    {
        using var client = new WholeClient().Start();
        client.Draw();
        var first = Frame(800);
        TargetPool.Return(800, 600); // no frame took it, but the next may
        Assert.True(first.Alive);
        var second = Frame(790);
        Assert.Equal((false, true), (first.Alive, second.Alive));

        RenderTarget Frame(int width)
        {
            // A step before and after keeps taking and returning within a frame of its own, as the
            // pool's clearing is tied to frames.
            client.Step();
            var target = TargetPool.Take(width, 600, depth: true, hdr: false);
            TargetPool.Return(width, 600);
            client.Step();
            return target;
        }
    }
}
