using System.Globalization;
using static Velquor.Core.RentalTexts;

namespace Velquor.Core;

// The rental's windows and answers: its NPC, the board of what can be rented, and what the player has lent.
public partial class CGameProcMain
{
    private const byte RentalItems = 2;
    private const short RentalDone = 1;
    private const int RentalListCells = 18;

    public CUIRentalGrid? m_pUIRentalNpc, m_pUIRentalEntry, m_pUIRentalBoard, m_pUIRentalMine;
    public CUIOfflineDlgB? m_pUIRentalCount, m_pUIRentalMsg;

    /// <summary>The key of the chosen one of the own rentals; -1 for none.</summary>
    public int m_iRentalCancelIndex = -1;

    /// <summary>Ids of a prefix and rising numbers.</summary>
    public static string[] Ids(string prefix, int first, int count, string? format = null) =>
        [.. Enumerable.Range(first, count).Select(number => prefix + number.ToString(format, CultureInfo.InvariantCulture))];

    public void OfflineInitRentalUI(__TABLE_UI_RESRC row, int width, int height)
    {
        const int FirstBoardCell = 100, Bag = CUIInventory.BagSlots;
        m_pUIRentalNpc = Load(new CUIRentalGrid([]) { OnButton = OfflineRentalNpcButton }, row.szRentalNpc);
        foreach (var unused in (string[])["btn_04", "btn_05", "text_04", "text_05"])
            COffline2622Window.Show(m_pUIRentalNpc, unused, false);
        m_pUIRentalEntry =
            Load(new CUIRentalGrid([.. Ids("", 0, Bag), .. Ids("area_item_", 0, 2)], [.. Ids("t", 0, Bag), .. Ids("text_item_", 0, 2)])
        {
            OnButton = OfflineRentalEntryButton,
            OnCell = OfflineRentalEntryCell,
        }, row.szRentalEntry);
        m_pUIRentalBoard = Load(new CUIRentalGrid(Ids("n", FirstBoardCell, RentalListCells), Ids("nt", FirstBoardCell, RentalListCells))
        {
            OnButton = OnRentalBoardButton,
            OnCell = (_, cell) => MsgSend_Rental(Packets.RENTAL_LEND, cell.Key),
        }, row.szRentalTransaction);
        m_pUIRentalMine = Load(new CUIRentalGrid(Ids("area", 0, RentalListCells, "00"))
        {
            OnButton = OfflineRentalMineButton,
            OnCell = (_, cell) => m_iRentalCancelIndex = cell.Key,
        }, row.szRentalItem);
        m_pUIRentalCount = Load(new CUIOfflineDlgB("crell", "text_notice") { OnOk = OfflineRentalFeeEntered }, row.szRentalCnt);
        m_pUIRentalMsg = Load(new CUIOfflineDlgB("", "text_explanation01"), row.szRentalMsg);

        T? Load<T>(T window, string layout) where T : CQ7UIBase => OfflineLoadWindowB(window, layout, width, height, Q7UIDef.UISTYLE_USER_MOVE_HIDE);
    }

    /// <summary>Sends a request, with its argument unless that is negative.</summary>
    public void MsgSend_Rental(byte operation, int argument = -1)
    {
        var request = Request(Packets.WIZ_RENTAL).U8(RentalItems).U8(operation);
        Send((short)argument >= 0 ? request.U16((ushort)argument) : request);
    }

