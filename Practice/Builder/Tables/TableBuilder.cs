using System.Text;

namespace Velquor.Practice.Builder;

/// <summary>Builds the game tables, each from all files of its name in a folder and below it; a table without one is empty.</summary>
internal sealed class TableBuilder(string sources)
{
    // The list of translations that goes into the localisation text: the game asks for those in the middle of its code.
    private const byte CodeTexts = 7;

    private static readonly GameTable<__TABLE_TRANSLATION> s_translations = new("Translations");
    private static readonly GameTable<__TABLE_TEXTS> s_texts = new("Texts") { Numbered = true };
    private static readonly GameTable<__TABLE_SOUND> s_sounds = new("sound");
    private static readonly GameTable<__TABLE_ZONE> s_zones = new("Zones");
    private static readonly GameTable<__TABLE_FX> s_effects = new("fx");

    private static readonly GameTable[] s_tables =
    [
        s_texts,
        s_translations,
        new GameTable<__TABLE_ITEM_CORRECTION>("Item_Corrections"),
        s_zones,
        new GameTable<__TABLE_UI_RESRC>("UIs"),
        new GameTable<__TABLE_PLAYER_LOOKS>("UPC_DefaultLooks"),
        new GameTable<__TABLE_PLAYER_LOOKS>("NPC_Looks"),
        new GameTable<__TABLE_ITEM_BASIC>("Item_Org"),
        .. Enumerable.Range(0, 45).Select(i => new GameTable<__TABLE_ITEM_EXT>($"Item_Ext_{i}")),
        new GameTable<__TABLE_SET_ITEM25>("Set_item"),
        new GameTable<__TABLE_CLOAK25>("Cloak"),
        new GameTable<__TABLE_CHRTYPEPART25>("chrtypepartitem"),
        new GameTable<__TABLE_ITEM_SELL25>("itemsell_table"),
        new GameTable<__TABLE_UPC_SKILL>("skill_magic_main"),
        new GameTable<__TABLE_UPC_SKILL_TYPE_1>("Skill_Magic_1"),
        new GameTable<__TABLE_UPC_SKILL_TYPE_2>("Skill_Magic_2"),
        new GameTable<__TABLE_UPC_SKILL_TYPE_3>("Skill_Magic_3"),
        new GameTable<__TABLE_UPC_SKILL_TYPE_4>("Skill_Magic_4"),
        new GameTable<__TABLE_UPC_SKILL_TYPE_6>("Skill_Magic_6"),
        new GameTable<__TABLE_UPC_SKILL_TYPE_7>("Skill_Magic_7"),
        s_effects,
        s_sounds,
        new GameTable<__TABLE_NPC_NAME25>("NPC"),
        new GameTable<NpcShoutRow>("NPC_Shout"),
        new GameTable<DailyRankRow>("DailyRank"),
        new GameTable<__TABLE_ACHIEVE_MAIN25>("ACHIEVE_main"),
        new GameTable<__TABLE_ACHIEVE_TITLE25>("ACHIEVE_title"),
        new GameTable<MonsterTalkRow>("montalk"),
        new GameTable<__TABLE_MOB_NAME25>("mob"),
        new GameTable<__TABLE_NPC_MENU25>("NpcMenu"),
        new GameTable<__TABLE_QUEST_MENU>("Quest_Menu"),
        new GameTable<__TABLE_QUEST_TALK>("Quest_Talk"),
        new GameTable<__TABLE_QUEST_CONTENT>("Quest_Content"),
        new GameTable<__TABLE_QUEST_GUIDE25>("Quest_Guide"),
        new GameTable<__TABLE_QUEST_MONSTER25>("Quest_Monster_Exchange"),
        new GameTable<__TABLE_QUEST_HELPER25>("Quest_Helper"),
        new GameTable<__TABLE_ITEM_EXCHANGE25>("Item_Exchange"),
        new GameTable<__TABLE_ITEM_EXCHANGE_EXP25>("Item_Exchange_exp"),
        new GameTable<ConnectImageRow>("Connect_image"),
        new GameTable<__TABLE_TEXTS>("Quest_image"),
        new GameTable<__TABLE_HELP>("Help"),
        new GameTable<__TABLE_HELP_LARGE25>("Help_Large_Class"),
        new GameTable<__TABLE_HELP_MEDIUM25>("Help_Medium_Class"),
        new GameTable<__TABLE_HELP_SMALL25>("Help_Small_Class"),
        new GameTable<__TABLE_FAQ25>("FAQ"),
        new GameTable<__TABLE_TEXTS>("RamdomTip"),
        new GameTable<__TABLE_NEW_CHR>("NewChrValue"),
    ];

