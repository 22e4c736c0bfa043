/*
 * Handles the replies behind the newer clan and alliance windows: lists, points, donations,
 * presence, memos and changes of alliance. MsgRecv_Knights passes its sub-code to
 * MsgRecv_Knights25; true means that the message is used up, false that nothing more of it was
 * read. Many replies fill public fields and lists, and then tell the window concerned to show
 * them. Lists are read with ReadWholeRows, so a cut message yields only its whole rows.
 * DropFormerClan has ForgetClanReplies empty them when the own clan changes.
 */
using static Velquor.Core.TextResources;
using static Velquor.Protocol.ClanCode;

namespace Velquor.Core;

// The replies that belong to the newer windows of clans and alliances.
public partial class CGameProcMain
{
    private const uint AllianceInvitationText = 10000, AllianceRefusedText = 10004, MemoFailedText = 30028, TitleFailedText = 30031;

    public readonly List<KnightsListEntry25> m_KnightsList25 = [];
    public readonly List<string> m_ClanHandoverCandidates25 = [];
    public readonly List<(string Name, uint Amount)> m_ClanDonations25 = [];

    /// <summary>The last sub-code and the last common result; -1 before the first.</summary>
    public int m_iKnightsLastSub25 = -1, m_iKnightsLastError25 = -1;

    public int m_iKnightsListPage25;

    /// <summary>National points, and the clan's fund.</summary>
    public uint m_dwClanNP25, m_dwClanFund25;

    /// <summary>How many members are logged in; -1 until the server tells.</summary>
    public int m_iClanRaviri25 = -1;

    /// <summary>Reads without moving on; 0 beyond the end.</summary>
    public static ushort PeekU16(Packet pkt, int position)
    {
        var resume = pkt.rpos;
        pkt.rpos = position;
        var value = pkt.read_ushort();
        pkt.rpos = resume;
        return value;
    }

    /// <summary>False leaves the message to <see cref="MsgRecv_Knights"/>.</summary>
    public bool MsgRecv_Knights25(byte subCode, Packet pkt)
    {
        // Set before the switch, so it also records sub-codes that are then left to
        // MsgRecv_Knights.
        m_iKnightsLastSub25 = subCode;
        switch (subCode)
        {
            case Admit or Reject or Punish or AppointChief or AppointOfficer:
                m_iKnightsLastError25 = pkt.read_byte();
                KnightsCommonFail25((byte)m_iKnightsLastError25);
                break;
            case AllClans: RecvAllList25(pkt); break;
            case AllyCreate or AllyAsk: TakeAllianceInvitation(pkt); break;
            case AllyInsert or AllyRemove or AllyPunish: TakeAllianceChange(subCode, pkt); break;
            // Must stand before the plain case: a union window with children takes the list, and
            // one without lets it go to the older page.
            case AllyList when m_pUIUnion25.m_Children.Count > 0: m_pUIUnion25.Recv25(pkt); break;
            case AllyList: OfflineAllianceRecvKnights(subCode, pkt); break; // Content without that window has the older page
            case MemberCame or MemberWent: TakePresence(pkt.readString(pkt.read_byte()), subCode == MemberCame); break;
            case Points: TakeClanPoints(pkt); break;
            case PointMethod: m_pUIClanMethod25.Recv25(pkt.read_byte(), pkt.BytesLeft > 0 ? pkt.read_byte() : -1); break;
            case Heirs:
                pkt.read_byte();
                Refill(m_ClanHandoverCandidates25, ReadWholeRows(pkt, pkt.read_ushort(), ReadText16));
                break;
            case HandOver:
                MsgOutput(Q7Lang.L("Leadership can only be handed over to an raviri vice leader of your clan.",
                    "Liderlik yalnız klanının çevrim içi bir yardımcı liderine devredilebilir."), LineColor.Loss);
                break;
            case HandedOver: TakeHandOver(pkt); break;
            case Donations:
                Refill(m_ClanDonations25, ReadWholeRows(pkt, pkt.read_byte(), ReadNamedAmount));
                m_pUIClan25.MobilListeGeldi25();
                break;
            case Memo: TakeMemoAnswer(pkt); break;
            case OnlineCount: m_iClanRaviri25 = pkt.read_ushort(); break;
            case Ladder:
                m_pUIClanLadder25.Recv25(pkt);
                m_pUIClan25.MobilListeGeldi25();
                break;
            default: return false;
        }
        return true;
    }

