/*
 * Sits between the controls of one HUD window and the state bar, as minimap or taskbar depending
 * on bMiniMap. A message goes first to that window's own handler, then to Owner, then to the base
 * class, until one takes it. The minimap can also be dragged: BeginsDrag turns a press on the
 * strip into the move state, the base class carries on from there, and MouseProc saves the place
 * when the move ends.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The minimap's or the taskbar's window. Both report to the state bar.</summary>
public sealed class CUIHudPart25 : CQ7UIBase
{
    // A press on the strip that moves no farther is a click.
    private const int ClickSlack = 4;

    private bool m_bStripDown25;
    private _POINT m_ptDown25;

    private DoubleClicks _presses;

    public CUIStateBar? Owner;

    /// <summary>False for the taskbar.</summary>
    public bool bMiniMap;

    public override bool OnKeyPress(int key) => key == DInput.DIK_ESCAPE ? CHudPos25.Escape25(this, key) : base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message) =>
        (bMiniMap ? Owner?.Offline2622MiniMapMessage(sender, message) == true : TaskbarMessage(sender, message))
        || Owner?.ReceiveMessage(sender, message) == true
        || base.ReceiveMessage(sender, message);

    public override void Tick()
    {
        base.Tick();
        if (!bMiniMap && m_bVisible)
            CGameProcedure.s_pProcMain?.RefreshSit25();
    }

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        base.OnRender();
        if (bMiniMap)
            Owner?.RenderMiniMapOverlay();
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!bMiniMap || !m_bVisible)
            return base.MouseProc(flags, current, previous);
        if (m_eState != UI_STATE_COMMON_MOVE)
            return BeginsDrag(flags, current) ? UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION : base.MouseProc(flags, current, previous);
        // The base call can end the move, so the state is read again after it; the place is saved
        // once per drag and not on every event.
        var result = base.MouseProc(flags, current, previous);
        if (m_eState != UI_STATE_COMMON_MOVE)
            CHudPos25.Save(CHudPos25.MAP, this);
        return result;
    }

    // Whoever clicks twice wants the window or menu to open, and not to close again.
    private bool TaskbarMessage(CQ7UIBase sender, uint message) => CGameProcedure.s_pProcMain is { } main
        && (message == UIMSG_BUTTON_CLICK && _presses.IsSecond(sender)
            || main.TaskbarMenu25(sender, message) || message == UIMSG_BUTTON_CLICK && main.TaskbarButton25(sender.m_szID));

    // The strip is a button too, which folds the map.
    private bool BeginsDrag(int flags, _POINT pointer)
    {
        if ((flags & UI_MOUSE_LBCLICK) != 0)
        {
            (m_bStripDown25, m_ptDown25) = (GetChildByID("btn_StateBar")?.IsIn(pointer.x, pointer.y) == true, pointer);
            // The press still reaches the base class, so that the strip works as a button when no
            // drag follows.
            return false;
        }
        if ((flags & UI_MOUSE_LBCLICKED) != 0 || (flags & UI_MOUSE_LBDOWN) == 0)
            m_bStripDown25 = false;
        // The larger distance decides: after a press at (100, 50), (104, 54) is still a click,
        // while (105, 50) starts the drag and moves the map by those 5 at once.
        var (dx, dy) = (pointer.x - m_ptDown25.x, pointer.y - m_ptDown25.y);
        if (!m_bStripDown25 || Math.Max(Math.Abs(dx), Math.Abs(dy)) <= ClickSlack)
            return false;
        m_bStripDown25 = false;
        EndCapture25();
        SetState(UI_STATE_COMMON_MOVE);
        MoveOffset(dx, dy);
        return true;
    }
}
