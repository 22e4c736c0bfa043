/*
 * Draws and moves what stands behind the log-in window. LoadScene must run before there is
 * anything to see, TickScene advances the lamps and the character each frame, and ReleaseScene
 * frees it all. Render paints from back to front: picture, character, then whatever the base
 * draws.
 */
namespace Velquor.Core;

// The scene behind the window: a picture and a character in the light of three lamps.
public sealed partial class CGameProcLogIn_1098
{
    private const int Lights = 8;

    private readonly CQ7Light[] m_pLights = [new(), new(), new()];
    private readonly CQ7Camera m_pCamera = new();
    private CQ7Texture? m_pTexBkg;
    private CQ7Chr? m_pChr;

    public override void Render()
    {
        CQ7Eng.Clear(0);
        if (s_lpD3DDev is { } device)
        {
            device.BeginScene();
            m_pCamera.Tick(0);
            m_pCamera.Apply();
            // Lamps left on by another scene would shine here too, so eight slots are switched off
            // before the three are applied.
            for (var light = 0; light < Lights; light++)
                device.LightEnable(light, false);
            foreach (var light in m_pLights)
                light.Apply();
            DrawBackground(device);
        }
        m_pChr?.Render();
        // Has to come before EndScene, so that what the base draws belongs to the same frame.
        base.Render();
        s_lpD3DDev?.EndScene();
        CQ7Eng.Present(s_hWndBase, CQ7Eng.ClientRect());
    }

    private void LoadScene()
    {
        m_pTexBkg = new CQ7Texture();
        m_pTexBkg.LoadFromFile(@"Intro\Moon.dxt");
        m_pChr = new CQ7Chr();
        m_pChr.LoadFromFile(@"Intro\Intro.Q7Chr");
        m_pChr.AniCurSet(0);
        for (var i = 0; i < m_pLights.Length; i++)
            m_pLights[i].LoadFromFile($@"Intro\{i}.Q7Light");
        m_pCamera.LookAt(new __Vector3(0.22f, 0.91f, -1.63f), new __Vector3(-0.19f, 1.1f, 0.09f), new __Vector3(0, 1, 0));
        m_pCamera.m_bFogUse = false;
        (m_pCamera.m_Data.fNP, m_pCamera.m_Data.fFP) = (0.1f, 32);
    }

    private void TickScene()
    {
        foreach (var light in m_pLights)
            light.Tick(My3D.FRAME_SELFPLAY);
        m_pChr?.Tick(My3D.FRAME_SELFPLAY);
    }

    private void DrawBackground(IDirect3DDevice9 device)
    {
        // Without a picture the character and the window are still drawn.
        if (m_pTexBkg?.m_lpTexture is not { } texture)
            return;
        const float enlarged = 1.3f;
        float width = s_CameraData.vp.Width, height = s_CameraData.vp.Height, unit = height / 768;
        // Wider screens keep the picture's place on the middle part.
        var isWide = 4 * height < 3 * width;
        // At 1920 by 1080 unit is 1.40625, so left is 140.6 plus a side strip of 240, about 381.
        // At 1024 by 768 the other branch gives 100, and at exactly 4:3 both formulas agree.
        // Narrower screens scale the width by width / 1024 instead of by unit.
        var left = isWide ? 100 * unit + (width - 1024 * unit) / 2 : width * 100 / 1024;
        var top = height * 50 / 768;
        var right = left + enlarged * m_pTexBkg.Width * (isWide ? unit : width / 1024);
        var bottom = top + enlarged * m_pTexBkg.Height * unit;

        var corners = new __VertexTransformed[4];
        corners[0].Set(left, top, 1, 1, uint.MaxValue, 0, 0);
        corners[1].Set(right, top, 1, 1, uint.MaxValue, 1, 0);
        corners[2].Set(right, bottom, 1, 1, uint.MaxValue, 1, 1);
        corners[3].Set(left, bottom, 1, 1, uint.MaxValue, 0, 1);
        // The picture must leave no depth behind, or it could hide the character drawn after it;
        // the old setting is put back at the end.
        device.GetRenderState(D3D9.D3DRS_ZWRITEENABLE, out int writes);
        device.SetRenderState(D3D9.D3DRS_ZWRITEENABLE, 0);
        device.HostLayer = -1;
        device.SetTexture(0, texture);
        device.DrawPrimitiveUP(D3D9.D3DPT_TRIANGLEFAN, 2, corners);
        device.HostLayer = 0;
        device.SetRenderState(D3D9.D3DRS_ZWRITEENABLE, writes);
    }

    /// <summary>
    /// Can run twice: picture and character are null after the first time. The lamps stay in their
    /// array, ready for another LoadScene.
    /// </summary>
    private void ReleaseScene()
    {
        m_pTexBkg?.Dispose();
        m_pChr?.Dispose();
        (m_pTexBkg, m_pChr) = (null, null);
        foreach (var light in m_pLights)
            light.Release();
    }
}
