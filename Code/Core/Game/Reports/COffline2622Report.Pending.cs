/*
 * Open does nothing here; HostSend holds a callback until the client reset clears it.
 */
namespace Velquor.Core;

public sealed partial class COffline2622Report : COffline2622Window
{
    public static void Open(bool toggle)
    {
    }

    public static Action<byte, string?, string?>? HostSend;

    [Reset(Lifetime.Client)]
    private static void ResetHooks() => HostSend = null;
}