    /// <summary>Fills up tables, by logical name, to a number of rows with copies under new keys: for measurements.</summary>
    public Dictionary<string, int> Rows { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Where the client finds the table packages of its built-in content.</summary>
    public static string FolderIn(string content) => Path.Combine(content, "VelquorContent", TablePackageFetch.Folder);

    /// <summary>Writes the table packages of both languages where the client finds its built-in content.</summary>
    public void WritePackages(string content, long version)
    {
        var packages = RecipeCache.Shared.Get(Recipe("tables", FormattableString.Invariant($"{version} {string.Join(' ', Rows)}"), () =>
        {
            var (turkish, english) = Make(version);
            return [new DataFile("tr", turkish), new DataFile("en", english)];
        }));
        TablePackageFolder.Write(FolderIn(content), version, packages[0].Content, packages[1].Content);
    }

    /// <summary>Writes the table packages of both languages into a folder, with their manifest, which may be signed, and the pointer to it.</summary>
    public void WriteTo(string folder, long version, Action<string>? sign = null)
    {
        var (turkish, english) = Make(version);
        TablePackageFolder.Write(folder, version, turkish, english, sign);
    }

    private (byte[] Turkish, byte[] English) Make(long version)
    {
        if (Files().FirstOrDefault(file => !s_tables.Any(table => IsOf(table, file))) is { } stray)
            throw new InvalidDataException($"{stray}: the builder knows no table of this name.");
        var tr = new TablePackageWriter(version, "tr");
        var en = new TablePackageWriter(version, "en");
        foreach (var table in s_tables)
        {
            var source = Source(table);
            tr.Add(table.Name, table.Write(source, turkish: true));
            en.Add(table.Name, table.Write(source, turkish: false));
        }
        return (tr.ToArray(), en.ToArray());
    }

    /// <summary>The Turkish wording of the numbered texts and of those in the code, as the localisation text.</summary>
    public byte[] TurkishTexts() =>
        RecipeCache.Shared.Get(Recipe("texts", "", () => [new DataFile("tr", Encoding.UTF8.GetBytes(string.Join('\n', TurkishLines())))]))[0].Content;

    /// <summary>The same as lines.</summary>
    public IEnumerable<string> TurkishLines()
    {
        var source = Source(s_texts);
        var code = Source(s_translations).Rows<__TABLE_TRANSLATION>(false).Where(row => row.byList == CodeTexts)
            .Select(row => $"C\t\t{Q7Lang.Escape(row.szEnglish)}\t{Q7Lang.Escape(row.szTurkish)}");
        return source.Rows<__TABLE_TEXTS>(false).Zip(source.Rows<__TABLE_TEXTS>(true), (en, tr) =>
            FormattableString.Invariant($"T\t{en.dwID}\t{Q7Lang.Escape(en.szText)}\t{Q7Lang.Escape(tr.szText)}")).Concat(code);
    }

    /// <summary>The sounds that the game knows by number.</summary>
    public IEnumerable<__TABLE_SOUND> Sounds() => Source(s_sounds).Rows<__TABLE_SOUND>(turkish: false);

    public IEnumerable<__TABLE_ZONE> Zones() => Source(s_zones).Rows<__TABLE_ZONE>(turkish: false);

    /// <summary>The effects that the game knows by number.</summary>
    public IEnumerable<__TABLE_FX> Effects() => Source(s_effects).Rows<__TABLE_FX>(turkish: false);

    /// <summary>The files that <see cref="Sounds"/> come from.</summary>
    public IEnumerable<DataFile> SoundSources() => Sources(s_sounds);

    /// <summary>The files that <see cref="Effects"/> come from.</summary>
    public IEnumerable<DataFile> EffectSources() => Sources(s_effects);

    private Recipe Recipe(string name, string values, Func<IEnumerable<DataFile>> make) =>
        new(name, make) { Sources = [sources], Code = ["Practice/Builder/Tables", "Code"], Values = values };

    private IEnumerable<DataFile> Sources(GameTable table) =>
        Files().Where(file => IsOf(table, file)).Select(file => new DataFile(Path.GetRelativePath(sources, file), File.ReadAllBytes(file)));

    private TableSource Source(GameTable table) =>
        new(Files().Where(file => IsOf(table, file)).Select(file => new TableSheet(file, File.ReadAllLines(file))))
        {
            AtLeast = Rows.GetValueOrDefault(table.Name),
        };

    // Those of the top folder first: some tables are shown in the order of their rows.
    private IEnumerable<string> Files() =>
        ContentSources.FilesBelow(sources, "*.csv").OrderBy(file => Path.GetRelativePath(sources, file) != Path.GetFileName(file));

    private static bool IsOf(GameTable table, string file) => Path.GetFileNameWithoutExtension(file) == table.Name;
}
