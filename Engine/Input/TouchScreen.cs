namespace Ombra;

public enum TouchPhase { None, Began, Moved, Stationary, Ended, Canceled }

/// <summary>One finger.</summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Start);

public sealed class TouchScreen : InputDevice
{
    public static TouchScreen? Current { get; private set; }

    /// <summary>Sixteen places; those without a finger have the phase none. Ids count from 1.</summary>
    public Touch[] Touches { get; } = new Touch[16];

    public override void MakeCurrent() => Current = this;
}
