namespace Velquor.Core;

/// <summary>The ponds of a zone. They are kept moving for a renderer; the host's scene has water of its own.</summary>
public sealed class CQ7Pond : CQ7Base
{
    /// <summary>How much harder a diagonal neighbour pulls than a straight one.</summary>
    public const float ATISQRT = 4.9497476f;

    private const int MostPonds = 1024;
    private const float FullRate = 30;
    private const float StepsAtFullRate = 1.2f;
    private const float LeastRate = 0.1f;

    // Steps that are owed, above and below the full frame rate
    private static float s_Tick_ftempFast;
    private static float s_Tick_ftempSlow;

    public readonly List<CPondMesh> m_PondMeshes = [];
    public readonly CQ7Texture?[] m_pTexPond = new CQ7Texture?[Caustics.Frames];

    /// <summary>The frame of <see cref="m_pTexPond"/> to show.</summary>
    public float m_fTexIndex;

    /// <summary>Room for the forces of the largest pond, which all use in turn.</summary>
    private float[] m_pfMaxVtx = [];

    /// <summary>Reads the ponds of a terrain file; the water version is −1 unless that is of the generation 2720. Throws for bad data.</summary>
    public bool Load(FileReader reader, int headerVersion, int waterVersion)
    {
        Release();
        reader.Read(out int count);
        if (count > MostPonds)
            throw new Q7RuntimeError("CQ7Pond: invalid pond mesh count");
        if (count < 1)
            return true;
        for (var i = 0; i < count; i++)
        {
            m_PondMeshes.Add(new CPondMesh());
            m_PondMeshes[i].Load(reader, headerVersion, waterVersion);
        }
        m_pfMaxVtx = new float[m_PondMeshes.Max(pond => pond.m_iVC)];
        Caustics.Load(m_pTexPond);
        return true;
    }

    /// <summary>Steps the waves 36 times a second.</summary>
    public void Tick()
    {
        if (m_PondMeshes.Count == 0)
            return;
        m_fTexIndex = Caustics.Next(m_fTexIndex);
        if (!(s_fFrmPerSec >= LeastRate))
            return;
        var due = FullRate / s_fFrmPerSec * StepsAtFullRate;
        if (s_fFrmPerSec < FullRate)
        {
            for (s_Tick_ftempSlow += due; s_Tick_ftempSlow >= 1; s_Tick_ftempSlow--)
                UpdateWaterPositions();
        }
        else if ((s_Tick_ftempFast += due) > 1)
        {
            UpdateWaterPositions();
            s_Tick_ftempFast--;
        }
    }

    /// <summary>One step of each pond in view.</summary>
    public void UpdateWaterPositions()
    {
        foreach (var pond in m_PondMeshes)
        {
            if (pond.Look())
                pond.Step(m_pfMaxVtx.AsSpan(0, pond.m_iVC));
        }
    }

    /// <summary>Records nothing.</summary>
    public void Render()
    {
    }

    public override void Release()
    {
        m_PondMeshes.ForEach(static pond => pond.Dispose());
        m_PondMeshes.Clear();
        (m_pfMaxVtx, m_fTexIndex) = ([], 0);
        Caustics.Return(m_pTexPond);
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    [Reset(Lifetime.Client)]
    private static void Reset() => s_Tick_ftempFast = s_Tick_ftempSlow = 0;
}
