namespace Velquor.Core;

// The highest skills of a tree also need a quest of the class master.
public sealed partial class CUISkillTreeDlg
{
    private const int QuestFinished = 2;

    /// <summary>The quest for each number of points that a skill needs.</summary>
    public static readonly IReadOnlyDictionary<int, int>
        s_WarriorSkillQuests = new Dictionary<int, int> { [70] = 334, [75] = 359, [80] = 365 },
        s_RogueSkillQuests = new Dictionary<int, int> { [70] = 335, [72] = 347, [75] = 360, [80] = 366 },
        s_MageSkillQuests = new Dictionary<int, int> { [70] = 336, [72] = 348, [75] = 361, [80] = 367 },
        s_PriestSkillQuests = new Dictionary<int, int> { [70] = 337, [72] = 349, [74] = 357, [75] = 362, [76] = 363, [78] = 364, [80] = 368 };

    /// <summary>Whether the end of a quest opens skills.</summary>
    public static bool OpensSkills(int quest) =>
        new[] { s_WarriorSkillQuests, s_RogueSkillQuests, s_MageSkillQuests, s_PriestSkillQuests }.Any(quests => quests.Values.Contains(quest));

    /// <summary>The quest that a skill needs, 0 for none.</summary>
    public static int OfflineSkillQuestOf(__TABLE_UPC_SKILL? skill)
    {
        if (skill == null || skill.iNeedSkill % 10 is < FirstClassTree or >= MasterTree)
            return 0;
        var quests = ClassGroup25(OwnClass) switch
        {
            0 => s_WarriorSkillQuests,
            1 => s_RogueSkillQuests,
            2 => s_MageSkillQuests,
            3 => s_PriestSkillQuests,
            _ => null,
        };
        return quests?.GetValueOrDefault(skill.iNeedLevel) ?? 0;
    }

    /// <summary>A skill that uses up an item is never locked.</summary>
    public static bool OfflineSkillQuestLocked(__TABLE_UPC_SKILL? skill) =>
        skill is { dwExhaustItem: 0 } && OfflineSkillQuestOf(skill) is not 0 and var quest
        && !(CUIQuest.s_Quests.TryGetValue(quest, out var state) && state == QuestFinished);

    /// <summary>What a locked skill needs; "" for any other.</summary>
    public static string OfflineSkillQuestText(__TABLE_UPC_SKILL? skill) => !OfflineSkillQuestLocked(skill) ? "" : Q7Lang.L(
        $"Requires the {skill!.iNeedLevel}Lv skill quest of the class master",
        $"Sınıf ustasının {skill.iNeedLevel}. seviye beceri görevi gerekir");
}
