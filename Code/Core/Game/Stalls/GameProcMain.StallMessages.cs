/*
 * Takes the server's stall packets apart and sends a visitor's requests. OfflineMsgRecv_Merchant
 * reads the first byte and passes the rest on, so each handler must read its fields in the order
 * and width they were sent. What they learn goes into the shared records m_OfflineStalls,
 * m_StallPremium25 and m_StallFiyat82, with OfflineMerchantStallSet also renewing the preview. An
 * opening or a sighting can lead to MsgSend_MerchantList25, whose answer MsgRecv_MerchantList25
 * turns into items and prices. For the player's own id the handlers also start or end the own
 * stall.
 */
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// What the server tells of stalls, and what a visitor asks of it.
public partial class CGameProcMain
{
    public const byte MERCHANT_LIST25 = MERCHANT_PREVIEW;

    private const short StallDone = 1, StallIsVisited = -7;
    private const int StallSlots = CUIStallWindow.SLOT_COUNT, ItemsInPreview = 4, ItemsInPremiumPreview = 8;
    private const uint SoldFromStallText = 3413;

    public CUIMerchantBuy? m_pUIMerchantBuy;

    public void OfflineInitUIB_Merchant(__TABLE_UI_RESRC row, int width, int height)
    {
        m_szTradeItemDisplayFN = row.szTradeItemDisplay;
        m_pUIMerchantBuy = OfflineLoadWindowB<CUIMerchantBuy>(row.szTradeBuyInv, width, height, StallWindowStyle)?.Idle();
        m_pUIMerchantBuy?.InitChildren(row.szTradeCnt, row.szTradeMsgBox);
    }

    /// <summary>Visits the stall of the player under the pointer; false when there is none.</summary>
    public bool OfflineMerchantRClick(_POINT pointer)
    {
        const float reachInRadii = 3, reachBeyond = 2;
        if (m_OfflineStalls.Count == 0 || PlayerAt(pointer, out var id) is not { } owner || !m_OfflineStalls.ContainsKey(id))
            return false;
        // With radii of 0.5 each the reach is 1 * 3 + 2 = 5. A stall beyond it still ends in true,
        // since the click did land on a stall.
        if (s_pPlayer!.Distance(owner.Position()) > (s_pPlayer.Radius() + owner.Radius()) * reachInRadii + reachBeyond)
            MsgOutput(fmt.format_text_resource(TextResources.IDS_ERR_REQUEST_NPC_EVENT_SO_FAR), LineColor.Refusal);
        else if (m_BuyStalls25.Contains(id))
            MsgSend_BuyList25(id);
        else
            MsgSend_MerchantItemList(id);
        return true;
    }

    public void MsgSend_MerchantItemList(int ownerId) => BuyStore25.Send(MERCHANT_ITEM_LIST, (uint)ownerId);

    /// <summary>Asks for what shows over a stall.</summary>
    public void MsgSend_MerchantList25(int sid) => BuyStore25.Send(MERCHANT_LIST25, (uint)sid);

    /// <summary>Asks for the stalls of the zone.</summary>
    public void MsgSend_MerchantDravosaList25()
    {
        // Set before the request, so that the list has its way to ask for a move by the time the
        // answer arrives.
        COffline2622MerchantList.HostMove = MsgSend_MerchantDravosaMove25;
        BuyStore25.Send(MERCHANT_BOARD, MERCHANT_BOARD_LIST, COffline2622MerchantList.ITEM_DRAVOSAS_LIST);
    }

    public void MsgSend_MerchantDravosaMove25(int ownerId) => BuyStore25.Send(MERCHANT_BOARD, MERCHANT_BOARD_MOVE, (ushort)ownerId);

