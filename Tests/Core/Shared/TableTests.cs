/*
 * Checks tables from writing to lookup. TableWriter makes the bytes, Install puts them into a
 * TablePackage and makes it current, and CQ7TableBase or OfflineRawTable reads them by file name.
 * The first fills typed rows ordered by key, the second keeps raw cells in file order. The current
 * package and its counters for hits, failures and misses are static. A load that fails returns
 * false or null and leaves a log line or a count behind instead of throwing.
 */
namespace Velquor.Tests.Core;

public sealed class TableTests : IDisposable
{
    private readonly LogLines _log = new(LogLevel.warn);

    public void Dispose() => _log.Dispose();

    /// <summary>
    /// Has one field for each kind of column. The fields stand in column order, and an array takes
    /// one column per element, so its length set here is part of the layout.
    /// </summary>
    private sealed class Row
    {
        public uint dwID;
        public string szName = "";
        public sbyte c;
        public byte by;
        public short si;
        public ushort w;
        public int[] ai = new int[3];
        public float f;
        public double d;
        public long l;
        public string[] sz = ["", ""];
    }

    private sealed class Name
    {
        public uint dwID;
        public string szName = "";
    }

    private static byte[] Names(params (uint Key, string Name)[] rows) =>
        TableWriter.Write(rows.Select(row => new Name { dwID = row.Key, szName = row.Name }));

    /// <summary>
    /// Puts a whole new package in place, so a test has to name all its tables in one call.
    /// </summary>
    private static void Install(params (string Name, byte[] Table)[] tables)
    {
        var writer = new TablePackageWriter(1, "tr");
        foreach (var (name, table) in tables)
            writer.Add(name, table);
        TablePackage.SetCurrent(TablePackage.Parse(writer.ToArray(), null, ""));
    }

    private static string[] NamesOf(CQ7TableBase<Name> table) => [.. table.Select(pair => $"{pair.Key} {pair.Value.szName}")];

    [Fact]
    public void Every_kind_of_column_comes_back_with_texts_in_in_game_form()
    {
        // The values fail if a width or sign is mistaken: 200 does not fit an sbyte, 60000 a
        // short, nor 1L << 40 an int.
        var written = new Row { dwID = uint.MaxValue, szName = "Ömer ğ", c = -1, by = 200, si = -300, w = 60000, ai = [1, -2, 3], f = 1.5f, d = -2.25, l = 1L << 40, sz = ["a", "€"] };
        Install(("Rows", TableWriter.Write([written])));

        var table = new CQ7TableBase<Row>();
        // The package knows the table as Rows. Folder, _us and extension are taken off the path
        // before the lookup.
        Assert.True(CQ7TableBaseImpl.LoadFromFile(table, @"Data\Rows_us.tbl"));
        Assert.Equal(1, TablePackage.Hits);
        var row = table.Find(uint.MaxValue);
        // Loaded texts are in in-game form, so the expected row has to change its Ö to U+E156
        // before the comparison. ğ stays.
        written.szName = "\uE156mer ğ";
        Assert.Equivalent(written, row, strict: true);
    }

    [Fact]
    public void Rows_are_walked_and_counted_by_key_and_the_first_of_a_key_counts()
    {
        // Key 7 comes twice and keeps its first row, seven. That leaves three rows, walked as 3,
        // 5, 7 whatever their order in the file.
        Install(("Names", Names((7, "seven"), (3, "three"), (7, "again"), (5, "five"))));
        var table = new CQ7TableBase<Name>();
        Assert.True(CQ7TableBaseImpl.LoadFromFile(table, "Data/Names.tbl"));

        Assert.Equal(["3 three", "5 five", "7 seven"], NamesOf(table));
        Assert.Equal((3, "five"), (table.GetSize(), table.GetIndexedData(1)!.szName));
        Assert.Null(table.GetIndexedData(-1));
        Assert.Null(table.GetIndexedData(3));
        Assert.True(table.IDToIndex(7, out var position));
        Assert.Equal(2, position);
        Assert.False(table.IDToIndex(4, out _));
        Assert.Null(table.Find(4));

        table.m_Datas.Add(4, new Name { dwID = 4, szName = "four" });
        // The row was put into m_Datas directly, past the table's own methods, so the positions
        // worked out earlier have to be dropped. After that, position 1 is key 4 instead of 5.
        table.InvalidateIndex();
        Assert.Equal("four", table.GetIndexedData(1)!.szName);
        table.Release();
        Assert.Equal(0, table.GetSize());
        Assert.Null(table.GetIndexedData(0));
    }

    [Fact]
    public void A_second_load_replaces_the_rows_and_a_damaged_third_keeps_them()
    {
        var second = Names((2, "two"), (3, "three"));
        // Cut lacks its last byte, and Other is well formed but has a second column that does not
        // fit Name.
        Install(("First", Names((1, "one"))), ("Second", second), ("Cut", second[..^1]), ("Other", new TableWriter(6, 5).ToArray()));
        var table = new CQ7TableBase<Name>();
        Assert.True(CQ7TableBaseImpl.LoadFromFile(table, @"Data\First.tbl"));
        Assert.True(CQ7TableBaseImpl.LoadFromFile(table, @"Data\Second.tbl"));
        Assert.Equal(["2 two", "3 three"], NamesOf(table));
        Assert.Empty(_log);

        Assert.False(CQ7TableBaseImpl.LoadFromFile(table, @"Data\Cut.tbl"));
        Assert.Contains(@"Data\Cut.tbl: the table ends too early", Assert.Single(_log));
        Assert.False(CQ7TableBaseImpl.LoadFromFile(table, @"Data\Other.tbl"));
        // Columns are counted from 1 in the message, so szName, the second field, is column 2.
        Assert.Contains("column 2 is of another type than Name.szName", _log[1]);
        Assert.False(CQ7TableBaseImpl.LoadFromFile(table, @"Data\Missing.tbl"));
        // Cut and Other count as failures and Missing as a miss, but all three leave a log line.
        Assert.Equal((3, 2, 1), (_log.Count, TablePackage.Failures, TablePackage.Misses));
        // The rows of the second load survive all three failed ones, so a load may not clear the
        // table before the new data has proved good.
        Assert.Equal(["2 two", "3 three"], NamesOf(table));
    }

