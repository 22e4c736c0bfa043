/*
 * Checks how tables of zones, items, looks and effects are loaded from comma-separated text, and
 * how an item's class is told from its plug key. Load writes a header and the given rows to a
 * temporary file and hands its path to the loader. Cells fills each cell with its own number, so
 * an expected value also tells the column it came from.
 */
namespace Velquor.Tests.Content.Formats;

public sealed class CsvTableTests
{
    private static List<T> Load<T>(Func<string, List<T>> load, params string[] rows)
    {
        using var folder = new TempFolder();
        File.WriteAllText(folder["a.csv"], string.Join("\r\n", ["header", .. rows]));
        return load(folder["a.csv"]);
    }

    /// <summary>
    /// Cells(5) gives 0,1,2,3,4, and the given pairs replace single cells: with (2, "x") it gives
    /// 0,1,x,3,4.
    /// </summary>
    private static string Cells(int count, params (int Cell, string Text)[] given)
    {
        var cells = Enumerable.Range(0, count).Select(i => i.ToString()).ToArray();
        foreach (var (cell, text) in given)
            cells[cell] = text;
        return string.Join(',', cells);
    }

    /// <summary>
    /// Expected rows are joined by a slash and cells by a bar. An empty line counts as a row, but a
    /// line break at the very end adds none.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("a,b\r\nc\n", "a|b/c")]
    [InlineData("a,\n\nb", "a|//b")]
    [InlineData("\"x,\"\"y\"\"\nz\",b", "x,\"y\"\nz|b")]
    [InlineData("a\"b,c", "ab,c")]
    public void Text_is_split_into_cells(string text, string cells) =>
        Assert.Equal(cells, string.Join('/', ZoneTable.ParseCsv(text).Select(row => string.Join('|', row))));

    [Fact]
    public void Zones_have_three_forms()
    {
        // The row of 23 cells is dropped. EventSub comes from column 23 in the row of 25 cells and
        // from column 24 in that of 26, and only the row of 27 gives a Mob.
        var none = (9, " Later ");
        var zones = Load(ZoneTable.LoadCsv, Cells(23), Cells(25, (1, @"Zones\El.Morad.GTD"), none), Cells(26, none), Cells(27, (1, "EMPTY"), (16, " 1.5e1 "), (26, "Later2")));
        Assert.Equal(3, zones.Count);
        Assert.Equal(("el.morad", "8", null, 0, "23", null), (zones[0].TerrainKey, zones[0].Sky, zones[0].SkyHdr, zones[0].IndicateEnemyPlayer, zones[0].EventSub, zones[0].Mob));
        Assert.Equal((null, 10, "24", null), (zones[1].SkyHdr, zones[1].IndicateEnemyPlayer, zones[1].EventSub, zones[1].Mob));
        Assert.Equal((null, "9", 15f, "25", "Later2"), (zones[2].TerrainKey, zones[2].SkyHdr, zones[2].Unknown16, zones[2].Mob, zones[2].NaviMesh));
    }

    [Fact]
    public void Items_have_two_forms()
    {
        // The row of 36 cells is dropped. NeedLevel comes from column 26 of 39 cells, but from
        // column 28 of 40. The digits 112345678 are grouped as 11, 2345, 67 and 8 for the file
        // name.
        var items = Load(ItemTable.LoadCsv, Cells(36), Cells(39, (1, "256"), (2, " Kılıç "), (6, "112345678"), (10, "21"), (15, "-3")), Cells(40, (10, "200")));
        Assert.Equal((0, "Kılıç", -3, 26, true, @"Item\11_2345_67_8.q7cplug"),
            (items[0].ExtIndex, items[0].Name, items[0].Damage, items[0].NeedLevel, items[0].IsWeaponOrShield, items[0].PlugFileName));
        Assert.Equal((28, false), (items[1].NeedLevel, items[1].IsWeaponOrShield));
    }

    [Fact]
    public void Looks_and_effects_are_read()
    {
        var look = Assert.Single(Load(NpcLookEntry.LoadCsv, Cells(21), Cells(22)));
        Assert.Equal(("2", "4", "13", 10, 18, 21), (look.JointFile, look.PartFiles[0], look.PartFiles[^1], look.PartFiles.Length, look.JointRH, look.JointCloak));
        // A row with a blank name in column 2 is skipped, and so is one of only four cells.
        Assert.Equal([new FxTableEntry(0, "1", "2", 3, 4)], Load(FxTable.LoadCsv, Cells(5), Cells(5, (2, "  ")), Cells(4)));
        Assert.Empty(Load(FxTable.LoadCsv));
    }

    [Theory]
    [InlineData("1_6800_00_0", 71, "Crossbow")]
    [InlineData("1_6700_00_0", 70, "Bow")]
    [InlineData("1_1999_00_0", 11, "Dagger")]
    [InlineData("1_7000_00_0", 60, "Shield")]
    [InlineData("01_9900_00_0", 41, "Mace")]
    [InlineData("3_9100_00_0", 120, "Arrow")]
    [InlineData("9_0000_00_0", 110, "Staff")]
    [InlineData("2_1000_00_0", 0, "Other")]
    [InlineData("1_680_00_0", 0, "Other")]
    [InlineData("Cloak?", 200, "Cloak")]
    [InlineData(null, 0, "Other")]
    public void A_plug_key_tells_the_item_class(string? key, int itemClass, string name)
    {
        Assert.Equal(itemClass, ItemEntry.InferClass(key));
        Assert.Equal(name, ItemEntry.ClassName(itemClass));
        // A class without a name is shown by its number.
        Assert.Equal("Class90", ItemEntry.ClassName(90));
    }
}
