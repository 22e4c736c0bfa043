/*
 * Lets the player type how much of a stack or of money to move, checks it and passes it on as a
 * request. AskCount stores the item and both places in _counted and opens the count dialog;
 * ItemCountOK checks these again, since the slots may have changed, before it calls Request. Money
 * keeps no places: MoveGold builds a StorageMove itself and calls Send. CloseCount ends either
 * question.
 */
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// How many of a stack, and how much money. A number that does not do leaves the question open.
public sealed partial class CUIWareHouseDlg
{
    private const int TextTooManyOfMany = 1703, TextTooManyOfFew = 1706;

    // The stack whose count is being asked for.
    private (uint Item, Place From, Place To)? _counted;
    private int _goldShown;

    /// <summary>The money in the storage, as far as the server has confirmed it.</summary>
    public int StoredGold { get; private set; }

    private static int Typed => s_pCountableItemEdit?.GetQuantity() ?? 0;

    /// <summary>
    /// The source must still hold the item that was asked about, and the target must be empty or
    /// hold the same item. Otherwise the question closes without a request, as Request would read
    /// whatever lies in the slot now.
    /// </summary>
    public void ItemCountOK()
    {
        if (!Inventory.MayAsk())
            return;

        // The bag goes on behind the question.
        if (_counted is not var (number, from, to) || At(from) is not { } item || item.GetItemID() != number
            || (At(to)?.GetItemID() ?? number) != number)
        {
            CloseCount();
            return;
        }
        var count = Typed;
        if (!MayMove(item, count, to))
            return;
        Request(from, to, count);
        PlayItemSound(item.pItemBasic);
        CloseCount();
    }

    public void ItemCountCancel()
    {
        if (_counted is { } counted)
            PlayItemSound(At(counted.From)?.pItemBasic);
        CloseCount();
    }

    public void GoldCountToWareOK() => MoveGold(Packets.WAREHOUSE_INPUT, Own.iGold);

    public void GoldCountFromWareOK() => MoveGold(Packets.WAREHOUSE_OUTPUT, StoredGold);

    public void GoldCountToWareCancel()
    {
        PlayGoldSound();
        CloseCount();
    }

    public void GoldCountFromWareCancel() => GoldCountToWareCancel();

    private void AskCount(__IconItemSkill item, Place from, Place to)
    {
        _counted = (item.GetItemID(), from, to);
        s_pCountableItemEdit?.Open(UIWND_WARE_HOUSE, from.IsBag ? UIWND_DISTRICT_TRADE_MY : UIWND_DISTRICT_TRADE_NPC, false, false);
        // Starts at the whole stack, so confirming unchanged moves all of it.
        s_pCountableItemEdit?.SetQuantity(item.iCount);
    }

    private void CloseCount()
    {
        _counted = null;
        // The dialog is shared between windows, so a question that another window opened stays
        // open.
        if (s_pCountableItemEdit is not { m_bVisible: true } question || question.GetCallerWnd() != UIWND_WARE_HOUSE)
            return;
        question.Close();
        CGameProcedure.s_pUIMgr?.ReFocusUI();
    }

    private bool MayMove(__IconItemSkill item, int count, Place to)
    {
        if (!CCountableItemEditDlg.Takes(count, item.iCount))
            return false;
        // The limit applies to the merged stack: 20 onto a target of 30 is checked as 50. The
        // weight is computed as long, so a large count cannot wrap round to a small number.
        var areFew = item.pItemBasic!.byContable == UIITEM_TYPE_COUNTABLE_SMALL;
        if (count + (At(to)?.iCount ?? 0) > (areFew ? UIITEM_COUNT_FEW : UIITEM_COUNT_MANY))
            Warn(areFew ? TextTooManyOfFew : TextTooManyOfMany);
        else if (to.IsBag && Own.iWeight + (long)count * item.pItemBasic.siWeight > Own.iWeightMax)
            Warn((int)TextResources.IDS_ITEM_WEIGHT_OVERFLOW);
        else
            return true;
        return false;
    }

    private void MoveGold(byte direction, int available)
    {
        var amount = Typed;
        if (!CCountableItemEditDlg.Takes(amount, available, isMoney: true) || (!MustWait && !Inventory.MayAsk()))
            return;
        CloseCount();
        PlayGoldSound();
        OnceAnswered(() =>
        {
            // Checked again here because MoveGold lets a click through while MustWait holds,
            // without asking MayAsk first.
            if (Inventory.MayAsk())
                Send(new StorageMove(this, direction, GoldItem, amount, default, default));
        });
    }

    // Only the labels show a transfer before its answer: a total that the server tells meanwhile does not count it yet.
    private void GoldUpdate()
    {
        // Positive for a deposit, negative for a withdrawal. With 1000 stored and 2000 carried, an
        // awaited deposit of 500 shows 1500 and 1500. TakeResult clears s_move before Confirm
        // changes the totals, so the amount is not counted twice.
        long stored = s_move is { IsAwaited: true } move && move.Window == this ? move.GoldStored : 0;
        _goldShown = Own.iGold;
        m_pStrWareGold?.SetString(COffline2622Window.Num(StoredGold + stored));
        m_pStrMyGold?.SetString(COffline2622Window.Num(Own.iGold - stored));
        if (m_bVip25)
            COffline2622Window.Text(this, "text_gold", CMobilRef25.Sayi(Own.iGold));
    }
}
