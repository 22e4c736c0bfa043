/*
 * Holds at most one rain and one snow, and the WeatherSet methods start one while the other fades
 * out. Tick finds the eye's cell, moves the effects on and drops those that have faded out. Render
 * then passes the cell centres to whatever is left. Nothing ticks until a WeatherSet method has
 * set m_fCellSize, and Release sets it back to 0.
 */
namespace Velquor.Core;

/// <summary>Starts, fades and ends rain and snow, which fall in nine cells around the eye.</summary>
public sealed class CQ7GlobalEffectMng : CQ7Base
{
    private const float CellSize = 20, FadeInSeconds = 10, FadeOutSeconds = 3, StrongestGust = 3;
    private const int CellsAcross = 3;

    /// <summary>0 until something has fallen.</summary>
    public float m_fCellSize;

    public _POINT m_CurCellPos = new(-1, -1);

    /// <summary>The centres of the cells.</summary>
    public readonly __Vector3[] m_vPos = new __Vector3[CellsAcross * CellsAcross];

    public CQ7GERain? m_pGERain;
    public CQ7GESnow? m_pGESnow;

    /// <summary>Particles for each cubic metre at a hundred percent.</summary>
    public float FullDensity { get; init; } = 0.1f;

    public void WeatherSetClean()
    {
        // The effects stay until their fade has run out; TickEffect removes them then.
        m_pGESnow?.FadeSet(FadeOutSeconds, fadeIn: false);
        m_pGERain?.FadeSet(FadeOutSeconds, fadeIn: false);
    }

    public void WeatherSetRainy(int iPercent)
    {
        var strength = iPercent / 100f;
        // At 50 percent, drops fall at 14 metres a second and are 0.7 long, and the default
        // density puts about 400 in the box.
        var velocity = new __Vector3(Gust(), -(8 * strength + 10), 0);
        m_pGESnow?.FadeSet(FadeOutSeconds, fadeIn: false);
        m_fCellSize = CellSize;
        (m_pGERain ??= new CQ7GERain()).Create(FullDensity * strength, CellSize, CellSize, 0.6f * strength + 0.4f, velocity, FadeInSeconds);
        // Comes after Create, which releases the old rain and thereby switches it off.
        m_pGERain.SetActive(true);
    }

    public void WeatherSetSnow(int iPercent)
    {
        var strength = iPercent / 100f;
        var velocity = new __Vector3(3 * strength + Gust(), -(2 * strength + 2), 0);
        m_pGERain?.FadeSet(FadeOutSeconds, fadeIn: false);
        m_fCellSize = CellSize;
        (m_pGESnow ??= new CQ7GESnow()).Create(FullDensity * strength, CellSize, CellSize, 0.1f * strength + 0.1f, velocity, FadeInSeconds);
        m_pGESnow.SetActive(true);
    }

    public void Tick()
    {
        if (m_fCellSize <= 0)
            return;
        FollowEye();
        TickEffect(ref m_pGERain);
        TickEffect(ref m_pGESnow);
    }

    public void Render()
    {
        // The same effect takes each centre in turn, and ends up at the last one.
        foreach (var centre in m_vPos)
        {
            m_pGERain?.Render(centre);
            m_pGESnow?.Render(centre);
        }
    }

    public override void Release()
    {
        base.Release();
        m_pGERain?.Dispose();
        m_pGESnow?.Dispose();
        m_pGERain = null;
        m_pGESnow = null;
        m_fCellSize = 0;
        m_CurCellPos = new _POINT(-1, -1);
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    private static float Gust() => (50 - Q7SkyBridgeCrt.rand() % 100) / 50f * StrongestGust;

    /// <summary>
    /// Takes the field by reference, so that a finished effect becomes null and the next WeatherSet
    /// call makes a new one.
    /// </summary>
    private static void TickEffect<T>(ref T? effect) where T : CQ7GlobalEffect
    {
        effect?.Tick(-1);
        if (effect?.NeedDelete() != true)
            return;
        effect.Dispose();
        effect = null;
    }

    private void FollowEye()
    {
        int x = FloatToInt.Truncate(s_CameraData.vEye.x / m_fCellSize), z = FloatToInt.Truncate(s_CameraData.vEye.z / m_fCellSize);
        if (x == m_CurCellPos.x && z == m_CurCellPos.y)
            return;
        m_CurCellPos = new _POINT(x, z);
        // An eye at x = 45 is in cell 2, with centres at 30, 50 and 70. The height is 0 because
        // Fall already keeps the particles' y around the eye.
        for (var i = 0; i < m_vPos.Length; i++)
            m_vPos[i].Set(m_fCellSize * (x + i % CellsAcross - 0.5f), 0, m_fCellSize * (z + i / CellsAcross - 0.5f));
    }
}
