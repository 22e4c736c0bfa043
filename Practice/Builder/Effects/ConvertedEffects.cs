/*
 * Turns each .fxb effect among the given files into a record, together with the textures, meshes
 * and materials it refers to. The public Add pairs files with table rows by name; the private one
 * reads a file and joins CommonFields and OwnFields for each part. These call Frames, Material,
 * Shape and ShapeMaterials, which store assets through _assets and return keys, the only link from
 * a record to its assets. The parts are a lazy query that runs while the JSON is written, so their
 * assets are asked for before the effect's own record is added.
 */
using System.Numerics;
using System.Text.Json;
using Velquor.Content.Formats;
using static Velquor.Core.D3D9;

namespace Velquor.Practice.Builder;

/// <summary>Turns the game's effects into what a <see cref="ZUFxPlayer"/> plays: fx\hit.fxb becomes "fxplayer/hit".</summary>
internal sealed class ConvertedEffects
{
    public const string Folder = "fxplayer/";

    /// <summary>
    /// Material picks the second for parts with alpha and the first for the rest.
    /// </summary>
    private const int SolidQueue = 2450, BlendedQueue = 3000;

    private readonly PackageWriter _packages;
    private readonly DataFile[] _made;
    private readonly LandFiles _files;
    private readonly SceneAssets _assets;

    public ConvertedEffects(PackageWriter packages, DataFile[] made)
    {
        // Comes before any record is made, as the records name their type only by a string.
        ComponentTypes.Register(typeof(ZUFxBundleAsset).Assembly);
        _packages = packages;
        _made = made;
        _files = new LandFiles(made);
        _assets = new SceneAssets(packages, _files, "effects");
    }

    /// <summary>Adds all effects among the files.</summary>
    /// <param name="rows">The game's table of effects.</param>
    public void Add(IEnumerable<__TABLE_FX> rows)
    {
        // Several rows may name the same file. The first one counts; without DistinctBy a second
        // would make ToDictionary throw.
        var numbers = rows.DistinctBy(row => row.szFN).ToDictionary(row => row.szFN);
        // An effect without a row is converted all the same and gets -1 for its numbers.
        foreach (var file in _made.Where(file => file.Name.EndsWith(".fxb", StringComparison.Ordinal)))
            Add(file.Name, numbers.GetValueOrDefault(file.Name));
    }

    /// <summary>
    /// The coordinates of a Vector3 are fields, which System.Text.Json leaves out by default, so
    /// vectors, turns and matrices are written as plain arrays.
    /// </summary>
    private static float[] Row(Vector3 vector) => [vector.X, vector.Y, vector.Z];

    private static float[] Row(Quaternion turn) => [turn.X, turn.Y, turn.Z, turn.W];

    /// <summary>
    /// Row by row: number 6 is matrix[1, 2], and the translation of a Matrix4x4 ends up at 12 to
    /// 14.
    /// </summary>
    private static float[] Row(Matrix4x4 matrix) => [.. Enumerable.Range(0, 16).Select(i => matrix[i / 4, i % 4])];

    /// <summary>
    /// Moves alpha from the front to the end and scales each byte to 0..1: 0x80FF0000 becomes 1, 0,
    /// 0, 0.502.
    /// </summary>
    private static float[] Row(uint argb) => [(byte)(argb >> 16) / 255f, (byte)(argb >> 8) / 255f, (byte)argb / 255f, (byte)(argb >> 24) / 255f];

    /// <summary>
    /// A track without keys takes the type the caller expects, and missing lists become empty ones,
    /// so the reader finds an array in either case.
    /// </summary>
    private static object Keys(Q7AnimKey track, int type) => new
    {
        type = track.Count > 0 ? track.Type : type,
        rate = track.SamplingRate,
        vectors = track.Vectors?.Select(Row) ?? [],
        quats = track.Quaternions?.Select(Row) ?? [],
    };

    private void Add(string file, __TABLE_FX? row)
    {
        var effect = _files.Read<FxbFile>(file);
        var name = SceneAssets.NameOf(file);
        // ToDictionary throws on a key that comes twice, so CommonFields and OwnFields must not
        // share a name. That is why a board's turn is "boardRot" and a particle's speed
        // "ptVelocity".
        _packages.Add(Folder + name, AssetKind.Record, SourceValue.Parse(file, JsonSerializer.SerializeToUtf8Bytes(new
        {
            type = nameof(ZUFxBundleAsset),
            bundleName = name,
            sourcePath = file,
            version = effect.Version,
            life0 = effect.Life0,
            velocity = effect.Velocity,
            dependScale = effect.DependScale,
            isStatic = effect.Static,
            fxTableId = (int?)row?.dwID ?? -1,
            soundId = (int?)row?.dwSoundID ?? -1,
            parts = effect.Parts.Select(part => CommonFields(part).Concat(OwnFields(part)).ToDictionary()),
        })));
    }