    public void KnightsCommonFail25(byte code)
    {
        if (code == ClanResult.Done)
            return;
        // Unlike in IsClanRequestDone, each failure gives a line here, since a code without its
        // own text falls to the general one.
        TellOfClan(code switch
        {
            ClanResult.NoSuchPlayer => IDS_CLAN_JOIN_FAIL_NONE_USER,
            ClanResult.NoRight => IDS_CLAN_JOIN_FAIL_INVALIDRIGHT,
            ClanResult.Oneself => IDS_CLAN_COMMON_FAIL_ME,
            ClanResult.NotJoined => IDS_CLAN_COMMON_FAIL_NOTJOINED,
            ClanResult.BattleZone => IDS_CLAN_COMMON_FAIL_BATTLEZONE,
            _ => IDS_CLAN_DENY_UNKNOWN,
        });
    }

    /// <summary>New grades of clans, or a page of the list of clans: only the length tells them apart.</summary>
    public void RecvAllList25(Packet pkt)
    {
        const int GradeBytes = 4, PageCountAt = 3;
        // The length is taken before the count byte is read, hence the + 1 below. Two grades make
        // 4 * 2 + 1 = 9 bytes. A page without rows has 5: its first byte, the page number and the
        // row count. If that first byte is 1, it has the length of one grade, so the two bytes at
        // offset 3 decide: a row count of 0 there means a page.
        var (start, length, count) = (pkt.rpos, pkt.BytesLeft, pkt.read_byte());
        var isEmptyPage = length == GradeBytes + 1 && PeekU16(pkt, start + PageCountAt) == 0;
        if (length == GradeBytes * count + 1 && !isEmptyPage)
        {
            // No test for a cut message is needed, as the length matched the count exactly.
            while (count-- > 0)
                TakeClanGrade(pkt.read_ushort(), pkt.read_byte(), pkt.read_byte());
            return;
        }
        m_iKnightsListPage25 = pkt.read_ushort();
        Refill(m_KnightsList25, ReadWholeRows(pkt, pkt.read_ushort(),
            row => new KnightsListEntry25(row.read_ushort(), ReadText16(row), row.read_ushort(), ReadText16(row), row.read_uint())));
    }

    /// <summary>Reads up to a number of rows, and none that the message ends in.</summary>
    internal static List<T> ReadWholeRows<T>(Packet pkt, int count, Func<Packet, T> read)
    {
        var rows = new List<T>();
        // The row is read first and then dropped if the message ran out in it: with a count of 3
        // and bytes for two and a half rows, 2 come back. A count that is too high thus costs one
        // extra read at most.
        while (rows.Count < count && read(pkt) is var row && !IsCut(pkt))
            rows.Add(row);
        return rows;
    }

    internal static (string Name, uint Amount) ReadNamedAmount(Packet pkt) => (ReadWireText16(pkt), pkt.read_uint());

    private static void Refill<T>(List<T> list, List<T> rows)
    {
        list.Clear();
        list.AddRange(rows);
    }

    /// <summary>
    /// Id 0 gives nobody, since it marks players without a clan, who are no group. The query runs
    /// over m_UPCs anew each time it is looped through.
    /// </summary>
    private static IEnumerable<CPlayerOther> OthersOfClan(int clan) =>
        s_pOPMgr!.m_UPCs.Select(entry => entry.Value).Where(other => clan != 0 && other.m_InfoBase.iKnightsID == clan);

    private void TakeClanGrade(int clan, int grade, int rank)
    {
        if (clan != 0 && clan == s_pPlayer!.m_InfoBase.iKnightsID)
        {
            // The message carries no name, so the known one is passed in again to keep it.
            s_pPlayer.KnightsInfoSet(clan, s_pPlayer.m_InfoExt.szKnights, grade, rank);
            ShowOwnClan();
        }
        foreach (var other in OthersOfClan(clan))
            other.KnightsInfoSet(clan, other.m_InfoExt.szKnights, grade, rank);
    }

    private void TakeAllianceInvitation(Packet pkt)
    {
        if (pkt.read_byte() != ClanResult.Done)
        {
            MsgOutput(OfflineUI.Text(AllianceRefusedText), LineColor.Loss);
            return;
        }
        var name = ReadWireText8(pkt);
        // Held until AnswerAllianceInvitation sends the answer and sets it back to -1.
        m_iOfflineAllyRequester = pkt.read_ushort();
        MessageBoxPost(OfflineUI.Text(AllianceInvitationText, name), "", Q7UIDef.MB_YESNO, BEHAVIOR_OFFLINE_ALLY_REQ);
    }

