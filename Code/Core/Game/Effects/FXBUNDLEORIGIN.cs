namespace Velquor.Core;

/// <summary>An effect as its file describes it. It never plays itself: copies of it do.</summary>
public sealed class FXBUNDLEORIGIN : IDisposable
{
    public readonly CQ7FXBundleGame pBundle = new();

    /// <summary>How many copies are playing.</summary>
    public int iNum;

    /// <summary>The seconds that it has been without a copy, all idle times together.</summary>
    public float fLimitedTime;

    /// <summary>Preloaded: it does not expire.</summary>
    public bool bPinned25;

    private readonly Stack<CQ7FXBundleGame> _ended = new();

    /// <summary>A file that does not load leaves an effect without parts.</summary>
    public FXBUNDLEORIGIN(string file) => pBundle.LoadFromFile(file);

    /// <summary>A copy that is ready to be triggered; one that has ended is used again.</summary>
    public CQ7FXBundleGame Lend()
    {
        var copy = _ended.TryPop(out var ended) ? ended : new CQ7FXBundleGame { Origin = this };
        copy.Recycle();
        pBundle.Duplicate(copy);
        iNum++;
        return copy;
    }

    public void TakeBack(CQ7FXBundleGame copy)
    {
        iNum--;
        _ended.Push(copy);
    }

    public void Dispose()
    {
        while (_ended.TryPop(out var copy))
            copy.Dispose();
        pBundle.Dispose();
    }
}
