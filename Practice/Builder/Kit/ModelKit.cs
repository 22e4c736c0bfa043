/*
 * Sorts source lines into paints and named models, then turns a model into one mesh by making,
 * placing and joining a piece for each line. Get keeps shaded meshes of full detail, while the
 * public Make builds a new one at any detail. Both go through the private Make, which calls Piece
 * for the shape and Add for its place, paints and joints; a "use" line leads from Piece back into
 * Make. One Random runs through that whole walk, so the order of its draws is part of how a model
 * looks.
 */
using System.Collections.Concurrent;
using System.Numerics;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>Reads the sources of models and makes their meshes. Many threads may ask at once.</summary>
internal sealed class ModelKit
{
    private const int MaxNesting = 16, Seed = 7;

    /// <summary>
    /// The words that every kind of piece may have; Piece passes them to Allow along with those of
    /// the kind.
    /// </summary>
    private static readonly string[] s_placing = ["at", "turn", "size", "both", "row", "around", "loose"];
    private static readonly Matrix4x4 s_mirror = Matrix4x4.CreateScale(-1, 1, 1);

    /// <summary>
    /// Filled only by the constructor and just read afterwards, so threads can share it without a
    /// lock.
    /// </summary>
    private readonly Dictionary<string, List<KitLine>> _models = [];
    /// <summary>
    /// Threads that race may each create a Lazy, but only the stored one is run, so a mesh is baked
    /// once. It also keeps an exception: a model that failed fails again in the same way.
    /// </summary>
    private readonly ConcurrentDictionary<(string, bool), Lazy<KitMesh>> _shaded = [];

    /// <summary>The models of all sources in a folder.</summary>
    /// <exception cref="SourceFault">A source has something that it cannot have.</exception>
    public ModelKit(string folder) : this(KitLine.ReadFolder(folder))
    {
    }

    public ModelKit(IEnumerable<KitLine> lines)
    {
        List<KitLine>? model = null;
        foreach (var line in lines)
        {
            if (line.Kind == "paint")
                Palette.Add(line);
            else if (line.Kind != "model")
                (model ?? throw line.Fault($"\"{line.Kind}\" stands before the first model")).Add(line);
            else if (!_models.TryAdd(line.Name, model = []))
                throw line.Fault($"there are two models \"{line.Name}\"");
        }
    }

    public Palette Palette { get; } = new();

    public bool Has(string name) => _models.ContainsKey(name);

    /// <summary>All that the meshes of some models depend on, as a text: the paints, their lines and those of the models that they use.</summary>
    /// <param name="names">Those that no model has are passed over.</param>
    public string SourceOf(IEnumerable<string> names)
    {
        var models = names.Where(Has).Distinct().ToList();
        // The list grows while it is walked, which also reaches models used by used ones. Except
        // leaves out those already listed, so models that use each other still come to an end.
        for (var i = 0; i < models.Count; i++)
            models.AddRange([.. _models[models[i]].Where(line => line.Kind == "use").Select(line => line.Name).Where(Has).Except(models)]);
        return string.Join('\n',
            Palette.Lines.Select(line => $"{line}").Concat(models.Select(name => $"{name}\n{string.Join('\n', _models[name])}")));
    }

    /// <summary>A model with its shades baked. All who ask get the same mesh: don't change it.</summary>
    /// <param name="name">Its name in the sources.</param>
    /// <param name="onGround">Whether it stands on the ground, which darkens its foot.</param>
    public KitMesh Get(string name, bool onGround = true) => _shaded.GetOrAdd((name, onGround), _ => new Lazy<KitMesh>(() =>
    {
        var mesh = Make(name, Detail.Full);
        return new Shading(mesh, onGround).Apply(mesh);
    })).Value;

    /// <summary>A new mesh of a model, with no other shades than those of its rings.</summary>
    /// <exception cref="InvalidDataException">There is no such model.</exception>
    public KitMesh Make(string name, Detail detail) =>
        Make(_models.GetValueOrDefault(name) ?? throw new InvalidDataException($"There is no model \"{name}\"."), detail, new Random(Seed), 0);

