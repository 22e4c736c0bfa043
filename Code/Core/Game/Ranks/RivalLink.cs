/*
 * Lets two readers take the same WIZ_PVP packet: COffline2622Anger through Lend, which restores
 * the read position, and then Rival.Read. A rival found or lost changes Main.m_iRivalID25 and has
 * the former and the new name recolored.
 */
using static Velquor.Core.CGameBase;

namespace Velquor.Core;

/// <summary>The rival, whose name shows red, and the records that the windows of the battle read themselves.</summary>
internal static class RivalLink
{
    private const byte RivalFound = 1, RivalLost = 2;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [GameMessage(Packets.WIZ_PVP)]
    public static void Take(Packet pkt)
    {
        TakeBody(pkt);
        var rival = Rival.Read(pkt);
        if (rival.Op is not (RivalFound or RivalLost))
            return;
        // Kept because the next line overwrites the field, and both names need recoloring.
        var before = Main.m_iRivalID25;
        Main.m_iRivalID25 = rival.Op == RivalFound ? (int)rival.Id : -1;
        RefreshNameColor(before);
        RefreshNameColor(Main.m_iRivalID25);
    }

    public static void RefreshNameColor(int id)
    {
        // Skips -1, which stands for no rival, and an id for which no player is found.
        if (id > 0 && s_pOPMgr!.UPCGetByID(id, false) is { } player)
            PlayersInView.RecolorName(player);
    }

    public static void TakeBody(Packet pkt) => Lend(pkt, COffline2622Anger.Recv);

    public static void Lend(Packet pkt, Action<Packet> reader)
    {
        var start = pkt.rpos;
        try
        {
            reader(pkt);
        }
        finally
        {
            // In finally, so that a reader that throws or stops halfway does not shift the packet
            // for the next one.
            pkt.rpos = start;
        }
    }
}
