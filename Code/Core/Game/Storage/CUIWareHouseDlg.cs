using System.Globalization;
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

/// <summary>
/// A storage: its slots on pages, its money, and the player's bag, which it borrows from the inventory while it is open. Warehouse,
/// VIP storage, clan bank and system inventory are one object each.
/// </summary>
public sealed partial class CUIWareHouseDlg : CQ7UIWndBase
{
    private const int BagSlots = CUIInventory.BagSlots, Pages = 8, SlotsOfPage = 24;

    /// <summary>The bag while this window has it. It is read and changed through <see cref="CUIInventory.BagSlot"/> and its kin.</summary>
    public readonly __IconItemSkill?[] m_pMyWareInv = new __IconItemSkill?[BagSlots];

    /// <summary>The stored items, by page and slot.</summary>
    public __IconItemSkill?[,] m_pMyWare = new __IconItemSkill?[Pages, SlotsOfPage];

    /// <summary>The opcode of its requests.</summary>
    public byte m_byWiz25 = Packets.WIZ_WAREHOUSE;

    /// <summary>The NPC at whom it was opened; 0 for none.</summary>
    public int m_iNpcID;

    public int m_iCurPage;

    private CUIImageTooltipDlg? m_pUITooltipDlg;
    private CQ7UIString? m_pStrMyGold, m_pStrWareGold, _pageLabel, _weightLabel;
    private CQ7UIButton? m_pBtnGold, m_pBtnGoldWareHouse, m_pBtnClose, m_pBtnPageUp, m_pBtnPageDown;
    private bool _isEntered;

    public int m_iPages25 => m_pMyWare.GetLength(0);

    public int m_iSlots25 => m_pMyWare.GetLength(1);

    /// <summary>Whether it closes by itself once what was clicked before is put away.</summary>
    public bool IsLeaving => s_lateClicks.Contains(LeaveWareHouseState);

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIInventory Inventory => Main.m_pUIInventory;

    private static __InfoPlayerMySelf Own => CGameBase.s_pPlayer!.m_InfoExt;

    /// <summary>A numbered text in the player's language, with its marks left in; "" for a missing one.</summary>
    public static string Text25(int id) => Q7Lang.Text((uint)id, CGameBase.s_pTbl_Texts.Find((uint)id)?.szText ?? "");

    /// <summary>The stored item at page × slots + slot.</summary>
    public __IconItemSkill? Stored(int index) => m_pMyWare[index / m_iSlots25, index % m_iSlots25];

    /// <summary>What it holds, as far as others can change it: the money, then item and count of each slot.</summary>
    public (uint, int)[] Holdings() =>
        [(0, StoredGold), .. Enumerable.Range(0, m_pMyWare.Length).Select(index => (Stored(index)?.GetItemID() ?? 0, Stored(index)?.iCount ?? 0))];

    /// <summary>Empties the window for the server's list.</summary>
    public void EnterWareHouseStateStart(int iWareGold)
    {
        TakeBackMove();
        foreach (var item in m_pMyWare)
            item?.ReleaseIcon();
        Array.Clear(m_pMyWare);
        StoredGold = iWareGold;
    }

    /// <summary>Takes an item of the server's list, for the slot at page × slots + slot.</summary>
    public void AddItemInWare(uint item, int durability, int count, int index)
    {
        if (item == 0 || !CUIInventory.InRange25(index, m_pMyWare.Length))
            return;
        if ((m_pMyWare[index / m_iSlots25, index % m_iSlots25] = CGameProcMain.MakeInvIcon25(item, count, durability)) == null)
            CLogWriter.Write("WareHouse - Ware - Unknown Item {}, IDNumber", item);
    }

