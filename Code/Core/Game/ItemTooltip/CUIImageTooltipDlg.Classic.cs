/*
 * Binds the controls of the plain tooltip and sizes its ground to the lines that the writer has
 * stored.
 */
namespace Velquor.Core;

// The classic layout: nothing but lines on a ground.
public sealed partial class CUIImageTooltipDlg
{
    private const int ClassicPadding = 12;

    private void BindClassic()
    {
        m_bOffline2622 = false;
        // Without children there is nothing to bind, and the controls stay unset.
        if (GetChildrenCount() == 0)
            return;
        for (var i = 0; i < MAX_TOOLTIP_COUNT; i++)
            Q7_VERIFY_UI_COMPONENT(out m_pStr[i], GetChildByID<CQ7UIString>($"string_{i}"));
        Q7_VERIFY_UI_COMPONENT(out m_pImg, GetChildByID<CQ7UIImage>("mins"));
    }

    private void LayOutClassic()
    {
        if (m_pStr[0] is not { } first)
            return;
        // Needs at least one line, as a count of 0 would give the index -1.
        var last = m_pStr[m_iTooltipNum - 1] ?? first;
        // From the top of the first line to the bottom of the last used one, plus 12.
        SetSize(WidestLine(0) + 2 * NEW_MARGIN, last.m_rcRegion.bottom - first.m_rcRegion.top + ClassicPadding);
        m_pImg?.SetRegion(m_rcRegion);
        for (var i = 0; i < MAX_TOOLTIP_COUNT; i++)
        {
            // Controls past the last line are emptied, or they would keep the text of the item
            // before.
            if (i < m_iTooltipNum && m_pStr[i] is { } control)
                ShowLine(control, i, control.m_rcRegion.top, control.m_rcRegion.bottom);
            else
                m_pStr[i]?.SetString("");
        }
    }

    // Above the pointer where there is room.
    private int ClassicTop(int y) => y - GetHeight() > 0 ? y - GetHeight() : Math.Min(y, WindowSetUp.Screen.Height - GetHeight());
}
