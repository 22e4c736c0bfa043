namespace Velquor.Practice.Server;

/// <summary>What skills a fighter has under way, and which of them work on it. Times are the world's.</summary>
internal sealed class SkillState
{
    public (Skill Skill, int Target, double Since)? Cast { get; set; }

    /// <summary>The last cast that a player was refused. He may let it go before he hears of that.</summary>
    public (Skill Skill, int Target)? Refused { get; set; }

    /// <summary>When the last cast was over, or should have been.</summary>
    public double FreeAt { get; set; }

    /// <summary>The skill whose shape a player has taken.</summary>
    public (uint Skill, double Until)? Form { get; set; }

    /// <summary>From when each skill may be used again.</summary>
    public Dictionary<uint, double> ReadyAt { get; } = [];

    public List<Flight> Flights { get; } = [];

    /// <summary>One of each type.</summary>
    public List<(Buff Buff, double Until)> Buffs { get; } = [];

    public List<LastingDose> Doses { get; } = [];

    /// <summary>The ailments that its player has been told of.</summary>
    public HashSet<byte> Ailments { get; } = [];

    public bool IsGiant => Buffs.Exists(entry => entry.Buff.Type == Buff.Size);

    public bool IsStunned => Buffs.Exists(entry => entry.Buff.Type == Buff.Stun);

    public int Guard => Buffs.Sum(entry => entry.Buff.Guard);

    public int MaxHealth => Buffs.Sum(entry => entry.Buff.MaxHealth);

    public int MaxMana => Buffs.Sum(entry => entry.Buff.MaxMana);

    public float Speed => Factor(buff => buff.SpeedPercent);

    public int Strengthen(int attack) => (int)(attack * Factor(buff => buff.AttackPercent));

    /// <summary>Ends what the fighter was doing, but not what works on it.</summary>
    public void Interrupt()
    {
        Cast = null;
        Flights.Clear();
    }

    private float Factor(Func<Buff, int> percent) =>
        Buffs.Aggregate(1f, (factor, entry) => percent(entry.Buff) == 0 ? factor : factor * percent(entry.Buff) / 100);

    /// <summary>Missiles that were paid for. A client reports the hit of each, and then the end of its flight.</summary>
    /// <param name="Reporter">The player whose client does that.</param>
    internal sealed record Flight(Skill Skill, Visitor Reporter, double Until)
    {
        public int Hits { get; set; }

        public int Ends { get; set; }
    }

    internal sealed record LastingDose(Dose Dose, Fighter Caster, double Since)
    {
        public int SecondsGiven { get; set; }
    }
}
