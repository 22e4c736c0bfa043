namespace Velquor.Practice.Server;

/// <summary>
/// The shapes that players take by a skill, until the time is up, they want it no more, or they fall; and their size. Clients end
/// both when they are told of the natural one, and give each shape its own size, so all is told anew and in one order.
/// </summary>
internal static class Forms
{
    private const byte SizeChange = 3;
    private const uint Natural = 1, Giant = 2;

    public static void Begin(Visitor player, Skill skill, double now)
    {
        // The same shape, told again, would go on with the time that it had.
        if (player.Skills.Form?.Skill == skill.Id)
            player.Zone.Tell(State(player, Natural));
        player.Skills.Form = (skill.Id, now + skill.FormSeconds);
        Tell(player);
    }

    [Answers(Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_CANCEL_TRANSFORMATION, Stage.Playing)]
    public static void TakeEnd(Visitor player, Packet packet) => End(player);

    public static void End(Visitor player)
    {
        if (player.Skills.Form == null)
            return;
        player.Skills.Form = null;
        Tell(player);
    }

    /// <summary>The size of a player has changed.</summary>
    public static void TellSize(Visitor player)
    {
        if (player.Skills.IsGiant)
            player.Zone.Tell(State(player, Giant));
        else
            Tell(player);
    }

    /// <summary>What makes of a player as it was born the one who is seen now.</summary>
    public static IEnumerable<PacketWriter> Changes(Visitor player)
    {
        if (player.Skills.Form is var (skill, _))
            yield return State(player, skill);
        if (player.Skills.IsGiant)
            yield return State(player, Giant);
    }

    private static void Tell(Visitor player)
    {
        if (player.Skills.Form == null)
            player.Zone.Tell(State(player, Natural));
        foreach (var change in Changes(player))
            player.Zone.Tell(change);
    }

    private static PacketWriter State(Visitor player, uint state) =>
        PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U32(player.Id).U8(SizeChange).U32(state);
}
