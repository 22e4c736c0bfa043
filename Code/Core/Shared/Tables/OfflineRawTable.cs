using System.Globalization;

namespace Velquor.Core;

/// <summary>A game table whose columns are known by their places only.</summary>
public sealed class OfflineRawTable
{
    private readonly Dictionary<long, object[]> _byKey = [];

    private OfflineRawTable(TableReader table)
    {
        var rows = new object[table.RowCount][];
        for (var i = 0; i < rows.Length; i++)
        {
            var row = rows[i] = new object[table.Columns.Length];
            for (var column = 0; column < row.Length; column++)
                row[column] = table.Read(table.Columns[column]);
            _byKey.TryAdd(Long(row, 0), row);
        }
        table.Finish();
        Rows = rows;
    }

    /// <summary>The rows in the order of the file, each with one value for a column.</summary>
    public IReadOnlyList<object[]> Rows { get; }

    /// <summary>
    /// Reads a table of the current package by its legacy path; null, with the reason in the log, when it is missing or damaged.
    /// Without a language at its end a name stands for its second edition first.
    /// </summary>
    public static OfflineRawTable? Load(string file)
    {
        var logical = TablePackage.LogicalName(file);
        byte[] bytes = [];
        var found = TablePackage.Current is { } package
            && (!TablePackage.HasLangSuffix(file) && package.TryGetTable(logical + "~2", out bytes) || package.TryGetTable(logical, out bytes));
        if (!found)
        {
            TablePackage.ReportMiss(logical, file);
            return null;
        }
        try
        {
            var table = new OfflineRawTable(new TableReader(bytes));
            TablePackage.Hits++;
            return table;
        }
        catch (Q7RuntimeError error)
        {
            TablePackage.ReportFailure(logical, file + ": " + error.Message);
            return null;
        }
    }

    /// <summary>The first row whose first column is <paramref name="key"/>, or null.</summary>
    public object[]? Find(long key) => _byKey.GetValueOrDefault(key);

    /// <summary>A column as a whole number; 0 for a missing row or column and for a text.</summary>
    public static long Long(object[]? row, int column) => Cell(row, column) switch
    {
        sbyte v => v,
        byte v => v,
        short v => v,
        ushort v => v,
        int v => v,
        uint v => v,
        long v => v,
        float v => (long)v,
        double v => (long)v,
        _ => 0,
    };

    /// <summary>A column as a text, "" for a missing row or column.</summary>
    public static string Str(object[]? row, int column) => Convert.ToString(Cell(row, column), CultureInfo.InvariantCulture) ?? "";

    private static object? Cell(object[]? row, int column) => row != null && (uint)column < (uint)row.Length ? row[column] : null;
}
