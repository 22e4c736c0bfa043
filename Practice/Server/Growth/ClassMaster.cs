namespace Velquor.Practice.Server;

/// <summary>What the class masters do: the next class, and points back for a price.</summary>
internal sealed class ClassMaster
{
    private const int PromotionLevel = 10, MasterLevel = 60, PriceOfALevel = 20;
    private const int MenuNextClass = 3100, MenuPointsBack = 3101, MenuFirstChange = 3106, TalkNewClass = 3102;
    private const short GrandMerchant = 13004;
    private const byte LevelTooLow = 2, AlreadyChanged = 3;
    private const byte TooDear = 0, Done = 1, NothingSpent = 2;

    private readonly GameWorld _world;

    public ClassMaster(GameWorld world)
    {
        _world = world;
        var talk = world.NpcTalk;
        talk.Offer(NpcRole.ClassMaster, MenuNextClass, (visitor, _) => Teach(visitor));
        talk.Offer(NpcRole.ClassMaster, MenuPointsBack, (visitor, _) => visitor.Send(Answer(Packets.CLASS_CHANGE_STATUS_REQ)));

        // The tracker's hint sends beginners to him.
        talk.Offer((visitor, npc) => npc.Origin.Prototype == GrandMerchant && Classes.IsBeginner(visitor.Character.Class), MenuFirstChange,
            (visitor, _) => Teach(visitor));
    }

    /// <summary>What it costs to get all stat points, or all skill points, back.</summary>
    public static uint ResetPrice(Character character) => (uint)(PriceOfALevel * character.Level);

    /// <summary>The beginning of the answer to a reset that was paid for.</summary>
    public static PacketWriter ResetDone(Visitor visitor, byte subCode) => Answer(subCode).U8(Done).U32(visitor.Character.Money);

    /// <summary>Whether a player still stands at the class master that it has talked to. One who has left him is told so.</summary>
    public bool Hears(Visitor visitor) => _world.NpcTalk.Hears(visitor, NpcRole.ClassMaster);

    /// <summary>Gives the next class at once; false when there is none yet. It is never offered first: no message tells whether a player has accepted an offer.</summary>
    public bool Promote(Visitor visitor)
    {
        var character = visitor.Character;
        var isMaster = Classes.IsMaster(character.Class);
        if (isMaster || character.Level < (Classes.IsBeginner(character.Class) ? PromotionLevel : MasterLevel))
        {
            visitor.Send(Answer(Packets.CLASS_CHANGE_RESULT).U8(isMaster ? AlreadyChanged : LevelTooLow));
            return false;
        }
        character.Class = (ushort)Classes.Next(character.Class);
        _world.Players.Save(visitor);
        visitor.Zone.Tell(Answer(Packets.CLASS_PROMOTION_REQ).U16(character.Class).U16((ushort)visitor.Id));
        _world.Quests.SendAll(visitor); // Only news of quests makes the tracker drop its hint of the job change
        return true;
    }

    [Answers(Packets.WIZ_CLASS_CHANGE, Packets.CLASS_RESET_COST_REQ, Stage.Playing)]
    public void TakePriceQuestion(Visitor visitor, Packet packet)
    {
        packet.read_byte(); // Both kinds cost the same
        if (Hears(visitor))
            visitor.Send(Answer(Packets.CLASS_RESET_COST_REQ).U32(ResetPrice(visitor.Character)));
    }

    /// <summary>Takes the price of a reset; false when the player was told why there is none.</summary>
    public bool SellReset(Visitor visitor, byte subCode, int spent, byte? obstacle = null)
    {
        var price = ResetPrice(visitor.Character);
        var refusal = spent <= 0 ? NothingSpent : obstacle;
        if (refusal == null && Bags.RemoveMoney(visitor.Character, price))
        {
            _world.Bags.Announce(visitor); // ends a trade, for the answer tells a total
            return true;
        }
        visitor.Send(Answer(subCode).U8(refusal ?? TooDear).U32(price));
        return false;
    }

    // The client empties the skill bar with a new class, and says nothing of it.
    private void Teach(Visitor visitor)
    {
        if (Promote(visitor))
            NpcTalk.Say(visitor, TalkNewClass);
    }

    private static PacketWriter Answer(byte subCode) => PacketWriter.Of(Packets.WIZ_CLASS_CHANGE).U8(subCode);
}
