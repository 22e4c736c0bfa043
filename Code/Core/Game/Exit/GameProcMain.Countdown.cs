namespace Velquor.Core;

// Nobody leaves in the middle of a fight: an exit waits until the last blow is ten seconds ago.
public partial class CGameProcMain
{
    /// <summary>Seconds since the last combat action; -1 out of combat.</summary>
    public float m_fExitTimer;

    /// <summary>Whether the combat timer runs.</summary>
    public bool m_bIsExitCanceled;

    /// <summary>The exit that waits: 0 none, 1 to the character selection, 2 out of the client.</summary>
    public byte m_eExitType;

    /// <summary>The last whole second that was announced.</summary>
    public int m_iExitTimeRemaining;

    private void ForgetExit()
    {
        m_fExitTimer = -1;
        m_bIsExitCanceled = false;
        m_eExitType = 0;
        m_iExitTimeRemaining = 10;
    }
}
