using System.Text;

namespace Velquor.Practice.Builder;

/// <summary>All content of the practice realm, built out of its sources.</summary>
/// <param name="sources">The folder of the sources.</param>
internal sealed class RealmContent(string sources)
{
    private const string TurkishTexts = "loc/tr";
    private const string WindowTexts = "loc/uif_text";

    private readonly TableBuilder _tables = new(Path.Combine(sources, "tables"));
    private readonly LayoutBuilder _layouts = new(sources);

    /// <summary>Writes it where the client finds its built-in content.</summary>
    /// <exception cref="InvalidDataException">A source has something that it cannot have.</exception>
    /// <exception cref="SourceFault">The same, with the line.</exception>
    public void Write(string folder)
    {
        _tables.WritePackages(folder, version: 1);
        WriteAssets(Path.Combine(folder, Assets.PlatformFolder), "");
    }

    /// <summary>Writes the table packages with their manifest, which <paramref name="sign"/> signs, and the pointer to it.</summary>
    public void WriteTables(string folder, long version, Action<string> sign) => _tables.WriteTo(folder, version, sign);

    /// <summary>Writes the engine's packages and their catalog.</summary>
    /// <param name="folder">Where they go.</param>
    /// <param name="loadPath">Stands before the names of the packages in the catalog.</param>
    public void WriteAssets(string folder, string loadPath)
    {
        var packages = new PackageWriter(Assets.PlatformFolder) { LoadPath = loadPath };
        _layouts.AddTo(packages);
        AddAll(packages, "materials", AssetKind.Material);
        AddAll(packages, "records", AssetKind.Record);
        new SoundBuilder(Path.Combine(sources, "sounds")).AddTo(packages, _tables.Sounds());

        var data = new DataPacks();
        data.Add(_layouts.Files);
        data.AddTo(packages);

        packages.Package = "locale";
        packages.Add(TurkishTexts, AssetKind.Bytes, Encoding.UTF8.GetBytes(string.Join('\n', _tables.NumberedTexts())), "Locale-tr");
        packages.Add(WindowTexts, AssetKind.Bytes, _layouts.Texts, "Locale-tr");
        packages.Save(folder);
    }

    // The sources in a folder lie there as their addresses say.
    private void AddAll(PackageWriter packages, string name, AssetKind kind)
    {
        var folder = Path.Combine(sources, name);
        foreach (var file in Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories))
            packages.Add(Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'), kind, file);
    }
}
