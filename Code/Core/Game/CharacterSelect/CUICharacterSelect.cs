/*
 * Shows the selection's buttons and texts and passes clicks and keys on to the procedure. Load
 * tries the newer layout first and binds the older one only when that is not found; shared buttons
 * land in the same fields, so Tick and ReceiveMessage serve both. The window manager's
 * m_bEnableOperation gates input: Tick shows it on the buttons, and ReceiveMessage and OnKeyPress
 * check it themselves. The keys for left, right and escape go through ReceiveMessage as clicks, so
 * they take the same path as the mouse.
 */
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The buttons and texts of the character selection, in the older layout or the newer one with its groups.</summary>
public sealed partial class CUICharacterSelect : CQ7UIBase
{
    public CQ7UIButton? m_pBtnLeft, m_pBtnRight, m_pBtnExit, m_pBtnDelete, m_pBtnBack;

    /// <summary>The one text of the older layout.</summary>
    public CQ7UIString? m_pUserInfoStr;

    private static CGameProcCharacterSelect Procedure => s_pProcCharacterSelect!;

    private static int ScreenWidth => (int)s_CameraData.vp.Width;

    private static int ScreenHeight => (int)s_CameraData.vp.Height;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Offline2720Bind();
        if (!m_bOffline2720Layout)
            BindOlder();
        // Comes after BindOlder, which compares the screen with the window's width as loaded. Set
        // earlier, the stretch would be 1 and the buttons would keep their places from the file.
        SetRegion(new _RECT(0, 0, ScreenWidth, ScreenHeight));
        return true;
    }

    public override void Release()
    {
        m_pBtnLeft = m_pBtnRight = m_pBtnExit = m_pBtnDelete = m_pBtnBack = null;
        m_pUserInfoStr = null;
        base.Release();
    }

    /// <summary>Describes a slot.</summary>
    public void DisplayChrInfo(__CharacterSelectInfo info)
    {
        if (m_bOffline2720Layout)
        {
            Offline2720ShowInfo(info);
            return;
        }
        m_pUserInfoStr?.SetVisible(true);
        // An empty slot shows a hint; a taken one gives level, class and name, in the order that
        // the format text expects.
        m_pUserInfoStr?.SetString(info.IsEmpty
            ? fmt.format_text_resource(TextResources.IDS_CHR_SELECT_HINT)
            : fmt.format_text_resource(TextResources.IDS_CHR_SELECT_FMT_INFO, info.iLevel, COffline2622CharDelete.ClassText(info.eClass), info.szID));
    }

    /// <summary>
    /// Without effect in the newer layout, where this text is not bound.
    /// </summary>
    public void DontDisplayInfo() => m_pUserInfoStr?.SetVisible(false);

    /// <summary>Nothing can be pressed until the server has told of the characters, nor once one is on its way into the game, and the buttons show it.</summary>
    public override void Tick()
    {
        base.Tick();
        var isOn = s_pUIMgr!.m_bEnableOperation;
        foreach (var button in (ReadOnlySpan<CQ7UIButton?>)[m_pBtnStart2720, m_pBtnCreate2720, m_pBtnDelete, m_pBtnBack, m_pBtnExit])
            Enable(button, isOn);
        // The arrows also need a place to go to: with the view on the left chair, LeadsOn(-1) is
        // false and the left arrow is off. A button that the layout lacks is passed over.
        Enable(m_pBtnLeft, isOn && Procedure.LeadsOn(-1));
        Enable(m_pBtnRight, isOn && Procedure.LeadsOn(1));

        static void Enable(CQ7UIButton? button, bool on) => button?.SetState(on ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DISABLE);
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        // The sender is null when a key stands for a button that the layout does not have.
        if (sender == null || !s_pUIMgr!.m_bEnableOperation)
            return false;
        // Messages other than a click count as handled and do nothing. The newer layout's own
        // buttons are tried before the shared ones.
        if (message != UIMSG_BUTTON_CLICK || Offline2720Click(sender))
            return true;
        if (sender == m_pBtnLeft)
            Procedure.DoJobLeft();
        else if (sender == m_pBtnRight)
            Procedure.DojobRight();
        else if (sender == m_pBtnExit)
            MessageBoxPost(fmt.format_text_resource(TextResources.IDS_CONFIRM_EXIT_GAME), "", MB_YESNO, GameDef.BEHAVIOR_EXIT);
        else if (sender == m_pBtnBack)
            LeaveGameServer();
        else if (sender == m_pBtnDelete && m_bOffline2720Layout)
            COffline2622CharDelete.OpenList();
        else if (sender == m_pBtnDelete)
            MessageBoxPost(fmt.format_text_resource(TextResources.IDS_CONFIRM_DELETE_CHR), "", MB_OK);
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        // While operation is off, the key goes to the base class and starts nothing here.
        if (!s_pUIMgr!.m_bEnableOperation)
            return base.OnKeyPress(key);
        switch (key)
        {
            case DInput.DIK_RETURN or DInput.DIK_NUMPADENTER:
                // Does the same as the start button and a click on the character.
                Procedure.CharacterSelectOrCreate();
                return true;
            case DInput.DIK_ESCAPE or DInput.DIK_LEFT or DInput.DIK_RIGHT:
                // The left key becomes a click on m_pBtnLeft and ends in DoJobLeft. The key counts
                // as used whatever ReceiveMessage returns.
                ReceiveMessage(key switch { DInput.DIK_LEFT => m_pBtnLeft, DInput.DIK_RIGHT => m_pBtnRight, _ => m_pBtnExit }, UIMSG_BUTTON_CLICK);
                return true;
            default:
                return base.OnKeyPress(key);
        }
    }

    /// <summary>The window covers the screen, but what its controls leave belongs to the stage.</summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous) =>
        base.MouseProc(flags, current, previous) & (UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_CHILDDONESOMETHING);

    private void BindOlder()
    {
        const int bottomMargin = 10, backGap = 15, deleteTop = 20;
        Q7_VERIFY_UI_COMPONENT(out m_pBtnLeft, GetChildByID<CQ7UIButton>("bt_left"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnRight, GetChildByID<CQ7UIButton>("bt_right"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnExit, GetChildByID<CQ7UIButton>("bt_exit"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnDelete, GetChildByID<CQ7UIButton>("bt_delete"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnBack, GetChildByID<CQ7UIButton>("bt_back"));
        Q7_VERIFY_UI_COMPONENT(out m_pUserInfoStr, GetChildByID<CQ7UIString>("text00"));

        // The file's positions are for its own width. A window of 1024 on a screen of 1920 gives
        // 1.875, so a button at 100 moves to 187, the fraction being cut off.
        var stretch = (float)ScreenWidth / Math.Max(1, GetWidth());
        var row = 0;
        // OfType drops the buttons that were not found. After the loop, row holds the top of the
        // last one placed, which is the exit button when there is one.
        foreach (var button in new[] { m_pBtnLeft, m_pBtnRight, m_pBtnExit }.OfType<CQ7UIButton>())
            Place(button, row = ScreenHeight - button.GetHeight() - bottomMargin);
        // Stands above that row: on a height of 1080, an exit button 40 high starts at 1030, and a
        // back button 40 high at 1030 - 40 - 15 = 975.
        if (m_pBtnBack != null)
            Place(m_pBtnBack, row - m_pBtnBack.GetHeight() - backGap);
        if (m_pBtnDelete != null)
            Place(m_pBtnDelete, deleteTop);

        // Only the horizontal place is stretched, not the button's size. It starts from the left
        // edge as loaded, so each button may be placed only once; a second call would stretch the
        // moved position again.
        void Place(CQ7UIButton button, int y) => button.SetPos((int)(stretch * button.m_rcRegion.left), y);
    }
}