    private Dictionary<string, object?> CommonFields(FxPartData part)
    {
        // Made into an array at once, because both the frames and the material below go through
        // it.
        string[] textures = [.. Enumerable.Range(0, part.NumTex).Select(part.TextureFile)];
        // A mesh part has no material here: each piece of its shape brings its own textures, and
        // OwnFields lists a material for each under "shapeMaterials".
        return new()
        {
            ["type"] = part.Type,
            ["slot"] = part.Slot,
            ["startTime"] = part.StartTime,
            ["life"] = part.Life,
            ["fadeIn"] = part.FadeIn,
            ["fadeOut"] = part.FadeOut,
            ["velocity"] = Row(part.Velocity),
            ["acceleration"] = Row(part.Acceleration),
            ["rotVelocity"] = Row(part.RotVelocity),
            ["pos"] = Row(part.Pos),
            ["onGround"] = part.OnGround,
            ["numTex"] = part.NumTex,
            ["texFps"] = part.TexFPS,
            ["frames"] = Frames(textures)?.Key,
            ["material"] = part is FxMeshData ? null : Material(part, textures),
            ["alpha"] = part.Alpha,
            ["srcBlend"] = part.SrcBlend,
            ["dstBlend"] = part.DestBlend,
            ["renderFlags"] = part.RenderFlags,
        };
    }

    /// <summary>
    /// A part of another kind adds nothing and is stored with its common fields alone. The gap of a
    /// bottom board already includes the game's height above ground, so a player must not add it
    /// again.
    /// </summary>
    private Dictionary<string, object?> OwnFields(FxPartData part) => part switch
    {
        FxParticleData particles => ParticleFields(particles),
        FxBoardData board => new()
        {
            ["boardNum"] = board.Num,
            ["sizeX"] = board.SizeX,
            ["sizeY"] = board.SizeY,
            ["texLoop"] = board.TexLoop,
            ["radius"] = board.Radius,
            ["rotateOnlyY"] = board.RotateOnlyY,
            ["scaleVelX"] = board.ScaleVelX,
            ["scaleVelY"] = board.ScaleVelY,
            ["scaleAccelX"] = board.ScaleAccelX,
            ["scaleAccelY"] = board.ScaleAccelY,
            ["boardRot"] = Row(board.Rot),
        },
        FxMeshData mesh => new()
        {
            ["meshFps"] = mesh.MeshFPS,
            ["shape"] = Shape(mesh.ShapeFile, mesh.TexFPS),
            ["shapeMaterials"] = ShapeMaterials(mesh, mesh.ShapeFile),
            ["textureMoveDir"] = mesh.TextureMoveDir,
            ["u"] = mesh.U,
            ["v"] = mesh.V,
            ["scaleVel"] = Row(mesh.ScaleVel),
            ["scaleAccel"] = Row(mesh.ScaleAccel),
            ["unitScale"] = Row(mesh.UnitScale),
            ["hasUnitScale"] = mesh.HasUnitScale,
        },
        FxBottomBoardData board => new()
        {
            ["sizeX"] = board.SizeX,
            ["sizeZ"] = board.SizeZ,
            ["scaleVelX"] = board.ScaleVelX,
            ["scaleVelZ"] = board.ScaleVelZ,
            ["texLoop"] = board.TexLoop,
            ["gap"] = board.Gap + CQ7FXBundleGame.AboveGround,
        },
        _ => [],
    };

    /// <summary>
    /// Only particles with AnimKey have a shape. For the others ShapeFile is not read, and the
    /// record holds null and an empty list.
    /// </summary>
    private Dictionary<string, object?> ParticleFields(FxParticleData part) => new()
    {
        ["numParticle"] = part.NumParticle,
        ["sizeMin"] = part.SizeMin,
        ["sizeMax"] = part.SizeMax,
        ["lifeMin"] = part.LifeMin,
        ["lifeMax"] = part.LifeMax,
        ["minCreate"] = Row(part.MinCreateRange),
        ["maxCreate"] = Row(part.MaxCreateRange),
        ["createDelay"] = part.CreateDelay,
        ["numCreate"] = part.NumCreate,
        ["emitType"] = part.EmitType,
        ["emitAngle"] = part.EmitAngle,
        ["gatherPoint"] = Row(part.GatherPoint),
        ["ptEmitDir"] = Row(part.PtEmitDir),
        ["ptVelocity"] = part.PtVelocity,
        ["ptAccel"] = part.PtAccel,
        ["ptRotVelocity"] = part.PtRotVelocity,
        ["ptGravity"] = part.PtGravity,
        ["changeColor"] = part.ChangeColor,
        ["colorKeys"] = part.ColorKeys.Select(Row),
        ["animKey"] = part.AnimKey,
        ["meshFps"] = part.MeshFPS,
        ["shape"] = part.AnimKey ? Shape(part.ShapeFile, part.TexFPS) : null,
        ["shapeMaterials"] = part.AnimKey ? ShapeMaterials(part, part.ShapeFile) : [],
        ["texRotateVelocity"] = part.TexRotateVelocity,
        ["scaleVelX"] = part.ScaleVelX,
        ["scaleVelY"] = part.ScaleVelY,
    };

