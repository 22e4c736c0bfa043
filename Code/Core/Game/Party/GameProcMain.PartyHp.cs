namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>The health of a party member, who is named and may be far away.</summary>
    public void MsgRecv_PartyHp25(Packet pkt)
    {
        var told = PartyHp.Read(pkt);
        if (m_pUIPartyOrForce.m_Members.Find(member => member.szID.Equals(told.Name, StringComparison.OrdinalIgnoreCase)) is { } member)
            m_pUIPartyOrForce.MemberHPChange(member.iID, told.Hp, told.HpMax, member.iMP, member.iMPMax);
    }
}
