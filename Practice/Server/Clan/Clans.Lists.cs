using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

// The list of members with its notice and memos, and the list of all clans.
internal sealed partial class Clans
{
    private const int LongestNotice = 128, LongestMemo = 20, ClansAPage = 10;

    [Answers(WIZ_KNIGHTS_PROCESS, KNIGHTS_MEMBER_REQ, Stage.Playing)]
    public void SendMembers(Visitor visitor, Packet packet) =>
        visitor.Send(visitor.Clan is { } clan ? MemberList(clan) : ClanCode.Of(KNIGHTS_MEMBER_REQ).U8(ClanResult.NotJoined));

    [Answers(WIZ_KNIGHTS_PROCESS, ClanCode.AllClans, Stage.Playing)]
    public void SendClans(Visitor visitor, Packet packet)
    {
        var page = packet.read_ushort();
        var clans = Store.All.Where(clan => clan.Nation == visitor.Nation).Skip(page * ClansAPage).Take(ClansAPage).ToList();
        var list = Success(ClanCode.AllClans).U16(page).U16((ushort)clans.Count);
        foreach (var clan in clans)
        {
            var chief = clan.Members.Find(member => member.Fame == ClanMember.Chief);
            list.I16(clan.Id).Text16(clan.Name).U16((ushort)clan.Members.Count).Text16(chief?.Name).U32(clan.Fund);
        }
        visitor.Send(list);
    }

    /// <summary>The clans of a nation, the best first: by what they have saved, then by what their members have won. Who has won nothing has no place.</summary>
    public IEnumerable<Clan> Ranked(byte nation) => Store.All.Where(clan => clan.Nation == nation && clan.Honour > 0)
        .OrderByDescending(clan => clan.Fund).ThenByDescending(clan => clan.Honour);

    /// <summary>Deals the clans' places out anew, and tells everybody of those that have changed.</summary>
    public void Rank()
    {
        var places = ((byte[])[1, 2]).SelectMany(nation => Ranked(nation).Index()).ToDictionary(entry => entry.Item, entry => entry.Index + 1);
        foreach (var clan in Store.All)
        {
            var rank = (byte)Math.Min(places.GetValueOrDefault(clan), byte.MaxValue);
            if (clan.Rank == rank)
                continue;
            clan.Rank = rank;
            Save();
            TellStanding(clan);
        }
    }

    /// <summary>There is no answer. A client shows its notice at once, so it gets the true one back when that was refused.</summary>
    [Answers(WIZ_KNIGHTS_PROCESS, ClanCode.Notice, Stage.Playing)]
    public void TakeNotice(Visitor visitor, Packet packet)
    {
        var notice = packet.ReadText();
        if (packet.IsCut() || visitor.Clan is not { } clan)
            return;
        if (visitor.Fame != ClanMember.Chief || notice.Length > LongestNotice)
        {
            visitor.Send(MemberList(clan));
            return;
        }
        clan.Notice = notice;
        Publish(clan);
    }

    [Answers(WIZ_KNIGHTS_PROCESS, ClanCode.Memo, Stage.Playing)]
    public void TakeMemo(Visitor visitor, Packet packet)
    {
        var (kind, memo) = (packet.read_byte(), packet.ReadText());
        if (kind == ClanCode.AllianceNotice && !packet.IsCut())
        {
            _world.Alliances.TakeNotice(visitor, memo);
            return;
        }
        var answer = ClanCode.Of(ClanCode.Memo).U8(kind);
        if (packet.IsCut() || kind != ClanCode.OwnMemo || memo.Length > LongestMemo || visitor.Clan?.Member(visitor) is not { } member)
        {
            visitor.Send(answer.U8(ClanResult.Failed));
            return;
        }
        member.Memo = memo;
        Save();
        visitor.Send(answer.U8(ClanResult.Done).Text16(memo));
    }

    // Keeps a change of the list, and shows it to the members.
    private void Publish(Clan clan)
    {
        Save();
        Tell(clan, MemberList(clan));
    }

    private PacketWriter MemberList(Clan clan)
    {
        var count = (short)clan.Members.Count;
        var list = Success(KNIGHTS_MEMBER_REQ).I16(0).I16(count).I16(0).Text16(clan.Notice).I16(count);
        foreach (var member in clan.Members)
        {
            var present = VisitorOf(clan, member);
            if (present != null)
                member.See(present, _world.Date);
            list.Text16(member.Name).U8(member.Fame).U8(0).U8(member.Level).U16(member.Class).U8(Convert.ToByte(present != null))
                .Text16(member.Memo).U32(member.LastSeen);
        }
        return list;
    }
}
