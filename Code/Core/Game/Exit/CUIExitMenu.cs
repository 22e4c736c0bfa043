/*
 * Offers the ways out of the game, the options, and staying. Load binds the buttons,
 * ReceiveMessage compares the sender of a click with them, and both exits go through Leave. Out of
 * combat Leave acts at once; in a fight it only hands the exit type to CGameProcMain, whose
 * countdown later quits the program or calls ReturnToCharacterSelection itself. Cancel also calls
 * off an exit that waits there. Release clears the bindings that Load made.
 */
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The way out of the game: back to the characters, or out of the program. During a fight both wait for its end.</summary>
public sealed partial class CUIExitMenu : CQ7UIBase
{
    /// <summary>
    /// LeaveAfterFight stores these numbers as they are, so they must equal ExitToSelection (1) and
    /// ExitToDesktop (2) in CGameProcMain, or a delayed exit would end in the wrong place.
    /// </summary>
    private const byte ExitToCharacters = 1, ExitProgram = 2;
    private const uint ReturningText = 6609;
    private const int EffectEndedOnLeaving = 30001;
    private const float ReconnectSeconds = 1.5f;

    /// <summary>The buttons of the panel in use. Not every layout has one for the options.</summary>
    public CQ7UIButton? m_pBtn_Chr, m_pBtn_Option, m_pBtn_Exit, m_pBtn_Cancel;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        NameButtons(this);
        InitTemp25();
        m_pUI0_25?.SetVisible(false);
        BindButtons(m_pUI1_25 ?? this);
        return true;
    }

    public override void Release()
    {
        DropIcons();
        m_bUI0_25 = false;
        m_pUI0_25 = m_pUI1_25 = m_pScroll25 = null;
        m_pBtn_Chr = m_pBtn_Option = m_pBtn_Exit = m_pBtn_Cancel = null;
        base.Release();
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        if (visible)
        {
            s_pUIMgr?.SetVisibleFocusedUI(this);
            OnShowTemp25();
            return;
        }
        s_pUIMgr?.ReFocusUI();
        // Back to normal, so that the button just clicked does not still look used when the menu
        // opens again. A button that the layout lacks is null and skipped.
        foreach (var button in (ReadOnlySpan<CQ7UIButton?>)[m_pBtn_Chr, m_pBtn_Option, m_pBtn_Exit, m_pBtn_Cancel])
            button?.SetState(UI_STATE_BUTTON_NORMAL);
    }

    public override bool OnKeyPress(int key) => this.ClosesBy(key) || base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        // A null sender must stop here: it would equal a button field that is null, as all four
        // are after Release, and a click would then start an exit.
        if (sender == null)
            return false;
        if (ReceiveMessageTemp25(sender, message) || message != UIMSG_BUTTON_CLICK)
            return true;
        if (sender == m_pBtn_Chr)
            Leave(ExitToCharacters);
        else if (sender == m_pBtn_Exit)
            Leave(ExitProgram);
        else if (sender == m_pBtn_Cancel)
        {
            SetVisible(false);
            // Does nothing, and shows no notice, when no exit waits.
            s_pProcMain?.CallOffExit(Q7Lang.L("Exit cancelled.", "Çıkış iptal edildi."));
        }
        else if (sender == m_pBtn_Option)
        {
            SetVisible(false);
            // The panel "opt" is tried only when MobilSet25 gives true. If either call gives
            // false, the host's hook opens the options, provided one is set.
            if (!CGameProcMain.MobilSet25("mobil_opt") || !PanelKeys.Run("opt"))
                CHaldrethMain.HostOpenOptions?.Invoke();
        }
        return true;
    }

    public void ReturnToCharacterSelection()
    {
        if (CGameBase.s_pPlayer is { } player)
            s_pFX?.Stop(player.IDNumber(), player.IDNumber(), EffectEndedOnLeaving, EffectEndedOnLeaving, true);
        BeginReconnectToCharacterSelect25(ReconnectSeconds);
    }

    /// <summary>"Mobile text": the design for small screens asks a question, which its buttons answer.</summary>
    public void MobilMetin25()
    {
        if (!CMobilVeri25.MobilPrefab(this) || m_pUI1_25 == null)
            return;
        COfflineUI.SetButtonText(m_pUI1_25.GetChildByID("btn_chr"), Q7Lang.L("Confirm", "Onayla"));
        COfflineUI.SetButtonText(m_pUI1_25.GetChildByID("btn_cancel"), Q7Lang.L("Cancel", "Vazgeç"));
    }

    private void Leave(byte exitType)
    {
        if (s_pProcMain is not { } main)
            return;
        // The fight is tested first, so that it delays both exits. Four seconds after the last
        // blow, for example, the type is only stored, and the countdown acts at ten.
        if (main.IsInFight)
        {
            SetVisible(false);
            main.LeaveAfterFight(exitType);
        }
        else if (exitType == ExitProgram)
        {
            Win32.PostQuitMessage(0);
        }
        else if (!s_bIsRestarting)
        {
            SetVisible(false);
            MessageBoxPost(fmt.format_text_resource(ReturningText), "", MB_OK);
            ReturnToCharacterSelection();
        }
    }

    private void BindButtons(CQ7UIBase panel)
    {
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Chr, panel.GetChildByID<CQ7UIButton>("btn_chr"));
        m_pBtn_Option = panel.GetChildByID<CQ7UIButton>("btn_option");
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Exit, panel.GetChildByID<CQ7UIButton>("btn_exit"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Cancel, panel.GetChildByID<CQ7UIButton>("btn_cancel"));
    }

    private static void NameButtons(CQ7UIBase panel)
    {
        COfflineUI.SetButtonTextUif(panel.GetChildByID("btn_chr"), "Select Character");
        COfflineUI.SetButtonTextUif(panel.GetChildByID("btn_exit"), "Exit");
        COfflineUI.SetButtonTextUif(panel.GetChildByID("btn_cancel"), "Cancel");
    }
}
