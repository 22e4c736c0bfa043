namespace Velquor.Practice.Server;

/// <summary>What a character has done in the realm, as it is kept.</summary>
internal sealed class Deeds
{
    public double SecondsPlayed { get; set; }

    public uint MonstersKilled { get; set; }

    public uint PlayersDefeated { get; set; }

    public uint Deaths { get; set; }

    /// <summary>The achievements that it has begun or completed.</summary>
    public SortedDictionary<ushort, AchievementProgress> Achievements { get; init; } = [];

    /// <summary>The achievements that it completed last, the newest first.</summary>
    public List<ushort> Newest { get; init; } = [];

    /// <summary>The title before its name, and that whose bonuses count; 0 for none.</summary>
    public ushort CoverTitle { get; set; }

    public ushort SkillTitle { get; set; }
}
