namespace Velquor.Core;

public static partial class COffline2622ChatRoom
{
    public static void Recv(Packet pkt)
    {
    }

    public static string CurrentTitle = "";

    public static int CurrentRoom;

    public static readonly List<string> Members = [];
}
