using System.Reflection;

namespace Velquor.Practice.Server;

/// <summary>The running realm: its zones, its time, and the features that act on them. Each feature reaches the others through it.</summary>
internal sealed class GameWorld
{
    private const double TickSeconds = 0.1, SecondsBetweenSaves = 30;

    // By name, so that each start goes alike.
    private static readonly Type[] s_joining =
    [
        .. typeof(GameWorld).Assembly.GetTypes().Where(type => type.IsDefined(typeof(JoinsWorldAttribute), false))
            .OrderBy(type => type.Name, StringComparer.Ordinal),
    ];

    private readonly Dictionary<Type, object> _joined;
    private readonly List<Zone> _zones;
    private readonly TimeProvider _clock;
    private readonly long _opened;
    private readonly HashSet<string> _faults = [];
    private double _lastTick, _lastSave;

    public GameWorld(Realm realm, Players players, ClanStore clans, TimeProvider clock, Random dice)
    {
        Realm = realm;
        Players = players;
        players.Attempt = Attempt;
        Dice = dice;
        _clock = clock;
        _opened = clock.GetTimestamp();
        _zones = [.. realm.Zones.Select(plan => new Zone(plan, realm.WallsOf(plan)))];
        Names = new CharacterNames(this);
        Sheet = new CharacterSheet(realm.Items);
        Sky = new Sky(this, clock.GetLocalNow().Date);
        Notices = new Notices(this, JsonFile.Read<NoticePlan>(Path.Combine(realm.Folder, "notices.json")));
        Premiums = new Premiums(this, clock);
        Travel = new Travel(this);
        Events = new Events(this);
        Objects = new ZoneObjects(this);
        Monsters = new Monsters(this);
        Fights = new Fights(this);
        Magic = new Magic(this);
        Vitals = new Vitals(this);
        Growth = new Growth(this);
        Bags = new Bags(this);
        Loot = new Loot(this);
        Boxes = new Boxes(this);
        Wear = new Wear(this);
        Chat = new Chat(this);
        Clans = new Clans(this, clans);
        ClanBoard = new ClanBoard(this);
        Alliances = new Alliances(this);
        Parties = new Parties(this);
        Trades = new Trades(this);
        Stalls = new Stalls(this);
        NpcTalk = new NpcTalk(this);
        Forge = new Forge(this);
        Shops = new Shops(this);
        BuyBack = new BuyBack(this);
        Inn = new Inn(this);
        VipStorage = new VipStorage(this);
        SystemInventory = new SystemInventory(this);
        Post = new Post(this);
        Store = new PowerUpStore(this);
        Refunds = new StoreRefunds(this);
        Challenges = new Challenges(this);
        Reports = new Reports(this);
        BattleNews = new BattleNews(this);
        Quests = new Quests(this);
        Pets = new Pets(this);
        Kingdoms = new Kingdoms(this);
        Sieges = new Sieges(this);
        Vanguards = new Vanguards(this);
        Achievements = new Achievements(this);
        Attendance = new Attendance(this);
        Lottery = new Lottery(this);
        ClassMaster = new ClassMaster(this);
        KickOut = new KickOut(this);
        Devices = new TrustedDevices(this);
        Tickets = new SupportTickets(this);
        SealCodes = new SealCodes(this);
        _joined = s_joining.ToDictionary(type => type, Make);
        foreach (var zone in Zones)
        {
            foreach (var place in zone.Plan.Creatures)
                Monsters.Spawn(zone, place);
        }
        Opened?.Invoke();
    }

    /// <summary>All features are there, and nobody has come yet.</summary>
    public event Action? Opened;

    /// <summary>The realm ends. All players have left, and what they have is kept after this.</summary>
    public event Action? Closing;

    /// <summary>Ten times a second, for what goes on by itself.</summary>
    public event Action? Ticked;

    /// <summary>The seconds that the realm has run since it opened, whatever becomes of date and time.</summary>
    public double Now => _clock.GetElapsedTime(_opened).TotalSeconds;

    public DateTimeOffset Date => _clock.GetUtcNow();

    /// <summary>The date and time where the server stands.</summary>
    public DateTime LocalTime => _clock.GetLocalNow().DateTime;

    public Random Dice { get; }

    public MobileChannel Mobile { get; } = new();

