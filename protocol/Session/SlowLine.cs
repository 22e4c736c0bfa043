namespace Velquor.Protocol;

/// <summary>A line on which each message takes a tenth to a third of a second, for tests.</summary>
/// <remarks>It counts polls, not time: they go on also while a test waits for another player.</remarks>
public sealed class SlowLine(Random dice, double pollsPerSecond)
{
    private const double Shortest = 0.1, Longest = 1.0 / 3;

    private int Delay => (int)(pollsPerSecond * (Shortest + (Longest - Shortest) * dice.NextDouble()));

    /// <summary>One way of a connection. No message overtakes another.</summary>
    internal sealed class Way(SlowLine line)
    {
        private readonly Queue<(int Poll, byte[] Message, Action<byte[]> Arrive)> _underWay = new();
        private int _polls;

        public bool IsEmpty => _underWay.Count == 0;

        public void Enter(ReadOnlySpan<byte> message, Action<byte[]> arrive) =>
            _underWay.Enqueue((_polls + line.Delay, message.ToArray(), arrive));

        public void Poll()
        {
            _polls++;
            while (_underWay.TryPeek(out var next) && next.Poll <= _polls)
                Arrive();
        }

        /// <summary>The connection ends, and what is under way arrives before that.</summary>
        public void End()
        {
            while (!IsEmpty)
                Arrive();
        }

        private void Arrive()
        {
            var (_, message, arrive) = _underWay.Dequeue();
            arrive(message);
        }
    }
}
