/*
 * Builds the objects of a zone from its plan. The constructor does the work: it darkens the ground
 * under the placings, turns large things into shapes with collision and lamps, and joins the small
 * ones into one shape for each square of the map. Files then packs up the lists that it filled.
 * Since the ground changes here, it has to be written after this constructor has run.
 */
using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>Puts the things of a plan on its ground and sows its plants: the object file with its collision, and the lights.</summary>
internal sealed class ZoneObjects
{
    public const float LightRange = 9;

    private const int TurnKeys = 8;

    private readonly ZonePlan _plan;
    private readonly ZoneGround _ground;
    private readonly ThingFiles _things;
    private readonly List<Q7Shape> _shapes = [];
    private readonly List<Vector3> _collision = [];
    private readonly List<DataFile> _meshes = [];
    private readonly GloFile _lights = new();

    /// <summary>Also darkens the ground under what stands on it.</summary>
    public ZoneObjects(ZonePlan plan, ZoneGround ground, ModelKit kit, ThingFiles things)
    {
        _plan = plan;
        _ground = ground;
        _things = things;
        var small = new List<Placing>();
        // The seed of a rule is its index, so moving a rule within the plan changes its seed.
        // SelectMany is lazy: sowing begins once the plan's own placings have darkened the ground.
        foreach (var placing in plan.Placings.Concat(plan.Sowings.SelectMany((rule, seed) => rule.Sow(ground, seed))))
        {
            ground.Darken(placing);
            if (placing.Thing.IsSmall)
                small.Add(placing);
            else
                Add(placing, Foot(placing));
        }
        foreach (var square in small.GroupBy(placing => Vector2.Truncate(placing.At / OpdFile.CellMainSize)))
            AddGrowth(square.Key, square, kit);
    }

    public IEnumerable<DataFile> Files()
    {
        var objects = new OpdFile { Name = _plan.Name, MapWidth = _plan.Size, MapLength = _plan.Size };
        (objects.Shapes, objects.CollisionVertices) = ([.. _shapes], [.. _collision]);
        objects.FillCells();
        return [new DataFile(LandFiles.OfZone(_plan.Name, "opd"), objects.ToArray()),
            new DataFile(LandFiles.OfZone(_plan.Name, "glo"), _lights.ToArray()), .. _meshes];
    }

    /// <summary>
    /// At is flat, so its Y is the zone's z. A height given by the placing goes before that of the
    /// ground.
    /// </summary>
    private Vector3 Foot(Placing placing) => new(placing.At.X, placing.Y ?? _ground.Height(placing.At), placing.At.Y);

    /// <summary>
    /// Adds one shape, then calls itself for the companions. These keep the turn, size and event id
    /// of the placing, but stand at their offset within the first thing. They become shapes of
    /// their own even if they are small.
    /// </summary>
    private void Add(Placing placing, Vector3 at)
    {
        var (thing, place) = (placing.Thing, Place(at, placing.Turn, placing.Size));
        var shape = new Q7Shape
        {
            Name = thing.Name,
            Position = at,
            Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, placing.Turn * Degree),
            Scale = new Vector3(placing.Size),
            Parts = _things.PartsOf(thing),
        };
        if (thing.EventType != 0)
        {
            shape.TypeFlags |= Q7Shape.TypeExtra;
            shape.EventType = thing.EventType;
            shape.EventID = placing.EventId;
        }
        if (thing.SecondsATurn > 0)
            shape.RotKey = Spin(shape.Rotation, thing.SecondsATurn);
        _shapes.Add(shape);
        // Collision is one list for the whole zone, three corners to a face, so the corners are
        // moved into the zone here and must keep their order.
        _collision.AddRange(thing.Collision.Select(corner => Vector3.Transform(corner, place)));
        _lights.Lights.AddRange(thing.Glows.Where(glow => glow.Reach > 0).Select(glow => Lamp(Vector3.Transform(glow.At, place), glow.Color, glow.Reach)));
        foreach (var (other, offset) in thing.Companions)
            Add(placing with { Thing = other }, Vector3.Transform(offset, place));
    }

    /// <summary>
    /// Eight keys, 45 degrees apart, make one turn; a ninth would equal the first and is left out.
    /// At 4 seconds a turn this plays 2 keys a second. The spin stands on the right of the product
    /// and so acts first, about the thing's own z, with the facing after it.
    /// </summary>
    private static Q7AnimKey Spin(Quaternion facing, float seconds) => new(TurnKeys / seconds,
        Enumerable.Range(0, TurnKeys).Select(key => facing * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, key * MathF.Tau / TurnKeys)).ToArray());

    /// <summary>A light that falls to a quarter at the end of its range.</summary>
    public static GloFile.Light Lamp(Vector3 at, Vector3 color, float reach = LightRange) => new()
    {
        Name = "lamp",
        Position = at,
        LightPosition = at,
        Diffuse = new Color4(color.X, color.Y, color.Z, 1),
        Range = reach,
        Att0 = 1,
        Att2 = 3 / (reach * reach),
        On = true,
    };

    private void AddGrowth(Vector2 square, IEnumerable<Placing> plants, ModelKit kit)
    {
        var middle = (square + new Vector2(.5f)) * OpdFile.CellMainSize;
        var at = new Vector3(middle.X, _ground.Height(middle), middle.Y);
        var joined = new KitMesh();
        // Plants are joined relative to the middle of the square, which becomes the shape's
        // position. Their turn and size go into the mesh, so the shape needs neither. Of a plant
        // the first model is taken.
        foreach (var plant in plants)
            joined.Add(kit.Get(plant.Thing.Models[0].Model), Place(Foot(plant) - at, plant.Turn, plant.Size));
        var parts = new List<Q7SPart>();
        foreach (var (texture, kind, mesh) in joined.Parts())
        {
            var name = $"{_plan.Name}_{(int)square.X}_{(int)square.Y}_{parts.Count}";
            _meshes.Add(new DataFile(LandFiles.MeshOf(name), mesh.ToPMeshFile(name).ToArray()));
            parts.Add(ThingFiles.Part(name, texture, kind));
        }
        // The name is a mark: ZoneMap leaves out the shapes that bear it.
        _shapes.Add(new Q7Shape { Name = LandFiles.GrowthPrefix, Position = at, Parts = [.. parts] });
    }
}
