using System.Globalization;
using Velquor.Content.Formats;

namespace Velquor.Practice.Server;

/// <summary>The rows of a game table's source, with their cells by column. Lines that begin with "#" are notes.</summary>
internal static class TableFile
{
    /// <summary>The rows of a file, and of all that have its name in the folders below.</summary>
    public static IEnumerable<Row> Read(string path) =>
        Directory.GetFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path), SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal).SelectMany(ReadOne);

    private static IEnumerable<Row> ReadOne(string path)
    {
        var lines = File.ReadLines(path).Where(line => !string.IsNullOrWhiteSpace(line) && !line.StartsWith('#'));
        var rows = ZoneTable.ParseCsv(string.Join('\n', lines));
        return rows.Skip(1).Select(cells => new Row(rows[0], cells));
    }

    internal readonly struct Row(List<string> columns, List<string> cells)
    {
        /// <summary>The number in a column; 0 where the source says nothing.</summary>
        public int this[string column] =>
            columns.IndexOf(column) is >= 0 and var i && i < cells.Count && cells[i].Length > 0
                ? int.Parse(cells[i], CultureInfo.InvariantCulture)
                : 0;

        /// <summary>What a column says; nothing where the source says nothing.</summary>
        public string Text(string column) => columns.IndexOf(column) is >= 0 and var i && i < cells.Count ? cells[i] : "";

        /// <summary>The numbers of a column that is a list.</summary>
        public int[] List(string column) =>
            Array.ConvertAll(cells[columns.IndexOf(column)].Split(';'), cell => int.Parse(cell, CultureInfo.InvariantCulture));
    }
}
