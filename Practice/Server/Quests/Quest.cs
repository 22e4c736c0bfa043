namespace Velquor.Practice.Server;

/// <summary>A quest of the realm.</summary>
/// <param name="After">The quest that must be finished first; 0 for none.</param>
/// <param name="Hunts">By group; one that is not used needs no kills.</param>
/// <param name="Options">Rewards of which the player chooses one.</param>
internal sealed record Quest(
    ushort Id, ushort After, Quest.Step[] Steps, Quest.Hunt[] Hunts, Quest.Goods[] Needs, Quest.Goods[] Rewards, Quest.Goods[] Options)
{
    /// <summary>A row of "Quest_Helper": who deals with the quest in one of its stages, for whom, and with which row of "Quest_Talk".</summary>
    internal sealed record Step(uint Id, QuestStage Stage, int Npc, int Level, int Nation, int Class, int Talk);

    /// <summary>Monsters that count alike.</summary>
    internal sealed record Hunt(int[] Monsters, int Count);

    internal sealed record Goods(uint Item, int Count);
}
