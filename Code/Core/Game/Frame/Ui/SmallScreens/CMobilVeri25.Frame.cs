/*
 * Refreshes the small-screen side of the game's windows by calling MobilGuncelle25 on them in a
 * fixed order. Windows that are null are passed over, and without a main procedure nothing runs.
 */
namespace Velquor.Core;

public static partial class CMobilVeri25
{
    private static string s_lastFault = "";

    /// <summary>Brings what small screens show of the game's windows up to date; called once a frame. In English: "update".</summary>
    public static void Guncelle()
    {
        if (CGameProcedure.s_pProcMain is not { } main)
            return;
        // One try spans all the calls: when a window throws, those after it miss this frame's
        // update, and miss the next too if it throws again.
        try
        {
            main.m_pUIStateBarAndMiniMap?.MobilGuncelle25();
            COffline2622QuestMiniTip.s_pInstance?.MobilGuncelle25();
            main.m_pUIPartyOrForce?.MobilGuncelle25();
            main.m_pUITargetBar?.MobilGuncelle25();
            main.m_pUISkillTreeDlg?.MobilGuncelle25();
            main.m_pUIVar?.m_pPageState?.MobilGuncelle25();
            main.m_pUIInventory?.MobilGuncelle25();
            main.m_pUITransactionDlg?.MobilGuncelle25();
            main.m_pOffline2622Resurrection?.MobilGuncelle25();
            main.m_pUIHotKeyDlg?.MobilGuncelle25();
            main.m_pUIChatDlg?.MobilGuncelle25();
            main.m_pUIQuestMenu?.MobilGuncelle25();
            // The only window whose visibility is tested here; the others are called even while
            // hidden.
            if (COffline2622Attendance.s_pInstance is { m_bVisible: true } attendance)
                attendance.MobilGuncelle25();
            main.m_pUIWareHouseDlg?.MobilGuncelle25();
            main.m_pUIPowerUp25?.MobilGuncelle25();
            main.m_pUIVar?.MobilGuncelle25();
            main.m_pUIClanWare25?.MobilGuncelle25();
        }
        catch (Exception e)
        {
            // The same fault comes again in every frame.
            if (e.Message != s_lastFault)
                Log.warn("CMobilVeri25.Guncelle: {}", e.Message);
            Log.Fault(e);
            s_lastFault = e.Message;
        }
    }

    /// <summary>
    /// Forgetting the message lets the same fault be warned of once more after a reset.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ResetFrameStatics() => s_lastFault = "";
}
