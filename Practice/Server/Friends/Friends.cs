/*
 * Answers the three friend requests of a client (states, adding, removing) and keeps the saved
 * lists in step with names that are given up. The lists hold names, not ids, so each answer looks
 * a name up among the players in the world at that moment. Adding and removing end in Answer,
 * which saves and replies; both kinds of state request end in SendStates. Rename runs on the
 * GivenUp event and goes through the characters of all accounts, in the world or not.
 */
namespace Velquor.Practice.Server;

/// <summary>Keeps each character's friends, and tells on request who of them is there. Only who is in the world can be added.</summary>
[JoinsWorld]
internal sealed class Friends
{
    public const byte List = 1, Report = 2, Add = 3, Remove = 4;

    private const byte Done = 0, Refused = 1, ListIsFull = 2;
    private const byte IsOnline = 1, IsInParty = 2;
    private const int Most = 24;

    private readonly GameWorld _world;

    public Friends(GameWorld world)
    {
        _world = world;
        world.Names.GivenUp += Rename;
    }

    [Answers(Packets.WIZ_FRIEND_PROCESS, List, Stage.InWorld)]
    public void SendList(Visitor visitor, Packet packet) => SendStates(visitor, visitor.Character.Friends);

    /// <summary>A client lists whomever it hears of, so it hears only of friends.</summary>
    [Answers(Packets.WIZ_FRIEND_PROCESS, Report, Stage.InWorld)]
    public void SendStates(Visitor visitor, Packet packet)
    {
        var asked = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        // The count is the client's word: a negative one reads nothing, and a packet that ends
        // early stops the loop.
        for (int left = packet.read_short(); left > 0 && !packet.IsCut(); left--)
            asked.Add(packet.ReadText());
        // Names that are no friends drop out without a word, and the rest go out as the list
        // spells them.
        SendStates(visitor, visitor.Character.Friends.FindAll(asked.Contains));
    }

    [Answers(Packets.WIZ_FRIEND_PROCESS, Add, Stage.InWorld)]
    public void TakeAdding(Visitor visitor, Packet packet)
    {
        var (name, friends) = (packet.ReadText(), visitor.Character.Friends);
        var friend = _world.Players.Named(name);
        // Refusal is tested before room: with 24 friends, a name that nobody in the world bears
        // gives Refused, not ListIsFull.
        var result = friend == null || friend == visitor || friends.Contains(friend.Character.Name) ? Refused : friends.Count >= Most
            ? ListIsFull : Done;
        // The list takes the character's own spelling, not the typed one, because Contains and
        // Rename look for exact names.
        if (result == Done)
            friends.Add(name = friend!.Character.Name);
        Answer(visitor, Add, result, name);
    }

    [Answers(Packets.WIZ_FRIEND_PROCESS, Remove, Stage.InWorld)]
    public void TakeRemoving(Visitor visitor, Packet packet)
    {
        var (name, friends) = (packet.ReadText(), visitor.Character.Friends);
        var friend = friends.Find(friend => PersonName.AreSame(friend, name));
        Answer(visitor, Remove, friend != null && friends.Remove(friend) ? Done : Refused, friend ?? name);
    }

    // A renamed character stays on everybody's list, a deleted one leaves it: whoever takes the old name must not inherit the friends.
    private void Rename(string before, string? now)
    {
        var lists = from account in _world.Players.Accounts.All
                    from character in account.AllCharacters()
                    where character.Friends.Contains(before)
                    select (account, character);
        foreach (var (account, character) in lists)
        {
            // The new name goes too, so that adding it below cannot make it stand twice.
            character.Friends.RemoveAll(name => name == before || name == now);
            if (now != null)
                character.Friends.Add(now);
            _world.Players.Accounts.Save(account);
            if (_world.Players.Named(character.Name) is not { } visitor)
                continue;
            // The client's list is mended with the same messages that answer a removal and an
            // adding.
            visitor.Send(WriteState(Message(Remove).U8(Done), before));
            if (now != null)
                visitor.Send(WriteState(Message(Add).U8(Done), now));
        }
    }

    private static PacketWriter Message(byte sub) => PacketWriter.Of(Packets.WIZ_FRIEND_PROCESS).U8(sub);

    private void SendStates(Visitor visitor, List<string> names) =>
        visitor.Send(names.Aggregate(Message(Report).U16((ushort)names.Count), WriteState));

    private void Answer(Visitor visitor, byte sub, byte result, string name)
    {
        if (result == Done)
            _world.Players.Save(visitor);
        visitor.Send(WriteState(Message(sub).U8(result), name));
    }

    /// <summary>
    /// Somebody in the world has his id and 1, or 3 when in a party; anybody else has -1 and 0.
    /// </summary>
    private PacketWriter WriteState(PacketWriter message, string name) => _world.Players.Named(name) is { } friend
        ? message.Text16(name).I32(friend.Id).U8(_world.Parties.Of(friend) == null ? IsOnline : (byte)(IsOnline | IsInParty))
        : message.Text16(name).I32(-1).U8(0);
}
