using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace Ombra;

/// <summary>
/// Collects assets and writes them as packages with their catalog. The same input gives the same bytes. Pictures whose files did not change
/// are taken from the last build, and packages that did not are left alone. It needs neither a window nor a graphics card.
/// </summary>
/// <param name="platform">As <see cref="Assets.PlatformFolder"/> names it.</param>
public sealed class PackageWriter(string platform)
{
    /// <summary>The file that lists the assets, beside the packages.</summary>
    public const string CatalogName = "catalog.ocat";

    private readonly List<WrittenAsset> assets = [];
    private readonly List<(WrittenPackage File, WrittenAsset[] Assets)> kept = [];
    private readonly Dictionary<string, LastBuild> lastBuilds = [];
    private readonly Dictionary<string, int> pageSizes = [];
    private readonly List<(string Key, AssetKind Kind, string Package, string[] Labels, Picture[] Pictures)> sprites = [];

    /// <summary>The package of what is added from now on. Packages are fetched as a whole.</summary>
    public string Package { get; set; } = "main";

    /// <summary>
    /// How wide and high the textures get which the pictures of the present package share. Small ones suit those of which few show at a time:
    /// the others then need no memory.
    /// </summary>
    public int PageSize
    {
        get => pageSizes.GetValueOrDefault(Package, SpritePages.UsualSize);
        set => pageSizes[Package] = value;
    }

    /// <summary>Stands before the names of the packages in the catalog, for <see cref="Assets.Rewrite"/> to know them by.</summary>
    public string LoadPath { get; set; } = "";

    /// <summary>Adds what a source file holds; of an atlas, all pictures of a folder.</summary>
    /// <exception cref="InvalidDataException">The file holds nothing of this kind.</exception>
    /// <exception cref="SourceFault">The same, with the line.</exception>
    public void Add(string key, AssetKind kind, string source, params IEnumerable<string> labels)
    {
        switch (kind)
        {
            case AssetKind.Sprite:
                sprites.Add((key, kind, Package, [.. labels], [new Picture(source)]));
                break;
            case AssetKind.Atlas:
                sprites.Add((key, kind, Package, [.. labels], [.. Directory.GetFiles(source, "*.png").Select(static f => new Picture(f))]));
                break;
            case AssetKind.Texture:
                var picture = new Picture(source);
                assets.Add(new WrittenAsset(key, kind, Package, [.. labels]) { Source = WrittenAsset.Hash([picture]), Make = () => picture.ToTexture().Save() });
                break;
            default:
                Add(key, kind, AssetSource.Read(kind, source), labels);
                break;
        }
    }

    /// <summary>Adds what a JSON source holds, which may have been put together just now.</summary>
    /// <exception cref="SourceFault">It holds nothing of this kind.</exception>
    public void Add(string key, AssetKind kind, SourceValue source, params IEnumerable<string> labels) => Add(key, kind, AssetSource.Read(kind, source), labels);

    /// <summary>Adds what was made already: bytes, a sound file, or what <see cref="TemplateWriter"/> or <see cref="TextureSource"/> wrote.</summary>
    public void Add(string key, AssetKind kind, byte[] stored, params IEnumerable<string> labels) =>
        assets.Add(new WrittenAsset(key, kind, Package, [.. labels]) { Make = () => stored });

    /// <summary>Adds a sprite that was drawn just now, as a PNG.</summary>
    /// <param name="key">Its address.</param>
    /// <param name="png">The picture.</param>
    /// <param name="border">The edges that a sliced image does not stretch: left, bottom, right, top.</param>
    /// <param name="seam">Columns that the PNG lacks and the sprite shows.</param>
    /// <param name="labels">Names under which it is found too.</param>
    /// <exception cref="InvalidDataException">The bytes are no picture.</exception>
    public void AddSprite(string key, byte[] png, Vector4 border = default, Seam seam = default, Seam rows = default, params IEnumerable<string> labels) =>
        sprites.Add((key, AssetKind.Sprite, Package, [.. labels], [new Picture(key, png) { Border = border, Seam = seam, Rows = rows }]));

    /// <summary>Adds a sprite that shows the whole of a texture, which is added by itself.</summary>
    public void AddSprite(string key, string texture, int width, int height, Vector4 border = default, params IEnumerable<string> labels)
    {
        var record = new RecordObject("", [
            (SpriteReader.Texture, new AssetRef(texture, AssetKind.Texture)), (SpriteReader.Pixels, new float[] { 0, 0, width, height }),
            (SpriteReader.Border, PlainValue.For(typeof(Vector4), border, null))]);
        assets.Add(new WrittenAsset(key, AssetKind.Sprite, Package, [.. labels]) { Make = () => RecordWriter.Write(record) });
    }

    /// <summary>Adds an atlas of pictures that were drawn just now, each with its name, as a PNG, and with the edges that are not stretched.</summary>
    /// <exception cref="InvalidDataException">The bytes are no picture.</exception>
    public void AddAtlas(string key, IEnumerable<(string Name, byte[] Png, int Border)> pictures, params IEnumerable<string> labels) =>
        sprites.Add((key, AssetKind.Atlas, Package, [.. labels], [.. pictures.Select(static p => new Picture(p.Name, p.Png) { Border = new Vector4(p.Border) })]));

