namespace Velquor.Practice.Builder;

/// <summary>All content of the practice realm, built out of its sources.</summary>
/// <param name="sources">The folder of the sources.</param>
internal sealed class RealmContent(string sources)
{
    private const string TurkishTexts = "loc/tr";
    private const string WindowTexts = "loc/uif_text";
    private const string LandFolder = "zones", IconFolder = "icons", ChatFolder = "chat", StoreFolder = "store", EffectFolder = "effects";
    private const int IconSize = 128;

    /// <summary>The makers of the game's data files, each with its folder of the sources. Without that folder it makes nothing.</summary>
    private static readonly (string Folder, Func<string, IMaker> Create)[] s_makers =
    [
        (LandFolder, folder => new LandMaker(folder)),
        ("figures", folder => new FigureMaker(folder)),
        (ChatFolder, folder => new ChatPictureMaker(folder)),
        ("layouts/party", _ => new PartyPictureMaker()),
        (StoreFolder, folder => new StorePictureMaker(folder)),
        (IconFolder, folder => new IconMaker(folder)),
        (EffectFolder, folder => new EffectMaker(folder)),
    ];

    private static readonly (string Folder, AssetKind Kind)[] s_plain =
        [("materials", AssetKind.Material), ("records", AssetKind.Record), ("meshes", AssetKind.Mesh), ("scenes", AssetKind.Scene)];

    // The marks of ranks in the party's list, and the cloths and patterns of capes.
    private static readonly string[] s_shownInWindows = [@"symbol_us\s_0_1_", @"symbol_us\s_0_3", @"symbol_us\s_0_5", @"Item\Cloak_C_", @"Item\Cloak_M_"];

    private readonly TableBuilder _tables = new(Path.Combine(sources, "tables"));

    /// <summary>The files of all makers, taken from the cache where nothing has changed.</summary>
    public DataFile[] MadeFiles()
    {
        var made = MadeByFolder();
        return [.. made.Values.SelectMany(files => files), .. Maps(made[LandFolder])];
    }

    /// <summary>Writes it, unless the folder has it already and whole. Several processes may ask for the same folder at once.</summary>
    /// <returns>Whether there was something to do.</returns>
    public bool Update(string folder)
    {
        using var alone = FolderLock.Take(folder);
        var stamp = new ContentStamp(sources, folder);
        if (stamp.IsCurrent)
            return false;
        stamp.Begin();
        Write(folder);
        stamp.Finish();
        return true;
    }

    /// <summary>Writes it where the client finds its built-in content.</summary>
    /// <exception cref="InvalidDataException">A source has something that it cannot have.</exception>
    /// <exception cref="SourceFault">The same, with the line.</exception>
    public void Write(string folder)
    {
        var tables = Task.Run(() => _tables.WritePackages(folder, version: 1));
        try
        {
            WriteAssets(Path.Combine(folder, Assets.PlatformFolder), "");
        }
        finally
        {
            tables.GetAwaiter().GetResult(); // its fault is told first: it may be why the assets failed
        }
    }

    /// <summary>Writes the table packages with their manifest, which <paramref name="sign"/> signs, and the pointer to it.</summary>
    public void WriteTables(string folder, long version, Action<string> sign) => _tables.WriteTo(folder, version, sign);

