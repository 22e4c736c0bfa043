namespace Velquor.Core;

public sealed partial class CUIPartyBBS : CQ7UIBase
{
    public void MsgRecv_RefreshData(Packet pkt)
    {
    }
}
