/*
 * Turns the server's stall messages into records and windows, and sends a visitor's requests. Take
 * and TakeChange read a leading code and hand the packet on; what concerns any stall goes to
 * KnownStalls, and what concerns the player's own goes on to OwnStall. A notice of stalls in view
 * only makes the client ask for previews, and TakePreview records the stalls when the answers
 * come. Each read moves the packet on, so fields must be read in the order in which they were
 * sent.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

/// <summary>What the server tells of stalls, and what a visitor asks of it.</summary>
internal static class StallMessages
{
    public const short Done = 1;
    public const int ItemsInPreview = 4;

    private const uint SoldFromStallText = 3413;
    private const short IsVisited = -7;
    private const int Slots = CUIStallWindow.SLOT_COUNT, ItemsInPremiumPreview = 8;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void Load(__TABLE_UI_RESRC row, int width, int height)
    {
        // KnownStalls.Set makes previews only while this name is not empty.
        Main.m_szTradeItemDisplayFN = row.szTradeItemDisplay;
        Main.m_pUIMerchantBuy = Main.OfflineLoadWindowB<CUIMerchantBuy>(row.szTradeBuyInv, width, height, OwnStall.WindowStyle)?.Idle();
        Main.m_pUIMerchantBuy?.InitChildren(row.szTradeCnt, row.szTradeMsgBox);
    }

    /// <summary>Visits the stall of the player under the pointer; false when there is none.</summary>
    public static bool Visit(_POINT pointer) => PlayerAt(pointer, out _) is { } owner && Visit(owner);

    /// <summary>Visits the stall of a player; false when he keeps none.</summary>
    public static bool Visit(CPlayerBase owner)
    {
        const float reachInRadii = 3, reachBeyond = 2;
        var id = owner.IDNumber();
        if (!Main.m_OfflineStalls.ContainsKey(id))
            return false;
        // With radii of 0.5 each, the reach is 1 * 3 + 2 = 5. Beyond it the player is only told
        // so, yet the result is still true, because a stall was found.
        if (s_pPlayer!.Distance(owner.Position()) > (s_pPlayer.Radius() + owner.Radius()) * reachInRadii + reachBeyond)
            Main.MsgOutput(fmt.format_text_resource(TextResources.IDS_ERR_REQUEST_NPC_EVENT_SO_FAR), LineColor.Refusal);
        else if (Main.m_BuyStalls25.Contains(id))
            Main.MsgSend_BuyList25(id);
        else
            Main.MsgSend_MerchantItemList(id);
        return true;
    }

    /// <summary>Asks for the stalls of the zone.</summary>
    public static void AskForBoard()
    {
        // Set before the request goes out, so that the list can already act when the answer
        // reaches it.
        COffline2622MerchantList.HostMove = Main.MsgSend_MerchantDravosaMove25;
        BuyStore25.Send(MERCHANT_BOARD, MERCHANT_BOARD_LIST, COffline2622MerchantList.ITEM_DRAVOSAS_LIST);
    }

    [GameMessage(Packets.WIZ_MERCHANT)]
    public static void Take(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case MERCHANT_OPEN:
                if (OwnStall.MayOpen(pkt.read_short()))
                    Main.m_pUIOfflineMerchant?.Open();
                break;
            case MERCHANT_CLOSE:
                TakeClosedStall(pkt.read_int());
                break;
            case MERCHANT_ITEM_ADD:
                Main.m_pUIOfflineMerchant?.OnItemAdd25(pkt);
                break;
            case MERCHANT_INSERT:
                // After a refusal nothing more is read, since the title, owner and items are taken
                // only from a success.
                if (pkt.read_short() == Done)
                    TakeOpenedStall(pkt);
                else
                    OwnStall.TellNotOpened();
                break;
            case MERCHANT_LIST25:
                TakePreview(pkt);
                break;
            case var sub:
                // BuyingStalls sees only the codes that TakeForVisitor does not claim, so a packet
                // is never read by both.
                _ = TakeForVisitor(sub, pkt) || BuyingStalls.Take(sub, pkt);
                break;
        }
    }

    /// <summary>
    /// Returns whether the code belongs here, not whether the request succeeded: a refused purchase
    /// still gives true.
    /// </summary>
    public static bool TakeForVisitor(byte sub, Packet pkt)
    {
        switch (sub)
        {
            case MERCHANT_ITEM_LIST:
                TakeStallVisit(pkt);
                return true;
            case MERCHANT_ITEM_BUY:
                // Comes before the result is read, so a refusal also counts as an answer.
                Main.m_pUIMerchantBuy?.NoteAnswer();
                if (pkt.read_short() == Done)
                    TakePurchase(pkt);
                return true;
            case MERCHANT_ITEM_PURCHASED:
                var (number, buyer) = (pkt.read_uint(), ReadWireText16(pkt));
                var item = BasicRowOf(number)?.szName ?? StallUi.Digits(number);
                Main.MsgOutput(fmt.format_text_resource(SoldFromStallText, buyer, item), LineColor.Yellow);
                return true;
            case MERCHANT_BOARD:
                COffline2622MerchantList.Recv(pkt);
                return true;
            default:
                // A cancelled trade is claimed without any action, which keeps it from
                // BuyingStalls.
                return sub == MERCHANT_TRADE_CANCEL;
        }
    }

    [GameMessage(Packets.WIZ_MERCHANT_INOUT)]
    public static void TakeChange(Packet pkt)
    {
        var sub = pkt.read_byte();
        if (sub == MERCHANT_INOUT_SOLD)
            TakeSoldOutSlot(pkt);
        else if (sub == MERCHANT_INOUT_IN_VIEW)
            TakeStallsInView(pkt);
    }

    public static void TakePreview(Packet pkt)
    {
        const byte sells = 0, buys = 1;
        // An int for the price, a ushort for the count and a byte for TC: 4 + 2 + 1.
        const int priceSize = 7;
        if (pkt.read_byte() != Done)
            return;
        var ownerId = pkt.read_int();
        var kind = pkt.read_byte();
        var isPremium = pkt.read_byte() != 0;
        var items = ReadItems(pkt, isPremium ? ItemsInPremiumPreview : ItemsInPreview);
        // Must precede KnownStalls.Set, because StallDisplays.Of picks the preview's layout by the
        // premium mark.
        NotePremium(ownerId, isPremium);
        if (kind == buys)
            BuyingStalls.Set(ownerId, items);
        if (kind != sells)
            return;
        // Prices are read only if the whole set is there, 28 bytes for four items or 56 for eight;
        // otherwise the earlier ones stay.
        if (pkt.BytesLeft >= items.Length * priceSize)
            Main.m_StallFiyat82[ownerId] = [.. items.Select(item => new OnizFiyat82(item, pkt.read_int(), pkt.read_ushort(), pkt.read_byte() != 0))];
        // The null title leaves the owner's sign as it is.
        KnownStalls.Set(ownerId, null, AsSlots(items));
    }

    /// <summary>
    /// Stops when fewer than four bytes are left, and slots not reached stay 0, which means empty.
    /// With 10 bytes left and a count of 4, two ids are read and two stay 0.
    /// </summary>
    public static int[] ReadItems(Packet pkt, int count)
    {
        var items = new int[count];
        for (var i = 0; i < count && pkt.BytesLeft >= sizeof(int); i++)
            items[i] = pkt.read_int();
        return items;
    }

    /// <summary>
    /// Pads a preview with zeros to the full slot count. TakeSoldOutSlot relies on that length, as
    /// it writes to any slot below Slots.
    /// </summary>
    public static int[] AsSlots(int[] items)
    {
        Array.Resize(ref items, Slots);
        return items;
    }

    private static void NotePremium(int ownerId, bool isPremium) =>
        _ = isPremium ? Main.m_StallPremium25.Add(ownerId) : Main.m_StallPremium25.Remove(ownerId);

    private static void TakeOpenedStall(Packet pkt)
    {
        var (title, ownerId) = (ReadWireText16(pkt), pkt.read_int());
        NotePremium(ownerId, pkt.read_byte() != 0);
        var items = ReadItems(pkt, Slots);
        KnownStalls.Set(ownerId, title, items);
        // No prices are read from this message; the preview asked for here can bring them.
        Main.MsgSend_MerchantList25(ownerId);
        if (OwnStall.IsOwn(ownerId))
            OwnStall.Begin(title, items.Count(item => item != 0));
    }

    private static void TakeClosedStall(int ownerId)
    {
        KnownStalls.Remove(ownerId);
        if (OwnStall.IsOwn(ownerId))
            OwnStall.End();
    }

    private static void TakePurchase(Packet pkt)
    {
        if (Main.m_pUIMerchantBuy is { m_bVisible: true } window)
            window.OnBought(pkt.read_int(), pkt.read_short(), pkt.read_byte());
        Main.m_pUIInventory.Settle(); // what came does not tell whether it is bound
    }

    private static void TakeStallVisit(Packet pkt)
    {
        var result = pkt.read_short();
        // This answer carries a name, led by its length in one byte, in place of the offers.
        if (result == IsVisited)
            StallUi.Warn(Q7Lang.WireToGame(pkt.readString(pkt.read_byte())) + " is looking at this stall.");
        else if (result != Done)
            TellRefusedVisit();
        if (result != Done || Main.m_pUIMerchantBuy == null)
            return;
        var ownerId = pkt.read_int();
        // The spread reads all the records at once. It must not become lazy, because the flags
        // read further down, one byte per slot, follow the last record.
        ItemRecord[] offers = [.. Enumerable.Range(0, Slots).Select(_ => ItemRecord.ReadMerchant(pkt))];
        foreach (var offer in offers)
            Main.StoreUnique25(offer.Num, offer.Unique);
        Main.m_pUIMerchantBuy.Open(ownerId, Each(offer => (int)offer.Num), Each(offer => (int)offer.Count), Each(offer => offer.Dur),
            Each(offer => (int)offer.Price), Array.ConvertAll(offers, _ => pkt.read_byte() != 0),
            Array.ConvertAll(offers, offer => offer.Unique));

        int[] Each(Converter<ItemRecord, int> field) => Array.ConvertAll(offers, field);
    }

    public static void TellRefusedVisit() => StallUi.Warn(Q7Lang.L(
        "You cannot look at this stall now. Step closer, and close your own stall or trade first.",
        "Bu tezgâha şimdi bakamazsın. Yaklaş; kendi tezgâhın ya da takasın varsa önce onu kapat."));

    private static void TakeSoldOutSlot(Packet pkt)
    {
        var ownerId = pkt.read_int();
        // Read only to get to the slot behind it.
        pkt.read_ushort();
        var slot = pkt.read_byte();
        // Comes before the check below, so an open window is updated even for a stall that has no
        // record.
        EmptyForVisitor(ownerId, slot);
        if (slot >= Slots || !Main.m_OfflineStalls.TryGetValue(ownerId, out var items))
            return;
        // Changes the recorded array itself. Take two slots with the same item, priced 50 and 60,
        // of which the first sells: KnownStalls.PriceIn would give the remaining icon 50, but it
        // skips a blanked price and so finds 60. A preview has fewer prices than the stall has
        // slots, hence the check against their count.
        items[slot] = 0;

        // Prices go to the icons in their order, so another of this kind would get the sold one's.
        if (Main.m_StallFiyat82.TryGetValue(ownerId, out var prices) && slot < prices.Count)
            prices[slot] = default;
        KnownStalls.Set(ownerId, null, items);
    }

    // Somebody else may have dealt there while the player looks at it.
    private static void EmptyForVisitor(int ownerId, int slot)
    {
        // Goes by the owner's id alone, not by whether the window is visible.
        if (Main.m_pUIMerchantBuy is { } goods && goods.m_iMerchantID == ownerId)
            goods.OnBought(number: 0, left: 0, slot);
        if (Main.m_pUIBuyStoreInven25 is { } wishes && wishes.m_iMerchantID == ownerId)
            wishes.OnSold(slot, stillWanted: 0);
    }

    private static void TakeStallsInView(Packet pkt)
    {
        // Ends at the announced count or at the end of the packet, whichever comes first.
        for (int left = pkt.read_ushort(); left > 0 && pkt.rpos < pkt.size; left--)
        {
            var ownerId = pkt.read_int();
            pkt.read_byte();
            var isPremium = pkt.read_byte() != 0;
            // Asks only about stalls that are unknown or whose premium mark differs. TakePreview
            // then updates both, so the same notice does not ask again.
            if (!Main.m_OfflineStalls.ContainsKey(ownerId) || isPremium != Main.m_StallPremium25.Contains(ownerId))
                Main.MsgSend_MerchantList25(ownerId);
        }
    }
}
