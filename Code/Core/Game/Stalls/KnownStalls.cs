using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The stalls that the client knows of, each by its owner's id.</summary>
internal static class KnownStalls
{
    public const uint StallColor = 0xFFFFD200;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>Records a stall and shows it; without a title the one that it has stays.</summary>
    public static void Set(int iID, string? szMsg, int[] slotItemIds)
    {
        Main.m_OfflineStalls[iID] = slotItemIds;
        if (szMsg != null)
            s_pOPMgr?.UPCGetByID(iID, false)?.StallSignSet(() => TitleOf(szMsg), StallColor);
        if (Main.m_szTradeItemDisplayFN.Length > 0)
            StallDisplays.Of(iID).SetItems(iID, slotItemIds);
    }

    /// <summary>Forgets all of a stall, since its owner's id will be another player's, and ends a visit to it.</summary>
    public static void Remove(int ownerId)
    {
        Main.m_OfflineStalls.Remove(ownerId);
        Main.m_BuyStalls25.Remove(ownerId);
        Main.m_StallPremium25.Remove(ownerId);
        Main.m_StallFiyat82.Remove(ownerId);
        StallDisplays.Release(ownerId, Main.m_OfflineStallDisplays.GetValueOrDefault(ownerId));
        s_pOPMgr?.UPCGetByID(ownerId, false)?.StallSignSet(null, 0);
        EndVisit(ownerId);
    }

    /// <summary>The count (adet) and price (fiyat) of an icon or an item that shows over a stall. In English: "preview price".</summary>
    public static bool PriceOf(CQ7UIIcon? ic, out int adet, out int fiyat, out bool tc, __IconItemSkill? sp2 = null)
    {
        var prices = Main.m_OfflineStallDisplays.Values.Select(display => PriceIn(display, ic, sp2));
        (_, fiyat, adet, tc) = prices.FirstOrDefault(price => price.Fiyat >= 1);
        return fiyat >= 1;
    }

    public static string TitleOf(string message) => $"[{GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_MERCHANT]}] {message}";

    public static CPlayerBase? OwnerOf(int id) => OwnStall.IsOwn(id) ? s_pPlayer : s_pOPMgr?.UPCGetByID(id, false);

    // The visitor may be about to click on what he wants.
    private static void EndVisit(int ownerId)
    {
        if (Main.m_pUIMerchantBuy is { m_bVisible: true } goods && goods.m_iMerchantID == ownerId)
        {
            goods.TakeNewMeaning();
            goods.Close(send: false);
        }
        else if (Main.m_pUIBuyStoreInven25 is { m_bVisible: true } wishes && wishes.m_iMerchantID == ownerId)
        {
            wishes.TakeNewMeaning();
            wishes.Close(send: false);
        }
        else
        {
            return;
        }
        StallUi.Warn(Q7Lang.L("This stall has closed.", "Bu tezgâh kapandı."));
    }

    // Of several slots with the same item, the second gets the second price.
    private static OnizFiyat82 PriceIn(CUIMerchantItemDisplay display, CQ7UIIcon? icon, __IconItemSkill? item)
    {
        var place = Enumerable.Range(0, display.m_iSlots)
            .FirstOrDefault(i => display.m_pItems[i] is { } shown && (display.m_pIcons[i] == icon || shown == item), -1);
        if (place < 0)
            return default;
        var number = display.m_pItems[place]!.GetItemID();
        var earlier = display.m_pItems.Take(place).Count(other => other?.GetItemID() == number);
        var ownSlots = OwnStall.IsOwn(display.m_iMerchantID) ? Main.m_pUIOfflineMerchant?.m_Slots : null;
        if (ownSlots?.Where(entry => entry?.Item.GetItemID() == number).ElementAtOrDefault(earlier) is { Price: >= 1 } own)
            return new OnizFiyat82((int)number, own.Price, own.Count, own.TC);
        return Main.m_StallFiyat82.GetValueOrDefault(display.m_iMerchantID, []).Where(price => price.Num == number && price.Fiyat >= 1)
            .ElementAtOrDefault(earlier);
    }
}
