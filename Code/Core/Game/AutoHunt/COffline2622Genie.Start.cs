/*
 * Starts and stops the hunt in exchange with the server. RequestStart opens an attempt and either
 * asks for a start or, with no time left, uses a spirit first. The loop begins only when a report
 * comes in through ServerState and GoOnStarting finds the server running. Later reports top up the
 * time, or renew or stop a hunt that the server has ended. m_bStartPending marks an attempt that
 * waits, and Stop clears it together with m_bRunning.
 */
namespace Velquor.Core;

// Starting and stopping. The loop starts when the server agrees; where the time has run out, a spirit is spent first.
public sealed partial class COffline2622Genie
{
    private const int MostStartRequests = 2, LastHour = 60;

    private bool m_bSpiritSent, m_bTopUpSent;
    private int m_iStartSends;
    private float _attemptBegan;

    /// <summary>Whether the loop runs, what the server said last, and whether a start waits for it.</summary>
    public bool m_bRunning, m_bServerRunning, m_bStartPending;

    /// <summary>The time that is left, -1 while it is not known.</summary>
    public int m_iMinutes = -1;

    // yok: there is none
    private static string SPIRIT_YOK82 => Q7Lang.L("Ridod has no time left. He needs a Spirit of Ridod.", "Ridod spirit eşyası olmadan kullanılamaz.");

    private static string EndText => T(31009, "Disable Tirnavel Ridod");

    private static string TimeIsUpText => T(31006, "Not enough Tirnavel Ridod Point.");

    public static void ServerState(bool bRunning, int iMinutes)
    {
        if (s_pInstance is not { } genie)
            return;
        (genie.m_bServerRunning, genie.m_iMinutes) = (bRunning, iMinutes);
        // Holds back a second spirit in the last hour: after one sent at 60 minutes, a report of
        // 59 sends no other, and one above 60 allows it again.
        genie.m_bTopUpSent &= iMinutes <= LastHour;
        // A waiting attempt comes first, because during a renewal m_bRunning is still on.
        if (genie.m_bStartPending)
            genie.GoOnStarting();
        else if (genie.m_bRunning && bRunning)
            genie.TopUp();
        else if (genie.m_bRunning)
            genie.StopOrRenew();
        genie.RefreshBar();
    }

    /// <summary>The server refuses the start.</summary>
    public static void Rejected25(int iMinutes)
    {
        if (s_pInstance is not { } genie)
            return;
        (genie.m_iMinutes, genie.m_bServerRunning) = (iMinutes, false);
        genie.Stop(EndText);
        genie.Say(Q7Lang.L(
            "The Ridod could not be started (premium required or no Ridod time left).", "Ridod başlatılamadı (premium gerekir ya da Ridod süresi yok)."));
    }

    public void RequestStart()
    {
        // A second tap before the answer would spend a second spirit.
        if (m_bRunning || m_bStartPending && TimeGet() - _attemptBegan < AnswerWait.Seconds)
            return;
        var death = Me.IsDead() ? Q7Lang.L("Ridod cannot hunt while you lie dead.", "Sen ölüyken Ridod avlanamaz.") : null;
        if ((death ?? m_pMain.GenieEngel82()) is { } obstacle)
        {
            Say(obstacle, LineColor.Loss);
            return;
        }
        BeginAttempt();
        // Unknown time (-1) leads to a request too; only a known 0 needs a spirit. The start
        // itself is then sent by GoOnStarting, once a report shows time.
        if (m_iMinutes != 0)
            SendStart();
        else if (!UseSpirit())
            GiveUpForLackOfTime();
    }

    /// <summary>Ends the loop, and a start that is under way.</summary>
    public void Stop(string szWhy)
    {
        m_bStartPending = false;
        if (m_bRunning)
        {
            m_bRunning = false;
            StopAttack();
            Say(szWhy);
        }
        RefreshBar();
    }

    private void StopAndTellServer(string why)
    {
        Stop(why);
        HostStop?.Invoke();
    }

    private void StartLocal()
    {
        BeceriKimlikleriGuncelle25();
        m_bRunning = true;
        m_bWasInParty = IsInParty;
        SettleHere();
        _inTownBy = 0;
        _leavesWhenFit = false;
        m_AssistNext.Clear();
        m_AssistFails.Clear();
        _remindedAt.Clear();
        Say(T(31008, "Start Tirnavel Ridod"));
    }

    private void BeginAttempt()
    {
        m_bSpiritSent = false;
        m_bStartPending = true;
        m_iStartSends = 0;
        _attemptBegan = TimeGet();
    }

    private void SendStart()
    {
        // Counted before the call, so that an answer arriving within it would find the right
        // number.
        m_iStartSends++;
        HostStart?.Invoke();
    }

    /// <summary>
    /// After a spirit, a report of 120 minutes with the server not running sends the first request,
    /// the next such report the second, and the third ends the attempt.
    /// </summary>
    private void GoOnStarting()
    {
        if (m_bServerRunning)
        {
            m_bStartPending = false;
            // A renewed hunt just goes on; StartLocal would settle him anew and clear his waiting
            // times.
            if (!m_bRunning)
                StartLocal();
        }
        else if (m_iMinutes > 0 && m_iStartSends < MostStartRequests)
        {
            SendStart();
        }
        else if (m_iMinutes != 0)
        {
            Stop(EndText);
        }
        else if (!UseSpirit())
        {
            GiveUpForLackOfTime();
        }
    }

    private void GiveUpForLackOfTime()
    {
        // Stop speaks only when the loop ran, so without one the player is told here.
        if (!m_bRunning)
            Say(SPIRIT_YOK82, LineColor.Loss);
        Stop(TimeIsUpText);
    }

    private void StopOrRenew()
    {
        // This leaves m_bRunning on while the answer to a spirit is awaited, so the hunt can go on
        // without a new start. In the other cases Stop takes the attempt back.
        BeginAttempt();
        if (m_iMinutes != 0)
            Stop(EndText);
        else if (!m_bEtc[UsesSpirit] || !UseSpirit())
            Stop(TimeIsUpText);
    }

    private void TopUp()
    {
        // If the bag holds no spirit, m_bTopUpSent stays false and the next report tries again.
        if (m_iMinutes is >= 1 and <= LastHour && m_bEtc[UsesSpirit] && !m_bTopUpSent)
            m_bTopUpSent = SpendSpirit();
    }

    // One for each attempt.
    private bool UseSpirit() => !m_bSpiritSent && (m_bSpiritSent = SpendSpirit());

    private bool SpendSpirit()
    {
        if (CountInBag(SPIRIT_OF_GENIE) < 1)
            return false;
        HostUseSpirit?.Invoke();
        Say(Q7Lang.L("Spirit of Ridod used.", "Cin Ruhu kullanıldı."));
        return true;
    }
}
