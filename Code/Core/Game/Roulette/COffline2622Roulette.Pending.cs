/*
 * Answers a status, a result and a history with nothing, and holds three host hooks that go back
 * to null when the client lifetime is reset.
 */
namespace Velquor.Core;

public sealed partial class COffline2622Roulette : COffline2622Window
{
    public static void Status(int count)
    {
    }

    public static Action? HostSpin, HostStatus, HostLog;

    public static void Spin(bool ok, uint item, int count)
    {
    }

    public static void Log(List<int> items, List<int>? counts, List<int> times)
    {
    }

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostSpin = null;
        HostStatus = null;
        HostLog = null;
    }
}
