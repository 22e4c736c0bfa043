using System.Numerics;

namespace Velquor.Tests.Practice;

/// <summary>The HUD for fingers, played with one.</summary>
public sealed class TouchHudTests : IDisposable
{
    private WholeClient? _client;

    public void Dispose()
    {
        _client?.Dispose();
        AppWindow.Insets = default;
    }

    [Theory]
    [InlineData(1920, 1080, 0)]
    [InlineData(2400, 1080, 100)]
    public void It_shows_in_the_world(int width, int height, int left)
    {
        var client = Start(new ClientSetup { Set = UiSet.Mobil, Touch = true, Size = (width, height), BeforeStart = () => AppWindow.Insets = new Vector4(left, 0, 0, 0) });
        client.EnterWorld();
        client.Wait(2);
        client.Say("Hello to all who are here");
        client.Picture($"touch/hud-{width}");
        client.Tap("btn_menu");
        client.Wait(0.2f);
        client.Picture($"touch/hud-{width}-menu");
    }

    private WholeClient Start(ClientSetup setup) => _client = new WholeClient(setup).Start();
}
