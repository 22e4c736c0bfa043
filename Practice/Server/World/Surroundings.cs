namespace Velquor.Practice.Server;

/// <summary>Tells players of each other and of the creatures around.</summary>
internal static class Surroundings
{
    private const byte Enters = 1, Leaves = 2, Arrives = 3;

    /// <summary>Shows a player who has just come everybody there, and everybody the player.</summary>
    public static void Introduce(Visitor visitor)
    {
        var zone = visitor.Zone;
        if (zone.Players.Contains(visitor))
            return;
        var creatures = zone.Creatures.Where(creature => creature.IsAlive).Select(Entering);
        visitor.SendAll(creatures.Concat(zone.Players.SelectMany(Showing)));
        foreach (var message in Showing(visitor))
            zone.Tell(message);
        zone.Players.Add(visitor);
        SiegeColours.Show(visitor);
    }

    /// <summary>Takes a player out of the sight of its zone for good, and from it whatever skills have done to it.</summary>
    public static void Withdraw(Visitor visitor)
    {
        SkillEffects.EndAll(visitor);
        Hide(visitor);
    }

    /// <summary>Takes a player out of the sight of its zone until it enters that again.</summary>
    public static void Hide(Visitor visitor)
    {
        visitor.Skills.Interrupt();
        if (visitor.Zone.Players.Remove(visitor))
            visitor.Zone.Tell(Leaving(visitor));
    }

    /// <summary>Has the others build a player anew, whose name or looks have changed.</summary>
    public static void ShowAnew(Visitor visitor)
    {
        visitor.Zone.Tell(Leaving(visitor), except: visitor);
        foreach (var message in Showing(visitor))
            visitor.Zone.Tell(message, except: visitor);
        SiegeColours.Show(visitor);
    }

    /// <summary>Shows a player who was withdrawn to the others again, with the effect of an arrival.</summary>
    public static void Reappear(Visitor visitor)
    {
        visitor.Zone.Tell(Write(PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(Arrives), visitor));
        visitor.Zone.Players.Add(visitor);
        SiegeColours.Show(visitor);
    }

    /// <summary>Answers a client that has heard of players whom it does not know.</summary>
    [Answers(Packets.WIZ_REQ_USERIN, Stage.Playing)]
    public static void SendPlayers(Visitor visitor, Packet packet)
    {
        var asked = Ids(packet);
        var known = visitor.Zone.Players.FindAll(other => other != visitor && asked.Contains(other.Id));
        var answer = PacketWriter.Of(Packets.WIZ_REQ_USERIN).U16((ushort)known.Count);
        foreach (var other in known)
            Write(answer, other);
        visitor.Send(answer);
        visitor.SendAll(known.SelectMany(Forms.Changes));
        SiegeColours.Show(visitor);
    }

    /// <summary>Answers a client that has heard of creatures that it does not know.</summary>
    [Answers(Packets.WIZ_REQ_NPCIN, Stage.Playing)]
    public static void SendCreatures(Visitor visitor, Packet packet)
    {
        var asked = Ids(packet);
        var known = visitor.Zone.Creatures.FindAll(creature => creature.IsAlive && asked.Contains(creature.Id));
        var answer = PacketWriter.Of(Packets.WIZ_REQ_NPCIN).U16((ushort)known.Count);
        foreach (var creature in known)
            creature.Write(answer);
        visitor.Send(answer);
    }

    public static PacketWriter Entering(Creature creature) => creature.Write(PacketWriter.Of(Packets.WIZ_NPC_INOUT).U8(Enters));

    public static PacketWriter Entering(Visitor visitor) => Write(PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(Enters), visitor);

    public static PacketWriter Leaving(Creature creature) => PacketWriter.Of(Packets.WIZ_NPC_INOUT).U8(Leaves).U32(creature.Id);

    public static PacketWriter Leaving(Visitor visitor) => PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(Leaves).U8(0).U32(visitor.Id);

    // The record shows a player as it was born.
    private static IEnumerable<PacketWriter> Showing(Visitor visitor) => Forms.Changes(visitor).Prepend(Entering(visitor));

    private static PacketWriter Write(PacketWriter packet, Visitor visitor)
    {
        CharacterSheet.ForOthers(visitor).Write(packet.U8(0).U32(visitor.Id));
        return packet;
    }

    private static HashSet<uint> Ids(Packet packet)
    {
        var ids = new HashSet<uint>();
        for (int left = packet.read_short(); left > 0 && packet.rpos < packet.size; left--)
            ids.Add(packet.read_uint());
        return ids;
    }
}
