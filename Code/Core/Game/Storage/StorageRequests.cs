using System.Globalization;
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.VipStorageCodes;

namespace Velquor.Core;

/// <summary>Opening the storages, and the password of the VIP storage.</summary>
internal static class StorageRequests
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void OpenClanBank()
    {
        StorageMessages.ForgetRefusal(); // its list may never have come, and would be taken for this one
        AskForClanBank(Main.m_iNpcEventID25);
    }

    public static void AskForClanBank(int npc) => Send(Main.Request(Packets.WIZ_PVORL_CLAN).U8(Packets.WAREHOUSE_OPEN).U16((ushort)npc));

    /// <param name="password">Empty: the server asks for it when there is one.</param>
    /// <param name="compact">Beside the inventory, without a copy of the bag.</param>
    /// <param name="keeper">The innkeeper whom the player asks; without one, whom he has selected.</param>
    public static void OpenVip(string password, bool compact, int? keeper = null)
    {
        if (compact && VipZoneBlocked25())
        {
            RefuseVip();
            return;
        }
        CUIWareHouseDlg.s_bOpenCompact25 = compact;
        var npc = Main.m_pUIVipWare25.m_iNpcID = s_pOPMgr?.NPCGetByID(keeper ?? s_pPlayer?.m_iIDTarget ?? -1, false)?.IDNumber() ?? 0;
        Send(Main.Request(Packets.WIZ_VIPWAREHOUSE).U8(Packets.WAREHOUSE_OPEN).U16((ushort)npc).Text8(password));
    }

    public static void RefuseVip() =>
        Main.MsgOutput(Q7Lang.L("The VIP storage cannot be used here.", "VIP depo burada kullanılamaz."), LineColor.Loss);

    /// <summary>Closes the system inventory, or asks for the list that opens it. In English: "open the system inventory".</summary>
    public static void OpenSystem()
    {
        if (Main.m_pUISistemWare79.m_bVisible)
            Main.m_pUISistemWare79.LeaveWareHouseState();
        else
            CUIWareHouseDlg.AskForSystemList();
    }

    /// <param name="operation">One of the <see cref="VipStorageCodes"/>.</param>
    /// <param name="password">Left out of a removal.</param>
    public static void SendPassword(byte operation, string password)
    {
        var request = PacketWriter.Of(Packets.WIZ_VIPWAREHOUSE).U8(operation);
        Send(operation == RemovePassword ? request : request.Text8(password));
    }

    /// <summary>Takes an answer about key or password, from behind its sub-code.</summary>
    public static void TakePasswordReply(byte sub, Packet pkt)
    {
        const int keyRefused = 1656, wasSet = 1661, notSet = 1662, wasRemoved = 1663, notRemoved = 1664, wasChanged = 1665, notChanged = 1666;
        var (storage, isDone) = (Main.m_pUIVipWare25, pkt.read_byte() == 1);
        switch (sub)
        {
            case UseKey when isDone:
                pkt.read_byte();
                storage.VipKeyUsed25(pkt.read_uint());
                break;
            case UseKey: Tell(keyRefused); break;
            case SetPassword or ChangePassword when isDone:
                Tell(sub == SetPassword ? wasSet : wasChanged);
                Main.m_pUIVipPw25.SetVisible(false);
                storage.LeaveWareHouseState();
                break;
            case SetPassword or ChangePassword: Main.m_pUIVipPw25.Message25(Tell(sub == SetPassword ? notSet : notChanged)); break;
            case RemovePassword when isDone:
                Tell(wasRemoved);
                storage.VipState25(false, storage.m_bVipKey25, storage.m_dwVipExpire25);
                break;
            case RemovePassword: Tell(notRemoved); break;
            case EnterPassword: TakePasswordVerdict(isDone, isQuestion: pkt.BytesLeft <= 0); break;
        }

        string Tell(int id)
        {
            var text = CUIWareHouseDlg.Text25(id);
            Main.MsgOutput(text, isDone ? LineColor.Yellow : LineColor.Loss);
            return text;
        }
    }

    private static void TakePasswordVerdict(bool isDone, bool isQuestion)
    {
        const int wrongPassword = 1668;
        if (!isDone)
        {
            var tries = (++Main.m_iVipPwFail25).ToString(CultureInfo.InvariantCulture);
            var text = CUIWareHouseDlg.Text25(wrongPassword).Replace("%d", tries, StringComparison.Ordinal);
            Main.MsgOutput(text, LineColor.Loss);
            Main.m_pUIVipPw25.Message25(text);
        }
        else if (isQuestion)
        {
            Main.m_pUIVipPw25.Open25(CUIVipPassword25.MODE_ENTER);
        }
        else
        {
            Main.m_iVipPwFail25 = 0;
            Main.m_pUIVipPw25.SetVisible(false);
        }
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => CUIManager.s_ActiveWare25 = () => Main.ActiveWare25;
}
