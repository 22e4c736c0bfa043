/*
 * Keeps the open chat rooms in memory and answers the requests to list, create, join, leave and
 * lead them. Chat finds the listeners through the audience that the constructor registers, so a
 * line reaches the members of the speaker's room. The order of Members carries meaning: the first
 * is the leader, and the next one follows when he goes. Members leave through Remove or, when
 * their stage shows them gone, through DropAbsent at a tick; both end in Changed, which drops an
 * empty room or sends the rest a new list.
 */
namespace Velquor.Practice.Server;

/// <summary>Channels that players of one nation open for themselves. A room ends with its last member; the first one leads it.</summary>
[JoinsWorld]
internal sealed class ChatRooms
{
    private const byte Family = 11;
    private const byte List = 4, Create = 5, Join = 6, Leave = 7, Kick = 11, Members = 12;
    private const int LongestTitle = 30, LongestPassword = 12, FewestSeats = 2, MostSeats = 20;

    private readonly List<Room> _rooms = [];

    public ChatRooms(GameWorld world)
    {
        // Without a room the audience is empty, and Chat then tells the speaker that he is in
        // none.
        world.Chat.Audiences[Chat.Room] = speaker => RoomOf(speaker)?.Members ?? [];
        world.Ticked += DropAbsent;
        // Member lists carry names, so all rooms get theirs again when this event comes.
        world.Names.GivenUp += (_, _) => _rooms.ForEach(TellMembers);
    }

