/*
 * Reads a zone's source into lists of rivers, ponds, placings, sowings and the like, and refuses
 * with a fault what breaks its rules. The first line must be "zone" and is read before the others,
 * because it gives the size and middle from which they count their places. Each later line then
 * goes through Read, which adds to the lists or replaces the colours or hills. Places are moved
 * from the middle to the corner as they are read, so users of the plan need not do so.
 */
using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>What the source of a zone says; "zones.md" explains it. There places count from its middle, here from its corner.</summary>
internal sealed class ZonePlan
{
    private const int LeastPoints = 33, MostPoints = 513;

    /// <exception cref="SourceFault">The source has something that it cannot have.</exception>
    public ZonePlan(string file, string text, ThingCatalog things)
    {
        Name = Path.GetFileNameWithoutExtension(file);
        var lines = KitLine.Parse(file, text);
        Head = lines is [{ Kind: "zone" } first, ..] ? first : throw new SourceFault(file, 1, "a zone begins with \"zone\"");
        Head.AllowOptions("points", "middle", "dense", "tile", "sky", "maps", "stage", "rough");
        // Points bound the tiles, so a side has one more of them than tiles: 257 passes as 256 +
        // 1, while 256 fails because 255 is no power of two.
        Points = (int)Head.Number("points");
        if (Points is < LeastPoints or > MostPoints || !BitOperations.IsPow2(Points - 1))
            throw Head.Fault($"\"points\" is a power of two and one more, from {LeastPoints} to {MostPoints}");
        // Needs Points, since Size is worked out from it.
        Middle = Head.Pair("middle", new Vector2(Size / 2));
        // Without "tile" the first name is taken; an unknown name gives -1 and is refused below.
        Tile = Array.IndexOf(TilePictures.Names, Head.Text("tile") ?? TilePictures.Names[0]);
        if (Tile < 0)
            throw Head.Fault($"the tiles are {string.Join(" and ", TilePictures.Names)}");
        // Only now are Middle, Size and Dense ready, which these lines and the sowing rules use.
        foreach (var line in lines.Skip(1))
            Read(line, things);
    }

    public string Name { get; }

    /// <summary>The first line, with the options of the whole zone.</summary>
    public KitLine Head { get; }

    public int Points { get; }

    public float Size => (Points - 1) * GtdFile.TileSize;

    public Vector2 Middle { get; }

    /// <summary>Within this distance of the middle the ground is painted finely.</summary>
    public float Dense => Head.Number("dense", Size);

    public int Tile { get; }

    /// <summary>How uneven level ground is: 1 as a meadow, 0 as a floor.</summary>
    public float Roughness => Head.Number("rough", usual: 1);

    /// <summary>
    /// Stays at the default colours when the source has no "colors" line.
    /// </summary>
    public GroundColors Colors { get; private set; } = new();

    /// <summary>How far from the middle the hills begin, where they have risen, and how high.</summary>
    public (float From, float To, float Height) Hills { get; private set; } = (0, 1, 0);

    public List<Trail> Rivers { get; } = [];

    public List<Trail> Paths { get; } = [];

    public List<Oval> Ponds { get; } = [];

    public List<Oval> Rises { get; } = [];

    /// <summary>Where nothing is sown.</summary>
    public List<Oval> Clearings { get; } = [];

    public List<Placing> Placings { get; } = [];

    public List<SowingRule> Sowings { get; } = [];

    public List<Flight> Birds { get; } = [];

    private void Read(KitLine line, ThingCatalog things)
    {
        switch (line.Kind)
        {
            case "colors":
                Colors = GroundColors.Read(line);
                break;
            case "hills":
                line.AllowOptions("from", "to", "height");
                // "to" must exceed "from", as it does in the initial 0 and 1, so the width of the
                // slope is never 0 or less.
                Hills = (line.Number("from"), line.Number("to"), line.Number("height"));
                if (Hills.To <= Hills.From)
                    throw line.Fault("\"to\" lies beyond \"from\"");
                break;
            // Each group is x, z and half the width. Two are needed to make one stretch, and
            // corners may lie outside of the zone, as they are not checked by Inside.
            case "river" or "path":
                if (line.Groups.Length < 2)
                    throw line.Fault($"a {line.Kind} needs two places");
                (line.Kind == "river" ? Rivers : Paths).Add(new Trail(line.Rows(3).Select(row => new Vector3(Middle + new Vector2(row), row[2]))));
                break;
            // Each group is x, z, two radii and the depth or height.
            case "pond" or "rise":
                (line.Kind == "pond" ? Ponds : Rises).AddRange(line.Rows(5).Select(row => OvalOf(line, row, row[4])));
                break;
            case "clear":
                Clearings.AddRange(line.Rows(4).Select(row => OvalOf(line, row, 0)));
                break;
            case "put":
                line.Allow(["y", "id"]);
                // An id of 0 marks mere scenery, so a thing with an event type must bring one of
                // at least 1.
                if (things.Find(line).EventType != 0 && line.Number("id") < 1)
                    throw line.Fault($"\"{line.Name}\" needs an \"id\", by which the server moves it");
                Placings.AddRange(line.Rows(2).Select(row => PlacingOf(line, things.Find(line), row)));
                break;
            case "sow":
                // The rule gets this plan while it is still being built, and may read only what
                // the first line gave.
                Sowings.Add(new SowingRule(line, things.Find(line), this));
                break;
            case "birds":
                // Only the middle of the circle must lie in the zone; the radius may reach beyond
                // it.
                Birds.AddRange(line.Rows(5).Select(row => new Flight(things.Find(line), Inside(line, row), row[2], row[3], row[4])));
                break;
            default:
                throw line.Fault($"a zone knows no \"{line.Kind}\"");
        }
    }

    /// <summary>
    /// Radii of 0 are refused because Oval.Reach divides by them.
    /// </summary>
    private Oval OvalOf(KitLine line, float[] row, float height) =>
        row[2] > 0 && row[3] > 0 ? new Oval(Inside(line, row), new Vector2(row[2], row[3]), height) : throw line.Fault("a radius is above 0");

    /// <summary>
    /// A third number turns the thing and a fourth sizes it; left out, they are 0 and 1.
    /// </summary>
    private Placing PlacingOf(KitLine line, Thing thing, float[] row) =>
        new(thing, Inside(line, row), row.ElementAtOrDefault(2), row.Length > 3 ? row[3] : 1)
            { Y = line.List("y")?[0], EventId = (int)line.Number("id") };

    private Vector2 Inside(KitLine line, float[] row) =>
        Middle + new Vector2(row) is var at && Contains(at)
            ? at
            : throw line.Fault(FormattableString.Invariant($"{row[0]} {row[1]} lies outside of the zone"));

    /// <summary>
    /// The near edges belong to the zone and the far ones do not: with a Size of 512, 0 is inside
    /// and 512 is outside.
    /// </summary>
    public bool Contains(Vector2 at) => at.X >= 0 && at.Y >= 0 && at.X < Size && at.Y < Size;
}
