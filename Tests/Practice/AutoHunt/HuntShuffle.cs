/*
 * Runs a hunt of random actions that a seed can repeat. The constructor puts Receive between
 * client and server and lets each client step run PassOn, which moves the clock and delivers
 * answers, and then Listen, which reads the new lines. Run does twelve actions a round through
 * Act, which first brings the hunter back and sees to monsters, and then calls Judge. An exception
 * is thrown on with a picture, the situation and the last lines of the story.
 */
using System.Reflection;
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622Genie;

namespace Velquor.Tests.Practice;

/// <summary>
/// Somebody of a random class hunts with Ridod, and does meanwhile what players do beside it, in random order and without waiting for answers.
/// A feature joins with methods in a file of its own, as <see cref="SettingsHunt"/> does; what people do with one another comes from the
/// <see cref="PeopleShuffle"/>.
/// </summary>
internal sealed partial class HuntShuffle : IDisposable
{
    public const string Name = "Tilda", Friend = "Joris";
    public const uint Bow = 700001000, Arrow = 392000000, Dew = 389165000;

    private const int ActionsInRound = 12, MostFramesBetween = 12, MostMonsters = 4, LooterPlace = 7, LinesOfStory = 150;

    /// <summary>
    /// Seed plus set picks the entry, so five seeds in a row cover them all. The rogue is there
    /// twice, with a bow and without.
    /// </summary>
    private static readonly (ushort Class, bool Shoots)[] s_hunters =
        [(Field.LaterWarrior, false), (Field.LaterRogue, true), (Field.LaterWizard, false), (Field.LaterPriest, false), (Field.LaterRogue, false)];

    private static readonly short[] s_monsters = [101, 102, Field.Boar, Field.Wisp, Field.Toad];

    private readonly Field _field;
    private readonly int _seed;
    private readonly List<string> _story = [];

    /// <summary>
    /// A method stands in the list as often as its weight says, so an even pick among the entries
    /// is a weighted one among the methods.
    /// </summary>
    private readonly MethodInfo[] _own = [.. Marked<HuntActionAttribute>(static one => one.Weight)];
    /// <summary>
    /// Act passes a single Person, so actions that need more than that are left out.
    /// </summary>
    private readonly MethodInfo[] _peoples =
        [.. Marked<PeopleActionAttribute>(static one => one.Weight).Where(static one => one.GetParameters().Length == 1)];

    public HuntShuffle(UiSet set, int seed)
    {
        (_seed, Dice, _fate) = (seed, new Random(seed), new Random(seed + 1));
        // A sum of 7 gives entry 2, the LaterWizard.
        var (job, shoots) = s_hunters[(seed + (int)set) % s_hunters.Length];
        (int, uint, ushort)[] weapon = shoots ? [(6, 0, 0), (8, Bow, 1)] : [];
        (int, uint, ushort)[] looter = seed % 2 == 0 ? [(ItemSlot.OfCostume(LooterPlace)!.Value, CUIDroppedItemDlg.OFFLINE_FENWYRD_BASE, 1)] : [];
        // Each item is a slot, a number and a count. Frames of 0.1 seconds make the long waits
        // affordable.
        _field = new Field(job, ClientSetup.On(set) with { FrameTime = 0.1f }, [.. weapon, .. looter, (20, Arrow, 900), (21, BagPlay.Broth, 30), (22, Dew, 30)]);
        Neighbour = new Neighbour(this, _field);
        Client.Server.Door = Receive;
        // Handlers run in the order in which they are added: the clock must move before Listen
        // writes down when a line was told.
        Client.Stepping += PassOn;
        Client.Stepping += Listen;
        World.Fights.HealthChanged += (target, change, cause) =>
        {
            // Only harm that the hunter does to somebody else counts as his fighting; healing, and
            // what he does to himself, do not.
            if (change < 0 && target != cause && cause == Hero)
                _woundedAt = _now;
        };
        // What the client starts with counts as chosen, or the first Agree would fail. It needs
        // the field, which brings up the client.
        KeepSettings();
    }

    /// <summary>
    /// Read anew at each use, as Return may restart the client and an instance kept from before
    /// would be stale.
    /// </summary>
    public static COffline2622Genie Genie => s_pInstance!;

    public static CPlayerMySelf Me => CGameBase.s_pPlayer!;

    public static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public WholeClient Client => _field.Client;

    public GameWorld World => Client.Server.World;

    /// <summary>The hunter as the server has him; null while he is away.</summary>
    public Visitor? Hero => World.Players.Named(Name);

    public Neighbour Neighbour { get; }

    public Random Dice { get; }

    private static bool IsInWorld => CGameProcedure.s_pProcActive is CGameProcMain { IsPlayed: true };

