/*
 * Holds the player's chat room state; a CurrentRoom of 0 means none, which makes
 * CUIChat.TurnToRoom return false.
 */
namespace Velquor.Core;

public static partial class COffline2622ChatRoom
{
    public static void Recv(Packet pkt)
    {
    }

    public static string CurrentTitle = "";

    public static int CurrentRoom;

    public static void Open(bool bToggle)
    {
    }

    public static readonly List<string> Members = [];
}
