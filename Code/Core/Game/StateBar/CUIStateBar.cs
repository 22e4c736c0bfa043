/*
 * Runs the window of the state bar and passes on what happens to it. Load binds the window's own
 * controls, and Attach25 later adds those of the minimap and the taskbar, which are separate
 * windows with this one as their owner. Tick, rendering and mouse input go through the base class,
 * with the map, the effect icons and the mail pictures handled beside it. Release lets go of the
 * controls, so Load and Attach25 are needed again afterwards.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The life, mana and experience of the player's character. It also runs the minimap and the icons of lasting effects.</summary>
public sealed partial class CUIStateBar : CQ7UIBase
{
    /// <summary>
    /// The size of the part, from the window's upper left corner, by which it can be dragged.
    /// </summary>
    private const int StripWidth = 280, StripHeight = 43;

    /// <summary>Windows of their own, which belong to the main procedure and report here.</summary>
    public CUIHudPart25? m_pMiniMap25, m_pTaskbar25;

    public CQ7UIBase? m_pMailOn25, m_pMailOff25;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        BindBars();
        m_pMailOn25 = COfflineUI.Find(this, "img_mail_on");
        m_pMailOff25 = COfflineUI.Find(this, "img_mail_normal");
        Hide(this, "img_Reporter");
        m_rcMovable = m_rcRegion with { right = m_rcRegion.left + StripWidth, bottom = m_rcRegion.top + StripHeight };
        return true;
    }

    /// <summary>Takes over the controls of the minimap's and the taskbar's window.</summary>
    public void Attach25(CUIHudPart25? pMiniMap, CUIHudPart25? pTaskbar)
    {
        // A window that is not given leaves the one attached before in place.
        if (pMiniMap != null)
            AttachMiniMap(pMiniMap);
        if (pTaskbar != null)
            AttachTaskbar(pTaskbar);
    }

    /// <summary>
    /// The row of effects is released while the window still has its controls. The fields are
    /// cleared after that, so that none points to a released control.
    /// </summary>
    public override void Release()
    {
        ReleaseMagicRow();
        base.Release();
        m_pMailOn25 = m_pMailOff25 = null;
        ForgetBars();
        ForgetMiniMap();
    }

    // The player may switch the bar off, which stops neither the map nor the effects.
    public override void Tick()
    {
        if (m_bVisible)
            base.Tick();
        TickMiniMap();
        TickMagicIcon();
    }

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        base.OnRender();
        // The overlay is drawn here only as long as no window of its own has taken over the map.
        if (m_pMiniMap25 == null)
            RenderMiniMapOverlay();
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        // Tested before the base class sees the press, so that a click on the mail picture does
        // not start a drag.
        if (m_bVisible && m_pTaskbar25 != null && (flags & UI_MOUSE_LBCLICK) != 0 && IsOnMail(current))
        {
            this.Toggles(() => CGameProcedure.s_pProcMain?.ToggleMailBox25());
            return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
        }
        // The state before and after the call shows whether the drag ended in it. The place is
        // thus saved once, on release, and not with each move of the mouse.
        var wasDragged = m_eState == UI_STATE_COMMON_MOVE;
        var result = base.MouseProc(flags, current, previous);
        if (wasDragged && m_eState != UI_STATE_COMMON_MOVE)
            CHudPos25.Save(CHudPos25.STATE, this);
        return result;
    }

    public override bool MoveOffset(int dx, int dy)
    {
        // Only a drag is held inside the screen; moves made by code pass unchanged. With a screen
        // 1280 wide and a window 280 wide, a left edge at 990 and a dx of 30 give 1020, which is
        // cut to 1000, so dx becomes 10. Math.Max keeps the upper limit at 0 for a window larger
        // than the screen, where Math.Clamp would throw.
        if (m_eState == UI_STATE_COMMON_MOVE)
        {
            var (width, height) = WindowSetUp.Screen;
            dx = Math.Clamp(m_rcRegion.left + dx, 0, Math.Max(0, width - GetWidth())) - m_rcRegion.left;
            dy = Math.Clamp(m_rcRegion.top + dy, 0, Math.Max(0, height - GetHeight())) - m_rcRegion.top;
        }
        if (!base.MoveOffset(dx, dy))
            return false;
        // The effect icons are placed anew after the window has moved, or they would stay behind.
        OfflineRepositionMagicIcons();
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message) => message switch
    {
        UIMSG_BUTTON_CLICK => ZoomBy(sender) || ToggleLevelGuide(sender),
        UIMSG_ICON_DBLCLK => CancelMagic(sender),
        _ => false,
    };

    public override bool OnKeyPress(int key)
    {
        // Escape counts as used here whatever Escape25 does with it.
        if (key != DInput.DIK_ESCAPE)
            return base.OnKeyPress(key);
        CHudPos25.Escape25(this, key);
        return true;
    }

    private static bool ToggleLevelGuide(CQ7UIBase sender)
    {
        if (!sender.HasId("btn_quest"))
            return false;
        sender.Toggles(() => CGameProcedure.s_pProcMain?.CommandToggleLevelGuide());
        return true;
    }

    /// <summary>
    /// The "on" picture counts while it is visible, otherwise the "normal" one. With both hidden no
    /// point is on the mail.
    /// </summary>
    private bool IsOnMail(_POINT point) =>
        (m_pMailOn25 is { m_bVisible: true } ? m_pMailOn25 : m_pMailOff25) is { m_bVisible: true } mail && mail.IsIn(point.x, point.y);

    private void AttachTaskbar(CUIHudPart25 taskbar)
    {
        (m_pTaskbar25, taskbar.Owner) = (taskbar, this);
        // The bar is sought inside "base_state00", so without that part m_pProgress_ExpP becomes
        // null, while the text is sought in the whole taskbar.
        var bars = COfflineUI.Find(taskbar, "base_state00");
        m_pProgress_ExpP = bars?.GetChildByID<CQ7UIProgress>("progress_exp");
        m_pProgress_ExpP?.SetRange(0, ExpSteps);
        m_pText_Exp = COfflineUI.Find<CQ7UIString>(taskbar, "str_exp");
        Hide(taskbar, "base_state01", "base_uimenu", "base_Exp");
        Hide(bars, "progress_Rexp", "progress_Sexp");
    }

    private static void Hide(CQ7UIBase? root, params ReadOnlySpan<string> ids)
    {
        foreach (var id in ids)
            COffline2622Window.Show(root, id, false);
    }
}
