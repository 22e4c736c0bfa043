/*
 * Draws the quests' tab: up to four active quests, each with a name, its progress and a button.
 * MobilGorevYaz25 refills m_MobilGorev25 and writes the rows only if the quests, their kills, the
 * language or the text size have changed. WriteQuest takes the progress out of the quest's first
 * kill line, and PressRow later uses the same list to find the quest of a pressed button.
 */
using System.Globalization;

namespace Velquor.Core;

// The quests' tab of the design for small screens. Phones hide its button: there the quests have a window. In English: "quest".
public sealed partial class CUIVarious
{
    private const int MOBIL_GOREV25 = 4;

    // In English: "quests".
    private readonly List<int> m_MobilGorev25 = [];

    // In English: "write the quests".
    private void MobilGorevYaz25(CGameProcMain pm)
    {
        m_MobilGorev25.Clear();
        m_MobilGorev25.AddRange(QuestState.Active());
        var shown = Signature();
        foreach (var quest in m_MobilGorev25)
        {
            shown.Add(quest);
            // A quest without kill counts adds just its own number.
            foreach (var kills in pm.m_QuestKills25.GetValueOrDefault(quest) ?? [])
                shown.Add(kills);
        }
        if (!IsNews(shown))
            return;
        for (var row = 0; row < MOBIL_GOREV25; row++)
        {
            Goster25($"gorev_satir_{row}", row < m_MobilGorev25.Count);
            if (row < m_MobilGorev25.Count)
                WriteQuest(row, m_MobilGorev25[row], pm);
        }
    }

    private void WriteQuest(int row, int quest, CGameProcMain pm)
    {
        var lines = CGameBase.QuestKillLines25(quest, pm.m_QuestKills25.GetValueOrDefault(quest));
        // Only the first kill line counts, for the text as well as for the reward; without lines
        // the progress is empty and the button says "Go".
        var progress = lines.Count > 0 ? Progress(lines[0]) : "";
        var isComplete = IsComplete(progress);
        Yaz25($"txt_cgorev_ad_{row}", CMobilVeri25.GorevAdi25(quest));
        // The spaces are for display only: IsComplete has to see the text without them, as its
        // parsing takes nothing but digits.
        Yaz25($"txt_cgorev_alt_{row}", isComplete
            ? Q7Lang.L("Completed · Take the reward", "Tamamlandı · Ödülü al")
            : progress.Replace("/", " / ", StringComparison.Ordinal));
        CMobilDugme25.Yazi(COfflineUI.Find(this, $"btn_cgorev_{row}"), isComplete ? Q7Lang.L("Reward", "Ödül") : Q7Lang.L("Go", "Git"));
    }

    // Behind the name of the monster: "5/10".
    private static string Progress(string line)
    {
        const string mark = " : ";
        // The last mark is used, so a name may contain one itself. For "Wolf : 5/10" it is at 4,
        // and the text from 7 on is "5/10". A missing mark, or one with no name before it, gives
        // an empty text.
        var at = line.LastIndexOf(mark, StringComparison.Ordinal);
        return at < 1 ? "" : line[(at + mark.Length)..];
    }

    private static bool IsComplete(string progress)
    {
        var slash = progress.IndexOf('/');
        if (slash < 1)
            return false;
        // A failed parse leaves 0. A needed count of 0 never passes as complete, so "5/x" is
        // unfinished, as is "5/10", while "10/10" is complete.
        _ = int.TryParse(progress.AsSpan(0, slash), NumberStyles.None, CultureInfo.InvariantCulture, out var kills);
        _ = int.TryParse(progress.AsSpan(slash + 1), NumberStyles.None, CultureInfo.InvariantCulture, out var needed);
        return needed >= 1 && kills >= needed;
    }
}
