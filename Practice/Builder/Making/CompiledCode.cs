using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;

namespace Velquor.Practice.Builder;

/// <summary>The checksums of the source files that this program was compiled from, as the compiler noted them in its symbols.</summary>
internal static class CompiledCode
{
    private static readonly Assembly[] s_assemblies =
        [.. new[] { typeof(Recipe), typeof(UiWindowRoot), typeof(CQ7Base), typeof(TablePackage), typeof(Log), typeof(Entity) }.Select(type => type.Assembly)];

    // The game's rules and windows shape no content, but for the rows of its tables, wherever they lie, and what makers ask for names and sizes.
    private static readonly string[] s_unused = ["/Code/Core/Game/"];
    private static readonly string[] s_used =
    [
        "/Code/Core/Game/Frame/Data/", "/__TABLE_",
        "/CQ7FXBundleGame.cs", "/CUIChat.RankMarks.cs", "/COffline2622Emoticon.cs", "/COfflinePusAtlas.cs", "/GameBase.ItemFiles.cs",
    ];

    private static readonly Lazy<(string File, byte[] Checksum)[]> s_files = new(Files);

    private static readonly ConcurrentDictionary<string, byte[][]> s_found = new();

    /// <summary>Changes with any code that content may depend on.</summary>
    public static IEnumerable<byte[]> All => s_files.Value.Select(source => source.Checksum);

    /// <summary>Changes with the code in a folder or file of the repository.</summary>
    /// <exception cref="InvalidDataException">No code lies there.</exception>
    public static IEnumerable<byte[]> In(string place) => s_found.GetOrAdd(place, Find);

    private static byte[][] Find(string place)
    {
        var (folder, file) = ($"/{place}/", $"/{place}");
        byte[][] found = [.. s_files.Value
            .Where(source => source.File.Contains(folder, StringComparison.Ordinal) || source.File.EndsWith(file, StringComparison.Ordinal))
            .Select(source => source.Checksum)];
        return found.Length > 0 ? found : throw new InvalidDataException($"A recipe names the code in {place}, but there is none, or none that may shape content.");
    }

    private static (string File, byte[] Checksum)[] Files()
    {
        var all = s_assemblies.SelectMany(Read).OrderBy(source => source.File, StringComparer.Ordinal).ToArray();
        // A place that has moved would leave old content standing without a word.
        var lost = s_unused.Concat(s_used).FirstOrDefault(place => !all.Any(source => source.File.Contains(place, StringComparison.Ordinal)));
        if (lost != null)
            throw new InvalidDataException($"No code lies in {lost}, whose changes decide whether content is made anew.");
        return [.. all.Where(source => MayShapeContent(source.File))];
    }

    // What the build generates has the number of the commit in it.
    private static bool MayShapeContent(string file) =>
        !file.Contains("/obj/", StringComparison.Ordinal)
        && (IsIn(file, s_used) || !IsIn(file, s_unused));

    private static bool IsIn(string file, string[] places) => places.Any(place => file.Contains(place, StringComparison.Ordinal));

    private static List<(string File, byte[] Checksum)> Read(Assembly assembly)
    {
        using var symbols = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(assembly.Location, ".pdb")));
        var reader = symbols.GetMetadataReader();
        return [.. reader.Documents.Select(reader.GetDocument)
            .Select(source => (reader.GetString(source.Name).Replace('\\', '/'), reader.GetBlobBytes(source.Hash)))];
    }
}
