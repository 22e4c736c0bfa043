/*
 * Takes the server's clan messages and brings the player, the other characters and the clan
 * windows in line with them. MsgRecv_Knights reads the sub-code, offers the message to
 * MsgRecv_Knights25 first, and hands what is left to one handler. The handlers read their fields
 * in wire order, and those that read a character's id test for a cut message before they change a
 * clan or duty. Changes to the own character go through SetOwnClan or SetOwnDuty, which also
 * update the windows; others get a new label from LabelOther. The names of clans come separately,
 * through MsgRecv_KnightsListBasic.
 */
using static Velquor.Core.TextResources;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// What the server tells of who founds, joins and leaves a clan, and with which duty.
public partial class CGameProcMain
{
    // The flag, the alliance and the emblems of the clan that was joined.
    private const int UnusedBytesOfJoin = 11;

    public void MsgRecv_Knights(Packet pkt)
    {
        var subCode = pkt.read_byte();
        // It has read nothing past the sub-code when it returns false, so the handlers below start
        // at the first byte of the body.
        if (MsgRecv_Knights25(subCode, pkt))
            return;
        switch (subCode)
        {
            case KNIGHTS_CREATE: MsgRecv_Knights_Create(pkt); break;
            case KNIGHTS_JOIN: MsgRecv_Knights_Join(pkt); break;
            case KNIGHTS_WITHDRAW: MsgRecv_Knights_Withdraw(pkt); break;
            case KNIGHTS_REMOVE: MsgRecv_Knights_Leave(pkt); break;
            case KNIGHTS_DESTROY: TakeClanBreakUp(pkt); break;
            case KNIGHTS_VICECHIEF: MsgRecv_Knights_AppointViceChief(pkt); break;
            case KNIGHTS_MEMBER_REQ: MsgRecv_Knights_MemberInfoAll(pkt); break;
            case KNIGHTS_MODIFY_FAME: MsgRecv_Knights_Duty_Change(pkt); break;
            case KNIGHTS_JOIN_REQ: MsgRecv_Knigts_Join_Req(pkt); break;
            default: OfflineMsgRecvKnightsA(subCode, pkt); break;
        }
    }

