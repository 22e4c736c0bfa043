/*
 * Holds one pond as a grid of vertices, converts it between the terrain file's record and memory,
 * and builds its triangles. Read and Write must keep the same field order, because nothing in the
 * record names its fields. Both use ExpectedTriangles, which follows from Width and VertexCount:
 * Read to recognise the stored count, Write to store it. The shader block from the base class
 * follows only when the water version is not 0.
 */
namespace Velquor.Content.Formats;

/// <summary>A pond: a grid of water, row after row.</summary>
public sealed class GtdPond : GtdWater
{
    private const int MaxVertices = 1_000_000;

    public int VertexCount { get; set; }

    /// <summary>Vertices a row.</summary>
    public int Width { get; set; }

    /// <summary>The number of rows.</summary>
    public int Height => Width < 1 ? 0 : VertexCount / Width;

    public WaterVertex[] Vertices { get; set; } = [];

    /// <summary>The number of the grid's triangles.</summary>
    public int TriangleCount { get; set; }

    /// <summary>Whether a further value stood beside that number.</summary>
    public bool HadExtraZero { get; set; }

    /// <summary>That value: how far the waves may rise.</summary>
    public float ExtraValue { get; set; }

    /// <summary>The triangles of the grid.</summary>
    public int[] BuildIndices()
    {
        if (Width < 2 || Height < 2)
            return [];
        // Every cell between two rows gives two triangles, so six indices: a grid 4 wide and 3
        // high has 2 * 3 cells and 36 indices.
        var indices = new int[(Height - 1) * (Width - 1) * 6];
        var at = 0;
        for (var row = 0; row < Height - 1; row++)
        {
            // Stops one vertex short of the row's end, since a cell starting there would join this
            // row to the next.
            for (var a = row * Width; a < (row + 1) * Width - 1; a++)
            {
                // The two triangles share the edge from a + 1 to a + Width. With a width of 3, the
                // first cell gives 0, 1, 3 and 3, 1, 4.
                ReadOnlySpan<int> cell = [a, a + 1, a + Width, a + Width, a + 1, a + Width + 1];
                cell.CopyTo(indices.AsSpan(at));
                at += cell.Length;
            }
        }
        return indices;
    }

    internal static GtdPond Read(ZUReader reader, int number, int waterVersion)
    {
        var count = reader.ReadInt32();
        if (count > MaxVertices)
            throw reader.Refusal($"implausible pond vertex count {count}");
        var pond = new GtdPond { VertexCount = count };
        // A count below 1 ends the record here: neither width nor texture nor shader values are
        // read, whatever the water version.
        if (count < 1)
            return pond;
        pond.Width = reader.ReadInt32();
        if (pond.Width < 1 || pond.Width > count)
            throw reader.Refusal($"implausible pond width {pond.Width}");
        pond.Texture = reader.ReadString();
        pond.Vertices = reader.ReadArray<WaterVertex>(count);

        // The count may stand before or behind the other value; only what it must be tells them apart.
        pond.TriangleCount = pond.ExpectedTriangles;
        var first = reader.ReadInt32();
        // A second number follows whenever the water version is not 0, or when the first is not
        // the expected count. One of the two must match, or the reader has lost its place.
        if (waterVersion != 0 || first != pond.TriangleCount)
        {
            var second = reader.ReadInt32();
            pond.HadExtraZero = true;
            if (first != pond.TriangleCount && second != pond.TriangleCount)
                throw reader.Refusal($"pond {number}: triangle count {second} != expected {pond.TriangleCount}");
            // Both numbers were read as integers before their roles were known, so the bits of the
            // other one are reinterpreted as a float, not converted.
            pond.ExtraValue = BitConverter.Int32BitsToSingle(first == pond.TriangleCount ? second : first);
        }
        if (waterVersion != 0)
            pond.ReadShader(reader);
        return pond;
    }

    internal void Write(ZUWriter writer, bool withExtraValue, int waterVersion)
    {
        // Stricter than Read, which also accepts empty ponds, single rows and counts that are no
        // multiple of the width.
        ZUWriter.Require(Width >= 2 && Height >= 2 && VertexCount == Width * Height && Vertices.Length == VertexCount,
            $"a pond of {Width} x {Height} with {Vertices.Length} vertices");
        writer.WriteInt32(VertexCount);
        writer.WriteInt32(Width);
        writer.WriteString(Texture, MaxTextureName);
        writer.WriteArray<WaterVertex>(Vertices);
        // Read takes two numbers whenever the water version is not 0, so the caller must pass true
        // in that case.
        if (withExtraValue)
            writer.WriteSingle(ExtraValue);
        writer.WriteInt32(ExpectedTriangles);
        if (waterVersion != 0)
            WriteShader(writer);
    }

    private int ExpectedTriangles => (Height - 1) * (2 * Width - 2);
}
