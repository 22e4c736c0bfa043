/*
 * Shows a character the one quest that opens the last skills of its trees, and lets it accept and
 * finish that quest in a single step at the class master. LessonFor picks the quest by class,
 * StateOf tells how the character stands to it, and both the list and the unlocking rest on these
 * two. Teach does all its checks before it touches the quest, and Take sends the outcome.
 */
namespace Velquor.Practice.Server;

/// <summary>The class masters' last lesson, taken and handed in at once: it opens the skills of its level.</summary>
[JoinsWorld]
internal sealed class SkillUnlocks
{
    private const byte Feature = 13, List = 1, Unlock = 2;
    private const int MaskBit = 12, AskForIt = 3107;
    private const byte Panel = 74;
    private const byte Locked = 0, Unlocked = 1, LevelTooLow = 2;

    private readonly GameWorld _world;

    public SkillUnlocks(GameWorld world)
    {
        _world = world;
        var talk = world.NpcTalk;
        talk.Offer(NpcRole.ClassMaster, AskForIt, (visitor, npc) => talk.Ask(visitor, npc, talk.PlanOf(npc)!.Talk, [], Panel), place: -1);
        world.Mobile.Announce(MaskBit);
        world.Mobile.Add(Feature, List, (visitor, _) => SendList(visitor));
        world.Mobile.Add(Feature, Unlock, Take);
    }

    /// <summary>
    /// The highest level that any step asks for counts for the whole lesson.
    /// </summary>
    private static int LevelOf(Quest lesson) => lesson.Steps.Max(step => step.Level);

    private static byte StateOf(Character character, Quest lesson) =>
        Quests.StageOf(character, lesson.Id) == QuestStage.Finished ? Unlocked : character.Level < LevelOf(lesson) ? LevelTooLow : Locked;

    /// <summary>
    /// Beginners have no lesson. Class 107 began as 102, which gives quest 334 + 2 - 1 = 335; null
    /// also comes back when the realm has no such quest.
    /// </summary>
    private Quest? LessonFor(Character character) =>
        Classes.IsBeginner(character.Class) ? null : _world.Quests.All.GetValueOrDefault((ushort)SkillPoints.LastLessonOf(character));

    private void SendList(Visitor visitor)
    {
        var (lesson, list) = (LessonFor(visitor.Character), Extension.OfMobile(Feature, List).U8(MobileResult.Done).U8(0));
        // Without a lesson the list is still answered, with a count of 0.
        if (lesson == null)
        {
            visitor.Send(list.U8(0));
            return;
        }
        list.U8(1).U16(lesson.Id).U8((byte)LevelOf(lesson)).U8(StateOf(visitor.Character, lesson)).U32(0).Text16("").U8((byte)lesson.Needs.Length);
        foreach (var goods in lesson.Needs)
            list.U32(goods.Item).U16((ushort)goods.Count);
        visitor.Send(list);
    }

    private void Take(Visitor visitor, Packet packet)
    {
        var id = packet.read_ushort();
        if (packet.IsCut())
            return;
        var result = Teach(visitor, id);
        if (result == MobileResult.Done)
            SendList(visitor); // first, for it takes the place of what the panel says
        visitor.Send(Extension.OfMobile(Feature, Unlock).U8(result).U16(id));
    }

    private byte Teach(Visitor visitor, ushort id)
    {
        if (_world.IsBusy(visitor))
            return MobileResult.Busy;
        if (_world.NpcTalk.Partner(visitor, NpcRole.ClassMaster) is not { } master)
            return MobileResult.NotAtNpc;
        // The id comes from the client, so it must be that of the character's own lesson.
        if (LessonFor(visitor.Character) is not { } lesson || lesson.Id != id || StateOf(visitor.Character, lesson) == LevelTooLow)
            return MobileResult.Unsuitable;
        if (StateOf(visitor.Character, lesson) == Unlocked)
            return MobileResult.Forbidden;
        // Asked before Accept, so that nobody is left with an accepted quest whose goods he lacks.
        if (!lesson.Needs.All(goods => Bags.CountOf(visitor.Character, goods.Item) >= goods.Count))
            return MobileResult.NotFound;
        // HandIn follows at once on the accepted quest, and may still say no.
        _world.Quests.Accept(visitor, lesson, master);
        return _world.Quests.HandIn(visitor, lesson, master, 0) ? MobileResult.Done : MobileResult.Unsuitable;
    }
}
