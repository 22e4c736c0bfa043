/*
 * Answers the repair packet, for one item at a smith or for all worn gear with a hammer. Take
 * turns place and index into a slot, lets Repair or UseHammer do the work, and sends the outcome
 * with the player's purse in either case. The fee is worked out here and not read from the packet.
 */
namespace Velquor.Practice.Server;

/// <summary>Smiths make weapons and armour as good as new, for the fee that clients work out themselves.</summary>
[JoinsWorld]
internal sealed class Repairs(GameWorld world)
{
    public const uint Hammer = 810227000;

    private const byte Worn = 1, InBag = 2, WithHammer = 3;
    private const byte Refused = 0, Repaired = 1;

    /// <summary>
    /// The price gives the fee for a wholly worn item, and the share of lost durability scales it.
    /// At a price of 10000 the whole is 0.999 + 1000, so an item at half its durability costs 500,
    /// the fraction being cut off. Keep the arithmetic in float, or the cut may fall elsewhere than
    /// in the client.
    /// </summary>
    public static long Fee(ItemTable.Kind kind, Item item)
    {
        const float Divisor = 10000, Exponent = 0.75f;
        var price = (float)kind.Price;
        var whole = (price - 10) / Divisor + MathF.Pow(price, Exponent);
        return Wear.Affects(kind) ? (long)(whole * ((float)(kind.Durability - item.Durability) / kind.Durability)) : 0;
    }

    [Answers(Packets.WIZ_ITEM_REPAIR, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        var place = packet.read_byte();
        var index = packet.read_byte();
        var npc = packet.read_uint();
        var number = packet.read_uint();
        if (packet.IsCut())
            return;
        // What is out of range becomes -1, as does the hammer's place, which needs no slot.
        var slot = place switch
        {
            Worn when index < WornSlot.Count => index,
            InBag when index < Bags.Slots => ItemSlot.Bag + index,
            _ => -1,
        };
        var isDone = place == WithHammer ? UseHammer(visitor) : world.NpcTalk.Hears(visitor, npc, NpcRole.Smith) && Repair(visitor, slot, number);
        visitor.Send(PacketWriter.Of(Packets.WIZ_ITEM_REPAIR).U8(isDone ? Repaired : Refused).U32(world.Trades.PurseOf(visitor)));
    }

    // The auto-hunt's hammer mends all that is worn, anywhere.
    private bool UseHammer(Visitor visitor)
    {
        if (!world.Bags.Take(visitor, Hammer))
            return false;
        world.Wear.SetAll(visitor, percent: 100);
        return true;
    }

    private bool Repair(Visitor visitor, int slot, uint number)
    {
        var (character, kind) = (visitor.Character, world.Realm.Items[number]);
        // The numbers are compared before the fee, so that kind really is the item's own. A whole
        // item costs 0 and is refused. RemoveMoney stands last, so a refusal for another reason
        // costs nothing.
        if (character.Items.GetValueOrDefault(slot) is not { } item || item.Number != number
            || Fee(kind, item) is not (> 0 and var fee) || !Bags.RemoveMoney(character, fee))
            return false;
        character.Items[slot] = item with { Durability = kind.Durability };
        world.Wear.Reckon(visitor);
        world.Players.Save(visitor);
        return true;
    }
}
