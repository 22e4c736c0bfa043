/*
 * Shows a quest's title, description and note in a window with one button. Load ties the controls
 * to their ids, Open picks the texts from one of two tables, and Show fills the controls and makes
 * the window visible. The button and the Return key both hide it.
 */
namespace Velquor.Core;

/// <summary>The older description of a quest, which nothing opens; players use <see cref="COffline2622QuestView"/>.</summary>
public sealed class CUIQuestContent : CUIFocusWindow
{
    public int m_iQuestID;

    private CQ7UIString? m_pText_Title, m_pText_SubTitle, m_pText_Note;
    private CQ7UIButton? m_pBtn_Ok;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pText_Title, GetChildByID<CQ7UIString>("text_title"));
        Q7_VERIFY_UI_COMPONENT(out m_pText_SubTitle, GetChildByID<CQ7UIString>("text_subtitle"));
        Q7_VERIFY_UI_COMPONENT(out m_pText_Note, GetChildByID<CQ7UIString>("text_note"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Ok, GetChildByID<CQ7UIButton>("btn_ok"));
        return true;
    }

    /// <summary>Shows a quest, unless no table knows it.</summary>
    public void Open(int quest)
    {
        // The content table goes first; the guide is asked only when that has no row. With
        // neither, the window stays as it was.
        if (CGameBase.s_pTbl_QuestContent.Find((uint)quest) is { } row)
        {
            Show(quest, row.szName, row.szDesc.Trim(), QuestTexts.Lines(row.szReward));
        }
        else if (CGameBase.QuestGuide25(quest) is { } guide)
        {
            // A guide row has no reward text here, so the note joins its journal with the kill
            // lines.
            var note = QuestTexts.Paragraphs(QuestTexts.Lines(guide.szJournal), string.Join('\n', QuestTexts.KillLines(quest)));
            Show(quest, guide.szName, QuestTexts.Lines(guide.szDesc), note);
        }
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK || sender != m_pBtn_Ok)
            return false;
        SetVisible(false);
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        // Other keys go to the base class, while Return is reported as handled.
        if (key != DInput.DIK_RETURN)
            return base.OnKeyPress(key);
        SetVisible(false);
        return true;
    }

    private void Show(int quest, string title, string subtitle, string note)
    {
        m_pText_Title?.SetString(title.Trim());
        m_pText_SubTitle?.SetString(subtitle);
        m_pText_Note?.SetString(note);
        m_iQuestID = quest;
        SetVisible(true);
    }
}