    private Person Player => new(Client, Name, [Friend], Dice, []);

    /// <summary>
    /// The list must not be empty: an index of 0 would then be out of range.
    /// </summary>
    public T Pick<T>(params IReadOnlyList<T> choices) => choices[Dice.Next(choices.Count)];

    public void Run(int rounds)
    {
        try
        {
            for (var round = 0; round < rounds; round++)
            {
                for (var done = 0; done < ActionsInRound; done++)
                    Act();
                // The last action may have taken him out of the world, and Judge needs him there.
                Return();
                Judge();
            }
        }
        catch (Exception fault)
        {
            // Taken first, while the client still shows the moment of the failure.
            Client.Picture($"hunt/{Client.Setup.Set}-{_seed}");
            throw new InvalidOperationException($"{fault.Message}\n\n{Situation()}\n\n{string.Join('\n', _story.TakeLast(LinesOfStory))}", fault);
        }
    }

    public void Dispose()
    {
        // The neighbour was made with the field and goes before it.
        Neighbour.Dispose();
        _field.Dispose();
    }

    /// <summary>
    /// Sorted by name, because reflection promises no order and the same seed must find the same
    /// action at the same index. A weight of 0 leaves a method out.
    /// </summary>
    private static IEnumerable<MethodInfo> Marked<T>(Func<T, int> weight) where T : Attribute =>
        from type in typeof(HuntShuffle).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
        from mark in method.GetCustomAttributes<T>()
        orderby type.Name, method.Name
        from copy in Enumerable.Repeat(method, weight(mark))
        select copy;

    private void Note(string line) => _story.Add($"{_now:0.0} {line}");

    private void Act()
    {
        Return();
        Populate();
        // One action in three is something people do with one another, the others belong to the
        // hunt.
        var action = Pick(Dice.Next(3) == 0 ? _peoples : _own);
        Note($"{action.DeclaringType!.Name}.{action.Name}");
        // The two kinds take different arguments, and CreateDelegate throws if the signature does
        // not fit.
        if (action.IsDefined(typeof(HuntActionAttribute)))
            action.CreateDelegate<Action<HuntShuffle>>()(this);
        else
            action.CreateDelegate<Action<Person>>()(Player);
        // From 0 to 11 frames, so the next action often comes before the answer to this one.
        Client.Step(Dice.Next(MostFramesBetween));
    }

    private void Populate()
    {
        const float near = 15, nearest = 4;
        if (Hero is not { Stage: Stage.Playing } hero)
            return;
        // At most one new monster for each action, and only while fewer than four living ones are
        // within 15. It appears between 4 and 12 away.
        if (hero.Zone.Creatures.Count(one => one is { IsAlive: true, Breed.IsMonster: true } && one.DistanceTo(hero) < near) < MostMonsters)
            Spawn(Pick(s_monsters), nearest + 8 * Dice.NextSingle());
        Neighbour.StayNear();
    }

    // So far from the hunter, where nothing stands in between.
    private void Spawn(short prototype, float away)
    {
        const int tries = 20;
        var (hero, zone) = (Hero!.Place, Hero.Zone);
        for (var i = 0; i < tries; i++)
        {
            // A point straight ahead is turned about the hunter by a random angle, which keeps the
            // distance. If 20 tries find no clear way, nothing is spawned.
            var place = new Spot(hero.X, hero.Z + away).TurnedAbout(hero, 360 * Dice.NextSingle());
            if (!zone.IsClear(hero, place, Zone.KeptFromWalls))
                continue;
            World.Monsters.Spawn(zone, new CreaturePlace(prototype, place.X, place.Z));
            return;
        }
    }

    // Whoever has left the world, or lost it, comes back.
    private void Return()
    {
        if (IsInWorld && Hero != null && !CGameProcedure.s_bIsRestarting)
            return;
        Note("comes back");
        // Delivers what is still held, in its order, and delays nothing more until he is back, so
        // that entering does not hang on late answers.
        AnswerAtOnce(true);
        // The client has quit, or the hunter is gone with no restart on its way: everything begins
        // anew. Otherwise a restart under way, or the choice of characters, is only carried on.
        if (CHaldrethMain.s_bQuit || Hero == null && !CGameProcedure.s_bIsRestarting)
        {
            Client.Restart();
            Client.EnterWorld();
        }
        else if (CGameProcedure.s_bIsRestarting || CGameProcedure.s_pProcActive is not CGameProcMain)
        {
            Client.UntilCharactersStand();
            Client.StartSelected();
        }
        // A hunter who is already entering takes neither branch and is just waited for.
        Client.UntilInWorld();
        Client.Wait(1);
        AnswerAtOnce(false);
    }
}
