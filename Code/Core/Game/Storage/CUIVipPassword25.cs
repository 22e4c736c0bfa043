/*
 * Collects digits from keys and buttons and does with them what the mode asks. Open25 starts one
 * of the password modes, and OpenInput25 builds on it for a code that goes to a callback. Both
 * kinds of input end in Append, Delete and Ok25; a full entry is sent to the server, handed to the
 * callback or, for a new password, kept until it has been typed twice. The window stays open after
 * sending and shows a text to wait.
 */
using static Velquor.Core.DInput;

namespace Velquor.Core;

/// <summary>The keypad for the VIP storage's password, or for any other code of digits.</summary>
public sealed class CUIVipPassword25 : CQ7UIBase, IKeypad
{
    public const int MODE_SET = 0, MODE_CHANGE = 1, MODE_ENTER = 2, MODE_INPUT = 3;

    private const int PasswordLength = 4;
    /// <summary>
    /// Numbers of texts, which Tell looks up through CUIWareHouseDlg.Text25.
    /// </summary>
    private const int TextChoose = 1658, TextRepeat = 1659, TextEnter = 1667, TextTooShort = 1670, TextDiffers = 1671, TextWait = 1672;

    /// <summary>
    /// m_iMaxLen is the most that can be typed and also the exact length that Ok25 demands.
    /// </summary>
    private int m_iMode, m_iMaxLen = PasswordLength;
    /// <summary>
    /// Set only by OpenInput25; Open25 clears it.
    /// </summary>
    private Action<string>? m_OnSubmit;

    // The first of the two entries of a new password.
    private string? m_szFirst;

    // A new password is on its way. Sent twice, it would be refused the second time.
    private bool _isSent;

    public string Input25 { get; private set; } = "";

    /// <param name="mode">One of the MODE_ constants.</param>
    public void Open25(int mode)
    {
        // What an earlier use left behind is reset here, so that its callback, length or first
        // entry cannot take part in this one.
        m_iMode = mode;
        m_iMaxLen = PasswordLength;
        m_szFirst = null;
        m_OnSubmit = null;
        Ask(mode == MODE_ENTER ? TextEnter : TextChoose);
        SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
    }

    /// <summary>Asks for a code of a length, which the callback gets.</summary>
    public void OpenInput25(int length, string prompt, Action<string>? onSubmit)
    {
        // Must come first: Open25 resets the length and the callback and writes a text of its own,
        // which the prompt then replaces.
        Open25(MODE_INPUT);
        (m_iMaxLen, m_OnSubmit) = (length, onSubmit);
        Message25(prompt);
    }

    public void Message25(string text)
    {
        // A new message, like a change of the digits, allows the same password to be sent again.
        _isSent = false;
        COffline2622Window.Text(this, "text_message", text);
    }

    public override bool OnKeyPress(int key)
    {
        if (DInput.DigitOf(key) is { } digit)
            Append((char)('0' + digit));
        else if (key == DIK_BACK)
            Delete();
        else if (key is DIK_RETURN or DIK_NUMPADENTER)
            Ok25();
        else
            return this.ClosesBy(key) || base.OnKeyPress(key);
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null || message != Q7UIDef.UIMSG_BUTTON_CLICK)
            return false;
        if (sender.HasId("btn_close"))
            SetVisible(false);
        else if (sender.HasId("btn_del"))
            Delete();
        else if (sender.HasId("btn_ok"))
            Ok25();
        else if (DigitOf(sender) is { } digit)
            Append(digit);
        else
            return false;
        return true;
    }

    // No secret stays in a closed window.
    protected override void OnHidden25() => (Input25, m_szFirst) = ("", null);

    // The digit that a key shows; without a label "btn_00" is the 1 and "btn_09" the 0.
    private static char? DigitOf(CQ7UIBase key)
    {
        // Fits only "btn_" with exactly two digits, so "btn_ok" is no digit key.
        if (key.m_szID is not ['b', 't', 'n', '_', >= '0' and <= '9', >= '0' and <= '9' and var ones])
            return null;
        // The label goes before the id: a key labelled 7 types a 7 whatever its number. Without a
        // label of one digit the last digit of the id counts, so "btn_04" is the 5.
        var label = key.m_Children.OfType<CQ7UIString>().Select(text => text.m_szString.Trim()).FirstOrDefault(text => text is [>= '0' and <= '9']);
        return label?[0] ?? (ones == '9' ? '0' : (char)(ones + 1));
    }

    private void Append(char digit)
    {
        // Digits beyond the length are ignored.
        if (Input25.Length < m_iMaxLen)
            SetInput(Input25 + digit);
    }

    private void Delete() => SetInput(Input25.Length > 0 ? Input25[..^1] : "");

    private void SetInput(string digits)
    {
        _isSent = false;
        Input25 = digits;
        // The window gets only as many stars as there are digits.
        COffline2622Window.Text(this, "str_id", new string('*', digits.Length));
    }

    private void Tell(int text) => Message25(CUIWareHouseDlg.Text25(text));

    private void Ask(int text)
    {
        SetInput("");
        Tell(text);
    }

    private void Ok25()
    {
        // Kept in a local, as closing the window and Ask both empty Input25.
        var typed = Input25;
        // For a code the prompt stays as it is, and an incomplete entry does nothing.
        if (typed.Length != m_iMaxLen)
        {
            if (m_iMode != MODE_INPUT)
                Tell(TextTooShort);
        }
        else if (m_iMode == MODE_INPUT)
        {
            // Closed before the callback runs, so that the callback can open the keypad again
            // without it being closed afterwards.
            SetVisible(false);
            m_OnSubmit?.Invoke(typed);
        }
        else if (m_iMode == MODE_ENTER)
        {
            CGameProcedure.s_pProcMain?.MsgSend_VipPassword25(VipStorageCodes.EnterPassword, typed);
            // Empties the entry, so a second OK finds it too short and sends nothing.
            Ask(TextWait);
        }
        else
        {
            TakeNewPassword(typed);
        }
    }

    private void TakeNewPassword(string typed)
    {
        // "1234" is first kept and asked for again. A second "1234" is sent; "1243" instead drops
        // both, and the next entry counts as a first one.
        if (typed == m_szFirst)
        {
            if (_isSent)
                return;
            CGameProcedure.s_pProcMain?.MsgSend_VipPassword25(
                m_iMode == MODE_SET ? VipStorageCodes.SetPassword : VipStorageCodes.ChangePassword, typed);
            Tell(TextWait);
            // Set after Tell, because Message25 clears it.
            _isSent = true;
            return;
        }
        // Chosen while m_szFirst still has its old value, which the next line changes.
        Ask(m_szFirst == null ? TextRepeat : TextDiffers);
        m_szFirst = m_szFirst == null ? typed : null;
    }
}
