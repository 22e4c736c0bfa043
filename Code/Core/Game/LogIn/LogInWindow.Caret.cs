namespace Velquor.Core;

// While account and password show, one of them has the caret. Without it the first word typed would be lost, and Tab would lead the
// password into the account's box, where it shows and is remembered.
public abstract partial class LogInWindow
{
    // Where the caret stood last, or is to go.
    private CQ7UIEdit? _caretBox;

    // What the last run has left in the boxes, as long as the password is still that.
    private (string Account, string Password) _remembered = ("", "");

    // The account that stood there before the player typed, as long as what he types stands behind it.
    private string _account = "";

    /// <summary>Fills in what the last run has remembered.</summary>
    public void FillRemembered()
    {
        RememberedLogIn.Fill?.Invoke(account => m_pEdit_id?.SetString(account), password => m_pEdit_pw?.SetString(password));
        _account = m_pEdit_id?.GetString() ?? "";
        _remembered = (_account, m_pEdit_pw?.GetString() ?? "");
    }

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
        if (m_pEdit_id?.GetString().StartsWith(_account, StringComparison.Ordinal) == false)
            _account = "";
        KeepRemembered();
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

    // Many a player types his name once more behind the remembered one. Where the first log-in makes the account, he would get an
    // empty one of both names, and miss his characters. Of a long name the box takes only the beginning a second time.
    private void KeepAccount()
    {
        var (name, text) = (_account, m_pEdit_id?.GetString() ?? "");
        if (name.Length == 0 || text.Length <= name.Length || !text.StartsWith(name, StringComparison.Ordinal))
            return;
        var more = text[name.Length..];
        if (name.StartsWith(more, StringComparison.OrdinalIgnoreCase) && (more.Length == name.Length || text.Length == MaxAccount))
            m_pEdit_id!.SetString(name);
    }

    // The password of one account is none for another. And as its letters do not show, many a player types it once more behind
    // itself: what is typed counts alone.
    private void KeepRemembered()
    {
        var (account, password) = _remembered;
        if (password.Length == 0 || m_pEdit_id == null || m_pEdit_pw == null)
            return;
        var text = m_pEdit_pw.GetString();
        if (text == password && m_pEdit_id.GetString() == account)
            return;
        _remembered = ("", "");
        var before = text.AsSpan().CommonPrefixLength(password);
        if (text.Length >= password.Length && text.EndsWith(password[before..], StringComparison.Ordinal))
            m_pEdit_pw.SetString(text.Substring(before, text.Length - password.Length));
    }

    // On a small screen the caret brings up the keyboard, which the player must be able to put away.
    private bool TakesTyping =>
        m_bVisible && !m_bLogIn && !COfflineUI.Mobil25 && CGameProcedure.s_pUIMgr?.m_pUIFocused == this
        && CGameProcedure.s_pMsgBoxMgr?.m_pMsgBoxLatestRef is not { m_bVisible: true };
}
