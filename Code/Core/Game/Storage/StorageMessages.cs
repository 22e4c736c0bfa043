/*
 * Turns the server's storage packets into filled, visible windows. Each of the three packet
 * handlers reads a sub-code first: an opening leads to filling and showing a window, and a move's
 * result goes through TakeResult to the window's own receiver. A window is filled in a fixed
 * order: EnterWareHouseStateStart, then the items slot by slot, then EnterWareHouseStateEnd.
 * Packets are read front to back, so the order of the reads is part of the format. The clan's bank
 * also depends on s_clanRefusal: while it is set, the next opening answer refreshes the bank
 * instead of opening it.
 */
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>What the server says about the three storages: the warehouse, the VIP storage and the clan's bank.</summary>
internal static class StorageMessages
{
    /// <summary>
    /// The clan's bank uses WarehouseSlots too. Fill reads exactly this many records without
    /// looking at the packet's length, so a wrong number would shift whatever is read next.
    /// </summary>
    private const int WarehouseSlots = 192, VipStorageSlots = 48;
    /// <summary>
    /// Compared with the byte behind the sub-code in all three openings; any other value is a
    /// refusal.
    /// </summary>
    private const byte StorageOpens = 1;
    private const uint StorageRefusalColor = 0xFFFF3B3B, StorageToastColor = 0xFFFF6B5B;

