using System.Buffers.Binary;
using System.IO.Compression;

namespace Velquor.Protocol;

/// <summary>The payload of compressed frames: the size as 32 bits, then a raw deflate stream of exactly that many bytes.</summary>
public static class VelquorDeflate
{
    /// <summary>The largest packet that may travel compressed.</summary>
    public const int MaxSize = 65536;

    /// <summary>The packet, or null when the payload is damaged or announces more than <see cref="MaxSize"/>.</summary>
    public static byte[]? Decompress(byte[] bytes, int offset, int length)
    {
        if (length < 5)
            return null;
        var size = BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(offset));
        if (size is 0 or > MaxSize)
            return null;
        try
        {
            using var stream = new DeflateStream(new MemoryStream(bytes, offset + 4, length - 4), CompressionMode.Decompress);
            var packet = new byte[size];
            return stream.ReadAtLeast(packet, packet.Length, throwOnEndOfStream: false) == packet.Length && stream.ReadByte() < 0
                ? packet
                : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>The payload for a packet of 1 to <see cref="MaxSize"/> bytes.</summary>
    public static byte[] Compress(ReadOnlySpan<byte> packet)
    {
        if (packet.Length is 0 or > MaxSize)
            throw new ArgumentOutOfRangeException(nameof(packet), packet.Length, "A compressed packet has 1 to 65536 bytes.");
        var payload = new MemoryStream(packet.Length);
        Span<byte> size = stackalloc byte[4];
        BinaryPrimitives.WriteUInt32LittleEndian(size, (uint)packet.Length);
        payload.Write(size);
        using (var stream = new DeflateStream(payload, CompressionLevel.Fastest, leaveOpen: true))
            stream.Write(packet);
        return payload.ToArray();
    }
}
