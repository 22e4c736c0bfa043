/*
 * Offers trade and repair, and starts the one that the player picks. Open tries the NPC menu
 * through Open25 first and falls back on this window when that gives false. Menu entries arrive in
 * Pick and button clicks in ReceiveMessage, and both end in DoSale or DoRepair. These go through
 * MakeWayForService, which closes competing windows or refuses. The trade ID noted at opening is
 * what DoSale uses later.
 */
namespace Velquor.Core;

/// <summary>What a merchant or a smith offers: trade, and repair. With the newer layout of the NPC menu it shows there, else in this window.</summary>
public sealed class CUINPCEvent : CUIFocusWindow
{
    public const byte NPC_EVENT_ITEM_TRADE = 0, NPC_EVENT_TRADE_REPAIR = 1;

    private const uint TitleOfSmith = 3301, TitleOfMerchant = 3302;
    private const string TradeEntry = "I would like to trade.", RepairEntry = "I want to make repairs.";

    /// <summary>
    /// Set at opening and kept by Close, because DoSale reads it after the window has been hidden;
    /// only Release puts it back to -1.
    /// </summary>
    public int m_iTradeID = -1;

    /// <summary>The row of the NPC's looks.</summary>
    public int m_iIDTarget = -1;

    private CQ7UIButton? m_pBtn_Repair;
    private CQ7UIString? m_pText_Repair, m_pText_Title;

    /// <summary>The row of the table of NPC menus for a shop.</summary>
    public static uint NpcMenuIdForTrade25(int iTradeId) => iTradeId / 1000 == 253 ? 105u : (iTradeId / 1000 % 100) switch
    {
        1 => 102u,
        2 => 103u,
        3 => 106u,
        _ => 104u,
    };

    public void Open(byte eNpcEvent, int iTradeId, int iIDTarget)
    {
        if (Open25(eNpcEvent, iTradeId, iIDTarget))
            return;
        SetVisible(true);
        (m_iTradeID, m_iIDTarget) = (iTradeId, iIDTarget);
        // For other kinds of event the window still shows, with its title and repair controls as
        // they last stood.
        if (eNpcEvent is not (NPC_EVENT_ITEM_TRADE or NPC_EVENT_TRADE_REPAIR))
            return;
        var repairs = eNpcEvent == NPC_EVENT_TRADE_REPAIR;
        m_pText_Title?.SetString(fmt.format_text_resource(repairs ? TitleOfSmith : TitleOfMerchant));
        m_pBtn_Repair?.SetVisible(repairs);
        m_pText_Repair?.SetVisible(repairs);
    }

    /// <summary>Shows the offer in the NPC menu; false when that cannot show it.</summary>
    public bool Open25(byte eNpcEvent, int iTradeId, int iIDTarget)
    {
        if (CGameProcedure.s_pProcMain is not { m_pUIQuestMenu: { m_b25: true } menu } main)
            return false;
        (m_iTradeID, m_iIDTarget) = (iTradeId, iIDTarget);
        // Trade ID 102000 gives 102 % 100 = 2 and so row 103, while 253000 is caught beforehand
        // and gives 105, not the 104 that its remainder 53 would lead to. The filter leaves out
        // the repair entry unless the NPC repairs. Pick gets the chosen entry, and -1 stands for
        // nobody spoken to.
        return menu.OpenNpcMenu25(
            main.SpokenTo?.IDNumber() ?? -1, NpcMenuIdForTrade25(iTradeId), entry => entry != RepairEntry || eNpcEvent == NPC_EVENT_TRADE_REPAIR, Pick);
    }

    public void Close() => SetVisible(false);

    /// <summary>
    /// Does nothing when MakeWayForService gives null.
    /// </summary>
    public void DoSale() => MakeWayForService()?.DoCommercialTransaction(m_iTradeID);

    /// <summary>
    /// The bag was closed on the way here if it was open, so it opens afresh in its repair state.
    /// </summary>
    public void DoRepair() => MakeWayForService()?.m_pUIInventory.Open(CUIInventory.INV_STATE_REPAIR);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Repair, GetChildByID<CQ7UIButton>("Btn_Repair"));
        Q7_VERIFY_UI_COMPONENT(out m_pText_Repair, GetChildByID<CQ7UIString>("Text_Repair"));
        Q7_VERIFY_UI_COMPONENT(out m_pText_Title, GetChildByID<CQ7UIString>("Text_Title"));
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pBtn_Repair = null;
        m_pText_Repair = null;
        m_pText_Title = null;
        m_iTradeID = -1;
        m_iIDTarget = -1;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK)
            return true;
        if (sender.HasId("Btn_Sale"))
            DoSale();
        else if (sender.HasId("Btn_Repair"))
            DoRepair();
        else if (sender.HasId("btn_close"))
            Close();
        return true;
    }

    /// <summary>
    /// Entries are told apart by their exact text, so both constants must match the wording in the
    /// menu; other entries are ignored here.
    /// </summary>
    private void Pick(string entry)
    {
        if (entry == TradeEntry)
            DoSale();
        else if (entry == RepairEntry)
            DoRepair();
    }

    // Null during a trade with a player. Other windows that show the bag close.
    private CGameProcMain? MakeWayForService()
    {
        // Also null without a main procedure. The test stands before the first Close, so a refusal
        // leaves all windows as they are.
        if (CGameProcedure.s_pProcMain is not { m_pSubProcPerTrade.m_ePerTradeState: 0 } main)
            return null;
        Close();
        if (main.m_pUIInventory.m_bVisible)
            main.m_pUIInventory.Close();
        // The trade and warehouse windows are left through their own methods, not merely hidden,
        // and only when they are open.
        if (main.m_pUITransactionDlg.m_bVisible)
            main.m_pUITransactionDlg.LeaveTransactionState();
        if (main.ActiveWare25.m_bVisible)
            main.ActiveWare25.LeaveWareHouseState();
        if (main.m_pUISkillTreeDlg.m_bVisible)
            main.m_pUISkillTreeDlg.Close();
        return main;
    }
}
