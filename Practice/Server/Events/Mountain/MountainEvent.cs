namespace Velquor.Practice.Server;

/// <summary>
/// The event on the mountain: both nations hunt its beasts, each of which brings a piece. After some of them their chief comes down,
/// who is worth several and ends it.
/// </summary>
internal sealed class MountainEvent : ZoneEvent
{
    private const byte Scores = 3;
    private const uint Elapsing = 10;
    private const ushort Lasts = 300, SecondsToLoot = 20;
    private const int BeforeTheChief = 8, ForTheChief = 5;
    private const float Sight = 200;

    private readonly GameWorld _world;
    private readonly uint[] _pieces = new uint[2];
    private readonly int[] _blows = new int[2];
    private Creature? _chief;

    public MountainEvent(GameWorld world) : base(world, "mountain", 87, Lasts)
    {
        _world = world;
        world.Fights.Died += Count;
        world.Fights.HealthChanged += (wounded, change, hunter) => _blows[hunter.Nation - 1] -= IsOn && wounded == _chief ? Math.Min(change, 0) : 0;
    }

    /// <summary>The nation that has more pieces, 0 for a draw.</summary>
    public byte Winner => _pieces[0] == _pieces[1] ? (byte)0 : _pieces[0] > _pieces[1] ? (byte)1 : (byte)2;

    // They go to the nearest beast, and all to the chief as soon as he is there.
    protected override Orders Orders => new(
        resident => Orders.Nearest(resident, _chief is { IsAlive: true } ? [_chief] : Zone.Creatures, Sight),
        resident => (Orders.Beside(resident, Zone.Plan.HomeOf(resident.Nation)), Orders.Run));

    // Who comes amid it hears how it stands, too.
    protected override string Task => Wording.Join(
        $"Each beast has a piece for your nation. After {BeforeTheChief} their chief comes down, who has {ForTheChief}. / Her hayvan ulusuna bir parça getirir. {BeforeTheChief} parçadan sonra reisleri iner, onda {ForTheChief} parça var.",
        _pieces.Any(pieces => pieces > 0) ? $"{Tally}." : "");

    protected override void Begin()
    {
        Array.Clear(_pieces);
        Array.Clear(_blows);
        _chief = null;
    }

    // The chief comes later.
    protected override void Summon(CreaturePlace place)
    {
        if (!BreedOf(place).IsUnique)
            Bring(place);
    }

    protected override void Describe(Visitor visitor)
    {
        visitor.Send(Timer(Elapsing).U16(Lasts).U16((ushort)(Lasts - SecondsLeft)));
        visitor.Send(Standing);
    }

    protected override bool? HasWon(Visitor visitor) => Winner == visitor.Nation;

    private string Tally => $"Dorvask {_pieces[0]}, Vantiel {_pieces[1]}";

    private PacketWriter Standing => Event(Scores).U32(_pieces[0]).U32(_pieces[1]);

    private void Count(Fighter fallen, Fighter killer)
    {
        if (!IsOn || fallen.Zone != Zone || fallen is not Creature { Breed.IsMonster: true } || killer.Player is not { } hunter
            || (_chief is { IsAlive: false } && fallen != _chief))
            return;

        // The chief goes to those who have hurt him most, not to whom the last blow was left.
        if (fallen == _chief)
            _pieces[_blows[0] >= _blows[1] ? 0 : 1] += ForTheChief;
        else
            _pieces[hunter.Nation - 1]++;
        Zone.Tell(Standing);
        if (fallen == _chief)
        {
            Tell($"Old Hoarfrost has fallen! {Tally}. / Koca Kırağı devrildi! {Tally}.");
            EndIn(SecondsToLoot);
        }
        else if (_chief == null && _pieces.Sum(pieces => pieces) >= BeforeTheChief)
        {
            _chief = Bring(Zone.Plan.Summons!.First(place => BreedOf(place).IsUnique));
            Tell($"Old Hoarfrost comes down! {Tally}. / Koca Kırağı iniyor! {Tally}.");
        }
        else
        {
            Tell($"A piece for {hunter.Character.Name}. {Tally}. / {hunter.Character.Name} bir parça buldu. {Tally}.");
        }
    }

    private Breed BreedOf(CreaturePlace place) => _world.Realm.Breeds[place.Prototype];

    private Creature Bring(CreaturePlace place) => _world.Monsters.Spawn(Zone, place, BreedOf(place).AtLevel(Level));

    private void Tell(string news) => Zone.Players.ForEach(player => Chat.Tell(player, news));
}
