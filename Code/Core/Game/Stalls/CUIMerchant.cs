using static Velquor.Core.Q7UIDef;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

/// <summary>Sets up the player's stall. The server hears of each item as it is placed; whether the stall is open, the main procedure knows.</summary>
public sealed partial class CUIMerchant : CUIStallWindow, IPlacingWindow
{
    public const int CHILD_PRICE = 2;

    private const int LongestMessage = 40;

    /// <summary>New items are priced in the premium currency.</summary>
    public static bool s_bTC25;

    /// <summary>The stall is to open as a puppet (kukla) market, and that has been asked for (istendi).</summary>
    public static bool s_bKukla79, s_bKuklaIstendi79;

    /// <summary>The bag, and how many of each slot are not on the stall.</summary>
    public readonly __IconItemSkill?[] m_Inv = new __IconItemSkill?[INV_COUNT];
    public readonly int[] m_InvLeft = new int[INV_COUNT];

    public readonly CQ7UIIcon?[] m_InvIcons = new CQ7UIIcon?[INV_COUNT];
    public readonly Entry?[] m_Slots = new Entry?[SLOT_COUNT];
    public CQ7UIEdit? m_pEdit_Message;
    public CQ7UIButton? m_pBtn_Cancel;
    public CUIMerchantInput? m_pUIPrice;

