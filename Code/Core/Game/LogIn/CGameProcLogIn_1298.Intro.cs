/*
 * Shows the logo and, when no language has been chosen yet, the language choice, while the log-in
 * window is hidden. OfflineInit2622 starts it from Init, and OfflineTick2622 moves it on from
 * Tick: logo, then language, then log-in window. At most one of the two fields is set at a time,
 * and both being null means that no intro runs.
 */
namespace Velquor.Core;

// Before the first log-in of a run: the logo, and in the very first run the choice of the language.
public partial class CGameProcLogIn_1298
{
    /// <summary>Whether the intro has begun in this run; it comes once.</summary>
    public static bool s_bOfflineIntroShown;

    private COffline2622Logo? m_pOfflineLogo;
    private COffline2622LanguageSelect? m_pOfflineLang;

    /// <summary>Whether something of the intro is shown.</summary>
    public static bool OfflineIntroRunning => s_pProcLogIn?.IsInIntro == true;

    private bool IsInIntro => m_pOfflineLogo != null || m_pOfflineLang != null;

    private void OfflineInit2622()
    {
        if (m_pUILogIn!.m_bOffline2720Layout)
            m_pUILogIn.OfflineFullScreen();
        // An automatic log-in skips the intro without setting the flag, so a later log-in of the
        // same run can still show it.
        if (s_bOfflineIntroShown || s_szAutoLogInID != null)
            return;
        // Set before the logo is created, so a logo that fails is not tried again.
        s_bOfflineIntroShown = true;
        var logo = new COffline2622Logo();
        if (!logo.Create())
        {
            logo.Dispose();
            return;
        }
        m_pOfflineLogo = logo;
        m_pUILogIn.SetVisible(false);
        s_pUIMgr!.SetFocusedUI(logo);
    }

    private void OfflineTick2622()
    {
        if (!IsInIntro)
            return;
        // An automatic log-in that turns up during the intro ends it at once, whichever part is
        // shown.
        if (s_szAutoLogInID != null)
        {
            OfflineRelease2622();
            OfflineShowLogIn();
        }
        else if (m_pOfflineLogo != null)
        {
            if (!m_pOfflineLogo.Done)
                return;
            // Must come before Make, because it disposes of the language choice as well as the
            // logo.
            OfflineRelease2622();
            if (!COffline2622LanguageSelect.Chosen())
                m_pOfflineLang = COffline2622LanguageSelect.Make();
            // True when a language was chosen before or Make gave nothing; the hidden window has
            // to come back in both cases.
            if (m_pOfflineLang == null)
                OfflineShowLogIn();
        }
        else if (m_pOfflineLang!.Done)
        {
            OfflineRelease2622();
            OfflineShowLogIn();
        }
    }

    private void OfflineShowLogIn()
    {
        m_pUILogIn!.SetVisible(true);
        s_pUIMgr!.SetFocusedUI(m_pUILogIn);
        m_pUILogIn.FocusToFirstEmpty();
    }

    private void OfflineRelease2622()
    {
        m_pOfflineLogo?.Dispose();
        m_pOfflineLang?.Dispose();
        m_pOfflineLogo = null;
        m_pOfflineLang = null;
    }

    [Reset(Lifetime.Client)]
    private static void ResetIntroStatics() => s_bOfflineIntroShown = false;
}
