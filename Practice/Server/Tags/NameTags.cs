/*
 * Answers a client that asks for the tags or wants to change its own, and passes each change on to
 * the others. Take tells the two requests apart: Introduce sends the tags worn, while Change
 * checks, charges, saves and tells. Rename runs from Names.GivenUp, without any message. A tag is
 * kept in the Character, and Row writes it in the same five fields everywhere.
 */
namespace Velquor.Practice.Server;

/// <summary>The tags that players wear before their names. A change uses up an item.</summary>
[JoinsWorld]
internal sealed class NameTags
{
    private const byte List = 1, Set = 2, Changed = 3, NeedsItem = 4, IsTheSame = 5, Refused = 6;
    private const uint TagChangeItem = 800099000;
    private const int LongestTag = 20;
    private const string NoTag = "-";

    private readonly GameWorld _world;

    public NameTags(GameWorld world)
    {
        _world = world;
        world.Names.GivenUp += Rename;
    }

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.Tags, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case List:
                Introduce(visitor);
                break;
            case Set:
                // Arguments are read from left to right, in the order of the message. IsCut is
                // asked after the reads, and a cut message gets no reply.
                var tag = new NameTag(packet.readString(packet.read_ushort()), packet.read_byte(), packet.read_byte(), packet.read_byte());
                if (!packet.IsCut())
                    Change(visitor, tag);
                break;
        }
    }

    private static PacketWriter Row(PacketWriter message, string wearer, NameTag tag) =>
        message.Text16(wearer).Text16(tag.Text).U8(tag.Red).U8(tag.Green).U8(tag.Blue);

    // A client asks once, as it enters: it learns the tags of all, and all learn its own.
    private void Introduce(Visitor visitor)
    {
        var wearers = _world.Players.InWorld.Where(player => player.Character.Tag != null).ToList();
        var list = Extension.Of(Extension.Tags).U8(List).U16((ushort)wearers.Count);
        foreach (var wearer in wearers)
            Row(list, wearer.Character.Name, wearer.Character.Tag!);
        visitor.Send(list);
        if (visitor.Character.Tag is { } own)
            Tell(visitor.Character.Name, own, except: visitor);
    }

    private void Change(Visitor visitor, NameTag tag)
    {
        // The text "-" is kept as null, whatever its colours, so asking for it without wearing a
        // tag gives IsTheSame.
        var kept = tag.Text == NoTag ? null : tag;
        // Taking the item is the last test, so a refused change costs none. A text of 20
        // characters passes, one of 21 does not; the same text in another colour counts as a
        // change.
        if (tag.Text.Length is 0 or > LongestTag || tag.Text.Any(letter => letter < ' '))
            Refuse(Refused);
        else if (kept == visitor.Character.Tag)
            Refuse(IsTheSame);
        else if (!_world.Bags.Take(visitor, TagChangeItem))
            Refuse(NeedsItem);
        else
            Keep();

        void Refuse(byte why) => visitor.Send(Extension.Of(Extension.Tags).U8(why));

        void Keep()
        {
            visitor.Character.Tag = kept;
            _world.Players.Save(visitor);
            // Sends tag and not kept, which is null when a tag is taken off: clients then get "-".
            visitor.Send(Row(Extension.Of(Extension.Tags).U8(Changed).U8(0), visitor.Character.Name, tag));
            Tell(visitor.Character.Name, tag, except: visitor);
        }
    }

    // Clients keep tags by names: whoever takes the old one would wear this, and its bearer none.
    private void Rename(string before, string? now)
    {
        // Nobody is left out here: the bearer's own client must change names too.
        Tell(before, new NameTag(NoTag, 0, 0, 0));
        if (now != null && _world.Players.Named(now)?.Character.Tag is { } tag)
            Tell(now, tag);
    }

    private void Tell(string wearer, NameTag tag, Visitor? except = null)
    {
        const byte Quietly = 1;
        var change = Row(Extension.Of(Extension.Tags).U8(Changed).U8(Quietly), wearer, tag);
        foreach (var other in _world.Players.InWorld.Where(player => player != except))
            other.Send(change);
    }
}
