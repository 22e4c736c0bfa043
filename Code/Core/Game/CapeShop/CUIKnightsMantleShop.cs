/*
 * Lets a chief pick a pattern, a colour and a paint for the clan's cape, and hands the choice to
 * Buy25. Load binds the controls by their ids, and Open resets the choice before it shows the
 * window. Clicks arrive in ReceiveMessage: the fixed buttons are compared first, then TurnPage
 * tries the sender's id, then Choose looks for the sender among the slot areas. The page fields
 * turn a slot into an index, and colours and paints share m_iColorPage. The flag s_b25 selects the
 * newer content, with more patterns and a colour list for each pattern.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The shop in which a chief chooses the cape of his clan: a pattern, a colour and, in newer content, a paint over both.</summary>
public sealed partial class CUIKnightsMantleShop : CUIOfflineMenu
{
    /// <summary>
    /// The older content: nine colours fill two pages of six, and six patterns fill two pages of
    /// four.
    /// </summary>
    public const int COLORS = 9, PATTERNS = 6, COLORS_PER_PAGE = 6, PATTERNS_PER_PAGE = 4;

    /// <summary>
    /// Slots is the size of the control arrays, so neither page size may exceed it.
    /// </summary>
    private const int PatternsNow = 17, PatternsPerPageNow = 6, Slots = 6;

    /// <summary>
    /// The pattern counts from 0. The colour starts at 1, and ChooseColor takes only numbers above
    /// 0.
    /// </summary>
    public int m_iColor = 1, m_iPattern, m_iColorPage, m_iPatternPage;

    /// <summary>Whether the slots for colours show the paints.</summary>
    public bool m_bPaintMode;

    /// <summary>The chosen paint, 0 for none.</summary>
    public int m_iPaint;

    /// <summary>
    /// Indexed by the slot on the page, not by the colour or pattern shown there; the page has to
    /// be added first.
    /// </summary>
    private readonly CQ7UIImage?[] m_pImgColor = new CQ7UIImage?[Slots], m_pImgBackColor = new CQ7UIImage?[Slots], m_pImgPattern = new CQ7UIImage?[Slots];
    private readonly CQ7UIArea?[] m_pAreaColor = new CQ7UIArea?[Slots], m_pAreaPattern = new CQ7UIArea?[Slots];
    private CQ7UIButton? m_pBtnPurchase, m_pBtnCancel, m_pBtnTicket, m_pBtnPaint;
    private CQ7UIString? m_pTextGrade, m_pTextItem, m_pTextMoney, m_pTextColorPage, m_pTextPatternPage, m_pTextRoyalty, m_pTextNotice;
    private CQ7UIImage? m_pImgCloak, m_pImgCloakBack, m_pColorFrame, m_pPatternFrame;
    private CQ7UIArea? m_pAreaChar;

    private static int PatternsPerPage => s_b25 ? PatternsPerPageNow : PATTERNS_PER_PAGE;

    private static int PatternCount => s_b25 ? PatternsNow : PATTERNS;

    /// <summary>
    /// In the newer content the count depends on the chosen pattern, so a change of pattern can
    /// leave m_iColorPage beyond the end; ChoosePattern corrects that.
    /// </summary>
    private int ColorTotal => s_b25 ? Colors25(m_iPattern).Count : COLORS;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // The ids count from 0, and those of the areas have one underscore more: slot 0 is
        // "img_color0" but "area_color_0".
        for (var slot = 0; slot < Slots; slot++)
        {
            (m_pImgColor[slot], m_pAreaColor[slot]) = (Child<CQ7UIImage>($"img_color{slot}"), Child<CQ7UIArea>($"area_color_{slot}"));
            (m_pImgBackColor[slot], m_pImgPattern[slot]) = (Child<CQ7UIImage>($"img_backcolor{slot}"), Child<CQ7UIImage>($"img_pattern{slot}"));
            m_pAreaPattern[slot] = Child<CQ7UIArea>($"area_pattern_{slot}");
        }
        (m_pColorFrame, m_pPatternFrame) = (Child<CQ7UIImage>("img_color_chosen"), Child<CQ7UIImage>("img_pattern_chosen"));
        m_pBtnPurchase = Child<CQ7UIButton>("btn_purchase");
        m_pBtnCancel = Child<CQ7UIButton>("btn_cancel");
        m_pAreaChar = Child<CQ7UIArea>("area_char");
        m_pTextGrade = Child<CQ7UIString>("text_grade");
        m_pTextItem = Child<CQ7UIString>("text_item");
        m_pTextMoney = Child<CQ7UIString>("text_money");
        (m_pTextColorPage, m_pTextPatternPage) = (Child<CQ7UIString>("text_colorpage"), Child<CQ7UIString>("text_patternpage"));
        LoadCloakTable();
        if (s_b25)
            LoadLaterControls();
        return true;
    }

    /// <summary>Shows the shop, with nothing chosen but the clan's own paint.</summary>
    public void Open()
    {
        // The whole choice is reset before Refresh draws it, and the window is shown last, so the
        // choice of an earlier visit does not appear.
        LoadCloakTable(); // The language may have changed
        m_iColor = 1;
        m_iPattern = 0;
        m_iColorPage = 0;
        m_iPatternPage = 0;
        m_bPaintMode = false;
        ChooseClanPaint();
        Refresh();
        SetVisible(true);
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        this.PassFocus(visible);
    }

    /// <summary>
    /// Returns true when the click was used. A page button counts as used even at the last page,
    /// while a sender that is neither button nor slot gives false.
    /// </summary>
    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return false;
        if (sender == m_pBtnCancel)
            SetVisible(false);
        else if (sender == m_pBtnPaint)
            SwitchPaintMode();
        else if (sender == m_pBtnPurchase || sender == m_pBtnTicket)
            Buy25(sender == m_pBtnTicket);
        else
            return TurnPage(sender.m_szID.ToLowerInvariant()) || Choose(sender);
        return true;
    }

    /// <summary>
    /// The palette and the preview live outside this window's own controls, so they are put away
    /// here when the shop goes.
    /// </summary>
    protected override void OnHidden25()
    {
        COffline2622CapePalette.Hide();
        OfflinePreviewOff();
    }

    private T? Child<T>(string id) where T : CQ7UIBase => GetChildByID<T>(id);

    private void LoadLaterControls()
    {
        m_pTextRoyalty = Child<CQ7UIString>("text_royalty");
        m_pTextNotice = Child<CQ7UIString>("text_notice");
        m_pBtnTicket = Child<CQ7UIButton>("btn_purchase2");
        (m_pImgCloak, m_pImgCloakBack) = (Child<CQ7UIImage>("img_cloak"), Child<CQ7UIImage>("img_cloak_back"));
        // Clears only the single-line bit and keeps the rest of the style, so that a long notice
        // can run over several lines.
        m_pTextNotice?.SetStyle(m_pTextNotice.m_dwStyle & ~UISTYLE_STRING_SINGLELINE);
        // The paint button is a copy of the cancel button, put 19 pixels from the window's left
        // edge at the height of the purchase button. It takes that button's width too: if the
        // purchase button spans 200 to 290 and the window begins at 100, the copy spans 119 to
        // 209.
        if (m_pBtnCancel != null && m_pBtnPurchase is { m_rcRegion: var beside })
        {
            const int left = 19;
            m_pBtnPaint = COfflineUI.CloneAt(m_pBtnCancel, this, m_rcRegion.left + left, beside.top, "btn_paint") as CQ7UIButton;
            COfflineUI.SetButtonRegion(m_pBtnPaint, beside with { left = m_rcRegion.left + left, right = m_rcRegion.left + left + beside.right - beside.left });
        }
        RegisterPaints();
    }

    /// <summary>
    /// The page goes back to 0 because it now counts through another list, whose length may differ.
    /// </summary>
    private void SwitchPaintMode()
    {
        (m_iColorPage, m_bPaintMode) = (0, !m_bPaintMode);
        Refresh();
        if (m_bPaintMode)
            COffline2622CapePalette.Show(this);
        else
            COffline2622CapePalette.Hide();
    }

    /// <summary>
    /// A page up is allowed only if the next page has a first entry. With 17 patterns, six to a
    /// page, page 1 may turn since 12 is below 17, but page 2 may not since 18 is not. A button
    /// that can't turn is still reported as used, without a Refresh.
    /// </summary>
    private bool TurnPage(string button)
    {
        switch (button)
        {
            case "btn_colorup" when (m_iColorPage + 1) * COLORS_PER_PAGE < (m_bPaintMode ? s_Paints.Length : ColorTotal): m_iColorPage++; break;
            case "btn_colordown" when m_iColorPage > 0: m_iColorPage--; break;
            case "btn_patternup" when (m_iPatternPage + 1) * PatternsPerPage < PatternCount: m_iPatternPage++; break;
            case "btn_patterndown" when m_iPatternPage > 0: m_iPatternPage--; break;
            case "btn_colorup" or "btn_colordown" or "btn_patternup" or "btn_patterndown": return true;
            default: return false;
        }
        Refresh();
        return true;
    }

    /// <summary>
    /// The place in the array is the slot. On pattern page 2 with six to a page, slot 3 means
    /// pattern 15; slot 5 would mean 17, which ChoosePattern turns away when there are 17.
    /// </summary>
    private bool Choose(CQ7UIBase area)
    {
        if (Array.IndexOf(m_pAreaColor, area) is >= 0 and var color)
            ChooseColor(color);
        else if (Array.IndexOf(m_pAreaPattern, area) is >= 0 and var pattern)
            ChoosePattern(m_iPatternPage * PatternsPerPage + pattern);
        else
            return false;
        Refresh();
        return true;
    }

    /// <summary>
    /// An empty slot changes nothing: ColorAt must give a number above 0, and a paint must lie
    /// within s_Paints.
    /// </summary>
    private void ChooseColor(int slot)
    {
        if (!m_bPaintMode)
            m_iColor = ColorAt(m_iColorPage, slot) is > 0 and var color ? color : m_iColor;
        else if (m_iColorPage * COLORS_PER_PAGE + slot is var paint && paint < s_Paints.Length)
            m_iPaint = paint;
    }

    private void ChoosePattern(int pattern)
    {
        if (pattern >= PatternCount)
            return;
        m_iPattern = pattern;
        // In the older content the colours don't depend on the pattern, so the chosen one stays.
        if (!s_b25)
            return;
        var colors = Colors25(pattern);
        // In paint mode the page counts paints, so the number of colours says nothing about it.
        if (!m_bPaintMode && m_iColorPage * COLORS_PER_PAGE >= colors.Count)
            m_iColorPage = 0;
        // A colour that the new pattern also has is kept; otherwise the first of its list is
        // taken, and an empty list leaves m_iColor as it was.
        if (colors.Contains(m_iColor))
            return;
        m_iColorPage = 0;
        if (colors is [var first, ..])
            m_iColor = first;
    }
}
