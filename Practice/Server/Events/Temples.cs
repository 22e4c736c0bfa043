/*
 * Leads one temple event at a time from sign-up to result. Announce sets the event and has Start
 * run when _opens is reached; Start opens the zone, or calls the event off when nobody can enter.
 * The zone's Ended leads to Finish, and both ways out set _event to 0 and let CallNext fetch the
 * next from _later. Steps belong to this object, so that the waiting start can be cancelled and
 * set earlier.
 */
namespace Velquor.Practice.Server;

/// <summary>Announces the events of the temple zones, takes those who want to join, and tells everybody who won. There is one at a time.</summary>
[JoinsWorld]
internal sealed class Temples
{
    public const byte Join = 8, Withdraw = 9;
    public const int SecondsToJoin = 150;

    /// <summary>How soon an event begins once all who may take part have joined, which in this realm is often one player.</summary>
    public const int SecondsWhenAllCome = 10;

    private const byte Announced = 7, Result = 10, Entrants = 16, Accepted = 1;
    private const short Border = 4, Chaos = 24, Mountain = 100;

    /// <summary>
    /// LongestLoad counts tries of Start, one second apart, so it is also the longest wait in
    /// seconds.
    /// </summary>
    private const int LongestLoad = 30, SecondsBetween = 30;

    private readonly GameWorld _world;

    // Also those whose connection has broken since: their place waits for them.
    private readonly Dictionary<Character, Visitor> _entrants = [];

    private readonly List<(short Number, ZoneEvent Zone, byte Level)> _later = []; // whose time came during another
    /// <summary>
    /// 0 when nothing is on. It keeps its number after sign-up has closed, until the event is over.
    /// </summary>
    private short _event;
    private ZoneEvent? _announced;
    /// <summary>
    /// A moment on the world's clock, at which sign-up closes; 0 closes it at once.
    /// </summary>
    private double _opens;
    private byte _level; // that it takes

    public Temples(GameWorld world)
    {
        _world = world;
        var (border, mountain) = (new BorderBattle(world), new MountainEvent(world));
        var chaos = new ChaosDungeon(world);
        Offer("the border defence war, from level 35 on / Sınır Savunma Savaşı, 35. seviyeden itibaren", Border, border, () => border.Winner, level: 35, heraldsRow: 3846);
        Offer("the chaos dungeon, from level 10 on / Kaos Zindanı, 10. seviyeden itibaren", Chaos, chaos, () => chaos.Winner, level: 10, heraldsRow: 3841);
        Offer("the mountain event, from level 35 on / Sabrunt Dağı etkinliği, 35. seviyeden itibaren", Mountain, mountain, () => mountain.Winner, level: 35, heraldsRow: 3847);
        // Whoever comes back has a new Visitor for the same Character. It takes the old one's
        // place, or messages and the start would go to the broken connection. Others are not
        // entered by this.
        world.Events.Entered += visitor =>
        {
            if (_entrants.ContainsKey(visitor.Character))
                _entrants[visitor.Character] = visitor;
        };
        world.Events.Greeting += Greet;
        world.Growth.Risen += Greet; // perhaps to the level that it takes
        // An arrival or a departure can remove the last one who was awaited, as a new entrant can.
        world.Travel.Arrived += _ => BeginSoonIfAllHaveCome();
        world.Players.Left += _ => BeginSoonIfAllHaveCome();
    }

    private bool IsOpen => _world.Now < _opens;

    /// <summary>
    /// Never below 0, which would turn into a large number as a ushort.
    /// </summary>
    private PacketWriter Announcement => Message(Announced).I16(_event).U16((ushort)Math.Max(0, Math.Round(_opens - _world.Now)));

    /// <summary>
    /// The chaos dungeon counts heads, the other events count each nation.
    /// </summary>
    private PacketWriter Count => _event == Chaos
        ? Message(Entrants).I16(_event).U16((ushort)_entrants.Count)
        : Message(Entrants).I16(_event).U16(CountOf(1)).U16(CountOf(2));

    [Answers(Packets.WIZ_EVENT, Join, Stage.Playing)]
    public void TakeJoin(Visitor visitor, Packet packet)
    {
        // The refusal has 0 where Answer puts Accepted.
        if (!IsOpen || visitor.Character.Level < _level)
        {
            visitor.Send(Message(Join).U8(0).I16(_event));
            return;
        }
        // Joining twice replaces the entry, so nobody is counted double.
        _entrants[visitor.Character] = visitor;
        visitor.Send(Answer(Join).I16(_event));
        TellAll(Count);
        BeginSoonIfAllHaveCome();
    }

    [Answers(Packets.WIZ_EVENT, Withdraw, Stage.Playing)]
    public void TakeWithdrawal(Visitor visitor, Packet packet)
    {
        if (!IsOpen || !_entrants.Remove(visitor.Character))
            return;
        visitor.Send(Answer(Withdraw));
        TellAll(Count);
    }

    // Whoever is in another event shall end it first.
    private bool IsAwaited(Visitor visitor) => visitor.Peer != null && visitor.Character.Level >= _level
        && (!_entrants.ContainsKey(visitor.Character) || visitor.Zone.IsForSport);

