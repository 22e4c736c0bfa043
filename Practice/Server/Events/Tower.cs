/*
 * Runs timed climbs for single players, from the entrance fee to the way home. TakeEntry checks
 * and charges, Climb registers a Run with a room of its own, and the arrival there starts the
 * clock and the first wave. Deaths then lead to the next wave or to victory, unless the time limit
 * comes first. A Run sits in _runs while its climber is connected and in _interrupted while he is
 * away. Its delayed actions are scheduled under the Run itself, so cancelling that key drops them
 * together.
 */
namespace Velquor.Practice.Server;

/// <summary>Torvek's tower: each player climbs alone. A part of a stage ends when its monsters have fallen, and each stage has stronger ones.</summary>
[JoinsWorld]
internal sealed class Tower
{
    public const uint Certificate = 810595000;

    private const string Name = "tower";

    private const byte Enter = 33, Best = 34, ToTown = 38;
    private const byte Timer = 35, Hurry = 36, Over = 37, GuideFlag = 54;
    private const ushort ZoneNumber = 95;
    private const uint Elsewhere = 2, WrongStage = 4, NoEntrance = 5, IsDead = 9;
    private const int Limit = 300, HurrySeconds = 20, SecondsToLook = 15, Stages = 5, Shown = 5, LevelsAStage = 3;
    private const uint FreeADay = 2;

    private readonly GameWorld _world;
    private readonly Dictionary<Visitor, Run> _runs = [];

    // Of those whose connection broke: each has paid his entrance, and comes back to what is left of his time.
    private readonly Dictionary<Character, Run> _interrupted = [];

    public Tower(GameWorld world)
    {
        _world = world;
        world.Events.Offer(Name, "Torvek's tower, as its keeper shows it / Torvek Kulesi, bekçisinin gösterdiği gibi", visitor =>
            visitor.Send(PacketWriter.Of(Packets.WIZ_SELECT_MSG).U32(0).U8(GuideFlag)), heraldsRow: 3844);
        world.Travel.Arrived += visitor =>
        {
            // Parts tells a first arrival, which starts the climb, from a return after a lost
            // connection, which must only show the clock again. An arrival in any other zone falls
            // through and ends the run.
            if (_runs.TryGetValue(visitor, out var run) && visitor.Zone.Number == ZoneNumber)
            {
                if (run.IsOver)
                    world.Events.SendHome(visitor); // his time ran out while he was on the way back to it
                else if (run.Parts == null)
                    Begin(run);
                else
                    TellTime(run);
                return;
            }
            if (run is { IsOver: false } && visitor.Zone.Plan.IsForEvents)
                GiveEntranceBack(visitor); // another event, for which he had signed up, has fetched him
            Stop(visitor);
        };
        world.Players.Left += Interrupt;
        world.Events.Entered += Resume;
        world.Fights.Died += (fallen, _) =>
        {
            // EndsWith holds only for the run whose own wave included the fallen one, so a death
            // in one room cannot advance another climber.
            if (_runs.Values.FirstOrDefault(run => !run.IsOver && run.Parts?.EndsWith(fallen) == true) is { } run)
                GoOn(run);
        };
    }

    private DateOnly Today => DateOnly.FromDateTime(_world.LocalTime);

    [Answers(Packets.WIZ_EVENT, Best, Stage.Playing)]
    public void SendBest(Visitor visitor, Packet packet)
    {
        var (answer, best) = (Message(Best), TowerRanking.Of(_world));
        foreach (var (index, run) in best.Take(Shown).Index())
            answer.U8((byte)(index + 1)).Text8(run.Name).U32(run.Seconds).U32((uint)(index + 1));

        // The player's result is known by the two numbers behind it, which end the list.
        var (name, record) = (visitor.Character.Name, visitor.Character.Tower);
        // The list is sorted by seconds, then name, so the index gives the rank. With only the
        // four residents besides him, 200 seconds come after 192 and before 211: place 2. Without
        // a victory it is 0.
        var place = record.Best is { } own ? best.IndexOf((own, name)) + 1 : 0;
        visitor.Send(answer.U8((byte)Math.Min(place, byte.MaxValue)).Text8(name).U32(record.Best ?? 0).U32((uint)place)
            .U32(record.OpenStages).U32(EntrancesOf(visitor)));
    }

