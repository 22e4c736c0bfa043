/*
 * Connects the rank windows with the server: Load sets the callbacks that send their requests, and
 * Take reads the answers. The first byte of an answer tells its kind, which decides how the rest
 * is read and which window gets it. Each read moves the packet on, so the order of reads must
 * stay.
 */
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.COffline2622Ladder;

namespace Velquor.Core;

/// <summary>The lists of those who fight in the border battle and in the chaos battle.</summary>
internal static class BattleStatus
{
    public static void Load()
    {
        // Keeps a callback that is already set, and renews one that the character reset has
        // cleared.
        COffline2622Ladder.HostRequest ??= type => Send(PacketWriter.Of(WIZ_RANK25).U8((byte)type));
        CUIMonthlyRank25.HostRequest ??= (type, page) =>
        {
            var request = PacketWriter.Of(WIZ_RANK25).U8((byte)type);
            Send(type == CUIMonthlyRank25.MODE_MONTHLY ? request.U8((byte)page) : request);
        };
    }

    [GameMessage(Packets.WIZ_RANK)]
    public static void Take(Packet pkt)
    {
        var kind = pkt.read_byte();
        if (kind == BorderBattle)
        {
            // The sort is stable, so fighters with equal kills keep this order, Dorvask before
            // Vantiel.
            Row[] rows = [.. ReadBorderFighters(pkt, GameDef.NATION_DORVASK), .. ReadBorderFighters(pkt, GameDef.NATION_VANTIEL)];
            COffline2622Ladder.Fill(kind, [.. rows.OrderByDescending(row => row.Kills)], pkt.read_long(), pkt.read_long());
        }
        else if (kind == ChaosBattle)
        {
            var rows = pkt.ReadRows(pkt.read_byte(), 1, row => new Row(ReadText16(row), 0, row.read_ushort(), row.read_ushort()));
            COffline2622Ladder.Fill(kind, rows, pkt.read_int(), pkt.read_int());
        }
        else
        {
            StandingsLink.Show(kind, pkt);
        }
    }

    private static List<Row> ReadBorderFighters(Packet pkt, int nation) => pkt.ReadRows(pkt.read_ushort(), 1, row =>
    {
        var name = ReadText16(row);
        // The nation once more, and the clan: the window shows neither.
        _ = (row.read_byte(), row.read_ushort(), row.read_ushort(), ReadText16(row));
        // Larger counts stop at int.MaxValue, as a plain cast would turn them negative.
        return new Row(name, nation, (int)Math.Min(row.read_uint(), int.MaxValue), NoDeaths);
    });
}
