/*
 * Holds up to 14 entries that are all bought or all sold, as m_bSellMode25 says. AddBuy25 and
 * AddSell25 either place an item at once or park it in m_pPendingCount25 while the count dialog
 * asks; the answer comes back through ItemCountOK or ItemCountCancel to CountResult25. The checks
 * add what the cart already holds in money, weight and cells, so they must run before
 * PlaceInCart25. Sold entries point at the bag's own items, which is why FollowBag removes those
 * that the bag no longer has.
 */
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// The cart, and the checks of what goes into it.
public sealed partial class CUITransactionDlg
{
    public const int MAX_CART25 = 14;

    /// <summary>The most that a purse can hold.</summary>
    public const int MostMoney = 2_100_000_000;

    private const uint TextTooLittleMoney = 1702, TextTooManyOfMany = 1703, TextTooManyOfFew = 1706;
    /// <summary>
    /// The highest count an entry of a purchase gets from AddCounted.
    /// </summary>
    private const int LargestEntry = 9998;
    private const uint LastSellableItem = 899_999_999;

    /// <summary>An entry keeps the slot that it was put into.</summary>
    public readonly Cart25?[] m_Cart25 = new Cart25?[MAX_CART25];

    // The entry whose count is being asked for.
    private Cart25? m_pPendingCount25;

    private IEnumerable<Cart25> Entries => m_Cart25.OfType<Cart25>();

    /// <summary>What the cart costs, or what the shop pays for it.</summary>
    public int CartTotal25()
    {
        // Summed as long and then capped, so that a costly cart shows int.MaxValue and does not
        // wrap to a negative total.
        long total = 0;
        foreach (var entry in m_Cart25)
        {
            if (entry != null)
                total += m_bSellMode25 ? SellPrice(entry.Item, entry.Count) : BuyPrice(entry.Item, entry.Count);
        }
        return (int)Math.Min(int.MaxValue, total);
    }

    /// <summary>Why an item cannot go to anybody else, as one that is sealed or only lent; null when it can.</summary>
    public static string? WhyNotSold(__IconItemSkill item) =>
        item.byFlag25 != COffline2622Seal.FLAG_NOT_BOUND && CUIImageTooltipDlg.StateLine(item.byFlag25) is { } state
            ? Q7Lang.Fill(Q7Lang.L("{0} cannot be sold: {1}", "{0} satılamaz: {1}"), GetItemName(item), state)
            : null;

    public void AddBuy25(__IconItemSkill item, int page, int index)
    {
        var entry = new Cart25(item) { Page = SrcPage83(page, index), Index = SrcIdx83(page, index) };
        // A countable item is checked only after its count is known, in AddCounted; a single one
        // is checked here.
        if (IsCountable25(item))
            AskCount(entry, UIWND_DISTRICT_TRADE_NPC, 1);
        else if (CheckBuy25(item, 1, true))
            PlaceInCart25(entry, 1);
    }

    public void AddSell25(__IconItemSkill item, int invPos)
    {
        // A count of 0 is treated as one piece.
        var (entry, stack) = (new Cart25(item) { InvPos = invPos }, Math.Max(1, item.iCount));
        if (item.pItemBasic!.dwID > LastSellableItem)
            CartMsg25(Q7Lang.L("This item cannot be sold.", "Bu eşya satılamaz."));
        else if (WhyNotSold(item) is { } why)
            CartMsg25(why);
        else if (CartCellUsed25(invPos))
            CartMsg25(Q7Lang.L("This item is already in the cart.", "Bu eşya zaten sepette."));
        else if (SellPrice(item, stack) + Own.iGold + CartTotal25() > MostMoney)
            CartMsg25(Q7Lang.L("You cannot carry more than 2,100,000,000 Crell.", "2.100.000.000 Crell'tan fazla taşıyamazsın."));
        else if (IsCountable25(item) && stack > 1)
            AskCount(entry, UIWND_DISTRICT_TRADE_MY, stack);
        else
            PlaceInCart25(entry, stack);
    }

    /// <summary>Takes an entry out of the cart.</summary>
    /// <param name="slot">Its slot.</param>
    /// <param name="bRestore">Shows its item in the bag again.</param>
    public void RemoveFromCart25(int slot, bool bRestore)
    {
        // The slot stays empty and the later entries keep theirs; the next item placed takes the
        // first gap.
        TakeOut(slot, bRestore);
        CartChanged();
    }

    public void ClearCart25()
    {
        DropQuestions();
        for (var slot = 0; slot < MAX_CART25; slot++)
            TakeOut(slot, true);
        CartChanged();
    }

    public void ItemCountOK() => CountResult25(true);

    public void ItemCountCancel() => CountResult25(false);

    private static bool IsCountable25(__IconItemSkill item) => item.IsStackable();

    private static long SellPrice(__IconItemSkill item, int count) => (long)item.GetSellPrice(Main.m_byOfflinePremiumType != 0) * count;

    private static void CartMsg25(string text) => Main.MsgOutput(text, LineColor.Loss);

    private static void SayCartIsFull() => CartMsg25(Q7Lang.L("The cart is full.", "Sepet dolu."));

