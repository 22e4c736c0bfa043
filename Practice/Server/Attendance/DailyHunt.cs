namespace Velquor.Practice.Server;

/// <summary>A hunt that can be done once a day.</summary>
/// <param name="Name">In Turkish: clients translate it.</param>
/// <param name="Levels">The lowest and the highest level for it.</param>
internal sealed record DailyHunt(string Name, int Monster, ushort Count, byte[] Levels, byte Zone, Quest.Goods[] Rewards)
{
    /// <summary>How far a character is with one, as it is kept.</summary>
    internal sealed class Progress
    {
        public DateOnly Day { get; set; }

        public ushort Kills { get; set; }

        public bool IsRewarded { get; set; }
    }
}
