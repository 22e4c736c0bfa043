/*
 * Turns a name typed by the player into a wish for one slot of the wish list. Open25 notes the
 * slot; Search fills m_Found, Select derives m_Variants from the chosen result and the kind in
 * m_iAttr, and SetVariant settles m_iItemId. Refresh shows the sums whenever one of these or a
 * typed number changes. Register checks everything with WhyNot and hands the wish to
 * CUIBuyStoreIndex25.SetWish.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Makes a wish for the player's buying merchant: an item found by its name, its grade, a count and a unit price.</summary>
public sealed partial class CUIBuyStoreFind25 : CUIBuyStoreWindow
{
    /// <summary>
    /// 35 cells in rows of 5 make 7 visible rows. Scrolling goes by whole rows, so 36 results need
    /// 8 rows and allow one step.
    /// </summary>
    public const int GRID = 35, COLS = 5;

    /// <summary>
    /// The kinds take three numbers in a row, 1721 to 1723, in the order of s_kindButtons.
    /// </summary>
    private const uint FirstKindText = 1721, CountText = 1724, PriceText = 1725, TotalText = 1726, RegisterText = 1728;
    private const uint WeightText = 6605, CancelText = 16817;
    private const int LongestName = 20, FrameMargin = 5;

    // "9.999" and "2.100.000.000"
    private const int LongestCount = 5, LongestPrice = 13;

    /// <summary>
    /// The position is the kind that goes into m_iAttr: 0 normal, 1 magic, 2 reborn. Another order
    /// would make the buttons choose the wrong kind and carry the wrong caption.
    /// </summary>
    private static readonly string[] s_kindButtons = ["btn_nomal", "btn_affect", "btn_reverse"];

    public readonly CQ7UIArea?[] m_Area = new CQ7UIArea?[GRID];
    public CQ7UIEdit? m_pName, m_pNum, m_pCrell;

    private readonly CQ7UIIcon?[] m_Icons = new CQ7UIIcon?[GRID];
    private CQ7UIScrollBar? m_pScroll;
    private CQ7UIList? m_pListFind, m_pListUpgrade;
    private CQ7UIBase? m_pSelect, _names, _grades;
    /// <summary>
    /// m_iTop is the first visible row, not a result: the first visible result is COLS * m_iTop. A
    /// slot of -1 makes Register take the first free one.
    /// </summary>
    private int m_iTop, m_iSlot = -1;
    /// <summary>
    /// The count and price that Refresh last used; Tick compares them with the edits to notice
    /// typing.
    /// </summary>
    private (int Count, int Price) _summed;

    private static CUIBuyStoreIndex25? WishList => CGameProcedure.s_pProcMain?.m_pUIBuyStoreIndex25;

    /// <summary>
    /// While one of the two lists is open, MouseProc does not let a press reach the grid behind it.
    /// </summary>
    protected override CQ7UIBase? OpenPanel => IsShown(_names) ? _names : IsShown(_grades) ? _grades : null;

    /// <summary>The number in an edit, 0 when it holds anything else.</summary>
    public static int Num(CQ7UIEdit? edit) => TypedAmount.Of(edit?.GetString());

    public override bool Load(FileReader? reader)
    {
        // Controls can be looked up only after the base has loaded them. One that is missing or of
        // another type becomes null and is skipped later on.
        if (!base.Load(reader))
            return false;
        StallUi.Bind(this, m_Area, "area");
        m_pName = Edit("edit_name", LongestName);
        m_pNum = Edit("edit_num", LongestCount);
        m_pCrell = Edit("edit_crell", LongestPrice);
        (m_pListFind, m_pListUpgrade) = (F("list_find") as CQ7UIList, F("list_upgrade") as CQ7UIList);
        m_pScroll = F("scroll_inven") as CQ7UIScrollBar;
        m_pSelect = F("img_select");
        _names = F("base_find");
        _grades = F("base_upgrade");
        WriteCaptions();
        return true;
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        WriteCaptions();
    }

    /// <summary>Opens for a slot of the wish list. The last results stay.</summary>
    public void Open25(int slot)
    {
        m_iSlot = slot;
        ShowPanel(_names, false);
        ShowPanel(_grades, false);
        m_pNum?.Preset("1");
        m_pCrell?.SetString("");
        // With results kept, the selected item and variant stay too, and only count and price
        // start anew. Without any, Select(-1) empties the variants, the item number and the grid.
        if (m_Found.Count == 0)
        {
            Set("text_find", "");
            Select(-1);
        }
        WriteCaptions();
        // Tick would not do this: count 1 and price 0 may equal the last sums although the wish
        // list has changed since.
        Refresh();
        Open25();
        if (!COfflineUI.Mobil25) // its keyboard would cover the window unasked
            m_pName?.SetFocus();
    }

    public void ShowGrid()
    {
        // A cell shows result COLS * m_iTop + cell: with m_iTop 2, cell 3 shows result 13. Each
        // old icon is disposed before its place is filled, and cells past the last result stay
        // empty.
        for (var cell = 0; cell < GRID; cell++)
        {
            BuyStore25.DeleteIcon(this, m_Icons[cell]);
            m_Icons[cell] = m_Found.ElementAtOrDefault(COLS * m_iTop + cell) is { } row
                && CUIMerchantBuy.MakeItem((int)row.dwID, 1, row.siMaxDurability) is { } item ? BuyStore25.Icon(this, item, m_Area[cell]) : null;
        }
        // A selection scrolled out of view falls outside the array and gives null, which hides the
        // frame: result 3 with m_iTop 1 gives -2.
        var selected = m_Area.ElementAtOrDefault(m_iSel - COLS * m_iTop);
        if (selected != null)
            m_pSelect?.SetPos(selected.m_rcRegion.left - FrameMargin, selected.m_rcRegion.top - FrameMargin);
        m_pSelect?.SetVisible(selected != null);
        // The icons are new, so the frame must be raised over them, and the two lists over the
        // frame.
        StallUi.Raise(m_pSelect);
        StallUi.Raise(_names);
        StallUi.Raise(_grades);
    }

    /// <summary>Shows what the whole wish list would weigh and cost with this wish.</summary>
    public void Refresh()
    {
        var own = CGameBase.s_pPlayer?.m_InfoExt;
        var (count, price) = _summed = (Num(m_pNum), Num(m_pCrell));
        // wish.Item cannot be null here, because SetWish keeps a wish only when Show has made its
        // item. The casts to long come before the multiplication, as large counts and prices
        // exceed an int.
        var wished = WishList?.m_Wish.OfType<BuyStore25.Wish>().Sum(wish => (long)wish.Item!.pItemBasic!.siWeight * wish.Count) ?? 0;
        var weight = (own?.iWeight ?? 0) + wished + (long)(Selected?.siWeight ?? 0) * Math.Max(0, count);
        // Weights are counted in tenths and cut, not rounded: 1239 is shown as 123.
        Set("text_weight", $"{weight / 10}/{(own?.iWeightMax ?? 0) / 10}");
        Set("text_crell", $"{BuyStore25.N((WishList?.Total() ?? 0) + (long)count * price)}/{BuyStore25.N(StallBagView.OwnMoney)}");
    }

    /// <summary>Puts the wish into the list and hides the window; false when it is not complete or cannot be paid.</summary>
    public bool Register()
    {
        var (count, price) = (Num(m_pNum), Num(m_pCrell));
        if (WishList is not { } list)
            return false;
        // A null answer also guarantees that Selected and m_iItemId are set, on which the lines
        // below rely.
        if (WhyNot(list, count, price) is { } why)
        {
            StallUi.Warn(why);
            return false;
        }
        var row = Selected!;
        // The slot that was clicked wins if it is still empty, otherwise the first free one.
        // FreeSlot gives -1 for a full list, and then nothing is registered.
        var slot = m_iSlot >= 0 && list.m_Wish[m_iSlot] == null ? m_iSlot : list.FreeSlot();
        // The full durability is that of the basic item plus that of its extension, or plus 0
        // without one.
        var durability = row.siMaxDurability + (CGameBase.FindItemExt25(row, (uint)m_iItemId)?.siMaxDurability ?? 0);
        if (slot < 0 || !list.SetWish(slot, new BuyStore25.Wish { ItemId = m_iItemId, Count = count, Dur = durability, Price = price }))
            return false;
        SetVisible(false);
        return true;
    }

    // The sums follow what is typed.
    public override void Tick()
    {
        base.Tick();
        if (m_bVisible && _summed != (Num(m_pNum), Num(m_pCrell)))
            Refresh();
    }

    public override bool OnKeyPress(int key)
    {
        if (key != DInput.DIK_TAB)
            return base.OnKeyPress(key);
        CQ7UIEdit.FocusNext(m_pName, m_pNum, m_pCrell);
        return true;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        // A press on a cell without a result goes on to the base class like any other.
        if (OpenPanel == null && Pressed(m_Area, flags, current) is >= 0 and var cell && COLS * m_iTop + cell < m_Found.Count)
        {
            Select(COLS * m_iTop + cell);
            return StallUi.Handled;
        }
        var result = base.MouseProc(flags, current, previous);
        // A click recalculates even when count and price are unchanged, which Tick would pass
        // over.
        if ((flags & UI_MOUSE_LBCLICKED) != 0)
            Refresh();
        return result;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        switch (message)
        {
            case UIMSG_SCROLLBAR_POS when sender == m_pScroll:
                m_iTop = m_pScroll.GetCurrentPos();
                ShowGrid();
                return true;
            // This must stand before the next case, which takes Return from any other sender.
            case UIMSG_EDIT_RETURN when sender == m_pName:
                Search(m_pName.GetString());
                return true;
            case UIMSG_EDIT_RETURN:
                Refresh();
                return true;
            case UIMSG_LIST_SELCHANGE when sender == m_pListFind:
                // The list is filled in the order of m_Found, so its row is also the index of the
                // result.
                Select(m_pListFind.m_iCurSel);
                ShowPanel(_names, false);
                return true;
            case UIMSG_LIST_SELCHANGE when sender == m_pListUpgrade:
                // A row outside the list gives 0, which means no variant; the former choice then
                // stays, and the list closes all the same.
                if (m_Variants.ElementAtOrDefault(m_pListUpgrade.m_iCurSel) is not 0 and var variant)
                    SetVariant(variant);
                ShowPanel(_grades, false);
                return true;
            default:
                return base.ReceiveMessage(sender, message);
        }
    }

    protected override bool OnButton(string id)
    {
        switch (id)
        {
            case "btn_find_list":
                // The button opens and closes the list, but an empty one stays shut.
                ShowPanel(_names, !IsShown(_names) && m_Found.Count > 0);
                return true;
            case "btn_upgrade_list":
                ShowPanel(_grades, !IsShown(_grades) && m_Variants.Count > 0);
                return true;
            case "btn_name":
                Search(m_pName?.GetString());
                return true;
            case "btn_ok":
                Register();
                return true;
            case "btn_close" or "btn_cancle":
                Leave();
                return true;
            case var _ when Array.IndexOf(s_kindButtons, id) is >= 0 and var kind:
                m_iAttr = kind;
                // Selecting the same result again rebuilds its variants for the new kind. With -1
                // it just lights the button.
                Select(m_iSel);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// The first reason that applies is returned, null when there is none. The order matters: row
    /// exists only past the first test. Money may be just enough: with 50,000 already wished for, 3
    /// at 20,000 need 110,000, and exactly that passes.
    /// </summary>
    private string? WhyNot(CUIBuyStoreIndex25 list, int count, int price) => Selected is not { } row
        ? Q7Lang.L("First search for an item by its name.", "Önce bir eşyayı adıyla ara.")
        : m_iItemId == 0 ? Q7Lang.L("This item does not exist in that kind. Choose another one.", "Bu eşyanın bu türü yok. Başka bir tür seç.")
        : count <= 0 ? Q7Lang.L("Type how many you want.", "Kaç tane istediğini yaz.")
        : count > 1 && !IsCountable(row)
            ? Q7Lang.L("Of this item a wish takes only one. For more, add another wish.", "Bu eşyadan bir istekte yalnız bir tane olur. Fazlası için yeni istek ekle.")
        : count > BuyStore25.LargestCount
            ? Q7Lang.Fill(Q7Lang.L("A wish takes {0} at most.", "Bir istek en çok {0} tane alır."), Q7Lang.Number(BuyStore25.LargestCount))
        : price <= 0 ? Q7Lang.L("Type what you pay for one.", "Bir tanesine ne ödeyeceğini yaz.")
        : StallBagView.OwnMoney < list.Total() + (long)count * price ? T(BuyStore25.TooLittleMoneyText) : null;

    private CQ7UIEdit? Edit(string id, int longest)
    {
        var edit = F(id) as CQ7UIEdit;
        edit?.SetMaxString(longest);
        return edit;
    }

    private void WriteCaptions()
    {
        Set("text_name", T(BuyStore25.WantedItemText));
        Set("text_num", T(CountText));
        Set("text_price", T(PriceText));
        Set("text_total", T(TotalText));
        // The text is used without its colon.
        Set("text_weighttext", T(WeightText).Replace(":", "").Trim());
        foreach (var (kind, id) in s_kindButtons.Index())
            BuyStore25.Label(F(id), T(FirstKindText + (uint)kind));
        BuyStore25.Label(F("btn_ok"), T(RegisterText));
        BuyStore25.Label(F("btn_cancle"), T(CancelText));
    }

    private void LightKind()
    {
        // Only buttons with the check style show the kind by their state; others are left alone.
        foreach (var (kind, id) in s_kindButtons.Index())
        {
            if (F(id) is { } button && (button.m_dwStyle & UISTYLE_BTN_CHECK) != 0)
                button.SetState(kind == m_iAttr ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        }
    }
}
