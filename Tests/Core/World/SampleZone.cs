/*
 * Puts together every file of a small zone in memory and lets the engine load it as if from disk.
 * The constructor fills Files and points the engine's static hooks, tables, player and camera at
 * the zone; Load() then builds the world, and Tick() moves it on. Because that state belongs to
 * the whole process, Dispose() must run before another test relies on it. A test may replace an
 * entry in Files between construction and Load(), and the loader gets the new bytes.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Velquor.Tests.Core;

/// <summary>
/// A zone of 128 m in memory: uneven ground with water, a wall, a bridge, a house, a gate and a lift. Collects the log while it
/// lives.
/// </summary>
internal sealed class SampleZone : IDisposable
{
    /// <summary>
    /// 33 points a side at 4 m make 32 squares, or 128 m. The two ids are the event ids by which
    /// tests find the gate and the lift.
    /// </summary>
    public const int Points = 33, GateID = 7, LiftID = 8;
    public const float WallZ = 50, BridgeY = 6;

    /// <summary>
    /// Field initialisers run before the constructor's body, so this and the camera below hold what
    /// was there before the zone, for Dispose() to put back.
    /// </summary>
    private readonly Func<string, byte[]?>? _source = FileIO.FileSource;
    private readonly __CameraData _camera = CQ7Base.s_CameraData;
    private readonly CQ7WorldManager _manager = new();

    /// <summary>
    /// Ground and Objects are turned into bytes here. A later change to either reaches the engine
    /// only if the test writes it into Files again. Nothing is loaded yet.
    /// </summary>
    public SampleZone(bool is2720 = false)
    {
        Ground.NewFormat = is2720;
        Ground.WaterVersion = is2720 ? 1 : 0;
        Objects.NewFormat = is2720;
        var picture = TextureFileWriter.Pack("", new byte[4 * 4 * 4], 4, 4, D3DFormat.DXT1, mips: false);
        var lightMaps = new TltFile { PatchCount = Ground.PatchCount, Lightmaps = { new(2, 1, 3, 4, picture), new(0, 1, 0, 0, picture) } };
        Files["z.gtd"] = Ground.ToArray();
        Files["z.opd"] = Objects.ToArray();
        Files["z.opdsub"] = new OpdSubFile { Effects = new OpdSubFile.Effect?[Objects.Shapes.Length] }.ToArray();
        Files["z.gtt"] =
            new GttFile { Tiles = [picture, TextureFileWriter.Pack("", new byte[8 * 8 * 4], 8, 8, D3DFormat.DXT1, mips: false)] }.ToArray();
        Files["z.tct"] = new TctFile { NumCM = 1, Maps = [picture] }.ToArray();
        Files["z.tlt"] = lightMaps.ToArray();
        Files["house.q7pmesh"] = Box(new(-3, 0, -3), new(3, 4, 3));
        Files["leaf.q7pmesh"] = Box(new(0, 0, -.1f), new(3, 3, .1f));
        Files["deck.q7pmesh"] = Box(new(-2, 0, -2), new(2, .5f, 2));
        // Any texture name gets the same blank picture. Other names are looked up at the time of
        // the call, and an unknown one gives null.
        FileIO.FileSource = name => name.EndsWith(".dxt") ? picture.ToArray() : Files.GetValueOrDefault(name);
        // Gives null until a test stores bytes under "z.bake".
        Q7ZoneBake.HostZoneBake = _ => Files.GetValueOrDefault("z.bake");
        // The player's zone, the table key below and the argument of InitWorld() must be the same
        // number.
        CGameBase.s_pPlayer = new CPlayerMySelf { m_InfoExt = { iZoneCur = 1 } };
        CGameBase.s_pTbl_Zones.m_Datas[1] =
            new __TABLE_ZONE { dwID = 1, szTerrainFN = "z.gtd", szColorMapFN = "z.tct", szLightMapFN = "z.tlt", szObjectPostDataFN = "z.opd" };
        (CQ7Base.s_CameraData, CQ7Base.s_fSecPerFrm) = (new __CameraData { vp = new __D3DViewport9 { Width = 800, Height = 600 } }, 1 / 30f);
        // Comes after the new camera is in place, since Look() writes to whichever camera is
        // current.
        Look(new(64, 40, 32), new(64, 0, 80));
    }

    public Dictionary<string, byte[]> Files { get; } = new(StringComparer.OrdinalIgnoreCase);

    public GtdFile Ground { get; } = MakeGround();

    public OpdFile Objects { get; } = MakeObjects();

    public LogLines Log { get; } = new(LogLevel.warn);

    /// <summary>The log without the lines about what a zone in memory never has: a decoder for the base picture, and a sky.</summary>
    public string[] Complaints =>
        [.. Log.Where(line => !line.Contains("terrain_base") && !line.EndsWith("warn Can't open file (read)"))];

    /// <summary>
    /// Holds only after Load(); before that there is no active world to cast.
    /// </summary>
    public CQ7TerrainManager World => (CQ7TerrainManager)_manager.m_pActiveWorld!;

    public CQ7Terrain Terrain => World.m_pTerrain!;

    public CQ7ShapeMgr Shapes => World.m_pShapes!;

    /// <summary>
    /// Update() derives the matrices from the eye and the target, and PixelOf() reads them, so
    /// setting the two points alone would leave old matrices in use.
    /// </summary>
    public static void Look(__Vector3 eye, __Vector3 at)
    {
        (CQ7Base.s_CameraData.vEye, CQ7Base.s_CameraData.vAt) = (eye, at);
        CQ7Base.s_CameraData.Update();
    }

    /// <summary>
    /// The size must match the viewport that the constructor sets.
    /// </summary>
    public static _POINT PixelOf(__Vector3 point) =>
        MathUtils._Convert3D_To_2DCoordinate(point, CQ7Base.s_CameraData.mtxView, CQ7Base.s_CameraData.mtxProjection, 800, 600);

    public static void Near(__Vector3 expected, __Vector3 actual, float within = .01f) =>
        Assert.True((expected - actual).Magnitude() <= within, $"{actual.x}, {actual.y}, {actual.z} for {expected.x}, {expected.y}, {expected.z}");

    /// <summary>A baked file of the zone whose ground is so much higher.</summary>
    public byte[] Bake(float raised = 0, int spareBytes = 0)
    {
        // The heights go in as raw floats, 4 bytes for each point; the TEVT section below takes 2
        // for each, hence half the length.
        var heights = MemoryMarshal.AsBytes(Array.ConvertAll(Ground.Heights, height => height + raised).AsSpan()).ToArray();
        // Spare bytes make the section longer than the collision data in it.
        byte[] collision = [.. ZUWriter.ToArray(Objects.WriteCollision), .. new byte[spareBytes]];
        (string Tag, byte[] Content)[] sections = [("HGHT", heights), ("TEVT", new byte[heights.Length / 2]), ("COLL", collision)];
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        // The contents start behind the header and the whole table, whose size is known from the
        // number of sections.
        var offset = ZoneBakeCodec.HeaderSize + sections.Length * ZoneBakeCodec.EntrySize;
        foreach (var (i, (tag, content)) in sections.Index())
        {
            // Each round writes in two places: the entry in the table, then the content at the
            // offset that the entry names.
            file.Position = ZoneBakeCodec.HeaderSize + i * ZoneBakeCodec.EntrySize;
            writer.Write(Encoding.ASCII.GetBytes(tag));
            writer.Write(MemoryMarshal.AsBytes<int>([0, offset, content.Length]));
            file.Position = offset;
            writer.Write(content);
            // Addition binds tighter than &, so the length is rounded up to a multiple of 4: the
            // 2178 bytes of TEVT advance the offset by 2180.
            offset += content.Length + 3 & ~3;
        }
        // The header comes last because it holds the length of all that follows it, known only
        // now.
        file.Position = 0;
        writer.Write(ZoneBakeCodec.Magic);
        writer.Write(MemoryMarshal.AsBytes<int>([1 | 64 << 16, 0, Points, 0, sections.Length, (int)file.Length - ZoneBakeCodec.HeaderSize]));
        return Sealed(file.ToArray());
    }

    /// <summary>A baked file with the hash of its body, whatever that is.</summary>
    public static byte[] Sealed(byte[] bake)
    {
        // An array too short for a header has no place for a hash and comes back as it is.
        // Otherwise the hash is written into the given array, not into a copy.
        if (bake.Length >= ZoneBakeCodec.HeaderSize)
            ZoneBakeCodec.ComputeBodyHash(bake).CopyTo(bake, ZoneBakeCodec.HashOffset);
        return bake;
    }

    /// <summary>Loads the zone anew, with nothing kept of the one before, and ticks it once.</summary>
    public SampleZone Load()
    {
        // The old world goes first and the cache after it. The log is cleared next, so that it
        // holds only what the new load writes.
        _manager.m_pActiveWorld?.Dispose();
        CQ7MngBekletme86.Bosalt();
        Log.Clear();
        _manager.InitWorld(1);
        Tick();
        return this;
    }

    /// <summary>
    /// The constructor sets a frame to 1/30 s, so 30 frames are one second.
    /// </summary>
    public void Tick(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            _manager.Tick();
    }

    public void Dispose()
    {
        // The world is torn down while the zone's files and camera are still in place, and the log
        // closes last, so that lines written meanwhile are still caught.
        _manager.Dispose();
        CQ7MngBekletme86.Bosalt();
        CGameBase.s_pTbl_Zones.Release();
        FileIO.FileSource = _source;
        CQ7Base.s_CameraData = _camera;
        CGameBase.s_pPlayer = null;
        Log.Dispose();
    }

    // Flat up to x = 96, where a slope of 45 degrees begins; beyond z = 100 it is uneven.
    private static GtdFile MakeGround()
    {
        // The fixed seed gives the same uneven ground in each run.
        var random = new Random(1);
        // The index runs along z first: x is i / Points * 4 and z is i % Points * 4. Point 884 is
        // x = 104, z = 104, with a height of 8 from the slope plus up to 3 by chance. The list is
        // taken just once, because another pass would draw other numbers.
        var heights =
            Enumerable.Range(0, Points * Points).Select(i => Math.Max(0, i / Points * 4 - 96) + (i % Points > 25 ? random.NextSingle() * 3 : 0));
        var ground = GtdFile.FromHeights("field", Points, [.. heights]);
        ground.TileSources = ["z.gtt"];
        ground.Tiles = [new(0, 1), new(0, 0)];
        ground.GrassFileName = "grass";
        ground.Attr[16 * Points + 9] = GtdFile.PackAttr(true, 0, 1, 1);
        ground.Rivers.Add(new GtdRiver { Vertices = Water(4, 3), Texture = "w.dxt" });
        // The count and the width must agree with the 5 by 5 vertices that Water() makes.
        ground.Ponds.Add(new GtdPond { Vertices = Water(5, 5), VertexCount = 25, Width = 5, ExtraValue = .2f, Texture = "w.dxt" });
        return ground;

        // A flat grid at y = 1 with 1 m between points, row by row from (60, 70). With a width of
        // 5, vertex 7 is at x = 62, z = 71.
        static WaterVertex[] Water(int width, int rows) =>
            [.. Enumerable.Range(0, width * rows).Select(i => new WaterVertex { Pos = new(60 + i % width, 1, 70 + i / width) })];
    }

    private static OpdFile MakeObjects()
    {
        // The order of the two sides decides which way a quad faces: a × b points to -z for the
        // wall and up for the bridge. Swapping them would turn the front to the back.
        Vector3[] wall = Quad(new(40, 0, WallZ), new(0, 4, 0), new(20, 0, 0)), bridge = Quad(new(40, BridgeY, 60), new(0, 0, 8), new(4, 0, 0));
        var objects = new OpdFile
        {
            Name = "field",
            MapWidth = 128,
            MapLength = 128,
            CollisionVertices = [.. wall, .. bridge, .. Quad(new(40, 1, 60), new(0, 0, 8), new(4, 0, 0))],
            Shapes = [Shape("house", new(80, 0, 80), 0), Shape("leaf", new(64, 0, 70), GateID), Shape("deck", new(50, 0, 80), LiftID)],
        };
        objects.Shapes[0].Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 4);
        // Runs last, when the vertices, the shapes and the turn of the house are all set.
        objects.FillCells();
        return objects;

        // Two triangles that share the diagonal and wind the same way, so both face the same side.
        static Vector3[] Quad(Vector3 at, Vector3 a, Vector3 b) => [at, at + a, at + a + b, at, at + a + b, at + b];

        // A shape with an event id also gets the bit 0x1000; the tests expect such shapes to load
        // as CQ7ShapeExtra. The empty name in the middle of the textures is a slot without a
        // picture.
        static Q7Shape Shape(string name, Vector3 at, int id) => new()
        {
            Name = name,
            Position = at,
            EventID = id,
            TypeFlags = id == 0 ? 0x400u : 0x1400u,
            Parts = [new Q7SPart { MeshFile = name + ".q7pmesh", Textures = ["a.dxt", "", "b.dxt"] }],
        };
    }

    /// <summary>
    /// CreateCube() supplies 8 corners, so there must be 8 normals and 8 texture coordinates as
    /// well; they are left at zero.
    /// </summary>
    private static byte[] Box(__Vector3 min, __Vector3 max)
    {
        var box = new CQ7VMesh();
        box.CreateCube(min, max);
        return Q7PMeshFile.Solid("box", [.. box.m_pVertices!.Select(v => new Vector3(v.x, v.y, v.z))], new Vector3[8],
            new Vector2[8], box.m_pwIndices!).ToArray();
    }
}
