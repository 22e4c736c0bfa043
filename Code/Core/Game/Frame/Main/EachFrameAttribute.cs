namespace Velquor.Core;

/// <summary>
/// Marks what a feature does in each frame of the world, before the camera moves: void Tick(). It is static, in any class, or one of
/// <see cref="CGameProcMain"/>.
/// </summary>
/// <param name="turn">Lower ones come first. Without one the order does not matter: such methods come last.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EachFrameAttribute(int turn = int.MaxValue) : MarkAttribute
{
    public int Turn { get; } = turn;
}
