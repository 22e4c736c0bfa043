namespace Velquor.Tests.Practice;

// Several clients in one process: each frame is played by all of them, one after the other.
internal sealed partial class WholeClient
{
    /// <summary>The frames of the others who play in this client's realm.</summary>
    public Action? FellowsPlay { get; set; }

    /// <summary>A client within the statics of a <see cref="Fellow"/>. Both sides know what the system has, and nothing else, of the same name.</summary>
    public static (object Client, Action PlayFrame, Action Poll) Join(
        object? setup, float frameTime, string content, int port, int gamePort, TimeProvider clock, Action poll, Action round)
    {
        var own = (ClientSetup?)setup ?? new ClientSetup();
        var client = new WholeClient(own with { FrameTime = frameTime, Content = content }, new ServerHost(port, gamePort, clock, poll), round);
        return (client, () =>
        {
            if (client._isRunning)
                client.PlayFrame();
        }, PollNet);
    }
}
