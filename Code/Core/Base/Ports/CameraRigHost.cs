namespace Velquor.Core;

/// <summary>Holds the host's camera.</summary>
public static class CameraRigHost
{
    /// <summary>Null until the host installs one; the game then uses its own camera.</summary>
    public static ICameraRig? Rig;
}
