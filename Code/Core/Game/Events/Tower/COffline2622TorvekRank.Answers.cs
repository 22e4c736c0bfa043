/*
 * Turns the server's answers about the tower into what the player sees. RecvEnter maps a code to a
 * message, or opens an existing window for code 3. RecvList refills the rows, the open stages and
 * the entrances, and Refresh writes them before the window opens.
 */
namespace Velquor.Core;

// What the server answers: the list of the best, and whether the character may enter.
public sealed partial class COffline2622TorvekRank
{
    private const int Own = 5, ShortestRow = 10, OwnRank = 255;

    public static void RecvEnter(Packet pkt)
    {
        const byte ShowsList = 3;
        const uint OtherReason = 40077;
        var code = (byte)pkt.read_uint();
        if (code == ShowsList)
        {
            s_pInstance?.Open();
            return;
        }
        // Codes 4 to 7 give texts 40068 to 40071, and 9 to 12 give 40072 to 40075; 8 and 13 get
        // the general text.
        var text = OfflineUI.Text(code switch
        {
            1 => 40066,
            2 => 40067,
            >= 4 and <= 7 => 40064u + code,
            >= 9 and <= 12 => 40063u + code,
            14 => 40090,
            15 => 40091,
            100 => 40076,
            _ => OtherReason,
        });
        if (text.Length == 0)
            return;
        SystemMsg(text);
        CGameProcedure.MessageBoxPost(text, "", Q7UIDef.MB_OK);
    }

    public static void RecvList(Packet pkt)
    {
        if (Get() is not { } window)
            return;
        Array.Fill(window.m_Rows, Row.Empty);
        RowsRead = 0;
        // A row with an empty name takes 10 bytes: rank 1, length 1, time 4 and room 4.
        while (pkt.BytesLeft >= ShortestRow)
        {
            var row = Row.Read(pkt);
            var left = pkt.BytesLeft;
            if (left < 0) // The name's length lied
                break;
            // The player's row ends the list. It has rank 255 or exactly 8 bytes behind it, which
            // are too few for another row and hold the open stages and the entrances.
            if (row.Rank == OwnRank || left == 2 * sizeof(uint))
            {
                window.m_Rows[Own] = row;
                window.m_iOpenStages = left >= sizeof(uint) ? pkt.read_uint() : 1;
                window.m_iEntrances = pkt.read_uint();
                break;
            }
            if (RowsRead < Own)
                window.m_Rows[RowsRead] = row;
            // Rows past the fifth are counted but not kept.
            RowsRead++;
        }
        window.Refresh();
        window.Open();
    }

    /// <summary>A text behind a length of one byte, without the blanks and zeros that fill it up.</summary>
    public static string ReadSStr(Packet pkt) => CGameProcMain.ReadWireText8(pkt).TrimEnd(' ', '\0');

    public readonly record struct Row(int Rank, string Name, uint Time, uint Room)
    {
        public static readonly Row Empty = new(0, "", 0, 0);

        public static Row Read(Packet pkt) => new(pkt.read_byte(), ReadSStr(pkt), pkt.read_uint(), pkt.read_uint());
    }
}
