using static Velquor.Protocol.ClanResult;
using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

// Joining and leaving, and the ranks.
internal sealed partial class Clans
{
    // The duty, as clients number it, is the same for this rank.
    private const byte ViceChiefsDuty = ClanMember.ViceChief;

    // Several clans may invite somebody at once, and his answer says to which one.
    private readonly HashSet<(Visitor Guest, Visitor Host, Clan Clan)> _invitations = [];

    /// <summary>A player, the first, has been invited by the second.</summary>
    public event Action<Visitor, Visitor>? Invited;

    public event Action<Visitor>? Joined;

    /// <summary>A player does not want to be in a clan that has invited him.</summary>
    public event Action<Visitor, Clan>? Declined;

    [Answers(WIZ_KNIGHTS_PROCESS, KNIGHTS_JOIN, Stage.InWorld)]
    public void TakeInvitation(Visitor host, Packet packet)
    {
        var guest = host.Zone.Find(packet.read_uint()) as Visitor;
        if (packet.IsCut() || Refuses(host, KNIGHTS_JOIN, Obstacle(host, guest) ?? (guest!.IsAlive ? null : Dead)))
            return; // who dies before he answers may still say yes
        _invitations.Add((guest!, host, host.Clan!));
        guest!.Send(Success(KNIGHTS_JOIN_REQ).I32(host.Id).I16(host.Clan!.Id).Text16(host.Clan.Name));
        Invited?.Invoke(guest, host);
    }

    /// <summary>Counts only for an invitation that was made, and whose host may still make it.</summary>
    [Answers(WIZ_KNIGHTS_PROCESS, KNIGHTS_JOIN_REQ, Stage.InWorld)]
    public void TakeAnswer(Visitor guest, Packet packet)
    {
        var accepts = packet.read_byte() == 1;
        var hostId = packet.read_uint();
        var clanId = packet.read_short();
        if (packet.IsCut())
            return;
        var invitation = _invitations.FirstOrDefault(open => open.Guest == guest && open.Host.Id == hostId && open.Clan.Id == clanId);
        var (_, host, clan) = invitation;
        if (!_invitations.Remove(invitation) || host.Clan != clan)
        {
            Refuses(guest, KNIGHTS_JOIN, accepts ? NoClan : null);
        }
        else if (!accepts)
        {
            Refuses(host, KNIGHTS_JOIN, TurnedDown);
            Declined?.Invoke(guest, clan);
        }
        else if (Obstacle(host, guest) is { } obstacle)
        {
            Refuses(guest, KNIGHTS_JOIN, obstacle);
            Refuses(host, KNIGHTS_JOIN, obstacle); // who waits for the answer
        }
        else
        {
            Enrol(clan, guest, ClanMember.Trainee);
            Chat.Tell(guest, $"You have joined the clan {clan.Name}. / {clan.Name} klanına katıldın."); // the client tells him of a change only
            Visitor[] around = [.. guest.Zone.Players.Union([guest])]; // who says yes on his way is not there yet
            Tell(around.Union(Present(clan)), Success(KNIGHTS_JOIN).I32(guest.Id).I16(clan.Id).U8(guest.Fame)
                .U8(clan.Flag).Skip(10).Text16(clan.Name).U8(clan.Grade).U8(clan.Rank));
            // Clients pass over all of these in the message above.
            Tell(around, CapeAndFlag(clan));
            foreach (var other in around.Where(_ => clan.CrestVersion > 0))
                ClanWeaver.SendCrest(other, clan);
            if (clan.Alliance > 0)
                _world.Alliances.SendList(guest);
        }
    }

    /// <summary>A leader hands the clan over or breaks it up instead.</summary>
    [Answers(WIZ_KNIGHTS_PROCESS, KNIGHTS_WITHDRAW, Stage.Playing)]
    public void TakeWithdrawal(Visitor visitor, Packet packet)
    {
        if (Refuses(visitor, KNIGHTS_WITHDRAW, visitor.Clan == null ? NotJoined : visitor.Fame == ClanMember.Chief ? NoRight : null))
        {
            if (visitor.Clan != null)
                Chat.Tell(visitor, "A leader hands the clan over to a vice leader first, or disbands it at the inn."
                    + " / Lider önce klanı bir yardımcı lidere devreder ya da handa dağıtır.");
            return;
        }
        var (clan, name) = (visitor.Clan!, visitor.Character.Name);
        Release(clan, clan.Member(visitor)!, Withdrawal);
        foreach (var member in Present(clan))
            Chat.Tell(member, $"{name} has left the clan. / {name} klandan ayrıldı.");
    }

    [Answers(WIZ_KNIGHTS_PROCESS, KNIGHTS_REMOVE, Stage.Playing)]
    public void TakeRemoval(Visitor visitor, Packet packet)
    {
        if (Subordinate(visitor, packet, KNIGHTS_REMOVE, ClanMember.ViceChief) is not { } member)
            return;
        if (VisitorOf(visitor.Clan!, member) is { } removed) // the client tells him of a change only
            Chat.Tell(removed, $"{visitor.Character.Name} has removed you from the clan. / {visitor.Character.Name} seni klandan çıkardı.");
        Release(visitor.Clan!, member, gone => Success(KNIGHTS_REMOVE).U16(gone.Id).I16(0).U8(0).Text16("").U8(0).U8(0));
    }

