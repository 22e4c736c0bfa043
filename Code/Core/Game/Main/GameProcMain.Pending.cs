namespace Velquor.Core;

public partial class CGameProcMain : CGameProcedure
{
    public static bool s_bOfflineEarthquake = true;
    public static bool s_bOfflineTargetFx = true;
    public static bool s_bPreloadAll25;
    public static int s_iInitBudgetMs25 = 12;
    public static readonly Dictionary<int, int> s_OfflineRankFx = [];
    public static Action<string, string[]?, int, int>? HostPrefetchFiles25;

    /// <summary>Whether the content of a zone is here, by its file of the terrain; asked again in each frame until it is.</summary>
    public static Func<string, bool>? HostZoneContentReady25;

    /// <summary>How much of it has come, in per cent; -1 when nothing comes.</summary>
    public static Func<int>? HostZoneContentPercent25;

    public float m_fExitTimer = -1;
    public byte m_eExitType;
    public bool m_bLoadComplete;

    public CQ7SndObj? m_pSnd_Town, m_pSnd_Battle;

    public CUIChat? m_pUIChatDlg;
    public CQ7UIBase? m_pUIHotKeyDlg;
    public CQ7UIBase? m_pUIHelp;
    public CUIPartyOrForce? m_pUIPartyOrForce;
    public CUIDroppedItemDlg? m_pUIDroppedItemDlg;
    public CMagicSkillMng? m_pMagicSkillMng;
    public readonly Dictionary<int, int> m_OfflineMarkVersions = [];
    public CQ7UIBase? m_pUIMsgDlg;
    public CUIInventory? m_pUIInventory;
    public CUITransactionDlg? m_pUITransactionDlg;
    public CUISkillTreeDlg? m_pUISkillTreeDlg;
    public CQ7UIBase? m_pUITimer25;
    public CUIVarious? m_pUIVar;
    public CQ7UIBase? m_pOffline2622Resurrection, m_pUIQuestMenu, m_pUIWareHouseDlg, m_pUIClanWare25, m_pUIPowerUp25;
    public CQ7UIBase? m_pUIStateBarAndMiniMap, m_pUIMiniMap25, m_pUITaskbar25, m_pUIChatDlg2, m_pUIMsgDlg2, m_pUITargetBar, m_pUICmd;

    public static void AddMobilMenuTexts25()
    {
    }

    public static void FixNpcLooks25(CQ7TableBase<__TABLE_PLAYER_LOOKS> table)
    {
    }

    public static __TABLE_QUEST_GUIDE25? QuestGuideFor25(int quest) => null;

    public static string QuestTalkTitle25(int quest) => "";

    public static string? NpcAdi85(CPlayerNPC? npc) => null;

    public void RestartZoneBgm25()
    {
    }

    public void RequestExit()
    {
    }

    public void MobilDunyaDokunus25(int x, int y, bool quick)
    {
    }

    public void ApplyHudVisibility25()
    {
    }

    public void CommandToggleUIMsgWnd()
    {
    }

    public void HudFrameRelayout25()
    {
    }

    public void HudResetLayout25()
    {
    }

    public void MsgOutput(string text, uint color)
    {
    }

    public static void RequestSkillFxPreload25()
    {
    }

    public void CommandMove(byte eMD, bool bStartOrEnd)
    {
    }

    public void CommandEnableAttackContinous(bool bEnable, CPlayerBase? pTarget)
    {
    }

    public void CommandSitDown(bool bLimitInterval, bool bSitDown, bool bImmediately)
    {
    }

    public void MsgSend_Attack(int targetId, float interval, float distance)
    {
    }

    public void MsgSend_Move(bool moving, bool continuous)
    {
    }

    public void OfflineRequestMark(int clan, int version)
    {
    }

    [Reset(Lifetime.Character)]
    private static void ForgetRankAuras() => s_OfflineRankFx.Clear();

    public static string OfflineMarkTexName(int clan) => $@"offline\clanmark_{clan}.dxt";
}