    [Answers(Packets.WIZ_EVENT, Enter, Stage.Playing)]
    public void TakeEntry(Visitor visitor, Packet packet)
    {
        var (item, stage) = (packet.read_uint(), packet.read_byte());
        if (packet.IsCut())
            return;
        // The order matters: the certificate is taken last, when nothing else can refuse the
        // player and no free entrance is left, so a refusal costs him nothing.
        if (!visitor.IsAlive)
            Refuse(visitor, IsDead);
        else if (visitor.Zone != _world.Zones[0])
            Refuse(visitor, Elsewhere);
        else if (stage == 0 || stage > visitor.Character.Tower.OpenStages)
            Refuse(visitor, WrongStage);
        else if (EntrancesOf(visitor) is > 0 and var left)
            Climb(visitor, stage, left - 1);
        else if (item == Certificate && _world.Bags.Take(visitor, Certificate))
            Climb(visitor, stage, 0);
        else
            Refuse(visitor, NoEntrance);
    }

    [Answers(Packets.WIZ_EVENT, ToTown, Stage.Playing)]
    public void TakeReturn(Visitor visitor, Packet packet)
    {
        if (visitor.Zone.Number == ZoneNumber)
            _world.Events.SendHome(visitor);
    }

    private static PacketWriter Message(byte subCode) => PacketWriter.Of(Packets.WIZ_EVENT).U8(subCode);

    private static void Refuse(Visitor visitor, uint why) => visitor.Send(Message(Enter).U32(why));

    /// <summary>
    /// A count from another day is ignored, so no daily reset is needed. Someone who used up
    /// yesterday's entrances has 2 again, and his next climb stores today with 1.
    /// </summary>
    private uint EntrancesOf(Visitor visitor) => visitor.Character.Tower is var record && record.Day == Today ? record.Entrances : FreeADay;

    private void LeaveEntrances(Visitor visitor, uint left)
    {
        (visitor.Character.Tower.Day, visitor.Character.Tower.Entrances) = (Today, left);
        _world.Players.Save(visitor);
    }

    /// <summary>
    /// Whoever paid with a certificate gets a free entrance back instead, as from 0 to 1.
    /// </summary>
    private void GiveEntranceBack(Visitor visitor) => LeaveEntrances(visitor, EntrancesOf(visitor) + 1);

    private void Climb(Visitor visitor, byte stage, uint left)
    {
        LeaveEntrances(visitor, left);
        _runs[visitor] = new Run(stage, FindRoom()) { Climber = visitor };
        SendUp(_runs[visitor]);
    }

    // One for each climber, or he would meet the monsters of others, which may be far too strong for him.
    private Zone FindRoom()
    {
        // Interrupted runs keep their rooms, as their monsters still stand there and the climber
        // may return.
        var taken = _runs.Values.Concat(_interrupted.Values).Select(run => run.Room).ToHashSet();
        return _world.Zones.FirstOrDefault(room => room.Number == ZoneNumber && !taken.Contains(room)) ?? _world.AddRoom(_world.ZoneOf(ZoneNumber)!);
    }

    private void SendUp(Run run) => _world.Travel.Send(run.Climber, run.Room, run.Room.Plan.HomeOf(run.Climber.Nation));

    private void Begin(Run run)
    {
        run.Began = _world.Now;
        // A climber of level 60 on stage 3 meets level 60 + 2 * 3 = 66; Waves holds the result
        // within the allowed levels.
        run.Parts = new Waves(_world, run.Room, run.Climber.Character.Level + (run.Stage - 1) * LevelsAStage);
        CallNext(run);
        Chat.Tell(run.Climber, "Fell the monsters of all three parts before the time is up. / Süre bitmeden üç bölümün de canavarlarını devir.");
        _world.Events.After(Limit - HurrySeconds, run, () => run.Climber.Send(Message(Hurry)));
        _world.Events.After(Limit, run, () => Finish(run, hasGivenUp: true));
    }

