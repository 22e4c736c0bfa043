namespace Velquor.Core;

/// <summary>Tells the second click on a button or a row from the first, for whatever hears of single clicks only.</summary>
public struct DoubleClicks
{
    private object? _last;
    private float _time;
    private bool _opens;

    /// <summary>Something was clicked: whether the last click was on the same thing, and no longer ago than a double click takes.</summary>
    public bool IsSecond(object thing)
    {
        var now = CQ7Base.TimeGet();
        var isSecond = ReferenceEquals(thing, _last) && now - _time < CLocalInput.HostDoubleClickTime / 1000f;
        (_last, _time) = (thing, now);
        return isSecond;
    }

    /// <summary>What opens and closes something was clicked: whether that is open from now on. The second click leaves what the first has made of it.</summary>
    /// <remarks>What was chosen, or a key, may have closed it between the two.</remarks>
    public bool Opens(object thing, bool isOpen) => _opens = IsSecond(thing) ? _opens : !isOpen;
}
