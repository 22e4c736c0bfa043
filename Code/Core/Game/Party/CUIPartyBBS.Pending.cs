/*
 * Accepts the party board's calls without effect: no packet is read or sent, and nothing opens.
 */
namespace Velquor.Core;

public sealed partial class CUIPartyBBS : CQ7UIBase
{
    public void MsgRecv_RefreshData(Packet pkt)
    {
    }

    public void MsgSend_Register()
    {
    }

    public void MsgSend_RegisterCancel()
    {
    }

    public bool m_b25;

    public void Open25()
    {
    }
}
