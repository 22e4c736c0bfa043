/*
 * Builds a repeatable scene for the measurements that need a whole world: a camera, a sun, skinned
 * characters and static parts, all from generated tubes and textures. The constructor makes the
 * meshes once and shares them among the characters and parts, and fills Skins and Parts for
 * callers to read or extend. Animate then turns the bones of each character before a frame, and
 * AddGround is an optional extra. Callers create it after Loop.Init. Indices and BonesOf are
 * public, so that the geometry and skinning can be worked out again outside the engine.
 */
using System.Numerics;

namespace Velquor.Bench.Engine;

/// <summary>Characters and static parts in rows before a camera, all in view, made of tubes of 112 triangles.</summary>
internal sealed class SampleWorld
{
    /// <summary>
    /// A tube has 8 * 8 = 64 vertices and 8 * 7 * 2 = 112 triangles. Bones must stay above the
    /// highest number from BonesOf: part 7 and vertex 63 give 49 + 7 + 1 = 57.
    /// </summary>
    public const int Bones = 60, Sides = 8, Rings = 8;
    private const int PartsOfCharacter = 8, Outfits = 10, Meshes = 149, Textures = 20;

    private readonly List<Entity[]> _skeletons = [];
    private readonly Material[] _materials = [.. Enumerable.Range(0, Textures).Select(Paint)];
    private int _frame;

    /// <summary>
    /// Runs before the field initializers of the first instance, so the types are registered by the
    /// time Paint looks for its shader.
    /// </summary>
    static SampleWorld() => ComponentTypes.Register(typeof(TessunGame).Assembly); // for its shaders

    public SampleWorld(int characters, int parts)
    {
        Camera = new Entity("camera") { Tag = "MainCamera", LocalPosition = new(0, 14, -22), LocalRotation = Num.Euler(25, 0, 0) }.Add<Camera>();
        (Camera.Clear, Camera.Background) = (ClearMode.Color, new Color(0.3f, 0.45f, 0.55f));
        Sun = new Entity("sun") { LocalRotation = Num.Euler(40, 60, 0) }.Add<Light>();
        Sun.Color = new Color(0.7f, 0.6f, 0.3f);
        SceneLook.Sky = new Color(0.5f, 0.6f, 0.7f);
        SceneLook.Equator = new Color(0.5f, 0.5f, 0.5f);

        Mesh[] skins = [.. Enumerable.Range(0, Outfits * PartsOfCharacter).Select(i => Tube(i % PartsOfCharacter, 0.25f, skinned: true))];
        // Characters stand 20 to a row, and every tenth wears the same outfit. Number 25 stands at
        // x = 5 * 1.8 - 17 = -8 and z = 1 * 2.5 - 2 = 0.5, and takes outfit 5, which is meshes 40
        // to 47.
        for (var i = 0; i < characters; i++)
            AddCharacter(new Vector3(i % 20 * 1.8f - 17, 0, i / 20 * 2.5f - 2), skins.AsSpan(i % Outfits * PartsOfCharacter, PartsOfCharacter), i);
        Mesh[] things = [.. Enumerable.Range(0, Meshes).Select(i => Tube(0, 0.6f + i % 7 * 0.1f, skinned: false))];
        // 149 and 20 have no common divisor, so a pair of mesh and material comes again only after
        // 149 * 20 = 2,980 parts. This keeps neighbours from being the same draw.
        for (var i = 0; i < parts; i++)
        {
            var part = new Entity("part") { LocalPosition = new Vector3(i % 50 * 0.8f - 20, 0, i / 50 * 0.8f) }.Add<MeshRenderer>();
            (part.Mesh, part.Shared) = (things[i % Meshes], _materials[i % Textures]);
            Parts.Add(part);
        }
    }

    public Camera Camera { get; }
    public Light Sun { get; }
    public List<SkinnedRenderer> Skins { get; } = [];
    public List<MeshRenderer> Parts { get; } = [];

    /// <summary>Two triangles for each vertex of a ring, between it and the next ring.</summary>
    public static int[] Indices { get; } =
    [
        .. from at in Enumerable.Range(0, Sides * (Rings - 1))
           let next = at - at % Sides + (at + 1) % Sides
           from index in new[] { at, at + Sides, next + Sides, at, next + Sides, next }
           select index,
    ];

    /// <summary>Which two bones move a vertex of a character's part, and the share of the second.</summary>
    public static (int First, int Second, float Share) BonesOf(int part, int vertex) =>
        (part * 7 + vertex / Sides, part * 7 + vertex / Sides + 1, vertex / Sides % 3 == 1 ? 0.5f : 0);

