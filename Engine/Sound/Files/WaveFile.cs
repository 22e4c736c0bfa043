/*
 * Reads WAV files without a decoder library. The constructor walks through the chunks once, takes
 * the format from "fmt " and keeps a slice of the first "data" that is not empty. Read turns that
 * slice into floats piece by piece, and Rewind only resets the place.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>Samples as whole numbers of 8 to 32 bits, or as floats.</summary>
internal sealed class WaveFile : SoundFile
{
    private const int Whole = 1, Floats = 3, Extended = 0xFFFE;

    private readonly ReadOnlyMemory<byte> data;
    private readonly int kind, size; // of a sample, in bytes
    /// <summary>
    /// Counted in samples of all channels together, not in frames or bytes.
    /// </summary>
    private int at;

    internal WaveFile(ReadOnlyMemory<byte> bytes)
    {
        var chunk = 12; // behind "RIFF", the size and "WAVE"
        while (chunk <= bytes.Length - 8)
        {
            var name = bytes.Span.Slice(chunk, 4);
            long length = BinaryPrimitives.ReadUInt32LittleEndian(bytes.Span[(chunk + 4)..]);
            // A chunk that claims more than the file holds gets what is left.
            var content = bytes.Slice(chunk + 8, (int)Math.Min(length, bytes.Length - chunk - 8));
            if (name.SequenceEqual("fmt "u8))
            {
                var format = new ByteCursor(content.Span);
                kind = format.Take<ushort>();
                Channels = format.Take<ushort>();
                Rate = format.Take<int>();
                format.Take<byte>(6);
                size = format.Take<ushort>() / 8;
                if (kind == Extended)
                {
                    format.Take<byte>(8);
                    kind = format.Take<ushort>();
                }
            }
            else if (name.SequenceEqual("data"u8) && data.IsEmpty)
            {
                data = content;
            }
            // A chunk of odd length has a filler byte behind it: 5 bytes in a chunk at 12 put the
            // next at 26. The cap keeps the sum within an int.
            chunk = (int)Math.Min(bytes.Length, chunk + 8 + length + (length & 1));
        }
        if (!(kind == Whole && size is >= 1 and <= 4 || kind == Floats && size == 4) || Channels == 0)
            throw new InvalidDataException($"WAV files of format {kind} with {size * 8} bits are not known.");
        Length = data.Length / size / Channels;
    }

    internal override int Read(float[] samples)
    {
        // A last frame that lacks a channel is left out, and at the end this is 0.
        var count = Math.Min(samples.Length / Channels, (data.Length / size - at) / Channels) * Channels;
        var from = data.Span.Slice(at * size, count * size);
        at += count;
        if (kind == Floats)
        {
            MemoryMarshal.Cast<byte, float>(from).CopyTo(samples);
            return count;
        }
        for (var i = 0; i < count; i++)
        {
            var sample = from[(i * size)..];
            // Three bytes go to the top of an int, so that the highest carries the sign: FF FF FF
            // becomes -256, just below silence.
            samples[i] = size switch
            {
                1 => (sample[0] - 128) / 128f,
                2 => BinaryPrimitives.ReadInt16LittleEndian(sample) / 32768f,
                3 => (sample[0] << 8 | sample[1] << 16 | sample[2] << 24) / 2147483648f,
                _ => BinaryPrimitives.ReadInt32LittleEndian(sample) / 2147483648f,
            };
        }
        return count;
    }

    internal override void Rewind() => at = 0;
}
