/*
 * Declares the menu's entry points with empty bodies, and the delegates through which its actions
 * would reach the host. ResetHooks clears the delegates on the client reset, so no handler
 * outlives it.
 */
namespace Velquor.Core;

public static partial class COffline2622MiniMenu
{
    public static void TickKeys()
    {
    }

    public static void OpenFor(CPlayerBase player, _POINT pointer)
    {
    }

    public static Action<int>? HostTrade, HostPartyExpel, HostDuel;

    public static Action<string, bool>? HostPartyInvite;

    public static Action<string>? HostAddFriend, HostUserInfo, HostEquipView;

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostTrade = null;
        HostPartyExpel = null;
        HostDuel = null;
        HostPartyInvite = null;
        HostAddFriend = null;
        HostUserInfo = null;
        HostEquipView = null;
    }
}
