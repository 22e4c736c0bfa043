/*
 * Holds one river as rows of four vertices, converts it between the terrain file's record and
 * memory, and joins neighbouring rows into triangles. Read keeps the stored index count, which
 * BuildIndices uses as an upper limit, while Write derives the count anew from the vertices.
 */
namespace Velquor.Content.Formats;

/// <summary>A river: a strip of water, four vertices wide.</summary>
public sealed class GtdRiver : GtdWater
{
    private const int MaxVertices = 1_000_000;

    /// <summary>The indices between one row of vertices and the next.</summary>
    private const int IndicesPerSegment = 18;

    /// <summary>
    /// Joins vertices 0 to 3 of one row to 4 to 7 of the next: three quads of two triangles each.
    /// </summary>
    private static readonly int[] s_Segment = [4, 0, 1, 4, 1, 5, 5, 1, 2, 5, 2, 6, 6, 2, 3, 6, 3, 7];

    public WaterVertex[] Vertices { get; set; } = [];

    public int IndexCount { get; set; }

    /// <summary>The triangles of the strip.</summary>
    public int[] BuildIndices()
    {
        // Neither the stored count nor the vertices may be exceeded: 12 vertices form 3 rows and
        // thus at most 2 segments, even if IndexCount is 54. Fewer than two rows give none.
        var segments = Math.Clamp(IndexCount / IndicesPerSegment, 0, Math.Max(0, Vertices.Length / 4 - 1));
        var indices = new int[segments * IndicesPerSegment];
        // Each segment repeats the pattern four vertices further on: index 19 takes entry 1, which
        // is 0, and adds 4.
        for (var i = 0; i < indices.Length; i++)
            indices[i] = s_Segment[i % IndicesPerSegment] + i / IndicesPerSegment * 4;
        return indices;
    }

    internal static GtdRiver Read(ZUReader reader, int waterVersion)
    {
        // The initialisers run in the order written, which is the file's order.
        var river = new GtdRiver
        {
            Vertices = reader.ReadArray<WaterVertex>(reader.ReadCount(MaxVertices, "implausible river vertex count ")),
            IndexCount = reader.ReadInt32(),
        };
        if (river.IndexCount % IndicesPerSegment != 0)
            throw reader.Refusal($"river index count not a multiple of 18: {river.IndexCount}");
        river.Texture = reader.ReadString();
        if (waterVersion != 0)
            river.ReadShader(reader);
        return river;
    }

    internal void Write(ZUWriter writer, int waterVersion)
    {
        ZUWriter.Require(Vertices.Length >= 8 && Vertices.Length % 4 == 0, $"a river with {Vertices.Length} vertices");
        writer.WriteInt32(Vertices.Length);
        writer.WriteArray<WaterVertex>(Vertices);
        // IndexCount is not used here; 12 vertices always give 36.
        writer.WriteInt32((Vertices.Length / 4 - 1) * IndicesPerSegment);
        writer.WriteString(Texture, MaxTextureName);
        if (waterVersion != 0)
            WriteShader(writer);
    }
}
