using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using K4os.Compression.LZ4;

namespace Ombra;

/// <summary>
/// Bytes as an LZ4 block. The library packs them. Most are unpacked while the program starts, when the runtime has optimised none of the library's
/// loops yet, so a decoder of our own does that.
/// </summary>
internal static unsafe class PackedBlock
{
    /// <summary>No block holds more bytes for each of its own.</summary>
    internal const int MostTimes = byte.MaxValue;

    private const int ShortestMatch = 4, LongField = 15, Wide = 16;

    /// <summary>The block, or null when it would be longer than <paramref name="most"/> bytes.</summary>
    internal static byte[]? Pack(ReadOnlySpan<byte> bytes, int most)
    {
        var block = new byte[most];
        var length = LZ4Codec.Encode(bytes, block, LZ4Level.L09_HC);
        return length > 0 ? block[..length] : null;
    }

    /// <summary>Fills <paramref name="into"/>; false when the block holds another number of bytes, or is none.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal static bool Unpack(ReadOnlySpan<byte> block, Span<byte> into)
    {
        fixed (byte* blockStart = block, start = into)
        {
            byte* from = blockStart, fromEnd = from + block.Length, to = start, toEnd = to + into.Length;
            while (from < fromEnd)
            {
                // A part is a byte with two lengths, some new bytes, and how far back lies what follows them.
                int lengths = *from++;
                long fresh = lengths >> 4;
                if (fresh == LongField)
                    fresh += More(ref from, fromEnd);
                if (fresh > fromEnd - from || fresh > toEnd - to)
                    return false;
                if (fresh <= Wide && fromEnd - from >= Wide && toEnd - to >= Wide)
                    Vector128.Load(from).Store(to);
                else
                    Buffer.MemoryCopy(from, to, fresh, fresh);
                from += fresh;
                to += fresh;
                if (from == fromEnd)
                    return to == toEnd;

                if (fromEnd - from < sizeof(ushort))
                    return false;
                int back = Unsafe.ReadUnaligned<ushort>(from);
                from += sizeof(ushort);
                long match = lengths & LongField;
                if (match == LongField)
                    match += More(ref from, fromEnd);
                match += ShortestMatch;
                if (back == 0 || back > to - start || match > toEnd - to)
                    return false;
                if (match <= Wide && back >= Wide && toEnd - to >= Wide)
                    Vector128.Load(to - back).Store(to);
                else
                    Repeat(to, back, match);
                to += match;
            }
            return false;
        }
    }

    // A length too large for its half of a byte goes on in whole ones.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static long More(ref byte* from, byte* end)
    {
        long sum = 0;
        for (int more = byte.MaxValue; more == byte.MaxValue && from < end; sum += more)
            more = *from++;
        return sum;
    }

    // What it copies may reach into what it writes: then the same bytes follow again and again, and each copy can be twice as long.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Repeat(byte* to, long back, long count)
    {
        var from = to - back;
        while (count > 0)
        {
            var length = Math.Min(to - from, count);
            Buffer.MemoryCopy(from, to, length, length);
            to += length;
            count -= length;
        }
    }
}
