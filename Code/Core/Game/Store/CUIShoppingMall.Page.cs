/*
 * Lays out the free store inside the window and fills it one page at a time. Build runs once: it
 * reads the catalogue, works out how many cells fit, and makes the frame, labels and page buttons
 * from the help's controls. ShowPage can then run as often as needed, replacing the icons and
 * rewriting the labels. Icons, labels and CellAt share one numbering, the place on the page, and
 * the catalogue index is that place plus m_iPage * m_iPerPage. Release undoes it all, so that a
 * later Build starts anew.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The page, which the window builds by itself from parts of the help.
public sealed partial class CUIShoppingMall
{
    private const string PreviousId = "btn_offline_prev", NextId = "btn_offline_next";
    private const int CELL_W = 200, CELL_H = 54, ICON = 45;
    private const int Side = 20, Top = 44, BesidePage = 40, AbovePage = 90, LineHeight = 24, Gap = 6, FirstPageButton = 90;

    private readonly List<CQ7UIIcon> m_Icons = [];
    private readonly List<CQ7UIString> m_Labels = [];
    private CQ7UIButton? m_pBtn_Close;
    private CQ7UIArea? m_pArea_Web;
    private CQ7UIString? m_pTitle, m_pNote;
    private CQ7UIBase? m_pBtn_Prev, m_pBtn_Next;
    /// <summary>
    /// Starts at 1 because Pages divides by it, also before Build has worked out the real number.
    /// </summary>
    private int m_iPage, m_iPerPage = 1;
    private bool m_bBuilt;

    /// <summary>The icons of the page that shows.</summary>
    public IReadOnlyList<CQ7UIIcon> Icons => m_Icons;

    /// <summary>
    /// A layout without the web area gives the whole window to the page.
    /// </summary>
    private _RECT Area => (m_pArea_Web ?? (CQ7UIBase)this).m_rcRegion;

    /// <summary>
    /// Whole columns only: an area 850 wide gives (850 - 40) / 200 = 4.
    /// </summary>
    private int Columns => Math.Max(1, (Area.right - Area.left - BesidePage) / CELL_W);

    private int Pages => Math.Max(1, (m_Catalog.Count + m_iPerPage - 1) / m_iPerPage);

    public override void Release()
    {
        base.Release();
        m_Catalog.Clear();
        m_Icons.Clear();
        m_Labels.Clear();
        m_pBtn_Close = null;
        m_pArea_Web = null;
        m_pTitle = null;
        m_pNote = null;
        m_pBtn_Prev = null;
        m_pBtn_Next = null;
        m_iPage = 0;
        m_iPerPage = 1;
        // Lets Build run again; it appends to the catalogue and the labels, which is why both were
        // emptied above.
        m_bBuilt = false;
    }

    private void Build()
    {
        const uint line = UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNVCENTER;
        const uint titleColor = 0xFFFFD070, noteColor = 0xFFA0A0A0, nameColor = 0xFFE0E0E0;
        const int titleTop = 10, noteHeight = 34, besideIcon = 71, nameWidth = 145;
        if (m_bBuilt)
            return;
        m_bBuilt = true;
        // Read before the layout, since the number of items decides whether page buttons are
        // needed and how wide the note may be.
        BuildCatalog();
        var (area, help) = (Area, COfflineUI.HelpTemplate());
        COfflineUI.BuildFrame(this, help, area.left, area.top, area.right - area.left, area.bottom - area.top);
        // Each division drops its remainder before the two are multiplied: an area of 850 by 500
        // gives 4 columns * 7 rows = 28 cells. An area too small for any still gets 1.
        m_iPerPage = Math.Max(1, (area.right - area.left - BesidePage) / CELL_W * ((area.bottom - area.top - AbovePage) / CELL_H));
        // With page buttons the note ends 90 + 6 = 96 from the right edge, clear of the leftmost
        // one; otherwise 20.
        var besideNote = m_Catalog.Count > m_iPerPage ? FirstPageButton + Gap : Side;

        // Without this text to copy there are no title, note or names, but the icons still show.
        if (COfflineUI.FindString(help, "Page") is { } text)
        {
            m_pTitle = COfflineUI.Label(this, text, Q7Lang.L("Power Up Store - free", "Power Up Store - ücretsiz"),
                new _RECT(area.left + Side, area.top + titleTop, area.right - Side, area.top + titleTop + LineHeight), line, titleColor);
            m_pNote = COfflineUI.Label(this, text, "",
                new _RECT(area.left + Side, area.bottom - noteHeight, area.right - besideNote, area.bottom - noteHeight + LineHeight), line, noteColor);
            for (var place = 0; place < m_iPerPage; place++)
            {
                var cell = CellAt(place);
                // The name starts 71 - 20 = 51 from the cell's left edge, 6 past the icon, and
                // ends at 196, within the cell's 200.
                var region = new _RECT(cell.left + besideIcon - Side, cell.top, cell.left + besideIcon - Side + nameWidth, cell.bottom);
                if (COfflineUI.Label(this, text, "", region, UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNVCENTER, nameColor) is { } label)
                    m_Labels.Add(label);
            }
        }
        if (m_Catalog.Count > m_iPerPage)
        {
            m_pBtn_Prev = PageButton(help, "btn_left", area, FirstPageButton, PreviousId, "<");
            m_pBtn_Next = PageButton(help, "btn_right", area, 50, NextId, ">");
        }
        if (m_pBtn_Close != null)
        {
            // Taken out and put back, so that it is added later than the frame, labels and page
            // buttons built above.
            RemoveChild(m_pBtn_Close);
            AddChild(m_pBtn_Close);
        }
    }

    // The help turns its pages with buttons that have an arrow. One without them has a plain button to close it.
    private CQ7UIBase? PageButton(CQ7UIBase? help, string like, _RECT area, int fromRight, string id, string caption)
    {
        const int fromBottom = 32;
        var button = COfflineUI.CloneAt(OfflineUI.Child<CQ7UIButton>(help, like) ?? OfflineUI.Child<CQ7UIButton>(help, "btn_close"), this, area.right - fromRight, area.bottom - fromBottom, id);
        COfflineUI.SetButtonText(button, caption);
        return button;
    }

    private _RECT CellAt(int place)
    {
        // Fills row by row: with 4 columns, place 5 is column 1 of row 1, so 220 right of and 98
        // below the area's corner.
        var (left, top) = (Area.left + Side + CELL_W * (place % Columns), Area.top + Top + CELL_H * (place / Columns));
        return new _RECT(left, top, left + ICON, top + ICON);
    }

    private void ShowPage()
    {
        // The records in m_Catalog live on; only their icons belong to a page, and the old ones
        // must go before new ones are made.
        m_Icons.ForEach(icon => icon.Dispose());
        m_Icons.Clear();
        // Callers may step past either end; the page is brought back here, before it is used.
        m_iPage = Math.Clamp(m_iPage, 0, Pages - 1);
        foreach (var (place, item) in m_Catalog.Skip(m_iPage * m_iPerPage).Take(m_iPerPage).Index())
        {
            item.CreateIcon(item.szIconFN, this, UISTYLE_ICON_ITEM | UISTYLE_ICON_CERTIFICATION_NEED, __IconItemSkill.IconExtent);
            item.PlaceIcon(CellAt(place));
            m_Icons.Add(item.pUIIcon!);
        }
        // Places past the end of the catalogue give null and so an empty text, which wipes names
        // left from a fuller page.
        for (var place = 0; place < m_Labels.Count; place++)
            m_Labels[place].SetString(m_Catalog.ElementAtOrDefault(m_iPage * m_iPerPage + place)?.pItemBasic?.szName ?? "");
        UpdateNote();
    }

    private void UpdateNote() => m_pNote?.SetString(
        Q7Lang.L("Click an item to take it (free). Delivered to your bag when the store closes. ",
            "Almak için bir eşyaya tıkla (ücretsiz). Mağaza kapanınca çantana gelir. ")
        + Q7Lang.L("Taken: ", "Alınan: ") + $"{m_iOrdered}   {m_iPage + 1} / {Pages}");
}
