using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>
/// The players fight monsters, alone and together, against a server that answers late and refuses now and then. A feature joins with methods
/// in a file of its own, as <see cref="CastFights"/> does.
/// </summary>
internal sealed class FightShuffle : GroupShuffle
{
    private const float LongestSettling = 12, LongestTry = 8, BetweenPresses = 0.5f, Near = 15;
    private const int RefusedPercent = 4;

    // Around the meadow; the last ones are in the Drowned Wood.
    private static readonly (int Zone, CreaturePlace Place)[] s_monsters =
    [
        (Flats, new(Field.Boar, 812, 541)), (Flats, new(Field.Boar, 819, 533)), (Flats, new(Field.Crab, 815, 545)), (Flats, new(Field.Crab, 809, 536)),
        (Flats, new(Field.Wisp, 822, 541)), (Flats, new(Field.Toad, 806, 544)), (Wood, new(Field.Toad, 113, 77)), (Wood, new(Field.Boar, 132, 84)),
    ];

    private readonly HashSet<(Visitor By, Fighter Whom)> _hits = [], _heals = [];

    // What has come while the server was busy with something else.
    private readonly Queue<Action> _late = [];
    private double _busyUntil;

    public FightShuffle(int seed)
        : base(seed, typeof(FightActionAttribute), typeof(FightRuleAttribute))
    {
        foreach (var name in People)
            Note($"{name} is a {Fighters.Make(Client.Server, name, Dice)}");
        Enter();
        foreach (var name in People)
            As(name, static _ => CQ7FXMgr.s_iOtherPlayerFx25 = 2); // the preset of a machine without a graphics card has these off
        Populate();
        World.Fights.HealthChanged += (whom, change, by) =>
        {
            (change < 0 ? _hits : _heals).Add((by, whom));
        };
        Client.Server.Door = Receive;
        Client.Stepping += AnswerWhatIsLate;
    }

    public const int Flats = 21, Wood = 71;

    /// <summary>Has the server answer nobody for some seconds.</summary>
    public void KeepBusy(double seconds) => _busyUntil = World.Now + seconds;

    protected override void Rest()
    {
        _busyUntil = 0;
        EndFights();
        Settle(LongestSettling);
        foreach (var name in People)
            As(name, static his => Person.ComeToRest(his));
        Settle(LongestSettling);
        FightOn();
        EndFights();
        HelpEachOther();
        Populate();
    }

    private void Populate()
    {
        foreach (var (zone, place) in s_monsters)
            World.Monsters.Spawn(World.ZoneOf(zone)!, place);
    }

    // As when others have killed them all, or they have gone.
    private void EndFights()
    {
        foreach (var monster in World.Zones.SelectMany(zone => zone.Creatures).Where(creature => creature.Breed.IsMonster).ToList())
        {
            if (monster.IsAlive && Dice.Next(2) == 0)
                World.Fights.Damage(monster, monster, monster.Health);
            monster.NextStep = double.MaxValue; // none returns
            if (monster.IsAlive)
                World.Monsters.Dismiss(monster);
        }
    }

    // Nothing that is over keeps anybody from fighting. Each has his monster when the others have none: an arrow hits whatever is in its way.
    private void FightOn()
    {
        foreach (var player in Players.Where(static player => player.IsAlive).ToList())
        {
            Vitals.ChangeMana(player, player.MaxMana);
            var place = Enumerable.Range(0, 8).Select(turn => (player.Place with { Z = player.Place.Z + 2 }).TurnedAbout(player.Place, turn * 45))
                .FirstOrDefault(place => TargetFights.Sees(this, player, place), player.Place);
            var monster = World.Monsters.Spawn(player.Zone, new CreaturePlace(Field.Boar, place.X, place.Z));
            monster.Health = 2000;
            monster.Skills.Buffs.Add((World.Realm.Skills[Fighters.Shove]!.Buff!, double.MaxValue)); // it does not strike back
            Wait(1);
            _hits.Clear();
            Try(player, "choose a monster", TargetFights.ChooseEnemy, () => TargetOf(player) == monster);
            Try(player, "strike the monster that he has chosen", BlowFights.Attack, () => _hits.Contains((player, monster)));
            var before = player.Skills.ReadyAt.ToArray();
            if (player.Character.Items.ContainsKey(WornSlot.RightHand) || player.Character.Items.ContainsKey(WornSlot.LeftHand))
                Try(player, "use a skill", CastFights.UseAttackSkill, () => player.Skills.ReadyAt.Except(before).Any(), isRepeated: true);
            World.Monsters.Dismiss(monster);
        }
    }

    // Whoever is chosen is helped, and nobody else.
    private void HelpEachOther()
    {
        foreach (var player in Players.ToList())
        {
            var name = player.Character.Name;
            if (See(name, static his => CastFights.SlotsFor(new Person(his, "", [], null!, []), SkillTarget.FriendOrSelf).Length == 0)
                || Players.FirstOrDefault(other => other != player && other.Zone == player.Zone && other.DistanceTo(player) < Near) is not { } friend)
                continue;
            int id = friend.Id;
            World.Fights.Damage(player.Zone.Creatures[0], friend, friend.Health / 2);
            Vitals.ChangeMana(player, player.MaxMana);
            Wait(1);
            _heals.Clear();
            As(name, _ => CGameProcedure.s_pProcMain!.ChooseTarget(id));
            Try(player, "help his friend", CastFights.Heal, () => _heals.Contains((player, friend)), isRepeated: true);
            if (_heals.FirstOrDefault(heal => heal.By == player && heal.Whom != friend) is (_, { } other))
                Assert.Fail($"{name} helps {other.Player?.Character.Name}, and has chosen {friend.Character.Name}.");
        }
    }

    private Fighter? TargetOf(Visitor player) => player.Zone.Find((uint)See(player.Character.Name, static _ => CGameBase.s_pPlayer!.m_iIDTarget)) is Creature { IsAlive: true, Breed.IsMonster: true } chosen
        ? chosen : null;

    private void Try(Visitor player, string what, Action<Person> deed, Func<bool> isDone, bool isRepeated = false)
    {
        var name = player.Character.Name;
        Play(deed.Method, name);
        Wait(BetweenPresses);
        for (var end = World.Now + LongestTry; !isDone(); Wait(BetweenPresses))
        {
            if (World.Now > end)
                Assert.Fail($"{name} cannot {what}: {See(name, static his => his.InfoLines[^1])}");
            if (isRepeated)
                Play(deed.Method, name);
        }
    }

    private void Receive(byte[] request, Action answer)
    {
        if (_late.Count == 0 && World.Now >= _busyUntil)
        {
            Answer(request, answer);
            return;
        }
        var since = World.Now;
        _late.Enqueue(() =>
        {
            LongestDelay = Math.Max(LongestDelay, World.Now - since);
            Answer(request, answer);
        });
    }

    private void AnswerWhatIsLate()
    {
        while (World.Now >= _busyUntil && _late.TryDequeue(out var answer))
            answer();
    }

    // As the server refuses a skill that it does not allow.
    private void Answer(byte[] request, Action answer)
    {
        if (World.BegunUse(request) is not { } use || Dice.Next(100) >= RefusedPercent || Players.FirstOrDefault(player => player.Id == use.Source) is not { } caster)
        {
            answer();
            return;
        }
        Note($"    refused: {caster.Character.Name} {use.Skill}");
        Deeds["refused"] = 1;
        caster.Zone.Tell((use with { Data3 = MagicRecord.Failed }).Write(Packets.MAGIC_FAIL));
    }
}
