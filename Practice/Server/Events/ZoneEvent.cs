namespace Velquor.Practice.Server;

/// <summary>
/// An event in a zone of its own. Whoever comes there while it is on hears how it stands, and at its end all are taken home.
/// It ends before its time when the last player has gone, unless his connection broke: it waits for him as long as a party would.
/// </summary>
internal abstract class ZoneEvent
{
    public const int Seconds = 60;

    protected const int StepSeconds = 5;

    private const byte TimeLeft = 2;

    private readonly GameWorld _world;
    private readonly Volunteers _volunteers;
    private readonly EventPrizes _prizes;
    private readonly ushort _zone;
    private readonly int _seconds;

    // Those who were on their way there at its end.
    private readonly HashSet<Visitor> _belated = [];

    // Those who have joined it, but are in another event still: it fetches nobody out of what he may be winning.
    private readonly HashSet<Visitor> _busy = [];

    // Those whose connection broke, and until when it waits for them alone.
    private readonly Dictionary<Character, (Visitor Who, double Until)> _lost = [];

    private double _end;

    /// <param name="name">One word, in small letters. Players start it by that, and what it has taught them is kept under it.</param>
    protected ZoneEvent(GameWorld world, string name, ushort zone, int seconds = Seconds)
    {
        (_world, Name, _zone, _seconds) = (world, name, zone, seconds);
        world.ZoneOf(zone)?.Event = this;
        _volunteers = new Volunteers(world);
        _prizes = new EventPrizes(world, name, HasWon, Farewell);
        world.Travel.Arrived += Receive;
        world.Players.Left += visitor =>
        {
            _belated.Remove(visitor);
            if (_busy.Remove(visitor) || (IsOn && visitor is { IsResident: false } && visitor.Zone == Zone))
                Await(visitor);
            CloseWhenDeserted();
        };

        // Whose line broke has paid his entrance, and nobody else could let him in again.
        world.Events.Entered += visitor =>
        {
            if (_lost.ContainsKey(visitor.Character))
                Open(visitor);
            _prizes.GiveKept(visitor);
        };
    }

    /// <summary>It has ended, and nobody has left yet.</summary>
    public event Action? Ended;

    public string Name { get; }

    public bool IsOn => _world.Now < _end;

    /// <summary>How long others have to wait for it at most, also for somebody who is out of the game and may come back.</summary>
    public int MinutesLeft => Math.Max(1, (SecondsLeft + 59) / 60);

    protected Zone Zone => _world.ZoneOf(_zone)!;

    /// <summary>What those who arrive are told to do.</summary>
    protected virtual string? Task => null;

    /// <summary>Where it is decided, if the map shall show that; their name is Turkish, and "Translations.csv" has the English one.</summary>
    public virtual (string Name, IReadOnlyList<Spot> Spots) Goals => ("", []);

    /// <summary>What residents do who fill the sides; null when players are left to themselves.</summary>
    protected virtual Orders? Orders => null;

    /// <summary>The level of those who began it, on average.</summary>
    protected byte Level { get; private set; } = 1;

    protected ushort SecondsLeft => (ushort)Math.Max(0, Math.Round(_end - _world.Now));

    /// <summary>What it teaches a player who stays to its end without winning.</summary>
    public ulong LessonFor(Visitor visitor) => EventPay.LessonOf(_world, visitor.Character, Name, hasWon: false);

    /// <summary>
    /// Takes players there, and begins unless it is on already. Those whose connection has broken since they joined, or who are in
    /// another event, come later.
    /// </summary>
    public void Open(params IEnumerable<Visitor> players)
    {
        var guests = players.Where(player => player is { Peer: not null, Stage: Stage.Playing or Stage.Stranger } || IsInAnother(player)).ToList();
        var begins = !IsOn;
        if (begins)
            Start((byte)guests.Select(player => (int)player.Character.Level).DefaultIfEmpty(1).Average());
        guests.FindAll(player => player.Stage == Stage.Stranger).ForEach(Await);
        guests.FindAll(IsInAnother).ForEach(LetFinish);
        Fetch(guests.Where(player => player.Stage == Stage.Playing && !_busy.Contains(player)));
        if (begins && Orders is { } orders)
            _volunteers.Fill(Zone, guests, Level, orders);
    }

    protected static PacketWriter Event(byte subCode) => PacketWriter.Of(Packets.WIZ_EVENT).U8(subCode);

    /// <summary>The time that is left, for the clock at the top of the screen.</summary>
    protected PacketWriter Clock => PacketWriter.Of(Packets.WIZ_KELVARET).U8(TimeLeft).U32(SecondsLeft);

    /// <summary>The time that is left, in the place of an NPC's menu.</summary>
    protected static PacketWriter Timer(uint kind) => PacketWriter.Of(Packets.WIZ_SELECT_MSG).U32(0).U8(7).U64(0).U32(kind).U8(0);

    protected virtual void Begin()
    {
    }

