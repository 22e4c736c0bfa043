namespace Velquor.Core;

public sealed partial class CUIFriends : CQ7UIBase
{
    public void MsgRecv25(Packet pkt)
    {
    }

    public void MsgSend_Request25()
    {
    }
}
