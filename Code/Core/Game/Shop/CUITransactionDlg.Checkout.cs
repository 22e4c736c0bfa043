namespace Velquor.Core;

// Buying or selling the cart: the question, the request and its result.
public sealed partial class CUITransactionDlg
{
    private const int CHILD_UI_MSGBOX_OKCANCEL = 1, AnswerOk = 1;
    private const byte NothingAsked = 0, Buying = 1, Selling = 2;
    private const byte Succeeded = 1, NoRoom = 2, TooLittleMoney = 3, TooHeavy = 4;
    private const uint TXT_NO_SPACE25 = 30860;

    /// <summary>A request for the cart is out.</summary>
    public bool m_bWaitCart25;

    private int m_iConfirm25;
    private bool m_bClearCartAfterResult25;
    private int m_iMoneyBefore25;

    // The last request. Its result may find another cart, or another shop.
    private Order? _order;

    private sealed record Order(bool IsSale, bool CostsPoints, Line[] Lines);

    private readonly record struct Line(uint Item, int Slot, int Count);

    // Only purchases cost points: a sale is paid in Crell everywhere.
    private bool CostsPoints => m_bNPShop25 && !m_bSellMode25;

    public override void CallBackProc(int id, int flag)
    {
        if (id == CHILD_UI_MSGBOX_OKCANCEL)
            Confirm25(flag == AnswerOk);
    }

    /// <summary>Answers the question whether to buy or sell the cart.</summary>
    public void Confirm25(bool bOk)
    {
        var asked = m_iConfirm25;
        m_iConfirm25 = NothingAsked;
        if (!bOk || asked == NothingAsked || !Entries.Any() || !Inventory.MayAsk())
            return;
        if (asked == Buying)
            SendBuyCart25();
        else
            SendSellCart25();
    }

    /// <summary>Takes the result of a request for the cart.</summary>
    /// <param name="bResult">1 for success.</param>
    /// <param name="bType">Why it failed.</param>
    /// <param name="iMoney">What the player has after a success.</param>
    public void ReceiveResultTradeFromServer(byte bResult, byte bType, int iMoney)
    {
        if (_order is not { } order)
            return;
        if (m_bWaitCart25)
        {
            TradeResult25(order, bResult == Succeeded, bType, iMoney);
            Inventory.TasimaYanitiSonrasi82();
        }
        else if (bResult == Succeeded)
        {
            // It was given up, and the bag may have been sent anew since: only the server knows what is in it now.
            Book(order, iMoney);
            Inventory.Settle();
        }
    }

    private static string Currency(bool points) => points ? "NP" : "Crell";

    private static bool SoldFromInv25(Line line)
    {
        if (Inventory.BagSlot(line.Slot) is not { } item || item.GetItemID() != line.Item)
            return false;
        var staysInPart = IsCountable25(item) && line.Count < item.iCount;
        if (staysInPart)
            item.iCount -= line.Count;
        Inventory.SetBagSlot(line.Slot, staysInPart ? item : null);
        return true;
    }

    private static bool BoughtToInv25(Line line)
    {
        if (Inventory.BagSlot(line.Slot) is not { } stack)
            Inventory.SetBagSlot(line.Slot, CGameBase.OfflineItemSpec(line.Item, line.Count));
        else if (IsCountable25(stack) && stack.GetItemID() == line.Item)
            stack.iCount += line.Count;
        else
            return false;
        return true;
    }

    private void AskConfirm25()
    {
        if (!Entries.Any())
            CartMsg25(Q7Lang.L("The cart is empty.", "Sepet boş."));
        if (!Entries.Any() || m_pUIMsgBoxOkCancel is not { } box)
            return;
        ItemCountCancel();
        m_iConfirm25 = m_bSellMode25 ? Selling : Buying;
        var question = m_bSellMode25
            ? Q7Lang.L("Sell {0} item(s) for {1} {2}?", "{0} eşya {1} {2} karşılığında satılsın mı?")
            : Q7Lang.L("Buy {0} item(s) for {1} {2}?", "{0} eşya {1} {2} karşılığında alınsın mı?");
        var units = Entries.Sum(entry => Math.Max(1, entry.Count));
        box.SetText(Q7Lang.Fill(question, units, CGameBase.FormatNumber(CartTotal25()), Currency(CostsPoints)));
        box.ShowWindow(CHILD_UI_MSGBOX_OKCANCEL, this);
    }

