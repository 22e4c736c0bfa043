/*
 * Takes three appearance answers without reading them, and holds two windows that start as null.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_NationTransfer25(Packet pkt)
    {
    }

    public void MsgRecv_ChangeHair25(Packet pkt)
    {
    }

    public void MsgRecv_GenderChange25(Packet pkt)
    {
    }

    public CUIDisguiseRing? m_pUIDisguiseRing;

    public CUIHair25? m_pUIHair25;
}
