/*
 * Works through a stack at one item per tick of the world. Begin checks the request and enters a
 * Run in _runs, at most one for each visitor. GoOn then calls OpenOne for every run and reports
 * progress, until the total is reached or an obstacle turns up. End removes the run and sends the
 * summary of what came out. A visitor who leaves loses his run without a summary, but what was
 * opened before stays opened.
 */
namespace Velquor.Practice.Server;

/// <summary>Opens a stack of pieces or boxes one after the other. What comes out goes to the bag, or to the warehouse of the account.</summary>
[JoinsWorld]
internal sealed class BoxBatches
{
    private const byte Feature = 9, Start = 1, Summary = 2, Progress = 3, Stop = 4;
    private const int MaskBit = 9, MostInARun = 100, AskForIt = 3303;
    private const byte Panel = 72, Pieces = 1, Chests = 2;

    private readonly GameWorld _world;
    /// <summary>
    /// Prizes by the number of the piece. A number found here also means that the visitor must be
    /// with a Tinker, at the start and for each piece.
    /// </summary>
    private readonly Dictionary<uint, Prize[]> _pieces;
    private readonly Dictionary<Visitor, Run> _runs = [];

    public BoxBatches(GameWorld world)
    {
        (_world, _pieces) = (world, CraftingPlan.Of(world.Realm).Pieces);
        var talk = world.NpcTalk;
        talk.Offer(NpcRole.Tinker, AskForIt, (visitor, npc) => talk.Ask(visitor, npc, talk.PlanOf(npc)!.Talk, [], Panel));
        world.Mobile.Announce(MaskBit);
        world.Mobile.Add(Feature, Start, Begin);
        // A stop by the player shares its reason with an interruption. Without a run, End does
        // nothing.
        world.Mobile.Add(Feature, Stop, (visitor, _) => End(visitor, MobileResult.Busy));
        world.Ticked += GoOn;
        world.Players.Left += visitor => _runs.Remove(visitor);
    }

    private void Begin(Visitor visitor, Packet packet)
    {
        var slot = packet.read_byte();
        var number = packet.read_uint();
        var count = packet.read_ushort();
        var toWarehouse = packet.read_byte() != 0;
        if (packet.IsCut())
            return;
        var (answer, isPiece) = (Extension.OfMobile(Feature, Start), _pieces.ContainsKey(number));
        var stack = new BagPlace(number, slot).In(visitor.Character);
        // The first test that fails gives the answer. Two of them carry later code: the one for
        // null makes stack!.Count below valid, and the one of ContentsOf lets OpenOne take its
        // value unasked.
        var result = _world.IsBusy(visitor) || _runs.ContainsKey(visitor) ? MobileResult.Busy
            : count is 0 or > MostInARun ? MobileResult.Invalid
            : stack == null ? MobileResult.NotFound
            : ContentsOf(number) == null ? MobileResult.Unsuitable
            : isPiece && !IsAtGenerator(visitor) ? MobileResult.NotAtNpc
            : MobileResult.Done;
        if (result != MobileResult.Done)
        {
            visitor.Send(answer.U8(result).U8(0).U16(0));
            return;
        }
        // The total is capped by the stack: 50 asked for from a stack of 20 gives a run of 20.
        // Nothing is opened here; the first item waits for a tick.
        var run = _runs[visitor] = new Run(number, slot, Math.Min(count, stack!.Count), toWarehouse);
        visitor.Send(answer.U8(result).U8(isPiece ? Pieces : Chests).U16((ushort)run.Total));
    }

    private bool IsAtGenerator(Visitor visitor) => _world.NpcTalk.Partner(visitor, NpcRole.Tinker) != null;

    // What an item may give, and whether it gives all of that; null for one that is not opened, or whose owner chooses.
    private (Prize[] Prizes, bool All)? ContentsOf(uint number) =>
        _pieces.TryGetValue(number, out var prizes) ? (prizes, false) : _world.Boxes.ContentsOf(number);

