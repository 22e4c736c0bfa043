using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Drawing the own character, in the world and in windows.
public sealed partial class CPlayerMySelf
{
    private const float PreviewYawDegrees = 18;

    private static readonly __D3DLight9 s_previewLight = new()
    {
        Type = D3D9.D3DLIGHT_POINT,
        Position = new __Vector3(0, 2, 10),
        Range = 100,
        Attenuation0 = 0.5f,
        Diffuse = new __ColorValue(220 / 255f, 1, 220 / 255f, 0),
    };

    /// <summary>How far the player has turned the model in a window, in degrees.</summary>
    public static float s_fOfflineInvChrYawDeg;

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
        if (s_lpD3DDev is not { } device)
            return;
        var states = new DeviceStates(device);
        states.Render(D3D9.D3DRS_LIGHTING, true);
        Span<bool> wereOn = stackalloc bool[D3D9.MaxLights];
        for (var i = 0; i < wereOn.Length; i++)
        {
            device.GetLightEnable(i, out wereOn[i]);
            device.LightEnable(i, i == 0);
        }
        device.GetLight(0, out var light);
        device.SetLight(0, s_previewLight);

        m_ChrInv.PosSet(0, 0, 0);
        m_ChrInv.RotSet(new __Vector3(0, 1, 0), MathUtils.DegreesToRadians(s_fOfflineInvChrYawDeg + PreviewYawDegrees));
        try
        {
            RenderChrInRect(m_ChrInv, rc);
        }
        finally
        {
            states.Restore();
            for (var i = 0; i < wereOn.Length; i++)
                device.LightEnable(i, wereOn[i]);
            device.SetLight(0, light);
        }
    }
}
