/*
 * Sets the running challenge to none and stops COffline2622AchieveTime along with it.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    [Wiring(WiringGroup.Windows)]
    private void BeginWithoutChallenge()
    {
        m_iAchieveChallenge25 = 0;
        COffline2622AchieveTime.Stop();
    }
}
