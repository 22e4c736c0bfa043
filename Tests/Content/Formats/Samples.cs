/*
 * Builds small, valid objects of the content formats for the tests to write, read back and damage.
 * Methods build on one another: a plug contains the progressive mesh, terrains and light maps are
 * filled from the vertex and texture helpers, and objects from shapes. A call creates a new
 * object, so a test may change its sample without disturbing another. Values are mostly uneven or
 * distinct, which makes a swapped, skipped or defaulted field show up in a comparison. Many tests
 * rely on exact names, sizes and counts given here, so a change can shift the file offsets they
 * use.
 */
using System.Numerics;

namespace Velquor.Tests.Content.Formats;

/// <summary>A small file of every kind, with something in each of its parts.</summary>
internal static class Samples
{
    /// <summary>
    /// The first argument differs from the one in Turns, 30 against 15, so that a mix-up of the two
    /// kinds of key would show.
    /// </summary>
    public static Q7AnimKey Vectors(params Vector3[] keys) => new(30, keys);

    public static Q7AnimKey Turns() => new(15, [Quaternion.Identity, new Quaternion(0, 1, 0, 0)]);

    /// <summary>
    /// The bytes count up from 0, and side 8 uses 0 to 255 exactly once; a larger side would wrap
    /// around. The format takes 2 bytes a pixel, so side 4 gives a level of 32 bytes, which the
    /// light map offsets are computed from.
    /// </summary>
    public static Q7TextureFile Texture(int side = 4) =>
        TextureFileWriter.Pack("tile", [.. Enumerable.Range(0, side * side * 4).Select(i => (byte)i)], side, side, D3DFormat.A4R4G4B4, mips: false);

    public static Q7Material Material() => Q7Material.Default with { Power = 0.5f, RenderFlags = Q7Material.DoubleSided | Q7Material.AlphaBlending };

