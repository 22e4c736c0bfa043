namespace Velquor.Practice.Server;

/// <summary>A hunt that can be done once a day.</summary>
/// <param name="Name">In Turkish: clients translate it.</param>
/// <param name="From">The lowest level for it.</param>
/// <param name="To">The highest level for it.</param>
internal sealed record DailyHunt(string Name, int Monster, ushort Count, byte From, byte To, byte Zone, Quest.Goods[] Rewards)
{
    /// <summary>How far a character is with one, as it is kept.</summary>
    internal sealed class Progress
    {
        public DateOnly Day { get; set; }

        public ushort Kills { get; set; }

        public bool IsRewarded { get; set; }
    }
}
