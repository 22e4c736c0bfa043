namespace Velquor.Practice.Server;

/// <summary>The characters' quests: what they may take, how far they are, and what handing in takes and gives.</summary>
internal sealed class Quests
{
    private const uint Experience = 900_001_000;
    private const int AnyNation = 3, AnyClass = 5;
    private const byte List = 1, Update = 2, Kills = 9, AllGroups = 1, OneGroup = 2, Refusal = 13, TooHeavy = 1, BagFull = 3;
    private const byte FilterFeature = 18, OpenQuests = 1;

    private readonly GameWorld _world;

    public Quests(GameWorld world)
    {
        _world = world;
        All = QuestBook.Read(world.Realm.Folder);
        world.Fights.Died += CountKill;

        // Items come and go in many ways, so the bags are looked at in place of each of those.
        world.Ticked += () =>
        {
            foreach (var visitor in world.Players.InWorld)
                Review(visitor);
        };
    }

    /// <summary>Somebody has handed a quest in.</summary>
    public event Action<Visitor>? Finished;

    public IReadOnlyDictionary<ushort, Quest> All { get; }

    public static PacketWriter Message(byte subCode) => PacketWriter.Of(Packets.WIZ_QUEST).U8(subCode);

    public static QuestStage StageOf(Character character, int quest) => character.Quests.GetValueOrDefault((ushort)quest)?.Stage ?? QuestStage.NotTaken;

    /// <summary>What a player can do about a quest at an NPC just now; null for nothing.</summary>
    public static Quest.Step? StepAt(Visitor visitor, Quest quest, Creature npc)
    {
        var character = visitor.Character;
        return !IsOpen(character, quest) ? null : Array.Find(quest.Steps, step =>
            step.Npc == npc.Origin.Prototype && step.Stage == StageOf(character, quest.Id) && step.Level <= character.Level
            && (step.Nation == AnyNation || step.Nation == visitor.Nation) && (step.Class == AnyClass || step.Class == Classes.First(character.Class) % 100));
    }

    /// <summary>Tells a player who enters the world all about its quests.</summary>
    public void SendAll(Visitor visitor)
    {
        var taken = visitor.Character.Quests;
        var list = Message(List).U16((ushort)taken.Count);
        foreach (var (id, progress) in taken)
            list.U16(id).U8((byte)progress.Stage);
        visitor.Send(list);
        foreach (var (quest, progress) in Active(visitor.Character))
            SendKills(visitor, quest, progress);
        SendOpen(visitor);
    }

    public void Accept(Visitor visitor, Quest quest, Creature npc)
    {
        if (StepAt(visitor, quest, npc)?.Stage != QuestStage.NotTaken)
            return;
        var progress = visitor.Character.Quests[quest.Id] = new QuestProgress();
        SendKills(visitor, quest, progress); // The client still has those of an earlier try
        SetStage(visitor, quest, StageByDeeds(visitor.Character, quest, progress));
    }

    public void GiveUp(Visitor visitor, Quest quest)
    {
        if (StageOf(visitor.Character, quest.Id) is QuestStage.InProgress or QuestStage.Complete)
            SetStage(visitor, quest, QuestStage.NotTaken);
    }

    /// <summary>Takes what the quest needs and gives its rewards: all of that, or nothing.</summary>
    public bool HandIn(Visitor visitor, Quest quest, Creature npc, int option)
    {
        Review(visitor);
        var chosen = quest.Options.ElementAtOrDefault(option);
        if (StepAt(visitor, quest, npc)?.Stage != QuestStage.Complete || chosen == null && quest.Options.Length > 0)
            return false;
        var rewards = chosen == null ? quest.Rewards : [.. quest.Rewards, chosen];
        if (Obstacle(visitor, quest.Needs, Array.FindAll(rewards, IsItem)) is { } obstacle)
        {
            visitor.Send(Message(Refusal).U8(obstacle));
            return false;
        }
        SetStage(visitor, quest, QuestStage.Finished);
        foreach (var goods in quest.Needs)
            _world.Bags.Take(visitor, goods.Item, goods.Count);
        foreach (var goods in rewards)
            Give(visitor, goods);
        SendOpen(visitor);
        Finished?.Invoke(visitor);
        return true;
    }

    /// <summary>Gives a player rewards that take nothing: all of them, or none when he cannot carry them, which he is told.</summary>
    public bool Reward(Visitor visitor, Quest.Goods[] rewards)
    {
        if (Obstacle(visitor, [], Array.FindAll(rewards, IsItem)) is { } obstacle)
        {
            visitor.Send(Message(Refusal).U8(obstacle));
            return false;
        }
        foreach (var goods in rewards)
            Give(visitor, goods);
        return true;
    }

