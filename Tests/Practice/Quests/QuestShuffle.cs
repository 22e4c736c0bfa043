using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What quests add to the <see cref="ItemShuffle"/>: items taken and a reward given in one go, whatever the bag is doing.</summary>
internal static class QuestShuffle
{
    [ShuffleAction(2)]
    public static void HandIn(ItemShuffle shuffle)
    {
        var (world, player) = (shuffle.Play.World, shuffle.Play.OnServer);
        var quest = world.Quests.All[QuestSteps.Pegs];
        quest = quest with { After = 0, Steps = [quest.Steps[^1] with { Level = 1 }], Rewards = [new(Bags.Money, 30)] };
        var nan = world.Zones[0].Creatures.First(npc => npc.Origin.Prototype == QuestSteps.Nan);
        world.Bags.Give(player, BagPlay.Claw, 3);
        player.Character.Quests[quest.Id] = new QuestProgress();
        world.Quests.HandIn(player, quest, nan, shuffle.Dice.Next(quest.Options.Length));
        player.Character.Quests.Clear();
    }
}
