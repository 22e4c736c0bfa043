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

    /// <summary>"done/needed" of a quest's first kill line; empty without one.</summary>
    public static string FirstCount(int quest) => KillLines(quest) is [var first, ..] ? KillCell(first).Count : "";

    /// <summary>The two numbers of "done/needed"; null for any other text.</summary>
    public static (int Done, int Needed)? Progress(string count) =>
        count.IndexOf('/') is > 0 and var at
        && int.TryParse(count.AsSpan(0, at), CultureInfo.InvariantCulture, out var done)
        && int.TryParse(count.AsSpan(at + 1), CultureInfo.InvariantCulture, out var needed)
            ? (done, needed)
            : null;
}
