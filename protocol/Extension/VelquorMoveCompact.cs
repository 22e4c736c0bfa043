using System.Buffers.Binary;

namespace Velquor.Protocol;

/// <summary>Many characters' moves in one record, grouped by how near they are to the player.</summary>
public static class VelquorMoveCompact
{
    public const byte Opcode = 0xF1;

    private const int EntrySize = 9;
    private const int IdBits = 14;

    /// <summary>One character's move.</summary>
    public struct Record
    {
        /// <summary>The character, in 14 bits.</summary>
        public ushort Id;

        /// <summary>The place, in tenths of a world unit.</summary>
        public ushort X, Z, Y;
        public short Speed;

        /// <summary>The move mode, 0 to 3.</summary>
        public byte Echo;

        /// <summary>The distance band, whose interval <see cref="VelquorMoveBands"/> tells.</summary>
        public byte Band;
    }

    /// <summary>Reads the moves one by one, without copying anything.</summary>
    public ref struct Reader
    {
        private ReadOnlySpan<byte> _rest;
        private int _left;
        private byte _band;

        public Reader(ReadOnlySpan<byte> bytes)
        {
            Error = bytes.IsEmpty || bytes[0] != Opcode;
            _rest = Error ? [] : bytes[1..];
        }

        /// <summary>Whether the record was damaged or cut short.</summary>
        public bool Error { get; private set; }

        /// <summary>The next move; false at the end and on an error.</summary>
        public bool Next(out Record move)
        {
            move = default;
            if (Error || (_left == 0 && !NextGroup()))
                return false;
            var id = BinaryPrimitives.ReadUInt16LittleEndian(_rest);
            move = new Record
            {
                Id = (ushort)(id & ((1 << IdBits) - 1)),
                Echo = (byte)(id >> IdBits),
                X = BinaryPrimitives.ReadUInt16LittleEndian(_rest[2..]),
                Z = BinaryPrimitives.ReadUInt16LittleEndian(_rest[4..]),
                Y = BinaryPrimitives.ReadUInt16LittleEndian(_rest[6..]),
                Speed = (sbyte)_rest[8],
                Band = _band,
            };
            _rest = _rest[EntrySize..];
            _left--;
            return true;
        }

        private bool NextGroup()
        {
            if (_rest.IsEmpty)
                return false;
            if (_rest.Length < 2 || _rest[1] == 0 || _rest.Length < 2 + EntrySize * _rest[1])
            {
                Error = true;
                return false;
            }
            (_band, _left) = (_rest[0], _rest[1]);
            _rest = _rest[2..];
            return true;
        }
    }

    /// <summary>The record for these moves; neighbours of one band share a group.</summary>
    public static byte[] Write(ReadOnlySpan<Record> moves)
    {
        var writer = new PacketWriter(1 + moves.Length * (EntrySize + 2)).U8(Opcode);
        while (!moves.IsEmpty)
        {
            var count = 1;
            while (count < moves.Length && count < byte.MaxValue && moves[count].Band == moves[0].Band)
                count++;
            writer.U8(moves[0].Band).U8((byte)count);
            foreach (ref readonly var move in moves[..count])
            {
                writer.U16((ushort)(move.Id & ((1 << IdBits) - 1) | move.Echo << IdBits));
                writer.U16(move.X).U16(move.Z).U16(move.Y).I8((sbyte)Math.Clamp(move.Speed, sbyte.MinValue, sbyte.MaxValue));
            }
            moves = moves[count..];
        }
        return writer.ToArray();
    }
}
