using System.Globalization;
using System.Numerics;
using System.Text;

namespace Velquor.Content.Formats;

/// <summary>The exported zone table, and the parser of all exported tables.</summary>
public static class ZoneTable
{
    private const int MinCells = 24;

    /// <summary>Reads the rows of the export at <paramref name="path"/>.</summary>
    public static List<ZoneEntry> LoadCsv(string path) => LoadRows(path, MinCells, cells => new ZoneEntry(cells));

    /// <summary>Splits comma-separated text into rows of cells. Double quotes keep commas and line ends inside a cell.</summary>
    public static List<List<string>> ParseCsv(string text)
    {
        var rows = new List<List<string>>();
        var row = new List<string>();
        var cell = new StringBuilder();
        var quoted = false;

        void EndCell()
        {
            row.Add(cell.ToString());
            cell.Clear();
        }

        void EndRow()
        {
            EndCell();
            rows.Add(row);
            row = [];
        }

        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            if (quoted)
            {
                if (c != '"')
                    cell.Append(c);
                else if (i + 1 < text.Length && text[i + 1] == '"')
                    cell.Append(text[i++]);
                else
                    quoted = false;
                continue;
            }
            switch (c)
            {
                case '\n': EndRow(); break;
                case '\r': break;
                case '"': quoted = true; break;
                case ',': EndCell(); break;
                default: cell.Append(c); break;
            }
        }
        if (cell.Length > 0 || row.Count > 0)
            EndRow();
        return rows;
    }

    /// <summary>Whether a cell for a file name holds none.</summary>
    public static bool IsNone(string? cell) =>
        string.IsNullOrWhiteSpace(cell) || cell.Trim().ToUpperInvariant() is "EMPTY" or "RESERVED" or "LATER";

    /// <summary>The trimmed file name of a cell, null when it holds none.</summary>
    public static string? Clean(string? cell) => IsNone(cell) ? null : cell!.Trim();

    /// <summary>The rows of an export behind its header that have enough cells.</summary>
    internal static List<T> LoadRows<T>(string path, int minCells, Func<List<string>, T> read) =>
        [.. ParseCsv(File.ReadAllText(path)).Skip(1).Where(cells => cells.Count >= minCells).Select(read)];

    /// <summary>The number in a cell, 0 when it is none or does not fit.</summary>
    internal static T Number<T>(string cell) where T : struct, IBinaryInteger<T> =>
        T.TryParse(cell, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : T.Zero;
}
