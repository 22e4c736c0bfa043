/*
 * Brings a text component in line with a game font or string, writing mostly what differs from the
 * values kept in UiTextState. Sync runs string, face, alignment, line gap, fit and colour in that
 * order, because the gap needs the pixel height and the fit measures with all the earlier
 * settings. SyncFont leaves out the gap and the fit.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

// The steps of showing a text. Each compares with what it did last, texts by their object.
public static partial class UiText
{
    private static bool CanShow([NotNullWhen(true)] GuiText? text, CDFont? font, [NotNullWhen(true)] UiTextState? st) =>
        Enabled && st != null && text && text.Font && font is { m_szText25.Length: > 0 };

    private static void SyncString(GuiText text, CDFont font, UiTextState st)
    {
        if (!ReferenceEquals(font.m_szText25, st.Src))
            (st.Src, st.Shown) = (font.m_szText25, ToDisplay(font.m_szText25));
        // Compared with the component itself, so a text set from elsewhere is replaced too.
        if (!ReferenceEquals(text.Text, st.Shown))
            text.Text = st.Shown!;
        text.Rich = font.m_bTags25;
    }

    /// <summary>Gives the font's height in pixels of the game's screen.</summary>
    private static int SyncFace(GuiText text, CDFont font, UiTextState st)
    {
        var px = Math.Abs(font.GetFontHeightInLogicalUnit());
        var flags = font.m_dwFontFlags & FontStyles;
        if ((px, flags, font.m_fTextScale, font.m_szFontName) == (st.Px, st.Flags, st.Scale, st.Face))
            return px;
        st.Face = font.m_szFontName;
        st.Px = px;
        st.Flags = flags;
        st.Scale = font.m_fTextScale;
        st.LineDirty = true;
        // Name, bold, italic and scale are not among the values that Fit compares, so its result
        // is dropped here.
        st.FitFor = null;
        text.Font = OmbraHostHooks.OsFont(font.m_szFontName);
        (text.Size, text.Bits) = (px, StyleOf(flags));
        return px;
    }

    private static void SyncColor(GuiText text, uint color, UiTextState st)
    {
        // ColorSet lets the first colour through even when it is 0, the field's default.
        if (st.ColorSet && color == st.Color)
            return;
        (st.Color, st.ColorSet) = (color, true);
        text.Color = UiNodeMeta.ToColor(color);
    }

    // A single line that is too wide for its region begins at its left edge, so that its beginning can be read.
    private static void SyncAlign(GuiText text, CQ7UIString s, UiTextState st)
    {
        var style = s.m_dwStyle;
        var left = (style & UISTYLE_STRING_SINGLELINE) != 0 && s.m_rcRegion.left >= s.m_ptDrawPos.x;
        if (st.AlignSet && style == st.Style && left == st.Left)
            return;
        st.Style = style;
        st.Left = left;
        st.AlignSet = true;
        // The single-line bit of the style decides whether there is a line gap at all.
        st.LineDirty = true;
        text.Align = AlignOf(style, left);
    }

    // Lines stand as far apart as the game measured them.
    private static float LineGapOf(GuiText text, CQ7UIString s, int px)
    {
        if ((s.m_dwStyle & UISTYLE_STRING_SINGLELINE) != 0 || px < 1)
            return 0;
        if (!s.GetTextExtent(HighLetters, HighLetters.Length, out var size) || size.cy < 1)
            return 0;
        // In hundredths of the font size: 18 measured at 15 px is 1.2, and a font with 1.15 of its
        // own gets about 5.
        return ((float)size.cy / px - text.Font.LineHeight / text.Font.PointSize) * 100;
    }

    // The font size at which the text fits its region.
    private static float Fit(GuiText text, CQ7UIString s, UiTextState st, int px)
    {
        int w = s.m_rcRegion.right - s.m_rcRegion.left, h = s.m_rcRegion.bottom - s.m_rcRegion.top;
        if (ReferenceEquals(st.FitFor, st.Shown) && (px, st.Style, w, h) == (st.FitPx, st.FitStyle, st.FitW, st.FitH))
            return st.FitSize;
        st.FitFor = st.Shown;
        st.FitPx = px;
        st.FitStyle = st.Style;
        st.FitW = w;
        st.FitH = h;
        st.FitSize = px;
        if (px <= 0 || w <= 0)
            return px;

        // Measured at full size, as the component may still have a reduced one; Sync then sets the
        // size returned.
        text.Size = px;
        var needed = text.Preferred();
        float share = 1;
        if (needed.X > w + 0.5f)
            share = w / needed.X;
        if ((st.Style & UISTYLE_STRING_SINGLELINE) == 0 && h > 0 && needed.Y > h + 0.5f)
            share = Math.Min(share, h / needed.Y);
        // At 20 px, a width of 110 in 100 gives 18.1, rounded down to tenths. A width of 200 would
        // give 10 but stops at 16, and the text overflows.
        if (share < 1)
            st.FitSize = Math.Max(px * FitMin, MathF.Floor(share * px * 10) / 10);
        return st.FitSize;
    }
}
