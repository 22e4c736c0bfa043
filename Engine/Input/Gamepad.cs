/*
 * Keeps in Current the gamepad whose MakeCurrent ran last.
 */
namespace Ombra;

public sealed class Gamepad : InputDevice
{
    public static Gamepad? Current { get; private set; }

    public override void MakeCurrent() => Current = this;
}
