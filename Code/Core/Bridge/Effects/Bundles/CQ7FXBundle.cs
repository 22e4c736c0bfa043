using static Velquor.Core.Q7FXDef;

namespace Velquor.Core;

/// <summary>One effect: up to 26 parts, each with its start time, and the place and direction by which they lay themselves out.</summary>
public partial class CQ7FXBundle : CQ7BaseFileAccess
{
    public const int SUPPORTED_BUNDLE_VERSION = 2;

    private const float DefaultSoundDistance = 48;

    /// <summary>The sound of an effect that starts this far from the camera, or farther, is not played.</summary>
    public static float m_fEffectSndDist = DefaultSoundDistance;

    public int m_iVersion = SUPPORTED_BUNDLE_VERSION;
    public string m_strName = "";
    public int m_iMoveType = FX_BUNDLE_MOVE_NONE;
    public float m_fVelocity;

    /// <summary>The effect goes to where its target stood, and does not follow it.</summary>
    public bool m_bStatic;

    // The camera's shake: its strength, its range, and whether only effects of the player's character cause it
    public float m_fV3Float;
    public int m_iV4Range;
    public bool m_bV4Flag;

    public bool m_bNoLifeCap;
    public bool m_bPartsFollowJoint;

    /// <summary>The longest life in seconds; 0 is no limit.</summary>
    public float m_fLife0;

    public readonly FXPARTWITHSTARTTIME?[] m_pPart = new FXPARTWITHSTARTTIME?[MAX_FX_PART];

    /// <summary>The age in seconds.</summary>
    public float m_fLife;

    public uint m_dwState;
    public __Vector3 m_vPos, m_vPrePos, m_vDestPos;
    public __Vector3 m_vDir = FxMath.Ahead;
    public int m_iSourceID, m_iTargetID, m_iTargetJoint, m_iSourceJoint;

    /// <summary>The parts grow by <see cref="m_fTargetScale"/>.</summary>
    public bool m_bDependScale;

    public float m_fTargetScale = 1;
    public CQ7SndObj? m_pSndObj;

    /// <summary>Where it is seen first, and heard.</summary>
    protected virtual __Vector3 FirstPlace => m_vPos;

    public static float GetEffectSndDistance() => m_fEffectSndDist;

    public static void SetEffectSndDistance(float distance) => m_fEffectSndDist = distance;

    public uint GetState() => m_dwState;

    public CQ7FXPartBase? GetPart(int slot) => Slot(slot)?.pPart;

    /// <summary>The start time of a part; −1 for a slot without one.</summary>
    public float GetPartSTime(int slot) => Slot(slot)?.fStartTime ?? -1;

    public void SetPartSTime(int slot, float seconds) => Slot(slot)?.fStartTime = seconds;

    /// <summary>Puts a part into a slot, in place of the one that is there.</summary>
    public void SetPart(int slot, CQ7FXPartBase part, float startTime = 0)
    {
        GetPart(slot)?.Dispose();
        m_pPart[slot] = new FXPARTWITHSTARTTIME(part) { fStartTime = startTime };
        part.m_pRefBundle = this;
        part.m_pRefPrevPart = null;
        part.m_iType = part.PartType;
    }

    /// <summary>A new part of a type; null for a type that there is not.</summary>
    public virtual CQ7FXPartBase? AllocatePart(int iPartType) => iPartType switch
    {
        FX_PART_TYPE_PARTICLE => new CQ7FXPartParticles(),
        FX_PART_TYPE_BOARD => new CQ7FXPartBillBoard(),
        FX_PART_TYPE_MESH => new CQ7FXPartMesh(),
        FX_PART_TYPE_BOTTOMBOARD => new CQ7FXPartBottomBoard(),
        _ => null,
    };

    /// <summary>Starts the effect; one that runs keeps its age. A negative sound is none.</summary>
    public virtual void Trigger(int sourceId, int targetId, int targetJoint, int soundId) =>
        OfflineTriggerBase(sourceId, targetId, targetJoint, soundId);

    /// <summary>The plain <see cref="Trigger"/>, whatever a derived bundle makes of that.</summary>
    public void OfflineTriggerBase(int sourceId, int targetId, int targetJoint, int soundId)
    {
        m_dwState = FX_BUNDLE_STATE_LIVE;
        m_iSourceID = sourceId;
        m_iTargetID = targetId;
        m_iTargetJoint = targetJoint;
        foreach (var slot in m_pPart)
            slot?.pPart.m_dwState = FX_PART_STATE_READY;
        if (soundId >= 0 && (s_CameraData.vEye - FirstPlace).Magnitude() < m_fEffectSndDist)
            s_SndMgr.PlayOnceAndRelease(soundId, FirstPlace);
    }

