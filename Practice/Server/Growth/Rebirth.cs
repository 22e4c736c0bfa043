namespace Velquor.Practice.Server;

/// <summary>At the highest level a character can be reborn for a scroll. It keeps all it has and gains two points.</summary>
[JoinsWorld]
internal sealed class Rebirth
{
    /// <summary>The Qualification of Rebirth.</summary>
    public const uint Scroll = 379070000;

    private const int PointsEach = 2, Most = 10;
    private const int MenuRebirth = 3102, MenuBuy = 3103, MenuBegin = 3104, MenuReset = 3105, TalkRebirth = 3100;

    // Menus with these flags open the client's window for the points.
    private const byte FlagRebirth = 48, FlagReset = 52;

    private readonly GameWorld _world;

    public Rebirth(GameWorld world)
    {
        _world = world;
        var talk = world.NpcTalk;
        talk.Offer(NpcRole.ClassMaster, MenuRebirth, (visitor, master) => talk.Ask(visitor, master, TalkRebirth, [.. ChoicesOf(visitor, master), NpcTalk.Farewell]));
    }

    [Answers(Packets.WIZ_CLASS_CHANGE, Packets.CLASS_REBIRTH, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var (character, added) = (visitor.Character, ReadPoints(packet));
        var isDone = added.Sum() == PointsEach && IsReady(character)
            && _world.ClassMaster.Hears(visitor) && _world.Bags.Take(visitor, Scroll);
        if (isDone)
        {
            character.Rebirths++;
            Keep(visitor, added.Select((points, stat) => points + character.RebirthPoints[stat]));
        }
        Answer(visitor, Packets.CLASS_REBIRTH, isDone);
    }

    /// <summary>Spreads the points of all rebirths anew.</summary>
    [Answers(Packets.WIZ_CLASS_CHANGE, Packets.CLASS_REBIRTH_RESET, Stage.Playing)]
    public void TakeReset(Visitor visitor, Packet packet)
    {
        var (rebirths, points) = (visitor.Character.Rebirths, ReadPoints(packet));
        var isDone = rebirths > 0 && points.Sum() == PointsEach * rebirths && _world.ClassMaster.Hears(visitor);
        if (isDone)
            Keep(visitor, points);
        Answer(visitor, Packets.CLASS_REBIRTH_RESET, isDone);
    }

    private static bool IsReady(Character character) => character is { Level: Growth.HighestLevel, Rebirths: < Most };

    private static int[] ReadPoints(Packet packet) =>
        [packet.read_byte(), packet.read_byte(), packet.read_byte(), packet.read_byte(), packet.read_byte()];

    private static void Answer(Visitor visitor, byte subCode, bool isDone) =>
        visitor.Send(PacketWriter.Of(Packets.WIZ_CLASS_CHANGE).U8(subCode).U8(isDone ? (byte)1 : (byte)0));

    // Whom a rebirth is still far from only hears what it takes.
    private IEnumerable<NpcChoice> ChoicesOf(Visitor visitor, Creature master)
    {
        if (IsReady(visitor.Character))
        {
            yield return new(MenuBuy, (_, _) => SellScroll(visitor));
            yield return new(MenuBegin, (_, _) => _world.NpcTalk.Ask(visitor, master, TalkRebirth, [], FlagRebirth));
        }
        if (visitor.Character.Rebirths > 0)
            yield return new(MenuReset, (_, _) => _world.NpcTalk.Ask(visitor, master, TalkRebirth, [], FlagReset));
    }

    private void SellScroll(Visitor visitor)
    {
        var price = (uint)_world.Realm.Items[Scroll].Price;
        if (visitor.Character.Money < price)
            Chat.Tell(visitor, "You cannot pay for that. / Buna paran yetmiyor.");
        else if (!_world.Bags.Give(visitor, Scroll))
            Chat.Tell(visitor, "You cannot carry that. / Bunu taşıyamazsın.");
        else
            _world.Bags.SpendMoney(visitor, price);
    }

    // The client hears of the new values at the next log-in, and tells the player so.
    private void Keep(Visitor visitor, IEnumerable<int> points)
    {
        points.Select(count => (byte)count).ToArray().CopyTo(visitor.Character.RebirthPoints, 0);
        _world.Players.Save(visitor);
    }
}
