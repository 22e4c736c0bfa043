/*
 * Reads the realm's files once, in the constructor, and then hands them out through properties
 * without setters. The order there matters: the items come before the breeds and the new
 * characters, which are built from them, and the zones before the new characters, who begin in the
 * first one listed. Walls are the exception: WallsOf reads them when first asked.
 */
namespace Velquor.Practice.Server;

/// <summary>The realm as its files describe it.</summary>
internal sealed class Realm
{
    private readonly Dictionary<string, Wall[]> _walls = [];

    public Realm(string folder)
    {
        Folder = folder;
        Info = JsonFile.Read<RealmInfo>(Path.Combine(folder, "realm.json"));
        Items = new ItemTable(Path.Combine(folder, "Item_Org.csv"));
        // A zone whose Also is [22, 23] becomes three plans that differ only in Number.
        Zones = [.. JsonFile.Read<ZonePlan[]>(Path.Combine(folder, "zones.json"))
            .SelectMany(zone => (IEnumerable<ZonePlan>)[zone, .. (zone.Also ?? []).Select(number => zone with { Number = number })])];
        Skills = new SkillTable(folder);
        Breeds = new Breeds(folder, Items);
        NewCharacters = new NewCharacters(folder, Items, Zones[0].Number);
        foreach (var ferry in Zones.SelectMany(zone => zone.Ferries))
        {
            if (!Zones.Any(zone => zone.Number == ferry.Zone))
                throw new InvalidDataException($"zones.json has a ferry to the zone {ferry.Zone}, which it does not describe.");
        }
    }

    /// <summary>Where its files and the sources of the game's tables lie.</summary>
    public string Folder { get; }

    public RealmInfo Info { get; }

    public ItemTable Items { get; }

    public ZonePlan[] Zones { get; }

    public SkillTable Skills { get; }

    public Breeds Breeds { get; }

    public NewCharacters NewCharacters { get; }

    public Wall[] WallsOf(ZonePlan zone)
    {
        if (zone.Land == null)
            return [];
        // Kept by land, not by zone number, so zones made through Also share one reading.
        if (!_walls.TryGetValue(zone.Land, out var walls))
            _walls[zone.Land] = walls = WallFile.Read(Path.Combine(Folder, "zones"), zone.Land);
        return walls;
    }
}
