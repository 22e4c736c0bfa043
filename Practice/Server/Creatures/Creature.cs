using System.Numerics;

namespace Velquor.Practice.Server;

/// <summary>A monster, a person or a moving object of a zone. A monster that returns is another one, under a new number.</summary>
internal class Creature(CreaturePlace origin, Breed breed) : Fighter
{
    private const byte Monster = 1, Person = 2;
    private const byte Gate = 1;
    private const float HalfGateWidth = 2, HalfGateDepth = 0.2f;

    public CreaturePlace Origin { get; } = origin;

    public Breed Breed { get; } = breed;

    public Spot Home => new(Origin.X, Origin.Z);

    public override Spot Place { get; set; } = new(origin.X, origin.Z);

    public override byte Nation => Origin.Nation;

    public override int Health { get; set; } = breed.Health;

    public override int MaxHealth => Breed.Health;

    public override int Attack => Breed.Attack;

    public override int Guard => Breed.Guard;

    /// <summary>Where its step ends, and how fast it gets there.</summary>
    public (Spot Goal, float Speed) Step { get; set; } = (new(origin.X, origin.Z), 0);

    /// <summary>The world's time at which it takes another step or, when it is dead, is replaced.</summary>
    public double NextStep { get; set; }

    /// <summary>Of a dead monster: the next one is there.</summary>
    public bool IsReplaced { get; set; }

    public Visitor? Enemy { get; set; }

    /// <summary>Whoever has fought it since it last had peace, its enemy among them.</summary>
    public List<Visitor> Attackers { get; } = [];

    /// <summary>Of an object: a gate is open, a lift is up, an altar is in its place.</summary>
    public bool IsOpen { get; set; } = !origin.MovesWhenUsed;

    /// <summary>What a gate is to monsters while it is closed.</summary>
    public Wall? Barrier => Origin.EventType != Gate || IsOpen ? null : new Wall(
        Matrix3x2.CreateRotation(-float.DegreesToRadians(Origin.Direction)) * Matrix3x2.CreateTranslation(Origin.X, Origin.Z),
        new Vector2(HalfGateWidth, HalfGateDepth));

    protected virtual byte Type => 0;

    protected virtual ushort Size => Breed.Size;

    protected virtual ushort Picture => Origin.Shape != 0 ? Origin.Shape : Breed.Picture;

    protected virtual byte Level => Breed.Level;

    /// <summary>Whether it counts as a monster of a prototype.</summary>
    public bool CountsAs(int prototype) => prototype == Origin.Prototype || prototype == Breed.Like;

    /// <summary>Writes its number and its record.</summary>
    public PacketWriter Write(PacketWriter writer)
    {
        var isObject = Origin.Shape != 0;
        writer.U32(Id).I16(Origin.Prototype).U8(Breed.IsMonster ? Monster : Person).U16(Picture);
        writer.Skip(4).U8(Type).Skip(4).U16(Size);
        writer.U32(0).U32(0); // empty hands
        WriteName(writer);
        writer.U8(Nation).U8(Level).U16(Place.TenthsX).U16(Place.TenthsZ).U16(0);
        return writer.U32(IsOpen ? 1u : 0).U8(isObject ? (byte)1 : (byte)0).Skip(4).I16((short)(Origin.Direction / 2));
    }

    /// <summary>Writes the names of a creature whose type has any.</summary>
    protected virtual void WriteName(PacketWriter writer)
    {
    }
}
