/*
 * Handles the tower's messages for the main game procedure and chooses between two sets of
 * windows. InitTorvek25 makes the plainer windows, OpenTorvek25 asks for the list, and
 * MsgRecv_Torvek25 takes the answers. COffline2622TorvekRank.Available decides on each call: if
 * true, the message goes on to COffline2622Torvek.Recv, else to ShowInPlainWindows. The last entry
 * code, stage and part are kept here in both cases.
 */
using static Velquor.Core.COffline2622Torvek;

namespace Velquor.Core;

// Torvek's tower. Its newer windows take the messages when the content has their layouts, else the plainer ones do.
public partial class CGameProcMain
{
    public const int ZONE_TORVEK25 = 95; // as the server counts
    public const uint TORVEK_CERTIFICATE25 = CERTIFICATE_OF_TORVEK;

    /// <summary>
    /// The length of a timer message behind its sub-code: three numbers of 2 bytes, then the limit
    /// and the elapsed time of 4 bytes each.
    /// </summary>
    private const int WholeTimer = 14;

    public CUITorvekRank25? m_pUITorvekRank25;
    public CUITorvekChapter25? m_pUITorvekChapter25;

    /// <summary>The last answer to a request to enter.</summary>
    public int m_iTorvekLastEnter25 = -100;

    public int m_iTorvekStage25, m_iTorvekSub25;

    /// <summary>What the NPC of the tower opens.</summary>
    public void OpenTorvek25()
    {
        if (COffline2622TorvekRank.Available)
        {
            COffline2622TorvekRank.Open2622();
            return;
        }
        // The plainer window opens before its list is there; the newer one opens only with the
        // answer.
        m_pUITorvekRank25?.Open25();
        Send(Request(Packets.WIZ_EVENT).U8(SUB_LIST));
    }

    public void MsgSend_TorvekEnter25(byte chapter, uint item) => Send(Request(Packets.WIZ_EVENT).U8(SUB_ENTER).U32(item).U8(chapter));

    private void InitTorvek25(__TABLE_UI_RESRC row)
    {
        m_pUITorvekRank25 = new();
        m_pUITorvekRank25.FromOptional(row.szUiReTorvekRank)?.AsDialog();
        m_pUITorvekChapter25 = new();
        m_pUITorvekChapter25.FromOptional(row.szUiReTorvekChapter)?.AsDialog().AlsoStyled(Q7UIDef.UISTYLE_FOCUS_UNABLE);
    }

    private void TickTorvek25()
    {
        // The plainer clock does not look at the zone itself, so it is hidden from here once the
        // player is out of the tower.
        if (m_pUITorvekChapter25 is { m_bVisible: true } chapter && !IsInTower)
            chapter.SetVisible(false);
    }

    private bool MsgRecv_Torvek25(byte subCode, Packet pkt)
    {
        // Sub-codes 33 to 37 belong to the tower; false leaves any other to the caller, with
        // nothing read.
        if (subCode is < SUB_ENTER or > SUB_OUT2)
            return false;
        var start = pkt.rpos;
        if (subCode == SUB_ENTER)
        {
            m_iTorvekLastEnter25 = (int)pkt.read_uint();
        }
        else if (subCode == SUB_TIMER)
        {
            // A timer message that is too short is dropped but still counts as taken, and the
            // stage and part stay as they were.
            if (pkt.BytesLeft < WholeTimer)
                return true;
            _ = pkt.read_ushort();
            m_iTorvekStage25 = pkt.read_ushort();
            m_iTorvekSub25 = pkt.read_ushort();
        }

        if (!COffline2622TorvekRank.Available)
        {
            // The position is not set back here: of a timer message the limit and the elapsed time
            // are still to be read, while an entry code is already in its field.
            ShowInPlainWindows(subCode, pkt);
        }
        else if (subCode != SUB_ENTER || m_iTorvekLastEnter25 != 0)
        {
            // The sub-code was read before this method was called. Recv reads it again, so the
            // position goes back to one byte before the start.
            pkt.rpos = start - sizeof(byte);
            COffline2622Torvek.Recv(pkt);
            if (subCode == SUB_TIMER)
                m_pUITorvekChapter25?.SetVisible(false);
        }
        return true;
    }

    private void ShowInPlainWindows(byte subCode, Packet pkt)
    {
        switch (subCode)
        {
            // Codes 0 and 3 have an empty text, so they match no case and print nothing.
            case SUB_ENTER when TorvekRefusal(m_iTorvekLastEnter25) is { Length: > 0 } text:
                MsgOutput(text, LineColor.Loss);
                break;
            case SUB_LIST:
                m_pUITorvekRank25?.Fill(pkt);
                break;
            case SUB_TIMER:
                // Arguments are evaluated from left to right, so the limit is read before the
                // elapsed time, as the message has them.
                m_pUITorvekChapter25?.Start(m_iTorvekStage25, m_iTorvekSub25, pkt.read_uint(), pkt.read_uint());
                break;
        }
    }

    private static string TorvekRefusal(int code) => code switch
    {
        0 or 3 => "",
        1 => "Torvek Tower can only be entered from the castle.",
        2 => "You are in an instance dungeon.",
        4 => "Clear info does not match.",
        5 => "You have used all entrances or have no certificate.",
        6 => "No free Torvek room.",
        7 => "You do not have the entrance certificate.",
        8 => "You cannot enter right now.",
        9 => "You cannot enter while dead.",
        10 => "Server instance error.",
        _ => $"Torvek: {code}",
    };
}
