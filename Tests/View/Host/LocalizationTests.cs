/*
 * Checks where the Turkish texts come from: string tables first, then the text file loc/tr, else
 * nothing. Put registers one table for each language under loc/name/code, and LoadTable joins the
 * English and Turkish entries by key into lines of kind, number, English and Turkish. Q7Lang and
 * Locale then look texts up by number or by their English wording. The tables and the fallback
 * outlive a test, so Dispose clears them.
 */
namespace Velquor.Tests.View;

public sealed class LocalizationTests : IDisposable
{
    private readonly List<StringTable> _tables = [];

    public LocalizationTests()
    {
        Loop.Init(new LoopOptions { Headless = true });
        Q7Lang.Reset();
    }

    public void Dispose()
    {
        _tables.ForEach(table => table.Destroy());
        Locale.Fallback = null;
    }

    [Fact]
    public void Texts_come_out_of_the_tables_of_both_languages()
    {
        // T5 has an empty translation and so gets no line in the result.
        Put("System", ("T1234", "Attack", "Saldırı"), ("T5", "Wait", ""));
        Put("UI", ("a", "Open\tit", "Aç\nonu"), ("b", null, "Yalnız Türkçe"));
        // Two keys share one English text; looked up by that text, the later one, Gir, wins.
        Put("Code", ("x", "Log in", "Giriş"), ("y", "Log in", "Gir"));
        VelquorLocalization.Install();
        // Tabs and line breaks within a text are escaped, since they separate the columns and
        // lines. The System key T1234 becomes kind T with number 1234.
        Assert.Equal("T\t1234\tAttack\tSaldırı\nU\t\tOpen\\tit\tAç\\nonu\nU\t\t\tYalnız Türkçe\n", VelquorLocalization.LoadTable(1));
        Assert.Equal((3, "Localization tabloları"), (VelquorLocalization.Rows, VelquorLocalization.Source));

        Q7Lang.SetLanguage(1);
        Assert.Equal("Saldırı", Q7Lang.FromGame(Q7Lang.Text(1234, "Attack")));
        Assert.Equal("Gir", Q7Lang.FromGame(Q7Lang.L("Log in", "Oturum aç")));
        // The table name is unknown, so the English wording alone has to lead to the translation.
        Assert.Equal(("tr", "Aç\nonu"), (Locale.Current, Locale.Find("Nowhere", "Open\tit")));
    }

    [Fact]
    public void Without_tables_the_text_file_serves_and_without_it_all_stays_English()
    {
        Assert.Null(VelquorLocalization.LoadTable(1));
        Assert.Equal("yok", VelquorLocalization.Source);

        using var folder = new TempFolder();
        var packages = new PackageWriter(Assets.PlatformFolder);
        packages.Add("loc/tr", AssetKind.Bytes, "U\t\tYes\tEvet\n"u8.ToArray());
        packages.Save(folder.Path);
        Assets.AddCatalog(folder[PackageWriter.CatalogName], "texts");
        Assert.Equal("U\t\tYes\tEvet\n", VelquorLocalization.LoadTable(1));
        Assert.Equal("loc/tr dosyası", VelquorLocalization.Source);
        // The catalog is registered for the whole process and must go before its folder is
        // deleted.
        Assets.RemoveCatalog("texts");
    }

    private void Put(string name, params (string Key, string? English, string Turkish)[] texts)
    {
        foreach (var code in Locale.Codes)
        {
            var table = new StringTable();
            foreach (var (key, english, turkish) in texts)
            {
                // Null leaves the key out of that language's table, whereas an empty text is still
                // entered.
                if ((code == "en" ? english : turkish) is { } text)
                    table.Entries.Add(new StringEntry { Key = key, Text = text });
            }
            Assets.Put($"loc/{name}/{code}", table);
            _tables.Add(table);
        }
    }
}
