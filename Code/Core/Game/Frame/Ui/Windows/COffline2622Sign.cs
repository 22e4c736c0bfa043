using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A window that only tells something, in the upper middle of the screen. It takes neither keys nor clicks, and leaves the focus where it is.</summary>
public abstract class COffline2622Sign : COffline2622Window
{
    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        SetStyle(m_dwStyle | UISTYLE_FOCUS_UNABLE | UISTYLE_HIDE_UNABLE);
        return true;
    }

    public override bool OnKeyPress(int key) => false;

    public override int MouseProc(int flags, _POINT current, _POINT previous) => 0;

    /// <summary>Shows it, with its top at a part of the screen's height.</summary>
    protected void ShowAt(float top)
    {
        var screen = s_CameraData.vp;
        SetPos(((int)screen.Width - GetWidth()) / 2, (int)(screen.Height * top));
        SetVisible(true);
        if (CGameProcedure.s_pUIMgr is { } manager && manager.m_pUIFocused == this)
            manager.ReFocusUI(); // Its layout may lack the style
    }
}
