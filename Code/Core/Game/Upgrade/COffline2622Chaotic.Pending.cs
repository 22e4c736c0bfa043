/*
 * Offers entry points for reset, opening and packets; their bodies are empty.
 */
namespace Velquor.Core;

public static partial class COffline2622Chaotic
{
    public static void Reset25()
    {
    }

    public static void Open(int npc)
    {
    }

    public static void MsgRecv(Packet pkt)
    {
    }
}