    /// <summary>Whether an icon may show in an area: a design for small screens hides some. In English: "the area is visible".</summary>
    public static bool AlanGorunur25(CQ7UIArea? area) =>
        !COfflineUI.Mobil25 || area == null || UiNative25.Nodes is not { } nodes || (nodes.Of(area) is { } node && nodes.IsShown(node));

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pEdit_Message, COfflineUI.Find<CQ7UIEdit>(this, "edit_message"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Cancel, COfflineUI.Find<CQ7UIButton>(this, "btn_cancel"));
        COfflineUI.Find(this, "btn_ok1")?.SetVisible(false);
        return true;
    }

    public void InitInputs(string? countFile, string? priceFile)
    {
        m_pUICount = AddQuestion(new CUIMerchantInput(CUIMerchantInput.CountEdit), countFile);
        m_pUIPrice = AddQuestion(new CUIMerchantInput(CUIMerchantInput.PriceEdit), priceFile);
    }

    public void Open()
    {
        Clear();
        FollowBag();
        LayOutDraft();
        UpdateTotal25();
        ShowAlone();
    }

    /// <summary>Closes without a word to the server. What lies on the stall is laid out again when the player next sets one up.</summary>
    public void Close()
    {
        KeepDraft();
        s_bKukla79 = false;
        Empty();
        Hide();
    }

    public void Cancel25()
    {
        BuyStore25.Send(MERCHANT_CLOSE);
        Close();
    }

    /// <summary>Opens the stall to others, with the items that the server holds already.</summary>
    public void MsgSend_Insert()
    {
        if (!m_Confirmed25.Contains(true))
        {
            StallUi.Warn(Q7Lang.L("Put an item on the stall first (click an item of your bag).",
                "Önce tezgâha eşya koy (çantandaki bir eşyaya tıkla)."));
            return;
        }
        var body = new CMobil25.Body().Str(m_pEdit_Message?.GetString(), LongestMessage);
        if (s_bKukla79)
            AskForPuppetMarket(body);
        else
            COffline2622Merchant.Send([WIZ_MERCHANT, MERCHANT_INSERT, .. body.Written]);
    }

    public void UpdateInvCount(int slot)
    {
        var left = m_InvLeft[slot];
        m_InvIcons[slot]?.SetVisible(left >= 1 && AlanGorunur25(m_pAreaInv[slot]));
        m_pStrCount[slot]?.SetString(IsCountable(m_Inv[slot]) && left > 0 ? StallUi.Digits(left) : "");
    }

    public void UpdateTotal25()
    {
        var total = m_Slots.OfType<Entry>().Sum(entry => (long)entry.Price * Math.Max(1, entry.Count));
        BuyStore25.Set(COfflineUI.Find(COfflineUI.Find(this, "base_mid"), "text_sell_money"), BuyStore25.N(total));
        BuyStore25.Set(COfflineUI.Find(COfflineUI.Find(this, "base_bot"), "text_money"), BuyStore25.N(StallBagView.OwnMoney));
    }

    public __IconItemSkill? OfflineTooltipItem(CQ7UIIcon icon) =>
        BagSlotOf(icon) is >= 0 and var slot ? m_Inv[slot] : m_Slots.ElementAtOrDefault(SlotOf(icon))?.Item;

    /// <summary>The count and unit price of a stall slot's icon, in Crell or in the premium currency. In English: "mobile: on the stall".</summary>
    public bool MobilTezgahta80(CQ7UIBase icon, out int count, out int price, out bool isTC)
    {
        var entry = m_Slots.ElementAtOrDefault(SlotOf(icon));
        (count, price, isTC) = (entry?.Count ?? 0, entry?.Price ?? 0, entry?.TC ?? false);
        return entry != null;
    }

    /// <summary>A tap puts what lies in the bag onto the stall; what lies on the stall shows its price first.</summary>
    public override bool TakesTap25(CQ7UIIcon icon) => BagSlotOf(icon) >= 0;

    public PlacingAction? ActionOf(CQ7UIBase icon) => BagSlotOf(icon) >= 0 ? PlacingAction.Place : PlacingAction.TakeBack;

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (StallUi.IsIconMessage(message))
            TakeIconMessage(sender, message);
        else if (message == UIMSG_BUTTON_CLICK && sender == m_pBtn_Ok)
            MsgSend_Insert();
        else if (message == UIMSG_BUTTON_CLICK && sender == m_pBtn_Cancel)
            GiveUp();
        else if (message == UIMSG_BUTTON_CLICK && sender.HasId("close"))
            Cancel25();
        else
            return false;
        return true;
    }

    public override void Tick()
    {
        base.Tick();
        if (m_bVisible)
            FollowBag();
        if (m_iDragInv >= 0 && m_eState != UI_STATE_ICON_MOVING)
            EndDrag(); // the icon has lost the mouse
    }

    protected override void Leave() => Cancel25();

    private static void AskForPuppetMarket(CMobil25.Body body)
    {
        if (CUIMobilKukla25.KalanSure79 <= 0)
        {
            StallUi.Warn(Q7Lang.L("You have no puppet market time. A Puppet Market Scroll is required.",
                "Kukla pazar süren yok. Kukla Pazar Parşömeni (Zaded Uvadoduz Scroll) gerekli."));
            return;
        }
        s_bKuklaIstendi79 = true;
        CMobil25.Send(CUIMobilKukla25.SYS_KUKLA79, CUIMobilKukla25.OpenMarket, body);
    }

    private CQ7UIIcon? MakeIcon(__IconItemSkill item, CQ7UIArea? area, CQ7UIString? label)
    {
        var icon = CUIMerchantBuy.MakeIcon(this, item, area);
        icon?.SetVisible(AlanGorunur25(area));
        StallUi.Raise(label);
        return icon;
    }

    private int BagSlotOf(CQ7UIBase icon) => Array.FindIndex(m_InvIcons, own => own == icon);

    private int SlotOf(CQ7UIBase icon) => Array.FindIndex(m_Slots, entry => entry?.Icon == icon);

    private void Clear()
    {
        for (var slot = 0; slot < SLOT_COUNT; slot++)
            EmptySlot(slot);
        for (var slot = 0; slot < INV_COUNT; slot++)
        {
            DeleteIcon(m_InvIcons[slot]);
            m_InvIcons[slot] = null;
            m_Inv[slot] = null;
            m_InvLeft[slot] = 0;
            UpdateInvCount(slot);
        }
        m_iPendingInv = m_iPendingSlot = m_iDragInv = -1;
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => s_bTC25 = s_bKukla79 = s_bKuklaIstendi79 = false;

    /// <summary>An item on the stall, with its slot of the bag and its unit price, in Crell or in the premium currency.</summary>
    public sealed record Entry(__IconItemSkill Item, int BagPos, int Count, int Price, CQ7UIIcon? Icon, bool TC = false);
}
