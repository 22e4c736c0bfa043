namespace Velquor.Core;

// Requests about clans, which the protocol calls knights. The server checks the rights.
public partial class CGameProcMain
{
    /// <summary>Who made the last invitation, and into which clan.</summary>
    public int m_iJoinReqClanRequierID, m_iJoinReqClan;

    public void MsgSend_KnightsJoinReq(bool bJoin) => AnswerClan(bJoin, m_iJoinReqClanRequierID, m_iJoinReqClan);

    internal static void AnswerClan(bool joins, int host, int clan) =>
        Send(ClanCode.Of(Packets.KNIGHTS_JOIN_REQ).U8(Convert.ToByte(joins)).I32(host).I16((short)clan));

    /// <summary>Invites a player.</summary>
    public void MsgSend_KnightsJoin(int iTargetID) => Send(ClanCode.Of(Packets.KNIGHTS_JOIN).I32(iTargetID));

    /// <summary>Removes a member.</summary>
    public void MsgSend_KnightsLeave(string szName) => MsgSend_KnightsByName25(Packets.KNIGHTS_REMOVE, szName);

    /// <summary>Leaves the clan.</summary>
    public void MsgSend_KnightsWithdraw() => Send(ClanCode.Of(Packets.KNIGHTS_WITHDRAW));

    public void MsgSend_KnightsAppointViceChief(string szName) => MsgSend_KnightsByName25(Packets.KNIGHTS_VICECHIEF, szName);

    public void MsgSend_KnightsByName25(byte subCode, string name) => Send(ClanCode.Of(subCode).Text16(name));

    public void MsgSend_AllyList() => Send(ClanCode.Of(ClanCode.AllyList));
}
