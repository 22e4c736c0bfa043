namespace Velquor.Practice.Server;

/// <summary>Tells the zone map of small screens where the zone's people stand.</summary>
[JoinsWorld]
internal sealed class Townsfolk
{
    private const byte Map = 15, List = 1, Granted = 0;

    public Townsfolk(GameWorld world) => world.Mobile.Add(Map, List, Tell);

    // Without kinds and names: the client has those by the prototype.
    private static void Tell(Visitor visitor, Packet packet)
    {
        var people = visitor.Zone.Creatures.FindAll(npc => !npc.Breed.IsMonster && npc.Origin.Shape == 0 && npc.Id <= ushort.MaxValue);
        var answer = Extension.OfMobile(Map, List).U8(Granted).U8((byte)visitor.Zone.Number).U16((ushort)people.Count);
        foreach (var npc in people)
            answer.U16((ushort)npc.Id).I16(npc.Origin.Prototype).U8(0).Text16("").U16((ushort)npc.Place.X).U16((ushort)npc.Place.Z);
        visitor.Send(answer);
    }
}
