namespace Velquor.Protocol;

/// <summary>The sub-codes of <see cref="Packets.WIZ_USER_ACHIEVE"/>, in both directions.</summary>
public static class AchieveCode
{
    public const byte Completed = 1, Reward = 2, Details = 3, Summary = 4, Start = 6, Stop = 7, Failed = 8, Count = 9;
    public const byte CoverTitle = 16, SkillTitle = 17, NoCoverTitle = 18, NoSkillTitle = 19;

    /// <summary>The kind of achievement that has to be done within a time.</summary>
    public const byte TimedKind = 4;

    /// <summary>The achievements whose details are asked for at once.</summary>
    public const int MostDetails = 9;

    /// <summary>The sections, each with a count of its own in the summary.</summary>
    public const int Sections = 5;

    /// <summary>The statistics of the summary, and how many achievements it calls the newest.</summary>
    public const int Statistics = 5, Recent = 3;

    public static PacketWriter Of(byte subCode) => PacketWriter.Of(Packets.WIZ_USER_ACHIEVE).U8(subCode);
}
