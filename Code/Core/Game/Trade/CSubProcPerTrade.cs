using static Velquor.Core.GameDef;
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.SubProcPerTradeDef;
using static Velquor.Core.TextResources;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

/// <summary>A trade with another player. Offers leave the bag at once and return when the server refuses them or the trade is not made.</summary>
/// <remarks>While its state is not 0 the character takes no orders, so every way in which it can end must lead back there.</remarks>
public sealed partial class CSubProcPerTrade : CGameBase
{
    private const int WindowTop = 10;
    private const string AmountDialog = "base_tradeedit";

    /// <summary>One of the PER_TRADE_STATE_ constants.</summary>
    public byte m_ePerTradeState;

    /// <summary>The partner; -1 for none.</summary>
    public int m_iOtherID = -1;

    public CUIPerTradeDlg? m_pUIPerTradeDlg;
    public CUITradeEditDlg? m_pUITradeEditDlg;

    // The text of the open message box, by which it is closed.
    private string m_szMsg = "";

    // Whether the player has asked in the middle of a fight, and so takes its blows meanwhile.
    private bool _asksInFight;

    /// <summary>Whether both have agreed to trade.</summary>
    public bool IsUnderWay => m_ePerTradeState >= PER_TRADE_STATE_NORMAL;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private CUIPerTradeDlg Window => m_pUIPerTradeDlg!;

    public void InitPerTradeDlg(CUIManager manager)
    {
        Release();
        var layouts = COfflineUI.UITable();
        m_pUIPerTradeDlg = new CUIPerTradeDlg(this).PageOf(manager, layouts?.szPersonalTrade);
        m_pUIPerTradeDlg.Adapt25();
        m_pUIPerTradeDlg.AtRightEdge(WindowTop).Hidden().WithIcons(Q7UIWndBaseDef.UIWND_PER_TRADE);
        m_pUITradeEditDlg = new CUITradeEditDlg(this).PageOf(manager, layouts?.szPersonalTradeEdit).Styled(UISTYLE_ALWAYSTOP).Centred()
            .Hidden().Idle();
        m_pUITradeEditDlg.ShowCoins();

        CUIManager.s_OnlyWindow25 = () =>
            m_ePerTradeState == PER_TRARE_STATE_EDITTING || (IsUnderWay && Window.IsAskingForCount) ? AmountDialog : null;
        CUIMessageBox.s_Behaviors25[BEHAVIOR_PERSONAL_TRADE_FMT_WAIT] = (_, _) => LeavePerTradeState(PER_TRADE_RESULT_MY_CANCEL);
        CUIMessageBox.s_Behaviors25[BEHAVIOR_PERSONAL_TRADE_PERMIT] = (yes, _) => AnswerRequest(yes);
    }

    public override void Release()
    {
        CloseBox();
        (m_ePerTradeState, m_iOtherID) = (PER_TRADE_STATE_NONE, -1);
        ForgetOffers();
        m_pUIPerTradeDlg?.Dispose();
        m_pUITradeEditDlg?.Dispose();
        (m_pUIPerTradeDlg, m_pUITradeEditDlg) = (null, null);
    }

    [EachFrame(410)]
    private static void Tick() => Main.m_pSubProcPerTrade.TickTrade();

    /// <summary>Once a frame: ends a trade that cannot go on, whatever has happened to it.</summary>
    public void TickTrade()
    {
        if (m_ePerTradeState == PER_TRADE_STATE_NONE)
            return;
        _asksInFight &= Main.IsInFight;
        if (!IsUnderWay && Main.IsInFight && !_asksInFight)
        {
            GiveWayToFight();
            return;
        }
        if (m_ePerTradeState == PER_TRARE_STATE_EDITTING && !m_pUITradeEditDlg!.m_bVisible)
            ItemCountEditCancel();

        var isOverdue = _unanswered != null && !CQ7UIBase.s_bWaitFromServer;
        if (isOverdue)
            Main.MsgOutput(Q7Lang.L("The server did not answer. The trade is off.", "Sunucu yanıt vermedi. Takas iptal edildi."), LineColor.Loss);
        var shows = IsUnderWay
            ? Window.m_bVisible && Main.m_pUIInventory.BagHolder == Window
            : CGameProcedure.s_pMsgBoxMgr!.m_UBMs.TryGetValue(m_szMsg, out var box) && box.m_bVisible;
        if (isOverdue || !shows || s_pPlayer!.IsDead())
            Abandon();
    }