    // Why a move at the clan's bank was refused, unless its new list, which has been asked for, tells another reason.
    private static string? s_clanRefusal;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [GameMessage(Packets.WIZ_WAREHOUSE)]
    public static void Take(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case Packets.WAREHOUSE_OPEN:
                TakeOpened(pkt);
                break;
            case Packets.WAREHOUSE_REQ:
                // Kept until the opening answer arrives, where TakeOpened hands it to the window
                // as its keeper; -1 when nobody is being spoken to.
                Main.m_iNpcEventID25 = Main.SpokenTo?.IDNumber() ?? -1;
                if (!Main.m_pUIInn.Open25())
                    Main.m_pUIInn.SetVisible(true);
                break;
            case var sub:
                TakeResult(Main.m_pUIWareHouseDlg, sub, pkt);
                break;
        }
    }

    /// <summary>
    /// Drops the list while the warehouse is visible, so a second answer cannot refill it under the
    /// player's hand. The keeper must be in m_iNpcEventID25 by now.
    /// </summary>
    public static void TakeOpened(Packet pkt)
    {
        if (Main.m_pUIWareHouseDlg.m_bVisible)
            return;
        if (pkt.read_byte() != StorageOpens)
        {
            Main.MsgOutput(Q7Lang.L("The storage cannot be opened here. Ask an innkeeper.", "Depo burada açılamaz. Bir hancıya sor."), StorageRefusalColor);
            return;
        }
        Main.m_pUIWareHouseDlg.m_iNpcID = Main.m_iNpcEventID25;
        Main.m_pUIWareHouseDlg.EnterWareHouseStateStart(pkt.read_int());
        Fill(Main.m_pUIWareHouseDlg, WarehouseSlots, pkt);
        Show(Main.m_pUIWareHouseDlg);
    }

    /// <summary>
    /// TakeResult has the first look. When it returns false the packet still stands right behind
    /// the sub-code, which is where TakePasswordReply begins to read.
    /// </summary>
    [GameMessage(Packets.WIZ_VIPWAREHOUSE)]
    public static void TakeVip(Packet pkt)
    {
        var sub = pkt.read_byte();
        if (sub == Packets.WAREHOUSE_OPEN)
            OpenVipStorage(pkt);
        else if (!TakeResult(Main.m_pUIVipWare25, sub, pkt))
            StorageRequests.TakePasswordReply(sub, pkt);
    }

    /// <summary>
    /// An opening answer has three ways to go: a renewal when a reason is waiting, a fresh opening
    /// when the bank is hidden, and otherwise it is ignored.
    /// </summary>
    [GameMessage(Packets.WIZ_PVORL_CLAN)]
    public static void TakeClan(Packet pkt)
    {
        var sub = pkt.read_byte();
        if (sub != Packets.WAREHOUSE_OPEN)
        {
            TakeResult(Main.m_pUIClanWare25, sub, pkt);
            if (sub == Packets.WAREHOUSE_OUTPUT)
                Main.m_pUIInventory.EsitlemeIste82(); // the bank's records do not tell what is bound; the next item need not wait for that
        }
        else if (s_clanRefusal != null)
            TakeRenewedBank(pkt);
        else if (!Main.m_pUIClanWare25.m_bVisible)
            OpenClanBank(pkt);
    }

    /// <summary>Asks for the clan's bank anew after a refusal, and then tells the reason.</summary>
    public static void RenewClanBank(string usualReason)
    {
        // Set before the request goes out, because TakeClan tells a renewal from an opening by
        // this field alone. If two renewals overlap, the later reason wins, the first answer uses
        // it up and the second finds null and a visible bank, so it is dropped.
        s_clanRefusal = usualReason;
        StorageRequests.AskForClanBank(Main.m_pUIClanWare25.m_iNpcID);
    }

    /// <summary>Looks into the open clan bank again, for nobody tells what other members do there.</summary>
    public static void FollowClanBank()
    {
        // A renewal already on its way brings the same list, and a second one would overwrite the
        // reason it has to tell.
        if (s_clanRefusal == null)
            RenewClanBank("");
    }

    /// <summary>Opens an open warehouse anew, for something has come into it by another way than its window.</summary>
    public static void RenewWarehouse()
    {
        if (!Main.m_pUIWareHouseDlg.m_bVisible)
            return;
        // Must come before the new request, since TakeOpened ignores a list for a window that is
        // still visible.
        Main.m_pUIWareHouseDlg.LeaveWareHouseState();
        Main.m_pUIInn.MsgSend_OpenWareHouse();
    }

    // False, and nothing is read, for a sub-code that answers no move.
    private static bool TakeResult(CUIWareHouseDlg storage, byte sub, Packet pkt)
    {
        Action<int>? take = sub switch
        {
            Packets.WAREHOUSE_INPUT => storage.ReceiveResultToWareMsg,
            Packets.WAREHOUSE_OUTPUT => storage.ReceiveResultFromWareMsg,
            Packets.WAREHOUSE_MOVE => storage.ReceiveResultWareToWareMsg,
            Packets.WAREHOUSE_INVENMOVE => storage.ReceiveResultInvToInvMsg,
            _ => null,
        };
        // With no receiver the argument is not evaluated either, so the byte stays in the packet
        // for the caller.
        take?.Invoke(pkt.read_byte());
        return take != null;
    }

    /// <summary>
    /// The record's position is its slot, so empty slots have records as well. Call it between
    /// EnterWareHouseStateStart and EnterWareHouseStateEnd.
    /// </summary>
    private static void Fill(CUIWareHouseDlg storage, int slots, Packet pkt)
    {
        for (var slot = 0; slot < slots; slot++)
        {
            var item = ItemRecord.ReadWarehouse(pkt);
            Main.StoreUnique25(item.Num, item.Unique);
            storage.AddItemInWare(item.Num, item.Dur, OwnItems.CountOf(item), slot);
            // AddItemInWare does not take these three, so they are set on the stored item
            // afterwards, if the slot holds one. A unique with Id 0 is stored as null.
            if (storage.Stored(slot) is { } stored)
                (stored.byFlag25, stored.pUnique25, stored.Expires) = (item.Flag, item.Unique.Id != 0 ? item.Unique : null, item.Expire);
        }
    }

    private static void Show(CUIWareHouseDlg storage, bool keepsInventory = false, bool keepsSkillTree = false)
    {
        storage.SetVisible(true);
        // The command toggles, so without the check for visibility it would open a closed
        // inventory.
        if (!keepsInventory && Main.m_pUIInventory.m_bVisible)
            Main.CommandToggleUIInventory();
        if (!keepsSkillTree && Main.m_pUISkillTreeDlg.m_bVisible)
            Main.m_pUISkillTreeDlg.Close();
        storage.EnterWareHouseStateEnd();
    }

    private static void OpenVipStorage(Packet pkt)
    {
        const int unusedBytes = 15;
        var (storage, result) = (Main.m_pUIVipWare25, pkt.read_byte());
        // A refusal is told even while the storage is visible; only the filling is skipped then.
        if (result != StorageOpens)
            TellVipRefusal(result);
        if (result != StorageOpens || storage.m_bVisible)
            return;
        // Two flags, four bytes of expiry and 15 skipped bytes, 21 in all, lie between the result
        // and the first record.
        var hasPassword = pkt.read_byte() != 0;
        var isKeyActive = pkt.read_byte() != 0;
        var keyExpiry = pkt.read_uint();
        pkt.rpos += unusedBytes;
        // Compact needs both the wish noted with the request and an inventory that is still
        // visible. The wish is cleared next, so it cannot carry over to a later opening.
        var isCompact = storage.m_bCompact25 = CUIWareHouseDlg.s_bOpenCompact25 && Main.m_pUIInventory.m_bVisible;
        CUIWareHouseDlg.s_bOpenCompact25 = false;
        storage.EnterWareHouseStateStart(0);
        Fill(storage, VipStorageSlots, pkt);
        Show(storage, keepsInventory: isCompact, keepsSkillTree: true);
        storage.VipState25(hasPassword, isKeyActive, keyExpiry);
        if (isCompact)
            storage.EnterCompact25();
    }

    private static void TellVipRefusal(byte result)
    {
        const int noKey = 21, noKeyText = 1674, refusedText = 1656;
        // The added hint belongs to the second branch alone: 21 gives text 1674 with the hint,
        // every other result gives text 1656 without it.
        var text = result != noKey ? CUIWareHouseDlg.Text25(refusedText) : CUIWareHouseDlg.Text25(noKeyText)
            + Q7Lang.L(" Activate a [VIP] Storage Key at the Inn Hostess.", " [VIP] Depo Anahtarı'nı Han Hanımı'nda etkinleştir.");
        Main.MsgOutputBilgi(text, StorageRefusalColor);
        UiHostLink.Current?.Toast(Q7Lang.Plain(text), StorageToastColor);
    }

    private static void OpenClanBank(Packet pkt)
    {
        if (IsClanBankRefused(pkt))
            return;
        Main.m_pUIClanWare25.m_iNpcID = Main.m_iNpcEventID25;
        FillClanBank(ReadClanBank(pkt));
        Show(Main.m_pUIClanWare25);
    }

    // The player is told why.
    private static bool IsClanBankRefused(Packet pkt)
    {
        const int noPremium = 2;
        // This read moves the packet on, so call it once per answer and before ReadClanBank, which
        // expects the money next.
        var result = pkt.read_byte();
        if (result == StorageOpens)
            return false;
        Main.MsgOutput(result == noPremium
            ? Q7Lang.L("The clan bank needs an active clan premium.", "Klan bankası için klanın premiumu etkin olmalı.")
            : Q7Lang.L("The clan bank cannot be opened.", "Klan bankası açılamadı."), StorageRefusalColor);
        return true;
    }

    /// <summary>
    /// Each record is 4 + 2 + 2 bytes read and 9 skipped, 17 together. A short packet ends the loop
    /// early and leaves the remaining slots at zero: with 40 bytes behind the money, two slots are
    /// filled and 6 bytes stay unread.
    /// </summary>
    private static BankList ReadClanBank(Packet pkt)
    {
        const int recordBytes = 17, unusedBytes = 9;
        var (money, slots) = (pkt.read_int(), new (uint Item, short Durability, int Count)[WarehouseSlots]);
        for (var slot = 0; slot < WarehouseSlots && pkt.BytesLeft >= recordBytes; slot++)
        {
            slots[slot] = (pkt.read_uint(), pkt.read_short(), pkt.read_ushort());
            pkt.rpos += unusedBytes;
        }
        return new BankList(money, slots);
    }

    /// <summary>
    /// Serves the first opening and the renewal; both callers must follow it with
    /// EnterWareHouseStateEnd, the first through Show.
    /// </summary>
    private static void FillClanBank(BankList list)
    {
        Main.m_pUIClanWare25.EnterWareHouseStateStart(list.Money);
        foreach (var (slot, (item, durability, count)) in list.Slots.Index())
            Main.m_pUIClanWare25.AddItemInWare(item, durability, count, slot);
    }

    // A list that brings nothing new leaves the icons alone: the player may have one in his hand.
    private static void TakeRenewedBank(Packet pkt)
    {
        var (bank, refusal) = (Main.m_pUIClanWare25, s_clanRefusal!);
        // Cleared ahead of every return below; otherwise the next opening answer would be taken
        // for a renewal as well.
        s_clanRefusal = null;
        if (!bank.m_bVisible)
            return;
        if (IsClanBankRefused(pkt))
        {
            bank.LeaveWareHouseState(); // the player is no longer in the clan, or has walked away
            return;
        }
        if (refusal.Length == 0 && CQ7UIBase.s_bWaitFromServer)
            return; // it does not know of the move that shows already
        // Comes before Holdings is asked, so the comparison starts from the bank with the
        // unfinished move taken back. The page is noted too, and shown again after a refill.
        CUIWareHouseDlg.TakeBackMove();
        var (list, before, page) = (ReadClanBank(pkt), bank.Holdings(), bank.m_iCurPage);
        if (!before.SequenceEqual(list.Holdings))
        {
            FillClanBank(list);
            bank.EnterWareHouseStateEnd();
            bank.ShowPage25(page);
        }
        // If the refill changed what the window holds, that explains the refusal better than the
        // usual reason. Otherwise the usual reason stands, and one of length zero prints nothing.
        if (!bank.Holdings().SequenceEqual(before))
            refusal = Q7Lang.L("Another member has changed the clan bank. You now see its new contents.", "Başka bir üye klan bankasını değiştirdi. Şimdi yeni hâlini görüyorsun.");
        if (refusal.Length > 0)
            Main.MsgOutput(refusal, StorageRefusalColor);
    }

    /// <summary>
    /// Also called before a fresh opening: with an old reason left over, its list would go to
    /// TakeRenewedBank, which returns at once for a hidden bank, and nothing would open.
    /// </summary>
    [Reset(Lifetime.Character)]
    public static void ForgetRefusal() => s_clanRefusal = null;

    /// <summary>
    /// Holdings puts the money first under item 0: 500 coins and three of item 7 in the first slot
    /// begin (0, 500), (7, 3). Durability is left out, so a change in it alone does not count as
    /// news.
    /// </summary>
    private sealed record BankList(int Money, (uint Item, short Durability, int Count)[] Slots)
    {
        /// <summary>As <see cref="CUIWareHouseDlg.Holdings"/> gives them.</summary>
        public IEnumerable<(uint, int)> Holdings => Slots.Select(slot => (slot.Item, slot.Count)).Prepend((0u, Money));
    }
}
