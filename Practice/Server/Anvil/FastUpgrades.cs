/*
 * Runs the panel on which several items climb to the plan's target grade for money alone. The
 * constructor offers the panel at the forgemaster and registers two requests: one for the rules,
 * one for a run. Take has Check judge the run as a whole, then lets Raise carry each item up in
 * the order sent, and answers with one row for each. Items share the player's money, so an early
 * one can use up what a later one needs.
 */
namespace Velquor.Practice.Server;

/// <summary>Several pieces of gear climb to one grade in a single run, without scrolls. A failure takes all grades of an item.</summary>
[JoinsWorld]
internal sealed class FastUpgrades
{
    private const byte Feature = 3, Rules = 1, Run = 2;
    private const int MaskBit = 3, AskForIt = 3203;
    private const byte Panel = 73, FailureTakesAllGrades = 0;

    private readonly GameWorld _world;
    private readonly AnvilPlan.FastPlan _plan;

    public FastUpgrades(GameWorld world)
    {
        (_world, _plan) = (world, AnvilPlan.Of(world.Realm).Fast);
        var talk = world.NpcTalk;
        talk.Offer(NpcRole.Forgemaster, AskForIt, (visitor, npc) => talk.Ask(visitor, npc, talk.PlanOf(npc)!.Talk, [], Panel));
        world.Mobile.Announce(MaskBit);
        world.Mobile.Add(Feature, Rules, (visitor, _) => SendRules(visitor));
        world.Mobile.Add(Feature, Run, Take);
    }

    /// <summary>
    /// Goes to the client as a byte, so the order of the names is part of the protocol.
    /// </summary>
    private enum Outcome : byte
    {
        Reached,
        BackToPlain,
        GradeKept,
        Destroyed,
        MoneyGone,
        Unsuitable,
    }

    private void SendRules(Visitor visitor)
    {
        var rules = Extension.OfMobile(Feature, Rules).U8(1).U8(_plan.Limit).U8(_plan.Target).U8(FailureTakesAllGrades).U8(0).U8((byte)_plan.Steps.Length);
        foreach (var (cost, chance) in _plan.Steps)
            rules.U32(cost).U8(chance);
        visitor.Send(rules);
    }

    private void Take(Visitor visitor, Packet packet)
    {
        BagPlace[] places = [.. Enumerable.Range(0, packet.read_byte()).Select(_ => ReadPlace(packet))];
        if (packet.IsCut())
            return;
        var answer = Extension.OfMobile(Feature, Run);
        var result = Check(visitor, places);
        if (result != MobileResult.Done)
        {
            visitor.Send(answer.U8(result));
            return;
        }

        _world.Bags.Announce(visitor);
        Climb[] climbs = [.. places.Select(place => Raise(visitor, place))];
        var spent = (uint)climbs.Sum(climb => climb.Spent);
        // Raise takes the money step by step; the client hears of it here as one sum for the run.
        _world.Bags.TellMoney(visitor, Packets.GOLD_CHANGE_SPEND, spent);
        answer.U8(result).U32(spent).U8((byte)climbs.Length);
        foreach (var (place, after, outcome, cost) in climbs)
        {
            answer.U8(place.Slot).U32(place.Number).U32(after).U8((byte)Forge.GradeOf(place.Number)).U8((byte)Forge.GradeOf(after))
                .U8((byte)outcome).U32(cost);
        }
        _world.Forge.Finish(visitor, answer);
        // The others see a success if at least one item reached the target.
        _world.Forge.Show(visitor, Array.Exists(climbs, climb => climb.Outcome == Outcome.Reached));
    }

    private static BagPlace ReadPlace(Packet packet)
    {
        // The slot comes before the number here, the other way round from BagPlace.Read.
        var slot = packet.read_byte();
        return new BagPlace(packet.read_uint(), slot);
    }

    private byte Check(Visitor visitor, BagPlace[] places)
    {
        if (_world.IsBusy(visitor))
            return MobileResult.Busy;
        if (_world.NpcTalk.Partner(visitor, NpcRole.Forgemaster) == null)
            return MobileResult.NotAtNpc;
        // A slot named twice is refused, or one item would be raised and listed twice.
        if (places.Length == 0 || places.Length > _plan.Limit || places.DistinctBy(place => place.Slot).Count() < places.Length)
            return MobileResult.Invalid;
        // One suitable item is enough for a run; Raise reports the rest as Unsuitable. Find gives
        // an empty place with number 0 when none suits, which is why the number is tested.
        if (Array.Find(places, place => Suits(visitor.Character, place)) is not { Number: not 0 } first)
            return MobileResult.Unsuitable;
        // Only the first step of the first suitable item must be affordable. Raise deals with
        // money that runs out later.
        return StepOf(first.Number).Cost > visitor.Character.Money ? MobileResult.NoMoney : MobileResult.Done;
    }

    private bool Suits(Character character, BagPlace place) =>
        place.In(character) is { IsFree: true, Expires: 0 } && Forge.IsGear(_world.Realm.Items[place.Number])
        && Forge.GradeOf(place.Number) < _plan.Target && _world.Forge.HasNextGrade(place.Number);

    /// <summary>
    /// Steps is indexed by the present grade, so the plan needs an entry for each grade from 0 up
    /// to the one below the target.
    /// </summary>
    private AnvilPlan.Step StepOf(uint number) => _plan.Steps[Forge.GradeOf(number)];

    /// <summary>
    /// Tries grade after grade until the target, a failure or an empty purse ends it. With a target
    /// of 7, a number ending in 005 wins twice to end in 007; if the second try fails, 006 less its
    /// grade of 6 gives 000, and both costs are spent.
    /// </summary>
    private Climb Raise(Visitor visitor, BagPlace place)
    {
        if (!Suits(visitor.Character, place))
            return new Climb(place, place.Number, Outcome.Unsuitable, 0);
        var number = place.Number;
        var outcome = Outcome.Reached;
        var spent = 0u;
        while (outcome == Outcome.Reached && Forge.GradeOf(number) < _plan.Target)
        {
            var (cost, chance) = StepOf(number);
            // Grades won before the money ran out are kept, as the number is left where it stands.
            if (!Bags.RemoveMoney(visitor.Character, cost))
            {
                outcome = Outcome.MoneyGone;
                break;
            }
            spent += cost;
            // The number before the try is remembered, because a failure is announced with the
            // grade that was lost.
            var (tried, hasWon) = (number, _world.Forge.Wins(chance));
            if (hasWon)
                number++;
            else
                (number, outcome) = (number - (uint)Forge.GradeOf(number), Outcome.BackToPlain);
            // Steps won on the way are not announced, only the failure or the target reached.
            if (!hasWon || Forge.GradeOf(number) == _plan.Target)
                ItemNews.TellUpgrade(_world, visitor, hasWon ? number : tried, chance, hasWon);
        }
        // The bag is written once, after the climb, and the changed item gets the full durability
        // of its new kind. A plain item that fails at its first try keeps its number, so it is
        // left untouched.
        if (number != place.Number)
        {
            var item = place.In(visitor.Character)! with { Number = number, Durability = _world.Realm.Items[number].Durability };
            _world.Bags.Replace(visitor, place.Slot, item);
            Bags.SendStack(visitor, place.Slot, item);
        }
        return new Climb(place, number, outcome, spent);
    }

    private sealed record Climb(BagPlace Place, uint After, Outcome Outcome, uint Spent);
}
