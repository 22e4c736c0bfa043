using System.Numerics;

namespace Velquor.View;

// Where the view looks and the pointer is while the character is held in the game, so that a hand from outside learns what it has moved.
public static partial class AutoFlow25
{
    private const float LeastTurn = 0.005f;

    private static (float Look, Vector2 Pointer) _seen = (float.NaN, default), _told = (float.NaN, default);

    // Once both rest, and one of them elsewhere.
    private static void TellLook()
    {
        var camera = CQ7Base.s_CameraData;
        var look = float.RadiansToDegrees(MathF.Atan2(camera.vAt.x - camera.vEye.x, camera.vAt.z - camera.vEye.z));
        var pointer = Mouse.Current is { Position: var place } ? new Vector2(MathF.Floor(place.X), MathF.Floor(Graphics.Height - place.Y)) : default;
        var rests = IsAt(_seen);
        _seen = (look, pointer);
        if (!rests || IsAt(_told))
            return;
        _told = _seen;
        Log(FormattableString.Invariant($"bakis {look:0.00} imlec {pointer.X} {pointer.Y}")); // look, in degrees, and pointer, in pixels from the top left

        bool IsAt((float Look, Vector2 Pointer) other) => MathF.Abs(look - other.Look) < LeastTurn && pointer == other.Pointer;
    }

    [Reset(Lifetime.Host)]
    private static void ResetLook() => _seen = _told = (float.NaN, default);
}
