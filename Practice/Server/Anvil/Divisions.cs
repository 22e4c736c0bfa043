/*
 * Takes one piece of gear or an accessory from the bag and gives back scrap, with a shadow piece
 * for higher grades. Take works out the parts first, because Check needs them to judge room and
 * weight; nothing in the bag changes until Check has returned null.
 */
namespace Velquor.Practice.Server;

/// <summary>Breaks gear and accessories into scrap, one more for each grade. From the second grade on a shadow piece comes with it.</summary>
[JoinsWorld]
internal sealed class Divisions(GameWorld world)
{
    public const byte Request = 13;

    private const ushort Divided = 1, BagFull = 2, TooHeavy = 3, Refused = 4;
    private const int GradeOfShadows = 2;

    [Answers(Packets.WIZ_ITEM_UPGRADE, Request, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        var (place, npc) = (BagPlace.Read(packet), packet.read_uint());
        if (packet.IsCut())
            return;
        // The grade comes from the number that the client sent, which Check later compares with
        // the item in the slot. Grade 3 gives 4 scrap and a shadow piece, grade 1 only 2 scrap.
        var (answer, grade) = (Forge.Answer(Request), Forge.GradeOf(place.Number));
        List<Item> parts = [world.Bags.Make(Forge.Scrap, (ushort)(grade + 1))];
        if (grade >= GradeOfShadows)
            parts.Add(world.Bags.Make(Forge.ShadowPiece));
        if ((world.Forge.Hears(visitor, npc) ? Check(visitor, place, parts) : Refused) is { } refusal)
        {
            world.Forge.TellTie(visitor, place);
            visitor.Send(answer.U16(refusal));
            return;
        }

        // The parts first: the client copies its bag anew when it reads the answer.
        world.Bags.RemoveAt(visitor, place.Slot, place.Number, 1);
        place.WriteTo(answer.U16(Divided)).U16((ushort)parts.Count);
        foreach (var part in parts)
        {
            world.Bags.Give(visitor, part);
            answer.U32(part.Number).U8(0).U16(part.Count);
        }
        world.Forge.Finish(visitor, answer);
    }

    private ushort? Check(Visitor visitor, BagPlace place, List<Item> parts)
    {
        var (kinds, kind) = (world.Realm.Items, world.Realm.Items[place.Number]);
        if (place.In(visitor.Character) is not { IsFree: true, Ring: null } || !Forge.IsGear(kind) && !Forge.IsAccessory(kind))
            return Refused;
        // The broken item leaves its own slot free, hence the 1. With a full bag, one part still
        // fits but two do not. Each part is reckoned to need a slot, even if it could join a
        // stack.
        if (Bags.FreeSlots(visitor.Character) + 1 < parts.Count)
            return BagFull;
        // The weight as it would be afterwards: the item's own is taken off and that of the parts
        // added, by their counts.
        var weight = visitor.Values.Weight - kind.Weight + parts.Sum(part => kinds[part.Number].Weight * part.Count);
        return weight > visitor.Values.MaxWeight ? TooHeavy : null;
    }
}