    public TryingWords TryingWords { get; } = new();

    public Realm Realm { get; }

    public Players Players { get; }

    public CharacterNames Names { get; }

    public IReadOnlyList<Zone> Zones => _zones;

    public CharacterSheet Sheet { get; }

    public Sky Sky { get; }

    public Notices Notices { get; }

    public Premiums Premiums { get; }

    public Travel Travel { get; }

    public Events Events { get; }

    public ZoneObjects Objects { get; }

    public NpcTalk NpcTalk { get; }

    public Forge Forge { get; }

    public Shops Shops { get; }

    public BuyBack BuyBack { get; }

    public Inn Inn { get; }

    public VipStorage VipStorage { get; }

    public SystemInventory SystemInventory { get; }

    public Post Post { get; }

    public PowerUpStore Store { get; }

    public StoreRefunds Refunds { get; }

    public Challenges Challenges { get; }

    public Reports Reports { get; }

    public BattleNews BattleNews { get; }

    public Quests Quests { get; }

    public Pets Pets { get; }

    public Kingdoms Kingdoms { get; }

    public Sieges Sieges { get; }

    public Vanguards Vanguards { get; }

    public Achievements Achievements { get; }

    public Attendance Attendance { get; }

    public Lottery Lottery { get; }

    public KickOut KickOut { get; }

    public TrustedDevices Devices { get; }

    public SupportTickets Tickets { get; }

    public SealCodes SealCodes { get; }

    public Monsters Monsters { get; }

    public Fights Fights { get; }

    public Magic Magic { get; }

    public Vitals Vitals { get; }

    public Growth Growth { get; }

    public ClassMaster ClassMaster { get; }

    public Bags Bags { get; }

    public Loot Loot { get; }

    public Boxes Boxes { get; }

    public Wear Wear { get; }

    public Chat Chat { get; }

    public Clans Clans { get; }

    public ClanBoard ClanBoard { get; }

    public Alliances Alliances { get; }

    public Parties Parties { get; }

    public Trades Trades { get; }

    public Stalls Stalls { get; }

    /// <summary>The one object of a feature that has joined, or that is a property.</summary>
    public object FeatureOf(Type type) =>
        _joined.GetValueOrDefault(type) ?? Array.Find(typeof(GameWorld).GetProperties(), property => property.PropertyType == type)?.GetValue(this)
        ?? throw new InvalidOperationException($"The world has no {type.Name}. Let it join with [JoinsWorld].");

    /// <summary>The zone of a number, the first if it has more rooms.</summary>
    public Zone? ZoneOf(int number) => Zones.FirstOrDefault(zone => zone.Number == number);

    /// <summary>Adds a room to a zone: the same land for its clients, but nobody sees there who is in the others.</summary>
    public Zone AddRoom(Zone like)
    {
        var room = new Zone(like.Plan, Realm.WallsOf(like.Plan));
        _zones.Add(room);
        return room;
    }

    public void Tick()
    {
        // A test may set its clock back.
        var seconds = Math.Abs(Now - _lastTick);
        if (seconds < TickSeconds)
            return;
        _lastTick = Now;
        foreach (var zone in Zones)
        {
            Attempt(() => Monsters.Tick(zone, (float)seconds));
            Attempt(() => Magic.Tick(zone));
        }
        Attempt(Vitals.Tick);
        Attempt(Sky.Tick);
        Attempt(Loot.Tick);
        AttemptAll(Ticked);

        // What a player was told is saved at once. This is for where it has walked since.
        if (Now - _lastSave < SecondsBetweenSaves)
            return;
        _lastSave = Now;
        Players.SaveAll();
    }

    public void Close() => AttemptAll(Closing);

    /// <summary>Does what no message asks for. When it fails, perhaps at every moment, the realm goes on for all, and the log tells it once.</summary>
    public void Attempt(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            if (_faults.Add(e.StackTrace ?? e.Message))
                Log.error("the realm goes on after {}", e);
        }
    }

    private void AttemptAll(Action? steps)
    {
        foreach (var step in Delegate.EnumerateInvocationList(steps))
            Attempt(step);
    }

    // What goes wrong in a constructor comes out as it is.
    private object Make(Type feature) => Activator.CreateInstance(feature, BindingFlags.DoNotWrapExceptions, null, [this], null)!;
}
