using static Velquor.Core.SubProcPerTradeDef;
using static Velquor.Core.TextResources;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// What both sides offer, and how it ends. Each offer of the player's is noted with its cell, so that it returns to where the server still has it.
public sealed partial class CSubProcPerTrade
{
    private const byte MoneyCell = byte.MaxValue;

    private readonly List<TradeOffer> _offers = [];
    private TradeOffer? _unanswered;
    private long _othersMoney;

    // The bag may differ from the server's, so its list is asked for at the end.
    private bool _isInDoubt;

    /// <summary>Money that was offered and that the server, as far as is known, still counts in.</summary>
    public int MoneyOnItsWay => _unanswered is { Item: null } offer ? offer.Count : 0;

    /// <summary>How much the player offers.</summary>
    public int OwnMoney => _offers.Where(offer => offer.Item == null).Sum(offer => offer.Count);

    /// <summary>Whether something that lay in a cell of the bag, and returns there if nothing comes of the trade, is among the offers.</summary>
    public bool OffersFrom(int cell)
    {
        foreach (var offer in _offers)
        {
            if (offer.Item != null && offer.Cell == cell)
                return true;
        }
        return false;
    }

    /// <summary>Whether something may be offered now; tells the player when the bag is not settled.</summary>
    public bool MayOffer() => m_ePerTradeState is PER_TRADE_STATE_NORMAL or PER_TRARE_STATE_EDITTING && _unanswered == null
        && Main.m_pUIInventory.MayAsk();

    /// <summary>Notes an offer that has left the bag or the purse, and sends it.</summary>
    public void Offer(TradeOffer offer)
    {
        _offers.Add(_unanswered = offer);
        CQ7UIBase.s_bWaitFromServer = true;
        CGameProcMain.Send(Request(EXCHANGE_ADD).U8((byte)offer.Cell).U32(offer.Item?.GetItemID() ?? dwGold).U32((uint)offer.Count));
    }

    /// <summary>The server writes into the bag. Nobody knows whether what it writes counts the offers in.</summary>
    public void NoteBagChange() => _isInDoubt |= _offers.Count > 0;

    public void RequestItemCountEdit()
    {
        if (m_ePerTradeState != PER_TRADE_STATE_NORMAL)
            return;
        m_ePerTradeState = PER_TRARE_STATE_EDITTING;
        Window.TakeConfirmationBack();
        m_pUITradeEditDlg!.Open(true);
        Window.PlayGoldSound();
    }

    /// <summary>An amount that the player does not have leaves the dialog open.</summary>
    public void ItemCountEditOK()
    {
        var amount = m_pUITradeEditDlg!.GetQuantity();
        if (!CCountableItemEditDlg.Takes(amount, s_pPlayer!.m_InfoExt.iGold, isMoney: true))
            return;
        ItemCountEditCancel();
        CQ7UIBase.OnceAnswered(() => OfferMoney(amount));
    }

    public void ItemCountEditCancel()
    {
        if (m_ePerTradeState == PER_TRARE_STATE_EDITTING)
            m_ePerTradeState = PER_TRADE_STATE_NORMAL;
        m_pUITradeEditDlg!.Close();
        Window.PlayGoldSound();
    }

    public void ItemCountOK() => Window.ItemCountOK();

    public void ItemCountCancel() => Window.ItemCountCancel();

    public void ReceiveMsgPerTradeAdd(byte result)
    {
        if (_unanswered is not { } offer)
            return;
        (_unanswered, CQ7UIBase.s_bWaitFromServer) = (null, false);
        if (result != 0)
            return;
        Window.TakeConfirmationBack();
        Main.MsgOutput(offer.Item != null
            ? Q7Lang.L("This item cannot be traded.", "Bu eşya takas edilemez.")
            : Q7Lang.L("The money could not be added to the trade.", "Para takasa eklenemedi."), LineColor.Yellow);
        TakeBackLastOffer();
    }

    public void ReceiveMsgPerTradeOtherAdd(uint number, int count, int durability, ItemUnique? unique = null)
    {
        if (IsUnderWay && number == dwGold)
            Window.ShowMoney(OwnMoney, _othersMoney += count);
        else if (IsUnderWay)
            Window.ShowOthersOffer(number, count, durability, unique);
    }

    public void ReceiveMsgPerTradeDoneSuccessBegin(int money) => Main.SetMoney(money);

    public void ReceiveMsgPerTradeDoneItemMove(int cell, uint number, int count, int durability, ItemUnique? unique = null)
    {
        if (!IsUnderWay)
            return;
        Window.Receive(cell, number, count, durability, unique);
        _isInDoubt = true; // what came does not tell whether it is bound
    }

    public void ReceiveMsgPerTradeDoneSuccessEnd()
    {
        if (IsUnderWay)
        {
            PerTradeCompleteSuccess();
            FinalizeUnasked();
        }
        else
        {
            Main.m_pUIInventory.Settle(); // the player's cancelling came too late, and has put back what is gone
        }
        Main.MsgOutput(Q7Lang.L("The trade was completed.", "Takas tamamlandı."), LineColor.Success);
        Main.GreyUnusableSkills();
    }

    public void ReceiveMsgPerTradeDoneFail()
    {
        if (!IsUnderWay)
            return;
        if (CGameProcMain.UPCName25(m_iOtherID) != null)
        {
            Main.MsgOutput(fmt.format_text_resource(IDS_PER_TRADE_FAIL), LineColor.White);
            Main.MsgOutput(fmt.format_text_resource(IDS_ITEM_TOOMANY_OR_HEAVY), LineColor.Loss);
        }
        PerTradeCompleteCancel();
        FinalizeUnasked();
    }

    /// <summary>The offers are gone for good.</summary>
    public void PerTradeCompleteSuccess() => ReturnBag();

    /// <summary>Takes all own offers back.</summary>
    public void PerTradeCompleteCancel()
    {
        if (!IsUnderWay)
            return;
        while (_offers.Count > 0)
            TakeBackLastOffer();
        ReturnBag();
    }

    private void OfferMoney(int amount)
    {
        var purse = s_pPlayer!.m_InfoExt.iGold;
        if (!MayOffer() || !CCountableItemEditDlg.Takes(amount, purse, isMoney: true))
            return;
        Offer(new TradeOffer(null, amount, MoneyCell));
        Main.SetMoney(purse - amount);
        Window.ShowMoney(OwnMoney, _othersMoney);
    }

    private void TakeBackLastOffer()
    {
        var offer = _offers[^1];
        _offers.RemoveAt(_offers.Count - 1);
        if (offer.Item != null)
        {
            _isInDoubt |= !Window.TakeBack(offer);
            return;
        }
        Main.SetMoney(s_pPlayer!.m_InfoExt.iGold + offer.Count);
        Window.ShowMoney(OwnMoney, _othersMoney);
    }

    private void ReturnBag()
    {
        if (_unanswered != null)
            CQ7UIBase.s_bWaitFromServer = false;

        // An answer that is still out could be taken for that of the next offer; none goes out before the list has come.
        var needsList = _isInDoubt || _unanswered != null;
        ForgetOffers();
        Window.LeavePerTradeState();
        if (needsList)
            Main.m_pUIInventory.Settle();
        else
            Main.m_pUIInventory.TasimaYanitiSonrasi82();
    }

    private void ForgetOffers()
    {
        _offers.Clear();
        _unanswered = null;
        _othersMoney = 0;
        _isInDoubt = false;
    }
}
