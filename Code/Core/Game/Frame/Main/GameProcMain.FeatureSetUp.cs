/*
 * Fills the features' window fields for one entry, from a single table row that holds the layout
 * names. There are three separate batches, OfflineInitUIA, OfflineInitUIB and InitFeatures, and
 * none of them calls another. What OfflineLoadWindowB loads here is also tracked, so ReleaseUIs25
 * can release it and clear the field before the next entry loads it again.
 */
namespace Velquor.Core;

// The set-ups of the features, in their order. They run at each entry.
public partial class CGameProcMain
{
    public void OfflineInitUIA(__TABLE_UI_RESRC? row, int width, int height)
    {
        // Without a row the whole batch is skipped, and its fields keep what they had.
        if (row != null)
            OfflineInitUIASystems(row, width, height);
    }

    public void OfflineInitUIB(__TABLE_UI_RESRC? row, int width, int height)
    {
        if (row == null)
            return;
        OfflineInitUIB_Merchant(row, width, height);
        OfflineInitUIB_Systems(row, width, height);
    }

    /// <summary>
    /// The row must not be null: unlike the two batches above, this one does not check it.
    /// </summary>
    private void InitFeatures(__TABLE_UI_RESRC row)
    {
        InitMail25(row);
        InitTel25();
        InitBuyStore25(row);
        InitLunar25(row);
        InitTorvek25(row);
        InitVanguard25(row);
        InitAchieve25(row);
        InitSealExp25(row);
        InitDailyRank25(row);
        InitGenie25();
        COffline2622InfoColumn.Create();
        InitNpcWindows25(row);
        InitEvents25(row);
        InitSheriff25(row);
        InitSiege25(row);
        InitHud25Extras(row);
    }

    private void InitTel25() => QuestRequests.Wire();

    private void OfflineInitUIASystems(__TABLE_UI_RESRC row, int width, int height)
    {
        OfflineInitClanUI(row, width, height);
        OfflineInitAllianceUI(row);
        OfflineInitSiegeUI(row, width, height);
        OfflineInitKingUI(row, width, height);
        BB11_Init_Pus(row, width, height);
        BB11_Init_Pet(row, width, height);
        BB11_Init_Rank(row, width, height);
        BB11_Init_Pencere(row, width, height);
    }

    private void OfflineInitUIB_Systems(__TABLE_UI_RESRC row, int width, int height)
    {
        // The field stays null when the row names no layout or the layout cannot be used, so users
        // must check it. Otherwise the window starts hidden and centred: 400 wide on a width of
        // 1024 gives x = 312.
        m_pUIQuestContent = OfflineLoadWindowB<CUIQuestContent>(row.szQuestContent, width, height, Q7UIDef.UISTYLE_USER_MOVE_HIDE);
        OfflineInitNameChangeUI(row, width, height);
        OfflineInitResurrectionUI(row, width, height);
        OfflineInitTransformUI(row, width, height);
        OfflineInitShoppingMallUI(row, width, height);
        OfflineInitRentalUI(row, width, height);
        m_pUIWebPage = OfflineLoadWindowB(new CUIOfflineDlgB(), row.szWebpage, width, height, Q7UIDef.UISTYLE_USER_MOVE_HIDE);
        m_pUIRingUpgrade = OfflineLoadWindowB<CUIRingUpgrade>(row.szUpgradeRing, width, height, DialogStyle);
    }
}
