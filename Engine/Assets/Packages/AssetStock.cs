using System.Collections.Concurrent;

namespace Ombra;

/// <summary>
/// What was unpacked and decoded out of packages, kept for the next start of the engine in the same process. Tests start it again and again;
/// a player starts it once and keeps nothing, since <see cref="Room"/> is 0 unless somebody says more.
/// </summary>
internal static class AssetStock
{
    private static readonly ConcurrentDictionary<(PackagePlace, Type), object> Known = new();
    private static long taken;

    /// <summary>How many bytes of packages may be kept. What comes when they are full is read anew each time.</summary>
    internal static long Room { get; set; }

    internal static T? Find<T>(PackagePlace? place) where T : class => Room > 0 && place is { } known ? Known.GetValueOrDefault((known, typeof(T))) as T : null;

    /// <summary>Keeps what nobody will change. False when somebody else has to look after it.</summary>
    internal static bool Keep<T>(PackagePlace? place, T made, int size) where T : class
    {
        if (Room == 0 || place is not { } known)
            return false;
        if (Interlocked.Add(ref taken, size) <= Room && Known.TryAdd((known, typeof(T)), made))
            return true;
        Interlocked.Add(ref taken, -size);
        return false;
    }

    /// <summary>Has it read anew the next time.</summary>
    internal static void Forget<T>(PackagePlace? place) where T : class
    {
        if (place is { } known)
            Known.TryRemove((known, typeof(T)), out _);
    }
}

/// <summary>Where something lies in a file, as the file was when it was written.</summary>
internal readonly record struct PackagePlace(string File, DateTime Written, long Offset);
