using System.Buffers.Binary;

namespace Velquor.Protocol;

/// <summary>Builds a message field by field, little-endian, growing as needed. <see cref="Packet"/> reads it.</summary>
public sealed class PacketWriter
{
    private byte[] _bytes;

    /// <summary>An empty writer with room for <paramref name="capacity"/> bytes.</summary>
    public PacketWriter(int capacity = 64) => _bytes = new byte[capacity];

    /// <summary>A message that begins with its opcode.</summary>
    public static PacketWriter Of(byte opcode) => new PacketWriter().U8(opcode);

    /// <summary>The number of bytes written.</summary>
    public int Length { get; private set; }

    /// <summary>The bytes written; valid until the next write.</summary>
    public ReadOnlySpan<byte> Written => _bytes.AsSpan(0, Length);

    /// <summary>The array that begins with the bytes written; valid until the next write.</summary>
    public byte[] Buffer => _bytes;

    /// <summary>A copy of the bytes written.</summary>
    public byte[] ToArray() => Written.ToArray();

    /// <summary>Begins anew and keeps the room.</summary>
    public void Clear() => Length = 0;

    public PacketWriter U8(byte value)
    {
        Next(1)[0] = value;
        return this;
    }

    public PacketWriter I8(sbyte value) => U8((byte)value);

    public PacketWriter U16(ushort value)
    {
        BinaryPrimitives.WriteUInt16LittleEndian(Next(2), value);
        return this;
    }

    public PacketWriter I16(short value) => U16((ushort)value);

    public PacketWriter U32(uint value)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(Next(4), value);
        return this;
    }

    public PacketWriter I32(int value) => U32((uint)value);

    public PacketWriter U64(ulong value)
    {
        BinaryPrimitives.WriteUInt64LittleEndian(Next(8), value);
        return this;
    }

    public PacketWriter F32(float value)
    {
        BinaryPrimitives.WriteSingleLittleEndian(Next(4), value);
        return this;
    }

    public PacketWriter Bytes(ReadOnlySpan<byte> bytes)
    {
        bytes.CopyTo(Next(bytes.Length));
        return this;
    }

    /// <summary>Zeros, for fields that the client skips.</summary>
    public PacketWriter Skip(int count)
    {
        Next(count).Clear();
        return this;
    }

    /// <summary>A text of at most 255 bytes behind a one-byte length, in the client code page.</summary>
    public PacketWriter Text8(string? text)
    {
        var bytes = ClientCodePage.GetBytes(text);
        var length = Math.Min(bytes.Length, byte.MaxValue);
        return U8((byte)length).Bytes(bytes.AsSpan(0, length));
    }

    /// <summary>A text of at most 65535 bytes behind a two-byte length, in the client code page.</summary>
    public PacketWriter Text16(string? text)
    {
        var bytes = ClientCodePage.GetBytes(text);
        var length = Math.Min(bytes.Length, ushort.MaxValue);
        return U16((ushort)length).Bytes(bytes.AsSpan(0, length));
    }

    private Span<byte> Next(int count)
    {
        if (_bytes.Length - Length < count)
            Array.Resize(ref _bytes, Math.Max(Length + count, 2 * _bytes.Length));
        Length += count;
        return _bytes.AsSpan(Length - count, count);
    }
}
