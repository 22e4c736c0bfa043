/*
 * Holds the hooks through which pet requests reach the host, each null until the host assigns it.
 * The state queries answer false, and both updates discard their arguments.
 */
namespace Velquor.Core;

public static partial class COffline2622Pet
{
    public static bool IsOut => false;

    public static bool LootingOn => false;

    public static void Update(bool isOut, string name, int level, int hp, int hpMax, int content, int exp, int expMax, int mode)
    {
    }

    public static void UpdateExt(
        int mp, int mpMax, int attack, int defence, int resistance, uint[] items, int[] counts, int[] durabilities, int npcId, int[] resistances)
    {
    }

    public static Action<byte>? HostMode;

    public static Action<uint, int>? HostSkill;

    public static Action<int, uint>? HostFeed;

    public static Action<bool, int, int>? HostItemMove;

    /// <summary>
    /// Drops the delegates, so that they neither keep their targets alive nor get called
    /// afterwards.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostMode = null;
        HostSkill = null;
        HostFeed = null;
        HostItemMove = null;
    }
}
