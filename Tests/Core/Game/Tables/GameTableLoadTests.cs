/*
 * Checks how the game's tables are filled at start: from a package, from single files in the
 * client's language, or from zone and effect catalogs. A test either builds a package with
 * GameTables and calls Start, or uses StartOnFiles, which puts a lookup in place of the file
 * system and then runs StaticMemberInit. Language and host callbacks have to be set before that
 * start, because the choice of tables is made there. The tables are static, so GameTables.Reset
 * stands between two starts in one test and at its end.
 */
namespace Velquor.Tests.Core;

public sealed class GameTableLoadTests : IDisposable
{
    private readonly LogLines _log = new(LogLevel.info);
    private readonly List<string> _read = [];

    public void Dispose()
    {
        _log.Dispose();
        GameTables.Reset();
    }

    private static __TABLE_ITEM_BASIC[] Item(string name) => [new() { dwID = 1000, szName = name }];

    // No package, only files
    private void StartOnFiles(params (string Path, byte[] Table)[] files)
    {
        FileIO.FileSource = path =>
        {
            // Records the path even if nothing is found, so tests can check which files were
            // tried.
            _read.Add(path);
            // For an unknown path FirstOrDefault gives an empty tuple, whose Table is null; that
            // is the sign for a missing file.
            return files.FirstOrDefault(file => file.Path == path).Table;
        };
        CGameBase.StaticMemberInit();
    }

    [Fact]
    public void Each_language_starts_with_its_own_package()
    {
        foreach (var (language, name) in new[] { (0, "Old Sword"), (1, "Eski Kılıç") })
        {
            Q7Lang.SetLanguage(language);
            // Disposed at the end of each round, so the second language does not meet the tables
            // of the first.
            using var game = new GameTables().Add("Item_Org", Item("Old Sword"), Item("Eski Kılıç")).Start();
            // Item 1234 finds the row with 1000: the last three digits do not count for the name.
            Assert.Equal(name, Q7Lang.FromGame(ContentText.ItemName(1234)));
        }
    }

    [Fact]
    public void Without_a_package_a_Turkish_client_tries_the_Turkish_file_first_and_an_English_one_never()
    {
        var english = (@"Data\Item_Org_us.tbl", TableWriter.Write(Item("Sword")));
        var turkish = (@"Data\Item_Org_tk.tbl", TableWriter.Write(Item("Kılıç")));

        StartOnFiles(english, turkish);
        Assert.Equal("Sword", ContentText.ItemName(1000));
        // Has to come before the Turkish start, since _read is not emptied in between. The
        // Quest_Guide file is the one exception allowed.
        Assert.DoesNotContain(_read, path => path.Contains("_tk.tbl", StringComparison.OrdinalIgnoreCase) && !path.Contains("Quest_Guide"));

        GameTables.Reset();
        Q7Lang.SetLanguage(1);
        StartOnFiles(english, turkish);
        Assert.Equal("Kılıç", Q7Lang.FromGame(ContentText.ItemName(1000)));

        GameTables.Reset();
        Q7Lang.SetLanguage(1);
        // With the Turkish file gone, a Turkish client falls back to the English one.
        StartOnFiles(english);
        Assert.Equal("Sword", ContentText.ItemName(1000));
    }

    [Theory]
    [InlineData(1028, @"Data\Texts_TW.tbl")]
    [InlineData(1055, @"Data\Texts_us.tbl")]
    public void The_system_language_chooses_the_common_files(int system, string texts)
    {
        CGameBase.HostGetUserDefaultLangID = () => system;
        StartOnFiles();
        Assert.Contains(texts, _read);
    }

    [Fact]
    public void A_missing_table_and_one_with_other_columns_stay_empty_and_are_named_in_the_log()
    {
        using var game = new GameTables()
            .Add("Item_Org", Item("Sword"))
            .Add("mob", new __TABLE_TEXTS { dwID = 1, szText = "no monster" })
            .Start();

        Assert.Equal("Sword", ContentText.ItemName(1000));
        Assert.Equal(0, CGameBase.s_pTbl_MobNames25.GetSize());
        Assert.Equal(0, CGameBase.s_pTbl_Zones.GetSize());
        Assert.NotNull(CGameBase.s_pPlayer);
        // The log line counts one table taken from the package and one unreadable, and also names
        // Zones, which was not in the package.
        Assert.Contains(_log, line => line.StartsWith("info [Velquor] tablo paketi 1: paketten 1,") && line.Contains("okunamadı 1 (") && line.Contains("Zones"));
    }

    [Fact]
    public void Catalogs_add_zones_and_effects_but_replace_none()
    {
        CGameBase.HostZoneCatalog = () => new ZoneCatalog
        {
            entries =
            [
                null,
                new() { zoneId = 0, name = "ignored" },
                new() { zoneId = 210, name = "taken" },
                new() { zoneId = 220, name = "moor", displayName = "Göl", indicateEnemyPlayer = true },
            ],
        };
        CGameBase.HostFxCatalog = () => new FxCatalogAsset
        {
            entries = [new() { fxId = 7, name = "Spark" }, new() { fxId = 8, name = "Ember", soundId = -5, aoe = 2 }],
        };
        using var game = new GameTables()
            .Add("Zones", new __TABLE_ZONE { dwID = 210, szName = "Town", szTerrainFN = @"zones\town.gtd" })
            .Add("fx", new __TABLE_FX { dwID = 7, szFN = @"FX\spark.fxb" })
            .Start();

        Assert.Equal("Town", ContentText.ZoneName(210));
        var moor = CGameBase.s_pTbl_Zones.Find(220)!;
        // Both file paths are built from name, while displayName becomes the name shown.
        Assert.Equal((@"zones\moor.gtd", @"zones\moor.opd", "Göl", 1), (moor.szTerrainFN, moor.szObjectPostDataFN, Q7Lang.FromGame(moor.szName), moor.bIndicateEnemyPlayer));
        Assert.Equal(2, CGameBase.s_pTbl_Zones.GetSize());
        Assert.Single(_log, line => line.StartsWith("warn [Velquor] ZoneCatalog: taken"));

        var ember = CGameBase.s_pTbl_FXSource.Find(8)!;
        // A negative sound id becomes 0, as the table's field is unsigned.
        Assert.Equal((@"fx\ember.fxb", 0u, (byte)2), (ember.szFN, ember.dwSoundID, ember.byAOE));
        Assert.DoesNotContain(_log, line => line.Contains("FxCatalog: Spark"));
    }

    [Fact]
    public void The_managers_live_from_start_to_release()
    {
        StartOnFiles();
        Assert.NotNull(CGameBase.s_pWorldMgr);
        CGameBase.StaticMemberRelease();
        // A second release must do no harm when the managers are already gone.
        CGameBase.StaticMemberRelease();
        Assert.Null(CGameBase.s_pPlayer);
    }
}
