/*
 * Runs the life of the skill window: binding its layout, sliding it in and out, and turning keys,
 * wheel, clicks and icon messages into actions. InitIconWnd binds the controls, and Release drops
 * them again. Open and Close only set the flags and the starting place; Tick then calls Slide,
 * which moves the window until it arrives and clears the flag. Button clicks pass through
 * ReceiveMessage to Click, unless the points panel takes them first.
 */
using static Velquor.Core.DInput;
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

/// <summary>The skills of the player's class in five kinds: the common ones, three trees and the master's. It slides in from the right.</summary>
public sealed partial class CUISkillTreeDlg : CQ7UIWndBase
{
    private const int Top = 10;

    /// <summary>
    /// Open and Close set one and clear the other, and Slide clears it on arrival. Both are false
    /// while the window rests.
    /// </summary>
    public bool m_bOpenningNow, m_bClosingNow;
    /// <summary>
    /// How far the current slide has come, from 0 to the window's width.
    /// </summary>
    public float m_fMoveDelta;

    public CUISkillTreeDlg()
    {
        _repeatClick = button =>
        {
            // A held button repeats as ordinary clicks. Once _hasRefused is set the repeats do
            // nothing, so one refusal is not followed by more.
            if (!_hasRefused)
                ReceiveMessage(button, UIMSG_BUTTON_CLICK);
        };
        (s_sSkillSelectInfo.UIWnd, s_sSkillSelectInfo.pSkillDoneInfo) = (UIWND_HOTKEY, null);
    }

    private static byte OwnClass => CGameBase.s_pPlayer?.m_InfoBase.eClass ?? 0;

    private static int OwnLevel => CGameBase.s_pPlayer?.m_InfoBase.iLevel ?? 0;

    public override void InitIconWnd(byte kind)
    {
        base.InitIconWnd(kind);
        // Without children there is nothing to bind.
        if (m_Children.Count == 0)
            return;
        foreach (var child in m_Children)
        {
            // Labels whose layout text is still "Test" would show that word until something fills
            // them.
            if (child is CQ7UIString { m_szString: "Test" } placeholder && child.m_szID.StartsWith("string_", StringComparison.Ordinal))
                placeholder.SetString("");
        }
        BindTooltip();
        BindNames();
        BindTabs();
        BindPointButtons();
    }

    public override void Release()
    {
        base.Release();
        m_bOpenningNow = false;
        m_bClosingNow = false;
        m_fMoveDelta = 0;
        m_bOfflineIconUpdatePending = false;
        Array.Clear(m_pMySkillTree);
        Array.Clear(_names);
        Array.Clear(_pointButtons);
        _tabs.Clear();
        ForgetTooltip();
        ForgetMobileRows();
        // The selection is shared with other windows, so it is cleared only when it belongs to
        // this one.
        if (s_sSkillSelectInfo.UIWnd == UIWND_SKILL_TREE)
            s_sSkillSelectInfo.pSkillDoneInfo = null;
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    public void Open()
    {
        SetVisible(true);
        // Starts just beyond the right edge, from where Slide brings it in.
        SetPos(WindowSetUp.Screen.Width, Top);
        m_bOpenningNow = true;
        m_bClosingNow = false;
        m_fMoveDelta = 0;
        m_iRBtnDownOffs = NoSlot;
    }

    public void Close()
    {
        EndDrag();
        AllHighLightIconFree();
        // Starts from the fully open place, so closing halfway through the opening jumps there
        // first. The window stays visible until Slide has taken it out.
        SetPos(WindowSetUp.Screen.Width - GetWidth(), Top);
        m_bOpenningNow = false;
        m_bClosingNow = true;
        m_fMoveDelta = 0;
        m_iRBtnDownOffs = NoSlot;
        m_pSnd_CloseUI?.Play();
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        this.PassFocus(visible);
    }

    public override void SetVisibleWithNoSound(bool visible, bool work = false, bool refocus = false)
    {
        base.SetVisibleWithNoSound(visible, work, refocus);
        // Unlike SetVisible, passes the focus on only when asked; the end of the closing slide
        // asks for it.
        if (refocus)
            this.PassFocus(visible);
    }

    public override void Tick()
    {
        OfflineTickPoints();
        if (m_eState != UI_STATE_ICON_MOVING)
            DropCopy(); // The icon lost the mouse without a release, as when the page is turned under it
        if (m_bOpenningNow || m_bClosingNow)
            Slide();
        base.Tick();
    }

    public override bool OnKeyPress(int key)
    {
        switch (key)
        {
            case DIK_ESCAPE:
                // A second Escape during the slide is swallowed, as Close would start the slide
                // again.
                if (!m_bClosingNow)
                    Close();
                return true;
            case DIK_NEXT:
                PageRight();
                return true;
            case DIK_PRIOR:
                PageLeft();
                return true;
            default:
                return base.OnKeyPress(key);
        }
    }

    public override bool OnMouseWheelEvent(int delta)
    {
        // The low 16 bits are read as a signed number: 120 pages left, while 0xFF88 becomes -120
        // and pages right. Zero pages right too.
        if ((short)delta > 0)
            PageLeft();
        else
            PageRight();
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null)
            return false;
        // Only a click that the points panel takes returns true. Everything else returns false,
        // even when it has been acted on.
        if (message == UIMSG_BUTTON_CLICK && TakesPointsInPanel(sender.m_szID))
            return true;
        if (message == UIMSG_BUTTON_CLICK)
            Click(sender);
        else
            TakeIconMessage(sender as CQ7UIIcon, message);
        return false;
    }

    /// <summary>
    /// A window hidden in the middle of a drag must not leave the drag running.
    /// </summary>
    protected override void OnHidden25() => EndDrag();

    private void Click(CQ7UIBase button)
    {
        switch (button.m_szID)
        {
            case "btn_left":
                PageLeft();
                break;
            case "btn_right":
                PageRight();
                break;
            case "btn_close":
                Close();
                break;
            case "btn_preset_hotkey":
                button.Toggles(COffline2622HotkeyPreset.Toggle);
                break;
            // Matches exactly five characters, btn_0 to btn_7, and passes on 1 to 8: btn_3 calls
            // PointPushUpButton(4). A longer name such as btn_12 falls through to the tabs.
            case ['b', 't', 'n', '_', >= '0' and <= '7' and var digit]:
                PointPushUpButton(digit - '0' + 1);
                break;
            default:
                if (KindOfTab(button.m_szID) is { } kind)
                    TurnTo(kind, 0);
                break;
        }
    }

    private void Slide()
    {
        var (screen, width) = (WindowSetUp.Screen.Width, GetWidth());
        m_fMoveDelta = WindowSlide.Advance(m_fMoveDelta, width);
        // With a screen of 1024, a width of 300 and 100 covered, opening gives x = 924 and closing
        // 824. The clamp to 724 and 1024 keeps an overshooting step from passing either end, so
        // the tests for arrival below can be met.
        var x = Math.Clamp(screen - (int)(m_bOpenningNow ? m_fMoveDelta : width - m_fMoveDelta), screen - width, screen);
        if (m_bOpenningNow)
        {
            m_bOpenningNow = x > screen - width;
        }
        else if (x == screen)
        {
            m_bClosingNow = false;
            // Hidden only now, so that the whole slide is seen; the last argument passes the focus
            // on.
            SetVisibleWithNoSound(false, false, true);
        }
        SetPos(x, m_rcRegion.top);
    }

    private CQ7UIString? Label(string id) => COfflineUI.Find<CQ7UIString>(this, id);
}
