using System.Numerics;
using Velquor.Content.Formats;
using Velquor.UI.Mobil;

namespace Velquor.Practice.Builder;

/// <summary>
/// Builds windows from a folder with one source for each below "layouts": the layout file of the game's side, the templates of the engine's side,
/// their pictures for both, and their texts.
/// </summary>
internal sealed class LayoutBuilder
{
    public const D3DFormat TextureFormat = D3DFormat.A8R8G8B8;

    private const string CommonFile = "common.json";

    private readonly LayoutTexts _texts = new();
    private readonly LayoutCommon _common;
    private readonly LayoutPictures _pictures;
    private readonly List<LayoutWindow> _windows = [];

    // The textures of each set.
    private readonly Lazy<HashSet<string>> _desktop, _phone;

    /// <exception cref="SourceFault">A source has something that it cannot have.</exception>
    public LayoutBuilder(string sources)
    {
        (_desktop, _phone) = (TexturesOf(static window => window.Desktop), TexturesOf(static window => window.Mobile));
        ComponentTypes.Register(typeof(UiNodeMeta).Assembly);
        ComponentTypes.Register(typeof(MobilYaziSerbest).Assembly);
        var files = SourcesBelow(sources);
        _common = new LayoutCommon(files[true].Select(SourceValue.Read));
        _common.Texts.ForEach(_texts.Add);
        _pictures = new LayoutPictures(_common, sources);
        var reader = new LayoutReader(_common, _pictures, _texts);
        var places = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var file in files[false])
        {
            if (!places.TryAdd(Path.GetFileName(file), file))
                throw SourceValue.Read(file).Fault($"a window of this name is in {places[Path.GetFileName(file)]} already");
            _windows.Add(reader.Read(file));
        }
    }

    /// <summary>The names of all windows that the desktop has, and their layout files. Nothing is laid out or painted for that.</summary>
    public static IEnumerable<(string Id, string File)> DesktopWindows(string sources)
    {
        var files = SourcesBelow(sources);
        var common = new LayoutCommon(files[true].Select(SourceValue.Read));
        return from file in files[false]
               let window = new LayoutKeys(SourceValue.Read(file), common, default)
               where window.Kids.Count > 0
               let id = LayoutReader.IdOf(file)
               select (id, LayoutReader.FileOf(window, id));
    }

    /// <summary>The Turkish wording of the windows' texts, as the game reads it.</summary>
    public byte[] Texts => _texts.ToMap();

    /// <summary>The layouts and their textures as the game reads them.</summary>
    public IEnumerable<DataFile> Files => Layouts.Concat(Textures);

    /// <summary>The textures alone.</summary>
    public IEnumerable<DataFile> Textures => Write(_pictures.Built);

    public IEnumerable<(string Name, int Width, int Height)> TextureSizes => _pictures.Built.Select(built => (built.Key, built.Value.Width, built.Value.Height));

    /// <summary>The windows as their sources describe them.</summary>
    public IReadOnlyList<LayoutWindow> Windows => _windows;

    /// <summary>The layouts alone.</summary>
    public IEnumerable<DataFile> Layouts =>
        _windows.Where(window => window.Desktop != null).Select(window => new DataFile(window.File!, LayoutUif.Write(window.Desktop!)));

    /// <summary>Adds the textures that only the game's side shows.</summary>
    public void AddTexturesTo(PackageWriter packages) => DataPacks.AddTextures(packages, Write(_pictures.Built.Where(built => !IsShared(built.Value))));

    /// <summary>Adds the large pictures, which both sides show.</summary>
    public void AddSharedTo(PackageWriter packages)
    {
        var shared = _pictures.Built.Where(built => IsShared(built.Value)).ToArray();
        DataPacks.AddTextures(packages, Write(shared));
        foreach (var (name, picture) in shared)
            packages.AddSprite(UiTextureAddress.Of(name).Address, DataPacks.AddressOf(name), picture.Width, picture.Height, new Vector4(picture.Border));
    }

    /// <summary>Adds the templates to the engine's packages, with the pictures that both sets of windows show.</summary>
    public void AddTo(PackageWriter packages)
    {
        foreach (var window in _windows)
        {
            if (window.Desktop != null)
                packages.Add(UiSets.AddressFor(window.Id, UiSet.PC), AssetKind.Template, LayoutTemplate.Write(window, window.Desktop, UiSet.PC, _pictures));
            if (window.Mobile != null)
                packages.Add(UiSets.AddressFor(window.Id, UiSet.Mobil), AssetKind.Template, LayoutTemplate.Write(window, window.Mobile, UiSet.Mobil, _pictures));
        }
        AddPictures(packages, null);
        foreach (var (key, pictures) in _pictures.Atlases)
            packages.AddAtlas(key, pictures);
    }

    /// <summary>Adds the pictures that only one set of windows shows: the other's players need no memory for them.</summary>
    public void AddPicturesTo(PackageWriter packages, UiSet set) => AddPictures(packages, set);

    // The common ones are true.
    private static ILookup<bool, string> SourcesBelow(string sources) =>
        ContentSources.FilesBelow(Path.Combine(sources, "layouts"), "*.json").ToLookup(static file => Path.GetFileName(file) == CommonFile);

    // None for those of both sets.
    private void AddPictures(PackageWriter packages, UiSet? set)
    {
        var pictures = _pictures.Built.Where(picture => OnlySetOf(picture.Key) == set).ToArray();
        foreach (var (name, picture, png) in SideBySide.Select(pictures.Where(picture => !IsShared(picture.Value)), one => (one.Key, one.Value, one.Value.ToNarrowPng())))
            packages.AddSprite(UiTextureAddress.Of(name).Address, png, new Vector4(picture.Border), picture.Seam, picture.Rows);
        foreach (var (key, part) in pictures.SelectMany(picture => picture.Value.Parts.Select(part => (part.Key, picture.Value.Part(part.Value)))))
            packages.AddSprite(key, part.ToNarrowPng(), default, part.Seam, part.Rows);
    }

    private UiSet? OnlySetOf(string texture) => (_desktop.Value.Contains(texture), _phone.Value.Contains(texture)) switch
    {
        (true, false) => UiSet.PC,
        (false, true) => UiSet.Mobil,
        _ => null,
    };

    private Lazy<HashSet<string>> TexturesOf(Func<LayoutWindow, LayoutDesign?> design) =>
        new(() => [.. _windows.Select(design).OfType<LayoutDesign>().SelectMany(one => one.Pictures).Select(picture => picture.Texture)]);

    private static bool IsShared(BuiltPicture picture) => DataPacks.IsShared(picture.Width - picture.Seam.Width, picture.Height);

    private static DataFile[] Write(IEnumerable<KeyValuePair<string, BuiltPicture>> pictures) => SideBySide.Select(pictures, built => new DataFile(built.Key, TextureFileWriter.Write(
        built.Key, built.Value.Pixels, built.Value.Width, built.Value.Height, TextureFormat, mips: false)));
}
