/*
 * Runs the inventory window from opening to hiding: it slides at the right edge, answers keys and
 * draws its own children. Open and Close only place the window and set the sliding flags; Tick
 * then calls Slide on each frame until the whole width has been covered, and a closing window is
 * hidden there. The repair state is entered in Open and left through LeaveRepair, which also gives
 * back the cursor. OnRender draws in a fixed order, so that counts, the destroy question, a
 * dragged icon and the tooltip lie above the rest.
 */
using static Velquor.Core.DInput;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The window's life: sliding in and out at the right edge, its frame, and its keys.
public sealed partial class CUIInventory
{
    private const int Top = 10;

    public readonly CItemRepairMgr m_cItemRepairMgr = new();
    /// <summary>
    /// Open and Close set one and clear the other; both are false while the window rests. Slide
    /// relies on this to choose its direction.
    /// </summary>
    public bool m_bOpenningNow, m_bClosingNow;

    /// <summary>The pixels that the window has slid.</summary>
    public float m_fMoveDelta;

    private bool IsSliding => m_bOpenningNow || m_bClosingNow;

    // What the window asks inside itself, with the beginning of its buttons' ids.
    private (CQ7UIBase Panel, string Buttons)? OpenQuestion =>
        m_bDestoyDlgAlive && m_pDlg_Destroy25 != null ? (m_pDlg_Destroy25, "btn_Destroy_")
        : m_pNoticeBase is { m_bVisible: true } ? (m_pNoticeBase, "btn_inven_notice_")
        : m_pBagBase is { m_bVisible: true } ? (m_pBagBase, "btn_bag_")
        : null;

    /// <summary>The colour of an icon for what the server says of its item.</summary>
    public static uint FlagTint25(byte flag) => flag switch
    {
        1 => 0xFFB0FFB0,
        2 => 0xFFE0A0FF,
        3 => 0xFFFF9090,
        4 => 0xFF9FB8FF,
        8 => 0xFFFFD27F,
        _ => 0xFFFFFFFF,
    };

    /// <param name="state">One of the INV_STATE_ constants.</param>
    public void Open(int state = INV_STATE_NORMAL)
    {
        // This must come before the new state is stored: it looks at the old state, and afterwards
        // it would turn a repair that has just begun back to normal.
        LeaveRepair();
        m_eInvenState = state;
        if (state == INV_STATE_REPAIR)
        {
            m_cItemRepairMgr.m_iNpcID = Main?.m_iNpcEventID25 ?? 0;
            CGameProcedure.SetGameCursor(CGameProcedure.s_hCursorPreRepair, locked: true);
            if (COfflineUI.Mobil25) // a finger has no cursor that would tell it
                Main?.MsgOutput(Q7Lang.L("Tap the gear to repair.", "Tamir edilecek donanıma dokun."), LineColor.Yellow);
        }
        SetVisible(true);
        // The left edge starts on the screen's right edge, so nothing shows until Slide has moved
        // it.
        SetPos(WindowSetUp.Screen.Width, Top);
        m_fMoveDelta = 0;
        m_bOpenningNow = true;
        m_bClosingNow = false;
    }

    /// <param name="byKey">The inventory's key does not end a repair.</param>
    public void Close(bool byKey = false)
    {
        if (byKey && m_eInvenState == INV_STATE_REPAIR)
            return;
        // Work is ended here, while the window is still to be seen, so Slide can hide it later
        // with work set to false.
        EndWork();
        // The way out starts from the fully shown place, even if the window was still sliding in.
        SetPos(WindowSetUp.Screen.Width - GetWidth(), Top);
        m_fMoveDelta = 0;
        m_bOpenningNow = false;
        m_bClosingNow = true;
        m_pSnd_CloseUI?.Play();
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        if (visible)
            GoldUpdate();
        Refocus();
        m_iRBtnDownOffs = -1;
    }

    public override void SetVisibleWithNoSound(bool visible, bool work = false, bool refocus = false)
    {
        // This runs before the base call, so a dragged icon and the repair cursor are given back
        // before the visibility changes.
        if (work)
            EndWork();
        base.SetVisibleWithNoSound(visible, work, refocus);
        if (refocus)
            Refocus();
        m_iRBtnDownOffs = -1;
    }

