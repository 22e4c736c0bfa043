using System.Buffers.Binary;

namespace Velquor.Protocol;

/// <summary>What the player wants of the moves of others; the client sends it when the server agreed to take it.</summary>
public sealed class VelquorNetSettings
{
    public const byte Opcode = 0xF0;

    private const byte Format = 1;
    private const int Size = 6;

    /// <summary>How smoothly others move: 0 to 2.</summary>
    public byte MoveSmoothness { get; set; } = 2;

    /// <summary>How many players may be shown.</summary>
    public ushort VisibleCap { get; set; }

    public byte[] Write() => [Opcode, Format, MoveSmoothness, (byte)VisibleCap, (byte)(VisibleCap >> 8), 0];

    /// <summary>Reads the record; null for anything else.</summary>
    public static VelquorNetSettings? TryRead(ReadOnlySpan<byte> bytes) => bytes is [Opcode, Format, <= 2, ..] && bytes.Length == Size
        ? new VelquorNetSettings { MoveSmoothness = bytes[2], VisibleCap = BinaryPrimitives.ReadUInt16LittleEndian(bytes[3..]) }
        : null;
}
