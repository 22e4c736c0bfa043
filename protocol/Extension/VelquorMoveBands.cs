using System.Buffers.Binary;

namespace Velquor.Protocol;

/// <summary>How often the server tells of moves, by distance band.</summary>
public sealed class VelquorMoveBands
{
    public const byte Opcode = 0xF2;

    private const byte Format = 1;
    private const int MaxBands = 4;

    /// <summary>Milliseconds between two moves of a character, the nearest band first; 1 to 4 bands.</summary>
    public ushort[] IntervalMs { get; init; } = [];
    public ushort FlushMs { get; init; }
    public byte Flags { get; init; }

    public byte[] Write()
    {
        var writer = PacketWriter.Of(Opcode).U8(Format).U8((byte)IntervalMs.Length);
        foreach (var interval in IntervalMs)
            writer.U16(interval);
        return writer.U16(FlushMs).U8(Flags).ToArray();
    }

    /// <summary>Reads the record; false for anything else.</summary>
    public static bool TryRead(ReadOnlySpan<byte> bytes, out VelquorMoveBands bands)
    {
        bands = new VelquorMoveBands();
        if (bytes is not [Opcode, Format, >= 1 and <= MaxBands, ..] || bytes.Length != 2 * bytes[2] + 6)
            return false;
        var intervals = new ushort[bytes[2]];
        for (var i = 0; i < intervals.Length; i++)
            intervals[i] = BinaryPrimitives.ReadUInt16LittleEndian(bytes[(3 + 2 * i)..]);
        bands = new VelquorMoveBands
        {
            IntervalMs = intervals,
            FlushMs = BinaryPrimitives.ReadUInt16LittleEndian(bytes[^3..]),
            Flags = bytes[^1],
        };
        return true;
    }
}
