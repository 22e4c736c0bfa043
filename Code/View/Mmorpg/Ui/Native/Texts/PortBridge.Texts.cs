using System.Numerics;
using System.Text.RegularExpressions;
using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

// Texts: what they say, their colour, and how they fit.
public sealed partial class PortBridge
{
    // Longer texts fill several lines.
    private const int LongText = 48;

    // A lower box, in sizes of its font, was drawn for one line.
    private const float OneLine = 2.2f;

    private const TextAlign Columns = TextAlign.Left | TextAlign.Center | TextAlign.Right;

    private static readonly List<GuiText> s_written = [];

    // Whole numbers with commas between the thousands, and two weights with a slash between them.
    // In English: "in thousands".
    private static readonly Regex s_Binlik = new(@"^-?\d{1,3}(,\d{3})+$", RegexOptions.Compiled | RegexOptions.CultureInvariant);
    // In English: "weight".
    private static readonly Regex s_Agirlik = new(@"^(\d+\.\d+)/(\d+\.\d+)$", RegexOptions.Compiled | RegexOptions.CultureInvariant);

    public void StringChanged(CQ7UIString control)
    {
        // Texts that come out of a template say what stands in it already.
        if (_building)
            return;
        var isTyped = control.m_pParent is CQ7UIEdit edit && ShowTyped(edit);
        if (!Find(control, out var node))
            return;
        if (node.Edit)
            node.Edit.SetQuiet(UiText.ToDisplay(control.m_szString));
        else if (node.Tmp)
            SetText(control, node, node.Tmp, isTyped);
        if (control.m_pParent is CQ7UIList list)
            ListChanged(list);
    }

    /// <summary>Writes numbers as the newer designs do: 12.5 / 100.0, and in Turkish 1.234.567. In English: "mobile number format".</summary>
    public static string MobilSayiBicimi(string s)
    {
        if (s.IndexOf(',') > 0 && s_Binlik.IsMatch(s))
            return Q7Lang.IsTurkish ? s.Replace(',', '.') : s;
        return s.Length <= 11 && s.IndexOf('/') > 0 && s_Agirlik.IsMatch(s) ? s.Replace("/", " / ", StringComparison.Ordinal) : s;
    }

    /// <summary>Whether a window keeps the places and looks of its own design, whatever the game's side says.</summary>
    public static bool IsRefWindow(UiWindow? w) => w && IsReference(w.Root);

    /// <summary>How wide a text is in a control's font; -1 when the engine does not show the control.</summary>
    private int MeasureText(CQ7UIString s, string? text) =>
        Shown(s) is { } shown ? (int)MathF.Ceiling(shown.Preferred(UiText.ToDisplay(text), float.PositiveInfinity, float.PositiveInfinity).X) : -1;

    private void VisibleChars(CQ7UIString s, int n)
    {
        if (Shown(s) is { } shown)
            shown.MaxChars = n < 0 ? int.MaxValue : n;
    }

    // The largest size between the two at which the text is not higher than its box.
    private void FitText(CQ7UIString s, float min, float max)
    {
        if (Shown(s) is { } shown)
            UiText.FitLines(shown, shown.Entity.Rect!.Rect.Size, min, max);
    }

    private void WriteOn(CQ7UIBase ui, string text)
    {
        if (!Find(ui, out var node))
            return;
        node.Go.All(s_written, inactive: true);
        foreach (var shown in s_written)
        {
            UiLocalizeOnce.PortOwned(shown.Entity);
            shown.Text = UiText.ToDisplay(text);
        }
        s_written.Clear();
    }

    private GuiText? Shown(CQ7UIString s) => Find(s, out var node) && node.Tmp ? node.Tmp : null;

    private static bool IsReference(UiWindowRoot? root) => root is { generatorVersion: >= UiWindowRoot.ReferenceDesign };

    // False for a box of the game's own. The engine's shows by itself what stands in it.
    private bool ShowTyped(CQ7UIEdit edit)
    {
        if (!Find(edit, out var box) || !box.Edit)
            return false;
        box.Edit.SetQuiet(UiText.ToDisplay(edit.GetString()));
        return true;
    }

