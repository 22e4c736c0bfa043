namespace Velquor.Practice.Server;

/// <summary>Spending stat points: one by one, all at once by a preset, and taking them back.</summary>
[JoinsWorld]
internal sealed class StatPoints(GameWorld world)
{
    /// <summary>The kind of preset that holds stats.</summary>
    public const byte Preset = 1;

    private const byte Refused = 0, Done = 1, StillDressed = 3;

    /// <summary>Sets strength, stamina, dexterity, intelligence and magic.</summary>
    public static void Set(Character character, byte[] stats)
    {
        character.Strength = stats[0];
        character.Stamina = stats[1];
        character.Dexterity = stats[2];
        character.Intelligence = stats[3];
        character.Magic = stats[4];
    }

    /// <summary>A point that cannot be spent gets no answer: the client changes nothing before one.</summary>
    [Answers(Packets.WIZ_POINT_CHANGE, Stage.Playing)]
    public void TakePoint(Visitor visitor, Packet packet)
    {
        var (character, number) = (visitor.Character, packet.read_byte());
        var stats = Of(character);
        if (number < 1 || number > stats.Length || character.StatPoints < 1 || stats[number - 1] == byte.MaxValue)
            return;
        stats[number - 1]++;
        Keep(visitor, stats, character.StatPoints - 1);
        Tell(visitor, number, stats[number - 1]);
    }

    /// <summary>Tells a raised stat and what follows from it. With no stat the client takes the rest and spends no point.</summary>
    public static void Tell(Visitor visitor, byte number = 0, byte value = 0) =>
        visitor.Send(PacketWriter.Of(Packets.WIZ_POINT_CHANGE).U8(number).U16(value).I16((short)visitor.MaxHealth).I16((short)visitor.MaxMana)
            .U16((ushort)visitor.Values.Attack).U32(visitor.Values.MaxWeight).U16((ushort)visitor.Health).U16((ushort)visitor.Mana));

    [Answers(Packets.WIZ_CLASS_CHANGE, Packets.CLASS_RESET_STAT_REQ, Stage.Playing)]
    public void TakeReset(Visitor visitor, Packet packet)
    {
        if (world.ClassMaster.Hears(visitor))
            Reset(visitor);
    }

    /// <summary>Gives the spent points back for the class master's price. The chat command asks for this from anywhere.</summary>
    public void Reset(Visitor visitor)
    {
        var character = visitor.Character;
        var start = world.Realm.NewCharacters.StartingPoints(character);
        var spent = Sum(Of(character)) - Sum(start);
        if (!world.ClassMaster.SellReset(visitor, Packets.CLASS_RESET_STAT_REQ, spent, IsDressed(character) ? StillDressed : null))
            return;
        Keep(visitor, start, character.StatPoints + spent);
        var answer = ClassMaster.ResetDone(visitor, Packets.CLASS_RESET_STAT_REQ);
        foreach (var stat in start)
            answer.I16(stat);
        visitor.Send(answer.I16((short)visitor.MaxHealth).I16((short)visitor.MaxMana).I16((short)visitor.Values.Attack)
            .U32(visitor.Values.MaxWeight).I16(character.StatPoints));
        Tell(visitor); // Health and mana may have shrunk with their maxima
    }

    [Answers(Packets.WIZ_PRESET, Preset, Stage.Playing)]
    public void TakePreset(Visitor visitor, Packet packet)
    {
        var character = visitor.Character;
        byte[] stats = [packet.read_byte(), packet.read_byte(), packet.read_byte(), packet.read_byte(), packet.read_byte()];
        (stats[3], stats[4]) = (stats[4], stats[3]); // Only the request has magic before intelligence
        var left = character.StatPoints + Sum(Of(character)) - Sum(stats);
        var isBelowStart = stats.Zip(world.Realm.NewCharacters.StartingPoints(character)).Any(stat => stat.First < stat.Second);
        var answer = PacketWriter.Of(Packets.WIZ_PRESET).U8(Preset);
        if (left < 0 || isBelowStart || IsDressed(character) || !world.Bags.SpendMoney(visitor, (uint)StatRules.PresetFee(character.Level)))
        {
            visitor.Send(answer.U8(Refused));
            return;
        }
        Keep(visitor, stats, left);
        visitor.Send(answer.U8(Done).Bytes(stats).I16(character.StatPoints));
        Tell(visitor);
    }

    private static byte[] Of(Character character) =>
        [character.Strength, character.Stamina, character.Dexterity, character.Intelligence, character.Magic];

    private static int Sum(byte[] stats) => stats.Sum(stat => stat);

    // What is worn may need the stats that are about to go.
    private static bool IsDressed(Character character) => character.Items.Keys.Any(slot => slot < WornSlot.Count);

    private void Keep(Visitor visitor, byte[] stats, int left)
    {
        var (health, mana) = (visitor.Health, visitor.Mana);
        Set(visitor.Character, stats);
        visitor.Character.StatPoints = (short)left;
        world.Sheet.Refresh(visitor);
        (visitor.Health, visitor.Mana) = (Math.Min(health, visitor.MaxHealth), Math.Min(mana, visitor.MaxMana));
        world.Players.Save(visitor);
    }
}