    public void MsgRecv_Knights_Create(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case ClanFounding.Done: TakeFoundedClan(pkt); break;
            case ClanFounding.LowLevel: m_pUIInn.Message(IDS_CLAN_DENY_LOWLEVEL); break;
            case ClanFounding.BadName: m_pUICreateClanName.Open(IDS_CLAN_REINPUT_NAME); break;
            case ClanFounding.TooPoor: m_pUIInn.Message(IDS_CLAN_DENY_LOWGOLD); break;
            case ClanFounding.HasClan: m_pUIInn.Message(IDS_CLAN_DENY_ALREADYJOINED); break;
            case ClanFounding.Failed: m_pUIInn.Message(IDS_CLAN_DENY_UNKNOWN); break;
            case ClanFounding.WrongDay: m_pUIInn.Message(IDS_CLAN_DENY_INVALIDDAY); break;
            case ClanFounding.WrongServer: m_pUIInn.Message(IDS_CLAN_DENY_INVALID_SERVER); break;
        }
    }

    public void MsgRecv_Knights_Join(Packet pkt)
    {
        if (!IsClanRequestDone(pkt, mayBeTurnedDown: true))
            return;
        // C# evaluates a tuple from left to right, so the order here is the order of the fields in
        // the message.
        var (id, clan, fame) = (pkt.read_int(), pkt.read_short(), pkt.read_byte());
        pkt.rpos += UnusedBytesOfJoin;
        var label = ClanLabel.Read(clan, pkt);
        if (IsCut(pkt))
            return;
        if (id == s_pPlayer!.IDNumber())
        {
            SetOwnClan(label, Duty25(fame));
            ReportOwnClan(IDS_CLAN_JOIN_SUCCESS);
            return;
        }
        var player = LabelOther(id, label);
        // Only a newcomer to the own clan is worth a line and a new member list. The test for ids
        // below 1 keeps two players without a clan from counting as clan mates.
        if (clan < 1 || clan != s_pPlayer.m_InfoBase.iKnightsID)
            return;
        if (player != null)
            MsgOutputBilgi(string.Format(null, Q7Lang.L("{0} joined the clan.", "{0} klana katıldı."), player.IDString()), LineColor.Yellow);
        ClanPage.MsgSend_MemberInfoAll();
    }

    public void MsgRecv_Knights_Withdraw(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case ClanResult.Done: TakeWithdrawal(pkt); break;
            // The range rests on the numeric order of the ClanResult constants; renumbering them
            // changes which results get this text.
            case >= ClanResult.NoSuchPlayer and <= ClanResult.NotJoined: TellOfClan(IDS_CLAN_WITHDRAW_FAIL); break;
            case ClanResult.BattleZone: TellOfClan(IDS_CLAN_COMMON_FAIL_BATTLEZONE); break;
        }
    }

    /// <summary>A member was removed. This message carries a duty, not a fame.</summary>
    public void MsgRecv_Knights_Leave(Packet pkt)
    {
        if (!IsClanRequestDone(pkt))
            return;
        // The id has two bytes here, but four in a join.
        var (id, clan, duty) = (pkt.read_short(), pkt.read_short(), pkt.read_byte());
        var label = ClanLabel.Read(clan, pkt);
        if (IsCut(pkt))
            return;
        if (id != s_pPlayer!.IDNumber())
        {
            // The label read above is not used for another character: he gets just the clan id,
            // with no name, grade or rank.
            LabelOther(id, new ClanLabel(clan));
            return;
        }
        SetOwnClan(label, duty);
        ReportOwnClan(IDS_CLAN_JOIN_SUCCESS);
    }

    public void MsgRecv_Knights_AppointViceChief(Packet pkt)
    {
        if (!IsClanRequestDone(pkt))
            return;
        var (clan, duty) = (pkt.read_short(), pkt.read_byte());
        if (IsCut(pkt))
            return;
        SetOwnDuty(clan, duty);
        ReportOwnClan(IDS_CLAN_JOIN_SUCCESS);
    }

    /// <summary>A list that comes after its clan was left is dropped.</summary>
    public void MsgRecv_Knights_MemberInfoAll(Packet pkt)
    {
        if (pkt.read_byte() != ClanResult.Done || s_pPlayer!.m_InfoBase.iKnightsID < 1)
            return;
        ClanPage.MsgRecv_MemberInfo(pkt);
        RefreshClanWindow();
    }

    public void MsgRecv_Knights_Duty_Change(Packet pkt)
    {
        var (result, id, clan, fame) = (pkt.read_byte(), pkt.read_int(), pkt.read_short(), pkt.read_byte());
        if (result != ClanResult.Done || IsCut(pkt))
            return;
        // The fame is turned into a duty by Duty25. For another character only clan 0 matters, as
        // it means that he has none now; a mere change of duty does nothing here.
        if (id == s_pPlayer!.IDNumber())
            SetOwnDuty(clan, Duty25(fame));
        else if (clan == 0)
            LabelOther(id, new ClanLabel(0));
    }

    /// <summary>A clan invites the player.</summary>
    public void MsgRecv_Knigts_Join_Req(Packet pkt)
    {
        var (result, host, clan, name) = (pkt.read_byte(), pkt.read_int(), pkt.read_short(), ReadWireText16(pkt));
        // The two ids are stored for the answer to the box, so a failed or cut message must not
        // overwrite those of an earlier invitation.
        if (result != ClanResult.Done || IsCut(pkt))
            return;
        (m_iJoinReqClanRequierID, m_iJoinReqClan) = (host, clan);
        MessageBoxPost(OfflineUI.Text(IDS_CLAN_JOIN_REQ, name), "", Q7UIDef.MB_YESNO, GameDef.BEHAVIOR_CLAN_JOIN);
    }

    /// <summary>The names of the clans by their ids.</summary>
    public void MsgRecv_KnightsListBasic(Packet pkt)
    {
        var kind = pkt.read_byte();
        if (kind == ClanCode.NameRemoved)
            ForgetClan(pkt.read_short());
        // A removal gives a count of 0, so no rows are read after it. An added name has no count
        // in the message and is one row.
        var count = kind switch { ClanCode.AllNames => pkt.read_short(), ClanCode.NameAdded => 1, _ => 0 };
        foreach (var (id, name) in ReadWholeRows(pkt, count, row => (row.read_short(), ReadText16(row))))
            m_pUIKnightsOp.KnightsInfoInsert(id, name);
    }

    private CUIKnights ClanPage => m_pUIVar.m_pPageKnights;

    private static CPlayerOther? LabelOther(int id, ClanLabel label)
    {
        var player = s_pOPMgr!.UPCGetByID(id, true);
        player?.KnightsInfoSet(label.Id, label.Name, label.Grade, label.Rank);
        return player;
    }

    private void TakeFoundedClan(Packet pkt)
    {
        // The clan id is read as the first argument, before Read takes name, grade and rank; the
        // gold comes last.
        var (id, label, gold) = (pkt.read_int(), ClanLabel.Read(pkt.read_short(), pkt), pkt.read_int());
        if (IsCut(pkt))
            return;
        if (id != s_pPlayer!.IDNumber())
        {
            LabelOther(id, label);
            return;
        }
        m_pUIInn.Message(IDS_CLAN_MAKE_SUCCESS);
        SetMoney(gold);
        SetOwnClan(label, ClanDuty.Chief);
        RefreshClanPage();
    }

    private void TakeWithdrawal(Packet pkt)
    {
        var (id, label, fame) = (pkt.read_int(), new ClanLabel(pkt.read_short()), pkt.read_byte());
        if (IsCut(pkt))
            return;
        if (id != s_pPlayer!.IDNumber())
        {
            LabelOther(id, label);
            return;
        }
        SetOwnClan(label, Duty25(fame));
        ReportOwnClan(IDS_CLAN_WITHDRAW_SUCCESS);
    }

    // After a refusal the clan lives on, and the player stays in it.
    private void TakeClanBreakUp(Packet pkt)
    {
        if (pkt.read_byte() != ClanResult.Done)
            return;
        // Must come before SetOwnClan, which sets the own id to 0 and so loses the number to
        // forget.
        ForgetClan(s_pPlayer!.m_InfoBase.iKnightsID);
        TellOfClan(IDS_CLAN_WITHDRAW_SUCCESS);
        SetOwnClan(new ClanLabel(0), ClanDuty.None);
    }

    /// <summary>
    /// Drops the clan's name and what is known of its crest, so that a crest for the same id can be
    /// asked for again.
    /// </summary>
    private void ForgetClan(int id)
    {
        m_pUIKnightsOp.KnightsInfoDelete(id);
        ForgetMark(id);
    }

    // Reads the result, and tells of a failure.
    private bool IsClanRequestDone(Packet pkt, bool mayBeTurnedDown = false)
    {
        var result = pkt.read_byte();
        // Null covers success and codes without a text: both stay silent, and only Done gives true
        // in the end. TurnedDown has a text just where the caller says it can happen, as in a
        // join; elsewhere it fails without a word.
        uint? refusal = result switch
        {
            ClanResult.NoSuchPlayer => IDS_CLAN_JOIN_FAIL_NONE_USER,
            ClanResult.Dead => IDS_CLAN_JOIN_FAIL_DEAD_USER,
            ClanResult.Enemy => IDS_CLAN_JOIN_FAIL_ENEMY_USER,
            ClanResult.OtherClan => IDS_CLAN_JOIN_FAIL_OTHER_CLAN_USER,
            ClanResult.NoRight => IDS_CLAN_JOIN_FAIL_INVALIDRIGHT,
            ClanResult.NoClan => IDS_CLAN_JOIN_FAIL_NONE_CLAN,
            ClanResult.Full => IDS_CLAN_JOIN_FAIL_CLAN_FULL,
            ClanResult.Oneself => IDS_CLAN_COMMON_FAIL_ME,
            ClanResult.NotJoined => IDS_CLAN_COMMON_FAIL_NOTJOINED,
            ClanResult.TurnedDown when mayBeTurnedDown => IDS_CLAN_JOIN_REJECT,
            ClanResult.BattleZone => IDS_CLAN_COMMON_FAIL_BATTLEZONE,
            _ => null,
        };
        if (refusal is { } text)
            TellOfClan(text);
        return result == ClanResult.Done;
    }

    private void SetOwnClan(ClanLabel label, byte duty)
    {
        // Compared before the new id is set. When the id stays the same and only the label or duty
        // is new, the lists and the notice are kept.
        if (label.Id != s_pPlayer!.m_InfoBase.iKnightsID)
            DropFormerClan();
        s_pPlayer.KnightsInfoSet(label.Id, label.Name, label.Grade, label.Rank);
        s_pPlayer.m_InfoExt.eKnightsDuty = duty;
        ShowOwnClan();
    }

    private void SetOwnDuty(int clan, byte duty)
    {
        // Having no clan goes through SetOwnClan, so that name, grade and rank are emptied and a
        // former clan's windows are cleared. For any other id just the id and the duty are set,
        // since the caller has no label to give.
        if (clan == 0)
        {
            SetOwnClan(new ClanLabel(0), duty);
            return;
        }
        (s_pPlayer!.m_InfoBase.iKnightsID, s_pPlayer.m_InfoExt.eKnightsDuty) = (clan, duty);
        ShowOwnClan();
    }

    // Its members, notice and points must not show as those of the next clan.
    private void DropFormerClan()
    {
        ClanPage.m_szNotice25 = "";
        ClanPage.Clear();
        ForgetClanReplies();
        m_pUIUnion25.Forget();
        if (IsUnionPageVisible)
            OfflineShowUnionPage(false);
        // Closed windows are left alone; ForgetClanReplies has already emptied them.
        foreach (var window in (ReadOnlySpan<CQ7UIBase>)[m_pUIClanPoint25, m_pUIClanMethod25, m_pUIClanLadder25])
        {
            if (window.m_bVisible)
                window.SetVisible(false);
        }
    }

    private void ShowOwnClan()
    {
        m_pUIVar.UpdateKnightsInfo();
        RefreshClanWindow();
    }

    private void ReportOwnClan(uint text)
    {
        TellOfClan(text);
        RefreshClanPage();
    }

    /// <summary>
    /// Call this once the new duty is set, as the page is laid out by it. A hidden page asks the
    /// server for nothing.
    /// </summary>
    private void RefreshClanPage()
    {
        if (!ClanPage.m_bVisible)
            return;
        ClanPage.MsgSend_MemberInfoAll();
        ClanPage.ChangeUIByDuty(s_pPlayer!.m_InfoExt.eKnightsDuty);
    }

    private void RefreshClanWindow()
    {
        if (m_pUIClan25.m_bVisible)
            m_pUIClan25.Refresh25();
    }

    private void TellOfClan(uint text) => MsgOutput(OfflineUI.Text(text), LineColor.Yellow);

    /// <summary>
    /// With the id alone the name is empty and grade and rank are 0, so ClanLabel(0) stands for
    /// having no clan.
    /// </summary>
    private readonly record struct ClanLabel(int Id, string Name = "", int Grade = 0, int Rank = 0)
    {
        public static ClanLabel Read(int id, Packet pkt) => new(id, ReadText16(pkt), pkt.read_byte(), pkt.read_byte());
    }
}
