namespace Velquor.Practice.Builder;

/// <summary>
/// The rows of a game table, out of all its files. A key stands in one of them only. Files that lie on their side add columns to each
/// other's rows instead, and there a column stands in one only.
/// </summary>
internal sealed class TableSource(params IEnumerable<TableSheet> sheets)
{
    private const string Key = "dwID";

    private readonly TableSheet[] _sheets = [.. sheets];

    /// <summary>The number of rows that copies under new keys fill the table up to.</summary>
    public int AtLeast { get; init; }

    /// <summary>The rows, with the texts of one language.</summary>
    public IEnumerable<T> Rows<T>(bool turkish) where T : class, new()
    {
        var rows = Read<T>(turkish);
        var key = typeof(T).GetField(Key)!;
        while (rows.Count > 0 && rows.Count < AtLeast)
        {
            foreach (var copy in Read<T>(turkish).Take(AtLeast - rows.Count))
            {
                key.SetValue(copy, 2_000_000_000u + (uint)rows.Count * 1000);
                rows.Add(copy);
            }
        }
        return rows;
    }

    private List<T> Read<T>(bool turkish) where T : class, new()
    {
        CheckTurnedColumns();
        var key = typeof(T).GetField(Key)!;
        var rows = new OrderedDictionary<object, (T Row, TableSheet Sheet, int Line)>();
        foreach (var sheet in _sheets)
        {
            foreach (var (line, row) in sheet.Rows<T>(turkish))
            {
                var id = key.GetValue(row)!;
                if (rows.TryGetValue(id, out var first))
                {
                    if (first.Sheet == sheet || !first.Sheet.IsTurned || !sheet.IsTurned)
                        throw sheet.Fault(line, $"the key {id} is in {first.Sheet.Place(first.Line)} already");
                    sheet.CopyColumns(row, first.Row);
                }
                rows[id] = (first.Row ?? row, sheet, line);
            }
        }
        return [.. rows.Values.Select(entry => entry.Row)];
    }

    private void CheckTurnedColumns()
    {
        var owners = new Dictionary<string, TableSheet>();
        foreach (var sheet in _sheets.Where(sheet => sheet.IsTurned))
        {
            foreach (var column in sheet.Columns.Where(column => column != Key))
            {
                if (!owners.TryAdd(column, sheet))
                    throw sheet.Fault(1, $"the column {column} is in {owners[column].Place(1)} already");
            }
        }
    }
}
