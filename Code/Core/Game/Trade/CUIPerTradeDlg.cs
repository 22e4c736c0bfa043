using static Velquor.Core.Q7UIDef;
using static Velquor.Core.SubProcPerTradeDef;

namespace Velquor.Core;

/// <summary>The window of a trade: both sides' offers, and below them the bag, which it borrows.</summary>
public sealed partial class CUIPerTradeDlg(CSubProcPerTrade trade) : CQ7UIWndBase, IPlacingWindow
{
    private const int FirstOthersLabel = 100, FirstBagLabel = 200, OthersButtonOffset = 186;

    /// <summary>Tells the design for small screens whether the other side (karşı) has confirmed (onay).</summary>
    public static Action<bool>? s_MobilKarsiOnay25;

    public readonly CSubProcPerTrade m_pSubProcPerTrade = trade;
    public readonly __IconItemSkill?[] m_pPerTradeMy = new __IconItemSkill?[MAX_ITEM_PER_TRADE];
    public readonly __IconItemSkill?[] m_pPerTradeOther = new __IconItemSkill?[MAX_ITEM_PER_TRADE];
    public readonly __IconItemSkill?[] m_pPerTradeInv = new __IconItemSkill?[CUIInventory.BagSlots];

    private readonly CountLabels _countLabels = new();
    private CUIImageTooltipDlg? m_pUITooltipDlg;

    // Counts the player's confirmations, and what takes one back: only the last one holds.
    private int _confirmation;

    private static CUIInventory Inventory => CGameProcedure.s_pProcMain!.m_pUIInventory;

    /// <summary>Makes up for what some layouts lack, and hides what they have too much.</summary>
    public void Adapt25()
    {
        if (GetChildButtonByName("btn_trade_other") == null)
        {
            var button = new CQ7UIButton { m_szID = "btn_trade_other" };
            button.Init(this);
            button.SetRegion(GetChildButtonByName("btn_trade_my")?.m_rcRegion ?? default);
            button.Hidden().MoveOffset(OthersButtonOffset, 0);
        }
        GetChildByID("list_iteminfo")?.SetVisible(false);
        GetChildByID("btn_gold2")?.SetVisible(false);
    }

    public CQ7UIButton? GetChildButtonByName(string id) => GetChildByID<CQ7UIButton>(id);

    public override void InitIconWnd(byte kind)
    {
        base.InitIconWnd(kind);
        m_pUITooltipDlg = CUIImageTooltipDlg.Of(this);
        GoldUpdate();
    }

    /// <summary>Records get their icons when they come into a slot.</summary>
    public override void InitIconUpdate()
    {
    }

    public override void Release()
    {
        base.Release();
        Array.Clear(m_pPerTradeMy);
        Array.Clear(m_pPerTradeOther);
        Array.Clear(m_pPerTradeInv);
        _countLabels.Clear();
        (m_pUITooltipDlg, _counted) = (null, null);
    }

    public void EnterPerTradeState()
    {
        COffline2622Window.Text(this, "text_id_my", COffline2622Window.PlayerName());
        COffline2622Window.Text(this, "text_id_other", CGameProcMain.UPCName25(m_pSubProcPerTrade.m_iOtherID) ?? "");
        EmptyOffers();
        Inventory.LendBag(this, m_pPerTradeInv, UI_AREA_TYPE_PER_TRADE_INV);
        GoldUpdate();
    }

    public void LeavePerTradeState()
    {
        if (_counted != null)
            ItemCountCancel();
        if (m_eState == UI_STATE_ICON_MOVING)
            EndCapture25();
        Rest();
        EmptyOffers();
        Inventory.TakeBackBag(this);
    }

    public void GoldUpdate() => COffline2622Window.Text(this, "string_money_inv", COffline2622Window.Num(CGameBase.s_pPlayer?.m_InfoExt.iGold ?? 0));

    public void ShowMoney(int own, long others)
    {
        COffline2622Window.Text(this, "string_money_my", COffline2622Window.Num(own));
        COffline2622Window.Text(this, "string_money_other", COffline2622Window.Num(others));
    }