    private static int CartInvStack25(__IconItemSkill item) => Array.FindIndex(Inventory.Bag, carried => carried?.GetItemID() == item.GetItemID());

    /// <summary>
    /// The NP shop has its own price per piece; elsewhere ZoneBuyLine25 prices the whole line from
    /// the base price and the count.
    /// </summary>
    private long BuyPrice(__IconItemSkill item, int count) =>
        m_bNPShop25 ? (long)item.pItemBasic!.iNPBuyPrice * count : CGameBase.ZoneBuyLine25(item.GetBuyPriceBase25(), count);

    private long CartWeight25() => Entries.Sum(entry => (long)entry.Item.pItemBasic!.siWeight * entry.Count);

    /// <summary>
    /// Entries that will join a stack already in the bag need no cell. With 5 empty cells and a
    /// cart of one sword, one potion the bag has and one it lacks, 5 - 2 = 3 are left.
    /// </summary>
    private int CartFreeInvCells25() =>
        Inventory.Bag.Count(item => item == null) - Entries.Count(entry => !IsCountable25(entry.Item) || CartInvStack25(entry.Item) < 0);

    private int FreeCartSlot25() => Array.IndexOf(m_Cart25, null);

    private bool CartCellUsed25(int invPos) => EntryOfBagSlot(invPos) != null;

    /// <summary>
    /// Finds nothing in buy mode, where InvPos does not name a bag item that is for sale.
    /// </summary>
    private Cart25? EntryOfBagSlot(int invPos)
    {
        foreach (var entry in m_Cart25)
        {
            if (m_bSellMode25 && entry?.InvPos == invPos)
                return entry;
        }
        return null;
    }

    private Cart25? EntryOfSameItem(__IconItemSkill item) => Entries.FirstOrDefault(entry => entry.Item.GetItemID() == item.GetItemID());

    private int CartSlotOf(CQ7UIBase? icon)
    {
        // The null test is needed: an empty slot also yields null for its icon and would count as
        // a match.
        for (var slot = 0; icon != null && slot < MAX_CART25; slot++)
        {
            if (m_Cart25[slot]?.Icon == icon)
                return slot;
        }
        return -1;
    }

    /// <summary>
    /// Pass false for bNewCell when the count joins an entry that exists, so that a full cart does
    /// not refuse it.
    /// </summary>
    private bool CheckBuy25(__IconItemSkill it, int iCount, bool bNewCell)
    {
        if (bNewCell && FreeCartSlot25() < 0)
        {
            SayCartIsFull();
            return false;
        }
        var refusal = RefusalOfPurchase(it, iCount, bNewCell);
        if (refusal != null)
            CartMsg25(fmt.format_text_resource(refusal.Value));
        return refusal == null;
    }

    /// <summary>
    /// Gives the text of the first reason found, in the order cells, stack size, money, weight;
    /// null means the purchase is allowed.
    /// </summary>
    private uint? RefusalOfPurchase(__IconItemSkill item, int count, bool isNewEntry)
    {
        var basic = item.pItemBasic!;
        var stack = IsCountable25(item) ? Inventory.BagSlot(CartInvStack25(item)) : null;
        if (isNewEntry && stack == null && CartFreeInvCells25() < 1)
            return IDS_INV_ITEM_FULL;
        var areFew = basic.byContable == UIITEM_TYPE_COUNTABLE_SMALL;
        // The limit covers the new count, the bag's stack and the cart's entry together. Reaching
        // it exactly is allowed.
        if (IsCountable25(item) && (long)count + (stack?.iCount ?? 0) + (EntryOfSameItem(item)?.Count ?? 0) > (areFew ? UIITEM_COUNT_FEW : UIITEM_COUNT_MANY))
            return areFew ? TextTooManyOfFew : TextTooManyOfMany;
        // The NP shop is paid from iRealmPoint, the others from iGold.
        if ((m_bNPShop25 ? Own.iRealmPoint : Own.iGold) < BuyPrice(item, count) + CartTotal25())
            return TextTooLittleMoney;
        return Own.iWeight + CartWeight25() + (long)count * basic.siWeight > Own.iWeightMax ? IDS_ITEM_WEIGHT_OVERFLOW : null;
    }

    private void AskCount(Cart25 entry, byte district, int preset)
    {
        m_pPendingCount25 = entry;
        // SetQuantity must follow Open, which empties the field.
        s_pCountableItemEdit?.Open(UIWND_TRANSACTION, district, false, false);
        s_pCountableItemEdit?.SetQuantity(preset);
    }

    private void CountResult25(bool bOk)
    {
        if (m_pPendingCount25 is not { } entry)
            return;
        // Cleared first, so that a second answer to the same question finds nothing to do.
        m_pPendingCount25 = null;
        s_pCountableItemEdit?.Close();
        CGameProcedure.s_pUIMgr?.ReFocusUI();
        // Read after Close, so this relies on the hidden field keeping its text.
        var count = s_pCountableItemEdit?.GetQuantity() ?? 0;
        // With int.MaxValue as the limit only numbers below 1 are refused here. A sale is then cut
        // to the stack, so 50 typed for a stack of 20 sells 20; a purchase gets its real checks in
        // AddCounted.
        if (!bOk || !CCountableItemEditDlg.Takes(count, int.MaxValue))
            return;
        if (m_bSellMode25)
            PlaceInCart25(entry, Math.Min(count, entry.Item.iCount));
        else
            AddCounted(entry, count);
    }

