namespace Velquor.Practice.Server;

/// <summary>Spending skill points on the three trees of a class and on the master's, and taking them back.</summary>
[JoinsWorld]
internal sealed class SkillPoints(GameWorld world)
{
    private const int Free = 0, FirstTree = 5, MasterTree = 8;
    private const byte Preset = 2, Done = 1;

    // From here on the skills of the three trees need a quest of the class master: one for each first class, from the warriors' on.
    private const int FirstQuestSkill = 70, WarriorsQuest = 334;

    /// <summary>Whether a character has the level, or the points, for a skill of its class.</summary>
    public static bool HasLearned(Character character, Skill skill) => skill.Tree switch
    {
        0 => skill.Level <= character.Level,
        >= FirstTree and < MasterTree when skill.Level >= FirstQuestSkill && skill.Item == 0 && !HasHadLastLesson(character) => false,
        _ => skill.Level <= character.Skills.ElementAtOrDefault(skill.Tree),
    };

    /// <summary>The quest that opens the last skills of a character's trees.</summary>
    public static int LastLessonOf(Character character) => WarriorsQuest + Classes.First(character.Class) % 100 - 1;

    /// <summary>The client has booked the point already, so only a refusal has an answer.</summary>
    [Answers(Packets.WIZ_SKILLPT_CHANGE, Stage.Playing)]
    public void TakePoint(Visitor visitor, Packet packet)
    {
        var (character, tree) = (visitor.Character, packet.read_byte());
        if (tree is < FirstTree or > MasterTree)
            return;
        var points = character.Skills;
        var hasTree = tree == MasterTree ? Classes.IsMaster(character.Class) : !Classes.IsBeginner(character.Class);
        if (points[Free] == 0)
        {
            // The client counts one too many when a new level came while a point was under way. If this one were only given back, it would stay.
            visitor.Send(PacketWriter.Of(Packets.WIZ_PRESET).U8(Preset).U8(Done).Bytes(points.AsSpan(FirstTree)).U8(0));
            return;
        }
        if (!hasTree || points[tree] >= character.Level)
        {
            visitor.Send(PacketWriter.Of(Packets.WIZ_SKILLPT_CHANGE).U8(tree).U8(points[tree]));
            return;
        }
        points[Free]--;
        points[tree]++;
        world.Players.Save(visitor);
    }

    [Answers(Packets.WIZ_CLASS_CHANGE, Packets.CLASS_RESET_SKILL_REQ, Stage.Playing)]
    public void TakeReset(Visitor visitor, Packet packet)
    {
        if (world.ClassMaster.Hears(visitor))
            Reset(visitor);
    }

    /// <summary>Gives the spent points back for the class master's price. The chat command asks for this from anywhere.</summary>
    public void Reset(Visitor visitor)
    {
        var points = visitor.Character.Skills;
        var all = points.Sum(count => count);
        if (!world.ClassMaster.SellReset(visitor, Packets.CLASS_RESET_SKILL_REQ, spent: all - points[Free]))
            return;
        Array.Clear(points);
        points[Free] = (byte)Math.Min(all, byte.MaxValue);
        world.Players.Save(visitor);
        visitor.Send(ClassMaster.ResetDone(visitor, Packets.CLASS_RESET_SKILL_REQ).U8(points[Free]));
    }

    private static bool HasHadLastLesson(Character character) => Quests.StageOf(character, LastLessonOf(character)) == QuestStage.Finished;
}
