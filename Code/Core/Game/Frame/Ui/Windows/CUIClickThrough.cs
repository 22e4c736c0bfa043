namespace Velquor.Core;

/// <summary>A window that is only looked at: the pointer goes through to what lies behind it.</summary>
public class CUIClickThrough : CQ7UIBase
{
    /// <summary>A window of one pixel to hang pictures on that lie anywhere on the screen; made when there is none yet, null without a window manager.</summary>
    public static CQ7UIBase? Ground(ref CQ7UIBase? known)
    {
        if (known?.m_pParent != null || CGameProcedure.s_pUIMgr is not { } manager)
            return known;
        known = new CQ7UIBase(); // of this very class: so it belongs to the world, and lies behind all windows
        known.Init(manager);
        known.SetRegion(new _RECT(0, 0, 1, 1));
        return known.Styled(CGameProcMain.HudStyle).Shown();
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous) => Q7UIDef.UI_MOUSEPROC_NONE;
}
