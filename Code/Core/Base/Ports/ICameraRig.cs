namespace Velquor.Core;

/// <summary>The host's camera: blends between scenes and keeps out of walls.</summary>
public interface ICameraRig
{
    /// <summary>
    /// Turns where the game wants its camera into where it shall be; the field of view is in radians. False, and nothing
    /// changed, when it has no answer.
    /// </summary>
    bool Resolve(
        CameraRigMode mode, ref __Vector3 eye, ref __Vector3 at, ref __Vector3 up, ref float fieldOfView, float near, float far, bool collide);

    /// <summary>Lets the next change of mode jump instead of blend.</summary>
    void Cut();
}
