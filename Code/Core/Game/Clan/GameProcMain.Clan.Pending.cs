/*
 * Answers many clan and alliance calls with nothing done, false or null. Cape and flag messages do
 * go on to TakeCapeAndFlag, and alliance requests are written and sent to the server.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineMsgRecv_AuthorityChange(Packet pkt)
    {
    }

    public void OfflineInitClanUI(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void OfflineInitAllianceUI(__TABLE_UI_RESRC row)
    {
    }

    /// <summary>
    /// True tells the caller that the message was used up; with any other sub-code the packet is
    /// left unread.
    /// </summary>
    public bool OfflineClanRecvKnights(byte subCode, Packet packet)
    {
        if (subCode == ClanCode.CapeAndFlag)
            TakeCapeAndFlag(packet);
        return subCode == ClanCode.CapeAndFlag;
    }

    public void OfflineSetKnightsPage()
    {
    }

    public bool OfflineKnightsPageMessage(CUIKnights page, CQ7UIBase sender) => false;

    public void OfflineShowUnionPage(bool show)
    {
    }

    public void OfflineAllianceChatButton(bool alliance)
    {
    }

    public bool MarkReady25(int clan, int version) => false;

    public static string MarkTex25(int clan) => OfflineMarkTexName(clan);

    public bool OfflineAllianceRecvKnights(byte subCode, Packet packet) => false;

    public void MsgSend_AllyAnswer(bool yes)
    {
    }

    public static byte[]? MarkBlob25(byte[] pixels) => null;

    public void OfflineMsgRecv_Cape(Packet pkt)
    {
    }

    /// <summary>
    /// An alliance id below 1 means the own clan has no alliance yet, so 28 is sent; with an id of
    /// 7 it is 30.
    /// </summary>
    public void MsgSend_AllyInsert(int targetId) =>
        Send(Request(Packets.WIZ_KNIGHTS_PROCESS).U8(s_pPlayer!.m_iOfflineAllianceID < 1 ? (byte)28 : (byte)30).U16((ushort)targetId));

    public void MsgSend_AllyRemove() => Send(Request(Packets.WIZ_KNIGHTS_PROCESS).U8(31));

    public void MsgSend_AllyPunish(int clanId) => Send(Request(Packets.WIZ_KNIGHTS_PROCESS).U8(32).U16((ushort)clanId));
}
