/*
 * Collects eight digits for the deletion and hands them to COffline2622CharDelete.Send. Start
 * shuffles the digits, empties the code and opens the window. Buttons and keys then meet in
 * Append, SetCode and Confirm, and each change of m_Code goes through SetCode so that the row of
 * stars keeps its length.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>The keypad for the seal code. Its digits are shuffled, so that the way of the pointer tells nothing.</summary>
public sealed class COffline2622CharDeleteCode : COffline2622Window, IKeypad
{
    private const int CodeLength = 8, Digits = 10;

    private static readonly Random s_Rand = new();

    /// <summary>The digit on each button.</summary>
    public readonly int[] m_Digits = [.. Enumerable.Range(0, Digits)];

    private string m_Code = "";

    public void Start()
    {
        // The shuffle reorders the array in place, so each digit from 0 to 9 stays on exactly one
        // button.
        s_Rand.Shuffle(m_Digits);
        for (var button = 0; button < Digits; button++)
            Text($"str_{button}", m_Digits[button].ToString(CultureInfo.InvariantCulture));
        SetCode("");
        Open();
    }

    public void Refresh() => Text("str_id", new string('*', m_Code.Length));

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            // Matches "btn_" and one digit. That digit is the button's position: if m_Digits[3] is
            // 7, btn_3 enters 7.
            case ['b', 't', 'n', '_', >= '0' and <= '9' and var button]:
                Append(m_Digits[button - '0']);
                return true;
            case "btn_re":
                SetCode("");
                return true;
            case "btn_cancle":
                Close();
                return true;
            case "btn_ok":
                Confirm();
                return true;
            default:
                return base.OnButton(id, sender);
        }
    }

    public override bool OnKeyPress(int key)
    {
        // A key enters its own digit; the shuffle concerns the buttons alone.
        if (DInput.DigitOf(key) is { } digit)
            Append(digit);
        else if (key == DInput.DIK_BACK)
            SetCode(m_Code.Length > 0 ? m_Code[..^1] : "");
        else if (key is DInput.DIK_RETURN or DInput.DIK_NUMPADENTER)
            Confirm();
        else
            return base.OnKeyPress(key);
        return true;
    }

    private void Append(int digit)
    {
        // A ninth digit is dropped without a message.
        if (m_Code.Length < CodeLength)
            SetCode(m_Code + (char)('0' + digit));
    }

    private void SetCode(string code)
    {
        m_Code = code;
        Refresh();
    }

    private void Confirm()
    {
        // A short code stays as typed, so the player can complete it after the hint.
        if (m_Code.Length != CodeLength)
        {
            COffline2622CharDelete.SystemBox(SealCodeTexts.Hint());
            return;
        }
        Close();
        COffline2622CharDelete.Send(m_Code);
        // The code is emptied once sent, so the hidden window keeps none.
        SetCode("");
    }
}
