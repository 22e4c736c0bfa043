using static Velquor.Core.Q7FXDef;

namespace Velquor.Core;

/// <summary>An emitter: it launches particles out of a fixed pool, and moves by itself or along the keys of a shape.</summary>
public sealed partial class CQ7FXPartParticles : CQ7FXPartBase
{
    public const int SUPPORTED_PART_VERSION = 11;

    private const float DefaultNear = 10, DefaultFar = 30;

    /// <summary>The share of the particles that the setting for effect detail lets live.</summary>
    public static float s_fParticleScale25 = 1;

    /// <summary>A quad of size 1, clockwise from the top left.</summary>
    public readonly __VertexXyzColorT1[] m_vUnit = [Corner(0, 0), Corner(1, 0), Corner(1, 1), Corner(0, 1)];

    public __VertexXyzColorT1[]? m_pVB;

    /// <summary>Turns the quads toward the camera.</summary>
    public __Matrix44 m_mtxVI = __Matrix44.GetIdentity();

    /// <summary>The size of the pool.</summary>
    public int m_iNumParticle;

    /// <summary>No more are launched while more than so many are alive.</summary>
    public int m_iNumLodParticle;

    public (float Min, float Max) m_pair_fParticleSize, m_pair_fParticleLife;

    /// <summary>The oldest first.</summary>
    public readonly LinkedList<CQ7FXParticle> m_pVBList_Alive = new();

    public readonly LinkedList<CQ7FXParticle> m_pVBList_Dead = new();

    // The seconds between two launches, and since the last one
    public float m_fCreateDelay = 0.01f, m_CurrCreateDelay;

    /// <summary>The particles of one launch.</summary>
    public int m_iNumCreate = 1;

    /// <summary>A corner of the box in which particles appear; its z is their direction.</summary>
    public __Vector3 m_MinCreateRange, m_MaxCreateRange;

    public uint m_dwEmitType;
    public PARTICLEEMITCONDITION m_uEmitCon;

    /// <summary>Where the emitter moved in the last tick.</summary>
    public __Vector3 m_vEmitterDir;

    public __Vector3 m_vPrevShapePos, m_vShapePos;
    public __Vector3 m_vPtEmitDir = new(0, 0, -1);
    public float m_fPtVelocity;

    /// <summary>Kept for the file; no launch gives it to a particle.</summary>
    public float m_fPtAccel;

    /// <summary>Radians in a second by which particles circle about their direction.</summary>
    public float m_fPtRotVelocity;

    public float m_fPtGravity;

    /// <summary>The colours over a particle's life, which replace the fades when <see cref="m_bChangeColor"/> is set.</summary>
    public readonly uint[] m_dwChangeColor = [.. Enumerable.Repeat(FxMath.White, NUM_KEY_COLOR)];

    public bool m_bChangeColor;

    /// <summary>The part's own copy of <see cref="m_pRefShape"/>, whose middle the emitter follows with <see cref="m_bAnimKey"/>.</summary>
    public CQ7FXShape? m_pShape;

    public CQ7FXShape? m_pRefShape;
    public float m_fMeshFPS = 30;
    public bool m_bAnimKey;

    // How each quad spins and grows in a second
    public float m_fTexRotateVelocity, m_fScaleVelX, m_fScaleVelY;

    /// <summary>Neither distance nor the settings thin the particles out.</summary>
    public bool m_bDistanceNumFix;

    /// <summary>The quads are upright.</summary>
    public bool m_bParticleYAxisFix;

    /// <summary>The quads are tilted, by the degrees of <see cref="m_vParticle_Not_Rotate_Axis"/>.</summary>
    public bool m_bParticle_Not_Rotate;

    public __Vector3 m_vParticle_Not_Rotate_Axis;

    /// <summary>The distances of the camera between which the particles are thinned out; 0 stands for 10 and 30.</summary>
    public float m_fPtRangeMin, m_fPtRangeMax;

    // Kept for the file
    public float m_fV10;
    public bool m_bV10;

    public CQ7FXPartParticles() => m_iVersion = SUPPORTED_PART_VERSION;

