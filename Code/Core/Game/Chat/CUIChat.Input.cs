namespace Velquor.Core;

// The line that the player types.
public sealed partial class CUIChat
{
    public CQ7UIEdit? m_pEdit;

    /// <summary>What was last taken from the input line, or put there.</summary>
    public string m_szString = "";

    /// <summary>A line was sent: the main procedure is to end the typing.</summary>
    public bool m_bKillFocus;

    // When a line was not sent because others would hear it
    private float _heldBackAt = float.MinValue;

    /// <summary>Whether the player is typing; hot keys rest meanwhile.</summary>
    public bool IsChatMode() => m_pEdit?.HaveFocus() == true;

    /// <summary>Starts typing on an empty line, which must be seen: all keys go there.</summary>
    public void SetFocus()
    {
        m_bKillFocus = false;
        SetVisible(true);
        FoldedBar?.SetVisible(false);
        Empty();
        m_pEdit?.SetFocus();
    }

    public void KillFocus()
    {
        Empty();
        m_pEdit?.KillFocus();
    }

    public string GetString() => m_szString;

    public void SetString(string szChat)
    {
        m_szString = szChat;
        m_pEdit?.SetString(szChat);
    }

    public void SetCaretPos(int iPos)
    {
        if (IsChatMode())
            m_pEdit!.SetCaretPos(iPos);
    }

    public bool GetEnableKillFocus() => m_bKillFocus;

    public void SetEnableKillFocus(bool bKillFocus) => m_bKillFocus = bKillFocus;

    /// <summary>Adds a text to the input line, and lets the player type on.</summary>
    public void Offline2622InsertChat(string sz) => TypeOn(m_pEdit?.GetString() + sz);

    /// <summary>Begins a line that whispers to a player. Words that are typed already are for him then, whomever they were for.</summary>
    public void OfflineBeginWhisper(string? szName)
    {
        if (string.IsNullOrEmpty(szName))
            return;
        var words = m_pEdit?.GetString() switch
        {
            null or ['/', ..] => "",
            ['@', .. var whisper] => whisper.Split(' ', 2) is [_, var text] ? text : "",
            var typed => typed,
        };
        TypeOn($"@{Q7Lang.WireToGame(szName)} {words}");
    }

    // Whom the line was begun for stays so.
    private void TypeOn(string text)
    {
        var isForFormer = _isForFormerListeners;
        SetFocus();
        SetString(text);
        _isForFormerListeners = isForFormer;
    }

    // What is written next is for whom the chat turned to meanwhile.
    private void Empty()
    {
        m_pEdit?.SetString("");
        _isForFormerListeners = false;
    }

    private void SendInput()
    {
        if (TimeGet() - _heldBackAt < SecondsToRead)
            return; // the second Return of an impatient player, who has not read yet why the first one did nothing
        m_szString = m_pEdit?.GetString() ?? "";
        var isHeldBack = _isForFormerListeners && m_szString is { Length: > 0 } and not ['/' or '@' or '#' or '$' or '!', _, ..];
        _isForFormerListeners = false;
        if (isHeldBack)
        {
            _heldBackAt = TimeGet();
            COffline2622Window.SystemMsg(Q7Lang.L("Not sent yet: other people would see this line now. Send it again if you still want to.",
                "Henüz gönderilmedi: bu satırı artık başkaları da görecek. Yine de göndermek istersen bir daha gönder."));
            return;
        }
        m_pEdit?.SetString("");
        if (m_szString.Length > 0)
            ShowNewest(); // there the line will stand
        if (m_szString is { Length: > 0 } and not ['/', ..])
            MobilSunucu25(false); // that tab hides what is said, and the answers
        if (Main is { } main)
            main.SendLine(m_szString, m_eChatMode);

        // A command may have opened a window that has the typing now.
        m_bKillFocus = IsChatMode();
    }
}
