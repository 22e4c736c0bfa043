/*
 * Handles both upgrade requests, for gear and for accessories, in one path that differs by the sub
 * code. Take reads the places, and Check compares them with the bag and with the recipe and gives
 * null when the upgrade may go on. A preview then answers with the next number and changes
 * nothing, while a normal request pays the fee and goes to Strike. Strike uses up the materials
 * and raises, lowers, keeps or removes the item. A grade up or down is an item number one higher
 * or lower.
 */
namespace Velquor.Practice.Server;

/// <summary>
/// Gear rises a grade with a scroll, an accessory with two more of its kind and a scroll. A failure breaks the item;
/// a charm makes it lose a grade instead.
/// </summary>
[JoinsWorld]
internal sealed class Upgrades(GameWorld world)
{
    public const uint Scroll = 379_021_000, AccessoryScroll = 379_159_000, Charm = 379_031_000;
    public const uint FeeForAGrade = 100;

    private const byte Normal = 1, Preview = 2;
    private const int MaterialSlots = 9;

    // In percent, by the grade that the item has.
    private static readonly int[] s_chances = [100, 90, 70, 50, 30];

    private enum Result : byte
    {
        Failed,
        Succeeded,
        Refused,
        TooPoor,
        NoMatch,
        NotFree,
    }

    [Answers(Packets.WIZ_ITEM_UPGRADE, Packets.ITEM_UPGRADE_PROCESS, Stage.InWorld)]
    public void TakeGear(Visitor visitor, Packet packet) => Take(visitor, packet, Packets.ITEM_UPGRADE_PROCESS);

    [Answers(Packets.WIZ_ITEM_UPGRADE, Packets.ITEM_UPGRADE_ACCESSORIES, Stage.InWorld)]
    public void TakeAccessory(Visitor visitor, Packet packet) => Take(visitor, packet, Packets.ITEM_UPGRADE_ACCESSORIES);

    /// <summary>
    /// Rises with the grade: an item of grade 3 costs 4 times 100, which is 400.
    /// </summary>
    private static uint Fee(uint number) => FeeForAGrade * (uint)(Forge.GradeOf(number) + 1);

    private void Take(Visitor visitor, Packet packet, byte subCode)
    {
        var type = packet.read_byte();
        var npc = packet.read_uint();
        var target = BagPlace.Read(packet);
        // All nine places are read before the empty ones are dropped, and the array is filled at
        // once, so the check for a cut packet below covers them.
        BagPlace[] materials = [.. Enumerable.Range(0, MaterialSlots).Select(_ => BagPlace.Read(packet)).Where(material => material.Number != 0)];
        if (packet.IsCut())
            return;
        var (answer, isGear) = (Forge.Answer(subCode).U8(type), subCode == Packets.ITEM_UPGRADE_PROCESS);
        var refusal = type is Normal or Preview && world.Forge.Hears(visitor, npc)
            ? Check(visitor.Character, target, materials, isGear)
            : Result.Refused;
        if (refusal != null)
            visitor.Send(answer.U8((byte)refusal));
        else if (type == Preview)
            visitor.Send((target with { Number = target.Number + 1 }).WriteTo(answer.U8((byte)Result.Succeeded)));
        else if (!world.Bags.SpendMoney(visitor, Fee(target.Number)))
            visitor.Send(answer.U8((byte)Result.TooPoor));
        else
            Strike(visitor, target, materials, isGear, answer);
    }

    private Result? Check(Character character, BagPlace target, BagPlace[] materials, bool isGear)
    {
        // The same place may be named more than once, so uses are counted for each place. A target
        // and two materials from one stack need a count of at least 3 there.
        var (uses, kind) = (materials.Append(target).CountBy(place => place).ToList(), world.Realm.Items[target.Number]);
        if (!uses.All(use => use.Key.In(character)?.Count >= use.Value) || !world.Forge.HasNextGrade(target.Number))
            return Result.Refused;
        // The item cannot be null here, since the check above has found each place filled.
        if (!uses.All(use => use.Key.In(character)!.IsFree))
            return Result.NotFree;
        // Sorted, so that the order in which the player laid the materials does not matter. Scroll
        // has a lower number than Charm and comes first in the pattern below.
        var numbers = materials.Select(material => material.Number).Order().ToArray();
        var isMatch = isGear
            ? Forge.IsGear(kind) && Forge.GradeOf(target.Number) > 0 && numbers is [Scroll] or [Scroll, Charm]
            : Forge.IsAccessory(kind) && numbers.SequenceEqual(new[] { target.Number, target.Number, AccessoryScroll }.Order());
        return isMatch ? null : Result.NoMatch;
    }

    private void Strike(Visitor visitor, BagPlace target, BagPlace[] materials, bool isGear, PacketWriter answer)
    {
        var grade = Forge.GradeOf(target.Number);
        var chance = s_chances[Math.Min(grade, s_chances.Length - 1)];
        var (isWon, isCharmed) = (world.Forge.Wins(chance), materials.Any(one => one.Number == Charm));
        // The materials are spent whatever the roll gave.
        foreach (var material in materials)
            world.Bags.RemoveAt(visitor, material.Slot, material.Number, 1);
        // A charm takes a grade only above grade 1: a failure at grade 4 gives 3, while one at
        // grade 1 leaves the item unchanged.
        var after = target with { Number = isWon ? target.Number + 1 : isCharmed && grade > 1 ? target.Number - 1 : target.Number };
        if (after != target)
        {
            // The new number brings the full durability of its own item, after a loss of a grade
            // too.
            visitor.Character.Items[ItemSlot.Bag + target.Slot] =
                target.In(visitor.Character)! with { Number = after.Number, Durability = world.Realm.Items[after.Number].Durability };
        }
        else if (!isCharmed)
        {
            world.Bags.RemoveAt(visitor, target.Slot, target.Number, 1);
        }

        answer.U8((byte)(isWon ? Result.Succeeded : Result.Failed));
        // A failed gear upgrade has one more byte before the places, which tells whether the charm
        // saved the item.
        if (!isWon && isGear)
            answer.U8(Convert.ToByte(isCharmed));
        foreach (var place in materials.Prepend(after))
            place.WriteTo(answer);
        world.Forge.Finish(visitor, answer);
        ItemNews.TellUpgrade(world, visitor, isWon ? after.Number : target.Number, chance, isWon);
        world.Forge.Show(visitor, isWon);
    }
}
