/*
 * Draws the board from the corners that Tick left in m_vUnit. Render spins and scales a copy of
 * them, and one of three methods turns the copy and sets it in the world: in front of the screen,
 * upright, or facing the camera. Every quad of the vertex array gets the same four corners, and
 * the quads are then collected when the board is alpha blended, or drawn at once.
 */
namespace Velquor.Core;

// Lays the corners into the world for the camera of this frame.
public partial class CQ7FXPartBillBoard
{
    // Both keep a board from being cut by the near plane.
    private const float ScreenDepth = 1.005f, NearMargin = 0.1f;

    /// <summary>Turns an offset from the bundle so that +z points where the bundle does.</summary>
    public __Vector3 Rotate2AbsolutePos(__Vector3 offset) => offset * FxMath.Alignment(FxMath.Ahead, BundleDirection);

    /// <summary>The signed distance of the camera from the board's plane.</summary>
    public float CameraDist() => m_pVB is [var a, var b, _, var d, ..]
        ? FxMath.EyeDistance(a.Position(), b.Position() - a.Position(), d.Position() - a.Position())
        : 0;

    public override void Render()
    {
        // A picture sequence that has run out shows nothing. With one texture and 16 atlas frames,
        // index 5 is still drawn, since it has to pass both counts.
        if (m_pVB is not { Length: > 0 } vertices || (m_iTexIdx >= m_iNumTex && m_iTexIdx >= m_iAtlasFrames))
            return;
        Span<__Vector3> corners = stackalloc __Vector3[Corners];
        Spin(corners);
        if (m_bOnScreen)
            HangOnScreen(corners);
        else if (m_bRoateOnlyY)
            StandUpright(corners);
        else
            FaceCamera(corners);

        for (var i = 0; i < vertices.Length; i++)
        {
            var corner = corners[i % Corners];
            vertices[i].Set(corner.x, corner.y, corner.z, m_dwCurrColor, vertices[i].tu, vertices[i].tv);
        }
        if (m_bAlpha != 0)
            CollectFan(vertices, 0, vertices.Length, 2 * m_iNum, CurrentTexture(), CameraDist());
        else
            DrawFans(vertices, triangles: 2, CurrentTexture());
    }

    private static void Place(Span<__Vector3> corners, in __Matrix44 turn, __Vector3 middle)
    {
        foreach (ref var corner in corners)
            corner = corner * turn + middle;
    }

    private void Spin(Span<__Vector3> corners)
    {
        __Matrix44 spin = default;
        spin.RotationZ(m_fCurrLife * m_vRotVelocity.x + m_fRotRateAngle);
        // The corners have a depth only if m_mtxRot tilted them; the 0 flattens it.
        var scale = new __Vector3(TargetScale, TargetScale, ScalesWithTarget && !m_bOnScreen ? 0 : TargetScale);
        for (var i = 0; i < Corners; i++)
            corners[i] = m_vUnit[i] * scale * spin;
    }

    private void HangOnScreen(Span<__Vector3> corners)
    {
        var camera = s_CameraData;
        var middle = camera.vEye + FxMath.Normalized(camera.vAt - camera.vEye) * (camera.fNP * ScreenDepth) + Rotate2AbsolutePos(m_vCurrPos);
        Place(corners, m_bV8Flag ? __Matrix44.GetIdentity() : FxMath.FacingCamera(), middle);
    }

    private void StandUpright(Span<__Vector3> corners)
    {
        var position = Rotate2AbsolutePos(m_vCurrPos) + BundlePosition;
        var toEye = s_CameraData.vEye - position;
        __Matrix44 yaw = default;
        // An eye at (0, -5) in x and z gives no turn, one at (5, -5) gives -45 degrees. With a z
        // of 0 the side on which the eye is decides.
        yaw.RotationY(toEye.z != 0 ? -MathF.Atan2(toEye.x, -toEye.z) : toEye.x >= 0 ? -MathF.PI / 2 : MathF.PI / 2);
        var middle = position + (Pull(toEye) with { y = 0 });
        Place(corners, yaw, middle);
        if (!m_bOnGround)
            return;
        var ground = GetGroundHeight(middle.x, middle.z);
        // The upper corners go first, as they need the old lower ones: 3.5 above 1.5 on ground at
        // 10 becomes 12 above 10.
        corners[0].y = ground + (corners[0].y - corners[3].y);
        corners[1].y = ground + (corners[1].y - corners[2].y);
        corners[2].y = corners[3].y = ground;
    }

    private void FaceCamera(Span<__Vector3> corners)
    {
        var position = Rotate2AbsolutePos(m_vCurrPos) + BundlePosition;
        var middle = position + Pull(s_CameraData.vEye - position);
        // position.y cancels out, so the height is the ground's plus the pull's y and the upper
        // corner's offset. This precedes Place, while corners[0] is still relative to the middle.
        if (m_bOnGround)
            middle.y += GetGroundHeight(middle.x, middle.z) - position.y + (ScalesWithTarget ? corners[0].y : m_vUnit[0].y);
        Place(corners, FxMath.FacingCamera(), middle);
    }

    // A camera within the radius keeps the board in front of itself.
    private __Vector3 Pull(__Vector3 toEye) => toEye.Magnitude() <= m_fRadius
        ? toEye + (s_CameraData.vAt - s_CameraData.vEye) * (s_CameraData.fNP + NearMargin)
        : FxMath.Normalized(toEye) * m_fRadius;
}
