/*
 * Holds the clan's members and shows them ten at a time in four parallel columns.
 * MsgRecv_MemberInfo replaces the list from a reply, and MemberListUpdate sorts and redraws it;
 * turning a page changes only m_iPageCur before the redraw. AddRow writes one line to each column
 * per member, so the same index means the same member in all of them. TakeOver fills the list from
 * another page object without asking the server.
 */
using System.Globalization;

namespace Velquor.Core;

// The members: asking for them, their order, and the page of them that shows.
public sealed partial class CUIKnights
{
    internal const uint AbsentColor = 0xFF808080;

    private const int MembersAPage = 10;
    private const string Unknown = "....";

    public readonly List<__KnightsMemberInfo> m_MemberList = [];

    public string m_szNotice25 = "";

    /// <summary>Counted from 1.</summary>
    public int m_iPageCur = 1;

    // Those beside the names, in which nothing can be selected.
    private CQ7UIList?[] PlainColumns => [m_pList_CharGrades, m_pList_CharLevels, m_pList_CharJobs];

    /// <summary>
    /// Null when the name column is missing or GetString finds nothing at its current index.
    /// </summary>
    private string? SelectedName => m_pList_CharIDs is { } list && list.GetString(list.m_iCurSel, out var name) ? name : null;

    public bool NeedMemberListRequest() => m_MemberList.Count == 0;

    public void MsgSend_MemberInfoAll() => CGameProcMain.Send(ClanCode.Of(Packets.KNIGHTS_MEMBER_REQ));

    /// <summary>Takes the list, from behind its result.</summary>
    public void MsgRecv_MemberInfo(Packet pkt)
    {
        // This short and the third one are dropped, but must be read so that the notice is found
        // behind them.
        pkt.read_short();
        var total = pkt.read_short();
        pkt.read_short();
        m_szNotice25 = Q7Lang.WireToGame(pkt.readString(pkt.read_ushort()));
        m_MemberList.Clear();
        m_MemberList.AddRange(ClanReplies.ReadWholeRows(pkt, pkt.read_short(), ReadMember));
        // The number online is counted from the rows, while the total is the one the message
        // states.
        UpdateMemberCount(m_MemberList.Count(member => member.iConnected != 0), total);
        UpdatePageNumber(1);
        MemberListUpdate();
    }

    /// <summary>Shows what another page knows of the clan.</summary>
    internal void TakeOver(CUIKnights other)
    {
        // Clear has to run first, as it empties m_MemberList. For the same reason a page must not
        // take over from itself.
        Clear();
        m_szNotice25 = other.m_szNotice25;
        m_MemberList.AddRange(other.m_MemberList);
        UpdateMemberCount(m_MemberList.Count(member => member.iConnected != 0), m_MemberList.Count);
        UpdateExceptList();
        RefreshList();
    }

    public void MemberListUpdate()
    {
        MemberListSort();
        RefreshList();
    }

    /// <summary>The chief, the vice chiefs from the last to the first, then the others as they came.</summary>
    public void MemberListSort()
    {
        // OrderBy is stable, so the reversal decides the order among vice chiefs. Vice A, member
        // B, chief C, vice D gives leaders A, C, D, reversed D, C, A, sorted C, D, A, and the list
        // becomes C, D, A, B.
        var leaders = m_MemberList.FindAll(member => member.eDuty is ClanDuty.Chief or ClanDuty.ViceChief);
        m_MemberList.RemoveAll(leaders.Contains);
        m_MemberList.InsertRange(0, Enumerable.Reverse(leaders).OrderBy(member => member.eDuty));
    }

    public void RefreshList()
    {
        ClearLists();
        // Page 3 skips 20, so of 23 members it shows the last 3.
        foreach (var member in m_MemberList.Skip((m_iPageCur - 1) * MembersAPage).Take(MembersAPage))
            AddRow(member);
        foreach (var list in PlainColumns)
            list?.SetCurSel(-1);
    }

    public void ClearLists()
    {
        foreach (var list in PlainColumns.Append(m_pList_CharIDs))
            list?.ResetContent();
    }

    /// <param name="page">-1 keeps the page.</param>
    public void UpdatePageNumber(int page)
    {
        if (page != -1)
            m_iPageCur = page;
        m_pText_Page?.SetStringAsInt(m_iPageCur);
    }

    public void PreviousPageButtonHandler() => TurnTo(Math.Max(m_iPageCur - 1, 1));

    /// <summary>
    /// Whole-number division: 23 members end at page 3, and an empty list stays at page 1.
    /// </summary>
    public void NextPageButtonHandler() => TurnTo(Math.Min(m_iPageCur + 1, m_MemberList.Count / MembersAPage + 1));

    private static __KnightsMemberInfo ReadMember(Packet pkt)
    {
        // Initializers run in the order written, so the reads below must stay in wire order. The
        // byte behind the fame is skipped.
        var name = pkt.readString(pkt.read_ushort());
        var fame = pkt.read_byte();
        pkt.read_byte();
        return new()
        {
            szName = name,
            eDuty = CGameProcMain.Duty25(fame),
            iLevel = pkt.read_byte(),
            eClass = (byte)pkt.read_short(),
            iConnected = pkt.read_byte(),
            szMemo25 = Q7Lang.WireToGame(pkt.readString(pkt.read_ushort())),
            dwLastLogin25 = pkt.read_uint(),
        };
    }

    private void TurnTo(int page)
    {
        UpdatePageNumber(page);
        RefreshList();
    }

    private void AddRow(__KnightsMemberInfo member)
    {
        var (isThere, job) = (member.iConnected != 0, Unknown);
        if (isThere)
            CGameBase.GetTextByClass(member.eClass, out job);
        Add(m_pList_CharGrades, isThere ? ClanDuty.Name(member.eDuty) : Unknown);
        Add(m_pList_CharIDs, member.szName);
        Add(m_pList_CharLevels, isThere ? member.iLevel.ToString(CultureInfo.InvariantCulture) : Unknown);
        Add(m_pList_CharJobs, job);

        // Colours the line that AddString has just made. If the column is missing, the whole call
        // is skipped, AddString included.
        void Add(CQ7UIList? list, string text) => list?.SetFontColor(list.AddString(text), isThere ? LineColor.Green : AbsentColor);
    }
}
