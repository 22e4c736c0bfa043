namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Knights(Packet pkt)
    {
    }

    public void MsgRecv_KnightsListBasic(Packet pkt)
    {
    }

    public void OfflineMsgRecv_AuthorityChange(Packet pkt)
    {
    }

    public void OfflineKnightsExtSet(CPlayerBase player, int allianceId, byte flag, int markVersion, int capeId)
    {
    }

    public void OfflineInitClanUI(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void OfflineInitAllianceUI(__TABLE_UI_RESRC row)
    {
    }

    public bool OfflineClanRecvKnights(byte subCode, Packet packet) => false;

    public bool OfflineAllianceRecvKnights(byte subCode, Packet packet) => false;

    public void MsgSend_AllyAnswer(bool yes)
    {
    }

    public static byte[]? MarkBlob25(byte[] pixels) => null;

    public void OfflineMsgRecv_Cape(Packet pkt)
    {
    }

    public void MsgSend_KnightsJoin(int iTargetID) => Send(Request(Packets.WIZ_KNIGHTS_PROCESS).U8(2).I32(iTargetID));

    public void MsgSend_KnightsWithdraw() => Send(Request(Packets.WIZ_KNIGHTS_PROCESS).U8(3));

    public void MsgSend_KnightsLeave(string szName) => Send(Request(Packets.WIZ_KNIGHTS_PROCESS).U8(4).Text16(szName));

    public void MsgSend_KnightsAppointViceChief(string szName) => Send(Request(Packets.WIZ_KNIGHTS_PROCESS).U8(10).Text16(szName));

    public void MsgSend_AllyInsert(int targetId) =>
        Send(Request(Packets.WIZ_KNIGHTS_PROCESS).U8(s_pPlayer!.m_iOfflineAllianceID < 1 ? (byte)28 : (byte)30).U16((ushort)targetId));

    public void MsgSend_AllyRemove() => Send(Request(Packets.WIZ_KNIGHTS_PROCESS).U8(31));

    public void MsgSend_AllyPunish(int clanId) => Send(Request(Packets.WIZ_KNIGHTS_PROCESS).U8(32).U16((ushort)clanId));
}
