/*
 * Fills the four quest rows from the active quests. MobilGorevYaz25 gathers their ids and a
 * signature of their states and kill counts, and stops when IsNews finds nothing new. Otherwise it
 * shows or hides each row and has WriteQuest fill those in use. Quests past the fourth count in
 * the signature but get no row.
 */
namespace Velquor.Core;

// The quests' tab of the design for small screens. Phones hide its button: there the quests have a window.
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
            shown.Add(QuestState.Of(quest));
            // A quest without kill counts yields null here; the empty list lets the loop pass over
            // it.
            foreach (var kills in pm.m_QuestKills25.GetValueOrDefault(quest) ?? [])
                shown.Add(kills);
        }
        if (!IsNews(shown))
            return;
        for (var row = 0; row < MOBIL_GOREV25; row++)
        {
            Goster25($"gorev_satir_{row}", row < m_MobilGorev25.Count);
            if (row < m_MobilGorev25.Count)
                WriteQuest(row, m_MobilGorev25[row]);
        }
    }

    private void WriteQuest(int row, int quest)
    {
        var wants = QuestTexts.Wants(quest);
        // Needed must be above 0, so a quest with nothing to count does not read as completed just
        // because 0 equals 0.
        var (progress, isComplete) = (QuestTexts.Counts(wants), QuestTexts.Total(wants) is { Needed: > 0 } total && total.Done == total.Needed);
        Yaz25($"txt_cgorev_ad_{row}", CMobilVeri25.GorevAdi25(quest));
        // While the quest is incomplete, a count such as "3/5" is spread to "3 / 5".
        Yaz25($"txt_cgorev_alt_{row}", isComplete
            ? Q7Lang.L("Completed · Take the reward", "Tamamlandı · Ödülü al")
            : progress.Replace("/", " / ", StringComparison.Ordinal));
        CMobilDugme25.Yazi(COfflineUI.Find(this, $"btn_cgorev_{row}"), isComplete ? Q7Lang.L("Reward", "Ödül") : Q7Lang.L("Go", "Git"));
    }
}
