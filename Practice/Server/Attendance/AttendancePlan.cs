namespace Velquor.Practice.Server;

/// <summary>The rewards for coming every day: one for each day of the month on which a character comes, and those for 15, 20 and 25 of them.</summary>
internal sealed record AttendancePlan(uint[] Days, uint[] Cumulative);
