namespace Velquor.View;

// The figures that show whether a steady frame costs nothing.
public sealed partial class WorldTextPool
{
    /// <summary>Has labels, rank marks and the end of the frame count the bytes that they allocate.</summary>
    public static bool MeasureAlloc;

    private long _allocAcc;

    /// <summary>What showed in the last frame.</summary>
    public static int ActiveLabels { get; private set; }

    public static int ActiveIcons { get; private set; }

    public static int ActiveFloats { get; private set; }

    /// <summary>The elements that were ever made.</summary>
    public static int PoolTexts { get; private set; }

    public static int PoolIcons { get; private set; }

    /// <summary>How often a text, and how often a place was changed.</summary>
    public static long TextRebuilds { get; private set; }

    public static long Moves { get; private set; }

    public static long LastFrameAllocBytes { get; private set; }

    public static long MaxFrameAllocBytes { get; private set; }

    public static long MeasuredFrames { get; private set; }

    private void EndMeasuring()
    {
        if (MeasureAlloc)
        {
            LastFrameAllocBytes = _allocAcc;
            MaxFrameAllocBytes = Math.Max(MaxFrameAllocBytes, _allocAcc);
            MeasuredFrames++;
        }
        _allocAcc = 0;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        MeasureAlloc = ShowClanSymbol = false;
        ActiveLabels = ActiveIcons = ActiveFloats = PoolTexts = PoolIcons = 0;
        TextRebuilds = Moves = LastFrameAllocBytes = MaxFrameAllocBytes = MeasuredFrames = 0;
    }

    private readonly ref struct AllocScope(WorldTextPool pool)
    {
        private readonly long _before = MeasureAlloc ? GC.GetAllocatedBytesForCurrentThread() : -1;

        public void Dispose()
        {
            if (_before >= 0)
                pool._allocAcc += GC.GetAllocatedBytesForCurrentThread() - _before;
        }
    }
}
