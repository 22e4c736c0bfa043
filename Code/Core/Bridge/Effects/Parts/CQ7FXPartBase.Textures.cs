namespace Velquor.Core;

// The numbered textures of a part, their second set for bloom, and the cells of an atlas.
public partial class CQ7FXPartBase
{
    private const int FloatsPerCell = 8, MostAtlasCells = 16384;

    private static readonly float[] s_wholeTexture = [0, 0, 1, 0, 1, 1, 0, 1];

    /// <summary>The textures' files are this name, a number of four digits and ".dxt".</summary>
    public string m_pTexName = "";

    public CQ7Texture?[]? m_ppRefTex;
    public int m_iNumTex;
    public float m_fTexFPS = 30;

    /// <summary>The name of the set that is shown while bloom is on.</summary>
    public string m_pTexName2 = "";

    public CQ7Texture?[]? m_ppRefTex2;
    public int m_iAtlasCols = 1, m_iAtlasRows = 1, m_iAtlasFrames = 1;

    /// <summary>Of each cell four texture pairs, clockwise from the top left. Shared between copies.</summary>
    public float[]? m_fAtlasUV = s_wholeTexture;

    public CQ7Texture? Tex(int index) =>
        m_ppRefTex2 != null && CQ7FXView.HostPostFxOn && At(m_ppRefTex2, index) is { } bright ? bright : At(m_ppRefTex, index);

    public void LoadTex2()
    {
        Return(ref m_ppRefTex2);
        if (m_pTexName2.Length > 0 && m_iNumTex >= 1 && !string.Equals(m_pTexName2, m_pTexName, StringComparison.OrdinalIgnoreCase))
            m_ppRefTex2 = LoadSet(m_pTexName2);
    }

    public void ReleaseRefTextures()
    {
        Return(ref m_ppRefTex);
        Return(ref m_ppRefTex2);
    }

    /// <summary>Cuts the texture into cells, row after row from the top. Throws for more than any texture holds.</summary>
    public void SetAtlas(int columns, int rows, int frames)
    {
        var cells = columns < 1 || rows < 1 ? 0 : (long)columns * rows;
        if (cells > MostAtlasCells)
            throw new Q7RuntimeError($"an effect part has an atlas of {columns} by {rows} cells");
        m_iAtlasCols = columns;
        m_iAtlasRows = rows;
        m_iAtlasFrames = frames;
        m_fAtlasUV = new float[cells * FloatsPerCell];
        float width = 1f / columns, height = 1f / rows;
        for (var cell = 0; cell < cells; cell++)
        {
            var (row, column) = Math.DivRem(cell, columns);
            float left = column * width, right = (column + 1) * width, top = row * height, bottom = (row + 1) * height;
            ReadOnlySpan<float> corners = [left, top, right, top, right, bottom, left, bottom];
            corners.CopyTo(m_fAtlasUV.AsSpan(cell * FloatsPerCell));
        }
    }

    public int AtlasCells() => (m_fAtlasUV?.Length ?? 0) / FloatsPerCell;

    /// <summary>The frame to show at an age. Of an atlas with frames but one cell it is 1, which no cell has.</summary>
    public int AtlasFrame(float seconds, float framesPerSecond, bool loop)
    {
        var cells = (uint)AtlasCells();
        if (m_iAtlasFrames is 0 or 1 || cells == 0)
            return 0;
        if (cells == 1)
            return 1;
        uint frame = (uint)FloatToInt.Truncate(seconds * framesPerSecond), count = Math.Min((uint)m_iAtlasFrames, cells);
        return (int)(loop ? frame % count : Math.Min(frame, count - 1));
    }

    /// <summary>Gives a quad the cell of a frame; nothing when there is no such cell or quad.</summary>
    public void ApplyAtlasUV(__VertexXyzColorT1[]? vertices, int first, int frame)
    {
        if (vertices == null || (uint)frame >= AtlasCells() || first < 0 || first > vertices.Length - Q7FXDef.NUM_VERTEX_PARTICLE)
            return;
        var pair = frame * FloatsPerCell;
        foreach (ref var corner in vertices.AsSpan(first, Q7FXDef.NUM_VERTEX_PARTICLE))
            (corner.tu, corner.tv) = (m_fAtlasUV![pair++], m_fAtlasUV[pair++]);
    }

    /// <summary>The number of the texture at an age; without a loop it runs on past the last one.</summary>
    internal int TextureIndex(float seconds, bool loop)
    {
        var frame = FloatToInt.Truncate(seconds * m_fTexFPS);
        return loop && m_iNumTex > 0 ? frame % m_iNumTex : frame;
    }

    private protected void TransferAtlas(FxRecord record)
    {
        int columns = m_iAtlasCols, rows = m_iAtlasRows, frames = m_iAtlasFrames;
        record.Field(ref columns);
        record.Field(ref rows);
        record.Field(ref frames);
        if (record.Reading)
            SetAtlas(columns, rows, frames);
    }

    private static CQ7Texture? At(CQ7Texture?[]? set, int index) => set != null && (uint)index < set.Length ? set[index] : null;

    private static void Return(ref CQ7Texture?[]? set)
    {
        for (var i = 0; i < set?.Length; i++)
            s_MngTex.Delete(ref set[i]);
        set = null;
    }

    // By the names that the textures carry: none has to be spelled again, and a missing file is not searched at every start.
    private static void Borrow(CQ7Texture?[]? source, ref CQ7Texture?[]? set)
    {
        if (source?.Length != set?.Length)
            Return(ref set);
        if (source == null)
            return;
        set ??= new CQ7Texture?[source.Length];
        for (var i = 0; i < source.Length; i++)
        {
            if (set[i] == source[i])
                continue;
            s_MngTex.Delete(ref set[i]);
            set[i] = s_MngTex.Get(source[i]?.m_szFileName);
        }
    }

    private CQ7Texture?[] LoadSet(string name) => [.. Enumerable.Range(0, Math.Max(m_iNumTex, 0)).Select(i => s_MngTex.Get($"{name}{i:D4}.dxt"))];

    private void LoadTextures()
    {
        Return(ref m_ppRefTex);
        m_ppRefTex = LoadSet(m_pTexName);
        LoadTex2();
    }

    private void CopyTextures(CQ7FXPartBase source)
    {
        m_pTexName = source.m_pTexName;
        m_pTexName2 = source.m_pTexName2;
        m_iNumTex = source.m_iNumTex;
        m_fTexFPS = source.m_fTexFPS;
        m_iAtlasCols = source.m_iAtlasCols;
        m_iAtlasRows = source.m_iAtlasRows;
        m_iAtlasFrames = source.m_iAtlasFrames;
        m_fAtlasUV = source.m_fAtlasUV;
        if (source.m_ppRefTex == null)
        {
            LoadTextures();
            return;
        }
        Borrow(source.m_ppRefTex, ref m_ppRefTex);
        Borrow(source.m_ppRefTex2, ref m_ppRefTex2);
    }
}
