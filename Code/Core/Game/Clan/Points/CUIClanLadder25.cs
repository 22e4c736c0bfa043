/*
 * Shows the clan members' ladder points as a column of names beside a column of amounts, with the
 * total below. Open25 empties the window and asks the server; the answer reaches Recv25, which
 * replaces the rows in m_List25. Both end in Show25, which draws from m_List25 alone, so whoever
 * changes that list must call Show25 afterwards. Load has to run first, since it finds the
 * controls that the drawing fills.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>The ladder points of the clan's members, and their sum.</summary>
public sealed class CUIClanLadder25 : CUIClanSub25
{
    public const byte KNIGHTS_LADDER_POINTS25 = ClanCode.Ladder;

    // The title, the two columns and the sum.
    private static readonly uint[] s_captions = [43755, 200010, 43757, 43758];

    public readonly List<(string Name, uint Amount)> m_List25 = [];

    private CQ7UIList? m_pIDs, m_pPts;
    private CQ7UIString? m_pTotal;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_pIDs = F("List_clan_ID") as CQ7UIList;
        m_pPts = F("List_clan_Point") as CQ7UIList;
        m_pTotal = F("str_totalpoint") as CQ7UIString;
        if (m_pIDs != null && m_pPts != null)
            CQ7UIList.Join([m_pIDs, m_pPts]);
        // The position in s_captions makes the control's id: default_0 gets text 43755 and
        // default_3 gets 43758, so the order of the array matters.
        foreach (var (index, text) in s_captions.Index())
            Set($"default_{index}", T(text));
        return true;
    }

    public override void Open25()
    {
        base.Open25();
        // Emptied and drawn before the request, so rows of an earlier opening don't stand there
        // until the answer comes.
        m_List25.Clear();
        Show25();
        Send25(KNIGHTS_LADDER_POINTS25);
    }

    public void Recv25(Packet pkt)
    {
        m_List25.Clear();
        // The row count is an argument, so it is read from the packet before ReadWholeRows starts
        // on the rows.
        m_List25.AddRange(ClanReplies.ReadWholeRows(pkt, pkt.read_ushort(), ClanReplies.ReadNamedAmount));
        Show25();
    }

    public void Show25()
    {
        m_pIDs?.Fill(m_List25.Select(static entry => entry.Name));
        m_pPts?.Fill(m_List25.Select(static entry => entry.Amount.ToString(CultureInfo.InvariantCulture)));
        // Set after Fill, because the style goes to the strings that the list holds now. Without a
        // list the loop has nothing to do.
        foreach (var points in m_pPts?.m_ListString ?? [])
            points.SetStyle(Q7UIDef.UI_STR_TYPE_HALIGN, Q7UIDef.UISTYLE_STRING_ALIGNRIGHT);
        // Added up as long: two members with 3,000,000,000 points each make 6,000,000,000, more
        // than a uint can hold.
        Set(m_pTotal, m_List25.Sum(entry => (long)entry.Amount).ToString(CultureInfo.InvariantCulture));
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK || !sender.HasId("btn_confirm"))
            return base.ReceiveMessage(sender, message);
        SetVisible(false);
        return true;
    }
}
