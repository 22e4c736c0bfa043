namespace Velquor.Practice.Server;

/// <summary>Where a creature or person stands. The prototype is a row of the table of monsters or of people.</summary>
/// <param name="Nation">1 or 2; 3 for people of both nations; 0 for monsters that are everybody's enemies.</param>
/// <param name="Direction">In degrees; 0 for any.</param>
internal sealed record CreaturePlace(short Prototype, byte Nation, byte Level, double X, double Z, int Direction);
