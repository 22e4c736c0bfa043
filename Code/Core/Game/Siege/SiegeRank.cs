namespace Velquor.Core;

/// <summary>A clan's place in the ranking of a siege.</summary>
public readonly record struct SiegeRank(int Rank, string Clan, int Kills);
