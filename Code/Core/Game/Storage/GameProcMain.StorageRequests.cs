using System.Globalization;
using static Velquor.Core.VipStorageCodes;

namespace Velquor.Core;

// Opening the storages, and the password of the VIP storage.
public partial class CGameProcMain
{
    /// <summary>How many passwords in a row were wrong.</summary>
    public int m_iVipPwFail25;

    public static bool VipZoneBlocked25() => s_pPlayer?.m_InfoExt.iZoneCur is 450 or 840 or 850 or 890;

    public void MsgSend_ClanBankOpen25() => Send(Request(Packets.WIZ_PVORL_CLAN).U8(Packets.WAREHOUSE_OPEN).U16((ushort)m_iNpcEventID25));

    /// <param name="password">Empty: the server asks for it when there is one.</param>
    /// <param name="compact">Beside the inventory, without a copy of the bag.</param>
    public void MsgSend_VipOpen25(string password, bool compact)
    {
        if (compact && VipZoneBlocked25())
        {
            RefuseVipStorage();
            return;
        }
        CUIWareHouseDlg.s_bOpenCompact25 = compact;
        m_iNpcEventID25 = s_pOPMgr?.NPCGetByID(s_pPlayer?.m_iIDTarget ?? -1, false)?.IDNumber() ?? 0;
        Send(Request(Packets.WIZ_VIPWAREHOUSE).U8(Packets.WAREHOUSE_OPEN).U16((ushort)m_iNpcEventID25).Text8(password));
    }

    internal void RefuseVipStorage() =>
        MsgOutput(Q7Lang.L("The VIP storage cannot be used here.", "VIP depo burada kullanılamaz."), LineColor.Loss);

    /// <summary>Closes the system inventory, or asks for the list that opens it. In English: "open the system inventory".</summary>
    public void SistemEnvanterAc79()
    {
        if (m_pUISistemWare79.m_bVisible)
            m_pUISistemWare79.LeaveWareHouseState();
        else
            CUIWareHouseDlg.AskForSystemList();
    }

    /// <param name="operation">One of the <see cref="VipStorageCodes"/>.</param>
    /// <param name="password">Left out of a removal.</param>
    public void MsgSend_VipPassword25(byte operation, string password)
    {
        var request = PacketWriter.Of(Packets.WIZ_VIPWAREHOUSE).U8(operation);
        Send(operation == RemovePassword ? request : request.Text8(password));
    }

    /// <summary>Takes an answer about key or password, from behind its sub-code.</summary>
    public void VipPasswordReply25(byte sub, Packet pkt)
    {
        const int keyRefused = 1656, wasSet = 1661, notSet = 1662, wasRemoved = 1663, notRemoved = 1664, wasChanged = 1665, notChanged = 1666;
        var (storage, isDone) = (m_pUIVipWare25, pkt.read_byte() == 1);
        switch (sub)
        {
            case UseKey when isDone:
                pkt.read_byte();
                storage.VipKeyUsed25(pkt.read_uint());
                break;
            case UseKey: Tell(keyRefused); break;
            case SetPassword or ChangePassword when isDone:
                Tell(sub == SetPassword ? wasSet : wasChanged);
                m_pUIVipPw25.SetVisible(false);
                storage.LeaveWareHouseState();
                break;
            case SetPassword or ChangePassword: m_pUIVipPw25.Message25(Tell(sub == SetPassword ? notSet : notChanged)); break;
            case RemovePassword when isDone:
                Tell(wasRemoved);
                storage.VipState25(false, storage.m_bVipKey25, storage.m_dwVipExpire25);
                break;
            case RemovePassword: Tell(notRemoved); break;
            case EnterPassword: TakePasswordVerdict(isDone, isQuestion: BytesLeft(pkt) <= 0); break;
        }

        string Tell(int id)
        {
            var text = CUIWareHouseDlg.Text25(id);
            MsgOutput(text, isDone ? LineColor.Yellow : LineColor.Loss);
            return text;
        }
    }

    private void TakePasswordVerdict(bool isDone, bool isQuestion)
    {
        const int wrongPassword = 1668;
        if (!isDone)
        {
            var tries = (++m_iVipPwFail25).ToString(CultureInfo.InvariantCulture);
            var text = CUIWareHouseDlg.Text25(wrongPassword).Replace("%d", tries, StringComparison.Ordinal);
            MsgOutput(text, LineColor.Loss);
            m_pUIVipPw25.Message25(text);
        }
        else if (isQuestion)
        {
            m_pUIVipPw25.Open25(CUIVipPassword25.MODE_ENTER);
        }
        else
        {
            m_iVipPwFail25 = 0;
            m_pUIVipPw25.SetVisible(false);
        }
    }

    [Wiring(WiringGroup.Windows)]
    private void WireStorages() => CUIManager.s_ActiveWare25 = () => ActiveWare25;
}
