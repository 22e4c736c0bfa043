/*
 * Sells from this player's bag to another player's buying stall. Open takes the stall's wishes as
 * parallel arrays, and from then on a click on the bag or on a wish ends in the private BeginSell,
 * which checks the item and notes the pending sale. That sale passes through the count panel, when
 * more than one can go, and then the price panel; only the latter's OK button sends it. The bag
 * and wishes stay as they are until OnSold or a Tick brings their new state. EndSale drops the
 * pending sale and hides both panels.
 */
using static Velquor.Core.BuyStore25;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Another player's buying merchant: his wishes above this player's bag, from which a click sells.</summary>
public sealed class CUIBuyStoreInven25 : CUIBuyStoreWindow
{
    private const int LongestCount = 5; // "9.999"

    /// <summary>
    /// An entry is null where nothing is wanted or where the wish could not be shown; its index is
    /// the slot number that a sale sends.
    /// </summary>
    public readonly Wish?[] m_Wish = new Wish?[SLOTS];

    /// <summary>The areas of the wishes and of the bag.</summary>
    public readonly CQ7UIArea?[] m_U = new CQ7UIArea?[SLOTS], m_A = new CQ7UIArea?[BAG];

    public CQ7UIBase? m_pMsgOk, m_pMsgCount;
    public CQ7UIEdit? m_pEditCount;

    /// <summary>The merchant's owner, -1 for none.</summary>
    public int m_iMerchantID = -1;

    private readonly CQ7UIString?[] _wanted = new CQ7UIString?[SLOTS], _prices = new CQ7UIString?[SLOTS], _counts = new CQ7UIString?[BAG];
    private readonly StallBagView _bag;
    /// <summary>
    /// The pending sale, counted only while m_iPendBag is 0 or more; EndSale leaves the slot and
    /// count with their old values.
    /// </summary>
    private int m_iPendBag = -1, m_iPendSlot, m_iPendCount;
    /// <summary>
    /// The money last written to the window. It starts at -1 so that the first refresh writes even
    /// a balance of 0.
    /// </summary>
    private long _shownMoney = -1;

    public CUIBuyStoreInven25() => _bag = new StallBagView(this, m_A, _counts);

    /// <summary>
    /// The price question comes before the count, so it takes the mouse and Return if both are
    /// shown.
    /// </summary>
    protected override CQ7UIBase? OpenPanel => IsShown(m_pMsgOk) ? m_pMsgOk : IsShown(m_pMsgCount) ? m_pMsgCount : null;

