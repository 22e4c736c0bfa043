using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Drawing the player's character, in the world and in windows.
public sealed partial class CPlayerMySelf
{
    private const float PreviewYawDegrees = 18;

    /// <summary>How far the player has turned the model in a window, in degrees.</summary>
    public static float s_fOfflineInvChrYawDeg;

    private static readonly Func<int, bool> s_isWornShown = static kind => OfflineCosChrShown(kind, own: true);

    // The wings and the like of the model for windows: what is drawn there is gone from the world.
    private readonly COfflineCosChrs _wornInWindow = new();
    private readonly Action _renderWorn;

    public override void OfflineCospreApplyModelsOnly()
    {
        base.OfflineCospreApplyModelsOnly();
        _wornInWindow.SetModels(m_dwOfflineCospre);
    }

    /// <summary>One level finer than others at that distance, however large the crowd.</summary>
    public override void Render(float fSunAngle)
    {
        m_Chr.m_nLOD = Math.Max(0, m_Chr.m_nLOD - 1);
        var delta = CQ7Chr.LODDelta();
        CQ7Chr.LODDeltaSet(0);
        try
        {
            base.Render(fSunAngle);
        }
        finally
        {
            CQ7Chr.LODDeltaSet(delta);
        }
    }

    /// <summary>Plays the animation of the model for windows. It must stand in the camera's view for that.</summary>
    public void InventoryChrTick()
    {
        m_ChrInv.PosSet(Position());
        m_ChrInv.Tick(My3D.FRAME_SELFPLAY);
    }

    public void InventoryChrAnimationInitialize()
    {
        // By way of another animation, since the one that plays would not start again.
        m_ChrInv.AniCurSet((m_ChrInv.AniCtrl()?.Count ?? 0) - 1, false, FLT_MIN, 0, true);
        m_ChrInv.AniCurSet(ANI_BREATH, false, FLT_MIN, 0, true);
        m_ChrInv.Tick(My3D.FRAME_SELFPLAY);
    }

    /// <summary>Draws the model for windows into a rectangle of the screen, under a light of its own.</summary>
    public void InventoryChrRender(_RECT rc)
    {
        m_ChrInv.PosSet(0, 0, 0);
        m_ChrInv.RotSet(new __Vector3(0, 1, 0), MathUtils.DegreesToRadians(s_fOfflineInvChrYawDeg + PreviewYawDegrees));
        RenderInWindow(m_ChrInv, rc, _renderWorn);
    }

    private void RenderWornInWindow()
    {
        if (m_iOfflineTransformSkill == 0)
            _wornInWindow.RenderInWindow(m_ChrInv, s_isWornShown, Position(), PortraitLOD);
    }
}
