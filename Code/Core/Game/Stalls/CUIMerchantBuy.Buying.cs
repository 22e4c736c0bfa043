namespace Velquor.Core;

// From the click on an offer to the request.
public sealed partial class CUIMerchantBuy
{
    public const int CHILD_CONFIRM = 2;

    /// <summary>The slot that the open question is about, -1 for none.</summary>
    public int m_iPendingSlot = -1;
    public int m_iPendingCount;

    // The slots of the bag for purchases that are not answered yet: the next one must not ask for the same.
    private readonly Queue<int> _awaited = [];

    private StallItem? Pending => m_Stall.ElementAtOrDefault(m_iPendingSlot);

    /// <summary>The slot of the bag for an offer: the stack of its kind that has room, else the first empty one, else -1.</summary>
    public int DestSlot(StallItem offer, int count = 1)
    {
        var bag = Enumerable.Range(0, INV_COUNT).Select(StallBagView.ItemAt).ToList();
        var stack = IsCountable(offer.Item)
            ? bag.FindIndex(item => item?.GetItemID() == offer.ItemId && item.iCount + count <= BuyStore25.LargestCount) : -1;
        return stack >= 0 ? stack : Enumerable.Range(0, INV_COUNT).FirstOrDefault(slot => bag[slot] == null && !_awaited.Contains(slot), -1);
    }

    /// <summary>The oldest purchase is answered, and the bag shows it if it was made.</summary>
    public void NoteAnswer() => _awaited.TryDequeue(out _);

    public void BeginBuy(int slot)
    {
        if (m_Stall.ElementAtOrDefault(slot) is not { } offer)
            return;
        COffline2622Prompt.MakeWay();
        (m_iPendingSlot, m_iPendingCount) = (slot, 1);
        if (IsCountable(offer.Item) && offer.Count > 1)
            m_pUICount?.Open(CHILD_COUNT, this, offer.Count);
        else
            Confirm();
    }

    public void Confirm()
    {
        if (Pending is not { } offer)
            return;
        var (slot, count) = (m_iPendingSlot, m_iPendingCount);
        var question = BuyStore25.Deal(offer.Item, count, offer.Price, offer.TC);
        if (!COfflineUI.Mobil25)
        {
            m_pUIConfirm?.Open(CHILD_CONFIRM, this, question);
            return;
        }
        COffline2622Prompt.Choose(Q7Lang.L("Buy", "Satın al"), question, Buy, () => m_iPendingSlot = -1,
            Q7Lang.L("Buy the item", "Satın al"), Q7Lang.L("Keep the item", "Vazgeç"));

        // The prompt outlives the window, which may show another stall by now.
        void Buy()
        {
            m_iPendingSlot = -1;
            if (m_Stall[slot] is { } now && (now.ItemId, now.Price, now.TC) == (offer.ItemId, offer.Price, offer.TC))
                MsgSend_Buy(slot, count);
            else
                TellGone();
        }
    }

    public override void CallBackProc(int id, int flag)
    {
        var offer = flag == CUIStallQuestion.CALLBACK_OK ? Pending : null;
        if (offer != null && id == CHILD_COUNT)
        {
            m_iPendingCount = Math.Clamp(m_pUICount!.Value(), 1, offer.Count);
            Confirm();
            return;
        }
        if (offer != null && id == CHILD_CONFIRM)
            MsgSend_Buy(m_iPendingSlot, m_iPendingCount);
        else if (flag == CUIStallQuestion.CALLBACK_OK)
            TellGone();
        m_iPendingSlot = -1;
    }

    public void MsgSend_Buy(int slot, int count)
    {
        if (m_Stall.ElementAtOrDefault(slot) is not { } offer)
            return;
        var destination = DestSlot(offer, count);
        if (destination < 0)
        {
            StallUi.Warn(fmt.format_text_resource(TextResources.IDS_ITEM_TOOMANY_OR_HEAVY));
        }
        else if ((offer.TC ? COffline2622PowerUpStore.TC : StallBagView.OwnMoney) < (long)offer.Price * count)
        {
            StallUi.Warn(offer.TC ? Q7Lang.L("Not enough TC.", "TC yetersiz.") : fmt.format_text_resource(BuyStore25.TooLittleMoneyText));
        }
        else
        {
            _awaited.Enqueue(destination);
            BuyStore25.Send(Packets.MERCHANT_ITEM_BUY, (uint)offer.ItemId, (ushort)count, (byte)slot, (byte)destination);
        }
    }

    private static void TellGone() => StallUi.Warn(Q7Lang.L("Nothing was bought: the goods are gone.", "Satın alınamadı: eşya kalmamış."));
}
