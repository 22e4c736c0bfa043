/*
 * Holds the window's one instance and the hooks to its host; a client reset clears the hooks only.
 */
namespace Velquor.Core;

public sealed partial class COffline2622Attendance : CQ7UIBase
{
    public static COffline2622Attendance? s_pInstance;

    public static Action? HostRequest;

    public static Action<int, byte>? HostClaim;

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostRequest = null;
        HostClaim = null;
    }
}
