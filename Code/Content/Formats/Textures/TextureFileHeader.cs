using System.Buffers.Binary;

namespace Velquor.Content.Formats;

/// <summary>Size and format of a texture file, taken from its first bytes without decoding it.</summary>
public readonly record struct TextureFileHeader(int Version, int Width, int Height, int D3DFormat, bool MipMap)
{
    /// <summary>The most bytes that a header takes: a name of 256 bytes and 24 others.</summary>
    public const int MaxBytes = 280;

    private const int MaxName = 256;
    private const int FixedBytes = 24;

    /// <summary>Reads the header from the first <paramref name="length"/> bytes of a file; false when they are no texture's.</summary>
    public static bool TryParse(byte[]? head, int length, out TextureFileHeader header)
    {
        header = default;
        if (head == null || length < FixedBytes || length > head.Length)
            return false;
        var name = BinaryPrimitives.ReadUInt32LittleEndian(head);
        if (name > MaxName || length < name + FixedBytes)
            return false;
        var tag = head.AsSpan(4 + (int)name);
        if (!tag.StartsWith("QTF"u8))
            return false;

        header = new TextureFileHeader(tag[3], Int32(tag, 4), Int32(tag, 8), Int32(tag, 12), Int32(tag, 16) != 0);
        return header is { Width: > 0, Height: > 0 };
    }

    /// <summary>Reads the header of the file at <paramref name="fullPath"/>; false when it is no texture or cannot be read.</summary>
    public static bool TryRead(string fullPath, out TextureFileHeader header)
    {
        header = default;
        try
        {
            var head = new byte[MaxBytes];
            using var file = new FileStream(fullPath, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
            return TryParse(head, file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false), out header);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static int Int32(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadInt32LittleEndian(bytes[at..]);
}
