/*
 * Reads the seconds left of an event from two kinds of packet and hands them to the main
 * procedure's timer. Take picks the layout by a leading byte, TakeInMenu by a kind and sub-kind
 * behind an eight-byte field. Both pass the seconds on to the event concerned where it keeps a
 * countdown of its own. Main must exist before either is called.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The time that is left of an event.</summary>
internal static class EventTimers
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static string TimeLeftNote => Q7Lang.L("Time left", "Kalan süre");

    [GameMessage(Packets.WIZ_KELVARET)]
    public static void Take(Packet pkt)
    {
        const byte OfBridge = 2, OfMonsterStone = 5;
        switch (pkt.read_byte())
        {
            case OfBridge:
                // The bytes left decide the width: four or more are read as a uint, fewer as a
                // ushort.
                Main.StartTimer25(pkt.BytesLeft >= sizeof(uint) ? SecondsOf(pkt.read_uint()) : pkt.read_ushort());
                break;
            case OfMonsterStone:
                var seconds = pkt.read_ushort();
                Main.StartTimer25(seconds);
                CUIMonsterStone25.OnTimer25(seconds);
                break;
        }
    }

    /// <summary>A timer that comes in the place of an NPC's menu.</summary>
    public static void TakeInMenu(Packet pkt)
    {
        const int Shortest = 17;
        const uint Elapsing = 10, Siege = 9, SiegeTime = 11;
        // 17 is 8 + 4 + 1 + 4: the ulong, the kind, the sub-kind and the seconds.
        if (pkt.BytesLeft < Shortest)
            return;
        _ = pkt.read_ulong();
        var (kind, subKind) = (pkt.read_uint(), pkt.read_byte());
        if (kind == Elapsing)
        {
            // Operands are read left to right, so 600 followed by 45 gives 555, and 45 followed by
            // 600 gives 0.
            Main.StartTimer25(Math.Max(0, pkt.read_ushort() - pkt.read_ushort()));
            return;
        }
        var seconds = SecondsOf(pkt.read_uint());
        if ((kind, subKind) == (Siege, SiegeTime))
            COffline2622Siege.OnTimer25(seconds);
        Main.StartTimer25(seconds);
        if (seconds > 0 && InTempleZone25(s_pPlayer?.m_InfoExt.iZoneCur ?? 0))
            Main.m_pUIBorderScore25?.MatchEnd(seconds);
    }

    /// <summary>
    /// A plain cast would turn large values negative; 3,000,000,000 becomes 2,147,483,647 instead.
    /// </summary>
    public static int SecondsOf(uint seconds) => (int)Math.Min(seconds, int.MaxValue);
}
