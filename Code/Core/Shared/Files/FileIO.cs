using System.Buffers;

namespace Velquor.Core;

/// <summary>The one way to the game's data files: hooks that the bound content source fills, and the buffers for them.</summary>
public static class FileIO
{
    /// <summary>Reads a file into a rented buffer, which the caller gives back with <see cref="ReturnBuffer"/>.</summary>
    public delegate bool PooledRead(string path, out byte[] buffer, out int length);

    private const int LargestPooled = 4 * 1024 * 1024;

    /// <summary>Gives a whole file, null when there is none. Without it no file can be read.</summary>
    public static Func<string, byte[]?>? FileSource;

    /// <summary>The same into a rented buffer; used only while <see cref="FileSource"/> is the one that came with it.</summary>
    public static PooledRead? PooledFileSource;

    /// <summary>Tells whether a file is there, without reading it.</summary>
    public static Func<string, bool>? ExistsSource;

    private static Func<string, byte[]?>? s_bound;

    /// <summary>Buffers taken from the pool.</summary>
    public static long PoolRents { get; private set; }

    /// <summary>Buffers given back to the pool.</summary>
    public static long PoolReturns { get; private set; }

    /// <summary>Buffers too large for the pool.</summary>
    public static long PoolLarge { get; private set; }

    /// <summary>Whether the game's data has this file.</summary>
    public static bool Exists(string path) => ExistsSource?.Invoke(path) ?? FileSource?.Invoke(path) != null;

    /// <summary>A buffer of at least <paramref name="n"/> bytes (and at least one), from the pool unless it is very large.</summary>
    public static byte[] RentBuffer(int n)
    {
        if (n > LargestPooled)
        {
            PoolLarge++;
            return new byte[n];
        }
        PoolRents++;
        return ArrayPool<byte>.Shared.Rent(Math.Max(1, n));
    }

    /// <summary>Takes a buffer of <see cref="RentBuffer"/> back; nobody may use it afterwards.</summary>
    public static void ReturnBuffer(byte[] buffer)
    {
        if (buffer.Length > LargestPooled)
            return;
        PoolReturns++;
        ArrayPool<byte>.Shared.Return(buffer);
    }

    /// <summary>Sets all three hooks; a null <paramref name="read"/> takes them away.</summary>
    internal static void Bind(Func<string, byte[]?>? read, PooledRead? pooled, Func<string, bool>? exists)
    {
        FileSource = s_bound = read;
        PooledFileSource = pooled;
        ExistsSource = exists;
    }

    /// <summary>Reads a whole file by the cheapest way; a pooled buffer must be given back.</summary>
    internal static bool ReadWhole(string path, out byte[] buffer, out int length, out bool pooled)
    {
        // Whoever replaced FileSource watches or redirects the reads, and must see them all.
        pooled = PooledFileSource != null && ReferenceEquals(FileSource, s_bound);
        if (pooled)
            return PooledFileSource!(path, out buffer, out length);
        buffer = FileSource?.Invoke(path)!;
        length = buffer?.Length ?? 0;
        return buffer != null;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        FileSource = s_bound = null;
        PooledFileSource = null;
        ExistsSource = null;
    }
}
