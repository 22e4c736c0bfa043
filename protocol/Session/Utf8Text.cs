namespace Velquor.Protocol;

/// <summary>Shortens texts in UTF-8.</summary>
internal static class Utf8Text
{
    /// <summary>At most <paramref name="max"/> bytes, without the first half of a character.</summary>
    public static ReadOnlySpan<byte> Cut(ReadOnlySpan<byte> bytes, int max)
    {
        if (bytes.Length <= max)
            return bytes;
        var end = max;
        while (end > 0 && (bytes[end] & 0xC0) == 0x80)
            end--;
        return bytes[..end];
    }
}
