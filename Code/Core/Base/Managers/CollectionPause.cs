using System.Runtime;

namespace Velquor.Core;

/// <summary>Puts garbage collection off while a zone loads: nearly all of that stays, and each collection would copy what has come so far.</summary>
public readonly struct CollectionPause : IDisposable
{
    private const long MostBytes = 48 << 20;

    private readonly bool _begun;

    private CollectionPause(bool begun) => _begun = begun;

    /// <summary>It ends early, without harm, when more is allocated than the runtime has set aside.</summary>
    /// <param name="bytes">How much that is at least.</param>
    public static CollectionPause Begin(long bytes = MostBytes)
    {
        try
        {
            return new(GCSettings.LatencyMode != GCLatencyMode.NoGCRegion && GC.TryStartNoGCRegion(bytes, disallowFullBlockingGC: true));
        }
        catch (ArgumentOutOfRangeException)
        {
            return default; // The program may use less memory than that: it collects as usual
        }
    }

    public void Dispose()
    {
        if (!_begun || GCSettings.LatencyMode != GCLatencyMode.NoGCRegion)
            return;
        try
        {
            GC.EndNoGCRegion();
        }
        catch (InvalidOperationException)
        {
            // Another thread's allocation has ended it since the question.
        }
    }
}
