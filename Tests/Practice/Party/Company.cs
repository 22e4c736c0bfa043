using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What tests of playing together do with a client and its second player.</summary>
internal static class Company
{
    extension(Talk talk)
    {
        public Visitor Bob => talk.VisitorNamed(Talk.OtherName);

        public string[] PartyNames => [.. talk.Main.m_pUIPartyOrForce.m_Members.Select(member => member.szID)];

        /// <summary>The other player's next message of a kind; its position stands behind the sub-code.</summary>
        public Packet OtherGets(byte opcode, byte sub)
        {
            while (true)
            {
                if (talk.Other.NextOf(opcode) is var packet && packet.read_byte() == sub)
                    return packet;
            }
        }

        /// <summary>Waits until the client sees a player.</summary>
        public CPlayerOther See(Visitor player)
        {
            talk.Client.Until(() => CGameBase.s_pOPMgr!.UPCGetByID(player.Id, true) != null);
            return CGameBase.s_pOPMgr!.UPCGetByID(player.Id, true)!;
        }

        public void UntilParty(params string[] names) => talk.Client.Until(() => talk.PartyNames.SequenceEqual(names), string.Join(", ", names));

        /// <summary>Has the other player accept an invitation of the client's.</summary>
        public void FoundParty()
        {
            talk.Main.TargetSelect(talk.See(talk.Bob));
            talk.Client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_PARTY]);
            talk.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_PERMIT);
            talk.Other.Send(Party.Message(Packets.PARTY_PERMIT).U8(1));
            talk.UntilParty("Tilda", Talk.OtherName);
        }
    }
}
