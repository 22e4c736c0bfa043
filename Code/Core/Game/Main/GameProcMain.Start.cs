/*
 * Declares the settings, host callbacks and pending position used around entering a zone, next to
 * methods for zone, camera and music whose bodies are empty.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public static bool s_bPreloadAll25;
    public static int s_iInitBudgetMs25 = 12;
    public static int s_iSecilenSinif87 = -1, s_InitZone_iZonePrev = -1;
    /// <summary>
    /// This callback and the two below are null until a host assigns them, so a caller has to check
    /// before invoking.
    /// </summary>
    public static Action<string, string[]?, int, int>? HostPrefetchFiles25;
    public static Func<string, bool>? HostZoneContentReady25;
    public static Func<int>? HostZoneContentPercent25;

    public bool m_bLoadComplete, m_bZoneContentWait25;
    public int m_iZonePending25 = -1;
    public __Vector3 m_vZonePending25;
    public CQ7SndObj? m_pSnd_Town, m_pSnd_Battle;

    public static void SessionReset25()
    {
    }

    public void InitZone(int zone, float x, float y, float z)
    {
    }

    public void InitPlayerPosition(float x, float y, float z)
    {
    }

    public void UpdateCameraAndLight()
    {
    }

    public void PlayBGM_Battle()
    {
    }

    public void PlayBGM_Town()
    {
    }
}