    /// <summary>
    /// One triangle with three corners of its own. MeshFileTests passes these arrays to Solid and
    /// expects the indices 0, 1, 2 back.
    /// </summary>
    public static Q7MeshFile Mesh() => new()
    {
        Positions = [Vector3.Zero, Vector3.UnitX, Vector3.UnitY],
        Normals = [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
        UVs = [Vector2.Zero, Vector2.UnitX, Vector2.UnitY],
        Indices = [0, 1, 2],
    };

    /// <summary>A square that collapses to one triangle and then to nothing.</summary>
    public static Q7PMeshFile ProgressiveMesh() => new()
    {
        Name = "square",
        Positions = [Vector3.Zero, Vector3.UnitX, Vector3.One, Vector3.UnitY],
        Normals = [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
        UVs = [Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY],
        Indices = [0, 1, 0, 0, 0, 0],
        MinVertices = 2,
        MinIndices = 0,
        Collapses = [new(3, 2, 1, 0, 0, true), new(3, 1, 1, 2, 0, false)],
        IndexChanges = [2, 4, 5],
        Lods = [new(5, 4), new(20, 2)],
    };

    public static Q7VMeshFile CollisionMesh() => new() { Name = "wall", Vertices = [Vector3.Zero, Vector3.UnitX, Vector3.UnitY], Indices = [0, 1, 2] };

    /// <summary>
    /// A tree with a branch and three levels: pelvis holds spine and leg, and spine holds head.
    /// Position, orientation, rotation and scale keys are spread over the joints, so that each kind
    /// is present on one joint and missing on others.
    /// </summary>
    public static Q7JointFile Skeleton()
    {
        var root = new Q7Joint { Name = "pelvis", KeyPos = Vectors(Vector3.Zero, Vector3.One, Vector3.UnitX), KeyOrient = Turns() };
        var spine = new Q7Joint { Name = "spine", Position = Vector3.UnitY, KeyRot = Turns() };
        spine.Add(new Q7Joint { Name = "head", Scale = new Vector3(2) });
        root.Add(spine);
        root.Add(new Q7Joint { Name = "leg", KeyScale = Vectors(Vector3.One) });
        return new Q7JointFile(root);
    }

    /// <summary>
    /// The first animation sets little beyond its name and end, the second fills the optional
    /// fields too. Their frames adjoin without overlap, 30 and then 31.
    /// </summary>
    public static Q7AnimFile Animations() => new()
    {
        Anims = { new() { Name = "idle", FrameEnd = 30 }, new() { Name = "strike", FrameStart = 31, FrameEnd = 60, PlugTraceStart = 40, BlendFlags = 1, Strike0 = 45 } },
    };

    /// <summary>
    /// The empty second part name is there on purpose: a reader or writer that dropped empty
    /// entries would change the count. The joint ranges are set through the indexer, which leaves
    /// the places not named as the constructor made them.
    /// </summary>
    public static Q7ChrFile Character() => new()
    {
        Name = "guard",
        CollisionMesh = "guard.q7vmesh",
        JointFile = "guard.q7joint",
        PartFiles = { "body.q7cpart", "" },
        PlugFiles = { "sword.q7cplug" },
        AnimFile = "guard.q7anim",
        JointPartStarts = { [1] = 1 },
        JointPartEnds = { [0] = 1, [1] = 3 },
        FxPlugFile = "guard.q7fxplug",
        CollisionSkinFile = "guard.q7cskins",
    };

    public static Q7CPartFile Part() => new() { Name = "body", Reserved = 7, Material = Material(), TextureFile = "body.dxt", SkinsFile = "body.q7cskins" };

    /// <summary>
    /// Three positions share two texture coordinates, so positions and coordinates need separate
    /// index lists: corners 1 and 2 both use coordinate 1. The skin vertices cover one joint
    /// without weights, two joints with weights that add up to 1, and no joint at all.
    /// </summary>
    public static Q7Skin Skin() => new()
    {
        Name = "body0",
        FaceCount = 1,
        Positions = [Vector3.Zero, Vector3.UnitX, Vector3.UnitY],
        Normals = [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
        FaceVertexIndices = [0, 1, 2],
        UVs = [Vector2.Zero, Vector2.One],
        FaceUVIndices = [0, 1, 1],
        SkinVertices = [new(Vector3.Zero, [3]), new(Vector3.UnitX, [0, 1], [0.25f, 0.75f]), new(Vector3.UnitY, [])],
    };

    /// <summary>
    /// Fills place 1 and leaves place 0 as constructed, so that a skin moved to the wrong place
    /// would be noticed.
    /// </summary>
    public static Q7CPartSkinsFile Skins() => new() { Name = "body", Skins = { [1] = Skin() } };

    /// <summary>
    /// Carries a whole progressive mesh inside it, so a change to the mesh layout changes the bytes
    /// of this file as well.
    /// </summary>
    public static CPlugFile Plug() => new()
    {
        Name = "sword",
        PlugType = 1,
        JointIndex = 12,
        Position = Vector3.UnitZ,
        RotD3D = Matrix4x4.CreateRotationX(1),
        Material = Material(),
        MeshFile = "sword.q7pmesh",
        TextureFile = "sword.dxt",
        TraceStep = 5,
        TraceColor = 0x80FF0000,
        Trace0 = 0.1f,
        Trace1 = 1.5f,
        FxMesh = ProgressiveMesh(),
    };

    /// <summary>
    /// The parts differ in name and joint, "hand0" with 0 and "hand1" with 1, so their order can be
    /// checked. With parts at 0 the plug stays empty.
    /// </summary>
    public static Q7FxPlugFile EffectPlug(int parts = 2)
    {
        var plug = new Q7FxPlugFile { Name = "glow" };
        for (var i = 0; i < parts; i++)
            plug.Parts.Add(new Q7FxPlugPart { Name = "hand" + i, FxbFile = @"fx\glow.fxb", JointIndex = i, OffsetPos = Vector3.One });
        return plug;
    }

    /// <summary>
    /// Holds one part of each of four kinds, in slots 0, 2, 3 and 25. The gaps matter: a part must
    /// be found again by its slot and not by its place in the list.
    /// </summary>
    public static FxbFile Effect() => new()
    {
        Life0 = 3,
        Velocity = 1.5f,
        Static = true,
        Parts =
        {
            new FxParticleData
            {
                // Switches are set beside the data of the same purpose, such as ChangeColor with
                // two ColorKeys and Gather with a GatherPoint.
                Slot = 0, StartTime = 0.5f, Life = 2, HideTime = 1, ShowTime = 2, NumTex = 4, TexName = @"fx\spark", Alpha = true, RenderFlags = 0x101,
                NumParticle = 20, SizeMin = 1, SizeMax = 2, LifeMax = 3, CreateDelay = 0.1f, NumCreate = 2, EmitType = FxEmitType.Gather, GatherPoint = Vector3.UnitY,
                ChangeColor = true, ColorKeys = [0xFFFFFFFF, 0x00FF0000], AnimKey = true, ShapeFile = "ring.q7shape", YAxisFix = true, Ext9 = [10, 40],
            },
            new FxBoardData { Slot = 2, Version = 5, BaseVersion = 1, Alpha = true, SizeX = 2, Rot = Matrix4x4.CreateRotationZ(2), ScaleAccelY = 3 },
            new FxMeshData { Slot = 3, ShapeFile = "ring.q7shape", TextureMoveDir = -1, ScaleAccel = Vector3.One, HasUnitScale = true, ShapeFile2 = "ring2.q7shape" },
            new FxBottomBoardData { Slot = 25, SizeX = 4, SizeZ = 5, Gap = 0.2f, Ext3 = 1, TexName2 = "bright" },
        },
    };

    /// <summary>
    /// A stride of 12 must go with scrambled set to true, because loading refuses it in the older
    /// layout, where patch records have 8 bytes. The water version decides whether the pond has its
    /// extra value.
    /// </summary>
    public static GtdFile Terrain(bool scrambled = false, int stride = 8, int waterVersion = 0)
    {
        // 17 grid points make 16 cells a side and 2 × 2 patches, which is why PatchExtra has four
        // values.
        const int size = 17;
        var ground = GtdFile.FromHeights("Field", size, [.. Enumerable.Range(0, size * size).Select(i => i % 7 * 0.5f)]);
        ground.Name = scrambled ? null : "Field";
        ground.NewFormat = scrambled;
        ground.PatchStride = stride;
        ground.WaterVersion = waterVersion;
        if (stride == 12)
            ground.PatchExtra = [1, 2, 3, 4];
        ground.GrassFileName = "Grass.grs";
        ground.TileSources = ["earth.gtt", "rock.gtt"];
        // With two tiles, index 2 is the first that names no texture; a test of cell textures uses
        // it.
        ground.Tiles = [new(0, 0), new(1, 2)];
        // The 12 vertices stand for 3 rows of 4. That makes 3 × 2 cells of two triangles, or 36
        // indices.
        ground.Rivers.Add(new GtdRiver { Vertices = Water(12), IndexCount = 36, Texture = "river.dxt" });
        // 9 vertices at a width of 3 make 2 × 2 cells and so 8 triangles. The reader compares the
        // stored count with this number.
        ground.Ponds.Add(new GtdPond
        {
            VertexCount = 9, Width = 3, Vertices = Water(9), TriangleCount = 8, Texture = "pond.dxt", HadExtraZero = waterVersion > 0, ExtraValue = waterVersion > 0 ? 0.5f : 0,
        });
        return ground;
    }

    /// <summary>
    /// NumCM is the number of maps along a side, so there must be 2 × 2 of them. The larger one at
    /// place 1 shows in which direction the maps are counted.
    /// </summary>
    public static TctFile ColorMaps() => new() { NumCM = 2, Maps = [Texture(), Texture(8), Texture(), Texture()] };

    /// <summary>
    /// Two maps lie in patch (0, 1) and one in patch (1, 0), while the other two patches stay
    /// empty. The last map is larger, so that it can be told apart.
    /// </summary>
    public static TltFile LightMaps() => new()
    {
        Version = 1,
        PatchCount = 2,
        Lightmaps = { new(0, 1, 7, 0, Texture()), new(0, 1, 7, 1, Texture()), new(1, 0, 3, 4, Texture(8)) },
    };

    public static Q7Shape Shape(string name = "tree") => new()
    {
        Name = name,
        Position = new Vector3(20, 1, 5),
        PosKey = Vectors(Vector3.One),
        CollisionMeshFile = "tree.q7vmesh",
        Parts = [new Q7SPart { MeshFile = "Tree.Q7PMesh", Material = Material(), Textures = ["bark.dxt", "", "Leaf.DXT"] }],
        EventID = 9,
        NpcStatus = 1,
    };

    /// <summary>
    /// The six collision vertices form two triangles, one at the origin and one far from it. The
    /// shapes share a position and differ by name.
    /// </summary>
    public static OpdFile Objects(bool scrambled = false, int shapes = 5)
    {
        var objects = new OpdFile
        {
            Name = scrambled ? null : "Field",
            NewFormat = scrambled,
            MapWidth = 48,
            MapLength = 32,
            CollisionVertices = [Vector3.Zero, new(0, 0, 6), new(3, 0, 0), new(33, 0, 17), new(33, 0, 19), new(35, 0, 17)],
            Shapes = [.. Enumerable.Range(0, shapes).Select(i => Shape("tree" + i))],
        };
        // Comes last, when map size, collision vertices and shapes are all in place.
        objects.FillCells();
        return objects;
    }

    /// <summary>
    /// Has the same name and map size as the default Objects.
    /// </summary>
    public static OpdExtFile FurtherFaces() => new() { Version = 1, Name = "Field", MapWidth = 48, MapLength = 32, CollisionVertices = [Vector3.Zero, Vector3.UnitX, Vector3.UnitZ] };

    public static SkyFile Sky() => new()
    {
        Sun = "sun.dxt",
        Clouds = { [5] = "cloud6.dxt" },
        Moon = "moon.dxt",
        Changes = { new("dawn", (int)SkyFile.ChangeType.SkyColor, 100, 0x11223344, 0, 5), new("noon", (int)SkyFile.ChangeType.CloudTex, 200, 1, 2, 3) },
    };

    public static GloFile Lights() => new()
    {
        Version = 1,
        Lights = { new() { Name = "lamp", RotKey = Turns(), Diffuse = new Color4(1, 0.5f, 0.25f, 1), Range = 30, Att1 = 0.5f, Phi = 1, On = true, Number = 7 } },
    };

    public static GevFile Events() => new() { Areas = { new(-1, 2, 3, 4, 3), new(5, 6, 7, 8, -1) } };

    public static FlagFile Flags() => new() { Version = 2, Flags = { new() { Name = "banner", Width = 2, UnknownB = Vector2.One, UnknownC = 3, TexturePath = @"folder\sub\flag1.dxt", UnknownD = 4 } } };

    /// <summary>
    /// The points lie on a diagonal, not on a real water surface: their number and distinct
    /// positions matter to the tests, not the shape. A vertex takes 44 bytes in a file.
    /// </summary>
    private static WaterVertex[] Water(int count) =>
        [.. Enumerable.Range(0, count).Select(i => new WaterVertex(new Vector3(i, 0, i), Vector3.UnitY, 0xB7FFFFFF, Vector2.One, Vector2.Zero))];
}