    /// <summary>Shows what the list has brought, from the first page on, beside the bag.</summary>
    public void EnterWareHouseStateEnd()
    {
        (_isEntered, _untilNextLook) = (true, SecondsBetweenLooks);
        InitIconUpdate();
        ShowPage25(0);
        if (!m_bCompact25)
            Inventory.LendBag(this, m_pMyWareInv, UI_AREA_TYPE_TRADE_MY);
        GoldUpdate();
        UpdateWeight25(string.Create(CultureInfo.InvariantCulture, $"{Own.iWeight / 10.0:F1}/{Own.iWeightMax / 10.0:F1}"));
    }

    public void LeaveWareHouseState()
    {
        if (m_bVisible)
            SetVisible(false);
        LeaveWork25();
    }

    /// <summary>The player closes the window: what he clicked before is still put away. Whoever asks twice does not wait.</summary>
    public void LeaveAfterClicks()
    {
        if (_counted == null && !IsLeaving)
            AfterLateClicks(LeaveWareHouseState);
        else
            LeaveWareHouseState();
    }

    /// <summary>The player walks off: whether the window stays until what he clicked before is put away, and then closes by itself.</summary>
    public bool StaysForClicks()
    {
        if (!m_bVisible || s_lateClicks.Count == 0 || s_pCountableItemEdit is { m_bVisible: true })
            return false;
        if (!IsLeaving)
            AfterLateClicks(LeaveWareHouseState);
        return true;
    }

    public void UpdateWeight25(string text) => _weightLabel?.SetString(text);

    public void ShowPage25(int page)
    {
        AbortDrag();
        m_iCurPage = Math.Clamp(page, 0, m_iPages25 - 1);
        if (m_bMobil25)
            _pageLabel?.SetString(string.Create(CultureInfo.InvariantCulture, $"{m_iCurPage + 1} / {m_iPages25}"));
        else
            _pageLabel?.SetStringAsInt(m_iCurPage + 1);
        for (var index = 0; index < m_pMyWare.Length; index++)
            Stored(index)?.pUIIcon?.SetVisible(index / m_iSlots25 == m_iCurPage);
    }

    public override void InitIconUpdate()
    {
        for (var index = 0; index < m_pMyWare.Length; index++)
            ShowStored(index);
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        (m_pBtnGold, m_pBtnGoldWareHouse) = (GetChildByID<CQ7UIButton>("btn_gold"), GetChildByID<CQ7UIButton>("btn_gold_warehouse"));
        (m_pBtnPageUp, m_pBtnPageDown) = (GetChildByID<CQ7UIButton>("btn_page_up"), GetChildByID<CQ7UIButton>("btn_page_down"));
        (m_pBtnClose, _pageLabel) = (GetChildByID<CQ7UIButton>("btn_close"), GetChildByID<CQ7UIString>("string_page"));
        _weightLabel = GetChildByID<CQ7UIString>("text_weight");
        if (m_bVip25)
            TidyVipLayout();
        else
            NameVariant();
        return true;
    }

    public override void InitIconWnd(byte kind)
    {
        base.InitIconWnd(kind);
        m_pUITooltipDlg = CUIImageTooltipDlg.Of(this);
        (m_pStrWareGold, m_pStrMyGold) = (GetChildByID<CQ7UIString>("string_wareitem_name"), GetChildByID<CQ7UIString>("string_item_name"));
        m_pStrWareGold?.SetString("0");
        m_pStrMyGold?.SetString("0");
    }

    public override void Release()
    {
        if (s_move?.Window == this)
            s_move = null;
        CGameProcedure.s_pProcMain?.m_pUIInventory.TakeBackBag(this);
        _isEntered = false;
        _counted = null;
        m_bSistemBekliyor79 = false;
        m_iCurPage = 0;
        StoredGold = 0;
        base.Release();
        Array.Clear(m_pMyWare);
        _countLabels.Clear();
        ForgetVip();
        m_pUITooltipDlg = null;
        m_pStrMyGold = null;
        m_pStrWareGold = null;
        _pageLabel = null;
        m_pBtnGold = m_pBtnGoldWareHouse = m_pBtnClose = m_pBtnPageUp = m_pBtnPageDown = null;
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);

