namespace Velquor.Core;

// A journal stays open while one hunts, so it follows its quest.
public sealed partial class COffline2622QuestView
{
    private const float LookEvery = 0.5f;

    private double _nextLook;

    public override void Tick()
    {
        base.Tick();
        TellOption();
        if (!m_bVisible || m_pData is not { Stand: { } written, QuestId: var quest } || Utilities.RealTime() < _nextLook)
            return;
        _nextLook = Utilities.RealTime() + LookEvery;
        if (COffline2622QuestMiniTip.StandOf(quest) == written)
            return;
        if (QuestState.IsActive(quest))
        {
            WriteJournal(COffline2622QuestMiniTip.JournalOf(quest));
            return;
        }
        TakeNewMeaning(); // a click that was on its way does not reach what lies behind
        Close();
    }

    public override void RenewTableTexts()
    {
        if (m_bVisible && m_pData is { Stand: not null, QuestId: var quest })
            WriteJournal(COffline2622QuestMiniTip.JournalOf(quest));
    }

    // Most of what comes into the bag has nothing to do with the quest.
    private void WriteJournal(Data journal)
    {
        var isNews = journal.State != m_pData!.State || QuestTexts.Counts(journal.Needs) != QuestTexts.Counts(m_pData.Needs);
        m_pData = journal;
        if (!isNews)
            return;
        Refresh();
        FillMobileList();
    }
}
