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
        var entry = Path.Combine(string.Concat(recipe.Name.Select(c => char.IsAsciiLetterOrDigit(c) ? c : '_')), FingerprintOf(recipe) + Extension);
        return Read(entry, recipe) ?? Make(recipe, entry);
    }

    private DataFile[] Make(Recipe recipe, string entry)
    {
        DataFile[] made = [.. recipe.Make()];
        DataPacks.Check(made);
        if (FingerprintOf(recipe) != Path.GetFileNameWithoutExtension(entry)) // a source was saved meanwhile, and nobody knows which state was read
            return made;
        return Keep(entry, made) && Read(entry, recipe) is { } kept ? kept : made; // what is kept need not stay in memory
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

    // Only what tells the files apart: most builds need the content of few.
    private DataFile[]? Read(string entry, Recipe recipe)
    {
        try
        {
            using var reader = new BinaryReader(new FileStream(Path.Combine(folder, entry), FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete));
            reader.BaseStream.Seek(-sizeof(long), SeekOrigin.End);
            reader.BaseStream.Position = Math.Max(0, reader.ReadInt64());
            var heads = new Head[Math.Clamp(reader.ReadInt32(), 0, reader.BaseStream.Length / SHA256.HashSizeInBytes)];
            for (var i = 0; i < heads.Length; i++)
                heads[i] = new Head(reader.ReadString(), reader.ReadInt32(), reader.ReadBytes(SHA256.HashSizeInBytes), (reader.ReadString(), reader.ReadInt64()));
            if (reader.ReadString() != FingerprintOf(heads))
                return null;
            var again = new Lazy<DataFile[]>(() => Make(recipe, entry));
            return [.. heads.Select((head, i) =>
            {
                var place = head.Place.Entry.Length > 0 ? head.Place : (entry, head.Place.Start);
                return new DataFile(head.Name, head.Length, head.Hash, place, () => Read(head, place) ?? again.Value[i].Content);
            })];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            return null;
        }
    }

    private byte[]? Read(Head head, (string Entry, long Start) place)
    {
        try
        {
            using var file = File.OpenHandle(Path.Combine(folder, place.Entry), FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
            if (head.Length < 0 || place.Start < 0 || place.Start + head.Length > RandomAccess.GetLength(file))
                return null;
            var content = GC.AllocateUninitializedArray<byte>(head.Length);
            for (var (at, read) = (0, 1); at < content.Length && read > 0; at += read)
                read = RandomAccess.Read(file, content.AsSpan(at), place.Start + at);
            return new DataFile(head.Name, content).Hash.AsSpan().SequenceEqual(head.Hash) ? content : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static string FingerprintOf(Head[] heads)
    {
        using var fingerprint = new Fingerprint();
        foreach (var (name, length, hash, place) in heads)
        {
            fingerprint.Add(FormattableString.Invariant($"{name}|{length}|{place.Entry}|{place.Start}"));
            fingerprint.Add([hash]);
        }
        return fingerprint.ToString();
    }

    private bool Keep(string entry, DataFile[] files)
    {
        var versions = Path.Combine(folder, Path.GetDirectoryName(entry)!);
        var beside = Path.Combine(versions, Path.GetRandomFileName());
        try
        {
            Directory.CreateDirectory(versions);
            var own = Write(beside, files);
            File.Move(beside, Path.Combine(folder, entry), overwrite: true);
            foreach (var (file, start) in own)
                file.Place = (entry, start);
            foreach (var old in new DirectoryInfo(versions).GetFiles("*" + Extension).OrderByDescending(file => file.LastWriteTimeUtc).Skip(KeptVersions))
                old.Delete();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The build has its files all the same; the next one makes them again.
            Console.Error.WriteLine($"{entry} is not kept: {e.Message}");
            return false;
        }
    }

    // The files, then their heads. What another recipe made stays in the entry of that recipe.
    private static Dictionary<DataFile, long> Write(string target, DataFile[] files)
    {
        using var writer = new BinaryWriter(File.Create(target));
        var own = new Dictionary<DataFile, long>();
        foreach (var file in files.Where(file => file.Place == null))
        {
            own[file] = writer.BaseStream.Position;
            writer.Write(file.Content);
        }
        var start = writer.BaseStream.Position;
        var heads = SideBySide.Select(files, file => new Head(file.Name, file.Length, file.Hash, own.TryGetValue(file, out var at) ? ("", at) : file.Place!.Value));
        writer.Write(heads.Length);
        foreach (var head in heads)
        {
            writer.Write(head.Name);
            writer.Write(head.Length);
            writer.Write(head.Hash);
            writer.Write(head.Place.Entry);
            writer.Write(head.Place.Start);
        }
        writer.Write(FingerprintOf(heads));
        writer.Write(start);
        return own;
    }

    /// <summary>What stands of a file in an entry. Its place names another entry, or none for this one.</summary>
    private sealed record Head(string Name, int Length, byte[] Hash, (string Entry, long Start) Place);
}
