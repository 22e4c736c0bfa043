/*
 * Builds a binary table in memory: the column count, the type code of each column, the row count,
 * then the cells row by row with nothing between them. The row count precedes the cells but is
 * known only at the end, so rows gather in a buffer of their own and ToArray puts the header
 * before them. Write takes columns and cells from the fields of a type; other callers construct a
 * writer, add rows and then call ToArray.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>Writes the tables that <see cref="TableReader"/> reads, from the types of their columns.</summary>
public sealed class TableWriter
{
    private readonly int[] _columns;
    private readonly MemoryStream _rows = new();
    private readonly BinaryWriter _cells;
    private int _rowCount;

    /// <summary>Begins a table; the columns are codes of <see cref="Q7BaseDef"/>, the first of them the key.</summary>
    public TableWriter(params int[] columns)
    {
        if (columns.Length is 0 or > TableReader.MaxColumns)
            throw new ArgumentException("A table has 1 to 1024 columns.", nameof(columns));
        // The array is kept, not copied, so it must not change while the writer is in use.
        _columns = columns;
        _cells = new BinaryWriter(_rows);
    }

    /// <summary>The whole table of typed rows.</summary>
    public static byte[] Write<T>(IEnumerable<T> rows) where T : class, new()
    {
        var table = new TableWriter(TableRow<T>.Columns);
        // A field that holds an array spreads over one cell for each element: an int[3] must fill
        // exactly three columns, or Add throws.
        foreach (var row in rows)
            table.Add([.. TableRow<T>.Fields.SelectMany(field => field.GetValue(row) is Array cells ? cells.Cast<object?>() : [field.GetValue(row)])]);
        return table.ToArray();
    }

    /// <summary>Appends a row; throws when a cell does not fit its column.</summary>
    public void Add(params object?[] cells)
    {
        if (cells.Length != _columns.Length)
            throw new ArgumentException($"A row of {_columns.Length} cells cannot have {cells.Length}.", nameof(cells));
        for (var i = 0; i < cells.Length; i++)
            Add(_columns[i], cells[i]);
        _rowCount++;
    }

    /// <summary>The whole table.</summary>
    public byte[] ToArray()
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(_columns.Length);
        foreach (var type in _columns)
            writer.Write(type);
        writer.Write(_rowCount);
        _cells.Flush();
        // WriteTo copies the whole buffer and leaves it as it is, so more rows may follow and
        // ToArray may be called again.
        _rows.WriteTo(file);
        return file.ToArray();
    }

    /// <summary>
    /// Null becomes 0 or "". Whole-number columns round fractions and throw OverflowException when
    /// out of range, as for 300 in a DT_BYTE column.
    /// </summary>
    private void Add(int type, object? cell)
    {
        var culture = CultureInfo.InvariantCulture;
        switch (type)
        {
            case Q7BaseDef.DT_CHAR: _cells.Write(Convert.ToSByte(cell, culture)); break;
            case Q7BaseDef.DT_BYTE: _cells.Write(Convert.ToByte(cell, culture)); break;
            case Q7BaseDef.DT_SHORT: _cells.Write(Convert.ToInt16(cell, culture)); break;
            case Q7BaseDef.DT_WORD: _cells.Write(Convert.ToUInt16(cell, culture)); break;
            case Q7BaseDef.DT_INT: _cells.Write(Convert.ToInt32(cell, culture)); break;
            case Q7BaseDef.DT_DWORD: _cells.Write(Convert.ToUInt32(cell, culture)); break;
            case Q7BaseDef.DT_FLOAT: _cells.Write(Convert.ToSingle(cell, culture)); break;
            case Q7BaseDef.DT_DOUBLE: _cells.Write(Convert.ToDouble(cell, culture)); break;
            case Q7BaseDef.DT_INT64: _cells.Write(Convert.ToInt64(cell, culture)); break;
            case Q7BaseDef.DT_STRING: AddText(Convert.ToString(cell, culture) ?? ""); break;
            default: throw new InvalidOperationException($"A column cannot have the type {type}.");
        }
    }

    private void AddText(string text)
    {
        var bytes = ClientCodePage.GetBytes(text);
        // A "?" that the text did not have stands for a lost character: "a?" passes with one on
        // each side.
        if (bytes.AsSpan().Count((byte)'?') != text.AsSpan().Count('?'))
            throw new ArgumentException($"The client code page lacks a character of \"{text}\".", nameof(text));
        // The length counts bytes, and no terminator follows.
        _cells.Write(bytes.Length);
        _cells.Write(bytes);
    }
}
