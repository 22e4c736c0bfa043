/*
 * Builds the creatures of zone.json, each with the picture that mob.csv or NPC.csv has for its
 * prototype. A prototype in neither table stops the construction with an exception.
 */
namespace Velquor.Practice.Server;

/// <summary>The zone in which everybody plays, and the creatures in it.</summary>
internal sealed class Zone
{
    private const int FirstCreature = 10001;

    public Zone(string folder)
    {
        var file = JsonFile.Read<ZoneFile>(Path.Combine(folder, "zone.json"));
        Number = file.Number;
        Weather = file.Weather;
        var monsters = Pictures(folder, "mob.csv");
        var people = Pictures(folder, "NPC.csv");
        // Ids follow the order of the file: the first creature is 10001, the third 10003. The last
        // argument is true for a prototype of mob.csv, which is also where Picture looks first.
        Creatures = [.. file.Creatures.Select((place, i) => new Creature((uint)(FirstCreature + i), place, Picture(place.Prototype), monsters.ContainsKey(place.Prototype)))];

        ushort Picture(short prototype) =>
            monsters.TryGetValue(prototype, out var picture) || people.TryGetValue(prototype, out picture)
                ? picture
                : throw new InvalidDataException($"zone.json places the creature {prototype}, which is in no table.");
    }

    /// <summary>The zone's number; the client's is ten times that.</summary>
    public ushort Number { get; }

    public Weather Weather { get; }

    public IReadOnlyList<Creature> Creatures { get; }

    /// <summary>
    /// A dwID that occurs twice makes ToDictionary throw, even across files, since TableFile.Read
    /// also takes those of the same name in folders below.
    /// </summary>
    private static Dictionary<short, ushort> Pictures(string folder, string table) =>
        TableFile.Read(Path.Combine(folder, table)).ToDictionary(row => (short)row["dwID"], row => (ushort)row["dwPictureID"]);

    private sealed record ZoneFile(ushort Number, Weather Weather, CreaturePlace[] Creatures);
}
