using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

/// <summary>Founding, joining and leaving parties, and what their members are told of one another.</summary>
internal sealed class Parties
{
    private const short TurnedDown = -1, LevelsApart = -2, OtherNation = -3, Unable = -4, Full = -6;
    private const byte NewLeader = 100, LeaderMark = 6;
    private const int LevelsAlwaysClose = 8;
    // A little longer than clients ask: a refusal that is on its way must not meet the next invitation.
    private const double SecondsToAnswer = 32;
    private const float SharesWithin = 60;

    private readonly GameWorld _world;
    private readonly Dictionary<Visitor, Party> _parties = [];
    private readonly Dictionary<Visitor, MemberState> _told = [];
    private readonly Dictionary<Visitor, (Visitor Host, double Until, bool IsForRift)> _invitations = [];
    private ushort _founded;

    public Parties(GameWorld world)
    {
        _world = world;
        world.Chat.Audiences[Chat.Party] = speaker => Of(speaker)?.Members ?? [];
        world.Travel.Arrived += SendList;
        Places = new KeptPlaces(world, this);
        world.Travel.Arrived += _ => Places.Reunite(); // on their way they could not
        world.Players.Left += Forget;
        world.Ticked += Tick;
    }

    /// <summary>A player has been asked to join a party.</summary>
    public event Action<Visitor>? Invited;

    public KeptPlaces Places { get; }

    public Party? Of(Visitor visitor) => _parties.GetValueOrDefault(visitor);

    /// <summary>Who has a share in what a player wins: he, and the living members of his party nearby.</summary>
    public List<Visitor> Sharers(Visitor visitor) => Of(visitor)?.Members.FindAll(member => member == visitor
        || (member is { Stage: Stage.Playing, IsAlive: true } && member.Zone == visitor.Zone && member.DistanceTo(visitor) <= SharesWithin))
            ?? [visitor];

    /// <summary>Divides experience evenly; each further member adds a tenth to it.</summary>
    public void ShareExperience(Visitor hunter, ulong experience)
    {
        var sharers = Sharers(hunter);
        var count = (ulong)sharers.Count;
        var share = (ulong)Math.Ceiling(experience * (9 + count) / (10.0 * count));
        sharers.ForEach(sharer => _world.Growth.Gain(sharer, share * (ulong)_world.Premiums.PercentOf(Premiums.ForExperience, sharer) / 100));
    }

    [Answers(WIZ_PARTY, PARTY_CREATE, Stage.InWorld)]
    [Answers(WIZ_PARTY, PARTY_INSERT, Stage.InWorld)]
    public void TakeInvitation(Visitor host, Packet packet)
    {
        const byte ForRift = 2;
        var (name, kind) = (packet.ReadText(), packet.read_byte());
        if (packet.IsCut())
            return;
        var guest = _world.Players.Named(name);
        if (guest != null && _invitations.TryGetValue(guest, out var earlier) && earlier.Host.Character == host.Character)
        {
            _invitations[guest] = earlier with { Host = host }; // he is being asked, and the host's connection may have broken since
            return;
        }
        if ((guest is not { Stage: Stage.Playing } || _invitations.ContainsKey(guest) ? Unable : Obstacle(host, guest)) is { } obstacle)
        {
            Refuse(host, obstacle);
            return;
        }
        _invitations[guest!] = (host, _world.Now + SecondsToAnswer, kind == ForRift);
        guest!.Send(Party.Message(PARTY_PERMIT).U32(host.Id).Text16(host.Character.Name));
        Invited?.Invoke(guest);
    }

