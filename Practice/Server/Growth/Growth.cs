namespace Velquor.Practice.Server;

/// <summary>Experience and levels.</summary>
internal sealed class Growth(GameWorld world)
{
    public const int HighestLevel = 80;

    private const byte Total = 1;
    private const int SkillPointsPerLevel = 2, FirstLevelWithSkillPoints = 10;
    private const int PercentLostAtDeath = 5;

    /// <summary>Somebody has reached a level by experience.</summary>
    public event Action<Visitor>? Risen;

    /// <summary>The experience that takes a character from a level to the next.</summary>
    public static ulong Needed(int level) => 100ul * (ulong)(level * level);

    public void Gain(Visitor visitor, ulong experience) =>
        Add(visitor, SealedExperience.SetAside(visitor, world.Kingdoms.WithLesson(visitor, experience)));

    /// <summary>Adds just this much, with nothing on top and nothing set aside: it was earned before.</summary>
    public void Add(Visitor visitor, ulong experience)
    {
        var character = visitor.Character;
        int level = character.Level;
        character.Experience += experience;
        for (; level < HighestLevel && character.Experience >= Needed(level); level++)
            character.Experience -= Needed(level);
        if (level == character.Level)
        {
            SetExperience(visitor, character.Experience);
            return;
        }
        SetLevel(visitor, level);
        Risen?.Invoke(visitor);
    }

    /// <summary>A death costs experience, but never a level.</summary>
    public void PayForDeath(Visitor visitor)
    {
        var character = visitor.Character;
        SetExperience(visitor, character.Experience - Math.Min(character.Experience, Needed(character.Level) * PercentLostAtDeath / 100));
    }

    /// <summary>Gives a character a level with the points on the way there, and fills up the living. Points that were spent stay spent.</summary>
    public void SetLevel(Visitor visitor, int level)
    {
        var character = visitor.Character;
        level = Math.Clamp(level, 1, HighestLevel);
        character.StatPoints = (short)Math.Max(0, character.StatPoints + StatRules.PointsAt(level) - StatRules.PointsAt(character.Level));
        character.Skills[0] = (byte)Math.Clamp(character.Skills[0] + SkillPointsAt(level) - SkillPointsAt(character.Level), 0, byte.MaxValue);
        character.Level = (byte)level;
        character.Experience = Math.Min(character.Experience, Needed(level) - 1);
        world.Sheet.Refresh(visitor);
        if (visitor.IsAlive)
            (visitor.Health, visitor.Mana) = (visitor.MaxHealth, visitor.MaxMana);
        world.Players.Save(visitor);

        var packet = PacketWriter.Of(Packets.WIZ_LEVEL_CHANGE).U32(visitor.Id).U8(character.Level);
        visitor.Zone.Tell(packet, except: visitor);
        visitor.Send(packet.I16(character.StatPoints).U8(character.Skills[0]).U64(Needed(level)).U64(character.Experience)
            .I16((short)visitor.MaxHealth).I16((short)visitor.Health).I16((short)visitor.MaxMana).I16((short)visitor.Mana)
            .U32(visitor.Values.MaxWeight).U32(visitor.Values.Weight));
        // The attack grows with the level too, and that message has no room for it.
        StatPoints.Tell(visitor);
    }

    private static int SkillPointsAt(int level) => Math.Max(0, level - FirstLevelWithSkillPoints + 1) * SkillPointsPerLevel;

    private void SetExperience(Visitor visitor, ulong experience)
    {
        visitor.Character.Experience = Math.Min(experience, Needed(visitor.Character.Level) - 1);
        world.Players.Save(visitor);
        visitor.Send(PacketWriter.Of(Packets.WIZ_EXP_CHANGE).U8(Total).U64(visitor.Character.Experience));
    }
}
