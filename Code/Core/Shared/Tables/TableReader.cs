using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Velquor.Core;

/// <summary>
/// Reads a game table cell by cell: the number of columns, their types, the number of rows, then row after row without
/// gaps; a text is its length and its bytes. Throws <see cref="Q7RuntimeError"/> where the bytes are no table.
/// </summary>
public sealed class TableReader
{
    internal const int MaxColumns = 1024;

    // Each byte of the client code page as the character that game texts have for it.
    private static readonly string s_Characters =
        string.Concat(Enumerable.Range(0, 256).Select(b => Q7Lang.ToGame(ClientCodePage.ToUnicode((byte)b).ToString())));

    private readonly byte[] _data;
    private readonly int[] _columns;
    private int _at;

    /// <summary>Reads the header of the table that begins at <paramref name="start"/> and goes to the end of the bytes.</summary>
    public TableReader(byte[] data, int start = 0)
    {
        _data = data;
        _at = start;

        var columns = ReadInt32();
        if (columns is < 1 or > MaxColumns || columns > Left / 4)
            throw new Q7RuntimeError($"a table cannot have {columns} columns");
        _columns = new int[columns];
        var smallestRow = 0;
        for (var i = 0; i < columns; i++)
        {
            _columns[i] = ReadInt32();
            smallestRow += SmallestCell(_columns[i]);
        }

        RowCount = ReadInt32();
        if (RowCount < 0 || RowCount > Left / smallestRow)
            throw new Q7RuntimeError($"{RowCount} rows do not fit into {Left} bytes");
    }

    /// <summary>The type of each column, a code of <see cref="Q7BaseDef"/>.</summary>
    public ReadOnlySpan<int> Columns => _columns;

    public int RowCount { get; }

    private int Left => _data.Length - _at;

    public sbyte ReadInt8() => (sbyte)Take(1)[0];

    public byte ReadUInt8() => Take(1)[0];

    public short ReadInt16() => BinaryPrimitives.ReadInt16LittleEndian(Take(2));

    public ushort ReadUInt16() => BinaryPrimitives.ReadUInt16LittleEndian(Take(2));

    public int ReadInt32() => BinaryPrimitives.ReadInt32LittleEndian(Take(4));

    public uint ReadUInt32() => BinaryPrimitives.ReadUInt32LittleEndian(Take(4));

    public long ReadInt64() => BinaryPrimitives.ReadInt64LittleEndian(Take(8));

    public float ReadSingle() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));

    public double ReadDouble() => BinaryPrimitives.ReadDoubleLittleEndian(Take(8));

    /// <summary>A text in the in-game form of <see cref="Q7Lang"/>.</summary>
    public string ReadText()
    {
        var bytes = ReadTextBytes();
        if (bytes.IsEmpty)
            return "";
        if (!bytes.ContainsAnyInRange((byte)0x80, (byte)0xFF))
            return Encoding.ASCII.GetString(bytes);
        return string.Create(bytes.Length, bytes, static (text, bytes) =>
        {
            for (var i = 0; i < text.Length; i++)
                text[i] = s_Characters[bytes[i]];
        });
    }

    /// <summary>A text as it is stored, in the client code page.</summary>
    public ReadOnlySpan<byte> ReadTextBytes() => Take(ReadInt32());

    /// <summary>A cell of any type.</summary>
    public object Read(int type) => type switch
    {
        Q7BaseDef.DT_CHAR => ReadInt8(),
        Q7BaseDef.DT_BYTE => ReadUInt8(),
        Q7BaseDef.DT_SHORT => ReadInt16(),
        Q7BaseDef.DT_WORD => ReadUInt16(),
        Q7BaseDef.DT_INT => ReadInt32(),
        Q7BaseDef.DT_DWORD => ReadUInt32(),
        Q7BaseDef.DT_STRING => ReadText(),
        Q7BaseDef.DT_FLOAT => ReadSingle(),
        Q7BaseDef.DT_DOUBLE => ReadDouble(),
        Q7BaseDef.DT_INT64 => ReadInt64(),
        _ => throw UnknownType(type),
    };

    /// <summary>Passes over numbers that stand side by side and gives the place of the first, for <see cref="NumberAt"/>.</summary>
    internal int TakeNumbers(int length)
    {
        Take(length);
        return _at - length;
    }

    /// <summary>A number that <see cref="TakeNumbers"/> found to be there.</summary>
    internal TNumber NumberAt<TNumber>(int place) where TNumber : unmanaged =>
        Unsafe.ReadUnaligned<TNumber>(ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(_data), place));

    /// <summary>The key of the row that comes next, which stays unread.</summary>
    internal uint PeekKey() => Left < 4 ? 0 : BinaryPrimitives.ReadUInt32LittleEndian(_data.AsSpan(_at));

    /// <summary>Tells that all rows were read; bytes left over make the table a damaged one.</summary>
    public void Finish()
    {
        if (Left != 0)
            throw new Q7RuntimeError($"{Left} bytes are left after the last row");
    }

    /// <summary>The width of a column's cells; of a text, that of its length.</summary>
    internal static int SmallestCell(int type) => type switch
    {
        Q7BaseDef.DT_CHAR or Q7BaseDef.DT_BYTE => 1,
        Q7BaseDef.DT_SHORT or Q7BaseDef.DT_WORD => 2,
        Q7BaseDef.DT_INT or Q7BaseDef.DT_DWORD or Q7BaseDef.DT_FLOAT or Q7BaseDef.DT_STRING => 4,
        Q7BaseDef.DT_DOUBLE or Q7BaseDef.DT_INT64 => 8,
        _ => throw UnknownType(type),
    };

    private static Q7RuntimeError UnknownType(int type) => new($"a column cannot have the type {type}");

    // Part of every read, and therefore of the loop over a whole table: the failure stands apart to keep it small.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private ReadOnlySpan<byte> Take(int length)
    {
        if ((uint)length > (uint)Left)
            Refuse();
        var bytes = _data.AsSpan(_at, length);
        _at += length;
        return bytes;
    }

    private static void Refuse() => throw new Q7RuntimeError("the table ends too early");
}
