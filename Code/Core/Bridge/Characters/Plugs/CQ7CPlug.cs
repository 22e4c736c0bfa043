namespace Velquor.Core;

/// <summary>A weapon, a shield or another item on a joint, with its trail, its glow and perhaps an animated model of its own.</summary>
public sealed partial class CQ7CPlug : CQ7CPlugBase
{
    private const uint White = 0xFFFFFFFF;
    private const int TraceTextures = 5;

    /// <summary>The trail was built in this tick and is drawn.</summary>
    public bool m_bRenderTrace;

    /// <summary>The most steps of the trail; 0 for a plug without one.</summary>
    public int m_nTraceStep;

    public string m_strOfflineSubModel = "";

    /// <summary>The version of the file's extension, 0 when it has none.</summary>
    public int m_iOfflineExtVersion;

    /// <summary>How much farther the trail reaches at the height of the swing.</summary>
    public float m_fOfflineTraceExtend;

    public readonly CQ7Texture?[] m_pOfflineTraceTex = new CQ7Texture?[TraceTextures];
    public int m_iOfflineTraceTexIdx;

    /// <summary>The steps of the trail that was built last.</summary>
    public int m_iOfflineTraceSteps;

    public bool m_bOfflineTraceTextured;

    // The copy of the last trail that fades after the swing.
    public int m_iOfflineGlowSteps, m_iOfflineGlowAlpha, m_iOfflineGlowFade;

    /// <summary>The colour of a trail without a texture, 0xAARRGGBB.</summary>
    public uint m_crTrace = 0x0FFFFFFF;

    /// <summary>Where the trail begins and ends along the plug's y axis.</summary>
    public float m_fTrace0, m_fTrace1;

    /// <summary>The model of a plug that is animated itself.</summary>
    public CQ7Chr? m_pChr25;

    /// <summary>The trail texture that is chosen, when the plug has it.</summary>
    internal CQ7Texture? TraceTexture => (uint)m_iOfflineTraceTexIdx < TraceTextures ? m_pOfflineTraceTex[m_iOfflineTraceTexIdx] : null;

    public override void Render(in __Matrix44 parent, in __Matrix44 joint)
    {
        if (!m_bVisible)
            return;
        RenderChrTypePlug25(parent, joint);
        RenderFX(parent, joint);
    }

    /// <summary>Plays and shows the plug's own model at the joint.</summary>
    public void RenderChrTypePlug25(in __Matrix44 parent, in __Matrix44 joint)
    {
        if (m_pChr25 == null)
            return;
        var world = m_Matrix * joint * parent;
        m_pChr25.PosSet(world.Pos());
        m_pChr25.Tick(My3D.FRAME_SELFPLAY);
        m_pChr25.m_Matrix = world;
        m_pChr25.Render();
    }

    public void HideChrTypePlug25() => m_pChr25?.VisualHide();

    public override void Release()
    {
        base.Release();
        m_crTrace = White;
        m_bRenderTrace = false;
        m_nTraceStep = 0;
        m_fTrace0 = m_fTrace1 = 0;
        m_iOfflineTraceTexIdx = m_iOfflineGlowSteps = m_iOfflineGlowAlpha = 0;
        ReleaseExtras();
    }

    public override void Dispose()
    {
        ReleaseExtras();
        m_PMeshInstFX.Dispose();
        base.Dispose();
    }

    // All that only some plug files bring.
    private void ReleaseExtras()
    {
        DisposeModel();
        m_strOfflineSubModel = "";
        m_iOfflineExtVersion = 0;
        m_fOfflineTraceExtend = 0;
        foreach (ref var texture in m_pOfflineTraceTex.AsSpan())
            s_MngTex.Delete(ref texture);
        ReleaseGlowMesh();
        InitFX("", "", White);
    }

    private void DisposeModel()
    {
        m_pChr25?.Dispose();
        m_pChr25 = null;
    }
}
