/*
 * Accepts system texts, packets and a load call, and ignores them.
 */
namespace Velquor.Core;

public static partial class COffline2622Narration
{
    public static void OnSystemText(string text)
    {
    }

    public static void Recv(Packet pkt)
    {
    }

    public static void Load()
    {
    }
}
