namespace Velquor.Core;

// Nobody leaves in the middle of a fight: an exit waits until the last blow is ten seconds ago.
public partial class CGameProcMain
{
    /// <summary>The values of <see cref="m_eExitType"/>.</summary>
    public const byte NoExit = 0, ExitToSelection = 1, ExitToDesktop = 2;

    private const int CombatSeconds = 10;
    private const uint CountdownText = 7632;

    // A notice shows a little longer, so without the chat there is always one to read.
    private const int NoticeSeconds = 3;

    /// <summary>Seconds since the last combat action; -1 out of combat.</summary>
    public float m_fExitTimer = -1;

    /// <summary>Whether the combat timer runs.</summary>
    public bool m_bIsExitCanceled;

    /// <summary>The exit that waits.</summary>
    public byte m_eExitType;

    /// <summary>The last whole second that was announced.</summary>
    public int m_iExitTimeRemaining = CombatSeconds;

    /// <summary>Whether an exit has to wait. The timer may still stand at its end when the ten seconds are over.</summary>
    internal bool IsInFight => m_fExitTimer is not -1 and < CombatSeconds;

    private void TickCombatTimer(float seconds)
    {
        if (!m_bIsExitCanceled || m_fExitTimer == -1)
            return;
        if (m_fExitTimer < CombatSeconds)
            m_fExitTimer += seconds;
        else
            (m_bIsExitCanceled, m_fExitTimer) = (false, -1);
    }

    private void TickExitCountdown()
    {
        var remaining = (int)(CombatSeconds - m_fExitTimer);
        if (m_eExitType == NoExit || remaining >= m_iExitTimeRemaining)
            return;
        m_iExitTimeRemaining = remaining;
        var line = fmt.format_text_resource(CountdownText, Math.Max(0, remaining));
        if (remaining % NoticeSeconds == 0)
            Alarm(line);
        else
            m_pUIChatDlg.AddChatMsg(CHAT25_GAME, line, LineColor.Alarm);
        if (remaining > 0)
            return;
        if (m_eExitType == ExitToDesktop)
        {
            Win32.PostQuitMessage(0);
            return;
        }
        ResetExit();
        m_pUIExitMenu.ReturnToCharacterSelection();
    }

    /// <summary>The player wants to leave in the middle of a fight: he will when it is over.</summary>
    internal void LeaveAfterFight(byte exitType)
    {
        m_eExitType = exitType;
        Alarm(fmt.format_text_resource(TextResources.IDS_CANNOT_EXIT_DURING_A_BATTLE));
    }

    /// <summary>Gives up the exit that waits, and tells the player why he stays.</summary>
    internal void CallOffExit(string news)
    {
        if (m_eExitType == NoExit)
            return;
        (m_eExitType, m_iExitTimeRemaining) = (NoExit, CombatSeconds);
        Alarm(news);
    }

    private void ResetExit()
    {
        m_fExitTimer = -1;
        m_bIsExitCanceled = false;
        m_eExitType = NoExit;
        m_iExitTimeRemaining = CombatSeconds;
    }
}