    // An alliance has the id of the clan that leads it.
    private void TakeAllianceChange(byte subCode, Packet pkt)
    {
        var (result, alliance, clan) = (pkt.read_byte(), pkt.read_ushort(), pkt.read_ushort());
        if (result != ClanResult.Done)
            return;
        var (me, joins) = (s_pPlayer!, subCode == AllyInsert);
        var (own, now) = (me.m_InfoBase.iKnightsID, joins ? alliance : 0);
        // An own clan 9 in alliance 7 is set to 0 when 9 leaves or is removed, and also when 7
        // leaves, as the alliance ends with its leader. When 9 joins 7, players of both clans get
        // alliance 7, because the leading clan may have had none until its first ally came.
        if (own == clan || (joins ? own == alliance : clan == alliance && me.m_iOfflineAllianceID == alliance))
            me.m_iOfflineAllianceID = now;
        foreach (var other in OthersOfClan(clan).Concat(joins ? OthersOfClan(alliance) : []))
            other.m_iOfflineAllianceID = now;
        MsgOutput(subCode switch
        {
            AllyInsert => Q7Lang.L("The alliance has been formed.", "İttifak kuruldu."),
            AllyPunish => Q7Lang.L("A clan was removed from the alliance.", "Bir klan ittifaktan çıkarıldı."),
            _ => Q7Lang.L("A clan left the alliance.", "Bir klan ittifaktan ayrıldı."),
        }, LineColor.Yellow);
        // True just for the leading clan, after a clan was removed.
        RefreshAlliance(isWanted: subCode == AllyPunish && own == alliance);
    }

    private void TakePresence(string name, bool isThere)
    {
        // The server gives only a name, so one that is missing from the member list changes
        // nothing.
        foreach (var member in ClanPage.m_MemberList.Where(member => member.szName == name))
            member.iConnected = Convert.ToInt32(isThere);
    }

    private void TakeClanPoints(Packet pkt)
    {
        if (pkt.read_byte() != ClanResult.Done)
            return;
        (m_dwClanNP25, m_dwClanFund25) = (pkt.read_uint(), pkt.read_uint());
        m_pUIClanPoint25.Recv25(m_dwClanNP25, m_dwClanFund25);
    }

    private void TakeHandOver(Packet pkt)
    {
        // A failure has no code of its own here; it is known by fewer than two bytes being left. A
        // success carries the former leader's name and then the new one's.
        if (pkt.BytesLeft < sizeof(ushort))
        {
            MsgOutput(Q7Lang.L("The leadership hand-over failed.", "Liderlik devri başarısız oldu."), LineColor.Loss);
            return;
        }
        var news = Q7Lang.L("{0} handed the clan leadership over to {1}.", "{0} klan liderliğini {1} adlı üyeye devretti.");
        MsgOutput(string.Format(null, news, ReadWireText16(pkt), ReadWireText16(pkt)), LineColor.Success);
        // The leadership has changed hands, so the members are asked for again with their new
        // duties.
        ClanPage.MsgSend_MemberInfoAll();
    }

    private void TakeMemoAnswer(Packet pkt)
    {
        // The kind comes before the result and picks the text of a failure. After a success the
        // own memo has the member list fetched again, and an alliance notice brings its new text
        // along; any other kind does nothing more.
        var (kind, result) = (pkt.read_byte(), pkt.read_byte());
        if (result != ClanResult.Done)
        {
            MsgOutput(OfflineUI.Text(kind == MemberTitle ? TitleFailedText : MemoFailedText), LineColor.Loss);
        }
        else if (kind == OwnMemo)
        {
            ClanPage.MsgSend_MemberInfoAll();
        }
        else if (kind == AllianceNotice)
        {
            m_pUIUnion25.m_szNotice25 = ReadWireText16(pkt);
            m_pUIUnion25.Show25();
        }
    }

    private void ForgetClanReplies()
    {
        m_KnightsList25.Clear();
        m_ClanHandoverCandidates25.Clear();
        m_ClanDonations25.Clear();
        m_pUIClanLadder25.m_List25.Clear();
        m_pUIClanPoint25.Forget();
        m_pUIClanMethod25.Forget();
    }

    public sealed record KnightsListEntry25(int iID, string szName, int iMembers, string szChief, uint dwPoints);
}
