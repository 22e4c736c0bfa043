/*
 * Answers two requests to the pet keeper, to hatch an egg and to change a pet's kind. The
 * constructor hangs both on his menu; the request itself comes later and names the keeper, the
 * item and its slot. Each handler reads the whole packet, tests it step by step, and ends in
 * Refuse or in Give. Give puts the new item into the same slot, saves the player and sends the
 * result.
 */
namespace Velquor.Practice.Server;

/// <summary>The pet keeper hatches eggs, and with a scroll turns a pet into another kind.</summary>
[JoinsWorld]
internal sealed class Hatchery
{
    public const byte Hatch = 6, Change = 10;

    private const int MenuHatch = 3700, MenuChange = 3701, TalkHatch = 3701, LongestName = 15;
    private const byte FlagHatch = 9, FlagChange = 14;
    /// <summary>
    /// Done and Failed can share a value because they stand in different places: the first byte
    /// after the request is Refused or Done, and a reason follows only after Refused.
    /// </summary>
    private const byte Refused = 0, Done = 1, Failed = 1, InvalidName = 2, CannotBeUsed = 3;

    private readonly GameWorld _world;

    public Hatchery(GameWorld world)
    {
        _world = world;
        // Both offers open the same talk and differ only in the flag at the end.
        world.NpcTalk.Offer(NpcRole.PetKeeper, MenuHatch, (visitor, npc) => world.NpcTalk.Ask(visitor, npc, TalkHatch, [], FlagHatch));
        world.NpcTalk.Offer(NpcRole.PetKeeper, MenuChange, (visitor, npc) => world.NpcTalk.Ask(visitor, npc, TalkHatch, [], FlagChange));
    }

    private PetPlan Plan => _world.Pets.Plan;

    [Answers(Packets.WIZ_ITEM_UPGRADE, Hatch, Stage.InWorld)]
    public void TakeHatching(Visitor visitor, Packet packet)
    {
        var npc = packet.read_uint();
        var egg = packet.read_uint();
        var slot = packet.read_byte();
        var name = packet.ReadText().Trim();
        if (packet.IsCut())
            return;
        // The name is trimmed already, so one of mere spaces has length 0 and is refused. 15
        // characters pass, 16 do not, and letters of any alphabet count.
        if (name.Length is 0 or > LongestName || !name.All(letter => char.IsLetterOrDigit(letter) || letter == ' '))
        {
            Chat.Tell(visitor, "A pet's name has only letters, digits and spaces. / Evcilin adında yalnız harf, rakam ve boşluk olur.");
            Refuse(visitor, Hatch, InvalidName);
        }
        else if (!_world.NpcTalk.Hears(visitor, npc, NpcRole.PetKeeper))
        {
            Refuse(visitor, Hatch, Failed);
        }
        else if (egg != Plan.Egg || Bags.At(visitor.Character, slot) is not { } held || held.Number != egg || held.Flag is ItemFlag.Rented or ItemFlag.Sealed)
        {
            // The player reads a reason only if the bags have one; the refusal goes out either
            // way.
            if (_world.Bags.WhyKept(Bags.At(visitor.Character, slot)) is { } why)
                Chat.Tell(visitor, why);
            Refuse(visitor, Hatch, CannotBeUsed);
        }
        else
        {
            // The upper bound of Next is exclusive and the lower is 1, so the number is never 0
            // and fits a uint. The new life starts at level 1 with a full stomach.
            Give(visitor, Hatch, slot, Plan.Kinds[0], new PetLife { Id = (uint)_world.Dice.Next(1, int.MaxValue), Name = name });
        }
    }

    [Answers(Packets.WIZ_ITEM_UPGRADE, Change, Stage.InWorld)]
    public void TakeChange(Visitor visitor, Packet packet)
    {
        var npc = packet.read_uint();
        var number = packet.read_uint();
        var slot = packet.read_byte();
        var (scroll, scrollSlot) = (packet.read_uint(), packet.read_byte());
        // Two more pairs of item and slot are read and dropped. They must be there all the same,
        // or the packet counts as cut and gets no answer.
        for (var unused = 0; unused < 2; unused++)
            (_, _) = (packet.read_uint(), packet.read_byte());
        if (packet.IsCut())
            return;
        var pet = Bags.At(visitor.Character, slot);
        if (!_world.NpcTalk.Hears(visitor, npc, NpcRole.PetKeeper))
        {
            Refuse(visitor, Change, Failed);
        }
        else if (pet?.Pet is not { } life || pet.Flag is ItemFlag.Rented or ItemFlag.Sealed or ItemFlag.Bound || pet.Number != number
            || Plan.Find(number) is not { } kind)
        {
            if (_world.Bags.WhyKept(pet) is { } why)
                Chat.Tell(visitor, why);
            Refuse(visitor, Change, CannotBeUsed);
        }
        else if (scroll != Plan.Scroll || _world.Bags.RemoveAt(visitor, scrollSlot, scroll, 1) == null)
        {
            Chat.Tell(visitor, "That takes a Scroll of Another Coat. / Bunun için Başka Post Parşömeni gerekir.");
            Refuse(visitor, Change, Failed);
        }
        else
        {
            // The same life goes into the new item, so name, level, experience and what the pet
            // carries stay.
            Give(visitor, Change, slot, Plan.After(kind), life, (scroll, scrollSlot));
        }
    }

    private static void Refuse(Visitor visitor, byte request, byte reason) =>
        visitor.Send(PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(request).U8(Refused).U8(reason));

    // In place of the egg, or of the pet as it was: what is bound to its owner stays so
    private void Give(Visitor visitor, byte request, byte slot, PetKind kind, PetLife life, (uint Item, byte Slot)? used = null)
    {
        // Read before Replace overwrites the slot, since flag and expiry come from the old item.
        // Both callers have made sure that the slot is not empty.
        var before = Bags.At(visitor.Character, slot)!;
        _world.Bags.Replace(visitor, slot, _world.Bags.Make(kind.Item) with { Pet = life, Flag = before.Flag, Expires = before.Expires });
        _world.Players.Save(visitor);
        var about = life.Unique;
        var answer = PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(request).U8(Done).U32(kind.Item).U8(slot)
            .U32(about.Id).Text16(about.Name).U8(about.Attack).U8(about.Level).U16(about.Exp).I16(about.Satisfaction);
        // Only a change names the item it used and its slot; the answer to a hatching ends with
        // the pet's record.
        if (used is var (item, place))
            answer.U32(item).U8(place);
        visitor.Send(answer);
        Bags.SendWeight(visitor);
    }
}
