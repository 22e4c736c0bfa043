/*
 * Reports the border war in the chat and on its scoreboard. Take handles one sub-code and returns
 * whether it knew it; ShowScores reads the totals of both nations. Either works without a
 * scoreboard.
 */
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The border defence war, in which the nations fight for an altar.</summary>
internal static class BorderWar
{
    private const byte WarStarted = 1, AltarBack = 2, AltarTaken = 49, AltarWait = 50;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static bool Take(byte subCode, Packet pkt)
    {
        switch (subCode)
        {
            case WarStarted:
                Main.MsgOutput(Q7Lang.L("Border Defence War has started.", "Sınır Savunma Savaşı başladı."), LineColor.Yellow);
                return true;
            case AltarBack:
                Main.MsgOutput(Q7Lang.L("The Altar of Velmire has respawned.", "Ruhlar Sunağı yeniden doğdu."), LineColor.Yellow);
                return true;
            case AltarTaken:
                var (name, nation) = (ReadWireText8(pkt), pkt.read_byte());
                // Any nation but Dorvask is named Vantiel, 0 included.
                var side = nation == GameDef.NATION_DORVASK ? "Dorvask" : "Vantiel";
                // The translated part begins with the closing bracket, as in "Ada (Dorvask)
                // captured the flag."
                Main.MsgOutput($"{name} ({side}{Q7Lang.L(") captured the flag.", ") bayrağı aldı.")}", LineColor.Yellow);
                Main.m_pUIBorderScore25?.Altar(name, nation);
                return true;
            case AltarWait:
                var seconds = pkt.read_ushort();
                // The wait is shown in one place: on the scoreboard, or by the general timer if
                // there is none.
                if (Main.m_pUIBorderScore25 is { } scoreboard)
                    scoreboard.AltarTimer(seconds);
                else
                    Main.StartTimer25(seconds);
                return true;
            // Nothing has been read here, so the caller can still interpret the packet.
            default:
                return false;
        }
    }

    public static void ShowScores(Packet pkt)
    {
        var (dorvask, vantiel) = (ReadScore(pkt), ReadScore(pkt));
        (COffline2622Ladder.s_iBdwDorvask25, COffline2622Ladder.s_iBdwVant25) = (dorvask, vantiel);
        Main.m_pUIBorderScore25?.Scores(dorvask, vantiel);
    }

    /// <summary>
    /// Capped before the cast: 3,000,000,000 becomes 2,147,483,647 and not a negative score.
    /// </summary>
    private static int ReadScore(Packet pkt) => (int)Math.Min(pkt.read_uint(), int.MaxValue);
}