    [Answers(WIZ_PARTY, PARTY_PERMIT, Stage.InWorld)]
    public void TakeAnswer(Visitor guest, Packet packet)
    {
        var accepts = packet.read_byte() == 1;
        if (!_invitations.Remove(guest, out var invitation))
        {
            if (accepts)
                Chat.Tell(guest, "That invitation has run out. / O davetin süresi doldu.");
        }
        else if (Of(guest) is { } party && party == Of(invitation.Host))
        {
            return; // each had invited the other
        }
        else if ((accepts ? Obstacle(invitation.Host, guest) : TurnedDown) is { } obstacle)
        {
            Refuse(invitation.Host, obstacle);
            if (accepts && obstacle == Unable)
                Chat.Tell(guest, "You cannot join that party any more. / O partiye artık katılamazsın.");
            else if (accepts)
                Refuse(guest, obstacle);
        }
        else
        {
            Join(invitation.Host, guest);
            Of(guest)!.IsForRift |= invitation.IsForRift;
        }
    }

    /// <summary>Takes somebody into a player's party without a question; false when that may not be.</summary>
    public bool TryJoin(Visitor host, Visitor guest)
    {
        if (guest.Stage != Stage.Playing || Obstacle(host, guest) != null)
            return false;
        Join(host, guest);
        return true;
    }

    /// <summary>Anybody may go; only the leader sends another away.</summary>
    [Answers(WIZ_PARTY, PARTY_REMOVE, Stage.Playing)]
    public void TakeRemoval(Visitor visitor, Packet packet)
    {
        if (Of(visitor) is { } party && party.Member(packet.read_short()) is { } member && (member == visitor || party.Leader == visitor))
        {
            Places.PartFrom(party, member);
            Remove(party, member);
        }
    }

    [Answers(WIZ_PARTY, PARTY_DELETE, Stage.Playing)]
    public void TakeEnd(Visitor visitor, Packet packet)
    {
        if (LedBy(visitor) is not { } party)
            return;
        End(party);
        Places.Drop(party);
    }

    [Answers(WIZ_PARTY, PARTY_PROMOTE, Stage.Playing)]
    public void TakePromotion(Visitor visitor, Packet packet)
    {
        if (LedBy(visitor) is not { } party || party.Member(packet.read_short()) is not { } member || member == visitor)
            return;
        if (member.IsResident)
            Chat.Tell(visitor, $"{member.Character.Name} would invite nobody, so the lead stays with you. / {member.Character.Name} kimseyi davet etmezdi; liderlik sende kalıyor.");
        else
            Promote(party, member);
    }

    /// <summary>A resident invites nobody and sends nobody away, so the first player of a party takes the lead from him.</summary>
    public void RelieveResident(Party party)
    {
        if (party.Leader.IsResident && party.Members.Find(member => !member.IsResident) is { } player)
            Promote(party, player);
    }

    private static void Promote(Party party, Visitor member)
    {
        party.Members.Remove(member);
        party.Members.Insert(0, member);
        party.Tell(Record(member, NewLeader));
    }

    private static void Refuse(Visitor host, short why) => host.Send(Party.Message(PARTY_INSERT).I16(why));

    private static PacketWriter Record(Visitor member, int position) => Party.Message(PARTY_INSERT).I16(0)
        .U32(member.Id).U8((byte)position).Text16(member.Character.Name).I16((short)member.MaxHealth).I16((short)member.Health)
        .U8(member.Character.Level).U16(member.Character.Class).I16((short)member.MaxMana).I16((short)member.Mana).Skip(7)
        .I8((sbyte)Math.Min(member.ShownRank, sbyte.MaxValue)); // all further ones have the same mark

    // His own client reads it from the party's list.
    private static void ShowAsLeader(Visitor member, bool leads)
    {
        if (member.ShowsAsLeader == leads)
            return;
        member.ShowsAsLeader = leads;
        member.Zone.Tell(PacketWriter.Of(WIZ_STATE_CHANGE).U32(member.Id).U8(LeaderMark).U32(Convert.ToUInt32(leads)), except: member);
    }

    // Residents go with everybody: there are few, and the rift takes only parties.
    private static bool AreLevelsClose(Visitor one, Visitor other)
    {
        var (lower, higher) = (Math.Min(one.Character.Level, other.Character.Level), Math.Max(one.Character.Level, other.Character.Level));
        return higher - lower <= LevelsAlwaysClose || 2 * higher <= 3 * lower || one.IsResident || other.IsResident;
    }

