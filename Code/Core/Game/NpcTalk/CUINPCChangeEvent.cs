/*
 * Lets the player ask what a reset of stat or skill points costs, and passes the answer on to a
 * dialog. A click leads to PointChangePriceQuery, which sends the request and notes its kind;
 * ReceivePriceFromServer later joins that note with the price in m_pDlg. The dialog is made in
 * Load, belongs to this window and goes with it in Release.
 */
namespace Velquor.Core;

/// <summary>A class master's offer to give back all stat points or all skill points. It asks the server for the price and has it confirmed.</summary>
public sealed class CUINPCChangeEvent : CUIFocusWindow
{
    private const byte StatPoints = 1, SkillPoints = 2;
    private const uint TakeEquipmentOff = 6112;

    private CQ7UIButton? m_pBtn_Repoint0, m_pBtn_Repoint1, m_pBtn_Close;
    private CUIPointInitDlg? m_pDlg;
    /// <summary>
    /// The kind of the last request, true for stat points. The price is handed over without its
    /// kind, so this has to last until the answer is shown.
    /// </summary>
    private bool m_bSendedAllPoint;

    public void Open() => SetVisible(true);

    public void Close()
    {
        // The dialog is a window of its own, so it has to be closed along with this one.
        SetVisible(false);
        if (m_pDlg is { m_bVisible: true })
            m_pDlg.Close();
    }

    public void PointChangePriceQuery(bool bAllPoint)
    {
        CGameProcMain.Send(PacketWriter.Of(Packets.WIZ_CLASS_CHANGE).U8(Packets.CLASS_RESET_COST_REQ).U8(bAllPoint ? StatPoints : SkillPoints));
        m_bSendedAllPoint = bAllPoint;
    }

    public void ReceivePriceFromServer(int iGold)
    {
        // The question shows through this window: for a player who has left there is none.
        if (!m_bVisible)
            return;
        m_pDlg?.ShowWindow(-1, this);
        m_pDlg?.InitDlg(m_bSendedAllPoint, iGold);
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Repoint0, GetChildByID<CQ7UIButton>("Btn_repoint0"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Repoint1, GetChildByID<CQ7UIButton>("Btn_repoint1"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Close, GetChildByID<CQ7UIButton>("Btn_close"));
        // A repeated Load would otherwise leave the earlier dialog undisposed.
        m_pDlg?.Dispose();
        m_pDlg = new CUIPointInitDlg();
        m_pDlg.LoadFromFile(COfflineUI.UITable()?.szChangeInitBill);
        m_pDlg.Centred().Hidden();
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pDlg?.Dispose();
        m_pBtn_Repoint0 = null;
        m_pBtn_Repoint1 = null;
        m_pBtn_Close = null;
        m_pDlg = null;
    }

    /// <summary>
    /// Both reset buttons do nothing while s_bWaitFromServer is set, so no second request goes out
    /// from here; the close button works even then.
    /// </summary>
    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK)
            return true;
        if (sender == m_pBtn_Close)
            Close();
        else if (sender == m_pBtn_Repoint0 && !s_bWaitFromServer)
            AskForStatReset();
        else if (sender == m_pBtn_Repoint1 && !s_bWaitFromServer)
            PointChangePriceQuery(false);
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key != DInput.DIK_ESCAPE)
            return base.OnKeyPress(key);
        Close();
        return true;
    }

    // What is worn may need the points that would go.
    private void AskForStatReset()
    {
        var main = CGameProcedure.s_pProcMain;
        // Only a definite "nothing worn" sends the request. Without a main procedure the
        // comparison is null == false, which is false, so the window just closes.
        if (main?.m_pUIInventory.HasAnyItemInSlot() == false)
        {
            PointChangePriceQuery(true);
            return;
        }
        Close();
        main?.MsgOutput(fmt.format_text_resource(TakeEquipmentOff), LineColor.Loss);
    }
}