    public void OfflineMsgRecv_Merchant(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case MERCHANT_OPEN:
                if (MayOpenStall(pkt.read_short()))
                    m_pUIOfflineMerchant?.Open();
                break;
            case MERCHANT_CLOSE:
                TakeClosedStall(pkt.read_int());
                break;
            case MERCHANT_ITEM_ADD:
                m_pUIOfflineMerchant?.OnItemAdd25(pkt);
                break;
            case MERCHANT_INSERT:
                if (pkt.read_short() == StallDone)
                    TakeOpenedStall(pkt);
                break;
            case MERCHANT_LIST25:
                MsgRecv_MerchantList25(pkt);
                break;
            case var sub:
                // The order matters: the second handler sees the packet only if the first does not
                // know the sub and so has read nothing from it.
                _ = OfflineMsgRecv_MerchantBuy(sub, pkt) || MsgRecv_BuyMerchant25(sub, pkt);
                break;
        }
    }

    public bool OfflineMsgRecv_MerchantBuy(byte sub, Packet pkt)
    {
        switch (sub)
        {
            case MERCHANT_ITEM_LIST:
                TakeStallVisit(pkt);
                return true;
            case MERCHANT_ITEM_BUY:
                if (pkt.read_short() == StallDone && m_pUIMerchantBuy is { m_bVisible: true } window)
                    window.OnBought(pkt.read_int(), pkt.read_short(), pkt.read_byte());
                return true;
            case MERCHANT_ITEM_PURCHASED:
                var (number, buyer) = (pkt.read_uint(), ReadWireText16(pkt));
                var item = BasicRowOf(number)?.szName ?? StallUi.Digits(number);
                MsgOutput(fmt.format_text_resource(SoldFromStallText, buyer, item), LineColor.Yellow);
                return true;
            case MERCHANT_BOARD:
                COffline2622MerchantList.Recv(pkt);
                return true;
            default:
                return sub == MERCHANT_TRADE_CANCEL;
        }
    }

    public void MsgRecv_MerchantInOut25(Packet pkt)
    {
        var sub = pkt.read_byte();
        if (sub == MERCHANT_INOUT_SOLD)
            TakeSoldOutSlot(pkt);
        else if (sub == MERCHANT_INOUT_IN_VIEW)
            TakeStallsInView(pkt);
    }

    public void MsgRecv_MerchantList25(Packet pkt)
    {
        const byte sells = 0, buys = 1;
        // An int, a ushort and a byte: 4 + 2 + 1. Four items need 28 bytes, eight need 56.
        const int priceSize = 7;
        if (pkt.read_byte() != StallDone)
            return;
        var (ownerId, kind, isPremium) = (pkt.read_int(), pkt.read_byte(), pkt.read_byte() != 0);
        var items = ReadStallItems(pkt, isPremium ? ItemsInPremiumPreview : ItemsInPreview);
        // Must come before the stall is recorded, because StallDisplayOf picks the preview's
        // layout by this set.
        NoteStallPremium(ownerId, isPremium);
        if (kind == buys)
            BuyStallSet25(ownerId, items);
        if (kind != sells)
            return;
        // The spread runs through the items once, in order, so each takes its own seven bytes. A
        // shorter rest is left unread, and the prices on record stay.
        if (pkt.BytesLeft >= items.Length * priceSize)
            m_StallFiyat82[ownerId] = [.. items.Select(item => new OnizFiyat82(item, pkt.read_int(), pkt.read_ushort(), pkt.read_byte() != 0))];
        OfflineMerchantStallSet(ownerId, null, AsStallSlots(items));
    }

    private static int[] ReadStallItems(Packet pkt, int count)
    {
        var items = new int[count];
        // A short packet ends the loop early and leaves the remaining entries 0, which stands for
        // an empty slot.
        for (var i = 0; i < count && pkt.BytesLeft >= sizeof(int); i++)
            items[i] = pkt.read_int();
        return items;
    }

    private static int[] AsStallSlots(int[] items)
    {
        // Resize pads with zeros: four preview items become slots 0 to 3, and 4 to 11 count as
        // empty.
        Array.Resize(ref items, StallSlots);
        return items;
    }

    private void NoteStallPremium(int ownerId, bool isPremium) => _ = isPremium ? m_StallPremium25.Add(ownerId) : m_StallPremium25.Remove(ownerId);

    private void TakeOpenedStall(Packet pkt)
    {
        var (title, ownerId) = (ReadWireText16(pkt), pkt.read_int());
        NoteStallPremium(ownerId, pkt.read_byte() != 0);
        var items = ReadStallItems(pkt, StallSlots);
        OfflineMerchantStallSet(ownerId, title, items);
        // The opening names the items but not their prices; this asks for them.
        MsgSend_MerchantList25(ownerId);
        if (IsOwnStall(ownerId))
            BeginOwnStall(title, items.Count(item => item != 0));
    }

    private void TakeClosedStall(int ownerId)
    {
        OfflineMerchantStallClear(ownerId);
        if (IsOwnStall(ownerId))
            EndOwnStall();
    }

    private void TakeStallVisit(Packet pkt)
    {
        var result = pkt.read_short();
        if (result == StallIsVisited)
            StallUi.Warn(Q7Lang.WireToGame(pkt.readString(pkt.read_byte())) + " is looking at this stall.");
        if (result != StallDone || m_pUIMerchantBuy == null)
            return;
        var ownerId = pkt.read_int();
        // All twelve records come first and the twelve flags after them, so the array must be
        // filled before Open's last argument reads the flags.
        ItemRecord[] offers = [.. Enumerable.Range(0, StallSlots).Select(_ => ItemRecord.ReadMerchant(pkt))];
        foreach (var offer in offers)
            StoreUnique25(offer.Num, offer.Unique);
        m_pUIMerchantBuy.Open(ownerId, Each(offer => (int)offer.Num), Each(offer => (int)offer.Count), Each(offer => offer.Dur),
            Each(offer => (int)offer.Price), Array.ConvertAll(offers, _ => pkt.read_byte() != 0));

        int[] Each(Converter<ItemRecord, int> field) => Array.ConvertAll(offers, field);
    }

    private void TakeSoldOutSlot(Packet pkt)
    {
        // The middle field is not used but must be read, or slot would be taken from the wrong
        // byte.
        var (ownerId, _, slot) = (pkt.read_int(), pkt.read_ushort(), pkt.read_byte());
        if (slot >= StallSlots || !m_OfflineStalls.TryGetValue(ownerId, out var items))
            return;
        // This is the array held in m_OfflineStalls, so the record changes here; the call at the
        // end makes the preview follow.
        items[slot] = 0;

        // Prices go to the icons in their order, so another of this kind would get the sold one's.
        if (m_StallFiyat82.TryGetValue(ownerId, out var prices) && slot < prices.Count)
            prices[slot] = default;
        OfflineMerchantStallSet(ownerId, null, items);
    }

    private void TakeStallsInView(Packet pkt)
    {
        // Ends at the announced count or at the end of the packet, whichever comes first.
        for (int left = pkt.read_ushort(); left > 0 && pkt.rpos < pkt.size; left--)
        {
            var (ownerId, _, isPremium) = (pkt.read_int(), pkt.read_byte(), pkt.read_byte() != 0);
            // A known stall of the same kind costs no request, so repeated sightings do not ask
            // again; an unknown one, or one whose premium state has changed, does.
            if (!m_OfflineStalls.ContainsKey(ownerId) || isPremium != m_StallPremium25.Contains(ownerId))
                MsgSend_MerchantList25(ownerId);
        }
    }
}
