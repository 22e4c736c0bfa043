/*
 * Asks for an amount of money or a count during a trade. Open picks the prompt, shows and focuses
 * the window, resets the number and centres the dialog over the trade window. Buttons and keys end
 * in the same two calls on the trade object; the dialog does not act on the number itself, which
 * GetQuantity reads until Close or the next Open sets it to 0.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>Asks how much money goes into a trade.</summary>
public sealed class CUITradeEditDlg(CSubProcPerTrade trade) : CQ7UIBase
{
    private CQ7UIEdit? Edit => GetChildByID<CQ7UIEdit>("edit_trade");

    /// <summary>Lays the icon of money over its area.</summary>
    public void ShowCoins()
    {
        const float extent = __IconItemSkill.IconExtent;
        // Money is drawn through an icon made for the item dwGold; without the area or the icon
        // nothing is drawn.
        if (GetChildByID("area_trade_icon") is { } area && CGameProcMain.MakeInvIcon25(SubProcPerTradeDef.dwGold, 1, 1) is { } coins)
            COffline2622Window.Image(this, coins.szIconFN, area.m_rcRegion, 0, 0, extent, extent);
    }

    /// <summary>The number that was typed; 0 without one.</summary>
    public int GetQuantity() => TypedAmount.Of(Edit?.GetString());

    public void SetQuantity(int quantity) => Edit?.Preset(quantity.ToString(CultureInfo.InvariantCulture));

    public void Open(bool bCountGold)
    {
        var prompt = fmt.format_text_resource(bCountGold ? TextResources.IDS_EDIT_BOX_GOLD : TextResources.IDS_EDIT_BOX_COUNT);
        // With 500 already offered, the prompt names 500 and the typed number is an addition, not
        // a new total.
        if (bCountGold && trade.OwnMoney is > 0 and var offered) // what is typed now comes on top of it
            prompt = Q7Lang.Fill(Q7Lang.L("Add to {0} Crell:", "{0} Crell üstüne:"), COffline2622Window.Num(offered));
        COffline2622Window.Text(this, "String_PersonTradeEdit_Msg", prompt);
        SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
        Edit?.Ask();
        SetQuantity(0);
        // A trade window from 100 to 500 and a dialog 200 wide give a left edge of (600 - 200) / 2
        // = 200.
        if (trade.m_pUIPerTradeDlg is { m_rcRegion: var over })
            SetPos((over.left + over.right - GetWidth()) / 2, (over.top + over.bottom - GetHeight()) / 2);
    }

    public void Close()
    {
        SetQuantity(0);
        SetVisible(false);
        this.PassFocus(false);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == Q7UIDef.UIMSG_BUTTON_CLICK && sender.HasId("btn_ok"))
            trade.ItemCountEditOK();
        else if (message == Q7UIDef.UIMSG_BUTTON_CLICK && sender.HasId("btn_cancel"))
            trade.ItemCountEditCancel();
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key == DInput.DIK_RETURN)
            trade.ItemCountEditOK();
        else if (key == DInput.DIK_ESCAPE)
            trade.ItemCountEditCancel();
        return key is DInput.DIK_RETURN or DInput.DIK_ESCAPE;
    }
}
