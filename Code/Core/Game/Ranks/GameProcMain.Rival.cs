/*
 * Keeps m_iRivalID25 in step with the PvP packets and recolors the names concerned. MsgRecv_Pvp25
 * first lends the packet to another reader and then reads it itself from the same position.
 */
namespace Velquor.Core;

// The rival, whose name shows red, and the records that the windows of the battle read themselves.
public partial class CGameProcMain
{
    private const byte RivalFound = 1, RivalLost = 2;

    public void MsgRecv_Pvp25(Packet pkt)
    {
        Rank25_Pvp(pkt);
        var rival = Rival.Read(pkt);
        if (rival.Op is not (RivalFound or RivalLost))
            return;
        // The field is overwritten next, and the former rival's name needs recoloring too. After a
        // loss the new id is -1, which RefreshNameColor25 skips.
        var before = m_iRivalID25;
        m_iRivalID25 = rival.Op == RivalFound ? (int)rival.Id : -1;
        RefreshNameColor25(before);
        RefreshNameColor25(m_iRivalID25);
    }

    public void RefreshNameColor25(int id)
    {
        if (id > 0 && s_pOPMgr!.UPCGetByID(id, false) is { } player)
            PlayersInView.RecolorName(player);
    }

    public void Rank25_Pvp(Packet pkt) => Lend(pkt, COffline2622Anger.Recv);

    public void Rank25_KillAssist(Packet pkt) => Lend(pkt, COffline2622Narration.Recv);

    private static void Lend(Packet pkt, Action<Packet> reader)
    {
        var start = pkt.rpos;
        try
        {
            reader(pkt);
        }
        finally
        {
            // Put back even when the reader throws, so the caller finds the packet where it was.
            pkt.rpos = start;
        }
    }
}
