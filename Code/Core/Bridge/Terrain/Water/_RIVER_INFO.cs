/*
 * Holds the mesh of one river and moves it. Load has to come first: it reads the vertices, builds
 * the triangles, and sets up the waves and the sphere for the view test. After that Flow shifts
 * the texture and Bob moves the heights, both on pVertices in place.
 */
namespace Velquor.Core;

/// <summary>One river: a strip four vertices wide, whose texture flows and whose inner vertices bob.</summary>
public sealed class _RIVER_INFO : WaterSheet
{
    private const int Across = 4;
    private const float FlowPerSecond = 0.01f;

    public __VertexWater[] pVertices = [];
    public ushort[] pwIndex = [];
    /// <summary>
    /// Runs parallel to pVertices: entry i belongs to vertex i.
    /// </summary>
    public _RIVER_DIFF[] pDiff = [];

    public int iVC => pVertices.Length;

    public int iIC => pwIndex.Length;

    /// <summary>The triangles from one row of vertices to the next.</summary>
    private static ReadOnlySpan<byte> Segment => [4, 0, 1, 4, 1, 5, 5, 1, 2, 5, 2, 6, 6, 2, 3, 6, 3, 7];

    internal void Load(FileReader reader, int waterVersion)
    {
        reader.Read(out int vertexCount);
        if (vertexCount <= 0 || vertexCount % Across != 0)
            throw new Q7RuntimeError("CQ7River: invalid river mesh vertex count");
        pVertices = reader.ReadArray<__VertexWater>(vertexCount, "vertices of a river");
        reader.Read(out int indexCount);
        if (indexCount < 0 || indexCount % Segment.Length != 0)
            throw new Q7RuntimeError("CQ7River: invalid river mesh index count");
        LoadTexture(reader, "CQ7River: invalid river mesh texture name length");
        if (waterVersion > 0)
            Offline2720SkipWaterShader(reader);
        if (vertexCount == Across)
            throw new Q7RuntimeError("CQ7River: insufficient vertex count");

        // The file gives only a count, so the indices are made here from the row pattern. The rows
        // cap that count: 12 vertices are 3 rows with 2 gaps, so at most 36 indices.
        pwIndex = new ushort[Math.Min(indexCount, (vertexCount / Across - 1) * Segment.Length)];
        for (var i = 0; i < pwIndex.Length; i++)
            pwIndex[i] = (ushort)(Segment[i % Segment.Length] + i / Segment.Length * Across);
        // Needs pVertices, whose length sizes pDiff.
        StartWaves();
        Enclose(pVertices, pVertices[0].y, 2);
    }

    internal void Flow()
    {
        var step = CQ7Base.s_fSecPerFrm * FlowPerSecond;
        foreach (ref var vertex in pVertices.AsSpan())
            (vertex.v, vertex.v2) = (vertex.v + step, vertex.v2 + step);
    }

    internal void Bob()
    {
        for (var i = 0; i < pDiff.Length; i++)
        {
            // Columns 0 and 3 are the banks and stay still.
            if (i % Across is not (1 or 2))
                continue;
            ref var wave = ref pDiff[i];
            wave.fDiff += wave.fWeight * CQ7River.WAVE_STEP;
            // The sign is set, not flipped, so a second step beyond the top still leads back.
            if (MathF.Abs(wave.fDiff) > CQ7River.WAVE_TOP)
                wave.fWeight = -MathF.Sign(wave.fDiff);
            pVertices[i].y += wave.fDiff;
        }
    }

    // Each row starts a little ahead of the one before it, so that the waves travel.
    private void StartWaves()
    {
        const float rowStep = 2 * CQ7River.WAVE_STEP;
        pDiff = new _RIVER_DIFF[iVC];
        var (start, step) = (0f, rowStep);
        for (var i = 0; i < pDiff.Length; i++)
        {
            // Columns 1 and 2 share a start but get weights −1 and 1, so they part at first.
            pDiff[i] = new _RIVER_DIFF { fDiff = start, fWeight = i % 2 == 0 ? 1 : -1 };
            if (i % Across != 0)
                continue;
            start += step;
            if (MathF.Abs(start) > CQ7River.WAVE_TOP)
                step = -MathF.CopySign(rowStep, start);
        }
    }
}
