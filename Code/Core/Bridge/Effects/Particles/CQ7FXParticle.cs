using System.Numerics;

namespace Velquor.Core;

/// <summary>One quad of a <see cref="CQ7FXPartParticles"/>. Once launched it flies, circles, falls, grows and fades by itself.</summary>
public sealed class CQ7FXParticle : CQ7Base
{
    public CQ7FXPartParticles? m_pRefParent;

    /// <summary>The vertices of the whole pool; four from <see cref="m_iID"/> on are this particle's.</summary>
    public __VertexXyzColorT1[]? m_pVB;

    public int m_iID;
    public float m_fLife, m_fCurrLife;
    public int m_iNumTex, m_iTexIdx;

    /// <summary>Where in the world it was launched.</summary>
    public __Vector3 m_vCreatePoint;

    /// <summary>The direction of the launch, about which it circles by <see cref="m_fRot"/>.</summary>
    public __Vector3 m_vAxis = FxMath.Ahead;

    public __Vector3 m_vVelocity, m_vAccel;
    public float m_fDropVel, m_fDropY, m_fRot;

    /// <summary>Its way from the launch, before it circles and falls.</summary>
    public __Vector3 m_vLcPos;

    public __Vector3 m_vWdPos;
    public uint m_dwColor = FxMath.White;
    public float m_fSize;

    public __Vector3 V(int v) => m_pVB![v].Position();

    /// <summary>Writes the quad as the particle is now, then goes on by a frame; false when its life is over.</summary>
    public bool Tick()
    {
        if (m_pRefParent is not { m_pVB: { } vertices } parent)
            return false;
        var end = parent.m_bChangeColor ? m_fLife : parent.m_fFadeIn + m_fLife + parent.m_fFadeOut;
        if (!(m_fCurrLife < end))
            return false;

        m_vWdPos = m_vCreatePoint + (m_fRot == 0 ? m_vLcPos : m_vLcPos * FxMath.Turn(m_vAxis, m_fRot));
        m_vWdPos.y -= m_fDropY;
        m_dwColor = Color(parent, end);
        if (m_pVB != vertices)
            m_pVB = vertices;
        WriteQuad(parent, vertices.AsSpan(m_iID, Q7FXDef.NUM_VERTEX_PARTICLE));

        var seconds = s_fSecPerFrm;
        m_vLcPos += m_vVelocity * seconds;
        m_vVelocity += m_vAccel * seconds;
        m_fDropVel += seconds * parent.m_fPtGravity;
        m_fDropY += m_fDropVel * seconds;
        m_fRot += parent.m_fPtRotVelocity * seconds;
        m_fCurrLife += seconds;
        m_iTexIdx = m_iNumTex > 1 ? parent.TextureIndex(m_fCurrLife, loop: true) : 0;
        if (parent.m_iAtlasFrames > 1)
            parent.ApplyAtlasUV(vertices, m_iID, parent.AtlasFrame(m_fCurrLife, parent.m_fTexFPS, loop: true));
        return true;
    }

    public override void Dispose()
    {
        m_pVB = null;
        base.Dispose();
    }

    private uint Color(CQ7FXPartParticles parent, float end)
    {
        const int keys = Q7FXDef.NUM_KEY_COLOR;
        if (parent.m_bChangeColor)
            return parent.m_dwChangeColor[Math.Clamp(FloatToInt.Truncate(m_fCurrLife * keys / m_fLife), 0, keys - 1)];
        if (m_fCurrLife <= parent.m_fFadeIn)
            return FxMath.Faded(m_fCurrLife, parent.m_fFadeIn);
        return m_fCurrLife < parent.m_fFadeIn + m_fLife ? FxMath.White : FxMath.Faded(end - m_fCurrLife, parent.m_fFadeOut);
    }

    // The quad is flat, so two edges stand for all its matrices.
    private void WriteQuad(CQ7FXPartParticles parent, Span<__VertexXyzColorT1> quad)
    {
        var (right, up) = parent.m_bParticleYAxisFix || parent.m_bParticle_Not_Rotate
            ? Edges(FixedFacing(parent))
            : Edges(parent.m_mtxVI);
        if (parent.m_fTexRotateVelocity != 0)
        {
            var (sin, cos) = MathF.SinCos(parent.m_fTexRotateVelocity * m_fCurrLife);
            (right, up) = (right * cos + up * sin, up * cos - right * sin);
        }
        right *= float.MaxNative(m_fSize + parent.m_fScaleVelX * m_fCurrLife, 0);
        up *= float.MaxNative(m_fSize + parent.m_fScaleVelY * m_fCurrLife, 0);

        var middle = m_vWdPos.Simd;
        for (var i = 0; i < quad.Length; i++)
        {
            ref var unit = ref parent.m_vUnit[i];
            var corner = middle + right * unit.x + up * unit.y;
            quad[i].Set(corner.X, corner.Y, corner.Z, m_dwColor, unit.tu, unit.tv);
        }

        static (Vector3, Vector3) Edges(in __Matrix44 facing) => (facing.Simd.X.AsVector3(), facing.Simd.Y.AsVector3());
    }

    private __Matrix44 FixedFacing(CQ7FXPartParticles parent)
    {
        var facing = parent.m_mtxVI;
        if (parent.m_bParticleYAxisFix)
        {
            var toEye = s_CameraData.vEye - m_vWdPos;
            var yaw = (toEye.x > 0 ? -MathF.PI / 2 : MathF.PI / 2) - MathF.Atan(toEye.z / toEye.x);
            if (!float.IsNaN(yaw))
                facing.RotationY(yaw);
        }
        if (!parent.m_bParticle_Not_Rotate)
            return facing;
        __Matrix44 tilt = default;
        tilt.Rotation(parent.m_vParticle_Not_Rotate_Axis * MathUtils.DegreesToRadians(1));
        return tilt * facing;
    }
}
