/*
 * Feeds the one event timer window from two packets, one with its own opcode and one that replaces
 * an NPC's menu. Each handler works out the seconds, calls StartTimer25 and informs the event that
 * shows the same countdown elsewhere.
 */
namespace Velquor.Core;

// The time that is left of an event.
public partial class CGameProcMain
{
    public CUITimer25? m_pUITimer25;

    /// <summary>
    /// Without the window the call is dropped, and the seconds are not kept for later.
    /// </summary>
    public void StartTimer25(int seconds) => m_pUITimer25?.Start(seconds, TimeLeftNote);

    internal static string TimeLeftNote => Q7Lang.L("Time left", "Kalan süre");

    public void MsgRecv_Kelvaret25(Packet pkt)
    {
        const byte OfBridge = 2, OfMonsterStone = 5;
        switch (pkt.read_byte())
        {
            case OfBridge:
                // The bridge's time comes in two widths, told apart by whether at least four bytes
                // are left.
                StartTimer25(pkt.BytesLeft >= sizeof(uint) ? SecondsOf(pkt.read_uint()) : pkt.read_ushort());
                break;
            case OfMonsterStone:
                var seconds = pkt.read_ushort();
                StartTimer25(seconds);
                CUIMonsterStone25.OnTimer25(seconds);
                break;
        }
    }

    /// <summary>A timer that comes in the place of an NPC's menu.</summary>
    public void MsgRecv_EventTimer25(Packet pkt)
    {
        const int Shortest = 17;
        const uint Elapsing = 10, Siege = 9, SiegeTime = 11;
        // Shorter packets are left before the first read; 17 covers 8 + 4 + 1 bytes of header and
        // 4 of time.
        if (pkt.BytesLeft < Shortest)
            return;
        _ = pkt.read_ulong();
        var (kind, subKind) = (pkt.read_uint(), pkt.read_byte());
        if (kind == Elapsing)
        {
            // The second number is taken from the first: 900 and then 300 leave 600 seconds, and a
            // negative rest becomes 0.
            StartTimer25(Math.Max(0, pkt.read_ushort() - pkt.read_ushort()));
            return;
        }
        var seconds = SecondsOf(pkt.read_uint());
        if ((kind, subKind) == (Siege, SiegeTime))
            COffline2622Siege.OnTimer25(seconds);
        StartTimer25(seconds);
        // Only a running time in a temple zone reaches the scoreboard; 0 does not.
        if (seconds > 0 && InTempleZone25(s_pPlayer?.m_InfoExt.iZoneCur ?? 0))
            m_pUIBorderScore25?.MatchEnd(seconds);
    }

    private static int SecondsOf(uint seconds) => (int)Math.Min(seconds, int.MaxValue);
}
