namespace Velquor.Core;

public static partial class COffline2622ChatRoom
{
    public static void Recv(Packet pkt)
    {
    }
}