    [Fact]
    public void Without_a_package_tables_come_from_the_data_files()
    {
        var files = new Dictionary<string, byte[]> { [@"Data\Names.tbl"] = Names((1, "one")), [@"Data\Bad.tbl"] = [1, 2, 3] };
        // GetValueOrDefault gives null for an unknown path, which the reader takes as no such
        // file.
        FileIO.FileSource = files.GetValueOrDefault;
        var table = new CQ7TableBase<Name>();
        Assert.True(CQ7TableBaseImpl.LoadFromFile(table, @"Data\Names.tbl"));
        Assert.False(CQ7TableBaseImpl.LoadFromFile(table, @"Data\Bad.tbl"));
        Assert.Equal(@"error Q7TableBase - exception (Data\Bad.tbl) the table ends too early", Assert.Single(_log));
        Assert.False(CQ7TableBaseImpl.LoadFromFile(table, @"Data\None.tbl"));
        Assert.Equal(@"error Q7TableBase - Can't open file(read) File Handle error (Data\None.tbl)", _log[1]);
        Assert.Equal(["1 one"], NamesOf(table));
    }

    [Fact]
    public void Damaged_tables_are_refused_whole()
    {
        var rows = Enumerable.Range(1, 20).Select(i => new Row { dwID = (uint)i, szName = new string('ş', i) });
        var table = new CQ7TableBase<Row>();
        var reader = new FileReader();
        // One reader and one table serve all the damaged copies, so each OpenMemory has to replace
        // what the one before left behind.
        Fuzz.Run<Q7RuntimeError>(TableWriter.Write(rows), data =>
        {
            reader.OpenMemory(data, "");
            table.Load(reader);
        });
        // Runs the same damage against the cell reader alone. Cells have no index and must be read
        // row by row in column order.
        Fuzz.Run<Q7RuntimeError>(TableWriter.Write(rows), data =>
        {
            var cells = new TableReader(data);
            for (var i = 0; i < cells.RowCount; i++)
                foreach (var type in cells.Columns)
                    cells.Read(type);
        });
    }

    [Fact]
    public void A_raw_table_keeps_the_order_of_the_file_and_prefers_its_second_edition()
    {
        var raw = new TableWriter(Q7BaseDef.DT_INT, Q7BaseDef.DT_STRING, Q7BaseDef.DT_FLOAT);
        raw.Add(-5, "beş", 2.75f);
        raw.Add(1, "", 0);
        // Talk~2 is the second edition of Talk and is taken for Talk.tbl. The name with _us,
        // below, leads to the first edition.
        Install(("Talk", Names((1, "old"))), ("Talk~2", raw.ToArray()), ("Bad", [9]));

        var table = OfflineRawTable.Load(@"Data\Talk.tbl")!;
        Assert.Equal([-5L, 1L], table.Rows.Select(row => OfflineRawTable.Long(row, 0)));
        var row = table.Find(-5);
        // A number is cut, not rounded, when read as a whole one: 2.75 gives 2. As text it has a
        // point in every culture.
        Assert.Equal(("beş", 2L, "2.75"), (OfflineRawTable.Str(row, 1), OfflineRawTable.Long(row, 2), OfflineRawTable.Str(row, 2)));
        // A column beyond the last, a missing row and a text that is no number give 0 or empty
        // text, so callers need no checks of their own.
        Assert.Equal((0L, "", 0L), (OfflineRawTable.Long(row, 3), OfflineRawTable.Str(null, 0), OfflineRawTable.Long(row, 1)));
        Assert.Null(table.Find(2));

        Assert.Equal("old", OfflineRawTable.Str(OfflineRawTable.Load(@"Data\Talk_us.tbl")!.Rows[0], 1));
        Assert.Null(OfflineRawTable.Load(@"Data\Bad.tbl"));
        Assert.Null(OfflineRawTable.Load(@"Data\None.tbl"));
        // The hits are the two editions of Talk. That Bad has no second edition is not counted as
        // a miss.
        Assert.Equal((2, 1, 1), (TablePackage.Hits, TablePackage.Failures, TablePackage.Misses));
    }

    [Fact]
    public void The_writer_refuses_what_the_table_could_not_give_back()
    {
        var table = new TableWriter(Q7BaseDef.DT_DWORD, Q7BaseDef.DT_BYTE, Q7BaseDef.DT_STRING);
        // 256 is one more than a byte holds. The next two are refused for a letter that the text
        // encoding lacks and for a row with two values for three columns.
        Assert.Throws<OverflowException>(() => table.Add(1, 256, ""));
        Assert.Throws<ArgumentException>(() => table.Add(1, 1, "가"));
        Assert.Throws<ArgumentException>(() => table.Add(1, 1));
    }
}
