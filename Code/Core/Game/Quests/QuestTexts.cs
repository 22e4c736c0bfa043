using System.Globalization;

namespace Velquor.Core;

/// <summary>What the quest windows do alike with the texts of the tables.</summary>
public static class QuestTexts
{
    private const string BeforeKillCount = " : ";

    /// <summary>A table's text with its line breaks.</summary>
    public static string Lines(string? text) => (text ?? "").Replace('|', '\n').Trim();

    /// <summary>Two texts with an empty line between them, when there are two.</summary>
    public static string Paragraphs(string first, string second) => first.Length > 0 && second.Length > 0 ? $"{first}\n\n{second}" : first + second;

    /// <summary>The kill lines of a quest with the character's counts.</summary>
    public static List<string> KillLines(int quest) =>
        CGameBase.QuestKillLines25(quest, CGameProcedure.s_pProcMain?.m_QuestKills25.GetValueOrDefault(quest));

    /// <summary>A kill line as a cell of the viewer.</summary>
    public static COffline2622QuestView.Line KillCell(string line)
    {
        var at = line.LastIndexOf(BeforeKillCount, StringComparison.Ordinal);
        var (monster, count) = at > 0 ? (line[..at], line[(at + BeforeKillCount.Length)..]) : (line, "");
        return new COffline2622QuestView.Line { First = Q7Lang.L("Hunt", "Avla"), Second = monster, Count = count };
    }

    /// <summary>With whom to talk once all is done that a quest wants; empty before.</summary>
    public static string WhereToGo(int quest) =>
        QuestState.Of(quest) == QuestState.Complete && QuestData.TakerOf(quest) is { Length: > 0 } taker
            ? Q7Lang.L("Talk to {0}.", "{0} ile konuş.").Replace("{0}", taker)
            : "";

    /// <summary>All that a quest wants, as cells of the viewer: first what to hunt, then what to bring.</summary>
    public static List<COffline2622QuestView.Line> Wants(int quest)
    {
        var wants = KillLines(quest).ConvertAll(KillCell);
        QuestLines.OfQuest(0, quest, wants, null, null);
        return wants;
    }

    /// <summary>"done/needed" of each thing that a quest wants; empty when it wants none.</summary>
    public static string Counts(IEnumerable<COffline2622QuestView.Line> wants) =>
        string.Join(", ", wants.Select(static want => want.Count).Where(static count => count.Length > 0));

    /// <summary>How much of all that a quest wants is done.</summary>
    public static (int Done, int Needed) Total(IEnumerable<COffline2622QuestView.Line> wants)
    {
        var total = (Done: 0, Needed: 0);
        foreach (var want in wants)
        {
            if (Progress(want.Count) is var (done, needed))
                total = (total.Done + Math.Min(done, needed), total.Needed + needed);
        }
        return total;
    }

    /// <summary>The two numbers of "done/needed"; null for any other text.</summary>
    public static (int Done, int Needed)? Progress(string count) =>
        count.IndexOf('/') is > 0 and var at
        && int.TryParse(count.AsSpan(0, at), CultureInfo.InvariantCulture, out var done)
        && int.TryParse(count.AsSpan(at + 1), CultureInfo.InvariantCulture, out var needed)
            ? (done, needed)
            : null;
}