    public void GoldUpdate()
    {
        if (Me is { } me)
            _gold?.SetString(CGameBase.FormatNumber(me.m_InfoExt.iGold));
    }

    public void UpdateWeight(string text) => m_pText_Weight?.SetString(text);

    public override bool OnKeyPress(int key)
    {
        // An open question takes these keys before the window does. The id is put together from
        // its prefix, so Escape on the bag's question clicks "btn_bag_cancel" and Enter
        // "btn_bag_ok". Without a question the pattern fails on null, and Enter goes to the base
        // class.
        if (key is DIK_ESCAPE or DIK_RETURN or DIK_NUMPADENTER && OpenQuestion is var (question, buttons))
        {
            var button = question.GetChildByID(buttons + (key == DIK_ESCAPE ? "cancel" : "ok"));
            if (button != null)
                ReceiveMessage(button, UIMSG_BUTTON_CLICK);
            return button != null;
        }
        if (key != DIK_ESCAPE)
            return base.OnKeyPress(key);
        // A second Escape is swallowed during the way out, as Close would start the slide afresh.
        if (!m_bClosingNow)
            Close();
        return true;
    }

    public override void Tick()
    {
        if (!m_bVisible)
            return;
        TintFlags25();
        // When this hides the window, the rest of the tick still runs once.
        if (IsSliding)
            Slide();
        Me?.InventoryChrTick();
        base.Tick();
        Me?.m_ChrInv.m_nLOD = 1;
        m_cItemRepairMgr.Tick();
    }

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        var dragged = Dragged;
        foreach (var child in m_Children.BackToFront)
        {
            // The dragged icon and the children of IsDrawnApart are left out, because they are
            // drawn further down or, like the numbered count texts, by RenderCount.
            if (!child.m_bVisible || child == dragged?.pUIIcon || IsDrawnApart(child))
                continue;
            child.Render();
            // The character is drawn straight after its ground, so children that follow in the
            // order can cover it.
            if (child == _previewGround && m_pArea_User != null)
                Me?.InventoryChrRender(m_pArea_User.m_rcRegion);
        }
        RenderCounts(dragged);
        if (m_bDestoyDlgAlive)
            RenderDestroyDlg25();
        dragged?.pUIIcon?.Render();
        RenderTooltip();
    }

    public void RenderDestroyDlg25()
    {
        m_pDlg_Destroy25?.SetVisible(true);
        m_pDlg_Destroy25?.Render();
    }

    protected override void OnHidden25()
    {
        // Without this, a window hidden in the middle of a slide would go on sliding when it is
        // next shown.
        m_bOpenningNow = m_bClosingNow = false;
        HideTooltip();
        ItemDestroyCancel();
        // While the flag is set, the icon is not put back; RenderCounts also keeps the count of
        // the doomed item hidden for that time.
        if (!m_bSilmeBekliyor80)
            IconRestore();
    }

    private void Refocus()
    {
        if (m_bVisible)
            CGameProcedure.s_pUIMgr?.SetVisibleFocusedUI(this);
        else
            CGameProcedure.s_pUIMgr?.ReFocusUI();
    }

    private void EndWork()
    {
        LeaveRepair();
        if (m_eState == UI_STATE_ICON_MOVING)
            IconRestore();
        Rest();
        HideNotice();
        HideTooltip();
        m_iRBtnDownOffs = -1;
    }

    /// <summary>
    /// Does nothing outside a repair, so Open and EndWork can call it at any time without touching
    /// another cursor.
    /// </summary>
    private void LeaveRepair()
    {
        if (m_eInvenState != INV_STATE_REPAIR)
            return;
        m_eInvenState = INV_STATE_NORMAL;
        CGameProcedure.RestoreGameCursor();
        if (Main?.m_pUIRepairTooltip is not { m_bVisible: true } tooltip)
            return;
        tooltip.DisplayTooltipsDisable();
    }

    private void Slide()
    {
        const float speed = 5000, leastStep = 2;
        var (width, screen) = (Math.Max(1, GetWidth()), WindowSetUp.Screen.Width);
        // The step shrinks with the way that is left. With a width of 400 and a frame of 0.02 s it
        // is 100 pixels at the start and 25 at 300; at 396 it would be 1 and is raised to 2,
        // without which the end would hardly be reached. With UiNative25 active, one tick covers
        // it all.
        m_fMoveDelta = UiNative25.Active ? width + 4 : m_fMoveDelta + Math.Max(leastStep, s_fSecPerFrm * speed * (width - m_fMoveDelta) / width);
        // The last step may pass the width, hence the clamp. On a screen of 1600 with a width of
        // 400 and 100 slid, an opening window stands at 1500 and a closing one at 1300.
        var shown = Math.Clamp(m_bOpenningNow ? m_fMoveDelta : width - m_fMoveDelta, 0, width);
        SetPos((int)(screen - shown), m_rcRegion.top);
        AllHighLightIconFree();
        if (m_fMoveDelta < width)
            return;
        m_bOpenningNow = false;
        if (m_bClosingNow)
            SetVisibleWithNoSound(false, work: false, refocus: true);
    }

    private void TintFlags25()
    {
        foreach (var item in m_pMyInvWnd)
        {
            // FlagTint25 compares whole values, not bits: 3 has a colour of its own, and 5 gives
            // plain white. The colour is set only when it differs, and a flag that changes shows
            // on the next tick.
            if (item?.pUIIcon is { } icon && icon.m_Color != FlagTint25(item.byFlag25))
                icon.SetColor(FlagTint25(item.byFlag25));
        }
    }

    private __IconItemSkill? PointedAt(_POINT mouse)
    {
        foreach (var child in m_Children)
        {
            // The first icon under the mouse decides, even if no slot holds it and the result is
            // null.
            if (child is CQ7UIIcon { m_bVisible: true } icon && COfflineIconTooltip.IsPointedAt(icon, mouse))
                return GetHighlightIconItem(icon);
        }
        return null;
    }

    // The texts whose ids are numbers are the counts.
    private bool IsDrawnApart(CQ7UIBase child) =>
        child == m_pArea_Destroy || child == m_pDlg_Destroy25 || child == m_pUITooltipDlg
        || child is CQ7UIString { m_szID: [>= '0' and <= '9', ..] };

    private void RenderTooltip()
    {
        // With Mobil25 a repair does not count here, so the ordinary tooltip still shows then.
        var (mouse, isRepairing) = (CUIManager.MousePoint, m_eInvenState == INV_STATE_REPAIR && !COfflineUI.Mobil25);
        if (!isRepairing && !IsSliding && PointedAt(mouse) is { } item)
            m_pUITooltipDlg?.DisplayTooltipsEnable(mouse.x, mouse.y, item, false, true);
        else
            HideTooltip();
        if (isRepairing)
            Main?.m_pUIRepairTooltip.Render();
    }

    private void HideTooltip()
    {
        // A ring's own tooltip shows while the ordinary one is hidden.
        if (m_pUITooltipDlg is { } tooltip && (tooltip.m_bVisible || COffline2622CharSealTip.s_pInstance?.m_pParent == this))
            tooltip.DisplayTooltipsDisable();
    }

    private void RenderCounts(__IconItemSkill? dragged)
    {
        // An item whose icon is away from its cell must not leave its number behind: either the
        // dragged one or the one that is to be destroyed.
        var away = dragged ?? (m_bDestoyDlgAlive || m_bSilmeBekliyor80 ? Doomed : null);
        for (var slot = 0; slot < BagSlots; slot++)
            RenderCount(GetChildStringByiOrder(slot), m_pMyInvWnd[slot], away);
        // Labels 28 to 39 serve every page, while the records run on: on page 1, cell 3 uses label
        // 31 and record 15.
        for (var cell = 0; cell < MAGIC_BAG_PAGE; cell++)
            RenderCount(GetChildStringByiOrder(BagSlots + cell), m_pMyMagicBag[m_iBagPage * MAGIC_BAG_PAGE + cell], away);
    }

    private static void RenderCount(CQ7UIString? label, __IconItemSkill? item, __IconItemSkill? away)
    {
        // -1 stands for no label: an empty slot, a hidden icon or the item that is away. A count
        // of 0 is still drawn.
        var count = item != away && item?.pUIIcon is { m_bVisible: true } ? GosterilenAdet25(item) : -1;
        label?.SetVisible(count >= 0);
        if (count < 0)
            return;
        label?.SetStringAsInt(count);
        label?.Render();
    }
}
