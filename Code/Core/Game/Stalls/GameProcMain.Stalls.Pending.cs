namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineMsgRecv_Merchant(Packet pkt)
    {
    }

    public void MsgRecv_MerchantInOut25(Packet pkt)
    {
    }
}
