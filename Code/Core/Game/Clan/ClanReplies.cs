/*
 * Takes the server's messages about clans and alliances and turns them into changes of characters,
 * lists and windows. Take picks a handler by sub-code, and the handler reads its fields in the
 * order in which they lie in the packet. Each read moves pkt.rpos, so reordering reads changes
 * their meaning. Results are kept in CGameProcMain, and windows are refreshed after the data has
 * changed. An alliance invitation spans two calls: its message stores the requester, and
 * AnswerAllianceInvitation uses that up.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.TextResources;
using static Velquor.Protocol.ClanCode;

namespace Velquor.Core;

/// <summary>The replies that belong to the newer windows of clans and alliances.</summary>
internal static class ClanReplies
{
    private const uint AllianceInvitationText = 10000, AllianceRefusedText = 10004, MemoFailedText = 30028, TitleFailedText = 30031;

    private static CGameProcMain Main => s_pProcMain!;

    /// <summary>
    /// TakeAllianceInvitation stores the requester's id, and -1 means that no invitation is open. A
    /// second answer therefore sends nothing. The id is cleared only after the send.
    /// </summary>
    public static void AnswerAllianceInvitation(bool yes)
    {
        if (Main.m_iOfflineAllyRequester < 0)
            return;
        Main.MsgSend_AllyAnswer(yes);
        Main.m_iOfflineAllyRequester = -1;
    }

    /// <summary>Reads without moving on; 0 beyond the end.</summary>
    public static ushort PeekU16(Packet pkt, int position)
    {
        // The position is absolute, like rpos itself, and not an offset from it. The old rpos is
        // put back so that the caller's next read is unaffected.
        var resume = pkt.rpos;
        pkt.rpos = position;
        var value = pkt.read_ushort();
        pkt.rpos = resume;
        return value;
    }

    /// <summary>False leaves the message to <see cref="ClanMembership"/>.</summary>
    public static bool Take(byte subCode, Packet pkt)
    {
        // Noted before the switch, so it also changes for messages that end in false.
        Main.m_iKnightsLastSub25 = subCode;
        switch (subCode)
        {
            // These answers carry a single result byte. It is kept even when it means success, for
            // which TellFailure stays silent.
            case Admit or Reject or Punish or AppointChief or AppointOfficer:
                Main.m_iKnightsLastError25 = pkt.read_byte();
                TellFailure((byte)Main.m_iKnightsLastError25);
                break;
            case AllClans: TakeAllClans(pkt); break;
            case AllyCreate or AllyAsk: TakeAllianceInvitation(pkt); break;
            case AllyInsert or AllyRemove or AllyPunish: TakeAllianceChange(subCode, pkt); break;
            case AllyList when Main.m_pUIUnion25.m_Children.Count > 0: Main.m_pUIUnion25.Recv25(pkt); break;
            case AllyList: Alliances.TakeList(subCode, pkt); break; // Content without that window has the older page
            // The length byte is read first and then handed to readString.
            case MemberCame or MemberWent: TakePresence(pkt.readString(pkt.read_byte()), subCode == MemberCame); break;
            case Points: TakePoints(pkt); break;
            // The second byte is optional, and -1 stands for its absence. Arguments are evaluated
            // from left to right, so BytesLeft is looked at after the first byte is gone.
            case PointMethod: Main.m_pUIClanMethod25.Recv25(pkt.read_byte(), pkt.BytesLeft > 0 ? pkt.read_byte() : -1); break;
            case Heirs:
                // This byte is not used, but it must be read, or the count behind it would be
                // misread.
                pkt.read_byte();
                Refill(Main.m_ClanHandoverCandidates25, ReadWholeRows(pkt, pkt.read_ushort(), ReadText16));
                break;
            case HandOver:
                Main.MsgOutput(Q7Lang.L("Leadership can only be handed over to an online vice leader of your clan.",
                    "Liderlik yalnız klanının çevrim içi bir yardımcı liderine devredilebilir."), LineColor.Loss);
                break;
            case HandedOver: TakeHandOver(pkt); break;
            case Donations:
                // The count is one byte here, but two for the heirs above.
                Refill(Main.m_ClanDonations25, ReadWholeRows(pkt, pkt.read_byte(), ReadNamedAmount));
                Main.m_pUIClan25.MobilListeGeldi25();
                break;
            case Memo: TakeMemoAnswer(pkt); break;
            case OnlineCount: Main.m_iClanRaviri25 = pkt.read_ushort(); break;
            case Ladder:
                Main.m_pUIClanLadder25.Recv25(pkt);
                Main.m_pUIClan25.MobilListeGeldi25();
                break;
            default: return false;
        }
        return true;
    }

    public static void TellFailure(byte code)
    {
        if (code == ClanResult.Done)
            return;
        ClanMembership.Tell(code switch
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
    public static void TakeAllClans(Packet pkt)
    {
        // A page has one byte, a 16-bit page number and, at offset 3, a 16-bit row count. An empty
        // page is thus 5 bytes long, the same as a message with one grade, where offset 3 holds
        // grade and rank instead. A zero there means an empty page.
        const int GradeBytes = 4, PageCountAt = 3;
        // Start and length are taken before the first read, so both include the leading byte.
        var start = pkt.rpos;
        var length = pkt.BytesLeft;
        var count = pkt.read_byte();
        var isEmptyPage = length == GradeBytes + 1 && PeekU16(pkt, start + PageCountAt) == 0;
        // Grades are one count byte and four bytes for each clan: two clans make 9 bytes.
        if (length == GradeBytes * count + 1 && !isEmptyPage)
        {
            while (count-- > 0)
                TakeGrade(pkt.read_ushort(), pkt.read_byte(), pkt.read_byte());
            return;
        }
        // On a page the leading byte, already read as the count, has no further use.
        Main.m_iKnightsListPage25 = pkt.read_ushort();
        Refill(Main.m_KnightsList25, ReadWholeRows(pkt, pkt.read_ushort(),
            row => new KnightsListEntry25(row.read_ushort(), ReadText16(row), row.read_ushort(), ReadText16(row), row.read_uint())));
    }

    /// <summary>Reads up to a number of rows, and none that the message ends in.</summary>
    public static List<T> ReadWholeRows<T>(Packet pkt, int count, Func<Packet, T> read)
    {
        // A row is read first and judged afterwards: if the packet ran out during it, the row is
        // dropped and the reading ends. A count of 5 with data for 3 rows gives 3, and a count of
        // 0 reads nothing.
        var rows = new List<T>();
        while (rows.Count < count && read(pkt) is var row && !IsCut(pkt))
            rows.Add(row);
        return rows;
    }

    public static (string Name, uint Amount) ReadNamedAmount(Packet pkt) => (ReadWireText16(pkt), pkt.read_uint());

    /// <summary>
    /// Clan 0 means no clan and yields nobody; otherwise all characters without a clan would match.
    /// The search is lazy and runs anew at each enumeration. The player's character is not
    /// included, so callers handle it themselves.
    /// </summary>
    public static IEnumerable<CPlayerOther> OthersOfClan(int clan) =>
        s_pOPMgr!.m_UPCs.Select(entry => entry.Value).Where(other => clan != 0 && other.m_InfoBase.iKnightsID == clan);

    /// <summary>
    /// The list object stays the same, so whoever holds it sees the new rows. The rows must be
    /// another list, since clearing comes first.
    /// </summary>
    private static void Refill<T>(List<T> list, List<T> rows)
    {
        list.Clear();
        list.AddRange(rows);
    }

    /// <summary>
    /// The message brings no name, so each character's present clan name is passed on unchanged.
    /// </summary>
    private static void TakeGrade(int clan, int grade, int rank)
    {
        if (clan != 0 && clan == s_pPlayer!.m_InfoBase.iKnightsID)
        {
            s_pPlayer.KnightsInfoSet(clan, s_pPlayer.m_InfoExt.szKnights, grade, rank);
            ClanMembership.ShowOwn();
        }
        foreach (var other in OthersOfClan(clan))
            other.KnightsInfoSet(clan, other.m_InfoExt.szKnights, grade, rank);
    }

    private static void TakeAllianceInvitation(Packet pkt)
    {
        if (pkt.read_byte() != ClanResult.Done)
        {
            Main.MsgOutput(OfflineUI.Text(AllianceRefusedText), LineColor.Loss);
            return;
        }
        var name = ReadWireText8(pkt);
        // Stored before the question appears, because the answer is only sent while this id is not
        // negative.
        Main.m_iOfflineAllyRequester = pkt.read_ushort();
        AskInvited(OfflineUI.Text(AllianceInvitationText, name), BEHAVIOR_OFFLINE_ALLY_REQ);
    }

    // An alliance has the id of the clan that leads it.
    private static void TakeAllianceChange(byte subCode, Packet pkt)
    {
        var result = pkt.read_byte();
        var alliance = pkt.read_ushort();
        var clan = pkt.read_ushort();
        if (result != ClanResult.Done)
            return;
        var (me, joins) = (s_pPlayer!, subCode == AllyInsert);
        var (own, now) = (me.m_InfoBase.iKnightsID, joins ? alliance : 0);
        // Say clan 7 leads alliance 7. When clan 9 joins, players of 9 and of 7 both get 7. When 9
        // leaves, only players of 9 get 0. When 7 itself is named, a player of any clan whose
        // alliance is 7 gets 0.
        if (own == clan || (joins ? own == alliance : clan == alliance && me.m_iOfflineAllianceID == alliance))
            me.m_iOfflineAllianceID = now;
        // On joining, the leading clan's characters need the id too, as the alliance may only just
        // have begun.
        foreach (var other in OthersOfClan(clan).Concat(joins ? OthersOfClan(alliance) : []))
            other.m_iOfflineAllianceID = now;
        Main.MsgOutput(subCode switch
        {
            AllyInsert => Q7Lang.L("The alliance has been formed.", "İttifak kuruldu."),
            AllyPunish => Q7Lang.L("A clan was removed from the alliance.", "Bir klan ittifaktan çıkarıldı."),
            _ => Q7Lang.L("A clan left the alliance.", "Bir klan ittifaktan ayrıldı."),
        }, LineColor.Yellow);
        // True only when the player's clan leads the alliance that a clan was removed from by
        // AllyPunish.
        Alliances.Refresh(isWanted: subCode == AllyPunish && own == alliance);
    }

    /// <summary>
    /// Members are matched by exact name; a name that is not on the page changes no entry.
    /// </summary>
    private static void TakePresence(string name, bool isThere)
    {
        foreach (var member in ClanMembership.Page.m_MemberList.Where(member => member.szName == name))
            member.iConnected = Convert.ToInt32(isThere);
        ClanMembership.RefreshWindow();
    }

    private static void TakePoints(Packet pkt)
    {
        if (pkt.read_byte() != ClanResult.Done)
            return;
        (Main.m_dwClanNP25, Main.m_dwClanFund25) = (pkt.read_uint(), pkt.read_uint());
        // On failure the method has returned already, and the former amounts stay.
        Main.m_pUIClanPoint25.Recv25(Main.m_dwClanNP25, Main.m_dwClanFund25);
    }

    private static void TakeHandOver(Packet pkt)
    {
        // No result byte exists here: too few bytes for a 16-bit value mean failure, otherwise two
        // names follow.
        if (pkt.BytesLeft < sizeof(ushort))
        {
            Main.MsgOutput(Q7Lang.L("The leadership hand-over failed.", "Liderlik devri başarısız oldu."), LineColor.Loss);
            return;
        }
        var news = Q7Lang.L("{0} handed the clan leadership over to {1}.", "{0} klan liderliğini {1} adlı üyeye devretti.");
        // The first name read is the former leader and fills {0}, the second fills {1}.
        Main.MsgOutput(Q7Lang.Fill(news, ReadWireText16(pkt), ReadWireText16(pkt)), LineColor.Success);
        ClanMembership.Page.MsgSend_MemberInfoAll();
    }

    /// <summary>
    /// Kind and result come first in each answer. Only a successful AllianceNotice has its text
    /// read here; a successful MemberTitle changes nothing in this method.
    /// </summary>
    private static void TakeMemoAnswer(Packet pkt)
    {
        var (kind, result) = (pkt.read_byte(), pkt.read_byte());
        if (result != ClanResult.Done)
        {
            Main.MsgOutput(OfflineUI.Text(kind == MemberTitle ? TitleFailedText : MemoFailedText), LineColor.Loss);
        }
        else if (kind == OwnMemo)
        {
            ClanMembership.Page.MsgSend_MemberInfoAll();
        }
        else if (kind == AllianceNotice)
        {
            Main.m_pUIUnion25.m_szNotice25 = ReadWireText16(pkt);
            Main.m_pUIUnion25.Show25();
        }
    }
}
