using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A list of one-line texts in a part of a window, of which one may be selected. Its rows are copies of a text of the layout.</summary>
public sealed class CTextRows25
{
    public const uint COLOR_NORMAL = 0xFFE0E0E0, COLOR_SEL = 0xFFFFD040;

    private const int LeastRowHeight = 16, UsualRowHeight = 22, RowPadding = 8, LeftMargin = 8, RightMargin = 4;
    private const uint RowStyle = UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNVCENTER;

    private readonly CQ7UIBase? m_pGroup, m_pArea;
    private readonly CQ7UIString? m_pTemplate;
    private readonly CQ7UIScrollBar? m_pScroll;
    private readonly List<CQ7UIString> m_Rows = [];
    private readonly List<string> m_Texts = [];
    private int m_iTop;

    /// <param name="group">What the rows lie in; the ids are those of its children.</param>
    /// <param name="template">The text whose look the rows have.</param>
    /// <param name="area">What the rows fill; without it, all of the group.</param>
    /// <param name="scroll">The bar that scrolls them.</param>
    public CTextRows25(CQ7UIBase? group, string template, string area, string scroll)
    {
        m_pGroup = group;
        m_pTemplate = group?.GetChildByID<CQ7UIString>(template);
        m_pArea = group?.GetChildByID(area);
        m_pScroll = group?.GetChildByID<CQ7UIScrollBar>(scroll);
        m_pTemplate?.SetVisible(false);
        m_pArea?.SetVisible(false);
    }

    /// <summary>The text that is selected, -1 for none. Whoever sets it calls <see cref="Layout"/>.</summary>
    public int Selected { get; set; } = -1;

    public int RowH => m_pTemplate == null ? UsualRowHeight : Math.Max(LeastRowHeight, m_pTemplate.GetHeight() + RowPadding);

    public _RECT Area => (m_pArea ?? m_pGroup)?.m_rcRegion ?? default;

    /// <summary>How many rows there is room for.</summary>
    public int Visible => Math.Max(1, (Area.bottom - Area.top) / RowH);

    public int Count => m_Texts.Count;

    public CQ7UIScrollBar? Scroll => m_pScroll;

    /// <summary>Shows other texts, from the first one on.</summary>
    public void Set(IEnumerable<string> texts)
    {
        m_Texts.Clear();
        m_Texts.AddRange(texts);
        (m_iTop, Selected) = (0, -1);
        if (m_pTemplate == null)
            return;
        while (m_Rows.Count < Visible && COfflineUI.Label(m_pGroup!, m_pTemplate, "", default, RowStyle, COLOR_NORMAL) is { } row)
            m_Rows.Add(row);
        m_pScroll?.SetRange(0, Math.Max(0, Count - Visible));
        m_pScroll?.SetCurrentPos(0);
        Layout();
    }

    /// <summary>Puts the texts that show into their rows.</summary>
    public void Layout()
    {
        var (area, height) = (Area, RowH);
        for (var i = 0; i < m_Rows.Count; i++)
        {
            var row = m_Rows[i];
            var text = m_iTop + i;
            var top = area.top + i * height;
            var shows = i < Visible && text < Count;
            row.SetRegion(new _RECT(area.left + LeftMargin, top, area.right - RightMargin, top + height));
            row.SetVisible(shows);
            if (!shows)
                continue;
            row.SetString(m_Texts[text]);
            row.SetColor(text == Selected ? COLOR_SEL : COLOR_NORMAL);
        }
    }

    /// <summary>Follows the list's bar; false when the sender is another one.</summary>
    public bool OnScroll(CQ7UIBase sender)
    {
        if (m_pScroll == null || sender != m_pScroll)
            return false;
        m_iTop = m_pScroll.GetCurrentPos();
        Layout();
        return true;
    }

    /// <summary>The text under a point, -1 for none.</summary>
    public int HitTest(_POINT point) => m_pGroup is { m_bVisible: true } && m_Rows.FindIndex(row => row.m_bVisible && row.IsIn(point.x, point.y)) is >= 0 and var row
        ? m_iTop + row
        : -1;
}
