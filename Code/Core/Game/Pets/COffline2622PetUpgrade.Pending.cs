/*
 * Holds the callbacks for hatching and transforming; both are null until set and again after a
 * client reset.
 */
namespace Velquor.Core;

public static partial class COffline2622PetUpgrade
{
    public static Action<int, int, uint, string>? HostHatch;

    public static Action<int, int, uint, int, uint>? HostTransform;

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostHatch = null;
        HostTransform = null;
    }
}
