using System.Collections;

namespace Velquor.Core;

/// <summary>A game table: rows by their first column, walked in ascending order.</summary>
public sealed class CQ7TableBase<T> : IEnumerable<KeyValuePair<uint, T>> where T : class, new()
{
    private KeyValuePair<uint, T>[]? _positions;

    /// <summary>The rows themselves; call <see cref="InvalidateIndex"/> after adding, replacing or removing some.</summary>
    public CSiraliHarita88<uint, T> m_Datas { get; private set; } = new();

    /// <summary>The row of a key, or null.</summary>
    public T? Find(uint key) => m_Datas.TryGetValue(key, out var row) ? row : null;

    /// <summary>The number of rows.</summary>
    public int GetSize() => m_Datas.Count;

    /// <summary>The row at a position in ascending order of the keys, null outside.</summary>
    public T? GetIndexedData(int position)
    {
        var rows = Positions();
        return (uint)position < (uint)rows.Length ? rows[position].Value : null;
    }

    /// <summary>Finds the position of a key in ascending order.</summary>
    public bool IDToIndex(uint key, out int position)
    {
        var rows = Positions();
        var low = 0;
        var high = rows.Length - 1;
        while (low <= high)
        {
            position = (low + high) / 2;
            if (rows[position].Key == key)
                return true;
            if (rows[position].Key < key)
                low = position + 1;
            else
                high = position - 1;
        }
        position = 0;
        return false;
    }

    /// <summary>Forgets the positions after <see cref="m_Datas"/> was changed.</summary>
    public void InvalidateIndex() => _positions = null;

    /// <summary>Drops all rows.</summary>
    public void Release()
    {
        m_Datas = new();
        InvalidateIndex();
    }

    /// <summary>
    /// Replaces all rows by those of a table that has the columns of <typeparamref name="T"/>; of several rows with one key
    /// the first counts. Throws <see cref="Q7RuntimeError"/> for any other table, and then keeps the rows it had.
    /// </summary>
    public void Load(FileReader reader)
    {
        var table = new TableReader(reader.Memory(), reader.Position);
        CheckColumns(table.Columns);

        var rows = new CSiraliHarita88<uint, T>(capacity: table.RowCount);
        for (var i = 0; i < table.RowCount; i++)
        {
            var key = table.PeekKey();
            rows.TryAdd(key, TableRow<T>.Read(table));
        }
        table.Finish();
        reader.Seek(0, 2);
        m_Datas = rows;
        InvalidateIndex();
    }

    public CSiraliHarita88<uint, T>.Enumerator GetEnumerator() => m_Datas.GetEnumerator();

    IEnumerator<KeyValuePair<uint, T>> IEnumerable<KeyValuePair<uint, T>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private static void CheckColumns(ReadOnlySpan<int> columns)
    {
        const string wayOut = "when that class has changed, build the content anew";
        var wanted = TableRow<T>.Columns;
        if (columns.Length != wanted.Length)
            throw new Q7RuntimeError($"the table has {columns.Length} columns, {typeof(T).Name} has {wanted.Length}: {wayOut}");
        var same = columns.CommonPrefixLength(wanted);
        if (same < wanted.Length)
            throw new Q7RuntimeError($"column {same + 1} is of another type than {typeof(T).Name}.{TableRow<T>.FieldOf(same).Name}: {wayOut}");
        if (columns[0] != Q7BaseDef.DT_DWORD)
            throw new Q7RuntimeError($"the first column of {typeof(T).Name} is no key");
    }

    private KeyValuePair<uint, T>[] Positions() => _positions ??= [.. m_Datas];
}
