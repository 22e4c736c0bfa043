namespace Velquor.Practice.Server;

/// <summary>The shapes that players take by a skill, until the time is up, they want it no more, or they are moved.</summary>
internal static class Forms
{
    private const byte SizeChange = 3;
    private const uint Natural = 1;

    public static void Begin(Visitor player, Skill skill, double now)
    {
        player.Skills.Form = (skill.Id, now + skill.FormSeconds);
        player.Zone.Tell(State(player, skill.Id));
    }

    [Answers(Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_CANCEL_TRANSFORMATION, Stage.Playing)]
    public static void TakeEnd(Visitor player, Packet packet) => End(player);

    public static void End(Visitor player)
    {
        if (player.Skills.Form == null)
            return;
        player.Skills.Form = null;
        player.Zone.Tell(State(player, Natural));
    }

    /// <summary>For one who has just come, and has seen the players as they were born.</summary>
    public static void ShowAll(Visitor newcomer)
    {
        foreach (var player in newcomer.Zone.Players)
        {
            if (player.Skills.Form is var (skill, _))
                newcomer.Send(State(player, skill));
        }
    }

    private static PacketWriter State(Visitor player, uint state) =>
        PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U32(player.Id).U8(SizeChange).U32(state);
}
