using static Velquor.Core.Q7FXDef;

namespace Velquor.Core;

/// <summary>What every part of an effect has. Its time runs through fade-in, life and fade-out; it is dying during the last.</summary>
public partial class CQ7FXPartBase : CQ7BaseFileAccess
{
    public const int SUPPORTED_PART_BASE_VERSION = 4;

    /// <summary>The height of the ground for a part that knows no terrain.</summary>
    protected const float FlatGround = 0.01f;

    /// <summary>The version of the record of the part's own type.</summary>
    public int m_iVersion;

    /// <summary>The version of the block that all types share.</summary>
    public int m_iBaseVersion = SUPPORTED_PART_BASE_VERSION;

    public CQ7FXBundle? m_pRefBundle;
    public CQ7FXPartBase? m_pRefPrevPart;
    public int m_iType;

    /// <summary>Seconds between the fades; with 0 or less the part runs until it is stopped.</summary>
    public float m_fLife;

    public string m_strName = "";
    public __Vector3 m_vVelocity, m_vAcceleration;

    /// <summary>Radians in a second.</summary>
    public __Vector3 m_vRotVelocity;

    public float m_fCurrLife;
    public __Vector3 m_vCurrVelocity, m_vCurrPos;
    public uint m_dwState = FX_PART_STATE_READY;

    /// <summary>Where the part starts, relative to its bundle.</summary>
    public __Vector3 m_vPos;

    public bool m_bOnGround;
    public float m_fFadeOut, m_fFadeIn;

    // Blinking: the seconds of each phase, and those spent in the present one
    public float m_fHideTime, m_fShowTime, m_fShowTimer;
    public bool m_bHidden;

    /// <summary>The type number of the class; <see cref="m_iType"/> is what the file claims.</summary>
    public virtual int PartType => FX_PART_TYPE_NONE;

    /// <summary>Whether the part is live or dying.</summary>
    public bool IsRunning => m_dwState is not (FX_PART_STATE_DEAD or FX_PART_STATE_READY);

    /// <summary>The age at which the fade-out ends.</summary>
    protected float WholeLife => m_fFadeIn + m_fLife + m_fFadeOut;

    protected bool ScalesWithTarget => m_pRefBundle is { m_bDependScale: true };

    protected float TargetScale => ScalesWithTarget ? m_pRefBundle!.m_fTargetScale : 1;

    protected __Vector3 BundlePosition => m_pRefBundle?.m_vPos ?? default;

    protected __Vector3 BundleDirection => m_pRefBundle?.m_vDir ?? FxMath.Ahead;

    /// <summary>Puts the part back to its beginning; the state stays.</summary>
    public virtual void Init()
    {
        m_vCurrVelocity = m_vVelocity;
        m_vCurrPos = m_vPos;
        m_fCurrLife = 0;
        m_fShowTimer = 0;
        m_bHidden = false;
    }

    public virtual void Start() => m_dwState = FX_PART_STATE_LIVE;

    /// <summary>Jumps to the beginning of the fade-out.</summary>
    public virtual void Stop() => (m_dwState, m_fCurrLife) = (FX_PART_STATE_DYING, m_fLife + m_fFadeIn);

    /// <summary>Goes on by a frame; false unless the part is running after it.</summary>
    public virtual bool Tick()
    {
        if (!IsRunning)
            return false;
        m_fCurrLife += s_fSecPerFrm;
        m_fShowTimer += s_fSecPerFrm;
        if (m_fLife > 0 && m_dwState == FX_PART_STATE_LIVE && m_fCurrLife >= m_fLife + m_fFadeIn)
            Stop();

        if (m_dwState == FX_PART_STATE_LIVE)
        {
            Blink();
        }
        else if (m_dwState == FX_PART_STATE_DYING && IsDead())
        {
            m_dwState = FX_PART_STATE_DEAD;
            Init();
            return false;
        }
        return true;
    }

    /// <summary>Whether a dying part has nothing more to show.</summary>
    public virtual bool IsDead() => true;

    public virtual float GetGroundHeight(float x, float z) => FlatGround;

    public virtual void Render()
    {
    }

    /// <summary>Becomes a copy of a part of the same type that has not started yet, whatever this one was before.</summary>
    public virtual void Duplicate(CQ7FXPartBase? source)
    {
        if (source == null)
            return;
        m_iVersion = source.m_iVersion;
        m_iType = source.m_iType;
        m_dwState = FX_PART_STATE_READY;
        m_fLife = source.m_fLife;
        m_fFadeIn = source.m_fFadeIn;
        m_fFadeOut = source.m_fFadeOut;
        (m_fHideTime, m_fShowTime) = (source.m_fHideTime, source.m_fShowTime);
        m_vVelocity = source.m_vVelocity;
        m_vAcceleration = source.m_vAcceleration;
        m_vRotVelocity = source.m_vRotVelocity;
        (m_bOnGround, m_vPos) = (source.m_bOnGround, source.m_vPos);
        CopyRenderStates(source);
        CopyTextures(source);
    }

    public override void Dispose()
    {
        ReleaseRefTextures();
        base.Dispose();
    }

    /// <summary>Speeds the part up, and moves a point of it by a frame.</summary>
    protected void Advance(ref __Vector3 position)
    {
        m_vCurrVelocity += m_vAcceleration * s_fSecPerFrm;
        position += m_vCurrVelocity * s_fSecPerFrm;
    }

    /// <summary>The colour of a board at its present age.</summary>
    protected uint FadeColor()
    {
        if (m_dwState == FX_PART_STATE_DYING)
            return m_fCurrLife >= WholeLife ? FxMath.Clear : FxMath.Faded(WholeLife - m_fCurrLife, m_fFadeOut);
        return m_fCurrLife <= m_fFadeIn ? FxMath.Faded(m_fCurrLife, m_fFadeIn) : FxMath.White;
    }

    private void Blink()
    {
        if (m_fShowTime > 0 && !m_bHidden && m_fShowTimer >= m_fShowTime)
            (m_fShowTimer, m_bHidden) = (0, true);
        if (m_fHideTime > 0 && m_bHidden && m_fShowTimer >= m_fHideTime)
            (m_fShowTimer, m_bHidden) = (0, false);
    }
}
