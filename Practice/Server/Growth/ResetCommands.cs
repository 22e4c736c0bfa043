namespace Velquor.Practice.Server;

/// <summary>Answers "/resetskill" and "/resetstat" as the class master would.</summary>
internal sealed class ResetCommands(StatPoints stats, SkillPoints skills)
{
    private const byte Skills = 1, Stats = 2;

    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case Skills:
                skills.Reset(visitor);
                break;
            case Stats:
                stats.Reset(visitor);
                break;
        }
    }
}
