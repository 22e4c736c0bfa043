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

    private readonly GameWorld _world;
    private readonly Dictionary<string, uint> _entrancesLeft = [], _openStages = [];
    private readonly Dictionary<Visitor, Run> _runs = [];
    private readonly SortedSet<(uint Seconds, string Name)> _best = [(192, "Wen"), (211, "Una"), (254, "Brack"), (301, "Dorrit")];

    public Tower(GameWorld world)
    {
        _world = world;
        world.Events.Offer(Name, "Torvek's tower, as its keeper shows it / Torvek Kulesi, bekçisinin gösterdiği gibi", visitor =>
            visitor.Send(PacketWriter.Of(Packets.WIZ_SELECT_MSG).U32(0).U8(GuideFlag)), heraldsRow: 3844);
        world.Travel.Arrived += visitor =>
        {
            if (_runs.TryGetValue(visitor, out var run) && visitor.Zone.Number == ZoneNumber)
            {
                Begin(run);
                return;
            }
            if (run is { IsOver: false } && visitor.Zone.Plan.IsForEvents)
                _entrancesLeft[visitor.Character.Name] = EntrancesOf(visitor) + 1; // another event, for which he had signed up, has fetched him
            Stop(visitor);
        };
        world.Players.Left += Stop;
        world.Names.GivenUp += Rename;
        world.Fights.Died += (fallen, _) =>
        {
            if (_runs.Values.FirstOrDefault(run => !run.IsOver && run.Parts?.EndsWith(fallen) == true) is { } run)
                GoOn(run);
        };
    }

    [Answers(Packets.WIZ_EVENT, Best, Stage.Playing)]
    public void SendBest(Visitor visitor, Packet packet)
    {
        var answer = Message(Best);
        foreach (var (index, run) in _best.Take(Shown).Index())
            answer.U8((byte)(index + 1)).Text8(run.Name).U32(run.Seconds).U32((uint)(index + 1));

        // The player's result is known by the two numbers behind it, which end the list.
        var name = visitor.Character.Name;
        var (place, own) = _best.Index().FirstOrDefault(run => run.Item.Name == name, (-1, default));
        visitor.Send(answer.U8((byte)Math.Min(place + 1, byte.MaxValue)).Text8(name).U32(own.Seconds).U32((uint)(place + 1))
            .U32(OpenStagesOf(visitor)).U32(EntrancesOf(visitor)));
    }

    [Answers(Packets.WIZ_EVENT, Enter, Stage.Playing)]
    public void TakeEntry(Visitor visitor, Packet packet)
    {
        var (item, stage) = (packet.read_uint(), packet.read_byte());
        if (packet.IsCut())
            return;
        if (!visitor.IsAlive)
            Refuse(visitor, IsDead);
        else if (visitor.Zone != _world.Zones[0])
            Refuse(visitor, Elsewhere);
        else if (stage == 0 || stage > OpenStagesOf(visitor))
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

    // A new name brings neither further entrances nor a new beginning, and a deleted character leaves nothing to the next of its name.
    private void Rename(string before, string? now)
    {
        var own = _best.Where(run => run.Name == before).ToList();
        _best.ExceptWith(own);
        var (hadEntrances, hadStages) = (_entrancesLeft.Remove(before, out var entrances), _openStages.Remove(before, out var stages));
        if (now == null)
            return;
        _best.UnionWith(own.Select(run => (run.Seconds, now)));
        if (hadEntrances)
            _entrancesLeft[now] = entrances;
        if (hadStages)
            _openStages[now] = stages;
    }

    private static PacketWriter Message(byte subCode) => PacketWriter.Of(Packets.WIZ_EVENT).U8(subCode);

    private static void Refuse(Visitor visitor, uint why) => visitor.Send(Message(Enter).U32(why));

    private uint OpenStagesOf(Visitor visitor) => _openStages.GetValueOrDefault(visitor.Character.Name, 1u);

    private uint EntrancesOf(Visitor visitor) => _entrancesLeft.GetValueOrDefault(visitor.Character.Name, 2u);

    private void Climb(Visitor visitor, byte stage, uint left)
    {
        _entrancesLeft[visitor.Character.Name] = left;
        _runs[visitor] = new Run(visitor, stage);
        var zone = _world.ZoneOf(ZoneNumber)!;
        _world.Travel.Send(visitor, zone, zone.Plan.HomeOf(visitor.Nation));
    }

    private void Begin(Run run)
    {
        run.Began = _world.Now;
        run.Parts = new Waves(_world, run.Climber.Zone, run.Climber.Character.Level + (run.Stage - 1) * LevelsAStage);
        CallNext(run);
        Chat.Tell(run.Climber, "Fell the monsters of all three parts before the time is up. / Süre bitmeden üç bölümün de canavarlarını devir.");
        _world.Events.After(Limit - HurrySeconds, run, () => run.Climber.Send(Message(Hurry)));
        _world.Events.After(Limit, run, () => Finish(run, hasGivenUp: true));
    }

    private void CallNext(Run run)
    {
        run.Parts!.CallNext();
        var seconds = run.SecondsAt(_world.Now);
        run.Climber.Send(Message(Timer).Skip(2).U16(run.Stage).U16((ushort)run.Parts.Number).I32(Limit - (int)seconds).U32(seconds));
    }

    private void GoOn(Run run)
    {
        if (!run.Parts!.IsLast)
        {
            CallNext(run);
            return;
        }
        var (name, seconds) = (run.Climber.Character.Name, run.SecondsAt(_world.Now));
        _best.RemoveWhere(one => one.Name == name && one.Seconds > seconds);
        if (!_best.Any(one => one.Name == name))
            _best.Add((seconds, name));
        _openStages[name] = Math.Max(OpenStagesOf(run.Climber), Math.Min(Stages, run.Stage + 1u));
        Finish(run, hasGivenUp: false);
        EventPay.Give(_world, run.Climber, Name, hasWon: true);
    }

    private void Finish(Run run, bool hasGivenUp)
    {
        run.IsOver = true;
        _world.Events.Cancel(run);
        run.Climber.Send(Message(Over).Skip(2).U16(run.Stage).U16((ushort)run.Parts!.Number).U32(run.SecondsAt(_world.Now)).U8(hasGivenUp ? (byte)1 : (byte)0));
        _world.Events.After(SecondsToLook, run, () => _world.Events.SendHome(run.Climber));
    }

    private void Stop(Visitor visitor)
    {
        if (!_runs.Remove(visitor, out var run))
            return;
        _world.Events.Cancel(run);
        run.Parts?.Dismiss();
    }

    private sealed class Run(Visitor climber, byte stage)
    {
        public Visitor Climber => climber;

        public ushort Stage => stage;

        public double Began { get; set; }

        /// <summary>It has ended, and he looks around for a moment: what falls now counts no more.</summary>
        public bool IsOver { get; set; }

        /// <summary>Null until he has arrived.</summary>
        public Waves? Parts { get; set; }

        public uint SecondsAt(double now) => (uint)Math.Round(now - Began);
    }
}
