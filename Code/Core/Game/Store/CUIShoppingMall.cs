/*
 * Runs the free store from opening to closing. Open builds the page on first use, resets the count
 * of orders and shows the window; a released icon leads to Order, which sends one item at a time.
 * Both Close and OnWorkHide25 send the closing message that the server waits for. BuildCatalog
 * supplies m_Catalog, whose index is what Order takes.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The free store. A click on an item orders one; the server delivers the orders when the store closes.</summary>
public sealed partial class CUIShoppingMall : CUIFocusWindow
{
    private const uint FirstFree = 800_000_000, LastFree = 899_999_999;
    private const byte OrderItem = 3;

    private readonly List<__IconItemSkill> m_Catalog = [];
    /// <summary>
    /// Orders sent since the store was opened; no answer of the server is awaited.
    /// </summary>
    private int m_iOrdered;

    /// <summary>The free items, by their number.</summary>
    public IReadOnlyList<__IconItemSkill> Wares => m_Catalog;

    public void Open()
    {
        // Must come before ShowPage, which needs the catalogue and the number of cells.
        Build();
        m_iOrdered = 0;
        ShowPage();
        SetVisible(true);
    }

    public void Close()
    {
        SetVisible(false);
        SendClose25();
    }

    /// <summary>Orders one of a free item, by its place in the catalogue.</summary>
    public void Order(int index)
    {
        // The cast makes a negative index very large, so this also turns away numbers below 0.
        if ((uint)index >= (uint)m_Catalog.Count)
            return;
        CGameProcMain.Send(PacketWriter.Of(Packets.WIZ_SHOPPING_MALL).U8(OrderItem).U32(m_Catalog[index].GetItemID()).I16(1));
        m_iOrdered++;
        UpdateNote();
    }

    public void SendClose25() => CGameProcedure.s_pProcMain?.MsgSend_StoreClose25();

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        (m_pBtn_Close, m_pArea_Web) = (GetChildByID<CQ7UIButton>("btn_close"), GetChildByID<CQ7UIArea>("area_web"));
        return true;
    }

    public override void OnWorkHide25() => SendClose25();

    public override bool OnKeyPress(int key)
    {
        if (key != DInput.DIK_ESCAPE)
            return base.OnKeyPress(key);
        Close();
        return true;
    }

    public override bool TakesTap25(CQ7UIIcon icon) => true;

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        switch (message)
        {
            case UIMSG_BUTTON_CLICK when sender == m_pBtn_Close:
                Close();
                return true;
            case UIMSG_BUTTON_CLICK when sender.HasId(PreviousId) || sender.HasId(NextId):
                // May lead to -1 or past the last page; ShowPage corrects it.
                m_iPage += sender.HasId(NextId) ? 1 : -1;
                ShowPage();
                return true;
            // The press is only taken; the order goes out on release.
            case UIMSG_ICON_DOWN_FIRST or UIMSG_ICON_DOWN:
                return true;
            case UIMSG_ICON_UP or UIMSG_ICON_RUP:
                SetState(UI_STATE_COMMON_NONE);
                // With 28 cells a page, place 3 on page index 2 is item 3 + 2 * 28 = 59.
                if (m_Icons.FindIndex(icon => icon == sender) is >= 0 and var place)
                    Order(place + m_iPage * m_iPerPage);
                return true;
            default:
                return false;
        }
    }

    private void BuildCatalog()
    {
        foreach (var (number, item) in CGameBase.s_pTbl_Items_Basic)
        {
            // Both ends of the range count. Items without a name, or for which no record can be
            // made, are left out.
            if (number is >= FirstFree and <= LastFree && item.szName.Length > 0 && CUIMerchantBuy.MakeItem((int)number, 1, 0) is { } record)
                m_Catalog.Add(record);
        }
    }
}
