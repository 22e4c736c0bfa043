/*
 * Loads one pond from a zone's terrain file and moves its surface as a height field. Load reads
 * vertices, then the lift and index count in the layout that the water version selects, and only
 * then starts the waves and builds the triangles, since both depend on the grid's width and
 * height. CQ7Pond afterwards calls Step for ponds in view, lending a force buffer that its ponds
 * share, so nothing in it outlives a step.
 */
namespace Velquor.Core;

/// <summary>One pond: a grid of vertices that pull at each other like springs.</summary>
public sealed class CPondMesh : WaterSheet
{
    private const float UsualLift = 0.2f;
    private const float ForceLimitPerMetre = 0.04f;
    private const float SpeedPerForce = 0.001f;

    /// <summary>Row after row.</summary>
    public __VertexWater[] m_pVertices = [];

    public float[] m_pfVelocityArray = [];

    /// <summary>No wave rises above this.</summary>
    public float m_pfMaxHeight;

    public ushort[] m_wpIndex = [];

    /// <summary>The count that the file gives.</summary>
    public int m_iIC;

    // Vertices in a row, and rows
    public int m_iWidthVtx;
    public int m_iHeightVtx;

    // The limits of the pull of a straight and of a diagonal neighbour
    public float m_fmin, m_fmax;
    public float m_fmincal, m_fmaxcal;

    public int m_iVC => m_pVertices.Length;

    internal void Load(FileReader reader, int headerVersion, int waterVersion)
    {
        if (reader.ReadCount(1, "vertices of a pond") is not (> 0 and var count))
            return;
        reader.Read(out m_iWidthVtx);
        // The unsigned comparison also rejects a negative width. Past this check vertices 1 and
        // m_iWidthVtx exist, which Load and StartWaves index without looking. A width of 0 passes
        // and yields no rows.
        if (count < 2 || (uint)m_iWidthVtx >= count)
            throw new Q7RuntimeError($"CQ7Pond: {count} vertices make no pond that is {m_iWidthVtx} wide");
        // The division drops a remainder: 11 vertices at width 5 make 2 rows, and the last vertex
        // gets neither force nor triangle.
        m_iHeightVtx = m_iWidthVtx == 0 ? 0 : count / m_iWidthVtx;
        LoadTexture(reader, "CQ7Pond: invalid pond mesh texture name length");
        m_pVertices = reader.ReadArray<__VertexWater>(count, "vertices of a pond");
        var lift = waterVersion < 0 ? ReadLift(reader, headerVersion) : ReadLift2720(reader, waterVersion);
        if (waterVersion > 0)
            Offline2720SkipWaterShader(reader);
        StartWaves(lift);
        MakeIndices();
        // StartWaves leaves vertex 1 at its loaded height unless a row is one vertex wide, so this
        // passes the level of the still water.
        Enclose(m_pVertices, m_pVertices[1].y, 1);
        m_bTick2Rand = true;
    }

    /// <summary>One step of the waves; <paramref name="forces"/> is room to work in.</summary>
    internal void Step(Span<float> forces)
    {
        var width = m_iWidthVtx;
        ReadOnlySpan<int> straight = [-1, -width, 1, width], diagonal = [width + 1, -width - 1, width - 1, -width + 1];
        forces.Clear();
        // Border vertices are skipped as centres because their neighbours would fall outside the
        // grid; they still receive the counterforce of inner ones.
        for (var row = 1; row < m_iHeightVtx - 1; row++)
        {
            for (var at = row * width + 1; at < (row + 1) * width - 1; at++)
            {
                Pull(forces, at, straight, 1, m_fmin, m_fmax);
                Pull(forces, at, diagonal, CQ7Pond.ATISQRT, m_fmincal, m_fmaxcal);
            }
        }
        // Heights change only after all forces are summed, so the order of visiting vertices does
        // not skew the pulls.
        for (var i = 0; i < m_pVertices.Length; i++)
        {
            m_pfVelocityArray[i] += forces[i] * SpeedPerForce;
            m_pVertices[i].y = Math.Min(m_pVertices[i].y + m_pfVelocityArray[i], m_pfMaxHeight);
        }
    }

    private void Pull(Span<float> forces, int at, ReadOnlySpan<int> neighbours, float weight, float least, float most)
    {
        foreach (var offset in neighbours)
        {
            var pull = float.ClampNative((m_pVertices[at].y - m_pVertices[at + offset].y) * weight, least, most);
            // What one vertex loses the other gains, so the forces of a step sum to zero apart
            // from rounding.
            forces[at] -= pull;
            forces[at + offset] += pull;
        }
    }

    private float ReadLift(FileReader reader, int headerVersion)
    {
        var lift = UsualLift;
        if (headerVersion > 1)
            reader.Read(out lift);
        if (!reader.Read(out m_iIC))
            throw new Q7RuntimeError("CQ7Pond: the file ends before a pond's index count");
        return lift;
    }

    // The count may stand before or behind the lift; only what it must be tells them apart.
    private float ReadLift2720(FileReader reader, int waterVersion)
    {
        // Two triangles for each cell: 5 by 4 vertices give 3 * 8 = 24.
        m_iIC = (m_iHeightVtx - 1) * (2 * m_iWidthVtx - 2);
        var lift = UsualLift;
        reader.Read(out int first);
        if (first == m_iIC)
        {
            if (waterVersion > 0)
                reader.Read(out lift);
            return lift;
        }
        // The first value was not the count, so its four bytes are looked at again as a float, and
        // the count must follow.
        lift = BitConverter.Int32BitsToSingle(Q7Offline2720.PeekInt(reader, reader.Position - sizeof(int)));
        reader.Read(out int second);
        return second == m_iIC ? lift : throw new Q7RuntimeError("CQ7Pond: invalid 2720 pond index count");
    }

    // Two raised vertices in a corner set the water going.
    private void StartWaves(float lift)
    {
        m_pVertices[0].y += lift;
        m_pVertices[m_iWidthVtx].y += lift;
        // Vertex 0 is lifted twice, the one behind it in the next row once: from 10 with a lift of
        // 0.2 they reach 10.4 and 10.2. The ceiling is then 10.4 and the straight limit 0.416.
        m_pfMaxHeight = m_pVertices[0].y += lift;
        m_pfVelocityArray = new float[m_iVC];
        // A ceiling of exactly 0 counts as 1, as limits of 0 would stop all movement.
        m_fmax = ForceLimitPerMetre * (m_pfMaxHeight == 0 ? 1 : MathF.Abs(m_pfMaxHeight));
        m_fmaxcal = m_fmax * CQ7Pond.ATISQRT;
        (m_fmin, m_fmincal) = (-m_fmax, -m_fmaxcal);
    }

    private void MakeIndices()
    {
        var (width, used) = (m_iWidthVtx, 0);
        ReadOnlySpan<int> square = [0, 1, width, width, 1, width + 1];
        // There is room for six indices per vertex, more than the cells fill: 5 by 4 vertices use
        // 72 of 120, and the rest stay 0.
        m_wpIndex = new ushort[m_iVC * square.Length];
        for (var row = 0; row < m_iHeightVtx - 1; row++)
        {
            for (var first = row * width; first < (row + 1) * width - 1; first++)
            {
                foreach (var offset in square)
                    m_wpIndex[used++] = (ushort)(first + offset);
            }
        }
    }
}
