/*
 * Lists the tower's best in six rows and lets the player ask for a stage. Fill reads the rows with
 * the Row type of COffline2622TorvekRank and keeps the entrances left, which ReceiveMessage later
 * uses to decide whether a request names a certificate.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The plainer list of the tower's best, for content that lacks the layout of <see cref="COffline2622TorvekRank"/>.</summary>
public sealed class CUITorvekRank25 : CUIClanSub25
{
    private const int Rows = 6, Columns = 3, OwnRow = 255, LeastRanked = 2;

    /// <summary>How often the character may still enter.</summary>
    public int m_iEnterLeft;

    public void Fill(Packet pkt)
    {
        var shown = 0;
        while (pkt.rpos < pkt.size)
        {
            var row = COffline2622TorvekRank.Row.Read(pkt);
            // A name length that runs past the end of the packet makes the row unusable, so it is
            // dropped.
            if (pkt.rpos > pkt.size)
                break;
            // The player's row has rank 255 and ends the list; two numbers follow it, and the
            // second is the entrances left.
            if (row.Rank == OwnRow)
            {
                _ = pkt.read_uint();
                m_iEnterLeft = (int)Math.Min(pkt.read_uint(), int.MaxValue);
                Set("str_EnterCount", $"{m_iEnterLeft}");
                // The number shown comes from the row's last field, and 0 and 1 show as "-".
                Set("str_MyRank", row.Room < LeastRanked ? "-" : $"{row.Room}");
                break;
            }
            if (shown < Rows)
                ShowRow(shown, row);
            shown++;
        }
        // Clears what an earlier list left: after two rows, indexes 2 to 5 are blanked.
        for (; shown < Rows; shown++)
            ShowRow(shown, COffline2622TorvekRank.Row.Empty);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        const string button = COffline2622TorvekRank.StageButton;
        if (message != UIMSG_BUTTON_CLICK || !sender.m_szID.StartsWith(button, StringComparison.Ordinal)
            || !byte.TryParse(sender.m_szID.AsSpan(button.Length), out var chapter))
            return base.ReceiveMessage(sender, message);
        // Btn_Chapter3 sends 3 as it is. The certificate is named only when no entrance is left,
        // else the item is 0.
        CGameProcedure.s_pProcMain?.MsgSend_TorvekEnter25(chapter, m_iEnterLeft < 1 ? CGameProcMain.TORVEK_CERTIFICATE25 : 0);
        SetVisible(false);
        return true;
    }

    private void ShowRow(int index, COffline2622TorvekRank.Row row)
    {
        var isEmpty = row.Name.Length == 0;
        string[] texts = [row.Name, isEmpty ? "" : EventClock.ShortMinutes(row.Time), isEmpty ? "" : $"{row.Room}"];
        for (var column = 0; column < Columns; column++)
            Set($"str_Board{index}{column}", texts[column]);
    }
}