    /// <summary>A confirmation that still waits for an answer no longer counts: the player offers more, or less than he meant to.</summary>
    public void TakeConfirmationBack() => _confirmation++;

    /// <summary>A side's button is disabled once it has confirmed. A layout may say so in words, in two controls named after the button.</summary>
    public void ShowDecision(string button, bool isMade)
    {
        GetChildButtonByName(button)?.SetState(isMade ? UI_STATE_BUTTON_DISABLE : UI_STATE_BUTTON_NORMAL);
        GetChildByID(button + "_open")?.SetVisible(!isMade);
        GetChildByID(button + "_done")?.SetVisible(isMade);
    }

    public override void SetVisible(bool visible)
    {
        if (!visible && m_bVisible && CMobilVeri25.MobilPrefab(this))
            m_pSubProcPerTrade.Abandon();
        base.SetVisible(visible);
        this.PassFocus(visible);
    }

    public override bool OnKeyPress(int key) => this.ClosesBy(key) || base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return ReceiveIconMessage(sender, message);
        var state = m_pSubProcPerTrade.m_ePerTradeState;
        // A finger gets past the question, and what it asks about would be missing from the trade.
        if (IsAskingForCount && !sender.HasId("btn_close"))
            return true;
        if (sender.HasId("btn_close") && CMobilVeri25.MobilPrefab(this))
            SetVisible(false);
        else if (sender.HasId("btn_close") && state is PER_TRADE_STATE_NORMAL or PER_TRADE_STATE_MY_TRADE_DECISION_DONE)
            m_pSubProcPerTrade.LeavePerTradeState(PER_TRADE_RESULT_MY_CANCEL);
        else if (sender.HasId("btn_trade_my") && state == PER_TRADE_STATE_NORMAL)
            ConfirmOnceAnswered();
        else if (sender.HasId("btn_gold"))
            m_pSubProcPerTrade.RequestItemCountEdit();
        return true;
    }

    // From back to front: the controls and icons, their counts, the dragged icon, the tooltip.
    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        var dragged = m_eState == UI_STATE_ICON_MOVING ? Selected?.pUIIcon : null;
        __IconItemSkill? hovered = null;
        foreach (var child in m_Children.BackToFront)
        {
            if (!child.m_bVisible || child == dragged || child == m_pUITooltipDlg || _countLabels.Contains(child))
                continue;
            child.Render();
            if (m_eState == UI_STATE_COMMON_NONE && child is CQ7UIIcon icon && (icon.m_dwStyle & UISTYLE_ICON_HIGHLIGHT) != 0)
                hovered = GetHighlightIconItem(icon);
        }
        RenderCounts(m_pPerTradeMy, 0, dragged);
        RenderCounts(m_pPerTradeOther, FirstOthersLabel, dragged);
        RenderCounts(m_pPerTradeInv, FirstBagLabel, dragged);
        dragged?.Render();
        if (hovered != null)
            m_pUITooltipDlg?.DisplayTooltipsEnable(CUIManager.MousePoint.x, CUIManager.MousePoint.y, hovered, false, false);
        else
            m_pUITooltipDlg?.DisplayTooltipsDisable();
    }

    // What was clicked before belongs to the trade. When that asks for a count, or he has clicked on, the player has to confirm what comes of it.
    private void ConfirmOnceAnswered()
    {
        var confirmation = ++_confirmation;
        OnceAnswered(() =>
        {
            if (confirmation == _confirmation && !MustWait && m_pSubProcPerTrade.m_ePerTradeState == PER_TRADE_STATE_NORMAL)
                m_pSubProcPerTrade.PerTradeMyDecision();
        });
    }

    private void RenderCounts(__IconItemSkill?[] slots, int firstLabel, CQ7UIIcon? dragged)
    {
        for (var slot = 0; slot < slots.Length; slot++)
            _countLabels.Render(GetChildStringByiOrder(firstLabel + slot), slots[slot], dragged);
    }

    [Reset(Lifetime.Host)]
    private static void ResetHooks() => s_MobilKarsiOnay25 = null;
}
