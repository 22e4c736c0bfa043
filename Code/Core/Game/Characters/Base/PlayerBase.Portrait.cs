namespace Velquor.Core;

// A model in a rectangle of the screen, for windows.
public partial class CPlayerBase
{
    private const float PortraitHeadroom = 0.2f;
    private const float PortraitDistance = 10;
    private const float PortraitEyeLift = 2;
    protected const int PortraitLOD = 1;

    private static readonly __Vector3 s_lampPlace = new(0, 2, 10);

    private static readonly __D3DLight9 s_lamp = new()
    {
        Type = D3D9.D3DLIGHT_POINT,
        Range = 100,
        Attenuation0 = 0.5f,
        Diffuse = new __ColorValue(220 / 255f, 1, 220 / 255f, 0),
        Ambient = new __ColorValue(0.2f, 0.2f, 0.2f, 0), // without it whatever looks up or aside is black, as the crown of the head
    };

    /// <summary>As <see cref="RenderChrInRect"/>, under a lamp of its own.</summary>
    public void RenderInWindow(CQ7Chr model, _RECT rect, Action? renderWorn = null)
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
        device.SetLight(0, s_lamp with { Position = model.m_vPos + s_lampPlace });
        try
        {
            RenderChrInRect(model, rect, renderWorn);
        }
        finally
        {
            states.Restore();
            for (var i = 0; i < wereOn.Length; i++)
                device.LightEnable(i, wereOn[i]);
            device.SetLight(0, light);
        }
    }

    /// <summary>Draws a model as high as the rectangle. What lies outside the screen is cut off, and the model stays where it would be.</summary>
    /// <param name="model">The model.</param>
    /// <param name="rect">The rectangle.</param>
    /// <param name="renderWorn">Draws what hangs on the model.</param>
    public void RenderChrInRect(CQ7Chr? model, _RECT rect, Action? renderWorn = null)
    {
        var screen = s_CameraData.vp;
        var shown = new _RECT(
            Math.Max(rect.left, 0), Math.Max(rect.top, 0),
            Math.Min(rect.right, screen.X + screen.Width), Math.Min(rect.bottom, screen.Y + screen.Height));
        var viewport = new __D3DViewport9(shown.left, shown.top, shown.right - shown.left, shown.bottom - shown.top);
        if (model == null || s_lpD3DDev is not { } device)
            return;
        if (viewport.Width <= 0 || viewport.Height <= 0 || viewport.Width > screen.Width || viewport.Height > screen.Height)
            return;

        device.SetViewport(viewport);
        PortraitCameraSet(device, model, rect, viewport);
        var states = new DeviceStates(device);
        states.Render(D3D9.D3DRS_ZENABLE, true);
        states.Render(D3D9.D3DRS_FOGENABLE, false);
        device.Clear(1, rect, D3D9.D3DCLEAR_ZBUFFER, 0, 1, 0);
        var delta = CQ7Chr.LODDelta();
        CQ7Chr.LODDeltaSet(0);
        model.m_nLOD = PortraitLOD;
        try
        {
            model.Render();
            renderWorn?.Invoke();
        }
        finally
        {
            states.Restore();
            CQ7Chr.LODDeltaSet(delta);
            device.SetTransform(D3D9.D3DTS_VIEW, s_CameraData.mtxView);
            device.SetTransform(D3D9.D3DTS_PROJECTION, s_CameraData.mtxProjection);
            device.SetViewport(screen);
        }
    }

    private static void PortraitCameraSet(IDirect3DDevice9 device, CQ7Chr model, _RECT rect, __D3DViewport9 shown)
    {
        var height = model.Height() + PortraitHeadroom;
        var metresPerPixel = height / (rect.bottom - rect.top);
        var cutX = (rect.right - rect.left - shown.Width) * metresPerPixel / 2;
        var cutY = (rect.bottom - rect.top - shown.Height) * metresPerPixel / 2;

        // The camera looks down the z axis, so x grows to the left.
        var at = model.m_vPos + new __Vector3(rect.left < 0 ? -cutX : cutX, height / 2 + (rect.top < 0 ? -cutY : cutY), 0);
        __Matrix44 view = default, projection = default;
        view.LookAtLH(at + new __Vector3(0, PortraitEyeLift, PortraitDistance), at, new __Vector3(0, 1, 0));
        projection.OrthoLH(shown.Width * metresPerPixel, shown.Height * metresPerPixel, 0, 2 * PortraitDistance);
        device.SetTransform(D3D9.D3DTS_VIEW, view);
        device.SetTransform(D3D9.D3DTS_PROJECTION, projection);
    }
}