    public void OfflineMsgRecv_Rental(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case RentalItems:
                TakeRentalAnswer(pkt.read_byte(), pkt);
                break;
            case Packets.RENTAL_NPC when pkt.read_short() == RentalDone:
                m_pUIRentalNpc?.SetVisible(true);
                break;
            case Packets.RENTAL_NPC:
                RentalError(Closed);
                break;
        }
    }

    public void RentalText(uint id, params ReadOnlySpan<object?> args) => MsgOutput(fmt.format_text_resource(id, args), LineColor.Yellow);

    public void RentalError(uint id) => MsgOutput(fmt.format_text_resource(id), LineColor.Loss);

    public void OfflineRentalNpcButton(CUIRentalGrid menu, string id)
    {
        if (id == "btn_02")
        {
            RentalError(Closed);
            return;
        }
        menu.SetVisible(false);
        if (id == "btn_00")
            OfflineRentalOpenEntry();
        else if (id == "btn_01")
            MsgSend_Rental(Packets.RENTAL_REPORT);
    }

    public void OfflineRentalMineButton(CUIRentalGrid mine, string id)
    {
        var key = m_iRentalCancelIndex;
        if (id != "btn_regist_cancel")
        {
            mine.SetVisible(false);
        }
        else if (mine.m_Cells.Find(cell => cell.Item != null && cell.Key == key) is { } chosen)
        {
            ConfirmRental(fmt.format_text_resource(AskCancel, CUITransactionDlg.GetItemName(chosen.Item)), fmt.format_text_resource(VoucherIsLost),
                () => MsgSend_Rental(Packets.RENTAL_ITEM_CANCEL, key));
        }
        else
        {
            RentalError(NoneChosen);
        }
    }

    private static void OnRentalBoardButton(CUIRentalGrid board, string id)
    {
        if (id == "btn_close")
            board.SetVisible(false);
    }

    private void ConfirmRental(string question, string remark, Action onOk)
    {
        COffline2622Window.Text(m_pUIRentalMsg, "text_explanation02", remark);
        m_pUIRentalMsg?.OnOk = onOk;
        m_pUIRentalMsg?.Open(question);
    }

    private void TakeRentalAnswer(byte operation, Packet pkt)
    {
        if (operation == Packets.RENTAL_ITEM_CHECK)
            TakeOwnRentals(pkt);
        else if (operation == Packets.RENTAL_REPORT)
            TakeRentalBoard(pkt);
        else
            TakeRentalResult(operation, pkt.read_short());
    }

    private void TakeRentalResult(byte operation, short result)
    {
        switch (operation, result)
        {
            case (Packets.RENTAL_REGISTER, RentalDone):
                RentalText(RentalTexts.Registered);
                m_pUIRentalEntry?.SetVisible(false);
                break;
            case (Packets.RENTAL_REGISTER, _):
                RentalError(OfRefusal(result));
                break;
            case (Packets.RENTAL_LEND, RentalDone):
                RentalText(Rented);
                break;
            case (Packets.RENTAL_LEND, -1 or -2):
                RentalError(result == -1 ? NotRented : CannotTake);
                break;
            case (Packets.RENTAL_ITEM_CANCEL, RentalDone):
                RentalText(Cancelled);
                m_pUIInventory.Settle(); // what came back does not tell whether it was bound
                MsgSend_Rental(Packets.RENTAL_ITEM_CHECK);
                break;
            case (Packets.RENTAL_ITEM_CANCEL, _):
                RentalError(result == -1 ? StillRented : NotCancelled);
                break;
        }
    }

    private void TakeOwnRentals(Packet pkt)
    {
        const int RecordBytes = 11;
        if (m_pUIRentalMine is not { } mine)
            return;
        var records =
            pkt.ReadRows(pkt.read_byte(), RecordBytes, row => (Key: row.read_short(), Item: row.read_uint(), row.read_uint(), row.read_byte()));
        mine.ClearCells();
        foreach (var (cell, record) in records.Index())
            mine.SetCell(cell, MakeInvIcon25(record.Item, 1, 0), record.Key, "");
        if (records.Count > 0 || mine.m_bVisible)
            mine.SetVisible(records.Count > 0);
        else
            RentalError(NoneLent);
    }

    private void TakeRentalBoard(Packet pkt)
    {
        const int ShortestRecord = 15;
        if (m_pUIRentalBoard is not { } board)
            return;
        var records = pkt.ReadRows(pkt.read_byte(), ShortestRecord, row =>
            (Key: row.read_short(), Item: row.read_uint(), Durability: row.read_short(), Fee: row.read_uint(), row.read_byte(), ReadText16(row)));
        board.ClearCells();
        foreach (var (cell, record) in records.Index())
            board.SetCell(cell, MakeInvIcon25(record.Item, 1, record.Durability), record.Key, record.Fee.ToString(CultureInfo.InvariantCulture));
        if (records.Count > 0)
            board.SetVisible(true);
        else
            RentalError(EmptyBoard);
    }
}
