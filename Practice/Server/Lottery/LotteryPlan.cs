namespace Velquor.Practice.Server;

/// <summary>What the lottery takes and gives.</summary>
/// <param name="Cost">The price of a ticket in money.</param>
/// <param name="Most">How many can take part.</param>
internal sealed record LotteryPlan(uint Cost, uint[] Prizes, int Most, int Minutes);