    private void BeginSoonIfAllHaveCome()
    {
        // Entrants who are all offline do not hurry the start. Nor does anything happen with 10
        // seconds or less to go, which also covers a sign-up that is closed. With 140 left and the
        // only player entered, it drops to 10.
        var isAnyHere = _world.Players.InWorld.Any(visitor => _entrants.ContainsKey(visitor.Character));
        if (!isAnyHere || _opens - _world.Now <= SecondsWhenAllCome || _world.Players.InWorld.Any(IsAwaited))
            return;
        // Without this the earlier step would remain and start the event a second time.
        _world.Events.Cancel(this);
        OpenIn(SecondsWhenAllCome);
        foreach (var entrant in _entrants.Values)
        {
            Greet(entrant);
            Chat.Tell(entrant, "Nobody else is awaited, so it begins at once. / Beklenen başka kimse yok, hemen başlıyor.");
        }
    }

    private void OpenIn(int seconds)
    {
        _opens = _world.Now + seconds;
        // _announced is read when the step runs, so it must stay set until then.
        _world.Events.After(seconds, this, () => Start(_announced!, LongestLoad));
    }

    private void Greet(Visitor visitor)
    {
        if (_event != 0)
            visitor.Send(Announcement); // without time left it gives the event its name, and offers nothing
        if (!IsOpen)
            return;
        if (_entrants.ContainsKey(visitor.Character))
            visitor.Send(Answer(Join).I16(_event));
        visitor.Send(Count);
    }

    private static PacketWriter Message(byte subCode) => PacketWriter.Of(Packets.WIZ_EVENT).U8(subCode);

    private static PacketWriter Answer(byte request) => Message(request).U8(Accepted);

    private ushort CountOf(byte nation) => (ushort)_entrants.Values.Count(entrant => entrant.Nation == nation);

    private void Offer(string about, short number, ZoneEvent zone, Func<byte> winner, byte level, int heraldsRow)
    {
        _world.Events.Offer(zone.Name, about, visitor =>
        {
            // Nothing on: announce it. This one open: show it again. Otherwise it is running, or
            // another is on and this one queues.
            if (_event == 0)
            {
                Announce(number, zone, level);
                return;
            }
            if (_event == number && IsOpen)
            {
                Greet(visitor);
                return;
            }
            // Tuples are compared by value, so an event waits in the queue only once.
            if (_event != number && !_later.Contains((number, zone, level)))
                _later.Add((number, zone, level));
            Chat.Tell(visitor, _event == number ? $"That event is on already, for {zone.MinutesLeft} min at most. / Bu etkinlik zaten sürüyor, en çok {zone.MinutesLeft} dk daha."
                : "Another such event is on. This one follows it. / Böyle bir etkinlik sürüyor. Bu, ondan sonra başlar.");
        }, level, heraldsRow);
        // The winner is a function because he is known only when the zone ends.
        zone.Ended += () => Finish(winner());
    }

    private void Announce(short number, ZoneEvent zone, byte level)
    {
        _entrants.Clear();
        // It may have been started by hand while it was queued, and would otherwise come twice.
        _later.Remove((number, zone, level));
        (_event, _announced, _level) = (number, zone, level);
        // The event has to be set by now, since both messages below read it, and the first also
        // needs the time set here.
        OpenIn(SecondsToJoin);
        TellAll(Announcement);
        TellAll(Count);
    }

    // Somebody who is just on his way between two zones is waited for.
    private void Start(ZoneEvent zone, int patience)
    {
        // Sign-up is closed during this wait, so nobody joins or withdraws. After 30 tries it goes
        // on without waiting.
        if (patience > 0 && _entrants.Values.Any(entrant => entrant.Stage == Stage.Travelling))
        {
            _world.Events.After(1, this, () => Start(zone, patience - 1));
            return;
        }
        // One entrant who is not travelling is enough. With no entrants at all this is false, too.
        if (_entrants.Values.Any(entrant => entrant.Stage != Stage.Travelling))
            zone.Open(_entrants.Values);
        else
            CallOff();
        // Only now, because CallOff still has to tell them.
        _entrants.Clear();
    }

    // Without a word of who won: nobody has come, or nobody has arrived in time.
    private void CallOff()
    {
        foreach (var entrant in _entrants.Values)
            entrant.Send(Answer(Withdraw));
        // Both are reset before the announcement, which then carries event 0 and no time.
        _opens = 0;
        _event = 0;
        TellAll(Announcement);
        CallNext();
    }

    private void Finish(byte winner)
    {
        TellAll(Message(Result).U8(0).U8(0).U8(winner));
        _event = 0;
        CallNext();
    }

    private void CallNext()
    {
        _world.Events.After(SecondsBetween, this, () =>
        {
            // Asked again, as a player may have started an event during the pause. The queue then
            // waits for that one's end.
            if (_event == 0 && _later is [var (number, zone, level), ..])
                Announce(number, zone, level);
        });
    }

    private void TellAll(PacketWriter message)
    {
        // Goes through a copy, so that a change to InWorld while sending cannot break the loop.
        foreach (var player in _world.Players.InWorld.ToList())
            player.Send(message);
    }
}
