namespace Velquor.Core;

// Whom the player last dealt with.
public partial class CGameProcMain
{
    public int m_iNpcEventID25, m_iLastObjectEvent25;
    public string m_szWarpDestination = "";
}
