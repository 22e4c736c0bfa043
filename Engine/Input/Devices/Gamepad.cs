namespace Ombra;

/// <summary>A gamepad made by code. The game is played without one, so hardware is not read.</summary>
public sealed class Gamepad() : InputDevice("Gamepad")
{
    public static Gamepad? Current { get; private set; }

    public override void MakeCurrent() => Current = this;

    internal override void GiveWay(InputDevice? next)
    {
        if (ReferenceEquals(Current, this))
            Current = next as Gamepad;
    }
}