    // The pictures of a shape change as fast as those of the effect's part.
    private string Shape(string file, float texFps)
    {
        var shape = _files.Read<Q7Shape>(file);
        // Each piece is shifted by its pivot, so the centre below is that of the whole shape,
        // before its own position, rotation and scale apply.
        var corners = shape.Parts.SelectMany(part => _files.Read<Q7PMeshFile>(part.MeshFile).Positions.Select(place => place + part.Pivot));
        // The speed belongs to the name since it is stored inside: one shape played at 10 and at
        // 15 pictures a second needs two records. The invariant format keeps a decimal point on
        // every system.
        return _assets.Record(FormattableString.Invariant($"{SceneAssets.NameOf(file)}_{texFps}"), AssetKind.Record, new
        {
            type = nameof(ZUFxShapeAsset),
            sourcePath = file,
            position = Row(shape.Position),
            rotation = Row(shape.Rotation),
            scale = Row(shape.Scale),
            posKey = Keys(shape.PosKey, ZUFxAnimKey.Places),
            rotKey = Keys(shape.RotKey, ZUFxAnimKey.Turns),
            scaleKey = Keys(shape.ScaleKey, ZUFxAnimKey.Places),
            parts = shape.Parts.Select(part => new
            {
                mesh = _assets.MeshOf(part).Key,
                pivot = Row(part.Pivot),
                frames = Frames(part.Textures)?.Key,
                frameCount = part.Textures.Length,
                texFps,
            }),
            boundsCenter = Row(Box.Around([.. corners]).Center),
        }).Key;
    }

    /// <summary>
    /// One material for each piece, in the order of the "parts" that Shape writes, so that the same
    /// index fits both. The states come from the effect's part, the textures from the piece.
    /// </summary>
    private string[] ShapeMaterials(FxPartData effect, string file) =>
        [.. _files.Read<Q7Shape>(file).Parts.Select(part => Material(effect, part.Textures))];

    // None for a single picture: that is the game's own texture.
    private AssetRef? Frames(string[] textures) => textures.Length < 2 ? null
        : _assets.Add($"{SceneAssets.NameOf(textures[0])}_{textures.Length}", AssetKind.TextureArray,
            () => TextureSource.SaveArray([.. textures.Select(texture => DataPacks.ToSource(_files.Read<Q7TextureFile>(texture), "Fx"))]));

    // With the states in which the game draws the part.
    private string Material(FxPartData part, string[] textures)
    {
        // Without any texture the material is called "plain" and gets neither _BaseArray nor
        // _BaseMap.
        var (queue, name) = (part.Alpha ? BlendedQueue : SolidQueue, textures.Length > 0 ? SceneAssets.NameOf(textures[0]) : "plain");
        // Colour and alpha are both the texture times the diffuse colour, with no alpha test. A
        // double-sided part is not culled at all.
        var state = FxMaterials.World(part.Alpha, (int)part.SrcBlend, (int)part.DestBlend, D3DTOP_MODULATE, D3DTA_TEXTURE, D3DTA_DIFFUSE,
            D3DTOP_MODULATE, D3DTA_TEXTURE, D3DTA_DIFFUSE, alphaTest: false, 0, part.ZEnable, part.ZWrite,
            part.DoubleSided ? D3DCULL_NONE : D3DCULL_CCW, Matrix4x4.Identity, textures.Length > 0, queue, honorCull: true);
        List<(string, object)> values =
        [
            ("_SrcBlend", (float)state.Src), ("_DstBlend", (float)state.Dst), ("_ZTest", (float)state.ZTest), ("_ZWrite", (float)state.ZWrite),
            ("_Cull", (float)state.Cull),
        ];
        // Frames gives an array from two pictures on, the same bound that sets _USE_FRAME_ARRAY
        // below; change both together, or the keyword and the bound texture disagree.
        if (Frames(textures) is { } frames)
            values.Add(("_BaseArray", frames));
        else if (textures.Length > 0)
            values.Add(("_BaseMap", SceneAssets.TextureKey(textures[0])));
        // Parts that agree in first texture, number of textures, flags and blend factors ask for
        // the same name. Whatever else is made to vary in a material has to enter the name too.
        return _assets.Material(FormattableString.Invariant($"{name}_{textures.Length}_{part.RenderFlags:x}_{part.SrcBlend}_{part.DestBlend}"),
            "Velquor/FX", queue, textures.Length > 1 ? ["_USE_FRAME_ARRAY"] : [], [.. values]).Key;
    }
}
