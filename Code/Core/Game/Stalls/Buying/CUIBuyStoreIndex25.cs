/*
 * Lets the player fill up to twelve slots with wishes, shows them with their sums and sends them
 * to the server as a stall. A press on an empty slot opens CUIBuyStoreFind25, which writes its
 * wish back through SetWish. From there btn_ok leads to ShowList, and btn_msg_ok to
 * MsgSend_Insert. Leaving stores the wishes in StallDraft.Wishes, from which Open25 lays them out
 * again.
 */
using static Velquor.Core.BuyStore25;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The wish list of the player's buying merchant. It keeps its wishes, hidden, for as long as that runs.</summary>
public sealed class CUIBuyStoreIndex25 : CUIBuyStoreWindow
{
    /// <summary>
    /// ShowList writes names to text0 to text3 and sums to text4 to text7, so the second group
    /// starts at this number.
    /// </summary>
    private const int ListRows = 4;

    /// <summary>
    /// Null is an empty slot. Change it through SetWish, which keeps icon and count text in step.
    /// </summary>
    public readonly Wish?[] m_Wish = new Wish?[SLOTS];
    public readonly CQ7UIArea?[] m_Area = new CQ7UIArea?[SLOTS];

    private readonly CQ7UIString?[] m_Str = new CQ7UIString?[SLOTS];
    private CQ7UIBase? m_pList, m_pMain;
    private CQ7UIScrollBar? m_pScroll;
    private int m_iTop;

    // The search opens a tick after the press, or that press would bring this window back in front of it.
    private int m_iPendingFind25 = -1;

    private static CUIBuyStoreFind25? Search => CGameProcedure.s_pProcMain?.m_pUIBuyStoreFind25;

    /// <summary>
    /// Gaps are left out, so a position here is not a slot number. MsgSend_Insert sends this order,
    /// and later messages from the server count by it.
    /// </summary>
    public IEnumerable<Wish> Wishes => m_Wish.OfType<Wish>();

    protected override CQ7UIBase? OpenPanel => IsShown(m_pList) ? m_pList : null;

    public int Count() => Wishes.Count();

    /// <summary>
    /// Multiplied as long: 9,999 pieces at 2,100,000,000 are far beyond an int.
    /// </summary>
    public long Total() => Wishes.Sum(wish => (long)wish.Price * wish.Count);

