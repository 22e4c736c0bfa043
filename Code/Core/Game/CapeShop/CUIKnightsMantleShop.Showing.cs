/*
 * Puts the shop's current choice on its controls: pictures for colours, paints and patterns, and
 * texts for price, grade and conditions. Refresh is the way in, and a change of colour, pattern,
 * paint or page shows only after its next call. It hides both frames, lets ShowColor and
 * ShowPattern fill the slots and bring a frame back around the chosen one, then looks the cape up
 * by CapeID. With the newer table, ShowLaterControls adds the cape's own picture and the notice.
 */
using System.Text;

namespace Velquor.Core;

// The slots of colours and patterns, and what is said of the chosen cape.
public sealed partial class CUIKnightsMantleShop
{
    private const uint PriceText = 10300, ItemText = 10301, GradeText = 10302, NotForSaleText = 10307, RankText = 15711, ClanPointsText = 15712;
    private const uint PaintHelpText = 15729;

    /// <summary>
    /// Pattern 3 in colour 7 gives 307, the form of the keys in s_Capes. Not each such number need
    /// have a cape, so a lookup must allow for none.
    /// </summary>
    public int CapeID() => m_iColor + 100 * m_iPattern;

    public void Refresh()
    {
        m_pColorFrame?.SetVisible(false); // the chosen one may be on another page
        m_pPatternFrame?.SetVisible(false);
        for (var slot = 0; slot < Slots; slot++)
        {
            ShowColor(slot);
            ShowPattern(slot);
        }
        m_pTextColorPage?.SetStringAsInt(m_iColorPage + 1);
        m_pTextPatternPage?.SetStringAsInt(m_iPatternPage + 1);

        var cape = s_Capes.GetValueOrDefault(CapeID());
        m_pTextMoney?.SetString(cape == null ? "" : s_b25 ? Costs(cape) : PriceOf(cape));
        m_pTextItem?.SetString(cape == null ? "" : cape.Item != 0 ? OfflineUI.Text(ItemText, cape.Name) : cape.Name);
        m_pTextGrade?.SetString(cape is { Grade: > 0 } ? OfflineUI.Text(GradeText, cape.Grade) : "");
        if (s_b25)
            ShowLaterControls(cape);
    }

    private static string PriceOf(Cape cape) => OfflineUI.Text(PriceText, CGameBase.FormatNumber(cape.Price));

    private static string PointsOf(int points) => OfflineUI.Text(ClanPointsText, CGameBase.FormatNumber(points));

    /// <summary>
    /// Leaves out an amount of zero, so a cape with neither price nor points gives an empty text.
    /// </summary>
    private static string Costs(Cape cape) => (cape.Price > 0, cape.ClanPoints > 0) switch
    {
        (true, true) => $"{PriceOf(cape)} / {PointsOf(cape.ClanPoints)}",
        (true, false) => PriceOf(cape),
        (false, true) => PointsOf(cape.ClanPoints),
        _ => "",
    };

    // A picture that shows, with the area over it that takes the clicks.
    private static void Show(CQ7UIImage? image, CQ7UIBase? area, string? texture)
    {
        if (texture != null)
        {
            image?.SetTex(texture);
            image?.SetUVRect(0, 0, 1, 1);
        }
        image?.SetVisible(texture != null);
        area?.SetVisible(texture != null);
    }

    private static void Surround(CQ7UIImage? frame, CQ7UIBase? area)
    {
        if (frame == null || area == null)
            return;
        var place = area.GetPos();
        // Half the difference in size goes to each side: a frame 40 wide around an area 32 wide
        // starts 4 to the left of it.
        frame.SetPos(place.x - (frame.GetWidth() - area.GetWidth()) / 2, place.y - (frame.GetHeight() - area.GetHeight()) / 2);
        frame.SetVisible(true);
    }

    private void ShowColor(int slot)
    {
        var (paint, color) = (m_iColorPage * COLORS_PER_PAGE + slot, m_bPaintMode ? -1 : ColorAt(m_iColorPage, slot));
        // A place past the last paint, or a colour of -1, ends as null, which empties the slot.
        Show(m_pImgColor[slot], m_pAreaColor[slot], m_bPaintMode && paint < s_Paints.Length ? PaintTex(paint) : color > 0 ? ColorTex(color) : null);
        if (m_bPaintMode ? paint == m_iPaint : color == m_iColor)
            Surround(m_pColorFrame, m_pAreaColor[slot]);
    }

    private void ShowPattern(int slot)
    {
        var pattern = m_iPatternPage * PatternsPerPage + slot;
        var isShown = slot < PatternsPerPage && pattern < PatternCount;
        Show(m_pImgBackColor[slot], m_pAreaPattern[slot], isShown ? ColorTex(m_iColor) : null);
        // Pattern 0 is the bare colour and has no picture here. No area is passed, because that
        // null would hide the one just shown above.
        Show(m_pImgPattern[slot], null, isShown && pattern > 0 ? PatternTex(pattern) : null);
        if (isShown && pattern == m_iPattern)
            Surround(m_pPatternFrame, m_pAreaPattern[slot]);
    }

    private void ShowLaterControls(Cape? cape)
    {
        // A paint covers the colour here, while the pattern slots keep showing the colour.
        Show(m_pImgCloak, null, m_iPaint > 0 ? PaintTex(m_iPaint) : ColorTex(m_iColor));
        Show(m_pImgCloakBack, null, m_iPattern > 0 ? PatternTex(m_iPattern) : null);
        m_pTextRoyalty?.SetString(cape != null && ClanTypeText(cape.Ranking) is { Length: > 0 } rank ? OfflineUI.Text(RankText, rank) : "");
        m_pTextNotice?.SetString(Notice(cape));
        COfflineUI.SetButtonText(m_pBtnPaint, m_bPaintMode ? Q7Lang.L("Colors", "Renkler") : Q7Lang.L("Paint", "Boya"));
    }

    private string Notice(Cape? cape)
    {
        // Without a cape this starts empty and the next part begins with a line break, which the
        // last Trim removes.
        var notice = new StringBuilder(cape?.Name.Trim());
        if (Paints)
            notice.Append('\n').Append(Q7Lang.L("Paint: ", "Boya: ")).Append(PointsOf(PAINT_CONT));
        // WhyNot reads the cape, so a missing one is answered before it.
        if ((cape == null ? OfflineUI.Text(NotForSaleText) : WhyNot(cape, Paints)) is { } reason)
            notice.Append('\n').Append(reason);
        if (m_bPaintMode)
            notice.Append('\n').Append(OfflineUI.Text(PaintHelpText));
        return notice.ToString().Trim();
    }
}
