using Velquor.Practice.Server;

namespace Velquor.Bench;

/// <summary>A practice server on free ports that a thread of its own serves.</summary>
internal sealed class ServedRealm : IDisposable
{
    private readonly PracticeServer _server;
    private readonly CancellationTokenSource _end = new();
    private readonly Thread _thread;

    /// <param name="folder">The folder of its accounts.</param>
    /// <param name="isLively">Whether the players whom scripts play live there.</param>
    public ServedRealm(string folder, bool isLively = false)
    {
        _server = new PracticeServer(new ServerSettings { Port = 0, GamePort = 0, Data = folder, HasResidents = isLively });
        _thread = new Thread(Serve);
        _thread.Start();
    }

    /// <summary>The port for log-ins.</summary>
    public int Port => _server.Port;

    public void Dispose()
    {
        _end.Cancel();
        _thread.Join();
        _server.Dispose();
        _end.Dispose();
    }

    private void Serve()
    {
        while (!_end.IsCancellationRequested)
        {
            _server.Poll();
            Thread.Sleep(5);
        }
    }
}