    private Party? LedBy(Visitor visitor) => Of(visitor) is { } party && party.Leader == visitor ? party : null;

    private short? Obstacle(Visitor host, Visitor guest) =>
        guest == host || host.Stage == Stage.Stranger || Of(guest) != null || (Of(host) != null && LedBy(host) == null) ? Unable
        : guest.Nation != host.Nation ? OtherNation
        : !AreLevelsClose(host, guest) ? LevelsApart
        : Of(host)?.Members.Count >= Party.Seats ? Full : null;

    private void Join(Visitor host, Visitor guest)
    {
        if (Of(host) is not { } party)
        {
            (_parties[host], _told[host]) = (party = new Party(host, ++_founded), MemberState.Of(host));
            party.Tell(Record(host, 0)); // a refusal of another invitation may have emptied his list
        }
        party.Tell(Record(guest, party.Members.Count));
        party.Members.Add(guest);
        (_parties[guest], _told[guest]) = (party, MemberState.Of(guest));
        party.Members.ForEach(member => Places.Release(member, party));
        EndDeserted(); // which may have waited for one of them
        SendList(guest);
        Array.ForEach(MemberState.Of(guest).Ailments(guest.Id), message => party.Tell(message, except: guest));
    }

    private void SendList(Visitor visitor)
    {
        if (Of(visitor) is not { } party)
            return;
        foreach (var (position, member) in party.Members.Index())
        {
            visitor.Send(Record(member, position));
            Array.ForEach(_told[member].Ailments(member.Id), visitor.Send);
        }
        if (party.Appointed is { } commander)
            visitor.Send(PartyCommand.Announcement(commander));
        if (party.Marked is { } marked && visitor.Zone.Find(marked) != null)
            visitor.Send(PartyCommand.Mark(marked));
    }

    private void Remove(Party party, Visitor member)
    {
        if (party.Members.Count <= 2)
        {
            End(party);
            return;
        }
        var wasLeader = member == party.Leader;
        party.TellAll(Party.Message(PARTY_REMOVE).U32(member.Id));
        party.Members.Remove(member);
        Release(member);
        if (wasLeader)
            RelieveResident(party);
        if (party.Appointed == member)
            party.Appoint(party.Leader); // clients would take the old commander for the commander again, should he return
        EndDeserted();
    }

    private void End(Party party)
    {
        party.TellAll(Party.Message(PARTY_DELETE));
        party.Members.ForEach(Release);
    }

    private void Release(Visitor member)
    {
        _parties.Remove(member);
        _told.Remove(member);
        ShowAsLeader(member, false);
    }

    private void Forget(Visitor visitor)
    {
        Places.Keep(visitor);
        if (Of(visitor) is { } party)
        {
            Remove(party, visitor);
            _world.Events.After(KeptPlaces.Seconds, this, EndDeserted);
        }
        // Those whom he has invited still have his question before them, and a yes to it must not go to another host.
        DropInvitations((guest, _) => guest == visitor);
    }

    private void DropInvitations(Func<Visitor, double, bool> isOver)
    {
        foreach (var (guest, (host, until, _)) in _invitations)
        {
            if (isOver(guest, until) && _invitations.Remove(guest))
                Refuse(host, TurnedDown);
        }
    }

    private void Tick()
    {
        DropInvitations((_, until) => _world.Now > until);
        foreach (var (member, party) in _parties)
        {
            ShowAsLeader(member, member == party.Leader);
            var (state, told) = (MemberState.Of(member), _told[member]);
            if (state == told)
                continue;
            _told[member] = state;
            foreach (var message in state.Changes(member.Id, told))
                party.Tell(message);
        }
    }

    // Residents never leave, and who has a party refuses every other.
    private void EndDeserted()
    {
        while (_parties.Values.FirstOrDefault(party => party.Members.TrueForAll(member => member.IsResident) && !Places.AreIn(party)) is { } deserted)
            End(deserted);
    }
}
