namespace Velquor.Practice.Server;

/// <summary>The tags that players wear before their names. A change uses up an item.</summary>
[JoinsWorld]
internal sealed class NameTags(GameWorld world)
{
    private const byte List = 1, Set = 2, Changed = 3, NeedsItem = 4, IsTheSame = 5, Refused = 6;
    private const uint TagChangeItem = 800099000;
    private const int LongestTag = 20;
    private const string NoTag = "-";

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.Tags, Stage.Playing | Stage.Travelling)]
    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case List:
                Introduce(visitor);
                break;
            case Set:
                var tag = new NameTag(packet.readString(packet.read_ushort()), packet.read_byte(), packet.read_byte(), packet.read_byte());
                if (!packet.IsCut())
                    Change(visitor, tag);
                break;
        }
    }

    private static PacketWriter Row(PacketWriter message, Visitor wearer, NameTag tag) =>
        message.Text16(wearer.Character.Name).Text16(tag.Text).U8(tag.Red).U8(tag.Green).U8(tag.Blue);

    // A client asks once, as it enters: it learns the tags of all, and all learn its own.
    private void Introduce(Visitor visitor)
    {
        var wearers = world.Players.InWorld.Where(player => player.Character.Tag != null).ToList();
        var list = Extension.Of(Extension.Tags).U8(List).U16((ushort)wearers.Count);
        foreach (var wearer in wearers)
            Row(list, wearer, wearer.Character.Tag!);
        visitor.Send(list);
        if (visitor.Character.Tag is { } own)
            TellOthers(visitor, own);
    }

    private void Change(Visitor visitor, NameTag tag)
    {
        var kept = tag.Text == NoTag ? null : tag;
        if (tag.Text.Length is 0 or > LongestTag || tag.Text.Any(letter => letter < ' '))
            Refuse(Refused);
        else if (kept == visitor.Character.Tag)
            Refuse(IsTheSame);
        else if (!world.Bags.Take(visitor, TagChangeItem))
            Refuse(NeedsItem);
        else
            Keep();

        void Refuse(byte why) => visitor.Send(Extension.Of(Extension.Tags).U8(why));

        void Keep()
        {
            visitor.Character.Tag = kept;
            world.Players.Save(visitor);
            visitor.Send(Row(Extension.Of(Extension.Tags).U8(Changed).U8(0), visitor, tag));
            TellOthers(visitor, tag);
        }
    }

    private void TellOthers(Visitor wearer, NameTag tag)
    {
        const byte Quietly = 1;
        var change = Row(Extension.Of(Extension.Tags).U8(Changed).U8(Quietly), wearer, tag);
        foreach (var other in world.Players.InWorld.Where(player => player != wearer))
            other.Send(change);
    }
}
