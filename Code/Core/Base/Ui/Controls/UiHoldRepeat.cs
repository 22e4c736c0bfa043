namespace Velquor.Core;

/// <summary>Repeats what a button does while it is held.</summary>
public struct UiHoldRepeat
{
    private const float FirstSeconds = 0.45f;
    private const float NextSeconds = 0.07f;

    private CQ7UIButton? _held;
    private float _due;

    /// <summary>Adds a frame during which a button was held, null for none, and returns how many repeats fell due.</summary>
    public int Tick(CQ7UIButton? held, float seconds)
    {
        if (held != _held)
        {
            _held = held;
            _due = FirstSeconds;
        }
        if (held == null)
            return 0;
        var repeats = 0;
        _due -= seconds;
        while (_due <= 0)
        {
            repeats++;
            _due += NextSeconds;
        }
        return repeats;
    }
}
