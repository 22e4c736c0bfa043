/*
 * Runs the offer of an item for rent from within the main game procedure. OfflineRentalOpenEntry
 * copies the bag into the entry grid; clicks on its cells and buttons then choose the item and the
 * hours, btn_add opens the fee window, and OfflineRentalFeeEntered asks the last question, whose
 * confirmation sends the request. The choice is kept in m_iRentalBagPos, m_iRentalHours,
 * m_iRentalFee and the grid's LentCell, so the opening comes first: it clears the item and hours
 * of an earlier offer.
 */
using System.Globalization;
using static Velquor.Core.RentalTexts;

namespace Velquor.Core;

// Offering an item for rent: the item, the hours, the fee, and a last question.
public partial class CGameProcMain
{
    private const uint RentalVoucher = 379153000;
    /// <summary>
    /// The first BagSlots cells mirror the bag, cell for slot; the two after them hold the item to
    /// lend and the voucher.
    /// </summary>
    private const int LentCell = CUIInventory.BagSlots, VoucherCell = LentCell + 1;

    /// <summary>The slot of the item to lend; -1 for none.</summary>
    public int m_iRentalBagPos = -1;

    /// <summary>
    /// The hours are 0 until a button is chosen, which AskRentalFee refuses.
    /// </summary>
    public int m_iRentalHours, m_iRentalFee;

    private __IconItemSkill? ItemToLend => m_pUIRentalEntry?.m_Cells[LentCell].Item;

    public void OfflineRentalOpenEntry()
    {
        if (m_pUIRentalEntry is not { } entry)
            return;
        entry.ClearCells();
        m_iRentalBagPos = -1;
        ChooseRentalHours(entry, 0);
        for (var slot = 0; slot < CUIInventory.BagSlots; slot++)
        {
            if (m_pUIInventory.BagSlot(slot) is not { } item)
                continue;
            // The grid owns what it is given and releases its icon later, so it gets a copy and
            // the inventory keeps its own record. The key is the slot; a stack of 5 is labelled 5,
            // a single item gets no number.
            entry.SetCell(slot, RentalCopy(item), slot, item.iCount > 1 ? item.iCount.ToString(CultureInfo.InvariantCulture) : "");
            // Only the first voucher in slot order is shown.
            if (item.pItemBasic?.dwID == RentalVoucher && entry.m_Cells[VoucherCell].Item == null)
                entry.SetCell(VoucherCell, RentalCopy(item), slot, "");
        }
        entry.SetVisible(true);
    }

    public void OfflineRentalEntryCell(CUIRentalGrid entry, CUIRentalGrid.Cell cell)
    {
        var index = entry.m_Cells.IndexOf(cell);
        if (index == VoucherCell || cell.Item is not { } item)
            return;
        // Taking the item back out of LentCell skips this test.
        if (index != LentCell && item.pItemBasic?.byAttachPoint > GameDef.ITEM_POS_SHOES)
        {
            RentalError(NotLendable);
            return;
        }
        m_iRentalBagPos = index == LentCell ? -1 : cell.Key;
        entry.SetCell(LentCell, index == LentCell ? null : RentalCopy(item), m_iRentalBagPos, "");
    }

    public void OfflineRentalEntryButton(CUIRentalGrid entry, string id)
    {
        switch (id)
        {
            case "btn_6hour" or "btn_12hour" or "btn_24hour":
                ChooseRentalHours(entry, id == "btn_6hour" ? 6 : id == "btn_12hour" ? 12 : 24);
                RentalText(Period, fmt.format_text_resource(Hours, m_iRentalHours));
                break;
            case "btn_add":
                AskRentalFee(entry);
                break;
            case "btn_cancel":
                entry.SetVisible(false);
                m_iRentalCancelIndex = -1;
                MsgSend_Rental(Packets.RENTAL_ITEM_CHECK);
                break;
            default:
                entry.SetVisible(false);
                break;
        }
    }

    // The chosen button stays down.
    private void ChooseRentalHours(CUIRentalGrid entry, int hours)
    {
        m_iRentalHours = hours;
        foreach (var choice in new[] { 6, 12, 24 })
        {
            entry.m_Buttons.GetValueOrDefault(string.Create(CultureInfo.InvariantCulture, $"btn_{choice}hour"))
                ?.SetState(choice == hours ? Q7UIDef.UI_STATE_BUTTON_DOWN : Q7UIDef.UI_STATE_BUTTON_NORMAL);
        }
    }

    public void OfflineRentalFeeEntered()
    {
        const int MinutesInHour = 60;
        // Null, empty text, a number beyond int, 0 and "1,000" all end here, as no thousands
        // separator is accepted.
        if (!int.TryParse(m_pUIRentalCount?.EditText, CultureInfo.InvariantCulture, out var fee) || fee <= 0)
        {
            RentalError(BadFee);
            return;
        }
        m_iRentalFee = fee;
        if (ItemToLend is { } item)
        {
            ConfirmRental(fmt.format_text_resource(AskRegister, CUITransactionDlg.GetItemName(item), fee),
                fmt.format_text_resource(Minutes, m_iRentalHours * MinutesInHour), OfflineRentalRegisterConfirmed);
        }
    }

    public void OfflineRentalRegisterConfirmed()
    {
        // The item is read from its cell when the player confirms, so an emptied cell sends
        // nothing.
        if (ItemToLend is not { } item)
            return;
        Send(Request(Packets.WIZ_RENTAL).U8(RentalItems).U8(Packets.RENTAL_REGISTER)
            .U8((byte)m_iRentalBagPos).U32(item.GetItemID()).U32((uint)m_iRentalFee).U8((byte)m_iRentalHours));
    }

    private static __IconItemSkill? RentalCopy(__IconItemSkill item) => MakeInvIcon25(item.GetItemID(), item.iCount, item.iDurability);

    private void AskRentalFee(CUIRentalGrid entry)
    {
        // The tests run in this order and only the first thing lacking is told.
        if (ItemToLend == null)
            RentalError(NoItem);
        else if (entry.m_Cells[VoucherCell].Item == null)
            RentalError(NoVoucher);
        else if (m_iRentalHours == 0)
            RentalError(NoHours);
        else
            m_pUIRentalCount?.Open(fmt.format_text_resource(AskFee));
    }
}
