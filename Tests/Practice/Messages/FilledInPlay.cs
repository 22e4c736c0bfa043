namespace Velquor.Tests.Practice;

/// <summary>The fields in which the clients of all tests have found something else than 0, in messages that the server sent in play.</summary>
internal static class FilledInPlay
{
    private const int Codes = 8;

    private static readonly HashSet<string> s_fields = [];
    private static readonly HashSet<long> s_ways = [];

    // A test may go on in another thread than it began in.
    [ThreadStatic]
    private static ByteBuffer? s_message;

    [ThreadStatic]
    private static long s_way;

    public static IReadOnlyCollection<string> Fields => s_fields;

    public static void Begin()
    {
        lock (s_fields)
            s_ways.Clear(); // or the tests before would decide what counts
        ByteBuffer.ReadFound = Note;
    }

    public static void End() => ByteBuffer.ReadFound = null;

    /// <summary>Until its end nothing is noted: of what a test makes up, or of what the server reads.</summary>
    public static Pause LeaveOut() => new(ByteBuffer.ReadFound);

    // Asking who reads takes long, so it is done once in each test for each way through a message: the codes at its front and the widths of what was read.
    private static void Note(ByteBuffer message, int at, int length)
    {
        var bytes = message.contents.Slice(at, length);
        if (message != s_message || at == 0)
            (s_message, s_way) = (message, 0);
        var isCode = length == 1 && (at < Codes || bytes[0] < Codes);
        s_way = s_way * 1_000_003 + (isCode ? bytes[0] : 1000 + Math.Min(length, 9));
        if (!bytes.ContainsAnyExcept((byte)0))
            return;
        lock (s_fields)
        {
            if (!s_ways.Contains(s_way) && MessageField.Present() is { } field)
            {
                s_ways.Add(s_way);
                s_fields.Add(field);
            }
        }
    }

    // No object, since frames are measured in which nothing may be allocated.
    public readonly struct Pause : IDisposable
    {
        private readonly Action<ByteBuffer, int, int>? _usual;

        public Pause(Action<ByteBuffer, int, int>? usual)
        {
            _usual = usual;
            ByteBuffer.ReadFound = null;
        }

        public void Dispose() => ByteBuffer.ReadFound = _usual;
    }
}
