namespace Velquor.Core;

// The ticks of the features, in their order.
public partial class CGameProcMain
{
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
        new("yol", static _ => WayRound.Tick()), // way
        new("canta", static main => main.m_pUIInventory.TickSettling()), // bag
        new("tezgah", static main => main.TickMerchantNotice25()),
    ];

    public void OfflineTickB()
    {
        OfflineTickB_Merchant();
        OfflineTickB_Systems();
    }

    private void OfflineTickB_Systems()
    {
        OfflineTickResurrection();
        if (s_pPlayer != null)
            OfflineTickFx2622();
        COffline2622InfoColumn.Tick();
        COffline2622NpcShout.Tick();
        COffline2622Genie.Tick25xx();
        TickHook25();
        if (COffline2622Ladder.HostRequest == null)
            InitLadder25();
        COffline2622Ladder.TickKeys();
        CUIMonthlyRank25.TickKeys();
        COffline2622MiniMenu.TickKeys();
        COffline2622SubHpBar.Tick25xx();
        OfflineTickK25M();
        BB11_Tick_Pus();
        BB11_Tick_Rank();
        BB11_Tick_Pencere();
    }

    public void OfflineTickK25M()
    {
        COffline2622Commander.Tick();
        COffline2622Anger.Tick();
        COffline2622Rolling.Tick(this);
        OfflineChallengeTick();
        COffline2622Siege.Tick();
        COffline2622Window.OfflineFocusTick();
        COfflineIconTooltip.HideForgotten();
        COffline2622FloatingIcons.Tick();
        COffline2622Durability.Tick();
        COffline2622ItemList.Tick();
        COffline2622Macro.TickKeys();
        COffline2622MainStory.TickShow();
        COffline2622RookieTip.TickShow();
        TickScreenshotKeys();
    }

    private static void BB11_Tick_Rank() => COffline2622SubHpBar.Sync25();

    // pencere: window
    private void BB11_Tick_Pencere()
    {
        SelfNameTick25();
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
        TickTrapContact25(TimeGet());
    }
}
