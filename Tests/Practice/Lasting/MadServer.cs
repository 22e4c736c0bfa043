namespace Velquor.Tests.Practice;

/// <summary>Says what servers have said, in any order, twice, cut and with other bytes, and sheer noise: the same for a seed.</summary>
internal sealed class MadServer(int seed)
{
    // Behind these the client is elsewhere, and loading a zone takes as long as thousands of other messages.
    private static readonly byte[] s_waysOut = [Packets.WIZ_SEL_CHAR, Packets.WIZ_ZONE_CHANGE, Packets.WIZ_SERVER_CHANGE];
    private const int MessagesToAWayOut = 2000;

    private readonly Random _random = new(seed);
    private readonly byte[][][] _usual = [.. MessageRecording.ByFeature().Where(group => !s_waysOut.Contains(group[0][0]))];
    private readonly byte[][][] _waysOut = [.. MessageRecording.ByFeature().Where(group => s_waysOut.Contains(group[0][0]))];
    private byte[] _last = [0];

    public byte[] Next()
    {
        switch (_random.Next(10))
        {
            case 0:
                return _last;
            case 1:
                return _last = Noise();
        }
        var message = OneOf(OneOf(_random.Next(MessagesToAWayOut) == 0 ? _waysOut : _usual));
        return _last = _random.Next(4) switch
        {
            0 => message,
            1 => message[.._random.Next(1, message.Length + 1)],
            2 => Altered(message),
            _ => Altered(message[.._random.Next(1, message.Length + 1)]),
        };
    }

    private T OneOf<T>(T[] choices) => choices[_random.Next(choices.Length)];

    private byte[] Noise()
    {
        var noise = new byte[_random.Next(1, 80)];
        _random.NextBytes(noise);
        noise[0] = s_waysOut.Contains(noise[0]) ? (byte)0 : noise[0];
        return noise;
    }

    // The opcode stays. A number is most wrong where it is very large or below zero.
    private byte[] Altered(byte[] message)
    {
        byte[] copy = [.. message];
        for (var changes = _random.Next(1, 5); changes > 0 && copy.Length > 1; changes--)
        {
            var run = copy.AsSpan(_random.Next(1, copy.Length));
            run = run[..Math.Min(run.Length, 1 << _random.Next(3))];
            switch (_random.Next(3))
            {
                case 0:
                    run.Fill(0xFF);
                    break;
                case 1:
                    run.Clear();
                    break;
                default:
                    _random.NextBytes(run);
                    break;
            }
        }
        return copy;
    }
}