    /// <summary>Declines or cancels, as the state requires.</summary>
    public void Abandon()
    {
        if (m_ePerTradeState == PER_TRADE_STATE_WAIT_FOR_MY_DECISION_AGREE_OR_DISAGREE)
            LeavePerTradeState(PER_TRADE_RESULT_MY_DISAGREE);
        else if (m_ePerTradeState != PER_TRADE_STATE_NONE)
            LeavePerTradeState(PER_TRADE_RESULT_MY_CANCEL);
    }

    /// <summary>Waits for the answer of the target, who has been asked.</summary>
    public void EnterWaitMsgFromServerStatePerTradeReq()
    {
        if (CGameProcMain.UPCName25(s_pPlayer!.m_iIDTarget) is { } name)
            EnterWaitMsgFromServerStatePerTradeReq(name);
    }

    public void EnterWaitMsgFromServerStatePerTradeReq(string name) =>
        Ask(PER_TRADE_STATE_WAIT_FOR_REQ, IDS_PERSONAL_TRADE_FMT_WAIT, name, MB_CANCEL, BEHAVIOR_PERSONAL_TRADE_FMT_WAIT);

    public void EnterWaitMyDecisionToPerTrade(int partner)
    {
        if (CGameProcMain.UPCName25(partner) is not { } name)
            return;
        m_iOtherID = partner;
        Ask(PER_TRADE_STATE_WAIT_FOR_MY_DECISION_AGREE_OR_DISAGREE, IDS_PERSONAL_TRADE_PERMIT, name, MB_YESNO, BEHAVIOR_PERSONAL_TRADE_PERMIT);
    }

    /// <summary>Stops the character and clears the screen for a trade.</summary>
    public void SecureCodeBegin()
    {
        if (s_pPlayer!.IsMovingNow())
        {
            s_pPlayer.m_bMoveContinous = true; // so that the toggle turns it off
            Main.CommandToggleMoveContinous();
        }
        if (Main.m_pUIInventory.m_bVisible)
            Main.m_pUIInventory.Close();
        if (Main.m_pUIDroppedItemDlg.m_bVisible)
            Main.m_pUIDroppedItemDlg.LeaveDroppedState();
        ForgetOffers();
        Window.ShowMoney(0, 0);
        Window.ShowDecision("btn_trade_my", false);
        Window.ShowDecision("btn_trade_other", false);
    }

    /// <param name="result">Who has agreed: <see cref="PER_TRADE_RESULT_MY_AGREE"/> or <see cref="PER_TRADE_RESULT_OTHER_AGREE"/>.</param>
    public void ProcessProceed(int result)
    {
        if (result == PER_TRADE_RESULT_MY_AGREE)
            CGameProcMain.Send(Request(EXCHANGE_AGREE).U8(1));
        CloseBox();
        PerTradeCoreStart();
    }

    public void PerTradeCoreStart()
    {
        COffline2622MainStory.BreakOff(); // it would hide the window, and a trade that nobody sees ends
        if (Main.m_pUIInventory.m_bVisible)
            Main.m_pUIInventory.Close(); // the story may have given it back
        m_ePerTradeState = PER_TRADE_STATE_NORMAL;
        Window.SetVisible(true);
        CUIPerTradeDlg.s_MobilKarsiOnay25?.Invoke(false); // reaches only a window that shows
        Window.EnterPerTradeState();
        if (Main.m_pUISkillTreeDlg.m_bVisible)
            Main.m_pUISkillTreeDlg.Close();
    }

    public void LeavePerTradeState(int result)
    {
        switch (result)
        {
            case PER_TRADE_RESULT_MY_DISAGREE:
                CGameProcMain.Send(Request(EXCHANGE_AGREE).U8(0));
                break;
            case PER_TRADE_RESULT_OTHER_DISAGREE:
                Main.MsgOutput(fmt.format_text_resource(IDS_OTHER_PER_TRADE_ID_NO), LineColor.Loss);
                break;
            case PER_TRADE_RESULT_MY_CANCEL:
                CGameProcMain.Send(Request(EXCHANGE_CANCEL));
                break;
            default:
                return;
        }
        PerTradeCompleteCancel();
        FinalizePerTrade();
    }

    public void FinalizePerTrade()
    {
        m_ePerTradeState = PER_TRADE_STATE_NONE; // first, or hiding the window would cancel again
        if (Window.m_bVisible)
            Window.SetVisible(false);
        CloseBox();
        if (m_pUITradeEditDlg!.m_bVisible)
            m_pUITradeEditDlg.Close();
    }

    public void PerTradeMyDecision()
    {
        CGameProcMain.Send(Request(EXCHANGE_DECIDE));
        SecureJobStuffByMyDecision();
    }

    public void SecureJobStuffByMyDecision()
    {
        m_ePerTradeState = PER_TRADE_STATE_MY_TRADE_DECISION_DONE;
        Window.ShowDecision("btn_trade_my", true);
        PerTradeCoreInvDisable();
    }

