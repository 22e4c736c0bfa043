/*
 * Passes battle events to the vote board and the siege's timer to COffline2622Siege. The other
 * handlers, loaders and ticks have empty bodies, and UseMonsterStone25 answers false for each
 * item.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_MapEvent25(Packet pkt)
    {
    }

    public void MsgRecv_BattleEvent25(Packet pkt) => COffline2622VoteBoard.Recv(pkt);

    public void MsgRecv_Kelvaret25(Packet pkt)
    {
    }

    public void MsgRecv_UtcMovie25(Packet pkt)
    {
    }

    public void InitLunar25(__TABLE_UI_RESRC row)
    {
    }

    public void InitTorvek25(__TABLE_UI_RESRC row)
    {
    }

    public void InitEvents25(__TABLE_UI_RESRC row)
    {
    }

    public void TickLunar25()
    {
    }

    public void TickTorvek25()
    {
    }

    public void TickBoard25()
    {
    }

    public CQ7UIBase? m_pUIBdwEnter25, m_pUIChaosEnter25;
    public CUIBorderScore25? m_pUIBorderScore25;

    public void MsgRecv_EventTimer25(Packet pkt)
    {
        // Moves past the eight leading bytes, so that the next read starts at the kind.
        pkt.rpos += sizeof(ulong);
        // The seconds are read only when kind and sub-kind both match.
        if ((pkt.read_uint(), pkt.read_byte()) == (SiegeCode.TimerKind, SiegeCode.TimerSubKind))
            COffline2622Siege.OnTimer25(pkt.read_int());
    }

    public int m_iTempleJoin25;

    public bool UseMonsterStone25(uint item) => false;
}
