namespace Velquor.Core;

/// <summary>Counts the lists of the bag that were asked for and have not come.</summary>
internal struct AwaitedLists
{
    // All of them, and those that were asked for before the last request. These say nothing of how it ended.
    private int _all, _old;

    /// <summary>A list was asked for.</summary>
    public void Ask() => _all++;

    /// <summary>Something else is about to be asked for.</summary>
    public void BeginRequest() => _old = _all;

    /// <summary>Its answer has come. The server answers in order, so no list that was asked for before it will come any more.</summary>
    public void EndRequest() => (_all, _old) = (_all - _old, 0);

    /// <summary>A list has come, perhaps unasked; true for one that was asked for before the last request.</summary>
    public bool Take()
    {
        var isOld = _old > 0;
        (_all, _old) = (Math.Max(0, _all - 1), Math.Max(0, _old - 1));
        return isOld;
    }
}