    private void GoOn()
    {
        // Goes over a copy, since End takes runs out of _runs within the loop.
        foreach (var (visitor, run) in _runs.ToArray())
        {
            if (OpenOne(visitor, run) is { } obstacle)
            {
                End(visitor, obstacle);
                continue;
            }
            run.Opened++;
            visitor.Send(Extension.OfMobile(Feature, Progress).U16((ushort)run.Opened).U16((ushort)run.Total));
            if (run.Opened == run.Total)
                End(visitor, MobileResult.Done);
        }
    }

    /// <summary>
    /// Gives null when an item was opened, otherwise the reason that ends the run. The visitor may
    /// have walked away, begun something else or filled his bag since the last tick, so all is
    /// tested anew. Every test comes before the item is taken, so an obstacle costs nothing.
    /// </summary>
    private byte? OpenOne(Visitor visitor, Run run)
    {
        if (_world.IsBusy(visitor))
            return MobileResult.Busy;
        if (_pieces.ContainsKey(run.Number) && !IsAtGenerator(visitor))
            return MobileResult.NotAtNpc;

        // There must be room for whatever may come out, so that a full bag cannot be used to turn down a poor prize.
        var (prizes, all) = ContentsOf(run.Number)!.Value;
        // A box that gives all of 4 prizes needs 4 places, one that draws needs 1. Prizes that the
        // player has blocked still count here, for Wanted sorts them out only later.
        var places = all ? prizes.Length : 1;
        // Decided for each item: when the warehouse has too few places, this one goes to the bag,
        // so a single run can fill both.
        var toWarehouse = run.ToWarehouse && _world.Inn.FreeSlots(visitor) >= places;
        if (!toWarehouse && Bags.FreeSlots(visitor.Character) < places)
            return MobileResult.BagFull;
        if (!toWarehouse && !(all ? _world.HasRoom(visitor, prizes) : prizes.All(one => _world.HasRoom(visitor, [one]))))
            return MobileResult.TooHeavy;
        // The slot may have changed since the run began, so slot and number are both given. From
        // here on the item is spent.
        if (_world.TakeAt(visitor, run.Slot, run.Number) == null)
            return MobileResult.NotFound;
        // The draw comes before the sorting out. If it hits a blocked item, nothing is handed
        // over, yet the piece or box counts as opened.
        foreach (var prize in Boxes.Wanted(visitor, all ? prizes : [Prize.Draw(prizes, _world.Dice)]))
            Give(visitor, run, prize, toWarehouse);
        return null;
    }

    private void Give(Visitor visitor, Run run, Prize prize, bool toWarehouse)
    {
        if (toWarehouse)
            _world.Inn.Keep(visitor, _world.Make(prize));
        else
            _world.Award(visitor, prize);
        // Place is part of the key: 3 of an item in the warehouse and 2 in the bag make two lines
        // of the summary.
        var find = (prize.Item, toWarehouse);
        run.Finds[find] = run.Finds.GetValueOrDefault(find) + prize.Count;
    }

    private void End(Visitor visitor, byte reason)
    {
        // Removing comes first and decides: whoever has no run gets no summary, and none is sent
        // twice.
        if (!_runs.Remove(visitor, out var run))
            return;
        var summary = Extension.OfMobile(Feature, Summary).U8(reason).U16((ushort)run.Opened).U16((ushort)run.Finds.Count);
        foreach (var ((item, isInWarehouse), count) in run.Finds)
            summary.U32(item).U16((ushort)count).U8(Convert.ToByte(isInWarehouse));
        visitor.Send(summary);
    }

    private sealed record Run(uint Number, int Slot, int Total, bool ToWarehouse)
    {
        public int Opened { get; set; }

        /// <summary>How many of each item came out, apart for warehouse and bag.</summary>
        public Dictionary<(uint Item, bool IsInWarehouse), int> Finds { get; } = [];
    }
}
