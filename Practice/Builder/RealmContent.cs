using System.Text;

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

    // The marks of ranks in the party's list, and the cloths and patterns of capes.
    private static readonly string[] s_shownInWindows = [@"symbol_us\s_0_5", @"Item\Cloak_C_", @"Item\Cloak_M_"];

    private readonly TableBuilder _tables = new(Path.Combine(sources, "tables"));

    /// <summary>The files of all makers, taken from the cache where nothing has changed.</summary>
    public DataFile[] MadeFiles() => [.. MadeByFolder().Values.SelectMany(files => files)];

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
        var sounds = new SoundBuilder(Path.Combine(sources, "sounds"));
        var windows = new WindowContent(sources);

        var data = new DataPacks();
        var packages = new PackageWriter(Assets.PlatformFolder) { LoadPath = loadPath };
        windows.AddTo(packages, folder, data);
        packages.Add(TessunGame.IconKey, AssetKind.Bytes, new BuiltPicture(Paintings.Begin("vantiel", IconSize, IconSize)!).ToPng());
        ComponentTypes.Register(typeof(TessunGame).Assembly);
        AddAll(packages, "materials", AssetKind.Material);
        AddAll(packages, "records", AssetKind.Record);
        AddAll(packages, "meshes", AssetKind.Mesh);
        AddAll(packages, "scenes", AssetKind.Scene);
        sounds.AddTo(packages, folder, _tables.Sounds());

        var files = made.GetAwaiter().GetResult();
        var sprites = new TextureSprites(
            [.. files[ChatFolder], .. files[IconFolder], .. files[StoreFolder], .. files.Values.SelectMany(some => some).Where(IsShownInWindows)]);
        data.Add(files.Values.SelectMany(some => some));
        data.AddTo(packages);
        sprites.AddTo(packages);
        packages.AddKept(RecipeCache.Shared.Get(MapSprites.Of(files[LandFolder])));
        packages.AddKept(scenes.GetAwaiter().GetResult());
        packages.Package = "character";
        if (files[LandFolder].Length > 0)
            LootBoxTemplate.Add(packages, files[LandFolder]);

        packages.Package = "effects";
        new ConvertedEffects(packages, files[EffectFolder]).Add(_tables.Effects());

        packages.Package = "locale";
        packages.Add(TurkishTexts, AssetKind.Bytes, Encoding.UTF8.GetBytes(string.Join('\n', _tables.TurkishTexts())), "Locale-tr");
        packages.Add(WindowTexts, AssetKind.Bytes, windows.Texts, "Locale-tr");
        packages.Save(folder);
    }

    private static bool IsShownInWindows(DataFile file) => s_shownInWindows.Any(name => file.Name.StartsWith(name, StringComparison.Ordinal));

    private Dictionary<string, DataFile[]> MadeByFolder() => SideBySide.Select(s_makers, maker =>
    {
        var folder = Path.Combine(sources, maker.Folder);
        return KeyValuePair.Create(maker.Folder, Directory.Exists(folder) ? RecipeCache.Shared.Get(maker.Create(folder).Recipes()) : []);
    }).ToDictionary();

    private Recipe ZoneScenes(DataFile[] land)
    {
        using var files = new Fingerprint();
        files.Add(string.Join('\n', land.Select(file => file.Name)));
        files.Add(land.Select(file => file.Content));
        return new Recipe("zone scenes", () => KeptAssets.Of(packages => ZoneScene.AddAll(packages, _tables.Zones(), land)))
        {
            Sources = [.. ContentSources.FilesBelow(Path.Combine(sources, "tables"), "Zones.csv")],
            Code =
            [
                "Practice/Builder/Land", "Practice/Builder/Kit", "Engine/Build", "Engine/Assets", "Engine/Draw", "Code/Core/Base/Maths",
                "Code/View/World", "Code/View/Host/Content",
            ],
            Values = files.ToString(),
        };
    }

    // The sources in a folder lie there as their addresses say.
    private void AddAll(PackageWriter packages, string name, AssetKind kind)
    {
        var folder = Path.Combine(sources, name);
        foreach (var file in ContentSources.FilesBelow(folder, "*.json"))
            packages.Add(Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'), kind, file);
    }
}
