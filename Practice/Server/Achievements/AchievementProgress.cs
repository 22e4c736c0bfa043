namespace Velquor.Practice.Server;

/// <summary>How far a character is with an achievement, as it is kept.</summary>
internal sealed class AchievementProgress
{
    public ushort Count { get; set; }

    /// <summary>One of <see cref="AchieveState"/>.</summary>
    public byte State { get; set; }
}
