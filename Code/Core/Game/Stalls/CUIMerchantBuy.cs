/*
 * Shows another player's stall and keeps its offers in step with the server. Open clears what was
 * there and fills the slots through SetStallSlot, which turns numbers into an item record, an icon
 * and labels. A released icon leads by way of SlotOf to BeginBuy, where the purchase starts;
 * OnBought then rewrites the slot with what is left. Tick refreshes the bag while the window is
 * visible, and Close empties everything before it hides the window.
 */
using static Velquor.Core.Q7UIDef;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

/// <summary>Another player's stall. A purchase changes bag and money only by the server's own messages for them.</summary>
public sealed partial class CUIMerchantBuy : CUIStallWindow
{
    public readonly StallItem?[] m_Stall = new StallItem?[SLOT_COUNT];
    public CUIMerchantConfirm? m_pUIConfirm;

    /// <summary>The stall's owner, -1 for none.</summary>
    public int m_iMerchantID = -1;

    private readonly StallBagView _bag;

    /// <summary>
    /// The view gets the very arrays of the base class, which exist by now because base fields are
    /// initialised first. Load fills them later, so they must be filled in place and not replaced.
    /// </summary>
    public CUIMerchantBuy() => _bag = new StallBagView(this, m_pAreaInv, m_pStrCount);

    /// <summary>The record of an item that is only shown; null for one that the tables lack.</summary>
    public static __IconItemSkill? MakeItem(int number, int count, int durability, ItemUnique? unique = null)
    {
        var basic = CGameBase.BasicRowOf((uint)number);
        // The number must have a basic row, an extension index within the table and an extension
        // row. If one is missing the result is null, and SetStallSlot leaves the slot empty.
        if (basic == null || basic.byExtIndex >= CGameBase.s_pTbl_Items_Exts.Length || CGameBase.FindItemExt25(basic, (uint)number) == null)
            return null;
        return CGameProcMain.MakeInvIcon25((uint)number, count, durability, unique);
    }

    /// <summary>An icon for an item, beside the one that its record may have; null without an area.</summary>
    public static CQ7UIIcon? MakeIcon(CQ7UIBase parent, __IconItemSkill item, CQ7UIArea? area)
    {
        if (area == null)
            return null;
        var icon = new CQ7UIIcon();
        icon.Init(parent);
        icon.SetTex(item.szIconFN);
        icon.SetUVRect(0, 0, __IconItemSkill.IconExtent, __IconItemSkill.IconExtent);
        icon.SetStyle(UISTYLE_ICON_CERTIFICATION_NEED | UISTYLE_ICON_ITEM);
        StallUi.Put(icon, area);
        COfflineIconTooltip.Register(icon, item);
        return icon;
    }

    public void InitChildren(string? countFile, string? confirmFile)
    {
        m_pUICount = AddQuestion(new CUIMerchantInput(CUIMerchantInput.CountEdit), countFile);
        m_pUIConfirm = AddQuestion(new CUIMerchantConfirm(), confirmFile);
    }

    public void Open(int ownerId, int[] items, int[] counts, int[] durabilities, int[] prices, bool[]? areTC, ItemUnique[]? uniques = null)
    {
        Clear();
        m_iMerchantID = ownerId;
        // The four number arrays must hold at least SLOT_COUNT entries, and so must uniques unless
        // it is null. Only areTC may be null or shorter; missing entries count as false.
        for (var slot = 0; slot < SLOT_COUNT; slot++)
            SetStallSlot(slot, items[slot], counts[slot], durabilities[slot], prices[slot], areTC?.ElementAtOrDefault(slot) == true, uniques?[slot]);
        RefreshBag();
        ShowAlone();
    }

    /// <summary>
    /// Pass true when the player leaves, so that the server ends the trade; with false the window
    /// closes without a message.
    /// </summary>
    public void Close(bool send)
    {
        Clear();
        m_iMerchantID = -1;
        Hide();
        if (send)
            BuyStore25.Send(MERCHANT_TRADE_CANCEL);
    }

    public void Clear()
    {
        // An open question would refer to an offer that is about to vanish, so it is hidden before
        // the slots are emptied.
        m_pChildUI?.SetVisible(false);
        for (var slot = 0; slot < SLOT_COUNT; slot++)
            EmptySlot(slot);
        _bag.Clear();
        // Slots of the bag reserved for unanswered purchases are released here; otherwise DestSlot
        // would go on avoiding them at the next stall.
        _awaited.Clear();
        m_iPendingSlot = -1;
    }

    public void SetStallSlot(int slot, int number, int count, int durability, int price, bool isTC, ItemUnique? unique = null)
    {
        // Emptying comes first, so a count of 0 or an unknown item leaves a blank slot and not the
        // old offer.
        EmptySlot(slot);
        if (count <= 0 || MakeItem(number, count, durability, unique) is not { } item)
            return;
        m_Stall[slot] = new StallItem(item, number, price, isTC, MakeIcon(this, item, m_pAreaSlot[slot]));
        LabelSlot(slot, item, count, price, isTC);
    }

    public void RefreshBag() => _bag.Refresh();

    public void OnBought(int number, int left, int slot)
    {
        // The old offer supplies what the message lacks: price, currency, wear and unique data. If
        // 3 of 10 are sold, left is 7 and the slot is rebuilt with 7; with 0 left it stays empty.
        if (m_Stall.ElementAtOrDefault(slot) is { } offer)
            SetStallSlot(slot, offer.ItemId, left, offer.Item.iDurability, offer.Price, offer.TC, offer.Item.pUnique25);
        RefreshBag();
    }

    /// <summary>What the stall slot of an icon offers. In English: "mobile: price".</summary>
    public bool MobilFiyat82(CQ7UIBase icon, out int count, out int price, out bool isTC)
    {
        var offer = m_Stall.ElementAtOrDefault(SlotOf(icon));
        count = offer?.Count ?? 0;
        price = offer?.Price ?? 0;
        isTC = offer?.TC ?? false;
        return offer != null;
    }

    // The bag also changes for other reasons than a purchase.
    public override void Tick()
    {
        base.Tick();
        if (m_bVisible)
            RefreshBag();
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_BUTTON_CLICK && sender == m_pBtn_Ok)
        {
            Leave();
            return true;
        }
        if (message is UIMSG_ICON_UP or UIMSG_ICON_RUP)
        {
            SetState(UI_STATE_COMMON_NONE);
            // For an icon of the bag SlotOf gives -1, and BeginBuy finds no offer there and
            // returns.
            BeginBuy(SlotOf(sender));
        }
        return StallUi.IsIconMessage(message);
    }

    protected override void Leave() => Close(send: true);

    /// <summary>
    /// Gives -1 for an icon that is not on the stall. Empty slots yield null here and so do not
    /// match a real icon.
    /// </summary>
    private int SlotOf(CQ7UIBase icon) => Array.FindIndex(m_Stall, offer => offer?.Icon == icon);

    private void EmptySlot(int slot)
    {
        DeleteIcon(m_Stall[slot]?.Icon);
        m_Stall[slot] = null;
        ClearLabels(slot);
    }

    /// <summary>What a slot offers, at a unit price in Crell or in the premium currency.</summary>
    public sealed record StallItem(__IconItemSkill Item, int ItemId, int Price, bool TC, CQ7UIIcon? Icon)
    {
        public int Count => Item.iCount;
    }
}