    /// <summary>
    /// Gives -1 when all slots are filled.
    /// </summary>
    public int FreeSlot() => Array.IndexOf(m_Wish, null);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_pList = F("list");
        m_pMain = F("main");
        m_pScroll = F("scroll") as CQ7UIScrollBar;
        StallUi.Bind(this, m_Area, "area");
        StallUi.Bind(this, m_Str, "str");
        for (var slot = 0; slot < SLOTS; slot++)
            F($"img_X{slot}")?.SetVisible(false);
        F("edit_text")?.SetVisible(false);
        ShowPanel(m_pList, false);
        return true;
    }

    public override void Open25()
    {
        // Must come before LayOutDraft, which fills only the slots that the draft names and would
        // leave old wishes in the others.
        Clear();
        LayOutDraft();
        ShowPanel(m_pList, false);
        m_pMain?.SetVisible(true);
        base.Open25();
    }

    public override void Release()
    {
        // A hidden window is passed over, since Leave has kept the draft and emptied the slots
        // before hiding it.
        if (m_bVisible)
            KeepDraft(); // the line may be lost
        base.Release();
    }

    public void Clear()
    {
        for (var slot = 0; slot < SLOTS; slot++)
            SetWish(slot, null);
    }

    /// <summary>Fills or empties a slot; false, and an empty slot, for an item that cannot be shown.</summary>
    public bool SetWish(int slot, Wish? wish)
    {
        // The old icon goes first, so a new wish that cannot be shown leaves the slot empty
        // instead of bringing the old one back.
        DeleteIcon(this, m_Wish[slot]?.Icon);
        m_Wish[slot] = wish?.Show(this, m_Area[slot], m_Str[slot]) == true ? wish : null;
        m_Str[slot]?.SetString(m_Wish[slot] is { } shown ? N(shown.Count) : "");
        // Emptying with null succeeds, as null equals null. A wish that Show refused was replaced
        // by null and gives false.
        return m_Wish[slot] == wish;
    }

    /// <summary>Shows the wishes with their sums, for a last look.</summary>
    public void ShowList()
    {
        // With 6 wishes the top row can be 0 to 2, with 4 or fewer only 0. The clamp catches an
        // m_iTop left from a longer list.
        var lastTop = Math.Max(0, Count() - ListRows);
        var top = Math.Clamp(m_iTop, 0, lastTop);
        for (var row = 0; row < ListRows; row++)
        {
            var wish = Wishes.ElementAtOrDefault(top + row);
            Set($"text{row}", wish == null ? "" : COffline2622Window.ItemName((uint)wish.ItemId));
            Set($"text{row + ListRows}", wish == null ? "" : $"{N(wish.Count)} x {N(wish.Price)} = {N((long)wish.Price * wish.Count)}");
        }
        m_pScroll?.SetRange(0, lastTop);
        m_pScroll?.SetCurrentPos(top);
        Set("str_TotalPrice", N(Total()));
        ShowPanel(m_pList, true);
    }

    /// <summary>
    /// After the sub-code and the count come 4 + 2 + 4 bytes for each wish, without its durability.
    /// The casts set the width: Send goes by the type of each boxed value and throws on an int.
    /// </summary>
    public void MsgSend_Insert() =>
        Send([INSERT, (byte)Count(), .. Wishes.SelectMany(wish => new object[] { (uint)wish.ItemId, (ushort)wish.Count, (uint)wish.Price })]);

    /// <summary>Leaves the set-up. The wishes are there again the next time.</summary>
    public void CloseWork25(bool quiet)
    {
        // Must come before Clear, or an empty draft would be stored.
        KeepDraft();
        if (quiet)
            Search?.SetVisibleWithNoSound(false);
        else
            Search?.SetVisible(false);
        Clear();
        Send(CLOSE);
    }

    public override void OnWorkHide25() => CloseWork25(quiet: true);

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        // Only a press on a slot with the list closed is handled here: a filled slot is emptied,
        // an empty one is noted for Tick.
        if (OpenPanel != null || Pressed(m_Area, flags, current) is not (>= 0 and var slot))
            return base.MouseProc(flags, current, previous);
        if (m_Wish[slot] != null)
            SetWish(slot, null);
        else
            m_iPendingFind25 = slot;
        return StallUi.Handled;
    }

    public override void Tick()
    {
        base.Tick();
        if (m_iPendingFind25 >= 0)
            Search?.Open25(m_iPendingFind25);
        // Reset even when there is no search window, so that one press opens it once at most.
        m_iPendingFind25 = -1;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_SCROLLBAR_POS || sender != m_pScroll)
            return base.ReceiveMessage(sender, message);
        m_iTop = m_pScroll.GetCurrentPos();
        ShowList();
        return true;
    }

    protected override bool OnButton(string id)
    {
        switch (id)
        {
            // The order of the cases decides: btn_ok first needs a wish, then enough money, and
            // only then shows the list. The money is tested again on btn_msg_ok.
            case "btn_ok" when Count() == 0:
                StallUi.Warn(Q7Lang.L("Click an empty slot and choose what you want to buy.", "Boş bir yere tıkla ve ne almak istediğini seç."));
                return true;
            case "btn_ok" or "btn_msg_ok" when Total() > StallBagView.OwnMoney: // he may have bought something since he wished for all this
                StallUi.Warn(T(TooLittleMoneyText));
                return true;
            case "btn_ok":
                m_iTop = 0;
                ShowList();
                return true;
            case "btn_msg_ok":
                // Only the list closes here. The window itself stays until the server confirms and
                // BuyingStalls.BeginOwn hides it.
                ShowPanel(m_pList, false);
                MsgSend_Insert();
                return true;
            case "btn_msg_cancle" or "btn_msg_close":
                ShowPanel(m_pList, false);
                return true;
            case "btn_cancle":
                // Emptied before Leave keeps the draft, so cancelling discards the wishes while
                // btn_close preserves them.
                Clear();
                Leave();
                return true;
            case "btn_close":
                Leave();
                return true;
            default:
                return false;
        }
    }

    protected override void Leave()
    {
        CloseWork25(quiet: false);
        SetVisible(false);
    }

    /// <summary>
    /// Each row holds slot, item number, count, durability and price, in the order in which
    /// LayOutDraft reads them by index.
    /// </summary>
    private void KeepDraft() => StallDraft.Wishes.Keep(m_Wish.Index().Where(static slot => slot.Item != null)
        .Select(static slot => new long[] { slot.Index, slot.Item!.ItemId, slot.Item.Count, slot.Item.Dur, slot.Item.Price }));

    private void LayOutDraft()
    {
        foreach (var row in StallDraft.Wishes.Take(width: 5).Rows)
        {
            // Rows with a slot outside 0 to 11, or without a count or price above 0, are skipped.
            if (row[0] is >= 0 and < SLOTS && row[2] > 0 && row[4] > 0)
                SetWish((int)row[0], new Wish { ItemId = (int)row[1], Count = (int)row[2], Dur = (int)row[3], Price = (int)row[4] });
        }
    }
}
