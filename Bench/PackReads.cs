/*
 * Puts 500 files of random bytes into one pack with an index and reads them all by path through
 * one FileReader. The same bytes also lie in a plain file, which is mapped and copied in pieces of
 * equal size; the figure is the quotient of the two shortest times. Write has to run before the
 * content source is created, since it saves the package and adds its catalog.
 */
using System.Globalization;
using System.IO.MemoryMappedFiles;

namespace Velquor.Bench;

/// <summary>Reads the files of a pack by their paths, as the game does, beside copies of the same bytes out of a mapped file.</summary>
internal sealed class PackReads() : Measurement("reading files of 8 KB from a pack: times as long as copying them from a mapped file", limit: 2)
{
    private const int Files = 500, Size = 8192;

    private readonly byte[] _copy = new byte[Size];

    public override double Run()
    {
        var folder = Directory.CreateTempSubdirectory("velquor-bench-").FullName;
        try
        {
            Loop.Init(new LoopOptions { Headless = true });
            var pack = new byte[Files * Size];
            // The fixed seed gives the same bytes each time.
            new Random(1).NextBytes(pack);
            var paths = Write(folder, pack);
            ContentSource.Bind(PackContentSource.Create(out var error) ?? throw new InvalidOperationException(error));

            var file = Path.Combine(folder, "plain");
            File.WriteAllBytes(file, pack);
            using var mapped = MemoryMappedFile.CreateFromFile(file);
            using var view = mapped.CreateViewStream();

            using var reader = new FileReader();
            var ours = ShortestOf(200, () => Read(reader, paths));
            var bare = ShortestOf(200, () => Copy(view));
            // One call reads all 500 files, so this is the share of a single one.
            var allocated = AllocatedBy(() => Read(reader, paths), 100) / Files;
            Remark = string.Create(CultureInfo.InvariantCulture, $"{Files / ours / 1e6:0.0} million a second, {allocated:0} bytes allocated for each");
            return ours / bare;
        }
        finally
        {
            // The reader and the mapped file are closed by now, as their using declarations end
            // with the try block, and nothing here holds the plain file open when the folder is
            // deleted.
            ContentSource.Unbind();
            Assets.RemoveCatalog("bench");
            Directory.Delete(folder, recursive: true);
        }
    }

    private static string[] Write(string folder, byte[] pack)
    {
        var index = new ContentIndexWriter();
        var number = index.AddPack("pack");
        var paths = new string[Files];
        for (var i = 0; i < Files; i++)
        {
            paths[i] = string.Create(CultureInfo.InvariantCulture, $@"Item\Sword_{i}.q7cplug");
            // The files lie end to end: the third, with i = 2, starts at 2 * 8192 = 16384.
            index.Add(paths[i], new ContentIndex.Entry { Kind = ContentIndex.Entry.Raw, Pack = number, Offset = (uint)(i * Size), Length = Size });
        }
        var packages = new PackageWriter(Assets.PlatformFolder);
        packages.Add("pack", AssetKind.Bytes, pack);
        packages.Add(PackContentSource.IndexKey, AssetKind.Bytes, index.ToBytes());
        packages.Save(folder);
        Assets.AddCatalog(Path.Combine(folder, PackageWriter.CatalogName), "bench");
        return paths;
    }

    private static void Read(FileReader reader, string[] paths)
    {
        foreach (var path in paths)
        {
            if (!reader.OpenExisting(path))
                throw new InvalidOperationException("There is no " + path);
        }
    }

    private void Copy(MemoryMappedViewStream view)
    {
        // A run leaves the stream at its end, where the next ReadExactly would throw.
        view.Position = 0;
        for (var i = 0; i < Files; i++)
            view.ReadExactly(_copy);
    }
}
