/*
 * Binds the newer layout of the NPC menu and fills it for each menu shown. BindNewLayout collects
 * the numbered rows into three parallel lists; Show25 fills those rows, adds copies where the
 * choices outnumber them, and fits the window's height to the last row in use. Show25 needs at
 * least one bound row, so its callers test m_b25 first.
 */
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

// The newer layout: a group for each choice, copied when there are too few.
public sealed partial class CUIQuestMenu
{
    private const int DefaultRowStep = 32, TalkLineHeight = 15, FewestVisibleLines = 3, MarginWithoutBottom = 8;
    private const string RowGroup = "group_menu_", RowButton = "Btn_menu", RowText = "str_menu";

    private readonly List<CQ7UIBase> m_Groups25 = [];
    private readonly List<CQ7UIString?> m_Strs25 = [];
    private CQ7UIBase? m_pGroupBottom25;
    private readonly List<CQ7UIButton?> m_Btns25 = [];
    private CQ7UIImage? m_pImgNpc25;
    private string m_szDefaultImg25 = "";
    private int m_iRowH25 = DefaultRowStep;

    private void BindNewLayout()
    {
        ForgetNewLayout();
        m_pTextTitle = COfflineUI.Find<CQ7UIString>(this, "Text_Title");
        m_pStrNpcName = COfflineUI.Find<CQ7UIString>(this, "Text_NpcName");
        m_pBtnClose = COfflineUI.Find<CQ7UIButton>(this, "btn_close");
        m_pScrollBar = COfflineUI.Find<CQ7UIScrollBar>(this, "scroll");
        m_pImgNpc25 = COfflineUI.Find<CQ7UIImage>(this, "img_npc");
        m_pGroupBottom25 = COfflineUI.Find(this, "group_bottom");
        m_szDefaultImg25 = m_pImgNpc25?.m_szTexFN ?? "";
        // Each group found lengthens the list, whose count is the next number to seek, so the rows
        // end at the first number missing.
        while (COfflineUI.Find(this, Numbered(RowGroup, m_Groups25.Count)) is { } group)
            AddRow(group, m_Groups25.Count);
        m_iRowH25 = m_Groups25.Count > 1 ? RowStep() : DefaultRowStep;
        // A talk control 75 high shows 75 / 15 = 5 lines; one 30 high would give 2 and is held at
        // 3.
        if (m_pTextTitle != null)
            m_iVisibleLines25 = Math.Max(FewestVisibleLines, m_pTextTitle.GetHeight() / TalkLineHeight);
    }

    private void ForgetNewLayout()
    {
        m_Groups25.Clear();
        m_Btns25.Clear();
        m_Strs25.Clear();
        m_pImgNpc25 = null;
        m_pGroupBottom25 = null;
        _mobileArrangement = null;
        m_iMobil25 = 0;
    }

    private int RowStep() => m_Groups25[1].m_rcRegion.top - m_Groups25[0].m_rcRegion.top;

    /// <summary>
    /// A row without a button or text still gets a null entry, which keeps one index valid for all
    /// three lists.
    /// </summary>
    private void AddRow(CQ7UIBase group, int numberInIds)
    {
        m_Groups25.Add(group);
        m_Btns25.Add(COfflineUI.Find<CQ7UIButton>(group, Numbered(RowButton, numberInIds)));
        m_Strs25.Add(COfflineUI.Find<CQ7UIString>(group, Numbered(RowText, numberInIds)));
    }

    private void EnsureRows25(int count)
    {
        for (var row = m_Groups25.Count; row < count; row++)
        {
            var last = m_Groups25[^1];
            // The copy still bears the ids of the row above, so its controls are sought under row
            // - 1 and renamed afterwards. With 4 rows bound, row 4 is copied from row 3, its
            // button found as Btn_menu3 and renamed Btn_menu4.
            AddRow(COfflineUI.CloneAt(last, this, last.m_rcRegion.left, last.m_rcRegion.top + m_iRowH25)!, row - 1);
            Rename(m_Groups25[row], Numbered(RowGroup, row));
            Rename(m_Btns25[row], Numbered(RowButton, row));
            Rename(m_Strs25[row], Numbered(RowText, row));
        }

        static void Rename(CQ7UIBase? copy, string id)
        {
            if (copy == null)
                return;
            copy.m_szID = id;
            UiNative25.CloneRenamed?.Invoke(copy);
        }
    }

    private void Show25(string? npcName, string? talk, IList<string> choices, string picture)
    {
        CloseOffer(); // one that came late may still be open
        m_iMenuCnt = Math.Min(choices.Count, MAX_STRING_MENU);
        m_pStrNpcName?.SetString(npcName);
        m_pTextTitle?.SetString(SelfName25(talk));
        m_pTextTitle?.SetStartLine(0);
        ShowPicture(picture.Length > 0 ? picture : m_szDefaultImg25);
        FillRows(choices);
        // Must follow FillRows, which places the rows read here; without choices the bottom moves
        // up to where the first row starts.
        EndBelow(m_iMenuCnt > 0 ? m_Groups25[m_iMenuCnt - 1].m_rcRegion.bottom : m_Groups25[0].m_rcRegion.top);
        m_pScrollBar?.SetCurrentPos(0);
        UpdateTextForScroll();
        SetVisible(true);
        SetPosCenter();
        if (COfflineUI.Mobil25)
            MobilDuzen25(m_iMenuCnt);
    }

    private void ShowPicture(string file)
    {
        if (m_pImgNpc25 != null && !file.Equals(m_pImgNpc25.m_szTexFN, StringComparison.OrdinalIgnoreCase))
            m_pImgNpc25.SetTex(file);
    }

    private void FillRows(IList<string> choices)
    {
        // Measured anew from where the rows now stand; a step that is not positive is passed over
        // and the last one kept.
        if (m_Groups25.Count > 1 && RowStep() > 0)
            m_iRowH25 = RowStep();
        EnsureRows25(m_iMenuCnt);
        var first = m_Groups25[0].GetPos();
        for (var row = 0; row < m_Groups25.Count; row++)
        {
            // With first.y at 100 and a step of 32, row 2 goes to 164.
            m_Groups25[row].SetPos(first.x, first.y + row * m_iRowH25);
            m_Groups25[row].SetVisible(row < m_iMenuCnt);
            if (row >= m_iMenuCnt || m_Strs25[row] is not { } text)
                continue;
            text.m_szStringUif = null;
            text.SetString(SelfName25(choices[row]));
        }
    }

    /// <summary>
    /// Ground pictures are recognised by having exactly the window's old region, so the window
    /// itself is resized only after the loop.
    /// </summary>
    private void EndBelow(int y)
    {
        m_pGroupBottom25?.SetPos(m_pGroupBottom25.m_rcRegion.left, y);
        var region = m_rcRegion with { bottom = m_pGroupBottom25?.m_rcRegion.bottom ?? y + MarginWithoutBottom };

        // A picture that covers the whole window is its ground.
        foreach (var child in m_Children)
        {
            if (child is CQ7UIImage && child.m_rcRegion == m_rcRegion)
                child.SetRegion(region);
        }
        SetRegion(region);
    }
}
