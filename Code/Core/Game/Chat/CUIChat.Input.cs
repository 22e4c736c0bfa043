using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The line that the player types.
public sealed partial class CUIChat
{
    public CQ7UIEdit? m_pEdit;

    /// <summary>What was last taken from the input line, or put there.</summary>
    public string m_szString = "";

    /// <summary>A line was sent: the main procedure is to end the typing.</summary>
    public bool m_bKillFocus;

    /// <summary>Whether the player is typing; hot keys rest meanwhile.</summary>
    public bool IsChatMode() => m_pEdit?.HaveFocus() == true;

    /// <summary>Starts typing on an empty line.</summary>
    public void SetFocus()
    {
        m_bKillFocus = false;
        m_pEdit?.SetString("");
        m_pEdit?.SetFocus();
    }

    public void KillFocus()
    {
        m_pEdit?.SetString("");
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

    /// <summary>Begins a line that whispers to a player.</summary>
    public void OfflineBeginWhisper(string? szName)
    {
        if (!string.IsNullOrEmpty(szName))
            TypeOn($"@{Q7Lang.WireToGame(szName)} ");
    }

    private void TypeOn(string text)
    {
        SetVisible(true);
        FoldedBar?.SetVisible(false);
        SetFocus();
        SetString(text);
    }

    private void SendInput()
    {
        m_szString = m_pEdit?.GetString() ?? "";
        m_pEdit?.SetString("");
        if (Main is { } main)
            SendLine(main, m_szString);

        // A command may have opened a window that has the typing now.
        m_bKillFocus = IsChatMode();
    }

    private void SendLine(CGameProcMain main, string line)
    {
        switch (line)
        {
            case ['/', _, ..]:
                main.ParseChattingCommand(line);
                break;
            case ['@', _, ..]:
                var parts = line[1..].Split(' ', 2);
                var text = parts.Length > 1 ? parts[1].TrimStart(' ') : "";
                if (main.SendWhisper(parts[0], text))
                    COffline2622Whisper.Outgoing(parts[0], text);
                break;
            case ['#', _, ..]:
                main.MsgSend_Chat(Q7_CHAT_PARTY, line[1..]);
                break;
            case ['$', _, ..]:
                main.MsgSend_Chat(Q7_CHAT_CLAN, line[1..]);
                break;
            case ['!', _, ..]:
                main.MsgSend_Chat(Q7_CHAT_SHOUT, line[1..]);
                break;
            default:
                main.MsgSend_Chat(m_eChatMode, line);
                break;
        }
    }
}