        // The usual focus would hide the inventory, at whose side the compact form stands.
        if (visible && m_bCompact25)
            CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
        else
            this.PassFocus(visible);
    }

    public override void Tick()
    {
        base.Tick();
        if (s_move is { IsAwaited: true } && !s_bWaitFromServer)
            GiveUpMove();
        if (!s_bWaitFromServer)
            m_bSistemBekliyor79 = false; // its answer is overdue, and another one may be awaited by the time it comes
        if (!m_bVisible || !_isEntered)
            return;
        if (Own.iGold != _goldShown)
            GoldUpdate();
        FollowKeyCell();
        FollowInventory();
        if (m_bClan25)
            FollowClan();
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null)
            return false;
        if (m_bSistem79 && SistemMessage79(sender, message))
            return true;
        if (message == UIMSG_ICON_RUP)
            RightClickMove25(sender);
        else if (message == UIMSG_EDIT_RETURN || message == UIMSG_BUTTON_CLICK && sender.HasId("Btn_search"))
            AfterLateClicks(Search);
        else if (message != UIMSG_BUTTON_CLICK)
            return ReceiveIconMessage(sender, message);
        else if (!m_bVip25 || !VipMessage25(sender))
            OnButton(sender);
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key == DInput.DIK_ESCAPE)
            LeaveAfterClicks();
        else if (key is DInput.DIK_PRIOR or DInput.DIK_NEXT)
            TurnPage(key == DInput.DIK_PRIOR ? -1 : 1);
        else
            return base.OnKeyPress(key);
        return true;
    }

    public override bool OnMouseWheelEvent(int delta)
    {
        TurnPage((short)delta >= 1 ? -1 : 1);
        return true;
    }

    // However it was hidden, the bag must not stay in it.
    protected override void OnHidden25() => LeaveWork25();

    private static void Warn(int text) => Warn(Text25(text));

    private static void Warn(string text) => Main.MsgOutput(text, LineColor.Loss);

    private void OnButton(CQ7UIBase button)
    {
        if (button == m_pBtnGold || button == m_pBtnGoldWareHouse)
            s_pCountableItemEdit?.Open(UIWND_WARE_HOUSE, button == m_pBtnGold ? UIWND_DISTRICT_TRADE_MY : UIWND_DISTRICT_TRADE_NPC, true, true);
        else if (button == m_pBtnClose)
            LeaveAfterClicks();
        else if (button == m_pBtnPageUp || button == m_pBtnPageDown)
            TurnPage(button == m_pBtnPageUp ? -1 : 1);
    }

    private void Search()
    {
        var sought = Q7Lang.Plain(GetChildByID<CQ7UIEdit>("Edt_search")?.GetString()).Trim();
        for (var index = 0; sought.Length > 0 && index < m_pMyWare.Length; index++)
        {
            if (Stored(index) is not { } item || !Q7Lang.Finds(item.pItemBasic?.szName, sought))
                continue;
            ShowPage25(index / m_iSlots25);
            item.pUIIcon?.SetStyle(item.pUIIcon.m_dwStyle | UISTYLE_ICON_HIGHLIGHT);
            return;
        }
    }

    private void ShowStored(int index)
    {
        var (page, slot) = Math.DivRem(index, m_iSlots25);
        if (m_pMyWare[page, slot] is not { } item)
            return;
        item.ShowIcon(this, GetChildAreaByiOrder(UI_AREA_TYPE_TRADE_NPC, slot), greyWhenWornOut: false);
        item.pUIIcon!.SetVisible(page == m_iCurPage);
    }

    // What was clicked before belongs to the page that showed.
    private void TurnPage(int step) => AfterLateClicks(() => ShowPage25(m_iCurPage + step));

    private void LeaveWork25()
    {
        LeaveCompact25();
        if (!_isEntered)
            return;
        _isEntered = false;
        AbortDrag();
        CloseCount();
        Inventory.TakeBackBag(this);
        m_pUITooltipDlg?.DisplayTooltipsDisable();
        Main.GreyUnusableSkills();
    }
}