    public static void MsgSend_Sell(int bagSlot, int slot, int count) => Send(BUY, (byte)bagSlot, (byte)slot, (ushort)count);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        StallUi.Bind(this, m_U, "u");
        StallUi.Bind(this, _wanted, "stru");
        StallUi.Bind(this, _prices, "str_ext");
        StallUi.Bind(this, m_A, "area");
        StallUi.Bind(this, _counts, "str");
        m_pMsgOk = F("msg_ok");
        m_pMsgCount = F("msg_count");
        m_pEditCount = F("edit_count") as CQ7UIEdit;
        m_pEditCount?.SetMaxString(LongestCount);
        EndSale();
        return true;
    }

    public void Open(int ownerId, int[] items, int[] counts, int[] durabilities, int[] prices)
    {
        m_iMerchantID = ownerId;
        // A count of 0 or less means an unused slot. Passing null for it also clears what an
        // earlier stall had there.
        for (var i = 0; i < SLOTS; i++)
            SetWish(i, counts[i] > 0 ? new Wish { ItemId = items[i], Count = counts[i], Dur = durabilities[i], Price = prices[i] } : null);
        RefreshBag();
        // A question left over from the stall shown before would otherwise refer to the new
        // wishes.
        EndSale();
        if (!m_bVisible)
            Open25();
    }

    /// <summary>
    /// With send the server is told that the player left; a close that the server itself caused
    /// passes false, so nothing is sent back.
    /// </summary>
    public void Close(bool send)
    {
        for (var slot = 0; slot < SLOTS; slot++)
            SetWish(slot, null);
        _bag.Clear();
        m_iMerchantID = -1;
        SetVisible(false);
        if (send)
            Send(CLOSE);
    }

    public void SetWish(int slot, Wish? wish)
    {
        // The old icon goes first, even when the same wish is set again with a new count, since
        // Show is then asked to show it anew.
        DeleteIcon(this, m_Wish[slot]?.Icon);
        // A wish is kept only if Show returns true. Otherwise the slot counts as empty and its
        // texts are blanked.
        var shown = m_Wish[slot] = wish?.Show(this, m_U[slot], _wanted[slot], _prices[slot]) == true ? wish : null;
        _wanted[slot]?.SetString(shown == null ? "" : N(shown.Count));
        _prices[slot]?.SetString(shown == null ? "" : Short(shown.Price));
    }

    public void RefreshBag()
    {
        _bag.Refresh();
        // Tick comes here again and again, so the text is written only when the amount differs
        // from the last one.
        if (_shownMoney != StallBagView.OwnMoney)
            Set("text_gold", N(_shownMoney = StallBagView.OwnMoney));
    }

    /// <summary>The first wish for the item in a slot of the bag, -1 for none.</summary>
    public int MatchSlot(int bagSlot) =>
        StallBagView.ItemAt(bagSlot) is { } item ? Array.FindIndex(m_Wish, wish => wish?.ItemId == item.GetItemID()) : -1;

    /// <summary>Offers what lies in a slot of the bag to the first wish for it.</summary>
    public void BeginSell(int bagSlot) => BeginSell(bagSlot, MatchSlot(bagSlot));

    /// <summary>
    /// Lowers a wish to what is still wanted: with 3 left it is shown again with 3, with 0 the slot
    /// is emptied. An open question stays open, so TakeCount and OnButton look at the wish again.
    /// </summary>
    public void OnSold(int slot, int stillWanted)
    {
        if (m_Wish.ElementAtOrDefault(slot) is { } wish)
        {
            wish.Count = stillWanted;
            SetWish(slot, stillWanted >= 1 ? wish : null);
        }
        RefreshBag();
    }

    public override void OnWorkHide25() => Leave();

    // The bag also changes for other reasons than a sale.
    public override void Tick()
    {
        base.Tick();
        if (m_bVisible)
            RefreshBag();
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        // While a question is open, a click must not begin another sale and overwrite the pending
        // one.
        if (OpenPanel != null)
            return base.MouseProc(flags, current, previous);
        if (Pressed(m_A, flags, current) is var bagSlot && _bag.HasIcon(bagSlot))
            BeginSell(bagSlot);
        else if (m_Wish.ElementAtOrDefault(Pressed(m_U, flags, current)) is { Icon: { } wanted })
            UseIcon(wanted);
        else
            return base.MouseProc(flags, current, previous);
        return StallUi.Handled;
    }

    /// <summary>
    /// Return in the count field does the same as the OK button of its panel.
    /// </summary>
    public override bool ReceiveMessage(CQ7UIBase sender, uint message) =>
        message == UIMSG_EDIT_RETURN && sender == m_pEditCount ? OnButton("edit_count") : base.ReceiveMessage(sender, message);

    protected override bool OnButton(string id)
    {
        switch (id)
        {
            // Must stand before the cases below: OnSold may have emptied the wish while the
            // question was open, and then the player is told why nothing is sold.
            case "btn_msg_count_ok" or "edit_count" or "btn_msg_ok" when m_iPendBag >= 0 && m_Wish[m_iPendSlot] == null:
                StallUi.Warn(Q7Lang.L("Nothing was sold: others have already sold this stall all it wanted.", "Satılmadı: istediklerinin hepsini başkaları getirmiş."));
                EndSale();
                return true;
            case "btn_msg_count_ok" or "edit_count":
                TakeCount();
                return true;
            case "btn_msg_ok":
                if (m_iPendBag >= 0 && m_Wish[m_iPendSlot] != null)
                    MsgSend_Sell(m_iPendBag, m_iPendSlot, m_iPendCount);
                EndSale();
                return true;
            case "btn_msg_cancle" or "btn_msg_count_cancle":
                EndSale();
                return true;
            case "btn_ok" or "btn_close":
                Leave();
                return true;
            default:
                return false;
        }
    }

    // What he wants is sold from the bag.
    protected override void UseIcon(CQ7UIBase icon)
    {
        // Only icons of wishes are found here; for one of the bag the base class sends a click to
        // its middle, which comes back through MouseProc.
        var slot = Array.FindIndex(m_Wish, wish => wish?.Icon == icon);
        if (slot < 0)
            base.UseIcon(icon);
        else if (SlotFor(m_Wish[slot]!) is >= 0 and var found)
            BeginSell(found, slot);
        else
            StallUi.Warn(Q7Lang.L("You have none of these.", "Sende bundan yok."));
    }

    protected override void Leave() => Close(send: true);

    // Of several the first that he takes; -1 for none at all.
    private static int SlotFor(Wish wish)
    {
        var held = Enumerable.Range(0, BAG).Where(bagSlot => StallBagView.ItemAt(bagSlot)?.GetItemID() == wish.ItemId);
        // False sorts before true and the order is otherwise kept. If slots 3 and 7 hold the item
        // and 3 is refused, 7 is chosen; if both are refused, 3 is, and BeginSell then warns with
        // its reason.
        return held.OrderBy(bagSlot => WhyNot(StallBagView.ItemAt(bagSlot)!, wish) != null).FirstOrDefault(-1);
    }

    /// <summary>
    /// Null means that the item can be sold. The general rules come first; then an item that does
    /// not stack must have exactly the durability of the wish.
    /// </summary>
    private static string? WhyNot(__IconItemSkill item, Wish wish) => CUITransactionDlg.WhyNotSold(item)
        ?? (item.IsStackable() || item.iDurability == wish.Dur ? null : Q7Lang.L(
            "This stall takes only what is as good as new. Have it repaired first.", "Bu tezgâh yalnız yıpranmamış eşya alır. Önce tamir ettir."));

    private void BeginSell(int bagSlot, int slot)
    {
        if (StallBagView.ItemAt(bagSlot) is not { } item)
            return;
        if (slot < 0)
        {
            StallUi.Warn($"{T(WantedItemText)}: -");
            return;
        }
        if (WhyNot(item, m_Wish[slot]!) is { } why)
        {
            StallUi.Warn(why);
            return;
        }
        m_iPendBag = bagSlot;
        m_iPendSlot = slot;
        m_iPendCount = 1;
        // A stack of 30 against a wish for 50 gives 30, which is also preset in the field. With 1
        // there is nothing to choose, so the count panel is skipped.
        var most = item.IsStackable() ? Math.Min(m_Wish[slot]!.Count, item.iCount) : 1;
        if (most <= 1)
        {
            AskWhetherToSell();
            return;
        }
        ShowPanel(m_pMsgCount, true);
        m_pEditCount?.Ask();
        m_pEditCount?.Preset(StallUi.Digits(most));
    }

    private void TakeCount()
    {
        // Worked out again because the bag and the wish may have changed since the panel opened.
        // Typing 40 when only 25 are left gives 25; a result of 0 ends the sale.
        var most = Math.Min(m_Wish[m_iPendSlot]?.Count ?? 0, StallBagView.ItemAt(m_iPendBag)?.iCount ?? 0);
        m_iPendCount = Math.Min(CUIBuyStoreFind25.Num(m_pEditCount), most);
        ShowPanel(m_pMsgCount, false);
        if (m_iPendCount > 0)
            AskWhetherToSell();
        else
            EndSale();
    }

    private void AskWhetherToSell()
    {
        Set("text_price", m_Wish[m_iPendSlot] is { Item: { } item } wish ? Deal(item, m_iPendCount, wish.Price) : "");
        ShowPanel(m_pMsgOk, true);
    }

    private void EndSale()
    {
        m_iPendBag = -1;
        ShowPanel(m_pMsgOk, false);
        ShowPanel(m_pMsgCount, false);
    }
}
