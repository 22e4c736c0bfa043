using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>Everything that stands in a zone, and the faces on which characters walk and against which they run.</summary>
public sealed partial class OpdFile
{
    /// <summary>The side of a cell in world units.</summary>
    public const float CellMainSize = 16;

    private const float MaxSize = 16_384;
    private const int MaxFaces = 10_000_000;
    private const int MaxShapes = 1_000_000;

    /// <summary>The header's version.</summary>
    public int Unknown { get; set; } = 1;

    /// <summary>The header's name, null when it is scrambled.</summary>
    public string? Name { get; set; }

    /// <summary>Whether the header has its name scrambled.</summary>
    public bool NewFormat { get; set; }

    public float MapWidth { get; set; }

    public float MapLength { get; set; }

    /// <summary>Three corners a, b and c a face. The game only meets the side to which (b - a) x (c - a) points.</summary>
    public Vector3[] CollisionVertices { get; set; } = [];

    /// <summary>Cells along x.</summary>
    public int CellsX => CellCount(MapWidth);

    /// <summary>Cells along z.</summary>
    public int CellsZ => CellCount(MapLength);

    /// <summary>The cells, null where nothing is; cell (x, z) lies at x + <see cref="CellsX"/> * z.</summary>
    public OpdCell?[] Cells { get; set; } = [];

    public Q7Shape[] Shapes { get; set; } = [];

    public int FaceCount => CollisionVertices.Length / 3;

    /// <summary>Reads a whole object file.</summary>
    public static OpdFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static OpdFile Load(ZUReader file)
    {
        var objects = Read(file);
        file.ExpectEof();
        return objects;
    }

    /// <summary>Reads the objects at the reader's position.</summary>
    public static OpdFile Read(ZUReader reader)
    {
        var scrambled = reader.ReadZoneHeader(out var version, out var name);
        var objects = new OpdFile { Unknown = version, Name = name, NewFormat = scrambled };
        (objects.MapWidth, objects.MapLength) = ReadMapSize(reader);
        objects.CollisionVertices = reader.ReadArray<Vector3>(3 * reader.ReadCount(MaxFaces, "implausible collision face count "));

        var (cellsX, cellsZ) = (objects.CellsX, objects.CellsZ);
        reader.NeedRecords(cellsX * cellsZ, 4);
        objects.Cells = new OpdCell?[cellsX * cellsZ];
        for (var i = 0; i < objects.Cells.Length; i++)
            if (reader.ReadBool32())
                objects.Cells[i] = OpdCell.Read(reader, i % cellsX, i / cellsX);

        var shapes = reader.ReadCount(MaxShapes, "implausible shape count ");
        reader.NeedRecords(shapes, Q7Shape.MinSize);
        objects.Shapes = new Q7Shape[shapes];
        for (var i = 0; i < shapes; i++)
        {
            if (scrambled && i == shapes / 2)
                reader.SkipNameMarker();
            objects.Shapes[i] = Q7Shape.Read(reader, reader.ReadUInt32());
        }
        if (scrambled)
            reader.SkipNameMarker();
        return objects;
    }

    /// <summary>The number of cells that cover a width or length.</summary>
    public static int CellCount(float size)
    {
        var count = 0;
        for (float covered = 0; covered < size; covered += CellMainSize)
            count++;
        return count;
    }

    /// <summary>Adds the names of all meshes and textures in lower case.</summary>
    public void CollectReferences(ISet<string> meshes, ISet<string> textures)
    {
        foreach (var part in Shapes.SelectMany(shape => shape.Parts))
        {
            if (part.MeshFile.Length > 0)
                meshes.Add(part.MeshFile.ToLowerInvariant());
            foreach (var texture in part.Textures)
                if (texture.Length > 0)
                    textures.Add(texture.ToLowerInvariant());
        }
    }

    internal static (float Width, float Length) ReadMapSize(ZUReader reader)
    {
        var (width, length) = (reader.ReadSingle(), reader.ReadSingle());
        if (!(width > 0 && width <= MaxSize && length > 0 && length <= MaxSize))
            throw reader.Refusal($"implausible map size {width}x{length}");
        return (width, length);
    }
}
