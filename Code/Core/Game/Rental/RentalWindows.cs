/*
 * Loads the rental windows, connects their clicks to handlers and takes the server's rental
 * messages. Requests leave through Ask; the answers come in at Take, which opens the NPC menu or
 * passes on to TakeAnswer, and from there to the player's own list, the board, or a result code.
 * Two static fields tie requests to answers: s_rented holds back a repeated click on the board,
 * and s_isRefresh marks a list that follows a finished action and must not open a closed window.
 * Offering an item is left to Lending, which uses Ask, Confirm and TellError from here.
 */
using System.Globalization;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.RentalTexts;

namespace Velquor.Core;

/// <summary>The rental's windows and answers: its NPC, the board of what can be rented, and what the player has lent.</summary>
internal static class RentalWindows
{
    public const byte RentalItems = 2;

    private const short RentalDone = 1;
    /// <summary>
    /// NoKey is also the key of an empty cell.
    /// </summary>
    private const int RentalListCells = 18, NoKey = -1;
    private const string CancelButton = "btn_regist_cancel";

    // What the player has asked for on the board
    private static int s_rented = NoKey;

    // The next list only shows what has changed: the player may have closed its window since he asked.
    private static bool s_isRefresh;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void Load(__TABLE_UI_RESRC row, int width, int height)
    {
        const int FirstBoardCell = 100, Bag = CUIInventory.BagSlots;
        // The NPC menu has no cells, only buttons.
        Main.m_pUIRentalNpc = Load(new CUIRentalGrid([]) { OnButton = TakeNpcButton }, row.szRentalNpc);
        foreach (var unused in (string[])["btn_04", "btn_05", "text_04", "text_05"])
            COffline2622Window.Show(Main.m_pUIRentalNpc, unused, false);
        // The order of these ids fixes the cell numbers that Lending uses: bag cells from 0, then
        // the item to lend, then the voucher. The labels follow the same order.
        Main.m_pUIRentalEntry =
            Load(new CUIRentalGrid([.. Ids("", 0, Bag), .. Ids("area_item_", 0, 2)], [.. Ids("t", 0, Bag), .. Ids("text_item_", 0, 2)])
        {
            OnButton = Lending.TakeButton,
            OnCell = Lending.ClickCell,
            ActionOfCell = Lending.ActionOfCell,
        }, row.szRentalEntry);
        // The areas are n100 to n117 and the labels nt100 to nt117.
        Main.m_pUIRentalBoard = Load(new CUIRentalGrid(Ids("n", FirstBoardCell, RentalListCells), Ids("nt", FirstBoardCell, RentalListCells))
        {
            OnButton = TakeBoardButton,
            OnCell = (_, cell) => Rent(cell.Key),
        }, row.szRentalTransaction);
        // The format "00" pads the numbers: area00 to area17.
        Main.m_pUIRentalMine = Load(new CUIRentalGrid(Ids("area", 0, RentalListCells, "00"))
        {
            OnButton = TakeMineButton,
            OnCell = ChooseLent,
            IsTapped = true,
        }, row.szRentalItem);
        Main.m_pUIRentalCount = Load(new CUIOfflineDlgB("crell", "text_notice") { OnOk = Lending.TakeFee }, row.szRentalCnt);
        // It has no OnOk yet, as Confirm sets one for each question.
        Main.m_pUIRentalMsg = Load(new CUIOfflineDlgB("", "text_explanation01"), row.szRentalMsg);

        T? Load<T>(T window, string layout) where T : CQ7UIBase =>
            Main.OfflineLoadWindowB(window, layout, width, height, Q7UIDef.UISTYLE_USER_MOVE_HIDE);
    }

    /// <summary>Sends a request, with its argument unless that is negative.</summary>
    public static void Ask(byte operation, int argument = -1)
    {
        // A list that the player asks for himself may open its window, so an earlier mark is
        // dropped. Whoever wants a quiet refresh must set the mark after this call.
        s_isRefresh = false;
        var request = Main.Request(Packets.WIZ_RENTAL).U8(RentalItems).U8(operation);
        // Key 0 is a valid argument and is sent; the default -1 leaves the field out of the
        // packet.
        Send((short)argument >= 0 ? request.U16((ushort)argument) : request);
    }

