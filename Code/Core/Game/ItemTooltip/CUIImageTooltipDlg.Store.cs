using System.Text.RegularExpressions;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The lines between their writing and their showing: taken out, wrapped, measured.
public sealed partial class CUIImageTooltipDlg
{
    public const int OFFLINE_TOOLTIP_MAX_WIDTH = 330, OFFLINE_TOOLTIP_MAX_WIDTH_MOBIL25 = 470;

    private const char LineBreak = '|';

    /// <summary>The texts of the lines, "" for those that are not in use.</summary>
    public readonly string[] m_pstdstr = [.. Enumerable.Repeat("", MAX_TOOLTIP_COUNT)];

    /// <summary>The number of lines in use.</summary>
    public int m_iTooltipNum;

    // The controls cannot keep this: below a header, a line is not shown by the control of its own number.
    private readonly (uint Color, bool Centred)[] _looks = new (uint, bool)[MAX_TOOLTIP_COUNT];

    /// <summary>Whether the header tells the durability in place of two lines.</summary>
    private bool m_bDuraOut25;

    /// <summary>The colour of a line, and whether it stands in the middle.</summary>
    public (uint Color, bool Centred) LookOf(int line) => _looks[line];

    private static int TipTextWidth(CQ7UIString? control, string text)
    {
        if (control == null)
            return 0;
        return UiNative25.MeasureText?.Invoke(control, text) is >= 0 and var width ? width : control.GetStringRealWidth(text);
    }

    private void TakeOutDurability(__IconItemSkill item)
    {
        m_bDuraOut25 = false;
        if (!m_bOffline2622 || item.MaxDurability <= 1)
            return;
        var greatest = fmt.format_text_resource(TextResources.IDS_TOOLTIP_MAX_DURABILITY, item.MaxDurability);
        var present = fmt.format_text_resource(TextResources.IDS_TOOLTIP_CUR_DURABILITY, item.iDurability);
        for (var i = m_iTooltipNum - 1; i >= 1; i--)
        {
            if (m_pstdstr[i] != greatest && m_pstdstr[i] != present)
                continue;
            MoveLines(i + 1, i);
            m_pstdstr[--m_iTooltipNum] = "";
            m_bDuraOut25 = true;
        }
    }

    private void OfflineWrapLines()
    {
        // The name in a header is never wrapped.
        for (var i = m_bOffline2622 ? 1 : 0; i < m_iTooltipNum && m_iTooltipNum < MAX_TOOLTIP_COUNT; i++)
        {
            if (m_pStr[0] == null || m_pStr[i] == null || m_pStr[i + 1] == null || m_pStr[m_iTooltipNum] == null)
                return;
            (m_pstdstr[i], var rest) = Split(i, COfflineUI.Mobil25 ? Rejoined(m_pstdstr[i]) : m_pstdstr[i]);
            if (rest.Length == 0)
                continue;
            MoveLines(i, i + 1);
            m_pstdstr[i + 1] = rest;
            m_iTooltipNum++;
        }
    }

    private void MoveLines(int from, int to)
    {
        Array.Copy(m_pstdstr, from, m_pstdstr, to, m_iTooltipNum - from);
        Array.Copy(_looks, from, _looks, to, m_iTooltipNum - from);
    }

    // What of a text stays on its line, and what goes on in the next.
    private (string Kept, string Following) Split(int line, string text)
    {
        var rest = "";
        if (text.IndexOf(LineBreak) is >= 0 and var mark)
            (text, rest) = (text[..mark].TrimEnd(' '), text[(mark + 1)..].TrimStart(' '));

        var (control, limit) = COfflineUI.Mobil25 ? (m_pStr[0], OFFLINE_TOOLTIP_MAX_WIDTH_MOBIL25) : (m_pStr[line], OFFLINE_TOOLTIP_MAX_WIDTH);
        var cut = text.Length;
        while (cut > 1 && TipTextWidth(control, AsDrawn(line, text[..cut])) > limit)
            cut = text.LastIndexOf(' ', cut - 1) is >= 1 and var space ? space : cut - 1;
        if (cut == text.Length)
            return (text, rest);
        var overflow = text[cut..].TrimStart(' ');
        return (text[..cut].TrimEnd(' '), rest.Length > 0 ? overflow + LineBreak + rest : overflow);
    }

    // The tables break sentences for the desktop's narrower tooltip.
    private static string Rejoined(string text) =>
        BreakInSentence().Replace(text, found => char.IsLower(Q7Lang.FromGame(text[found.Index + found.Length])) ? " " : found.Value);

    [GeneratedRegex(@"(?<=[^!)*.:?| ]) *\| *(?=[^ ])")]
    private static partial Regex BreakInSentence();

    private string AsDrawn(int line, string text) => _looks[line].Centred ? text : "  " + text;

    private int WidestLine(int first)
    {
        const int Slack = 2;
        var widest = 0;
        for (var i = first; i < m_iTooltipNum; i++)
        {
            if (m_pstdstr[i].Length > 0)
                widest = Math.Max(widest, TipTextWidth(m_pStr[i] ?? m_pStr[0], AsDrawn(i, m_pstdstr[i])) + Slack);
        }
        return widest;
    }

    private void ShowLine(CQ7UIString control, int line, int top, int bottom)
    {
        control.SetRegion(new _RECT(m_rcRegion.left + NEW_MARGIN, top, m_rcRegion.right - NEW_MARGIN, bottom));
        control.SetStyle(UI_STR_TYPE_HALIGN, _looks[line].Centred ? UISTYLE_STRING_ALIGNCENTER : UISTYLE_STRING_ALIGNLEFT);
        control.SetColor(_looks[line].Color);
        control.SetString(AsDrawn(line, m_pstdstr[line]));
    }
}
