/*
 * Answers two requests of the client about drops. Send turns the visitor's current target, or a
 * kind named in the packet, into a breed and returns that breed's items with their chances.
 * TakeBlockList replaces the character's list of unwanted items and has the player saved.
 */
namespace Velquor.Practice.Server;

/// <summary>Tells what monsters drop, and keeps what a character does not want from boxes.</summary>
[JoinsWorld]
internal sealed class DropLists(GameWorld world)
{
    private const byte OfTarget = 1, OfKind = 3;
    private const byte SaveBlockList = 0;
    private const int MostBlocked = 10, HundredthsInPercent = 100;

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.Drops, Stage.Playing)]
    public void Send(Visitor visitor, Packet packet)
    {
        var kind = packet.read_byte();
        var target = visitor.Zone.Find(visitor.TargetId);
        // Only OfKind reads on in the packet. An unknown kind gives null and ends below without an
        // answer.
        var monster = kind switch
        {
            OfTarget => (target as Creature)?.Origin.Prototype,
            OfKind => packet.read_short(),
            _ => null,
        };
        if (monster == null || world.Realm.Breeds.Find(monster.Value) is not { IsMonster: true, Drops: var drops })
        {
            if (kind == OfTarget)
                Chat.Tell(visitor, target == null
                    ? "This monster has gone. Choose another one, or search for its name. / Bu canavar artık yok. Başka birini seç ya da adını ara."
                    : "Only monsters drop something. / Yalnız canavarlardan eşya düşer.");
            return;
        }
        var list = Extension.Of(Extension.Drops).U8(kind).I16(monster.Value);
        if (kind == OfTarget)
            list.U8((byte)drops.Count);
        else
            list.U16((ushort)drops.Count);
        // Chances go out in hundredths of a percent: 2.5 becomes 250.
        foreach (var (item, percent) in drops)
            list.U32(item).U16((ushort)(percent * HundredthsInPercent));
        visitor.Send(list);
    }

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.DropBlockList, Stage.InWorld)]
    public void TakeBlockList(Visitor visitor, Packet packet)
    {
        // Another first byte leaves the count at 0, which empties the list. Of 12 items sent, the
        // first 10 are kept.
        var count = packet.read_byte() == SaveBlockList ? Math.Min(MostBlocked, (int)packet.read_ushort()) : 0;
        uint[] items = [.. Enumerable.Range(0, count).Select(_ => packet.read_uint())];
        // The array has read its items by now, so a packet that ends too early leaves the old list
        // untouched.
        if (packet.IsCut())
            return;
        visitor.Character.BlockedItems = items;
        world.Players.Save(visitor);
    }
}
