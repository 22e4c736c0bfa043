namespace Velquor.Practice.Server;

/// <summary>
/// A dungeon of the monster stones. Of the broods that its plan summons, the one whose level is nearest to that of the stone's user lives there,
/// grown or shrunk to just his. The last of a brood is its chief, who has the reward; once he has fallen, the dungeon closes.
/// </summary>
internal sealed class StoneDungeon : ZoneEvent
{
    public const int Lasts = 300, SecondsToLoot = 30;

    private const byte TimeLeft = 5;

    private readonly GameWorld _world;
    private byte _level, _brood;
    private Creature? _chief;

    public StoneDungeon(GameWorld world, ushort zone) : base(world, MonsterStones.Word, zone, Lasts)
    {
        _world = world;
        world.Fights.Died += (fallen, _) =>
        {
            if (fallen != _chief)
                return;
            Zone.Players.ForEach(player => Chat.Tell(player,
                $"The master of this place has fallen. Take what is his: the way down closes in {SecondsToLoot} seconds. / Buranın efendisi devrildi. Ganimetini al: yol {SecondsToLoot} saniye sonra kapanacak."));
            EndIn(SecondsToLoot);
        };
    }

    /// <param name="level">Of whoever uses the stone.</param>
    public void Open(byte level, IEnumerable<Visitor> players)
    {
        _level = level;
        _brood = Zone.Plan.Summons!.Select(place => BreedOf(place).Level).MinBy(own => Math.Abs(own - level));
        Open(players);
    }

    protected override string Farewell(Visitor visitor) => "The way down has closed. / Aşağı inen yol kapandı.";

    protected override void Summon(CreaturePlace place)
    {
        if (BreedOf(place) is var breed && breed.Level == _brood)
            _chief = _world.Monsters.Spawn(Zone, place, breed.AtLevel(_level));
    }

    protected override void Describe(Visitor visitor) => visitor.Send(PacketWriter.Of(Packets.WIZ_KELVARET).U8(TimeLeft).U16(SecondsLeft));

    private Breed BreedOf(CreaturePlace place) => _world.Realm.Breeds[place.Prototype];
}
