/*
 * Drives the features once per frame through three lists of steps that are nested, not run one
 * after another. The first step of s_featureTicks calls OfflineTickB, which runs s_laterTicks;
 * near its end OfflineTickK25M runs s_latestTicks. A step added at the end of s_latestTicks
 * therefore still comes before TickMining25.
 */
namespace Velquor.Core;

// The ticks of the features, in their order.
public partial class CGameProcMain
{
    /// <summary>
    /// The lambdas are static and get the procedure as an argument, so one shared array serves
    /// whichever instance is ticking. A label is no unique key: "lunar" stands for both TickLunar25
    /// and TickTorvek25. The trade, hot key and inventory members are used without a null check and
    /// must exist before the list runs.
    /// </summary>
    private static readonly FrameStep[] s_featureTicks =
    [
        new("offlineB", static main => main.OfflineTickB()),
        new("maden", static main => main.TickMining25()),
        new("posta", static main => main.TickMail25()),
        new("arkadas", static main => main.m_pSubProcPerTrade.TickTrade()),
        new("arkadas", static main => main.TickFriends25()),
        new("lunar", static main => main.TickLunar25()),
        new("lunar", static main => main.TickTorvek25()),
        new("kusatma genie pano", static main => main.TickSiege25()),
        new("kusatma genie pano", static main => main.m_pUIHotKeyDlg.TickSave25()),
        new("kusatma genie pano", static _ => TickGenie25()),
        new("kusatma genie pano", static main => main.TickBoard25()),
        new("tel", static main => main.TickTel25()),
        new("gorev isareti", static _ => QuestSigns.Tick()),
        new("gorev isareti", static _ => COffline2622QuestMiniTip.IpucuDenetle79()), // also for a tracker that has nothing to show yet
        new("yol", static _ => WayRound.Tick()), // way
        new("canta", static main => main.m_pUIInventory.TickSettling()), // bag
        new("tezgah", static main => main.TickMerchantNotice25()),
    ];

    /// <summary>
    /// The last three steps, Pus, Rank and Pencere, come after OfflineTickK25M and so see what the
    /// steps of s_latestTicks have done in this frame.
    /// </summary>
    private static readonly FrameStep[] s_laterTicks =
    [
        new("offlineB", static main => main.OfflineTickB_Merchant()),
        new("offlineB", static main => main.OfflineTickResurrection()),
        new("offlineB", static main => main.OfflineTickFx2622()),
        new("offlineB", static _ => COffline2622InfoColumn.Tick()),
        new("offlineB", static _ => COffline2622NpcShout.Tick()),
        new("offlineB", static _ => COffline2622Genie.Tick25xx()),
        new("offlineB", static main => main.TickHook25()),
        new("offlineB", static main => main.TickLadder()),
        new("offlineB", static _ => CUIMonthlyRank25.TickKeys()),
        new("offlineB", static _ => COffline2622MiniMenu.TickKeys()),
        new("offlineB", static _ => COffline2622SubHpBar.Tick25xx()),
        new("offlineB", static main => main.OfflineTickK25M()),
        new("offlineB", static main => main.BB11_Tick_Pus()),
        new("offlineB", static _ => BB11_Tick_Rank()),
        new("offlineB", static main => main.BB11_Tick_Pencere()),
    ];

    private static readonly FrameStep[] s_latestTicks =
    [
        new("offlineB", static _ => COffline2622Commander.Tick()),
        new("offlineB", static _ => COffline2622Anger.Tick()),
        new("offlineB", static main => COffline2622Rolling.Tick(main)),
        new("offlineB", static main => main.OfflineChallengeTick()),
        new("offlineB", static _ => COffline2622Siege.Tick()),
        new("offlineB", static _ => COffline2622Window.OfflineFocusTick()),
        new("offlineB", static _ => COfflineIconTooltip.HideForgotten()),
        new("offlineB", static _ => COffline2622FloatingIcons.Tick()),
        new("offlineB", static _ => COffline2622Durability.Tick()),
        new("offlineB", static _ => COffline2622ItemList.Tick()),
        new("offlineB", static _ => COffline2622Macro.TickKeys()),
        new("offlineB", static _ => COffline2622MainStory.TickShow()),
        new("offlineB", static _ => COffline2622RookieTip.TickShow()),
        new("offlineB", static main => main.TickScreenshotKeys()),
    ];

    /// <summary>
    /// Already a step of s_featureTicks; another call in the same frame would tick these features
    /// twice.
    /// </summary>
    public void OfflineTickB() => RunSteps(s_laterTicks);

    public void OfflineTickK25M() => RunSteps(s_latestTicks);

    private void TickLadder()
    {
        // Checked in every frame, so the set-up comes before the keys are first read, and comes
        // again if HostRequest goes back to null.
        if (COffline2622Ladder.HostRequest == null)
            InitLadder25();
        COffline2622Ladder.TickKeys();
    }

    /// <summary>
    /// Syncs the bar that Tick25xx has ticked earlier in the same list.
    /// </summary>
    private static void BB11_Tick_Rank() => COffline2622SubHpBar.Sync25();

    // pencere: window
    private void BB11_Tick_Pencere()
    {
        SelfNameTick25();
        // The follower gets the COffline2622Title instance only while that exists and is visible;
        // if it is null or hidden, m_pUITitle25 is used instead.
        COffline2622AchieveMini.Follow(COffline2622Title.s_pInstance is { m_bVisible: true } later ? later : m_pUITitle25);
        LootSyncTick25();
        LootSettings.AskLootSettingsOnce();
        m_pUIDroppedItemDlg.FenwyrdTick25(s_fSecPerFrm);
        MobilKameraTick25();
        PpCardTick25();
        COffline2622RightExchange.TickChooser25();
    }

    private void TickTel25()
    {
        GorevYanitDenetle25();
        MapUsers.Tick();
        // Gets the clock itself, in seconds, not the length of the frame as FenwyrdTick25 does.
        TickTrapContact25(TimeGet());
    }
}
