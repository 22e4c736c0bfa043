namespace Velquor.Practice.Server;

/// <summary>Where a creature, a person or a moving object stands. The prototype is a row of the table of monsters or of people.</summary>
/// <param name="Nation">1 or 2; 3 for people of both nations; 0 for monsters that are everybody's enemies.</param>
/// <param name="Direction">In degrees; 0 for any.</param>
/// <param name="Shape">For an object, the id of its shape in the zone.</param>
/// <param name="EventType">For an object, what it is: 1 a gate, 9 an altar, 12 a lift, 15 what is only looked at.</param>
internal sealed record CreaturePlace(short Prototype, float X, float Z, byte Nation = 0, int Direction = 0, ushort Shape = 0, byte EventType = 0)
{
    private const byte Altar = 9, Sight = 15;

    /// <summary>Whether using it opens or closes it, or sends it up or down.</summary>
    public bool MovesWhenUsed => EventType is not (Altar or Sight);
}
