/*
 * Reads one byte and passes the player to the Reset of skills or stats, which charges the price
 * without asking for a class master nearby; other values do nothing.
 */
namespace Velquor.Practice.Server;

/// <summary>Answers "/resetskill" and "/resetstat" as the class master would.</summary>
[JoinsWorld]
internal sealed class ResetCommands(GameWorld world)
{
    private const byte Skills = 1, Stats = 2;

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.Reset, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case Skills:
                new SkillPoints(world).Reset(visitor);
                break;
            case Stats:
                new StatPoints(world).Reset(visitor);
                break;
        }
    }
}
