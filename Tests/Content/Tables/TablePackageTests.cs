namespace Velquor.Tests.Content;

public sealed class TablePackageTests : IDisposable
{
    private readonly LogLines _log = new();

    public TablePackageTests() => TablePackage.SetCurrent(null);

    public void Dispose() => _log.Dispose();

    private static byte[] Sample()
    {
        var writer = new TablePackageWriter(5_000_000_017, "tr");
        writer.Add("Item_Org", [1, 2, 3]);
        writer.Add("Görev", []);
        return writer.ToArray();
    }

    private static string Refusal(byte[]? data, string? sha256 = null) =>
        Assert.Throws<InvalidDataException>(() => TablePackage.Parse(data, sha256, "here")).Message;

    [Fact]
    public void A_written_package_reads_back_whatever_the_case_of_a_name()
    {
        var data = Sample();
        var package = TablePackage.Parse(data, TablePackage.Sha256Hex(data).ToUpperInvariant(), "here");

        Assert.Equal((5_000_000_017, "tr", "here", 2), (package.ContentVersion, package.Lang, package.Source, package.Count));
        Assert.Equal(["Item_Org", "Görev"], package.Names);
        Assert.True(package.TryGetTable("ITEM_ORG", out var table));
        Assert.Equal([1, 2, 3], table);
        table[0] = 9;
        Assert.True(package.TryGetTable("item_org", out table));
        Assert.Equal(1, table[0]);
        Assert.True(package.Contains("görev"));
        Assert.False(package.Contains(""));
    }

    [Fact]
    public void The_smallest_package_has_21_bytes()
    {
        var data = new TablePackageWriter(1, "").ToArray();
        Assert.Equal(21, data.Length);
        Assert.Equal(0, TablePackage.Parse(data, "", "").Count);
        Assert.Equal("tablo paketi kısa", Refusal(data[..20]));
        Assert.Equal("tablo paketi kısa", Refusal(null));
    }

    [Fact]
    public void Each_fault_is_named()
    {
        static byte[] Changed(int at, params byte[] bytes)
        {
            var data = Sample();
            bytes.CopyTo(data, at);
            return data;
        }

        var twice = new TablePackageWriter(1, "");
        twice.Add("ITEM", []);
        twice.Add("itex", []);
        var same = twice.ToArray();
        same[^5] = (byte)'m';

        Assert.Equal("tablo paketi özeti manifestle tutmuyor", Refusal(Sample(), new string('0', 64)));
        Assert.Equal("tablo paketi imi yok (VTP1)", Refusal(Changed(3, (byte)'2')));
        Assert.Equal("tablo paketi biçimi 4294967295 (beklenen 1)", Refusal(Changed(4, 255, 255, 255, 255)));
        Assert.Equal("tablo paketi: bozuk tablo sayısı 100001", Refusal(Changed(19, 0xA1, 0x86, 1, 0)));
        Assert.Equal("tablo paketi: tekrarlanan ad item", Refusal(same));
        Assert.Equal("tablo paketi: sonda 1 fazla bayt", Refusal([.. Sample(), 0]));
        Assert.Equal("tablo paketi beklenmedik sonda bitiyor", Refusal(Sample()[..^1]));
        Assert.Equal("tablo paketi beklenmedik sonda bitiyor", Refusal(Changed(33, 255, 255, 255, 255)));
    }

    [Fact]
    public void Damaged_packages_are_refused_without_great_allocations() =>
        Fuzz.Run<InvalidDataException>(Sample(), data => TablePackage.Parse(data, null, ""));

    [Theory]
    [InlineData(@"Data\Item_Org_us.tbl", "Item_Org", true)]
    [InlineData("Data/Zones.tbl", "Zones", false)]
    [InlineData(@"Data\Texts_TW.tbl", "Texts_TW", false)]
    [InlineData(@"Data\Quest_Menu_TK.TBL", "Quest_Menu", true)]
    [InlineData(@"a.b\.hidden", ".hidden", false)]
    [InlineData("", null, false)]
    public void A_legacy_path_has_a_logical_name(string path, string? name, bool language)
    {
        Assert.Equal(name, TablePackage.LogicalName(path));
        Assert.Equal(language, TablePackage.HasLangSuffix(path));
    }

    [Fact]
    public void A_missing_package_is_logged_once_and_a_missing_table_once_for_each_package()
    {
        TablePackage.ReportMiss("Zones", "Data/Zones.tbl");
        TablePackage.ReportMiss("Skills", "Data/Skills.tbl");
        Assert.StartsWith("error [Velquor] tablo paketi yüklü değil", Assert.Single(_log));
        Assert.Equal((2, 0), (TablePackage.Misses, TablePackage.Failures));

        _log.Clear();
        TablePackage.SetCurrent(TablePackage.Parse(Sample(), null, ""));
        TablePackage.ReportMiss("Zones", "Data/Zones.tbl");
        TablePackage.ReportMiss("ZONES", "Data/Zones.tbl");
        TablePackage.ReportFailure("zones", "Data/Zones.tbl");
        TablePackage.ReportFailure(null, null);
        Assert.Equal(
            [
                "error [Velquor] tablo paketinde yok: Zones (Data/Zones.tbl) — tablo boş; table_map.json'a eklenip paket yeniden üretilmeli",
                "error [Velquor] tablo paketi:  okunamadı () — tablo boş (paket / istemci yapısı uyumsuz)",
            ],
            _log);
        Assert.Equal((2, 2), (TablePackage.Misses, TablePackage.Failures));
        Assert.Equal(["Zones", ""], TablePackage.MissNames);
    }

    [Fact]
    public void The_observer_hears_every_read()
    {
        var reads = new List<(string?, string?, int)>();
        TablePackage.ReadObserver = (name, request, size) => reads.Add((name, request, size));
        var package = TablePackage.Parse(Sample(), null, "");
        Assert.True(package.TryGetTable("item_org", out _));
        Assert.False(package.TryGetTable("", out _));
        TablePackage.ReportMiss("A", "a.tbl");
        TablePackage.ReportFailure("B", "b.tbl");
        Assert.Equal([("item_org", null, 3), ("A", "a.tbl", -1), ("B", "b.tbl", -2)], reads);
    }
}
