using System.Globalization;
using System.Reflection;
using System.Text;

namespace Velquor.Practice.Builder;

/// <summary>One CSV file of a game table. Its first line names the columns; those that it lacks get their defaults.</summary>
/// <remarks>
/// A column "szName.tr" has the Turkish texts of "szName"; where it is empty, the English ones stand. The values of an array
/// column are parted by ";". A table with hundreds of columns may lie on its side: a line for each column, and a row for each
/// key in the first line. Lines that begin with "#" are notes.
/// </remarks>
internal sealed class TableSheet
{
    private const string Turkish = ".tr";

    private readonly string _file;
    private readonly string[] _header;
    private readonly List<(int Line, string[] Cells)> _rows = [];

    public TableSheet(string file, string[] lines)
    {
        _file = file;
        for (var i = 0; i < lines.Length; i++)
        {
            if (!string.IsNullOrWhiteSpace(lines[i]) && !lines[i].StartsWith('#'))
                _rows.Add((i + 1, Cells(lines[i], i + 1)));
        }
        if (_rows.Count > 0 && _rows[0].Cells is { Length: > 1 } first && char.IsAsciiDigit(first[1].FirstOrDefault()))
            Turn();
        _header = _rows.Count > 0 ? _rows[0].Cells : [];
        _rows.RemoveRange(0, Math.Min(1, _rows.Count));
    }

    /// <summary>Whether the table lies on its side.</summary>
    public bool IsTurned { get; private set; }

    /// <summary>The names of its columns.</summary>
    public IReadOnlyList<string> Columns => _header;

    /// <summary>The rows with their lines, and with the texts of one language.</summary>
    public IEnumerable<(int Line, T Row)> Rows<T>(bool turkish) where T : class, new()
    {
        var columns = Array.ConvertAll(_header, Column<T>);
        return _rows.Select(row => (row.Line, Row<T>(columns, row.Line, row.Cells, turkish)));
    }

    /// <summary>Gives a row what this file has in another of the same key.</summary>
    public void CopyColumns<T>(T from, T to)
    {
        foreach (var column in _header.Select(Column<T>))
            column.SetValue(to, column.GetValue(from));
    }

    public string Place(int line) => $"{_file}({line})";

    public InvalidDataException Fault(int line, string fault) => new($"{Place(line)}: {fault}.");

    private T Row<T>(FieldInfo[] columns, int line, string[] cells, bool turkish) where T : class, new()
    {
        if (cells.Length > _header.Length)
            throw Fault(line, $"{cells.Length} cells, but only {_header.Length} columns");
        var row = new T();
        for (var i = 0; i < cells.Length; i++)
        {
            if (cells[i].Length == 0 || !turkish && _header[i].EndsWith(Turkish, StringComparison.Ordinal))
                continue;
            try
            {
                Set(columns[i], row, cells[i]);
            }
            catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
            {
                throw Fault(line, $"{_header[i]} cannot be \"{cells[i]}\": {e.Message.TrimEnd('.')}");
            }
        }
        return row;
    }

    private static void Set(FieldInfo column, object row, string cell)
    {
        if (column.GetValue(row) is not Array values)
        {
            column.SetValue(row, Value(cell, column.FieldType));
            return;
        }
        var parts = cell.Split(';');
        if (parts.Length > values.Length)
            throw new FormatException($"at most {values.Length} values");
        for (var i = 0; i < parts.Length; i++)
            values.SetValue(Value(parts[i].Trim(), column.FieldType.GetElementType()!), i);
    }

    private static object Value(string text, Type type)
    {
        if (type == typeof(string) && ClientCodePage.GetBytes(text).Count(b => b == '?') != text.Count(c => c == '?'))
            throw new FormatException("the game's code page lacks a character");
        return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }

    private FieldInfo Column<T>(string name)
    {
        var field = name.EndsWith(Turkish, StringComparison.Ordinal) ? name[..^Turkish.Length] : name;
        return typeof(T).GetField(field) ?? throw Fault(1, $"{typeof(T).Name} has no column {field}");
    }

    private void Turn()
    {
        var turned = Enumerable.Range(0, _rows[0].Cells.Length)
            .Select(i => (i + 1, _rows.Select(row => row.Cells.ElementAtOrDefault(i) ?? "").ToArray())).ToList();
        _rows.Clear();
        _rows.AddRange(turned);
        IsTurned = true;
    }

    // Quotes keep commas and blanks; a quote inside them is doubled.
    private string[] Cells(string text, int line)
    {
        var cells = new List<string>();
        var cell = new StringBuilder();
        var at = 0;
        while (at <= text.Length)
        {
            var comma = text.IndexOf(',', at);
            var end = comma < 0 ? text.Length : comma;
            if (text.AsSpan(at).TrimStart() is not ['"', ..])
            {
                if (text.AsSpan(at, end - at).Contains('"'))
                    throw Fault(line, "a cell with a quote in it begins and ends with one, and has its own doubled");
                cells.Add(text[at..end].Trim());
                at = end + 1;
                continue;
            }
            at = text.IndexOf('"', at) + 1;
            cell.Clear();
            for (; ; at++)
            {
                if (at >= text.Length)
                    throw Fault(line, "a quote is not closed");
                if (text[at] != '"')
                    cell.Append(text[at]);
                else if (at + 1 < text.Length && text[at + 1] == '"')
                    cell.Append(text[++at]);
                else
                    break;
            }
            cells.Add(cell.ToString());
            comma = text.IndexOf(',', at);
            at = (comma < 0 ? text.Length : comma) + 1;
        }
        return [.. cells];
    }
}
