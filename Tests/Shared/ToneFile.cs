/*
 * Builds a WAV file in memory: a header computed from the arguments, then one sine sample for each
 * channel of each frame, in the width asked for.
 */
using System.Text;

namespace Velquor.Tests;

/// <summary>Makes sound files for tests.</summary>
internal static class ToneFile
{
    /// <summary>A WAV file with 440 waves a second, half as loud as can be.</summary>
    public static byte[] Make(float seconds, int rate = 48_000, int channels = 1, int bits = 16)
    {
        int frames = (int)(seconds * rate), size = bits / 8;
        var stream = new MemoryStream();
        using var file = new BinaryWriter(stream, Encoding.ASCII);
        file.Write("RIFF    WAVEfmt "u8);
        file.Write(16);
        file.Write((short)(bits == 32 ? 3 : 1));
        file.Write((short)channels);
        file.Write(rate);
        file.Write(rate * channels * size);
        file.Write((short)(channels * size));
        file.Write((short)bits);
        file.Write("data"u8);
        file.Write(frames * channels * size);
        for (var i = 0; i < frames * channels; i++)
        {
            // Whole-number division gives all channels of a frame the same sample: with two, i = 6
            // and i = 7 both belong to frame 3.
            var sample = 0.5 * Math.Sin(Math.Tau * 440 * (i / channels) / rate);
            // Eight bits are unsigned around 128, while 16 and 24 take the upper bytes of a
            // little-endian int, for 16 those from index 2 on.
            if (bits == 32)
                file.Write((float)sample);
            else if (bits == 8)
                file.Write((byte)(128 + sample * 127));
            else
                file.Write(BitConverter.GetBytes((int)(sample * int.MaxValue)).AsSpan(4 - size));
        }
        return stream.ToArray();
    }
}
