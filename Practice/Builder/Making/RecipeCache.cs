using System.Security.Cryptography;
using System.Text;

namespace Velquor.Practice.Builder;

/// <summary>
/// Keeps what recipes made, under the fingerprint of their sources and code. Any number of threads and processes may use one folder at once:
/// an entry appears whole or not at all, and one that is damaged or gone is made again.
/// </summary>
internal sealed class RecipeCache(string folder)
{
    /// <summary>Of each recipe, so that trying something out and taking it back costs no third build.</summary>
    private const int KeptVersions = 3;

    private const string Extension = ".made";

    private static readonly string[] s_everyRecipesCode = ["Practice/Builder/Making", "Code/Content/Formats"];

    /// <summary>The cache of all programs that build inside the repository.</summary>
    public static RecipeCache Shared { get; } = new(Path.Combine(ContentSources.Repository, "Practice", "Builder", "obj", "made"));

    /// <summary>The files of all recipes in their order. Those that are not kept are made side by side.</summary>
    /// <exception cref="InvalidDataException">Two recipes have the same name.</exception>
    public DataFile[] Get(IEnumerable<Recipe> recipes)
    {
        var all = recipes.ToArray();
        if (all.CountBy(recipe => recipe.Name).FirstOrDefault(name => name.Value > 1).Key is { } twice)
            throw new InvalidDataException($"There are two recipes {twice}.");
        return [.. SideBySide.Select(all, Get).SelectMany(files => files)];
    }

    /// <summary>The files of a recipe. One that needs what another makes may ask for it here, and names the other's sources and code too.</summary>
    public DataFile[] Get(Recipe recipe)
    {
        var versions = Path.Combine(folder, string.Concat(recipe.Name.Select(c => char.IsAsciiLetterOrDigit(c) ? c : '_')));
        var fingerprint = FingerprintOf(recipe);
        var entry = Path.Combine(versions, fingerprint + Extension);
        if (Read(entry) is { } kept)
            return kept;
        DataFile[] made = [.. recipe.Make()];
        if (FingerprintOf(recipe) == fingerprint) // else a source was saved meanwhile, and nobody knows which state was read
            Keep(versions, entry, made);
        return made;
    }

    /// <summary>Changes with all that a recipe depends on.</summary>
    public static string FingerprintOf(Recipe recipe)
    {
        using var fingerprint = new Fingerprint();
        fingerprint.Add(recipe.Name);
        fingerprint.Add(recipe.Values);
        fingerprint.Add(s_everyRecipesCode.Concat(recipe.Code).SelectMany(CompiledCode.In));
        foreach (var source in recipe.Sources)
            fingerprint.AddSource(source);
        return fingerprint.ToString();
    }

    // Straight into the files' arrays: entries are large, and fresh memory costs more than reading.
    private static DataFile[]? Read(string entry)
    {
        try
        {
            using var reader = new BinaryReader(new FileStream(entry, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete));
            var files = new DataFile[ReadLength(reader)];
            for (var i = 0; i < files.Length; i++)
                files[i] = new DataFile(Encoding.UTF8.GetString(reader.ReadBytes(ReadLength(reader))), reader.ReadBytes(ReadLength(reader)));
            return reader.ReadString() == FingerprintOf(files) ? files : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            return null;
        }
    }

    private static int ReadLength(BinaryReader reader) =>
        reader.ReadInt32() is >= 0 and var length && length <= reader.BaseStream.Length ? length : throw new EndOfStreamException();

    // Each file by itself and side by side: a zone's are large.
    private static string FingerprintOf(DataFile[] files)
    {
        using var fingerprint = new Fingerprint();
        fingerprint.Add(SideBySide.Select(files, file => SHA256.HashData([.. SHA256.HashData(Encoding.UTF8.GetBytes(file.Name)), .. SHA256.HashData(file.Content)])));
        return fingerprint.ToString();
    }

    private static void Keep(string versions, string entry, DataFile[] files)
    {
        var beside = Path.Combine(versions, Path.GetRandomFileName());
        try
        {
            Directory.CreateDirectory(versions);
            Write(beside, files);
            File.Move(beside, entry, overwrite: true);
            foreach (var old in new DirectoryInfo(versions).GetFiles("*" + Extension).OrderByDescending(file => file.LastWriteTimeUtc).Skip(KeptVersions))
                old.Delete();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The build has its files all the same; the next one makes them again.
            Console.Error.WriteLine($"{entry} is not kept: {e.Message}");
        }
    }

    private static void Write(string entry, DataFile[] files)
    {
        using var writer = new BinaryWriter(File.Create(entry));
        writer.Write(files.Length);
        foreach (var (name, content) in files)
        {
            writer.Write(Encoding.UTF8.GetByteCount(name));
            writer.Write(Encoding.UTF8.GetBytes(name));
            writer.Write(content.Length);
            writer.Write(content);
        }
        writer.Write(FingerprintOf(files));
    }
}
