/*
 * Runs an NPC's shop window from opening to closing. The caller sets m_iTradeID, m_bNPShop25 and
 * m_iNpcID, shows the window and calls EnterTransactionState, which stocks the shelves and borrows
 * the bag's items into m_pMyTradeInv. LeaveWork25 ends the visit: it settles the cart, removes the
 * greying and hands the bag back. Input goes first to the cart and tabs, then to the icons, the
 * close button and the page buttons. Tick watches for waits that have ended and follows the bag.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>An NPC's shop: its goods on pages, a cart, and the player's bag, which it borrows from the inventory while it is open.</summary>
public sealed partial class CUITransactionDlg : CQ7UIWndBase
{
    private const int BagSlots = 28;
    private const int QuestionAboveMiddle = 80;
    private const byte TitleBlacksmith = 1, TitleStore = 2, TitleInn = 3;

    /// <summary>The bag while the shop has it. It is read and changed through <see cref="CUIInventory.BagSlot"/> and its kin.</summary>
    public readonly __IconItemSkill?[] m_pMyTradeInv = new __IconItemSkill?[BagSlots];

    /// <summary>The goods cost national points, not Crell.</summary>
    public bool m_bNPShop25;

    /// <summary>The group of rows in the table of goods.</summary>
    public int m_iTradeID = -1;
    public int m_iNpcID;

    private CUIImageTooltipDlg? m_pUITooltipDlg;
    private CUIMsgBoxOkCancel? m_pUIMsgBoxOkCancel;
    private CQ7UIString? m_pStrMyGold, m_pText_Weight;
    private CQ7UIImage? m_pUIInn, m_pUIBlackSmith, m_pUIStore;
    private CQ7UIButton? m_pBtnClose, m_pBtnPageUp, m_pBtnPageDown;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIInventory Inventory => Main.m_pUIInventory;

    private static __InfoPlayerMySelf Own => CGameBase.s_pPlayer!.m_InfoExt;

    /// <summary>What an item is called in shops and searches, with its grade.</summary>
    public static string GetItemName(__IconItemSkill? spItem)
    {
        if (spItem is not { pItemBasic: { } basic, pItemExt: { } ext })
            return "";
        // An extension made for just this item carries the full name in its header, so neither
        // base name nor grade is added.
        if (ext.dwBaseID == basic.dwID && ext.szHeader.Length > 0)
            return ext.szHeader;
        // The last digit of the extension's id is the grade: an id ending in 7 adds "(+7)", one
        // ending in 0 adds nothing.
        return ext.dwID % 10 == 0 ? basic.szName : string.Create(CultureInfo.InvariantCulture, $"{basic.szName}(+{ext.dwID % 10})");
    }

    /// <summary>Fills the shop of <see cref="m_iTradeID"/>, which the caller has shown.</summary>
    public void EnterTransactionState()
    {
        StockShelves();
        InitIconUpdate();
        ShowPage(0);
        // The bag must be here before EnterTransaction25 chooses the buy tab, which greys and
        // counts what lies in these slots.
        ItemMoveFromInvToThis();
        // Whole division drops the last three digits, so ids 122000 to 122999 and 222000 to 222999
        // count as a blacksmith.
        ShowTitle(m_iTradeID / 1000 is 122 or 222 ? TitleBlacksmith : TitleStore);
        EnterTransaction25();
    }

    public void LeaveTransactionState()
    {
        if (m_bVisible)
            SetVisible(false);
        // Runs even if the window was hidden already, since the borrowed bag must go back in
        // either case.
        LeaveWork25();
    }

    /// <summary>
    /// Writes to both panels besides the active text, because small screens show the two at once.
    /// </summary>
    public void GoldUpdate()
    {
        var money = m_bNPShop25 ? CGameBase.FormatNumber(Own.iRealmPoint) + " NP" : CGameBase.FormatNumber(Own.iGold);
        m_pStrMyGold?.SetString(money);
        COffline2622Window.Text(m_pBaseBuy25, "text_mypoint", money);
        COffline2622Window.Text(m_pBaseSell25, "text_mypoint", money);
    }

    public void UpdateWeight(string szWeight) => m_pText_Weight?.SetString(szWeight);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtnClose, GetChildByID<CQ7UIButton>("btn_close"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnPageUp, GetChildByID<CQ7UIButton>("btn_page_up"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnPageDown, GetChildByID<CQ7UIButton>("btn_page_down"));
        return true;
    }

    public override void InitIconWnd(byte kind)
    {
        base.InitIconWnd(kind);
        var layouts = COfflineUI.UITable();
        m_pUITooltipDlg = CUIImageTooltipDlg.Of(this);

        var box = m_pUIMsgBoxOkCancel = new CUIMsgBoxOkCancel { IsReturnOk = true }.PageOf(this, layouts?.szMsgBoxOkCancel).Hidden();
        // Centres the question over the shop, then raises it by 80: in a shop 600 wide, a box 200
        // wide starts 200 from the left edge.
        box.SetPos(m_rcRegion.left + (GetWidth() - box.GetWidth()) / 2, m_rcRegion.top + (GetHeight() - box.GetHeight()) / 2 - QuestionAboveMiddle);

        m_pStrMyGold = GetChildByID<CQ7UIString>("string_item_name");
        m_pStrMyGold?.SetString("0");
        m_pText_Weight = GetChildByID<CQ7UIString>("text_weight");
        m_pUIInn = GetChildByID<CQ7UIImage>("img_inn");
        m_pUIBlackSmith = GetChildByID<CQ7UIImage>("img_blacksmith");
        m_pUIStore = GetChildByID<CQ7UIImage>("img_store");
        // Comes last, because choosing the buy tab replaces the gold and weight texts found above
        // with those of its panel.
        Init25();
    }

    public override void Release()
    {
        // The borrowed items go back first, while the window and its slots still stand.
        ItemMoveFromThisToInv();
        base.Release();
        Array.Clear(m_pMyTrade);
        ForgetCart();
        _move = null;
        _countLabels.Clear();
        m_iTradeID = -1;
        m_iNpcID = 0;
        m_iCurPage = 0;
        m_iTradePages83 = Pages;
        m_bNPShop25 = false;
        m_bWaitTradeMove25 = false;
        m_pUITooltipDlg = null;
        m_pUIMsgBoxOkCancel = null;
        m_pStrMyGold = null;
        m_pText_Weight = null;
        m_pUIInn = null;
        m_pUIBlackSmith = null;
        m_pUIStore = null;
        m_pBtnClose = null;
        m_pBtnPageUp = null;
        m_pBtnPageDown = null;
    }

    public override void SetVisible(bool visible)
    {
        // An open question must not outlive the window it belongs to.
        if (!visible)
            DropQuestions();
        base.SetVisible(visible);
        this.PassFocus(visible);
    }

    /// <summary>
    /// Hides nothing itself, but ends the visit as LeaveTransactionState does, so the bag goes back
    /// this way too.
    /// </summary>
    public override void OnWorkHide25()
    {
        DropQuestions();
        LeaveWork25();
    }

    public override void Tick()
    {
        base.Tick();
        // One of the shop's own waits is still set though s_bWaitFromServer is off, so the shop
        // would stay locked without this.
        if ((m_bWaitCart25 || m_bWaitTradeMove25) && !s_bWaitFromServer)
            GiveUpWaiting();
        if (m_bVisible)
            FollowBag();
        MobilGuncelle25();
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        // The cart and tabs come first. What they leave is either an icon message or a click on
        // the close or page buttons.
        if (ReceiveMessage25(sender, message))
            return true;
        if (message != UIMSG_BUTTON_CLICK)
            return ReceiveIconMessage(sender, message);
        if (sender == m_pBtnClose)
            LeaveTransactionState();
        else if (sender == m_pBtnPageUp || sender == m_pBtnPageDown)
            TurnPage(sender == m_pBtnPageUp ? -1 : 1);
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key == DInput.DIK_ESCAPE)
            LeaveTransactionState();
        else if (key is DInput.DIK_PRIOR or DInput.DIK_NEXT)
            TurnPage(key == DInput.DIK_PRIOR ? -1 : 1);
        else
            return base.OnKeyPress(key);
        return true;
    }

    public override bool OnMouseWheelEvent(int delta)
    {
        // The cast keeps the low 16 bits with their sign: 65416 becomes -120 and turns to the next
        // page, 120 to the one before.
        TurnPage((short)delta >= 1 ? -1 : 1);
        return true;
    }

    private void ShowTitle(byte eNT)
    {
        m_pUIBlackSmith?.SetVisible(eNT == TitleBlacksmith);
        m_pUIStore?.SetVisible(eNT == TitleStore);
        m_pUIInn?.SetVisible(eNT == TitleInn);
    }

    private void ItemMoveFromInvToThis() => Inventory.LendBag(this, m_pMyTradeInv, UI_AREA_TYPE_TRADE_MY);

    /// <summary>
    /// Release calls this too, perhaps when there is no main procedure, hence the null check that
    /// Inventory does not have.
    /// </summary>
    private void ItemMoveFromThisToInv() => CGameProcedure.s_pProcMain?.m_pUIInventory.TakeBackBag(this);

    private void LeaveWork25()
    {
        AbortDrag();
        // The result still needs the entries that were sent, so the cart is only marked to be
        // emptied once it has arrived.
        if (m_bWaitCart25)
            m_bClearCartAfterResult25 = true;
        else
            ClearCart25();
        // Done while m_pMyTradeInv still names the bag's items, thus before they are handed back.
        CartClearDisabled25();
        ItemMoveFromThisToInv();
        m_pUITooltipDlg?.DisplayTooltipsDisable();
        UpdateSkillsThatNeedItems();
    }

    private static void UpdateSkillsThatNeedItems()
    {
        Main.m_pUISkillTreeDlg.UpdateDisableCheck();
        Main.m_pUIHotKeyDlg.UpdateDisableCheck();
    }
}
