/*
 * Checks how the lines of CSV files become typed rows, and which message a mistake in them brings.
 * The tests feed small sheets from memory to TableSource and read them with Rows, whose argument
 * chooses Turkish texts; one test lets TableBuilder gather real files from a folder. File names
 * and line numbers are part of the expected messages, so the helpers give their sheets fixed
 * names.
 */
namespace Velquor.Tests.Practice;

public class TableSourceTests
{
    private static TableSource Source(params string[] lines) => new(new TableSheet("items.csv", lines));

    /// <summary>
    /// The files are named by their place, 0.csv, 1.csv and so on, which the messages below repeat.
    /// </summary>
    private static TableSource Sources(params string[][] files) => new(files.Select((lines, i) => new TableSheet($"{i}.csv", lines)));

    [Fact]
    public void Cells_may_be_quoted_missing_or_a_list_and_Turkish_falls_back_to_English()
    {
        // One sheet with many liberties: a note, blanks after commas, a quoted cell with a comma
        // and doubled quotes, an empty line and a row that ends early. Blanks inside the quotes
        // stay.
        var source = Source("# a note", "dwID, szName, szName.tr, szRemark", "1000, Sword, Kılıç,\"a \"\"b\"\", c \"", "", "2000,Bow");
        Assert.Equal(["Sword", "Bow"], source.Rows<__TABLE_ITEM_BASIC>(false).Select(row => row.szName));
        Assert.Equal(["Kılıç", "Bow"], source.Rows<__TABLE_ITEM_BASIC>(true).Select(row => row.szName));
        Assert.Equal("a \"b\", c ", source.Rows<__TABLE_ITEM_BASIC>(false).First().szRemark);

        // The list fills the first places of the array and leaves its length of 36 alone.
        var monsters = Source("dwID,aiData", "5,0;7").Rows<__TABLE_QUEST_MONSTER25>(false).Single();
        Assert.Equal((36, 7), (monsters.aiData.Length, monsters.aiData[1]));
    }

    [Fact]
    public void A_table_may_lie_on_its_side()
    {
        // Here the first line holds the keys and each further line one column. The second row has
        // no cell for szLoading, which gives an empty text.
        var rows = Source("dwID,1,2", "szChat,a,b", "szLoading,c").Rows<__TABLE_UI_RESRC>(false).ToArray();
        Assert.Equal([(1u, "a", "c"), (2u, "b", "")], rows.Select(row => (row.dwID, row.szChat, row.szLoading)));
    }

    [Fact]
    public void Several_files_add_rows_and_those_on_their_side_add_columns()
    {
        // Each file has its own order of columns, and the rows keep the order of the files, not of
        // their keys.
        var items = Sources(["dwID,szName", "2000,Bow"], ["szRemark,dwID", "old,1000"]).Rows<__TABLE_ITEM_BASIC>(false);
        Assert.Equal([(2000u, "Bow", ""), (1000u, "", "old")], items.Select(row => (row.dwID, row.szName, row.szRemark)));
        // The second file lists its keys as 2, 1, so "d" must reach row 2: cells are joined by key
        // and not by position.
        var windows = Sources(["dwID,1,2", "szChat,a,b"], ["dwID,2,1", "szLoading,d,c"]).Rows<__TABLE_UI_RESRC>(false);
        Assert.Equal([(1u, "a", "c"), (2u, "b", "d")], windows.Select(row => (row.dwID, row.szChat, row.szLoading)));
    }

    [Fact]
    public void What_two_files_give_is_a_fault_that_names_both()
    {
        var key = Assert.Throws<InvalidDataException>(() => Sources(["dwID", "1"], ["dwID", "2", "1"]).Rows<__TABLE_ITEM_BASIC>(false));
        Assert.Equal("1.csv(3): the key 1 is in 0.csv(2) already.", key.Message);
        var column = Assert.Throws<InvalidDataException>(() => Sources(["dwID,1", "szChat,a"], ["dwID,1", "szChat,b"]).Rows<__TABLE_UI_RESRC>(false));
        Assert.Equal("1.csv(1): the column szChat is in 0.csv(1) already.", column.Message);
    }

    [Fact]
    public void The_builder_finds_a_tables_files_in_all_folders_and_refuses_one_of_no_table()
    {
        using var folder = new TempFolder();
        Directory.CreateDirectory(folder["tables/bank"]);
        File.WriteAllText(folder["tables/sound.csv"], "dwID\n2");
        File.WriteAllText(folder["tables/bank/sound.csv"], "dwID\n1");
        var tables = new TableBuilder(folder["tables"]);
        // The rows of the upper folder come before those of the folder below it, whatever their
        // keys.
        Assert.Equal([2u, 1u], tables.Sounds().Select(row => row.dwID));
        // A misspelt name must stop the build even if the file is empty, or its rows would be left
        // out unnoticed.
        File.WriteAllText(folder["tables/bank/suond.csv"], "");
        Assert.Contains("suond.csv", Assert.Throws<InvalidDataException>(() => tables.WritePackages(folder["content"], 1)).Message);
    }

    [Fact]
    public void Rows_are_multiplied_under_new_keys()
    {
        // Two rows are repeated in turn until there are five. Their keys must differ in the
        // thousands, since the last three digits do not tell basic items apart.
        var source = new TableSource(new TableSheet("items.csv", ["dwID,szName", "1000,Sword", "2000,Bow"])) { AtLeast = 5 };
        var rows = source.Rows<__TABLE_ITEM_BASIC>(false).ToArray();
        Assert.Equal("Sword Bow Sword Bow Sword", string.Join(' ', rows.Select(row => row.szName)));
        Assert.Equal(5, rows.Select(row => row.dwID / 1000).Distinct().Count());
    }

    [Theory]
    [InlineData("items.csv(2): byClass cannot be \"300\"", "dwID,byClass", "1,300")]
    [InlineData("items.csv(2): szName cannot be \"水\"", "dwID,szName", "1,水")]
    [InlineData("items.csv(3): the key 1", "dwID", "1", "1")]
    [InlineData("items.csv(2): 2 cells", "dwID", "1,2")]
    [InlineData("items.csv(1): __TABLE_ITEM_BASIC has no column szNmae", "dwID,szNmae", "1,x")]
    [InlineData("items.csv(2): a quote is not closed", "dwID,szName", "1,\"x")]
    [InlineData("items.csv(2): a cell with a quote in it", "dwID,szName", "1,a 5\" nail")]
    public void Mistakes_are_told_with_their_line(string fault, params string[] lines)
    {
        // ToArray walks through the rows, so a mistake is caught whether it is found at the call
        // or while reading.
        var e = Assert.Throws<InvalidDataException>(() => Source(lines).Rows<__TABLE_ITEM_BASIC>(false).ToArray());
        Assert.StartsWith(fault, e.Message);
    }
}
