using System.Reflection;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>
/// Three players, each with a whole client, do what people do with one another, in random order and without waiting for answers. A feature
/// joins with methods in a file of its own, as <see cref="PartyPeople"/> does.
/// </summary>
internal sealed class PeopleShuffle : IDisposable
{
    private const int ActionsBetweenRests = 50, MostFramesBetween = 12;

    // In which all that was sent has arrived, and in which every question has run out.
    private const float Quiet = 3, LongestQuestion = 40;

    private const string OnPhone = "Mara";

    private static readonly MethodInfo s_answer = ((Action<Person>)LifePeople.Answer).Method;

    private readonly WholeClient _client = new(new ClientSetup { FrameTime = 0.1f });
    private readonly Dictionary<string, Fellow> _fellows = [];
    private readonly Random _dice;
    private readonly List<string> _story = [], _agreed = [], _agreements = [], _unasked = [];
    private readonly HashSet<(string Bond, string, string)> _bonds = [];
    private readonly HashSet<string> _lost = [];

    private readonly MethodInfo[] _actions = [.. Marked<PeopleActionAttribute>().SelectMany(one => Enumerable.Repeat(one.Method, one.Mark.Weight))];
    private readonly Func<GameWorld, Visitor, Visitor, bool>[] _kinds =
        [.. Marked<PeopleBondAttribute>().Select(one => one.Method.CreateDelegate<Func<GameWorld, Visitor, Visitor, bool>>())];
    private readonly Dictionary<byte, Func<byte[], string?>> _requests =
        Marked<PeopleRequestAttribute>().ToDictionary(one => one.Mark.Opcode, one => one.Method.CreateDelegate<Func<byte[], string?>>());
    private readonly Func<PeopleShuffle, IEnumerable<string>>[] _rules =
        [.. Marked<PeopleRuleAttribute>().Select(one => one.Method.CreateDelegate<Func<PeopleShuffle, IEnumerable<string>>>())];

    public PeopleShuffle(int seed)
    {
        _dice = new Random(seed);
        foreach (var zone in World.Zones)
            zone.Creatures.RemoveAll(creature => creature.Breed.IsMonster);
        _client.Start().EnterWorld(People[0], People[0]);
        foreach (var name in People[1..])
        {
            _fellows[name] = new Fellow(_client, name == OnPhone ? static () => ClientSetup.Phone : null);
            As(name, his => his.EnterWorld(name, name));
        }
        _client.Stepping += Watch;
        _client.Server.Door = (request, answer) =>
        {
            if (_requests.GetValueOrDefault(request[0])?.Invoke(request) is { } named && !_agreements.Remove(_agreements.Find(line => line.Contains(named)) ?? ""))
                _unasked.Add($"Somebody chooses {named}, and nobody has agreed to that.");
            answer();
        };
    }

    public static string[] People { get; } = ["Tilda", "Borg", "Mara"];

    public GameWorld World => _client.Server.World;

    /// <summary>What has happened, and how often.</summary>
    public Dictionary<string, int> Deeds { get; } = [];

    public Random Dice => _dice;

    /// <summary>Those who play now, as the server has them.</summary>
    public IEnumerable<Visitor> Players => World.Players.InWorld.Where(player => player.Stage == Stage.Playing);

    /// <summary>Whether all questions have run out. Before, who has asked may show that he waits.</summary>
    public bool IsNobodyAsked { get; private set; }

    /// <summary>Runs something in a player's client. Of what is taken along only numbers, texts and the like come with it.</summary>
    public void As(string name, Action<WholeClient> play)
    {
        if (_fellows.TryGetValue(name, out var fellow))
            fellow.Does(play);
        else
            play(_client);
    }

    /// <summary>What a player's client tells, in types of the system.</summary>
    public T See<T>(string name, Func<WholeClient, T> look) => _fellows.TryGetValue(name, out var fellow) ? fellow.Sees(look) : look(_client);

    /// <summary>Adds a line to what a failure tells.</summary>
    public void Note(string line) => _story.Add(line);

    /// <summary>Ends a player's connection. He comes back when it is his turn again.</summary>
    public void Lose(Visitor player)
    {
        _lost.Add(player.Character.Name);
        Deeds["lost line"] = 1;
        World.Players.Kick(player.Account);
    }

    public void Wait(float seconds) => _client.Wait(seconds);

    public void Run(int actions)
    {
        try
        {
            PlayAll(actions);
        }
        catch (Exception fault)
        {
            foreach (var name in People)
                As(name, his => his.Picture($"people/{name}"));
            throw new InvalidOperationException($"{fault.Message}\n\n{string.Join('\n', _story)}", fault);
        }
    }

    private void PlayAll(int actions)
    {
        for (var done = 1; done <= actions; done++)
        {
            var (action, name) = (_actions[_dice.Next(_actions.Length)], People[_dice.Next(People.Length)]);
            if (_dice.Next(3) > 0 && See(name, Person.Asks) != null)
                action = s_answer; // few leave a question lying
            Note($"{done}: {name} {action.Name}");
            Return(name);
            Play(action, name);
            _client.Step(_dice.Next(MostFramesBetween));
            if (done % ActionsBetweenRests == 0)
                Rest();
        }
    }

    public void Dispose()
    {
        foreach (var fellow in _fellows.Values)
            fellow.Dispose();
        _client.Dispose();
    }

