namespace Velquor.Protocol;

/// <summary>Unpacks LZF: runs of plain bytes, and references to bytes that came before.</summary>
public static class Lzf
{
    /// <summary>Unpacks into <paramref name="output"/> and gives the number of bytes; 0 when the data are damaged or too long for it.</summary>
    public static int lzf_decompress(ReadOnlySpan<byte> input, Span<byte> output)
    {
        const int longReference = 7;
        var from = 0;
        var to = 0;
        while (from < input.Length)
        {
            int control = input[from++];
            var length = control >> 5;
            if (length == 0)
            {
                length = control + 1;
                if (length > input.Length - from || length > output.Length - to)
                    return 0;
                input.Slice(from, length).CopyTo(output[to..]);
                from += length;
                to += length;
                continue;
            }

            if (length == longReference)
            {
                if (from == input.Length)
                    return 0;
                length += input[from++];
            }
            length += 2;
            if (from == input.Length)
                return 0;
            var source = to - ((control & 31) << 8) - input[from++] - 1;
            if (source < 0 || length > output.Length - to)
                return 0;
            for (var end = to + length; to < end; to++) // one by one, as a reference may reach into what it writes
                output[to] = output[source++];
        }
        return to;
    }
}
