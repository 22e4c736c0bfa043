/*
 * Shows the two nations and passes the player's choice on. Load binds the buttons, fills the
 * notices and fits the dialog to the screen; ReceiveMessage turns clicks into Choose or a return
 * to the log-in. Choose sends through the procedure, or asks for confirmation first when Mobil25
 * is set.
 */
namespace Velquor.Core;

/// <summary>The dialog with the two nations.</summary>
public sealed partial class CUINationSelectDlg : CQ7UIBase
{
    private CQ7UIButton? m_pBtnDorvask, m_pBtnVantiel, m_pBtnBack;
    private ScreenCover? _cover;

    /// <summary>The procedure that sends the choice.</summary>
    public CGameProcNationSelect? m_pProcNationSelectRef;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtnDorvask, GetChildByID<CQ7UIButton>("btn_dorvask_selection"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnVantiel, GetChildByID<CQ7UIButton>("btn_vant_selection"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnBack, GetChildByID<CQ7UIButton>("btn_back"));
        _cover = new ScreenCover(this, GetWidth() + 1);
        SetPosCenter();
        FillNotices25();
        if (COfflineUI.Mobil25)
        {
            int width = (int)s_CameraData.vp.Width, height = (int)s_CameraData.vp.Height;
            // The smaller ratio keeps the whole dialog on the screen: 1000 x 500 on a 2000 x 750
            // view gives 2 and 1.5, so 1.5. Max(1, ...) avoids a division by zero.
            var scale = Math.Min((float)width / Math.Max(1, GetWidth()), (float)height / Math.Max(1, GetHeight()));
            COfflineUI.MobilOlcekleMerkez25(this, scale, width / 2, height / 2);
        }
        CoverScreen();
        return true;
    }

    /// <summary>Has a picture that reaches over the dialog's sides cover the whole screen.</summary>
    public void CoverScreen() => _cover?.Fit();

    public override void Release()
    {
        base.Release();
        m_pBtnDorvask = m_pBtnVantiel = m_pBtnBack = null;
        _cover = null;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        // The engine's buttons know nothing of the wait for the server.
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK || CGameProcedure.s_pUIMgr?.m_bEnableOperation == false)
            return true;
        if (sender == m_pBtnDorvask)
            Choose(GameDef.NATION_DORVASK);
        else if (sender == m_pBtnVantiel)
            Choose(GameDef.NATION_VANTIEL);
        else if (sender == m_pBtnBack)
            CGameProcedure.ProcActiveSet(CGameProcedure.s_pProcLogIn);
        return true;
    }

    /// <summary>
    /// Escape acts as a click on the back button, so it too is ignored while the windows are
    /// locked.
    /// </summary>
    public override bool OnKeyPress(int key) =>
        key == DInput.DIK_ESCAPE && m_pBtnBack != null ? ReceiveMessage(m_pBtnBack, Q7UIDef.UIMSG_BUTTON_CLICK) : base.OnKeyPress(key);

    private void Choose(sbyte nation)
    {
        if (COfflineUI.Mobil25)
            MobilUlusSor25(nation);
        else
            m_pProcNationSelectRef?.MsgSendNationSelect(nation);
    }
}
