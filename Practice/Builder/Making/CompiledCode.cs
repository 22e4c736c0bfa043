using System.Reflection;
using System.Reflection.Metadata;

namespace Velquor.Practice.Builder;

/// <summary>The checksums of the source files that this program was compiled from, as the compiler noted them in its symbols.</summary>
internal static class CompiledCode
{
    private static readonly Assembly[] s_assemblies =
        [typeof(Recipe).Assembly, typeof(UiWindowRoot).Assembly, typeof(CQ7Base).Assembly, typeof(TablePackage).Assembly, typeof(Entity).Assembly];

    private static readonly Lazy<(string File, byte[] Checksum)[]> s_files = new(() =>
        [.. s_assemblies.SelectMany(Read).OrderBy(source => source.File, StringComparer.Ordinal)]);

    /// <summary>Changes with any of the code.</summary>
    public static IEnumerable<byte[]> All => s_assemblies.Append(typeof(Log).Assembly).Select(assembly => assembly.ManifestModule.ModuleVersionId.ToByteArray());

    /// <summary>Changes with the code in a folder or file of the repository.</summary>
    /// <exception cref="InvalidDataException">No code lies there.</exception>
    public static IEnumerable<byte[]> In(string place)
    {
        var (folder, file) = ($"/{place}/", $"/{place}");
        byte[][] found = [.. s_files.Value
            .Where(source => source.File.Contains(folder, StringComparison.Ordinal) || source.File.EndsWith(file, StringComparison.Ordinal))
            .Select(source => source.Checksum)];
        return found.Length > 0 ? found : throw new InvalidDataException($"A recipe names the code in {place}, but the builder has none from there.");
    }

    private static List<(string File, byte[] Checksum)> Read(Assembly assembly)
    {
        using var symbols = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(assembly.Location, ".pdb")));
        var reader = symbols.GetMetadataReader();
        return [.. reader.Documents.Select(reader.GetDocument)
            .Select(source => (reader.GetString(source.Name).Replace('\\', '/'), reader.GetBlobBytes(source.Hash)))];
    }
}
