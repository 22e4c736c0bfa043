namespace Velquor.Core;

// Questions that players often ask, with a search.
public sealed partial class CUIQuenbyHelper25
{
    private readonly List<uint> m_FaqRowIDs = [];
    private CTextRows25? m_pFaqRows;
    private CQ7UIBase? m_pFaqMenu, m_pFaqText;
    private CQ7UIEdit? m_pFaqFind;
    private CQ7UIButton? m_pFaqFindBtn;
    private CQ7UIString? m_pFaqTitle, m_pFaqTextBody, m_pFaqBack, m_pFaqPages;
    private CQ7UIScrollBar? m_pFaqTextScroll;

    /// <summary>How many questions are listed, -1 without the list.</summary>
    public int FaqRowCount25 => m_pFaqRows?.Count ?? -1;

    /// <summary>The text of the answer.</summary>
    public string FaqBody25 => m_pFaqTextBody?.m_szString ?? "";

    /// <summary>Which pages speak of what was searched, or that nothing does.</summary>
    public string FaqPages25 => m_pFaqPages is { m_bVisible: true } ? m_pFaqPages.m_szString : "";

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
        var found = ByKey(s_pTbl_Faq25).Where(row => Has(row.szQuestion) || Has(Lines(row.szAnswer))).ToList();
        m_FaqRowIDs.Clear();
        m_FaqRowIDs.AddRange(found.Select(row => row.dwID));
        m_pFaqRows?.Set(found.Select(row => row.szQuestion));
        ShowPagesWith(string.IsNullOrWhiteSpace(filter) ? null : filter, found.Count == 0);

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

    // The search is in the questions, but what it is for may stand on a page of the help.
    private void ShowPagesWith(string? searched, bool isEmpty)
    {
        const int most = 6, height = 80;
        if (m_pFaqRows is not { Area: var area } || m_pFaqMenu == null)
            return;
        m_pFaqPages ??= COfflineUI.Label(m_pFaqMenu, m_pFaqMenu.GetChildByID<CQ7UIString>("txt_default")!, "",
            new _RECT(area.left + BodyLeft, area.top + BodyTop, area.right - BesideScroll, area.top + height),
            Q7UIDef.UISTYLE_STRING_ALIGNLEFT | Q7UIDef.UISTYLE_STRING_ALIGNTOP, CTextRows25.COLOR_SEL);
        if (m_pFaqPages == null)
            return;
        var pages = searched == null ? [] : ByKey(s_pTbl_HelpSmall25)
            .Where(topic => Q7Lang.Finds(topic.szTitle, searched) || Q7Lang.Finds(TextOf(topic), searched))
            .OrderByDescending(topic => Q7Lang.Finds(topic.szTitle, searched))
            .Take(most)
            .Select(topic => $"{topic.szTitle} ({s_pTbl_HelpMedium25.Find(topic.dwMedium)?.szName})")
            .ToList();
        m_pFaqPages.SetPos(area.left + BodyLeft, isEmpty ? area.top + BodyTop : area.bottom - height);
        m_pFaqPages.SetVisible(pages.Count > 0 || isEmpty);
        m_pFaqPages.SetString(pages.Count > 0
            ? Q7Lang.L("Pages that mention it: ", "Bundan söz eden sayfalar: ") + string.Join(", ", pages)
            : Q7Lang.L("Nothing found. Try a shorter word.", "Hiçbir şey bulunamadı. Daha kısa bir sözcük dene."));
    }

    private void LoadFaq()
    {
        m_pFaqPages = null;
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
