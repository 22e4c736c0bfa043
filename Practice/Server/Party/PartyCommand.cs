/*
 * Checks who may command a party and relays his requests to its members. Appointments go through
 * Party.Appoint, which also clears the mark, while marks and orders first pass CommandedBy.
 */
using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

/// <summary>Passes a commander's orders and marks on to his party.</summary>
[JoinsWorld]
internal sealed class PartyCommand(GameWorld world)
{
    public static PacketWriter Announcement(Visitor commander) => Party.Message(PARTY_COMMANDER).U32(commander.Id).Text8(commander.Character.Name);

    public static PacketWriter Mark(ushort target, byte unmarks = 0) => Party.Message(PARTY_MARK).U32(target).U8(unmarks);

    /// <summary>The leader names the commander, and the commander his successor.</summary>
    [Answers(WIZ_PARTY, PARTY_COMMANDER, Stage.Playing)]
    public void TakeAppointment(Visitor visitor, Packet packet)
    {
        // The leader keeps this right after naming somebody else, so he can take the command back
        // by naming himself.
        if (world.Parties.Of(visitor) is not { } party || (visitor != party.Leader && visitor != party.Commander)
            || party.Member(packet.read_short()) is not { } member)
            return;
        party.Appoint(member);
    }

    [Answers(WIZ_PARTY, PARTY_MARK, Stage.Playing)]
    public void TakeMark(Visitor visitor, Packet packet)
    {
        var target = packet.read_ushort();
        packet.read_int();
        var unmarks = packet.read_byte();
        if (packet.IsCut() || visitor.Zone.Find(target) == null || CommandedBy(visitor) is not { } party)
            return;
        // The mark is remembered because Tell reaches only those who are playing; whoever arrives
        // later gets it with the party's list. Any value but 0 clears it.
        party.Marked = unmarks == 0 ? target : null;
        party.Tell(Mark(target, unmarks));
    }

    [Answers(WIZ_PARTY, PARTY_ORDER, Stage.Playing)]
    public void TakeOrder(Visitor visitor, Packet packet)
    {
        var (order, _) = (packet.read_byte(), packet.read_int());
        if (!packet.IsCut())
            CommandedBy(visitor)?.Tell(Party.Message(PARTY_ORDER).U8(order));
    }

    /// <summary>
    /// Null both without a party and for a member who does not command. Until somebody is
    /// appointed, the leader commands.
    /// </summary>
    private Party? CommandedBy(Visitor visitor) => world.Parties.Of(visitor) is { } party && party.Commander == visitor ? party : null;
}
