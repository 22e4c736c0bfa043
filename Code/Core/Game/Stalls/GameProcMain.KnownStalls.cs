namespace Velquor.Core;

// The stalls that the client knows of, each by its owner's id.
public partial class CGameProcMain
{
    private const uint StallColor = 0xFFFFD200;

    /// <summary>The item numbers in the twelve slots of each stall, selling or buying; 0 for an empty slot.</summary>
    public readonly Dictionary<int, int[]> m_OfflineStalls = [];

    public readonly HashSet<int> m_StallPremium25 = [];

    /// <summary>The prices (fiyat) of what shows over each stall, in the order of the slots.</summary>
    public readonly Dictionary<int, List<OnizFiyat82>> m_StallFiyat82 = [];

    /// <summary>Records a stall and shows it; without a title the one that it has stays.</summary>
    public void OfflineMerchantStallSet(int iID, string? szMsg, int[] slotItemIds)
    {
        m_OfflineStalls[iID] = slotItemIds;
        if (szMsg != null)
            s_pOPMgr?.UPCGetByID(iID, false)?.InfoStringSet(StallTitle(szMsg), StallColor);
        if (m_szTradeItemDisplayFN.Length > 0)
            StallDisplayOf(iID).SetItems(iID, slotItemIds);
    }

    /// <summary>Forgets all of a stall, since its owner's id will be another player's, and ends a visit to it.</summary>
    public void OfflineMerchantStallClear(int ownerId)
    {
        m_OfflineStalls.Remove(ownerId);
        m_BuyStalls25.Remove(ownerId);
        m_StallPremium25.Remove(ownerId);
        m_StallFiyat82.Remove(ownerId);
        StallDispBirak88(ownerId, m_OfflineStallDisplays.GetValueOrDefault(ownerId));
        s_pOPMgr?.UPCGetByID(ownerId, false)?.InfoStringSet("", 0);
        if (m_pUIMerchantBuy is { m_bVisible: true } window && window.m_iMerchantID == ownerId)
            window.Close(send: false);
        if (m_pUIBuyStoreInven25?.m_iMerchantID == ownerId)
            CloseSellPanel();
    }

    /// <summary>The count (adet) and price (fiyat) of an icon or an item that shows over a stall. In English: "preview price".</summary>
    public bool OnizlemeFiyat82(CQ7UIIcon? ic, out int adet, out int fiyat, out bool tc, __IconItemSkill? sp2 = null)
    {
        (_, fiyat, adet, tc) = m_OfflineStallDisplays.Values.Select(display => PriceIn(display, ic, sp2)).FirstOrDefault(price => price.Fiyat >= 1);
        return fiyat >= 1;
    }

    private static string StallTitle(string message) => $"[{GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_MERCHANT]}] {message}";

    private static CPlayerBase? StallOwner(int id) => IsOwnStall(id) ? s_pPlayer : s_pOPMgr?.UPCGetByID(id, false);

    // Of several slots with the same item, the second gets the second price.
    private OnizFiyat82 PriceIn(CUIMerchantItemDisplay display, CQ7UIIcon? icon, __IconItemSkill? item)
    {
        var place = Enumerable.Range(0, display.m_iSlots)
            .FirstOrDefault(i => display.m_pItems[i] is { } shown && (display.m_pIcons[i] == icon || shown == item), -1);
        if (place < 0)
            return default;
        var number = display.m_pItems[place]!.GetItemID();
        var earlier = display.m_pItems.Take(place).Count(other => other?.GetItemID() == number);
        if (IsOwnStall(display.m_iMerchantID)
            && m_pUIOfflineMerchant?.m_Slots.Where(entry => entry?.Item.GetItemID() == number).ElementAtOrDefault(earlier) is { Price: >= 1 } own)
            return new OnizFiyat82((int)number, own.Price, own.Count, false);
        return m_StallFiyat82.GetValueOrDefault(display.m_iMerchantID, []).Where(price => price.Num == number && price.Fiyat >= 1)
            .ElementAtOrDefault(earlier);
    }

    private void ForgetStalls()
    {
        foreach (var (counter, _) in m_StallShapes25.Values)
            counter.Dispose();
        foreach (var display in m_OfflineStallDisplays.Values.Concat(m_StallHavuz88.Values.SelectMany(pool => pool)))
            display.Dispose();
    }

    /// <summary>An item's number, unit price (fiyat) and count (adet), and whether the price is in the premium currency.</summary>
    public readonly record struct OnizFiyat82(int Num, int Fiyat, int Adet, bool Tc);
}
