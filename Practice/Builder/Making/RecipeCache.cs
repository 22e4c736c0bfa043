using System.Security.Cryptography;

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

    private static string FingerprintOf(Recipe recipe)
    {
        using var fingerprint = new Fingerprint();
        fingerprint.Add(recipe.Name);
        fingerprint.Add(recipe.Values);
        fingerprint.Add(s_everyRecipesCode.Concat(recipe.Code).SelectMany(CompiledCode.In));
        foreach (var source in recipe.Sources)
            fingerprint.AddSource(source);
        return fingerprint.ToString();
    }

    private static DataFile[]? Read(string entry)
    {
        byte[] bytes;
        try
        {
            bytes = File.ReadAllBytes(entry);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
        var length = bytes.Length - SHA256.HashSizeInBytes;
        if (length < 0 || !bytes.AsSpan(length).SequenceEqual(SHA256.HashData(bytes.AsSpan(0, length))))
            return null;
        using var reader = new BinaryReader(new MemoryStream(bytes));
        var files = new DataFile[reader.ReadInt32()];
        for (var i = 0; i < files.Length; i++)
            files[i] = new DataFile(reader.ReadString(), reader.ReadBytes(reader.ReadInt32()));
        return files;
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
        using var stream = File.Create(entry);
        using var writer = new BinaryWriter(stream);
        writer.Write(files.Length);
        foreach (var (name, content) in files)
        {
            writer.Write(name);
            writer.Write(content.Length);
            writer.Write(content);
        }
        stream.Position = 0;
        writer.Write(SHA256.HashData(stream));
    }
}