    /// <summary>Moves every bone of every character.</summary>
    public void Animate()
    {
        // The angle swings between -10 and 10 degrees, once in about 63 calls. Counting up first
        // gives each call a new angle, so the bones do not stand still from frame to frame.
        var turn = Num.Euler(MathF.Sin(++_frame * 0.1f) * 10, 0, 0);
        foreach (var bones in _skeletons)
            foreach (var bone in bones)
                bone.LocalRotation = turn;
    }

    /// <summary>Fills the view below the horizon, as the land does.</summary>
    public void AddGround()
    {
        var mesh = new Mesh();
        mesh.SetVertices([new(-200, 0, -50), new(-200, 0, 300), new(200, 0, 300), new(200, 0, -50)]);
        mesh.SetNormals([Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY]);
        mesh.SetUv(0, [new(0, 0), new(0, 90), new(100, 90), new(100, 0)]);
        mesh.SetIndices([0, 1, 2, 0, 2, 3], false);
        mesh.RecalcBox();
        var ground = new Entity("ground").Add<MeshRenderer>();
        ground.Mesh = mesh;
        ground.Shared = _materials[0];
        ground.Shadow = Shadow.Off;
    }

    private void AddCharacter(Vector3 place, ReadOnlySpan<Mesh> skins, int number)
    {
        var root = new Entity("character") { LocalPosition = place };
        // All bones hang directly from the root and not from one another, so a turn of one does
        // not move the next.
        Entity[] bones = [.. Enumerable.Range(0, Bones).Select(_ => new Entity("bone", root))];
        _skeletons.Add(bones);
        foreach (var mesh in skins)
        {
            var skin = new Entity("skin", root).Add<SkinnedRenderer>();
            skin.Mesh = mesh;
            // All skins of a character share this one array, which is also what Animate walks;
            // turning a bone moves each part that uses it.
            skin.Bones = bones;
            skin.Root = bones[0];
            // Skins grows with each pass, so the parts of a character take successive textures:
            // the first part of character 1 finds 8 skins and takes (1 + 8) % 20 = 9.
            skin.Shared = _materials[(number + Skins.Count) % Textures];
            Skins.Add(skin);
        }
    }

    private static Mesh Tube(int part, float height, bool skinned)
    {
        var vertices = Enumerable.Range(0, Sides * Rings).ToArray();
        var normals = Array.ConvertAll(vertices, i => new Vector3(MathF.Cos(i * MathF.Tau / Sides), 0, MathF.Sin(i * MathF.Tau / Sides)));
        var mesh = new Mesh { Name = $"{part}" };
        // The ring number is a whole division, its share of the height is not. Part 3 with a
        // height of 0.25 reaches from 0.75 to 1, so the parts of a character stack without gaps.
        mesh.SetVertices([.. vertices.Select(i => normals[i] * 0.25f + Vector3.UnitY * height * (part + i / Sides / (Rings - 1f)))]);
        mesh.SetNormals(normals);
        mesh.SetUv(0, [.. vertices.Select(i => new Vector2(i % Sides, i / Sides) / Sides)]);
        // The last side of a ring closes on its first vertex: for at = 7, next is 7 - 7 + 0 = 0.
        mesh.SetIndices(Indices, false);
        mesh.RecalcBox();
        if (!skinned)
            return mesh;
        mesh.BindPoses = [.. Enumerable.Repeat(Matrix4x4.Identity, Bones)];
        // Each vertex gets two weights even where the second is 0, because the counts below say 2
        // for all of them. Vertex 12 of part 2 lies in ring 1, so bones 15 and 16 have half each.
        var weights = vertices.Select(i => BonesOf(part, i)).SelectMany(b => new BoneWeight[] { new(b.First, 1 - b.Share), new(b.Second, b.Share) });
        mesh.SetWeights([.. vertices.Select(_ => (byte)2)], [.. weights]);
        return mesh;
    }

    private static Material Paint(int number)
    {
        const int side = 64, levels = 7;
        var texture = new Ombra.Texture(side, side, mips: levels) { Group = "World" };
        // Each level has a quarter of the bytes of the one before, from 16,384 down to 4, a single
        // pixel. The values end at 120 + 99 + 12 = 231 and so fit a byte.
        for (var level = 0; level < levels; level++)
            texture.Set([.. Enumerable.Range(0, 4 * side * side >> 2 * level)
                .Select(i => (byte)(120 + (number + 1) * (i % 4) * 37 % 100 + i % 13))], level);
        return new Material(Ombra.Shader.Find("Velquor/Object")) { Main = texture };
    }
}
