/*
 * Declines each packet unread, so the caller interprets it itself.
 */
namespace Velquor.Core;

public sealed partial class COffline2622VoteBoard
{
    public static bool Recv(Packet pkt) => false;
}
