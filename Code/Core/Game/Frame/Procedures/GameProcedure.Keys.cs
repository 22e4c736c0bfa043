namespace Velquor.Core;

// Keys go to the newest message box, else to the focused window; the game gets what they leave.
public partial class CGameProcedure
{
    protected static bool s_bKeyPress;
    private static bool s_bKeyPressed;

    /// <summary>Whether the windows took a press of this very frame; the release of another key in it changes nothing about that.</summary>
    protected static bool s_isPressTaken;

    /// <summary>Whether the player is typing into a field of the engine's own.</summary>
    public static Func<bool>? HostIsTyping;

    /// <summary>Gets the Escape key before any window; true when it was used.</summary>
    public static Func<bool>? s_EscapeHook25;

    /// <summary>
    /// Whether the windows took a key, so that the game leaves the keyboard alone: from the press on until a key is released
    /// that they do not take.
    /// </summary>
    public static bool IsUIKeyOperated() => s_bKeyPress || s_bKeyPressed || s_isPressTaken;

    /// <summary>Whether the player is typing a text, so that keys are no commands.</summary>
    public static bool IsTyping => CQ7UIBase.s_pFocusedEdit != null || HostIsTyping?.Invoke() == true;

    /// <summary>Whether the keys go to a keypad.</summary>
    public static bool IsCodeTyped => KeyTarget() is IKeypad;

    /// <summary>Hands the keys that went down and up in this frame to a window, unless <paramref name="enable"/> is false.</summary>
    public virtual void ProcessUIKeyInput(bool enable)
    {
        var input = s_pLocalInput!;
        var window = enable ? KeyTarget() : null;
        var isReleased = false;
        s_bKeyPressed = s_isPressTaken = false;
        for (var key = 0; key <= byte.MaxValue; key++)
        {
            if (enable && input.IsKeyPress(key))
                s_isPressTaken |= Press(window, key);
            if (!input.IsKeyPressed(key))
                continue;
            isReleased = true;
            if (window != null)
                s_bKeyPressed |= window.OnKeyPressed(key);
        }
        s_bKeyPress |= s_isPressTaken;
        // The release of a key that was held while the player turned to another program is never heard.
        if ((isReleased || input.IsNoKeyDown()) && !s_bKeyPressed)
            s_bKeyPress = false;
    }

    private static CQ7UIBase? KeyTarget()
    {
        if (s_pMsgBoxMgr?.m_pMsgBoxLatestRef is { m_bVisible: true } box && (!CUIMessageBox.s_Unasked.Contains(box.m_eBehavior) || Keypad() == null))
            return box;
        if (s_pUIMgr?.m_pUIFocused is { m_bVisible: false })
            s_pUIMgr.ReFocusUI(); // it closed without a word: the window behind it gets the keys
        if (s_pUIMgr?.m_pUIFocused is not { m_bVisible: true } window)
            return null;
        return window.CameUnasked && Keypad() is { } keypad ? keypad : window.KeyTaker;
    }

    // Who types a code goes on when somebody asks him something: its other half would get into the chat.
    private static CQ7UIBase? Keypad()
    {
        if (s_pUIMgr == null)
            return null;
        foreach (var window in s_pUIMgr.m_Children)
        {
            if (window is IKeypad && window.m_bVisible)
                return window;
        }
        return null;
    }

    // Escape is also for what has no focus, as the touch HUD's menu.
    private static bool Press(CQ7UIBase? window, int key)
    {
        if (key == DInput.DIK_ESCAPE && s_EscapeHook25 != null)
            return s_EscapeHook25();
        if (window == null)
            return false;
        if (key == DInput.DIK_NUMPADENTER)
            key = DInput.DIK_RETURN; // no window tells the two apart
        if (key == DInput.DIK_RETURN && IsTypedElsewhere(window))
            return false;
        if (key == DInput.DIK_RETURN && !IsTyping && CQ7UIEdit.AskedIn(window) is { } field)
            field.SetFocus(); // the player has written elsewhere meanwhile, and this may be the second Return of that line
        else if (!window.TakeKey(key))
            return false;
        if (key == DInput.DIK_RETURN)
            CQ7UIEdit.ReturnUsed25(); // or an edit would act on the same press
        return true;
    }

    // Return ends the line that the player writes, also when something has come in front of it by itself. Of a message box, which lies
    // over all windows, the next Return is the answer: many fields keep the keyboard.
    private static bool IsTypedElsewhere(CQ7UIBase window) =>
        CQ7UIBase.s_pFocusedEdit is { } edit && s_pUIMgr is { } manager && manager.WindowOf(edit) is { } home
        && (manager.WindowOf(window) is { } front ? front.CameUnasked && home != front : window.CameUnasked && edit.EndsLine);

    [Reset(Lifetime.Host)]
    private static void ResetKeysStatics()
    {
        s_EscapeHook25 = null;
        HostIsTyping = null;
    }
}
