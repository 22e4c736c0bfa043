/*
 * Raises talismans whose item numbers follow each other, so that a grade is the distance from the
 * plan's first number. The constructor hooks the menu line, the bonus of the worn talisman and the
 * three mobile requests into the world. For a raise, Take reads the request, Check refuses without
 * cost, the money is spent, and Try takes the booster, rolls and stores the outcome through
 * Change. Bag and worn talismans share this path and differ in the slot and in how the client is
 * told.
 */
namespace Velquor.Practice.Server;

/// <summary>Talismans rise a grade at a time, in the bag or where they are worn. None is ever destroyed, and each grade adds to the wearer's health and mana.</summary>
[JoinsWorld]
internal sealed class Talismans
{
    private const byte Feature = 5, Rules = 1, Raise = 2, Worn = 3;
    private const int MaskBit = 5, AskForIt = 3204;
    private const byte Panel = 71;

    // How a change of a stack names the costumes.
    private const byte CostumeSection = 3;

    private static readonly int s_slot = ItemSlot.OfCostume(9)!.Value;

    private readonly GameWorld _world;
    private readonly AnvilPlan.TalismanPlan _plan;

    public Talismans(GameWorld world)
    {
        (_world, _plan) = (world, AnvilPlan.Of(world.Realm).Talismans);
        var talk = world.NpcTalk;
        talk.Offer(NpcRole.Forgemaster, AskForIt, (visitor, npc) => talk.Ask(visitor, npc, talk.PlanOf(npc)!.Talk, [], Panel), place: 1);
        world.Sheet.Grants.Add(BonusOf);
        world.Mobile.Announce(MaskBit);
        world.Mobile.Add(Feature, Rules, (visitor, _) => SendRules(visitor));
        world.Mobile.Add(Feature, Raise, Take);
        world.Mobile.Add(Feature, Worn, (visitor, _) => SendWorn(visitor));
    }

    /// <summary>
    /// The highest grade, which has no step of its own: with 10 steps the grades run from 0 to 10,
    /// and Steps[grade] is the step that leads from that grade to the next.
    /// </summary>
    private int Top => _plan.Steps.Length;

    /// <summary>
    /// Grade 0 gives no row. With Health 2, a worn talisman of grade 3 gives a siHPPercent of 6.
    /// </summary>
    private IEnumerable<TableFile.Row> BonusOf(Character character) =>
        GradeOfWorn(character) is > 0 and var grade ? [new TableFile.Row(["siHPPercent", "siMPPercent"], [$"{grade * _plan.Health}", $"{grade * _plan.Mana}"])] : [];

    /// <summary>
    /// Null when nothing is worn in the slot, and also when what is worn there is no talisman.
    /// </summary>
    private int? GradeOfWorn(Character character) => character.Items.GetValueOrDefault(s_slot) is { } item ? GradeOf(item.Number) : null;

    // Null for an item that is no talisman.
    private int? GradeOf(uint number) => number >= _plan.Item && number <= _plan.Item + Top ? (int)(number - _plan.Item) : null;

    private void SendRules(Visitor visitor)
    {
        // The rows that follow are as many as Top says, in the order of the grades from 0.
        var rules = Extension.OfMobile(Feature, Rules).U8(1).U8((byte)Top).U8(_plan.Safe).U32(_plan.Boosters[0]).U32(_plan.Boosters[1])
            .U8(_plan.Bonus).U8(_plan.Health).U8(_plan.Mana).U8(0).U8((byte)Top);
        foreach (var (cost, chance) in _plan.Steps)
            rules.U32(cost).U8(chance);
        visitor.Send(rules);
    }

    private void SendWorn(Visitor visitor)
    {
        var grade = GradeOfWorn(visitor.Character);
        // A null grade becomes number 0 here, while a worn talisman of grade 0 still sends its own
        // number.
        var number = grade == null ? 0 : _plan.Item + (uint)grade;
        visitor.Send(Extension.OfMobile(Feature, Worn).U32(number).U8((byte)(grade ?? 0)).U8((byte)((grade ?? 0) * _plan.Health)).U8(0));
    }