    [GameMessage(Packets.WIZ_RENTAL)]
    public static void Take(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case RentalItems:
                TakeAnswer(pkt.read_byte(), pkt);
                break;
            // The guard itself reads the result from the packet. When it is not RentalDone, the
            // next case takes over and must not read it again.
            case Packets.RENTAL_NPC when pkt.read_short() == RentalDone:
                Main.m_pUIRentalNpc?.SetVisible(true);
                break;
            case Packets.RENTAL_NPC:
                TellError(Closed);
                break;
        }
    }

    public static void TextOf(uint id, params ReadOnlySpan<object?> args) => Main.MsgOutput(fmt.format_text_resource(id, args), LineColor.Yellow);

    public static void TellError(uint id) => Main.MsgOutput(fmt.format_text_resource(id), LineColor.Loss);

    public static void TakeNpcButton(CUIRentalGrid menu, string id)
    {
        // This button only gives a message and leaves the menu open; the others close it.
        if (id == "btn_02")
        {
            TellError(Closed);
            return;
        }
        menu.SetVisible(false);
        if (id == "btn_00")
            Lending.Open();
        else if (id == "btn_01")
            Ask(Packets.RENTAL_REPORT);
    }

    public static void TakeMineButton(CUIRentalGrid mine, string id)
    {
        // Kept in a local, so the question cancels the rental that it names even if another is
        // chosen while it is open.
        var key = Main.m_iRentalCancelIndex;
        if (id != CancelButton)
        {
            // Any other button closes the window.
            mine.SetVisible(false);
        }
        else if (mine.m_Cells.Find(cell => cell.Item != null && cell.Key == key) is { } chosen)
        {
            Confirm(fmt.format_text_resource(AskCancel, CUITransactionDlg.GetItemName(chosen.Item)), fmt.format_text_resource(VoucherIsLost),
                () => Ask(Packets.RENTAL_ITEM_CANCEL, key));
        }
        else
        {
            TellError(NoneChosen);
        }
    }

    // A finger has chosen what it wants back.
    private static void ChooseLent(CUIRentalGrid mine, CUIRentalGrid.Cell cell)
    {
        Main.m_iRentalCancelIndex = cell.Key;
        if (COfflineUI.Mobil25)
            TakeMineButton(mine, CancelButton);
    }

    /// <summary>
    /// One window serves both the offer and the cancelling, so the remark and the action are
    /// replaced before it opens.
    /// </summary>
    public static void Confirm(string question, string remark, Action onOk)
    {
        COffline2622Window.Text(Main.m_pUIRentalMsg, "text_explanation02", remark);
        Main.m_pUIRentalMsg?.OnOk = onOk;
        Main.m_pUIRentalMsg?.Open(question);
    }

    // Once until the answer comes.
    private static void Rent(int key)
    {
        // A second click on the same item is dropped while its request is open; another item may
        // still be asked for.
        if (key == s_rented)
            return;
        s_rented = key;
        Ask(Packets.RENTAL_LEND, key);
    }

    private static void TakeBoardButton(CUIRentalGrid board, string id)
    {
        if (id == "btn_close")
            board.SetVisible(false);
    }

    private static void TakeAnswer(byte operation, Packet pkt)
    {
        // Two operations bring lists; the rest begin with a result code.
        if (operation == Packets.RENTAL_ITEM_CHECK)
            TakeOwnRentals(pkt);
        else if (operation == Packets.RENTAL_REPORT)
            TakeBoard(pkt);
        else
            TakeResult(operation, pkt.read_short());
    }

    private static void TakeResult(byte operation, short result)
    {
        // Success or failure, the request is over, and the same item may be clicked again.
        if (operation == Packets.RENTAL_LEND)
            s_rented = NoKey;
        // Cases are tried from the top, so the RentalDone case of an operation must stand before
        // its general one.
        switch (operation, result)
        {
            case (Packets.RENTAL_REGISTER, RentalDone):
                TextOf(RentalTexts.Registered);
                Main.m_pUIRentalEntry?.SetVisible(false);
                break;
            case (Packets.RENTAL_REGISTER, _):
                TellError(OfRefusal(result));
                break;
            case (Packets.RENTAL_LEND, RentalDone):
                TextOf(Rented);
                s_isRefresh = true; // the board follows by itself
                Main.m_pUIInventory.Settle(); // what came does not tell that it is rented
                break;
            case (Packets.RENTAL_LEND, -1 or -2):
                TellError(result == -1 ? NotRented : CannotTake);
                break;
            case (Packets.RENTAL_ITEM_CANCEL, RentalDone):
                TextOf(Cancelled);
                Main.m_pUIInventory.Settle(); // what came back does not tell whether it was bound
                // Ask clears the refresh mark, so the mark is set after it. In the other order the
                // new list would open a window that the player has closed.
                Ask(Packets.RENTAL_ITEM_CHECK);
                s_isRefresh = true;
                break;
            case (Packets.RENTAL_ITEM_CANCEL, _):
                TellError(result == -1 ? StillRented : NotCancelled);
                break;
        }
    }

    private static void TakeOwnRentals(Packet pkt)
    {
        // Two numbers of 4 bytes, a key of 2 and a single byte make 11.
        const int RecordBytes = 11;
        if (Main.m_pUIRentalMine is not { } mine)
            return;
        var records =
            pkt.ReadRows(pkt.read_byte(), RecordBytes, row => (Key: row.read_short(), Item: row.read_uint(), row.read_uint(), row.read_byte()));
        if (IsUnwanted(mine))
            return;
        mine.ClearCells();
        // Cells past the last record stay empty from the clearing, and SetCell ignores records
        // beyond the last cell.
        foreach (var (cell, record) in records.Index())
            mine.SetCell(cell, MakeInvIcon25(record.Item, 1, 0), record.Key, "");
        // An empty list closes an open window without a word; the message comes only when the
        // window was not open.
        if (records.Count > 0 || mine.m_bVisible)
            mine.SetVisible(records.Count > 0);
        else
            TellError(NoneLent);
    }

    private static void TakeBoard(Packet pkt)
    {
        // The fixed fields take 2 + 4 + 2 + 4 + 1 = 13 bytes, and the text at the end counts for
        // at least 2.
        const int ShortestRecord = 15;
        if (Main.m_pUIRentalBoard is not { } board)
            return;
        var records = pkt.ReadRows(pkt.read_byte(), ShortestRecord, row =>
            (Key: row.read_short(), Item: row.read_uint(), Durability: row.read_short(), Fee: row.read_uint(), Hours: row.read_byte(), ReadText16(row)));
        // A new list gives new keys, so an old request must not block a click. This comes before
        // the return below, so it also happens when the board stays closed.
        s_rented = NoKey;
        if (IsUnwanted(board))
            return;
        board.TakeNewMeaning();
        board.ClearCells();
        foreach (var (cell, record) in records.Index())
        {
            var item = MakeInvIcon25(record.Item, 1, record.Durability);
            item?.Terms = PeriodText(record.Hours);
            // The label under the item is its fee; the key is what Rent sends back.
            board.SetCell(cell, item, record.Key, record.Fee.ToString(CultureInfo.InvariantCulture));
        }
        if (records.Count > 0)
            board.SetVisible(true);
        else
            TellError(EmptyBoard);
    }

    /// <summary>
    /// Reading the mark also clears it, so it holds for one list only. A refresh is dropped if its
    /// window is closed, while a list that was asked for is always shown.
    /// </summary>
    private static bool IsUnwanted(CUIRentalGrid window)
    {
        var isRefresh = s_isRefresh;
        s_isRefresh = false;
        return isRefresh && !window.m_bVisible;
    }

    /// <summary>
    /// Without this a request left open by one character would block the same key for the next.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ResetBoard() => (s_rented, s_isRefresh) = (NoKey, false);
}
