using System.Globalization;

namespace Velquor.Core;

// Titles and kill counts of quests.
public partial class CGameBase
{
    /// <summary>The title of a quest.</summary>
    public static string QuestName25(int quest)
    {
        if (QuestGuide25(quest) is { szName.Length: > 0 } guide)
            return guide.szName.Trim();
        if (CGameProcMain.QuestTalkTitle25(quest) is { Length: > 0 } title)
            return title;
        if (s_pTbl_QuestContent.Find((uint)quest) is { szName.Length: > 0 } content)
            return content.szName.Trim();
        return string.Create(CultureInfo.InvariantCulture, $"Quest {quest}");
    }

    /// <summary>What the quest viewer tells about a quest, or null.</summary>
    public static __TABLE_QUEST_GUIDE25? QuestGuide25(int quest) => CGameProcMain.QuestGuideFor25(quest);

    /// <summary>A line for each kind of monster that a quest wants killed: its name, how many were, how many must be.</summary>
    public static List<string> QuestKillLines25(int quest, ushort[]? kills)
    {
        const int groups = 4, groupSize = 9;
        var lines = new List<string>();
        if (s_pTbl_QuestMonster25.Find((uint)quest) is not { } row)
            return lines;
        for (var i = 0; i < groups; i++)
        {
            var group = row.aiData.AsSpan(i * groupSize, groupSize);
            var needed = group[^1];
            if (needed <= 0)
                continue;
            var first = group[..^1].IndexOfAnyExcept(0);
            var name = first < 0 ? "" : ContentText.MonsterName((uint)group[first]).Trim();
            var killed = i < kills?.Length ? kills[i] : 0;
            lines.Add(string.Create(CultureInfo.InvariantCulture, $"{(name.Length > 0 ? name : "Monster")} : {killed}/{needed}"));
        }
        return lines;
    }
}
