/*
 * Runs the screen on which an account picks its nation. Init loads the dialog, whose choice comes
 * back through MsgSendNationSelect; that sends it, locks the windows and starts the wait for an
 * answer. MsgRecv_SelNation ends the wait and stores an accepted nation in the player's data,
 * where Tick finds it and moves on to the character selection.
 */
namespace Velquor.Core;

/// <summary>The choice of a nation, for an account that has none.</summary>
public sealed class CGameProcNationSelect : CGameProcedure
{
    private static readonly PacketTable<CGameProcNationSelect> s_packets = new()
    {
        [Packets.WIZ_SEL_NATION] = (procedure, packet) => procedure.MsgRecv_SelNation(packet),
    };

    private readonly AnswerWait _answer = new();

    public CUINationSelectDlg? m_pUINationSelectDlg;

    public override void Init()
    {
        base.Init();
        m_pUINationSelectDlg = new CUINationSelectDlg { m_pProcNationSelectRef = this };
        m_pUINationSelectDlg.Init(s_pUIMgr);
        m_pUINationSelectDlg.LoadFromFile(s_pTbl_UI.Find(CommonLayouts)?.szNationSelectNew);
        // Tick leaves as soon as it sees a valid nation, so one left from before would skip the
        // choice.
        s_pPlayer!.m_InfoBase.eNation = GameDef.NATION_NOTSELECTED;
    }

    public override void Tick()
    {
        base.Tick();
        // The packet handler only stores the nation; the change of procedure happens here, on a
        // later tick.
        if (s_pPlayer?.m_InfoBase.eNation is GameDef.NATION_DORVASK or GameDef.NATION_VANTIEL)
            ProcActiveSet(s_pProcCharacterSelect);
        else
            _answer.Tick();
    }

    public override void Render()
    {
        CQ7Eng.Clear(0);
        s_lpD3DDev?.BeginScene();
        base.Render();
        s_lpD3DDev?.EndScene();
        CQ7Eng.Present(s_hWndBase, CQ7Eng.ClientRect());
    }

    public override void OnViewportChanged(int oldWidth, int oldHeight)
    {
        base.OnViewportChanged(oldWidth, oldHeight);
        m_pUINationSelectDlg?.CoverScreen();
    }

    /// <summary>
    /// The base class gets each packet first; the table is asked only when the base returns false.
    /// </summary>
    public override bool ProcessPacket(Packet packet) => base.ProcessPacket(packet) || s_packets.Process(this, packet);

    /// <summary>Asks the server for a nation; until it answers, the windows get no mouse.</summary>
    public void MsgSendNationSelect(sbyte nation)
    {
        var request = new byte[4];
        var length = 0;
        CAPISocket.MP_AddByte(request, ref length, Packets.WIZ_SEL_NATION);
        CAPISocket.MP_AddByte(request, ref length, nation);
        s_pSocket!.Send(request, length);
        s_pUIMgr!.m_bEnableOperation = false;
        _answer.Begin();
    }

    /// <summary>The nation that the server has stored for the account; any other number when it refused.</summary>
    public void MsgRecv_SelNation(Packet packet)
    {
        _answer.End();
        var nation = packet.read_sbyte();
        // Unlocked before the answer is judged, so that after a refusal the player can choose
        // again.
        if (s_pUIMgr != null)
            s_pUIMgr.m_bEnableOperation = true;
        if (nation is GameDef.NATION_DORVASK or GameDef.NATION_VANTIEL)
        {
            s_pPlayer!.m_InfoBase.eNation = nation;
            return;
        }
        MessageBoxPost(Q7Lang.L("The server refused this nation. Please choose again.", "Sunucu bu ulusu kabul etmedi. Lütfen yeniden seç."), "", Q7UIDef.MB_OK);
    }

    public override void Release()
    {
        base.Release();
        // Leaving by the back button or a lost server may happen while an answer is still awaited.
        _answer.End();
        CloseDialog();
    }

    public override void Dispose()
    {
        CloseDialog();
        base.Dispose();
    }

    /// <summary>Without its server the way leads back to the log-in.</summary>
    protected override bool GoesOnWithoutServer()
    {
        ProcActiveSet(s_pProcLogIn);
        return true;
    }

    /// <summary>
    /// Release and Dispose both come here; the field is set to null, so a second call does nothing.
    /// </summary>
    private void CloseDialog()
    {
        m_pUINationSelectDlg?.Dispose();
        m_pUINationSelectDlg = null;
    }
}
