/*
 * Writes a text as a two-byte length and its UTF-8 bytes, and several as a four-byte count
 * followed by each.
 */
using System.Text;

namespace Ombra;

/// <summary>What <see cref="ByteCursor"/> takes beside plain numbers.</summary>
internal static class TextWriting
{
    /// <exception cref="InvalidDataException">The text is too long.</exception>
    internal static void WriteText(this BinaryWriter writer, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        // Bytes count, not characters. A text beyond this limit has over 20,000 characters, so
        // cutting it at 40 stays in range.
        if (bytes.Length > ushort.MaxValue)
            throw new InvalidDataException($"A text of {bytes.Length} bytes is too long: \"{text[..40]}...\"");
        writer.Write((ushort)bytes.Length);
        writer.Write(bytes);
    }

    internal static void WriteTexts(this BinaryWriter writer, IReadOnlyCollection<string> texts)
    {
        writer.Write(texts.Count);
        foreach (var text in texts)
            writer.WriteText(text);
    }
}