    /// <summary>No icon of the bag can be picked up any more.</summary>
    public void PerTradeCoreInvDisable()
    {
        foreach (var item in Window.m_pPerTradeInv)
            item?.pUIIcon?.m_rcMovable = default;
    }

    public void PerTradeOtherDecision()
    {
        Window.ShowDecision("btn_trade_other", true);
        CUIPerTradeDlg.s_MobilKarsiOnay25?.Invoke(true);
    }

    public void ReceiveMsgPerTradeReq(int partner)
    {
        if (!Declines(partner))
            EnterWaitMyDecisionToPerTrade(partner);
    }

    /// <summary>Refuses a request that the player need not be asked about: he has blocked whoever makes it, or takes none.</summary>
    public static bool Declines(int partner)
    {
        var isBlocked = COffline2622Whisper.IsBlocked(CGameProcMain.UPCName25(partner));
        if (!isBlocked && !COption25.RejectTrade25())
            return false;
        CGameProcMain.Send(Request(EXCHANGE_AGREE).U8(0));
        if (!isBlocked)
            Main.MsgOutput(Q7Lang.L("A trade request was declined (Quenby Helper option).",
                "Bir takas isteği reddedildi (Quenby Helper ayarı)."), LineColor.Yellow);
        return true;
    }

    /// <summary>Only an answer that is awaited counts. A partner who agrees when nobody waits any more is told so.</summary>
    public void ReceiveMsgPerTradeAgree(byte result)
    {
        if ((m_ePerTradeState, result) is (PER_TRADE_STATE_WAIT_FOR_REQ, 0))
            LeavePerTradeState(PER_TRADE_RESULT_OTHER_DISAGREE);
        else if ((m_ePerTradeState, result) is (PER_TRADE_STATE_WAIT_FOR_REQ, 1))
            ProcessProceed(PER_TRADE_RESULT_OTHER_AGREE);
        else if ((m_ePerTradeState, result) is (PER_TRADE_STATE_NONE, 1))
            CGameProcMain.Send(Request(EXCHANGE_CANCEL));
    }

    public void ReceiveMsgPerTradeOtherDecide()
    {
        if (IsUnderWay)
            PerTradeOtherDecision();
    }

    public void ReceiveMsgPerTradeCancel()
    {
        if (m_ePerTradeState == PER_TRADE_STATE_NONE)
            return;
        Main.MsgOutput(
            CGameProcMain.UPCName25(m_iOtherID) is { } name
                ? fmt.format_text_resource(IDS_OTHER_PER_TRADE_CANCEL, name)
                : Q7Lang.L("The other player is gone. The trade is off.", "Diğer oyuncu gitti. Takas iptal edildi."),
            LineColor.Loss);
        PerTradeCompleteCancel();
        FinalizeUnasked();
    }

    /// <summary>Ends a trade that the server has ended, perhaps while the player was about to click.</summary>
    private void FinalizeUnasked()
    {
        Window.TakeNewMeaning();
        FinalizePerTrade();
    }

    private static PacketWriter Request(byte sub) => PacketWriter.Of(WIZ_EXCHANGE).U8(sub);

    // One has come while the question stood, and that holds the player where he stands.
    private void GiveWayToFight()
    {
        if (m_ePerTradeState == PER_TRADE_STATE_WAIT_FOR_MY_DECISION_AGREE_OR_DISAGREE)
        {
            Main.PutTradeOff(m_iOtherID);
            return;
        }
        LeavePerTradeState(PER_TRADE_RESULT_MY_CANCEL);
        Main.Reply(Q7Lang.Fill(Q7Lang.L("You are in a fight. Ask {0} again after it.", "Dövüştesin. {0} adlı oyuncuya dövüşten sonra yeniden sor."),
            CGameProcMain.UPCName25(m_iOtherID)), LineColor.Yellow);
    }

    private void Ask(byte state, uint text, string partner, int buttons, int behaviour)
    {
        (m_ePerTradeState, _asksInFight) = (state, Main.IsInFight);
        m_szMsg = CGameProcedure.MessageBoxPost(fmt.format_text_resource(text, s_pPlayer!.IDString(), partner), "", buttons, behaviour);
        SecureCodeBegin();
    }

    private void AnswerRequest(bool agrees)
    {
        if (agrees)
            ProcessProceed(PER_TRADE_RESULT_MY_AGREE);
        else
            LeavePerTradeState(PER_TRADE_RESULT_MY_DISAGREE);
    }

    private void CloseBox()
    {
        if (m_szMsg.Length > 0)
            CGameProcedure.MessageBoxClose(m_szMsg);
        m_szMsg = "";
    }
}