    private static void SetText(CQ7UIString s, Node node, GuiText shown, bool isTyped)
    {
        bool isReference = IsRefWindow(WindowOf(node)), isSingle = (s.m_dwStyle & UISTYLE_STRING_SINGLELINE) != 0;
        var isEnlarged = UiYaziStandardi.Min > 0 && WindowOf(node)?.Root is not { family: "Hud" };
        var text = TextOf(s, isReference, isEnlarged);
        // A button keeps the word of its design until the game has one for it.
        if (text.Length == 0 && isReference && node.Parent?.Btn && !node.LocOff && shown.Text.Length > 0)
            return;
        if (!isTyped && (node.LocOff || node.CloneText || !SaysDesign(s, shown)))
            TakeOver(s, node, shown, text);
        if (s.m_bTags25)
            shown.Rich = true;

        var isLong = text.Length > LongText || text.Contains('\n');
        if (isReference && isLong && !(node.Dynamic && isSingle) && node.Rt.Rect.Height < OneLine * shown.Size)
            ShowLines(shown);
        if (node.CloneText)
            (shown.Align, shown.Wrap) = (UiText.AlignOf(s.m_dwStyle, false), !isSingle);
        if (!isReference)
        {
            if (!isEnlarged)
                shown.Wrap &= !node.LocOff;
            else if (!isTyped)
                shown.Wrap |= !isSingle;
        }
        // What the game adds to a window has no design there either.
        if (!isReference || (node.Dynamic && !node.CloneText))
        {
            FollowFont(s, node, shown);
            FollowColumn(s, node, shown);
        }
        shown.Color = UiNodeMeta.ToColor(s.m_Color);
    }

    // Only the newer designs have nothing scrolled by the game. Where texts are made larger, the game's own lines are too long.
    private static string TextOf(CQ7UIString s, bool isReference, bool isEnlarged)
    {
        var text = UiText.ToDisplay(isReference || s.m_pDFont == null ? s.m_szString : isEnlarged ? s.Unbroken25 : s.m_pDFont.m_szText25);
        return isReference && text.Length is >= 5 and <= 24 ? MobilSayiBicimi(text) : text;
    }

    // From now on the game says what stands here, no longer the design.
    private static void TakeOver(CQ7UIString s, Node node, GuiText shown, string text)
    {
        if (!node.LocOff)
            UiLocalizeOnce.PortOwned(shown.Entity);
        node.LocOff = true;
        // It may be another player's: only the game says that a text has tags.
        shown.Rich = s.m_bTags25;
        shown.ControlCodes = false;
        shown.Text = text;
    }

    // What a design says the engine translates by itself, until the game says something else.
    private static bool SaysDesign(CQ7UIString s, GuiText shown) =>
        s is { m_szStringUif: not null, m_iStartLine: 0 } && shown.Entity.Get<GuiLocalized>() && Q7Lang.SameText(s.m_szString, Q7Lang.Ui(s.m_szStringUif));

    // Texts whose font the game has chosen are written in it, the others as their design wants.
    private static void FollowFont(CQ7UIString s, Node node, GuiText shown)
    {
        if (s.m_bUifFont25 || s.m_pDFont is not { } font)
            return;
        float size = Math.Abs(font.GetFontHeightInLogicalUnit());
        if (size == 0 || size == node.FontSize)
            return;
        node.FontSize = size;
        shown.Bits = (FontBits)font.m_dwFontFlags;
        if (s.HasPlayersSize25)
        {
            (shown.Size, shown.AutoSize) = (size, false);
            shown.Entity.GetOrAdd<UiYaziIz>().muaf = true;
            return;
        }
        // Most fonts of the game are as large as the player wants them now.
        var isWished = UiYaziStandardi.Min > 0 && (s.IsRaised || !s.HasUsualFont);
        UiYaziStandardi.Design(shown, isWished ? size / Math.Max(UiYaziStandardi.Carpan, 0.5f) : size);
    }

    // A text stands left, right or in the middle as its design wants, until the game puts it elsewhere.
    private static void FollowColumn(CQ7UIString s, Node node, GuiText shown)
    {
        const uint sides = UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNRIGHT | UISTYLE_STRING_ALIGNCENTER;
        if (node.Dynamic)
        {
            // It has no design, so all is as the game says, also for several lines.
            shown.Align = UiText.AlignOf(s.m_dwStyle | UISTYLE_STRING_SINGLELINE, false);
            return;
        }
        node.Realigned |= node.Meta && ((node.Meta.style ^ s.m_dwStyle) & sides) != 0;
        if (node.Realigned)
            shown.Align = shown.Align & ~Columns | UiText.AlignOf(s.m_dwStyle, false) & Columns;
    }

    // A box for one line got several: they begin at its top and run over its bottom.
    private static void ShowLines(GuiText shown)
    {
        if ((shown.Align & (TextAlign.Middle | TextAlign.Midline)) != 0 && (shown.Align & Columns) is not 0 and var column)
            shown.Align = column | TextAlign.Top;
        (shown.Wrap, shown.AutoSize) = (true, false);
        if (shown.Overflow is TextOverflow.Ellipsis or TextOverflow.Truncate)
            shown.Overflow = TextOverflow.Overflow;
    }
}
