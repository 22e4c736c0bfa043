/*
 * Runs the purchase in the browser, from the button to the bag that comes back. TakeButton asks
 * the server, Take receives its answer, and TakeStoreOpen opens the site or falls back to the
 * store in the game. Close tells the server that the window is shut, and the server's closing
 * packet then replaces the whole bag. Load has to run first, as it makes the shopping mall and the
 * warning window.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The store in the browser. What is bought there arrives when its window in the game is closed.</summary>
internal static class WebStore
{
    private const byte WebStoreClose = 2;
    private const int WebStoreRecordBytes = 15;
    private const byte WebStoreOpen = Packets.STORE_OPEN;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>False when there is no site, or the content has no window for it.</summary>
    public static bool Open()
    {
        // Both are tested before anything opens, so that on false the caller can still open
        // another store.
        if (Main.m_pUIPowerUp25 is not { } window || !GameSite.Exists)
            return false;
        // The character's name is escaped because it goes into the query of an address, where a
        // space or an ampersand would break it.
        window.Open25(
            GameSite.Address($"{GameSite.Store}?char={Uri.EscapeDataString(Q7Lang.Plain(s_pPlayer?.IDString()))}"),
            Q7Lang.L(
                "The Power-Up Store opened in your browser. Purchased items arrive in your bag when you close this window.",
                "Power-Up Store tarayıcınızda açıldı. Satın aldıklarınız bu pencereyi kapatınca çantanıza gelir."));
        return true;
    }

    /// <summary>Asks the server to open the store, after a warning where the content has one.</summary>
    public static void TakeButton()
    {
        const int warning = 10507;
        if (Main.m_pUIShoppingMall == null && Main.m_pUIPowerUp25 == null)
            return;
        // With a warning window the request waits for its OK button, which Load binds to the same
        // MsgSend_StoreOpen. Without one it is sent at once.
        if (Main.m_pUIStoreWarning != null)
            Main.m_pUIStoreWarning.Open(CUIWareHouseDlg.Text25(warning));
        else
            Main.MsgSend_StoreOpen();
    }

    public static void Close()
    {
        Send(Main.Request(Packets.WIZ_SHOPPING_MALL).U8(WebStoreClose));
        Main.m_pUIInventory.ExpectList();
    }

    /// <summary>Takes the whole bag: a slot without a record is empty.</summary>
    public static void TakeClosing(Packet pkt)
    {
        var bag = new __IconItemSkill?[CUIInventory.BagSlots];
        // Stops at the end of the bag or when less than a full record is left, so a record cut
        // short is not read. The slots after that stay null and count as empty.
        for (var slot = 0; slot < bag.Length && pkt.BytesLeft >= WebStoreRecordBytes; slot++)
        {
            // Only 4 + 2 + 2 of the 15 bytes are used. The position is set to the start of the
            // next record, which skips the other seven.
            var next = pkt.rpos + WebStoreRecordBytes;
            var number = pkt.read_uint();
            var durability = pkt.read_short();
            var count = pkt.read_ushort();
            // The record has durability before count, but this call takes the count first.
            bag[slot] = MakeInvIcon25(number, count, durability);
            pkt.rpos = next;
        }
        Main.m_pUIInventory.ReplaceInventory25(bag, hasFlags: false);
        Main.m_pUIInventory.Settle(); // its records do not tell what is sealed, bound or rented
    }

    public static void Load(__TABLE_UI_RESRC row, int width, int height)
    {
        Main.m_pUIShoppingMall = Main.OfflineLoadWindowB<CUIShoppingMall>(row.szShopMall, width, height, Q7UIDef.UISTYLE_SHOW_ME_ALONE);
        var warning = new CUIOfflineDlgB(editId: "");
        Main.m_pUIStoreWarning = Main.OfflineLoadWindowB(warning, row.szMsgBoxOkCancel, width, height, Q7UIDef.UISTYLE_USER_MOVE_HIDE);
        // The window is null where the layout could not be loaded, and TakeButton then goes on
        // without a warning.
        Main.m_pUIStoreWarning?.OnOk = Main.MsgSend_StoreOpen;
        ChatCommandWords.Register(COffline2622PowerUpStore.Open25, "powerup", "guclendirme", "güçlendirme");
        // The window is looked up when the word is typed, so a mall that is missing does nothing.
        ChatCommandWords.Register(() => Main.m_pUIShoppingMall?.Open(), "mall", "carsi", "çarşı");
    }

    [GameMessage(Packets.WIZ_SHOPPING_MALL)]
    public static void Take(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case WebStoreOpen: TakeStoreOpen(pkt.read_short()); break;
            case WebStoreClose: TakeClosing(pkt); break;
            case Mail25.STORE_LETTER25: Main.MsgRecv_Letter25(pkt); break;
        }
    }

    private static void TakeStoreOpen(short result)
    {
        const short opens = 1;
        // Only 1 opens the store. Any other result, known or not, ends in a message, with 10505
        // for those that have no text of their own.
        if (result != opens)
            Main.MsgOutput(
                OfflineUI.Text(result switch { -2 or -9 => 10501, -3 => 10502, -4 => 10503, -7 => 10504, -8 => 10714, _ => 10505 }), LineColor.Loss);
        else if (!Open())
            StoreRequests.OpenFlash();
    }
}
