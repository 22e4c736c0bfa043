using SkiaSharp;
using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>The real client and the real server, as far as a player gets.</summary>
public sealed class ScriptedRunTests(TestScreen screen) : IClassFixture<TestScreen>
{
    [Fact]
    public void A_player_starts_the_client_uses_its_window_and_closes_it()
    {
        using var client = new ClientProgram(screen, "client");
        client.Until("first frame");
        client.Keep("1-open");
        Assert.Equal(0, client.Close());
        Assert.DoesNotContain("Error:", client.Output);
    }
}