    private static bool IsItem(Quest.Goods goods) => goods.Item is not (Bags.Money or Experience);

    private static bool IsOpen(Character character, Quest quest) => quest.After == 0 || StageOf(character, quest.After) == QuestStage.Finished;

    private static QuestStage StageByDeeds(Character character, Quest quest, QuestProgress progress) =>
        quest.Hunts.Zip(progress.Kills).All(pair => pair.Second >= pair.First.Count)
        && quest.Needs.All(goods => Bags.CountOf(character, goods.Item) >= goods.Count)
            ? QuestStage.Complete
            : QuestStage.InProgress;

    private static void SendKills(Visitor visitor, Quest quest, QuestProgress progress)
    {
        var counts = Message(Kills).U8(AllGroups).U16(quest.Id);
        foreach (var count in progress.Kills)
            counts.U16(count);
        visitor.Send(counts);
    }

    private IEnumerable<(Quest Quest, QuestProgress Progress)> Active(Character character) =>
        character.Quests.Where(taken => taken.Value.Stage != QuestStage.Finished && All.ContainsKey(taken.Key)).Select(taken => (All[taken.Key], taken.Value));

    // The client's tables do not tell which quest follows which, so it is told those that are open.
    private void SendOpen(Visitor visitor)
    {
        var open = All.Values.Where(quest => IsOpen(visitor.Character, quest)).ToList();
        var filter = Extension.OfMobile(FilterFeature, OpenQuests).U8(1).U16((ushort)open.Count);
        open.ForEach(quest => filter.U16(quest.Id));
        visitor.Send(filter);
    }

    private void SetStage(Visitor visitor, Quest quest, QuestStage stage)
    {
        if (stage == QuestStage.NotTaken)
            visitor.Character.Quests.Remove(quest.Id);
        else
            visitor.Character.Quests[quest.Id].Stage = stage;
        _world.Players.Save(visitor);
        visitor.Send(Message(Update).U16(quest.Id).U8((byte)stage));
    }

    private void Review(Visitor visitor)
    {
        if (visitor.Character.Quests.Count == 0)
            return;
        foreach (var (quest, progress) in Active(visitor.Character))
        {
            if (StageByDeeds(visitor.Character, quest, progress) is var stage && stage != progress.Stage)
                SetStage(visitor, quest, stage);
        }
    }

    // For all who share in what is won: otherwise a friend who helps would take the kills away.
    private void CountKill(Fighter victim, Fighter killer)
    {
        if (victim is Creature monster && killer.Player is { } slayer)
            _world.Parties.Sharers(slayer).ForEach(hunter => CountKill(monster, hunter));
    }

    private void CountKill(Creature monster, Visitor hunter)
    {
        foreach (var (quest, progress) in Active(hunter.Character))
        {
            foreach (var (group, hunt) in quest.Hunts.Index())
            {
                if (!Array.Exists(hunt.Monsters, monster.CountsAs) || progress.Kills[group] >= hunt.Count)
                    continue;
                progress.Kills[group]++;
                _world.Players.Save(hunter);
                hunter.Send(Message(Kills).U8(OneGroup).U16(quest.Id).U8((byte)(group + 1)).U16(progress.Kills[group]));
            }
        }
    }

    // What is handed in makes room and weighs no more. A stack that a reward would join is not counted on.
    private byte? Obstacle(Visitor visitor, Quest.Goods[] taken, Quest.Goods[] given)
    {
        var character = visitor.Character;
        var freed = taken.Count(goods => Bags.CountOf(character, goods.Item) == goods.Count);
        if (given.Count(NeedsSlot) > Bags.FreeSlots(character) + freed)
            return BagFull;
        return given.Length > 0 && visitor.Values.Weight - Weight(taken) + Weight(given) > visitor.Values.MaxWeight ? TooHeavy : null;

        // Whatever is also taken may leave no stack to go onto.
        bool NeedsSlot(Quest.Goods goods) => Array.Exists(taken, other => other.Item == goods.Item)
            || !_world.Bags.HasStackFor(character, _world.Bags.Make(goods.Item, (ushort)goods.Count));

        long Weight(Quest.Goods[] all) => all.Sum(goods => (long)_world.Realm.Items[goods.Item].Weight * goods.Count);
    }

    private void Give(Visitor visitor, Quest.Goods goods)
    {
        if (goods.Item == Bags.Money)
            _world.Bags.GiveMoney(visitor, (uint)goods.Count);
        else if (goods.Item == Experience)
            _world.Growth.Gain(visitor, (ulong)goods.Count);
        else
            _world.Bags.Give(visitor, goods.Item, (ushort)goods.Count);
    }
}
