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

    private const int FitSteps = 8;

    private const TextAlign Columns = TextAlign.Left | TextAlign.Center | TextAlign.Right;

    // Whole numbers with commas between the thousands, and two weights with a slash between them.
    private static readonly Regex s_Binlik = new(@"^-?\d{1,3}(,\d{3})+$", RegexOptions.Compiled | RegexOptions.CultureInvariant);
    private static readonly Regex s_Agirlik = new(@"^(\d+\.\d+)/(\d+\.\d+)$", RegexOptions.Compiled | RegexOptions.CultureInvariant);

    public void StringChanged(CQ7UIString s)
    {
        if (s.m_pParent is CQ7UIEdit edit && Find(edit, out Node? box) && box.Edit) box.Edit.SetQuiet(UiText.ToDisplay(edit.GetString()));
        if (!Find(s, out Node? node)) return;
        if (!node.Tmp) node.Tmp = node.Edit?.TextPart;
        if (!node.Tmp) return;
        string text = UiText.ToDisplay(s.m_szString);
        if (node.Edit)
        {
            node.Edit.SetQuiet(text);
            return;
        }
        SetText(s, node, node.Tmp, text);
        if (s.m_pParent is CQ7UIList list) ListChanged(list);
    }

    /// <summary>Writes numbers as the newer designs do: 1.234.567, and 12.5 / 100.0.</summary>
    public static string MobilSayiBicimi(string s)
    {
        if (s.IndexOf(',') > 0 && s_Binlik.IsMatch(s)) return s.Replace(',', '.');
        return s.Length <= 11 && s.IndexOf('/') > 0 && s_Agirlik.IsMatch(s) ? s.Replace("/", " / ", StringComparison.Ordinal) : s;
    }

    /// <summary>Whether a window keeps the places and looks of its own design, whatever the game's side says.</summary>
    public static bool IsRefWindow(UiWindow? w) => w && IsReference(w.Root);

    /// <summary>How wide a text is in a control's font; -1 when the engine does not show the control.</summary>
    private int MeasureText(CQ7UIString s, string? text) =>
        Shown(s) is { } shown ? (int)MathF.Ceiling(shown.Preferred(UiText.ToDisplay(text), float.PositiveInfinity, float.PositiveInfinity).X) : -1;

    private void VisibleChars(CQ7UIString s, int n)
    {
        if (Shown(s) is { } shown) shown.MaxChars = n < 0 ? int.MaxValue : n;
    }

    // The largest size between the two at which the text is not higher than its box.
    private void FitText(CQ7UIString s, float min, float max)
    {
        if (Shown(s) is not { } shown) return;
        Vector2 room = shown.Entity.Rect!.Rect.Size;
        (shown.AutoSize, shown.Wrap, shown.Align, shown.Overflow) = (false, true, TextAlign.Left | TextAlign.Top, TextOverflow.Overflow);
        if (Fits(max)) return;
        for (int i = 0; i < FitSteps; i++)
        {
            float mid = (min + max) / 2;
            if (Fits(mid)) min = mid;
            else max = mid;
        }
        shown.Size = MathF.Floor(min * 10) / 10;

        bool Fits(float size)
        {
            shown.Size = size;
            return shown.Preferred(shown.Text, room.X, float.PositiveInfinity).Y <= room.Y;
        }
    }

    private void WriteOn(CQ7UIBase ui, string text)
    {
        if (!Find(ui, out Node? node)) return;
        var texts = new List<GuiText>();
        node.Go.All(texts, inactive: true);
        foreach (GuiText shown in texts)
        {
            UiLocalizeOnce.PortOwned(shown.Entity);
            shown.Text = text;
        }
    }

    private GuiText? Shown(CQ7UIString s) => Find(s, out Node? node) && node.Tmp ? node.Tmp : null;

    private static bool IsReference(UiWindowRoot? root) => root is { generatorVersion: >= UiWindowRoot.ReferenceDesign };

    private static void SetText(CQ7UIString s, Node node, GuiText shown, string text)
    {
        bool isReference = IsRefWindow(WindowOf(node));
        // A button without a word of the game's keeps the one of its design.
        if (text.Length == 0 && isReference && node.Parent?.Btn && shown.Text.Length > 0) return;
        if (isReference && text.Length is >= 5 and <= 24) text = MobilSayiBicimi(text);
        if (!node.LocOff)
        {
            node.LocOff = true;
            UiLocalizeOnce.PortOwned(shown.Entity);
        }
        shown.Text = text;

        bool isSingle = (s.m_dwStyle & UISTYLE_STRING_SINGLELINE) != 0;
        bool isLong = text.Length > LongText || text.Contains('\n');
        if (isReference && isLong && !(node.Dynamic && isSingle) && node.Rt.Rect.Height < OneLine * shown.Size) ShowLines(shown);
        if (node.CloneText) (shown.Align, shown.Wrap) = (UiText.AlignOf(s.m_dwStyle, false), !isSingle);
        shown.Color = UiNodeMeta.ToColor(s.m_Color);
    }

    // A box for one line got several: they begin at its top and run over its bottom.
    private static void ShowLines(GuiText shown)
    {
        if ((shown.Align & (TextAlign.Middle | TextAlign.Midline)) != 0 && (shown.Align & Columns) is not 0 and var column) shown.Align = column | TextAlign.Top;
        (shown.Wrap, shown.AutoSize) = (true, false);
        if (shown.Overflow is TextOverflow.Ellipsis or TextOverflow.Truncate) shown.Overflow = TextOverflow.Overflow;
    }
}
