namespace Velquor.Practice.Server;

/// <summary>Tells clients where the zone's people stand, the monsters that quests are about, and the goals of an event: they lead players there.</summary>
[JoinsWorld]
internal sealed class Townsfolk
{
    private const byte Map = 15, List = 1, Granted = 0;

    // No creature has such a number, nor this prototype.
    private const ushort FirstGoal = 65_000;
    private const short Nobody = 0;

    private readonly HashSet<int> _hunted;

    public Townsfolk(GameWorld world)
    {
        _hunted = [.. world.Quests.All.Values.SelectMany(quest => quest.Steps.Select(step => step.Npc).Concat(quest.Hunts.SelectMany(hunt => hunt.Monsters)))];
        world.Mobile.Add(Map, List, Tell);
    }

    // Without kinds and names: the client has those by the prototype.
    private void Tell(Visitor visitor, Packet packet)
    {
        var people = visitor.Zone.Creatures.FindAll(npc => !npc.Breed.IsMonster && npc.Origin.Shape == 0 && npc.Id <= ushort.MaxValue);
        people.AddRange(HuntedNear(visitor));
        var (name, goals) = visitor.Zone.Event is { IsOn: true } contest ? contest.Goals : ("", []);
        var answer = Extension.OfMobile(Map, List).U8(Granted).U8((byte)visitor.Zone.Number).U16((ushort)(people.Count + goals.Count));
        foreach (var npc in people)
            answer.U16((ushort)npc.Id).I16(npc.Origin.Prototype).U8(0).Text16("").U16((ushort)npc.Place.X).U16((ushort)npc.Place.Z);
        foreach (var (number, goal) in goals.Index())
            answer.U16((ushort)(FirstGoal + number)).I16(Nobody).U8(0).Text16(name).U16((ushort)goal.X).U16((ushort)goal.Z);
        visitor.Send(answer);
    }

    // The nearest of each kind.
    private IEnumerable<Creature> HuntedNear(Visitor visitor) => visitor.Zone.Creatures
        .Where(monster => monster is { Breed.IsMonster: true, Id: <= ushort.MaxValue } && _hunted.Contains(monster.Origin.Prototype))
        .OrderBy(visitor.DistanceTo).DistinctBy(monster => monster.Origin.Prototype);
}
