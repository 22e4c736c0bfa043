/*
 * Joins the tables and the two JSON files into one dictionary when it is made, and then only looks
 * things up. Find gives null for an unknown prototype, while the indexer throws.
 */
namespace Velquor.Practice.Server;

/// <summary>The breeds of the realm by prototype: the client's tables of names, "monsters.json" and "lunges.json".</summary>
internal sealed class Breeds
{
    private readonly Dictionary<short, Breed> _breeds = [];

    public Breeds(string folder, ItemTable items)
    {
        var monsters = JsonFile.Read<Dictionary<short, Breed>>(Path.Combine(folder, "monsters.json"));
        var lunges = JsonFile.Read<Dictionary<ushort, float>>(Path.Combine(folder, "lunges.json"));
        // People get a picture and otherwise the defaults of Breed. The monsters come second, so
        // they win where a number is in both tables.
        foreach (var row in TableFile.Read(Path.Combine(folder, "NPC.csv")))
            _breeds[(short)row["dwID"]] = new Breed { Picture = (ushort)row["dwPictureID"] };
        foreach (var row in TableFile.Read(Path.Combine(folder, "mob.csv")))
        {
            var picture = (ushort)row["dwPictureID"];
            // A row that monsters.json lacks is left out. The lunge goes by picture, and falls
            // back to the monster's own value.
            if (monsters.TryGetValue((short)row["dwID"], out var monster))
                _breeds[(short)row["dwID"]] = monster with { Picture = picture, IsMonster = true, Lunge = lunges.GetValueOrDefault(picture, monster.Lunge) };
        }
        // Checked at loading, so that a wrong drop stops the start rather than a later kill.
        foreach (var item in monsters.Values.SelectMany(monster => monster.Drops.Keys))
        {
            if (!items.Has(item))
                throw new InvalidDataException($"monsters.json drops the item {item}, which is in no table.");
        }
    }

    public Breed? Find(short prototype) => _breeds.GetValueOrDefault(prototype);

    public Breed this[short prototype] =>
        _breeds.GetValueOrDefault(prototype) ?? throw new InvalidDataException($"The creature {prototype} is in no table, or not in monsters.json.");
}
