namespace Velquor.Practice.Server;

/// <summary>The hourly contest in the chaos zone, as the realm's file has it.</summary>
/// <param name="From">The hour of the day at which it begins.</param>
/// <param name="To">The hour at which it ends.</param>
/// <param name="Prizes">What the places of each nation get.</param>
internal sealed record HourlyPlan(byte From, byte To, HourlyPlan.Reward[] Prizes)
{
    /// <summary>How many of each nation get something.</summary>
    public byte Top => Prizes.Length == 0 ? (byte)0 : Prizes.Max(prize => prize.Last);

    /// <param name="First">The first of the places that get it.</param>
    /// <param name="Last">The last of them.</param>
    internal sealed record Reward(byte First, byte Last, uint Item, ushort Count = 1);
}
