namespace Velquor.Core;

// What the server knows of the auto-hunt.
public partial class CGameProcMain
{
    public bool m_bGenieOn25;
    public int m_iGenieTarget25;

    private void ForgetAutoHunt()
    {
        m_bGenieOn25 = false;
        m_iGenieTarget25 = -1;
    }
}
