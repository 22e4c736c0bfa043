namespace Velquor.Core;

/// <summary>A name on the board of the nation's notables.</summary>
/// <param name="Kind">Which place of the board it takes.</param>
/// <param name="Name">The character.</param>
/// <param name="Clan">Its clan, "" for none.</param>
public sealed record VoteEntry(int Kind, string Name, string Clan);
