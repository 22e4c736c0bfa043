/*
 * Reports the course of the war in the message output and keeps the scoreboard up to date.
 * MsgRecv_EventBdw25 handles the sub-codes of the war and the altar, while ShowBorderScores takes
 * the points of both nations. The scoreboard may be missing; messages and stored scores do not
 * depend on it.
 */
namespace Velquor.Core;

// The border defence war, in which the nations fight for an altar.
public partial class CGameProcMain
{
    private const byte WarStarted = 1, AltarBack = 2, AltarTaken = 49, AltarWait = 50;

    public CUIBorderScore25? m_pUIBorderScore25;

    private bool MsgRecv_EventBdw25(byte subCode, Packet pkt)
    {
        switch (subCode)
        {
            case WarStarted:
                MsgOutput(Q7Lang.L("Border Defence War has started.", "Sınır Savunma Savaşı başladı."), LineColor.Yellow);
                return true;
            case AltarBack:
                MsgOutput(Q7Lang.L("The Altar of Velmire has respawned.", "Ruhlar Sunağı yeniden doğdu."), LineColor.Yellow);
                return true;
            case AltarTaken:
                // The name has to be read before the nation, as it precedes it in the packet.
                var (name, nation) = (ReadWireText8(pkt), pkt.read_byte());
                // Every value but NATION_DORVASK is shown as Vantiel.
                var side = nation == GameDef.NATION_DORVASK ? "Dorvask" : "Vantiel";
                MsgOutput($"{name} ({side}{Q7Lang.L(") captured the flag.", ") bayrağı aldı.")}", LineColor.Yellow);
                m_pUIBorderScore25?.Altar(name, nation);
                return true;
            case AltarWait:
                var seconds = pkt.read_ushort();
                // Without a scoreboard the wait for the altar runs on the general event timer.
                if (m_pUIBorderScore25 is { } scoreboard)
                    scoreboard.AltarTimer(seconds);
                else
                    StartTimer25(seconds);
                return true;
            default:
                return false;
        }
    }

    private void ShowBorderScores(Packet pkt)
    {
        // Dorvask's score comes first; swapping the reads would swap the nations.
        var (dorvask, vantiel) = (ReadScore(pkt), ReadScore(pkt));
        (COffline2622Ladder.s_iBdwDorvask25, COffline2622Ladder.s_iBdwVant25) = (dorvask, vantiel);
        m_pUIBorderScore25?.Scores(dorvask, vantiel);
    }

    /// <summary>
    /// Scores above int.MaxValue are capped, since the cast alone could make them negative.
    /// </summary>
    private static int ReadScore(Packet pkt) => (int)Math.Min(pkt.read_uint(), int.MaxValue);
}