    private void CallNext(Run run)
    {
        // This raises Parts.Number, which TellTime sends, so it has to come first.
        run.Parts!.CallNext();
        TellTime(run);
    }

    private void TellTime(Run run)
    {
        var seconds = run.SecondsAt(_world.Now);
        run.Climber.Send(Message(Timer).Skip(2).U16(run.Stage).U16((ushort)run.Parts!.Number).I32(Limit - (int)seconds).U32(seconds));
    }

    private void GoOn(Run run)
    {
        if (!run.Parts!.IsLast)
        {
            CallNext(run);
            return;
        }
        var (record, seconds) = (run.Climber.Character.Tower, run.SecondsAt(_world.Now));
        record.Best = Math.Min(record.Best ?? seconds, seconds);
        // Winning stage 2 opens stage 3, and stage 5 opens nothing more. Replaying an early stage
        // never closes later ones.
        record.OpenStages = Math.Max(record.OpenStages, Math.Min(Stages, run.Stage + 1u));
        _world.Players.Save(run.Climber);
        Finish(run, hasGivenUp: false);
        EventPay.Give(_world, run.Climber, Name, hasWon: true);
    }

    private void Finish(Run run, bool hasGivenUp)
    {
        run.IsOver = true;
        // Drops the pending time limit and warning after a victory. It must precede the trip home
        // scheduled below, which has the same key and would be cancelled with them.
        _world.Events.Cancel(run);
        // The time ran out while he was disconnected: there is nobody to tell or send home, and
        // Resume will find nothing.
        if (_interrupted.Remove(run.Climber.Character))
        {
            run.Parts!.Dismiss();
            return;
        }
        run.Climber.Send(Message(Over).Skip(2).U16(run.Stage).U16((ushort)run.Parts!.Number).U32(run.SecondsAt(_world.Now)).U8(hasGivenUp ? (byte)1 : (byte)0));
        _world.Events.After(SecondsToLook, run, () => _world.Events.SendHome(run.Climber));
    }

    private void Interrupt(Visitor visitor)
    {
        var run = _runs.GetValueOrDefault(visitor);
        if (run is { Parts: null })
            GiveEntranceBack(visitor); // he has not arrived
        // Only a climb under way in the tower is kept. Began and the scheduled limit stay
        // untouched, so time runs on: leaving after 100 seconds and returning 60 later leaves 140.
        if (run is not { IsOver: false, Parts: not null } || visitor.Zone.Number != ZoneNumber)
        {
            Stop(visitor);
            return;
        }
        _runs.Remove(visitor);
        _interrupted[visitor.Character] = run;
    }

    private void Resume(Visitor visitor)
    {
        if (!_interrupted.Remove(visitor.Character, out var run))
            return;
        // Must come before SendUp, which sends run.Climber. The scheduled actions read it only
        // when they fire, so they reach the new Visitor as well.
        run.Climber = visitor;
        _runs[visitor] = run;
        if (visitor.Stage == Stage.Playing) // else an event has just fetched him
            SendUp(run);
    }

    private void Stop(Visitor visitor)
    {
        if (!_runs.Remove(visitor, out var run))
            return;
        // Otherwise the time limit would still finish a run that its climber has left. Without a
        // run the method does nothing, so each arrival elsewhere may call it.
        _world.Events.Cancel(run);
        run.Parts?.Dismiss();
    }

    private sealed class Run(byte stage, Zone room)
    {
        /// <summary>Another one after his connection broke.</summary>
        public required Visitor Climber { get; set; }

        public ushort Stage => stage;

        public Zone Room => room;

        public double Began { get; set; }

        /// <summary>It has ended, and he looks around for a moment: what falls now counts no more.</summary>
        public bool IsOver { get; set; }

        /// <summary>Null until he has arrived.</summary>
        public Waves? Parts { get; set; }

        /// <summary>
        /// Rounded to the nearest second, so 191.6 counts as 192 in the record and on the clock.
        /// </summary>
        public uint SecondsAt(double now) => (uint)Math.Round(now - Began);
    }
}
