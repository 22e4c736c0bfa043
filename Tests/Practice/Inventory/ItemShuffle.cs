using System.Reflection;

namespace Velquor.Tests.Practice;

/// <summary>
/// Plays what all features do with items, in random order, against a server that answers late, refuses and forgets.
/// A feature joins with methods in a file of its own, as <see cref="BagShuffle"/> does.
/// </summary>
internal sealed class ItemShuffle
{
    /// <summary>The sub-code of the mobile feature 0; the others follow.</summary>
    public const int OfMobile = 1000;

    private const int ActionsBetweenRests = 20, RollOfRefusal = 10;
    private const float LongerThanTheLock = 9;

    private readonly Action<ItemShuffle>[] _actions =
        [.. Marked<ShuffleActionAttribute>().Where(one => one.Mark.By == ShuffleHand.Any || one.Mark.By == ShuffleHand.Finger == COfflineUI.Mobil25)
            .SelectMany(one => Enumerable.Repeat(one.Method.CreateDelegate<Action<ItemShuffle>>(), one.Mark.Weight))];

    private readonly Action<ItemShuffle>[] _rests = [.. Marked<ShuffleRestAttribute>()
        .Select(one => one.Method.CreateDelegate<Action<ItemShuffle>>())];

    private readonly Dictionary<(byte Opcode, int SubCode), (MethodInfo Method, ShuffleRequestAttribute Mark)> _refusals =
        Marked<ShuffleRequestAttribute>().ToDictionary(one => (one.Mark.Opcode, one.Mark.SubCode));

    // A connection keeps its order: what is late holds up the requests behind it.
    private readonly Queue<(float Due, Action Answer)> _held = [];
    private readonly List<string> _story = [];
    private readonly HashSet<byte> _kindsAsked = [];
    private readonly Random _fate;
    private float _now;
    private int _pings, _requests;
    private bool _isResting;

    public ItemShuffle(BagPlay play, int seed)
    {
        Play = play;
        Dice = new Random(seed);
        _fate = new Random(seed + 1);
        Client.Server.Door = Receive;
        Client.Stepping += AnswerWhatIsDue;
        // A stray click may lead the player among monsters, and nobody talks to the dead.
        foreach (var zone in Play.World.Zones)
            zone.Creatures.RemoveAll(creature => creature.Breed.IsMonster);
    }

    public BagPlay Play { get; }

    public WholeClient Client => Play.Client;

    public Random Dice { get; }

    /// <summary>How many requests met each fate.</summary>
    public Dictionary<string, int> Fates { get; } = [];

    public T Pick<T>(params IReadOnlyList<T> choices) => choices[Dice.Next(choices.Count)];

    /// <summary>Adds a line to what a failure tells of the last actions.</summary>
    public void Note(string line) => _story.Add(line);

    public void Run(int actions)
    {
        for (var done = 1; done <= actions; done++)
        {
            var action = Pick(_actions);
            Note($"{done}: {action.Method.Name}");
            try
            {
                action(this);
            }
            catch (Exception fault)
            {
                Client.Picture("shuffle/failed");
                throw new InvalidOperationException($"{action.Method.Name} failed after:\n{string.Join('\n', _story)}", fault);
            }
            if (done % ActionsBetweenRests == 0)
                Rest();
        }
    }

    private static IEnumerable<(MethodInfo Method, T Mark)> Marked<T>() where T : Attribute =>
        from type in typeof(ItemShuffle).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        from mark in method.GetCustomAttributes<T>()
        orderby type.Name, method.Name
        select (method, mark);

