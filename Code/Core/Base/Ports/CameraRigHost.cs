namespace Velquor.Core;

/// <summary>Holds the host's camera.</summary>
public static class CameraRigHost
{
    /// <summary>Null until the host installs one; the game then uses its own camera.</summary>
    public static ICameraRig? Rig;

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Rig = null;
}