    private static IEnumerable<(MethodInfo Method, T Mark)> Marked<T>() where T : Attribute =>
        from type in typeof(PeopleShuffle).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
        from mark in method.GetCustomAttributes<T>()
        orderby type.Name, method.Name
        select (method, mark);

    private void Play(MethodInfo action, string name)
    {
        if (action.GetParameters().Length == 2)
        {
            if (Players.FirstOrDefault(player => player.Character.Name == name) is { } visitor)
                action.CreateDelegate<Action<PeopleShuffle, Visitor>>()(this, visitor);
            return;
        }
        var (others, dice, agreed, type, method) =
            (People.Where(other => other != name).ToArray(), new Random(_dice.Next()), _agreed, action.DeclaringType!.FullName!, action.Name);
        As(name, his => Person.Act(his, name, others, dice, agreed, type, method));
    }

    // What binds two people has to have been agreed to by one of them, in a question that named the other.
    private void Watch()
    {
        _agreements.AddRange(_agreed);
        _story.AddRange(_agreed.Select(line => "    " + line));
        _agreed.Clear();
        Assert.Empty(_unasked);
        var players = Players.ToArray();
        var begun = new List<(string Bond, string One, string Other)>();
        foreach (var kind in _kinds)
        {
            foreach (var one in players)
            {
                foreach (var other in players.Where(other => one.Id < other.Id))
                {
                    var bond = (kind.Method.Name, one.Character.Name, other.Character.Name);
                    if (!kind(World, one, other))
                        _bonds.Remove(bond);
                    else if (_bonds.Add(bond))
                        begun.Add(bond);
                }
            }
        }
        foreach (var (bond, one, other) in begun)
        {
            Note($"    {bond}: {one} and {other}");
            Deeds[bond] = Deeds.GetValueOrDefault(bond) + 1;
            var agreement = _agreements.Find(line => Names(line, one, other) || Names(line, other, one));
            if (agreement != null)
                _agreements.Remove(agreement);
            else if (!_lost.Contains(one) && !_lost.Contains(other) && !Array.Exists(People, third => Binds(bond, one, third) && Binds(bond, other, third)))
                Assert.Fail($"{bond} binds {one} and {other}, and neither has agreed to that.");
        }

        static bool Names(string line, string who, string whom) =>
            line.StartsWith(who + " agrees", StringComparison.Ordinal) && line.AsSpan(who.Length).Contains(whom, StringComparison.Ordinal);

        bool Binds(string bond, string one, string other) => _bonds.Contains((bond, one, other)) || _bonds.Contains((bond, other, one));
    }

    private void Rest()
    {
        Note("rest");
        foreach (var name in People)
            Return(name);
        Wait(Quiet);
        Compare();
        Wait(LongestQuestion);
        IsNobodyAsked = true;
        foreach (var name in People)
        {
            if (See(name, Person.IsAskedByOthers) is { } question)
                Assert.Fail($"{name} is still asked: {question}");
        }
        Compare();
        foreach (var name in People)
            As(name, static his => Person.ComeToRest(his));
        Wait(Quiet);
        Compare();
        TalkToEachOther();
        WalkAbout();
        _agreements.Clear();
        _lost.Clear();
        _story.Clear();
        IsNobodyAsked = false;
    }

    private void Compare()
    {
        if (_rules.SelectMany(rule => rule(this)).ToList() is [_, ..] faults)
            Assert.Fail(string.Join('\n', faults));
    }

    // Whoever can say something that the others hear is neither locked nor hidden.
    private void TalkToEachOther()
    {
        foreach (var speaker in Players.ToArray())
        {
            var (name, line) = (speaker.Character.Name, $"Word {_dice.Next(1_000_000)}");
            As(name, his =>
            {
                CGameProcedure.s_pProcMain!.m_pUIChatDlg.ChangeChattingMode(GameDef.Q7_CHAT_NORMAL); // not to a whisper's partner
                his.Say(line);
            });
            Wait(Quiet);
            foreach (var other in Players.Where(other => other.Zone == speaker.Zone))
            {
                if (!See(other.Character.Name, his => his.ChatLines.Any(heard => heard.EndsWith(line, StringComparison.Ordinal))))
                    Assert.Fail($"{other.Character.Name} does not hear {name}.");
            }
        }
    }

    // Nothing that is over holds anybody.
    private void WalkAbout()
    {
        const float least = 1;
        var waiting = Players.Where(player => !World.Stalls.Keeps(player)).ToList();
        foreach (var key in (int[])[(int)Key.W, (int)Key.S]) // there may be a wall ahead
        {
            var starts = waiting.ToDictionary(player => player, player => player.Place);
            waiting.ForEach(player => As(player.Character.Name, his => his.Hold((Key)key)));
            Wait(1);
            waiting.ForEach(player => As(player.Character.Name, his => his.LetGo((Key)key)));
            Wait(Quiet);
            waiting.RemoveAll(player => player.Place.DistanceTo(starts[player]) >= least);
        }
        if (waiting.Count > 0)
            Assert.Fail($"{string.Join(" and ", waiting.Select(player => player.Character.Name))} cannot walk.");
    }

    // The game has told him to start it again.
    private void Return(string name)
    {
        if (World.Players.Named(name) != null)
            return;
        As(name, his =>
        {
            his.Restart();
            his.EnterWorld(name, name);
        });
    }
}
