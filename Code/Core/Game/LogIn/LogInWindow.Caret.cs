namespace Velquor.Core;

// While account and password show, one of them has the caret. Without it the first word typed would be lost, and Tab would lead the
// password into the account's box, where it shows and is remembered.
public abstract partial class LogInWindow
{
    // Where the caret stood last, or is to go.
    private CQ7UIEdit? _caretBox;

    /// <summary>The caret goes to the account, or to the password when the account is filled in.</summary>
    public void FocusToFirstEmpty()
    {
        _caretBox = m_pEdit_id?.GetString().Length > 0 ? m_pEdit_pw : m_pEdit_id;
        if (m_bVisible) // else the intro would get what is typed
            _caretBox?.SetFocus();
    }

    /// <summary>Empties the password; the caret comes to it once the player has read why.</summary>
    public void AskForPasswordAgain()
    {
        m_pEdit_pw?.SetString("");
        _caretBox = m_pEdit_pw;
    }

    public override void Tick()
    {
        base.Tick();
        if (s_pFocusedEdit is { } focused)
        {
            if (focused == m_pEdit_id || focused == m_pEdit_pw)
                _caretBox = focused;
        }
        else if (TakesTyping)
        {
            _caretBox?.SetFocus();
        }
    }

    // On a small screen the caret brings up the keyboard, which the player must be able to put away.
    private bool TakesTyping =>
        m_bVisible && !m_bLogIn && !COfflineUI.Mobil25 && CGameProcedure.s_pUIMgr?.m_pUIFocused == this
        && CGameProcedure.s_pMsgBoxMgr?.m_pMsgBoxLatestRef is not { m_bVisible: true };
}
