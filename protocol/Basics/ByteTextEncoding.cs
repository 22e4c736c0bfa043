using System.Text;

namespace Velquor.Protocol;

/// <summary>One character for each byte, of the same code. Every other UTF-16 unit is written as "?".</summary>
/// <remarks>The runtime's Latin-1 turns a letter it lacks into a similar one, and a surrogate pair into one byte; lengths in requests rely on one byte for each unit.</remarks>
internal sealed class ByteTextEncoding : Encoding
{
    public override string WebName => "iso-8859-1";

    public override bool IsSingleByte => true;

    public override int GetMaxByteCount(int charCount) => charCount;

    public override int GetMaxCharCount(int byteCount) => byteCount;

    public override int GetByteCount(char[] chars, int index, int count) => chars.AsSpan(index, count).Length;

    public override int GetByteCount(string s) => s.Length;

    public override int GetByteCount(ReadOnlySpan<char> chars) => chars.Length;

    public override int GetBytes(char[] chars, int charIndex, int charCount, byte[] bytes, int byteIndex) =>
        GetBytes(chars.AsSpan(charIndex, charCount), bytes.AsSpan(byteIndex));

    public override int GetBytes(ReadOnlySpan<char> chars, Span<byte> bytes)
    {
        if (bytes.Length < chars.Length)
            throw new ArgumentException("The text has more characters than the buffer has bytes.", nameof(bytes));
        for (var i = 0; i < chars.Length; i++)
            bytes[i] = chars[i] < 256 ? (byte)chars[i] : (byte)'?';
        return chars.Length;
    }

    public override int GetCharCount(byte[] bytes, int index, int count) => bytes.AsSpan(index, count).Length;

    public override int GetCharCount(ReadOnlySpan<byte> bytes) => bytes.Length;

    public override int GetChars(byte[] bytes, int byteIndex, int byteCount, char[] chars, int charIndex) =>
        Latin1.GetChars(bytes, byteIndex, byteCount, chars, charIndex);

    public override int GetChars(ReadOnlySpan<byte> bytes, Span<char> chars) => Latin1.GetChars(bytes, chars);
}
