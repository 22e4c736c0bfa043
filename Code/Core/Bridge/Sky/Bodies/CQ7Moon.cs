/*
 * Holds the moon's texture, angle and phase, and sets up its four corners to show one cell of the
 * phase grid. Init releases the former texture before it loads another and picks the first phase.
 */
namespace Velquor.Core;

/// <summary>The moon. Its texture holds its phases in a grid.</summary>
public sealed class CQ7Moon : CQ7Base
{
    private const int Columns = 6, Rows = 4, Phases = Columns * Rows, FirstPhase = 10;
    private const float UsualRatio = 0.2f;

    public readonly __VertexTransformed[] m_pVertices = new __VertexTransformed[4];
    public CQ7Texture? m_pTexture;
    public float m_fCurRadian = MathF.PI;

    /// <summary>Its size as a share of the screen.</summary>
    public float m_fMoonRatio;

    public int m_iMoonPhaseIndex;

    public void Init(string name)
    {
        Release();
        (m_pTexture, m_fMoonRatio) = (s_MngTex.Get(name), UsualRatio);
        SetMoonPhase(FirstPhase);
    }

    public void SetMoonPhase(int index)
    {
        // The remainder of a negative number is negative in C#, so 24 is added and the remainder
        // taken again: -1 becomes 23, 24 becomes 0.
        m_iMoonPhaseIndex = (index % Phases + Phases) % Phases;
        var (row, column) = Math.DivRem(m_iMoonPhaseIndex, Columns);
        // Phase 10 is row 1, column 4, which gives 4/6, 1/4, 5/6 and 2/4.
        SkyQuad.Show(m_pVertices, (float)column / Columns, (float)row / Rows, (column + 1f) / Columns, (row + 1f) / Rows);
    }

    public int GetMoonPhaseIndex() => m_iMoonPhaseIndex;

    public void SetCurAngle(float degrees) => m_fCurRadian = MathUtils.DegreesToRadians(degrees);

    public override void Release()
    {
        base.Release();
        s_MngTex.Delete(ref m_pTexture);
        (m_iMoonPhaseIndex, m_fCurRadian) = (0, MathF.PI);
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }
}
