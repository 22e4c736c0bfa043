using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The help: chapters in the menu, topics in a list, and the page of one topic.
public sealed partial class CUIQuenbyHelper25
{
    private const byte QuestionsChapter = 2;
    private const uint QuestionsEntry = 0;
    private const string ImageTag = "<imagechange=";

    // Around what is read
    private const int BodyLeft = 6, BodyTop = 6, BodyFoot = 22, BesideScroll = 8, BesideEdge = 4, BelowImage = 2;

    // What the menu's entries and the list's rows stand for
    private readonly List<uint> m_HelpMenuIDs = [], m_HelpRowIDs = [];
    private CTextRows25? m_pHelpRows;
    private CQ7UIString? m_pHelpTitle, m_pHelpText, m_pHelpBack;
    private CQ7UIImage? m_pHelpImg;
    private CQ7UIScrollBar? m_pHelpTextScroll;
    private int m_iHelpTextWidth;

    /// <summary>How many topics are listed, -1 without the list.</summary>
    public int HelpRowCount25 => m_pHelpRows?.Count ?? -1;

    /// <summary>The text of the topic.</summary>
    public string HelpBody25 => m_pHelpText?.m_szString ?? "";

    /// <summary>The topic of a row, 0 when there is none.</summary>
    public uint HelpRowID25(int i) => m_HelpRowIDs.ElementAtOrDefault(i);

    /// <summary>Gives the menu's texts: the questions by the name of their chapter, of all others what they contain.</summary>
    public void ShowHelpTab25(List<string> texts)
    {
        m_HelpMenuIDs.Clear();
        foreach (var chapter in ByKey(s_pTbl_HelpLarge25))
        {
            if (chapter.byType == QuestionsChapter)
                Add(QuestionsEntry, chapter.szName);
            else
                foreach (var entry in ByKey(s_pTbl_HelpMedium25).Where(entry => entry.dwLarge == chapter.dwID))
                    Add(entry.dwID, entry.szName);
        }

        void Add(uint id, string name)
        {
            m_HelpMenuIDs.Add(id);
            texts.Add(name);
        }
    }

    /// <summary>Lists the topics of an entry, or the questions.</summary>
    public void SelectHelpMenu25(int i)
    {
        if ((uint)i >= m_HelpMenuIDs.Count)
            return;
        var (id, isQuestions) = (m_HelpMenuIDs[i], m_HelpMenuIDs[i] == QuestionsEntry);
        m_pGroupHelpContent?.SetVisible(false);
        m_pGroupHelpSub?.SetVisible(!isQuestions);
        m_pGroupFaq?.SetVisible(isQuestions);
        if (isQuestions)
        {
            ShowFaqList25("");
            return;
        }
        var topics = ByKey(s_pTbl_HelpSmall25).Where(topic => topic.dwMedium == id).ToList();
        m_HelpRowIDs.Clear();
        m_HelpRowIDs.AddRange(topics.Select(topic => topic.dwID));
        m_pHelpRows?.Set(topics.Select(topic => topic.szTitle));
    }

    /// <summary>Opens a topic.</summary>
    public void ShowHelpContent25(uint id)
    {
        if (m_pGroupHelpContent == null || s_pTbl_HelpSmall25.Find(id) is not { } topic)
            return;
        m_pGroupHelpSub?.SetVisible(false);
        m_pGroupHelpContent.SetVisible(true);
        m_pHelpTitle?.SetString(topic.szTitle);
        var image = TakeImage(topic.szText ?? "", out var text);
        if (image != null)
            m_pHelpImg?.SetTex(image);
        m_pHelpImg?.SetVisible(image != null);
        PlaceHelpText(image != null);
        SetBody(m_pHelpText, m_pHelpTextScroll, Lines(text));
    }

    /// <summary>A click on a row opens it, one on the word for going back closes what was opened.</summary>
    public bool HelpClick25(_POINT point)
    {
        if (m_iTab != TAB_HELP)
            return false;
        if (m_pHelpRows?.HitTest(point) is >= 0 and var row && row < m_HelpRowIDs.Count)
        {
            m_pHelpRows.Selected = row;
            m_pHelpRows.Layout();
            ShowHelpContent25(m_HelpRowIDs[row]);
            return true;
        }
        if (m_pFaqRows?.HitTest(point) is >= 0 and var question && question < m_FaqRowIDs.Count)
        {
            ShowFaqAnswer25(m_FaqRowIDs[question]);
            return true;
        }
        return GoBack(point, m_pHelpBack, m_pGroupHelpContent, m_pGroupHelpSub)
            || m_pGroupFaq is { m_bVisible: true } && GoBack(point, m_pFaqBack, m_pFaqText, m_pFaqMenu);
    }

