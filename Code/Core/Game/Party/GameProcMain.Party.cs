using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// What the rest of the game knows of the party. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public bool m_bRiftParty25;

    public void MsgSend_PartyCommander25(int id) => Send(Request(WIZ_PARTY).U8(PARTY_COMMANDER).I16((short)id));

    /// <summary>Takes a member out of the party; that may be the player's character.</summary>
    public void MsgSend_PartyKick25(int id) => Send(Request(WIZ_PARTY).U8(PARTY_REMOVE).I16((short)id));

    public void MsgSend_PartyOrForcePermit(bool bYesNo) => PartyRequests.Answer(bYesNo);

    public bool MsgSend_PartyOrForceCreate(string? szID) => PartyRequests.Create(szID);

    public void UpdateUI_PartyOrForceButtons() => PartyRequests.UpdateButtons();

    public __InfoPartyOrForce? PartyOrForceConditionGet(out bool isLeader, out bool isMember, out int targetIndex, out CPlayerBase? target) =>
        PartyMessages.Condition(out isLeader, out isMember, out targetIndex, out target);
}
