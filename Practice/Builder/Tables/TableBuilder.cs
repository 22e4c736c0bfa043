using System.Text;

namespace Velquor.Practice.Builder;

/// <summary>Builds the game tables, each from all files of its name in a folder and below it; a table without one is empty.</summary>
internal sealed class TableBuilder(string sources)
{
    // The list of translations that goes into the localisation text: the game asks for those in the middle of its code.
    private const byte CodeTexts = 7;

    private const string Texts = "Texts", Translations = "Translations", SoundTable = "sound", ZoneTable = "Zones", EffectTable = "fx";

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
        if (Files().FirstOrDefault(file => !GameTable.All.Any(table => IsOf(table.Name, file))) is { } stray)
            throw new InvalidDataException($"{stray}: no class of rows is marked with [RowsOf] for a table of this name.");
        var tr = new TablePackageWriter(version, "tr");
        var en = new TablePackageWriter(version, "en");
        foreach (var table in GameTable.All)
        {
            var source = Source(table.Name);
            tr.Add(table.Name, table.Write(source, turkish: table.Name != Texts)); // those are found by their number, among the TurkishTexts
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
        var source = Source(Texts);
        var code = Source(Translations).Rows<__TABLE_TRANSLATION>(false).Where(row => row.byList == CodeTexts)
            .Select(row => $"C\t\t{Q7Lang.Escape(row.szEnglish)}\t{Q7Lang.Escape(row.szTurkish)}");
        return source.Rows<__TABLE_TEXTS>(false).Zip(source.Rows<__TABLE_TEXTS>(true), (en, tr) =>
            FormattableString.Invariant($"T\t{en.dwID}\t{Q7Lang.Escape(en.szText)}\t{Q7Lang.Escape(tr.szText)}")).Concat(code);
    }

    /// <summary>The sounds that the game knows by number.</summary>
    public IEnumerable<__TABLE_SOUND> Sounds() => Source(SoundTable).Rows<__TABLE_SOUND>(turkish: false);

    public IEnumerable<__TABLE_ZONE> Zones() => Source(ZoneTable).Rows<__TABLE_ZONE>(turkish: false);

    /// <summary>The effects that the game knows by number.</summary>
    public IEnumerable<__TABLE_FX> Effects() => Source(EffectTable).Rows<__TABLE_FX>(turkish: false);

    /// <summary>The files that <see cref="Sounds"/> come from.</summary>
    public IEnumerable<DataFile> SoundSources() => Sources(SoundTable);

    /// <summary>The files that <see cref="Effects"/> come from.</summary>
    public IEnumerable<DataFile> EffectSources() => Sources(EffectTable);

    private Recipe Recipe(string name, string values, Func<IEnumerable<DataFile>> make) =>
        new(name, make) { Sources = [sources], Code = ["Practice/Builder/Tables", "Code"], Values = values };

    private IEnumerable<DataFile> Sources(string table) =>
        Files().Where(file => IsOf(table, file)).Select(file => new DataFile(Path.GetRelativePath(sources, file), File.ReadAllBytes(file)));

    private TableSource Source(string table) =>
        new(Files().Where(file => IsOf(table, file)).Select(file => new TableSheet(file, File.ReadAllLines(file))))
        {
            AtLeast = Rows.GetValueOrDefault(table),
        };

    // Those of the top folder first: some tables are shown in the order of their rows.
    private IEnumerable<string> Files() =>
        ContentSources.FilesBelow(sources, "*.csv").OrderBy(file => Path.GetRelativePath(sources, file) != Path.GetFileName(file));

    private static bool IsOf(string table, string file) => Path.GetFileNameWithoutExtension(file) == table;
}
