namespace Velquor.View;

// Where the view looks while the character is held in the game, so that a hand from outside learns what it has turned.
public static partial class AutoFlow25
{
    private const float LeastTurn = 0.005f;

    private static float _seenLook = float.NaN, _toldLook = float.NaN;

    // Once it rests elsewhere.
    private static void TellLook()
    {
        var camera = CQ7Base.s_CameraData;
        var look = float.RadiansToDegrees(MathF.Atan2(camera.vAt.x - camera.vEye.x, camera.vAt.z - camera.vEye.z));
        var rests = MathF.Abs(look - _seenLook) < LeastTurn;
        _seenLook = look;
        if (!rests || MathF.Abs(look - _toldLook) < LeastTurn)
            return;
        _toldLook = look;
        Log(FormattableString.Invariant($"bakis {look:0.00}")); // look, in degrees
    }

    [Reset(Lifetime.Host)]
    private static void ResetLook() => _seenLook = _toldLook = float.NaN;
}