    public override int PartType => FX_PART_TYPE_PARTICLE;

    private CQ7FXShape? LeadingShape => m_bAnimKey ? m_pShape : null;

    public bool GetColor(int key, out uint color)
    {
        color = (uint)key < NUM_KEY_COLOR ? m_dwChangeColor[key] : 0;
        return (uint)key < NUM_KEY_COLOR;
    }

    public override void Init()
    {
        base.Init();
        if (m_pShape != null)
        {
            m_vShapePos = m_vPos;
            m_vPrevShapePos = m_vCurrPos = m_vShapePos + m_pShape.CenterPos();
        }
        m_CurrCreateDelay = m_fCreateDelay;
        RefillPool();
    }

    public override bool IsDead() => m_pVBList_Alive.Count == 0;

    public override bool Tick()
    {
        if (!base.Tick() || m_pRefBundle == null)
            return false;
        m_iNumLodParticle = m_bDistanceNumFix ? m_iNumParticle : ThinnedCount();
        m_mtxVI = FxMath.FacingCamera();
        m_CurrCreateDelay += s_fSecPerFrm;
        MoveEmitter();
        if (m_CurrCreateDelay >= m_fCreateDelay && m_dwState == FX_PART_STATE_LIVE)
        {
            m_CurrCreateDelay = 0;
            CreateParticles();
        }
        for (var node = m_pVBList_Alive.First; node != null;)
            node = node.Value.Tick() ? node.Next : DestroyParticle(node);
        return true;
    }

    /// <summary>Begins the matrix of the leading shape with its turn.</summary>
    public void Rotate() => m_pShape?.m_mtxParent.Rotation(m_vRotVelocity * m_fCurrLife);

    public void Scaling()
    {
        __Matrix44 scaling = default;
        scaling.Scale(new __Vector3(1, 1, 1) * Math.Max(TargetScale, 0));
        m_pShape?.m_mtxParent *= scaling;
    }

    public void Move()
    {
        Advance(ref m_vShapePos);
        m_pShape?.m_mtxParent.PosSet(m_vShapePos);
    }

    public override void Dispose()
    {
        EmptyPool();
        CQ7FXShape.GiveBack(ref m_pRefShape, ref m_pShape);
        base.Dispose();
    }

    private static __VertexXyzColorT1 Corner(float u, float v) => new() { x = u - 0.5f, y = 0.5f - v, color = FxMath.White, tu = u, tv = v };

    // Never less than a third of the pool.
    private int ThinnedCount()
    {
        var distance = (s_CameraData.vEye - BundlePosition).Magnitude();
        float near = m_fPtRangeMin > 0 ? m_fPtRangeMin : DefaultNear, far = m_fPtRangeMax > 0 ? m_fPtRangeMax : DefaultFar;
        var count = distance >= near ? FloatToInt.Truncate((far - distance) / far * m_iNumParticle) : m_iNumParticle;
        if (s_fParticleScale25 < 1 && count > 1)
            count = Math.Max(1, FloatToInt.Truncate(s_fParticleScale25 * count));
        return Math.Max(count, m_iNumParticle / 3);
    }

    private void MoveEmitter()
    {
        if (LeadingShape is not { } shape)
        {
            Advance(ref m_vCurrPos);
            m_vEmitterDir = m_vCurrVelocity.Magnitude() != 0 ? FxMath.Normalized(m_vCurrVelocity) : FxMath.Ahead;
            return;
        }
        float frame = m_fCurrLife * m_fMeshFPS, whole = shape.GetWholeFrm();
        shape.SetCurrFrm(frame - whole * FloatToInt.Truncate(frame / whole));
        Rotate();
        Scaling();
        Move();
        shape.Tick(My3D.FRAME_SELFPLAY);
        m_vCurrPos = shape.CenterPos();
        m_vEmitterDir = FxMath.Normalized(m_vCurrPos - m_vPrevShapePos);
        m_vPrevShapePos = m_vCurrPos;
    }

    [Reset(Lifetime.Host)]
    private static void ResetDetail() => s_fParticleScale25 = 1;
}
