/*
 * Gives fixed answers, null for hostility and false for loaded, and ignores ticks and timers;
 * State is plain storage.
 */
namespace Velquor.Core;

public static partial class COffline2622Siege
{
    public static bool? PlayersHostile(CPlayerBase me, CPlayerBase rhs) => null;

    public static bool Loaded25() => false;

    public static byte State;

    public static void Tick()
    {
    }

    public static void OnTimer25(int iSeconds)
    {
    }
}
