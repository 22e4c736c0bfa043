using System.Reflection;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>
/// Three players, each with a whole client, do things in random order and without waiting for answers. Features bring what they do, and
/// what must hold afterwards, in static methods that they mark.
/// </summary>
internal abstract class GroupShuffle : IDisposable
{
    private const int ActionsBetweenRests = 50, MostFramesBetween = 12;

    private const string OnPhone = "Mara";

    private static readonly MethodInfo s_answer = ((Action<Person>)LifePeople.Answer).Method;

    private readonly Dictionary<string, Fellow> _fellows = [];
    private readonly List<string> _story = [];
    private readonly MethodInfo[] _actions;

    /// <param name="seed">Which order is played.</param>
    /// <param name="action">The mark of what they do or what befalls them, a <see cref="GroupActionAttribute"/>.</param>
    /// <param name="rule">The mark of what must hold when all is quiet.</param>
    protected GroupShuffle(int seed, Type action, Type rule)
    {
        Dice = new Random(seed);
        _actions = [.. Marked(action).SelectMany(one => Enumerable.Repeat(one.Method, ((GroupActionAttribute)one.Mark).Weight))];
        Rules = [.. Marked(rule).Select(one => one.Method.CreateDelegate<Func<GroupShuffle, IEnumerable<string>>>())];
        foreach (var zone in World.Zones)
            zone.Creatures.RemoveAll(creature => creature.Breed.IsMonster);
    }

    public static string[] People { get; } = ["Tilda", "Borg", "Mara"];

    public GameWorld World => Client.Server.World;

    /// <summary>What has happened, and how often.</summary>
    public Dictionary<string, int> Deeds { get; } = [];

    public Random Dice { get; }

    /// <summary>Those who play now, as the server has them.</summary>
    public IEnumerable<Visitor> Players => World.Players.InWorld.Where(player => player.Stage == Stage.Playing);

    /// <summary>Whether all questions have run out. Before, who has asked may show that he waits.</summary>
    public bool IsNobodyAsked { get; protected set; }

    /// <summary>The longest time for which the server has left a request lying.</summary>
    public double LongestDelay { get; protected set; }

    /// <summary>The client of the first player, who has the server.</summary>
    protected WholeClient Client { get; } = new(new ClientSetup { FrameTime = 0.1f });

    /// <summary>Tell what is wrong when all is quiet.</summary>
    private Func<GroupShuffle, IEnumerable<string>>[] Rules { get; }

    /// <summary>The questions that have got a yes since the last frame.</summary>
    protected List<string> Agreed { get; } = [];

    /// <summary>Runs something in a player's client. Of what is taken along only numbers, texts and the like come with it.</summary>
    public void As(string name, Action<WholeClient> play)
    {
        if (_fellows.TryGetValue(name, out var fellow))
            fellow.Does(play);
        else
            play(Client);
    }

    /// <summary>What a player's client tells, in types of the system.</summary>
    public T See<T>(string name, Func<WholeClient, T> look) => _fellows.TryGetValue(name, out var fellow) ? fellow.Sees(look) : look(Client);

    /// <summary>Adds a line to what a failure tells.</summary>
    public void Note(string line) => _story.Add(line);

    public void Wait(float seconds) => Client.Wait(seconds);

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

    public void Dispose()
    {
        foreach (var fellow in _fellows.Values)
            fellow.Dispose();
        Client.Dispose();
    }

    /// <summary>Has everything come to an end that goes on, and looks whether the rules hold.</summary>
    protected abstract void Rest();

    /// <summary>The players come into the world.</summary>
    protected void Enter()
    {
        Client.Start().EnterWorld(People[0], People[0]);
        foreach (var name in People[1..])
        {
            _fellows[name] = new Fellow(Client, name == OnPhone ? static () => ClientSetup.Phone : null);
            As(name, his => his.EnterWorld(name, name));
        }
    }

    /// <summary>Has somebody do something, or something befall him.</summary>
    protected void Play(MethodInfo action, string name)
    {
        if (action.GetParameters().Length == 2)
        {
            if (Players.FirstOrDefault(player => player.Character.Name == name) is { } visitor)
                action.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [this, visitor], null);
            return;
        }
        var (others, dice, agreed, type, method) =
            (People.Where(other => other != name).ToArray(), new Random(Dice.Next()), Agreed, action.DeclaringType!.FullName!, action.Name);
        As(name, his => Person.Act(his, name, others, dice, agreed, type, method));
    }

    /// <summary>Waits until each rule has held once, and fails when one does not within some seconds.</summary>
    protected void Settle(float longest)
    {
        const float betweenLooks = 0.5f;
        var open = Rules.ToList();
        for (var end = World.Now + longest; ; Wait(betweenLooks))
        {
            var faults = new List<string>();
            open.RemoveAll(rule =>
            {
                var before = faults.Count;
                faults.AddRange(rule(this));
                return faults.Count == before;
            });
            if (open.Count == 0)
                return;
            if (World.Now > end)
                Assert.Fail(string.Join('\n', faults));
        }
    }

    protected static IEnumerable<(MethodInfo Method, Attribute Mark)> Marked(Type mark) =>
        from type in typeof(GroupShuffle).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
        from found in method.GetCustomAttributes(mark)
        orderby type.Name, method.Name
        select (method, found);

    private void PlayAll(int actions)
    {
        for (var done = 1; done <= actions; done++)
        {
            var (action, name) = (_actions[Dice.Next(_actions.Length)], People[Dice.Next(People.Length)]);
            if (Dice.Next(3) > 0 && See(name, Person.Asks) != null)
                action = s_answer; // few leave a question lying
            Note($"{done}: {name} {action.Name}");
            Return(name);
            Play(action, name);
            Client.Step(Dice.Next(MostFramesBetween));
            if (done % ActionsBetweenRests != 0)
                continue;
            Note("rest");
            Array.ForEach(People, Return);
            Rest();
            _story.Clear();
        }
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
