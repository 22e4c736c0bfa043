using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// How the player locks, moves and resizes a console.
public abstract partial class CUIConsole
{
    protected const string Grip = "img_sizechange";

    /// <summary>Made when the mouse first comes.</summary>
    public COffline2622Resize? m_pResize25;

    private _SIZE _leastSize;

    private COffline2622Resize Resizer => m_pResize25 ??= NewResize(_leastSize);

    /// <summary>The name that place and lock are remembered by.</summary>
    protected abstract string HudKey { get; }

    protected abstract string LockButton { get; }

    protected abstract bool IsLocked { get; set; }

    /// <summary>What the player is told of the lock as it is now.</summary>
    protected abstract string LockNotice { get; }

    /// <summary>The bar that stands for the window while it is hidden.</summary>
    protected abstract CQ7UIBase? FoldedBar { get; }

    /// <summary>Whether the layout is one that can be resized and dragged by its ground.</summary>
    protected virtual bool IsAdjustable => true;

    /// <summary>What the player has pulled it higher by.</summary>
    public int PulledBy => _leastSize.cy > 0 ? GetHeight() - _leastSize.cy : 0;

    /// <summary>What is open beside the lines and belongs to no size that is kept.</summary>
    protected virtual int WidthBeside => 0;

    /// <summary>Gives the window the size that the character has pulled it to, else that of its layout. The touch HUD keeps sizes of its own.</summary>
    public void RestoreSize()
    {
        if (COfflineUI.Mobil25 || !IsAdjustable || _leastSize.cx <= 0)
            return;
        var size = CHudPos25.GetSize(HudKey) ?? _leastSize;
        Resizer.SetSize(size.cx + WidthBeside, size.cy);
    }

    /// <summary>Takes the lock as the character left it.</summary>
    public void InitLock25()
    {
        IsLocked = CHudPos25.GetLock(HudKey, usual: true);
        ShowDown(COfflineUI.Find(this, LockButton), IsLocked);
    }

    /// <summary>Handles a click on the lock; false for any other message.</summary>
    public bool Lock25(CQ7UIBase pSender, uint dwMsg)
    {
        if (dwMsg != UIMSG_BUTTON_CLICK || !pSender.HasId(LockButton))
            return false;
        IsLocked = !IsLocked;
        CHudPos25.SetLock(HudKey, IsLocked);
        ShowDown(pSender, IsLocked);
        COffline2622Window.SystemMsg(LockNotice);
        return true;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        var isAdjustable = m_bVisible && IsAdjustable;
        var wasResizing = m_pResize25?.IsDragging == true;
        if (isAdjustable && Resizer.MouseProc(flags, current, previous))
        {
            if (wasResizing && !Resizer.IsDragging)
                KeepSize();
            return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
        }

        var wasMoving = m_eState == UI_STATE_COMMON_MOVE;
        var result = base.MouseProc(flags, current, previous);
        if (wasMoving && m_eState != UI_STATE_COMMON_MOVE)
        {
            CHudPos25.Save(HudKey, this);
            CGameProcedure.s_pProcMain?.ChatPlace25(); // a log that was never moved follows now, and not after the next login
        }
        var isFreePress = (flags & UI_MOUSE_LBCLICK) != 0 && (result & UI_MOUSEPROC_DONESOMETHING) == 0 && IsIn(current.x, current.y)
            && (m_pScrollbar is not { m_bVisible: true } bar || !bar.IsIn(current.x, current.y)); // the engine moves that, and nobody here hears of it
        if (!isAdjustable || IsLocked || !isFreePress)
            return result;
        SetState(UI_STATE_COMMON_MOVE);
        return result | UI_MOUSEPROC_DONESOMETHING;
    }

    /// <summary>The folded bar keeps to the lower left corner.</summary>
    public override bool MoveOffset(int dx, int dy)
    {
        if (!base.MoveOffset(dx, dy))
            return false;
        m_rcChatOutRegion = Offset(m_rcChatOutRegion, dx, dy);
        if (FoldedBar is { } bar)
            bar.SetPos(m_rcRegion.left, m_rcRegion.bottom - bar.GetHeight());
        return true;
    }

    /// <summary>Escape never closes a console: it goes to the window that should have the focus.</summary>
    public override bool OnKeyPress(int key) => key == DInput.DIK_ESCAPE ? CHudPos25.Escape25(this, key) : base.OnKeyPress(key);

    // Where one that was moved stands is kept by its edges, which may be others now, and the other window may have been pushed along. What would
    // come back where it is stays as it was kept: on another screen its place would be another one.
    private void KeepSize()
    {
        CHudPos25.SetSize(HudKey, new _SIZE(GetWidth() - WidthBeside, GetHeight()));
        foreach (var window in new[] { this, Resizer.LinkedWindow as CUIConsole })
        {
            if (window != null && CHudPos25.TryResolve(window.HudKey, window, out var x, out var y) && (x, y) != (window.m_rcRegion.left, window.m_rcRegion.top))
                CHudPos25.Save(window.HudKey, window);
        }
        CGameProcedure.s_pProcMain?.ChatPlace25(); // a higher chat may reach up to the skill bar
    }

    /// <param name="least">The size that the window was loaded with.</param>
    protected abstract COffline2622Resize NewResize(_SIZE least);

    protected static void OpenOptions() => CGameProcedure.s_pProcMain?.m_pUIQuenbyHelper25?.Open(0);
}
