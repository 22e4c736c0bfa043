namespace Velquor.Practice.Server;

/// <summary>What a forgemaster offers, and the luck that decides at its anvil.</summary>
internal sealed class Forge
{
    public const uint Scrap = 379_030_000, ShadowPiece = 700_009_000;

    private const int AskToUpgrade = 3200, AskToCombine = 3201, AskToDivide = 3202;
    private const byte CombineWindow = 18, DivideWindow = 27;
    private const int ImprovableKind = 5;
    private const byte AnvilEvent = 8;

    private readonly GameWorld _world;

    public Forge(GameWorld world)
    {
        _world = world;
        Wins = percent => world.Dice.Next(100) < percent;
        var talk = world.NpcTalk;
        talk.Offer(NpcRole.Forgemaster, AskToUpgrade, (visitor, npc) => visitor.Send(Answer(Packets.ITEM_UPGRADE_REQ).I16((short)npc.Id)));
        talk.Offer(NpcRole.Forgemaster, AskToCombine, (visitor, npc) => talk.Ask(visitor, npc, talk.PlanOf(npc)!.Talk, [], CombineWindow));
        talk.Offer(NpcRole.Forgemaster, AskToDivide, (visitor, npc) => talk.Ask(visitor, npc, talk.PlanOf(npc)!.Talk, [], DivideWindow));
    }

    /// <summary>Decides a chance, in percent.</summary>
    public Func<int, bool> Wins { get; set; }

    public static PacketWriter Answer(byte subCode) => PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(subCode);

    /// <summary>The grade of gear and accessories: the last digit of the number, which is 0 for plain ones and for the tenth grade.</summary>
    public static int GradeOf(uint number) => number % 1000 == 0 ? 0 : number % 10 == 0 ? 10 : (int)(number % 10);

    public static bool IsGear(ItemTable.Kind kind) => kind is { IsCountable: false, AttachPoint: < 10 };

    public static bool IsAccessory(ItemTable.Kind kind) => kind.AttachPoint is 10 or 11 or 12 or 14;

    /// <summary>Whether the tables have the next grade of an item.</summary>
    public bool HasNextGrade(uint number) =>
        _world.Realm.Items[number + 1].Extension is var row && row["dwID"] == number % 1000 + 1 && row["byMagicOrRare"] == ImprovableKind;

    public bool Hears(Visitor visitor, uint npc) => _world.NpcTalk.Hears(visitor, npc, NpcRole.Forgemaster);

    /// <summary>Tells a player what keeps his items off the anvil, for the answers that have no code for it; false when nothing does.</summary>
    public bool TellTie(Visitor visitor, params IEnumerable<BagPlace> places)
    {
        if (places.Select(place => place.In(visitor.Character)).FirstOrDefault(item => item?.Tie != null) is not { } item)
            return false;
        var kind = _world.Realm.Items[item.Number];
        Chat.Tell(visitor, Wording.Join($"{kind.Name} cannot go on the anvil: / {kind.TurkishName} örse konamaz:", item.Tie!));
        return true;
    }

    /// <summary>Shows the others how an upgrade has ended. Whoever asked for it sees that in the anvil's window, and not before its time.</summary>
    public void Show(Visitor visitor, bool hasWon)
    {
        if (_world.NpcTalk.Partner(visitor, NpcRole.Forgemaster) is { } smith)
            visitor.Zone.Tell(PacketWriter.Of(Packets.WIZ_OBJECT_EVENT).U8(AnvilEvent).U8(Convert.ToByte(hasWon)).U32(smith.Id), except: visitor);
    }

    /// <summary>Saves what a request has done, and answers it.</summary>
    public void Finish(Visitor visitor, PacketWriter answer)
    {
        _world.Players.Save(visitor);
        visitor.Send(answer);
        Bags.SendWeight(visitor);
    }
}
