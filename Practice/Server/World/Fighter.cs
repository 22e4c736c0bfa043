namespace Velquor.Practice.Server;

/// <summary>Whoever stands in a zone: a player or a creature.</summary>
internal abstract class Fighter
{
    /// <summary>Its number in the world: players have 1 to 2999, creatures 10001 to 32767.</summary>
    public ushort Id { get; set; }

    /// <summary>A player's is known from <see cref="Stage.Playing"/> on.</summary>
    public Zone Zone { get; set; } = null!;

    public abstract Spot Place { get; set; }

    public abstract byte Nation { get; }

    public abstract int Health { get; set; }

    public abstract int MaxHealth { get; }

    public abstract int Attack { get; }

    public abstract int Guard { get; }

    /// <summary>The player whom its deeds count for; null for monsters.</summary>
    public virtual Visitor? Player => null;

    public SkillState Skills { get; } = new();

    public bool IsAlive => Health > 0;

    /// <summary>The world's time from which it may strike again.</summary>
    public double NextBlow { get; set; }

    /// <summary>The world's time at which it last struck or was struck.</summary>
    public double LastFight { get; set; } = double.NegativeInfinity;

    public float DistanceTo(Fighter other) => Place.DistanceTo(other.Place);
}
