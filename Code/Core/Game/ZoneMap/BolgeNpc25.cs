namespace Velquor.Core;

/// <summary>An NPC of the zone: its number, kind (Tur), name (Ad) and place in metres. In English: "zone NPC".</summary>
/// <param name="IsGoal">Nobody stands there: an event is decided at this place.</param>
public readonly record struct BolgeNpc25(int Nid, byte Tur, string Ad, float X, float Z, bool IsGoal = false);