    /// <summary>Brings in one of those whom the zone's plan summons.</summary>
    protected virtual void Summon(CreaturePlace place) => _world.Monsters.Spawn(Zone, place);

    /// <summary>Tells a player all that there is to know.</summary>
    protected abstract void Describe(Visitor visitor);

    /// <summary>Something happens, from the first step on.</summary>
    protected virtual void GoOn(int step)
    {
    }

    /// <summary>Whether a player is among the victors, at its end; null when it brings nothing.</summary>
    protected virtual bool? HasWon(Visitor visitor) => null;

    /// <summary>What a player hears at the end; null when everybody is told who won.</summary>
    protected virtual string? Farewell(Visitor visitor) => null;

    /// <summary>It is decided, so everybody gets at once what he has won. It ends in so many seconds, unless its time is up before.</summary>
    protected void EndIn(int seconds)
    {
        Zone.Players.FindAll(player => player.Peer != null).ForEach(_prizes.GiveBeforeEnd);
        if (SecondsLeft <= seconds)
            return;
        _end = _world.Now + seconds;
        _world.Events.Cancel(this);
        _world.Events.After(seconds, this, Close);
        Zone.Players.ForEach(Describe);
    }

    private void Start(byte level)
    {
        (_end, Level) = (_world.Now + _seconds, level);
        foreach (var place in Zone.Plan.Summons ?? [])
            Summon(place);
        Begin();
        for (var step = 1; step < _seconds / StepSeconds; step++)
        {
            var number = step;
            _world.Events.After(step * StepSeconds, this, () =>
            {
                FetchWhoIsFree();
                GoOn(number);
            });
        }
        _world.Events.After(_seconds, this, Close);
    }

    // The first of each side arrives where it is at home, the others about him.
    private void Fetch(IEnumerable<Visitor> players)
    {
        foreach (var (index, player) in players.GroupBy(player => player.Nation).SelectMany(side => side.Index()))
        {
            var home = Zone.Plan.HomeOf(player.Nation);
            _world.Travel.Send(player, Zone, index == 0 ? home : Zone.FreeAbout(home, Orders.Beside(player, home)));
        }
    }

    private void LetFinish(Visitor player)
    {
        _busy.Add(player);
        Chat.Tell(player, "The event that you have joined begins. It takes you in when you are out of here. / Katıldığın etkinlik başlıyor. Buradan çıkınca seni içeri alır.");
    }

    // Or on the way there, as after a lost connection.
    private bool IsInAnother(Visitor player) =>
        player is { Peer: not null, Stage: Stage.Playing or Stage.Travelling, Zone.IsForSport: true } && player.Zone != Zone;

    private void FetchWhoIsFree()
    {
        var free = _busy.Where(player => player.Stage == Stage.Playing && !IsInAnother(player)).ToList();
        _busy.ExceptWith(free);
        Open(free);
    }

    private void Await(Visitor lost)
    {
        _lost[lost.Character] = (lost, _world.Now + KeptPlaces.Seconds);
        _world.Events.After(KeptPlaces.Seconds, this, CloseWhenDeserted);
    }

    private void Receive(Visitor visitor)
    {
        if (visitor.Zone.Number == _zone && IsOn)
        {
            _lost.Remove(visitor.Character);
            Welcome(visitor);
        }
        else if (_belated.Remove(visitor) && visitor.Zone.Number == _zone)
        {
            _prizes.GiveKept(visitor);
            _world.Events.SendHome(visitor);
        }
        CloseWhenDeserted();
    }

    private void Welcome(Visitor visitor)
    {
        _world.Vitals.Spare(visitor); // his client may still be loading
        Describe(visitor);
        if (Task is { } task)
            Chat.Tell(visitor, task);
    }

    private void CloseWhenDeserted()
    {
        if (IsOn && !Guests.Any() && _busy.Count == 0 && _lost.Values.All(lost => _world.Now >= lost.Until))
            Close();
    }

    // Those on the way there too.
    private IEnumerable<Visitor> Guests => _world.Players.InWorld.Where(player => player.Peer != null && player.Zone == Zone);

    private void Close()
    {
        _end = 0;
        _world.Events.Cancel(this);
        Ended?.Invoke();
        foreach (var (character, (lost, until)) in _lost)
        {
            if (lost.Zone == Zone && _world.Now < until) // else he had only signed up, or has given it up
                _prizes.Keep(character, lost, until);
        }
        _lost.Clear();
        _busy.Clear();
        foreach (var player in Guests.ToList())
        {
            if (player.Stage == Stage.Travelling)
            {
                _belated.Add(player);
                continue;
            }
            _prizes.GiveAtEnd(player);
            _world.Events.SendHome(player);
        }
        _prizes.Close();
        _world.BattleNews.Forget(Zone);
        _volunteers.Dismiss();
        _world.Monsters.Dismiss(Zone, Zone.Plan.Summons ?? []);
    }
}