    /// <summary>
    /// Takes over the packages of the last build in a folder as they are, each named by the key of some bytes in it.
    /// False, and none is taken, when one is not there or is damaged. They must then be saved to the same folder.
    /// </summary>
    public bool Keep(string folder, params string[] keys)
    {
        if (!lastBuilds.TryGetValue(folder, out var last))
            lastBuilds[folder] = last = new LastBuild(folder);
        (WrittenPackage, WrittenAsset[])[] found = [.. keys.Select(last.Find).OfType<(WrittenPackage, WrittenAsset[])>()];
        if (found.Length < keys.Length)
            return false;
        kept.AddRange(found);
        return true;
    }

    /// <summary>Whether a folder holds all packages of its catalog, and none is damaged.</summary>
    public static bool IsWhole(string folder) => new LastBuild(folder).IsWhole;

    /// <summary>Refuses a folder from which a program reads its assets: new packages would pull those that it knows from under it.</summary>
    /// <exception cref="IOException">One does.</exception>
    public static void CheckUnused(string folder)
    {
        if (PackagedCatalog.IsHeld(Path.Combine(folder, CatalogName)))
            throw new IOException($"A game that is running uses {folder}. Close it, then build again.");
    }

    /// <summary>All that was added, as packages would hold it: for a build that keeps it, and adds it as bytes the next time.</summary>
    public IEnumerable<(string Key, AssetKind Kind, string Package, string[] Labels, byte[] Stored)> Made()
    {
        foreach (var asset in assets.Concat(Sprites()))
            yield return (asset.Key, asset.Kind, asset.Package, asset.Labels, asset.Make());
    }

    /// <summary>Writes the packages and the catalog. Packages of an earlier build that are not needed any more go.</summary>
    /// <exception cref="InvalidDataException">An asset needs one that was not added, or two have the same key and kind.</exception>
    /// <exception cref="IOException">A program uses the packages that lie there; they stay as they are.</exception>
    public void Save(string folder)
    {
        folder = Path.GetFullPath(folder); // the catalog knows its packages by their whole paths
        Directory.CreateDirectory(folder);
        var catalog = Path.Combine(folder, CatalogName);
        var added = Sorted(assets.Concat(Sprites()));
        var all = Sorted(added.Concat(kept.SelectMany(static k => k.Assets)));
        for (var i = 1; i < all.Length; i++)
            if (all[i].Key == all[i - 1].Key && all[i].Kind == all[i - 1].Kind)
                throw new InvalidDataException($"Two assets are {all[i]}.");

        var before = LastBuild.Read(catalog);
        WrittenPackage[] files = [];
        try
        {
            Partitioner.Create(added, loadBalance: true).AsParallel().ForAll(a => a.Write(before));
            files = [.. added.GroupBy(static a => a.Package).ToArray().AsParallel()
                .Select(g => WrittenPackage.Write(Path.Combine(folder, g.Key + ".opak"), [.. g])).AsEnumerable()
                .Concat(kept.Select(static k => k.File)).OrderBy(static f => Path.GetFileNameWithoutExtension(f.File), StringComparer.Ordinal)];
        }
        catch (AggregateException e)
        {
            ExceptionDispatchInfo.Throw(e.InnerExceptions[0]);
        }
        before?.Close();
        foreach (var last in lastBuilds.Values)
            last.Release();
        var list = new CatalogWriter(platform, LoadPath, files, all).Write();
        CheckUnused(folder);
        foreach (var file in files)
            file.Place();
        Files.Replace(catalog, list);
        WrittenPackage.DeleteUnplaced(folder);
        foreach (var old in before?.Packages.Select(static p => p.File).Except(files.Select(static f => f.File)) ?? [])
            File.Delete(old);
    }

    private static WrittenAsset[] Sorted(IEnumerable<WrittenAsset> some) =>
        [.. some.OrderBy(static a => a.Key, StringComparer.Ordinal).ThenBy(static a => a.Kind)];

    // Pictures of one folder share their pages, each atlas has its own.
    private IEnumerable<WrittenAsset> Sprites()
    {
        foreach (var group in sprites.GroupBy(static s => (s.Package, Folder: s.Kind == AssetKind.Atlas ? s.Key : s.Key[..Math.Max(s.Key.LastIndexOf('/'), 0)])))
        {
            var pages = new SpritePages([.. group.SelectMany(static s => s.Pictures)], pageSizes.GetValueOrDefault(group.Key.Package, SpritePages.UsualSize));
            var made = new Dictionary<Picture, RecordObject>();
            for (var i = 0; i < pages.Count; i++)
            {
                var page = i;
                var key = $"{group.Key.Folder}#{group.Key.Package}.{page}";
                var on = pages.On(page).ToArray();
                foreach (var (picture, pixels) in on)
                    made[picture] = picture.ToSprite(key, pixels);
                yield return new WrittenAsset(key, AssetKind.Texture, group.Key.Package, [.. group.SelectMany(static s => s.Labels).Distinct()])
                {
                    Source = WrittenAsset.Hash([.. on.Select(static o => o.Picture)]), Make = () => pages.ToTexture(page),
                };
            }
            foreach (var (key, kind, package, labels, pictures) in group)
            {
                var record = kind == AssetKind.Sprite ? made[pictures[0]] : new RecordObject("", [(AtlasReader.Sprites, pictures.Select(p => made[p])
                    .OrderBy(static s => s.Get(SpriteReader.Name, ""), StringComparer.Ordinal).ToArray<object?>())]);
                yield return new WrittenAsset(key, kind, package, labels) { Make = () => RecordWriter.Write(record) };
            }
        }
    }
}
