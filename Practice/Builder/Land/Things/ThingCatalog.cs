/*
 * Turns source lines into things that are looked up by name. A "thing" line opens a thing, and the
 * lines after it, up to the next such line, go to Read, which adds walls, models, glows and
 * companions to it. Names are checked against what has been read so far, and a line that does not
 * fit throws its own fault.
 */
using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>All things that zones may hold.</summary>
internal sealed class ThingCatalog
{
    /// <summary>A lamp that reaches no farther lights nothing; the water still shows it.</summary>
    public const float LanternReach = 2;

    private readonly OrderedDictionary<string, Thing> _things = [];

    /// <exception cref="SourceFault">The source has something that it cannot have.</exception>
    public ThingCatalog(IEnumerable<KitLine> lines, ModelKit kit)
    {
        Kit = kit;
        var heads = new List<KitLine>();
        foreach (var line in lines)
        {
            if (line.Kind != "thing")
                Read(heads.Count > 0 ? Find(heads[^1]) : throw line.Fault($"\"{line.Kind}\" stands before the first thing"), line);
            else if (_things.TryAdd(line.Name, new Thing(line)))
                heads.Add(line);
            else
                throw line.Fault($"there are two things \"{line.Name}\"");
        }
        // This waits for the last line, since a part may come anywhere below its head. A thing
        // without parts takes the model of its own name, at pivot zero.
        foreach (var head in heads.Where(head => Find(head).Models.Count == 0))
            Find(head).Models.Add((ModelOf(head), default));
    }

    public ModelKit Kit { get; }

    public IEnumerable<Thing> All => _things.Values;

    /// <summary>The thing that a line names.</summary>
    public Thing Find(KitLine line) => _things.GetValueOrDefault(line.Name) ?? throw line.Fault($"there is no thing \"{line.Name}\"");

    private string ModelOf(KitLine line) => Kit.Has(line.Name) ? line.Name : throw line.Fault($"there is no model \"{line.Name}\"");

    private void Read(Thing thing, KitLine line)
    {
        switch (line.Kind)
        {
            case "wall":
                // A sixth number is the cut of the corners; left out, it is 0 and the wall keeps
                // four corners.
                foreach (var row in line.Rows(5))
                    thing.AddWall(new Vector2(row[0], row[1]), new Vector2(row[2], row[3]), row[4], row.ElementAtOrDefault(5));
                break;
            case "roof":
                foreach (var row in line.Rows(6))
                    thing.AddRoof(new Vector2(row[0], row[1]), new Vector2(row[2], row[3]), row[4], row[5]);
                break;
            case "deck":
                var edges = Array.ConvertAll(line.Rows(4), row => new Vector4(row));
                // Neighbouring edges share a deck: three rows give two decks, and one row gives
                // none.
                foreach (var (near, far) in edges.Zip(edges.Skip(1)))
                    thing.AddDeck(near, far);
                break;
            case "part":
                thing.Models.AddRange(Places(line).Select(at => (ModelOf(line), at)));
                break;
            case "glow" or "lantern" or "light":
                // The reach decides what ZoneObjects makes of it: 9 or 2 also gives a lamp, while
                // 0 leaves just the halo.
                var reach = line.Kind switch { "light" => ZoneObjects.LightRange, "lantern" => LanternReach, _ => 0 };
                thing.Glows.AddRange(Places(line).Select(at => (at, Kit.Palette.Find(line.Name, line).Color, reach)));
                break;
            case "fire":
                thing.Fires.AddRange(Places(line));
                break;
            case "with":
                // Find knows just the things read so far, so a companion has to stand higher up in
                // the source. With the test for itself this rules out circles, which
                // ZoneObjects.Add would follow without end.
                var other = Find(line) != thing ? Find(line) : throw line.Fault("a thing cannot come with itself");
                thing.Companions.AddRange(Places(line).Select(at => (other, at)));
                break;
            default:
                throw line.Fault($"a thing knows no \"{line.Kind}\"");
        }
    }

    private static IEnumerable<Vector3> Places(KitLine line) => line.Rows(3).Select(row => new Vector3(row));
}
