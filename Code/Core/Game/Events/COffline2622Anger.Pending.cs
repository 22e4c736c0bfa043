namespace Velquor.Core;

public sealed partial class COffline2622Anger : CQ7UIBase
{
    public static void Recv(Packet pkt)
    {
    }
}
