/*
 * Declares the chat window's members for messages, notices, mode and typing focus, with bodies
 * that change no state; IsChatMode here answers false, whatever SetFocus was told.
 */
namespace Velquor.Core;

public sealed partial class CUIChat : CQ7UIBase
{
    public void AddChatMsg(byte kind, string text, uint color)
    {
    }

    public int m_iOfflinePendingRankTier;

    public void SetNoticeTitle(string text, uint color)
    {
    }

    public void ChangeChattingMode(byte mode)
    {
    }

    public void OnMapUsers25()
    {
    }

    public bool m_bUserList25;

    public void ShowContinueMsg()
    {
    }

    public bool m_bKillFocus;

    public bool IsChatMode() => false;

    public void SetFocus()
    {
    }

    public void KillFocus()
    {
    }
}