    /// <summary>Searches the questions, and follows the scroll bars.</summary>
    public bool HelpMessage25(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_BUTTON_CLICK && sender == m_pFaqFindBtn || message == UIMSG_EDIT_RETURN && sender == m_pFaqFind)
        {
            ShowFaqList25(m_pFaqFind?.GetString());
            return true;
        }
        return message == UIMSG_SCROLLBAR_POS
            && (m_pHelpRows?.OnScroll(sender) == true || m_pFaqRows?.OnScroll(sender) == true
                || ScrollBody(m_pHelpText, m_pHelpTextScroll) || ScrollBody(m_pFaqTextBody, m_pFaqTextScroll));

        bool ScrollBody(CQ7UIString? body, CQ7UIScrollBar? bar)
        {
            if (sender != bar)
                return false;
            body?.SetStartLine(bar.GetCurrentPos());
            return true;
        }
    }

    private static IEnumerable<T> ByKey<T>(CQ7TableBase<T> table) where T : class, new() => table.m_Datas.OrderBy(row => row.Key).Select(row => row.Value);

    private static void SetBody(CQ7UIString? body, CQ7UIScrollBar? scroll, string text)
    {
        if (body == null)
            return;
        body.SetString(text);
        body.SetStartLine(0);
        scroll?.SetRange(0, body.HiddenLines);
        scroll?.SetCurrentPos(0);
    }

    // The text that is read, in the look of the title above it.
    private static CQ7UIString? MakeBody(CQ7UIBase? group, CQ7UIString? title, CQ7UIBase? area)
    {
        if (group == null || title == null)
            return null;
        area?.SetVisible(false);
        var box = (area ?? group).m_rcRegion;
        var right = group.GetChildByID<CQ7UIScrollBar>("scroll") is { } scroll ? Math.Min(box.right, scroll.m_rcRegion.left) - BesideScroll : box.right - BesideEdge;
        return COfflineUI.Label(group, title, "", new _RECT(box.left + BodyLeft, title.m_rcRegion.bottom + BodyTop, right, box.bottom - BodyFoot),
            UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNTOP, CTextRows25.COLOR_NORMAL);
    }

    // The picture that a text names, null for none, and the text without its tag.
    private static string? TakeImage(string text, out string rest)
    {
        rest = text;
        var start = text.IndexOf(ImageTag, StringComparison.OrdinalIgnoreCase);
        var end = start < 0 ? -1 : text.IndexOf('>', start);
        if (end < 0)
            return null;
        rest = text.Remove(start, end + 1 - start);
        return text[(start + ImageTag.Length)..end].Trim();
    }

    private static bool GoBack(_POINT point, CQ7UIString? back, CQ7UIBase? opened, CQ7UIBase? list)
    {
        if (opened is not { m_bVisible: true } || back?.IsIn(point.x, point.y) != true)
            return false;
        opened.SetVisible(false);
        list?.SetVisible(true);
        return true;
    }

    private void LoadHelp25()
    {
        m_pHelpRows = new CTextRows25(m_pGroupHelpSub, "txt_default", "tree_help_menu", "scroll");
        m_pHelpTitle = m_pGroupHelpContent?.GetChildByID<CQ7UIString>("txt_default");
        m_pHelpBack = m_pGroupHelpContent?.GetChildByID<CQ7UIString>("txt_back");
        m_pHelpImg = m_pGroupHelpContent?.GetChildByID<CQ7UIImage>("img_default");
        m_pHelpTextScroll = m_pGroupHelpContent?.GetChildByID<CQ7UIScrollBar>("scroll");
        m_pHelpText = MakeBody(m_pGroupHelpContent, m_pHelpTitle, m_pGroupHelpContent?.GetChildByID("tree_help_menu"));
        m_iHelpTextWidth = m_pHelpText?.GetWidth() ?? 0;
    }

    // Below a picture the text is higher, and ends beside the word for going back.
    private void PlaceHelpText(bool hasImage)
    {
        if (m_pHelpText is not { m_rcRegion: var box })
            return;
        var bottom = m_pGroupHelpContent!.m_rcRegion.bottom;
        m_pHelpText.SetRegion(hasImage && m_pHelpImg != null
            ? new _RECT(box.left, m_pHelpImg.m_rcRegion.bottom + BelowImage, m_pHelpBack?.m_rcRegion.left - BesideEdge ?? box.left + m_iHelpTextWidth, bottom - BelowImage)
            : new _RECT(box.left, m_pHelpTitle!.m_rcRegion.bottom + BodyTop, box.left + m_iHelpTextWidth, bottom - BodyFoot));
    }
}
