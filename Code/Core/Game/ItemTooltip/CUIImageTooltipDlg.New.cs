/*
 * Lays out the item tooltip as a card, with icon, name, kind, grade and durability in a header and
 * the remaining lines below. BindNew picks up the controls and measures their offsets from the
 * window's top. OfflineLayoutNew then runs on each rebuild, after the lines are written, freed of
 * durability and wrapped, because it sizes the window from m_pstdstr, _looks and m_iTooltipNum.
 * FillHeader decides at which line the body starts, and that number drives the width, the height
 * and FillBody alike.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The newer layout: a header with icon, name, kind and durability above the lines.
public sealed partial class CUIImageTooltipDlg
{
    private const int NEW_LINE_H = 24, NEW_MARGIN = 8;
    private const int LeastWidth = 297, RoomBesideName = 60, BodyPadding = 16, BarInset = 4, Rim = 2;
    private const int UsualHeaderBottom = 123, UsualMainTop = 25;
    private const int SmallestDuraFont = 7;
    private const int BarsInUse = 3;

    private readonly CQ7UIImage?[] m_pNewBars = new CQ7UIImage?[7];
    private CQ7UIImage? m_pNewBack, m_pNewBack2, m_pNewIcon;
    private CQ7UIString? m_pNewName, m_pNewGrade, m_pNewType, m_pNewDura, m_pNewEquip;
    private CQ7UIProgress? m_pNewDuraBar;
    private CQ7UIBase? m_pNewMain, m_pNewLines;
    /// <summary>
    /// Distances within the window, not screen positions, so they hold wherever it is moved.
    /// </summary>
    private int m_iNewLineStep, m_iNewHeaderBottom, m_iNewMainTop;
    private int m_dwNewDuraFont = 10;

    /// <summary>What shows of the window: only a companion has the band above the header.</summary>
    public _RECT Card => m_rcRegion with { top = m_rcRegion.top + TopCut };

    /// <summary>
    /// Height of the strip above the card: a main top of 25 less the rim of 2 gives 23, and a
    /// companion cuts nothing. NewTop subtracts it, so a card at the screen's upper edge has its
    /// window at -23.
    /// </summary>
    private int TopCut => m_bOffline2622 && !m_bOfflineCompanion ? m_iNewMainTop - Rim : 0;

    /// <summary>Whether the item's durability counts uses.</summary>
    public static bool IsChargeItem(__IconItemSkill item) =>
        item is { pItemBasic.byAttachPoint: ITEM_POS_INVENTORY or 17 or 18 or 19 or > 20, pItemExt: not null, MaxDurability: > 1 };

    /// <summary>
    /// A grade without a case gives "", which leaves the label empty rather than showing empty
    /// brackets.
    /// </summary>
    private static string Attrib(int grade)
    {
        var id = grade switch
        {
            ITEM_ATTRIB_MAGIC => TextResources.IDS_ITEM_ATTRIB_MAGIC,
            ITEM_ATTRIB_LAIR => TextResources.IDS_ITEM_ATTRIB_LAIR,
            ITEM_ATTRIB_CRAFT => TextResources.IDS_ITEM_ATTRIB_CRAFT,
            ITEM_ATTRIB_UNIQUE or ITEM_ATTRIB_UNIQUE_REVERSE => TextResources.IDS_ITEM_ATTRIB_UNIQUE,
            ITEM_ATTRIB_UPGRADE or ITEM_ATTRIB_UPGRADE_REVERSE => TextResources.IDS_ITEM_ATTRIB_UPGRADE,
            _ => 0u,
        };
        return id == 0 ? "" : $"({fmt.format_text_resource(id)})";
    }

    private T? Find<T>(string id) where T : CQ7UIBase => COfflineUI.Find<T>(this, id);

    private void BindNew()
    {
        // From here on the shared steps follow the header layout: durability lines are taken out,
        // the name is not wrapped, and Build calls OfflineLayoutNew. Release clears it.
        m_bOffline2622 = true;
        (m_pNewMain, m_pNewLines) = (Find<CQ7UIBase>("base_main"), Find<CQ7UIBase>("Base_str"));
        m_pNewBack = Find<CQ7UIImage>("img_back");
        m_pNewBack2 = Find<CQ7UIImage>("img_back2");
        m_pNewIcon = Find<CQ7UIImage>("img_icon");
        m_pImg = m_pNewBack ?? m_pNewBack2;
        m_pNewName = Find<CQ7UIString>("str_Name");
        m_pNewGrade = Find<CQ7UIString>("str_Grade");
        m_pNewType = Find<CQ7UIString>("str_type");
        (m_pNewDura, m_pNewDuraBar) = (Find<CQ7UIString>("str_Durabillity"), Find<CQ7UIProgress>("pro_Durabillity"));
        m_pNewEquip = Find<CQ7UIString>("str_equip");
        for (var i = 0; i < m_pNewBars.Length; i++)
            m_pNewBars[i] = Find<CQ7UIImage>($"img_bar_{i}");
        BindNewLines();

        m_iNewHeaderBottom = m_pNewMain?.m_rcRegion.bottom - m_rcRegion.top ?? UsualHeaderBottom;
        m_iNewMainTop = m_pNewMain?.m_rcRegion.top - m_rcRegion.top ?? UsualMainTop;
        m_pNewEquip?.SetVisible(false);
        m_pNewDuraBar?.SetRange(0, 100);
        // Kept at 8 or more, so ShowGauge has at least one smaller size to fall back on.
        m_dwNewDuraFont = Math.Max(SmallestDuraFont + 1, m_pNewDura?.GetFontHeight() ?? m_dwNewDuraFont);
    }

    /// <summary>
    /// Needs m_pNewLines bound already, as copied controls become its children. A missing string_i
    /// is copied from the one above, so only a missing string_0 can leave gaps.
    /// </summary>
    private void BindNewLines()
    {
        for (var i = 0; i < MAX_TOOLTIP_COUNT; i++)
            m_pStr[i] = Find<CQ7UIString>($"string_{i}") ?? (i > 0 ? CopyBelow(m_pStr[i - 1]) : null);
        foreach (var control in m_pStr)
        {
            control?.SetString("");
            control?.SetVisible(false);
        }
        // Tops of 130 and 146 give a step of 16; a missing control or a step below 1 falls back to
        // 24.
        m_iNewLineStep = m_pStr[1]?.m_rcRegion.top - m_pStr[0]?.m_rcRegion.top is int step and >= 1 ? step : NEW_LINE_H;
    }

    private CQ7UIString? CopyBelow(CQ7UIString? above)
    {
        if (above == null)
            return null;
        var copy = new CQ7UIString();
        copy.Init(m_pNewLines ?? this);
        copy.SetStyle(above.m_dwStyle);
        copy.Assign(above);
        copy.MoveOffset(0, above.GetHeight());
        return copy;
    }

    private void OfflineLayoutNew(__IconItemSkill item)
    {
        var first = FillHeader(item);
        var width = Math.Max(WidestLine(first), TipTextWidth(m_pNewName, m_pstdstr[0]) + RoomBesideName) + 2 * NEW_MARGIN;
        // With a header of 123, a step of 24 and three body lines, the height is 123 + 72 + 16 =
        // 211. The size is set before the backs, bars and labels, which take their edges from the
        // window's region.
        SetSize(Math.Max(LeastWidth, width), m_iNewHeaderBottom + m_iNewLineStep * (m_iTooltipNum - first) + BodyPadding);
        m_pNewBack?.SetRegion(Card);
        m_pNewBack2?.SetRegion(Card);
        PlaceBars();
        foreach (var label in (ReadOnlySpan<CQ7UIString?>)[m_pNewName, m_pNewType, m_pNewGrade])
            label?.SetRegion(label.m_rcRegion with { right = m_rcRegion.right - NEW_MARGIN });
        FillBody(first);
    }

    // Gives the first line that is left for the body.
    private int FillHeader(__IconItemSkill item)
    {
        var kind = ClassName(item);
        var namesKind = kind != null && m_iTooltipNum > 1 && m_pstdstr[1] == kind;
        m_pNewType?.SetString(namesKind ? kind : "");
        m_pNewName?.SetString(m_pstdstr[0]);
        m_pNewName?.SetColor(_looks[0].Color);
        m_pNewGrade?.SetString(Attrib(item.pItemExt!.byMagicOrRare));
        m_pNewGrade?.SetColor(_looks[0].Color);
        m_pNewEquip?.SetString(Q7Lang.Ui("Currently equipped item"));
        m_pNewEquip?.SetVisible(m_bOfflineCompanion);

        if (ShowsTimeAsGauge(item) && m_pNewDura != null)
            ShowGauge(MobilTimeLeft(item), null);
        else
            ShowDurability(item);

        m_pNewIcon?.SetVisible(item.szIconFN.Length > 0);
        if (item.szIconFN.Length > 0)
        {
            m_pNewIcon?.SetTex(item.szIconFN);
            m_pNewIcon?.SetUVRect(0, 0, __IconItemSkill.IconExtent, __IconItemSkill.IconExtent);
        }
        return namesKind ? 2 : 1;
    }

    private void ShowDurability(__IconItemSkill item)
    {
        if (!m_bDuraOut25)
        {
            ShowGauge("", null);
            return;
        }
        // Above 1 here, since m_bDuraOut25 is set only for such items, so the division cannot meet
        // zero. The percentage rounds down: 4999 of 5000 gives 99.
        var greatest = item.MaxDurability;
        var present = Math.Clamp(item.iDurability, 0, greatest);
        var percent = present * 100 / greatest;
        var text = IsChargeItem(item)
            ? $"{Q7Lang.Ui("Remaining uses")}: {present}/{greatest}"
            : $"{Q7Lang.Ui("Durability")}: {present}/{greatest} ({percent}%)";
        ShowGauge(text, percent);
    }

    /// <summary>
    /// A null percent hides the bar and keeps the full font height.
    /// </summary>
    private void ShowGauge(string text, int? percent)
    {
        m_pNewDuraBar?.SetVisible(percent != null);
        m_pNewDuraBar?.SetCurValue(percent ?? 0);
        if (m_pNewDura is not { } label)
            return;
        label.SetVisible(text.Length > 0);
        label.SetString(text);
        var flags = label.GetFontFlags();
        var height = m_dwNewDuraFont;
        // Starts from the full height each time, so a short text regains its size after a long
        // one. From 10 it tries 9, 8 and 7, and stays at 7 even if the text is still too wide.
        do
            label.SetFont(label.GetFontName(), height, (flags & CDFont.D3DFONT_BOLD) != 0, (flags & CDFont.D3DFONT_ITALIC) != 0);
        while (percent != null && TipTextWidth(label, text) > label.GetWidth() && --height >= SmallestDuraFont);
    }

    private void PlaceBars()
    {
        var card = Card;
        for (var i = 0; i < m_pNewBars.Length; i++)
        {
            if (m_pNewBars[i] is not { } bar)
                continue;
            var top = i switch
            {
                0 => card.top + Rim,
                1 => m_rcRegion.top + m_iNewHeaderBottom - BarInset,
                _ => card.bottom - Rim,
            };
            bar.SetRegion(new _RECT(card.left + BarInset, top, card.right - BarInset, top + bar.GetHeight()));
            bar.SetVisible(i < BarsInUse);
        }
    }

    private void FillBody(int first)
    {
        for (var i = 0; i < MAX_TOOLTIP_COUNT; i++)
        {
            if (m_pStr[i] is not { } control)
                continue;
            var (line, top) = (first + i, m_rcRegion.top + m_iNewHeaderBottom + BarInset + i * m_iNewLineStep);
            // The count is checked first, as line can run past the end of m_pstdstr. An empty line
            // within the count still keeps its row.
            control.SetVisible(line < m_iTooltipNum && m_pstdstr[line].Length > 0);
            if (control.m_bVisible)
            {
                ShowLine(control, line, top, top + m_iNewLineStep);
                continue;
            }
            control.SetString("");
            // Unused controls return to the window's top, so none keeps a place below a card that
            // became shorter.
            control.SetRegion(m_rcRegion with { bottom = m_rcRegion.top + m_iNewLineStep });
        }
    }

    // The card hangs from the pointer, and is pushed up by the screen's lower edge.
    private int NewTop(int y) => Math.Max(0, Math.Min(y, WindowSetUp.Screen.Height - (GetHeight() - TopCut))) - TopCut;
}