    private void DropQuestions()
    {
        ItemCountCancel();
        var isAsked = m_iConfirm25 != NothingAsked;
        Confirm25(false);
        m_pUIMsgBoxOkCancel?.SetVisible(false);
        if (isAsked)
            COffline2622Prompt.MakeWay();
    }

    private void SendBuyCart25()
    {
        var isTaken = Array.ConvertAll(Inventory.Bag, item => item != null);
        foreach (var entry in Entries)
        {
            entry.InvPos = IsCountable25(entry.Item) && CartInvStack25(entry.Item) is >= 0 and var stack ? stack : Array.IndexOf(isTaken, false);
            if (entry.InvPos < 0)
            {
                CartMsg25(fmt.format_text_resource(TXT_NO_SPACE25));
                return;
            }
            isTaken[entry.InvPos] = true;
        }
        SendCart(Buying);
    }

    private void SendSellCart25() => SendCart(Selling);

    private void SendCart(byte deal)
    {
        Cart25[] entries = [.. Entries];
        var request = PacketWriter.Of(Packets.WIZ_ITEM_TRADE).U8(deal).I32(m_iTradeID).I32(m_iNpcID).U8((byte)entries.Length);
        foreach (var entry in entries)
        {
            request.U32(entry.Item.GetItemID()).U8((byte)entry.InvPos).U16((ushort)entry.Count);
            if (deal == Buying)
                request.U8((byte)entry.Page).U8((byte)entry.Index);
        }
        _order = new Order(deal == Selling, CostsPoints, Array.ConvertAll(entries, entry => new Line(entry.Item.GetItemID(), entry.InvPos, entry.Count)));
        m_iMoneyBefore25 = CostsPoints ? Own.iRealmPoint : Own.iGold;
        (m_bWaitCart25, s_bWaitFromServer) = (true, true);
        CGameProcMain.Send(request);
    }

    private void TradeResult25(Order order, bool succeeded, byte failure, int money)
    {
        (m_bWaitCart25, s_bWaitFromServer) = (false, false);
        if (succeeded)
        {
            var mismatches = order.Lines.Count(line => !(order.IsSale ? SoldFromInv25(line) : BoughtToInv25(line)));
            if (mismatches > 0)
                Inventory.Settle();
            Book(order, money);
            UpdateSkillsThatNeedItems();
        }
        else if (!m_bClearCartAfterResult25)
        {
            TellFailure(failure);
        }

        // After a failed purchase the cart stays, for another try.
        EndOrder(emptiesCart: succeeded || order.IsSale);
    }

    private static void TellFailure(byte failure)
    {
        uint? text = failure switch
        {
            NoRoom => TXT_NO_SPACE25,
            TooLittleMoney => TextTooLittleMoney,
            TooHeavy => TextResources.IDS_ITEM_TOOMANY_OR_HEAVY,
            _ => null,
        };
        if (text != null)
            CartMsg25(fmt.format_text_resource(text.Value));
    }

    private void Book(Order order, int money)
    {
        (order.CostsPoints ? ref Own.iRealmPoint : ref Own.iGold) = money;
        var amount = CGameBase.FormatNumber((int)Math.Min(int.MaxValue, Math.Abs((long)money - m_iMoneyBefore25)));
        var line = order.IsSale
            ? Q7Lang.L("Sold for {0} {1}.", "{0} {1} karşılığında satıldı.")
            : Q7Lang.L("Purchased for {0} {1}.", "{0} {1} karşılığında satın alındı.");
        Main.MsgOutput(Q7Lang.Fill(line, amount, Currency(order.CostsPoints)), LineColor.Yellow);
        Inventory.GoldUpdate();
        GoldUpdate();
    }

    private void EndOrder(bool emptiesCart)
    {
        if (emptiesCart || m_bClearCartAfterResult25)
            ClearCart25();
        m_bClearCartAfterResult25 = false;
        if (m_eState == Q7UIDef.UI_STATE_ICON_MOVING)
            AbortDrag(); // else the highlights stay: the card of what a finger has chosen meanwhile hangs on one
    }

    // No answer has come in time. Whether the server did what was asked shows in the bag that it sends.
    private void GiveUpWaiting()
    {
        m_bWaitCart25 = false;
        EndMove(isMade: false);
        EndOrder(emptiesCart: false);
        Inventory.Settle();
    }
}
