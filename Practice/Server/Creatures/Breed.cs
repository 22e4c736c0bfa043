namespace Velquor.Practice.Server;

/// <summary>What all creatures of a prototype have in common. Left as it is, it describes a person.</summary>
internal sealed record Breed
{
    /// <summary>The row of the looks.</summary>
    public ushort Picture { get; init; }

    public bool IsMonster { get; init; }

    /// <summary>The prototype of those whom it is a weaker or stronger one of; null for none.</summary>
    public short? Like { get; init; }

    /// <summary>In per cent.</summary>
    public ushort Size { get; init; } = 100;

    /// <summary>How far ahead of its middle its blow reaches, in units, at its usual size.</summary>
    public float Lunge { get; init; } = 1.1f;

    public byte Level { get; init; } = 40;

    public int Health { get; init; } = 1000;

    public int Attack { get; init; }

    public int Guard { get; init; }

    public uint Experience { get; init; }

    /// <summary>It attacks whoever comes nearer than this.</summary>
    public float Sight { get; init; }

    /// <summary>From its death to the next one of its kind.</summary>
    public double SecondsToReturn { get; init; } = 18;

    /// <summary>No other comes after it.</summary>
    public bool IsUnique { get; init; }

    /// <summary>What it casts at its enemy; 0 for nothing.</summary>
    public uint Skill { get; init; }

    public int Money { get; init; }

    /// <summary>The chance of each item, in per cent.</summary>
    public Dictionary<uint, int> Drops { get; init; } = [];

    /// <summary>The same creature as it is at another level.</summary>
    public Breed AtLevel(byte level)
    {
        const float AtBirth = 6; // levels' worth of strength that even the youngest have
        var (share, growth) = ((level + AtBirth) / (Level + AtBirth), (float)level / Level);
        return this with
        {
            Level = level,
            Health = (int)(Health * share),
            Attack = (int)(Attack * share),
            Guard = (int)(Guard * share),
            Money = (int)(Money * share),
            Experience = (uint)(Experience * growth * growth), // as what a level takes
        };
    }
}