    private void Receive(byte[] request, Action answer)
    {
        // Behind the sub-code of the mobile features stands which of them it is.
        var subCode = request is [Packets.WIZ_PVORL_HOOK, Extension.Mobile, var feature, ..] ? OfMobile + feature : request.ElementAtOrDefault(1);
        if (request[0] == Packets.WIZ_DATASAVE)
            _pings++;
        else if (!_refusals.TryGetValue((request[0], subCode), out var refuse)
            && !_refusals.TryGetValue((request[0], -1), out refuse))
            answer();
        else
            Decide(request, answer, refuse.Mark.IsAlwaysHeard,
                () => (PacketWriter?)refuse.Method.Invoke(null, refuse.Method.GetParameters().Length == 1 ? [request] : [request, this]));
    }

    private void Decide(byte[] request, Action answer, bool isAlwaysHeard, Func<PacketWriter?> refusal)
    {
        // The first of each kind is refused, so that this happens to rare requests too.
        var roll = _isResting ? int.MaxValue : refusal() != null && _kindsAsked.Add(request[0]) ? RollOfRefusal : _fate.Next(100);
        (string Name, float Delay, Action Answer) fate = roll switch
        {
            < 2 when !isAlwaysHeard => ("missing", 0, () => { }),
            < 4 => ("overdue", LongerThanTheLock, answer),
            < 14 when refusal() != null => ("refused", 0, () => Play.OnServer.Send(refusal()!)),
            < 40 => ("late", _fate.NextSingle() * 2, answer),
            _ => ("prompt", 0, answer),
        };
        _requests++;
        Fates[fate.Name] = Fates.GetValueOrDefault(fate.Name) + 1;
        Note($"    {fate.Name}: {Convert.ToHexString(request)}");
        _held.Enqueue((_now + fate.Delay, fate.Answer));
    }

    private void AnswerWhatIsDue()
    {
        _now += Client.Setup.FrameTime;
        while (_held.TryPeek(out var next) && next.Due <= _now)
            _held.Dequeue().Answer();
    }

    private void Rest()
    {
        _isResting = true;
        int before;
        do
        {
            before = _requests;
            Array.ForEach(_rests, rest => rest(this));
            while (_held.Count > 0 || CQ7UIBase.MustWait)
                Client.Step();
            RoundTrip();
            RoundTrip(); // for what the last answers made the client ask
        }
        while (_requests != before || _held.Count > 0 || Play.Inventory.m_bDestoyDlgAlive); // asked about what was dropped before the last answer
        if (Play.Differences().ToList() is [_, ..] differences)
            Assert.Fail(string.Join('\n', [.. differences, "", .. _story]));
        _story.Clear();
        _isResting = false;
    }

    /// <summary>Does what ends the connection: requests that were held up are lost with it, and nothing hinders the player on his way.</summary>
    public void Reconnect(Action way)
    {
        _held.Clear();
        _isResting = true;
        way();
        _isResting = false;
    }

    /// <summary>Waits for all answers that are still held up: their message boxes would lie over what comes next.</summary>
    public void Await()
    {
        int before;
        do
        {
            before = _requests;
            while (_held.Count > 0)
                Client.Step();
            RoundTrip(); // what was still on its way to the server may be held up there now, or its answer on its way back
        }
        while (_requests != before || _held.Count > 0);
        Client.Step(3);
        CGameProcedure.s_pMsgBoxMgr!.MessageBoxCloseAll();
    }

    /// <summary>There and back by messages that change no item: all that was sent before them has arrived.</summary>
    public void RoundTrip()
    {
        var pings = _pings;
        CGameProcedure.s_pSocket!.Send([Packets.WIZ_DATASAVE], 1);
        Client.Until(() => _pings > pings);

        // A change of a slot that does not exist leaves only the note of its pet, which nothing else overwrites.
        const uint mark = 1;
        var (echo, pet) = (PacketWriter.Of(Packets.WIZ_ITEM_COUNT_CHANGE), new ItemUnique { Kind = 1, Id = 1 });
        StackChange.Write(echo, [new StackChange { Section = 4, Slot = byte.MaxValue, Num = mark, Unique = pet }]);
        Play.OnServer.Send(echo);
        Client.Until(() => Play.Main.m_PetItems25.Remove(mark));
    }
}
