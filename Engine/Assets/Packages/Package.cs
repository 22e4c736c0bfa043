using System.IO.MemoryMappedFiles;

namespace Ombra;

/// <summary>A file full of assets, mapped into memory when the first of them is read.</summary>
/// <param name="name">As the catalog lists it: below the catalog's folder, or whatever <see cref="Assets.Rewrite"/> makes of it.</param>
/// <param name="size">The length that the file has to have.</param>
/// <param name="hash">SHA-256 of the file.</param>
/// <param name="folder">The catalog's.</param>
internal sealed class Package(string name, long size, byte[] hash, string folder)
{
    private const string Damaged = ".damaged";

    private readonly Lock gate = new();
    private string file = "";
    private MemoryMappedViewAccessor? view;
    private DateTime written;

    internal string Name => name;
    internal long Size => size;
    internal byte[] Hash => hash;

    /// <summary>Where to fetch the file; none when it belongs to this machine.</summary>
    internal Uri? Source { get; private set; }

    /// <summary>The file on this machine, once it is here.</summary>
    internal string File => file;

    /// <summary>Whether the file has to be fetched before anything in it can be read.</summary>
    internal bool IsMissing => Source is not null && (!System.IO.File.Exists(file) || new FileInfo(file).Length != size);

    /// <summary>Finds out where the file is. The main thread does it before each use, since <see cref="Assets.Rewrite"/> may change.</summary>
    internal void Locate()
    {
        var place = Assets.Rewrite?.Invoke(name) ?? name;
        var remote = place.StartsWith("https://", StringComparison.OrdinalIgnoreCase) || place.StartsWith("http://", StringComparison.OrdinalIgnoreCase);
        var first = file.Length == 0;
        Source = remote ? new Uri(place) : null;
        file = remote ? Path.Combine(Files.Data, "packages", Convert.ToHexStringLower(hash)) : Path.Combine(folder, place);
        if (first && remote)
            DeleteDamaged();
    }

    /// <summary>A piece of the file; any thread may ask for it.</summary>
    /// <exception cref="InvalidDataException">The file is not here, or not the one that the catalog lists.</exception>
    internal unsafe PackageBytes Open(long offset, int length)
    {
        lock (gate)
        {
            view ??= Map();
            if (offset < 0 || offset > size - length)
                throw new InvalidDataException($"The package {name} ends before the asset does.");
            byte* start = null;
            view.SafeMemoryMappedViewHandle.AcquirePointer(ref start);
            try
            {
                return new PackageBytes(view.SafeMemoryMappedViewHandle, start + view.PointerOffset + offset, length);
            }
            finally
            {
                view.SafeMemoryMappedViewHandle.ReleasePointer();
            }
        }
    }

    /// <summary>What stands for a piece of the file that was opened.</summary>
    internal PackagePlace Place(long offset) => new(file, written, offset);

    /// <summary>Lets the file go as soon as nobody has a piece of it.</summary>
    internal void Close()
    {
        lock (gate)
        {
            view?.Dispose();
            view = null;
        }
    }

    /// <summary>The file turned out damaged. The rest of it still serves, and the next start fetches a fetched one anew. Any thread may say so.</summary>
    internal void Distrust()
    {
        Assets.Damage ??= new PackageDamage(name, Source is not null);
        if (Source is not null)
            Try(() => System.IO.File.WriteAllBytes(file + Damaged, []));
    }

    // Only before the first use, while nobody reads the file.
    private void DeleteDamaged()
    {
        if (!System.IO.File.Exists(file + Damaged))
            return;
        Try(() =>
        {
            System.IO.File.Delete(file);
            System.IO.File.Delete(file + Damaged);
        });
    }

    private void Try(Action change)
    {
        try
        {
            change();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warn($"{file} is damaged and stays: {e.Message}");
        }
    }

    private MemoryMappedViewAccessor Map()
    {
        if (IsMissing)
            throw new InvalidDataException($"The package {name} has not been fetched yet.");
        if (new FileInfo(file) is var found && (!found.Exists || found.Length != size))
            Distrust();
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
        if (stream.Length != size)
            throw new InvalidDataException($"The package {name} has {stream.Length} bytes, not {size}.");
        written = found.LastWriteTimeUtc;
        using var mapped = MemoryMappedFile.CreateFromFile(stream, null, 0, MemoryMappedFileAccess.Read, HandleInheritability.None, leaveOpen: true);
        return mapped.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
    }
}