    [Answers(WIZ_KNIGHTS_PROCESS, KNIGHTS_VICECHIEF, Stage.Playing)]
    public void TakeViceChief(Visitor visitor, Packet packet)
    {
        if (Subordinate(visitor, packet, KNIGHTS_VICECHIEF, ClanMember.Chief) is not { } member)
            return;
        var clan = visitor.Clan!;
        if (Refuses(visitor, KNIGHTS_VICECHIEF, clan.Members.Count(other => other.Fame == ClanMember.ViceChief) >= Clan.ViceChiefs ? Full : null))
            return;
        Appoint(clan, member, ClanMember.ViceChief);
        VisitorOf(clan, member)?.Send(Success(KNIGHTS_VICECHIEF).I16(clan.Id).U8(ViceChiefsDuty));
        Publish(clan);
    }

    [Answers(WIZ_KNIGHTS_PROCESS, ClanCode.AppointOfficer, Stage.Playing)]
    public void TakeOfficer(Visitor visitor, Packet packet)
    {
        if (Subordinate(visitor, packet, ClanCode.AppointOfficer, ClanMember.Chief) is not { } member)
            return;
        Appoint(visitor.Clan!, member, ClanMember.Officer);
        visitor.Send(Success(ClanCode.AppointOfficer));
        Publish(visitor.Clan!);
    }

    [Answers(WIZ_KNIGHTS_PROCESS, ClanCode.HandOver, Stage.Playing)]
    public void TakeHandOver(Visitor visitor, Packet packet)
    {
        var name = packet.ReadText();
        if (packet.IsCut())
            return;
        if (visitor is not { Clan: { } clan, Fame: ClanMember.Chief }
            || clan.Member(name) is not { Fame: ClanMember.ViceChief } heir || VisitorOf(clan, heir) == null)
        {
            visitor.Send(ClanCode.Of(ClanCode.HandOver).U8(Failed));
            return;
        }
        if (heir.IsResident)
        {
            // The client's own refusal would ask for a vice leader who is here, as this one is.
            Chat.Tell(visitor, $"{heir.Name} would do nothing with the clan. Hand it over to a player. / {heir.Name} klanla bir şey yapmazdı. Onu bir oyuncuya devret.");
            return;
        }
        Appoint(clan, clan.Member(visitor)!, ClanMember.Trainee);
        Appoint(clan, heir, ClanMember.Chief);
        Save();
        Tell(clan, ClanCode.Of(ClanCode.HandedOver).Text16(visitor.Character.Name).Text16(heir.Name));
    }

    private static PacketWriter Withdrawal(Visitor gone) => Success(KNIGHTS_WITHDRAW).I32(gone.Id).I16(0).U8(0);

    private static bool Refuses(Visitor visitor, byte subCode, byte? obstacle)
    {
        if (obstacle is { } why)
            visitor.Send(ClanCode.Of(subCode).U8(why));
        return obstacle != null;
    }

    private static byte? Obstacle(Visitor host, Visitor? guest) =>
        host.Clan == null ? NotJoined
        : host.Fame > ClanMember.ViceChief ? NoRight
        : guest == null ? NoSuchPlayer
        : guest == host ? Oneself
        : guest.Nation != host.Nation ? Enemy
        : guest.Clan != null || host.Clan.Member(guest.Character.Name) != null ? OtherClan
        : host.Clan.Members.Count >= Clan.Seats ? Full
        : null;

    // The member whom a request names, when the asker has at least a rank and stands above him. Else the request is refused.
    private static ClanMember? Subordinate(Visitor visitor, Packet packet, byte subCode, byte leastRank)
    {
        var name = packet.ReadText();
        var member = visitor.Clan?.Member(name);
        byte? obstacle = visitor.Clan == null ? NotJoined
            : member == null ? NoSuchPlayer
            : member.Is(visitor) ? Oneself
            : visitor.Fame > leastRank || visitor.Fame >= member.Fame ? NoRight
            : null;
        return packet.IsCut() || Refuses(visitor, subCode, obstacle) ? null : member;
    }

    private Visitor? VisitorOf(Clan clan, ClanMember member) => Present(clan).FirstOrDefault(member.Is);

    public void Enrol(Clan clan, Visitor visitor, byte fame)
    {
        clan.Members.Add(new ClanMember { Name = visitor.Character.Name, IsResident = visitor.Peer == null, Fame = fame });
        clan.Members[^1].See(visitor, _world.Date);
        Belong(visitor, clan);
        Joined?.Invoke(visitor);
        _world.Premiums.SendOfClan(visitor);
        Save();
    }

    private void Release(Clan clan, ClanMember member, Func<Visitor, PacketWriter> news)
    {
        clan.Members.Remove(member);
        if (VisitorOf(clan, member) is { } gone)
            LetGo(gone, news(gone));
        Publish(clan);
    }

    // He himself may hear of it in another way than those around him.
    private void LetGo(Visitor gone, PacketWriter news, PacketWriter? told = null)
    {
        Belong(gone, null);
        _world.Premiums.SendOfClan(gone);
        gone.Zone.Tell(news, except: gone);
        gone.Send(told ?? news);
        SiegeColours.Show(gone);
    }

    // Who is deleted stands on no list any more. Members have no new names.
    private void StrikeOut(string name, string? now)
    {
        if (now == null && Store.All.Find(clan => clan.Member(name) is { IsResident: false }) is { } clan)
            Release(clan, clan.Member(name)!, Withdrawal);
    }

    private void Appoint(Clan clan, ClanMember member, byte fame)
    {
        member.Fame = fame;
        if (VisitorOf(clan, member) is { } visitor)
            visitor.Send(Success(KNIGHTS_MODIFY_FAME).I32(visitor.Id).I16(clan.Id).U8(fame));
    }
}
