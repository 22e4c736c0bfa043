namespace Velquor.Practice.Server;

/// <summary>A resident as "residents.json" describes it.</summary>
/// <param name="Way">It walks these places to and fro, and rests at the first.</param>
/// <param name="Hunts">Whether it fights a monster at the far end.</param>
/// <param name="Skill">What it casts at the far end, at the monster or else at itself; 0 for nothing.</param>
internal sealed record ResidentPlan(string Name, byte Race, ushort Class, byte Level, ushort Zone, Spot[] Way, bool Hunts = false, uint Skill = 0);
