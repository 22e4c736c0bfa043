using System.Text;

namespace Velquor.Practice.Builder;

/// <summary>Samples of a sound that is being made. One that goes round has what rings on after its end at its beginning, so it can repeat without a gap.</summary>
internal sealed class Recording(int length, int channels, bool round)
{
    /// <summary>Samples a second.</summary>
    public const int Rate = 32000;

    private const int EchoSeconds = 3;

    // How far apart the walls of the room are, for the left and the right ear.
    private static readonly int[][] s_walls = [[1117, 1277, 1423, 1559], [1163, 1301, 1481, 1601]];

    private readonly float[][] _channels = [.. Enumerable.Range(0, channels).Select(_ => new float[length])];

    /// <summary>Adds a tone.</summary>
    /// <param name="tone">Its samples.</param>
    /// <param name="start">In seconds.</param>
    /// <param name="side">-1 is left, 1 is right; of no account to a sound of one channel.</param>
    public void Add(float[] tone, double start, double side)
    {
        var first = (int)(start * Rate);
        for (var c = 0; c < channels; c++)
        {
            var share = channels == 1 ? 1 : (float)Math.Sqrt((1 + (c == 0 ? -side : side)) / 2);
            var samples = _channels[c];
            for (int i = 0, at = first; i < tone.Length; i++, at++)
            {
                if (at >= length)
                {
                    if (!round)
                        break;
                    at %= length;
                }
                samples[at] += tone[i] * share;
            }
        }
    }

    /// <summary>Adds what a room gives back of the sound.</summary>
    public void AddRoom(double share)
    {
        for (var c = 0; c < channels; c++)
        {
            var samples = _channels[c];
            var answer = new float[length];
            foreach (var wall in s_walls[c])
            {
                var way = new float[wall];
                var at = 0;
                var dull = 0f;
                // What rings on from the end fills the room before the beginning.
                for (var i = round ? -Math.Min(length, EchoSeconds * Rate) : 0; i < length; i++)
                {
                    dull += (way[at] - dull) * 0.6f;
                    if (i >= 0)
                        answer[i] += dull;
                    way[at] = samples[i < 0 ? i + length : i] + dull * 0.8f;
                    at = at + 1 < wall ? at + 1 : 0;
                }
            }
            for (var i = 0; i < length; i++)
                samples[i] += answer[i] * (float)share / s_walls[c].Length;
        }
    }

    /// <summary>The sound as a WAV file of 16 bits whose loudest sample is the volume, from 0 to 1.</summary>
    public byte[] ToWave(double volume)
    {
        var scale = volume * short.MaxValue / Math.Max(1e-6, _channels.Max(c => c.Max(MathF.Abs)));
        var data = new MemoryStream();
        using var file = new BinaryWriter(data, Encoding.ASCII);
        var bytes = length * channels * 2;
        file.Write("RIFF"u8);
        file.Write(36 + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)channels);
        file.Write(Rate);
        file.Write(Rate * channels * 2);
        file.Write((short)(channels * 2));
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(bytes);
        for (var i = 0; i < length; i++)
        {
            foreach (var channel in _channels)
                file.Write((short)Math.Round(channel[i] * scale));
        }
        return data.ToArray();
    }
}
