/*
 * Loads the four windows for stalls that buy and drops such a stall when it closes. m_BuyStalls25
 * decides which owners count as buying, so a closing is acted on only for an id in it.
 */
namespace Velquor.Core;

// The windows of the stall that buys.
public partial class CGameProcMain
{
    public CUIStoreSelect25? m_pUIStoreSelect25;
    public CUIBuyStoreIndex25? m_pUIBuyStoreIndex25;
    public CUIBuyStoreFind25? m_pUIBuyStoreFind25;
    public CUIBuyStoreInven25? m_pUIBuyStoreInven25;

    /// <summary>The characters whose stall buys.</summary>
    public readonly HashSet<int> m_BuyStalls25 = [];

    /// <summary>A character's buying stall has closed.</summary>
    public void BuyStallClear25(int ownerId)
    {
        // The removal doubles as the test: an id that is not in the set, such as that of a stall
        // that sells, leaves the other records untouched.
        if (!m_BuyStalls25.Remove(ownerId))
            return;
        OfflineMerchantStallClear(ownerId);
        if (m_pUIBuyStoreInven25 is { m_bVisible: true } window && window.m_iMerchantID == ownerId)
            window.Close(false);
    }

    private void InitBuyStore25(__TABLE_UI_RESRC row)
    {
        m_pUIStoreSelect25 = LoadNpcWnd25<CUIStoreSelect25>(row.szUiReStoreSelect)?.Idle();
        m_pUIBuyStoreIndex25 = MakeDialog<CUIBuyStoreIndex25>(row.szUiReBuystoreindex);
        m_pUIBuyStoreFind25 = MakeDialog<CUIBuyStoreFind25>(row.szUiReBuystorefind);
        m_pUIBuyStoreInven25 = MakeDialog<CUIBuyStoreInven25>(row.szUiReBuystoreinven);
    }
}