    /// <summary>Writes the engine's packages and their catalog.</summary>
    /// <param name="folder">Where they go.</param>
    /// <param name="loadPath">Stands before the names of the packages in the catalog.</param>
    public void WriteAssets(string folder, string loadPath)
    {
        var made = Task.Run(MadeByFolder);
        var scenes = Task.Run(async () => RecipeCache.Shared.Get(ZoneScenes((await made)[LandFolder])));
        var maps = Task.Run(async () => Maps((await made)[LandFolder]));
        var mapSprites = Task.Run(async () => RecipeCache.Shared.Get(MapSprites.Of(await maps)));
        var packages = new PackageWriter(Assets.PlatformFolder) { LoadPath = loadPath };
        packages.Keep(folder); // begins to check the packages of the last build
        var sounds = new SoundBuilder(Path.Combine(sources, "sounds"));
        var windows = new WindowContent(sources);

        var data = new DataPacks(packages, folder);
        windows.AddTo(packages, folder, data);
        AddPlain(packages, folder);
        sounds.AddTo(packages, folder, _tables);

        var files = made.GetAwaiter().GetResult();
        foreach (var (maker, some) in files)
        {
            // The ground is most of the land, and stays while only things change.
            var ground = some.ToLookup(file => file.Name.StartsWith(LandFiles.Folder, StringComparison.Ordinal));
            data.Add($"{DataPacks.DataLabel}_{maker.Replace('/', '_')}", ground[false]);
            data.Add($"{DataPacks.DataLabel}_ground", ground[true]);
        }
        data.Add($"{DataPacks.DataLabel}_maps", maps.GetAwaiter().GetResult());
        data.AddIndex();
        TextureSprites.Add(packages, folder,
            [.. files[ChatFolder], .. files[IconFolder], .. files[StoreFolder], .. files.Values.SelectMany(some => some).Where(IsShownInWindows)]);
        packages.AddKept(folder, mapSprites.GetAwaiter().GetResult(), DataPacks.BootLabel);
        packages.AddKept(folder, scenes.GetAwaiter().GetResult());
        if (files[LandFolder].Length > 0)
            KeptPackages.Add(packages, folder, files[LandFolder], "character", DataPacks.BootLabel, () => LootBoxTemplate.Add(packages, files[LandFolder]));

        DataFile[] effects = [.. files[EffectFolder], .. _tables.EffectSources()];
        KeptPackages.Add(packages, folder, effects, "effects", DataPacks.DataLabel, () => new ConvertedEffects(packages, files[EffectFolder]).Add(_tables.Effects()));

        packages.Package = "locale";
        packages.Add(TurkishTexts, AssetKind.Bytes, _tables.TurkishTexts(), "Locale-tr");
        packages.Add(WindowTexts, AssetKind.Bytes, windows.Texts, "Locale-tr");
        packages.Save(folder);
    }

    private static bool IsShownInWindows(DataFile file) => s_shownInWindows.Any(name => file.Name.StartsWith(name, StringComparison.Ordinal));

    private Dictionary<string, DataFile[]> MadeByFolder() => SideBySide.Select(s_makers, maker =>
    {
        var folder = Path.Combine(sources, maker.Folder);
        var recipes = Directory.Exists(folder) ? maker.Create(folder).Recipes() : [];
        return KeyValuePair.Create(maker.Folder, RecipeCache.Shared.Get(recipes));
    }).ToDictionary();

    private DataFile[] Maps(DataFile[] land) => land.Length > 0 ? RecipeCache.Shared.Get(LandMaker.Maps(Path.Combine(sources, LandFolder), land)) : [];

    private Recipe ZoneScenes(DataFile[] land)
    {
        using var files = new Fingerprint();
        files.Add(land.Select(file => file.Hash));
        return new Recipe("zone scenes", () => ZoneScene.MakeAll(_tables.Zones(), land))
        {
            Sources = [.. ContentSources.FilesBelow(Path.Combine(sources, "tables"), "Zones.csv")], Code = ZoneScene.Code,
            Values = files.ToString(),
        };
    }

    // Sources that hold an asset each, and lie in their folder as their addresses say.
    private void AddPlain(PackageWriter packages, string folder)
    {
        using var fingerprint = new Fingerprint();
        fingerprint.Add(CompiledCode.All);
        foreach (var (name, _) in s_plain)
            fingerprint.AddSource(Path.Combine(sources, name));
        KeptPackages.Add(packages, folder, fingerprint.ToString(), ("plain", DataPacks.BootLabel, () =>
        {
            packages.Add(TessunGame.IconKey, AssetKind.Bytes, new BuiltPicture(Paintings.Begin("vantiel", IconSize, IconSize)!).ToPng());
            ComponentTypes.Register(typeof(TessunGame).Assembly);
            foreach (var (name, kind) in s_plain)
            {
                var from = Path.Combine(sources, name);
                foreach (var file in ContentSources.FilesBelow(from, "*.json"))
                    packages.Add(Path.ChangeExtension(Path.GetRelativePath(from, file), null).Replace('\\', '/'), kind, file);
            }
        }));
    }
}
