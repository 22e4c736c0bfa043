/*
 * Base for asset tests: it offers a temporary folder, helpers that write sources and pictures into
 * it, and Publish, which saves a package and registers its catalog. Dispose undoes the
 * registrations before the folder goes.
 */
namespace Velquor.Tests.Engine.Assets;

/// <summary>Gives each test a folder for sources and packages.</summary>
public abstract class AssetsTest : EngineTest
{
    private readonly TempFolder folder = new();

    protected string Place(string name) => folder[name];

    /// <summary>Writes what was added and registers it.</summary>
    protected string Publish(PackageWriter writer, string name = "built")
    {
        // The name serves as both the folder and the id under which the catalog is registered.
        writer.Save(folder[name]);
        var catalog = Path.Combine(folder[name], PackageWriter.CatalogName);
        Ombra.Assets.AddCatalog(catalog, name);
        return catalog;
    }

    /// <summary>
    /// Creates the folders on the way and replaces an existing file, so a test can change a source
    /// by writing it again.
    /// </summary>
    protected string Source(string name, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(folder[name])!);
        File.WriteAllText(folder[name], text);
        return folder[name];
    }

    /// <summary>A picture whose top row has one colour and the rest another.</summary>
    protected string Picture(string name, int width, int height, Color32 top, Color32 rest)
    {
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < pixels.Length; i += 4)
        {
            // Four bytes make a pixel and the rows run from the top, so the first width * 4 bytes
            // are the top row: 20 bytes at a width of 5.
            var color = i < width * 4 ? top : rest;
            pixels[i] = color.R;
            pixels[i + 1] = color.G;
            pixels[i + 2] = color.B;
            pixels[i + 3] = color.A;
        }
        Directory.CreateDirectory(Path.GetDirectoryName(folder[name])!);
        File.WriteAllBytes(folder[name], Texture.WriteImage(pixels, width, height, bottomFirst: false, 100));
        return folder[name];
    }

    public override void Dispose()
    {
        // RemoveCatalog changes the collection, so the loop goes over a copy. This comes before
        // the folder is deleted, because loaded data can still be views of the package files in
        // it.
        foreach (var catalog in Ombra.Assets.Catalogs.ToArray())
            Ombra.Assets.RemoveCatalog(catalog.Id);
        base.Dispose();
        folder.Dispose();
    }
}
