namespace Velquor.Practice.Server;

/// <summary>The talk about quests: an NPC's list, which the client makes itself, and what follows a pick from it.</summary>
[JoinsWorld]
internal sealed class QuestGivers
{
    private const int MenuAccept = 2001, MenuHandIn = 2003, MenuWork = 2005, MenuGoOn = 2006, MenuGiveUp = 2007, MenuWhere = 2008;
    private const byte Pick = 3, Complete = 4, Abandon = 5, NpcList = 7, Map = 11, Accept = 12;
    private const int TalkGiveUp = 11900;
    private const int Last = 9; // in any menu
    private const byte OfferView = 4, ExchangeView = 5;

    private readonly GameWorld _world;

    public QuestGivers(GameWorld world)
    {
        _world = world;
        world.NpcTalk.Offer((visitor, npc) => Steps(visitor, npc).Any() && !HasNews(visitor, npc), MenuWork, SendList, place: Last);
        world.NpcTalk.Offer(HasNews, MenuHandIn, SendList, place: Last);
    }

    private Quests Quests => _world.Quests;

    /// <summary>Picks name a step. The others name a quest, though small screens give up by a step.</summary>
    [Answers(Packets.WIZ_QUEST, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var (request, id) = (packet.read_byte(), packet.read_uint());
        var quest = Quests.All.Values.FirstOrDefault(quest =>
            request != Pick && quest.Id == id || request is Pick or Abandon && quest.Steps.Any(step => step.Id == id));
        if (packet.IsCut() || quest == null)
            return;
        switch (request, _world.NpcTalk.Partner(visitor))
        {
            case (Abandon, _):
                Quests.GiveUp(visitor, quest);
                break;
            case (Pick, { } npc):
                Discuss(visitor, quest, npc);
                break;
            case (Accept, { } npc):
                Quests.Accept(visitor, quest, npc);
                break;
            case (Complete, { } npc):
                Quests.HandIn(visitor, quest, npc, option: -1); // No choice travels with it
                break;
            case (Pick or Accept or Complete, null):
                NpcTalk.TellTooFar(visitor);
                break;
        }
    }

    private IEnumerable<Quest.Step> Steps(Visitor visitor, Creature npc) => Quests.All.Values.Select(quest => Quests.StepAt(visitor, quest, npc)).OfType<Quest.Step>();

    // Whoever has done something for him would look for it under that, and not under new work.
    private bool HasNews(Visitor visitor, Creature npc) => Steps(visitor, npc).Any(step => step.Stage == QuestStage.Complete);

    private void SendList(Visitor visitor, Creature npc) =>
        visitor.Send(Quests.Message(NpcList).I32(_world.NpcTalk.PlanOf(npc)!.Talk).I32(npc.Origin.Prototype));

    private void Discuss(Visitor visitor, Quest quest, Creature npc)
    {
        var talk = _world.NpcTalk;
        switch (Quests.StepAt(visitor, quest, npc))
        {
            case { Stage: QuestStage.NotTaken } step:
                talk.Ask(visitor, npc, step.Talk, [new(MenuAccept, (_, _) => Quests.Accept(visitor, quest, npc))], OfferView, quest.Id);
                break;
            case { Stage: QuestStage.InProgress } step:
                talk.Ask(visitor, npc, step.Talk,
                [
                    new(MenuGoOn, (_, _) => { }),
                    new(MenuWhere, (_, _) => visitor.Send(Quests.Message(Map).U32((PlaceOfWork(quest) ?? step).Id))),
                    new(MenuGiveUp, (_, _) => AskToGiveUp(visitor, quest, npc)),
                ]);
                break;
            case { Stage: QuestStage.Complete } step:
                talk.Ask(visitor, npc, step.Talk, [new(MenuHandIn, (_, _) => HandIn(visitor, quest, npc, step))], ExchangeView, quest.Id);
                break;
        }
    }

    // What was done for it is lost. The answers stand in another order than before, so that no second click gives it up.
    private void AskToGiveUp(Visitor visitor, Quest quest, Creature npc) =>
        _world.NpcTalk.Ask(visitor, npc, TalkGiveUp, [new(MenuGoOn, (_, _) => { }), new(MenuGiveUp, (_, _) => Quests.GiveUp(visitor, quest))]);

    // Where the quest's monsters are; null when it has none.
    private Quest.Step? PlaceOfWork(Quest quest) =>
        Array.Find(quest.Steps, step => step.Stage == QuestStage.InProgress && _world.Realm.Breeds.Find((short)step.Npc) is { IsMonster: true });

    // The NPC's last words are the talk after that of the step. They tell where the way goes on.
    private void HandIn(Visitor visitor, Quest quest, Creature npc, Quest.Step step)
    {
        if (Quests.HandIn(visitor, quest, npc, _world.NpcTalk.ChosenReward(visitor)))
            NpcTalk.Say(visitor, step.Talk + 1);
    }
}
