using System.Numerics;
using System.Text;
using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

/// <summary>Shows texts of the game's windows in the engine's text components.</summary>
public static partial class UiText
{
    /// <summary>While false, no text shows.</summary>
    public static bool Enabled = true;

    private const float FitMin = 0.8f;
    private const int FitSteps = 8;

    // Two letters as high as letters get, to measure the distance of lines.
    private const string HighLetters = "ÃÖ";

    private const uint FontStyles = CDFont.D3DFONT_BOLD | CDFont.D3DFONT_ITALIC;

    private static readonly StringBuilder s_Sb = new(256);

    /// <summary>A text of the game as the player reads it; the same object when it has plain letters alone.</summary>
    public static string ToDisplay(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        // Asked first: the search below boxes its bounds until the runtime has optimised it.
        if (Ascii.IsValid(text))
            return text;
        var plain = text.AsSpan().IndexOfAnyExceptInRange('\0', '\x7F');
        s_Sb.Clear().Append(text, 0, plain);
        for (var rest = text.AsSpan(plain); !rest.IsEmpty;)
            s_Sb.Append(OmbraHostHooks.KeyToString(CDFont.TakeKey(ref rest)));
        return s_Sb.ToString();
    }

    /// <summary>Where a string of that style stands in its region. Texts of several lines always begin at the top left.</summary>
    public static TextAlign AlignOf(uint style, bool forceLeft)
    {
        if ((style & UISTYLE_STRING_SINGLELINE) == 0)
            return TextAlign.Left | TextAlign.Top;
        var column = forceLeft ? TextAlign.Left
            : (style & UISTYLE_STRING_ALIGNRIGHT) != 0 ? TextAlign.Right
            : (style & UISTYLE_STRING_ALIGNCENTER) != 0 ? TextAlign.Center
            : TextAlign.Left;
        var row = (style & UISTYLE_STRING_ALIGNBOTTOM) != 0 ? TextAlign.Bottom
            : (style & UISTYLE_STRING_ALIGNVCENTER) != 0 ? TextAlign.Middle
            : TextAlign.Top;
        return column | row;
    }

    public static FontBits StyleOf(uint flags) => (FontBits)(flags & FontStyles);

    /// <summary>Makes a component ready for texts of the game, which bring their own line breaks and language.</summary>
    public static void Prepare(GuiText text)
    {
        Off(text);
        text.Hits = false;
        text.Rich = false;
        text.ControlCodes = false;
        text.Wrap = false;
        text.AutoSize = false;
        (text.Overflow, text.Margins) = (TextOverflow.Overflow, default);
        if (text.Entity.Get<GuiLocalized>() is { } localized)
            localized.Enabled = false;
    }

    /// <summary>Breaks a text into lines, in the largest size between the two at which they are not higher than their box; the smallest where none is.</summary>
    public static void FitLines(GuiText text, Vector2 box, float min, float max)
    {
        text.AutoSize = false;
        text.Wrap = true;
        text.Align = TextAlign.Left | TextAlign.Top;
        text.Overflow = TextOverflow.Overflow;
        if (Fits(max))
            return;
        for (var step = 0; step < FitSteps; step++)
        {
            var middle = (min + max) / 2;
            if (Fits(middle))
                min = middle;
            else
                max = middle;
        }
        text.Size = MathF.Floor(min * 10) / 10;

        bool Fits(float size)
        {
            text.Size = size;
            return text.Preferred(text.Text, box.X, float.PositiveInfinity).Y <= box.Y;
        }
    }

    public static void Off(GuiText? text)
    {
        if (text)
            text.Enabled = false;
    }

    /// <summary>Shows a string as large as fits its region, but never much smaller than its font; false when there is nothing to show.</summary>
    public static bool Sync(GuiText? text, CQ7UIString? s, UiTextState? st)
    {
        if (!CanShow(text, s?.m_pDFont, st))
        {
            Off(text);
            return false;
        }
        var font = s!.m_pDFont!;
        SyncString(text, font, st);
        var px = SyncFace(text, font, st);
        SyncAlign(text, s, st);
        if (st.LineDirty)
        {
            st.LineDirty = false;
            text.LineGap = LineGapOf(text, s, px);
        }
        var size = Fit(text, s, st, px);
        if (size > 0)
            text.Size = size;
        SyncColor(text, s.m_Color, st);
        text.Enabled = true;
        return true;
    }

    /// <summary>Shows what a font holds; false when that is nothing.</summary>
    public static bool SyncFont(GuiText? text, CDFont? font, uint color, UiTextState? st)
    {
        if (!CanShow(text, font, st))
        {
            Off(text);
            return false;
        }
        SyncString(text, font!, st);
        SyncFace(text, font!, st);
        if (!st.AlignSet)
        {
            st.AlignSet = true;
            text.Align = TextAlign.Left | TextAlign.Top;
        }
        SyncColor(text, color, st);
        text.Enabled = true;
        return true;
    }

    /// <summary>Where a control stands, for the log: from its window's layout file, or from the top, down to it.</summary>
    public static string PathOf(CQ7UIBase ui)
    {
        List<string> names = [];
        for (var at = ui; at != null; at = at.m_pParent)
        {
            var isFile = at.m_szFileName.EndsWith(".uif", StringComparison.OrdinalIgnoreCase);
            names.Add(isFile ? at.m_szFileName : at.m_szID.Length > 0 ? at.m_szID : at.GetType().Name);
            if (isFile)
                break;
        }
        names.Reverse();
        return string.Join('/', names);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Enabled = true;
}