    private void Take(Visitor visitor, Packet packet)
    {
        var isWorn = packet.read_byte() != 0;
        var place = packet.read_byte();
        var number = packet.read_uint();
        var isBoosted = packet.read_byte() != 0;
        if (packet.IsCut())
            return;
        // A place beyond the bag becomes -1, a slot where Check finds no item, so the answer is
        // NotFound.
        var slot = isWorn ? s_slot : place < Bags.Slots ? ItemSlot.Bag + place : -1;
        var result = Check(visitor, slot, number, isBoosted);
        // Check comes first because it rules out a null grade and the top grade. Without that,
        // this lookup in Steps would fail or run past its end.
        if (result == MobileResult.Done && !_world.Bags.SpendMoney(visitor, _plan.Steps[GradeOf(number)!.Value].Cost))
            result = MobileResult.NoMoney;
        if (result == MobileResult.Done)
            Try(visitor, slot, number, isBoosted);
        else
            visitor.Send(Extension.OfMobile(Feature, Raise).U8(result));
    }

    private byte Check(Visitor visitor, int slot, uint number, bool isBoosted)
    {
        if (_world.IsBusy(visitor))
            return MobileResult.Busy;
        if (_world.NpcTalk.Partner(visitor, NpcRole.Forgemaster) == null)
            return MobileResult.NotAtNpc;
        // The number that the client names must be the one that lies there, so a request about an
        // item that has since moved or changed is not applied to another.
        if (visitor.Character.Items.GetValueOrDefault(slot) is not { } item || item.Number != number || isBoosted && BoosterOf(visitor.Character) == null)
            return MobileResult.NotFound;
        if (GradeOf(number) is not { } grade || !item.IsFree || item.Expires != 0)
            return MobileResult.Unsuitable;
        return grade == Top ? MobileResult.LimitReached : MobileResult.Done;
    }

    // The first in the bag, which the panel shows.
    private uint? BoosterOf(Character character) =>
        Enumerable.Range(0, Bags.Slots).Select(slot => Bags.At(character, slot)?.Number).FirstOrDefault(number => number is { } one && _plan.Boosters.Contains(one));

    /// <summary>
    /// Expects a slot and number that Check has passed, with the money already spent.
    /// </summary>
    private void Try(Visitor visitor, int slot, uint number, bool isBoosted)
    {
        var grade = GradeOf(number)!.Value;
        var (cost, chance) = _plan.Steps[grade];
        // The booster goes whether the try is won or lost.
        if (isBoosted)
            _world.Bags.Take(visitor, BoosterOf(visitor.Character)!.Value);
        // The bonus is added in percentage points and the sum stops at 100: a chance of 95 with a
        // bonus of 10 makes 100.
        var hasWon = _world.Forge.Wins(Math.Min(100, chance + (isBoosted ? _plan.Bonus : 0)));
        ItemNews.TellUpgrade(_world, visitor, hasWon ? number + 1 : number, chance, hasWon);
        // A failure drops a talisman to the safe grade at most: with Safe 3, grade 5 falls to 3,
        // while grade 2 stays at 2.
        var after = hasWon ? grade + 1 : Math.Min(grade, _plan.Safe);
        var made = _plan.Item + (uint)after;
        // A failure at or below the safe grade leaves the item as it is, so there is no change to
        // store or to send.
        if (after != grade)
            Change(visitor, slot, visitor.Character.Items[slot] with { Number = made });
        _world.Forge.Finish(visitor, Extension.OfMobile(Feature, Raise).U8(MobileResult.Done).U8(Convert.ToByte(hasWon)).U32(0).U32(made)
            .U8((byte)grade).U8((byte)after).U32(cost));
        _world.Forge.Show(visitor, hasWon);
    }

    private void Change(Visitor visitor, int slot, Item item)
    {
        // The bag has its own calls for storing and showing a stack. A worn talisman needs more,
        // since its number also decides the wearer's bonus.
        if (slot != s_slot)
        {
            _world.Bags.Replace(visitor, slot - ItemSlot.Bag, item);
            Bags.SendStack(visitor, slot - ItemSlot.Bag, item);
            return;
        }
        // Stored before the refresh, because BonusOf reads the grade from this slot.
        visitor.Character.Items[slot] = item;
        _world.Sheet.Refresh(visitor);
        var message = PacketWriter.Of(Packets.WIZ_ITEM_COUNT_CHANGE);
        StackChange.Write(message, [new StackChange
        {
            Section = CostumeSection, Slot = (byte)(slot - ItemSlot.Costumes), Num = item.Number, Count = item.Count, Dur = (ushort)item.Durability,
        }]);
        visitor.Send(message);
        StatPoints.Tell(visitor);
        Looks.Show(visitor, slot);
    }
}
