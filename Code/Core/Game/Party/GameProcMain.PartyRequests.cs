using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// Founding, joining and leaving a party.
public partial class CGameProcMain
{
    private const byte PlainParty = 0, RiftParty = 2;

    /// <summary>Answers an invitation.</summary>
    public void MsgSend_PartyOrForcePermit(bool bYesNo) => Send(Request(WIZ_PARTY).U8(PARTY_PERMIT).U8(bYesNo ? (byte)1 : (byte)0));

    /// <summary>Invites a player; false for an impossible name, and for a member who does not lead.</summary>
    public bool MsgSend_PartyOrForceCreate(string? szID)
    {
        PartyOrForceConditionGet(out var isLeader, out var isMember, out _, out _);
        if (szID is not { Length: > 0 and <= LongestName } || (isMember && !isLeader))
            return false;
        var members = m_pUIPartyOrForce.MemberCount();
        Send(Request(WIZ_PARTY).U8(members < 2 ? PARTY_CREATE : PARTY_INSERT).Text16(szID).U8(m_bRiftParty25 ? RiftParty : PlainParty));
        if (members == 0)
        {
            var own = s_pPlayer!.m_InfoBase;
            m_pUIPartyOrForce.MemberAdd(own.iID, own.szID, own.iLevel, own.eClass, own.iHP, own.iHPMax, s_pPlayer.m_InfoExt.iMSP, s_pPlayer.m_InfoExt.iMSPMax);
        }
        return true;
    }

    /// <summary>A member leaves. The leader sends away the member who is the target or, without a target, ends the party.</summary>
    public void MsgSend_PartyOrForceLeave()
    {
        if (m_pUIPartyOrForce.MemberCount() == 0)
            return;
        PartyOrForceConditionGet(out var isLeader, out var isMember, out var targetIndex, out _);
        if (!isLeader && !isMember)
            m_pUIPartyOrForce.MemberDestroy(); // Only the player's entry of an open invitation: the server has no party to leave.
        else if (!isLeader)
            MsgSend_PartyKick25(s_pPlayer!.IDNumber());
        else if (targetIndex >= 1 && m_pUIPartyOrForce.MemberInfoGetByIndex(targetIndex) is { } member)
            MsgSend_PartyKick25(member.iID);
        else if (s_pPlayer!.m_iIDTarget > 0 && s_pPlayer.TargetPointerCheck(false) != null)
            MsgOutput(Q7Lang.L("The target is not a member of your party.", "Hedef partinizin üyesi değil."), LineColor.Loss);
        else
            Send(Request(WIZ_PARTY).U8(PARTY_DELETE));
    }

    /// <summary>Marks the target in the party list, and lets the command bar offer what can be done with it.</summary>
    public void UpdateUI_PartyOrForceButtons()
    {
        PartyOrForceConditionGet(out var isLeader, out var isMember, out var targetIndex, out var target);
        m_pUIPartyOrForce.MemberSelect(targetIndex);
        m_pUICmd.UpdatePartyButtons(isLeader, isMember, targetIndex, target);
    }

    public void MsgSend_PartyPromote25(int id) => Send(Request(WIZ_PARTY).U8(PARTY_PROMOTE).I16((short)id));

    public void MsgSend_PartyCommander25(int id) => Send(Request(WIZ_PARTY).U8(PARTY_COMMANDER).I16((short)id));

    /// <summary>Takes a member out of the party; that may be the player's character.</summary>
    public void MsgSend_PartyKick25(int id) => Send(Request(WIZ_PARTY).U8(PARTY_REMOVE).I16((short)id));
}