    private void AddCounted(Cart25 entry, int count)
    {
        var earlier = EntryOfSameItem(entry.Item);
        if (!CheckBuy25(entry.Item, count, earlier == null))
            return;
        if (earlier == null)
        {
            PlaceInCart25(entry, Math.Min(count, LargestEntry));
            return;
        }
        // The new entry is dropped and only its count is added to the earlier one, up to the cap:
        // 9990 + 20 becomes 9998.
        earlier.Count = Math.Min(earlier.Count + count, LargestEntry);
        UpdateCart25();
    }

    private void PlaceInCart25(Cart25 e, int count)
    {
        if (FreeCartSlot25() is not (>= 0 and var slot))
        {
            SayCartIsFull();
            return;
        }
        // The cart shows a clone, while the entry keeps the item it was given, which IsInBag
        // compares with the bag.
        var shown = e.Item.Clone(this);
        shown.ShowIcon(this, GetChildAreaByiOrder(UI_AREA_TYPE_TRADE_CART25, slot));
        shown.pUIIcon!.SetStyle(UISTYLE_ICON_ITEM | UISTYLE_ICON_CERTIFICATION_NEED);
        if (COfflineUI.Mobil25 && MobilSepetHucresi25(out var region))
            shown.PlaceIcon(region);
        e.Count = count;
        e.Icon = shown.pUIIcon;
        m_Cart25[slot] = e;
        PlayItemSound(e.Item.pItemBasic);
        CartChanged();
        if (!m_bMobil25 || !m_bMobilAkis25)
            return;
        // Cleared before the call, so the flag triggers MobilOnay25 for one placed item only.
        m_bMobilAkis25 = false;
        MobilOnay25();
    }

    private void TakeOut(int slot, bool restore)
    {
        // An empty slot is passed over, which lets ClearCart25 go through all of them.
        if (m_Cart25[slot] is not { } entry)
            return;
        m_Cart25[slot] = null;
        entry.Icon?.Dispose();
        // Only a sold item has an icon in the bag to bring back; a bought one is the shop's
        // record.
        if (restore && m_bSellMode25)
            entry.Item.pUIIcon?.SetVisible(true);
    }

    private void CartChanged()
    {
        UpdateCart25();
        CartSetDisabled25();
    }

    // The bag changes behind the shop: a potion is drunk, loot comes, the server sends all of it anew. What it no longer has is not for sale.
    private void FollowBag()
    {
        // Entries stay untouched while m_bWaitCart25 is set, but the bag is marked either way.
        if (m_bSellMode25 && !m_bWaitCart25)
            DropWhatIsGone();
        MarkBag();
    }

    private void DropWhatIsGone()
    {
        // Without a pending entry the comparison gives false. A pending one still has Count 0, so
        // only the item's presence in its slot matters.
        if (m_pPendingCount25?.IsInBag == false)
            ItemCountCancel();
        for (var slot = 0; slot < MAX_CART25; slot++)
        {
            // Skips empty slots, which give null, as well as entries the bag still covers.
            if (m_Cart25[slot]?.IsInBag != false)
                continue;
            DropQuestions();
            RemoveFromCart25(slot, true);
        }
    }

    /// <summary>
    /// Resets references and flags only. Disposing the icons and showing bag items again is the
    /// work of TakeOut.
    /// </summary>
    private void ForgetCart()
    {
        Array.Clear(m_Cart25);
        m_pPendingCount25 = null;
        _order = null;
        m_iConfirm25 = NothingAsked;
        m_bSellMode25 = false;
        m_bWaitCart25 = false;
        m_bClearCartAfterResult25 = false;
        m_pBaseBuy25 = null;
        m_pBaseSell25 = null;
        m_pStrTitle25 = null;
    }

    /// <summary>An entry of the cart.</summary>
    public sealed class Cart25(__IconItemSkill item)
    {
        /// <summary>The shop's record of what is bought, or the bag's of what is sold.</summary>
        public readonly __IconItemSkill Item = item;
        /// <summary>
        /// Stays 0 until PlaceInCart25 sets it.
        /// </summary>
        public int Count;

        /// <summary>Of a purchase: its row among the shop's rows of the table, and its column there.</summary>
        public int Page, Index;

        /// <summary>The slot of the bag; a purchase gets one when it is sent.</summary>
        public int InvPos = -1;
        public CQ7UIIcon? Icon;

        /// <summary>
        /// The slot must still hold this item with at least Count pieces: an entry of 10 fails once
        /// the stack has shrunk to 7. A stack count of 0 is read as 1.
        /// </summary>
        internal bool IsInBag => Inventory.BagSlot(InvPos) == Item && Math.Max(1, Item.iCount) >= Count;
    }
}
