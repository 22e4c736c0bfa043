namespace Velquor.View;

/// <summary>A connection that the game has closed, but whose packets are still to reach the server. Nobody hears of its end.</summary>
internal sealed class Farewell(ZuNetClient client, List<byte[]> queue) : IDisposable
{
    private readonly double _start = Clock.Live;

    /// <summary>Moves it on; true when it has ended.</summary>
    public bool Poll(int timeoutMs)
    {
        client.Poll();
        if (client.IsOpen)
        {
            foreach (var packet in queue)
                client.Send(packet);
            queue.Clear();
        }
        var isDone = client.IsOpen ? client.IsDelivered : client.LastError.Length > 0;
        if (!isDone && (Clock.Live - _start) * 1000 < timeoutMs)
            return false;
        Dispose();
        return true;
    }

    public void Dispose() => client.Dispose();
}
