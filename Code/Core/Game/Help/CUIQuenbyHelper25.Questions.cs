namespace Velquor.Core;

// Questions that players often ask, with a search.
public sealed partial class CUIQuenbyHelper25
{
    private readonly List<uint> m_FaqRowIDs = [];
    private CTextRows25? m_pFaqRows;
    private CQ7UIBase? m_pFaqMenu, m_pFaqText;
    private CQ7UIEdit? m_pFaqFind;
    private CQ7UIButton? m_pFaqFindBtn;
    private CQ7UIString? m_pFaqTitle, m_pFaqTextBody, m_pFaqBack;
    private CQ7UIScrollBar? m_pFaqTextScroll;

    /// <summary>How many questions are listed, -1 without the list.</summary>
    public int FaqRowCount25 => m_pFaqRows?.Count ?? -1;

    /// <summary>The text of the answer.</summary>
    public string FaqBody25 => m_pFaqTextBody?.m_szString ?? "";

    /// <summary>Opens the question of a row.</summary>
    public void ShowFaq25(int i)
    {
        if ((uint)i < m_FaqRowIDs.Count)
            ShowFaqAnswer25(m_FaqRowIDs[i]);
    }

    /// <summary>Lists the questions that have a text in them or in their answer, whatever its case; all for an empty one.</summary>
    public void ShowFaqList25(string? filter)
    {
        m_pFaqMenu?.SetVisible(true);
        m_pFaqText?.SetVisible(false);
        var found = ByKey(s_pTbl_Faq25).Where(row => Has(row.szQuestion) || Has(row.szAnswer)).ToList();
        m_FaqRowIDs.Clear();
        m_FaqRowIDs.AddRange(found.Select(row => row.dwID));
        m_pFaqRows?.Set(found.Select(row => row.szQuestion));

        bool Has(string text) => Q7Lang.Finds(text, filter);
    }

    /// <summary>Opens a question.</summary>
    public void ShowFaqAnswer25(uint id)
    {
        if (m_pFaqText == null || s_pTbl_Faq25.Find(id) is not { } question)
            return;
        m_pFaqMenu?.SetVisible(false);
        m_pFaqText.SetVisible(true);
        m_pFaqTitle?.SetString(question.szQuestion);
        SetBody(m_pFaqTextBody, m_pFaqTextScroll, Lines(question.szAnswer));
    }

    private void LoadFaq()
    {
        m_pFaqMenu = m_pGroupFaq?.GetChildByID("group_faq_menu");
        m_pFaqText = m_pGroupFaq?.GetChildByID("group_faq_text");
        m_pFaqFind = m_pGroupFaq?.GetChildByID<CQ7UIEdit>("edit_findtext");
        m_pFaqFindBtn = m_pGroupFaq?.GetChildByID<CQ7UIButton>("btn_find");
        m_pFaqRows = new CTextRows25(m_pFaqMenu, "txt_default", "tree_faq_menu", "scroll");
        m_pFaqTitle = m_pFaqText?.GetChildByID<CQ7UIString>("txt_default");
        m_pFaqBack = m_pFaqText?.GetChildByID<CQ7UIString>("txt_back");
        m_pFaqTextScroll = m_pFaqText?.GetChildByID<CQ7UIScrollBar>("scroll");
        m_pFaqTextBody = MakeBody(m_pFaqText, m_pFaqTitle, m_pFaqText?.GetChildByID("tree_faq_text"));
    }
}
