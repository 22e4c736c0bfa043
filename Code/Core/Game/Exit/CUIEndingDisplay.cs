namespace Velquor.Core;

/// <summary>The last picture, drawn as a frame of its own while the client shuts down.</summary>
public sealed class CUIEndingDisplay : CQ7UIBase
{
    public override void OnRender()
    {
        SetPos(((int)s_CameraData.vp.Width - GetWidth()) >> 1, ((int)s_CameraData.vp.Height - GetHeight()) >> 1);
        CQ7Eng.Clear(0);
        s_lpD3DDev?.BeginScene();
        CUIManager.RenderStateSet();
        base.OnRender();
        CUIManager.RenderStateRestore();
        s_lpD3DDev?.EndScene();
        CQ7Eng.Present(s_hWndBase, CQ7Eng.ClientRect());
    }
}
