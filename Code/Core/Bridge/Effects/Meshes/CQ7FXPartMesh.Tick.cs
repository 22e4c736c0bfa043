/*
 * Moves a mesh part on by one frame. Tick stops if the base class does or there is no shape;
 * otherwise it sets colour, key frame and texture scroll, then builds the parent matrix. The
 * shape's own Tick comes last, because it multiplies that matrix into the places of its parts.
 */
namespace Velquor.Core;

// A frame of the shape: its colour, its frame, and the matrix that puts it into the world.
public sealed partial class CQ7FXPartMesh
{
    public override bool Tick()
    {
        if (!base.Tick() || m_pShape is not { } shape)
            return false;
        Fade();
        shape.SetCurrFrm(ShapeFrame(shape.GetWholeFrm()));
        if (m_cTextureMoveDir > 0)
            ScrollTexture(shape);

        var alignment = FxMath.Alignment(m_vDir, BundleDirection);
        shape.m_mtxParent = Rotation(alignment) * Grow();
        Advance(ref m_vCurrPos);
        // The position is written after turning and scaling are multiplied, so growth does not
        // shift the part. Its offset still turns with the bundle.
        shape.m_mtxParent.PosSet(m_vCurrPos * alignment + BundlePosition);
        shape.Tick(My3D.FRAME_SELFPLAY);
        return true;
    }

    private void Fade()
    {
        // With m_bUseFadeShowLife the fade-in is timed by the show timer instead of the age.
        var shown = m_bUseFadeShowLife ? m_fShowTimer : m_fCurrLife;
        if (m_dwState == Q7FXDef.FX_PART_STATE_DYING)
            SetColor(FxMath.Faded(WholeLife - m_fCurrLife, m_fFadeOut));
        else if (m_bUseFadeShowLife && m_bHidden)
            return;
        else if (shown <= m_fFadeIn)
            SetColor(FxMath.Faded(shown, m_fFadeIn));
        else if (m_dwCurrColor != FxMath.White) // also without a life of its own, or the part would stay as faint as its last step
            SetColor(FxMath.White);
    }

    private void SetColor(uint color) => SetShapeColor(m_dwCurrColor = color);

    private float ShapeFrame(float whole)
    {
        var frame = m_fCurrLife * m_fMeshFPS;
        if (!(frame > whole - 1))
            return frame;
        // With 10 frames, frame 25 loops to 25 - 10 * 2 = 5; without a loop it rests at 9. The
        // test of the truncated length keeps 0 out of the division.
        return m_bShapeLoop && FloatToInt.Truncate(whole) != 0 ? frame - whole * MathF.Truncate((frame + 1) / whole) : whole - 1;
    }

    private void ScrollTexture(CQ7FXShape shape)
    {
        float u = m_fu * s_fSecPerFrm, v = m_fv * s_fSecPerFrm;
        foreach (var part in shape.m_Parts)
        {
            // This is the part's own vertex copy, so other users of the mesh do not scroll.
            // Vertices outside the current level move too, and stay in step when the detail rises.
            foreach (ref var vertex in part.GetColorVertices().AsSpan())
                (vertex.tu, vertex.tv) = (vertex.tu + u, vertex.tv + v);
        }
    }

    private __Matrix44 Rotation(in __Matrix44 alignment)
    {
        __Matrix44 rotation = default;
        rotation.Rotation(m_vRotVelocity * m_fCurrLife);
        rotation *= m_bOfflineYawFix ? FxMath.Turn(FxMath.Up, m_fOfflineYaw) : alignment;
        if (!m_bViewFix)
            return rotation;

        var view = FxMath.Normalized((s_CameraData.vAt - s_CameraData.vEye) with { y = 0 });
        var heading = FxMath.Normalized(BundleDirection with { y = 0 });
        // A camera or bundle that points straight up or down has no direction on the ground to
        // turn by.
        if (FxMath.IsZero(view) || FxMath.IsZero(heading))
            return rotation;
        var left = new __Vector3(-view.z, 0, view.x);
        // The side decides the sign: for view (0, 0, 1) left is (-1, 0, 0), so heading (1, 0, 0)
        // turns by the negative angle.
        return rotation * FxMath.Turn(FxMath.Up, FxMath.Angle(view, heading) * (left.Dot(heading) < 0 ? -1 : 1));
    }

    // Files are tuned to a growth that goes by the age, not by the length of the frame.
    private __Matrix44 Grow()
    {
        m_vCurrScaleVel += m_vScaleAccel * m_fCurrLife;
        var size = (m_vCurrScaleVel * m_fCurrLife + m_vUnitScale) * TargetScale;
        __Matrix44 scaling = default;
        scaling.Scale(m_bOfflineScaleFix ? m_vOfflineScale : FxMath.NotNegative(size));
        return scaling;
    }
}
