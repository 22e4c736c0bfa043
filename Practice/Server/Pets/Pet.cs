namespace Velquor.Practice.Server;

/// <summary>A pet that is out. Those who see it take it for a person, so nobody can attack it but monsters.</summary>
internal sealed class Pet(Visitor owner, PetLife life, PetKind kind, ItemTable things)
    : Creature(new CreaturePlace(Named, owner.Place.X, owner.Place.Z, owner.Nation), s_breed)
{
    // The client knows the name of such a creature from its record.
    private const short Named = 511;
    private const byte TypeNamed = 15;

    private static readonly Breed s_breed = new();

    public Visitor Owner { get; } = owner;

    public PetLife Life { get; } = life;

    public PetKind Kind { get; } = kind;

    public PetMode Mode { get; set; } = PetMode.Defence;

    /// <summary>What it was told to do, and to whom. Without a skill it strikes.</summary>
    public (Skill? Skill, Fighter Target)? Order { get; set; }

    /// <summary>When no wall stood between it and its owner, or whom it was told to go to, for the last time.</summary>
    public double LastFreeWay { get; set; }

    /// <summary>When it last brought its owner an item.</summary>
    public double LastFind { get; set; }

    /// <summary>When its owner last read that it is too hungry to obey.</summary>
    public double ToldOfHunger { get; set; } = double.NegativeInfinity;

    /// <summary>When it may next tell that its owner cannot carry what it finds.</summary>
    public double NextComplaint { get; set; }

    public int Mana { get; set; }

    /// <summary>The health that its owner has been told of.</summary>
    public int ToldHealth { get; set; }

    public int MaxMana => 40 + 10 * Life.Level;

    public override Visitor? Player => Owner;

    public override int MaxHealth => 150 + 30 * Life.Level;

    public override int Attack => AttackAt(Life.Level) + Carried.Sum(thing => thing.Damage);

    public override int Guard => 5 + 2 * Life.Level + Carried.Sum(thing => thing.Defence);

    protected override byte Type => TypeNamed;

    protected override ushort Size => Kind.Size;

    protected override ushort Picture => Kind.Picture;

    protected override byte Level => Life.Level;

    private IEnumerable<ItemTable.Kind> Carried => Life.Items.OfType<Item>().Select(item => things[item.Number]);

    public static int AttackAt(int level) => 20 + 4 * level;

    protected override void WriteName(PacketWriter writer) => writer.Text16(Owner.Character.Name).Text16(Life.Name);
}
