using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CUIMonthlyRank25;

namespace Velquor.Core;

/// <summary>The rankings by national points: of the day in a colony zone, and of the month.</summary>
internal static class StandingsLink
{
    private const int TierFollowsPlace = -1, ShortestZoneRow = 16, ShortestMonthRow = 10;

    public static void Show(byte kind, Packet pkt)
    {
        if (Read(kind, pkt) is not var (rows, page, pages, ownRank, ownPoints))
            return;
        CUIMonthlyRank25.Fill(kind, rows, page, pages, ownRank, ownPoints);
        CUIMobilSiralama25.Fill(kind, rows, page, pages, ownRank, ownPoints);
    }

    /// <summary>Reads the list of the zone or of the month for the windows that show it; null for other kinds.</summary>
    public static (List<RankRow> Rows, int Page, int Pages, int OwnRank, long OwnPoints)? Read(byte kind, Packet pkt)
    {
        switch (kind)
        {
            case MODE_VZ:
                // Each row names its nation, so the two lists are one.
                int[] places = [0, 0, 0];
                var rows = pkt.ReadRows(pkt.read_ushort(), ShortestZoneRow, row => ReadZoneRow(row, places));
                rows.AddRange(pkt.ReadRows(pkt.read_ushort(), ShortestZoneRow, row => ReadZoneRow(row, places)));
                return (rows, 0, 1, pkt.read_ushort(), pkt.read_uint());
            case MODE_MONTHLY:
                var (page, pages) = (pkt.read_byte(), pkt.read_byte());
                var months = ReadMonthRows(pkt, GameDef.NATION_DORVASK);
                months.AddRange(ReadMonthRows(pkt, GameDef.NATION_VANTIEL));
                return (months, page, pages, 0, 0);
            default:
                return null;
        }
    }

    private static RankRow ReadZoneRow(Packet pkt, int[] places)
    {
        var name = ReadText16(pkt);
        var nation = pkt.read_byte() == GameDef.NATION_VANTIEL ? GameDef.NATION_VANTIEL : GameDef.NATION_DORVASK;
        _ = pkt.read_uint();
        var (clan, points) = (ReadText16(pkt), pkt.read_uint());
        _ = pkt.read_ushort();
        var sign = pkt.read_sbyte();
        return new RankRow(nation, ++places[nation], name, clan, points, sign < 1 ? TierFollowsPlace : CPlayerBase.OfflineNpRankTier(sign));
    }

    private static List<RankRow> ReadMonthRows(Packet pkt, int nation) => pkt.ReadRows(pkt.read_byte(), ShortestMonthRow, row =>
    {
        var rank = row.read_ushort();
        return new RankRow(nation, rank, ReadText16(row), ReadText16(row), row.read_uint(), TierFollowsPlace);
    });
}
