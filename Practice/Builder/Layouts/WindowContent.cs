using System.Text.Json;

namespace Velquor.Practice.Builder;

/// <summary>Brings the windows into the content. Their pictures are most of it, and are drawn only when a source of the windows has changed.</summary>
internal sealed class WindowContent
{
    private const string TextsFile = "texts", SizesFile = "sizes";

    private readonly Lazy<LayoutBuilder> _layouts;
    private readonly Recipe _recipe;
    private readonly DataFile[] _files;

    /// <exception cref="SourceFault">A source has something that it cannot have.</exception>
    public WindowContent(string sources)
    {
        _layouts = new(() => new LayoutBuilder(sources));
        _recipe = new Recipe("windows", Make)
        {
            Sources = [Path.Combine(sources, "layouts"), Path.Combine(sources, "textures"), Path.Combine(sources, "atlases")],
            Code = ["Practice/Builder", "Engine", "Code"],
        };
        _files = RecipeCache.Shared.Get(_recipe);
    }

    /// <summary>The Turkish wording of the windows' texts, as the game reads it.</summary>
    public byte[] Texts => _files[0].Content;

    /// <param name="packages">Get the templates, sprites and textures.</param>
    /// <param name="folder">Where the packages will be saved.</param>
    /// <param name="data">Gets the layouts, and the names of the textures.</param>
    public void AddTo(PackageWriter packages, string folder, DataPacks data)
    {
        KeptPackages.Add(packages, folder, RecipeCache.FingerprintOf(_recipe),
            ("windows", DataPacks.BootLabel, () => _layouts.Value.AddTo(packages)),
            ("windows_desktop", DataPacks.BootLabel, () => _layouts.Value.AddPicturesTo(packages, UiSet.PC)),
            ("windows_phone", DataPacks.BootLabel, () => _layouts.Value.AddPicturesTo(packages, UiSet.Mobil)),
            ("paintings", DataPacks.BootLabel, () => _layouts.Value.AddSharedTo(packages)),
            ("window_textures", DataPacks.DataLabel, () => _layouts.Value.AddTexturesTo(packages)));
        foreach (var (name, size) in JsonSerializer.Deserialize<Dictionary<string, int[]>>(_files[1].Content)!)
            data.ListTexture(name, size[0], size[1], LayoutBuilder.TextureFormat, levels: 1);
        data.Add(DataPacks.DataLabel, _files[2..]);
    }

    private DataFile[] Make()
    {
        var layouts = _layouts.Value;
        var sizes = layouts.TextureSizes.ToDictionary(texture => texture.Name, texture => new[] { texture.Width, texture.Height });
        return [new(TextsFile, layouts.Texts), new(SizesFile, JsonSerializer.SerializeToUtf8Bytes(sizes)), .. layouts.Layouts];
    }
}
