namespace Velquor.Practice.Server;

/// <summary>Keeps the skill bar of each character. What stands on it is the client's business: a skill is checked when it is used.</summary>
[JoinsWorld]
internal sealed class SkillBars(GameWorld world)
{
    private const byte Save = 1, Load = 2;
    private const int MostSlots = 64;

    [Answers(Packets.WIZ_SKILLDATA, Load, Stage.InWorld)]
    public static void Send(Visitor visitor, Packet packet)
    {
        var answer = PacketWriter.Of(Packets.WIZ_SKILLDATA).U8(Load).U16((ushort)visitor.Character.SkillBar.Length);
        foreach (var skill in visitor.Character.SkillBar)
            answer.U32(skill);
        visitor.Send(answer);
    }

    [Answers(Packets.WIZ_SKILLDATA, Save, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        if (packet.read_ushort() is not (>= 1 and <= MostSlots and var count))
            return;
        uint[] skills = [.. Enumerable.Range(0, count).Select(_ => packet.read_uint())];
        if (packet.IsCut())
            return;
        visitor.Character.SkillBar = skills;
        world.Players.Save(visitor);
    }
}
