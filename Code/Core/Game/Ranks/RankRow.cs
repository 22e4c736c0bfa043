namespace Velquor.Core;

/// <summary>A row of the rankings by national points.</summary>
/// <param name="Nation">1 or 2: whose list it stands in.</param>
/// <param name="Rank">Its place there, from 1 on.</param>
/// <param name="Name">The character.</param>
/// <param name="Clan">Its clan, "" for none.</param>
/// <param name="Points">The national points.</param>
/// <param name="Tier">The sign of rank; -1 when it follows from the place.</param>
public readonly record struct RankRow(int Nation, int Rank, string Name, string Clan, long Points, int Tier);