    [Answers(Packets.WIZ_NATION_CHAT, Family, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        // The guards of the cases read from the packet as they are tried, so their order is the
        // order of the fields. A request whose guard fails in the end gets no answer.
        switch (packet.read_byte())
        {
            case List:
                SendList(visitor);
                break;
            case Create:
                TakeCreation(visitor, packet);
                break;
            case Join:
                TakeJoining(visitor, packet);
                break;
            // The room's number must match the one he is in, so a request for a room he has left
            // already does nothing.
            case Leave when RoomOf(visitor) is { } room && room.Id == packet.read_uint():
                Remove(room, visitor);
                break;
            case Kick when packet.read_byte() == 1:
                AsLeader(visitor, packet.read_uint(), SendOut);
                break;
            case Members when packet.read_byte() == 1:
                AsLeader(visitor, packet.read_uint(), HandOver);
                break;
            // Reached when the guard above has read a byte other than 1; it must read nothing
            // more. Then any member, not just the leader, gets the list.
            case Members when RoomOf(visitor) is { } room:
                visitor.Send(MemberList(room));
                break;
        }
    }

    private static PacketWriter Answer(byte operation) => PacketWriter.Of(Packets.WIZ_NATION_CHAT).U8(Family).U8(operation);

    private static PacketWriter MemberList(Room room)
    {
        const byte Member = 1, Leader = 2;
        var list = Answer(Members).Skip(2).Text16(room.Title).Skip(2).U16(room.Seats).U16((ushort)room.Members.Count);
        // Leadership is worked out from the order alone; no other field records it.
        foreach (var member in room.Members)
            list.U8(0).U8(member == room.Members[0] ? Leader : Member).Text16(member.Character.Name).U16(member.Id);
        return list;
    }

    private static void TellMembers(Room room) => room.Members.ForEach(member => member.Send(MemberList(room)));

    /// <summary>
    /// The new leader moves to the front and the others keep their order: of A, B, C, choosing C
    /// gives C, A, B. So the old leader is next in line.
    /// </summary>
    private static void HandOver(Room room, Visitor member)
    {
        room.Members.Remove(member);
        room.Members.Insert(0, member);
        TellMembers(room);
    }

    /// <summary>
    /// Creating and joining both refuse somebody who is in a room, so there is one at most to find.
    /// </summary>
    private Room? RoomOf(Visitor visitor) => _rooms.Find(room => room.Members.Contains(visitor));

    private void SendList(Visitor visitor)
    {
        // Rooms of every nation are listed, each with its nation, though TakeJoining lets in only
        // its own. Of a password the list tells just whether there is one.
        var list = Answer(List).U16((ushort)_rooms.Count);
        foreach (var room in _rooms)
            list.U16(room.Id).Text16(room.Title).U8((byte)(room.Password.Length > 0 ? 1 : 0)).U8(room.Nation).U8(0).U16((ushort)room.Members.Count).U16(room.Seats);
        visitor.Send(list);
    }

    private void TakeCreation(Visitor visitor, Packet packet)
    {
        const byte Refused = 0, Created = 1;
        var title = packet.ReadText();
        // The text follows only when the byte before it is not 0; reading it regardless would
        // shift the seats.
        var password = packet.read_byte() != 0 ? packet.ReadText() : "";
        var seats = packet.read_int();
        var isSound = title.Length is > 0 and <= LongestTitle && password.Length <= LongestPassword && seats is >= FewestSeats and <= MostSeats;
        // Titles that differ only in case count as the same. All grounds for refusal give the same
        // answer.
        if (!isSound || RoomOf(visitor) != null || _rooms.Exists(room => room.Title.Equals(title, StringComparison.OrdinalIgnoreCase)))
        {
            visitor.Send(Answer(Create).U8(Refused));
            return;
        }
        // Takes the lowest free number: with 1, 2 and 4 in use it is 3. Numbers of closed rooms
        // are thus used again, and 0 is never given.
        var id = (ushort)Enumerable.Range(1, ushort.MaxValue).First(free => _rooms.TrueForAll(room => room.Id != free));
        // The founder is the only member, and so the leader.
        _rooms.Add(new Room(id, title, password, visitor.Nation, (ushort)seats, [visitor]));
        visitor.Send(Answer(Create).U8(Created).U16(id).Text16(title).Skip(3).U16((ushort)seats));
    }

    private void TakeJoining(Visitor visitor, Packet packet)
    {
        const byte Joined = 0, InARoom = 1, NoSeat = 2, WrongPassword = 4, OtherNation = 5;
        var id = packet.read_uint();
        packet.read_byte();
        var password = packet.ReadText();
        var room = _rooms.Find(room => room.Id == id);
        // The first ground that applies is the one told. A cut packet and an unknown room are
        // reported as having no seat, and the nation is checked before the password, so a
        // foreigner does not learn whether his guess was right.
        var result = RoomOf(visitor) != null ? InARoom
            : packet.IsCut() || room == null || room.Members.Count >= room.Seats ? NoSeat
            : room.Nation != visitor.Nation ? OtherNation
            : room.Password != password ? WrongPassword
            : Joined;
        visitor.Send(Answer(Join).U8(result).U16((ushort)id));
        if (result != Joined)
            return;
        // Joined is reached only with a room that was found, hence the exclamation mark. The
        // newcomer goes to the end, last in line to lead, and gets the list after his answer.
        room!.Members.Add(visitor);
        TellMembers(room);
    }

    /// <summary>
    /// Runs act only for the leader, and only on a member of his own room; an unknown key is passed
    /// over in silence. The refusal goes out under Kick even when a change of leader was asked for.
    /// </summary>
    private void AsLeader(Visitor visitor, uint key, Action<Room, Visitor> act)
    {
        const byte NotLeader = 2;
        if (RoomOf(visitor) is not { } room || room.Members[0] != visitor)
            visitor.Send(Answer(Kick).U8(NotLeader));
        else if (room.Members.Find(member => member.Id == key) is { } member)
            act(room, member);
    }

    private void Remove(Room room, Visitor member)
    {
        // He is taken out first, so the list that Changed sends no longer names him or goes to
        // him.
        room.Members.Remove(member);
        member.Send(Answer(Leave));
        Changed(room);
    }

    // His client says that he has left.
    private void SendOut(Room room, Visitor member)
    {
        // A leader may name himself; he then simply leaves, without being told that he sent
        // himself out.
        if (member != room.Members[0])
        {
            var leader = room.Members[0].Character.Name;
            Chat.Tell(member, $"{leader} has sent you out of the chat room. / {leader} seni sohbet odasından çıkardı.");
        }
        Remove(room, member);
    }

    private void DropAbsent()
    {
        // Runs backwards because Changed may remove the room at i, which would make a forward loop
        // skip the next one.
        for (var i = _rooms.Count - 1; i >= 0; i--)
        {
            // Travelling counts as present, so a change of zone does not cost anybody his seat.
            if (_rooms[i].Members.RemoveAll(member => member.Stage is not (Stage.Playing or Stage.Travelling)) > 0)
                Changed(_rooms[i]);
        }
    }

    private void Changed(Room room)
    {
        if (room.Members.Count == 0)
            _rooms.Remove(room);
        // For a room that has just been removed this sends nothing, as it has no members.
        TellMembers(room);
    }

    /// <summary>
    /// Only the content of Members changes after creation; title, password, nation and seats stay
    /// as they were.
    /// </summary>
    private sealed record Room(ushort Id, string Title, string Password, byte Nation, ushort Seats, List<Visitor> Members);
}
