using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <remarks>
/// What the host types. Return is special: the same press also reaches the windows as a key, so it is held until they had
/// it, and sent by the window manager's tick unless one of them used it.
/// </remarks>
public partial class CQ7UIEdit
{
    private const double RepeatSeconds = 0.25;

    private const int KeyReturn = 13;
    private const int KeyEnd = 35;
    private const int KeyHome = 36;
    private const int KeyLeft = 37;
    private const int KeyRight = 39;
    private const int KeyDelete = 46;
    private const char Backspace = '\b';
    private const char Rubout = '\x7F';

    private static UiEditInput? s_input;
    private static CQ7UIEdit? s_heldReturn;
    private static bool s_returnUsed;

    private double _lastReturn = double.NegativeInfinity;

    /// <summary>Whether the last Return was the first since the player has typed here, or come here.</summary>
    public bool EndsLine { get; private set; }

    /// <summary>Told that the typed text has changed; takes it over with the two update calls. Without it the edit does so itself.</summary>
    public static Action? s_OnEditChange;

    /// <summary>Makes the one input that all edits share.</summary>
    public static void CreateEditWindow(object? parent, _RECT region) => s_input ??= new UiEditInput();

    /// <summary>A key went down, by its virtual key; only the focused edit cares.</summary>
    public static void HostKeyDown(int virtualKey)
    {
        if (s_input == null || s_pFocusedEdit is not { } edit)
            return;
        switch (virtualKey)
        {
            case KeyReturn:
                edit.EnterBildir80();
                return;
            case KeyDelete:
                if (s_input.DeleteAfter())
                    TextChanged();
                return;
            case KeyLeft:
                s_input.MoveBefore();
                break;
            case KeyRight:
                s_input.MoveAfter();
                break;
            case KeyHome:
                s_input.Move(0);
                break;
            case KeyEnd:
                s_input.Move(int.MaxValue);
                break;
            default:
                return;
        }
        UpdateCaretPosFromEditCtrl();
    }

    /// <summary>A character was typed, above 127 as a byte of the client code page.</summary>
    public static void HostChar(char typed)
    {
        if (s_input == null || s_pFocusedEdit is not { } edit)
            return;
        var changed = typed switch
        {
            Backspace => s_input.DeleteBefore(),
            < ' ' or Rubout => false,
            _ => s_input.Insert(Q7Lang.WireToGame(typed.ToString()), edit._maximum),
        };
        if (changed)
            TextChanged();
    }

    /// <summary>Gives the focused edit the typed text.</summary>
    public static void UpdateTextFromEditCtrl()
    {
        if (s_input == null || s_pFocusedEdit is not { } edit)
            return;
        edit._text = s_input.Text;
        edit._caret = Math.Min(edit._caret, edit._text.Length);
        edit.ShowText();
    }

    /// <summary>Puts the focused edit's caret where the typing stands.</summary>
    public static void UpdateCaretPosFromEditCtrl()
    {
        if (s_input != null)
            s_pFocusedEdit?.SetCaretPos(s_input.Caret);
    }

    /// <summary>
    /// Holds a Return for the edit until the window manager's tick; a second one within a quarter of a second is the same press,
    /// unless the player has typed or come to the edit anew in between.
    /// </summary>
    /// <remarks>In English: "report Enter".</remarks>
    public void EnterBildir80()
    {
        var now = Utilities.RealTime();
        if (now - _lastReturn < RepeatSeconds)
            return;
        (EndsLine, _lastReturn) = (double.IsNegativeInfinity(_lastReturn), now);
        if (!s_returnUsed)
            s_heldReturn = this;
    }

    /// <summary>The next Return is another press than the last one, however soon it comes.</summary>
    public void ExpectReturn() => _lastReturn = double.NegativeInfinity;

    /// <summary>Uses up the Return of this frame: no edit reports it any more.</summary>
    public static void ReturnUsed25()
    {
        s_heldReturn = null;
        s_returnUsed = true;
    }

    /// <summary>Sends the held Return, when the windows have had their keys.</summary>
    internal static void SendHeldReturn25()
    {
        var edit = s_heldReturn;
        s_heldReturn = null;
        s_returnUsed = false;
        edit?.NotifyParent25(UIMSG_EDIT_RETURN);
    }

    /// <summary>Forgets a held Return of an edit that was hidden or released.</summary>
    internal static void ForgetReturnBelow(CQ7UIBase control)
    {
        if (s_heldReturn?.IsBelow25(control) == true)
            s_heldReturn = null;
    }

    private static void TextChanged()
    {
        s_pFocusedEdit?.ExpectReturn();
        if (s_OnEditChange != null)
        {
            s_OnEditChange();
        }
        else
        {
            UpdateTextFromEditCtrl();
            UpdateCaretPosFromEditCtrl();
        }
        s_pFocusedEdit?.GoOn();
    }

    [Reset(Lifetime.Host)]
    private static void ResetInputStatics()
    {
        s_input = null;
        s_heldReturn = null;
        s_returnUsed = false;
        s_OnEditChange = null;
    }
}
