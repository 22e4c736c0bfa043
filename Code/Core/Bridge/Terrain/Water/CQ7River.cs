namespace Velquor.Core;

/// <summary>The rivers of a zone. They are kept moving for a renderer; the host's scene has water of its own.</summary>
public sealed class CQ7River : CQ7Base
{
    /// <summary>The most that a vertex rises in a step.</summary>
    public const float WAVE_TOP = 0.02f;

    /// <summary>How much that changes from step to step.</summary>
    public const float WAVE_STEP = 0.001f;

    private const int MostRivers = 1024;
    private const float SecondsPerStep = 0.1f;

    private static float s_Tick_fWave;

    public readonly List<_RIVER_INFO> m_Rivers = [];
    public readonly CQ7Texture?[] m_pTexRiver = new CQ7Texture?[Caustics.Frames];

    /// <summary>The frame of <see cref="m_pTexRiver"/> to show.</summary>
    public float m_fTexIndex;

    /// <summary>Reads the rivers of a terrain file; the version is −1 unless that is of the generation 2720. Throws for bad data.</summary>
    public bool Load(FileReader reader, int waterVersion)
    {
        Release();
        reader.Read(out int count);
        if (count > MostRivers)
            throw new Q7RuntimeError("CQ7River: invalid river count");
        for (var i = 0; i < count; i++)
        {
            m_Rivers.Add(new _RIVER_INFO());
            m_Rivers[i].Load(reader, waterVersion);
        }
        if (count > 0)
            Caustics.Load(m_pTexRiver);
        return true;
    }

    public void Tick()
    {
        if (m_Rivers.Count == 0)
            return;
        foreach (var river in m_Rivers)
        {
            if (river.Look())
                river.Flow();
        }
        m_fTexIndex = Caustics.Next(m_fTexIndex);
        s_Tick_fWave += s_fSecPerFrm;
        if (s_Tick_fWave <= SecondsPerStep)
            return;
        s_Tick_fWave = 0;
        UpdateWaterPositions();
    }

    /// <summary>One step of the waves, also out of view.</summary>
    public void UpdateWaterPositions() => m_Rivers.ForEach(static river => river.Bob());

    /// <summary>Records nothing.</summary>
    public void Render()
    {
    }

    public override void Release()
    {
        m_Rivers.ForEach(static river => river.Dispose());
        m_Rivers.Clear();
        Caustics.Return(m_pTexRiver);
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    [Reset(Lifetime.Client)]
    private static void Reset() => s_Tick_fWave = 0;
}
