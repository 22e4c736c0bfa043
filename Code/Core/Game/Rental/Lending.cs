/*
 * Takes the player through offering an item for rent, from the filled entry grid to the request
 * sent to the server. Open copies the bag into the grid, ClickCell and TakeButton change the item
 * and the hours, AskForFee opens the amount window, and TakeFee asks a last question that ends in
 * Register. The choice is shared through Main's rental fields and the grid's LentCell. Register
 * reads these anew when the player confirms, so a change of item or hours must first close an open
 * question.
 */
using System.Globalization;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.RentalTexts;

namespace Velquor.Core;

/// <summary>Offering an item for rent: the item, the hours, the fee, and a last question.</summary>
internal static class Lending
{
    private const uint RentalVoucher = 379153000;
    /// <summary>
    /// These must match the order in which RentalWindows.Load lists the areas: the bag's cells
    /// first, then area_item_0 for the item and area_item_1 for the voucher.
    /// </summary>
    private const int LentCell = CUIInventory.BagSlots, VoucherCell = LentCell + 1;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void Open()
    {
        if (Main.m_pUIRentalEntry is not { } entry)
            return;
        // The fields outlive the window, so the last offer's slot and hours are cleared along with
        // the cells.
        entry.ClearCells();
        Main.m_iRentalBagPos = -1;
        ChooseHours(entry, 0);
        for (var slot = 0; slot < CUIInventory.BagSlots; slot++)
        {
            if (Main.m_pUIInventory.BagSlot(slot) is not { } item)
                continue;
            // SetCell takes the record over and releases its icon when the cell changes, hence a
            // copy of the inventory's item.
            entry.SetCell(slot, RentalCopy(item), slot, item.iCount > 1 ? item.iCount.ToString(CultureInfo.InvariantCulture) : "");
            if (item.pItemBasic?.dwID == RentalVoucher && entry.m_Cells[VoucherCell].Item == null)
                entry.SetCell(VoucherCell, RentalCopy(item), slot, "");
        }
        entry.SetVisible(true);
    }

    /// <summary>
    /// For a bag cell the index is also the slot: with slot 5 chosen, cell 5 gives None, as it is
    /// already placed, and cell 6 gives Place.
    /// </summary>
    public static PlacingAction ActionOfCell(int cell) => cell switch
    {
        VoucherCell => PlacingAction.None,
        LentCell => PlacingAction.TakeBack,
        _ when cell == Main.m_iRentalBagPos => PlacingAction.None,
        _ => PlacingAction.Place,
    };

    public static void ClickCell(CUIRentalGrid entry, CUIRentalGrid.Cell cell)
    {
        var index = entry.m_Cells.IndexOf(cell);
        if (index == VoucherCell || cell.Item is not { } item)
            return;
        // An item without basic data passes, since a comparison with null is false.
        if (index != LentCell && item.pItemBasic?.byAttachPoint > GameDef.ITEM_POS_SHOES)
        {
            RentalWindows.TellError(NotLendable);
            return;
        }
        // A refused click returns before this and leaves the question open, because the offer has
        // not changed.
        DropQuestion();
        // A click on LentCell takes the item back, so the slot becomes -1; otherwise the key is
        // the bag slot that Open stored.
        Main.m_iRentalBagPos = index == LentCell ? -1 : cell.Key;
        entry.SetCell(LentCell, index == LentCell ? null : RentalCopy(item), Main.m_iRentalBagPos, "");
    }

    public static void TakeButton(CUIRentalGrid entry, string id)
    {
        switch (id)
        {
            case "btn_6hour" or "btn_12hour" or "btn_24hour":
                DropQuestion();
                ChooseHours(entry, id == "btn_6hour" ? 6 : id == "btn_12hour" ? 12 : 24);
                Main.MsgOutput(PeriodText(Main.m_iRentalHours), LineColor.Yellow);
                break;
            case "btn_add":
                AskForFee(entry);
                break;
            case "btn_cancel":
                entry.SetVisible(false);
                // The list of the player's rentals that is asked for next starts with none chosen.
                Main.m_iRentalCancelIndex = -1;
                RentalWindows.Ask(Packets.RENTAL_ITEM_CHECK);
                break;
            default:
                entry.SetVisible(false);
                break;
        }
    }

    public static void TakeFee()
    {
        // A missing amount, 0 and negative numbers fail the pattern; fee is only bound above 0.
        if (TypedAmount.Of(Main.m_pUIRentalCount?.EditText) is not (> 0 and var fee))
        {
            RentalWindows.TellError(BadFee);
            return;
        }
        Main.m_iRentalFee = fee;
        if (ItemToLend is { } item)
        {
            RentalWindows.Confirm(fmt.format_text_resource(AskRegister, CUITransactionDlg.GetItemName(item), fee),
                SpanOf(Main.m_iRentalHours), Register);
        }
    }

    /// <summary>How long the item is lent: the text counts minutes, which nobody reckons into the hours that he has chosen.</summary>
    public static string SpanOf(int hours)
    {
        const int minutesInHour = 60;
        // For 6 hours the text gets 360 minutes, followed by the 6 hours in brackets.
        return $"{fmt.format_text_resource(Minutes, hours * minutesInHour)} ({fmt.format_text_resource(Hours, hours)})";
    }

    public static void Register()
    {
        if (ItemToLend is not { } item)
            return;
        // The slot sent is the one FindBag returns for the item's id and the remembered slot,
        // looked up at the time of sending.
        Send(Main.Request(Packets.WIZ_RENTAL).U8(RentalWindows.RentalItems).U8(Packets.RENTAL_REGISTER)
            .U8((byte)COffline2622Seal.FindBag(item.GetItemID(), Main.m_iRentalBagPos)).U32(item.GetItemID()).U32((uint)Main.m_iRentalFee).U8((byte)Main.m_iRentalHours));
    }

    private static __IconItemSkill? ItemToLend => Main.m_pUIRentalEntry?.m_Cells[LentCell].Item;

    // It names another item or other hours than would be lent now.
    private static void DropQuestion() => Main.m_pUIRentalMsg?.SetVisible(false);

    // The chosen button stays down.
    private static void ChooseHours(CUIRentalGrid entry, int hours)
    {
        Main.m_iRentalHours = hours;
        foreach (var choice in new[] { 6, 12, 24 })
        {
            // A button that the layout lacks is skipped. With 0 hours none matches, so all three
            // come up.
            entry.m_Buttons.GetValueOrDefault(string.Create(CultureInfo.InvariantCulture, $"btn_{choice}hour"))
                ?.SetState(choice == hours ? Q7UIDef.UI_STATE_BUTTON_DOWN : Q7UIDef.UI_STATE_BUTTON_NORMAL);
        }
    }

    private static __IconItemSkill? RentalCopy(__IconItemSkill item) => MakeInvIcon25(item.GetItemID(), item.iCount, item.iDurability);

    /// <summary>
    /// The amount window opens only with an item, a voucher and hours; otherwise the first one
    /// lacking is told.
    /// </summary>
    private static void AskForFee(CUIRentalGrid entry)
    {
        if (ItemToLend == null)
            RentalWindows.TellError(NoItem);
        else if (entry.m_Cells[VoucherCell].Item == null)
            RentalWindows.TellError(NoVoucher);
        else if (Main.m_iRentalHours == 0)
            RentalWindows.TellError(NoHours);
        else
            Main.m_pUIRentalCount?.Open(fmt.format_text_resource(AskFee));
    }
}