    /// <summary>Goes on by a frame; false once the effect is over.</summary>
    public virtual bool Tick()
    {
        if (m_dwState == FX_BUNDLE_STATE_DEAD)
            return false;
        m_fLife += s_fSecPerFrm;
        return TickParts();
    }

    public void Render()
    {
        if (m_dwState == FX_BUNDLE_STATE_DEAD)
            return;
        foreach (var slot in m_pPart)
        {
            if (slot is { pPart.IsRunning: true })
                slot.pPart.Render();
        }
    }

    /// <summary>Ends the effect at once, or lets its parts fade.</summary>
    public void Stop(bool immediately = false)
    {
        if (m_dwState == FX_BUNDLE_STATE_DEAD)
            return;
        m_dwState = FX_BUNDLE_STATE_DYING;
        if (immediately)
        {
            Init();
            return;
        }
        foreach (var slot in m_pPart)
            slot?.pPart.Stop();
    }

    /// <summary>Makes the effect ready for another start.</summary>
    public void Init()
    {
        Rewind();
        foreach (var slot in m_pPart)
            slot?.pPart.Init();
    }

    /// <summary>Forgets all that the last run left behind, but keeps the parts for the next <see cref="Duplicate"/> into this bundle.</summary>
    public virtual void Recycle()
    {
        Rewind();
        m_vPrePos = default;
        m_vDestPos = default;
        m_iMoveType = FX_BUNDLE_MOVE_NONE;
        m_fTargetScale = 1;
        m_iSourceID = m_iTargetID = m_iTargetJoint = m_iSourceJoint = 0;
    }

    /// <summary>
    /// Copies what the file told into another bundle. Parts of the right type that it has are filled anew, so a copy into an
    /// ended copy of the same effect allocates nothing.
    /// </summary>
    public void Duplicate(CQ7FXBundle destination)
    {
        destination.CopyValues(this);
        for (var i = 0; i < m_pPart.Length; i++)
        {
            if (m_pPart[i] is { pPart.m_iType: >= FX_PART_TYPE_PARTICLE and <= FX_PART_TYPE_BOTTOMBOARD } slot)
                destination.CopyPart(i, slot);
        }
    }

    public override void Dispose()
    {
        DisposeParts();
        s_SndMgr.ReleaseObj(ref m_pSndObj);
        m_strName = "";
        base.Dispose();
    }

    /// <summary>Ends an effect whose parts or time have run out, and is false then; else starts the parts that are due and ticks all.</summary>
    protected bool TickParts()
    {
        if (AllPartsDead() || (m_fLife0 != 0 && m_fLife > m_fLife0))
        {
            Init();
            return false;
        }
        foreach (var slot in m_pPart)
        {
            if (slot == null)
                continue;
            if (slot.fStartTime <= m_fLife && slot.pPart.m_dwState == FX_PART_STATE_READY)
                slot.pPart.Start();
            slot.pPart.Tick();
        }
        return true;
    }

    private FXPARTWITHSTARTTIME? Slot(int index) => (uint)index < m_pPart.Length ? m_pPart[index] : null;

    private void Rewind()
    {
        m_fLife = 0;
        m_dwState = FX_BUNDLE_STATE_DEAD;
        m_vPos = default;
        m_vDir = FxMath.Ahead;
    }

    private bool AllPartsDead() => Array.TrueForAll(m_pPart, static slot => slot == null || slot.pPart.m_dwState == FX_PART_STATE_DEAD);

    private void CopyValues(CQ7FXBundle source)
    {
        FileNameSet(source.m_szFileName);
        m_iVersion = source.m_iVersion;
        m_fLife0 = source.m_fLife0;
        m_fVelocity = source.m_fVelocity;
        (m_bDependScale, m_bStatic) = (source.m_bDependScale, source.m_bStatic);
        m_fV3Float = source.m_fV3Float;
        m_iV4Range = source.m_iV4Range;
        m_bV4Flag = source.m_bV4Flag;
        (m_bNoLifeCap, m_bPartsFollowJoint) = (source.m_bNoLifeCap, source.m_bPartsFollowJoint);
    }

    private void CopyPart(int index, FXPARTWITHSTARTTIME source)
    {
        var type = source.pPart.PartType;
        if (GetPart(index)?.PartType != type && AllocatePart(type) is { } part)
            SetPart(index, part);
        SetPartSTime(index, source.fStartTime);
        GetPart(index)?.Duplicate(source.pPart);
    }

    private void DisposeParts()
    {
        foreach (var slot in m_pPart)
            slot?.pPart.Dispose();
        Array.Clear(m_pPart);
    }

    [Reset(Lifetime.Host)]
    private static void ResetSoundDistance() => m_fEffectSndDist = DefaultSoundDistance;
}
