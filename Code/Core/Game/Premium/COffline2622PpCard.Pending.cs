/*
 * Offers empty methods to open, close and receive, and a send hook that the client reset clears.
 */
namespace Velquor.Core;

public static partial class COffline2622PpCard
{
    public static void Open2622()
    {
    }

    public static void Close25()
    {
    }

    public static void Recv(int result)
    {
    }

    public static Action<string>? HostSend25;

    [Reset(Lifetime.Client)]
    private static void ResetHooks() => HostSend25 = null;
}
