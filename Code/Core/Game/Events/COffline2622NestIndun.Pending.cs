/*
 * Keeps two optional host callbacks, null until assigned, and a reset that drops both.
 */
namespace Velquor.Core;

public static partial class COffline2622NestIndun
{
    public static Action<uint>? HostEnter;

    public static Func<bool>? HostInInstance;

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostEnter = null;
        HostInInstance = null;
    }
}
