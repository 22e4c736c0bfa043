/*
 * Accepts achievement packets and title requests without acting on them.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Achieve25(Packet pkt)
    {
    }

    public void RequestTitleStatus25()
    {
    }

    public int m_iAchieveChallenge25;
}
