/*
 * Describes fonts, the chat's box and tooltips as single lines of text for the self-test's log.
 * LogFonts writes its lines itself, while FontDiag, ChatDiag and Tooltip return theirs to the
 * caller. Those three run inside Describe, so an exception becomes part of the text instead of
 * ending the test. They walk from control to font to atlas and name the first link that is absent.
 */
using System.Globalization;
using System.Text;

namespace Velquor.View;

// What the log says of fonts, of the chat's box and of tooltips.
public sealed partial class TessunK25GSelfTest
{
    private const int SmallestGlyph = 8, LargestGlyph = 40;
    private const string Letters = "AaZz09";

    private static readonly int[] s_probes = [14, 24, 26, 33];

    private void LogFonts()
    {
        foreach (var pixels in s_probes)
            Log(OmbraHostHooks.FontProbe(pixels));
        var sizes = new StringBuilder("font sizes:");
        foreach (var flags in (ReadOnlySpan<uint>)[0, CDFont.D3DFONT_BOLD])
        {
            for (var size = SmallestGlyph; size <= LargestGlyph; size++)
            {
                // The width of the letter A, or -1 when there is no hook, no atlas or no such
                // glyph. A width below 1 gets an exclamation mark: " 12=7" is a found glyph, "
                // 12b=-1!" a bold one that is absent.
                var width = CDFont.HostGetFontAtlas?.Invoke(CDFont.SZ_GULIM, size, flags, Letters)?.Glyphs.TryGetValue('A', out var glyph) == true ? glyph.w : -1;
                sizes.Append(CultureInfo.InvariantCulture, $" {size}{(flags == 0 ? "" : "b")}={width}{(width < 1 ? "!" : "")}");
            }
        }
        Log(sizes.ToString());
    }

    private static string FontDiag(CQ7UIString? control) => Describe("diag err ", () =>
    {
        if (control == null)
            return "no string";
        if (control.m_pDFont is not { } font)
            return "no font";
        // Three cases stay apart here: no handle adds nothing, a handle without an atlas says
        // "atlas null", and one with an atlas gives its measures.
        var handle = font.m_hFont is not { } made ? "" : $" px {made.PixelHeight}" + (made.Atlas is { } atlas
            ? $" atlas {atlas.Width}x{atlas.Height} lh {atlas.LineHeight} glyphs {atlas.Glyphs.Count}"
            : " atlas null");
        // The glyphs lie in the atlas: no font has a texture of its own.
        return $"'{Q7Lang.Plain(control.m_szString)}' prim {font.m_iPrimitiveCount} scale {font.m_fTextScale} size {font.m_Size.cx}x{font.m_Size.cy}"
            + $" tex null{handle} vis {control.m_bVisible}";
    });

    private static string ChatDiag(CGameProcMain main) => Describe("chat diag err ", () =>
    {
        if (main.m_pUIChatDlg is not { } chat)
            return "no chat";
        if (chat.m_pEdit is not { } edit)
            return "no edit";
        var output = edit.m_pBuffOutRef;
        var text = edit.GetString();
        var font = "";
        if (output?.m_pDFont is { } face)
        {
            font = $" face '{face.m_szFontName}' h {face.m_dwFontHeight} flags {face.m_dwFontFlags} hdc {CDFont.s_hDC} count {CDFont.s_iInstanceCount}"
                + $" style 0x{output.m_dwStyle:X} outrc {Corners(output)} drawpos {output.m_ptDrawPos.x},{output.m_ptDrawPos.y}";
            // This changes what it looks at: the output's font is given the edit's text again. The
            // result is written before FontDiag runs, so the description shows the font after that
            // call.
            if (text.Length > 0)
                font += $" | SetText again hr {face.SetText(text)} -> {FontDiag(output)}";
        }
        // Without an output the font part stays empty and FontDiag answers "no string". FontDiag
        // has its own Describe, so its failure replaces only its part of this line.
        return $"focus {edit.HaveFocus()} vis {edit.m_bVisible} chatvis {chat.m_bVisible} text '{Q7Lang.Plain(text)}' region {Corners(edit)}"
            + $" | out {FontDiag(output)}{font}";
    });

    private static string Tooltip(CUIInventory bag) => Describe("tooltip err ", () =>
    {
        if (bag.m_pUITooltipDlg is not { } tooltip)
            return "no tooltip dlg";
        var text = new StringBuilder($"vis={tooltip.m_bVisible} n={tooltip.m_iTooltipNum} rc={Corners(tooltip)} [");
        // The dialog's count may exceed its array of texts, so the smaller of the two ends the
        // loop.
        for (var i = 0; i < Math.Min(tooltip.m_iTooltipNum, tooltip.m_pstdstr.Length); i++)
        {
            // Puts the control's own text and place beside the text the dialog holds for that
            // line, so that a difference shows. A dash means there is no control at that index.
            var line = TooltipStr(bag, i) is { } control ? $"{Q7Lang.Plain(control.m_szString)} @{Place(control.m_rcRegion)}" : "-";
            text.Append(CultureInfo.InvariantCulture, $"{Q7Lang.Plain(tooltip.m_pstdstr[i])} {{{line}}} | ");
        }
        return text.Append(']').ToString();

        static string Place(_RECT region) => $"{region.left},{region.top}-{region.right},{region.bottom}";
    });

    private static CQ7UIString? TooltipStr(CUIInventory bag, int i) => bag.m_pUITooltipDlg?.m_pStr.ElementAtOrDefault(i);

    private static string Corners(CQ7UIBase control) =>
        $"{control.m_rcRegion.left},{control.m_rcRegion.top},{control.m_rcRegion.right},{control.m_rcRegion.bottom}";

    /// <summary>
    /// Logs the whole exception, but returns only the prefix and its message, such as "tooltip err
    /// " and the reason.
    /// </summary>
    private static string Describe(string failed, Func<string> description)
    {
        try
        {
            return description();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
            return failed + e.Message;
        }
    }
}
