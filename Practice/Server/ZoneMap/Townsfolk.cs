namespace Velquor.Practice.Server;

/// <summary>Tells clients where the zone's people stand, and the monsters that quests are about: they lead players there.</summary>
[JoinsWorld]
internal sealed class Townsfolk
{
    private const byte Map = 15, List = 1, Granted = 0;

    private readonly HashSet<int> _hunted;

    public Townsfolk(GameWorld world)
    {
        _hunted = [.. world.Quests.All.Values.SelectMany(quest => quest.Steps).Select(step => step.Npc)];
        world.Mobile.Add(Map, List, Tell);
    }

    // Without kinds and names: the client has those by the prototype.
    private void Tell(Visitor visitor, Packet packet)
    {
        var people = visitor.Zone.Creatures.FindAll(npc => !npc.Breed.IsMonster && npc.Origin.Shape == 0 && npc.Id <= ushort.MaxValue);
        people.AddRange(HuntedNear(visitor));
        var answer = Extension.OfMobile(Map, List).U8(Granted).U8((byte)visitor.Zone.Number).U16((ushort)people.Count);
        foreach (var npc in people)
            answer.U16((ushort)npc.Id).I16(npc.Origin.Prototype).U8(0).Text16("").U16((ushort)npc.Place.X).U16((ushort)npc.Place.Z);
        visitor.Send(answer);
    }

    // The nearest of each kind.
    private IEnumerable<Creature> HuntedNear(Visitor visitor) => visitor.Zone.Creatures
        .Where(monster => monster is { Breed.IsMonster: true, Id: <= ushort.MaxValue } && _hunted.Contains(monster.Origin.Prototype))
        .OrderBy(visitor.DistanceTo).DistinctBy(monster => monster.Origin.Prototype);
}