    private KitMesh Make(List<KitLine> model, Detail detail, Random random, int nesting)
    {
        var mesh = new KitMesh();
        foreach (var line in model)
        {
            if (line.Kind == "joints")
            {
                AddJoints(mesh, line);
                continue;
            }
            // A count and the step between copies.
            var row = line.List("row", least: 4) ?? [1, 0, 0, 0];
            var around = line.List("around") ?? [1];
            // "around 6" turns by 60 degrees each time; "around 3 20" puts copies at 0, 20 and 40.
            var step = around.Length > 1 ? around[1] : 360 / around[0];
            // With both words, the copies step and turn together: a row of 3 with 4 around gives
            // 12 along a spiral, not a grid.
            for (var i = 0; i < row[0] * around[0]; i++)
            {
                // Made anew for each copy, so that each gets its own random shape.
                var piece = Piece(line, detail, random, nesting);
                // InCube draws even when nothing is loose. Leaving it out then would change all
                // random shapes that follow.
                var tilt = line.Vector("turn") + random.InCube() * line.Number("loose");
                var at = line.Vector("at") + new Vector3(row.AsSpan(1)) * i;
                var tint = line.Number("loose") > 0 ? random.Between(-.11f, .11f) : 0;
                // Applied from left to right: the turn of "around" comes after the move, so it
                // swings the piece about the model's origin.
                Add(mesh, piece, line,
                    Matrix4x4.CreateScale(line.Vector("size", 1)) * Turn(tilt) * Matrix4x4.CreateTranslation(at) * Turn(0, i * step, 0), tint);
            }
        }
        return mesh;
    }

    private KitMesh Piece(KitLine line, Detail detail, Random random, int nesting)
    {
        switch (line.Kind)
        {
            case "loft" or "beam" or "ball":
                line.Allow([.. s_placing, .. Loft.Words]);
                // The seed is drawn before Make can find the loft too small, so later pieces get
                // the same draws at each detail.
                return Loft.Make(line, Palette, detail, random.Next(999));
            case "tuft" or "leaves":
                line.Allow([.. s_placing, .. PlantCards.Words]);
                return PlantCards.Make(line, Palette, random);
            case "use":
                line.Allow(s_placing);
                var model = _models.GetValueOrDefault(line.Name) ?? throw line.Fault($"there is no model \"{line.Name}\"");
                // Depth alone reveals a loop: 16 uses inside each other work, and the next one
                // throws.
                return nesting < MaxNesting ? Make(model, detail, random, nesting + 1) : throw line.Fault($"\"{line.Name}\" uses itself");
            default:
                throw line.Fault($"a model knows no \"{line.Kind}\"");
        }
    }

    private void Add(KitMesh mesh, KitMesh piece, KitLine line, Matrix4x4 place, float tint)
    {
        var swaps = Palette.Swaps(line);
        // The first word with "@" names the joint. It holds just for corners that have none yet,
        // so a binding inside a used model wins over that of the "use" line.
        var binding = Array.Find(line.Head, word => word[0] == '@') is { } joint ? Binding.Parse(joint, line) : default;
        var dressed = piece.With(corner => corner with
        {
            Paint = swaps.GetValueOrDefault(corner.Paint, corner.Paint),
            Binding = corner.Binding.Joint == null ? binding : corner.Binding,
            V = corner.Paint.IsCard ? corner.V : corner.V + tint,
        });
        mesh.Joints.AddRange(piece.Joints.Select(rest => rest with { At = Vector3.Transform(rest.At, place) }));
        mesh.Add(dressed, place);
        if (line.Has("both"))
            mesh.Add(dressed, place * s_mirror, corner => corner with { Binding = corner.Binding.Mirrored() });
    }

    private static void AddJoints(KitMesh mesh, KitLine line)
    {
        var joints = line.Groups.Select(words => words.Length == 5
            ? new RestJoint(words[0], words[1], new Vector3(line.Numbers(words, least: 3)))
            : throw line.Fault($"\"{string.Join(' ', words)}\" is not a name, a parent and a place")).ToList();
        if (line.Has("both"))
            joints.AddRange(joints.ConvertAll(joint =>
                new RestJoint(Binding.OtherSide(joint.Name), Binding.OtherSide(joint.Parent), Vector3.Transform(joint.At, s_mirror))));
        foreach (var joint in joints)
        {
            // The first joint of a mesh is the root, whose parent isn't checked.
            if (mesh.Joints.Count > 0 && !mesh.Joints.Exists(other => other.Name == joint.Parent))
                throw line.Fault($"the parent of \"{joint.Name}\" must stand before it");
            mesh.Joints.Add(joint);
        }
    }
}
