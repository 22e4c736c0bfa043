/*
 * Applies the server's clan messages to the player, to other players and to the clan windows. Take
 * offers each message to ClanReplies first and then picks a handler by its sub-code. Handlers such
 * as TakeJoining and TakeWithdrawal read their fields in wire order, give up if IsCut holds, and
 * only then change anything: through SetOwn for the player's own id, through LabelOther for
 * another. Main and s_pPlayer are used without null checks, so both must exist before a message is
 * handled.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.TextResources;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

/// <summary>Who founds, joins and leaves a clan, and with which duty, as the server tells.</summary>
internal static partial class ClanMembership
{
    // The flag, the alliance and the emblems of the clan that was joined.
    private const int UnusedBytesOfJoin = 11;

    private static CGameProcMain Main => s_pProcMain!;

    /// <summary>
    /// Looked up at each use, because ClanPages.InstallPage can put another page object in its
    /// place. Don't keep the result across a change of clan.
    /// </summary>
    public static CUIKnights Page => Main.m_pUIVar.m_pPageKnights;

    [GameMessage(Packets.WIZ_KNIGHTS_PROCESS)]
    public static void Take(Packet pkt)
    {
        var subCode = pkt.read_byte();
        // The sub-code has been read by now, so ClanReplies and the handlers below start at the
        // byte behind it.
        if (ClanReplies.Take(subCode, pkt))
            return;
        switch (subCode)
        {
            case KNIGHTS_CREATE: TakeFounding(pkt); break;
            case KNIGHTS_JOIN: TakeJoining(pkt); break;
            case KNIGHTS_WITHDRAW: TakeLeaving(pkt); break;
            case KNIGHTS_REMOVE: TakeRemoval(pkt); break;
            case KNIGHTS_DESTROY: TakeBreakUp(pkt); break;
            case KNIGHTS_VICECHIEF: TakeAppointment(pkt); break;
            case KNIGHTS_MEMBER_REQ: TakeMembers(pkt); break;
            case KNIGHTS_MODIFY_FAME: TakeDuty(pkt); break;
            case KNIGHTS_JOIN_REQ: TakeInvitation(pkt); break;
            default: Main.OfflineMsgRecvKnightsA(subCode, pkt); break;
        }
    }

    /// <summary>
    /// A bad name opens the name window again with the reason; the other refusals show in the inn
    /// window, and an unlisted code gets the text for an unknown one.
    /// </summary>
    public static void TakeFounding(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case ClanFounding.Done: TakeFounded(pkt); break;
            case ClanFounding.LowLevel: Main.m_pUIInn.Message(IDS_CLAN_DENY_LOWLEVEL); break;
            case ClanFounding.BadName: Main.m_pUICreateClanName.Open(IDS_CLAN_REINPUT_NAME); break;
            case ClanFounding.TooPoor: Main.m_pUIInn.Message(IDS_CLAN_DENY_LOWGOLD); break;
            case ClanFounding.HasClan: Main.m_pUIInn.Message(IDS_CLAN_DENY_ALREADYJOINED); break;
            case ClanFounding.WrongDay: Main.m_pUIInn.Message(IDS_CLAN_DENY_INVALIDDAY); break;
            case ClanFounding.WrongServer: Main.m_pUIInn.Message(IDS_CLAN_DENY_INVALID_SERVER); break;
            default: Main.m_pUIInn.Message(IDS_CLAN_DENY_UNKNOWN); break;
        }
    }

    public static void TakeJoining(Packet pkt)
    {
        if (!IsRequestDone(pkt, mayBeTurnedDown: true))
            return;
        var id = pkt.read_int();
        var clan = pkt.read_short();
        var fame = pkt.read_byte();
        // The name, grade and rank follow right behind these bytes, so a wrong count would make
        // Label.Read start in the wrong place.
        pkt.rpos += UnusedBytesOfJoin;
        var label = Label.Read(clan, pkt);
        // Nothing has been changed up to here, so a cut message leaves no half-set clan behind.
        if (IsCut(pkt))
            return;
        if (id == s_pPlayer!.IDNumber())
        {
            SetOwn(label, Duty25(fame));
            ReportOwn(IDS_CLAN_JOIN_SUCCESS);
            s_pMsgBoxMgr?.CloseAllOf(GameDef.BEHAVIOR_CLAN_JOIN); // another clan may have asked meanwhile
            return;
        }
        // Null when the player is not at hand. Then no alliance is set and no joining is
        // announced, but the member list is still asked for if the clan is the player's own. If no
        // member of the clan is at hand, DefaultIfEmpty makes the alliance 0 where Max alone would
        // throw.
        var player = LabelOther(id, label);

        // The message does not tell of the clan's alliance, but those who are there already show it.
        player?.m_iOfflineAllianceID = ClanMarks.AllOfClan(clan).Select(member => member.m_iOfflineAllianceID).DefaultIfEmpty().Max();
        // The first test matters for a player without a clan: 0 would equal 0 and pass as the same
        // clan.
        if (clan < 1 || clan != s_pPlayer.m_InfoBase.iKnightsID)
            return;
        if (player != null)
            Main.MsgOutputBilgi(Q7Lang.Fill(Q7Lang.L("{0} joined the clan.", "{0} klana katıldı."), player.IDString()), LineColor.Yellow);
        Page.MsgSend_MemberInfoAll();
    }

    public static void TakeLeaving(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case ClanResult.Done: TakeWithdrawal(pkt); break;
            case ClanResult.BattleZone: Tell(IDS_CLAN_COMMON_FAIL_BATTLEZONE); break;
            default: Tell(IDS_CLAN_WITHDRAW_FAIL); break;
        }
    }

    /// <summary>A member was removed. This message carries a duty, not a fame.</summary>
    public static void TakeRemoval(Packet pkt)
    {
        if (!IsRequestDone(pkt))
            return;
        // The id is a short here but an int in TakeJoining and TakeWithdrawal. Another width would
        // shift the fields behind it.
        var id = pkt.read_short();
        var clan = pkt.read_short();
        var duty = pkt.read_byte();
        var label = Label.Read(clan, pkt);
        if (IsCut(pkt))
            return;
        if (id != s_pPlayer!.IDNumber())
        {
            // Another player keeps only the clan id from the message; the name becomes empty, and
            // grade and rank become 0.
            LabelOther(id, new Label(clan));
            return;
        }
        SetOwn(label, duty);
        ReportOwn(IDS_CLAN_JOIN_SUCCESS);
    }

    public static void TakeAppointment(Packet pkt)
    {
        if (!IsRequestDone(pkt))
            return;
        // The message names no player, so it is applied to the player's own clan and duty.
        var (clan, duty) = (pkt.read_short(), pkt.read_byte());
        if (IsCut(pkt))
            return;
        SetOwnDuty(clan, duty);
        ReportOwn(IDS_CLAN_JOIN_SUCCESS);
    }

    /// <summary>A list that comes after its clan was left is dropped.</summary>
    public static void TakeMembers(Packet pkt)
    {
        if (pkt.read_byte() != ClanResult.Done || s_pPlayer!.m_InfoBase.iKnightsID < 1)
            return;

        // The order may be another now, and the buttons must go on acting on the one whom the player has selected.
        var selected = Main.m_pUIClan25.SelectedName;
        // Reads on from behind the result byte, which the check above has consumed.
        Page.MsgRecv_MemberInfo(pkt);
        Main.m_pUIClan25.Select(selected);
        RefreshWindow();
    }

    public static void TakeDuty(Packet pkt)
    {
        var result = pkt.read_byte();
        var id = pkt.read_int();
        var clan = pkt.read_short();
        var fame = pkt.read_byte();
        if (result != ClanResult.Done || IsCut(pkt))
            return;
        // The fame is turned into a duty for the player alone. For another player only clan 0
        // matters, which takes the label away; other changes of duty are not shown on them.
        if (id == s_pPlayer!.IDNumber())
            SetOwnDuty(clan, Duty25(fame));
        else if (clan == 0)
            LabelOther(id, new Label(0));
    }

    /// <summary>A clan invites the player.</summary>
    public static void TakeInvitation(Packet pkt)
    {
        var result = pkt.read_byte();
        var host = pkt.read_int();
        var clan = pkt.read_short();
        var name = ReadWireText16(pkt);
        if (result != ClanResult.Done || IsCut(pkt))
            return;
        // Someone the player has blocked is turned down at once, without a question.
        if (COffline2622Whisper.IsBlocked(UPCName25(host)))
        {
            AnswerClan(joins: false, host, clan);
            return;
        }
        (Main.m_iJoinReqClanRequierID, Main.m_iJoinReqClan) = (host, clan);
        // The host and the clan are stored before the question, because AskInvited gets only the
        // text and the behaviour.
        AskInvited(OfflineUI.Text(IDS_CLAN_JOIN_REQ, name), GameDef.BEHAVIOR_CLAN_JOIN);
    }

    /// <summary>The names of the clans by their ids.</summary>
    [GameMessage(Packets.WIZ_KNIGHTS_LIST)]
    public static void TakeNames(Packet pkt)
    {
        var kind = pkt.read_byte();
        if (kind == ClanCode.NameRemoved)
            Remove(pkt.read_short());
        // Only the full list carries a count. An added name is a single row without one, and after
        // a removal the count is 0, so the loop reads nothing.
        var count = kind switch { ClanCode.AllNames => pkt.read_short(), ClanCode.NameAdded => 1, _ => 0 };
        foreach (var (id, name) in ClanReplies.ReadWholeRows(pkt, count, row => (row.read_short(), ReadText16(row))))
            Main.m_pUIKnightsOp.KnightsInfoInsert(id, name);
    }

    public static void Tell(uint text) => Main.MsgOutput(OfflineUI.Text(text), LineColor.Yellow);

    private static CPlayerOther? LabelOther(int id, Label label)
    {
        // Searches the dead too, so that a player lying dead also gets the new label. The result
        // is null if the id is not found.
        var player = s_pOPMgr!.UPCGetByID(id, bFromAliveOnly: false);
        player?.KnightsInfoSet(label.Id, label.Name, label.Grade, label.Rank);
        return player;
    }

    private static void TakeFounded(Packet pkt)
    {
        var id = pkt.read_int();
        var label = Label.Read(pkt.read_short(), pkt);
        var gold = pkt.read_int();
        if (IsCut(pkt))
            return;
        // When another player founds a clan, only their label changes; the gold is read but not
        // used.
        if (id != s_pPlayer!.IDNumber())
        {
            LabelOther(id, label);
            return;
        }
        Main.m_pUIInn.Message(IDS_CLAN_MAKE_SUCCESS);
        Main.SetMoney(gold);
        // The message carries no duty, since the founder is the chief. RefreshPage must come after
        // this, as it sets the buttons by the stored duty.
        SetOwn(label, ClanDuty.Chief);
        RefreshPage();
    }

    private static void TakeWithdrawal(Packet pkt)
    {
        var id = pkt.read_int();
        var label = new Label(pkt.read_short());
        var fame = pkt.read_byte();
        if (IsCut(pkt))
            return;
        if (id != s_pPlayer!.IDNumber())
        {
            LabelOther(id, label);
            return;
        }
        SetOwn(label, Duty25(fame));
        ReportOwn(IDS_CLAN_WITHDRAW_SUCCESS);
    }

    // After a refusal the clan lives on, and the player stays in it.
    private static void TakeBreakUp(Packet pkt)
    {
        // The pattern reads the byte once and keeps it in obstacle only if it is not Done.
        if (pkt.read_byte() is not ClanResult.Done and var obstacle)
        {
            Tell(obstacle == ClanResult.NoRight ? IDS_CLAN_JOIN_FAIL_INVALIDRIGHT : IDS_CLAN_WITHDRAW_FAIL);
            return;
        }
        // Must come before SetOwn, which overwrites the id of the clan to be removed with 0.
        Remove(s_pPlayer!.m_InfoBase.iKnightsID);
        Tell(IDS_CLAN_WITHDRAW_SUCCESS);
        SetOwn(new Label(0), ClanDuty.None);
    }

    /// <summary>
    /// Forgets the clan in the three places that keep it by id. The player's own id and label are
    /// left to SetOwn.
    /// </summary>
    private static void Remove(int id)
    {
        Main.m_pUIKnightsOp.KnightsInfoDelete(id);
        Main.m_ClanNames25.Remove(id);
        ClanMarks.Remove(id);
    }

    // Reads the result, and tells of a failure.
    private static bool IsRequestDone(Packet pkt, bool mayBeTurnedDown = false)
    {
        // Reads just this byte, so the caller goes on with the fields behind it. TurnedDown has
        // its own text only where the caller allows it, as TakeJoining does; elsewhere it falls
        // through to the unknown one. Done gives null, and so no message.
        var result = pkt.read_byte();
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
            ClanResult.Done => null,
            _ => IDS_CLAN_DENY_UNKNOWN,
        };
        if (refusal is { } text)
            Tell(text);
        return result == ClanResult.Done;
    }

    /// <summary>
    /// The defaults make new Label(0) stand for no clan: an empty name, grade 0 and rank 0.
    /// </summary>
    private readonly record struct Label(int Id, string Name = "", int Grade = 0, int Rank = 0)
    {
        /// <summary>
        /// Arguments are evaluated from left to right, so the parameter order is also the wire
        /// order: name, grade, rank.
        /// </summary>
        public static Label Read(int id, Packet pkt) => new(id, ReadText16(pkt), pkt.read_byte(), pkt.read_byte());
    }
}
