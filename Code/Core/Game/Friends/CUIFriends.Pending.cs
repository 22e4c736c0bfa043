/*
 * Gives four message methods of the friends' page empty bodies that read and send nothing.
 */
namespace Velquor.Core;

public sealed partial class CUIFriends : CQ7UIBase
{
    public void MsgRecv25(Packet pkt)
    {
    }

    public void MsgSend_Request25()
    {
    }

    public void MsgSend_Add25(string name)
    {
    }

    public void MsgSend_MemberInfo(bool throttled)
    {
    }
}
